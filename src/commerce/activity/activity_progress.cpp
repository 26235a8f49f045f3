// Texts and numbers for the player's progress with a condition of an activity.
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/log.h"

using NorvikLocalization::Get;

namespace OperationActivityDataCenter {
namespace {
// A part that starts with $ is itself the key of a text: "Key#$Name#5" becomes "Key", the text of
// Name, and "5".
std::vector<std::string> Parts(const ActivityItemBean& condition) {
  std::vector<std::string> parts;
  for (auto part : MUtils::Split(condition.progress, "#"))
    parts.push_back(part.starts_with('$') ? Get(part.substr(1)) : std::string(part));
  return parts;
}
// The first part is the key and the rest are its values, so parts must not be empty. "Key#10#4" in
// state NotReached fills the text Key_Red with 10 and 4; Reached and Taken use Key_Green.
std::string Fill(const ActivityItemBean& condition, const std::vector<std::string>& parts) {
  std::vector<FormatValue> values(parts.begin() + 1, parts.end());
  constexpr size_t places = 10;
  while (values.size() < places) values.push_back("");  // placeholders without a value stay empty
  return MUtils::FormatWith(Get(parts[0] + (condition.rewardState == ActivityItemBean::NotReached ? "_Red" : "_Green")), values);
}
// `goal` is the index of the goal, and the player's progress follows it: "Key#10#4" with index 1
// gives 4 of 10. Too few parts give an empty Progress, and a part that isn't a number counts as 0.
Progress Between(const ActivityItemBean& condition, size_t goal) {
  auto parts = MUtils::Split(condition.progress, "#");
  if (parts.size() <= goal + 1) return {};
  return {MUtils::Parse<int64_t>(parts[goal + 1]).value_or(0), MUtils::Parse<int64_t>(parts[goal]).value_or(0)};
}
}  // namespace

// The pointer leads into `detail`, so it is valid only while that message lives and its list stays
// unchanged.
const ActivityItemBean* GetActivityItemBeanById(const GC_Show_ActivityDetail_Msg& detail, int id) {
  auto condition = std::ranges::find(detail.activityItemBeanList, id, &ActivityItemBean::activityItemId);
  return condition == detail.activityItemBeanList.end() ? nullptr : &*condition;
}
std::string GetProgressText(const ActivityItemBean& condition) { return Fill(condition, Parts(condition)); }
// Here the part after the key is the number of a camp, which is shown by its name.
std::string GetSpecialProgressText(const ActivityItemBean& condition) {
  auto parts = Parts(condition);
  if (parts.size() > 1) parts[1] = MUtils::GetCampName(MUtils::PraseInt(parts[1], 0));
  return Fill(condition, parts);
}
std::string Progress::Text() const { return Str(current, '/', goal); }
Progress GetProgressBarValue(const ActivityItemBean& condition) { return Between(condition, 1); }
// The goal is at index 3 in this form: "Key#2#5#10#4" gives 4 of 10.
Progress GetSpecialProgressBarValue(const ActivityItemBean& condition) { return Between(condition, 3); }
// Expects two numbers and no key: "3#10" leaves 7, while "10#10" or any other number of parts
// leaves 0.
int GetLimitNum(const ActivityItemBean& condition) {
  auto parts = MUtils::SplitToIntList(condition.progress, "#");
  return parts.size() == 2 ? std::max(0, parts[1] - parts[0]) : 0;
}

// The table is built at the first call and then kept, so the pointer stays valid. A type without
// colours of its own gives null.
const TitleColors* GetGradientColor(int type) {
  using namespace ActivityTypes;
  auto colors = [](const char* bottom, const char* top, const char* outline) {
    return TitleColors{ParseColor(bottom), ParseColor(top), ParseColor(outline)};
  };
  static const std::map<int, TitleColors> all = {
      {LEVEL_GOAL, colors("ffd25a", "fffbd4", "641828")},    {RECRUIT_GOAL, colors("d27bff", "f6e4ff", "4e0e6f")},
      {LOGIN_GOAL, colors("ffd25a", "fffbd4", "5c2512")},    {WEEK_GIFT, colors("cf9bff", "f8dfff", "53046d")},
      {MONTH_GIFT, colors("ffb137", "ffe1bb", "671817")},    {SUBSTITUTION, colors("ffd25a", "fffbd4", "08525d")},
      {GIFT_ACTIVITY, colors("89e7ff", "d5fcff", "432b6f")}, {RECRUIT_HEROAWARD, colors("8cf0ff", "d7ffff", "2b0c78")},
      {HERO_ACTIVITY, colors("d27bff", "f6e4ff", "432b58")}, {CHANGE_ACTIVITY, colors("ffd25a", "fffbd4", "00371e")},
  };
  auto found = all.find(type);
  return found == all.end() ? nullptr : &found->second;
}
Color GetEffectColor(int type) {
  auto* colors = GetGradientColor(type);
  return colors ? colors->outline : TitleColors().outline;
}
}  // namespace OperationActivityDataCenter
