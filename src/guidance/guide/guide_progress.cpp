// The player's progress in the guide: loading and saving it, and continuing after an interruption.
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/progress_messages.h"
#include "hero/hero_notes.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "pve/campaign/ids.h"
#include "scene/guide_event.h"
#include "staticdata/static_data_center.h"

namespace BeginnersGuideLogic {
PerPlayer<Guide> guide;

namespace {
constexpr int lastNewbieGroup = 199;  // the groups up to here belong to the first fight

// Sorts the steps of the table into groups.
void Init() {
  auto& groups = guide->groups;
  auto& chain = guide->chain;
  for (auto* row : BeginnersGuideTemplateVODataCenter::Rows()) {
    auto& group = groups[row->groupID];
    group.groupID = row->groupID;
    group.steps.emplace_back(row);
  }
  for (auto& [id, group] : groups) {
    // GuideGroup::at is an index into this order. Steps with equal IDs keep the order of the
    // table.
    std::ranges::stable_sort(group.steps, {}, [](auto& step) { return step->stepID; });
    if (!group.isNewbieForcedGuide() || group.isEventGuide()) continue;
    // The index in the chain tells which group follows and which is the last. Event groups and
    // lessons about functions stay outside the chain.
    group.place = static_cast<int>(chain.size());
    chain.push_back(id);
  }
}
GuideGroup* Find(int groupID) {
  auto at = guide->groups.find(groupID);
  return at == guide->groups.end() ? nullptr : &at->second;
}

// If the player left in the middle of a group, its step names a group that plays first and the step at which the guide continues.
void Resume(const GuideGroup& left, int detailedStep) {
  // detailedStep counts from 1 and names the step to be done next. With 4, three steps are done
  // and the last of them has index 2; 0 and 1 fall back to the first step.
  auto finished = static_cast<size_t>(std::max(detailedStep - 2, 0));
  if (finished >= left.steps.size()) return;
  auto& step = *left.steps[finished];
  auto *before = Find(step.stopGuideID), *next = Find(step.goOnID / 100);
  // Without both groups nothing resumes, and the guide waits for an event that opens a group after
  // the saved one.
  if (!before || !next) return;
  // A goOnID of 20503 means group 205, step 3, so at becomes 2. A step number of 0 counts as 1.
  next->at = static_cast<size_t>(std::clamp(step.goOnID % 100, 1, next->stepCount()) - 1);
  before->at = 0;
  guide->curGroup = next;
  guide->interruptRecoveryGroup = before;
  // Needs curGroup, as the course runs only while that group is current. isOpen stays unset: the
  // group that leads back waits for its opening event or for the city.
  BeginCourse();
  Log::Info(Str("[BeginnersGuide]guide id = ", left.groupID, ", curStep = ", detailedStep, " is interrupted"));
}
}  // namespace

bool GuideGroup::isEventGuide() const {
  auto opens = steps.empty() ? EmGuideEvent::None : steps[0]->openEvent;
  // This is a range test, so the order of the values in EmGuideEvent matters: an event inserted
  // between these two turns the newbie groups it opens into event groups.
  return isNewbieForcedGuide() && opens >= EmGuideEvent::FirstBattleFiled && opens <= EmGuideEvent::ZudadevOnHookGuide;
}

void OnGuideDataReceived(GC_Load_Newguide_Msg msg) {
  auto waiting = std::move(guide->guideCache);  // functions that opened before this message are still to be announced
  *guide = {};
  guide->guideCache = std::move(waiting);
  guide->guideData = std::move(msg);
  // Init appends steps to the groups, so the guide must have been emptied before, or a second
  // message would double them.
  Init();
  auto& data = *guide->guideData;
  if (!IsNewbeWaveFinished()) {
    // An unfinished first fight starts over: 0 makes the search for the next group begin at the
    // front of the chain.
    data.step = 0;
    return;
  }
  auto* left = Find(data.step);
  bool isLast = left && left->place + 1 == static_cast<int>(guide->chain.size());
  // A saved step that names no group counts as finished. If the last group has 5 steps, 6 means
  // finished, while 5 is resumed.
  guide->isAllFinished = !left || (isLast && data.detailedStep > left->stepCount());
  if (!guide->isAllFinished) Resume(*left, data.detailedStep);
}

// The server stores progress only for the newbie guide, not for lessons about functions.
Asked SaveCurGuideSatusToSvr() {
  auto& group = *guide->curGroup;
  auto& data = *guide->guideData;
  if (!group.isNewbieForcedGuide()) return {};
  Asked saved;
  if (group.isEventGuide()) {
    // Runs at the group's start and again after its steps, hence the check for duplicates. An
    // event group counts as played from its start. data.step isn't touched, so the place in the
    // chain is kept.
    if (!IsFinishEventGuide(group.groupID)) data.eventIdList.push_back(group.groupID);
    saved = GuideProgressCGMessage::CG_Eventguide(group.groupID, group.curStep(), true);
  } else {
    data.step = group.groupID;
    data.detailedStep = group.curStep();
    saved = GuideProgressCGMessage::CG_Sync_Newguide(group.groupID, group.curStep(), true);
  }
  DynamicDataCenter::ReceiveData(EmDataType::OnFinishStepGuide);
  return saved;
}
void SetCurGuideStatusOnSvr(int groupID, int stepID) {
  if (!guide->guideData) return;
  guide->guideData->step = groupID;
  guide->guideData->detailedStep = stepID;
  GuideProgressCGMessage::CG_Sync_Newguide(groupID, stepID, true);
}

bool IsNewbeWaveFinished() { return guide->guideData && guide->guideData->step > lastNewbieGroup; }
bool IsPlayerFree() {
  auto& data = guide->guideData;
  auto& free = StaticDataCenter::GetConstVO()->guide;
  // Pairs compare the group first and the step only within the same group: (205, 1) is beyond
  // (204, 9).
  return data && std::pair(data->step, data->detailedStep) > std::pair(free.standbyApplication02, free.standbyApplication03);
}
bool IsBeginnersGuideFinished() { return guide->isAllFinished; }
bool HasSkippedGuide() { return !guide->guideData || guide->guideData->step == skipped; }
bool IsPlaying() { return guide->curGroup; }
bool IsFinishEventGuide(int groupID) {
  return guide->guideData && std::ranges::count(guide->guideData->eventIdList, groupID) > 0;
}
bool IsNotShowGetNewHero() {
  auto& constants = StaticDataCenter::GetConstVO()->guide;
  auto itself = {constants.beginerStepSpecial01, constants.greenHeroGrowUp, constants.beginerStep01};
  return !guide->guideData || std::ranges::count(itself, guide->guideData->step) > 0;
}
// Before the progress has arrived, the player counts as not guided and the guide as finished, but
// new heroes aren't presented yet.
ANSWERS(RoleDataCenter::isGuided, [] { return guide->guideData && !IsPlayerFree(); });
ANSWERS(isGuideFinished, [] { return !guide->guideData || guide->isAllFinished; });
ANSWERS(isInLesson, HasPlayed);
ANSWERS(HeroDataCenter::mayPresent, [] { return !IsNotShowGetNewHero(); });
}  // namespace BeginnersGuideLogic
