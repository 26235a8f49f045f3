/*
 * Checks that screens keep and forget the right things, by reducing what they show to sets of
 * lines and comparing these. The first test opens a screen afresh as a measure, then visits it
 * with other arguments, stirs its grids and tabs, and opens it again as in the measure: the lines
 * must be the same. The second makes some choices and touches the tab that is already on, which
 * must change nothing. The fixture grants what is needed and loads the role before a screen opens.
 */
#include "gear/beast_souls/beast_soul_data_center.h"
#include "gear/beast_souls/ids.h"
#include "gear/ids.h"
#include "gear/palace/ids.h"
#include "gear/palace/palace.h"
#include "gear/pets/ids.h"
#include "gear/pets/pet_data_center.h"
#include "gear/soul_gems/gem_data_center.h"
#include "gear/soul_gems/ids.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "player/ids.h"
#include "player/role_records.h"
#include "servers/hero/heroes.h"
#include "tests/gear/playing_gear.h"
#include "tests/seen.h"
#include "tests/touching.h"
#include "ui/images.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

// Who comes to a screen with another hero, gem or beast finds nothing of the one before, however he left it.
TEST_F(PlayingGear, ScreensForgetWhatTheyWereAboutBefore) {
  using YuHunDataCenter::GemsByPosition;
  servers.As(player, [] {
    for (auto& one : Me().Get<OwnedHeroes>().heroes) one.lv = 80;
  });
  // Gems get their keys in the order of this list: 1 is 115, 2 is 125, 3 is 236, and the three of
  // 213 follow from 4. The visits below refer to them by these keys.
  Grant({{ItemKinds::Hero, 10021, 1},
         {ItemKinds::Hero, 10030, 1},
         {ItemKinds::Yuhun, 115, 1},
         {ItemKinds::Yuhun, 125, 1},
         {ItemKinds::Yuhun, 236, 1},
         {ItemKinds::Yuhun, 213, 3},
         {ItemKinds::NormalItem, HaremDataCenter::Rules().giftId, 7}});
  HaremCGMessage::CG_Show_Harem_Info(true);
  PetCGMessage::CG_Show_Pet_Info(true);
  auto heroes = HeroDataCenter::GetAllHero();
  int64_t one = heroes.at(0)->heroServerData->key, other = heroes.at(1)->heroServerData->key;
  // These requests make the two sides of the visits differ: one hero wears gems while the other
  // has none, gem 1 is locked, and 10010 has received gifts. Something left over from the first
  // visit then has a chance to be seen.
  YuhunCGMessage::CG_Dress_Yuhun(one, {1, 2}, true);
  YuhunCGMessage::CG_Lock_Yuhun(1, YuHunLockStausType::Lock, true);
  HaremCGMessage::CG_Harem_Award(10010, 2, true);
  Run(1);
  auto gem = [](int64_t key) { return YuHunDataCenter::GetYuHunByKey(key); };
  Pet carrying{.petid = 5, .battlevalue = 500, .flagid1 = 101, .flagid3 = 302};
  // The first arguments are what a screen should forget, the second what it is judged by. The
  // details of a gem appear three times because they open for a gem with a hero or, with 0 for the
  // hero, with gems by position, and changing between these forms must leave nothing behind
  // either.
  struct {
    const char* id;
    Args first, second;
  } visits[] = {
      {UIPanelDefine::YuHunBagUIPanel, Args::Of(one, 2), Args::Of(other, 0)},
      {UIPanelDefine::YuHunDetailUIPanel, Args::Of(gem(1), one), Args::Of(gem(4), other)},
      {UIPanelDefine::YuHunDetailUIPanel, Args::Of(gem(4), one), Args::Of(gem(1), int64_t{0}, GemsByPosition())},
      {UIPanelDefine::YuHunDetailUIPanel, Args::Of(gem(1), int64_t{0}, GemsByPosition()), Args::Of(gem(4), one)},
      {UIPanelDefine::YuHunStrengtheningPanel, Args::Of(int64_t{1}), Args::Of(int64_t{3})},
      {UIPanelDefine::YuHunShowPanel, Args::Of(gem(1), std::string("It is yours")), Args::Of(gem(3), std::string(), true)},
      {UIPanelDefine::YuHunSelectPosPanel, Args::Of(Callback<int>(), 1), Args::Of(Callback<int>(), 2)},
      {UIPanelDefine::YuHunStrengtheningSuccessUIPanel, Args::Of(gem(1), gem(1)), Args::Of(gem(3), gem(3))},
      {UIPanelDefine::UIHaremSinglePanel, Args::Of(10010), Args::Of(10020)},
      {UIPanelDefine::HaremBatchUsePanel, Args::Of(10010), Args::Of(10020)},
      {UIPanelDefine::HaremQuickBuyPanel, Args::Of(10010), Args::Of(10020)},
      {UIPanelDefine::UIHaremSleepActivityPanel, Args::Of(10010), Args::Of(10020)},
      {UIPanelDefine::UIHaremGameTouchPanel, Args::Of(10010), Args::Of(10020)},
      {UIPanelDefine::GetNewHaremHeroPanel, Args::Of(10010), Args::Of(10020)},
      {UIPanelDefine::BeastSoulDetailPanel, Args::Of(101), Args::Of(302)},
      {UIPanelDefine::ChooseBeastSoulPanel, Args::Of(0, 1), Args::Of(0, 3)},
      {UIPanelDefine::RoleGodBeastDetailPanel, Args::Of(carrying), Args::Of(RolePet{.petId = 7, .dressId = 101})},
      {UIPanelDefine::PetUpSuccessPanel, Args::Of(4, GC_Pet_Up_Msg{.nowWishNum = 3}), Args::Of(1, GC_Pet_Up_Msg{.fight = 90})},
  };
  // Gathers what can be seen once the screen has had time to settle. The sprites of active,
  // enabled pictures are added by name, so that a stale picture is noticed as well as a stale
  // text.
  auto look = [&](const UIPanelCtrlBase& panel) {
    Run(1.5);
    auto seen = Seen(panel);
    for (auto* picture : panel.Owner().AllBelow<UIImageCtrl>())
      if (picture->Owner().Active() && picture->Enabled()) seen.insert(picture->Owner().name + " shows " + picture->spriteName);
    return seen;
  };
  for (auto& [id, first, second] : visits) {
    manager->ClosePanel(id, true);
    auto* panel = OpenPanel(id, second);
    ASSERT_TRUE(panel) << id;
    // The measure: the second arguments on a panel that hasn't been opened with the first ones in
    // this loop.
    auto anew = look(*panel);
    // The player may leave by closing the screen or go straight from it to itself with other
    // arguments. In the second case the panel is still open when its new arguments come.
    for (bool closes : {true, false}) {
      manager->ClosePanel(id, true);
      panel = OpenPanel(id, first);
      Run(0.5);
      // The last cell and the last tab are chosen to move the screen away from how it opens. A
      // selection that outlived the visit would then show. A grid with a single cell has no other
      // to go to.
      for (auto* grid : panel->Owner().AllBelow<UISuperGrid>())
        if (grid->Owner().Active() && grid->Count() > 1) grid->SelectItem(grid->Count() - 1);
      for (auto* tabs : panel->Owner().AllBelow<UITabCtrl>())
        if (tabs->Owner().Active()) tabs->OnCellClicked(static_cast<int>(tabs->cellList.size()) - 1);
      Run(0.5);
      if (closes) panel->CloseClick();
      Run(0.5);
      auto seen = look(*OpenPanel(id, second));
      // Compared both ways: a line that stayed from the first visit and a line that no longer
      // appears are both differences, and the message names them.
      std::string differs;
      for (auto& line : seen)
        if (!anew.contains(line)) differs += "\n  still " + line;
      for (auto& line : anew)
        if (!seen.contains(line)) differs += "\n  lacks " + line;
      EXPECT_EQ(differs, "") << id << (closes ? ", after it was closed" : ", from itself");
    }
    manager->ClosePanel(id, true);
  }
}

TEST_F(PlayingGear, ATouchOnTheTabThatIsOnKeepsWhatThePlayerHasChosen) {
  Grant({{ItemKinds::Hero, 10010, 2},
         {ItemKinds::EquipmentAndDebris, 60001, 3},
         {ItemKinds::EquipmentAndDebris, 60011, 3},
         {ItemKinds::EquipmentAndDebris, 60013, 1}});
  // The choices are touched in order, and the tab named last must be on by then. In the bag and at
  // the altar a choice turns it on first, since another is on when they open.
  struct {
    const char* id;
    std::vector<const char*> choice;
    const char* tab;
  } screens[] = {
      {"City/HeroCompoundPanel", {"btnTabCtrl/1", "heroSuperGrid/0", "heroSuperGrid/1"}, "funcTabCtrl/0"},
      {"City/EquipmentBuildPanel", {"equipGrid/1"}, "rightTabs/0"},
      {"City/EquipmentBagPanel", {"Blue"}, "tabs/0"},
      {"City/UIBagPanel", {"tabs/2", "Blue"}, "tabs/2"},
      {"City/RetrievePanel", {"tabCtrl/1", "tabCtrlCamp/1", "grid/0"}, "tabCtrl/1"},
  };
  for (auto& [id, choice, tab] : screens) {
    auto* panel = OpenPanel(id);
    // Opening a screen can start a dialogue, which would take the touches meant for the screen. It
    // is clicked away before the first look is taken.
    Run(1);
    while (DialogueLogic::IsPlaying()) Touch(*this, "click Global/DialoguePanel/OnWordsClicked\nseconds 0.5");
    auto opened = Seen(*panel);
    for (auto* touched : choice) Touch(*this, Str("click ", id, "/", touched, "\nseconds 0.5"));
    auto chosen = Seen(*panel);
    // The choices must have changed something visible, or the comparison after the next touch
    // would prove nothing.
    EXPECT_NE(chosen, opened) << id;
    Touch(*this, Str("click ", id, "/", tab, "\nseconds 0.5"));
    EXPECT_EQ(Seen(*panel), chosen) << id;
    panel->CloseClick();
    Run(0.5);
  }
}
