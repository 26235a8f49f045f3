/*
 * Puts the main city screen into a running game and checks which buttons it offers, how they fade
 * and fold, and what its countdown, online reward and next function show. The fixture opens the
 * panel anew for each test, on top of a session whose servers can be reached through servers.As. A
 * test changes client data or server records, lets time pass with Run so that the screen can
 * follow, and then looks at buttons, labels and data or clicks through Touch.
 */
#include "city/main_city_panel.h"

#include "city/function_countdown.h"
#include "city/next_function.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/sign_in/online_reward.h"
#include "gear/pets/ids.h"
#include "gear/pets/pet_data_center.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "tests/changed_table.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"

namespace {
// Function ids: GetFunctionBtn finds a button by them, and the lists of opened or switched-off
// functions name them too.
constexpr int roulette = 101, pets = 94, bag = 2, growthFund = 25;

struct MainCity : PlayingScreens {
  MainCityUIPanel* city = nullptr;
  void SetUp() override {
    PlayingScreens::SetUp();
    city = Open<MainCityUIPanel>(UIPanelDefine::MainCityPanel);
    Run(0.5);
  }
  void TearDown() override {
    // These switches don't belong to the fixture. Without an empty list the bag that one test
    // switches off could still be off in the next.
    FunctionOpenMgr::ReceiveFunctionList({});
    PlayingScreens::TearDown();
  }
  // The button is dereferenced unchecked, so the id must be one that the panel has a button for. A
  // button that isn't offered still exists and is merely inactive.
  bool IsOffered(int functionID) { return city->GetFunctionBtn(functionID)->Owner().Active(); }
};

TEST_F(MainCity, OffersWhatIsOpenRunsAndIsNotSwitchedOff) {
  EXPECT_TRUE(IsOffered(bag));
  // Two conditions must hold together. The event is there from the start, but the button waits for
  // the function, and it goes as soon as the event is removed, with no Run in between.
  auto event = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::ROULETTE_ACTIVITY);
  ASSERT_TRUE(event);
  EXPECT_FALSE(IsOffered(roulette)) << "the function is closed";
  RoleDataCenter::OnNewFunctionOpened({roulette});
  Run(0.5);
  EXPECT_TRUE(IsOffered(roulette));
  OperationActivityDataCenter::RemoveActivityFromList(*event);
  EXPECT_FALSE(IsOffered(roulette)) << "the event is over";

  FunctionOpenMgr::ReceiveFunctionList({.offOnDataList = {{bag, 0}}});
  city->ResetBottomGroup();
  EXPECT_FALSE(IsOffered(bag));
}

TEST_F(MainCity, ShowsTheVipLevelAsSoonAsThatOpens) {
  auto& level = city->role->labelVip->Owner();
  // This list replaces what was open, so VIP closes first; OnNewFunctionOpened then adds to it.
  RoleDataCenter::OnOpenedFunctionDataReceived({bag});
  Run(1);
  EXPECT_FALSE(level.Active());
  RoleDataCenter::OnNewFunctionOpened({Functions::Vip});
  Run(1);
  EXPECT_TRUE(level.Active());
  Touch(*this, "click City/MainCityUIPanel/OnVipBtnClicked");
}

TEST_F(MainCity, FadesInEachTimeThePlayerComesBack) {
  auto& buttons = *city->panel();
  Run(1);
  // The second round begins by checking that the first fade has reached 1, and shows that closing
  // the bag starts it again from below 0.6.
  for (int time = 0; time < 2; ++time) {
    EXPECT_EQ(buttons.alpha, 1);
    Touch(*this, "click City/MainCityUIPanel/Bag\nwait City/UIBagPanel\nseconds 1\nclick City/UIBagPanel/CloseClick");
    Run(0.2);
    EXPECT_LT(buttons.alpha, 0.6f);
    Run(1);
  }
}

TEST_F(MainCity, ItsGroupsFoldAndUnfold) {
  auto& button = city->GetFunctionBtn(growthFund)->Owner();
  auto place = button.position;
  city->OnTopFoldBtnClicked();
  Run(0.6);
  EXPECT_FALSE(button.Active());
  city->_OnResume();
  EXPECT_FALSE(button.Active()) << "another screen was open meanwhile";
  city->OnTopFoldBtnClicked();
  Run(0.6);
  EXPECT_TRUE(button.Active());
  EXPECT_EQ(button.position, place);
  // After a full fold the groups are unfolded and reset in the same moment, with the buttons still
  // away from their places. A reset that took such a passing position for the resting one would
  // shift them for good.
  city->OnTopFoldBtnClicked();
  Run(0.6);
  city->OnTopFoldBtnClicked();
  city->ResetTopBtnGroup();  // an event begins while they fly back
  EXPECT_EQ(button.position, place);
  Run(0.6);
  EXPECT_TRUE(button.Active());

  EXPECT_FALSE(city->equipOrnamnetGroup->Owner().Active());
  city->OnEquipmentOrnamentCombineBtnClicked();
  Run(0.5);
  EXPECT_TRUE(IsOffered(10));
  city->OnEquipmentOrnamentCombineBtnClicked();
  Run(0.5);
  EXPECT_FALSE(city->equipOrnamnetGroup->Owner().Active());
}

TEST_F(MainCity, AButtonShowsTheCountDownOfItsFeature) {
  auto* timer = city->GetFunctionBtn(pets)->Owner().GetBelow<FunctionCountdown>();
  ASSERT_TRUE(timer);
  Run(3);  // until the news of the log-in are handed out
  constexpr int64_t anHourAndABit = 3'725'000;
  auto& pet = *PetDataCenter::pet;
  pet.curPetID = 1;
  pet.openWishValue = 1;
  // The cleaning time is subtracted so that the end lies 3,725,000 ms ahead, which is 1 h 2 min 5
  // s. After Run(0.1) about 3,724,900 ms are left, and cut to whole seconds that reads 01:02:04.
  pet.lastTime = SystemDataCenter::GetServerTime() + anHourAndABit - PetDataCenter::GetPetTempVO(1, 0)->cleaningTime;
  DynamicDataCenter::ReceiveData(EmDataType::BeastData);
  Run(0.1);
  EXPECT_EQ(timer->text, "01:02:04");
  pet.openWishValue = 0;
  DynamicDataCenter::ReceiveData(EmDataType::BeastData);
  Run(0.1);
  EXPECT_EQ(timer->text, "");
}

TEST_F(MainCity, AnOnlineRewardThatIsEmptyLeadsToTheNextOne) {
  // Row 2 keeps its first columns and loses its list of rewards. The loop reads the ID before it
  // collects, so reaching 3 proves that the empty one was passed.
  LoadChanged("timeRewardTemplateVO", {{"2,3,300,\"8,50001,2|8,50004,10\"", "2,3,300,"}});
  RoleDataCenter::OnNewFunctionOpened({Functions::OnlineReward});
  for (int reward : {1, 2, 3}) {
    EXPECT_EQ(OnlineRewardDataCenter::online->trData->ID, reward);
    Run(310, 1);
    if (auto* shown = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::CommonRewardPanel)) shown->ClosePanel();
    Touch(*this, "click City/MainCityUIPanel/OnReward\nseconds 1");
  }
}

TEST_F(MainCity, AnnouncesTheFunctionThatOpensNext) {
  // Sets the level on the server, reloads the role and gives the ID of the announced function, or
  // 0 if there is none. Level 11 is asked after 14, so the answer has to follow from the present
  // level.
  auto nextAt = [&](int level) {
    servers.As(player, [&] { Me().Get<RoleInfoBean>().lv = level; });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    auto next = NextNewFunctionPanel::GetNextNewFunciton();
    return next ? next->ID : 0;
  };
  constexpr int altar = 31, ornamentChips = 13, clubs = 47;
  EXPECT_EQ(nextAt(1), 0);
  EXPECT_EQ(nextAt(6), altar);
  EXPECT_EQ(nextAt(14), clubs) << "the last of several";
  EXPECT_EQ(nextAt(11), ornamentChips);
  for (int level : {17, 19, 24, 29, 39}) EXPECT_GT(nextAt(level), 0) << "more is to come after level " << level;
  servers.As(player, [] { Me().Get<RoleWarBean>().maxWave = 10102; });
  constexpr int eliteWaves = 42;
  EXPECT_EQ(nextAt(11), eliteWaves) << "what a wave opens comes first";
  Touch(*this, "click City/MainCityUIPanel/OnNextNewFunctionBtnClicked\nwait City/NextNewFunctionPanel");
}
}  // namespace
