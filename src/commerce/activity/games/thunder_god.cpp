/*
 * Keeps the latest ranking detail for the player and shows it in a panel with the places, their
 * rewards and the reward for reaching a power. Messages are stored in thunder before they are
 * passed on, and the panel's handlers read that state instead of their arguments. The smaller
 * award message replaces just the power reward inside the stored detail. When the countdown ends,
 * isOver withdraws the offer until the state is emptied after the activity.
 */
#include "commerce/activity/games/thunder_god.h"
#include "city/function_button.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/activity/games/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/rank_row.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/red_points.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

// A ranking of the players with the strongest heroes. It has rewards by place, and one for everyone who reaches a certain power.

namespace {
struct ThunderState {
  Ptr<GC_Show_Thunder_GodDetail_Msg> thorPowerActivity;
  bool isOver = false;  // the countdown has ended while the screen was open
};
PerPlayer<ThunderState> thunder;

AT_START {
  whenActivityChanges.emplace(THORPOWERACTIVITY, [](bool runs) {
    auto& detail = thunder->thorPowerActivity;
    // Emptying the whole state also clears isOver, without which the next activity would stay
    // hidden from the offers.
    if (!runs && detail && !IsRunning(detail->activityId)) *thunder = {};  // the next activity may have begun already
  });
}

void OnReceiveThorPowerMessage(Ptr<GC_Show_Thunder_GodDetail_Msg> message) {
  // The end time is converted once, in the message itself, so the stored detail and whoever
  // receives the message see the same value.
  message->endTime = EndTimeOf(message->endTime);
  thunder->thorPowerActivity = message;
  DynamicDataCenter::ReceiveData(EmDataType::ThorPowerActivity, message);
}
void OnReceiveThorPowerAwardMessage(Ptr<GC_ThunderGod_Update_Item_Msg> message) {
  // Without a stored detail there is nothing to update. The message is still passed on, which is
  // why SetAwardData() checks for the detail itself.
  if (auto& detail = thunder->thorPowerActivity) detail->reachStandardActivityItem = message->reachStandardActivityItem;
  DynamicDataCenter::ReceiveData(EmDataType::ThorPowerActivityAward, message);
}
}  // namespace

OFFERED(Functions::ThorPower, IsActivityOpen(THORPOWERACTIVITY) && !thunder->isOver);
MESSAGES(ThunderGodGCMessage);
void ThunderGodGCMessage::CollectObservers() {
  On(OnReceiveThorPowerMessage);
  On(OnReceiveThorPowerAwardMessage);
}

// Used for the list and for the player's own row, so both show the same fields in the same form.
static RankRow RowOf(const ThunderGodRank& info) {
  return {info.rankIndex,
          {info.uid, info.roleName, info.image, info.headframeId, static_cast<int32_t>(info.roleLv)},
          std::to_string(info.fightPower)};
}

class UIThorPowerRewardItem : public UISuperGridCell<ActivityItemBean> {
 public:
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(Label, rankAwardLabel);
  void Show() override {
    awardCtrl->ShowAwards(data.itemRewardList);
    // A progress of "4#10" is shown as 4-10, and "1#1" as a plain 1.
    auto range = MUtils::SplitToIntList(data.progress, "#");
    if (range.size() >= 2)
      rankAwardLabel->SetText(
          Get("powerRank_NumberList", range[0] == range[1] ? std::to_string(range[0]) : Str(range[0], '-', range[1])));
  }
};
COMPONENT(UIThorPowerRewardItem, UISuperGridItemCtrl);

class UIThorPowerPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, thorPowerGrid);
  TEMPLATE(UIRankItemDetail, thorPowerItem);
  CHILD(UISuperGrid, rankAwardGrid);
  TEMPLATE(UIThorPowerRewardItem, rankAwardItem);
  CHILD(UIRankItemDetail, mine);
  CHILD(AwardGridCtrl, awardGridCtrl);
  CHILD(Label, powerReachLabel);
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(UIButton3, awardButton);
  CHILD(SceneObject, completeLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto* grid : {&*thorPowerGrid, &*rankAwardGrid}) grid->StartAnew();
    // Both handlers are registered before the detail is requested, so that they are in place when
    // the answer comes.
    Follow(EmDataType::ThorPowerActivity, &UIThorPowerPanel::RefreshPanel);
    Follow(EmDataType::ThorPowerActivityAward, &UIThorPowerPanel::SetAwardData);
    if (auto activity = GetActivityByTYpe(THORPOWERACTIVITY))
      AskUntilTold(*this, [activity] { return activity->AskForDetail(true); });
  }
  void OnClickAwardButton() {
    // The ids are read at the moment of the click, so the claim concerns the latest stored detail.
    // The button itself changes when SetAwardData() next runs.
    if (auto& detail = thunder->thorPowerActivity)
      OperationActivityDataCenter::ClaimReward(detail->activityId, detail->reachStandardActivityItem.activityItemId, 0);
  }
  void ClickBtnHelp() { UIHelpPanel::Show(Get("thorPower_HelpDetail")); }

 private:
  void RefreshPanel(const Args& args) {
    auto& detail = thunder->thorPowerActivity;
    if (args.empty() || !detail) return;  // old data may belong to an activity that has ended
    std::vector<RankRow> rows;
    for (auto& one : detail->rankList) rows.push_back(RowOf(one));
    thorPowerGrid->SetInfoList(rows, thorPowerItem);
    rankAwardGrid->SetInfoList(detail->rankActivityItemList, rankAwardItem);
    mine->Show(RowOf(detail->myRank));
    // Place 0 has no number to show. The text is set after Show(), which has just filled the row
    // from that 0.
    if (detail->myRank.rankIndex == 0) mine->rankLabel->SetText(Get("thorPower_NotOnRank"));
    countDownTimer->SetShowTimeFunc(TimeWithDays);
    // The countdown also runs while the screen is closed. When it ends, another activity may have begun.
    countDownTimer->CountDownTo(detail->endTime, Bound(this, [this, detail] {
                                  // The capture copies the pointer, although detail is a reference
                                  // here. It therefore still names the message this countdown was
                                  // started for, and any newer message, even for the same
                                  // activity, makes the comparison fail and leaves the ending to
                                  // the newer countdown.
                                  if (detail == thunder->thorPowerActivity) TimeOver();
                                }));
    SetAwardData();
  }
  // Runs after a full detail and after an award message alone, so the reward is drawn the same way
  // in both cases. Taken swaps the button for the label; in the other states the button stays
  // visible and its state tells whether the power has been reached.
  void SetAwardData() {
    if (!thunder->thorPowerActivity) return;
    using enum ActivityItemBean::State;
    auto& reward = thunder->thorPowerActivity->reachStandardActivityItem;
    awardGridCtrl->ShowAwards(reward.itemRewardList);
    auto power = MUtils::SplitToIntList(reward.progress, "#");
    // The first number is the power, but two are required: "500#900" shows 500, while "500" alone
    // leaves the label empty.
    powerReachLabel->SetText(power.size() < 2 ? "" : Get("thorPower_NeedPower", power[0]));
    completeLabel->SetActive(reward.rewardState == Taken);
    awardButton->Owner().SetActive(reward.rewardState != Taken);
    awardButton->SetState(reward.rewardState == Reached);
  }
  void TimeOver() {
    // isOver has to be set before the offers are refreshed, because the condition of this offer
    // reads it.
    thunder->isOver = true;
    MainCityUIPanel::RefreshOffers();
    CloseClick();
  }
};
COMPONENT(UIThorPowerPanel, UIPanelCtrlBase, OnClickAwardButton, ClickBtnHelp);
PANEL(UIThorPowerPanel, UIPanelDefine::UIThorPowerPanel);
