/*
 * Keeps the last status of the activity that the server sent, lets the player claim its rewards,
 * and plays the raffle. A status message is stored first and then announced on the data bus, which
 * makes an open panel redraw. An award message either goes to the open panel as an animation, or
 * its rewards are shown at once and the status is requested again. While an animation runs, the
 * raffle's part of the panel is left alone. When it ends, the panel changes the stored status
 * itself and redraws from it.
 */
#include "commerce/gifts/feedback.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/gifts/ids.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/time.h"
#include "net/data_bus.h"
#include "player/granted_rewards.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/anniversary.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

namespace {
// An example for the open places: with drawNum 2 and drawStatus 0 there are three. After today's
// draw drawNum is 3 and drawStatus 1, so there are still three.
struct FeedbackState {
  GC_Show_FeedBack_Data_Msg told;
  // Tells an answer from a fresh state, whose zeros would read as rewards that can be taken.
  bool isTold = false;
  // The number of places that today's draw fills.
  int OpenPlaces() const { return std::min(Feedback::draws, told.drawNum + (told.drawStatus == 0)); }
};
PerPlayer<FeedbackState> feedback;
OFFERED(Functions::Feedback, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::FEEDBACK));
}  // namespace

void FeedbackDataCenter::ReceiveFeedbackShowData(const Ptr<GC_Show_FeedBack_Data_Msg>& message) {
  *feedback = {*message, true};
  // Comes after the state is stored, because the panel's handler reads the state and not the
  // message.
  DynamicDataCenter::ReceiveData(EmDataType::FeedbackPlay, message);
}
void FeedbackDataCenter::ReceiveFeedbackAwardData(const Ptr<GC_Get_FeedBack_Award_Msg>& message) {
  auto* panel = UIPanelManagerLocal::instance ? UIPanelManagerLocal::instance->TryGetPanel(UIPanelDefine::OperationGreateFeedback)
                                              : nullptr;
  // Only a draw whose panel is active gets the animation, and EndDraw then shows its rewards. The
  // other kinds, and a draw that arrives after the panel was left, go on below.
  if (message->type == Feedback::Draw && panel && panel->isUIActive())
    return panel->Owner().TellAll("StartDrawAnim", Store(message));
  SystemGCHandler::ShowGranted(message->drawRewardList);
  // The award message doesn't change the stored status, so the buttons only follow once this
  // answer arrives.
  ActivityCGMessage::CG_Show_FeedBack_Data(true);
}
MESSAGES(FeedbackGCMessage);
void FeedbackGCMessage::CollectObservers() {
  On(FeedbackDataCenter::ReceiveFeedbackShowData);
  On(FeedbackDataCenter::ReceiveFeedbackAwardData);
}

// A place of the raffle. Each day opens one more.
struct FeedbackGridBean {
  int day = 0;
  bool isOpen = false;
  RewardData reward;
};
class UIOperationFeedbackAwardCtrl : public UISuperGridCell<FeedbackGridBean> {
 public:
  CHILD(SceneObject, imgShade);
  CHILD(AwardCtrl, awardCtrl);
  CHILD(Label, labDay);
  void Show() override {
    // A flicker that still runs would soon overwrite the reward set below.
    drawing_.Stop();
    awardCtrl->showTipsOnClick = true;
    imgShade->SetActive(!data.isOpen);
    labDay->SetText(Get(Str("Feedback_draw_Day0", data.day)));
    awardCtrl->Owner().SetActive(data.reward.rewardKind > 0);
    if (data.reward.rewardKind > 0) awardCtrl->SetRewardData(data.reward);
  }
  // Flickers through the prizes until it stops at the one that was drawn.
  Routine Draw(std::vector<RewardData> prizes, RewardData drawn) {
    // The member lets Show stop the flicker, while the returned routine lets the panel wait for
    // its end.
    drawing_ = Flicker(std::move(prizes), std::move(drawn));
    return drawing_;
  }

 private:
  Routine Flicker(std::vector<RewardData> prizes, RewardData drawn) {
    // Show hides the icon of a place without a reward, so it has to come back before the flicker.
    awardCtrl->Owner().SetActive(true);
    awardCtrl->showTipsOnClick = false;
    // Three steps for each prize: 5 prizes make 15 steps of 0.2 seconds, so 3 seconds. Without
    // prizes the loop is skipped, no index is drawn from an empty list, and the drawn reward
    // appears at once.
    for (size_t left = prizes.size() * 3; left > 0; --left) {
      awardCtrl->SetRewardData(prizes[static_cast<size_t>(Random::Seen().Whole(0, static_cast<int>(prizes.size())))]);
      co_await Seconds(0.2f);
    }
    awardCtrl->SetRewardData(drawn);
    awardCtrl->showTipsOnClick = true;
  }
  Routine drawing_;
};
COMPONENT(UIOperationFeedbackAwardCtrl, UISuperGridItemCtrl);

class UIOperationGreatFeedbackPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(Label, lblTimeDesFeedbackTime);
  CHILD(AwardGridCtrl, timeAwards);
  CHILD(Label, lblAwardNameDesFeedbackTime);
  CHILD(Button, btnFeedbackTime);
  CHILD(Label, lblTimeDesFeedbackLevel);
  CHILD(AwardGridCtrl, levelAwards);
  CHILD(Label, lblAwardNameDesFeedbackLevel);
  CHILD(Button, btnFeedbackLevel);
  CHILD(Label, lblTimeDesFeedbackVip);
  CHILD(Button, btnFeedbackVip);
  CHILD(UISuperGrid, uiAwadGrid);
  TEMPLATE(UIOperationFeedbackAwardCtrl, place);
  CHILD(Label, lblTimeDesFeedbackRaffle);
  CHILD(Label, lblAwardDesFeedbackRaffle);
  CHILD(Button, btnFeedbackRaffle);
  CHILD(Button, btnGiftBag);
  CHILD(SceneObject, giftBagClose);
  CHILD(SceneObject, giftBagOpen);  // shown if the box was taken
  CHILD(SceneObject, feedbackRaffle7GiftBagEffect);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto& button : {btnFeedbackTime, btnFeedbackLevel, btnFeedbackVip, btnFeedbackRaffle, btnGiftBag})
      button->SetInteractable(false);  // until the server has told what can be taken
    Follow(EmDataType::FeedbackPlay, &UIOperationGreatFeedbackPanel::UpdatedFeedbackUI);
    Follow(EmDataType::PLAYERINFO, &UIOperationGreatFeedbackPanel::ShowThanks);  // a purchase may bring a VIP level
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_FeedBack_Data(true); });
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    if (!drawing_.Running()) return;
    drawing_.Stop();
    EndDraw();  // if the player leaves during the animation, the rewards show at once
  }
  void OnFeedbackTimeClick() { Take(Feedback::Time); }
  void OnFeedbackLevelClick() { Take(Feedback::Level); }
  void OnFeedbackVipClick() { Take(Feedback::Vip); }
  void OnFeedbackDayRaffleClick() { Take(Feedback::Draw); }
  void OnFeedbackBoxClick() { Take(Feedback::Box); }
  // Reached by name from ReceiveFeedbackAwardData. The message is also kept in drawn_, because
  // EndDraw needs it even if _OnClose has stopped the routine.
  void StartDrawAnim(Ptr<GC_Get_FeedBack_Award_Msg> drawn) {
    drawn_ = std::move(drawn);
    drawing_ = Draw(drawn_);
  }

 private:
  static void Take(int kind) {
    // After a refusal the stored status may be out of date, so it is requested again and the
    // buttons follow the answer.
    ActivityCGMessage::CG_Get_FeedBack_Award(kind, true).IfRefused([] { ActivityCGMessage::CG_Show_FeedBack_Data(true); });
  }
  void UpdatedFeedbackUI() {
    if (!feedback->isTold) return;
    countDownTimer->StartCountDown(feedback->told.lastTime.Left());
    ShowThanks();
    // Refilling the grid now would disturb the flickering cells. EndDraw catches up on it.
    if (!drawing_.Running()) ShowRaffle();
  }
  void ShowThanks() {
    // The player's data can change before the first answer has come, so this needs its own check.
    if (!feedback->isTold) return;
    auto& told = feedback->told;
    auto& role = RoleDataCenter::Info();
    auto since = MUtils::GetDateTimeByJAVALong(role.creatTime);
    lblTimeDesFeedbackTime->SetText(Get("Feedback_time_time_des", since.year, since.month, since.day, told.timeDay));
    // The amounts grow with the days or the level: a row with a count of 10 shows 300 after 30
    // days. At most one reward is shown for the days and four for the level.
    auto forDays = Thanks(Feedback::Time, told.timeDay, 1), forLevel = Thanks(Feedback::Level, role.lv, 4);
    timeAwards->ShowAwards(forDays);
    lblAwardNameDesFeedbackTime->SetText(InWords(forDays, "Feedback_time_award_des"));
    btnFeedbackTime->SetInteractable(told.timeStatus == 0);
    lblTimeDesFeedbackLevel->SetText(Get("Feedback_level_time_des", told.timeDay, role.lv));
    levelAwards->ShowAwards(forLevel);
    lblAwardNameDesFeedbackLevel->SetText(InWords(forLevel, "Feedback_level_award_des"));
    btnFeedbackLevel->SetInteractable(told.levelStatus == 0);
    lblTimeDesFeedbackVip->SetText(Get("Feedback_vip_time_des", role.vipLv));
    btnFeedbackVip->SetInteractable(told.vipStatus == 0);
  }
  void ShowRaffle() {
    auto& told = feedback->told;
    lblTimeDesFeedbackRaffle->SetText(Get("Feedback_draw_time_des", told.drawNum));
    // The conditions on drawNum exclude each other. At 7 draws this button stays off even if
    // drawStatus is 0, and only then can the box be ready.
    btnFeedbackRaffle->SetInteractable(told.drawStatus == 0 && told.drawNum < Feedback::draws);
    bool isBoxReady = told.giftStatus == 0 && told.drawNum >= Feedback::draws;
    btnGiftBag->SetInteractable(isBoxReady);
    feedbackRaffle7GiftBagEffect->SetActive(isBoxReady);
    giftBagClose->SetActive(told.giftStatus == 0);
    giftBagOpen->SetActive(told.giftStatus == 1);
    int places = feedback->OpenPlaces();
    // Names the next day that is still shaded: with three open places it is day 4. Once all seven
    // are open, the text is empty.
    lblAwardDesFeedbackRaffle->SetText(places < Feedback::draws ? Get("Feedback_draw_grid_des", places + 1) : "");
    ShowPlaces(told.drawRewardList);
  }
  static Rewards Thanks(int kind, int times, size_t most) {
    Rewards rewards;
    for (auto* row : AnniversaryTemplateVODataCenter::Rows())
      if (row->activityType == kind) rewards.NewItem(row->item.kind, row->item.id, row->item.count * times);
    if (rewards.size() > most) rewards.resize(most);
    return rewards;
  }
  static std::string InWords(const Rewards& rewards, const char* key) {
    std::string words;
    for (auto& one : rewards)
      words += (words.empty() ? "" : "\n") + Get(key, MUtils::FormatNumber(one.rewardCount), GetCommonItemInfo(one).myName);
    return words;
  }
  void ShowPlaces(const std::vector<RewardData>& rewards) {
    std::vector<FeedbackGridBean> places;
    for (int day = 1; day <= Feedback::draws; ++day) {
      auto at = static_cast<size_t>(day - 1);
      // Days count from 1 and rewards from 0. With three open places and two rewards, days 1 and 2
      // show their rewards, day 3 is open but empty, and days 4 to 7 are shaded.
      places.push_back({day, day <= feedback->OpenPlaces(), at < rewards.size() ? rewards[at] : RewardData()});
    }
    uiAwadGrid->SetInfoList(places, place);
  }
  // The open places start their animations one after another.
  Routine Draw(Ptr<GC_Get_FeedBack_Award_Msg> drawn) {
    std::vector<RewardData> prizes;
    for (auto* row : WinAnniversaryTemplateVODataCenter::Rows())
      if (row->activityType == 1) prizes.push_back({row->item.kind, row->item.id, row->item.count});
    // The stored status still permits a draw until EndDraw, so the button is blocked by hand.
    btnFeedbackRaffle->SetInteractable(false);
    auto places = uiAwadGrid->Cells();
    Routine last;
    // Rewards belong to places by their index, so the places of earlier days flicker again too.
    // The smaller of both sizes keeps the index within both lists.
    for (size_t i = 0; i < std::min(places.size(), drawn->drawRewardList.size()); ++i) {
      last = static_cast<UIOperationFeedbackAwardCtrl*>(places[i])->Draw(prizes, drawn->drawRewardList[i]);
      co_await Seconds(0.05f);
    }
    // All cells take the same number of steps, so the one that started last is also the last to
    // finish.
    co_await Until([last] { return !last.Running(); });
    co_await Seconds(0.2f);
    EndDraw();
  }
  // Updates the data itself, as the server only sends them again after another reward was taken.
  void EndDraw() {
    auto& told = feedback->told;
    // Counts the draw only if it was still pending: 2 draws become 3. If a status message during
    // the animation has already set drawStatus to 1, the number stays as it is.
    if (std::exchange(told.drawStatus, 1) == 0) told.drawNum = std::min(told.drawNum + 1, Feedback::draws);
    told.drawRewardList = drawn_->drawRewardList;
    ShowRaffle();
    ShowRewards(told.drawRewardList);
  }
  Ptr<GC_Get_FeedBack_Award_Msg> drawn_;
  Routine drawing_;
};
// StartDrawAnim is listed with the click handlers because it is also called by its name.
COMPONENT(UIOperationGreatFeedbackPanel, UIPanelCtrlBase, OnFeedbackTimeClick, OnFeedbackLevelClick, OnFeedbackVipClick,
          OnFeedbackDayRaffleClick, OnFeedbackBoxClick, StartDrawAnim);
PANEL(UIOperationGreatFeedbackPanel, UIPanelDefine::OperationGreateFeedback);
