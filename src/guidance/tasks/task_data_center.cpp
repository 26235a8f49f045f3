/*
 * Keeps each player's main tasks and daily tasks, fills them from the server's messages and
 * announces the changes on the data bus. CollectObservers ties each message to its handler, and
 * the handlers for daily tasks write into day before they announce, so that listeners read the new
 * values. Screens and the red dot work only from this stored state.
 */
#include "guidance/tasks/task_data_center.h"

#include "core/event_sender.h"
#include "core/text.h"
#include "guidance/tasks/ids.h"
#include "guidance/tasks/task_messages.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/red_points.h"

PerPlayer<DailyTaskDatacenter::Day> DailyTaskDatacenter::day;
PerPlayer<std::vector<TaskInfoData>> TaskDataCenter::humanTasks;

FETCH(PLAYER_ALL_TASK, TaskCGMessage::CG_Task_OpenTaskPanel(true));
KEEPS(DailyTaskIntegral, [](int kind, int) -> std::optional<int64_t> {
  return kind == ItemKinds::Integral ? std::optional(DailyTaskDatacenter::day->integral) : std::nullopt;
});

// Replaces the whole list. The copy of the old one serves to tell new tasks, which send ReciveTask
// before OnTaskDataReceive. Events go out inside the loop, so a listener finds the list filled
// only up to the task it hears about.
void TaskDataCenter::SetTaskList(const GC_Task_AllTaskList_Msg& msg) {
  auto before = *humanTasks;
  humanTasks->clear();
  for (auto& task : msg.taskInfos_DatasList) {
    // If an id comes twice, the later record wins and takes the later place.
    std::erase_if(*humanTasks, [&](auto& known) { return known.taskId == task.taskId; });
    humanTasks->push_back(task);
    bool isNew = std::ranges::count(before, task.taskId, &TaskInfoData::taskId) == 0;
    if (isNew) EventSender::SendEvent(EventTypeDefine::ReciveTask, Store(task.taskId));
    EventSender::SendEvent(EventTypeDefine::OnTaskDataReceive, Store(task.taskId));
  }
  // The list doesn't count as received, so that each screen that opens asks the server for a new one.
  DynamicDataCenter::ReceiveSubData(EmDataType::PLAYER_ALL_TASK);
}
std::vector<TaskInfoData> TaskDataCenter::GetOneStateList(ETaskState state) {
  auto tasks = *humanTasks;
  std::erase_if(tasks, [state](auto& task) { return task.taskState != state; });
  return tasks;
}
// Joins each task with its table row; a task without a row is left out.
std::vector<UITaskInfoData> TaskDataCenter::GetAllTaskList() {
  std::vector<UITaskInfoData> all;
  for (auto& task : *humanTasks)
    if (auto row = TaskTemplateVODataCenter::GetTemplateVO(task.taskId, true)) all.push_back({task, row});
  // Sorts by descending priority, then by the finished share: at equal priority 3 of 4 (0.75)
  // comes before 1 of 2 (0.5). The max keeps a maxCount of 0 from dividing by zero.
  std::ranges::stable_sort(all, std::greater(), [](auto& task) {
    return std::pair(task.templetaData->priority,
                     static_cast<double>(task.serverData.count) / std::max(task.serverData.maxCount, 1));
  });
  return all;
}

DailyTaskData::DailyTaskStatus DailyTaskData::GetTaskStatus() const {
  // A taken reward outweighs the count. With times at 3, a count of 2 is unfinish and 3 is
  // finished.
  return taskDailyData.isgain != 0 ? gained : taskDailyData.count < tmpl->times ? unfinish : finished;
}
Rewards DailyTaskData::GetRewards() const {
  Rewards rewards = tmpl->rewards;
  if (auto more = RowsBy<&dailyrewardTemplateVO::taskId, &dailyrewardTemplateVO::lv>::First(tmpl->id, RoleDataCenter::Info().lv))
    for (auto& reward : more->rewardGroup) rewards.NewItem(reward.kind, reward.id, reward.count);
  return rewards;
}

namespace DailyTaskDatacenter {
const std::vector<DailyTaskData>& GetDailyTaskList() {
  // Relies on the order of the enum: negated, finished is -2, unfinish -1 and gained 0. It sorts
  // the stored list itself, so references to single tasks don't keep their meaning across a call.
  std::ranges::stable_sort(day->tasks, {}, [](auto& task) { return std::pair(-task.GetTaskStatus(), task.tmpl->showserial); });
  return day->tasks;
}
BoxStaus GetBoxStatus(const dailychestTemplateVO& box) {
  // Claimed boxes are checked first, since the points still suffice after the claim. For a box
  // with code 60, 59 points give close and 60 give CanOpen.
  if (std::ranges::count(day->boxList, box.id) > 0) return BoxStaus::Opened;
  return day->integral < box.code ? BoxStaus::close : BoxStaus::CanOpen;
}

static void DailyTaskIntegration(const auto& msg) {
  day->integral = msg->integral;
  day->boxList = MUtils::GetIntArrayInString(msg->boxids, ',');
  // A 0 must not count as a claimed box, because CanDo compares the length of this list with the
  // number of boxes.
  std::erase(day->boxList, 0);
  DynamicDataCenter::ReceiveData(EmDataType::DailyTaskIntegral, msg);
}
// Builds the list from the table for the player's level, then lays the server's records over it. A
// task that the server doesn't mention keeps a count of 0, and a record for a task that isn't open
// is ignored.
static void ReciveDailyTaskList(const Ptr<GC_DailyTask_List_Msg>& msg) {
  day->tasks.clear();
  for (Row<dailytaskTemplateVO> row : dailytaskTemplateVODataCenter::Rows())
    if (RoleDataCenter::Info().lv >= row->openlv) day->tasks.push_back({row, {.taskId = row->id}});
  for (auto& task : day->tasks)
    if (auto told = std::ranges::find(msg->taskDailys_DatasList, task.tmpl->id, &TaskDailyData::taskId);
        told != msg->taskDailys_DatasList.end())
      task.taskDailyData = *told;
  DynamicDataCenter::ReceiveData(EmDataType::DailyTaskList, msg);
  // Also wakes the red dot, which follows DailyTaskIntegral but not DailyTaskList.
  DailyTaskIntegration(msg);
}
static void ReceiveIntegration(const Ptr<GC_DailyTask_Integration_Msg>& msg) { DailyTaskIntegration(msg); }
static void UpdateDailyTaskInfo(const Ptr<GC_DailyTask_Info_Msg>& msg) {
  for (auto& task : day->tasks)
    if (task.tmpl->id == msg->taskId) task.taskDailyData = {msg->taskId, msg->count, msg->isgain};
  DynamicDataCenter::ReceiveData(EmDataType::DailyTaskUpdate, msg);
}
// The reply names no task, so the one whose request in claims is being answered gets marked.
static void ReceiveReward(const Ptr<GC_TaskDaily_Reward_Msg>& msg) {
  for (auto& task : day->tasks)
    if (day->claims[task.tmpl->id].IsBeingAnswered()) task.taskDailyData.isgain = 1;
  DynamicDataCenter::ReceiveData(EmDataType::DailyTaskReward, msg);
}
static void ReceiveBox(const Ptr<GC_TaskDaily_IntegrationReward_Msg>& msg) {
  DynamicDataCenter::ReceiveData(EmDataType::DailyTaskIntegrationReward, msg);
}

// The dot is lit while any reward or box is left to claim.
static int CanDo() {
  // Unfinished tasks count too, so the result is 0 only when every listed task is gained and as
  // many boxes are claimed as the table has.
  bool isOpen = std::ranges::any_of(day->tasks, [](auto& task) { return task.GetTaskStatus() != DailyTaskData::gained; });
  return isOpen || std::ssize(day->boxList) < std::ranges::ssize(dailychestTemplateVODataCenter::Rows());
}
static const RedPointRule dot("DailyTaskCanDo", {EmDataType::DailyTaskIntegral, EmDataType::PLAYERINFO}, CanDo);
static const RedPointRule dotAfterTask("DailyTaskCanDo", {EmDataType::DailyTaskUpdate}, CanDo);
}  // namespace DailyTaskDatacenter

MESSAGES(TaskGCMessage);
void TaskGCMessage::CollectObservers() {
  On(TaskDataCenter::SetTaskList);
  On<GC_Task_RewardList_Msg>([] { TaskCGMessage::CG_Task_OpenTaskPanel(false); });  // asks for the remaining tasks
  On(DailyTaskDatacenter::ReciveDailyTaskList);
  On(DailyTaskDatacenter::ReceiveIntegration);
  On(DailyTaskDatacenter::UpdateDailyTaskInfo);
  On(DailyTaskDatacenter::ReceiveReward);
  On(DailyTaskDatacenter::ReceiveBox);
}
