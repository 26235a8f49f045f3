#include "battle/war_messages.h"

PerPlayer<std::optional<GC_War_End_Msg>> BattleFieldDataCenter::battleJieSuanMsg;

void WarCGMessage::CG_War_Start(int32_t isFast, int32_t waveId, int32_t num, bool needWait) {
  Send(13600, needWait, isFast, waveId, num);
}
void WarCGMessage::CG_War_Sweeps(int32_t isFast, int32_t waveId, int32_t num, bool needWait) {
  Send(13601, needWait, isFast, waveId, num);
}
void WarCGMessage::CG_War_End(int32_t secrId, int32_t waveId, const std::vector<::HerosInfo>& heroes,
                              const std::vector<::KillInfo>& kills, bool needWait) {
  Send(13605, needWait, secrId, waveId, heroes, kills);
}
void WarCGMessage::CG_War_Info(int32_t LevelId, bool needWait) { Send(13607, needWait, LevelId); }
void WarCGMessage::CG_War_Hero_In(int32_t LevelId, int32_t waveId, const std::vector<HeroXYInfo>& HeroXYInfoList, bool needWait) {
  Send(13609, needWait, LevelId, waveId, HeroXYInfoList);
}
void WarCGMessage::CG_War_getReward(int32_t LevelId, int32_t rewardId, bool needWait) {
  Send(13611, needWait, LevelId, rewardId);
}
void WarCGMessage::CG_Reset_WaveInfo(int32_t waveId, bool needWait) { Send(13613, needWait, waveId); }
void WarCGMessage::CG_Buy_EliteWaveTimes(bool needWait) { Send(13615, needWait); }
void WarCGMessage::CG_EliteWar_getReward(int32_t chapterId, int32_t rewardId, bool needWait) {
  Send(13616, needWait, chapterId, rewardId);
}
void WarCGMessage::CG_HardWave_getReward(int32_t chapterId, int32_t rewardId, bool needWait) {
  Send(13620, needWait, chapterId, rewardId);
}
void WarCGMessage::CG_Buy_HardWaveTimes(bool needWait) { Send(13622, needWait); }
void WarCGMessage::CG_Pvp_CheckInfo(int32_t waveId, bool needWait) { Send(13625, needWait, waveId); }
void WarCGMessage::CG_Show_StationedInfo(int32_t waveId, bool needWait) { Send(13646, needWait, waveId); }
void WarCGMessage::CG_Income_StationedInfo(int32_t waveId, bool needWait) { Send(13647, needWait, waveId); }
void WarCGMessage::CG_QuickIncome_StationedInfo(bool needWait) { Send(13649, needWait); }
void WarCGMessage::CG_StationedInfo(int32_t waveId, int64_t heroKey, bool needWait) { Send(13651, needWait, waveId, heroKey); }
void WarCGMessage::CG_AddTime_StationedInfo(int32_t waveId, int32_t timeId, bool needWait) {
  Send(13652, needWait, waveId, timeId);
}
void WarCGMessage::CG_Cancel_StationedInfo(int32_t waveId, bool needWait) { Send(13654, needWait, waveId); }
void WarCGMessage::CG_QuickGarrison_StationedInfo(bool needWait) { Send(13655, needWait); }
void WarCGMessage::CG_GetInto_Fight_Scene(int32_t waveId, bool needWait) { Send(13657, needWait, waveId); }
void WarCGMessage::CG_On_Hook_Info(bool needWait) { Send(13659, needWait); }
void WarCGMessage::CG_Get_On_Hook_Reward(int32_t rewardType, bool needWait) { Send(13661, needWait, rewardType); }
void WarCGMessage::CG_Change_On_Hook_WaveId(int32_t waveId, const std::vector<int64_t>& heroKeys, bool needWait) {
  Send(13663, needWait, waveId, heroKeys);
}
void WarCGMessage::CG_Show_War_Star_Reward(bool needWait) { Send(13669, needWait); }
void WarCGMessage::CG_Get_War_Star_Reward(const std::vector<int32_t>& id, bool needWait) { Send(13667, needWait, id); }
void WarCGMessage::CG_Leave_Fight_Scene(int32_t waveId, bool needWait) { Send(13671, needWait, waveId); }
void WarCGMessage::CG_Start_Fight(int32_t waveId, int32_t heroStationedNum, const std::vector<int32_t>& heroStationedPosList,
                                  bool needWait) {
  Send(13673, needWait, waveId, heroStationedNum, heroStationedPosList);
}
void WarCGMessage::CG_Restart_Fight(int32_t waveId, bool needWait) { Send(13675, needWait, waveId); }
void WarCGMessage::CG_War_Report(const CG_War_Report_Msg& report, bool needWait) { Send(13800, needWait, report); }
