/*
 * Shows the contest for power: a list of players, the player's own place and power, a countdown,
 * and a progress bar with reward boxes. The list and the own place arrive as answers to rank
 * requests, while the rewards, the end time and the picture come from the activity that Race()
 * finds. SetGMData draws this second part on opening and again when the activity's details arrive.
 * The two parts can come in either order, so SetGMData also refreshes the lines already on show.
 */
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/activity/race_row.h"
#include "commerce/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "guidance/tasks/ids.h"
#include "guidance/tasks/points_box.h"
#include "player/ids.h"
#include "social/ranking/ids.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"

using NorvikLocalization::Get;
using Rankings::PowerRanking;

namespace {
// Looked up at each use instead of being kept, because another activity can take its place while
// the screen is open. Callers test the result for null.
OperationActivityPtr Race() { return OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::RANK_POWER); }
}  // namespace

// A box with the reward for reaching a certain power. It stands at that value of the progress bar.
class UIRankRewardBox : public Component {
 public:
  CHILD(Sprite, closeBoxGo);
  CHILD(Sprite, openBoxGo);
  CHILD(SceneObject, readyEffect);
  CHILD(Label, numLabel);

  // A taken box shows the open picture, a reached one the closed picture with the effect, and any
  // other only the closed picture.
  void SetInfo(int64_t rewardValue, const ActivityItemBean& bean) {
    reward = bean;
    openBoxGo->Owner().SetActive(bean.rewardState == ActivityItemBean::Taken);
    closeBoxGo->Owner().SetActive(bean.rewardState != ActivityItemBean::Taken);
    readyEffect->SetActive(bean.rewardState == ActivityItemBean::Reached);
    numLabel->SetText(MUtils::FormatNumber(rewardValue));
  }
  void OnBoxClick() {
    using enum ActivityItemBean::State;
    auto status = reward.rewardState == Taken     ? BoxStaus::Opened
                  : reward.rewardState == Reached ? BoxStaus::CanOpen
                                                  : BoxStaus::close;
    // The delegate holds a copy of the id, so a later SetInfo on this box can't change which
    // reward is claimed. If there is no activity by then, nothing is sent.
    VoidDelegate take = [id = reward.activityItemId] {
      if (auto race = Race()) OperationActivityDataCenter::ClaimReward(race->activityListData.activityId, id, 1);
    };
    OpenPanel(UIPanelDefine::DailyTaskBoxAwardPanel, Rewards(reward.itemRewardList), status, take);
  }

 private:
  ActivityItemBean reward;
};
COMPONENT(UIRankRewardBox, Component, OnBoxClick);

// The ranking of an activity in which players compete for power.
class PowerRankPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, npcImage);  // the activity's picture
  CHILD(UICountDownTimer, timeLbl);
  CHILD(Label, myRank);
  CHILD(Label, myPower);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRaceRankItem, rankItem);
  CHILD(ProgressBar, progressSlider);
  CHILDREN(UIRankRewardBox, taskBoxList, 5);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankGrid->StartAnew();
    Follow(EmDataType::RANKING_SHOW, &PowerRankPanel::SetData, false);
    Follow(EmDataType::RANKING_SELF, &PowerRankPanel::SetMyData, false);
    Follow(EmDataType::OperationActivityShowItemDetail, &PowerRankPanel::SetGMData, false);
    AskUntilTold(*this, [] { return RankCGMessage::CG_Show_Rank(PowerRanking, true); });
    AskUntilTold(*this, [] { return RankCGMessage::CG_Self_Rank(PowerRanking, true); });
    // The next activity of this kind has other rewards.
    Follow(EmDataType::OperationActivityShowList, &PowerRankPanel::AskForDetail, false);
    SetGMData();
  }
  void OnHelpBtnClick() {
    if (auto race = Race()) UIHelpPanel::Show(Get(race->activityListData.activityNotice));
  }

 private:
  void AskForDetail() {
    auto race = Race();
    if (race)
      AskUntilTold(*this, [race] { return race->AskForDetail(true); });
    else
      Log::Info("PowerRankPanel has no GM data response.");
  }
  // The same events also bring other rankings.
  template <class Message>
  static bool IsOfRace(const Args& args) {
    // The type is tested first, so a different message isn't read as this one.
    return args.Has<Ptr<Message>>(0) && args.Get<Ptr<Message>>(0)->rankType == PowerRanking;
  }
  void SetData(const Args& args) {
    if (IsOfRace<GC_Show_Rank_Msg>(args)) rankGrid->SetInfoList(RankRowsOf(args), rankItem);
  }
  void SetMyData(const Args& args) {
    if (!IsOfRace<GC_Self_Rank_Msg>(args)) return;
    auto self = args.Get<Ptr<GC_Self_Rank_Msg>>(0);
    myRank->SetText(self->rank > 0 ? std::to_string(self->rank) : Get("RankingNoRank"));
    myPower->SetText(self->rankValue);
  }
  void SetGMData() {
    auto race = Race();
    auto own = race ? race->MyRewardData() : OperationActiviyData::MyReward();
    if (race) {
      timeLbl->CountDownTo(race->EndTime());
      npcImage->SetTexture(MUtils::PraseInt(race->activityListData.activityPic, npcImage->fixImageID));
    }
    // Without a maximum there is no share to compute, so the bar is hidden and its division
    // skipped.
    progressSlider->Owner().SetActive(own.max > 0);
    if (own.max > 0) progressSlider->value = static_cast<float>(own.current) / static_cast<float>(own.max);
    auto* bar = progressSlider->Owner().Get<Widget>();
    // Goes over the boxes, not the steps: with 3 steps, boxes 0 to 2 are filled and the other two
    // hidden.
    for (size_t i = 0; i < taskBoxList.size(); ++i) {
      taskBoxList[i]->Owner().SetActive(i < own.steps.size());
      if (i >= own.steps.size()) continue;
      auto [value, bean] = own.steps[i];
      taskBoxList[i]->SetInfo(value, *bean);
      // With a maximum of 1200, a step at 300 has the share 0.25. If the bar's rectangle starts at
      // -200 and is 400 wide, the box lands 100 to the left of the bar's position.
      float share = static_cast<float>(value) / static_cast<float>(own.max);
      taskBoxList[i]->Owner().position.x = bar->Owner().position.x + bar->LocalRect().left + bar->LocalRect().Width() * share;
    }
    rankGrid->RefreshShowingItem();  // the rewards in the list are known only now
  }
};
COMPONENT(PowerRankPanel, UIPanelCtrlBase, OnHelpBtnClick);
PANEL(PowerRankPanel, UIPanelDefine::PowerRankPanel);
