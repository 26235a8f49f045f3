// What servers say by themselves, when they like.
#include "hero/hero_data_center.h"
#include "player/horns.h"
#include "player/ids.h"
#include "pve/daily/daily_instance_data_center.h"
#include "servers/game.h"
#include "social/chat/ids.h"
#include "tests/playing_screens.h"

TEST_F(PlayingScreens, ANoticeForEverybodyRunsOverTheScreen) {
  servers.As(player, [] {
    Broadcast notice{.type = 2, .triggerid = "Horn_Player", .count = 1, .paramList = {{"Yrsa"}, {"The gates close at dusk."}}};
    Me().Send(GC_Get_BroadcastList_Msg{.broadcastList = {Make<Broadcast>(notice)}});
  });
  std::string said;
  // The loop waits for the message up to 40 times half a second, 20 seconds in all, and ends early
  // once "dusk" has been read. A horn panel that isn't there yet is passed over, and `said` keeps
  // growing, so text that shows only briefly still counts and a failure prints everything seen.
  for (int i = 0; i < 40 && said.find("dusk") == said.npos; ++i) {
    Run(0.5);
    if (auto* bar = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::UISystemHornPanel))
      for (auto* label : bar->Owner().AllBelow<Label>()) said += label->text;
  }
  EXPECT_NE(said.find("dusk"), said.npos) << said;
}

// The hero's page is open meanwhile.
TEST_F(PlayingScreens, AHerosSkillsChangeWhileHeIsLookedAt) {
  auto hero = HeroDataCenter::GetAllHero().at(0);
  OpenPanel(UIPanelDefine::HeroInfoPanel, hero);
  Run(1);
  int64_t key = hero->heroServerData->key;
  servers.As(player, [=] {
    Me().Send(
        GC_HeroSkill_Show_Msg{.heroKey = key, .heroSkillList = {{.key = key, .skillId = 30011}, {.key = key, .skillId = 30012}}});
    Me().Send(GC_HeroSkill_Show_Msg{.heroKey = 99});  // nobody has this one
  });
  // heroServerData is read anew on each pass, so it may be changed or replaced, but the hero
  // object itself must stay the one the page was opened with.
  for (int i = 0; i < 40 && hero->heroServerData->heroSkillList.size() < 2; ++i) Run(0.5);
  EXPECT_EQ(hero->heroServerData->heroSkillList.size(), 2u);
}
