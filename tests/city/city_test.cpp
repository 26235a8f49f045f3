/*
 * Plays the city through taps, drags, server replies and direct calls, then checks which windows
 * open, in what order, and where the camera stands. The fixture builds the scene and starts the
 * level; a test then causes something and usually lets game time pass with Run before it looks,
 * since results arrive over later frames. Much of the state sits in globals such as the guide, the
 * role data and LevelInfo::instance, so tests set what they depend on first. StartLevel begins a
 * stay in the city, and tests call it again to enter anew.
 */
#include "city/ids.h"
#include "city/level_manager_city.h"
#include "city/main_city_panel.h"
#include "city/scene_ui_panel.h"
#include "club/donation/donation.h"
#include "club/donation/ids.h"
#include "commerce/activity/limit_offers.h"
#include "commerce/gifts/comeback.h"
#include "commerce/gifts/ids.h"
#include "commerce/gifts/level_offers.h"
#include "commerce/payment/charge_data_center.h"
#include "commerce/payment/ids.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "engine/assets/templates.h"
#include "gear/beast_souls/beast_soul_data_center.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/functions/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "net/server_time.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/level_up_panel.h"
#include "player/new_offers.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "player/role_records.h"
#include "player/shops/ids.h"
#include "player/shops/shop_data_center.h"
#include "pve/campaign/ids.h"
#include "pvp/allstar/ids.h"
#include "scene/background_drag.h"
#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "servers/game.h"
#include "staticdata/battle/palace.h"
#include "staticdata/shared/function_ids.h"
#include "tests/next_login.h"
#include "tests/playing_screens.h"
#include "ui/ids.h"

namespace {
// Brings the game to a city that has run for half a second. The order matters: the scene must
// exist and the state must be GS_CITY before the level manager is created and started. The camera
// is taken last, from the instance that is there once the scene runs.
struct City : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    ASSERT_TRUE(Templates::Instantiate("Scenes/City", nullptr));
    Main::ChangeGameState(Main::GS_CITY);
    Main::CreateLevelManager();
    Main::GetLevelManager()->StartLevel();
    Run(0.5);
    camera = UIScreenBackgroundDrag::instance;
  }
  // Time passes between press and release so that the game sees both, and again afterwards so that
  // a window the tap leads to can open.
  void Click(const SceneObject& object) {
    auto at = Screen::ToPixel(glm::vec2(object.WorldPosition()));
    Input::PointerDown(at);
    Run(0.1);
    Input::PointerUp(at);
    Run(0.5);
  }
  // Moves in two halves: for {-200, 0} the pointer goes from (0, -370) over (-100, -370) to (-200,
  // -370). No time runs after the release, so a caller can read the camera before momentum carries
  // it on.
  void Drag(glm::vec2 by) {  // the ground, by some units
    glm::vec2 from(0, -370);
    Input::PointerDown(Screen::ToPixel(from));
    for (float share : {0.5f, 1.f}) {
      Input::PointerMove(Screen::ToPixel(from + by * share));
      Run(0.02, 0.02);
    }
    Input::PointerUp(Screen::ToPixel(from + by));
  }
  Handle<UIScreenBackgroundDrag> camera;
};

TEST_F(City, ABuildingThatIsAnnouncedStandsClearOfTheButtons) {
  constexpr int altar = 31, circle = 170, tree = 150, buttons = 150;
  for (int function : {altar, circle, tree}) {  // each from where the one before has left the view
    EXPECT_TRUE(BeginnersGuideLogic::MoveCamera(function));
    Run(2);
    auto seen = LevelInfo::instance->GetBuildingByFunctionID(function)->Owner().GetBelow<Widget>()->WorldRect();
    // World coordinates have their origin in the middle of the screen, so its edges lie at minus
    // and plus half its width. The building must keep 150 units from both, the room the buttons
    // take.
    EXPECT_GT(seen.left - buttons, -Screen::Size().x / 2) << function;
    EXPECT_LT(seen.right + buttons, Screen::Size().x / 2) << function;
  }
}

TEST_F(City, LeavingTheCityWhileTheCameraShowsABuildingUnlocksTouches) {
  constexpr int tower = 29;
  ASSERT_TRUE(BeginnersGuideLogic::MoveCamera(tower));
  // Short enough that the camera is still on its way. The lock has to be seen active here, or the
  // last check would also pass if there had never been one.
  Run(0.3);
  EXPECT_TRUE(ForceInputCtrl::IsActive());
  // Takes the level's object away in the middle of the move, so the lock must be released without
  // the move reaching its end in the city.
  Destroy(&LevelInfo::instance->Owner());
  Run(2);
  EXPECT_FALSE(ForceInputCtrl::IsActive());
}

TEST_F(City, ABuildingAndItsLabelLeadToAScreenOnceItsFunctionIsOpen) {
  constexpr int tavern = 179;
  auto* building = LevelInfo::instance->GetBuildingByFunctionID(tavern);
  auto* label = SceneUIPanel::instance->GetBuilding(tavern);
  // While the lock is shown, a tap on the building must lead nowhere; the same tap is repeated
  // below once the function is open.
  EXPECT_TRUE(label->lockSprite->Owner().Active());
  Click(building->Owner());
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::TavernQuestPanel));

  RoleDataCenter::OnNewFunctionOpened({tavern});
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::OpenNewFunctionPanel);  // it is announced
  Run(0.5);
  EXPECT_FALSE(label->lockSprite->Owner().Active());
  // A third way in: an object that is no building and knows just the building's name, which must
  // be enough to pass its touch on.
  auto* sign = SceneObject::Create("Sign", &SceneUIPanel::instance->Owner());
  sign->position = {0, -370, 0};  // the ground before the buildings
  sign->Add<Widget>()->SetSize(60, 30);
  sign->Add<Touchable>();
  sign->Add<SceneUIMsgToSceneBuilding>()->buildingName = building->buldingName;
  // The window is closed after each tap, so the next object has to open it again by itself.
  for (auto* touched : {&building->Owner(), &label->Owner(), sign}) {
    Click(*touched);
    EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::TavernQuestPanel));
    manager->ClosePanel(UIPanelDefine::TavernQuestPanel);
  }
}

TEST_F(City, AnnouncesWhatOpenedOnceTheRewardsWereSeen) {
  constexpr int tavern = 179;
  // An empty list of rewards will do, since what holds the announcement back is that this window
  // is open.
  OpenPanel(UIPanelDefine::FbIdleRewardPanel, std::vector<RewardData>());
  RoleDataCenter::OnNewFunctionOpened({tavern});
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::OpenNewFunctionPanel));
  manager->ClosePanel(UIPanelDefine::FbIdleRewardPanel);
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::OpenNewFunctionPanel));
}

// Or over it, where the card is a great one.
TEST_F(City, ALessonComesBeforeTheCardOfWhatItIsAbout) {
  struct Case {
    int function;
    const char* card;
    bool isShownAtOnce;
  };
  // For Pet the card must wait until the dialogue is over; for 131 it must already be open while
  // the dialogue plays.
  for (auto& [function, card, isShownAtOnce] : std::initializer_list<Case>{
           {Functions::Pet, UIPanelDefine::OpenNewFunctionPanel, false}, {131, UIPanelDefine::OpenFunctionShinePanel, true}}) {
    RoleDataCenter::OnNewFunctionOpened({function});
    Run(2);
    EXPECT_TRUE(DialogueLogic::IsPlaying()) << function;
    EXPECT_EQ(manager->IsPanelOpen(card), isShownAtOnce) << function;
    // At most 20 taps, so a dialogue that doesn't end makes the test fail instead of hanging it.
    for (int taps = 0; DialogueLogic::IsPlaying() && taps < 20; ++taps) {
      UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::DialoguePanel)->Call("OnWordsClicked");
      Run(0.2);
    }
    Run(2);
    ASSERT_TRUE(manager->IsPanelOpen(card)) << function;
    manager->TryGetPanel(card)->CloseClick();
    Run(4);
    // Closing the card must not start the lesson a second time.
    EXPECT_FALSE(DialogueLogic::IsPlaying()) << function;
  }
}

TEST_F(City, TouchesBetweenTheGearButtonsDontReachTheCityBehind) {
  constexpr int forge = 169, ornaments = 14;
  auto& screen = *MainCityUIPanel::instance;
  screen.OnEquipmentOrnamentCombineBtnClicked();
  Run(0.5);
  auto placeOf = [&](int button) { return screen.GetFunctionBtn(button)->Owner().WorldPosition(); };
  // The midpoint of the two buttons, a spot that belongs to neither of them.
  auto between = Screen::ToPixel(glm::vec2(placeOf(forge) + placeOf(ornaments)) / 2.f);
  Input::PointerDown(between);
  Run(0.1);
  Input::PointerUp(between);
  Run(1);
  EXPECT_TRUE(manager->CheckIsMainSceneAndOnlyMainCityUI());
}

TEST_F(City, PresentsANewGuestOfThePalaceOnceThePlayerStays) {
  OpenPanel(UIPanelDefine::HeroPanel);
  Run(0.5);
  // The first row of the table serves as the guest, so the test doesn't hang on a certain hero.
  HeroDataCenter::heroes->newHaremHeroId = HaremTemplateVODataCenter::Rows()[0]->heroID;
  // No time runs between clearing the windows and opening the next one, so the city is not left
  // alone long enough for the guest to appear.
  manager->ClearPanelWithoutMainCity();
  OpenPanel(UIPanelDefine::FriendPanel);  // it would open behind the guest
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::GetNewHaremHeroPanel));
  manager->ClosePanel(UIPanelDefine::FriendPanel);
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::GetNewHaremHeroPanel));
}
TEST_F(City, PresentsAGuestWhoCameWhileTheCityStayedInSight) {
  OpenPanel(UIPanelDefine::MailPanel);
  Run(0.5);
  HeroDataCenter::heroes->newHaremHeroId = HaremTemplateVODataCenter::Rows()[0]->heroID;
  // Unlike in the test before, the player does not come back from a screen like HeroPanel; closing
  // this window must be enough to present the guest.
  manager->ClosePanel(UIPanelDefine::MailPanel);
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::GetNewHaremHeroPanel));
}

TEST_F(City, IsDraggedWithMomentumUpToItsEdges) {
  auto* sky = LevelInfo::instance->Layers().front();
  Drag({-200, 0});
  // The ground follows the pointer, so a drag of 200 to the left puts the camera 200 to the right.
  EXPECT_NEAR(camera->CameraPos().x, 200, 0.01);
  Run(1, 0.02);
  float glided = camera->CameraPos().x;
  // More than 50 units of the way come from momentum alone, and it must have died down within the
  // second, as the next check shows.
  EXPECT_GT(glided, 250);
  Run(1);
  EXPECT_FLOAT_EQ(camera->CameraPos().x, glided);

  // Far more than the ground is wide, and upwards as well: the camera has to stop at the edge and
  // its height has to stay 0.
  for (int i = 0; i < 3; ++i) {
    Drag({-900, 300});
    Run(1);
  }
  // The camera stands in the middle of a view 1920 wide, so it can go half of what the background
  // has beyond that: a width of 3000 would give 540.
  float end = (LevelInfo::instance->Background().x - 1920) / 2;
  EXPECT_EQ(camera->CameraPos(), glm::vec2(end, 0));
  float moved = sky->Owner().WorldPosition().x - sky->initialLayerPos.x;
  // With an end of 500 and a factor of 0.9 the layer would have shifted by -50 on the screen, with
  // a factor of 0 by the full -500.
  EXPECT_NEAR(moved, end * (sky->moveFactor - 1), 0.01) << "what is far away hardly moves";
  // At the right end each layer must still reach 960, half of the view's width.
  for (auto* layer : LevelInfo::instance->Layers())
    EXPECT_GE(layer->Owner().Get<Widget>()->WorldRect().right, 960) << "it has no gap";

  camera->MoveTo({-100, 0});
  Run(0.5, 0.02);
  // After half a second more than half the way is done. With an end of 500 the way is 600 long, so
  // the camera must have passed 200.
  EXPECT_GT(end - camera->CameraPos().x, (end + 100) / 2) << "it slows down";
  // A drag during such a move must not disturb it: the camera still arrives at -100.
  Drag({300, 0});
  Run(0.6, 0.02);
  EXPECT_NEAR(camera->CameraPos().x, -100, 0.01);
}

TEST_F(City, TheCameraReturnsToItsPlaceAfterAFight) {
  camera->SetCameraPos({321, 0});
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  // Moves the camera during the fight, so that the last check can't pass merely because nobody
  // touched it.
  camera->SetCameraPos({0, 0});
  Main::ChangeGameState(Main::GS_CITY);
  Main::GetLevelManager()->StartLevel();
  EXPECT_EQ(camera->CameraPos(), glm::vec2(321, 0));
}

TEST_F(City, GiftsThatComeDuringAFightAreShownInTheCity) {
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  servers.As(player, [] { Reply(GC_Comeback_Role_Msg{.status = 1}); });
  SystemCGMessage::CG_Sys_GetTime(false);  // whose answer brings it
  Run(1);
  auto* gift = UIPanelDefine::OperationComebackRolePanel;
  EXPECT_FALSE(manager->IsPanelOpen(gift));
  Main::ChangeGameState(Main::GS_CITY);
  auto& progress = *BeginnersGuideLogic::guide->guideData;
  constexpr int firstWaves = 300, skipped = 999;
  // The same gift is tried twice. At step 300 it must be held back without being lost, because at
  // 999 it has to open with no new message.
  for (int step : {firstWaves, skipped}) {
    progress.step = step;
    Main::GetLevelManager()->StartLevel();
    Run(0.5);
    EXPECT_EQ(manager->IsPanelOpen(gift), step == skipped) << "the guide needs the player's eyes";
  }
}

TEST_F(City, ShowsWhatOpensByItselfOneWindowAfterTheOther) {
  BeginnersGuideLogic::guide->guideData->step = 999;  // skipped
  servers.As(player, [] {
    Reply(GC_Comeback_Role_Msg{.status = 1});
    Reply(GC_Show_DonateData_Msg{.uidList = {1}, .nameList = {"Mirelda"}});
    Reply(GC_Update_Level_Recommend_Msg{.lvRecommend = LevelOffers::LvRecommend_Already});  // for a late payment
  });
  SystemCGMessage::CG_Sys_GetTime(false);  // whose answer brings them
  OpenPanel(UIPanelDefine::UIBindAccountPanel);
  // Asked for before any time has run, hence before the answers arrive, which is why this window
  // leads the list below.
  LevelManagerCity::ShowInTurn(UIPanelDefine::UIMonthCardPanel);
  auto windows = {UIPanelDefine::UIMonthCardPanel, UIPanelDefine::OperationComebackRolePanel,
                  UIPanelDefine::ClubDonationThanksPanel, UIPanelDefine::OperationLevelRecommendedPanel};
  // Gives those of the four that are open, so comparing with a single name also proves that the
  // others are closed.
  auto open = [&] {
    std::vector<std::string> panels;
    for (auto* one : windows)
      if (manager->IsPanelOpen(one)) panels.push_back(one);
    return panels;
  };
  using Panels = std::vector<std::string>;
  Run(1);
  EXPECT_EQ(open(), Panels{}) << "the guest's notice comes first";
  // This notice belongs to the global manager, not to the one that holds the city's windows.
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UIBindAccountPanel);
  for (auto* next : windows) {
    Run(1);
    EXPECT_EQ(open(), Panels{next});
    manager->ClosePanel(next);
  }
  Run(1);
  EXPECT_TRUE(manager->CheckIsMainSceneAndOnlyMainCityUI());
}

TEST_F(City, DonorsAreStillAnnouncedIfThePlayerHasLeftTheCityBefore) {
  auto* notice = UIPanelDefine::UIBindAccountPanel;
  auto* gift = UIPanelDefine::ClubDonationReceivedDebrisPanel;
  OpenPanel(notice);
  servers.As(player, [] { Reply(GC_Show_GetChipData_Msg{.chipId = 1004000, .donate = 5, .nameList = {"Mirelda"}}); });
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(gift));
  // The city is left before the notice closes, so the gift has had no moment in which it could be
  // shown.
  Main::GetLevelManager()->Release(false);
  UIPanelManagerGlobal::instance->ClosePanel(notice);
  // The first round must show the gift kept from the earlier message, although the new one names
  // no donors. The second sends the same and must show nothing, as the gift has been seen.
  for (bool isUnseen : {true, false}) {
    servers.As(player, [] { Reply(GC_Show_DonateData_Msg{}); });
    SystemCGMessage::CG_Sys_GetTime(false);  // whose answer brings it
    Run(1);
    EXPECT_EQ(manager->IsPanelOpen(gift), isUnseen);
    manager->ClosePanel(gift);
  }
}

TEST_F(City, AnnouncesWhatALevelHasOpenedBeforeItOffersAnything) {
  constexpr int productOfLevelTen = 27;
  LimitOffers::offers->waitForOpenLimitPanelIndex = productOfLevelTen;
  RoleDataCenter::OnNewFunctionOpened({Functions::LimitActivity, Functions::Retrieve, Functions::Arena});
  showNewOffers();
  ShopDataCenter::OnBlackMarketOpened();
  LevelManagerCity::ShowInTurn(UIPanelDefine::UIMonthCardPanel);
  auto later = {UIPanelDefine::OperationLimitActivityPanel, UIPanelDefine::BlackMarketOpenPromptPanel,
                UIPanelDefine::UIMonthCardPanel};
  int announced = 0;
  // Goes on while the guide still has something to announce. The limit of five ends the loop if
  // that never stops, and the count of two after it would then fail.
  for (; announced < 5 && BeginnersGuideLogic::HasNewFunctionTipToShow(); ++announced) {
    Run(1);
    for (auto* panel : later) EXPECT_FALSE(manager->IsPanelOpen(panel)) << panel << " at " << announced;
    for (auto* card : {UIPanelDefine::OpenNewFunctionPanel, UIPanelDefine::OpenFunctionShinePanel})
      if (manager->IsPanelOpen(card)) manager->TryGetPanel(card)->CloseClick();
    Run(4);
  }
  EXPECT_EQ(announced, 2);
  // The order of the list is the order expected: each window must be on top once the one before it
  // is closed.
  for (auto* panel : later) {
    EXPECT_TRUE(manager->IsTopPanel(panel)) << panel;
    manager->ClosePanel(panel);
    Run(1);
  }
}

TEST_F(City, ShowsItsOffersAtALoginButNotForEver) {
  constexpr int limitedOffers = 182;
  RoleDataCenter::OnNewFunctionOpened({limitedOffers});
  ChargeDataCenter::charge->firstRechargeInfo.emplace();  // there is something to offer
  SystemDataCenter::newDay = false;
  // The count of openings is cleared once, before the loop, so it adds up over the logins; the
  // mark for the current stay is set anew in each round.
  PlayerPreferEntries::SetLimitPanelAutoOpenTimes(0);
  Main::prevState = Main::GS_LOGIN;
  // Lets the list of events arrive and tells whether the offers opened. It closes them again, so
  // every call starts without them.
  auto comeWithTheEvents = [&] {
    DynamicDataCenter::ReceiveData(EmDataType::OperationActivityShowList);
    Run(2);  // what else was asked for comes first
    auto* offers = UIPanelDefine::OperationLimitActivityPanel;
    bool isOpen = manager->IsPanelOpen(offers);
    manager->ClosePanel(offers);
    return isOpen;
  };
  auto opensAgain = [&] {
    Main::GetLevelManager()->StartLevel();
    return comeWithTheEvents();
  };
  // Logins 1 to 3 open the offers and the fourth does not. In each round the events are then sent
  // without a new start of the level, and after that with the stay already marked; neither may
  // open them.
  for (int login = 1; login <= 4; ++login) {
    PlayerPreferEntries::SetLimitPanelAutoOpenThisApproch(0);
    EXPECT_EQ(opensAgain(), login <= 3) << login;
    PlayerPreferEntries::SetLimitPanelAutoOpenThisApproch(0);  // as whenever the server tells its time
    EXPECT_FALSE(comeWithTheEvents()) << "they would cover what the player has chosen";
    PlayerPreferEntries::SetLimitPanelAutoOpenThisApproch(1);
    EXPECT_FALSE(opensAgain()) << "once in each stay";
  }
}

TEST_F(City, ANewLevelIsAnnouncedAfterTheAllStarRankWindow) {
  // A reference, so rise() returns the flag as it stands after the level has started, not as the
  // server's update left it.
  auto& isDue = RoleDataCenter::role->isShowLevelUpPanel;
  auto rise = [&] {
    servers.As(player, [] { Give({ItemKinds::PlayerExp, 0, 300}); });
    RoleCGMessage::CG_Update_Role(true);
    Run(1);
    EXPECT_TRUE(isDue);
    Main::GetLevelManager()->InitUIPanel();
    Main::GetLevelManager()->StartLevel();
    return isDue;
  };
  EXPECT_FALSE(rise()) << "the first levels come too fast";
  // Raised on the server's side; the update that rise() asks for comes after it. With this
  // progress the flag must survive the start of the level, where before it was dropped.
  servers.As(player, [] { Me().Get<RoleWarBean>().maxWave = 10203; });
  EXPECT_TRUE(rise());
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::LevelUpNotePanel));

  auto confirmRank = [&] {
    // No time runs between the click and the check: confirming the rank must open the note at
    // once.
    OpenPanel(UIPanelDefine::AllStarRankUpPanel)->Call("OnOkBtnClicked");
    return manager->IsPanelOpen(UIPanelDefine::LevelUpNotePanel);
  };
  EXPECT_TRUE(confirmRank());
  auto* note = manager->TryGetPanelCtrl<LevelUpNotePanel>(UIPanelDefine::LevelUpNotePanel);
  ASSERT_TRUE(note);
  std::vector<int> levels;
  for (int i = 0; i < note->comingFunctions->Count(); ++i)
    levels.push_back(note->comingFunctions->GetBaseData<ComingFunction>(i).openLv);
  EXPECT_GT(levels.size(), 10);
  EXPECT_TRUE(std::ranges::is_sorted(levels) && levels.front() >= RoleDataCenter::Info().lv) << "what is to come";
  note->OnOkBtnClicked();
  Run(1);
  // The note was closed with its own button, so another rank window must not bring it back.
  EXPECT_FALSE(confirmRank()) << "once is enough";
}

// Servers tell it only when they are asked. What there is to do for the pet depends on it.
TEST_F(City, WhatThePetCarriesIsKnownAfterALogin) {
  constexpr int fang = 101;
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 60; });
  FlagCGMessage::CG_Install_Flag(fang, 1, true);
  Run(0.5);
  // The soul was put on in the session before, so what the client knows at the end has to come
  // from the new login and the start of the level that follows it.
  LogInAgain(*this);
  Main::GetLevelManager()->StartLevel();
  Run(1);
  EXPECT_TRUE(GodBeastDataCenter::IsBeastSoulEquiped(fang));
}
}  // namespace
