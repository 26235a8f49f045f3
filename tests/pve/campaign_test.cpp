/*
 * Plays the campaign from both ends: the sample server keeps stars, fights, posts and purchases,
 * and the client's map, panels and idle store have to agree with it. Win stands in for a whole
 * fight by sending its report, while servers.As changes the server's record directly, which the
 * client learns with a later answer. The tests then open panels, call their handlers or touch the
 * screen, and let Run pass the time that answers, flying stars, idle earnings or a new day need.
 * Duelling adds waves that are really fought as duels.
 */
#include "servers/pve/campaign.h"
#include "battle/hud/result_panel.h"
#include "battle/ids.h"
#include "core/localization.h"
#include "engine/files.h"
#include "guidance/red_point_messages.h"
#include "hero/hero_data_center.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/common_formation_panel.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/shops/ids.h"
#include "player/shops/shop_data_center.h"
#include "player/stamina.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/sweep_results.h"
#include "pve/campaign/wave_detail_panel.h"
#include "pve/campaign/wave_entry.h"
#include "pve/ids.h"
#include "pve/levelmap/idle_battle.h"
#include "pve/levelmap/level_map_panel.h"
#include "pve/levelmap/level_map_view.h"
#include "pvp/replay/ids.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "show/effect_data.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "tests/commerce/paying.h"
#include "tests/next_login.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/red_points.h"

using namespace BattleFieldDataCenter;

namespace {
constexpr double hour = 3600;

struct Campaigning : PlayingScreens {
  // As a fight that leaves so many hearts.
  void Win(int wave, int64_t hearts = 20, int seconds = 0) {
    // No CG_War_Start is sent, so the server is told here which wave is being fought before the
    // report names it. On a normal wave the hearts decide the stars, 6 giving two and 20 giving
    // three; on an elite wave the seconds do.
    servers.As(player, [=] { Me().Get<CampaignState>().fighting = wave; });
    CG_War_Report_Msg report{.ep = hearts};
    report.warReportInfo.waveId = wave;
    report.warReportInfo.battleTime = WaveRecord::GetShortTime(static_cast<float>(seconds));
    WarCGMessage::CG_War_Report(report, true);
    Run(0.5);
    battleJieSuanMsg->reset();
  }
  static const RoleWarBean& War() { return RoleDataCenter::War(); }
  static int StarsOn(const FbStarBoxesCtrl& boxes) { return std::stoi(boxes.lableStarNumber->text); }
  static int Diamonds() { return RoleDataCenter::Resources().diamond; }
  // Opens the map at a wave and waits until it stands. The reference is to the one instance of the
  // panel, which exists only after the first opening.
  FbWaveDetailPanel& Map(int wave = 10101) {
    if (!HangUpDataCenter::hangUp->isInit) {  // as the city does
      WarCGMessage::CG_On_Hook_Info(true);
      Run(0.3);
    }
    // As long as no heroes earn anywhere, the panel is opened with 0, upon which they are sent to
    // 10101. Opened with the wave itself it would leave WaveId() at 0.
    bool isFirst = wave == 10101 && HangUpDataCenter::WaveId() == 0;
    OpenPanel(UIPanelDefine::UIFbLevelPanel, isFirst ? 0 : wave);
    Run(1);
    return *FbWaveDetailPanel::instance;
  }
};

TEST_F(Campaigning, AWonWaveOpensTheNextAndTheHeroesGoOn) {
  auto& panel = Map();
  auto item = [](int wave) { return FbLevelMap::instance->GetWaveItem(wave); };
  EXPECT_EQ(HangUpDataCenter::WaveId(), 10101);
  EXPECT_TRUE(item(10101)->IsOpen());
  EXPECT_FALSE(item(10102)->IsOpen());
  WarCGMessage::CG_War_Start(0, 10102, 1, true);  // refused
  Run(0.5);
  EXPECT_EQ(War().maxWave, 10101);

  // Six hearts give two stars, which is enough to open the next wave and to move the idle heroes
  // there.
  Win(10101, 6);
  EXPECT_TRUE(item(10102)->IsOpen());
  EXPECT_EQ(HangUpDataCenter::WaveId(), 10102);
  EXPECT_EQ(StarsOn(*panel.starBoxes), 2);
  Win(10101);
  // The stars fly to their counter first, and the number on it changes when they arrive.
  Run(4);
  EXPECT_EQ(StarsOn(*panel.starBoxes), 3);

  // Three stars fill the first box, once, and the first row of rewards.
  auto& box = *panel.starBoxes->awardBoxItems[0];
  EXPECT_EQ(box.info.awardState, EmAwardState::CAN_GET);
  int64_t gold = RoleDataCenter::Resources().gold;
  box.OnBtnOpenClicked();
  manager->TryGetPanel(UIPanelDefine::FbStarAwardUIpanel)->Call("OnBtnGetStarAwardClicked");
  Run(1);
  EXPECT_EQ(box.info.awardState, EmAwardState::ALREADY_GET);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 1000);
  int diamonds = Diamonds();
  // The box and the row of rewards are separate: the box has paid 1000 gold, and the same three
  // stars still earn 20 diamonds here. The id that is then recorded keeps the row from paying
  // again.
  OpenPanel(UIPanelDefine::FbStarAwardPanel)->Call("OnObtainClick");
  Run(1);
  EXPECT_EQ(Diamonds(), diamonds + 20);
  EXPECT_EQ(campaign->starRewardGotIds, std::vector<int32_t>{1});
}

TEST_F(Campaigning, TheOtherStarRewardsCanBeTakenRightAfterOne) {
  for (int wave : {10101, 10102, 10103}) Win(wave);
  Map();
  auto* panel = OpenPanel(UIPanelDefine::FbStarAwardPanel);
  Run(0.5);
  int diamonds = Diamonds();
  // The first click takes the reward of one row. Short frames stop the wait soon after its answer,
  // at most two seconds later, so that the panel's own button is pressed while the list is still
  // fresh. It must then take the remaining 30 and 40.
  panel->Owner().AllBelow<UISuperGridItemCtrl>().front()->Call("OnObtainClick");
  for (int frame = 0; frame < 100 && campaign->starRewardGotIds.empty(); ++frame) Run(0.02, 0.02);
  panel->Call("OnObtainClick");
  Run(1);
  EXPECT_EQ(Diamonds(), diamonds + 20 + 30 + 40);
}

TEST_F(Campaigning, TheArrowStaysOverTheWaveToPlayNext) {
  Map();
  Win(10101);
  Run(4);
  auto& map = *FbLevelMap::instance;
  // The arrow is over a wave when both have the same x. It is compared exactly, since the arrow is
  // set there and doesn't glide.
  auto isOver = [&](int wave) {
    return map.effectArrow->ActiveSelf() && map.effectArrow->position.x == map.GetWaveItem(wave)->Owner().position.x;
  };
  EXPECT_TRUE(isOver(10102));
  UIFbLevelPanel::instance->RefreshData();  // as with any news
  EXPECT_TRUE(isOver(10102));
  manager->ClosePanel(UIPanelDefine::UIFbLevelPanel, true);
  // The panel was closed with true, so the map is set up anew, and the arrow has to come back with
  // it.
  OpenPanel(UIPanelDefine::UIFbLevelPanel, 10101, 10101);  // as after another fight there
  Run(1);
  EXPECT_TRUE(FbLevelMap::instance->effectArrow->ActiveSelf());
}

TEST_F(Campaigning, NoNoticeCoversTheStarsThatAFightHasWon) {
  Map();
  manager->ClosePanel(UIPanelDefine::UIFbLevelPanel, true);
  Win(10101);
  // These two fields tell the map what was known before the fight. With 0 stars then and 3 now it
  // lets the stars fly. They are set after Win, so that nothing but the opening of the map starts
  // the flight.
  campaign->starNumBefore = 0;
  campaign->waveIdBefore = 10101;
  ShopDataCenter::OnBlackMarketOpened();
  EXPECT_TRUE(Map().getMoreStarAnima->IsPlaying());
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::BlackMarketOpenPromptPanel));
  Run(5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::BlackMarketOpenPromptPanel));
}

// The level's star while it has something to give, and the arrow over the wave to play next: they breathe in their own size.
TEST_F(Campaigning, PulsingMarksKeepTheirSizeAndStopWhenDone) {
  auto& panel = Map();
  // Takes the greatest scale of 30 looks within 1.5 seconds, long enough to meet the peak of a
  // pulse.
  auto largest = [&](const SceneObject& object) {
    float size = 0;
    for (int i = 0; i < 30; ++i) {
      Run(0.05);
      size = std::max(size, object.scale.x);
    }
    return size;
  };
  Win(10101, 6);  // it could win one more
  for (int wave : {10102, 10103}) Win(wave);
  // Changing the level starts and stops the pulses again and again. If each start took the current
  // scale for the object's own size, the sizes would add up and pass the limit of 1.11 below.
  for (int i = 0; i < 12; ++i) {
    panel.SetWaveMap(i % 2 ? 102 : 101);
    Run(0.5);
  }
  panel.SetWaveMap(102);
  Run(0.5);
  auto& arrow = *FbLevelMap::instance->effectArrow;
  EXPECT_TRUE(arrow.ActiveSelf());
  EXPECT_LT(largest(arrow), 1.11f);
  panel.SetWaveMap(101);
  Run(0.5);
  float most = largest(*panel.starBoxes->allStarImg);
  // The lower limit shows that the star pulses at all, the upper one that it hasn't grown.
  EXPECT_TRUE(most > 1.05f && most < 1.11f) << most;
  OpenPanel(UIPanelDefine::FbStarAwardPanel)->Call("OnObtainClick");
  Run(1);
  // Once the reward is taken, the star must stop at exactly 1 and not at whatever size the pulse
  // had reached.
  EXPECT_FLOAT_EQ(largest(*panel.starBoxes->allStarImg), 1);
}

TEST_F(Campaigning, TheMapShowsHowAMoveDuringAFightHasRaisedTheIdleRewards) {
  Map();
  // The win moves the heroes from 10101 to 10102, so the map has two rates to compare when it is
  // opened the next time.
  Win(10101);
  manager->ClosePanel(UIPanelDefine::UIFbLevelPanel, true);
  Run(0.5);
  Map(10102);
  auto& map = *FbLevelMap::instance;
  EXPECT_TRUE(map.raisesBtn->ActiveSelf());
  map.ShowHangUpAdv();
  Run(0.5);
  auto rises = map.idleRaises->Owner().AllBelow<HangUpAdvCtrl>();
  auto silver = std::ranges::find_if(rises, [](auto* raise) { return !raise->CanUse(); });
  ASSERT_NE(silver, rises.end());
  // 300 an hour is 5 a minute, the rate by which the idle store fills at 10101. 480 is 8 a minute
  // at 10102.
  EXPECT_EQ((*silver)->oldCount->text, "300 /H");
  EXPECT_EQ((*silver)->newCount->text, "480 /H");
}

TEST_F(Campaigning, StarsThatStillFlyStayOnTheirLevel) {
  auto& panel = Map();
  for (int wave : {10101, 10102}) Win(wave);
  // Two waves with three stars each make the 6 from before. The map is open and the fields are set
  // first, so here the report itself starts the flight.
  campaign->waveIdBefore = 10103;
  campaign->starNumBefore = 6;
  Win(10103);
  ASSERT_TRUE(panel.getMoreStarAnima->IsPlaying());
  panel.OnReturnMap();
  Run(1);
  panel.SetWaveMap(102);
  Run(5);
  // The stars of level 101 arrive while 102 is shown. Neither the counter nor the boxes of 102 may
  // take over their numbers.
  EXPECT_EQ(StarsOn(*panel.starBoxes), 0);
  EXPECT_EQ(panel.starBoxes->awardBoxItems[0]->info.levelOrChapterID, 102);
}

TEST_F(Campaigning, ABoxThatIsTakenWhileStarsFlyLooksTakenAfterwards) {
  Map();
  manager->ClosePanel(UIPanelDefine::FbWaveDetailPanel);
  manager->ClosePanel(UIPanelDefine::UIFbLevelPanel);
  Win(10101);
  campaign->waveIdBefore = 10101;  // as if he came back from the fight
  campaign->starNumBefore = 0;
  auto& panel = Map();
  // The box is taken while the flight is under way. When it ends, the boxes are drawn again, and
  // they must show the new state, not the one from the start of the flight.
  WarCGMessage::CG_War_getReward(101, 1, true);
  Run(0.5);
  ASSERT_TRUE(panel.getMoreStarAnima->IsPlaying());
  Run(5);
  EXPECT_EQ(panel.starBoxes->awardBoxItems[0]->info.awardState, EmAwardState::ALREADY_GET);
}

TEST_F(Campaigning, HeroesWhoAreSentOnAtOnceWearTheirMarkWhereTheyAre) {
  Map();
  for (int wave : {10101, 10102}) Win(wave);
  Run(6);
  int64_t worker = 0;
  servers.As(player, [&] { worker = Me().Get<OwnedHeroes>().heroes.front().key; });
  CommonFormation::SaveFormation(CommonFormation::HangUpFormationTag, {worker});  // the server looks who comes
  HangUpDataCenter::ChangeHangId(10101);
  Run(1.8);  // the mark is just arriving there
  // The second order comes while the first move is still being shown. If the first went on to its
  // end, the mark would light up at 10101 after the heroes had left.
  HangUpDataCenter::ChangeHangId(10102);
  Run(6);
  auto isMarked = [](int wave) { return FbLevelMap::instance->GetWaveItem(wave)->idleEffect->IsPlaying(); };
  EXPECT_FALSE(isMarked(10101));
  EXPECT_TRUE(isMarked(10102));
}

TEST_F(Campaigning, TheFirstHeroesFindTheirWaveThoughTheServerRefusesItOnce) {
  // With an empty record on the server and a new question the client knows of no wave for the idle
  // heroes, as on the first day.
  servers.As(player, [] { Me().Get<CampaignState>() = {}; });
  HangUpDataCenter::AskAnew();
  Run(1);
  ASSERT_EQ(HangUpDataCenter::WaveId(), 0);
  servers.Refuse(1);
  HangUpDataCenter::SendFirst(10101);
  Run(1);
  servers.Refuse(0);
  EXPECT_EQ(HangUpDataCenter::WaveId(), 0);
  // SendFirst isn't called again. It has to repeat the refused request by itself within these
  // seconds.
  Run(8);
  EXPECT_EQ(HangUpDataCenter::WaveId(), 10101);
}

TEST_F(Campaigning, SilverFromAllSourcesOfAWinIsOneReward) {
  std::vector<int64_t> silver;
  int64_t money = 0, promised = 0;
  servers.As(player, [&] {
    auto& wave = WaveRow(10101);
    // Silver comes from three sides: the money of the wave, the spoils of the first win and these
    // extra 30. They must be added up in one entry, or the player would see silver several times
    // in a list.
    RewardSlot more{ItemKinds::Silver, 0, 30};
    money = wave.money;
    promised = BattleSpoilsTemplateVODataCenter::GetTemplateVO(wave.spoils[0])->spoils[0].item.count;  // for the first win
    for (auto& reward : RewardOf(wave, true, {&more, 1}).rewardDataList)
      if (reward.rewardKind == ItemKinds::Silver) silver.push_back(reward.rewardCount);
  });
  ASSERT_EQ(silver.size(), 1u);
  // At least the sum is asked for, as the wave may add silver of its own to it.
  EXPECT_GE(silver[0], money + promised + 30);
}

TEST_F(Campaigning, TheFirstWinGivesWhatTheLineUpPromises) {
  // Two normal waves, an elite one and a nightmare.
  for (int wave : {10101, 10103, 10151, 10161}) {
    CommonFormation::Edit(CommonFormation::BattleFormationTag, nullptr, {.wave = wave});
    Run(0.5);
    auto* panel = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::BattleFormationPanel);
    std::vector<RewardData> given;
    servers.As(player, [&] { given = RewardOf(WaveRow(wave), true).rewardDataList; });
    for (auto& cell : panel->Owner().Get<CommonFormationPanel>()->rewardRes->Cells()) {
      // The grid keeps inactive cells in reserve, whose data promise nothing. For the others kind
      // and id must match, while the count may be higher than shown.
      if (!cell->Owner().ActiveSelf()) continue;
      auto& promised = cell->rewardData;
      EXPECT_TRUE(std::ranges::any_of(given, [&](auto& one) {
        return one.rewardKind == promised.rewardKind && one.rewardId == promised.rewardId &&
               one.rewardCount >= promised.rewardCount;
      })) << wave;
    }
  }
}

TEST_F(Campaigning, OffersWaitUntilTheWonStarsHaveFlown) {
  int wave = StaticDataCenter::GetConstVO()->guide.firstGift_PopUp;
  RoleDataCenter::OnNewFunctionOpened({Functions::LimitActivity});
  // The win makes the offer due, but the map isn't open yet. It is opened twice below, and the
  // second time it has stars to show.
  Win(wave);
  Map(wave);
  manager->ClosePanel(UIPanelDefine::FbWaveDetailPanel);
  manager->ClosePanel(UIPanelDefine::UIFbLevelPanel);
  campaign->waveIdBefore = wave;  // as if he came back from the fight
  campaign->starNumBefore = 0;
  auto& panel = Map(wave);
  // The offer is due and the stars fly: both at once would hide the stars, so the panel has to
  // wait for the end of the flight.
  EXPECT_TRUE(panel.getMoreStarAnima->IsPlaying());
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::OperationLimitActivityPanel));
  Run(4);
  EXPECT_FALSE(panel.getMoreStarAnima->IsPlaying());
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::OperationLimitActivityPanel));
}
// The server may tell of a win only when the player is back on the map.
TEST_F(Campaigning, TheFirstGiftIsOfferedThoughTheWinIsToldLate) {
  int wave = StaticDataCenter::GetConstVO()->guide.firstGift_PopUp;
  RoleDataCenter::OnNewFunctionOpened({Functions::LimitActivity});
  Map();
  campaign->waveIdBefore = wave;  // as if he came back from the fight
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::OperationLimitActivityPanel));
  // The map is already open when the report comes, so the report itself has to bring the offer and
  // not the opening of the map.
  Win(wave);
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::OperationLimitActivityPanel));
}
TEST_F(Campaigning, WhatOpensWhileThePlayerIsOnTheMapLooksOpen) {
  Map();
  auto& tab = UIFbLevelPanel::instance->switchDifficultyCtrl->uiTabCtrl->cellList.at(2)->Owner();
  EXPECT_TRUE(tab.GetBelow<Sprite>()->grey);
  EXPECT_FALSE(FbWaveDetailPanel::instance->btnSaoDangTimes->ActiveSelf());
  // Nothing is opened or closed between the looks. The tab and the sweep button must follow the
  // news while they are on the screen.
  RoleDataCenter::OnNewFunctionOpened({Functions::NightmareWave, Functions::SweepInstance});
  Run(0.5);
  EXPECT_FALSE(tab.GetBelow<Sprite>()->grey);
  EXPECT_TRUE(FbWaveDetailPanel::instance->btnSaoDangTimes->ActiveSelf());
}

TEST_F(Campaigning, TheCitysButtonOpensTheMapAtTheWaveOfTheIdleHeroes) {
  Map();
  for (int wave : {10101, 10102, 10103, 10201}) Win(wave);
  // The wins have moved the heroes on. This puts them back to 10101 on the client alone, so that
  // their wave and the newest one differ.
  HangUpDataCenter::Refresh({.waveId = 10101});
  manager->ClosePanel(UIPanelDefine::UIFbLevelPanel);
  OpenPanel(UIPanelDefine::MainCityPanel)->Call("OnInstanceBtnClicked");
  Run(1);
  EXPECT_EQ(FbLevelMapView::view->curWaveID, 10101);
}

// A link has led the player to the map, where nobody earns yet.
TEST_F(Campaigning, HeroesCanBeSentToEarnOnTheFirstVisit) {
  // The panel is opened with a wave and not through Map(), which would send the first heroes at
  // once.
  OpenPanel(UIPanelDefine::UIFbLevelPanel, 10101);
  Run(1);
  ASSERT_EQ(HangUpDataCenter::WaveId(), 0);
  Touch(*this,
        "click City/FbWaveDetailPanel/OnFormationClicked\nseconds 1\nclick City/FbWaveDetailAwardpanel/hangUpBtn\n"
        "seconds 1");
  EXPECT_EQ(HangUpDataCenter::WaveId(), 10101);
}
TEST_F(Campaigning, TheMapGoesOnOfferingItsOwnWaveWhenHeroesAreSentElsewhere) {
  for (int wave : {10101, 10102, 10103}) Win(wave);
  HangUpDataCenter::ChangeHangId(10101);
  Run(1);
  // The map shows 10201 while the heroes earn at 10101. Choosing their line-up from here must
  // change neither the place of the heroes nor the wave that the map offers.
  auto& panel = Map(10201);
  auto offered = panel.lblWaveName->text;
  Touch(*this,
        "click City/FbWaveDetailPanel/OnFormationClicked\nseconds 1\nclick City/FbWaveDetailAwardpanel/hangUpBtn\n"
        "seconds 1");
  EXPECT_EQ(HangUpDataCenter::WaveId(), 10101);
  EXPECT_EQ(panel.lblWaveName->text, offered);
}
TEST_F(Campaigning, TheIdleStorePaysWhatItShowsAndIsFullAfterTwelveHours) {
  Map();
  // At 5 silver a minute three hours make 900. Steps of 30 seconds are enough, since the store
  // goes by time and not by frames.
  Run(3 * hour, 30);
  auto seen = HangUpDataCenter::AwardRes();
  ASSERT_EQ(seen.size(), 3u);
  EXPECT_EQ(seen[0].rewardCount, 3 * 60 * 5);
  int64_t gold = RoleDataCenter::Resources().gold, diamonds = Diamonds();
  FbWaveDetailPanel::instance->idleCorner->OnGetHangAward();
  Run(1);
  auto* found = manager->TryGetPanel(UIPanelDefine::FbIdleRewardPanel);
  ASSERT_TRUE(found && found->isUIActive());
  // The numbers in the panel count up. Read earlier, the label would show a value on the way and
  // not the role's real experience.
  Run(6);
  auto& role = RoleDataCenter::Info();
  auto counted = found->Owner().Descendant("playerExpLbl")->Get<Label>()->text;
  EXPECT_EQ(counted, Str(role.curExp, " / ", PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv)->exp));
  EXPECT_GE(RoleDataCenter::Resources().gold, gold + seen[0].rewardCount);
  // The experience from the store raises the level, and each new level brings diamonds. Their icon
  // must name exactly what was added to the player's diamonds.
  auto& forLevels = *found->Owner().Descendant("lvUpGain")->Get<UIIconCtrl>();
  ASSERT_TRUE(forLevels.Owner().ActiveSelf());
  EXPECT_EQ(Diamonds(), diamonds + std::stoi(forLevels.lblNumber->text));
  EXPECT_FALSE(HangUpDataCenter::HasRes());
  // Of the 21 hours only twelve count: 12 * 60 * 5 is 3600, and no time is left until the store is
  // full.
  Run(21 * hour, 60);  // it is full after twelve
  EXPECT_EQ(HangUpDataCenter::GetRewardCount(ItemKinds::Silver), 12 * 60 * 5);
  EXPECT_EQ(HangUpDataCenter::LeftTimeToFull(), 0);
}

TEST_F(Campaigning, OnlyAStoreThatGrowsCountsTheTimeToALevel) {
  auto& map = Map();
  Win(20204);
  auto next = BattleNormalSetVODataCenter::GetTemplateVO(20301);
  // The tip shows one of two ways to the missing level: a countdown, or the advice to collect
  // first. The inner check makes sure that exactly one of them is visible.
  auto isCounted = [&] {
    TellConditions(*next, &map.Owner());
    auto* tip = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::FbLockConditionPanel);
    bool mustCollect = tip->Owner().Descendant("getRewardToUnlock")->ActiveSelf();
    EXPECT_NE(mustCollect, tip->Owner().Descendant("countTimer")->ActiveSelf());
    return !mustCollect;
  };
  EXPECT_TRUE(isCounted());
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 9; });  // earns nearly half as much again
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  int nextLevel = RoleDataCenter::Info().lv + 1;
  auto left = HangUpDataCenter::GetLeftTimeToLevel(nextLevel);
  // The forecast is tried on both sides: 90 seconds before it the level must be out of reach, 30
  // seconds after it within reach. This holds only if the forecast uses the higher rate of the VIP
  // level.
  Run(static_cast<double>(left) / 1000 - 90, 30);
  EXPECT_GT(HangUpDataCenter::GetLeftTimeToLevel(nextLevel), 0);
  Run(120, 30);
  EXPECT_EQ(HangUpDataCenter::GetLeftTimeToLevel(nextLevel), 0);
  // After more than twelve hours the store no longer grows, yet what it holds isn't enough for the
  // level that the wave needs. A countdown would never end, so the tip must ask the player to
  // collect.
  Run(13 * hour, 60);
  EXPECT_GT(HangUpDataCenter::GetLeftTimeToLevel(next->activeLevel), 0);
  EXPECT_FALSE(isCounted());
}

TEST_F(Campaigning, TheCityMarksTheWayToWhatTheHeroesHaveEarned) {
  Map();
  // This mark is given out by the server, so it changes with an answer and not with the time
  // alone. That is why each look comes after a request.
  auto isMarked = [] { return RedPointManager::HasServerPoints("GUAJI_COPY"); };
  auto comeBack = [&] {
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  };
  comeBack();
  EXPECT_FALSE(isMarked());
  Run(2 * hour, 30);
  comeBack();
  EXPECT_TRUE(isMarked());
  FbWaveDetailPanel::instance->idleCorner->OnGetHangAward();
  // Collecting must clear the mark at once, without loading the role again.
  Run(0.5);
  EXPECT_FALSE(isMarked());
  Run(2 * hour, 30);
  RedpointCGMessage::CG_Red_Point(true);  // as whoever comes back to the city from a fight
  Run(0.5);
  EXPECT_TRUE(isMarked());
}

// The panel of a wave lists a rare thing before the others.
TEST_F(Campaigning, HeroesFindTheRareThingThatTheirWavePromises) {
  Map();
  // The id is noted before anything is collected, so that the search compares with what was
  // promised at the start.
  int rare = HangUpDataCenter::HangData()->itemDrop.id;
  bool isFound = false;
  // The find is a matter of chance, so the test collects up to 60 times, that is for 30 days, and
  // stops at the first success. Twelve hours fill the store each time, so that no round is wasted.
  for (int halfDays = 0; halfDays < 60 && !isFound; ++halfDays) {
    Run(12 * hour, 1200);
    HangUpDataCenter::GetRes();
    Run(0.5);
    auto* panel = manager->TryGetPanel(UIPanelDefine::FbIdleRewardPanel);
    ASSERT_TRUE(panel);
    isFound = std::ranges::any_of(panel->Owner().GetBelow<AwardGridCtrl>()->Cells(),
                                  [=](auto& cell) { return cell->rewardData.rewardId == rare; });
  }
  EXPECT_TRUE(isFound);
}

// Heroes hold the place where they earn: a monster comes for each that falls, and none gets past all of them for long.
TEST_F(Campaigning, HeroesTakeTheirPostsAgainOnAllWavesOfTheirGroup) {
  // The posts are set for one wave of each level. 10103 must find those of 10101, as both belong
  // to level 101, and the posts of 102 mustn't mix with them.
  SetLevelInfo(101, 10101, {{.key = 1, .coordId = 4}, {.key = 2, .coordId = 7}});
  SetLevelInfo(102, 10201, {{.key = 3, .coordId = 1}});
  auto kept = *GetLevelInfo(101, 10103);
  ASSERT_EQ(kept.size(), 2U);
  EXPECT_EQ(kept[1].key, 2);
  EXPECT_EQ(kept[1].coordId, 7);
  EXPECT_EQ(GetLevelInfo(102, 10202)->size(), 1U);
  EXPECT_TRUE(GetLevelInfo(101, 10161)->empty()) << "nightmares keep none";
}

TEST_F(Campaigning, TheIdleBattleGoesOn) {
  Map();
  CommonFormation::SaveFormation(CommonFormation::HangUpFormationTag, {1, 2, 3});
  Run(0.3);
  Handle battle = OpenPanel(UIPanelDefine::FbWaveDetailAwardpanel, 10101)->Owner().GetBelow<FbModelDisplayManager>();
  // A monster within 2000 of the first hero counts as near. Nothing is there when the panel opens;
  // the first ones need a few seconds to come.
  auto isNear = [&] { return battle->LookForTarget(battle->heroModels[0]->position, 2000) != nullptr; };
  EXPECT_FALSE(isNear());
  Run(4);
  EXPECT_TRUE(isNear());
  EXPECT_TRUE(battle->field->AllBelow<Sprite>().empty()) << "a model brings no widgets that hide the field";
  // Gives the first effect that is in flight and visible, or null. Effects that have ended may
  // remain below the field, so being found isn't enough.
  auto flying = [&]() -> SceneObject* {
    for (auto* effect : battle->field->AllBelow<EffectData>())
      if (effect->playType == EffectPlayType::FLIGHT && effect->Owner().Active()) return &effect->Owner();
    return nullptr;
  };
  for (int i = 0; i < 200 && !flying(); ++i) Run(0.05);
  ASSERT_TRUE(flying());
  auto& projectile = *flying();
  auto from = projectile.WorldPosition();
  Run(0.05);
  // The way between two frames is compared with the direction in which the projectile looks, its
  // own z axis. Above 0.9 the two differ by less than about 26 degrees, which leaves room for a
  // curved flight.
  auto way = glm::normalize(projectile.WorldPosition() - from);
  EXPECT_GT(glm::dot(way, projectile.WorldRotation() * glm::vec3(0, 0, 1)), 0.9f) << "it points where it flies";
  // By now the first monsters have had time to fall. Somebody is near only if others have followed
  // them.
  Run(40);
  EXPECT_TRUE(isNear());
  manager->ClosePanel(UIPanelDefine::FbWaveDetailAwardpanel);
  EXPECT_FALSE(isNear());
}

TEST_F(Campaigning, ASweepTakesThreeStarsStaminaAndOneOfTheDaysFights) {
  auto& panel = Map();
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 5; });
  // A win with two stars counts as the first fight of the day. The sweep after it is refused, so
  // the number stays at 1.
  Win(10101, 6);
  auto& wave = *BattleNormalSetVODataCenter::GetTemplateVO(10101);
  SaoDang(wave, 1, false);
  Run(0.5);
  EXPECT_EQ(GetWaveStateInfo(10101)->num, 1);
  Win(10101);
  SaoDang(wave, 1, false);
  Run(0.5);
  // Two wins and one sweep make three fights.
  EXPECT_EQ(GetWaveStateInfo(10101)->num, 3);
  // Only the sweep has cost stamina: Win sends just the report of a fight, not its start.
  EXPECT_EQ(RoleDataCenter::GetStrength().value, RoleDataCenter::GetStrength().cap - wave.powerCast);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::FbSaoDangResultpanel));
  servers.As(player, [] { Me().Get<CampaignState>().Wave(10101).num = 10; });
  // Resets cost diamonds, as often as the VIP level allows.
  int diamonds = Diamonds();
  // The reset applies to the wave that the panel shows. The heroes have moved on, so it is led
  // back to 10101 first.
  panel.ChangeHangUpWave(&wave);
  panel.OnPTResetBtnClicked();
  manager->TryGetPanel(UIPanelDefine::FbResetUIPanel)->Call("OnOkBtnClicked");
  Run(0.5);
  EXPECT_EQ(GetWaveStateInfo(10101)->num, 0);
  EXPECT_EQ(Diamonds(), diamonds - 20);
}
// As many as the day has left, five at most, and each is told for itself.
TEST_F(Campaigning, SeveralSweepsAreMadeAtOnce) {
  auto& panel = Map();
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().lv = 5;
    Me().Get<RoleInfoBean>().vipLv = 10;
  });
  Win(10101);
  // One fight is used by the win. The first click adds five and leads to 6; the second finds four
  // left of ten and must stop at 10.
  for (int fought : {6, 10}) {
    int before = GetWaveStateInfo(10101)->num;
    panel.ChangeHangUpWave(BattleNormalSetVODataCenter::GetTemplateVO(10101));
    panel.OnBtnSaoDang5TimesClicked();
    Run(8);
    EXPECT_EQ(GetWaveStateInfo(10101)->num, fought);
    auto* result = manager->TryGetPanel(UIPanelDefine::FbSaoDangResultpanel);
    ASSERT_TRUE(result);
    // Besides a row for each sweep there is one for the sum: six rows after five sweeps, five rows
    // after four.
    constexpr int total = 1;
    EXPECT_EQ(std::ranges::count_if(result->Owner().AllBelow<FbSaoDangResultUIItem>(), [](auto* row) { return row->Running(); }),
              fought - before + total);
    manager->ClosePanel(UIPanelDefine::FbSaoDangResultpanel);
  }
}
TEST_F(Campaigning, SeveralSweepsNeedAVipLevelAndStaminaForAll) {
  auto& panel = Map();
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 5; });
  Win(10101);
  auto& wave = *BattleNormalSetVODataCenter::GetTemplateVO(10101);
  struct {
    int vip, sweeps;  // for how many the stamina lasts
    bool isTired, isSwept;
  } cases[] = {{0, 5, false, false}, {10, 4, true, false}, {10, 5, false, true}};
  // Without the VIP level nothing opens, though the stamina would do. With it, stamina for four
  // sweeps leads to the shop, and for five to the result. The successful case comes last, because
  // it uses up fights that the others count.
  for (auto& one : cases) {
    servers.As(player, [&] {
      Me().Get<RoleInfoBean>().vipLv = one.vip;
      // Pays point by point until the server refuses, which empties the stamina whatever it was.
      // What is given next is then the exact amount.
      while (Pay({ItemKinds::Strength, 0, 1})) {}
      Give({ItemKinds::Strength, 0, one.sweeps * wave.powerCast});
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    int stamina = RoleDataCenter::GetStrength().value;
    ASSERT_EQ(stamina, one.sweeps * wave.powerCast);
    panel.ChangeHangUpWave(&wave);
    Touch(*this, "click City/FbWaveDetailPanel/btnSaoDang5Times\nseconds 1");
    EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::StrengthEnergyBuyPanel), one.isTired);
    EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::FbSaoDangResultpanel), one.isSwept);
    manager->ClosePanel(UIPanelDefine::StrengthEnergyBuyPanel);
    if (!one.isSwept) {  // nor does the server give them to a client that asks all the same
      WarCGMessage::CG_War_Sweeps(1, wave.waveID, 5, true);
      Run(0.5);
      // A message about the refusal would lie over the button that the next case touches.
      UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
    }
    // The win alone makes 1; five sweeps on top make 6 and use the stamina up to the last point.
    EXPECT_EQ(GetWaveStateInfo(wave.waveID)->num, one.isSwept ? 6 : 1);
    EXPECT_EQ(RoleDataCenter::GetStrength().value, one.isSwept ? 0 : stamina);
  }
}
TEST_F(Campaigning, SweepsCountAlsoWhereTheMapWasOpenedFromTheClub) {
  Map();
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 5; });
  Win(10101);
  // The answer to a sweep has to be counted in whatever place the player is, not just in the city.
  Main::ChangeGameState(Main::GS_CLUB);
  SaoDang(*BattleNormalSetVODataCenter::GetTemplateVO(10101), 1, false);
  Run(0.5);
  EXPECT_EQ(GetWaveStateInfo(10101)->num, 2);
}
TEST_F(Campaigning, NobodyChoosesALineUpForAnEliteWaveWithoutFights) {
  Map();
  Win(10151);
  auto& wave = *BattleNormalSetVODataCenter::GetTemplateVO(10151);
  auto& global = *UIPanelManagerGlobal::instance;
  OnFight(wave);
  EXPECT_TRUE(global.IsPanelOpen(UIPanelDefine::BattleFormationPanel));
  global.ClosePanel(UIPanelDefine::BattleFormationPanel);
  // One win is already made, so the loop starts at 1 and ends when the day's fights of this wave
  // are used up. From then on OnFight must stop before the line-up.
  for (int fights = 1; fights < wave.rePlayTimes; ++fights) Win(10151);
  OnFight(wave);
  EXPECT_FALSE(global.IsPanelOpen(UIPanelDefine::BattleFormationPanel));
}

TEST_F(Campaigning, ADaysFightsBeginAnewBeforeThePlayersEyes) {
  auto& panel = Map();
  Win(10101);
  // The panel has followed the heroes to 10102, which nobody has fought today. Only after the
  // change to 10101 does it show the fight that was used.
  EXPECT_EQ(panel.lblCanFightTimes->text, "10 / 10") << "the heroes have gone on";
  panel.ChangeHangUpWave(BattleNormalSetVODataCenter::GetTemplateVO(10101));
  EXPECT_EQ(panel.lblCanFightTimes->text, "9 / 10");
  Run(24 * hour, 60);
  LogInAgain(*this);
  IsExistLevelInfo(101);  // else it is asked for
  Run(0.5);
  // The record must be there before it is read; a null pointer would end the whole program and not
  // just this test.
  ASSERT_TRUE(GetWaveStateInfo(10101));
  EXPECT_EQ(GetWaveStateInfo(10101)->num, 0);
}

TEST_F(Campaigning, TheMapShowsItsStarsThoughTheServerRefusesToTellThemAtFirst) {
  servers.As(player, [] {
    auto& war = Me().Get<RoleWarBean>();
    war.maxWave = 10102;
    war.maxTongguanWave = 10101;
    Me().Get<CampaignState>().Wave(10101).star = 3;
  });
  LogInAgain(*this);
  // The refusals begin after the login, so the player is known but the stars, the fights and the
  // idle heroes aren't.
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::UIFbLevelPanel);
  Run(1);
  auto& panel = *FbWaveDetailPanel::instance;
  EXPECT_EQ(StarsOn(*panel.starBoxes), 0);
  EXPECT_FALSE(panel.enterBattleBtn->Active()) << "nobody knows how many fights are left";
  EXPECT_FALSE(HangUpDataCenter::hangUp->isInit);
  // This panel is opened while nothing is known as well. It must fill itself when the stars come,
  // without being opened again.
  auto* rewards = OpenPanel(UIPanelDefine::FbStarAwardPanel);
  servers.Refuse(0);
  // No further request is made by the test: the client has to ask again on its own until it is
  // answered.
  Run(15);
  EXPECT_EQ(StarsOn(*panel.starBoxes), 3);
  EXPECT_TRUE(panel.enterBattleBtn->ActiveSelf());
  EXPECT_EQ(rewards->Owner().Descendant("totalStar")->Get<Label>()->text, "3 / 9");
  EXPECT_TRUE(HangUpDataCenter::hangUp->isInit);
}

// What the guide may point at there doesn't keep the touch from the card.
TEST_F(Campaigning, TheNextLevelIsEnteredFromItsCard) {
  auto& panel = Map();
  // Three waves with three stars fill the bar of level 101, and its effect plays. On level 102
  // nothing is won, so the effect must end with the change.
  for (int wave : {10101, 10102, 10103}) Win(wave);
  EXPECT_TRUE(panel.starBoxes->starProgFullEffect->IsPlaying());
  Touch(*this, "click City/FbWaveDetailPanel/OnReturnMap\nseconds 3\ntap 0,-100\nseconds 1");
  EXPECT_EQ(FbLevelMapView::view->curLevelID, 102);
  EXPECT_FALSE(panel.starBoxes->starProgFullEffect->IsPlaying());
}

TEST_F(Campaigning, TheWayToALevelIsOfferedInItsChapterOnly) {
  // The change is made on the server, and TakeNews has to bring it before the map is opened. 20201
  // belongs to the second chapter, so in the first there is no new level to enter.
  servers.As(player, [] { Me().Get<RoleWarBean>().maxWave = 20201; });
  TakeNews();
  auto& panel = Map(20101);
  Touch(*this, "click City/FbWaveDetailPanel/OnReturnMap\nseconds 2");
  EXPECT_TRUE(panel.chapterView->enterBtn->ActiveSelf()) << "the new level has come to the front";
  Touch(*this, "click City/FbWaveDetailPanel/preChapterBtn\nseconds 2");
  EXPECT_FALSE(panel.chapterView->enterBtn->ActiveSelf());
}

TEST_F(Campaigning, ElitesOpenWithTheLastWaveOfALevelAndNightmaresBehindThem) {
  Map(10151);
  EXPECT_EQ(FbLevelMapView::view->curWaveID, 10101) << "a link leads there too early";
  auto& map = *UIFbLevelPanel::instance;
  map.OnSelectedDifficultyChanged(EmFbDifficulty::Elite);
  EXPECT_TRUE(FbLevelMapView::isNormal()) << "nothing is there yet";
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 10; });
  // Two of the three normal waves aren't enough. The last one, 10103, opens the elite wave of the
  // level.
  for (int wave : {10101, 10102}) Win(wave);
  EXPECT_FALSE(RoleDataCenter::IsFunctionOpened(Functions::EliteWave)) << "or the city would announce what can't be fought";
  Win(10103);
  EXPECT_TRUE(RoleDataCenter::IsFunctionOpened(Functions::EliteWave));
  EXPECT_EQ(War().maxWaveEssence, 10151);
  EXPECT_TRUE(GetSpecialWave(campaign->elite, 10151)) << "so that its dot shows";
  map.OnSelectedDifficultyChanged(EmFbDifficulty::Elite);
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::FbSpecialWaveDetailUIpanel));
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::FbWaveDetailPanel));
  // The stars of an elite wave depend on the time: 250 seconds give one, 150 two and 90 three. The
  // slowest fight comes first, so that each one improves the record.
  for (auto [seconds, stars] : {std::pair(250, 1), {150, 2}, {90, 3}}) {  // of 300
    Win(10151, 20, seconds);
    EXPECT_EQ(GetSpecialWave(campaign->elite, 10151)->star, stars);
  }
  EXPECT_EQ(StarsOn(*map.starBoxes), 3);
  EXPECT_EQ(War().maxHardWave, 10161);
  // The three normal waves make 9; the three stars of the elite wave must not be added to them.
  EXPECT_EQ(GetNormalStarTotalNumberByLevelID(101), 9);

  // A hero stands guard where a nightmare was won.
  Win(10161);
  WarCGMessage::CG_StationedInfo(10161, 1, true);
  Run(0.5);
  EXPECT_TRUE(IsThisHeroInNightmareStationByHeroKey(1));
  int64_t gold = RoleDataCenter::Resources().gold;
  map.OnNightmareAllGetClick();  // too early
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold);
  // The guard needs a day for his finds. The same click a moment after he was sent has brought
  // nothing.
  Run(24 * hour, 60);
  map.OnNightmareAllGetClick();
  Run(0.5);
  // 5000 and 5 % of it, 250, make 5250.
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 5250);  // 5 % more for a hero of the first step
}

TEST_F(Campaigning, AClosedEliteOrNightmareWaveSaysWhichOneOpensIt) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 10; });
  for (int wave : {10101, 10102, 10103, 10151, 10161}) Win(wave);
  for (auto [open, closed, text] :
       {std::tuple(10151, 10251, "FB_Wave_PassNormalCanFight"), {10161, 10261, "FB_Wave_PassNormalAndNightmareCanFight"}}) {
    // The map opens at a wave that was won, and the click goes to the closed one of the next
    // level. The wave before it on the map is won, so the usual hint would send the player to the
    // wrong place.
    OpenPanel(UIPanelDefine::UIFbLevelPanel, open);
    Run(1);
    FbLevelMap::instance->GetWaveItem(closed)->OnClick();
    auto* tip = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::FbLockConditionPanel);
    auto& told = tip->Owner().Descendant("textLable")->Get<Label>()->text;
    auto format = NorvikLocalization::Get(text);
    // The text has a gap for the name of a wave. Only the part before the first brace is the same
    // in format and message, so only that is searched for.
    EXPECT_NE(told.find(format.substr(0, format.find('{'))), std::string::npos) << told;
    EXPECT_EQ(told.find(NorvikLocalization::Get("FB_PreWaveNotPass")), std::string::npos)
        << "the one before it on the map is won";
  }
}

TEST_F(Campaigning, TheTabOfTheElitesHasItsDotWhereItCanBeOpened) {
  // The normal waves have reached chapter two, the elite ones level 103 of chapter one. So an
  // elite wave is open, but not in the chapter that is shown first.
  servers.As(player, [] {
    auto& war = Me().Get<RoleWarBean>();
    war.maxWave = 20101;
    war.maxTongguanWave = 10304;
    war.maxWaveEssence = 10351;
  });
  TakeNews();
  Map(20101);
  auto& map = *UIFbLevelPanel::instance;
  EXPECT_FALSE(map.eliteDot->ActiveSelf());
  map.OnSelectedDifficultyChanged(EmFbDifficulty::Elite);
  // The tab is pressed where no elite wave is within reach, so the map has to stay with the normal
  // ones. In level 101 the same press works.
  EXPECT_TRUE(FbLevelMapView::isNormal());
  FbWaveDetailPanel::instance->SetWaveMap(101);
  Run(0.5);
  EXPECT_TRUE(map.eliteDot->ActiveSelf());
  map.OnSelectedDifficultyChanged(EmFbDifficulty::Elite);
  EXPECT_TRUE(FbLevelMapView::isElite());
}

TEST_F(Campaigning, AGuardWhoIsUsedUpLeavesHisPost) {
  servers.As(player, [] {
    for (int wave : {10161, 10261}) Me().Get<CampaignState>().Wave(wave).star = 3;
  });
  WarCGMessage::CG_StationedInfo(10161, 1, true);
  WarCGMessage::CG_StationedInfo(10261, 2, true);
  Run(0.5);
  ASSERT_TRUE(IsThisHeroInNightmareStationByHeroKey(1));
  servers.As(player, [] { UseUp({1}); });
  // Hero 1 is used up right after he was posted, so there is nothing to pay for him. The day then
  // brings finds for hero 2 alone, and they wait until they are asked for.
  int64_t gold = RoleDataCenter::Resources().gold;
  Run(24 * hour, 60);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold) << "he had found nothing yet";
  WarCGMessage::CG_QuickIncome_StationedInfo(true);
  Run(0.5);
  EXPECT_GT(RoleDataCenter::Resources().gold, gold) << "the others' finds are collected";
  // The post must be free again, or hero 3 couldn't take it in the next step.
  EXPECT_FALSE(IsThisHeroInNightmareStationByHeroKey(1));
  WarCGMessage::CG_StationedInfo(10161, 3, true);
  Run(0.5);
  EXPECT_TRUE(IsThisHeroInNightmareStationByHeroKey(3));
  Run(24 * hour, 60);
  gold = RoleDataCenter::Resources().gold;
  // Hero 3 has stood there for a whole day. His finds have to be paid at the moment he is used up,
  // as nobody is left to collect them from. TakeNews shows the new sum to the client.
  servers.As(player, [] { UseUp({3}); });
  TakeNews();
  EXPECT_GT(RoleDataCenter::Resources().gold, gold) << "what he had found isn't lost with him";
  gold = RoleDataCenter::Resources().gold;
  // Hero 2 has gathered for another day since the last collection, and calling him back pays that
  // too.
  WarCGMessage::CG_Cancel_StationedInfo(10261, true);
  Run(0.5);
  EXPECT_GT(RoleDataCenter::Resources().gold, gold) << "nor when he is called back too late";
}

// A guard is sent out, stays longer and is called back by touches, though the server refuses to tell of his post at first.
TEST_F(Campaigning, AGuardIsSentOutAndCalledBack) {
  servers.As(player, [] {
    auto& war = Me().Get<RoleWarBean>();
    war.maxWave = 10201;
    war.maxTongguanWave = 10103;
    war.maxWaveEssence = 10151;
    war.maxHardWave = 10161;
    Me().Get<RoleInfoBean>().lv = 30;
    auto& campaign = Me().Get<CampaignState>();
    for (int wave : {10101, 10102, 10103, 10151, 10161}) campaign.Wave(wave).star = 3;
    TellSpecialWave(campaign.Wave(10161));
  });
  // Asks the server's record and not the client's, so it shows what was really done. 0 stands for
  // a post without a guard.
  auto guard = [this] {
    int64_t key = 0;
    servers.As(player, [&] { key = Me().Get<CampaignState>().Wave(10161).stationedHeroKey; });
    return key;
  };
  TakeNews();
  OpenPanel(UIPanelDefine::UIFbLevelPanel, 10161);
  Run(1);
  Touch(*this,
        "click City/FbSpecialWaveDetailUIpanel/stationBtn\nseconds 1\nclick City/FbNightmareWaveUIpanel/Send a hero\n"
        "seconds 1\nclick City/ChooseHeroFbNightmareWavePanel/Send\nseconds 1");
  int64_t sent = guard();
  EXPECT_GT(sent, 0);
  manager->ClosePanel(UIPanelDefine::FbNightmareWaveUIpanel);

  servers.Refuse(1);
  auto* post = OpenPanel(UIPanelDefine::FbNightmareWaveUIpanel, 10161);
  // The panel opens while its question is refused. It must not take the missing answer for an
  // empty post, and has to ask again once the server is willing.
  Run(1);
  servers.Refuse(0);
  Run(10);
  Touch(*this, "click Global/UILogPanel/OK\nseconds 0.5");
  EXPECT_FALSE(post->Owner().Descendant("goNoHero")->ActiveSelf()) << "else another would be sent in his place";
  Touch(*this,
        "click City/FbNightmareWaveUIpanel/Longer\nseconds 1\nclick City/FbNightmareAddTimeUIpanel/toggles1\n"
        "click City/FbNightmareAddTimeUIpanel/Stay\nseconds 1");
  // The longer stay has cost 40 diamonds, which shows that the touch reached the server.
  EXPECT_EQ(Diamonds(), 960) << "of 1000";
  OpenPanel(UIPanelDefine::FbNightmareWaveUIpanel, 10161);
  Run(1);
  Touch(*this, "click City/FbNightmareWaveUIpanel/Call back\nseconds 1");
  // The first touch only opens the question. The guard may leave his post after the OK and not
  // before.
  EXPECT_EQ(guard(), sent) << "the player is asked first";
  Touch(*this, "click Global/UILogPanel/OK\nseconds 1");
  EXPECT_EQ(guard(), 0);
  EXPECT_TRUE(post->Owner().Descendant("goNoHero")->ActiveSelf());
}

TEST_F(Campaigning, TheFirstWinnerOfANightmareIsShownWithHisNewNameAfterARename) {
  constexpr int nightmare = 10361;  // whose like the world's own people haven't seen yet
  // The win enters the player as the first on this wave. The rename comes later and must reach
  // that entry too.
  Win(nightmare);
  auto winner = [] { return GetFirstKillInfoByWaveID(*BattleNormalSetVODataCenter::GetTemplateVO(nightmare))->roleName; };
  EXPECT_EQ(winner(), RoleDataCenter::Info().name);
  RoleCGMessage::CG_Rename("Isolde", true);
  Run(0.5);
  EXPECT_EQ(winner(), "Isolde");
}

TEST_F(Campaigning, ABoxWaitsUntilItWasTaken) {
  Map();
  EXPECT_FALSE(HasGiftAmong(101, 101));
  Win(10101);
  // The three stars earn a reward from the list and a box. With the first taken, HasGiftAmong must
  // still be true because of the box; it turns false when both are gone.
  WarCGMessage::CG_Get_War_Star_Reward({1}, true);
  Run(0.5);
  EXPECT_FALSE(HasStarRewardAmong(101, 101));
  EXPECT_TRUE(HasGiftAmong(101, 101));
  WarCGMessage::CG_War_getReward(101, 1, true);
  Run(0.5);
  EXPECT_FALSE(HasGiftAmong(101, 101));
}

// Those of elite chapters are marked in the city, on their tab, and on the way from another chapter.
TEST_F(Campaigning, TheWayToABoxOfAnEliteChapterIsMarkedUntilItWasTaken) {
  auto isMarkedInTheCity = [] { return RedPointManager::HasServerPoints("EliteLevelStar"); };
  // Two elite waves of chapter one with three stars each fill two boxes there. Chapter two is then
  // opened, so that the map stands in another chapter than the boxes.
  for (int wave : {10151, 10351}) Win(wave);
  servers.As(player, [] { Me().Get<RoleWarBean>().maxWaveEssence = 20151; });
  TakeNews();
  EXPECT_TRUE(isMarkedInTheCity());
  OpenPanel(UIPanelDefine::UIFbLevelPanel, 20151);
  Run(1);
  auto& map = *UIFbLevelPanel::instance;
  EXPECT_TRUE(map.preBoxDot->ActiveSelf());
  EXPECT_FALSE(map.nextBoxDot->ActiveSelf());
  // Both boxes must be taken before the marks may go. The 1 is the chapter, as elite boxes belong
  // to chapters and not to levels.
  for (int box : {1, 2}) WarCGMessage::CG_EliteWar_getReward(1, box, true);
  Run(1);
  EXPECT_FALSE(map.preBoxDot->ActiveSelf());
  EXPECT_FALSE(isMarkedInTheCity());
}

TEST_F(Campaigning, ABoxOpensBeforeThePlayersEyesOnlyWhenItIsTaken) {
  servers.As(player, [] { Me().Get<RoleWarBean>().maxWaveEssence = 10151; });
  for (int wave : {10151, 10161}) Win(wave);
  WarCGMessage::CG_EliteWar_getReward(1, 1, true);
  Run(0.5);
  OpenPanel(UIPanelDefine::UIFbLevelPanel, 10161);
  Run(1);
  auto& map = *UIFbLevelPanel::instance;
  auto& box = *map.starBoxes->awardBoxItems[0];
  ASSERT_EQ(box.info.awardState, EmAwardState::CAN_GET);
  // The same box object now shows the elite chapter, whose box was taken earlier. Its state jumps
  // from CAN_GET to ALREADY_GET by the change of view alone, and that must not play the opening.
  map.OnSelectedDifficultyChanged(EmFbDifficulty::Elite);
  ASSERT_EQ(box.info.awardState, EmAwardState::ALREADY_GET);
  EXPECT_FALSE(box.effectOpen->IsPlaying());
}

// The last box of a later level takes all of its stars, and a fight of its own for what lies about.
TEST_F(Campaigning, TheHoardOfALevelIsWonOnce) {
  constexpr int hoard = 10273;
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 12; });
  auto& panel = Map();
  // The four waves of level 102 with three stars each give the 12 that the third box asks for.
  for (int wave : {10101, 10102, 10103, 10201, 10202, 10203, 10204}) Win(wave);
  panel.SetWaveMap(102);
  Run(4);
  auto& box = *panel.starBoxes->awardBoxItems[2];
  EXPECT_EQ(box.info.awardState, EmAwardState::CAN_GET);
  // Progress, reward and the number of fragments are noted before the fights, because the hoard
  // must add its fragments once and leave the progress as it was.
  int reached = War().maxTongguanWave;
  auto fragments = box.info.Gift()[0];
  int had = HeroDataCenter::GetHeroDebrisCountByID(fragments.rewardId);
  // Ten hearts aren't enough here, and the box stays as it is; a hundred win it.
  Win(hoard, 10);
  EXPECT_EQ(box.info.awardState, EmAwardState::CAN_GET);
  Win(hoard, 100);
  EXPECT_EQ(box.info.awardState, EmAwardState::ALREADY_GET);
  EXPECT_EQ(HeroDataCenter::GetHeroDebrisCountByID(fragments.rewardId), had + fragments.rewardCount);
  EXPECT_EQ(War().maxTongguanWave, reached);
  EXPECT_EQ(StarsOn(*panel.starBoxes), 12);
}

TEST_F(Campaigning, NightmaresShareTheFightsOfADayAndMoreCanBeBought) {
  servers.As(player, [] {
    auto& role = Me().Get<RoleInfoBean>();
    role.lv = 20;
    role.vipLv = 4;
    Me().Get<RoleResBean>().diamond = 500;
    auto& war = Me().Get<RoleWarBean>();
    war.maxWave = war.maxTongguanWave = 10304;
    war.maxWaveEssence = 10351;
    war.maxHardWave = 10361;
  });
  TakeNews();
  OpenPanel(UIPanelDefine::UIFbLevelPanel, 10161);
  Run(0.5);
  ASSERT_TRUE(FbLevelMapView::isNightmare());
  auto& map = *UIFbLevelPanel::instance;
  auto canBuy = [&] { return map.totalFightTimesObj->ActiveSelf(); };
  // Tries to start a nightmare and looks on the server whether it began. Win sets the same field,
  // but with 10161 last, so 10261 can only come from this start.
  auto isLetIn = [&] {
    int fighting = 0;
    WarCGMessage::CG_War_Start(0, 10261, 1, true);
    Run(0.5);
    servers.As(player, [&] { fighting = Me().Get<CampaignState>().fighting; });
    return fighting == 10261;
  };
  // The third win repeats the first wave. It counts all the same, for the three fights are shared
  // by the nightmares together, and buying is offered only when they are used up.
  for (int wave : {10161, 10261, 10161}) {
    EXPECT_FALSE(canBuy());
    Win(wave);
  }
  EXPECT_TRUE(canBuy());
  EXPECT_FALSE(isLetIn());
  map.OnJYOrEMBuyFightTimesBtnClicked();
  manager->TryGetPanel(UIPanelDefine::FbResetUIPanel)->Call("OnOkBtnClicked");
  Run(0.5);
  // One more fight costs 20 of the 500 diamonds. It hides the offer again and lets the player in.
  EXPECT_EQ(Diamonds(), 480);
  EXPECT_FALSE(canBuy());
  EXPECT_TRUE(isLetIn());
}

// Must be called on the server, that is through servers.As, since Me() is the player there.
static void ReachElites() {
  Me().Get<RoleInfoBean>().vipLv = 9;
  Me().Get<RoleResBean>().diamond = 500;
  auto& war = Me().Get<RoleWarBean>();
  war.maxWave = war.maxTongguanWave = 10103;
  war.maxWaveEssence = 10151;
}
TEST_F(Campaigning, MoreEliteFightsCostWhatTheirWindowSays) {
  servers.As(player, [] {
    ReachElites();
    // The fights of the day are used up from the start, or there would be nothing to buy.
    auto& wave = Me().Get<CampaignState>().Wave(10151);
    wave.num = WaveRow(10151).rePlayTimes;
    TellSpecialWave(wave);
  });
  TakeNews();
  for (int fights = 0; fights < 2; ++fights) {
    auto* window = OpenPanel(UIPanelDefine::FbResetUIPanel, EmFbDifficulty::Elite, 0);
    Run(0.5);
    // The price is read from the window in each round and not fixed here, so that the test also
    // holds when the second fight costs more.
    int cost = std::stoi(window->Owner().Descendant("lableCost")->Get<Label>()->text), had = Diamonds();
    EXPECT_FALSE(window->Owner().Descendant("labelRemainResetTimes")->Active()) << "nobody counts them";
    window->Call("OnOkBtnClicked");
    Run(0.5);
    EXPECT_EQ(Diamonds(), had - cost);
    auto row = BattleNormalSetVODataCenter::GetTemplateVO(10151);
    // One bought fight takes one off the number of used ones. The win after it uses that fight up
    // again, which gives the next round the same start.
    EXPECT_EQ(GetWaveState(*row)->num, row->rePlayTimes - 1);
    Win(10151);
  }
}

TEST_F(Campaigning, ANewEliteWaveIsToldOnceAndNotEachMorning) {
  // Opens the map, looks for the notice among the labels that can be seen, and closes the map
  // again. The text is compared up to its first gap, as the rest is filled in.
  auto isTold = [&] {
    OpenPanel(UIPanelDefine::UIFbLevelPanel);
    Run(0.5);
    auto format = NorvikLocalization::Get("New_SpecialWave_Opened");
    auto begin = format.substr(0, format.find('{'));
    bool isSeen = std::ranges::any_of(UIPanelManagerGlobal::instance->Owner().AllBelow<Label>(),
                                      [&](auto* label) { return label->Running() && label->text.starts_with(begin); });
    manager->ClosePanel(UIPanelDefine::UIFbLevelPanel, true);
    return isSeen;
  };
  servers.As(player, [] {
    ReachElites();
    Me().Get<CampaignState>().Wave(10151).star = 3;
    Me().Get<RoleWarBean>().hardWaveUseTimes = 1;  // so that the new day changes the record
  });
  TakeNews();
  EXPECT_TRUE(isTold());
  // Leaving the session makes the client forget the player. What keeps the notice away after the
  // new login must therefore have been stored elsewhere.
  Session::Leave();
  Run(24 * hour, 60);
  LogIn();
  SystemGCHandler::RequestKey();  // comes first at each start, and brings what the new day has changed
  Run(0.5);
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_FALSE(isTold());
}

TEST_F(Campaigning, AnEliteWavePromisesWhatItGivesAtTheNewLevel) {
  servers.As(player, ReachElites);
  TakeNews();
  OpenPanel(UIPanelDefine::UIFbLevelPanel, 10151);
  Run(0.5);
  constexpr int lv = 30;  // as after many sweeps
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = lv; });
  // The panel stays open while this answer brings the new level. It must then promise 30 times the
  // wave's stamina as experience, not the number from before.
  WarCGMessage::CG_On_Hook_Info(true);
  Run(0.5);
  auto* experience = manager->TryGetPanel(UIPanelDefine::FbSpecialWaveDetailUIpanel)->Owner().Descendant("awardCtrlArray1");
  EXPECT_EQ(experience->Get<UIIconCtrl>()->lblNumber->text,
            Str(lv * BattleNormalSetVODataCenter::GetTemplateVO(10151)->powerCast));
}

// The day changes between the look at the window and the touch.
TEST_F(Campaigning, NobodyPaysForFightsThatTheNewDayBrings) {
  servers.As(player, ReachElites);
  Map();
  // A single normal wave, a single elite wave and the elite waves together. None of their fights
  // is used, as after midnight, so the server must take nothing for a reset.
  for (auto& asked : {Args::Of(101, 10101, 1), Args::Of(101, 10151, 1), Args::Of(EmFbDifficulty::Elite, 0)}) {
    auto* window = OpenPanel(UIPanelDefine::FbResetUIPanel, asked);
    Run(0.5);
    window->Call("OnOkBtnClicked");
    Run(0.5);
    EXPECT_EQ(Diamonds(), 500);
  }
}

TEST_F(Campaigning, ASingleEliteFightIsSoldOnlyWhenTheyCantAllBeginAnew) {
  constexpr int vip = 9;
  int resets = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(vip)->replicaReset3;
  // With no reset used the whole wave can begin anew, and single fights aren't offered. With as
  // many used as the VIP level allows, the single fight is the only way left.
  for (int used : {0, resets}) {
    servers.As(player, [=] {
      Me().Get<RoleInfoBean>().vipLv = vip;
      auto& war = Me().Get<RoleWarBean>();
      war.maxWave = war.maxTongguanWave = 10103;
      war.maxWaveEssence = 10151;
      auto& wave = Me().Get<CampaignState>().Wave(10151);
      wave.num = WaveRow(10151).rePlayTimes;
      wave.resetTimes = used;
      TellSpecialWave(wave);
    });
    TakeNews();
    OpenPanel(UIPanelDefine::UIFbLevelPanel, 10151);
    Run(0.5);
    EXPECT_EQ(UIFbLevelPanel::instance->totalFightTimesObj->ActiveSelf(), used == resets);
  }
}

TEST_F(Campaigning, AHigherVipLevelIsNamedWhileOneBringsMoreFights) {
  struct Case {
    int vip, bought;
    std::string tip;
  };
  // At VIP 9 two bought fights are the limit, but a higher level allows more, so the tip points
  // there. At VIP 15 three are the end, and the tip must not promise anything.
  for (auto& [vip, bought, tip] : std::vector<Case>{{9, 2, "FB_BuyTimesIsZero"}, {15, 3, "FB_0ResetTimes"}}) {
    servers.As(player, [=] {
      Me().Get<RoleInfoBean>().vipLv = vip;
      auto& war = Me().Get<RoleWarBean>();
      war.maxHardWave = 10161;
      war.hardWaveBuyTimes = bought;
    });
    TakeNews();
    auto* window = OpenPanel(UIPanelDefine::FbResetUIPanel, EmFbDifficulty::Nightmare, 0);
    EXPECT_EQ(window->Owner().Descendant("cannotBuyTip")->Get<Label>()->text, NorvikLocalization::Get(tip)) << vip;
    manager->ClosePanel(UIPanelDefine::FbResetUIPanel);
  }
}

TEST_F(PayingPlayer, TheMapOffersTheFirstGiftUntilItWasHad) {
  servers.As(player, [] {
    auto& war = Me().Get<RoleWarBean>();
    war.maxWave = 10102;
    war.maxTongguanWave = 10101;
  });
  OpenPanel(UIPanelDefine::UIFbLevelPanel);
  Run(1);
  EXPECT_TRUE(FbWaveDetailPanel::instance->firstRechargeBtn->ActiveSelf());
  // State 1 hides the button and 0 brings it back. The answers come one after the other, so the
  // button has to follow both ways and not stay hidden after the first.
  for (int state : {1, 0}) {  // the purchase may be told after all that it has brought
    servers.As(player, [=] { Reply(GC_Charge_First_Msg{.chargeFirst = state}); });
    SystemCGMessage::CG_Sys_GetTime(false);  // whose answer brings it
    Run(1);
    EXPECT_EQ(FbWaveDetailPanel::instance->firstRechargeBtn->ActiveSelf(), state == 0);
  }
  Buy(1);
  Run(1);
  EXPECT_FALSE(FbWaveDetailPanel::instance->firstRechargeBtn->ActiveSelf());
}

// Some waves are duels, and some are guarded by somebody who must be beaten in one first.
struct Duelling : PlayingDuels {
  void Reach(int wave) {
    // Sets the player right before the wave: the progress stands at it, and the wave that must be
    // won first has its three stars. The heroes are raised to level 60 so that they win, and
    // FollowTables comes after the level has changed.
    servers.As(player, [=] {
      Me().Get<RoleInfoBean>().lv = 30;
      auto& war = Me().Get<RoleWarBean>();
      war.maxWave = war.maxTongguanWave = war.maxWaveEssence = wave;
      Me().Get<CampaignState>().Wave(WaveRow(wave).lastWaveID).star = 3;
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
        hero.lv = 60;
        FollowTables(hero);
      }
    });
    Run(0.5);
  }
  void WatchToTheEnd(const char* result) {
    // Waits up to 20 seconds for the duel to be ready, as it can't be skipped while it loads, and
    // then up to 10 for the result. An ASSERT in here ends this helper, not the test that called
    // it.
    for (int i = 0; i < 100 && !(LevelManagerPVP::instance && LevelManagerPVP::instance->state == LevelManagerPVP::STATE_IN_BORN);
         ++i)
      Run(0.2);
    ASSERT_TRUE(LevelManagerPVP::instance);
    LevelManagerPVP::instance->SkipBattle();
    for (int i = 0; i < 50 && !manager->IsPanelOpen(result); ++i) Run(0.2);
    ASSERT_TRUE(manager->IsPanelOpen(result));
  }
};
// The map then points at the wave that has opened, and after another fight at the one that was fought.
TEST_F(Duelling, AWaveCanBeADuel) {
  Reach(20304);
  // The first win opens 20305, and the arrow goes there. The second opens nothing new, so the
  // arrow stays at 20304, which was fought.
  for (int next : {20305, 20304}) {
    OnFight(*BattleNormalSetVODataCenter::GetTemplateVO(20304));
    Run(0.5);
    UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::BattleFormationPanel)->Call("OnSaveFormation");
    WatchToTheEnd(UIPanelDefine::FbJieSuanUIpanel);
    EXPECT_EQ(RoleDataCenter::War().maxWave, 20305) << "it was won";
    Touch(*this, "seconds 5\nclick Battle/FbJieSuanUIpanel/OnBtnRefightClicked\nseconds 5");
    EXPECT_EQ(FbLevelMapView::view->curShowArrowWaveID, next);
  }
}
// Nothing else leads away from the field of the opening fight.
TEST_F(Duelling, TheFirstFightBeginsThoughTheServerRefusesItAtFirst) {
  // The server refuses twice, once at the start and once some seconds later, so that different
  // requests on the way into the fight are hit. Each has to be repeated without the player's help.
  servers.Refuse(1);
  FbJieSuanWinUIPanel::startFirstBattle();
  Run(1);
  servers.Refuse(0);
  Run(7);
  servers.Refuse(1);
  Run(2);
  servers.Refuse(0);
  Run(10);
  EXPECT_EQ(Main::waveID, 10101);
  EXPECT_EQ(Main::curState, Main::GS_BATTLE_PVE);
}
// A nightmare that was won can be one too. Whoever fights it again comes back to the map.
TEST_F(Duelling, ANightmareThatIsADuelIsFoughtAgain) {
  auto text = Files::Read("sample/tables/BattleNormalSetVO.csv").value();
  auto row = text.find("\n10161,"), mode = row;
  // Counts 17 commas from the start of the row and puts a 4 behind the last, that is into the 18th
  // column. The changed table replaces the loaded one in memory; the file stays as it is.
  for (int column = 0; column < 17; ++column) mode = text.find(',', mode + 1);
  Table::LoadCsv("BattleNormalSetVO", text.insert(mode + 1, "4"));
  servers.As(player, [] { Me().Get<RoleWarBean>().maxHardWave = 10161; });
  Reach(10102);
  OpenPanel(UIPanelDefine::FbNightmareWaveUIpanel, 10161);
  Run(1);
  Touch(*this, "click City/FbNightmareWaveUIpanel/Fight again");
  WatchToTheEnd(UIPanelDefine::FbJieSuanUIpanel);
  Main::LeaveFight();
  EXPECT_TRUE(Main::IsInLevelMap());
  // The tables are shared by the tests of the program, so the changed row is replaced by the
  // file's again.
  Table::LoadAll("sample/tables");
}
TEST_F(Duelling, AGuardOfAWaveIsBeatenOnlyOnce) {
  Reach(20151);
  auto isGuarded = [&] {
    bool guarded = false;
    // The guard counts as beaten when the server's record has 1 in isPvp. It is read there and not
    // on the client, as only the record decides about the next visit.
    servers.As(player, [&] { guarded = Me().Get<CampaignState>().Wave(20151).isPvp != 1; });
    return guarded;
  };
  EXPECT_TRUE(isGuarded());
  OpenPanel(UIPanelDefine::FbChallengeUIpanel, 20151)->Call("OnEnterBtnClicked");
  WatchToTheEnd(UIPanelDefine::PVPResultPanel);
  EXPECT_FALSE(isGuarded());
  // A duel that was begun from the city leads back to the city, unlike the nightmare above, which
  // returns to the map.
  Main::LeaveFight();
  EXPECT_TRUE(Main::IsInCity());
}
}  // namespace
