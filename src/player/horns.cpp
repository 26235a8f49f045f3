/*
 * Shows broadcast notices to the player. Those of the two direct messages appear at once, while
 * system notices wait in a queue for each player, from which a timer takes one per round. If the
 * queue is empty, the timer asks the server for more, and the reply shows one immediately.
 */
#include "player/horns.h"

#include <deque>

#include "core/per_player.h"
#include "core/timer_schedule.h"
#include "staticdata/static_data_center.h"

namespace {
struct Horns {
  std::deque<Ptr<Broadcast>> systemBroadcastList;
};
PerPlayer<Horns> horns;

void Show(const Ptr<Broadcast>& notice) {
  // Notices of other types are dropped, but they still use up their turn in the queue.
  if (notice->type == 1 || notice->type == 2) RoleDataCenter::showHorn(notice);
}
bool ShowNext() {
  auto& waiting = horns->systemBroadcastList;
  if (waiting.empty()) return false;
  auto next = waiting.front();
  waiting.pop_front();
  Show(next);
  return true;
}
void UpdateLouder() {
  // Returning before the schedule is renewed ends the cycle.
  if (Session::roleKey == 0) return;  // the player has left
  RoleDataCenter::RequestLouder();
  if (!ShowNext()) BroadcastCGMessage::CG_Get_SystemBroadcastList(false);
}
}  // namespace

void RoleDataCenter::RequestLouder(int64_t milliseconds) {
  // 0 selects the table's interval, but at least a second: 300 becomes 1000. Another value is used
  // as it is.
  if (milliseconds == 0) milliseconds = std::max(StaticDataCenter::GetConstVO()->social.hornrequesttime, 1000);
  TimerSchedule::AddSchedule("UpdateLouder", UpdateLouder, milliseconds);
}

namespace BroadcastGCHandler {
static void GC_Get_BroadcastList(const GC_Get_BroadcastList_Msg& message) {
  for (auto& notice : message.broadcastList) Show(notice);
}
static void GC_Get_Broadcast(const GC_Get_Broadcast_Msg& message) { Show(message.broadcastList); }
static void GC_Get_SystemBroadcastList(const GC_Get_SystemBroadcastList_Msg& message) {
  auto& waiting = horns->systemBroadcastList;
  waiting.insert(waiting.end(), message.systemBroadcastList.begin(), message.systemBroadcastList.end());
  ShowNext();
}
}  // namespace BroadcastGCHandler

MESSAGES(BroadcastGCMessage);
void BroadcastGCMessage::CollectObservers() {
  On(BroadcastGCHandler::GC_Get_BroadcastList);
  On(BroadcastGCHandler::GC_Get_Broadcast);
  On(BroadcastGCHandler::GC_Get_SystemBroadcastList);
}
