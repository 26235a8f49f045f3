#pragma once
#include <limits>

#include "battle/war_messages.h"
#include "scene/fight.h"
#include "staticdata/battle/campaign.h"

struct HeroData;

// How far the player has come in the campaign, as the game server tells it. Only the replies' handlers change it.
namespace BattleFieldDataCenter {
inline constexpr int NORMAL_WAVE_MAX = 20, ELITE_WAVE_ID = 51, NIGHTMARE_WAVE_ID = 61, AWARD_WAVE_ID = 71;  // last two digits
inline constexpr int mostStars = 3;                                                                         // of a wave
constexpr int LevelOf(int waveId) { return waveId / 100; }
constexpr int ChapterOf(int waveId) { return waveId / 10000; }

enum class EmFbDifficulty { Normal = 1, Elite, Nightmare };
// The elite or the nightmare waves of all levels.
struct SpecialWaves {
  std::vector<WaveInfo> waves;
  std::vector<EliteWaveGiftInfo> gifts;  // by chapter
  std::vector<WarFirstKillInfo> firstKills;
  int maxFightWaveId = 0, fightNum = 0;
};
struct Campaign {
  std::map<int, GC_War_Info_Msg> levels;  // those that were asked for
  std::set<int> requiringLevels;
  std::set<int> levelsOfResults;          // known only by what was fought there just now
  std::vector<WaveLevelInfo> levelStars;  // of all normal levels
  SpecialWaves elite, nightmare;
  int maxFightNormalWaveId = 0, fightNormalNum = 0;
  std::vector<int32_t> starRewardGotIds;
  bool isStartFirstBattle = false;  // it waits for its level
  int CurPVPCheckWaveID = 0;
  // The last wave that won more stars than before, and how many.
  int getMoreStarWaveID = 0, getMoreStarNum = 0;
  // The last fight that was asked for, and the stars of its level until then; -1: nobody has to be shown what it brought.
  int waveIdBefore = 0, starNumBefore = -1;
};
extern PerPlayer<Campaign> campaign;
extern const FightKind campaignFight;
SpecialWaves& Special(const BattleNormalSetVO& wave);  // for elite and nightmare waves

// What the server tells.
void SetBattleFieldLevelInfo(GC_War_Info_Msg level);
void UpdateNormalBattleInfo(const WaveLevelInfo& level);
void UpdateSpecialWave(SpecialWaves& waves, const WaveInfo& wave);
void UpdateWaveInfo(const GC_War_End_Msg& result);
void OnWaveReseted(const WaveInfo& wave, bool showTipText);
void UpdateLevelStarAlreadyGetStateInfo(const GC_War_getReward_Msg& message);
void UpdateFirstKill(const WarFirstKillInfo& kill);
void Changed();  // whoever shows the campaign looks again

// Fights and levels.
bool IsExistLevelInfo(int levelID);           // asks for it until it is here
WaveInfo* GetWaveStateInfo(int waveID);       // null without its level; a wave that isn't known yet is entered
void SetWaveStateInfo(const WaveInfo& wave);  // enters one that isn't known yet
const WaveInfo* GetSpecialWave(const SpecialWaves& waves, int waveID);
const WaveInfo* GetWaveState(const BattleNormalSetVO& wave);  // of any difficulty; null when it isn't known
bool IsPassed(const BattleNormalSetVO& wave);                 // all stars end it, unless its row says otherwise
const WaveInfo* GetPreNormalWave(int waveId);
const WarFirstKillInfo* GetFirstKillInfoByWaveID(const BattleNormalSetVO& wave);
const EliteWaveGiftInfo* GetGifts(const SpecialWaves& waves, int chapterID);
bool IsThisHeroInNightmareStationByHeroKey(int64_t heroKey);
bool IsThisHeroInNightmareStationByHeroID(int heroID);
int GetEliteWaveOpenWave(int levelID);  // the normal wave that opens the level's elite wave, or that of the nearest level before
int GetWaveRemainTimes(const BattleNormalSetVO& wave, int defaultValue);  // of a day; elite and nightmare waves share theirs
void StartFirstBattle();                                                  // once its level is known
bool StartScanWave(int waveId, int64_t time);  // marks it as looked at after a while; false when it was
// Who stood on which post: the last time in the wave, or in one that shares its posts. None: the server hasn't told yet.
std::optional<std::vector<HeroXYInfo>> GetLevelInfo(int levelID, int waveID);
void SetLevelInfo(int levelID, int waveID, const std::vector<HeroXYInfo>& heroes);
void SavePosts(const std::vector<HeroXYInfo>& posts);  // of the present fight

// Stars.
int GetNormalLevelStar(int levelID);
int GetNormalLevelTotalStar(int levelID);  // the most stars that the level can give
int GetLevelTotalStar(int levelID);        // of the waves that the player knows
int GetNormalStarTotalNumber();
int GetNormalStarTotalNumberByChapterID(int chapterID);
int GetNormalStarTotalNumberByLevelID(int levelID);
int GetSpecialStars(const SpecialWaves& waves, int chapterID);
int GetTotalChapterStarNum(int chapterID);
bool HasStarReward(int levelID);
bool HasStarRewardAmong(int firstLevel, int lastLevel);  // also of those that weren't asked for
inline bool HasStarReward() { return HasStarRewardAmong(0, std::numeric_limits<int>::max()); }
bool HasGiftAmong(int firstLevel, int lastLevel);  // such a reward, or a box that the server knows to wait
std::vector<int> GetLevelByChapterID(int chapterID);

// What the player has just reached and not won yet.
bool HasNewNormalWave();
bool IsNewNormalWave(int waveId);
bool IsNewNormalLevel(int levelId);
bool IsNewNormalChapter(int chapterId);
bool HasNewNormalLevel();
bool HasNewNormalChapter();
}  // namespace BattleFieldDataCenter
