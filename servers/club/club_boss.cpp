/*
 * Lets a club's members fight one shared boss, pays them for it and keeps the warehouse that his
 * spoils fall into. Each club has a single ClubBossState, and the code reaches it through BossOf,
 * which first begins a new week or raises the boss if either is due; no timer does this. A battle
 * request goes through Strike, which takes the damage off the shared hit points and on a kill
 * passes the spoils to Store. The stock leaves again through HandOut, at a leader's request or as
 * a share from GiveShare. What concerns one player lies in ClubBossFights.
 */
#include "battle/duel/pvp_data_center.h"
#include "club/boss/club_boss_data_center.h"
#include "club/boss/club_boss_messages.h"
#include "club/boss/level_rewards.h"
#include "club/hall/club_messages.h"
#include "player/granted_rewards.h"
#include "servers/club/clubs.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/duel.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "servers/social/rankings.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/robots.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_ClubBoss_battle_reward_Msg);
// Tell sends the ranking as a second reply to the same request.
COMES_WITH(GC_Get_Club_BossRanking_Msg, ClubbossCGMessage::CG_Get_Club_BossInfo);

// The club's boss. He has floors; the club's level limits how many. The last floor can be won again and again.

namespace {
struct ClubBossState {
  int32_t floor = 0;  // the floor that is being fought
  int64_t hp = 0;     // 0: the boss is dead and will return
  // Counts only while hp is 0. While the boss lives, an old time that has already passed stays
  // here, and Strike depends on that being replaced in time.
  int64_t risesAt = 0;
  int32_t highest = 0, lastHighest = 0;  // floors won this week and last week
  int64_t week = 0;
  std::map<int64_t, int64_t> hurt;  // damage of each member this week
  // Raised for each new entry of the stock. Every club counts for itself, so the same key can
  // occur in two clubs.
  int64_t lastKey = 0;
  std::vector<ClubBossItem> stock;
};
struct ClubBosses {
  int64_t day = 0;
  std::map<int32_t, ClubBossState> byClub;
};
struct ClubBossFights {  // of a player
  int32_t fought = 0;    // fights today
  // Holds the value that ClubBossState::week had when the reward was taken. A reward for the
  // floors of week 7 is taken in week 8 and stored as 8.
  int64_t rewarded = 0;  // the last week for which the player has taken the reward
  int32_t untold = 0;    // gold from fights that the boss has survived; the client doesn't show it after a defeat
};
struct KnownBoss {
  std::set<int64_t> things;  // keys of the warehouse's items that the player's client knows
};

const clubBossTemplateVO& FloorRow(int32_t floor) { return *clubBossTemplateVODataCenter::GetTemplateVO(floor, true); }
// The boss as a hero. He takes the form of a robot's hero, with hit points and attack raised by the row's factors.
HeroAttributeBean BossOn(const clubBossTemplateVO& row) {
  enum { Hp = 1, Attack = 2 };
  constexpr int64_t whole = 10000, nobody = -1;
  auto robot = RobotHeroTemplateVODataCenter::GetTemplateVO(row.robotID, true);
  HeroAttributeBean hero{.key = nobody, .heroId = robot->heroID, .lv = robot->heroLv};
  FollowTables(hero);
  // The factors are parts of 10000: a value of 15000 turns 2000 hit points into 3000. The product
  // is formed in 64 bits, because it may not fit into 32 before the division.
  for (auto& property : row.properties)
    if (auto* value = property.property == Hp ? &hero.hp : property.property == Attack ? &hero.attack : nullptr)
      *value = static_cast<int32_t>(*value * int64_t{property.value} / whole);
  hero.fightPower = -1;
  return hero;
}
// Begins a new week. Each member can take the reward for the floors of the last week; if he doesn't, he gets it by mail a week
// later.
void BeginWeek(const Club& club, ClubBossState& boss, int64_t week) {
  int64_t last = std::exchange(boss.week, week);
  // True if nobody asked for this boss during at least one whole week. With last 5 and week 8,
  // lastHighest belongs to week 4 and highest to week 5, and the time for taking either has
  // passed, so both are mailed. With week 6 only week 4 has run out, and the floors of week 5
  // become the reward that can now be taken.
  bool wasNobodyThere = last + 1 != week;
  for (auto* member : MembersOf(club)) {
    if (LivesHere(*member)) continue;
    std::vector<RewardSlot> left;
    auto add = [&](int32_t floor) {
      if (floor > 0)
        for (auto& reward : FloorRow(floor).reward3_show) AddTo(left, reward);
    };
    // Taking a reward stores the week in which it was taken, so the comparison is with the week
    // that has just ended and not with the new one.
    if (member->Get<ClubBossFights>().rewarded != last) add(boss.lastHighest);
    if (wasNobodyThere) add(boss.highest);
    SendLeft(*member, "Club boss", left);
  }
  boss.lastHighest = wasNobodyThere ? 0 : boss.highest;
  // Floor and hp are left as they are: the boss goes on in the new week where he stood.
  boss.highest = 0;
  boss.hurt.clear();
}
// Brings the record up to date before returning it, so a mere question can send mail, change the
// floor or revive the boss. The reference stays valid when other clubs are added, since a std::map
// doesn't move its entries.
ClubBossState& BossOf(const Club& club) {
  auto& boss = Shared<ClubBosses>()->byClub[club.id];
  int64_t week = Realm::Running().Week();
  // A new record takes the current week without BeginWeek, as there is no earlier week to settle.
  if (boss.week == 0) boss.week = week;
  if (boss.week != week) BeginWeek(club, boss, week);
  if (boss.floor == 0) {
    boss.floor = 1;
    boss.hp = BossOn(FloorRow(1)).hp;
  }
  // A dead boss returns one floor higher. If the club's level or the table allows no further
  // floor, he returns on the same one with full hit points.
  if (boss.hp == 0 && Now() >= boss.risesAt) {
    if (boss.floor < ClubTemplateVODataCenter::GetTemplateVO(club.lv, true)->bossMaxFloor &&
        clubBossTemplateVODataCenter::CheckHasID(boss.floor + 1))
      ++boss.floor;
    boss.hp = BossOn(FloorRow(boss.floor)).hp;
  }
  return boss;
}
int32_t FightsLeft(const ClubBossFights& fights) {
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Role(Me()).vipLv);
  // Without a VIP row there are no fights, and the result never falls below zero: with 3 allowed
  // and 5 fought it is 0.
  return std::max((vip ? vip->bossFightTimes : 0) - fights.fought, 0);
}
int64_t Total(const ClubBossState& boss) {
  int64_t hurt = 0;
  // Members who have left the club still count here until the week ends, although Tell leaves them
  // out of the ranking.
  for (auto& [member, by] : boss.hurt) hurt += by;
  return hurt;
}

void Tell(const Club& club, const ClubBossFights& fights) {
  auto& boss = BossOf(club);
  // BossOf must have run before this, since it may have begun a new week and so changed both
  // values. The client gets the number of the floor in isReceieve, not just a yes or no.
  bool hasReward = boss.lastHighest > 0 && fights.rewarded != boss.week;
  GC_Get_Club_BossInfo_Msg told{.nowBarrierId = boss.floor,
                                .surplustimes = FightsLeft(fights),
                                .barrierId = boss.floor,
                                .isReceieve = hasReward ? boss.lastHighest : 0,
                                .bossReliveTime = boss.hp == 0 ? static_cast<int32_t>(boss.risesAt - Now()) : 0};
  for (auto* row : clubBossTemplateVODataCenter::Rows()) {
    auto hero = BossOn(*row);
    if (row->ID == boss.floor)
      for (int skill : HeroSkillTemplateVODataCenter::GetTemplateVO(hero.heroId, true)->skillPVP)
        if (skill > 0) told.skillList.push_back(skill);
    // Floors below the current one are shown as beaten with 0 hit points, the current one with
    // what the boss has left, and the higher ones with full hit points.
    told.clubBossBeanList.push_back({.barrierId = row->ID,
                                     .maxHp = hero.hp,
                                     .hp = row->ID < boss.floor    ? 0
                                           : row->ID == boss.floor ? boss.hp
                                                                   : hero.hp,
                                     .clubBossBattle = {.roleId = row->ID, .roleName = row->bossName, .image = row->icon}});
  }
  Reply(told);

  GC_Get_Club_BossRanking_Msg ranking;
  for (auto* member : MembersOf(club))
    if (auto hurt = boss.hurt.find(member->id); hurt != boss.hurt.end()) {
      auto& role = Role(*member);
      ranking.roleList.push_back({.rolekey = member->id,
                                  .nickname = role.name,
                                  .hurt = hurt->second,
                                  .image = role.image,
                                  .headFrameId = role.headframeId,
                                  .lv = role.lv,
                                  .vip = SeenVip(role)});
    }
  RankBy(ranking.roleList, &BossHurtRank::hurt, &BossHurtRank::ranking);
  Reply(ranking);
  Light(ClubDot::Boss, MayFightBoss(Me()));  // other members may have killed the boss, or he has returned
}
// Changes KnownBoss as well, so the result has to reach the client; otherwise a vanished key would
// not be reported again.
GC_ClubBoss_Show_BagInfo_List_Msg StockOf(const Club& club) {
  GC_ClubBoss_Show_BagInfo_List_Msg told{.issend = JobOf(Me()).appoint == 1, .showClubBossBagList = BossOf(club).stock};
  std::set<int64_t> keys;
  for (auto& item : told.showClubBossBagList) keys.insert(item.key);
  // The old keys are walked through while the new ones take their place; keys is copied, so it can
  // still be searched. After a change of club, this reports the old club's keys that the new one
  // doesn't have.
  for (int64_t before : std::exchange(Me().Get<KnownBoss>().things, keys))
    if (!keys.contains(before)) told.showClubBossBagList.push_back({.key = before});  // the item is gone
  return told;
}
bool HasBoss(const Club& club) { return IsOpen(club, ClubFunctions::ArmyBoss); }
struct Blows {
  GC_PVP_Battle_Msg record;
  int64_t hurt = 0;
};
// The boss must be alive. With 0 hit points the last part would count another kill and store the
// spoils again; both callers check this first.
Blows Strike(Club& club, Player& member, Duelist side) {
  auto most = static_cast<size_t>(StaticDataCenter::GetConstVO()->club.squad_club_limit_num);
  if (side.heroes.size() > most) side.heroes.resize(most);
  auto& boss = BossOf(club);
  auto& row = FloorRow(boss.floor);
  auto guard = BossOn(row);
  // The fight continues with what earlier fights have left of him.
  guard.hp = static_cast<int32_t>(boss.hp);
  Blows blows{Fight(side, {.name = "$" + row.bossName, .lv = guard.lv, .image = row.icon, .heroes = {guard}})};
  // Limited to what he had left, so that hp ends at exactly 0 on a kill: 450 damage against 300
  // hit points counts as 300, also in the ranking and for the gold.
  blows.hurt = std::min(HurtIn(blows.record), boss.hp);
  boss.hp -= blows.hurt;
  boss.hurt[member.id] += blows.hurt;
  if (boss.hp == 0) {
    boss.highest = std::max(boss.highest, boss.floor);
    // Has to be set before Store, which calls BossOf. That would find hp at 0 with the old time
    // already past and raise the boss at once.
    boss.risesAt = Now() + StaticDataCenter::GetClubConstVO()->club_Rebirth_CD;
    Store(club, row.reward2_show);
    WriteLog(club, BossFell, {row.bossName, Role(member).name});
  }
  return blows;
}
// Residents fight the boss at night, so that players find him alive during the day.
void LetResidentsFight(Club& club) {
  for (auto* member : MembersOf(club)) {
    auto side = Duelist::Of(*member);
    if (!LivesHere(*member) || side.heroes.empty()) continue;
    if (BossOf(club).hp > 0) Strike(club, *member, side);
    // Cancels the waiting time, so the next call of BossOf revives a dead boss. The next resident
    // then meets him again, perhaps a floor higher, and one night can win several floors. If he
    // was already dead at the start, the first resident only clears the wait.
    BossOf(club).risesAt = Now();
  }
}
}  // namespace

// Equal items are put together. An item of which nothing is left stays in the list for a while, so that the other members hear of
// it.
void Store(const Club& club, std::span<const RewardSlot> spoils) {
  auto& boss = BossOf(club);
  auto most = static_cast<size_t>(StaticDataCenter::GetConstVO()->club.bagCap);
  for (auto& thing : spoils) {
    // An item already listed is topped up under its old key, even if its count was 0 or the
    // warehouse is full. Only entries with something left count towards the limit; a new item
    // beyond it is dropped.
    auto there = std::ranges::find(boss.stock, thing.id, &ClubBossItem::itemId);
    if (there != boss.stock.end())
      there->count += thing.count;
    else if (static_cast<size_t>(std::ranges::count_if(boss.stock, [](auto& lies) { return lies.count > 0; })) < most)
      boss.stock.push_back({.key = ++boss.lastKey, .itemId = thing.id, .count = thing.count});
  }
}

// The gold itself was given right after each fight, so clearing untold only drops the notice.
EVERY_DAY(ClubBossFights& fights) { fights.fought = fights.untold = 0; }
void SendBossReward(const Club& club, Player& leaver) {
  auto& boss = BossOf(club);
  auto& rewarded = leaver.Get<ClubBossFights>().rewarded;
  // The exchange stands last, so the week is marked only if there is something to send. The mark
  // belongs to the player, so he can't take another club's reward in the same week.
  if (LivesHere(leaver) || boss.lastHighest == 0 || std::exchange(rewarded, boss.week) == boss.week) return;
  std::vector<RewardSlot> left;
  for (auto& reward : FloorRow(boss.lastHighest).reward3_show) AddTo(left, reward);
  SendLeft(leaver, "Club boss", left);
}
EVERY_DAY(Shared<ClubBosses> bosses) {
  bool isFirst = bosses->day == 0;
  // However many days have passed, the residents of each club fight one round. On the very first
  // run they don't fight.
  if (Realm::Running().NewDays(bosses->day).empty() || isFirst) return;
  for (auto& club : Shared<Clubs>()->all)
    if (HasBoss(club)) LetResidentsFight(club);
}
bool MayFightBoss(Player& member) {
  auto* club = ClubOf(member);
  return club && HasBoss(*club) && BossOf(*club).hp > 0 && FightsLeft(member.Get<ClubBossFights>()) > 0;
}
// The boss may return while nobody looks, so the red dot is checked from time to time.
AT_START {
  timedRedPoints.push_back([] { Light(ClubDot::Boss, MayFightBoss(Me())); });
}
ON(ClubbossCGMessage::CG_Get_Club_BossInfo, ClubBossFights& fights) {
  auto* club = ClubOf(Me());
  if (!club) return Reply(GC_Get_Club_BossInfo_Msg{.feedback = NotAMember});
  Tell(*club, fights);
  // Only shows gold that the player already has, and the exchange makes sure it is shown once.
  if (int32_t gold = std::exchange(fights.untold, 0); gold > 0)
    Reply(GC_Sys_Reward_Msg{.rewardList = {Make<RewardData>(RewardData{ItemKinds::Silver, 0, gold})}});
}
ON(ClubbossCGMessage::CG_ClubBoss_battle, ClubBossFights& fights, int32_t floor) {
  auto* club = ClubOf(Me());
  auto* boss = club ? &BossOf(*club) : nullptr;
  constexpr int32_t lineup = 11;
  auto mine = Duelist::Of(Me(), lineup);
  if (!boss || !HasBoss(*club) || FightsLeft(fights) < 1 || mine.heroes.empty())
    return Reply(GC_ClubBoss_battle_Msg{.feedback = club ? NotNow : NotAMember});
  if (floor != boss->floor || boss->hp == 0)
    return Reply(GC_ClubBoss_battle_Msg{.feedback = HasFallen});  // other members have changed the floor or killed the boss
  // Counted after all the checks, so a refused request costs no fight.
  ++fights.fought;
  auto [record, hurt] = Strike(*club, Me(), mine);

  constexpr int64_t forDamage = 20, mostGold = 20000;
  // 10000 damage brings 500 + 500 = 1000, and from 390000 damage on it stays at 20000.
  RewardData gold{ItemKinds::Silver, 0, static_cast<int32_t>(std::min(500 + hurt / forDamage, mostGold))};
  Give({ItemKinds::Silver, 0, gold.rewardCount});
  if (record.iswin != 1) fights.untold += gold.rewardCount;
  constexpr int32_t won = 54;
  Reply(GC_ClubBoss_battle_Msg{});
  ShowDuel(record, won, {gold});
  Reply(
      GC_ClubBoss_battle_reward_Msg{.hurt = static_cast<int32_t>(std::min<int64_t>(hurt, std::numeric_limits<int32_t>::max()))});
  // The pointer refers to the same record that Strike has changed, so it shows the outcome of this
  // fight.
  if (boss->hp == 0) LightDots(*club);  // the other members can't fight him either
}
// The reward for the last week.
ON(ClubCGMessage::CG_Receive_Week_Reward, ClubBossFights& fights) {
  auto* club = ClubOf(Me());
  auto* boss = club ? &BossOf(*club) : nullptr;
  if (!boss || boss->lastHighest == 0 || fights.rewarded == boss->week) return;  // for example because a new week has begun
  // Once marked, neither a second request nor BeginWeek pays this reward again.
  fights.rewarded = boss->week;
  GiveAndShow(FloorRow(boss->lastHighest).reward3_show);
}

// The warehouse. The leader gives its items to members, who get them by mail.
static void HandOut(Club& club, Player& leader, Player& member, const std::vector<ClubBossItem>& things) {
  auto& stock = BossOf(club).stock;
  Email mail{.title = "Mail_ClubBoss_Title", .content = "Mail_ClubBoss_Gift", .contentParamList = {Role(leader).name}};
  for (auto& thing : things) {
    auto row = ItemTemplateVODataCenter::GetTemplateVO(thing.itemId, true);
    mail.rewardDataList.push_back({row->type, thing.itemId, thing.count});
    WriteLog(club, ThingGiven, {Role(member).name, std::to_string(thing.itemId), std::to_string(thing.count)});
    // Each key must be in the stock with at least this count, since the result of find is used
    // unchecked. Both callers take their entries from the stock. An emptied entry stays with count
    // 0.
    std::ranges::find(stock, thing.key, &ClubBossItem::key)->count -= thing.count;
  }
  SendWon(member, mail);
}
// Stands in for a leader who is a resident and so sends no requests of his own. With ofWar, only
// items whose itemWay is 2 are shared, without it only the others.
void GiveShare(Player& member, bool ofWar) {
  auto* club = ClubOf(member);
  if (!club || LivesHere(member) || !LivesHere(LeaderOf(*club))) return;
  constexpr int byClubWar = 2;
  auto members = static_cast<int32_t>(MembersOf(*club).size());
  std::vector<ClubBossItem> share;
  // Each call divides what is left at that moment. Of 10 pieces among 4 members, the first two
  // calls take 2 each and the next two 1 each. The minimum of 1 can't exceed the stock, because
  // empty entries are skipped.
  for (auto& thing : BossOf(*club).stock) {
    auto row = ItemTemplateVODataCenter::GetTemplateVO(thing.itemId, true);
    if (thing.count > 0 && row->isDistribution == 1 && (row->itemWay == byClubWar) == ofWar)
      share.push_back({.key = thing.key, .itemId = thing.itemId, .count = std::max(thing.count / members, 1)});
  }
  if (!share.empty()) HandOut(*club, LeaderOf(*club), member, share);
}
EVERY_DAY(Player& member) { GiveShare(member, false); }
ON(ClubbossCGMessage::CG_ClubBoss_Show_BagInfo_List) { AnswerMember(nullptr, StockOf); }
ON(ClubbossCGMessage::CG_ClubBoss_Send_Item, int64_t key, int32_t count, int64_t uid) {
  AnswerMember(&JobTemplateVO::appoint, [&](Club& club) -> GC_ClubBoss_Send_Item_Msg {
    auto& stock = BossOf(club).stock;
    auto item = std::ranges::find(stock, key, &ClubBossItem::key);
    auto members = MembersOf(club);
    auto member = std::ranges::find(members, uid, [](auto* one) { return one->id; });
    // Also refuses an emptied entry, as any positive count is greater than its 0.
    if (item == stock.end() || count > item->count) {  // another leader has given it away
      constexpr int32_t somebodyWasFaster = -51801;
      return {.feedback = somebodyWasFaster};
    }
    if (member == members.end()) return {.feedback = HasGone};
    // A negative count passes the comparison above, and HandOut would then add to the stock
    // instead of taking from it.
    if (count < 1) return {.feedback = NotNow};
    auto row = ItemTemplateVODataCenter::GetTemplateVO(item->itemId, true);
    if (row->isDistribution != 1) return {.feedback = NotNow};
    HandOut(club, Me(), **member, {{.key = key, .itemId = item->itemId, .count = count}});
    return {.key = key};
  });
}

ON(ClubbossCGMessage::CG_Show_Club_Boss_Rank) {
  GC_Show_Club_Boss_Rank_Msg told;
  for (auto& club : Shared<Clubs>()->all) {
    auto members = MembersOf(club);
    // The first member is read below as the leader, so a club without members can't be listed.
    if (members.empty()) continue;
    auto& boss = BossOf(club);
    told.clubBossRankList.push_back({.id = club.id,
                                     .clubName = club.name,
                                     .clubFlag = club.flag,
                                     .lv = static_cast<int16_t>(club.lv),
                                     .leadName = Role(*members[0]).name,
                                     .bossLv = boss.floor,
                                     .hurt = static_cast<int32_t>(std::min<int64_t>(Total(boss), INT32_MAX)),
                                     .leadVip = SeenVip(Role(*members[0])),
                                     .memberNum = static_cast<int32_t>(members.size())});
    Adorn(told.clubBossRankList.back(), members[0]->id);
  }
  // The floor decides first, and damage only between clubs on the same floor.
  RankBy(
      told.clubBossRankList, [](auto& one) { return std::pair(one.bossLv, one.hurt); }, &ClubBossRankInfoBean::rank);
  // Runs after RankBy, which fills in the rank that is copied here.
  for (auto& one : told.clubBossRankList)
    if (one.id == Role(Me()).clubId) {
      told.myClubName = one.clubName;
      told.clubFlag = one.clubFlag;
      told.myClubRank = one.rank;
    }
  Reply(told);
}
