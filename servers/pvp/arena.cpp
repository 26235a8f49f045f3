/*
 * Keeps the rankings of three leagues, numbered 12 to 14, and answers the players' requests about
 * them. ArenaRings is shared by everybody and holds the order of role keys, while ArenaPlayer
 * holds what belongs to one player. RankOf is the way in: it puts a newcomer into the lowest
 * league and appends him to its ranking, so it has to run before his league is used to look up
 * places. A won challenge goes through GivePrize and TakePlace, which swaps two entries; a lost
 * one starts a rest. Daily rewards and the residents' worships are settled in EVERY_DAY.
 */
#include "staticdata/world/arena.h"
#include "hero/hero_data_center.h"
#include "hero/opponents/arena_records.h"
#include "player/role_records.h"
#include "pvp/arena/arena_data_center.h"
#include "servers/club/clubs.h"
#include "servers/commerce/arena_race.h"
#include "servers/gear/pets.h"
#include "servers/guidance/tasks.h"
#include "servers/hero/heroes.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/arena.h"
#include "servers/pvp/cards.h"
#include "servers/pvp/favourites.h"
#include "servers/pvp/opponents.h"
#include "servers/realm.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/robots.h"

COMES_UNASKED(GC_Arena_History_Msg, GC_Update_ArenaLoseCdTime_Msg);

// The old arena. It has three leagues, each with a ranking. A player who beats a better one takes his rank. Computer players fill
// the rankings.

namespace {
constexpr int lowest = 12, highest = 14;

struct ArenaRings {
  std::map<int32_t, std::vector<int64_t>> places;  // role keys, best first
  int64_t paid = 0;                                // the last day for which rewards were paid
  // Counted by role key, not by rank, so the worships stay with a player who changes his rank or
  // league.
  std::map<int64_t, int32_t> worshipped;           // number of worships
  std::vector<int64_t>& Of(int32_t ring);
};
struct ArenaPlayer {
  int32_t ring = 0;  // 0: the player hasn't entered the arena yet
  // The best rank reached by a victory in the present league, 0 if there is none yet. Diamonds are
  // given only for improving it.
  int32_t bestRank = 0;
  int64_t restsUntil = 0;
  std::set<int32_t> worshipped;  // ranks that he has worshipped today
  bool isNew = false, hasDeclined = false;
  bool wasChallenged = false;  // today
};

std::vector<int64_t>& ArenaRings::Of(int32_t ring) {
  // An empty ranking is filled with computer players at its first use, in the order of their
  // table. Pass only 12 to 14: another number would get a ranking of its own from the middle
  // table.
  auto& all = places[ring];
  if (!all.empty()) return all;
  auto fill = [&](auto rows) {
    for (auto* row : rows) all.push_back(RingRobot(ring, row->robot.ID));
  };
  if (ring == lowest)
    fill(ArenaRobotTemplateLVODataCenter::Rows());
  else if (ring == highest)
    fill(ArenaRobotTemplateHVODataCenter::Rows());
  else
    fill(ArenaRobotTemplateMVODataCenter::Rows());
  return all;
}

ArenaInfo InfoOf(int64_t key, int32_t rank) {
  auto duelist = DuelistOf(key);
  ArenaInfo info{.roleKey = key,
                 .name = duelist.name,
                 .image = duelist.image,
                 .lv = duelist.lv,
                 .fightPower = duelist.Power(),
                 .rank = rank,
                 .worshipNum = Shared<ArenaRings>()->worshipped[key]};
  if (key < firstRobot) {
    auto& player = Players().at(key);
    info.godBeast = PetOf(player);
    if (auto* club = ClubOf(player)) info.clubName = club->name;
  }
  Adorn(info, key);
  info.arenaHeroList = HeroesOf(duelist);
  return info;
}

// The player's rank in his league. New players get the last rank.
int32_t RankOf(ArenaRings& rings, ArenaPlayer& player, int64_t key) {
  // Merely asking for the rank enters a newcomer. Code that must not do so has to check for ring 0
  // first, as PayRanks and StandingInArena do.
  if (player.ring == 0) {
    player.ring = lowest;
    player.isNew = true;
  }
  auto& places = rings.Of(player.ring);
  auto at = std::ranges::find(places, key);
  if (at == places.end()) {
    places.push_back(key);
    at = std::prev(places.end());
  }
  return static_cast<int32_t>(at - places.begin()) + 1;
}
void Tell(ArenaRings& rings, ArenaPlayer& player) {
  using namespace ArenaDataCenter;
  constexpr int32_t ahead = 5, behind = 3;
  int32_t rank = RankOf(rings, player, Me().id);
  auto& places = rings.Of(player.ring);
  GC_Show_Arena_Msg told{.clubFlag = FlagOf(Me()),
                         .rank = rank,
                         .isOpenArena = 1,
                         .arenaLv = player.ring,
                         .isNewEnter = player.isNew,
                         .loseCdTime = std::max<int64_t>(player.restsUntil - Now(), 0),
                         .myWorshipNum = rings.worshipped[Me().id],
                         .isWorship = {player.worshipped.begin(), player.worshipped.end()}};
  if (player.ring < highest && rank <= bestRanks) told.applyStatus = player.hasDeclined ? Declined : CanApply;
  std::set<int32_t> shown;
  for (int32_t best = 1; best <= bestRanks; ++best) shown.insert(best);
  // At rank 120 the step is 10, so the five rivals ahead come from 1 to 10, 11 to 20 and so on up
  // to 50 places further up. Below rank 24 the step is 1, which leaves no choice.
  int32_t step = std::max(rank / 12, 1);  // further down the possible rivals are further apart
  // Random, so that another request brings other rivals.
  for (int32_t i = 1; i <= ahead; ++i) shown.insert(rank - Roll((i - 1) * step + 1, i * step));
  for (int32_t i = 1; i <= behind; ++i) shown.insert(rank + i);
  // The set has already removed duplicates and sorted the places. What remains to be dropped are
  // places beyond either end of the ranking and the player's own.
  for (int32_t place : shown)
    if (place >= 1 && place <= std::ssize(places) && place != rank)
      told.arenaInfoList.push_back(InfoOf(places[static_cast<size_t>(place - 1)], place));
  Reply(told);
}

// The rewards of a fight, for victories and defeats.
RewardsList GivePrize(const ArenaPlayer& player, bool isWon) {
  CountDeed(Deed::FightInArena);
  auto row = ArenaTemplateVODataCenter::First([&](auto& one) { return one.arenaLv == player.ring; });
  constexpr EItemType honors[] = {ItemKinds::Honor, ItemKinds::MiddleHonor, ItemKinds::AdvanceHonor};
  EItemType honor = honors[player.ring - lowest];
  RewardsList given;
  for (auto& reward : {RewardSlot{honor, honor, isWon ? row->win : row->lose},
                       RewardSlot{ItemKinds::Silver, ItemKinds::Silver, isWon ? 3000 : 1000},
                       RewardSlot{ItemKinds::PlayerExp, ItemKinds::PlayerExp, isWon ? 20 : 10}}) {
    // The reward is handed out here. The returned list only reports it, so callers must not give
    // it again.
    Give(reward);
    given.rewardDataList.push_back({.rewardKind = reward.kind, .rewardId = reward.id, .rewardCount = reward.count});
  }
  return given;
}
// Begin turns a refusal into an error for the first fight, whereas a sweep uses the result to stop
// quietly.
bool PayForFight() { return Pay({ItemKinds::Energy, 0, StaticDataCenter::GetConstVO()->role.energyConsumption}); }
void Begin() {
  if (!PayForFight()) throw std::runtime_error("there isn't enough energy");
}
bool Rests(const ArenaPlayer& player) { return player.restsUntil > Now(); }  // after a defeat the player has to wait
// Writes a mail to a player who has lost his rank. He can watch the duel.
void TellBeaten(int64_t key, int32_t rank, const GC_PVP_Battle_Msg& duel) {
  auto* beaten = AccountOf(key);
  if (!beaten) return;
  // The given rank is the winner's old one, which the beaten player now holds. The duel is kept
  // among his own, seen from his side.
  SendMail(*beaten, {.title = "Mail_Beaten_Title",
                     .content = "Mail_Beaten",
                     .contentParamList = {Me().Get<RoleInfoBean>().name, std::to_string(rank)},
                     .battleinfoid = beaten->Get<FoughtDuels>().Keep(FromOtherSide(duel))});
}
// Gives the better rank to the winner.
void TakePlace(ArenaRings& rings, ArenaPlayer& player, int64_t rival, const GC_PVP_Battle_Msg& duel) {
  // Called while the ranking is still unchanged. CG_Arena_Apply keeps to this order too.
  SettleArenaRace();
  int32_t rank = RankOf(rings, player, Me().id);
  auto& places = rings.Of(player.ring);
  auto at = std::ranges::find(places, rival);
  auto other = static_cast<int32_t>(at - places.begin()) + 1;
  // Beating someone further down, or someone who isn't in this league, changes nothing. If rank 40
  // beats rank 25, the two swap and nobody else moves.
  if (at == places.end() || other > rank) return;
  std::swap(*at, places[static_cast<size_t>(rank - 1)]);
  TellBeaten(rival, rank, duel);
  // With a best rank of 30, reaching 25 reports 5 ranks up and pays the row that contains 25.
  // Without a best rank the climb is counted from the rank before the fight.
  if (player.bestRank != 0 && other >= player.bestRank) return;
  auto row = ArenaHistoryTemplateVODataCenter::First(
      [&](auto& one) { return one.arenaLv == player.ring && one.rankedCap <= other && other <= one.rankedBottom; });
  int32_t diamond = row ? row->rmb : 0;
  Give({ItemKinds::Diamond, 0, diamond});
  Reply(
      GC_Arena_History_Msg{.rank = other, .upRank = (player.bestRank > 0 ? player.bestRank : rank) - other, .diamond = diamond});
  player.bestRank = other;
}
// Once a day a beaten resident challenges the player. The duel doesn't change the ranks, and both players can watch it.
void Challenge(ArenaPlayer& player, FoughtDuels& duels, int64_t rival) {
  if (player.wasChallenged || AccountOf(rival)) return;
  player.wasChallenged = true;
  auto other = DuelistOf(rival);
  // The resident is the attacker here. The record is turned round, so that iswin tells whether the
  // player has won.
  auto record = FromOtherSide(Fight(other, Duelist::Of(Me())));
  SendMail(Me(), {.title = "Mail_Challenge_Title",
                  .content = record.iswin == 1 ? "Mail_Challenge_Won" : "Mail_Challenge_Lost",
                  .contentParamList = {other.name},
                  .battleinfoid = duels.Keep(record)});
}
// Pays the daily rewards for the ranks.
void PayRanks(ArenaRings& rings, int64_t when) {
  for (auto& [id, one] : Players()) {
    auto& player = one.Get<ArenaPlayer>();
    // Without this check RankOf would enter everybody into the lowest league.
    if (player.ring == 0) continue;
    // The rank is the present one, even when several days are paid at once. Only the date of the
    // mail differs.
    int32_t rank = RankOf(rings, player, id);
    if (auto row = ArenaRewardTemplateVO::OfRank(rank, player.ring))
      SendPay(one, {.title = "Mail_Arena_Title",
                    .content = "Mail_Arena",
                    .contentParamList = {std::to_string(rank)},
                    .createtime = when,
                    .rewardDataList = Rewards(row->rewards)});
  }
}
// Once a day each resident worships a player who stands far above him.
void WorshipTheBest(ArenaRings& rings) {
  constexpr size_t farBelow = 20;
  for (int32_t ring = lowest; ring <= highest; ++ring) {
    auto& places = rings.Of(ring);
    // Places from the 21st on are visited, and accounts are left out because players worship by
    // themselves.
    for (int64_t key : places | std::views::drop(farBelow))
      if (!AccountOf(key)) ++rings.worshipped[places[FavouriteOf(key, ArenaDataCenter::bestRanks)]];
  }
}
}  // namespace

std::vector<int64_t>& RingOrder(int ring) { return Shared<ArenaRings>()->Of(ring); }

EVERY_DAY(ArenaPlayer& player, Shared<ArenaRings> rings) {
  player.worshipped.clear();
  player.wasChallenged = false;
  auto& realm = Realm::Running();
  // The paid day is shared, so this settles the days for all players at once, while the two resets
  // above concern only this player.
  for (int64_t day : realm.NewDays(rings->paid)) {
    PayRanks(*rings, realm.BeginOf(day));
    WorshipTheBest(*rings);
  }
}

ON(ArenaCGMessage::CG_Show_Arena, ArenaPlayer& player, Shared<ArenaRings> rings) { Tell(*rings, player); }
ON(ArenaCGMessage::CG_Show_RoleHero, int64_t key) { Reply(GC_Show_RoleHero_Msg{.arenaInfo = InfoOf(key, 0)}); }

ON(ArenaCGMessage::CG_Challenge_Arena, ArenaPlayer& player, Shared<ArenaRings> rings, FoughtDuels& duels, int64_t rival) {
  constexpr int64_t rest = 60'000;
  if (rival == Me().id) throw std::invalid_argument("nobody fights himself");
  // Checked before Begin, so that a resting player spends no energy.
  if (Rests(player)) return Reply(GC_PVP_Battle_Msg{.feedback = TooLate});
  Begin();
  auto record = Fight(Duelist::Of(Me()), DuelistOf(rival));
  bool isWon = record.iswin == 1;
  auto prizes = GivePrize(player, isWon).rewardDataList;
  if (isWon)
    TakePlace(*rings, player, rival, record);
  else {
    player.restsUntil = Now() + rest;
    Reply(GC_Update_ArenaLoseCdTime_Msg{.loseCdTime = rest});
  }
  constexpr int32_t won = 1;
  ShowDuel(record, won, prizes);
  if (isWon) Challenge(player, duels, rival);
}
// Fights up to five times, as long as there is enough energy.
ON(ArenaCGMessage::CG_Challenge_Arena_Sweep, ArenaPlayer& player, int64_t rival) {
  // The result packs both counts into one number: three victories and two defeats give 3 * 100 + 2
  // = 302.
  constexpr int fights = 5, part = 100, told = 3;
  if (rival == Me().id) throw std::invalid_argument("nobody fights himself");
  if (Rests(player)) return Reply(GC_Grab_Result_Msg{.feedback = TooLate});
  Begin();
  // Both sides are set up once for all fights. A sweep brings prizes, but it neither changes ranks
  // nor makes the player rest after a defeat.
  auto mine = Duelist::Of(Me()), other = DuelistOf(rival);
  GC_Grab_Result_Msg result{.status = told};
  // Begin has paid for the first fight, so payment is asked only from the second on.
  for (int i = 0; i < fights && (i == 0 || PayForFight()); ++i) {
    bool isWon = Fight(mine, other).iswin == 1;
    result.result += isWon ? part : 1;
    result.rewardsList.push_back(GivePrize(player, isWon));
    if (isWon) result.rewardsList.back().cardId = TurnCard();
  }
  Reply(result);
}
ON(ArenaCGMessage::CG_Arena_Worship, ArenaPlayer& player, Shared<ArenaRings> rings, int32_t rank) {
  using ArenaDataCenter::bestRanks;
  int32_t gold = 0;
  // Called for its side effect: it sets the league of a newcomer, which the next line needs.
  RankOf(*rings, player, Me().id);
  auto& places = rings->Of(player.ring);
  for (int32_t one = 1; one <= bestRanks && one <= std::ssize(places); ++one) {
    // Rank 0 means all of the best ranks. The insert comes last, so that only chosen ranks are
    // marked, and it fails for those already worshipped today, which then bring no gold.
    if ((rank != 0 && one != rank) || !player.worshipped.insert(one).second) continue;
    gold += StaticDataCenter::GetConstVO()->world.worshipReward;
    ++rings->worshipped[places[static_cast<size_t>(one - 1)]];
  }
  Give({ItemKinds::Silver, 0, gold});
  Reply(GC_Arena_Worship_Msg{.gold = gold});
}

// Moving up to the next league.
ON(ArenaCGMessage::CG_Arena_Apply, ArenaPlayer& player, RoleWarBean& war, Shared<ArenaRings> rings) {
  int32_t rank = RankOf(*rings, player, Me().id);
  if (player.ring >= highest) throw std::runtime_error("there is no higher arena");
  if (rank > ArenaDataCenter::bestRanks)  // another player may have taken his rank since he was asked
    return Reply(GC_Arena_Apply_Msg{.feedback = TooLate});
  SettleArenaRace();
  // The player isn't added to the next ranking here. The next call of RankOf finds him missing
  // there and gives him the last rank.
  std::erase(rings->Of(player.ring), static_cast<int64_t>(Me().id));
  ++player.ring;
  war.rankLv = player.ring - lowest + 1;
  // Starts afresh, so that climbing in the new league earns diamonds again.
  player.bestRank = 0;
  player.isNew = true;
  player.hasDeclined = false;
  Reply(GC_Arena_Apply_Msg{});
}
ON(ArenaCGMessage::CG_Arena_Enter_New, ArenaPlayer& player) {
  player.isNew = false;
  Reply(GC_Arena_Enter_New_Msg{});
}
ON(ArenaCGMessage::CG_Arena_Not_Apply, ArenaPlayer& player) {
  // Changes only the status shown by Tell. The player can still apply, and moving up clears it.
  player.hasDeclined = true;
  Reply(GC_Arena_Not_Apply_Msg{});
}

ArenaStanding StandingInArena() {
  auto& player = Me().Get<ArenaPlayer>();
  if (player.ring == 0) return {};
  Shared<ArenaRings> rings;
  return {player.ring, RankOf(*rings, player, Me().id)};
}
