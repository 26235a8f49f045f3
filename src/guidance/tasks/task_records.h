/*
 * Holds the records in which the server reports main tasks, daily tasks and activity points. Main
 * tasks come as a whole list; daily tasks come as a list with points and claimed boxes, and later
 * as updates of one task or of the points.
 */
#pragma once
#include "net/wire.h"

// The player's tasks in the server's messages.

enum class ETaskState : uint8_t { CannotReceive = 0, RECEIVE = 2, CANFINISH = 3, FINISH = 4 };

struct TaskInfoData {
  int32_t taskId = 0;
  ETaskState taskState{};
  uint8_t taskNewState = 0;
  int32_t count = 0, maxCount = 0;
  Extension extension;
};
struct GC_Task_AllTaskList_Msg {
  static constexpr int16_t wireId = 13500, answers[] = {13501};
  int32_t feedback = 0;
  std::vector<TaskInfoData> taskInfos_DatasList;
  Extension extension;
};

// The first three fields are filled by position when a single task is updated, so their order
// matters.
struct TaskDailyData {
  int32_t taskId = 0;
  int32_t count = 0;   // times done today
  int32_t isgain = 0;  // 1: its reward was taken
  Extension extension;
};
struct GC_DailyTask_List_Msg {
  static constexpr int16_t wireId = 13504;
  int32_t feedback = 0;
  int32_t integral = 0;  // the day's activity points
  std::string boxids;    // claimed boxes: "1,2"
  std::vector<TaskDailyData> taskDailys_DatasList;
  Extension extension;
};
struct GC_DailyTask_Integration_Msg {
  static constexpr int16_t wireId = 13505;
  int32_t feedback = 0;
  int32_t integral = 0;
  std::string boxids;
  Extension extension;
};
// Carries no task id, so the receiver has to find the claimed task through its own open requests.
struct GC_TaskDaily_Reward_Msg {
  static constexpr int16_t wireId = 13508;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_TaskDaily_IntegrationReward_Msg {
  static constexpr int16_t wireId = 13510;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_DailyTask_Info_Msg {
  static constexpr int16_t wireId = 13506;
  int32_t feedback = 0;
  int32_t taskId = 0, count = 0, isgain = 0;
  Extension extension;
};
