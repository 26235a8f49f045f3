/*
 * Turns player data into ranked lists, answers requests about them and gives rewards for tasks
 * that open to everybody once one player has reached the goal. PlaceOf scores a player, RankingOf
 * sorts those with a score, and the InfoOf functions turn places into the records of the message
 * being sent. The rings and the contest bring their own order and bypass RankingOf. The finishers
 * in RankTasks are shared, while ClaimedRankTasks holds what one player has taken. Finishers must
 * be recorded before tasks and dots are shown, since both read the stored lists.
 */
#include "servers/social/rankings.h"

#include "player/rankings.h"
#include "player/role_records.h"
#include "servers/club/clubs.h"
#include "servers/gear/gains.h"
#include "servers/guidance/red_points.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/player/vip.h"
#include "servers/pvp/arena.h"
#include "servers/pvp/contest.h"
#include "servers/pvp/opponents.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/ornaments.h"

// The rankings. Each is calculated when a player asks for it.

using namespace Rankings;

namespace {
struct RankScores {
  // Keyed by the lowest league of a type, because PlaceOf looks scores up that way.
  std::map<int32_t, int64_t> byType;
};
// FinishTasks appends to these lists and nothing removes entries, so a goal once reached stays
// reached even if the player's score falls later.
struct RankTasks {
  struct Finish {
    int64_t roleKey = 0, time = 0;
  };
  std::map<int32_t, std::vector<Finish>> finished;  // by task; the first player comes first
};
struct ClaimedRankTasks {
  std::set<int32_t> ids;
};
struct Place {
  Player* player;
  int64_t score;
  int32_t heroId = 0, heroLv = 0;  // for rankings of heroes
  int32_t orange = 0, purple = 0;  // for rankings of equipment
};

bool IsBetween(ERankingType type, ERankingType from, ERankingType to) { return type >= from && type <= to; }
// The arena's leagues share their lists, which are stored under the lowest league.
ERankingType LowestLeague(ERankingType type) {
  // The types in this range come in groups of three, so the remainder is the distance to the
  // group's first type. The fifth type has offset 4, and 4 % 3 = 1 leads back to offset 3.
  constexpr int leagues = 3;
  if (!IsBetween(type, PveStarsLowRanking, OrnamentAdvanceRanking)) return type;
  return static_cast<ERankingType>(type - (type - PveStarsLowRanking) % leagues);
}
// Scores the equipment of all heroes by its quality and its improvements.
void ScoreGear(Place& place, bool isOrnament) {
  enum { Equipment = 1, Ornament };
  enum { Purple = 3, Orange = 6 };
  for (auto& hero : place.player->Get<OwnedHeroes>().heroes)
    for (auto& piece : GearOf(*place.player, hero.key)) {
      if (piece.type != (isOrnament ? Ornament : Equipment)) continue;
      int grade = isOrnament ? OrnamentsTemplateVODataCenter::GetTemplateVO(piece.templateId, true)->grade
                             : EquipTemplateVODataCenter::GetTemplateVO(piece.templateId, true)->grade;
      // A grade is worth ten levels: a piece of grade 6 at level 3 adds 63 points, one of grade 5
      // at level 12 adds 62.
      place.score += 10 * grade + piece.lv;
      place.orange += grade == Orange;
      place.purple += grade == Purple;
    }
}
// Calculates a score from what the player has, then lets a stored score replace it. A type without
// a branch here stays at 0 unless a score was stored, and RankingOf leaves such places out.
Place PlaceOf(Player& player, ERankingType type) {
  AskingAs as(player);
  auto& owned = player.Get<OwnedHeroes>();
  Place place{&player, 0};
  if (IsBetween(type, FightPowerLowRanking, FightPowerAdvanceRanking) || type == PowerRanking)
    place.score = FightPowerOf(player);
  else if (IsBetween(type, HeroFightLowRanking, HeroFightAdvanceRanking)) {
    // The loop works on copies, so whatever FollowTables changes in a hero stays out of the stored
    // one. The strict comparison keeps the earlier of two equally strong heroes.
    for (auto hero : owned.heroes)
      if (FollowTables(hero); hero.fightPower > place.score) place = {&player, hero.fightPower, hero.heroId, hero.lv};
  } else if (IsBetween(type, HeroCampRanking_1, HeroCampRanking_3)) {
    // HeroCampRanking_2 selects campType 2, and so on. Two heroes of that camp at levels 10 and 20
    // give 5 * 10 + 5 * 20 = 150 points. Heroes without a row are skipped.
    for (auto& hero : owned.heroes)
      if (auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId); row && row->campType == type - HeroCampRanking_1 + 1)
        place.score += 5 * hero.lv;
  } else if (type == LevelRanking)
    place.score = player.Get<RoleInfoBean>().lv;
  else if (IsBetween(type, EquipLowRanking, OrnamentAdvanceRanking))
    ScoreGear(place, type >= OrnamentLowRanking);
  // A stored score wins even when it is lower than the calculated one. The three leagues of a list
  // all find the same number here.
  auto& scores = player.Get<RankScores>().byType;
  if (auto told = scores.find(LowestLeague(type)); told != scores.end()) place.score = told->second;
  return place;
}
std::vector<Place> RankingOf(ERankingType type) {
  std::vector<Place> places;
  for (auto& [id, player] : Players())
    if (auto place = PlaceOf(player, type); place.score > 0) places.push_back(place);
  // The sort is stable, so players with equal scores stay in the order in which Players() lists
  // them.
  std::stable_sort(places.begin(), places.end(), [](auto& a, auto& b) { return a.score > b.score; });
  return places;
}

template <class Info>
Info InfoOf(const Place& place, ERankingType type, int rank);
template <>
RankInfo InfoOf(const Place& place, ERankingType type, int rank) {
  auto& role = place.player->Get<RoleInfoBean>();
  return {.roleKey = place.player->id,
          .name = role.name,
          .image = role.image,
          .headFrameId = role.headframeId,
          .lv = role.lv,
          .vip = SeenVip(role),
          .star = static_cast<int32_t>(place.score),
          .fightPower = place.score,
          .rank = rank,
          .rankType = static_cast<int16_t>(type),
          .clubFlag = FlagOf(*place.player),
          .showBuleVipState = role.showBuleVipState,
          .showBuleVipLevel = role.showBuleVipLevel,
          .showYellowVipState = role.showYellowVipState,
          .showYellowVipLevel = role.showYellowVipLevel};
}
template <>
HeroRankInfo InfoOf(const Place& place, ERankingType type, int rank) {
  // Meant for places from the hero branch of PlaceOf, the one that fills heroId and heroLv. The
  // hero's row must exist because its star is read directly.
  return {.player = InfoOf<RankInfo>(place, type, rank),
          .heroId = place.heroId,
          .heroLv = place.heroLv,
          .traitLv = HeroTemplateVODataCenter::GetTemplateVO(place.heroId, true)->star,
          .heroFightPower = place.score};
}
template <>
EquipOrnamentsRankInfo InfoOf(const Place& place, ERankingType type, int rank) {
  return {.player = InfoOf<RankInfo>(place, type, rank),
          .score = static_cast<int32_t>(place.score),
          .orange = place.orange,
          .purple = place.purple};
}
template <>
HeroCampRankInfo InfoOf(const Place& place, ERankingType type, int rank) {
  return {.player = InfoOf<RankInfo>(place, type, rank), .type = type, .heroPoints = static_cast<int32_t>(place.score)};
}
template <>
ElisitcopyRankInfo InfoOf(const Place& place, ERankingType type, int rank) {
  return {.player = InfoOf<RankInfo>(place, type, rank), .checkpointIdNum = static_cast<int32_t>(place.score)};
}
template <>
TowerRankInfo InfoOf(const Place& place, ERankingType type, int rank) {
  return {.player = InfoOf<RankInfo>(place, type, rank), .towerId = static_cast<int32_t>(place.score)};
}
// The message decides which InfoOf is used: Info is the element type of its rankInfoList. A new
// kind of list needs a message and a matching specialization.
template <class Message>
void TellList(ERankingType type) {
  constexpr size_t most = 50;
  using Info = typename decltype(Message::rankInfoList)::value_type;
  Message told{.rankType = type};
  // The rank is the list's length before the new record, plus 1. Equal scores therefore get
  // different ranks.
  for (auto& place : RankingOf(type))
    if (told.rankInfoList.size() < most)
      told.rankInfoList.push_back(InfoOf<Info>(place, type, static_cast<int>(told.rankInfoList.size()) + 1));
  Reply(told);
}
// The old arena and the contest also appear as rankings, including computer players.
RankInfo InfoOf(int64_t key, ERankingType type, int rank, std::optional<int64_t> points = {}) {
  // Keys that aren't in Players() get a record from the duelist's own data, without head frame,
  // club flag or VIP. If no points are passed, the duelist's power serves as the score.
  auto one = DuelistOf(key);
  int64_t score = points.value_or(one.Power());
  if (auto player = Players().find(key); player != Players().end()) return InfoOf<RankInfo>({&player->second, score}, type, rank);
  return {.roleKey = key,
          .name = one.name,
          .image = one.image,
          .lv = one.lv,
          .star = static_cast<int32_t>(score),
          .fightPower = score,
          .rank = rank,
          .rankType = static_cast<int16_t>(type)};
}
// Position in RingOrder is the rank. Nothing is sorted by power here, so a weaker player can stand
// above a stronger one.
void TellRing(ERankingType ring) {
  constexpr size_t most = 50;
  GC_Show_Rank_Msg told{.rankType = ring};
  for (int64_t key : RingOrder(ring) | std::views::take(most))
    told.rankInfoList.push_back(InfoOf(key, ring, static_cast<int>(told.rankInfoList.size()) + 1));
  Reply(told);
}
void TellContest() {
  constexpr size_t most = 50;
  GC_Show_Rank_Msg told{.rankType = CompetitionRanking};
  for (auto [key, points] : ContestRanking() | std::views::take(most))
    told.rankInfoList.push_back(InfoOf(key, CompetitionRanking, static_cast<int>(told.rankInfoList.size()) + 1, points));
  Reply(told);
}

// Records the players who have reached the goals of a ranking's tasks.
void FinishTasks(RankTasks& tasks, ERankingType type) {
  // The ranking is calculated once for all tasks of the type. Players who reach a goal in the same
  // check are appended with the highest score first: with a minScore of 100 and scores of 120, 100
  // and 90, the first two are added in that order. Players already listed are skipped and keep
  // their first time.
  auto places = RankingOf(type);
  for (auto* task : RankTaskRewardsTemplateVODataCenter::Rows()) {
    if (task->type != type) continue;
    auto& finished = tasks.finished[task->ID];
    for (auto& place : places)
      if (place.score >= task->minScore && std::ranges::count(finished, place.player->id, &RankTasks::Finish::roleKey) == 0)
        finished.push_back({place.player->id, Now()});
  }
}
// Shows up to five finishers of a task, the earliest first. Claimed or Claimable depends on the
// player who asks, not on the finisher named in the record.
void TellTasks(RankTasks& tasks, const ClaimedRankTasks& claimed, ERankingType type) {
  constexpr size_t most = 5;
  GC_Rank_Task_Show_Msg told{.rankType = type};
  bool hasTasks = false;
  for (auto* task : RankTaskRewardsTemplateVODataCenter::Rows()) {
    if (task->type != type) continue;
    // Set before the finishers are looked at, so a ranking whose goals nobody has reached still
    // gets an answer, with an empty list. A ranking without tasks gets none.
    hasTasks = true;
    auto& finished = tasks.finished[task->ID];
    for (size_t i = 0; i < std::min(most, finished.size()); ++i) {
      auto& role = Players().at(static_cast<int32_t>(finished[i].roleKey)).Get<RoleInfoBean>();
      told.rankInfoList.push_back({finished[i].time,
                                   claimed.ids.contains(task->ID) ? RankTaskInfo::Claimed : RankTaskInfo::Claimable, task->ID,
                                   finished[i].roleKey, role.name, role.image, role.headframeId, role.lv, SeenVip(role)});
    }
  }
  if (hasTasks) Reply(told);
}
// Updates the red dots for rewards, on the city's button and in the list of rankings.
void ShowDots(RankTasks& tasks, const ClaimedRankTasks& claimed) {
  enum { Any = 37 };
  static constexpr std::pair<ERankingType, int> dots[] = {
      {HeroCampRanking_1, 38}, {HeroCampRanking_2, 39}, {HeroCampRanking_3, 40}, {EliteCopyRanking, 41}, {ClimbTowerRanking, 42}};
  bool isAny = false;
  for (auto [type, dot] : dots) {
    // Lit while some task of this ranking has a finisher and an unclaimed reward. The player
    // needn't be the finisher himself.
    bool isLit = false;
    for (auto* task : RankTaskRewardsTemplateVODataCenter::Rows())
      isLit |= task->type == type && !tasks.finished[task->ID].empty() && !claimed.ids.contains(task->ID);
    SetRedPoint(dot, isLit);
    isAny |= isLit && type != EliteCopyRanking;  // this ranking is reached through the elite dungeon instead
  }
  SetRedPoint(Any, isAny);
}
void LookForFinishers(RankTasks& tasks, const ClaimedRankTasks& claimed) {
  // The set merges tasks of the same ranking, so its places are calculated once however many tasks
  // it has.
  std::set<ERankingType> types;
  for (auto* task : RankTaskRewardsTemplateVODataCenter::Rows()) types.insert(task->type);
  for (auto type : types) FinishTasks(tasks, type);
  ShowDots(tasks, claimed);
}
}  // namespace

AT_LOGIN(Shared<RankTasks> tasks, ClaimedRankTasks& claimed) { LookForFinishers(*tasks, claimed); }
CHANGED(const OwnedHeroes&, Shared<RankTasks> tasks, ClaimedRankTasks& claimed) { LookForFinishers(*tasks, claimed); }
// Finishers are recorded for everybody, but the dots are worked out from the claims of the one
// player passed in.
CHANGED(const RankScores&, Shared<RankTasks> tasks, ClaimedRankTasks& claimed) { LookForFinishers(*tasks, claimed); }

std::vector<RankInfo> RankListOf(ERankingType type) {
  std::vector<RankInfo> list;
  for (auto& place : RankingOf(type)) list.push_back(InfoOf<RankInfo>(place, type, static_cast<int>(list.size()) + 1));
  return list;
}
// Replaces the former score, even by a lower one. For types with leagues pass the lowest league,
// since PlaceOf doesn't look under the others.
void SetRankScore(Player& player, ERankingType type, int64_t score) { player.Get<RankScores>().byType[type] = score; }

ON(RankCGMessage::CG_Show_Rank, Shared<RankTasks> tasks, ClaimedRankTasks& claimed, ERankingType type) {
  constexpr auto match = static_cast<ERankingType>(1);  // the number under which an older list knows the arena
  if (IsBetween(type, HeroFightLowRanking, HeroFightAdvanceRanking))
    TellList<GC_HeroShow_Rank_Msg>(type);
  else if (IsBetween(type, EquipLowRanking, OrnamentAdvanceRanking))
    TellList<GC_EquipOrnamentsShow_Rank_Msg>(type);
  else if (IsBetween(type, HeroCampRanking_1, HeroCampRanking_3))
    TellList<GC_HeroCampShow_Rank_Msg>(type);
  else if (type == EliteCopyRanking)
    TellList<GC_ElisitcopyShow_Rank_Msg>(type);
  else if (type == ClimbTowerRanking)
    TellList<GC_TowerShow_Rank_Msg>(type);
  else if (type == ArenaNewRanking)
    TellSeasonRanking();
  else if (IsBetween(type, PvpLowRanking, PvpAdvanceRanking))
    TellRing(type);
  else if (type == match)
    TellRing(PvpLowRanking);
  else if (type == CompetitionRanking)
    TellContest();
  else
    TellList<GC_Show_Rank_Msg>(type);
  // This must come before the next two calls. A goal that was reached just now would otherwise be
  // missing from the task list and the dots.
  FinishTasks(*tasks, type);
  TellTasks(*tasks, claimed, type);
  ShowDots(*tasks, claimed);
}
// A rank of 0 tells that the player has no place. Rings send the rank alone, the contest adds the
// points and other rankings the score. The whole order is searched, so the rank can lie beyond the
// 50 places that a list shows.
ON(RankCGMessage::CG_Self_Rank, Player& me, ERankingType type) {
  if (IsBetween(type, PvpLowRanking, PvpAdvanceRanking)) {
    auto& ring = RingOrder(type);
    auto at = std::ranges::find(ring, me.id);
    int32_t rank = at == ring.end() ? 0 : static_cast<int32_t>(at - ring.begin()) + 1;
    return Reply(GC_Self_Rank_Msg{.rankType = type, .rank = rank});
  }
  if (type == CompetitionRanking) {
    auto ranking = ContestRanking();
    auto at = std::ranges::find(ranking, me.id, &std::pair<int64_t, int64_t>::first);
    GC_Self_Rank_Msg mine{.rankType = type};
    if (at != ranking.end()) {
      mine.rank = static_cast<int32_t>(at - ranking.begin()) + 1;
      mine.rankValue = at->second;
    }
    return Reply(mine);
  }
  auto places = RankingOf(type);
  // Compares addresses, since Place::player points at the players stored in Players(). It relies
  // on me being one of those objects.
  auto own = std::find_if(places.begin(), places.end(), [&](auto& place) { return place.player == &me; });
  bool isRanked = own != places.end();
  Reply(GC_Self_Rank_Msg{.rankType = type,
                         .rank = isRanked ? static_cast<int32_t>(own - places.begin()) + 1 : 0,
                         .rankValue = isRanked ? own->score : 0});
}
// Sends the leader of each ranking named here. An empty ranking is left out of the camp list or
// leaves its field at the default.
ON(RankCGMessage::CG_Rank_Info_Show) {
  GC_Rank_Info_Show_Msg told;
  for (auto type : {HeroCampRanking_1, HeroCampRanking_2, HeroCampRanking_3})
    if (auto places = RankingOf(type); !places.empty())
      told.heroCampRankInfo.push_back(InfoOf<HeroCampRankInfo>(places[0], type, 1));
  if (auto places = RankingOf(EliteCopyRanking); !places.empty())
    told.elisitcopyRankInfo = InfoOf<ElisitcopyRankInfo>(places[0], EliteCopyRanking, 1);
  if (auto places = RankingOf(ClimbTowerRanking); !places.empty())
    told.towerRankInfo = InfoOf<TowerRankInfo>(places[0], ClimbTowerRanking, 1);
  Reply(told);
}
ON(RankCGMessage::CG_Rank_Task_Receive, Shared<RankTasks> tasks, ClaimedRankTasks& claimed, int32_t taskId, ERankingType) {
  auto task = RankTaskRewardsTemplateVODataCenter::GetTemplateVO(taskId);
  // The order of the checks matters. An unknown id stops before finished gets an entry for it, and
  // a task without finishers stops before a claim is written. The insert comes last and fails for
  // a reward taken earlier, so checking and marking are one step.
  if (!task || tasks->finished[taskId].empty() || !claimed.ids.insert(taskId).second) throw BadData("that reward can't be taken");
  GiveAndShow(task->rewards);
  ShowDots(*tasks, claimed);
}
