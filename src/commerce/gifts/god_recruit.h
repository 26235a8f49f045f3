#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// An activity for the ordinary recruitment: some heroes come more often, each with a gift, and lucky draws bring another gift.
struct NewLimitRecruitHeroBean {
  int32_t heroId = 0;
  RewardData heroGiftReward;
  Extension extension;
};
struct GC_Show_NewLimitRecruitDetail_Msg {
  static constexpr int16_t wireId = 10033;
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  std::string dec;
  RewardData luckGiftReward;
  std::vector<NewLimitRecruitHeroBean> nsewLimitRecruitHeroList;
  Extension extension;
};

namespace LimitGodHeroDataCenter {
int64_t GetCountDownTime();  // ms until the event ends; below 0 afterwards
const std::string& GetActivityDes();
const RewardData& GetLuckGiftReward();  // the reward of one lucky draw
const std::vector<NewLimitRecruitHeroBean>& GetNewLimitHeroList();
const NewLimitRecruitHeroBean* GetRecruitHeroBeanByIndex(int index);  // null: there is none
int GetHeroBeanIndexByHeroId(int heroId);                             // 0 for an unknown hero
}  // namespace LimitGodHeroDataCenter
