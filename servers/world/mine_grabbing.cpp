#include "world/mine_grabbing/grab_mine.h"

#include "core/common_define.h"
#include "servers/club/clubs.h"
#include "servers/player/vip.h"
#include "servers/social/residents.h"
#include "servers/world/mines.h"
#include "staticdata/static_data_center.h"
#include "ui/rewards.h"

// Mines that players take from each other. The holder is paid when he gives the mine up, when the chosen hours are over, or when
// another player takes it.

namespace {
constexpr int mostHours = 24;

struct HeldMine {
  struct Helper {
    int64_t uid = 0, since = 0, until = INT64_MAX;
    bool HelpedAt(int64_t time) const { return since <= time && time < until; }
  };
  struct ClubBonus {
    int64_t since = 0;
    int32_t tenThousandths = 0;
  };
  int64_t uid = 0, since = 0;
  int32_t hours = 0;  // 0: the player hasn't chosen a time
  std::vector<Helper> helpers, formerHelpers;
  std::vector<ClubBonus> bonuses;  // the last one applies now
  bool wasHelped = false;          // a resident has helped; each mine gets only one

  int32_t Seconds() const { return static_cast<int32_t>((Now() - since) / 1000); }
  int64_t Ends() const { return since + (hours > 0 ? hours : mostHours) * hour; }
  int HelpersAt(int64_t time) const {
    auto helped = [&](auto& one) { return one.HelpedAt(time); };
    return static_cast<int>(std::ranges::count_if(helpers, helped) + std::ranges::count_if(formerHelpers, helped));
  }
  int32_t BonusAt(int64_t time) const {
    int32_t bonus = bonuses.empty() ? 0 : bonuses[0].tenThousandths;
    for (auto& one : bonuses)
      if (one.since <= time) bonus = one.tenThousandths;
    return bonus;
  }
  bool Has(int64_t who) const { return uid == who || std::ranges::count(helpers, who, &Helper::uid) > 0; }
};
struct GrabbedMines {
  std::map<int32_t, HeldMine> held;  // by the row of mineTemplateVO
  std::vector<MineLogData> news;     // for all players
  std::map<int64_t, int64_t> rests;  // time until which a resident takes no mine
  int64_t seenAt = 0, quarrelledAt = 0;
};
struct GrabbingPlayer {
  std::vector<MineLogData> log;
  int64_t nextRobber = 0;
};
const mineTemplateVO& RowOf(int32_t mine) {
  auto row = mineTemplateVODataCenter::GetTemplateVO(mine);
  return row ? *row : throw std::invalid_argument("there is no such mine");
}
const produceTemplateVO& HourOf(int32_t seconds) {
  return *produceTemplateVODataCenter::GetTemplateVO(std::min(produceTemplateVO::HourOf(seconds), mostHours), true);
}

// How many members of the player's club hold mines. A member with two mines counts once. The more there are, the higher their
// yield.
int32_t ClubMiners(const GrabbedMines& mines, Player& player) {
  auto* club = ClubOf(player);
  std::set<int64_t> members;
  for (auto& [mine, held] : mines.held)
    if (club && ClubOf(Who(held.uid)) == club) members.insert(held.uid);
  return static_cast<int32_t>(members.size());
}
// Records changes of the club bonus, which depends on the number of members with mines. What was earned before a change stays the
// same. Called before the mines change, so the present bonus applies since they were last seen.
void NoteBonuses(GrabbedMines& mines) {
  for (auto& [mine, held] : mines.held) {
    int32_t bonus = GrabMineDataCenter::CheckClubUpCondition(ClubMiners(mines, Who(held.uid)));
    if (held.bonuses.empty() || held.bonuses.back().tenThousandths != bonus) held.bonuses.push_back({mines.seenAt, bonus});
  }
}
// What a mine has yielded since a time. Each minute is calculated with the helpers of that minute, in hundredths, because a
// helper may add less than one ore.
int32_t Earned(const GrabbedMines& mines, int32_t mine, int64_t since, bool isHelped) {
  constexpr int parts = 100;
  auto& held = mines.held.at(mine);
  int32_t total = 0, minutes = static_cast<int32_t>((std::min(Now(), held.Ends()) - since) / minute);
  for (int i = 0; i < minutes; ++i) {
    int64_t time = since + i * minute;
    total += GrabMineDataCenter::OutputOf(RowOf(mine), HourOf(i * 60 + 1).produceunittimenum * parts,
                                          isHelped ? held.HelpersAt(time) : 0, 0, held.BonusAt(time));
  }
  return total / parts;
}
int32_t Output(const GrabbedMines& mines, int32_t mine) { return Earned(mines, mine, mines.held.at(mine).since, true); }
int32_t Output(const GrabbedMines& mines, int32_t mine, const HeldMine::Helper& helper) {
  return Earned(mines, mine, helper.since, false) * StaticDataCenter::GetConstVO()->world.helpproduce /
         CommonDefine::CALCULATE_DENOMINATOR;
}
int32_t ShareOf(int32_t output, const HeldMine& held) {
  return output * HourOf(held.Seconds()).rob / CommonDefine::CALCULATE_DENOMINATOR;
}
RewardSlot Ore(int32_t amount) {
  auto& row = HourOf(0);
  return row.produceunittimeid == 0 ? RewardSlot{static_cast<EItemType>(row.produceunittimetype), 0, amount}
                                    : RewardSlot{ItemKinds::NormalItem, row.produceunittimetype, amount};
}

// Adds an entry to the player's log, with the duel if there was one. Each player gets his own copy of the duel.
void Remember(int64_t who, MineLogData entry, const GC_PVP_Battle_Msg* duel = nullptr) {
  constexpr size_t remembered = 30;
  if (LivesHere(Who(who))) return;
  if (duel) entry.videoId = Who(who).Get<FoughtDuels>().Keep(FromOtherSide(*duel));
  auto& log = Who(who).Get<GrabbingPlayer>().log;
  if (entry.createTime == 0) entry.createTime = static_cast<int32_t>(Now() / 1000);
  log.push_back(std::move(entry));
  if (log.size() > remembered) log.erase(log.begin());
}
// Pays the holder and all helpers, and frees the mine.
void End(GrabbedMines& mines, int32_t mine, MineLogData how, int32_t loot = 0, const GC_PVP_Battle_Msg* duel = nullptr) {
  auto held = mines.held.at(mine);
  how.mineId = mine;
  for (auto& helper : held.helpers) {
    how.type = MineLogData::TYPE_HELPER;
    how.income = Output(mines, mine, helper);
    PayMiner(Who(helper.uid), Ore(how.income));
    Remember(helper.uid, how, duel);
  }
  how.type = MineLogData::TYPE_OWNER;
  how.income = Output(mines, mine) - loot;
  how.loot = loot;
  PayMiner(Who(held.uid), Ore(how.income));
  Remember(held.uid, how, duel);
  mines.held.erase(mine);
}
void GiveUp(GrabbedMines& mines, int32_t mine) {
  auto& held = mines.held.at(mine);
  auto& holder = Who(held.uid);
  End(mines, mine,
      {.handelUid = holder.id,
       .handelName = holder.Get<RoleInfoBean>().name,
       .status = MineLogData::STATUES_PICK_GIVEUP,
       .createTime = static_cast<int32_t>(std::min(Now(), held.Ends()) / 1000)});  // the time may have ended days ago
}

int32_t MineIn(const GrabbedMines& mines, int64_t who, MineAreaType area) {
  auto own = std::ranges::find_if(mines.held, [&](auto& one) { return RowOf(one.first).areaid == area && one.second.Has(who); });
  return own == mines.held.end() ? 0 : own->first;
}
// Sends residents to free mines, as if they had come one after another since the mines were last seen. Two of three take a mine,
// and half of these a golden one too. The others attack and help.
void Settle(GrabbedMines& mines) {
  int number = 0;
  for (auto* miner : Miners()) {
    int64_t since = std::max(mines.seenAt, Now() - (25 + 40 * number) * minute);
    ++number;
    if (mines.rests[miner->id] > Now()) continue;
    for (auto area : {MineAreaType::NormalArea, MineAreaType::GoldArea}) {
      bool wantsOne = area == MineAreaType::GoldArea ? number % 3 == 0 : number % 3 != 1;
      if (!wantsOne || MineIn(mines, miner->id, area) != 0) continue;
      for (auto& row : StaticDataCenter::GetMineDataByPageAndArea(number > 5 ? 2 : 1, area))
        if (!mines.held.contains(row->ID) && row->position > number % 3) {
          mines.held[row->ID] = {.uid = miner->id, .since = since};
          break;
        }
    }
  }
  mines.seenAt = Now();
}

// The result of a fight for a mine. The holder gets weaker every hour. The winner also takes a part of the yield.
struct Outcome {
  GC_PVP_Battle_Msg record;
  int32_t loot = 0;
};
Outcome Attack(GrabbedMines& mines, int32_t mine, Player& attacker) {
  constexpr size_t remembered = 30;
  auto& held = mines.held.at(mine);
  auto& holder = Who(held.uid);
  auto name = attacker.Get<RoleInfoBean>().name, holderName = holder.Get<RoleInfoBean>().name;
  Outcome outcome{Fight(Duelist::Of(attacker), Tired(Duelist::Of(holder), HourOf(held.Seconds()).fatigue))};
  MineLogData entry{.handelUid = attacker.id,
                    .handelName = name,
                    .status = MineLogData::STATUES_PICK_BE_PICKED,
                    .result = outcome.record.iswin,
                    .mineId = mine,
                    .oneHour = held.Seconds() < 3600};
  if (outcome.record.iswin != 1) {
    entry.type = MineLogData::TYPE_OWNER;
    Remember(holder.id, entry, &outcome.record);
    return outcome;
  }
  constexpr int64_t pause = 20 * minute;
  mines.rests[holder.id] = Now() + pause;
  outcome.loot = ShareOf(Output(mines, mine), held);
  End(mines, mine, entry, outcome.loot, &outcome.record);
  PayMiner(attacker, Ore(outcome.loot));
  mines.held[mine] = {.uid = attacker.id, .since = Now()};
  Remember(attacker.id, {.handelUid = holder.id,
                         .eventName = holderName,
                         .type = MineLogData::TYPE_OWNER,
                         .status = MineLogData::STATUES_PICK_OTHERS,
                         .mineId = mine,
                         .income = outcome.loot});
  mines.news.push_back({.handelUid = attacker.id,
                        .handelName = name,
                        .eventName = holderName,
                        .mineId = mine,
                        .createTime = static_cast<int32_t>(Now() / 1000)});
  if (mines.news.size() > remembered) mines.news.erase(mines.news.begin());
  return outcome;
}
std::vector<Player*> FreeMiners(const GrabbedMines& mines, MineAreaType area) {
  auto free = Miners();
  std::erase_if(free, [&](auto* one) { return MineIn(mines, one->id, area) != 0; });
  return free;
}
Player& AnyOf(const std::vector<Player*>& some) { return *some[static_cast<size_t>(Roll(0, static_cast<int>(some.size()) - 1))]; }
// Now and then a resident without a mine takes that of a weaker resident, and gives it up soon.
void Quarrel(GrabbedMines& mines) {
  constexpr int64_t apart = 2 * hour;
  if (Now() - mines.quarrelledAt < apart) return;
  mines.quarrelledAt = Now();
  auto power = [](Player* miner) { return Duelist::Of(*miner).Power(); };
  for (auto area : {MineAreaType::NormalArea, MineAreaType::GoldArea}) {
    std::vector<Player*> holders;
    for (auto& [mine, held] : mines.held)
      if (RowOf(mine).areaid == area && LivesHere(Who(held.uid)) && held.helpers.empty()) holders.push_back(&Who(held.uid));
    auto robbers = FreeMiners(mines, area);
    auto isStronger = [&](auto* one, auto* other) { return power(one) > power(other); };
    std::erase_if(
        robbers, [&](auto* one) { return std::ranges::none_of(holders, [&](auto* holder) { return isStronger(one, holder); }); });
    if (robbers.empty()) continue;
    auto& robber = AnyOf(robbers);
    std::erase_if(holders, [&](auto* holder) { return !isStronger(&robber, holder); });
    int32_t mine = MineIn(mines, AnyOf(holders).id, area);
    Attack(mines, mine, robber);
    if (auto& held = mines.held.at(mine); held.uid == robber.id) held.hours = 1;
  }
}
// Residents react to the player's mines: first one helps, later another one attacks.
void Visit(GrabbedMines& mines, GrabbingPlayer& player) {
  constexpr int64_t apart = hour, soon = 3 * minute;
  for (auto area : {MineAreaType::NormalArea, MineAreaType::GoldArea}) {
    int32_t mine = MineIn(mines, Me().id, area);
    if (mine == 0 || mines.held.at(mine).uid != Me().id) continue;
    auto& held = mines.held.at(mine);
    auto free = FreeMiners(mines, area);
    if (free.empty()) continue;
    auto& visitor = AnyOf(free);
    if (Now() - held.since > soon && held.helpers.empty() && !held.wasHelped) {
      held.wasHelped = true;
      held.helpers.push_back({visitor.id, Now()});
    } else if (Now() - held.since > apart && Now() > player.nextRobber) {
      player.nextRobber = Now() + apart;
      Attack(mines, mine, visitor);
    }
  }
}
GrabbedMines& LetTimePass() {
  auto& mines = World().Get<GrabbedMines>();
  NoteBonuses(mines);
  std::vector<int32_t> over;
  for (auto& [mine, held] : mines.held)
    if (Now() >= held.Ends()) over.push_back(mine);
  for (int32_t mine : over) GiveUp(mines, mine);
  Settle(mines);
  Quarrel(mines);
  Visit(mines, Me().Get<GrabbingPlayer>());
  return mines;
}

void TellMine(const GrabbedMines& mines, int32_t mine) {
  RowOf(mine);
  auto held = mines.held.find(mine);
  if (held == mines.held.end()) return Reply(GC_Mine_Data_Msg{.mineId = mine});
  auto& [id, now] = *held;
  auto& holder = Who(now.uid);
  auto& role = holder.Get<RoleInfoBean>();
  int32_t output = Output(mines, id);
  GC_Mine_Data_Msg told{.uid = now.uid,
                        .fightPower = Duelist::Of(holder).Power(),
                        .clubFlag = FlagOf(holder),
                        .name = role.name,
                        .level = role.lv,
                        .viplvl = SeenVip(role),
                        .mineId = id,
                        .time = now.Seconds(),
                        .setTime = now.hours,
                        .outPut = output,
                        .caRob = ShareOf(output, now)};
  for (auto& helper : now.helpers) {
    auto& who = Who(helper.uid).Get<RoleInfoBean>();
    told.helperList.push_back({helper.uid, FlagOf(Who(helper.uid)), who.name, SeenVip(who), Output(mines, id, helper)});
  }
  Reply(told);
}

int32_t PayFor(const GrabbedMines& mines, int32_t mine) {
  auto& row = RowOf(mine);
  if (MineIn(mines, Me().id, row.areaid) != 0) return HasOneAlready;
  return Pay(row.cost) ? 0 : row.cost.kind == ItemKinds::Diamond ? NotEnoughDiamonds : NotEnoughStamina;
}
template <class Refusal>
void FightFor(int32_t mine, int64_t holder, int32_t won) {
  auto& mines = LetTimePass();
  auto held = mines.held.find(mine);
  bool isHeld = held != mines.held.end() && held->second.uid != Me().id,
       isHis = holder == 0 || (isHeld && held->second.uid == holder);
  if (int32_t why = !isHis || !isHeld ? NotTheirs : PayFor(mines, mine)) return Reply(Refusal{.feedback = why});
  auto outcome = Attack(mines, mine, Me());
  ShowDuel(outcome.record, won, outcome.loot > 0 ? Rewards(std::array{Ore(outcome.loot)}) : Rewards());
}
}  // namespace

// A returning player is paid if the time of his mines is over.
AT_LOGIN(Shared<GrabbedMines> mines) {
  if (std::ranges::any_of(mines->held, [](auto& one) { return one.second.Has(Me().id); })) LetTimePass();
}
ON(MineCGMessage::CG_Tab_Data, int32_t tab, int32_t area) {
  auto& mines = LetTimePass();
  GC_Tab_Data_Msg page{.tab = tab, .areaId = area, .clubMemberNum = ClubMiners(mines, Me())};
  if (auto* club = ClubOf(Me())) {
    page.clubName = club->name;
    page.clubFlag = club->flag;
  }
  for (auto& [id, held] : mines.held) {
    auto& row = RowOf(id);
    if (held.Has(Me().id))
      page.infoList.push_back({id, held.uid == Me().id ? MyMineInfo::OwnererStatus : MyMineInfo::HelperStatus});
    if (row.tab != tab || static_cast<int32_t>(row.areaid) != area) continue;
    auto& holder = Who(held.uid);
    auto& role = holder.Get<RoleInfoBean>();
    page.mineList.push_back({held.uid, Duelist::Of(holder).Power(), role.name, FlagOf(holder), id, role.lv, SeenVip(role),
                             static_cast<int32_t>(held.helpers.size()), held.Seconds(), Output(mines, id)});
  }
  Reply(page);
}
ON(MineCGMessage::CG_Mine_Data, int32_t mine) { TellMine(LetTimePass(), mine); }
ON(MineCGMessage::CG_Mine_Occupy, int32_t mine) {
  auto& mines = LetTimePass();
  if (int32_t why = mines.held.contains(mine) ? SomebodyWasFaster : PayFor(mines, mine))
    return Reply(GC_Mine_Occupy_Msg{.feedback = why});
  mines.held[mine] = {.uid = Me().id, .since = Now()};
  Remember(Me().id,
           {.handelUid = Me().id, .type = MineLogData::TYPE_OWNER, .status = MineLogData::STATUES_PICK_EMPTY, .mineId = mine});
  Reply(GC_Mine_Occupy_Msg{.mineId = mine});
}
ON(MineCGMessage::CG_Mine_Help, int32_t mine) {
  auto& mines = LetTimePass();
  auto held = mines.held.find(mine);
  int32_t why = held == mines.held.end()                                         ? NotTheirs
                : held->second.helpers.size() >= GrabMineDataCenter::mostHelpers ? SomebodyWasFaster
                : MineIn(mines, Me().id, RowOf(mine).areaid) != 0                ? HasOneAlready
                                                                                 : 0;
  if (why == 0) held->second.helpers.push_back({Me().id, Now()});
  Reply(GC_Mine_Help_Msg{.feedback = why, .mineId = mine});
}

// Removes a helper. False: there was none.
static bool Dismiss(GrabbedMines& mines, int32_t mine, int64_t who) {
  auto held = mines.held.find(mine);
  if (held == mines.held.end()) return false;
  auto& helpers = held->second.helpers;
  auto helper = std::ranges::find(helpers, who, &HeldMine::Helper::uid);
  if (helper == helpers.end()) return false;
  int32_t income = Output(mines, mine, *helper);
  PayMiner(Who(who), Ore(income));
  Remember(who, {.handelUid = who,
                 .handelName = Who(held->second.uid).Get<RoleInfoBean>().name,
                 .status = MineLogData::STATUES_PICK_ABANDON_OTHERS,
                 .mineId = mine,
                 .income = income});
  helper->until = Now();
  held->second.formerHelpers.push_back(*helper);
  helpers.erase(helper);
  return true;
}
// Why the mine isn't the player's any more. 0 also if nobody holds it: then its time was over, and what he wants has already
// happened.
static int32_t WhyNotHis(const GrabbedMines& mines, int32_t mine) {
  auto held = mines.held.find(mine);
  return held == mines.held.end() || held->second.uid == Me().id ? 0 : SomebodyWasFaster;
}
ON(MineCGMessage::CG_Mine_Kick, int64_t who, int32_t mine) {
  auto& mines = LetTimePass();
  int32_t why = WhyNotHis(mines, mine);
  if (why == 0) Dismiss(mines, mine, who);  // the helper may have left already
  Reply(GC_Mine_Kick_Msg{.feedback = why, .uid = who, .mineId = mine});
}
ON(MineCGMessage::CG_Mine_Helper_GiveUp, int32_t mine) {
  auto& mines = LetTimePass();
  Dismiss(mines, mine, Me().id);  // the holder may have dismissed him already
  Reply(GC_Mine_Helper_GiveUp_Msg{.mineId = mine});
}
ON(MineCGMessage::CG_Mine_SetTime, int32_t mine, int32_t hours) {
  auto& mines = LetTimePass();
  int32_t why = WhyNotHis(mines, mine);
  auto held = mines.held.find(mine);
  hours = std::clamp(hours, 1, mostHours);
  if (why == 0 && held != mines.held.end()) {
    if (Now() >= held->second.since + hours * hour)
      GiveUp(mines, mine);  // the mine was already held for the chosen time
    else
      held->second.hours = hours;
  }
  Reply(GC_Mine_SetTime_Msg{.feedback = why, .mineId = mine, .time = hours});
}
ON(MineCGMessage::CG_Mine_GiveUp, int32_t mine) {
  auto& mines = LetTimePass();
  int32_t why = WhyNotHis(mines, mine);
  if (why == 0 && mines.held.contains(mine)) GiveUp(mines, mine);
  Reply(GC_Mine_GiveUp_Msg{.feedback = why, .mineId = mine});
}
ON(MineCGMessage::CG_Mine_Loot, int32_t mine) { FightFor<GC_Mine_Loot_Msg>(mine, 0, 39); }
ON(MineCGMessage::CG_Mine_BeatBack, int32_t mine, int64_t robber) { FightFor<GC_Mine_BeatBack_Msg>(mine, robber, 41); }
ON(MineCGMessage::CG_Mine_LogData, int32_t type, GrabbingPlayer& player, const FoughtDuels& duels) {
  auto& mines = LetTimePass();
  auto log = type == MineCGMessage::Mine ? player.log : mines.news;
  for (auto& entry : log)
    if (!duels.records.contains(entry.videoId)) entry.videoId = 0;  // the duel isn't stored any more
  Reply(GC_Mine_MyLog_Msg{.type = type, .logList = log});
}
