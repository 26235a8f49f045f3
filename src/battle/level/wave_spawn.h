#pragma once
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include <glm/glm.hpp>

// Several monsters of one kind that appear one after another on a path. Times are in milliseconds from the start of their wave.
struct GroupMonster {
  int beginTime = 0, endTime = 0, interval = 0;
  int groupID = 0;
  int pathID = 0;
  std::vector<int> pathIDs;  // if not empty, each monster takes a random one of these paths
  int pathPercent = 0;       // the place on the path where they appear, in ten-thousandths
  int monsterID = 0;
  int count = 0;
  int birthTime = 0;  // how long they stand there before walking

  bool spawned = false;
  int spawnTime = 0, spawnedCount = 0;
};

// A wave, or a pause between two waves.
struct WaveMonster {
  int duration = 0;  // a pause of 0 lasts until a trigger on the field ends it, and one below 0 is over at once
  bool isInterval = false;
  int count = 0, spawnedCount = 0;
  std::vector<int> pathIDs;  // the paths on which its monsters appear
  std::vector<GroupMonster> groupMonsters;
};

// Creates the monsters of a level according to BattleNormalSetVO::monster. At most one monster appears in each frame.
class WaveSpawn {
 public:
  using Create = std::function<void(int monsterID, int pathID, float pathDist, glm::vec3 posBirth, int birthTime)>;
  void Init(const std::string& waveData, Create create);
  void Reset();
  void StartLevel(bool onePerFrame = true);  // monsters that are due before the fight are placed at once
  void StartWave() { CountWave(); }
  void UpdateWave(float deltaTime);
  void StopWave() {
    isCompleted_ = true;
    createMonsterQue_.clear();
  }
  int SpawnNow();  // ends the pause, and returns the milliseconds that were left
  // No more monsters will appear.
  bool IsCompleted() const { return isCompleted_ && createMonsterQue_.empty(); }
  bool IsLastMonsterGroup() const { return waveIndex == waveCount; }
  std::string GetWaveInfo() const;

  // The paths of the next monsters and the time until they appear, for the marks on the screen.
  struct Coming {
    const std::vector<int>* pathIDs = nullptr;  // null: they have already appeared
    int elapsed = 0, total = 0;
  };
  Coming GetComing() const;

  const std::vector<int>& GetMonsterIDs() const { return waveMonsterIDs_; }
  int GetMonsterCount(int id) const;  // the number in all waves
  int GetTotalScoreMonster() const;
  int totalSpawnTime = 0;            // milliseconds, including all pauses
  int waveIndex = 0, waveCount = 0;  // the number of the present wave and the number of all waves, as shown to the player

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
