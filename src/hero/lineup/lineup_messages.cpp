/*
 * Passes the server's line-up messages on: those with a battle type go to CommonFormation, the
 * main line-up to ArenaDataCenter.
 */
#include "hero/lineup/lineup_messages.h"

#include "hero/lineup/common_formation.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"

static void GC_Init_Battle_Array(const GC_Init_Battle_Array_Msg& message) {
  CommonFormation::Receive(message.battleType, message.heroKeys);
}
static void GC_Arena_Embattle_Hero(const GC_Arena_Embattle_Hero_Msg& message) {
  ArenaDataCenter::OnMyFormationDataReceived(message.arenaEmbattleList);
  // Sent after the list is stored, so that listeners read the new line-up.
  DynamicDataCenter::ReceiveData(EmDataType::ARENA_DATA);
}

MESSAGES(LineupGCMessage);
void LineupGCMessage::CollectObservers() {
  On(GC_Arena_Embattle_Hero);
  On<GC_Change_Battle_Array_Msg>();
  On(GC_Init_Battle_Array);
}
