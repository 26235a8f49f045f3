/*
 * Runs a weekly contest from one shared record, in which the rolled scores of residents and the
 * battle scores of players rank together. The handlers that read that record call Begin first,
 * which settles a past week and lets residents fight the levels that are open by now. Starting a
 * wave notes the wave and the week in the player's own record. When a battle ends, EndWar compares
 * it with that note, keeps the better score and sends the new standing.
 */
#include "pvp/highest/war_highest.h"

#include "player/role_records.h"
#include "servers/club/clubs.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/pve/campaign.h"
#include "servers/realm.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"

// EndWar sends both when a battle ends. Send drops and logs a message that neither answers the
// present request nor is promised.
COMES_UNASKED(GC_WarHighest_Update_Msg, GC_WarHighest_Wave_Update_Msg);

// The summit war. Each day of the week opens another level, and each won wave the next one. Residents fight a level as soon as it
// opens.

namespace {
constexpr int32_t levels = 7, wavesOfLevel = 3, firstWave = 5170000;
// Level 2, index 3 gives 5170023. Dividing the offset 23 by 10 gives the level back, and the
// remainder is the index, so an index must stay below 10.
constexpr int32_t WaveId(int32_t level, int32_t index) { return firstWave + level * 10 + index; }
// Tells a player who still looks at last week's levels, or fights in one, that a new week has begun.
constexpr int32_t newWeek = -13601;

struct HighestWeek {
  int64_t week = 0;
  int32_t fought = 0;                                    // the number of levels that residents have fought
  std::map<int32_t, std::map<int64_t, int32_t>> scores;  // by wave, then by player
};
struct HighestPlayer {
  int32_t fighting = 0;                              // the wave that he is fighting
  // Lets EndWar recognize a fight that began before the shared record moved on to another week.
  int64_t week = 0;                                  // the week to which that fight belongs
  std::map<int32_t, std::vector<HeroXYInfo>> posts;  // by level
};
int64_t Week() { return Realm::Running().Week(); }
int Weekday() { return Realm::Running().Weekday(); }

int32_t ScoreOf(const HighestWeek& week, int64_t player, int32_t level = 0) {  // level 0: of all levels
  int32_t sum = 0;
  for (auto& [wave, scores] : week.scores)
    if (auto own = scores.find(player); own != scores.end() && (level == 0 || (wave - firstWave) / 10 == level))
      sum += own->second;
  return sum;
}
// Players without a score are left out. The sort is stable and Players() is ordered by id, so of
// two equal scores the lower id ranks first.
std::vector<std::pair<int32_t, int64_t>> Ranking(const HighestWeek& week) {  // score and player, best first
  std::vector<std::pair<int32_t, int64_t>> ranks;
  for (auto& [id, player] : Players())
    if (int32_t score = ScoreOf(week, id)) ranks.emplace_back(score, id);
  std::ranges::stable_sort(ranks, std::greater<>(), &std::pair<int32_t, int64_t>::first);
  return ranks;
}
// Counts from 1; 0 means that the player has no score yet.
int32_t RankOf(const HighestWeek& week, int64_t player) {
  auto ranks = Ranking(week);
  auto own = std::ranges::find(ranks, player, &std::pair<int32_t, int64_t>::second);
  return own == ranks.end() ? 0 : static_cast<int32_t>(own - ranks.begin()) + 1;
}
void PayRanks(const HighestWeek& week) {
  int32_t rank = 0;
  for (auto& [score, id] : Ranking(week)) {
    auto& player = Players().at(id);
    // Here rank still counts from 0: the third player has 2 and gets the first row whose rankDown
    // is at least 3. The mail then names place 3.
    auto prize = WarhighestRewardTemplateVODataCenter::First([&](auto& row) { return rank < row.rankDown; });
    ++rank;
    // Residents take up places in the ranking but get no mail, so the rank must be raised before
    // this line.
    if (!prize || LivesHere(player)) continue;
    SendMail(player, {.title = "Mail_WarHighest_Title",
                      .content = "Mail_WarHighest",
                      .contentParamList = {std::to_string(rank)},
                      .rewardDataList = Rewards(prize->rewards)});
  }
}
// Since fought is stored, each level is rolled once a week, and further calls change nothing.
// Every resident scores in all three waves, in the third from 120 to 840.
void LetOthersFight(HighestWeek& week, int32_t furthest) {
  constexpr int32_t least = 40, most = 280;
  while (week.fought < furthest) {
    ++week.fought;
    for (int32_t wave = 1; wave <= wavesOfLevel; ++wave)
      for (auto& [id, player] : Players())
        if (LivesHere(player)) week.scores[WaveId(week.fought, wave)][id] = wave * Roll(least, most);
  }
}
void Begin(HighestWeek& week) {
  if (week.week != Week()) {
    if (week.week != 0) LetOthersFight(week, levels);  // includes days on which nobody was online
    // Must come before the reset, which discards the scores. A record that was never used has
    // none, so nobody is paid.
    PayRanks(week);
    // Also sets fought back to 0. If Weekday() is 3, the next call therefore rolls levels 1 to 3
    // at once.
    week = {.week = Week()};
  }
  LetOthersFight(week, Weekday());
}

WarhighestWaveBean WaveOf(const HighestWeek& week, int32_t level, int32_t index) {
  auto& row = WaveRow(WaveId(level, index));
  WarhighestWaveBean wave{.waveId = row.waveID, .waveIndex = index, .mapId = row.mapID, .isOpen = index == 1};
  auto scoreOf = [&](int32_t id, int64_t player) {
    auto scores = week.scores.find(id);
    return scores != week.scores.end() && scores->second.contains(player) ? scores->second.at(player) : 0;
  };
  wave.score = scoreOf(row.waveID, Me().id);
  // A lost fight stores a score of 0, which doesn't open the next wave.
  if (index > 1) wave.isOpen = scoreOf(WaveId(level, index - 1), Me().id) > 0;
  if (auto scores = week.scores.find(row.waveID); scores != week.scores.end())
    for (auto& [id, score] : scores->second)
      if (score > wave.bestScore) {
        // An equal score doesn't replace the best one, so the lowest id keeps the name.
        wave.bestScore = score;
        wave.bestRoleName = Players().at(id).Get<RoleInfoBean>().name;
      }
  return wave;
}
std::vector<WarhighestWaveBean> WavesOf(const HighestWeek& week, int32_t level) {
  std::vector<WarhighestWaveBean> waves;
  for (int32_t index = 1; index <= wavesOfLevel; ++index) waves.push_back(WaveOf(week, level, index));
  return waves;
}

// The score depends on the stars, and is higher for later waves.
bool EndWar(const BattleNormalSetVO& row, int32_t stars) {
  constexpr int32_t forStar = 100, all = 3;
  auto& player = Me().Get<HighestPlayer>();
  if (row.waveID != player.fighting) return false;
  // Cleared at once, so that one start can't be scored twice.
  player.fighting = 0;
  Shared<HighestWeek> week;
  // Wave 5170023 won with 2 stars gives level 2, index 3 and a score of 600.
  int32_t level = (row.waveID - firstWave) / 10, index = row.waveID % 10, score = stars * index * forStar;
  // Begin isn't called here. If the week has ended but wasn't settled yet, both numbers still
  // agree and the score counts for the old week. After settling, the fight brings neither score
  // nor reward.
  bool counts = player.week == week->week;
  GC_War_End_Msg result{.win = stars > 0, .waveId = row.waveID, .star = all};
  if (stars > 0 && counts)
    result.RewardsList = {{.rewardDataList = {{.rewardKind = ItemKinds::WarHighestJiFen, .rewardCount = score}}}};
  Reply(result);
  if (counts) {
    auto& best = week->scores[row.waveID][Me().id];
    best = std::max(best, score);
  }
  // Sent after the score is stored, so that rank and sums include this fight.
  Reply(GC_WarHighest_Update_Msg{.rank = RankOf(*week, Me().id),
                                 .totleScore = ScoreOf(*week, Me().id),
                                 .levelId = level,
                                 .levelScore = ScoreOf(*week, Me().id, level)});
  Reply(GC_WarHighest_Wave_Update_Msg{.levelId = level, .warhighestWave = WavesOf(*week, level)});
  return true;
}
AT_START { otherFights.push_back(EndWar); }
// An exception makes Try undo the record changes of the whole request, including those of Begin.
void CheckLevel(int32_t level) {
  if (level < 1 || level > levels) throw std::invalid_argument("there is no such level");
}
void TellWeek(const HighestWeek& week) {
  GC_WarHighest_Enter_Msg told{.rank = RankOf(week, Me().id), .totleScore = ScoreOf(week, Me().id)};
  // The four bosses repeat: level 5 has the first one again.
  constexpr int32_t bosses[] = {20010, 20001, 20002, 20003};
  for (int32_t level = 1; level <= levels; ++level)
    told.warhighestList.push_back({.levelId = level,
                                   .levelScore = ScoreOf(week, Me().id, level),
                                   .heroId = level,
                                   .bossId = bosses[(level - 1) % std::size(bosses)],
                                   .isOpen = level <= Weekday()});
  Reply(told);
}
}  // namespace

// Pays last week's prizes even if nobody fights again.
EVERY_DAY(Shared<HighestWeek> week) {
  // Runs with a player's first request of a day. Repeats within a week do no harm, because Begin
  // pays only when the week differs.
  if (week->week != 0) Begin(*week);
}

ON(WarhighestCGMessage::CG_WarHighest_Enter, Shared<HighestWeek> week) {
  Begin(*week);
  TellWeek(*week);
}
ON(WarhighestCGMessage::CG_WarHighest_Wave, HighestPlayer& player, Shared<HighestWeek> week, int32_t level) {
  Begin(*week);
  CheckLevel(level);
  if (level > Weekday()) return Reply(GC_WarHighest_Wave_Msg{.feedback = newWeek});
  Reply(GC_WarHighest_Wave_Msg{
      .levelId = level, .heroXYInfoList = player.posts[level], .warhighestWaveList = WavesOf(*week, level)});
}
ON(WarhighestCGMessage::CG_WarHighest_Start, HighestPlayer& player, CampaignState& campaign, Shared<HighestWeek> week,
   int32_t level, int32_t wave) {
  Begin(*week);
  CheckLevel(level);
  auto waves = WavesOf(*week, level);
  // Searching only this level's waves also rejects a valid wave id that belongs to another level.
  auto wanted = std::ranges::find(waves, wave, &WarhighestWaveBean::waveId);
  if (wanted == waves.end()) throw std::invalid_argument("the level has no such wave");
  if (level > Weekday() || wanted->isOpen != 1) {
    Reply(GC_WarHighest_Start_Msg{.feedback = newWeek});
    // The current waves follow the refusal, so that the client can correct what it shows.
    return Reply(GC_WarHighest_Wave_Update_Msg{.levelId = level, .warhighestWave = waves});
  }
  player.fighting = campaign.fighting = wave;
  // Begin has already run, so this is the present week.
  player.week = week->week;
  Reply(GC_WarHighest_Start_Msg{.levelId = level, .waveId = wave});
}
ON(WarhighestCGMessage::CG_WarHighest_Rank, Shared<HighestWeek> week) {
  Begin(*week);
  constexpr size_t shown = 50;
  // His own rank is counted among all players and can be beyond the 50 that are listed.
  GC_WarHighest_Rank_Msg told{.rank = RankOf(*week, Me().id)};
  for (auto& [score, id] : Ranking(*week)) {
    auto& role = Players().at(id).Get<RoleInfoBean>();
    if (told.warhighestRank.size() < shown)
      told.warhighestRank.push_back({.roleKey = id,
                                     .rank = static_cast<int32_t>(told.warhighestRank.size()) + 1,
                                     .roleName = role.name,
                                     .roleLevel = role.lv,
                                     .roleVip = SeenVip(role),
                                     .image = role.image,
                                     .score = score,
                                     .clubFlag = FlagOf(Players().at(id))});
  }
  Reply(told);
}
ON(WarhighestCGMessage::CG_WarHighest_Hero_In, HighestPlayer& player, int32_t level, std::vector<HeroXYInfo> posts) {
  CheckLevel(level);
  // Replaces the level's earlier posts. They aren't part of the week's record, so they outlast its
  // reset.
  player.posts[level] = posts;
  Reply(GC_WarHighest_Hero_In_Msg{});
}
