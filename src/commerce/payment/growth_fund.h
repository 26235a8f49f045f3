#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "ui/awards.h"
#include "ui/super_grid.h"

// The growth fund: it is bought once, and pays diamonds at each of some role levels.
struct FundRewardInfo {
  int32_t lv = 0;
  int32_t isAward = 0;
  Extension extension;
};
struct GC_Show_LevelUpFund_Msg {
  static constexpr int16_t wireId = 11501;
  int32_t feedback = 0;
  int32_t isActive = 0;  // above 0: it was bought
  int32_t activeCount = 0;
  std::vector<FundRewardInfo> fundRewardList;  // the levels whose reward was taken
  Extension extension;
};
struct GC_Active_LevelUpFund_Msg {
  static constexpr int16_t wireId = 11503;
  int32_t feedback = 0;
  int32_t isActive = 0;
  int32_t activeCount = 0;
  Extension extension;
};
struct GC_Award_LevelUpFund_Msg {
  static constexpr int16_t wireId = 11505;
  int32_t feedback = 0;
  FundRewardInfo fundRewardInfo;
  Extension extension;
};
class LevelupfundCGMessage : CGMessage {
 public:
  static constexpr Request<11500> CG_Show_LevelUpFund{};
  static constexpr Request<11502> CG_Active_LevelUpFund{};  // never sent: when a player buys the fund, the server activates it
  static constexpr Request<11504, int32_t> CG_Award_LevelUpFund{"lv"};
};

namespace GrowthFundDataCenter {
struct FundState {
  bool isTold = false;  // whether the server has sent the state of the fund
  bool IsActive = false;
  std::set<int> taken;         // levels
  bool isRecommended = false;  // whether the fund was recommended by a red dot, which happens once on a new day
};
extern PerPlayer<FundState> fund;

void GrowthFundShow(const Ptr<GC_Show_LevelUpFund_Msg>& msg);
void GrowthFundActive(const Ptr<GC_Active_LevelUpFund_Msg>& msg);
void GrowthFundAward(const Ptr<GC_Award_LevelUpFund_Msg>& msg);

struct Step {
  int level = 0, diamonds = 0;
};
std::vector<Step> GetGrowthFundList();  // all steps, those that can still be taken first
}  // namespace GrowthFundDataCenter

class UIGrowthFundItemDetail : public UISuperGridCell<GrowthFundDataCenter::Step> {
 public:
  CHILD(Label, limitLabel);
  CHILD(AwardCtrl, award);
  CHILD(ProgressBar, expSlider);
  CHILD(Label, expSliderTextLab);
  CHILD(Button, rewardBtn);
  CHILD(SceneObject, areadyObj);
  void Show() override;
  void OnRewardBtnClick() { LevelupfundCGMessage::CG_Award_LevelUpFund(data.level, true); }
};
