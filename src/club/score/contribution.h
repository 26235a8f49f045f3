#pragma once
#include "club/hall/club_data_center.h"
#include "net/messages.h"

// Members give to the club, each way once a day. Its score of the day opens boxes, which each member takes.

struct BoxInfo {
  int32_t lv = 0, num = 0;  // the box's place, and how many have taken it
  Extension extension;
};
struct GC_Get_Contribute_State_Msg {
  int32_t feedback = 0;
  std::vector<int32_t> rewardScoreIdList;       // boxes that the player has taken
  int32_t scoreLv = 0;                          // the club level whose boxes they are
  std::vector<int32_t> contributeFinishIdList;  // what the player has given today
  std::vector<BoxInfo> boxInfos;
  Extension extension;
};
struct GC_Get_Score_Reward_Msg {
  int32_t feedback = 0;
  int32_t scoreId = 0;
  Extension extension;
};
struct GC_Contribution_Msg {
  int32_t feedback = 0;
  int32_t contributeId = 0;
  Extension extension;
};

class ClubContributionCGMessage : CGMessage {
 public:
  static Asked CG_Get_Score_Reward(int32_t scoreId, int32_t clubId, bool needWait) {
    return Send(20036, needWait, scoreId, clubId);
  }
  static Asked CG_Contribution(int32_t contributeId, int32_t clubId, bool needWait) {
    return Send(20038, needWait, contributeId, clubId);
  }
};

namespace ClubDataCenter {
inline PerMember<GC_Get_Contribute_State_Msg> contributions;
void GetContributState(const GC_Get_Contribute_State_Msg& told);
void GetScoreReward(const GC_Get_Score_Reward_Msg& taken);
void GetContribution(const GC_Contribution_Msg& given);
}  // namespace ClubDataCenter
