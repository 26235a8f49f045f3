#pragma once
#include "core/per_player.h"
#include "guidance/tasks/task_records.h"
#include "staticdata/commerce/daily_rewards.h"
#include "staticdata/shared/tasks.h"
#include "ui/rewards.h"

// What a task asks for.
namespace TaskConditionDefine {
enum : int {
  TASK_CLEARBATTLE_FIXID = 1,
  TASK_CLEARBATTLE_TIMES = 2,
  TASK_ROLE_LVEVL = 16,
  TASK_ARENA_NUM = 18,
  TASK_ARENA_RANK = 19,
  TASK_HERO_LV = 25,
  TASK_PUMPING = 32
};
}

// The tasks of the main road and the achievements, as the server keeps them.
struct UITaskInfoData {
  TaskInfoData serverData;
  Row<TaskTemplateVO> templetaData;
};
namespace TaskDataCenter {
extern PerPlayer<std::vector<TaskInfoData>> humanTasks;
void SetTaskList(const GC_Task_AllTaskList_Msg& msg);
std::vector<UITaskInfoData> GetAllTaskList();  // the most important ones first, then those that are nearly done
}  // namespace TaskDataCenter

// Goals for each day. They give rewards and points, and the points open boxes.
struct DailyTaskData {
  enum DailyTaskStatus { gained, unfinish, finished };
  Row<dailytaskTemplateVO> tmpl;
  TaskDailyData taskDailyData;
  DailyTaskStatus GetTaskStatus() const;
  Rewards GetRewards() const;
};
enum class BoxStaus { none, Opened, CanOpen, close };

namespace DailyTaskDatacenter {
struct Day {
  std::vector<DailyTaskData> tasks;
  int integral = 0;
  std::vector<int32_t> boxList;  // taken
  int curRewardTask = 0;         // its reward has been asked for
};
extern PerPlayer<Day> day;
const std::vector<DailyTaskData>& GetDailyTaskList();  // what can be claimed first, what was claimed last
BoxStaus GetBoxStatus(const dailychestTemplateVO& box);
}  // namespace DailyTaskDatacenter
