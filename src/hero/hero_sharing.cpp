#include "hero/hero_sharing.h"

#include "core/localization.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "player/world_chat.h"
#include "staticdata/shared/function_ids.h"
#include "ui/panel.h"

void SystemDataCenter::ShareHero(int64_t heroKey, bool showSource) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  if (!hero || !RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Chat)) return;
  auto text = "[" + NorvikLocalization::Get(hero->heroTmpl->nameType) + "]";
  int source = hero->heroServerData->sourceId;
  if (showSource && source > 0) text += NorvikLocalization::Get(Str("HeroSource_", source));
  auto* panels = UIPanelManagerLocal::instance.Get();
  panels->ClearPanelWithoutMainCity();
  chat->shareHeroKey = 0;
  panels->OpenPanel(UIPanelDefine::TalkPanel, Args::Of(text));
  chat->shareHeroKey = heroKey;
}
