/*
 * Keeps the reward that the player is earning by time and runs the button that shows it. A message
 * from the server replaces the reward and its countdown, then tells the button through the data
 * bus and has the city refresh its offers. The button counts down, lights up at the end and sends
 * the claim when pressed; the next message begins another round.
 */
#include "commerce/sign_in/online_reward.h"

#include "city/function_button.h"
#include "city/main_city_panel.h"
#include "commerce/sign_in/ids.h"
#include "core/analytics.h"
#include "net/data_bus.h"
#include "staticdata/shared/function_ids.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/red_points.h"

using namespace OnlineRewardDataCenter;

OFFERED(Functions::OnlineReward, online->trData);

namespace OnlineRewardDataCenter {
PerPlayer<OnlineReward> online;

void UpdateData(const Ptr<GC_Online_TimeReward_Msg>& msg) {
  int id = msg->timeRewardId;
  // An id of 0 or less, or one without a row, leaves no current reward, which also ends the offer
  // above.
  online->trData = id > 0 ? timeRewardTemplateVODataCenter::GetTemplateVO(id, true) : nullptr;
  if (id > 0 && !online->trData) Log::Info(Str("timeReward is null by ID:", id, " in timeRewardTemplateVO"));
  online->untilEarned = msg->remainingTime;
  // The reward and countdown must be stored first, because the button reads them from the shared
  // state and ignores the message.
  DynamicDataCenter::ReceiveData(EmDataType::OnlineRewardData, msg);
  MainCityUIPanel::RefreshOffers();
}
int64_t timeLeft() { return online->trData ? online->untilEarned.Left() : -1; }
void OnBtnClick() {
  // Further presses within 3000 ms of a claim are dropped.
  if (!online->rest.IsOver()) return;
  online->rest = 3000;
  OnlineRewardCGMessage::CG_Online_TimeReward(true);
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::OnlineReward);
}
}  // namespace OnlineRewardDataCenter

MESSAGES(OnlineRewardGCMessage);
void OnlineRewardGCMessage::CollectObservers() { On(UpdateData); }

// The button shows the reward and the time until it can be taken.
class OnlineRewardButtonCtrl : public Component {
 public:
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(AwardCtrl, img);
  CHILD(SceneObject, rewardRedPoint);
  CHILD(SceneObject, rewardEffect);  // shown when the reward can be taken

  void OnStart() override {
    ShowOnlineRewardInfo({});
    DynamicDataCenter::RequestData(EmDataType::OnlineRewardData, Bound(this, &OnlineRewardButtonCtrl::ShowOnlineRewardInfo));
  }
  void OnReward() {
    auto& row = online->trData;
    if (!row) return;
    if (!countDownTimer->IsTime()) return OnBtnClick();  // also an empty reward, as the next one follows it
    if (!row->TimeReward.empty()) img->OnClick();
  }

 private:
  void ShowOnlineRewardInfo(const Args&) {
    auto& row = online->trData;
    if (!row) return;
    if (!row->TimeReward.empty()) {
      auto& reward = row->TimeReward[0];
      img->SetRewardData({reward.kind, reward.id, reward.count});
    }
    rewardRedPoint->SetActive(false);
    rewardEffect->SetActive(false);
    countDownTimer->Owner().SetActive(true);
    // A reward that is already earned has 0 left and gets a countdown of 1 ms, so it too reaches
    // TimeOver, which lights the button.
    countDownTimer->StartCountDown(std::max<int64_t>(timeLeft(), 1), Bound(this, &OnlineRewardButtonCtrl::TimeOver));
  }
  void TimeOver() {
    countDownTimer->Owner().SetActive(false);
    rewardEffect->SetActive(true);
    rewardRedPoint->SetActive(RedPointManager::IsShowRedPoint());
  }
};
COMPONENT(OnlineRewardButtonCtrl, Component, OnReward);
