#pragma once
#include "commerce/activity/activity_records.h"

struct ThunderGodRank {
  int64_t uid = 0;
  int32_t rankIndex = 0;  // 0: not in the ranking
  std::string roleName;
  int64_t roleLv = 0;
  int32_t image = 0;
  int32_t headframeId = 0;
  int64_t fightPower = 0;
  Extension extension;
};
struct GC_Show_Thunder_GodDetail_Msg {
  static constexpr int16_t wireId = 31001, answers[] = {10001};
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  ThunderGodRank myRank;
  // Rewards for places; `progress` holds the first and the last place of each.
  std::vector<ActivityItemBean> rankActivityItemList;
  ActivityItemBean reachStandardActivityItem;  // the reward for reaching a certain power
  std::vector<ThunderGodRank> rankList;
  Extension extension;
};
struct GC_ThunderGod_Update_Item_Msg {
  static constexpr int16_t wireId = 31002;
  int32_t feedback = 0;
  ActivityItemBean reachStandardActivityItem;
  Extension extension;
};
