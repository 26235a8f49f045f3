#pragma once
#include <limits>

#include "battle/war_messages.h"
#include "scene/fight.h"
#include "staticdata/battle/campaign.h"

struct HeroData;

// How far the player has come in the campaign, as the game server tells it. Only the replies' handlers change it.
namespace BattleFieldDataCenter {
// Last two digits of wave ids.
inline constexpr int NORMAL_WAVE_MAX = 20, ELITE_WAVE_ID = 51, NIGHTMARE_WAVE_ID = 61, AWARD_WAVE_ID = 71;
inline constexpr int mostStars = 3;  // that a wave can give
constexpr int LevelOf(int waveId) { return waveId / 100; }
constexpr int ChapterOf(int waveId) { return waveId / 10000; }

enum class EmFbDifficulty { Normal = 1, Elite, Nightmare };
// The elite or the nightmare waves of all levels.
struct SpecialWaves {
  std::vector<WaveInfo> waves;
  std::vector<EliteWaveGiftInfo> gifts;  // one entry for each chapter
  std::vector<WarFirstKillInfo> firstKills;
  int maxFightWaveId = 0, fightNum = 0;
};
struct Campaign {
  std::map<int, GC_War_Info_Msg> levels;  // the levels that are known so far
  std::set<int> requiringLevels;
  std::set<int> levelsOfResults;          // levels known only from the result of a fight, without their other waves
  std::vector<WaveLevelInfo> levelStars;  // of all normal levels
  SpecialWaves elite, nightmare;
  int maxFightNormalWaveId = 0, fightNormalNum = 0;
  std::vector<int32_t> starRewardGotIds;
  bool isStartFirstBattle = false;  // the first battle starts as soon as its level is known
  int CurPVPCheckWaveID = 0;
  // The last wave where the player won more stars than before, and how many more.
  int getMoreStarWaveID = 0, getMoreStarNum = 0;
  // The last wave that was fought, and the stars that its level had before; -1: no new stars wait to be shown.
  int waveIdBefore = 0, starNumBefore = -1;
};
extern PerPlayer<Campaign> campaign;
extern const FightKind campaignFight;
SpecialWaves& Special(const BattleNormalSetVO& wave);  // for elite and nightmare waves

// Take over what the server tells.
void SetBattleFieldLevelInfo(GC_War_Info_Msg level);
void UpdateNormalBattleInfo(const WaveLevelInfo& level);
void UpdateSpecialWave(SpecialWaves& waves, const WaveInfo& wave);
void UpdateWaveInfo(const GC_War_End_Msg& result);
void OnWaveReseted(const WaveInfo& wave, bool showTipText);
void UpdateLevelStarAlreadyGetStateInfo(const GC_War_getReward_Msg& message);
void UpdateFirstKill(const WarFirstKillInfo& kill);
void Changed();  // refreshes the screens that show the campaign

// Fights and levels.
bool IsExistLevelInfo(int levelID);           // if the level isn't known, asks the server for it
WaveInfo* GetWaveStateInfo(int waveID);       // null if its level isn't known; adds the wave if it is missing
void SetWaveStateInfo(const WaveInfo& wave);  // adds the wave if it is missing
const WaveInfo* GetSpecialWave(const SpecialWaves& waves, int waveID);
const WaveInfo* GetWaveState(const BattleNormalSetVO& wave);  // of any difficulty; null when it isn't known
bool IsPassed(const BattleNormalSetVO& wave);                 // with all stars, unless the wave may be fought again all the same
const WaveInfo* GetPreNormalWave(int waveId);
const WarFirstKillInfo* GetFirstKillInfoByWaveID(const BattleNormalSetVO& wave);
const EliteWaveGiftInfo* GetGifts(const SpecialWaves& waves, int chapterID);
bool IsThisHeroInNightmareStationByHeroKey(int64_t heroKey);
bool IsThisHeroInNightmareStationByHeroID(int heroID);
int GetEliteWaveOpenWave(int levelID);  // the normal wave that opens the level's elite wave, or that of the nearest level before
// Fights left today; all elite waves share one number, all nightmares another.
int GetWaveRemainTimes(const BattleNormalSetVO& wave, int defaultValue);
void StartFirstBattle();                       // starts it as soon as its level is known
bool StartScanWave(int waveId, int64_t time);  // marks the wave as scouted after this time; false if it was already
// The heroes on their posts, as last saved for this wave or for one that shares its posts. None: the server hasn't told yet.
std::optional<std::vector<HeroXYInfo>> GetLevelInfo(int levelID, int waveID);
void SetLevelInfo(int levelID, int waveID, const std::vector<HeroXYInfo>& heroes);
void SavePosts(const std::vector<HeroXYInfo>& posts);  // saves the posts of the present fight

// Stars.
int GetNormalLevelStar(int levelID);
int GetNormalLevelTotalStar(int levelID);  // the most stars that the level can give
int GetLevelTotalStar(int levelID);        // the most stars that the waves known so far can give
int GetNormalStarTotalNumber();
int GetNormalStarTotalNumberByChapterID(int chapterID);
int GetNormalStarTotalNumberByLevelID(int levelID);
int GetSpecialStars(const SpecialWaves& waves, int chapterID);
int GetTotalChapterStarNum(int chapterID);
bool HasStarReward(int levelID);
bool HasStarRewardAmong(int firstLevel, int lastLevel);  // works also for levels whose waves aren't known
inline bool HasStarReward() { return HasStarRewardAmong(0, std::numeric_limits<int>::max()); }
bool HasGiftAmong(int firstLevel, int lastLevel);  // true also if a box waits there, by the server's red dots
std::vector<int> GetLevelByChapterID(int chapterID);

// What the player has just reached and not won yet.
bool HasNewNormalWave();
bool IsNewNormalWave(int waveId);
bool IsNewNormalLevel(int levelId);
bool IsNewNormalChapter(int chapterId);
bool HasNewNormalLevel();
bool HasNewNormalChapter();
}  // namespace BattleFieldDataCenter
