// A castle from the hero who is lent to it to the reward for taking it, as a club's leader sees it.
#include "battle/hud/battle_panel.h"
#include "battle/level/level_tower_hero.h"
#include "club/hall/club_data_center.h"
#include "core/players_words.h"
#include "hero/hero_data_center.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "servers/club/clubs.h"
#include "tests/app/whole_game.h"
#include "tests/touching.h"

namespace {
constexpr std::string_view tag = "[01]";  // would make a name invisible

// Plays on a clock that the test sets, since the castles are stormed at a fixed hour.
struct Storming : WholeGame {
  Storming() : WholeGame("rich") {}
  void SetUp() override {
    // In milliseconds, but for tenToTen: 590 minutes are 9 h 50, so the game starts ten minutes
    // before the storming.
    constexpr int64_t midnight = 1'699'920'000'000, minute = 60'000, tenToTen = 590;  // the castles are stormed from ten on
    WholeGame::SetUp();
    servers.SetTime(midnight + tenToTen * minute);
    Game::Start(settings);
    WholeGame::Run();
    LogIn("leader");
  }
  // Hides WholeGame::Run. Before a step it waits until no requests are on their way but those that
  // the servers hold back, so the outcome doesn't depend on how fast the machine answers.
  void Run(double seconds, double step = 0.05) {
    // Ends at a fifth of a step instead of 0, because subtracting 0.05 again and again can leave a
    // rounding remainder that would cost one step more.
    for (; seconds > step / 5; seconds -= step) {
      while (Web::OnTheWay() > servers.Held()) Web::Wait(0.001);
      servers.SetTime(SystemDataCenter::Now() + static_cast<int64_t>(step * 1000));  // a server is never behind its clients
      Frame::Step(step);
    }
  }
};
}  // namespace

TEST_F(Storming, TakesACastle) {
  Touch(*this, R"(may-click City/LimitActivityPanel/CloseClick
click City/MainCityUIPanel/OnArmyBtnClicked
wait Club/ClubJoinPanel
click Club/ClubJoinPanel/tabCtrl/2
type Club/ClubJoinPanel/inputSearch Winter
click Club/ClubJoinPanel/searchPage/Search
click Club/ClubJoinPanel/searchGrid/0/OnApplyOrJoinBtnClicked
wait Club/ClubInfoPanel
click Global/UIHelpPanel/CloseClick)");
  auto player = static_cast<int32_t>(Session::roleKey);
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().myInfo.title = ClubDataCenter::JOB_ZHANGMEN;
    for (auto& [id, one] : Players()) one.Get<RoleInfoBean>().name.insert(0, tag);
  });
  Touch(*this, R"(click Club/ClubInfoPanel/OnEnterHallClick
wait Club/ClubMainUIPanel
seconds 2
may-click Club/ClubMainUIPanel/noticeOk
click Club/ClubMainUIPanel/EnterClubBattle
wait Club/ClubFbEntrancePanel
seconds 1
click Club/ClubFbEntrancePanel/castleUIArray0
click Club/ClubFbHelpHeroPanel/btmButton
seconds 1
click Club/ClubFbHelpHeroPanel/btmHeroGrid/0
click Global/UILogPanel/OKBtn
expect Club/ClubFbHelpHeroPanel/btmLabelButton Arrange heroes)");
  // Eleven minutes from about 9:50 lead past ten, when the button changes from arranging heroes to
  // storming.
  Run(660, 1);
  Touch(*this, R"(expect Club/ClubFbHelpHeroPanel/btmLabelButton Storm it
click Club/ClubFbHelpHeroPanel/btmButton
wait Battle/UIBattlePanel
seconds 2)");
  int others = 0;
  // A lent hero must not be found by its key among the player's own. The others are counted so
  // that a list without lent heroes can't pass unnoticed.
  for (auto& hero : LevelTowerHero::heroList) {
    if (hero.roleKey == Session::roleKey) continue;
    ++others;
    EXPECT_FALSE(HeroDataCenter::GetHeroDataByHeroKey(hero.heroBean->key)) << "it would fight with the player's own gear";
  }
  EXPECT_GT(others, 0);
  for (int i = 0; i < 2; ++i) Touch(*this, "click Battle/UIBattlePanel/heroListTable/heroTowerOnItem\nseconds 1");
  auto names = UIBattlePanel::instance->Owner().AllBelow<Label>();
  // Keeps the labels named labelName, among which the owner's name with its tag is sought.
  std::erase_if(names, [](auto* label) { return label->Owner().name != "labelName"; });
  EXPECT_TRUE(std::ranges::any_of(names, [](auto* label) { return label->text.starts_with(MUtils::Literal(tag)); }))
      << "over his hero stands what its owner calls himself";
  // The way leads through two fights: the level first, then a duel for the same castle. The first
  // click on fightBtn leads to the line-up, which is filled and saved before the second click
  // starts the duel. After that the castle reads Taken, and the reward comes by mail.
  Touch(*this, R"(click Battle/UIBattlePanel/onFightBtnClick
seconds 90
wait Battle/ClubFbResultPanel
seconds 4
click Battle/ClubFbResultPanel/OnBtnOK
wait Club/ClubFbEntrancePanel
seconds 2
click Club/ClubFbEntrancePanel/castleUIArray0
wait Club/ClubFbPVPPanel
seconds 1
click Club/ClubFbPVPPanel/fightBtn
click Club/ClubFbPvpLineUpPanel/OnAutomaticSelectBtnClicked
click Club/ClubFbPvpLineUpPanel/saveBtn
seconds 1
click Club/ClubFbPvpLineUpPanel/CloseClick
seconds 1
click Club/ClubFbPVPPanel/fightBtn
wait Battle/PvpPanel
seconds 8
click Battle/PvpPanel/skipBtn
seconds 5
click Battle/PVPJiesuanUIPanel/OnBtnOKClicked
wait Club/ClubFbEntrancePanel
seconds 1
expect Club/ClubFbEntrancePanel/castleUIArray0 Taken
back
wait Club/ClubMainUIPanel
seconds 1
back
wait City/MainCityUIPanel
seconds 3
click City/MainCityUIPanel/OnMailBtnClick
expect City/MailPanel Spoils of the castles)");
}
