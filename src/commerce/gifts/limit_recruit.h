#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// A special recruitment for some days. Each draw brings points, which open boxes and count for a ranking.
struct LimitRecruitRankRewardBean {
  int32_t minRank = 0, maxRank = 0;
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct LimitRecruitRankBean {
  int32_t rank = 0;
  std::string roleName;
  int32_t score = 0;
  Extension extension;
};
struct LimitRecruitScoreRewardBean {
  int32_t scoreId = 0;
  int32_t score = 0;  // points that open the box
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct LimitRecruitMyRankInfoBean {
  int32_t rank = 0;  // -1: none
  int32_t score = 0;
  Extension extension;
};
struct GC_Show_LimitRecruitDetail_Msg {
  static constexpr int16_t wireId = 10008;
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  std::vector<int32_t> rewardScoreIdList;  // boxes that were opened
  std::vector<int32_t> heroId;
  int32_t isOpenVip = 0;  // 0: players of any VIP level can pay with its item
  std::vector<LimitRecruitRankRewardBean> limitRecruitRankRewardList;
  std::vector<LimitRecruitRankBean> limitRecruitRankList;
  std::vector<LimitRecruitScoreRewardBean> limitRecruitScoreRewardList;
  LimitRecruitMyRankInfoBean limitRecruitMyRankInfoBean;
  Extension extension;
};
struct GC_Update_LimitRecruitRank_Msg {
  static constexpr int16_t wireId = 10009;
  int32_t feedback = 0;
  std::vector<LimitRecruitRankBean> limitRecruitRankRewardList;  // the places of the ranking, in spite of the name
  LimitRecruitMyRankInfoBean limitRecruitMyRankInfoBean;
  Extension extension;
};
struct GC_Update_LimitRecruitGetScore_Msg {
  static constexpr int16_t wireId = 10010;
  int32_t feedback = 0;
  int32_t scoreId = 0;  // of the box that was opened
  Extension extension;
};
