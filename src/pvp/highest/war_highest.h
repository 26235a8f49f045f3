#pragma once
#include "core/per_player.h"
#include "hero/hero_records.h"
#include "net/messages.h"
#include "scene/fight.h"
#include "staticdata/world/war_highest.h"

// A level of the week.
struct WarhighestBean {
  int32_t levelId = 0;  // a row of WarhighestTemplateVO, from 1
  int32_t levelScore = 0;
  int32_t gameMode = 0;
  int32_t heroId = 0;  // a row of WarhighestHeroIDTemplateVO
  int32_t bossId = 0;  // a row of MonsterTemplateVO
  int32_t isOpen = 0;
  Extension extension;
};
struct WarhighestWaveBean {
  int32_t waveId = 0;  // a row of BattleNormalSetVO
  int32_t waveIndex = 0;
  int32_t gameMode = 0;
  std::string mapId;  // the map to use instead of the wave's own
  int32_t score = 0;
  std::string bestRoleName;
  int32_t bestScore = 0;
  int32_t isOpen = 0;
  Extension extension;
};
struct WarhighestRankBean {
  int64_t roleKey = 0;
  int32_t rank = 0;
  std::string roleName;
  int32_t roleLevel = 0, roleVip = 0;
  int32_t image = 0;
  int32_t score = 0;
  std::string clubFlag;
  Extension extension;
};

struct GC_WarHighest_Enter_Msg {
  static constexpr int16_t wireId = 13629;
  int32_t feedback = 0;
  int32_t rank = 0, totleScore = 0;
  std::vector<WarhighestBean> warhighestList;
  Extension extension;
};
struct GC_WarHighest_Update_Msg {
  static constexpr int16_t wireId = 13630;
  int32_t feedback = 0;
  int32_t rank = 0, totleScore = 0;
  int32_t levelId = 0, levelScore = 0;
  Extension extension;
};
struct GC_WarHighest_Wave_Msg {
  static constexpr int16_t wireId = 13632;
  int32_t feedback = 0;
  int32_t levelId = 0;
  std::vector<HeroXYInfo> heroXYInfoList;
  std::vector<WarhighestWaveBean> warhighestWaveList;
  Extension extension;
};
struct GC_WarHighest_Wave_Update_Msg {
  static constexpr int16_t wireId = 13633;
  int32_t feedback = 0;
  int32_t levelId = 0;
  std::vector<WarhighestWaveBean> warhighestWave;
  Extension extension;
};
struct GC_WarHighest_Start_Msg {
  static constexpr int16_t wireId = 13635;
  int32_t feedback = 0;
  int32_t levelId = 0, waveId = 0;
  Extension extension;
};
struct GC_WarHighest_Rank_Msg {
  static constexpr int16_t wireId = 13637;
  int32_t feedback = 0;
  int32_t rank = 0;
  std::vector<WarhighestRankBean> warhighestRank;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_WarHighest_Hero_In_Msg = BareReply<13639>;

class WarhighestCGMessage : CGMessage {
 public:
  static constexpr Request<13628> CG_WarHighest_Enter{};
  static constexpr Request<13631, int32_t> CG_WarHighest_Wave{"levelId"};
  static constexpr Request<13634, int32_t, int32_t> CG_WarHighest_Start{"levelId", "waveId"};
  static constexpr Request<13636> CG_WarHighest_Rank{};
  static constexpr Request<13638, int32_t, std::vector<HeroXYInfo>> CG_WarHighest_Hero_In{"levelId", "posts"};
};

// War-highest: each week brings seven levels, which everybody fights with the same lent heroes. The server counts the scores.
namespace WarhighestDataCenter {
struct WarHighest {
  std::vector<WarhighestBean> warhighestList;
  std::vector<WarhighestRankBean> warhighestRankList;
  int32_t rank = 0, totalScore = 0;
  int32_t curEnterLevelID = 0;  // the level that was looked at last; a fight leads back there
  WarhighestWaveBean curEnterWaveData;
  struct Level {
    std::vector<WarhighestWaveBean> waves;
    std::vector<HeroXYInfo> posts;  // where the lent heroes stood; their keys are their ids
  };
  std::map<int32_t, Level> levels;
};
extern PerPlayer<WarHighest> highest;

// Store what the server tells, and announce it on the data-event bus.
void SetMyRank(int32_t rank);
void SetMyTotalScore(int32_t score);
void SetWarhighestRankList(const std::vector<WarhighestRankBean>& ranks);
void SetCurWeekonlist(const std::vector<WarhighestBean>& week);
void UpdateWarhighestWaveList(const GC_WarHighest_Wave_Msg& told);
void UpdateWarhighestWaveData(const GC_WarHighest_Wave_Update_Msg& told);  // updates waves of any level
void ReceiveWarEnd(const GC_War_End_Msg& told);

const std::vector<WarhighestBean>& GetCurweekend();
// Levels of the week: by their place from 0, or by their id. Null if there is no such level.
const WarhighestBean* GetWarhighestLevelDataByIndex(int index);
const WarhighestBean* GetWarhighestLevelDataByLevelID(int levelID);
// About a level: its waves, the last posts of the heroes, and the heroes that are lent for it.
const std::vector<WarhighestWaveBean>& GetCurLevelWaveInfo(int levelID);
const std::vector<HeroXYInfo>& GetHeroXYinfo(int levelID);
std::vector<Ptr<HeroAttributeBean>> GetHerolist(int levelID);
Ptr<HeroAttributeBean> GetHeroBean(int64_t key, int levelID);
FightKind Challenge();  // the fight for the chosen wave
std::string LevelName(int levelId);
std::string WaveName(int waveIndex);
}  // namespace WarhighestDataCenter
