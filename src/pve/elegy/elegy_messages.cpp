/*
 * Connects the server's messages about the outposts and about the rooms with the functions of the
 * two data centers that receive them, three for the outposts and four for the rooms.
 */
#include "pve/elegy/elegy_messages.h"

#include "pve/dispatch/dispatch_rooms.h"
#include "pve/elegy/lost_battle_hymn.h"

MESSAGES(ElegyGCMessage);
void ElegyGCMessage::CollectObservers() {
  On(LostBattleHymnDataCenter::ReceiveLostBattleHymnData);
  On(LostBattleHymnDataCenter::ReceiveLostBattleHymnUpdateData);
  On(LostBattleHymnDataCenter::ReceiveLostBattleHymnReportData);
  On(ZudadevOnHookDataCenter::ReceiveRedPointData);
  On(ZudadevOnHookDataCenter::ReceiveInitData);
  On(ZudadevOnHookDataCenter::ReceiveOnHookOrUseItemData);
  On(ZudadevOnHookDataCenter::ReceiveRewardData);
}
