// A tour over a line that spoils one exchange in ten. The player touches what he sees and answers what he is asked.
#include "tests/app/bad_line.h"

#include "engine/clock.h"
#include "engine/files.h"
#include "engine/input.h"
#include "engine/script.h"
#include "hero/lineup/common_formation.h"
#include "player/bag_data_center.h"
#include "player/role_data_center.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/pve/campaign.h"
#include "tests/app/whole_game.h"
#include "tests/errors.h"

namespace {
// A game of its own, whose player comes by a line of this seed.
struct Tour : WholeGame {
  void TestBody() override {}
  static constexpr double step = 0.1;
  std::vector<std::unique_ptr<BadLine>> lines;  // to the login centre and the game server
  int dialogs = 0, logins = 0;

  int Held() {
    int held = 0;
    for (auto& line : lines) held += line->Held();
    return held;
  }
  int Spoiled() {
    int spoiled = 0;
    for (auto& line : lines) spoiled += line->spoiled;
    return spoiled;
  }

  void Pass(double seconds) {
    for (; seconds > 0; seconds -= step) {
      while (Web::OnTheWay() > Held()) Web::Wait(0.001);
      Frame::Step(step);
      for (auto& line : lines) line->Pass(step);
    }
  }
  static SceneObject* Panel(const std::string& id) {
    for (auto& [shown, panel] : Script::shownPanels())
      if (shown == id) return panel;
    return nullptr;
  }
  static std::string Topmost() {
    for (auto& [id, panel] : Script::shownPanels())
      if (id != "Global/UISystemHornPanel") return id;  // news that run over all screens
    return "";
  }
  // False when it can't be touched where it stands.
  bool Click(const std::string& what) {
    auto file = Files::Data() + "/click.txt";
    Files::Write(file, "click " + what);
    Script script(file);
    bool wasHeld = false;
    for (int frames = 3; frames > 0 || wasHeld; --frames) {
      script.Step();
      Pass(step);
      if (wasHeld) return true;
      wasHeld = Input::PointerHeld();
    }
    return false;
  }

  // Touches something and waits for what comes of it. False when that led him back to the login, or the screen has gone with
  // another that came over it: then he begins anew.
  bool Do(const std::string& panel, const std::string& what, const std::function<bool()>& until, bool mustTouch = true) {
    constexpr double patience = 15;  // then he touches it once more: a sign that he shall wait may have taken the first one
    bool isDone = false;
    double touched = 0;
    for (double left = 200; left > 0; left -= step) {
      if (Main::curState == Main::GS_LOGIN) return false;
      constexpr double lookedFor = 50;
      if (touched == 0 && left < 200 - lookedFor && !Panel(panel)) return false;
      if ((touched > 0 || !mustTouch) && until()) return true;
      if (Panel("Global/ReconnectPanel")) {
        dialogs += Click("Global/ReconnectPanel/Reconnect");
        continue;
      }
      bool waits = UIPanelManagerGlobal::isFlower();
      if (isDone && !waits && Clock::RealTime() > touched + patience) isDone = false;
      if (!isDone && (isDone = Click(panel + "/" + what))) touched = Clock::RealTime();
      // What has opened by itself goes with the back key.
      auto lay = Topmost();
      Pass(isDone ? step : 1);
      if (!isDone && Panel(panel) && lay != panel && lay != "City/MainCityUIPanel" && lay == Topmost()) LeaveTopmost();
    }
    std::string open;
    for (auto& [shown, object] : Script::shownPanels()) open += " " + shown;
    ADD_FAILURE() << panel << " " << what << (isDone ? " leads nowhere" : " can't be touched") << "; open are" << open;
    throw std::runtime_error("the tour has ended");
  }
  bool Do(const std::string& panel, const std::string& what, const std::string& opens) {
    return Do(panel, what, [=] { return Panel(opens) != nullptr; });
  }
  bool Leave(const std::string& panel, const std::string& what) {
    return Do(
        panel, what, [=] { return Panel(panel) == nullptr; }, false);
  }

  void LeaveTopmost() {
    Input::KeyDown(Input::Key::Back);
    Pass(step);
  }

  // From wherever he stands into the city.
  void Enter() {
    if (!Panel("City/MainCityUIPanel")) ++logins;
    static constexpr const char* ways[] = {"Global/ReconnectPanel/Reconnect",    "Global/UILogPanel/OKBtn",
                                           "Global/Announcement/OnClickClose",   "Global/GuestRegistNotice/OnYKLoginClicked",
                                           "Login/ChooseLoginTypePanel/YKLogin", "Login/UILoginServerPanel/EnterGame"};
    for (int left = 600; left > 0 && !Panel("City/MainCityUIPanel"); --left) {
      bool goesOn = std::ranges::any_of(ways, [this](auto* way) { return Click(way); });
      if (!goesOn && Main::curState > Main::GS_LOGIN) LeaveTopmost();  // before, the back key means to quit
      Pass(1);
    }
    if (!Panel("City/MainCityUIPanel")) throw std::runtime_error("the login leads nowhere");
    Pass(2);
  }

  bool ReadMail() {
    return Do("City/MainCityUIPanel", "OnMailBtnClick", "City/MailPanel") &&
           Do("City/MailPanel", "OnAllGetClick", "Global/UILogPanel") && Leave("Global/UILogPanel", "OKBtn") &&
           Leave("City/MailPanel", "CloseClick");
  }
  bool Buy() {
    return Do("City/MainCityUIPanel", "OnStoreBtnClicked", "City/TotalShop") &&
           Do("City/TotalShop", "shopItemGrid/4/buyBtn", "City/ShopMulBuy") &&
           Do("City/ShopMulBuy", "OnConfirmClick", "Global/CommonRewardPanel") && Leave("Global/CommonRewardPanel", "lblTitle") &&
           Leave("City/TotalShop", "CloseClick");
  }
  bool OpenPurse() {
    return Do("City/MainCityUIPanel", "OnBagBtnClicked", "City/UIBagPanel") &&
           Do("City/UIBagPanel", "bagItemGrid/4", "City/UIBagPanel") && Do("City/UIBagPanel", "onUseClick", "City/BagBatchUse") &&
           Do("City/BagBatchUse", "OnConfirmClick", "Global/CommonRewardPanel") &&
           Leave("Global/CommonRewardPanel", "lblTitle") && Leave("City/UIBagPanel", "CloseClick");
  }
  bool Recruit() {
    return Do("City/SceneUIPanelCity", "9", "City/RecruitUIpanel") &&
           Do("City/RecruitUIpanel", "juniorRecruit/btnOnce", "City/RecruitResultUIpanel") &&
           Leave("City/RecruitResultUIpanel", "ClosePanel") && Leave("City/RecruitUIpanel", "CloseClick");
  }
  bool FightAWave() {
    // Who had his post when the line broke stands there still, and no more in the list.
    auto post = [&] {
      for (int left = 60; left > 0 && !Click("Battle/UIBattlePanel/heroListTable/heroTowerOnItem"); --left) {
        Click("Global/ReconnectPanel/Reconnect");
        Pass(1);
      }
      return true;
    };
    return Do("City/MainCityUIPanel", "OnInstanceBtnClicked", "City/FbWaveDetailPanel") &&
           Do("City/FbWaveDetailPanel", "OnBtnFightClicked", "City/CommonFormationPanel") &&
           Do("City/CommonFormationPanel", "OnSaveFormation", "Battle/UIBattlePanel") && post() && post() && post() &&
           Do("Battle/UIBattlePanel", "onFightBtnClick", "Battle/FbJieSuanUIpanel") &&
           Do("Battle/FbJieSuanUIpanel", "OnBtnReturnToCityClicked", "City/MainCityUIPanel");
  }

  // What the player has on the server: gold, diamonds, what recruiting and fighting brought, and the purses in the bag.
  using Possessions = std::vector<int64_t>;
  Possessions Owned() {
    Possessions owned;
    servers.As(NetService::uniqueId, [&] {
      auto& purse = Me().Get<RoleResBean>();
      auto& role = Me().Get<RoleInfoBean>();
      int fights = 0;
      for (auto& [id, wave] : Me().Get<CampaignState>().waves) fights += wave.num;
      owned = {purse.diamond, purse.pubscore, role.lv, role.curExp, Me().Get<RoleWarBean>().maxWave, fights};
      if (fights > 0) return;  // what one brings is drawn by lot
      owned.push_back(purse.gold);
      for (auto& item : Me().Get<OwnedItems>().items) owned.push_back(item.itemId * 10'000ll + item.count);
    });
    return owned;
  }
  // What the client believes of it.
  void Compare() {
    Pass(40);  // whatever is late arrives
    servers.As(NetService::uniqueId, [] {
      auto& purse = Me().Get<RoleResBean>();
      auto& shown = RoleDataCenter::Resources();
      EXPECT_EQ(shown.gold, purse.gold);
      EXPECT_EQ(shown.diamond, purse.diamond);
      for (auto& item : Me().Get<OwnedItems>().items)
        EXPECT_EQ(BagDataCenter::GetItemNumByID(item.itemId), item.count) << item.itemId;
      std::vector<int64_t> lineUp;
      for (auto& hero : LineUpOf(Me())) lineUp.push_back(hero.key);
      auto seen = CommonFormation::LoadFormation(CommonFormation::BattleFormationTag);
      std::erase_if(seen, [](int64_t key) { return key <= 0; });
      EXPECT_EQ(seen, lineUp);
    });
  }

  // Plays all parts; answers what the player had after each. On a bad line he goes on where the login has led him, as long as
  // what he wanted isn't done.
  std::vector<Possessions> Play(unsigned seed, unsigned odds, const std::vector<Possessions>& wanted) {
    for (auto host : {Host::Login, Host::Game}) {
      lines.push_back(std::make_unique<BadLine>(servers.AddressOf(host), seed++));
      lines.back()->Spoil(BadLine::Fault::Any, odds);
    }
    servers.Show("center.py", Str("100;http://127.0.0.1:", lines[0]->Port(), "/;", servers.AddressOf(Host::Resource), ';',
                                  servers.AddressOf(Host::Statistics), ";WAN2.5.0_00000_00001"));
    servers.Show("clientGameServerData.py", Str("200;3,Far away,127.0.0.1,", lines[1]->Port(), ",2,0,3,3"));
    constexpr int64_t evening = 1'700'000'000'000;
    servers.SetTime(evening);  // and so it stays: nobody earns by waiting
    Game::Start(settings);
    Enter();
    std::vector<Possessions> all;
    for (auto part : {&Tour::ReadMail, &Tour::Buy, &Tour::OpenPurse, &Tour::Recruit, &Tour::FightAWave}) {
      while (!(this->*part)()) {
        Enter();
        if (!wanted.empty() && Owned() == wanted[all.size()]) break;
      }
      all.push_back(Owned());
    }
    Compare();
    return all;
  }
};

// Each tour ends as on a good line, and nothing is paid, given or fought twice. BAD_LINES=100 plays so many of them,
// BAD_LINES=82-82 that one.
TEST(BadLine, ATourEndsAsItDoesOverAGoodLine) {
  ExpectAnyErrors();
  auto play = [](unsigned seed, unsigned odds, const std::vector<Tour::Possessions>& wanted) {
    Tour tour;
    tour.SetUp();
    auto owned = tour.Play(seed, odds, wanted);
    std::cout << "seed " << seed << ": " << tour.Spoiled() << " spoiled, " << tour.dialogs << " dialogs, " << tour.logins
              << " logins\n";
    tour.lines.clear();
    tour.TearDown();
    return owned;
  };
  constexpr unsigned never = 1'000'000'000, often = 10;
  auto wanted = play(1, never, {});
  auto* wish = std::getenv("BAD_LINES");
  unsigned seed = 1, last = 2;
  if (wish && std::sscanf(wish, "%u-%u", &seed, &last) == 1) last = std::exchange(seed, 1);
  for (; seed <= last; ++seed) {
    SCOPED_TRACE(seed);
    EXPECT_EQ(play(seed * 10, often, wanted), wanted);
  }
}
}  // namespace
