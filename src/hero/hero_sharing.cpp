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

std::string SystemDataCenter::WhenChatOpens() {
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::Chat);
  if (!function) return "";
  if (function->openLv != 0) return MUtils::Format(Get("ChatSystemNotOpen"), function->openLv);
  auto wave = BattleLevelInfoVODataCenter::GetTemplateVO(function->openWave / 100);
  return wave ? MUtils::Format(Get("ChatSystemNotOpen_Wave"), Get(wave->levelInfoName)) : "";
}
void SystemDataCenter::ShareHero(int64_t heroKey, bool showSource) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  if (!hero) return;
  if (!RoleDataCenter::IsFunctionOpened(Functions::Chat)) return UIPopTipsManager::PopText(WhenChatOpens());
  auto text = "[" + Get(hero->heroTmpl->nameType) + "]";
  int source = hero->heroServerData->sourceId;
  if (showSource && source > 0) text += Get(Str("HeroSource_", source));
  auto* panels = UIPanelManagerLocal::instance.Get();
  panels->ClearPanelWithoutMainCity();
  chat->shareHeroKey = 0;
  panels->OpenPanel(UIPanelDefine::TalkPanel, Args::Of(text));
  chat->shareHeroKey = heroKey;
}
