#pragma once
#include "core/event_dispatcher.h"
#include "net/data_type.h"
#include "net/wire.h"

// Red dots tell the player where something can be done. Each kind of dot has a key, under which its state is published; the
// dots that templates put on buttons follow that key (ui/red_dots.h). A feature adds a dot with one rule:
//   static const RedPointRule freeDraw("RecruitCanFree", {EmDataType::RECRUIT_SHOW}, [] { return HasFreeDraw(); });

// What a rule found: how many things wait for the player, and which, for dots in lists.
struct RedPointAnswer {
  int64_t count;
  std::vector<int64_t> about;  // keys or ids
  int64_t askAgain = 0;        // milliseconds after which the rule is asked again, even without new data
  // When this grows, a dot that the player has put out is lit again at once. Without it that happens when the count grows.
  std::optional<int64_t> news;

  RedPointAnswer(std::integral auto count) : count(static_cast<int64_t>(count)) {}
  RedPointAnswer(std::vector<int64_t> about) : count(std::ssize(about)), about(std::move(about)) {}
  // For something that the player gets when a countdown is over.
  static RedPointAnswer In(int64_t milliseconds) {
    RedPointAnswer answer(milliseconds <= 0);
    answer.askAgain = milliseconds;
    return answer;
  }
};

// For a dot that only reminds: it goes out once the player has opened the panel `seenIn`, though there is still something to do.
// It comes back with the next visit of the city, or, where the device keeps the time under `shownAt`, on the next day or when
// there is more than before.
struct RedPointReminder {
  std::string seenIn, shownAt;
};

// Tells when there is something to do. `ask` is called once all of `data` have come, and again with each change of them.
class RedPointRule {
 public:
  using Ask = std::function<RedPointAnswer()>;
  RedPointRule(std::string key, std::vector<DataType> data, Ask ask, RedPointReminder reminder = {});
  RedPointRule(const RedPointRule&) = delete;
  static const std::vector<const RedPointRule*>& All();

  const std::string key;
  const std::vector<DataType> data;
  const Ask ask;
  const RedPointReminder reminder;
};

// A point as the server tells it. What the parameters mean depends on the type: an activity, a level.
struct RedPointInfo {
  int32_t type = 0;
  int32_t isLight = 0;
  int64_t param1 = 0, param2 = 0, param3 = 0, param4 = 0, param5 = 0;
  Extension extension;

  auto Params() const { return std::array{param1, param2, param3, param4, param5}; }
};
using RedPointInfos = Ptr<std::vector<RedPointInfo>>;

struct GC_Red_Point_Msg {
  static constexpr int16_t wireId = 12900, answers[] = {12901};
  int32_t feedback = 0;
  std::vector<RedPointInfo> redPointsList;
  Extension extension;
};

namespace RedPointManager {
// What was published under each key: nothing, a count with or without the ids of what was counted, or the RedPointInfos that the
// server has lit.
inline EventDispatcher eventDispatcher;
inline void Publish(const std::string& key, int64_t count, const std::vector<int64_t>& about = {}) {
  eventDispatcher.DispatchEvent(key, about.empty() ? Args::Of(count) : Args::Of(count, about));
}

inline std::vector<Callback<const Args&>> panelCloseDelegate;  // told the id of each panel that closes

bool HasServerPoints(const std::string& key);  // the server's points tell more than a count, which would replace them
bool IsShowRedPoint();                         // whether the function of red dots is open; most dots need it
std::string KeyOf(int type);                   // of a type that the server names
void HandleRedPointMessage(const GC_Red_Point_Msg& msg);
void DispatcherAllRedPoint();  // publishes all again, for dots that couldn't show before
void RemoveAllData(bool cleanFunc);

// Points that the client lights as the server would.
void OperationActiviyModeExchange(int activityId, bool isLight);
void ClubContributClicked(bool isLight);
void LadderMatchGetReward(bool isLight);
}  // namespace RedPointManager
