/*
 * Opens some forty shop, offer, friend and ranking screens for one well-funded player and compares
 * the sets of label texts they show. One test opens each screen while the server refuses its
 * requests and expects the same words as a normal opening; the other buys from the screens and
 * expects the same words after a new login. Both read a screen through Read, which masks running
 * times, so what differs between two looks is content and not the clock. The player must be
 * enriched and in the city before the first screen opens.
 */
#include <regex>

#include "battle/hud/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/shops/shop_tab.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "servers/club/clubs.h"
#include "servers/game.h"
#include "tests/commerce/paying.h"
#include "tests/host_calls.h"
#include "tests/next_login.h"

namespace {
using Words = std::set<std::string>;

// What a rich player finds in the shops, among offers and friends: each screen, and on which page it opens; -1: its usual one.
struct MoneyScreens : PayingPlayer {
  // The login test pairs its saved words with these entries by index, so the list must stay the
  // same while it runs. An id may occur several times with different pages and isn't a key by
  // itself.
  static inline const std::vector<std::pair<const char*, int>> screens = [] {
    std::vector<std::pair<const char*, int>> all;
    for (int shop = 0; shop < 14; ++shop) all.emplace_back("City/CombineShopPanel", shop);
    for (int shop = 0; shop < 3; ++shop) all.emplace_back("City/TotalShop", shop);
    for (int page = 0; page < 2; ++page) all.emplace_back("City/RechargePanel", page);
    for (auto* id : {"City/ArenaShop",
                     "City/GoldenLeafShopPanel",
                     "City/PrivilegePanel",
                     "City/FirstChargePanel",
                     "City/MonthCardPanel",
                     "City/PreferentialRewardsPanel",
                     "City/ImpressPanel",
                     "City/FriendPanel",
                     "City/InviteActivePanel",
                     "City/UseHornPanel",
                     "City/UITalkPanel",
                     "City/GoldListRankingPanel",
                     "City/PowerRankPanel",
                     "City/TotalRankingPanel",
                     "City/RankingEntrancePanel",
                     "City/OperationActivity",
                     "City/LimitActivityPanel",
                     "City/LevelRankPanel",
                     "City/EquipExchangePanel",
                     "City/OperationActivityInstanceMaterialExchangePanel",
                     "City/ActivityPanel",
                     "City/MoneyTreePanel"})
      all.emplace_back(id, -1);
    return all;
  }();

  void SetUp() override {
    PayingPlayer::SetUp();
    // The wealth is set on the server's side, so the role is loaded again below before the city is
    // entered.
    servers.As(player, [] {
      auto& me = Me().Get<RoleInfoBean>();
      me.lv = 60;
      me.vipLv = 4;
      me.vipIntegral = 1000;
      me.clubId = 1;
      // One assignment gives the club and the player's own record the same level.
      me.clubLv = ClubOf(Me())->lv = 5;
      using namespace ItemKinds;
      for (auto money : {Silver, Diamond, herosoul, Honor, WuExploit, ClubContribute, Mineral, AllStarIntegral})
        Give(RewardSlot{money, 0, 100'000});
    });
    RoleCGMessage::CG_Loading_Role(true);
    EnterCity();
  }
  // Also called after the new login, so that both looks at a screen start from the same opened
  // functions and activity data.
  void EnterCity() {
    RoleDataCenter::OnNewFunctionOpened({7, 8, 9, 12, 20, 27, 28, 47, 93, 106, 115, 131, 174, 178, 183, 188, 202});
    OperationActivityDataCenter::RequestOperationActivityStaticData(false, false);
    Run(1);
    Uncover();
  }
  // Clears the global manager's panels; the screen under test belongs to `manager`, and its
  // pointer may still be read afterwards.
  void Uncover() { UIPanelManagerGlobal::instance->ClearPanel(false); }
  static Words Read(UIPanelCtrlBase& panel) {
    // "2d 10:05:33" and "5 min" both become "a time". The \b leaves "5 minutes" alone, as the unit
    // must end there.
    static const std::regex time("([0-9]+d )?[0-9]+ ?: ?[0-9]+(:[0-9]+)?|[0-9]+ (d|h|min|s)\\b");
    // As a set it ignores the order of the labels and how often a text occurs.
    Words words;
    for (auto* label : panel.Owner().AllBelow<Label>())
      if (label->Owner().Active()) words.insert(std::regex_replace(label->text, time, "a time"));
    return words;
  }
  static UIPanelCtrlBase* Open(const char* id, int page) { return page < 0 ? OpenPanel(id) : OpenPanel(id, page); }
  Words Look(const char* id, int page) {
    auto* panel = Open(id, page);
    Run(2);
    auto words = Read(*panel);
    manager->ClosePanel(id);
    Run(0.1);
    return words;
  }
};
}  // namespace

TEST_F(MoneyScreens, ShowAlsoWhatTheServerFirstRefusedToTell) {
  for (auto [id, page] : screens) {
    // What the screen asks for in its first second is refused. The test doesn't reopen it, so the
    // screen itself has to recover within the seven seconds that follow.
    servers.Refuse(1);
    auto* panel = Open(id, page);
    Run(1);
    servers.Refuse(0);
    Run(7);
    Uncover();
    auto words = Read(*panel);
    manager->ClosePanel(id);
    EXPECT_EQ(words, Look(id, page)) << id << ' ' << page;
  }
}

TEST_F(MoneyScreens, ShowWhatWasBoughtAsTheNextLoginDoes) {
  for (int product : {1, 4, 6, 10, 11}) {
    Buy(product);
    Uncover();
  }
  // Filled after the purchases on all screens, because buying on a later screen can change what an
  // earlier one shows.
  std::vector<Words> before;
  for (auto [id, page] : screens) {
    auto* panel = Open(id, page);
    Run(1);
    constexpr size_t some = 7;
    // The actions are copied out before the first purchase, so the loop below doesn't depend on
    // cards that a purchase may alter. At most seven are taken from a screen.
    std::vector<std::function<void()>> goods;
    for (auto* card : panel->Owner().AllBelow<UIShopItemDetail>())
      if (card->Owner().Active() && card->data.press && goods.size() < some) goods.push_back(card->data.press);
    for (auto& buy : goods) {
      buy();
      Run(0.3);
      // Some goods first ask how many; the amount offered is accepted as it stands.
      if (auto* asks = manager->TryGetPanel("City/ShopMulBuy"); asks && asks->isUIActive()) asks->Call("OnConfirmClick");
      Run(0.3);
      for (auto* over : {"City/ShopMulBuy", "City/MaterialOriginPanel", "City/RechrgeResultPanel"}) manager->ClosePanel(over);
      Uncover();
    }
    manager->ClosePanel(id);
  }
  ForgetOrders();  // what was ordered for money and not paid would be delivered at the next login: the sample servers count it as
                   // paid
  for (auto [id, page] : screens) before.push_back(Look(id, page));
  LogInAgain(*this);
  EnterCity();
  for (size_t i = 0; i < screens.size(); ++i) {
    auto [id, page] = screens[i];
    EXPECT_EQ(before[i], Look(id, page)) << id << ' ' << page;
  }
}
