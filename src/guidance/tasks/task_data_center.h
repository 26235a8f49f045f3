#pragma once
#include "core/per_player.h"
#include "guidance/tasks/task_records.h"
#include "net/asked.h"
#include "staticdata/commerce/daily_rewards.h"
#include "staticdata/shared/tasks.h"
#include "ui/rewards.h"

// Numbers from the table of tasks. This is the column `type`:
enum class ETaskTypeDefine { TRUNK = 1, RECHARGE, VIP, BRANCH };
// What the player has to do, the column `conditions`:
// clang-format off
namespace TaskConditionDefine {
enum : int {
  TASK_CLEARBATTLE_FIXID = 1, TASK_CLEARBATTLE_TIMES = 2, TASK_GET_HERO_TRAITLV = 15, TASK_ROLE_LVEVL, TASK_SNATCH_CHIP_NUM,
  TASK_ARENA_NUM, TASK_ARENA_RANK, TASK_ORNAMENT_STRENG, TASK_PUMPING_EQUIPMENT, TASK_PUMPING_HERO, TASK_CHANGE_EQUIPMENT,
  TASK_MYSTERIOUS_SHOP, TASK_HERO_LV, TASK_EQUIPMENT_LV, TASK_HERO_STAR, TASK_HERO_ORANGE_STAR, TASK_PUMPING_1, TASK_PUMPING_2,
  TASK_ORNAMENT_GRAB, TASK_PUMPING, TASK_GIVEN_HERO_STAR
};
static_assert(TASK_ARENA_NUM == 18 && TASK_HERO_LV == 25 && TASK_GIVEN_HERO_STAR == 33);
}
// Kinds of tasks, by name; 24 is free.
namespace TaskTypeDefine {
enum : int {
  None, HUMAN_LEVEL_UP, SKILL_LEVEL_UP, ENHANCE_EQUIP, ATTACK_ARENA, FINISH_PETPUB, FINISH_MISSION, FIND_NPC, ROLE_NAME,
  FINISH_CUTPET, FINISH_MISSION_HOOK, FINISH_HAS_PET, FINISH_PET_TOARRAY, FINISH_MONEY_TREE, FINISH_LOOK_MAIL, FINISH_MISSION_ALL,
  FINISH_MISSION_ONCE, FINISH_MISSION_TYPE, FINISH_MISSION_HOOK_TYPE, GEM_LEVEL_UP, GODEQUIP_UPLEVEL, ATTACK_ARENA_WIN,
  OFFLINE_TEAM_MISSION, PET_LEVEL_UP, FINISH_PET_UP_STAR = 25
};
}
// clang-format on

// Main tasks and achievements with the progress that the server stores.
struct UITaskInfoData {
  TaskInfoData serverData;
  Row<TaskTemplateVO> templetaData;
};
namespace TaskDataCenter {
extern PerPlayer<std::vector<TaskInfoData>> humanTasks;
void SetTaskList(const GC_Task_AllTaskList_Msg& msg);
inline const std::vector<TaskInfoData>& GetAllTasks() { return *humanTasks; }
std::vector<TaskInfoData> GetOneStateList(ETaskState state);
std::vector<UITaskInfoData> GetAllTaskList();  // sorted by importance, then by progress
}  // namespace TaskDataCenter

// Daily tasks give rewards and points, and the points open boxes.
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
  std::vector<int32_t> boxList;  // boxes that were claimed
  std::map<int, Asked> claims;   // open requests for rewards, by task
};
extern PerPlayer<Day> day;
const std::vector<DailyTaskData>& GetDailyTaskList();  // tasks that can be claimed come first, claimed ones last
BoxStaus GetBoxStatus(const dailychestTemplateVO& box);
}  // namespace DailyTaskDatacenter
