/*
 * Plays features around a logged-in player against sample servers and reads the outcome on the
 * client. A test changes the player's record with servers.As, asks with a CG_ message, lets Run
 * carry the answer, and compares what RoleDataCenter or an open panel then holds. A change made on
 * the server stays unseen until an answer brings it, so the request and the run between change and
 * check can't be left out. Run also moves the time of both sides, on which stamina, meals and
 * pauses depend.
 */
#include <nlohmann/json.hpp>

#include "core/localization.h"
#include "engine/assets/templates.h"
#include "engine/clock.h"
#include "engine/preferences.h"
#include "engine/runner.h"
#include "hero/bag/count_panels.h"
#include "hero/hero_bag.h"
#include "net/server_time.h"
#include "player/bag_messages.h"
#include "player/granted_rewards.h"
#include "player/horns.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "player/portraits.h"
#include "player/rename_panel.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "player/role_summary.h"
#include "player/stamina.h"
#include "scene/game_state.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/hero/lineups.h"
#include "social/sharing/share_data_center.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/countdown.h"
#include "ui/ids.h"

namespace {
using namespace RoleDataCenter;

struct Role : PlayingScreens {};

TEST_F(Role, RegainsStaminaPointByPoint) {
  auto full = GetStrength();
  EXPECT_GT(full.cap, 10);
  EXPECT_EQ(full.value, full.cap);
  EXPECT_EQ(full.secondsToFull, 0);

  servers.As(player, [] { EXPECT_TRUE(Pay({ItemKinds::Strength, 0, 2})); });
  PhysicalCGMessage::CG_Show_Physical(true);
  Run(1);
  EXPECT_EQ(GetStrength().value, full.cap - 2);
  // One point takes 360 seconds, so the two that were paid need 720 until the stamina is full.
  EXPECT_NEAR(GetStrength().secondsToNext, 360, 2);
  EXPECT_NEAR(GetStrength().secondsToFull, 720, 2);

  Clock::SetUtc(0);  // the player turns the device's clock back
  Run(200, 1);
  EXPECT_EQ(GetStrength().value, full.cap - 2);
  // About 201 of the 360 seconds have passed. The point falls due some 160 seconds into the next
  // run, and as the first answer to 12500 is held back, only a second request in the remaining 40
  // seconds can bring it.
  servers.Fail("12500", Fault::Hold, 1);
  Run(200, 1);  // asked for when the point is due, and again when no answer comes
  EXPECT_EQ(GetStrength().value, full.cap - 1);
  Run(400, 1);
  EXPECT_EQ(GetStrength().value, full.cap);
  servers.As(player, [&] { EXPECT_FALSE(Pay({ItemKinds::Strength, 0, full.cap + 1})); });
}

TEST_F(Role, StaysFullOfStaminaAtANewLevel) {
  int level = GetLevel(), cap = GetStrength().cap;
  servers.As(player, [] { Give({ItemKinds::PlayerExp, 0, 1'000'000}); });
  RoleCGMessage::CG_Update_Role(true);
  Run(1);
  EXPECT_GT(GetLevel(), level);
  EXPECT_GT(GetStrength().cap, cap);
  // A higher level has a higher cap. Stamina and energy must be filled up to it, not stay at the
  // old number.
  EXPECT_EQ(GetStrength().value, GetStrength().cap);
  EXPECT_EQ(GetEnergy().value, GetEnergy().cap);
}

TEST_F(Role, SeesTheHeroWhoTakesTheLastPlace) {
  constexpr int hero = 10010;
  // The free places are counted on the client when the lambda is made, before it runs on the
  // server, so that exactly as many heroes fill the bag. The reward message then travels with the
  // next answer and must still open its panel though no place is left.
  servers.As(player, [room = GetHeroBagRemainNum()] {
    Give({ItemKinds::Hero, hero, 1}, room);
    Reply(GC_Sys_Reward_Msg{.rewardList = {Make<RewardData>(RewardData{ItemKinds::Hero, hero, 1})}});
  });
  RoleCGMessage::CG_Update_Role(true);
  Run(1);
  EXPECT_EQ(GetHeroBagRemainNum(), 0);
  EXPECT_TRUE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel));
}

TEST_F(Role, CountsWhileTheMachineSleeps) {
  servers.As(player, [] { EXPECT_TRUE(Pay({ItemKinds::Strength, 0, 20})); });
  PhysicalCGMessage::CG_Show_Physical(true);
  Run(1);
  int before = GetStrength().value;
  auto frames = Clock::RealTime();
  auto serverTime = SystemDataCenter::Now();
  auto* countDown = SceneObject::Create("countdown")->Add<UICountDownTimer>();
  countDown->CountDownTo(serverTime + 3'700'000);
  // At 360 seconds a point the hour is worth 10 points, and 3'700'000 less the hour and the second
  // of Run leaves 99'000. Stamina, countdown and server time must include the sleep; RealTime,
  // which paces the frames, must not.
  Runner::slept += 3600;  // an hour, in which no frame was drawn
  Run(1);
  EXPECT_EQ(GetStrength().value, before + 10);
  EXPECT_NEAR(static_cast<double>(countDown->Left()), 99'000, 200);
  EXPECT_NEAR(static_cast<double>(SystemDataCenter::Now() - serverTime), 3'601'000, 200);
  EXPECT_LT(Clock::RealTime() - frames, 2) << "nothing was missed of what moves";
}

TEST_F(Role, EatsEachMealOnce) {
  constexpr int64_t day = 86'400'000, noon = day / 2, aWhile = 600'000;
  // Now() % day is the time since midnight, so this run ends at 12:10 of the next day, within the
  // noon meal. Steps of 60 seconds keep the long run short in frames.
  Run(static_cast<double>(day + noon + aWhile - SystemDataCenter::Now() % day) / 1000, 60);
  int before = GetStrength().value;
  for (int time = 0; time < 2; ++time) {
    PhysicalCGMessage::CG_Free_Add_Physical(true);
    Run(1);
    // Both rounds expect the same sum: the second request for the same meal must add nothing to
    // the 50 of the first.
    EXPECT_EQ(GetStrength().value, before + 50);
  }
}

TEST_F(Role, TheMealDisappearsWhenItsTimeIsOver) {
  constexpr int64_t day = 86'400'000, noon = day / 2, aWhile = 600'000, twoHours = 7'200'000;
  Run(static_cast<double>(day + noon + aWhile - SystemDataCenter::Now() % day) / 1000, 60);
  auto* panel = OpenPanel(UIPanelDefine::StrengthRaisePanel);
  Run(1);
  auto* meal = panel->Owner().Descendant("meal");
  EXPECT_TRUE(meal->ActiveSelf());
  // From 12:10 this leads to about 14:10, past the end of the meal, while the panel stays open. It
  // has to hide the meal by itself.
  Run(static_cast<double>(twoHours) / 1000, 60);
  EXPECT_FALSE(meal->ActiveSelf());
  panel->Owner().Tell("OnEatClick");  // who reached for it at the last moment
  Touch(*this, "expect Global/UILogPanel " + NorvikLocalization::Get("Meal_IsOver") +
                   "\nclick Global/UILogPanel/OKBtn\nexpect City/StrengthRaise/countDown 03:");
}

TEST_F(Role, BuysAndEatsSoupWhereStaminaIsShort) {
  auto call = [&](const char* button) {
    Open<UIPanelCtrlBase>(UIPanelDefine::StrengthEnergyBuyPanel, Args::Of(5))->Call(button);
    Run(0.5);
  };
  int diamonds = Resources().diamond, before = GetStrength().value;
  call("OnBuyBtnClicked");
  EXPECT_LT(Resources().diamond, diamonds);
  call("OnUseBtnClicked");
  EXPECT_EQ(GetStrength().value, before + 60);

  servers.As(player, [] { Give({ItemKinds::NormalItem, 5, 2}); });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  // With two soups in the bag the button asks how many to eat instead of eating one. OnAddClick
  // raises the number from one to two, which gives 2 * 60 on top of the first 60: 180.
  call("OnUseBtnClicked");
  auto* howMany = manager->TryGetPanelCtrl<UIBagBatchUse>(UIPanelDefine::BagBatchUse);
  ASSERT_TRUE(howMany && howMany->isUIActive());
  howMany->OnAddClick();
  howMany->OnConfirmClick();
  Run(0.5);
  EXPECT_EQ(GetStrength().value, before + 180);
}

TEST_F(Role, IsRenamed) {
  RoleCGMessage::CG_ReFreshname(true);
  Run(1);
  auto* panel = ManagerOf(UIPanelDefine::RenamePanel)->TryGetPanelCtrl<UIRenamePanel>(UIPanelDefine::RenamePanel);
  ASSERT_TRUE(panel);
  auto proposed = panel->inputName->value;
  EXPECT_FALSE(proposed.empty());

  auto save = [&](const std::string& name) {
    panel->SetName(name);
    panel->OnSaveNameClicked();
    Run(1);
    return Info().name;
  };
  auto old = Info().name;
  // Refused are an empty name, blanks, 22 letters and eight Chinese characters. Six of the latter
  // are accepted below. A refusal must leave the old name in Info().
  for (auto* refused : {"", "   ", "thirteen or so letters", "山水山水山水山水"}) EXPECT_EQ(save(refused), old) << refused;
  EXPECT_EQ(save("山水山水山水"), "山水山水山水");  // the first time costs nothing
  EXPECT_FALSE(ManagerOf(UIPanelDefine::RenamePanel)->IsPanelOpen(UIPanelDefine::RenamePanel));

  int diamonds = Resources().diamond;
  // The accepted name closed the panel, so it is opened again before save uses the same panel
  // object. From the second change on a name costs diamonds, here 100.
  OpenPanel(UIPanelDefine::RenamePanel, std::string("Anna"));
  EXPECT_EQ(save("Anna"), "Anna");
  EXPECT_EQ(Resources().diamond, diamonds - 100);
  EXPECT_EQ(Info().renamecount, 2);
}

TEST_F(Role, WearsThePortraitOfAHeroThatWasEverOwned) {
  servers.As(player, [] {
    Give({ItemKinds::Hero, 10050, 1});
    Give({ItemKinds::NormalItem, 50041, 1});
  });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  auto& bag = BagDataCenter::GetItemsInBag();
  auto portrait = std::ranges::find_if(bag, [](auto& stack) { return stack->itemBagInfo.itemId == 50041; });
  ASSERT_NE(portrait, bag.end());
  // An item is used by the key of its stack, not by its item id, so the stack is looked up in the
  // bag first.
  BagInfoCGMessage::CG_UseItem_BagInfo((*portrait)->Key(), 1, true);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::CommonRewardPanel);
  auto* panel = Open<UIChangeIconPanel>(UIPanelDefine::ChangeIconPanel);
  Run(0.5);
  // Finds the cell of a picture, or null where the grid has none. The list also holds portraits
  // that the player can't wear yet, such as 9210060, so being listed doesn't mean being owned.
  auto cell = [&](int picture) {
    for (auto* one : panel->heroListGrid->Cells())
      if (auto* icon = static_cast<HeroIconItemCtrl*>(one); icon->data.heroPic == picture) return icon;
    return static_cast<HeroIconItemCtrl*>(nullptr);
  };
  ASSERT_TRUE(cell(9210050) && cell(9210060) && cell(9290001));
  EXPECT_TRUE(cell(9210050)->data.isNewGained);
  EXPECT_FALSE(cell(9210060)->data.isRoleHave);
  panel->OnHeroItemClicked(cell(9210060));
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::ChangeIconPanel)) << "not the player's";
  panel->OnHeroItemClicked(cell(9210050));
  Run(0.5);
  EXPECT_EQ(Info().image, 9210050);

  EXPECT_TRUE(GetHeadBeadData(9290001));
  RoleCGMessage::CG_Change_HeadIcon(9290001, true);
  Run(0.5);
  EXPECT_EQ(Info().image, 9290001);
  // Seven days and an hour go just beyond the week of this portrait. When it ends while it is
  // worn, Info().image must change to one that still exists.
  Run(7 * 24 * 3600 + 3600, 600);
  EXPECT_FALSE(GetHeadBeadData(9290001)) << "its week is over";
  EXPECT_TRUE(GetHeadBeadData(Info().image)) << "and nobody goes on wearing it";
}

TEST_F(Role, GetsDevelopersControlsByACode) {
  servers.As(player, [] { Give({ItemKinds::Hero, 10050, 1}); });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  auto* panel = Open<UIChangeIconPanel>(UIPanelDefine::ChangeIconPanel);
  // Each character is a place in the grid, counted from 0. The panel is opened again after each
  // choice, because a choice that is accepted closes it.
  auto choose = [&](const std::string& places) {
    for (char place : places) {
      panel->OnHeroItemClicked(static_cast<HeroIconItemCtrl*>(panel->heroListGrid->Cells().at(static_cast<size_t>(place - '0'))));
      Run(0.5);
      OpenPanel(UIPanelDefine::ChangeIconPanel);
      Run(0.5);
    }
    return Main::myIcon;
  };
  // The unfinished 1203 must not spoil the 12023 that follows, and a single 3 afterwards switches
  // back to 0.
  EXPECT_EQ(choose("1203"), 0) << "not the whole code";
  EXPECT_EQ(choose("12023"), 1);
  EXPECT_EQ(choose("3"), 0) << "taken back";
}

TEST_F(Role, LooksAtAnotherPlayer) {
  auto* panel = Open<OtherPlayerInfoPanel>(UIPanelDefine::OtherPlayerInfoPanel, Args::Of(int64_t{100}));
  // The contents stay hidden until the answer has come, so that nobody sees an empty or an earlier
  // player's page.
  EXPECT_FALSE(panel->contentObj->ActiveSelf());
  Run(0.5);
  EXPECT_TRUE(panel->contentObj->ActiveSelf());
  EXPECT_EQ(panel->playerNameLab->text, "Mirelda");
  EXPECT_EQ(panel->formationGrid->Count(), 4);
  servers.Fail("13032", Fault::Hold);  // what was seen a moment ago needs no answer
  panel->CloseClick();
  Run(0.5);
  Open<OtherPlayerInfoPanel>(UIPanelDefine::OtherPlayerInfoPanel, Args::Of(int64_t{100}));
  Run(0.5);
  EXPECT_TRUE(panel->contentObj->ActiveSelf());
}

TEST_F(Role, SeesWhoDefendsAMine) {
  constexpr int32_t mirelda = 100;
  servers.As(mirelda, [] {
    auto defence = CommonFormation::ConvertTag(CommonFormation::PVPFormationTag_MineralDefense);
    Me().Get<LineUps>().heroes[defence] = {Me().Get<OwnedHeroes>().heroes.front().key};
  });
  // The place from which the player is looked at decides the line-up: the defence with its single
  // hero for Mineral, the usual four for Friend.
  for (auto [from, heroes] : {std::pair(OtherPlayerInfoType::Mineral, 1), std::pair(OtherPlayerInfoType::Friend, 4)}) {
    auto* panel = Open<OtherPlayerInfoPanel>(UIPanelDefine::OtherPlayerInfoPanel, Args::Of(int64_t{mirelda}, from));
    Run(0.5);
    EXPECT_EQ(panel->formationGrid->Count(), heroes);
  }
}

TEST_F(Role, SeesWhoBroughtAPlayerHere) {
  ShareCGMessage::CG_Invitation("NV100", true);
  Run(0.5);
  auto* panel = Open<OtherPlayerInfoPanel>(UIPanelDefine::OtherPlayerInfoPanel, Args::Of(Session::roleKey));
  Run(0.5);
  EXPECT_EQ(panel->Data()->guiderName, "Mirelda");
}

// Before a duel players look which halo the other side has, those whom the server has made up too.
TEST_F(Role, SeesTheHaloOfOthers) {
  for (std::string who : {"101", "1150004,1"})
    Touch(*this, "open City/OtherPlayerInfoPanel|" + who +
                     "\nclick City/OtherPlayerInfoPanel/OnCheckHero"
                     "\nclick City/OtherFormationPanel/OnAuroraClick"
                     "\nclick Battle/AuroraPanel/CloseClick"
                     "\nclick City/OtherFormationPanel/CloseClick"
                     "\nclick City/OtherPlayerInfoPanel/CloseClick");
}

TEST_F(Role, IsNewToEachLevelOnce) {
  constexpr const char* isPlayed = "IsNewNormalWavePlayed";
  auto war = War();
  war.maxWave = 10102;
  UpdataRoleBattleMsg(war);
  Preferences::SetInt(isPlayed, 1);
  war.maxWave = 10103;
  // 10102 and 10103 belong to level 101, so the mark stays at 1. 10201 is the first wave of level
  // 102 and sets it to 0. The default of -1 would show that the mark is missing.
  UpdataRoleBattleMsg(war);
  EXPECT_EQ(Preferences::GetInt(isPlayed, -1), 1);
  war.maxWave = 10201;
  UpdataRoleBattleMsg(war);
  EXPECT_EQ(Preferences::GetInt(isPlayed, -1), 0);
}

TEST_F(Role, HearsOneHornAfterAnother) {
  // The list is static because showHorn keeps the lambda beyond this test; a local list would be
  // gone by then. It is emptied in case the test is repeated.
  static std::vector<int> shown;
  shown.clear();
  showHorn = [](auto& notice) { shown.push_back(notice->type); };
  servers.As(player, [] {
    GC_Get_SystemBroadcastList_Msg pool;
    for (int type : {1, 2, 7, 2}) pool.systemBroadcastList.push_back(Make<Broadcast>(Broadcast{.type = type}));
    Me().Send(pool);
  });
  RoleCGMessage::CG_Update_Role(true);
  Run(1);
  EXPECT_EQ(shown, std::vector({1}));
  Run(5);
  EXPECT_EQ(shown, std::vector({1, 2})) << "the first pause is short";
  Run(31, 0.5);
  EXPECT_EQ(shown, std::vector({1, 2})) << "an unknown kind takes its time without being seen";
  Run(31, 0.5);
  EXPECT_EQ(shown, std::vector({1, 2, 2}));
}

TEST_F(Role, IsSafeForTheTimeThatTheServerSaid) {
  auto safe = Info();
  safe.nowarTime = 2500;
  UpdataRoleBaseMsg(safe);
  Run(1);
  UpdateNoWarTime();
  // Of the 2500 milliseconds one second has passed. After two more the time is over, and Left()
  // has to stop at 0 instead of going below.
  EXPECT_NEAR(Info().nowarTime.Left(), 1500, 100);
  UpdataRoleBattleMsg(War());  // says nothing of it
  Run(2);
  UpdateNoWarTime();
  EXPECT_EQ(Info().nowarTime.Left(), 0);
}

TEST_F(Role, StandsAtTheHeadOfScreensWithAsMuchAsTheyShow) {
  auto layout = nlohmann::ordered_json::parse(R"({"UIRoleInfoCtrl": {}, "Widget": {}, "children": [
    {"name": "labelName", "Label": {}}, {"name": "labelVip", "Label": {}}, {"name": "imgRole"},
    {"name": "playerPower", "Widget": {}, "ImageNumCtrl": {"textPreContent": "n0", "zeroStart": false}}]})");
  auto* head = Templates::Instantiate("(head)", layout, &manager->Owner(), false)->Get<UIRoleInfoCtrl>();
  Run(0.5);
  EXPECT_EQ(head->labelName->text, Info().name);
  EXPECT_FALSE(head->labelVip->Owner().ActiveSelf());
  auto known = Info();
  known.vipLv = 3;
  known.fightpower = 907;
  UpdataRoleBaseMsg(known);
  Run(0.5);
  // The map sorts the digits by their x, whatever order the children have. Inactive ones are
  // skipped, as they aren't part of the number.
  std::map<float, std::string> digits;  // from the left
  for (auto& digit : head->playerPower->Owner().Children())
    if (digit->ActiveSelf()) digits[digit->position.x] = digit->Get<Sprite>()->spriteName;
  EXPECT_EQ(digits.size(), 3u);
  std::string all;
  for (auto& [x, name] : digits) all += name + ' ';
  // The picture's number is one above its digit: 907 becomes n10, n01 and n08.
  EXPECT_EQ(all, "n10 n01 n08 ");
  EXPECT_TRUE(head->labelVip->Owner().ActiveSelf());
  EXPECT_EQ(head->labelVip->text, "V3");
}
}  // namespace
