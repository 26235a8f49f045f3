#pragma once
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include <glm/glm.hpp>

// Monsters of one kind that come one after the other on a path. Times are milliseconds from the start of their wave.
struct GroupMonster {
  int beginTime = 0, endTime = 0, interval = 0;
  int groupID = 0;
  int pathID = 0;
  std::vector<int> pathIDs;  // instead: each takes any of these
  int pathPercent = 0;       // where on its path it appears, in ten-thousandths
  int monsterID = 0;
  int count = 0;
  int birthTime = 0;  // how long it stands there before it walks

  bool spawned = false;
  int spawnTime = 0, spawnedCount = 0;
};

// A wave, or a pause before the next one.
struct WaveMonster {
  int duration = 0;
  bool isInterval = false;
  int count = 0, spawnedCount = 0;
  std::vector<int> pathIDs;  // where it comes from
  std::vector<GroupMonster> groupMonsters;
};

// Sends the monsters of a level, by the script in its row (see BattleNormalSetVO::monster). One appears each frame at most.
class WaveSpawn {
 public:
  using Create = std::function<void(int monsterID, int pathID, float pathDist, glm::vec3 posBirth, int birthTime)>;
  void Init(const std::string& waveData, Create create);
  void Reset();
  void StartLevel(bool onePerFrame = true);  // whoever is due before the fight stands there already
  void StartWave() { CountWave(); }
  void UpdateWave(float deltaTime);
  void StopWave() {
    isCompleted_ = true;
    createMonsterQue_.clear();
  }
  int SpawnNow();  // ends the pause; the milliseconds that were left of it
  // Nothing more will come.
  bool IsCompleted() const { return isCompleted_ && createMonsterQue_.empty(); }
  bool IsLastMonsterGroup() const { return waveIndex == waveCount; }
  std::string GetWaveInfo() const;

  // The paths from which the next monsters will come, and how long until then; what the screen marks.
  struct Coming {
    const std::vector<int>* pathIDs = nullptr;  // null: they are here already
    int elapsed = 0, total = 0;
  };
  Coming GetComing() const;

  const std::vector<int>& GetMonsterIDs() const { return waveMonsterIDs_; }
  int GetMonsterCount(int id) const;  // in all waves
  int GetTotalScoreMonster() const;
  int totalSpawnTime = 0;            // milliseconds, with all pauses
  int waveIndex = 0, waveCount = 0;  // of the waves, as the player counts them

 private:
  void InitWaveMonsters(const std::string& waveData);
  bool GenerateSubWaveMonster(WaveMonster& wave, const std::string& part);
  bool GeneratePathMonster(WaveMonster& wave, const std::string& group, GroupMonster shared);
  bool UpdateBigWave();
  void NextWave();
  void CountWave();
  void SpawnNext();
  void SpawnEnemy(const GroupMonster& group);
  bool IsRunning() const { return bigWaveIndex_ < waveMonsters_.size(); }

  Create create_;
  std::vector<WaveMonster> waveMonsters_;
  size_t bigWaveIndex_ = 0;
  int bigWaveTimer_ = 0;
  bool isCompleted_ = false;
  std::deque<GroupMonster> createMonsterQue_;
  std::vector<int> waveMonsterIDs_;
  std::map<int, int> waveMonsterCount_;
};
