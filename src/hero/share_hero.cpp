/*
 * Opens the chat with a hero's name in brackets and gives the chat that hero's key. The source
 * number kept with the hero is turned into a text key by SourceOf, and its translation follows the
 * name. If no hero is found for the key, the chat opens with an empty text.
 */
#include "hero/share_hero.h"

#include "core/localization.h"
#include "hero/hero_data_center.h"
#include "player/world_chat.h"
#include "ui/panel.h"

namespace {
// By the key of its text.
std::string SourceOf(int sourceId) {
  static const std::map<int, const char*> sources = {
      {6, "NORMAL_WARADD_HEROORFRAGMENT"}, {7, "NORMAL_WAR_STARADD_HEROORFRAGMENT"}, {8, "TASKADD_HEROORFRAGMENT"},
      {11, "SIGNINADD_HEROORFRAGMENT"}, {18, "CHARGEADD_HEROORFRAGMENT"}, {19, "FIRST_CHARGEADD_HEROORFRAGMENT"},
      {22, "USEITEMADD_HEROORFRAGMENT"}, {28, "RECRUITADD_HEROORFRAGMENT"}, {38, "BUY_ELIET_WAVE_TIMESADD_HEROORFRAGMENT"},
      {48, "ACTIVITY_HEROORFRAGMENT"}, {103, "HEROSTARUP"}, {104, "HEROSUBSTITUTION"}};
  auto source = sources.find(sourceId);
  // A number that isn't listed becomes its own text key: 50 gives "50".
  return source == sources.end() ? std::to_string(sourceId) : source->second;
}
}  // namespace

void SystemDataCenter::ShareHero(int64_t heroKey, bool showSource) {
  std::string text;
  if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey)) {
    text = "[" + NorvikLocalization::Get(hero->heroTmpl->nameType) + "]";
    int source = hero->heroServerData->sourceId;
    // A source of 0 or less adds nothing to the name.
    if (showSource && source > 0) text += NorvikLocalization::Get(SourceOf(source));
  }
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::TalkPanel, Args::Of(text));
  chat->shareHeroKey = heroKey;
}
