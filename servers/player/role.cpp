/*
 * Creates the role at its first login, tells the client about changes to the role and its money,
 * and handles account binding and renaming. It also carries out every Pay and Give: both turn a
 * slot into a signed amount and hand it to Change. Change adds it to a number in the player's
 * records or, for other kinds, calls the keeper that another file has entered with EnterKeeper.
 * Keepers must be entered before the first payment or gift of their kind, or Change throws.
 */
#include "staticdata/shared/role.h"
#include "core/players_words.h"
#include "core/text.h"
#include "guidance/guide_records.h"
#include "net/system_module.h"
#include "player/rename_panel.h"
#include "player/role_messages.h"
#include "player/role_records.h"
#include "servers/accounts.h"
#include "servers/player/spending.h"
#include "servers/player/truce.h"
#include "servers/promises.h"
#include "servers/pvp/duel.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Update_Role_Msg, GC_Update_RoleRes_Msg, GC_Update_RoleWar_Msg, GC_Role_LvUpRewardData_Msg,
              GC_Check_OpenFunction_Msg);
COMES_AT_LOGIN(GC_Enter_Game_Msg, GC_FirstLogin_Msg);

// The role, its money, and entering the game.

// The role as the client gets it, with the remaining time of its protection.
static RoleInfoBean Told(const RoleInfoBean& info) {
  // Works on a copy, so the remaining time goes into the message and not into the stored role.
  auto told = info;
  told.nowarTime = std::max<int64_t>(Me().Get<Truce>().ends - Now(), 0);
  return told;
}
static void TellRole(const RoleInfoBean& info) { Reply(GC_Update_Role_Msg{.roleInfoBean = Told(info)}); }
void Truce::Extend(int64_t ms) {
  // A running truce is prolonged and an expired one starts from now. At time 4000, adding 500
  // makes an end of 6000 into 6500, but an end of 1000 into 4500.
  ends = ms == 0 ? 0 : std::max(ends, Now()) + ms;
  // The end of the truce isn't stored in the role, so the client is told here.
  TellRole(Me().Get<RoleInfoBean>());
}

// No two roles can have the same name.
static bool IsTaken(const std::string& name) {
  // The asking player is compared too, so his own present name counts as taken.
  return std::any_of(Players().begin(), Players().end(),
                     [&](auto& entry) { return entry.second.template Get<RoleInfoBean>().name == name; });
}
static std::string RandomName() {
  static constexpr const char* first[] = {"Ash", "Bram", "Corr", "Dun", "Eld", "Fenn", "Hal", "Ister", "Kael", "Lor"};
  static constexpr const char* last[] = {"adan", "beth", "dris", "gar", "iven", "lyn", "mund", "oric", "sel", "wyn"};
  std::string name;
  // There are 10 times 10 names. After a taken one the loop goes on with a chance of 99 in 100, so
  // it ends even when all of them are in use.
  do name = Str(first[Roll(0, 9)], last[Roll(0, 9)]);
  while (IsTaken(name) && Roll(0, 99) > 0);
  return name;
}

ON(RoleCGMessage::CG_Loading_Role, Player& player, RoleInfoBean& info, RoleResBean& purse, RoleWarBean& war) {
  // Remembered at the start, because roleKey is set below and the first-login message depends on
  // it later.
  bool isNew = info.roleKey == 0;
  if (isNew) {
    auto numbered = Str("Player", player.id);  // another player may have chosen this name
    info.roleKey = player.id;
    info.creatTime = Now();
    info.name = IsTaken(numbered) ? RandomName() : numbered;
  }
  Reply(GC_Loading_Role_Msg{.roleInfoBean = Told(info), .roleResBean = purse, .roleWarBean = war});
  if (isNew) Reply(GC_FirstLogin_Msg{});
  Realm::Running().TellLogin();
  Reply(GC_Enter_Game_Msg{});
}
ON(SystemCGMessage::CG_OpenPanle, int32_t) {}  // statistics about opened panels, which this server doesn't keep
ON(RoleCGMessage::CG_CompleteNewWave) { Reply(GC_Enter_Game_Msg{}); }
ON(RoleCGMessage::CG_Update_Role, RoleInfoBean& info) { TellRole(info); }
ON(RoleCGMessage::CG_Update_FightPower, const RoleInfoBean& info) {
  Reply(GC_Update_FightPower_Msg{.fightPower = info.fightpower});
}
// Code that changes these records, such as Change, doesn't send the new amounts itself; these
// three handlers do.
CHANGED(RoleInfoBean& info) { TellRole(info); }
CHANGED(RoleResBean& purse) { Reply(GC_Update_RoleRes_Msg{.roleResBean = purse}); }
CHANGED(RoleWarBean& war) { Reply(GC_Update_RoleWar_Msg{.roleWarBean = war}); }

// A guest has registered. His roles on all servers belong to the new account now.
ON(RoleCGMessage::CG_Role_Bind, const Admission& session, Shared<Accounts> accounts, int64_t id, std::string code) {
  auto* account = accounts->Find(&Account::id, id);
  // An account that already has a player here can't take over the guest's roles.
  bool taken = std::ranges::any_of(Players(), [id](auto& entry) { return entry.second.template Get<Admission>().account == id; });
  // An account with an empty code is refused before the comparison, so an empty code in the
  // request can't match it.
  if (!account || account->code.empty() || account->code != code || taken) return Reply(GC_Role_Bind_Msg{.feedback = -1});
  // A copy, because the loop also overwrites the present player's own account. Comparing with
  // session.account would then miss the guest's remaining roles, and KeepInvitations would get the
  // new id twice.
  int64_t guest = session.account;
  for (auto& [key, player] : Players())
    if (auto& owner = player.Get<Admission>().account; owner == guest) owner = id;
  KeepInvitations(guest, id);
  Reply(GC_Role_Bind_Msg{.bindPassportId = id});
}

ON(RoleCGMessage::CG_ReFreshname) { Reply(GC_ReFreshname_Msg{.name = RandomName()}); }
ON(RoleCGMessage::CG_Rename, RoleInfoBean& role, std::string name) {
  // The price depends on how often the role was renamed. Without a row for that number, no further
  // renaming is possible.
  auto price = PlayerRenameTemplateVODataCenter::GetTemplateVO(role.renamecount);
  int widest = StaticDataCenter::GetConstVO()->role.player_name_max;
  // Cleaned first, so that width and uniqueness are checked on the name that will be stored.
  name = MUtils::PlainName(name);
  bool fits = !name.empty() && NameWidth(name) <= widest;
  if (!price || !fits) return Reply(GC_Rename_Msg{.feedback = -1});
  if (IsTaken(name)) return Reply(GC_Rename_Msg{.feedback = -9});
  // Payment is the last check, so a refused name costs nothing.
  if (!Pay({ItemKinds::Diamond, 0, price->cost})) return Reply(GC_Rename_Msg{.feedback = Refused::TooFewDiamonds});
  // The exchange stores the new name and hands over the old one, so the duels get both.
  RenameInDuels(std::exchange(role.name, name), name);
  ++role.renamecount;
  Reply(GC_Rename_Msg{.name = name});
}

namespace {
std::map<int, Keeper>& Keepers() {
  // Created at the first call, so keepers can be entered from other files whatever the order in
  // which those start.
  static std::map<int, Keeper> all;
  return all;
}

// Adds experience and raises the level as far as the table goes. At the highest level the bar stays full.
bool Learn(RoleInfoBean& role, int64_t experience) {
  auto levelAt = [](int lv) { return PlayerExpTemplateVODataCenter::GetTemplateVO(lv); };
  role.curExp += experience;
  auto level = levelAt(role.lv);
  // If level 1 needs 100 and level 2 needs 200, a role at level 1 with 330 points reaches level 3
  // and keeps 30. Each level sends its own messages.
  for (auto next = levelAt(role.lv + 1); level && next && role.curExp >= level->exp; next = levelAt(role.lv + 1)) {
    role.curExp -= level->exp;
    ++role.lv;
    level = next;
    Reply(GC_Role_LvUpRewardData_Msg{.lv = role.lv});
    Reply(GC_Check_OpenFunction_Msg{});  // it may open some
  }
  // Only matters at the last level of the table, where the loop stops with points left over.
  if (level) role.curExp = std::min<int64_t>(role.curExp, level->exp);
  return true;
}
// Changes an amount of the player. False: it would become negative, and nothing changes.
bool Change(const RewardSlot& what, int64_t by) {
  using namespace ItemKinds;
  auto& purse = Me().Get<RoleResBean>();
  switch (what.kind) {
    case Silver:
      return Add(purse.gold, by);
    case Diamond:
      if (!Add(purse.diamond, by)) return false;
      // Here by is negative, so a payment of 60 raises the total by 60. This comes after Add, so a
      // failed payment isn't counted, and gifts don't lower the total.
      if (by < 0) Me().Get<Spending>().diamonds -= by;
      return true;
    case HeroExp:
      return Add(purse.expPool, by);
    case PlayerExp:
      // Experience can be gained but not used as a price.
      return by >= 0 && Learn(Me().Get<RoleInfoBean>(), by);
    case Honor:
      return Add(purse.exploit, by);
    case herosoul:
      return Add(purse.herosoul, by);
    case vipnumber:
      return Add(Me().Get<RoleInfoBean>().vipIntegral, by);
    case Essence:
      return Add(purse.essence, by);
    case ClubContribute:
      return Add(Me().Get<RoleInfoBean>().myInfo.curContribute, by);
    case ShakeDice:
      return Add(purse.goldPetScore, by);
    case CompetitionJiFen:
      return Add(purse.contestScore, by);
    case MiddleHonor:
      return Add(purse.honour_M, by);
    case AdvanceHonor:
      return Add(purse.honour_H, by);
    case RouletteScore:
      return Add(purse.turntableEssence, by);
    case Mineral:
      return Add(purse.mineral, by);
    case WuExploit:
      return Add(purse.wuExploit, by);
    case LadderMatchMedal:
      return Add(purse.medalTotal, by);
    case LadderMatchScore:
      return Add(purse.ladderscore, by);
    case FriendShip:
      return Add(purse.friendship, by);
    case AllStarIntegral:
      return Add(purse.allstarScore, by);
    default:
      break;
  }
  auto keeper = Keepers().find(what.kind);
  // An unknown kind throws instead of returning false, which callers would take for a player who
  // can't pay.
  if (keeper == Keepers().end()) throw std::logic_error(Str("the server has no place for kind ", what.kind));
  return keeper->second(what, by);
}
}  // namespace

// The first keeper of a kind stays; a second one is not entered and gives false.
bool GameServer::EnterKeeper(int kind, Keeper change) { return Keepers().emplace(kind, change).second; }
static int64_t AllOf(const RewardSlot& some, int32_t times) {
  // Pay negates this amount, so a negative price would become a gift and a negative gift a
  // payment. The product is made in 64 bits: 100,000 times 50,000 is 5,000,000,000.
  if (some.count < 0 || times < 0) throw std::invalid_argument("less than nothing is no price and no gift");
  return int64_t{some.count} * times;
}
bool GameServer::Pay(const RewardSlot& price, int32_t times) { return Change(price, -AllOf(price, times)); }
void GameServer::Give(const RewardSlot& reward, int32_t times) { Change(reward, AllOf(reward, times)); }
