/*
 * Checks when the red dots of the city light up and when they go out again. Most tests change the
 * player's state at the server through servers.As, let a message bring it to the player's side,
 * wait with Run and then read either the image of a dot or the data that RedPointManager holds
 * under a key. Others publish values or dispatch events themselves to try the dots without the
 * server. The last test builds dots of each kind by hand and compares which data lights which
 * kind.
 */
#include "servers/guidance/red_points.h"

#include <nlohmann/json.hpp>

#include "battle/war_messages.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "engine/assets/templates.h"
#include "hero/lineup/common_formation.h"
#include "hero/recruit/recruit_data_center.h"
#include "player/ids.h"
#include "player/role_records.h"
#include "pve/campaign/ids.h"
#include "pve/dispatch/dispatch_rooms.h"
#include "pve/levelmap/level_item.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "servers/game.h"
#include "social/red_packets/red_packets.h"
#include "staticdata/shared/function_ids.h"
#include "tests/playing_screens.h"
#include "ui/ids.h"
#include "ui/red_dots.h"
#include "ui/super_grid.h"

namespace {
struct RedPoints : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    Main::startingCity();
    OpenPanel(UIPanelDefine::MainCityPanel);
    RecruitCGMessage::CG_Show_Recruit();  // as the city asks when it is entered
    Run(3);                               // the news of the log-in are handed out one by one
  }
  // Reads the first UIRedPointServer below the button. Buttons that gather dots of several kinds
  // are checked with any_of in their own tests.
  bool Lit(int functionID) {
    auto* dot = MainCityUIPanel::instance->GetFunctionBtn(functionID)->Owner().AllBelow<UIRedPointServer>().at(0);
    return dot->redPointImage->ActiveSelf();
  }
  // The gift is given at the server, so the role is loaded again for the player's side to learn of
  // it, and the dots follow from that.
  void Gain(const RewardSlot& what) {
    servers.As(player, [&] { Give(what); });
    RoleCGMessage::CG_Loading_Role(true);
    Run(2);
  }
};
constexpr int bag = 2, recruiting = 3, mail = 19;

TEST_F(RedPoints, AFreeDrawShowsUntilItIsTakenAndAgainWhenTheNextIsDue) {
  EXPECT_TRUE(Lit(recruiting));
  RecruitCGMessage::CG_Hero_Recruit(RecruitTypes::Senior, 2, true, false, true);
  RecruitCGMessage::CG_Show_Recruit(true);
  Run(0.5);
  EXPECT_FALSE(Lit(recruiting));
  // The time left is in milliseconds, hence the division: 3'600'000 would make 3600 s, and the
  // extra 60 s carry the clock safely past the moment when the draw is due.
  auto left = RecruitDataCenter::GetRecruitInfo(RecruitTypes::Senior)->freeCdTime.Left();
  Playing::Run(static_cast<double>(left) / 1000 + 60, 30);
  EXPECT_TRUE(Lit(recruiting));
}

TEST_F(RedPoints, TheBagShowsWhatIsNewUntilThePlayerHasBeenThere) {
  auto look = [&] {
    OpenPanel(UIPanelDefine::BagPanel);
    manager->TryGetPanel(UIPanelDefine::BagPanel)->ClosePanel();
  };
  EXPECT_TRUE(Lit(bag)) << "gifts to open";
  look();
  EXPECT_FALSE(Lit(bag));
  Gain({ItemKinds::HeroDebris, 1002000, 100});
  EXPECT_TRUE(Lit(bag)) << "another hero can be composed";
  look();
  Main::startingCity();
  Run(1);
  EXPECT_FALSE(Lit(bag)) << "nothing more on the same day";
  // Lets a whole day pass without another visit to the city, so the change of day alone has to
  // bring the dot back.
  Playing::Run(24 * 3600, 600);
  Run(1);
  EXPECT_TRUE(Lit(bag)) << "the next day, though the player has stayed in the city";
}

TEST_F(RedPoints, HeroesAreMarkedOnceOneWhoIsNeededCouldBeBetterEquipped) {
  using namespace CommonFormation;
  // A hero is needed if he stands in a line-up. With these three empty the dot must stay dark
  // although the player owns heroes, and placing hero 2 in a single defence is enough to light it.
  for (auto* tag : {BattleFormationTag, PVPFormationTag_ArenaNewDefense, PVPFormationTag_MineralDefense}) ClearFormation(tag);
  Main::startingCity();  // another visit
  // Overwrites what the visits so far have published, so that isLit sees what is worked out from
  // the empty line-ups.
  RedPointManager::Publish("MainCityHeroRedPoint", 0);
  auto isLit = [&] {
    Run(1);
    return RedPointManager::eventDispatcher.GetData("MainCityHeroRedPoint").Get<int64_t>(0) > 0;
  };
  EXPECT_FALSE(isLit());
  SaveFormation(PVPFormationTag_ArenaNewDefense, {2});
  EXPECT_TRUE(isLit());
}

TEST_F(RedPoints, TheShopsHaveARedDotEachDayUntilTheyAreOpened) {
  auto isLit = [] { return RedPointManager::eventDispatcher.GetData("MysteryShop").Get<int64_t>(0) > 0; };
  EXPECT_TRUE(isLit());
  OpenPanel(UIPanelDefine::CombineShopPanel);
  // Read twice: at once, since opening the shop itself puts the dot out, and a second later, since
  // nothing that runs afterwards may light it again.
  EXPECT_FALSE(isLit());
  Run(1);
  EXPECT_FALSE(isLit());
  Playing::Run(24 * 3600, 600);
  Run(1);
  EXPECT_TRUE(isLit()) << "though the player has stayed in the city";
}

TEST_F(RedPoints, ANewLevelWithAnotherPlaceInTheLineUpCallsForAHero) {
  auto isLit = [] { return RedPointManager::eventDispatcher.GetData("FormationCouldSendHero4").Get<int64_t>(0) > 0; };
  auto rise = [&](int lv) {  // as by what idle heroes have earned
    // The level rises at the server without a new login. The answer about idle heroes is then the
    // one message that can tell the player's side.
    servers.As(player, [=] { Me().Get<RoleInfoBean>().lv = lv; });
    WarCGMessage::CG_On_Hook_Info(true);  // its answer brings the news
    Run(2);
  };
  // Gives a hero who is free to take the new place. Levels 4 and 5 are the two sides of the
  // border: the key stays at 0 for the first and is set for the second.
  Gain({ItemKinds::Hero, 10060, 1});
  rise(4);
  EXPECT_FALSE(isLit());
  rise(5);
  EXPECT_TRUE(isLit());
}

// At the log-in the server says when the first are done, and nothing else of the rooms is known.
TEST_F(RedPoints, HeroesWhoAreDoneInTheirRoomCallFromTheCity) {
  auto isLit = [] { return RedPointManager::eventDispatcher.GetData("ZudadevOnHook").Get<int64_t>(0) > 0; };
  // 60'000 is in milliseconds. One second later the dot must still be dark; after 60 more, 61 in
  // all, it must be lit though no further message came.
  ZudadevOnHookDataCenter::ReceiveRedPointData({.cdTime = 60'000});
  Run(1);
  EXPECT_FALSE(isLit());
  Run(60);
  EXPECT_TRUE(isLit());
}

TEST_F(RedPoints, AButtonOfSeveralThingsIsLitAsLongAsOneOfThemWaits) {
  constexpr int activities = 26;
  // Sets both sources of one button and looks for any lit dot below it. The order of the three
  // calls matters: 1, 0 lights it, 0, 0 proves that both can go out, and 0, 1 shows that the
  // second lights it alone.
  auto isLit = [&](int canSign, int mealIsReady) {
    RedPointManager::Publish("SignInCanSign", canSign);
    RedPointManager::Publish("CanStrengthRaise", mealIsReady);
    return std::ranges::any_of(MainCityUIPanel::instance->GetFunctionBtn(activities)->Owner().AllBelow<UIRedPointBase>(),
                               [](auto* dot) { return dot->redPointImage->ActiveSelf(); });
  };
  EXPECT_TRUE(isLit(1, 0));
  EXPECT_FALSE(isLit(0, 0));
  EXPECT_TRUE(isLit(0, 1));
}

TEST_F(RedPoints, NewOffersAreMarkedUntilThePlayerLooks) {
  constexpr int limitedOffers = 182;
  auto isLit = [] {
    return std::ranges::any_of(MainCityUIPanel::instance->GetFunctionBtn(limitedOffers)->Owner().AllBelow<UIRedPointBase>(),
                               [](auto* dot) { return dot->redPointImage->ActiveSelf(); });
  };
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 30; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(2);
  OperationActivityDataCenter::RequestOperationActivityStaticData(false, false);
  Run(1);
  EXPECT_TRUE(isLit());
  OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
  Run(1);
  manager->TryGetPanel(UIPanelDefine::OperationLimitActivityPanel)->CloseClick();
  Run(1);
  EXPECT_FALSE(isLit());
  // Asks for the same offers once more. They have been looked at, so the answer by itself may not
  // mark them as new.
  OperationActivityDataCenter::RequestOperationActivityStaticData(false, false);
  Run(1);
  EXPECT_FALSE(isLit()) << "nothing came meanwhile";
}

TEST_F(RedPoints, APacketForTheLevelHidesNoEventsThatWait) {
  constexpr int ofEvents = 2;
  // Point 7 is set before the packet's message is asked for. It has to outlast the answer at level
  // 1 as well as at level 20, where a packet is there.
  servers.As(player, [] { SetRedPoint(ofEvents, true, 7); });
  for (int level : {1, 20}) {  // it comes to whoever has come far enough
    servers.As(player, [level] { Me().Get<RoleInfoBean>().lv = level; });
    ChargefeeCGMessage::CG_FeeLv_Info(true);
    Run(0.5);
    EXPECT_TRUE(RedPointManager::HasServerPoints(RedPointManager::KeyOf(ofEvents))) << level;
  }
}

TEST_F(RedPoints, APacketForTheLevelHasItsCodeWhileItLiesInTheCityAndIsMarkedUntilItWasOpened) {
  auto isLit = [] { return RedPointManager::eventDispatcher.GetData("LevelRedPacket").Get<int64_t>(0) > 0; };
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 20; });
  RoleCGMessage::CG_Loading_Role(true);
  ChargefeeCGMessage::CG_FeeLv_Info(true);
  Run(2);
  EXPECT_TRUE(MainCityUIPanel::instance->GetFunctionBtn(Functions::LevelRedPacket)->Owner().ActiveSelf());
  EXPECT_TRUE(isLit());
  auto* packet = OpenPanel(UIPanelDefine::UIGetLevelCashRedPacketPanel);
  Run(1);
  // Opening the packet puts its mark out, while the part of the panel with the code is shown.
  EXPECT_TRUE(packet->Owner().Descendant("goCDKGroup")->ActiveSelf());
  EXPECT_FALSE(isLit());
}

// A list marks those whom the key is about, also when it shows others.
struct Named : UISuperGridCell<int64_t> {
  // Nothing has to be drawn, as the test needs the cell just for its data.
  void Show() override {}
};
COMPONENT(Named, UISuperGridItemCtrl);
// Given to UIRedPointOf as a template argument; it turns an entry into the key that is looked for
// in the event's list.
int64_t KeyOf(const Named& item) { return item.data; }
struct NamedDot : UIRedPointOf<Named, KeyOf> {};
COMPONENT(NamedDot, UIRedPointOfItem);

TEST_F(RedPoints, AListEntryIsMarkedWhenTheEventNamesIt) {
  // The smallest cell that works: eventkey names the event that the dot listens to, and the child
  // supplies the image that it switches.
  auto cell = nlohmann::ordered_json::parse(R"({"Widget": {}, "Named": {}, "NamedDot": {"eventkey": "Named"}, "children": [
    {"name": "redPointImage", "Widget": {}}]})");
  auto* item = Templates::Instantiate("cell", cell, nullptr, false)->Get<Named>();
  auto* dot = item->Owner().Get<NamedDot>();
  auto tell = [&](std::vector<int64_t> about) {
    // Passes the number of keys first and the keys second, so {5, 7} goes out as 2 and the list.
    // Entries 5 and 7 are then lit and 6 is not.
    RedPointManager::eventDispatcher.DispatchEvent("Named", Args::Of(static_cast<int64_t>(about.size()), about));
  };
  auto isLit = [&](int64_t key) {
    // Changes the entry without a new event, as a list does when a cell is used for somebody else.
    // The dot must compare the new key with the list it heard last.
    item->data = key;
    Run(0.1);
    return dot->redPointImage->ActiveSelf();
  };
  EXPECT_FALSE(isLit(0) || isLit(7));
  tell({5, 7});
  EXPECT_TRUE(isLit(7));
  EXPECT_FALSE(isLit(6));
  EXPECT_TRUE(isLit(5));
  tell({});
  EXPECT_FALSE(isLit(5));
}

TEST_F(RedPoints, TheServersPointsComeAndGoAndEndWithThePlayer) {
  auto set = [&](bool lit, int64_t which) {
    // Each point of type 5 is kept under its own number. With 1 and 2 lit, putting out 1 leaves
    // the mail marked, and it goes dark when 2 is put out as well.
    servers.As(player, [&] { SetRedPoint(5, lit, which); });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  };
  set(false, 0);  // the new player's own mail
  EXPECT_FALSE(Lit(mail));
  set(true, 1);
  set(true, 2);
  set(false, 1);
  EXPECT_TRUE(Lit(mail)) << "one is left";
  set(false, 2);
  EXPECT_FALSE(Lit(mail));
  set(true, 1);
  Session::Leave();
  // A message that puts a point out arrives after the player has left. It must not bring back any
  // data under the mail's key.
  RedPointManager::HandleRedPointMessage({.redPointsList = {{.type = 5, .isLight = 0}}});
  EXPECT_TRUE(RedPointManager::eventDispatcher.GetData("MailHaveNew").empty());
}

TEST_F(RedPoints, AWaveOfTheMapIsMarkedAsTheServerSays) {
  constexpr int starsOfLevels = 15, wave = 10101;
  // The point carries the number of a wave, so the map has to mark 10101 and leave its neighbour
  // 10102 dark.
  servers.As(player, [&] { SetRedPoint(starsOfLevels, true, wave); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* map = OpenPanel(UIPanelDefine::UIFbLevelPanel);
  Run(1);
  std::map<int, bool> marked;
  for (auto* item : map->Owner().AllBelow<FbLevelNormalItem>())
    marked[item->waveId] = item->redPoint->redPointImage->ActiveSelf();
  EXPECT_TRUE(marked[wave]);
  EXPECT_FALSE(marked[wave + 1]);
}

TEST_F(RedPoints, EachKindOfDotHasItsOwnConditionToShow) {
  auto points = [](std::vector<RedPointInfo> all) { return Args::Of(Make<std::vector<RedPointInfo>>(std::move(all))); };
  // Builds one dot of type T, hands it the data and tells whether its image is on. The pointer
  // argument is null and just carries the type. The image is assigned before the object is
  // activated, so the dot has it from the start, and whichever of param1, containId or activity ID
  // a kind has is set to 7.
  auto shows = [&]<class T>(T*, const Args& paras) {
    auto* object = SceneObject::Create("Dot", nullptr, true);
    auto* dot = object->Add<T>();
    dot->redPointImage = SceneObject::Create("Image", object);
    object->SetActive(true);
    if constexpr (requires { dot->param1; }) dot->param1 = 7;
    if constexpr (requires { dot->containId; }) dot->containId = 7;
    if constexpr (requires { dot->SetActivityID({}); }) dot->SetActivityID({7});
    dot->HandleRedPoint(paras);
    return dot->redPointImage->ActiveSelf();
  };
  // One row per kind of data, with the answer expected from each kind of dot. A point with param1
  // 3 lights the server dot but not those that look for 7; a bare count of 2 lights the plain,
  // server and condition dots; a list that holds 7 lights the entry too. A plain dot ignores
  // points even if its own is among them.
  struct {
    const char* what;
    Args paras;
    bool plain, server, condition, detail, activity, entry = false;
  } cases[] = {
      {"nothing", {}, false, false, false, false, false},
      {"a count", Args::Of(2), true, true, true, false, false},
      {"what it is about", Args::Of(1, std::vector<int64_t>{7}), true, true, true, false, false, true},
      {"what others are about", Args::Of(1, std::vector<int64_t>{3}), true, true, true, false, false},
      {"no more", Args::Of(0), false, false, false, false, false},
      {"no points", points({}), false, false, false, false, false},
      {"another's point", points({{.isLight = 1, .param1 = 3}}), false, true, false, false, false},
      {"its own among others", points({{.isLight = 1, .param1 = 3}, {.isLight = 1, .param1 = 7}}), false, true, true, true, true},
  };
  for (auto& [what, paras, plain, server, condition, detail, activity, entry] : cases) {
    EXPECT_EQ(shows(static_cast<UIRedPointListContains*>(nullptr), paras), entry) << what;
    EXPECT_EQ(shows(static_cast<UIRedPoint*>(nullptr), paras), plain) << what;
    EXPECT_EQ(shows(static_cast<UIRedPointServer*>(nullptr), paras), server) << what;
    EXPECT_EQ(shows(static_cast<UIRedPointServerCondition*>(nullptr), paras), condition) << what;
    EXPECT_EQ(shows(static_cast<UIRedPointServerDetail*>(nullptr), paras), detail) << what;
    EXPECT_EQ(shows(static_cast<UIRedPointServerActivity*>(nullptr), paras), activity) << what;
  }
}
}  // namespace
