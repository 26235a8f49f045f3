#include "pve/elegy/elegy_messages.h"

#include "pve/dispatch/dispatch_rooms.h"
#include "pve/elegy/lost_battle_hymn.h"

MESSAGES(ElegyGCMessage);
void ElegyGCMessage::CollectObservers() {
  On(16101, LostBattleHymnDataCenter::ReceiveLostBattleHymnData);
  On(16102, LostBattleHymnDataCenter::ReceiveLostBattleHymnUpdateData);
  On(16103, LostBattleHymnDataCenter::ReceiveLostBattleHymnReportData);
  On(16104, ZudadevOnHookDataCenter::ReceiveRedPointData);
  On(16106, ZudadevOnHookDataCenter::ReceiveInitData);
  On(16108, ZudadevOnHookDataCenter::ReceiveOnHookOrUseItemData);
  On(16110, ZudadevOnHookDataCenter::ReceiveRewardData);
}
