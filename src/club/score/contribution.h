#pragma once
#include "club/hall/club_data_center.h"
#include "net/messages.h"

// Members contribute to the club; they can use each kind of contribution once a day. The club's score of the day opens reward
// boxes for every member.

struct BoxInfo {
  int32_t lv = 0, num = 0;  // number of the box or gift; how many members have taken it
  Extension extension;
};
struct GC_Get_Contribute_State_Msg {
  static constexpr int16_t wireId = 20035;
  int32_t feedback = 0;
  std::vector<int32_t> rewardScoreIdList;       // boxes that the player has taken
  int32_t scoreLv = 0;                          // the club level that decides which boxes there are
  std::vector<int32_t> contributeFinishIdList;  // the contributions that the player has made today
  std::vector<BoxInfo> boxInfos;
  Extension extension;
};
struct GC_Get_Score_Reward_Msg {
  static constexpr int16_t wireId = 20037;
  int32_t feedback = 0;
  int32_t scoreId = 0;
  Extension extension;
};
struct GC_Contribution_Msg {
  static constexpr int16_t wireId = 20039;
  int32_t feedback = 0;
  int32_t contributeId = 0;
  Extension extension;
};

class ClubContributionCGMessage : CGMessage {
 public:
  static constexpr Request<20036, int32_t, int32_t> CG_Get_Score_Reward{"scoreId", "clubId"};
  static constexpr Request<20038, int32_t, int32_t> CG_Contribution{"contributeId", "clubId"};
};

namespace ClubDataCenter {
inline PerMember<GC_Get_Contribute_State_Msg> contributions;
void GetContributState(const GC_Get_Contribute_State_Msg& told);
void GetScoreReward(const GC_Get_Score_Reward_Msg& taken);
void GetContribution(const GC_Contribution_Msg& given);
}  // namespace ClubDataCenter
