/*
 * Turns the text of a level's waves into timed groups of monsters and hands these to a callback
 * one by one. Init parses the text into waveMonsters_, a sequence of waves and pauses, and
 * UpdateWave moves a clock through it. Monsters that are due go into createMonsterQue_ first and
 * SpawnNext takes one from it per update, so creation can lag behind the clock. A run uses up the
 * counters in waveMonsters_, so Reset has to come before the next run.
 */
#include "battle/level/wave_spawn.h"

#include "battle/path/pathfinding_center.h"
#include "core/text.h"
#include "staticdata/battle/monsters.h"
#include "staticdata/battle/waves.h"

static void AddOnce(std::vector<int>& list, int value) {
  if (std::find(list.begin(), list.end(), value) == list.end()) list.push_back(value);
}
// Empty pieces are dropped, so a doubled or trailing separator adds no entry.
static std::vector<std::string> Pieces(const std::string& text, std::string_view separator) {
  std::vector<std::string> pieces;
  for (auto piece : MUtils::Split(text, separator))
    if (!piece.empty()) pieces.emplace_back(piece);
  return pieces;
}

void WaveSpawn::Init(const std::string& waveData, Create create) {
  create_ = std::move(create);
  InitWaveMonsters(waveData);
  // Reset comes last because it derives isCompleted_ from the parsed waves.
  Reset();
}
void WaveSpawn::Reset() {
  isCompleted_ = waveMonsters_.empty();
  createMonsterQue_.clear();
  bigWaveIndex_ = 0;
  bigWaveTimer_ = waveIndex = 0;
  for (auto& wave : waveMonsters_) {
    wave.spawnedCount = 0;
    for (auto& group : wave.groupMonsters) {
      group.spawned = false;
      // UpdateBigWave advances spawnTime with each monster, so a new run has to begin again from
      // beginTime.
      group.spawnTime = group.beginTime;
      group.spawnedCount = 0;
    }
  }
}

void WaveSpawn::InitWaveMonsters(const std::string& waveData) {
  waveMonsters_.clear();
  waveMonsterIDs_.clear();
  waveMonsterCount_.clear();
  waveCount = totalSpawnTime = 0;
  for (auto& entry : Pieces(waveData, "~")) {
    auto& wave = waveMonsters_.emplace_back();
    auto parts = Pieces(entry, "|");
    // An entry with one part that parses as a number is a pause: 5000 lasts five seconds.
    if (auto only = parts.size() == 1 ? MUtils::Parse<int>(parts[0]) : std::nullopt) {
      wave.isInterval = true;
      wave.duration = *only;
    } else {
      for (size_t i = 0; i < parts.size(); ++i)
        if (!GenerateSubWaveMonster(wave, parts[i]) && parts.size() > 1)
          Log::Error(Str("GenerateSubWaveMonster Error: content=", entry, " in pos=", i));
      // Counted even if no part could be read. A wave left without monsters has a count of 0 and
      // ends in its first update.
      ++waveCount;
    }
    totalSpawnTime += wave.duration;
  }
  while (!waveMonsters_.empty() && waveMonsters_.back().isInterval) waveMonsters_.pop_back();
}

// Reads "start, group, paths ..."
bool WaveSpawn::GenerateSubWaveMonster(WaveMonster& wave, const std::string& part) {
  auto numbers = MUtils::SplitToIntList(part, ",");
  if (numbers.size() < 2) return false;
  auto group = BattleGroupVODataCenter::GetTemplateVO(numbers[1], true);
  if (!group) return false;
  GroupMonster shared{.beginTime = numbers[0], .groupID = numbers[1]};
  std::vector<int> paths(numbers.begin() + 2, numbers.end());
  for (int path : paths) AddOnce(wave.pathIDs, path);
  // With random at 1, all paths share the first monster list and SpawnEnemy picks among them.
  // Otherwise lists and paths go in pairs: "1000,7,3,4" puts monster[0] of group 7 on path 3 and
  // monster[1] on path 4, both timed from 1000.
  if (group->random == 1) {
    shared.pathIDs = paths;
    return GeneratePathMonster(wave, group->monster[0], shared);
  }
  for (size_t i = 0; i < paths.size(); ++i) {
    // More paths than monster lists is an error, but the pairs read before it stay in the wave.
    if (i >= group->monster.size()) return false;
    shared.pathID = paths[i];
    if (!GeneratePathMonster(wave, group->monster[i], shared)) return false;
  }
  return true;
}

// Reads entries of the form "delay, monster [, count, interval [, place on the path [, idle time]]]".
bool WaveSpawn::GeneratePathMonster(WaveMonster& wave, const std::string& list, GroupMonster shared) {
  auto entries = Pieces(list, "|");
  for (auto& entry : entries) {
    auto numbers = MUtils::SplitToIntList(entry, ",");
    if (numbers.size() < 2) return false;
    auto number = [&](size_t at, int otherwise) { return at < numbers.size() ? numbers[at] : otherwise; };
    auto group = shared;
    group.beginTime += numbers[0];
    group.monsterID = numbers[1];
    // Count and interval apply only together; with three numbers the third is ignored and one
    // monster appears.
    bool hasCount = numbers.size() >= 4;
    constexpr int mostAtATime = 10'000;  // only one monster appears in each frame
    group.count = hasCount ? std::clamp(numbers[2], 0, mostAtATime) : 1;
    group.interval = hasCount ? numbers[3] : 0;
    if (group.count == 0) continue;
    // The last monster comes count - 1 intervals after the first: in a part that starts at 1000,
    // "500,12,3,200" gives 1500, 1700 and 1900.
    group.endTime = group.beginTime + group.interval * (group.count - 1);
    group.pathPercent = number(4, 0);
    constexpr int all = 10000;
    if (group.pathPercent < 0 || group.pathPercent >= all) {
      Log::Error(Str("Wrong Path Percent in ", entry, " of BattleGroupVO"));
      group.pathPercent = 0;
    }
    group.birthTime = number(5, 0);

    // For a wave the duration only feeds totalSpawnTime; UpdateBigWave ends it by its count.
    wave.duration = std::max(wave.duration, group.endTime);
    wave.count += group.count;
    waveMonsterCount_[group.monsterID] += group.count;
    AddOnce(waveMonsterIDs_, group.monsterID);
    wave.groupMonsters.push_back(std::move(group));
  }
  return !entries.empty();
}

void WaveSpawn::UpdateWave(float deltaTime) {
  // This also keeps UpdateBigWave from indexing past the last wave, because NextWave sets
  // isCompleted_ there. The queue is still drained afterwards.
  if (!isCompleted_) {
    bigWaveTimer_ += static_cast<int>(deltaTime * 1000);
    if (UpdateBigWave()) NextWave();
  }
  SpawnNext();
}
void WaveSpawn::SpawnNext() {
  if (createMonsterQue_.empty()) return;
  // The group is moved out before create_ runs, so it stays valid even if the callback clears the
  // queue through StopWave.
  auto next = std::move(createMonsterQue_.front());
  createMonsterQue_.pop_front();
  SpawnEnemy(next);
}
void WaveSpawn::StartLevel(bool onePerFrame) {
  // With the timer at 0 only groups that start below 0 are due, since UpdateBigWave wants the
  // timer to be past spawnTime.
  UpdateWave(0);
  while (!onePerFrame && !createMonsterQue_.empty()) SpawnNext();
}

// Whether the present wave or pause is over. A wave is over when its last monster has appeared.
bool WaveSpawn::UpdateBigWave() {
  auto& wave = waveMonsters_[bigWaveIndex_];
  if (wave.isInterval) return wave.duration != 0 && bigWaveTimer_ >= wave.duration;
  // Each group queues at most one monster per call, so overdue ones follow in later updates.
  for (auto& group : wave.groupMonsters) {
    if (wave.spawnedCount >= wave.count) break;
    if (group.spawned || bigWaveTimer_ <= group.spawnTime) continue;
    ++wave.spawnedCount;
    group.spawned = ++group.spawnedCount >= group.count;
    // Steps on from the planned time, not from the timer, so a late frame doesn't shift the
    // monsters after it.
    group.spawnTime += group.interval;
    // The queue gets a copy, and the wave may end while some of its monsters still wait there.
    createMonsterQue_.push_back(group);
  }
  return wave.spawnedCount >= wave.count;
}
void WaveSpawn::NextWave() {
  ++bigWaveIndex_;
  bigWaveTimer_ = 0;
  if (!IsRunning())
    isCompleted_ = true;
  else if (!waveMonsters_[bigWaveIndex_].isInterval)
    CountWave();
}
// The number shown to the player. It is at least 1 once the fight has begun, even if a pause comes first.
void WaveSpawn::CountWave() {
  auto begun = waveMonsters_ | std::views::take(bigWaveIndex_ + 1);
  // With pause, wave, pause, wave the number is 1 up to the second pause and 2 at the last wave.
  waveIndex = std::max(static_cast<int>(std::ranges::count(begun, false, &WaveMonster::isInterval)), 1);
}

int WaveSpawn::SpawnNow() {
  if (!IsRunning()) {
    Log::Warning("No more monsters can spawn.");
    return 0;
  }
  auto& pause = waveMonsters_[bigWaveIndex_];
  // A running wave can't be cut short. A pause of 0 can, but has no time left to return.
  if (!pause.isInterval) return 0;
  int left = std::max(pause.duration - bigWaveTimer_, 0);
  NextWave();
  return left;
}

void WaveSpawn::SpawnEnemy(const GroupMonster& group) {
  int pathID = group.pathID;
  // Drawn for each monster as it appears, so one group can spread over several paths.
  if (!group.pathIDs.empty())
    pathID = group.pathIDs[static_cast<size_t>(Random::Decided().Whole(0, static_cast<int>(group.pathIDs.size())))];
  float distance = 0;
  glm::vec3 place{0};
  // At 0 the lookup is skipped, and distance and place stay 0. Otherwise 2500 on a path of length
  // 4000 gives a distance of 1000.
  if (auto* path = group.pathPercent ? PathfindingCenter::GetEnemyPathData(pathID) : nullptr) {
    distance = path->pathLength * static_cast<float>(group.pathPercent) / 10000;
    place = path->InterpPathByDistance(distance);
  }
  create_(group.monsterID, pathID, distance, place, group.birthTime);
}

std::string WaveSpawn::GetWaveInfo() const { return Str(waveIndex, "/", waveCount); }
WaveSpawn::Coming WaveSpawn::GetComing() const {
  if (!IsRunning()) return {};
  auto& now = waveMonsters_[bigWaveIndex_];
  if (!now.isInterval) return bigWaveIndex_ == 0 && waveIndex == 0 ? Coming{&now.pathIDs} : Coming{};
  if (now.duration <= 0) return {};  // this pause lasts until a trigger on the field ends it
  // The next entry exists because InitWaveMonsters removes pauses from the end of the list.
  return {&waveMonsters_[bigWaveIndex_ + 1].pathIDs, bigWaveTimer_, now.duration};
}
int WaveSpawn::GetMonsterCount(int id) const {
  auto found = waveMonsterCount_.find(id);
  return found == waveMonsterCount_.end() ? 0 : found->second;
}
int WaveSpawn::GetTotalScoreMonster() const {
  int total = 0;
  // Monsters without a template add nothing, and a negative score counts as 0 instead of lowering
  // the total.
  for (auto& [id, count] : waveMonsterCount_)
    if (auto monster = MonsterTemplateVODataCenter::GetTemplateVO(id)) total += std::max(monster->score, 0) * count;
  return total;
}
