#include "battle/war_messages.h"

PerPlayer<std::optional<GC_War_End_Msg>> BattleFieldDataCenter::battleJieSuanMsg;

Asked WarCGMessage::CG_War_Start(int32_t isFast, int32_t waveId, int32_t num, bool needWait) {
  return Send(13600, needWait, isFast, waveId, num);
}
Asked WarCGMessage::CG_War_Sweeps(int32_t isFast, int32_t waveId, int32_t num, bool needWait) {
  return Send(13601, needWait, isFast, waveId, num);
}
Asked WarCGMessage::CG_War_End(int32_t secrId, int32_t waveId, const std::vector<::HerosInfo>& heroes,
                               const std::vector<::KillInfo>& kills, bool needWait) {
  return Send(13605, needWait, secrId, waveId, heroes, kills);
}
Asked WarCGMessage::CG_War_Info(int32_t LevelId, bool needWait) { return Send(13607, needWait, LevelId); }
Asked WarCGMessage::CG_War_Hero_In(int32_t LevelId, int32_t waveId, const std::vector<HeroXYInfo>& HeroXYInfoList,
                                   bool needWait) {
  return Send(13609, needWait, LevelId, waveId, HeroXYInfoList);
}
Asked WarCGMessage::CG_War_getReward(int32_t LevelId, int32_t rewardId, bool needWait) {
  return Send(13611, needWait, LevelId, rewardId);
}
Asked WarCGMessage::CG_Reset_WaveInfo(int32_t waveId, bool needWait) { return Send(13613, needWait, waveId); }
Asked WarCGMessage::CG_Buy_EliteWaveTimes(bool needWait) { return Send(13615, needWait); }
Asked WarCGMessage::CG_EliteWar_getReward(int32_t chapterId, int32_t rewardId, bool needWait) {
  return Send(13616, needWait, chapterId, rewardId);
}
Asked WarCGMessage::CG_HardWave_getReward(int32_t chapterId, int32_t rewardId, bool needWait) {
  return Send(13620, needWait, chapterId, rewardId);
}
Asked WarCGMessage::CG_Buy_HardWaveTimes(bool needWait) { return Send(13622, needWait); }
Asked WarCGMessage::CG_Pvp_CheckInfo(int32_t waveId, bool needWait) { return Send(13625, needWait, waveId); }
Asked WarCGMessage::CG_Show_StationedInfo(int32_t waveId, bool needWait) { return Send(13646, needWait, waveId); }
Asked WarCGMessage::CG_Income_StationedInfo(int32_t waveId, bool needWait) { return Send(13647, needWait, waveId); }
Asked WarCGMessage::CG_QuickIncome_StationedInfo(bool needWait) { return Send(13649, needWait); }
Asked WarCGMessage::CG_StationedInfo(int32_t waveId, int64_t heroKey, bool needWait) {
  return Send(13651, needWait, waveId, heroKey);
}
Asked WarCGMessage::CG_AddTime_StationedInfo(int32_t waveId, int32_t timeId, bool needWait) {
  return Send(13652, needWait, waveId, timeId);
}
Asked WarCGMessage::CG_Cancel_StationedInfo(int32_t waveId, bool needWait) { return Send(13654, needWait, waveId); }
Asked WarCGMessage::CG_QuickGarrison_StationedInfo(bool needWait) { return Send(13655, needWait); }
Asked WarCGMessage::CG_GetInto_Fight_Scene(int32_t waveId, bool needWait) { return Send(13657, needWait, waveId); }
Asked WarCGMessage::CG_On_Hook_Info(bool needWait) { return Send(13659, needWait); }
Asked WarCGMessage::CG_Get_On_Hook_Reward(int32_t rewardType, bool needWait) { return Send(13661, needWait, rewardType); }
Asked WarCGMessage::CG_Change_On_Hook_WaveId(int32_t waveId, const std::vector<int64_t>& heroKeys, bool needWait) {
  return Send(13663, needWait, waveId, heroKeys);
}
Asked WarCGMessage::CG_Show_War_Star_Reward(bool needWait) { return Send(13669, needWait); }
Asked WarCGMessage::CG_Get_War_Star_Reward(const std::vector<int32_t>& id, bool needWait) { return Send(13667, needWait, id); }
Asked WarCGMessage::CG_Leave_Fight_Scene(int32_t waveId, bool needWait) { return Send(13671, needWait, waveId); }
Asked WarCGMessage::CG_Start_Fight(int32_t waveId, int32_t heroStationedNum, const std::vector<int32_t>& heroStationedPosList,
                                   bool needWait) {
  return Send(13673, needWait, waveId, heroStationedNum, heroStationedPosList);
}
Asked WarCGMessage::CG_Restart_Fight(int32_t waveId, bool needWait) { return Send(13675, needWait, waveId); }
Asked WarCGMessage::CG_War_Report(const CG_War_Report_Msg& report, bool needWait) { return Send(13800, needWait, report); }
