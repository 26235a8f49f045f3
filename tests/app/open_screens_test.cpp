// From most screens the player finds to where he buys diamonds or a higher VIP level, and comes back to them.
#include "app/game.h"
#include "club/hall/club_messages.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "staticdata/gear/items.h"
#include "tests/app/whole_game.h"
#include "tests/errors.h"
#include "tests/seen.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

namespace {
struct OpenScreens : WholeGame {
  OpenScreens() : WholeGame("rich") {}
  int faults = 0, listener = 0;

  void SetUp() override {
    ExpectAnyErrors();  // many screens open without what they are about
    WholeGame::SetUp();
    servers.SetTime(1'699'941'600'000);
    Game::Start(settings);
    Run();
    LogIn("anybody");
    constexpr int32_t openToAll = 1;
    ClubCGMessage::CG_Join_Club(openToAll);
    Pass(6);  // until its members are asked for anew
    listener = Log::AddReceiver([this](Severity severity, std::string_view) { faults += severity == Severity::Error; });
  }
  void TearDown() override {
    Log::RemoveReceiver(listener);
    WholeGame::TearDown();
  }
  void Pass(double seconds) {
    for (constexpr double step = 0.1; seconds > 0; seconds -= step) {
      while (Web::OnTheWay() > servers.Held()) Web::Wait(0.001);
      Frame::Step(step);
    }
  }
  void Become(int vipLevel, int diamonds) {
    servers.As(NetService::uniqueId, [=] {
      auto& role = Me().Get<RoleInfoBean>();
      role.lv = 60;  // nearly everything is open
      role.vipLv = vipLevel;
      Me().Send(GC_Update_Role_Msg{.roleInfoBean = role});
      auto& purse = Me().Get<RoleResBean>();
      purse.diamond = purse.gold = diamonds;
      for (auto money : {ItemKinds::Diamond, ItemKinds::Silver}) Give({money, 0, 1});
      for (auto* item : ItemTemplateVODataCenter::Rows())
        if (vipLevel > 0 && item->type == ItemKinds::NormalItem) Give({ItemKinds::NormalItem, item->itmeID, 1});
    });
    SystemCGMessage::CG_Sys_GetTime(false);  // its reply brings all that
    Pass(1);
  }

  static bool OpensInTheCity(const std::string& id) {
    return id.starts_with("Competition/") || id.starts_with("Club/") || id.starts_with("Harem/") ||
           (id.starts_with("City/") && !id.starts_with("City/MainCity"));
  }
  static Args About(const std::string& id) {
    constexpr int castle = 12;
    return id == UIPanelDefine::ClubFbHelpHeroPanel || id == UIPanelDefine::ClubFbPVPPanel ? Args::Of(castle) : Args();
  }
  UIPanelCtrlBase* Open(const std::string& id) {
    UIPanelManagerLocal::instance->ClearPanelWithoutMainCity();
    Pass(0.3);
    auto* panel = OpenPanel(id, About(id));
    Pass(1.2);
    return Main::curState == Main::GS_CITY && IsOpen(id.c_str()) ? panel : nullptr;
  }
  UIPanelCtrlBase* OpenAnew(const std::string& id) {
    UIPanelManagerLocal::instance->ClosePanel(id, true);
    return Open(id);
  }
  static std::multiset<std::string> TextsAndPictures(const UIPanelCtrlBase& panel) {
    auto seen = Seen(panel);
    for (auto* picture : panel.Owner().AllBelow<UIImageCtrl>())
      if (picture->Owner().Active() && picture->Enabled()) seen.insert(picture->Owner().name + " shows " + picture->spriteName);
    return seen;
  }
  // What a screen that was closed shows otherwise than one that is made for this opening. None: it shows something else each
  // time.
  std::optional<std::string> LeftFromBefore(const std::string& id) {
    auto* panel = Open(id);
    if (!panel) return std::nullopt;
    auto seen = TextsAndPictures(*panel);
    panel = OpenAnew(id);
    auto anew = panel ? TextsAndPictures(*panel) : seen;
    panel = OpenAnew(id);
    if (panel && TextsAndPictures(*panel) != anew) return std::nullopt;
    std::string left;
    for (auto& line : seen)
      if (!anew.contains(line)) left += "\n  " + line;
    return left;
  }
};
}  // namespace

TEST_F(OpenScreens, ShowTheNewStateAfterAnotherLogin) {
  // Lists that are as the server told them when they were opened, the settings, which lead to no purchase, a wait that counts its
  // seconds, and the club's hall, which greets once.
  static const std::set<std::string> excepted = {
      "City/AllStarPanel",   "City/UIAllStarRankingPanel", "City/EliteCopyPanel_rank", "City/FbRankPanel",
      "City/LevelRankPanel", "City/PowerRankPanel",        "City/TotalRankingPanel",   "City/UIRedPacketOpenPanel_spokesperson",
      "City/SetUpPanel",     "City/TeamFightingTimePanel", "Club/ShakeDicePanel",      "Club/ClubAssignTheTreasurePanel",
      "Club/ClubMainUIPanel"};
  int compared = 0;
  for (auto& [id, type] : PanelClasses()) {
    if (!OpensInTheCity(id) || excepted.contains(id)) continue;
    Become(0, 0);
    int before = faults;
    auto* panel = Open(id);
    if (!panel || faults > before) continue;  // it opens only from another, which tells it what to show
    auto& panels = *UIPanelManagerLocal::instance;
    OpenPanel(UIPanelDefine::UIRechargePanel);
    Become(12, 900'000);
    panels.ClosePanel(UIPanelDefine::UIRechargePanel);
    Pass(1);
    if (!IsOpen(id.c_str())) continue;  // it was a question, and he went away from it
    auto seen = Seen(*panel);
    auto anew = Open(id) ? Seen(*panel) : seen, onceMore = Open(id) ? Seen(*panel) : seen;
    ++compared;
    std::string stale;
    for (auto& line : seen)
      if (anew != onceMore)
        break;  // it shows something else each time
      else if (!anew.contains(line))
        stale += "\n  " + line;
    EXPECT_EQ(stale, "") << id;
  }
  EXPECT_GT(compared, 100);
}

// A screen that was closed is kept, and opens again as one that is made for this opening.
TEST_F(OpenScreens, LookLikeNewOnesWhenTheyReopen) {
  // There he goes on where he was.
  static const std::set<std::string> excepted = {"City/UIBagPanel", "City/EquipmentBuildPanel", "City/TreasureUIPanel",
                                                 "City/MailPanel"};
  Become(8, 900'000);
  int compared = 0;
  for (auto& [id, type] : PanelClasses()) {
    if (!OpensInTheCity(id) || excepted.contains(id)) continue;
    int before = faults;
    auto* panel = Open(id);
    if (!panel || faults > before) continue;
    for (auto* grid : panel->Owner().AllBelow<UISuperGrid>())
      if (grid->Owner().Active() && grid->Count() > 1) grid->SelectItem(grid->Count() - 1);
    for (auto* tabs : panel->Owner().AllBelow<UITabCtrl>())
      if (tabs->Owner().Active()) Guard(id, [&] { tabs->OnCellClicked(static_cast<int>(tabs->cellList.size()) - 1); });
    Pass(0.5);
    auto left = LeftFromBefore(id);
    compared += left.has_value();
    EXPECT_EQ(left.value_or(""), "") << id;
  }
  EXPECT_GT(compared, 100);
}

// What a screen shows comes also when the server refuses to tell it at first.
TEST_F(OpenScreens, ShowInTheEndWhatWasRefusedAtFirst) {
  // What goes on by itself: stories in pictures, a wait that counts its seconds, and names that roll by.
  static const std::set<std::string> excepted = {"City/LostBattleHymnHelp", "City/MineralHelp", "City/TeamFightingTimePanel",
                                                 "City/UIRedPacketOpenPanel_spokesperson"};
  Become(8, 900'000);
  int compared = 0;
  for (auto& [id, type] : PanelClasses()) {
    if (!OpensInTheCity(id) || excepted.contains(id)) continue;
    int before = faults;
    UIPanelManagerLocal::instance->ClearPanelWithoutMainCity();
    Pass(0.3);
    servers.Refuse(1);
    OpenPanel(id, About(id));
    Pass(0.3);
    servers.Refuse(0);
    Pass(8);
    auto* panel =
        Main::curState == Main::GS_CITY && IsOpen(id.c_str()) ? UIPanelManagerLocal::instance->TryGetPanel(id) : nullptr;
    if (!panel || faults > before) continue;
    auto seen = Seen(*panel);
    panel = Open(id);
    auto anew = panel ? Seen(*panel) : seen;
    panel = Open(id);
    if (panel && Seen(*panel) != anew) continue;
    ++compared;
    std::string left;
    for (auto& line : anew)
      if (!seen.contains(line)) left += "\n  " + line;
    EXPECT_EQ(left, "") << id;
  }
  EXPECT_GT(compared, 100);
}
// So does what a page of it shows.
TEST_F(OpenScreens, ShowInTheEndWhatAPageWasRefusedAtFirst) {
  Become(8, 900'000);
  auto turn = [&](const std::string& id, const std::string& strip, int tab, bool isRefused) -> std::multiset<std::string> {
    UIPanelManagerLocal::instance->ClosePanel(id, true);
    auto* panel = Open(id);
    auto* tabs = panel ? panel->Owner().Descendant(strip) : nullptr;
    if (!tabs) return {};
    servers.Refuse(isRefused);
    Guard(id, [&] { tabs->Get<UITabCtrl>()->OnCellClicked(tab); });
    Pass(0.3);
    servers.Refuse(0);
    Pass(isRefused ? 8 : 1);
    return IsOpen(id.c_str()) ? Seen(*panel) : std::multiset<std::string>();
  };
  int compared = 0;
  for (auto& [id, type] : PanelClasses()) {
    if (!OpensInTheCity(id) || id == "City/GrabMineMessagePanel") continue;  // that tells how long ago things were
    int before = faults;
    auto* panel = Open(id);
    if (!panel || faults > before) continue;
    std::vector<std::pair<std::string, int>> pages;
    for (auto* tabs : panel->Owner().AllBelow<UITabCtrl>())
      for (int i = 0; tabs->Owner().Active() && i < std::ssize(tabs->cellList); ++i) pages.emplace_back(tabs->Owner().name, i);
    for (auto& [strip, tab] : pages) {
      before = faults;
      auto seen = turn(id, strip, tab, true), anew = turn(id, strip, tab, false);
      if (anew != turn(id, strip, tab, false) || faults > before) continue;
      ++compared;
      std::string left;
      for (auto& line : anew)
        if (!seen.contains(line)) left += "\n  " + line;
      EXPECT_EQ(left, "") << id << ", " << strip << ' ' << tab;
    }
  }
  EXPECT_GT(compared, 50);
}

// A screen that was closed when the player changed the language opens in the new one.
TEST_F(OpenScreens, ReopenInAnotherLanguage) {
  Become(8, 900'000);
  std::vector<std::string> known;
  for (auto& [id, type] : PanelClasses()) {
    int before = faults;
    bool goesOn = id == "City/MailPanel";  // with the next mail
    if (OpensInTheCity(id) && !goesOn && Open(id) && faults == before) known.push_back(id);
  }
  NorvikLocalization::SetLanguage("Korean");
  int compared = 0;
  for (auto& id : known) {
    auto left = LeftFromBefore(id);
    compared += left.has_value();
    EXPECT_EQ(left.value_or(""), "") << id;
  }
  NorvikLocalization::SetLanguage("English");
  EXPECT_GT(compared, 100);
}
