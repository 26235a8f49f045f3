#include "hero/lineup/lineup_messages.h"

#include "hero/lineup/common_formation.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"

Asked LineupCGMessage::CG_Change_Battle_Array(int32_t battleType, const std::vector<int64_t>& heroKeys, bool needWait) {
  return Send(13665, needWait, battleType, heroKeys);
}
Asked LineupCGMessage::CG_Show_Arena_Embattle(bool needWait) { return Send(10106, needWait); }
Asked LineupCGMessage::CG_Arena_Embattle_Hero(const std::vector<ArenaEmbattleInfo>& arenaEmbattleList, bool needWait) {
  return Send(10107, needWait, arenaEmbattleList);
}

static void GC_Init_Battle_Array(const GC_Init_Battle_Array_Msg& message) {
  CommonFormation::Receive(message.battleType, message.heroKeys);
}
static void GC_Arena_Embattle_Hero(const GC_Arena_Embattle_Hero_Msg& message) {
  ArenaDataCenter::OnMyFormationDataReceived(message.arenaEmbattleList);
  DynamicDataCenter::ReceiveData(EmDataType::ARENA_DATA);
}

MESSAGES(LineupGCMessage);
void LineupGCMessage::CollectObservers() {
  On(10108, GC_Arena_Embattle_Hero);
  On(13666);
  On(13677, GC_Init_Battle_Array);
}
