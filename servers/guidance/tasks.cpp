/*
 * Turns what a player has done into main tasks, which unlock one another and are finished once,
 * and daily tasks, which bring points for boxes and start anew each day. Deeds arrive through
 * CountDeed, while levels, waves and heroes are read from their own records. When one of these
 * records changes, Look refreshes the red dot; after a change of the task state, TellNews also
 * sends what differs from the list in `told`. Requests for rewards are checked against the
 * server's own state, and a reward is marked as taken before it is given.
 */
#include "servers/guidance/tasks.h"

#include "guidance/tasks/task_data_center.h"
#include "guidance/tasks/task_messages.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"

COMES_UNASKED(GC_DailyTask_List_Msg, GC_DailyTask_Info_Msg, GC_DailyTask_Integration_Msg);

// The progress of each task, and the rewards that were taken.

namespace {
struct TaskState {
  // The first map keeps counting for main tasks, the second is emptied each day. Daily tasks look
  // up `today` by their own id, so the ids in their table have to equal the values of Deed.
  std::map<int32_t, int32_t> deeds, today;  // by Deed
  std::set<int32_t> committed;              // finished main tasks
  std::set<int32_t> gained, boxes;          // taken today: rewards of tasks, and boxes
  int32_t points = 0;
  int32_t highestHero = 0;  // level of the strongest hero so far; the player may not own him any more
  int32_t lv = 0;           // level of the role; higher levels have more daily tasks
  bool isLit = false;       // the client shows that a task is finished
  // The list as the client last got it, which TellNews compares with the present one.
  GC_DailyTask_List_Msg told;
  int32_t toldAt = 0;  // the role's level when the tasks were sent
};

int32_t CountOf(const TaskTemplateVO& task, TaskState& state) {
  using namespace TaskConditionDefine;
  constexpr int vipLevel = 14;
  switch (task.conditions) {
    case TASK_CLEARBATTLE_FIXID:
      // A comparison, so the count is 1 or 0: with a value of 50, wave 60 gives 1 and wave 49
      // gives 0.
      return Me().Get<RoleWarBean>().maxTongguanWave >= task.value;
    case TASK_ROLE_LVEVL:
      return Me().Get<RoleInfoBean>().lv;
    case TASK_HERO_LV:
      // The maximum is kept in the state, so progress doesn't fall when the strongest hero is
      // gone.
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) state.highestHero = std::max(state.highestHero, hero.lv);
      return state.highestHero;
    case TASK_PUMPING:
      return state.deeds[static_cast<int32_t>(Deed::Recruit)];
    case TASK_ARENA_NUM:
      return state.deeds[static_cast<int32_t>(Deed::FightInArena)];
    case vipLevel:
      return Me().Get<RoleInfoBean>().vipLv;
    default:
      return 0;
  }
}
std::vector<TaskInfoData> MainTasks(TaskState& state) {
  std::vector<TaskInfoData> tasks;
  for (auto* row : TaskTemplateVODataCenter::Rows()) {  // `open` is the task that must be finished first
    // Leaves out finished tasks and those whose predecessor isn't finished. A task with `open` 0
    // has no predecessor.
    if (state.committed.contains(row->taskID) || (row->open != 0 && !state.committed.contains(row->open))) continue;
    int32_t count = CountOf(*row, state);
    auto reached = count >= row->value2 ? ETaskState::CANFINISH : ETaskState::RECEIVE;
    bool canReceive = Me().Get<RoleInfoBean>().lv >= row->level;
    // Too low a role level outweighs a reached goal. The count is capped for display, so 12 of 10
    // is sent as 10.
    tasks.push_back({.taskId = row->taskID,
                     .taskState = canReceive ? reached : ETaskState::CannotReceive,
                     .count = std::min(count, row->value2),
                     .maxCount = row->value2});
  }
  return tasks;
}
void Look(TaskState& state) {
  constexpr int taskCanFinish = 1;
  bool isDone = std::ranges::any_of(MainTasks(state), [](auto& task) { return task.taskState == ETaskState::CANFINISH; });
  // The dot is set only when the answer has changed, since Look runs after many kinds of changes.
  if (state.isLit != isDone) {
    state.isLit = isDone;
    SetRedPoint(taskCanFinish, isDone);
  }
}

std::string Ids(const std::set<int32_t>& ids) {
  std::string text;
  for (int32_t id : ids) text += Str(text.empty() ? "" : ",", id);
  return text;
}
GC_DailyTask_List_Msg DayOf(TaskState& state) {
  GC_DailyTask_List_Msg day{.integral = state.points, .boxids = Ids(state.boxes)};
  for (auto* row : dailytaskTemplateVODataCenter::Rows())
    day.taskDailys_DatasList.push_back({row->id, std::min(state.today[row->id], row->times), state.gained.contains(row->id)});
  return day;
}
void TellDay(TaskState& state) {
  state.toldAt = state.lv;
  Reply(state.told = DayOf(state));
}
// Sends only the changed tasks, unless the list itself has changed.
void TellNews(TaskState& state) {
  // A copy, because `told` is overwritten before the two are compared.
  auto before = state.told;
  // Without an earlier list there is nothing to compare with, and after a new level the whole list
  // is sent again.
  if (before.taskDailys_DatasList.empty() || state.toldAt != state.lv) return TellDay(state);
  state.told = DayOf(state);
  for (auto& task : state.told.taskDailys_DatasList) {
    auto was = std::ranges::find(before.taskDailys_DatasList, task.taskId, &TaskDailyData::taskId);
    if (was == before.taskDailys_DatasList.end() || was->count != task.count || was->isgain != task.isgain)
      Reply(GC_DailyTask_Info_Msg{.taskId = task.taskId, .count = task.count, .isgain = task.isgain});
  }
  if (before.integral != state.told.integral || before.boxids != state.told.boxids)
    Reply(GC_DailyTask_Integration_Msg{.integral = state.told.integral, .boxids = state.told.boxids});
}

// The rewards of a task. They grow with the role's level.
std::vector<RewardSlot> RewardsOf(const dailytaskTemplateVO& task) {
  std::vector<RewardSlot> rewards(task.rewards.begin(), task.rewards.end());
  int32_t lv = Me().Get<RoleInfoBean>().lv;
  // Only rows for exactly this level are added, not those for lower levels.
  for (auto* more : dailyrewardTemplateVODataCenter::Rows())
    if (more->taskId == task.id && more->lv == lv)
      rewards.insert(rewards.end(), more->rewardGroup.begin(), more->rewardGroup.end());
  return rewards;
}
// The tasks bring more points than the boxes need, so nobody has to do all of them. Further points don't count.
void AddPoints(TaskState& state, const dailytaskTemplateVO& task) {
  int32_t most = 0;
  // The cap is the price of the most expensive box: if that is 100, a player with 95 points who
  // earns 10 ends at 100.
  for (auto* box : dailychestTemplateVODataCenter::Rows()) most = std::max(most, box->code);
  state.points = std::min(state.points + task.points, most);
}
// Rewards that the player hasn't taken by the end of the day: of finished tasks, and of boxes that his points would have opened.
std::vector<RewardSlot> LeftOf(TaskState& state) {
  std::vector<RewardSlot> left;
  // A copy of the points, so that working out what is left doesn't change the player's own number.
  int32_t lv = Me().Get<RoleInfoBean>().lv, points = state.points;
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::DailyTask);
  if (function && lv < function->openLv) return left;
  auto add = [&](const auto& rewards) {
    for (auto& reward : rewards) AddTo(left, reward);
  };
  for (auto* task : dailytaskTemplateVODataCenter::Rows())
    if (lv >= task->openlv && state.today[task->id] >= task->times && !state.gained.contains(task->id)) {
      // All tasks are added up before the first box is looked at. With 40 points and two finished
      // tasks of 10 each that weren't collected, a box for 60 counts as opened.
      points += task->points;
      add(RewardsOf(*task));
    }
  for (auto* box : dailychestTemplateVODataCenter::Rows())
    if (points >= box->code && !state.boxes.contains(box->id)) add(box->rewards);
  return left;
}
}  // namespace

void CountDeed(Deed deed, int32_t times) {
  auto& state = Me().Get<TaskState>();
  state.deeds[static_cast<int32_t>(deed)] += times;
  state.today[static_cast<int32_t>(deed)] += times;
}

AT_LOGIN(TaskState& state) {
  Look(state);
  TellDay(state);
}
EVERY_DAY(TaskState& state) {
  // Has to come before the clearing below, because LeftOf reads the counts, points and marks of
  // the day that has ended.
  SendLeft(Me(), "Function_DailyTask", LeftOf(state));
  state.today.clear();
  state.gained.clear();
  state.boxes.clear();
  state.points = 0;
}
CHANGED(TaskState& state) {
  Look(state);
  TellNews(state);
}
CHANGED(const RoleInfoBean& role, TaskState& state) {
  // TellNews compares this level with toldAt, and sends the whole list if they differ.
  state.lv = role.lv;
  Look(state);
}
CHANGED(RoleWarBean&, TaskState& state) { Look(state); }
CHANGED(OwnedHeroes&, TaskState& state) { Look(state); }

ON(TaskCGMessage::CG_Task_OpenTaskPanel, TaskState& state) {
  Reply(GC_Task_AllTaskList_Msg{.taskInfos_DatasList = MainTasks(state)});
}
ON(TaskCGMessage::CG_Task_CommitTask, TaskState& state, int32_t taskId) {
  auto tasks = MainTasks(state);
  auto task = std::ranges::find(tasks, taskId, &TaskInfoData::taskId);
  // Finished tasks are missing from MainTasks, so a second request for the same reward is refused
  // here.
  if (task == tasks.end() || task->taskState != ETaskState::CANFINISH) return Reply(GC_Task_RewardList_Msg{Refused::NothingLeft});
  state.committed.insert(taskId);
  auto& rewards = TaskTemplateVODataCenter::GetTemplateVO(taskId)->rewards;
  GiveAndShow({rewards.begin(), rewards.end()});
  Reply(GC_Task_RewardList_Msg{});
}

ON(TaskCGMessage::CG_TaskDaily_Reward, TaskState& state, int32_t taskId) {
  auto row = dailytaskTemplateVODataCenter::GetTemplateVO(taskId);
  // The insert stands last on purpose: it marks the reward as taken only if the tests before it
  // have passed, and it fails if the mark was already there.
  if (!row || state.today[taskId] < row->times || !state.gained.insert(taskId).second)
    return Reply(GC_TaskDaily_Reward_Msg{Refused::NothingLeft});
  AddPoints(state, *row);
  GiveAndShow(RewardsOf(*row));
  Reply(GC_TaskDaily_Reward_Msg{});
}
ON(TaskCGMessage::CG_TaskDaily_IntegrationReward, TaskState& state, int32_t boxId) {
  auto box = dailychestTemplateVODataCenter::GetTemplateVO(boxId);
  // Opening a box doesn't use up points; the mark in `boxes` is what keeps it from being opened
  // twice in a day.
  if (!box || state.points < box->code || !state.boxes.insert(boxId).second)
    return Reply(GC_TaskDaily_IntegrationReward_Msg{Refused::NothingLeft});
  GiveAndShow({box->rewards.begin(), box->rewards.end()});
  Reply(GC_TaskDaily_IntegrationReward_Msg{});
}
