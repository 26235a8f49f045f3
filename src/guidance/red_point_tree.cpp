#include "core/per_player.h"
#include "core/player_prefer_entries.h"
#include "core/timer_schedule.h"
#include "engine/scene_object.h"
#include "guidance/red_point_messages.h"
#include "net/data_bus.h"
#include "net/ids.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/new_day.h"
#include "ui/red_points.h"

namespace {
struct Asked {
  std::set<DataType> come;
  std::map<std::string, int64_t> counts;  // the last answer for each key
  std::set<std::string> shownInVisit;
};
PerPlayer<Asked> asked;

// Whether the dot may light now. A reminder lights once per visit to the city, or once a day and whenever there is more than
// before.
bool IsDue(const RedPointRule& rule, bool isMore) {
  auto& [seenIn, shownAt] = rule.reminder;
  if (shownAt.empty()) return seenIn.empty() || !asked->shownInVisit.contains(rule.key);
  auto time = PlayerPreferEntries::GetString(shownAt);
  return isMore || time.empty() || MUtils::IsNewDay(std::strtoll(time.c_str(), nullptr, 10));
}

bool IsComplete(const RedPointRule& rule) {
  return std::ranges::all_of(rule.data, [](auto type) { return asked->come.contains(type); });
}
void Ask(const RedPointRule& rule) {
  bool isReminder = !rule.reminder.seenIn.empty() || !rule.reminder.shownAt.empty();
  if (isReminder && !RedPointManager::IsShowRedPoint()) return;  // a hidden dot would count as shown
  auto answer = rule.ask();
  TimerSchedule::RemoveSchedule(rule.key);
  if (answer.askAgain > 0)
    TimerSchedule::AddSchedule(
        rule.key, [&rule] { Ask(rule); }, answer.askAgain);

  int64_t news = answer.news.value_or(answer.count);
  auto before = asked->counts.find(rule.key);
  bool isMore = before != asked->counts.end() && news > before->second;
  // Counts from before all data have come are no base for comparison: the missing data would look like news.
  if (IsComplete(rule)) asked->counts[rule.key] = news;
  if (!IsDue(rule, isMore)) return;
  if (isMore) answer.count = std::max<int64_t>(answer.count, 1);
  if (answer.count > 0) {
    asked->shownInVisit.insert(rule.key);
    if (auto& name = rule.reminder.shownAt; !name.empty())
      PlayerPreferEntries::SetString(name, std::to_string(SystemDataCenter::GetServerTime()));
  }
  RedPointManager::Publish(rule.key, answer.count, answer.about);
}

// Follows all data that the rules name, and asks a rule again when its data change.
class RedPointTree : public Component {
 public:
  void Follow() {
    asked->shownInVisit.clear();
    std::set<DataType> types{EmDataType::SYSTEM_TIME};
    for (auto* rule : RedPointRule::All()) types.insert(rule->data.begin(), rule->data.end());
    for (auto type : types) {
      std::array<char, 16> name{};
      std::memcpy(name.data(), &type, sizeof type);
      DynamicDataCenter::RequestData(type, {HandleBase(this), name, [type](const Args&) { OnData(type); }});
    }
  }

 private:
  static void OnData(DataType type) {
    asked->come.insert(type);
    for (auto* rule : RedPointRule::All()) {
      auto& data = rule->data;
      // Daily rules are asked again as time passes, as a new day may begin while the player is in the city.
      bool isDaily = !rule->reminder.shownAt.empty();
      bool isAbout = std::ranges::count(data, type) > 0 || (isDaily && type == EmDataType::SYSTEM_TIME);
      if (isAbout) Guard(rule->key, [&] { Ask(*rule); });
    }
  }
};
COMPONENT(RedPointTree, Component);

void StartCity() {
  static Handle<RedPointTree> tree;
  if (!tree) {
    auto* object = SceneObject::Create("RedPoints");
    object->survivesSceneChange = true;
    tree = object->Add<RedPointTree>();
  }
  tree->Follow();
  // At the login the server sends the red dots without a request.
  if (Main::curState != Main::GS_LOGIN) RedpointCGMessage::CG_Red_Point(true);
}
ANSWERS(Main::startingCity, StartCity);

void StopWaiting() {
  for (auto* rule : RedPointRule::All()) TimerSchedule::RemoveSchedule(rule->key);
}
AT_START { Session::AtLeave().push_back(StopWaiting); }
}  // namespace

// When the function "red dots" opens, all dots are asked again, as they were hidden until now.
static void LightAll() {
  RedPointManager::DispatcherAllRedPoint();
  for (auto* rule : RedPointRule::All())
    if (std::ranges::any_of(rule->data, [](auto type) { return asked->come.contains(type); }))
      Guard(rule->key, [&] { Ask(*rule); });
}
WHEN_OPENED(Functions::RedPoint, LightAll());
