#include "net/data_bus.h"

#include <deque>
#include <map>
#include <set>

#include "core/per_player.h"

namespace {
using Views = std::vector<DynamicDataCenter::DataReceiveDelegate>;
struct Call {
  DataType type;
  Views views;
  Args args;
  int64_t number;
};
int64_t lastCall = 0;
struct Bus {
  std::map<DataType, Views> views;
  std::set<DataType> received;
  std::deque<Call> calls;
};
PerPlayer<Bus> bus;

std::map<DataType, void (*)()>& Fetches() {
  static std::map<DataType, void (*)()> fetches;
  return fetches;
}

// A newer call takes the place of one that waits for the same views, at the end of the queue.
void EnQueueMsg(DataType type, Views views, Args args) {
  auto at =
      std::find_if(bus->calls.begin(), bus->calls.end(), [&](auto& call) { return call.type == type && call.views == views; });
  if (at != bus->calls.end()) bus->calls.erase(at);
  bus->calls.push_back({type, std::move(views), std::move(args), ++lastCall});
}
}  // namespace

namespace DynamicDataCenter {
bool EnterFetch(DataType dataType, void (*request)()) { return Fetches().try_emplace(dataType, request).second; }

void RequestData(DataType dataType, const DataReceiveDelegate& func, bool sendToServer) {
  auto& views = bus->views[dataType];
  if (std::find(views.begin(), views.end(), func) == views.end()) views.push_back(func);
  if (bus->received.contains(dataType)) return EnQueueMsg(dataType, {func}, {});
  if (auto fetch = Fetches().find(dataType); sendToServer && fetch != Fetches().end()) fetch->second();
}
void RemoveCallBack(DataType dataType, const DataReceiveDelegate& func) { std::erase(bus->views[dataType], func); }

void Publish(DataType dataType, Args paras) {
  auto& views = bus->views[dataType];
  std::erase_if(views, [](auto& view) { return !view; });  // views that were destroyed
  if (!views.empty()) EnQueueMsg(dataType, views, std::move(paras));
}
void MarkReceived(DataType dataType) { bus->received.insert(dataType); }
void RemoveDataMark(DataType dataType) { bus->received.erase(dataType); }
void RemoveDataAndRelatedCallBack(DataType dataType) {
  bus->views.erase(dataType);
  bus->received.erase(dataType);
}

int64_t LastCall() { return lastCall; }
bool IsShown(int64_t upTo) { return bus->calls.empty() || bus->calls.front().number > upTo; }

static void RunFirst() {
  auto call = std::move(bus->calls.front());  // first out of the queue, for a view may publish again
  bus->calls.pop_front();
  if (bus->views[call.type].empty()) return;
  for (auto& view : call.views) Guard("data event", [&] { view(call.args); });
}
// One call a frame keeps the game smooth. When many calls wait, as after a change of scene, several run in one frame, because
// the player would look at empty windows meanwhile.
void Update() {
  constexpr size_t many = 4;
  for (size_t left = 1 + bus->calls.size() / many; left > 0 && !bus->calls.empty(); --left) RunFirst();
}
}  // namespace DynamicDataCenter
