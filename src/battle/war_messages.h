#pragma once
#include "battle/level/wave_record.h"
#include "core/per_player.h"
#include "hero/hero_records.h"
#include "net/messages.h"
#include "net/reward_data.h"

// What the client and the game server say about the campaign's fights. A wave's id is that of its level and two digits, a level's
// that of its chapter and two digits.
struct WaveInfo {
  int32_t waveId = 0;
  int32_t num = 0;  // fights used
  int32_t resetTimes = 0;
  int32_t star = 0;   // the best result; 0: not won yet
  int32_t isPvp = 0;  // 1: its challenge has been passed
  int64_t stationedHeroKey = 0;
  Extension extension;
};
struct WaveLevelInfo {
  int32_t levelId = 0;
  int32_t levelStar = 0;
  Extension extension;
};
enum class EmAwardState { CAN_NOT_GET, CAN_GET, ALREADY_GET, NONE };
struct GiftInfo {
  int32_t giftId = 0;  // the box, from 1 to 3
  EmAwardState state{};
  Extension extension;
};
struct EliteWaveGiftInfo {
  int32_t chapterId = 0;
  std::vector<GiftInfo> giftInfoList;
  Extension extension;
};
struct WarFirstKillInfo {
  int32_t waveId = 0;
  std::string roleName, clubFlag;
  Extension extension;
};
struct RewardsInfo {
  std::vector<RewardData> rewardDataList;
  Extension extension;
};

struct GC_War_Start_Msg {
  int32_t feedback = 0;
  int64_t secrId = 0;
  int32_t waveId = 0;
  std::vector<HeroHelpInfo> heroHelpInfoList;  // lent for this fight
  Extension extension;
};
struct GC_War_Xtreme_Info_Msg {
  int32_t feedback = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  std::vector<WaveInfo> WaveInfoList;
  std::vector<EliteWaveGiftInfo> eliteWaveGiftList;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
struct GC_War_HardWave_Info_Msg {
  int32_t feedback = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  std::vector<WaveInfo> WaveInfoList;
  std::vector<EliteWaveGiftInfo> hardWaveGiftList;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
struct GC_UpdateWar_Xtreme_Info_Msg {
  int32_t feedback = 0;
  std::vector<WaveInfo> WaveInfoList;
  Extension extension;
};
using GC_UpdateWar_HardWave_Info_Msg = GC_UpdateWar_Xtreme_Info_Msg;
using GC_QuickIncome_StationedInfo_Msg = GC_UpdateWar_Xtreme_Info_Msg;
using GC_QuickGarrison_StationedInfo_Msg = GC_UpdateWar_Xtreme_Info_Msg;
struct GC_War_End_Msg {
  int32_t feedback = 0;
  int32_t win = 0;
  int32_t isFast = 0;  // 1: swept, not fought
  int32_t waveId = 0;
  int32_t num = 0;  // fights used by now
  int32_t star = 0;
  std::vector<RewardsInfo> RewardsList;  // of the fight, or of each sweep
  Extension extension;
};
struct GC_War_Info_Msg {
  int32_t feedback = 0;
  int32_t LevelId = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  std::vector<HeroXYInfo> HeroXYInfoList, eliteHeroXYInfoList;
  std::vector<GiftInfo> GiftInfoList;
  std::vector<WaveInfo> WaveInfoList;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
struct GC_War_getReward_Msg {
  int32_t feedback = 0;
  int32_t LevelId = 0, rewardId = 0;
  Extension extension;
};
struct GC_Reset_WaveInfo_Msg {
  int32_t feedback = 0;
  ::WaveInfo WaveInfo;
  Extension extension;
};
using GC_Update_WavePvp_Msg = GC_Reset_WaveInfo_Msg;
struct GC_UpdateEliteWar_Gift_Info_Msg {
  int32_t feedback = 0;
  std::vector<EliteWaveGiftInfo> eliteWaveGiftList;
  Extension extension;
};
struct GC_UpdateHardWave_Gift_Info_Msg {
  int32_t feedback = 0;
  std::vector<EliteWaveGiftInfo> hardWaveGiftList;
  Extension extension;
};
struct GC_UpdateFirstKill_Info_Msg {
  int32_t feedback = 0;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
struct GC_UpdateMaxWaveCount_Info_Msg {
  int32_t feedback = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  Extension extension;
};
struct GC_War_Level_Msg {
  int32_t feedback = 0;
  std::vector<WaveLevelInfo> WaveInfoList;
  Extension extension;
};
struct GC_War_Update_Level_Msg {
  int32_t feedback = 0;
  WaveLevelInfo WaveInfo;
  Extension extension;
};
// A hero who stands on a nightmare wave and earns.
struct GC_Update_StationedInfo_Msg {
  int32_t feedback = 0;
  int32_t waveId = 0;
  int64_t stationedHerokey = 0;
  int64_t incomeCd = 0;
  int32_t stationedIncome = 0;  // more by so many per cent
  int32_t timeId = 0;           // a BattleHardAddTemplateVO
  std::vector<RewardData> crrIncomeList;
  Extension extension;
};
struct GC_AddTime_StationedInfo_Msg {
  int32_t feedback = 0;
  int32_t waveId = 0, timeId = 0;
  Extension extension;
};
// What is earned while the player is away.
struct GC_On_Hook_Info_Msg {
  int32_t feedback = 0;
  int64_t beginTime = 0, switchTime = 0;
  int32_t waveId = 0;
  std::vector<RewardData> res, items;
  Extension extension;
};
struct GC_Get_On_Hook_Reward_Msg {
  int32_t feedback = 0;
  std::vector<RewardData> rewardDataList;
  Extension extension;
};
struct GC_War_Hero_In_Msg {
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Get_War_Star_Reward_Msg {
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Show_War_Star_Reward_Msg {
  int32_t feedback = 0;
  std::vector<int32_t> ids;
  Extension extension;
};
struct GC_War_Report_Msg {
  int32_t feedback = 0;
  int16_t errorLevel = 0;
  int32_t waveId = 0;
  Extension extension;
};

// What heroes and monsters did in a fight whose end is told in numbers alone.
struct HerosInfo {
  int64_t heroKey = 0;
  int32_t attack = 0, speed = 0, rang = 0, SkillId = 0, Skill = 0;
  Extension extension;
};
struct KillInfo {
  int32_t monsterId = 0, num = 0, skillId = 0, skillNum = 0;
  Extension extension;
};
// The course of a fight, as the server confirms it; nobody waits for these.
struct GC_GetInto_Fight_Scene_Msg {
  int32_t feedback = 0;
  Extension extension;
};
using GC_Leave_Fight_Scene_Msg = GC_GetInto_Fight_Scene_Msg;
using GC_Start_Fight_Msg = GC_GetInto_Fight_Scene_Msg;
using GC_Restart_Fight_Msg = GC_GetInto_Fight_Scene_Msg;

namespace BattleFieldDataCenter {
// The last judgement, until a result screen has taken it.
extern PerPlayer<std::optional<GC_War_End_Msg>> battleJieSuanMsg;
}  // namespace BattleFieldDataCenter

class WarCGMessage : CGMessage {
 public:
  static Asked CG_War_Start(int32_t isFast, int32_t waveId, int32_t num, bool needWait);
  static Asked CG_War_Sweeps(int32_t isFast, int32_t waveId, int32_t num, bool needWait);
  static Asked CG_War_End(int32_t secrId, int32_t waveId, const std::vector<HerosInfo>& heroes,
                          const std::vector<KillInfo>& kills, bool needWait);
  static Asked CG_War_Info(int32_t LevelId, bool needWait);
  static Asked CG_War_Hero_In(int32_t LevelId, int32_t waveId, const std::vector<HeroXYInfo>& HeroXYInfoList, bool needWait);
  static Asked CG_War_getReward(int32_t LevelId, int32_t rewardId, bool needWait);
  static Asked CG_Reset_WaveInfo(int32_t waveId, bool needWait);
  static Asked CG_Buy_EliteWaveTimes(bool needWait);
  static Asked CG_EliteWar_getReward(int32_t chapterId, int32_t rewardId, bool needWait);
  static Asked CG_HardWave_getReward(int32_t chapterId, int32_t rewardId, bool needWait);
  static Asked CG_Buy_HardWaveTimes(bool needWait);
  static Asked CG_Pvp_CheckInfo(int32_t waveId, bool needWait);
  static Asked CG_Show_StationedInfo(int32_t waveId, bool needWait);
  static Asked CG_Income_StationedInfo(int32_t waveId, bool needWait);
  static Asked CG_QuickIncome_StationedInfo(bool needWait);
  static Asked CG_StationedInfo(int32_t waveId, int64_t heroKey, bool needWait);
  static Asked CG_AddTime_StationedInfo(int32_t waveId, int32_t timeId, bool needWait);
  static Asked CG_Cancel_StationedInfo(int32_t waveId, bool needWait);
  static Asked CG_QuickGarrison_StationedInfo(bool needWait);
  static Asked CG_On_Hook_Info(bool needWait);
  static Asked CG_Get_On_Hook_Reward(int32_t rewardType, bool needWait);  // 0: resources, 1: items
  static Asked CG_Change_On_Hook_WaveId(int32_t waveId, const std::vector<int64_t>& heroKeys, bool needWait);
  static Asked CG_Show_War_Star_Reward(bool needWait);
  static Asked CG_Get_War_Star_Reward(const std::vector<int32_t>& id, bool needWait);

  // Of a fight that the client plays.
  static Asked CG_GetInto_Fight_Scene(int32_t waveId, bool needWait);
  static Asked CG_Start_Fight(int32_t waveId, int32_t heroStationedNum, const std::vector<int32_t>& heroStationedPosList,
                              bool needWait);
  static Asked CG_Restart_Fight(int32_t waveId, bool needWait);
  static Asked CG_Leave_Fight_Scene(int32_t waveId, bool needWait);
  static Asked CG_War_Report(const CG_War_Report_Msg& report, bool needWait);
};
