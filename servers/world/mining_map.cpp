#include "world/mines/mining_map.h"

#include "core/text.h"
#include "servers/guidance/red_points.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "servers/world/mines.h"
#include "staticdata/static_data_center.h"

// The mining map. A place in a mine yields something at fixed intervals of the clock. The miner is paid by mail when he leaves.

namespace {
constexpr int32_t attackers = 6, defenders = 101;  // numbers of the line-ups
constexpr int mostRequests = 5;
enum Lamp { OwnMine = 31, Reports };

struct Seat {
  int64_t who = 0, since = 0;
  int64_t countedAt = 0;  // when the yield was last calculated, because something has changed it
  int32_t earned = 0;     // the yield at that time
};
struct Mine {
  int32_t id = 0, kind = 0, place = 0;  // rows of MineralTemplateVO and MineralPosTemplateVO
  Seat main;
  std::vector<Seat> beside;
  int64_t drawnAt = 0;  // when the mine appeared
  int64_t protectedUntil = 0, wearyUntil = 0, lootableAt = 0;
  std::vector<MineralApplyBean> applications;

  const MineralTemplateVO& Kind() const { return *MineralTemplateVODataCenter::GetTemplateVO(kind, true); }
  int64_t Ends() const { return main.since + Kind().productMaxTime; }
  bool IsSpecial() const {  // special mines can't be attacked
    constexpr int special = 3;
    return Kind().mineralType == special;
  }
  // The mine's buff of this type; null: it has none.
  Row<MineralBuffTemplateVO> Buff(MineralBuff type) const {
    for (int buff : Kind().buffArray)
      if (auto row = MineralBuffTemplateVODataCenter::GetTemplateVO(buff); row && row->buffType == type) return row;
    return nullptr;
  }
  int64_t Until(MineralBuff type) const {  // the end of the buff if it begins now
    auto row = Buff(type);
    return row ? Now() + row->buffLastingTime : 0;
  }
};
struct MiningMap {
  int64_t began = 0, drawnAt = 0, seenAt = 0;
  std::map<int32_t, std::vector<Mine>> pages;  // by the row of MineralMapTemplateVO
  std::map<int64_t, int64_t> rests;            // time until which a resident takes no mine
};
struct Miner {
  int32_t page = 1;    // the page that he has seen last
  int64_t toldAt = 0;  // when it was sent to him
  // `seizesAgain` and `appliesAgain`: times from which he may try again; the other two count defeats.
  int64_t seizesAgain = 0, appliesAgain = 0, seizeFailures = 0, grabFailures = 0;
  int32_t grabbed = 0, cleared = 0;  // today
  int64_t nextRobber = 0, nextHelper = 0;
  int32_t robbers = 0;                 // number of attackers so far
  std::vector<RoleFightBean> reports;  // createTime is the time of the fight
};

const MineralRewardItemTemplateVO& PayOf(const Mine& mine, bool isMain) {
  auto& kind = mine.Kind();
  return *MineralRewardItemTemplateVODataCenter::GetTemplateVO(isMain ? kind.mineralRewardId : kind.accessoryMineralIRewardId,
                                                               true);
}
// The yield of a place until now, or until the mine was exhausted.
int32_t Earned(const Mine& mine, const Seat& seat) {
  bool isMain = &seat == &mine.main;
  auto& pay = PayOf(mine, isMain);
  int64_t from = std::max(seat.since, seat.countedAt), to = std::min(Now(), mine.Ends());
  int64_t amount = std::max<int64_t>(to / pay.rewardTime - from / pay.rewardTime, 0) * pay.clientDisplay;
  if (auto more = isMain ? mine.Buff(MineralBuff::Output) : nullptr)
    amount += amount * std::min<int64_t>(more->buffLimitTime, std::ssize(mine.beside)) *
              MUtils::PraseInt(more->buffValueEffect, 0) / 10000;
  return seat.earned + static_cast<int32_t>(amount);
}
// Fixes the present yield. Call this before the number of side places changes, or before a part is taken away.
void Count(Mine& mine) {
  if (mine.main.who == 0) return;
  mine.main.earned = Earned(mine, mine.main);
  mine.main.countedAt = Now();
}
RewardSlot Ore(const Mine& mine, int32_t amount) {
  return {static_cast<EItemType>(PayOf(mine, true).rewardItemArray), 0, amount};
}
int32_t LootOf(const Mine& mine) {
  constexpr int share = 3;
  return mine.main.who == 0 || Now() < mine.lootableAt ? 0 : Earned(mine, mine.main) / share;
}

void PayOff(const Mine& mine, const Seat& seat) {
  auto& who = Who(seat.who);
  auto ore = Ore(mine, Earned(mine, seat));
  if (LivesHere(who) || ore.count < 1) return;
  SendMail(who, {.title = "Mail_Mineral_Title",
                 .content = "Mail_Mineral",
                 .contentParamList = {"$" + std::string(mine.Kind().mineralName)},
                 .rewardDataList = {{ore.kind, ore.id, ore.count}}});
}
void Leave(Mine& mine) {
  if (mine.main.who != 0) PayOff(mine, mine.main);
  mine.main = {};
  mine.protectedUntil = 0;  // protection and weakness belonged to this miner
  mine.wearyUntil = 0;
  mine.applications.clear();
}
// False: the player has no side place here.
bool LeaveSide(Mine& mine, int64_t who) {
  auto seat = std::ranges::find(mine.beside, who, &Seat::who);
  if (seat == mine.beside.end()) return false;
  Count(mine);
  PayOff(mine, *seat);
  mine.beside.erase(seat);
  return true;
}
// Ends the work of all miners. Without a miner in the main place the others can't go on.
void Close(Mine& mine) {
  while (!mine.beside.empty()) LeaveSide(mine, mine.beside[0].who);
  Leave(mine);
}
// A player can only have one place, so he leaves all others.
void LeaveAll(MiningMap& map, int64_t who) {
  for (auto& [page, mines] : map.pages)
    for (auto& mine : mines) {
      if (mine.main.who == who) Close(mine);
      LeaveSide(mine, who);
    }
}
void Take(MiningMap& map, Mine& mine, int64_t who, int64_t since) {
  LeaveAll(map, who);
  Leave(mine);
  mine.main = {who, since};
  mine.protectedUntil = LivesHere(Who(who)) ? 0 : mine.Until(MineralBuff::Protection);
  mine.lootableAt = 0;
}
bool HasRoom(const Mine& mine) { return mine.main.who != 0 && std::ssize(mine.beside) < mine.Kind().accessoryMineralCount; }
void SitBeside(MiningMap& map, Mine& mine, int64_t who, int64_t since) {
  LeaveAll(map, who);
  Count(mine);
  mine.beside.push_back({who, since});
}
// The mine where the player has a place, and its page.
std::pair<Mine*, int32_t> MineOf(MiningMap& map, int64_t who) {
  for (auto& [page, mines] : map.pages)
    for (auto& mine : mines)
      if (mine.main.who == who || std::ranges::count(mine.beside, who, &Seat::who) > 0) return {&mine, page};
  return {};
}

// How long work still stops because of an event on the map.
int64_t ShakesFor(const MiningMap& map) {
  int64_t time = Now() - map.began;
  for (auto* event : MineralWorldTemplateVODataCenter::Rows())
    if (time >= event->updateTime && time < event->updateTime + minute) return event->updateTime + minute - time;
  return 0;
}
void Draw(MiningMap& map, const MineralMapTemplateVO& page) {
  auto kinds = MUtils::GetIntArrayInString(page.mineralIdArray, '|'),
       places = MUtils::GetIntArrayInString(page.mineralPosArray, '|');
  auto& mines = map.pages[page.ID];
  mines.resize(std::min(kinds.size(), places.size()));
  constexpr int random = 2, idsAPage = 100;
  for (size_t i = 0; i < mines.size(); ++i) {
    if (mines[i].main.who != 0 || !mines[i].beside.empty()) continue;
    int kind = page.type == random ? kinds[static_cast<size_t>(Roll(0, static_cast<int>(kinds.size()) - 1))] : kinds[i];
    if (mines[i].kind != kind)
      mines[i] = {.id = page.ID * idsAPage + static_cast<int>(i) + 1, .kind = kind, .place = places[i], .drawnAt = Now()};
  }
}
// Sends residents to free mines, as if they had come one after another since the map was last seen. Two of three get a mine, the
// others a side place.
void Settle(MiningMap& map) {
  int number = 0;
  for (auto* miner : Miners()) {
    int64_t id = miner->id, since = std::max(map.seenAt, Now() - (20 + 17 * number) * minute);
    bool wantsMine = ++number % 3 != 0;
    if (map.rests[id] > Now() || MineOf(map, id).first) continue;
    auto page = std::next(map.pages.begin(), number / 2 % static_cast<int>(map.pages.size()));
    for (auto& mine : page->second) {
      if (wantsMine && mine.main.who == 0 && !mine.IsSpecial()) {
        Take(map, mine, id, since);
        break;
      }
      if (!wantsMine && HasRoom(mine) && LivesHere(Who(mine.main.who))) {
        SitBeside(map, mine, id, std::max(since, mine.main.since));
        break;
      }
    }
  }
}
void LetTimePass(MiningMap& map) {
  constexpr int64_t longest = 60 * minute;  // time after the last event until a new map begins
  auto events = MineralWorldTemplateVODataCenter::Rows();
  bool isFirst = map.pages.empty();
  if (isFirst || (!events.empty() && Now() - map.began > events.back()->updateTime + longest)) map.began = Now();
  if (isFirst)
    for (auto* page : MineralMapTemplateVODataCenter::Rows()) Draw(map, *page);
  for (auto& [page, mines] : map.pages)
    for (auto& mine : mines)
      if (mine.main.who == 0 || Now() >= mine.Ends()) Close(mine);
  Settle(map);
  map.seenAt = Now();
}

// Attacks a mine, to take it over or to take a part of its yield.
GC_PVP_Battle_Msg Attack(MiningMap& map, Mine& mine, Player& attacker, bool seizes) {
  constexpr int64_t pause = 10 * minute;
  constexpr int weary = 1000;
  constexpr size_t remembered = 20;
  auto& holder = Who(mine.main.who);
  auto record =
      Fight(Duelist::Of(attacker, attackers), Tired(Duelist::Of(holder, defenders), Now() < mine.wearyUntil ? weary : 0));
  bool isWon = record.iswin == 1;
  int32_t loot = isWon && !seizes ? LootOf(mine) : 0;
  if (!LivesHere(holder)) {
    AskingAs as(holder);
    auto& role = attacker.Get<RoleInfoBean>();
    auto& reports = holder.Get<Miner>().reports;
    using enum RoleFightBean::Outcome;
    reports.push_back({.roleId = attacker.id,
                       .image = role.image,
                       .headFrameId = role.headframeId,
                       .name = role.name,
                       .status = seizes  ? (isWon ? Seized : SeizeFailed)
                                 : isWon ? Grabbed
                                         : GrabFailed,
                       .battlefieId = holder.Get<FoughtDuels>().Keep(FromOtherSide(record)),
                       .lootResource = loot,
                       .createTime = Now()});
    if (reports.size() > remembered) reports.erase(reports.begin());
    SetRedPoint(Reports, true);
  }
  if (!isWon)
    mine.wearyUntil = mine.Until(MineralBuff::Weak);
  else if (seizes) {
    map.rests[holder.id] = Now() + pause;
    Take(map, mine, attacker.id, Now());
  } else {
    Count(mine);
    mine.main.earned -= loot;
    mine.lootableAt = Now() + pause;
    PayMiner(attacker, Ore(mine, loot));
  }
  return record;
}
// The data that the client shows.
MineralMaster MasterOf(const Mine& mine, const Seat& seat) {
  if (seat.who == 0) return {};
  auto& player = Who(seat.who);
  auto& role = player.Get<RoleInfoBean>();
  MineralMaster master{.roleId = seat.who,
                       .roleName = role.name,
                       .image = role.image,
                       .headFrameId = role.headframeId,
                       .receieveGold = Earned(mine, seat)};
  for (auto& hero : LineUpOf(player, defenders)) {
    master.fight += hero.fightPower;
    master.heroBeanList.push_back({.heroKey = hero.key, .heroModelId = hero.heroId, .level = hero.lv});
  }
  return master;
}
MineralBean BeanOf(const Mine& mine) {
  auto worked = [&](bool isMain) { return Now() % PayOf(mine, isMain).rewardTime; };
  MineralBean bean{.ID = mine.id,
                   .occupyTime = worked(true),
                   .accessorOccupyTime = worked(false),
                   .getOutTime = mine.main.who == 0 ? 0 : mine.Ends() - Now(),
                   .templateId = mine.kind,
                   .mineralPosId = mine.place,
                   .lootGold = LootOf(mine),
                   .beLootTime = std::max<int64_t>(mine.lootableAt - Now(), 0),
                   .mainMineralMaster = MasterOf(mine, mine.main)};
  for (auto& seat : mine.beside) bean.subMineralMasterList.push_back(MasterOf(mine, seat));
  for (auto [type, until] :
       {std::pair(MineralBuff::Protection, mine.protectedUntil), std::pair(MineralBuff::Weak, mine.wearyUntil)})
    if (auto row = mine.Buff(type); row && until > Now())
      bean.buffList.push_back({.ID = row->ID, .count = 1, .endTime = until - Now()});
  if (mine.main.who == Me().id) bean.applications = mine.applications;
  return bean;
}
// Updates the red dot that tells the player about requests for a place in his mine. It is off when the mine is exhausted.
void LightRequests(MiningMap& map) {
  auto* mine = MineOf(map, Me().id).first;
  SetRedPoint(OwnMine, mine && mine->main.who == Me().id && Now() < mine->Ends() && !mine->applications.empty());
}
AT_START {
  timedRedPoints.push_back([] { LightRequests(*Shared<MiningMap>()); });
}
void TellMap(MiningMap& map, Miner& miner) {
  auto left = [](int64_t until) { return static_cast<int32_t>(std::max<int64_t>(until - Now(), 0)); };
  auto [own, ownPage] = MineOf(map, Me().id);
  GC_MineralMap_Init_Msg told{.endFreezeTime = static_cast<int32_t>(ShakesFor(map)),
                              .worldRunTime = Now() - map.began,
                              .count = static_cast<int32_t>(map.pages.size()),
                              .endlootFaiureTime = left(miner.grabFailures),
                              .endOccupFaiureTime = left(miner.seizeFailures),
                              .lootTimes = miner.grabbed,
                              .endOccupSucTime = left(miner.seizesAgain),
                              .endApplyTime = left(miner.appliesAgain),
                              .mapId = ownPage,
                              .clearSucCdTimes = miner.cleared};
  if (own) told.MyMineralBean = BeanOf(*own);
  LightRequests(map);
  miner.toldAt = Now();
  told.MineralMapBeanList.ID = miner.page;
  for (auto& mine : map.pages.at(miner.page)) told.MineralMapBeanList.MineralList.push_back(BeanOf(mine));
  Reply(told);
}

// Updates another player's red dot for requests. He gets everything else when he opens the map.
void TellOther(MiningMap& map, int64_t who) {
  auto& player = Who(who);
  if (LivesHere(player)) return;
  AskingAs as(player);
  LightRequests(map);
}

// All miners in the mine where this player has a place.
std::set<int64_t> CrewOf(MiningMap& map, int64_t who) {
  std::set<int64_t> crew;
  if (auto* mine = MineOf(map, who).first) {
    crew.insert(mine->main.who);
    for (auto& seat : mine->beside) crew.insert(seat.who);
  }
  return crew;
}
// Tells the miners whom a player has left, and those to whom he has come.
void TellCrews(MiningMap& map, int64_t who, std::set<int64_t> before) {
  before.merge(CrewOf(map, who));
  for (int64_t other : before)
    if (other != Me().id) TellOther(map, other);
}

// Whether players work in the miner's side places. Residents don't leave such a mine, because these players would lose their
// places.
bool IsHost(MiningMap& map, Player& miner) {
  auto* mine = MineOf(map, miner.id).first;
  return mine && mine->main.who == miner.id &&
         !std::ranges::all_of(mine->beside, [](auto& seat) { return LivesHere(Who(seat.who)); });
}
// Residents react to a mine with some yield: one attacks it, another one wants to help.
void Visit(MiningMap& map, Miner& miner) {
  constexpr int64_t apart = 45 * minute, soon = 2 * minute;
  auto* mine = MineOf(map, Me().id).first;
  auto miners = Miners();
  std::erase_if(miners, [&](auto* one) { return IsHost(map, *one); });
  if (!mine || mine->main.who != Me().id || miners.empty()) return;
  auto& visitor = *miners[static_cast<size_t>(Roll(0, static_cast<int>(miners.size()) - 1))];
  bool isBeside = std::ranges::count(mine->beside, int64_t{visitor.id}, &Seat::who) > 0;
  if (HasRoom(*mine) && mine->applications.empty() && !isBeside && Now() - mine->main.since > soon && Now() >= miner.nextHelper) {
    miner.nextHelper = Now() + apart;
    auto& role = visitor.Get<RoleInfoBean>();
    mine->applications.push_back({.roleId = visitor.id,
                                  .applyTime = Now(),
                                  .word = "I have a pick of my own.",
                                  .name = role.name,
                                  .image = role.image,
                                  .headFrameId = role.headframeId});
  }
  if (miner.nextRobber == 0) miner.nextRobber = Now() + apart;
  if (isBeside || mine->IsSpecial() || Now() < miner.nextRobber || Now() < mine->protectedUntil || LootOf(*mine) < 1) return;
  miner.nextRobber = Now() + apart;
  ++miner.robbers;
  bool wantsMine = miner.robbers % 3 == 0;  // the others only want a part of the yield
  Attack(map, *mine, visitor, wantsMine);
  if (mine->main.who == visitor.id) TellCrews(map, visitor.id, {});  // the miners in the side places have a new host
}

int32_t FightFor(MiningMap& map, Miner& miner, Mine& mine, bool seizes) {
  constexpr int64_t forDefeat = 4 * minute;
  auto& rules = StaticDataCenter::GetConstVO()->world;
  int64_t most = seizes ? rules.mineralOccupFaiureTime_UpperLimit : rules.minerallootFaiureTime_UpperLimit;
  auto& failures = seizes ? miner.seizeFailures : miner.grabFailures;
  if (ShakesFor(map) > 0) return Shakes;
  if (mine.main.who == 0) return NotTheirs;
  if (mine.main.who == Me().id || mine.IsSpecial()) return SomebodyWasFaster;
  if (failures - Now() > most || (seizes && (miner.seizesAgain > Now() || mine.protectedUntil > Now()))) return TooSoon;
  if (!seizes && LootOf(mine) < 1) return SomebodyWasFaster;
  if (!seizes && miner.grabbed >= rules.mineralRobTimes) return NoGrabsLeft;
  int32_t loot = seizes ? 0 : LootOf(mine);
  auto prize = Ore(mine, loot);
  int64_t holder = mine.main.who;
  auto record = Attack(map, mine, Me(), seizes);
  TellOther(map, holder);
  bool isWon = record.iswin == 1;
  if (!seizes) ++miner.grabbed;
  if (!isWon) failures = std::max(failures, Now()) + forDefeat;
  constexpr int32_t won = 50;
  ShowDuel(record, won, isWon && loot > 0 ? Rewards(std::array{prize}) : Rewards());
  return 0;
}
}  // namespace

EVERY_DAY(Miner& miner) { miner.grabbed = miner.cleared = 0; }
// Tells a returning player what has happened to his mine, and pays him if the work is over.
AT_LOGIN(Shared<MiningMap> map, Miner& miner) {
  if (MineOf(*map, Me().id).first) {
    LetTimePass(*map);
    Visit(*map, miner);
  }
  LightRequests(*map);  // other players may have seen the end of his mine before him
}

ON(MineralCGMessage::CG_Mineral_Operate, Shared<MiningMap> shared, Miner& miner, int32_t page, int32_t mineId, std::string param,
   int32_t what) {
  using namespace MineralDataCenter;
  constexpr int64_t rest = 30 * minute, betweenRequests = 2 * minute;
  constexpr size_t longest = 500;
  if (param.size() > longest) throw std::invalid_argument("so much can't be said to a miner");
  auto& map = *shared;
  LetTimePass(map);
  Visit(map, miner);
  auto find = [&]() -> Mine& {
    for (auto& [id, mines] : map.pages)
      for (auto& mine : mines)
        if (mine.id == mineId) return mine;
    throw std::invalid_argument("there is no such mine");
  };
  auto refuse = [](int32_t why) { Reply(GC_MineralMap_Init_Msg{.feedback = why}); };
  int64_t me = Me().id, named = MUtils::Parse<int64_t>(param).value_or(0);
  switch (what) {
    case RT_Refresh: {
      auto row = MineralMapTemplateVODataCenter::First([&](auto& one) { return one.mapID == page; });
      if (row) miner.page = row->ID;
      constexpr int random = 2;
      auto shown = MineralMapTemplateVODataCenter::GetTemplateVO(miner.page, true);
      constexpr int64_t pause = 2'000;  // two taps within this time count as one
      if (shown->type == random && Now() - map.drawnAt > pause) {
        map.drawnAt = Now();
        Draw(map, *shown);
      }
      break;
    }
    case RT_Seize: {
      auto& mine = find();
      auto before = CrewOf(map, me);
      bool fights = param == "1";
      if (fights) {
        if (int32_t why = FightFor(map, miner, mine, true)) return refuse(why);
        if (mine.main.who != me) return;
      } else {
        if (ShakesFor(map) > 0) return refuse(Shakes);
        // The mines on the page may have been changed since the player saw it.
        if (mine.main.who != 0 || mine.drawnAt > miner.toldAt) return refuse(SomebodyWasFaster);
        if (miner.seizesAgain > Now()) return refuse(TooSoon);
        Take(map, mine, me, Now());
      }
      miner.seizesAgain = Now() + rest;
      miner.nextRobber = 0;
      TellCrews(map, me, before);
      if (fights) return;  // the client requests the map after the duel
      break;
    }
    case RT_Grab: {
      int32_t why = FightFor(map, miner, find(), false);
      return why == 0 ? void() : refuse(why);
    }
    case RT_Request: {
      auto& mine = find();
      if (miner.appliesAgain > Now()) return refuse(TooSoon);
      if (auto* own = MineOf(map, me).first; own && own->main.who == me) return refuse(HasOneAlready);
      if (mine.main.who == 0) return refuse(NotTheirs);
      if (!HasRoom(mine) || mine.main.who == me || std::ranges::count(mine.applications, me, &MineralApplyBean::roleId) > 0 ||
          std::ssize(mine.applications) >= mostRequests)
        return refuse(SomebodyWasFaster);
      miner.appliesAgain = Now() + betweenRequests;
      auto& role = Me().Get<RoleInfoBean>();
      if (LivesHere(Who(mine.main.who))) {
        auto before = CrewOf(map, me);
        SitBeside(map, mine, me, Now());
        TellCrews(map, me, before);
      } else {
        mine.applications.push_back({me, Now(), param, role.name, role.image, role.headframeId});
        TellOther(map, mine.main.who);
      }
      break;
    }
    case RT_Kick: {
      auto& mine = find();
      if (mine.main.who != me && mine.main.who != 0) return refuse(SomebodyWasFaster);
      auto before = CrewOf(map, named);
      if (LeaveSide(mine, named)) TellCrews(map, named, before);  // otherwise he has just left, or all of them have
      break;
    }
    case RT_Accept:
    case RT_Refuse: {  // the client requests the map itself
      auto* mine = MineOf(map, me).first;
      bool hasApplied =
          mine && mine->main.who == me && std::erase_if(mine->applications, [&](auto& one) { return one.roleId == named; }) > 0;
      if (what == RT_Refuse) return;
      auto* other = MineOf(map, named).first;
      if (!hasApplied || !HasRoom(*mine) ||
          (other && other->main.who == named && (!LivesHere(Who(named)) || IsHost(map, Who(named)))))
        return refuse(SomebodyWasFaster);
      auto before = CrewOf(map, named);
      SitBeside(map, *mine, named, Now());
      return TellCrews(map, named, before);
    }
    case RT_ReportList: {
      auto reports = miner.reports;
      for (auto& report : reports) report.createTime = Now() - report.createTime;
      SetRedPoint(Reports, false);
      return Reply(GC_Role_Fight_Data_Msg{.roleFightBeanList = reports});
    }
    case RT_ClearSeizeCoolDown: {
      auto price = MineralOccupyResfreshTemplateVODataCenter::GetTemplateVO(miner.cleared + 1);
      if (!price || miner.seizesAgain <= Now()) return refuse(TooSoon);
      if (!Pay({ItemKinds::Diamond, 0, price->refreshCost})) return refuse(NotEnoughDiamonds);
      ++miner.cleared;
      miner.seizesAgain = 0;
      break;
    }
    default:
      throw std::invalid_argument("nothing like that can be done to a mine");
  }
  TellMap(map, miner);
}
ON(MineralCGMessage::CG_Requset_Mineral_Data, Shared<MiningMap> map, int64_t who) {
  LetTimePass(*map);
  auto* mine = MineOf(*map, who).first;
  Reply(mine ? GC_Requset_Mineral_Data_Msg{.MyMineralBean = BeanOf(*mine)} : GC_Requset_Mineral_Data_Msg{.feedback = HasNone});
}
