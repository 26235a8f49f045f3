/*
 * Brings one of the player's heroes into the chat. ShareHero asks CanShare first and, if the chat
 * is closed, only pops up the text of WhenChatOpens. Otherwise it builds a text from the hero's
 * name and perhaps its source, opens the talk panel with it and leaves the hero's key in
 * chat->shareHeroKey, the state shared with the chat.
 */
#include "hero/hero_sharing.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "player/world_chat.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// The key of the text that says where a hero comes from.
static std::string SourceKey(int source) {
  static const std::map<int, const char*> names{{6, "NORMAL_WARADD_HEROORFRAGMENT"},
                                                {7, "NORMAL_WAR_STARADD_HEROORFRAGMENT"},
                                                {8, "TASKADD_HEROORFRAGMENT"},
                                                {11, "SIGNINADD_HEROORFRAGMENT"},
                                                {18, "CHARGEADD_HEROORFRAGMENT"},
                                                {19, "FIRST_CHARGEADD_HEROORFRAGMENT"},
                                                {22, "USEITEMADD_HEROORFRAGMENT"},
                                                {28, "RECRUITADD_HEROORFRAGMENT"},
                                                {38, "BUY_ELIET_WAVE_TIMESADD_HEROORFRAGMENT"},
                                                {48, "ACTIVITY_HEROORFRAGMENT"},
                                                {103, "HEROSTARUP"},
                                                {104, "HEROSUBSTITUTION"}};
  // A source that isn't listed becomes its own number as the key: 103 gives "HEROSTARUP", but 5
  // gives "5".
  auto name = names.find(source);
  return name == names.end() ? std::to_string(source) : name->second;
}

std::string SystemDataCenter::WhenChatOpens() {
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::Chat);
  if (!function) return "";
  // A required level takes precedence; the wave is looked up only if openLv is 0. The text is
  // empty when the row of the function or of the wave is missing.
  if (function->openLv != 0) return Get("ChatSystemNotOpen", function->openLv);
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(function->openWave);
  return wave ? Get("ChatSystemNotOpen_Wave", Get(wave->levelInfoName)) : "";
}
bool SystemDataCenter::CanShare() {
  return RoleDataCenter::IsFunctionOpened(Functions::Chat) || !NewFunctionTemplateVODataCenter::CheckHasID(Functions::Chat);
}
void SystemDataCenter::ShareHero(int64_t heroKey, bool showSource) {
  if (!CanShare()) return UIPopTipsManager::PopText(WhenChatOpens());
  std::string text;
  if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey)) {
    text = "[" + Get(hero->heroTmpl->nameType) + "]";
    int source = hero->heroServerData->sourceId;
    if (showSource && source > 0) text += Get(SourceKey(source));
  }
  // The key is 0 while the panel opens, so nothing that runs during the opening meets the hero of
  // an earlier share. The new key is there only after OpenPanel has returned.
  chat->shareHeroKey = 0;
  OpenPanel(UIPanelDefine::TalkPanel, text);
  chat->shareHeroKey = heroKey;
}
void SystemDataCenter::ShareHeroInCity(int64_t heroKey, bool showSource) {
  // Has to come before ShareHero, which opens the talk panel. If the chat is closed the screens
  // stay, and ShareHero merely shows its tip.
  if (CanShare()) UIPanelManagerLocal::instance->ClearPanelWithoutMainCity();
  ShareHero(heroKey, showSource);
}
