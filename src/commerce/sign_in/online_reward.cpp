#include "city/function_button.h"
#include "city/main_city_panel.h"
#include "commerce/sign_in/ids.h"
#include "core/analytics.h"
#include "core/bounds.h"
#include "core/per_player.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "staticdata/commerce/daily_rewards.h"
#include "staticdata/shared/function_ids.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/red_points.h"

// A reward for the time that the player has been online, and then the next one.
namespace {
struct GC_Online_TimeReward_Msg {
  int32_t feedback = 0;
  int32_t timeRewardId = 0;   // the reward that the player is earning; 0: none is left
  int64_t remainingTime = 0;  // ms until it is earned
  Extension extension;
};
class OnlineRewardCGMessage : CGMessage {
 public:
  static void CG_Online_TimeReward(bool needWait) { Send(12205, needWait); }
};

struct OnlineReward {
  Row<timeRewardTemplateVO> row;
  int64_t reachTime = 0;   // on the monotonic clock
  int64_t restsUntil = 0;  // likewise, after a claim
};
PerPlayer<OnlineReward> online;
OFFERED(Functions::OnlineReward, online->row);

void GC_Online_TimeReward(const Ptr<GC_Online_TimeReward_Msg>& message) {
  int id = message->timeRewardId;
  online->row = id > 0 ? timeRewardTemplateVODataCenter::GetTemplateVO(id, true) : nullptr;
  if (id > 0 && !online->row) Log::Info(Str("timeReward is null by ID:", id, " in timeRewardTemplateVO"));
  online->reachTime = MUtils::FromNow(message->remainingTime);
  DynamicDataCenter::ReceiveData(EmDataType::OnlineRewardData, message);
  MainCityUIPanel::RefreshOffers();
}
}  // namespace
MESSAGES(OnlineRewardGCMessage);
void OnlineRewardGCMessage::CollectObservers() { On(12206, GC_Online_TimeReward); }

// The reward itself stands on the button, and the time until it can be taken.
class OnlineRewardButtonCtrl : public Component {
 public:
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(AwardCtrl, img);
  CHILD(SceneObject, rewardRedPoint);
  CHILD(SceneObject, rewardEffect);  // it can be taken

  void OnStart() override {
    ShowOnlineRewardInfo({});
    DynamicDataCenter::RequestData(EmDataType::OnlineRewardData, Bound(this, &OnlineRewardButtonCtrl::ShowOnlineRewardInfo));
  }
  void OnReward() {
    auto& row = online->row;
    if (!row || row->TimeReward.empty()) return;
    if (countDownTimer->IsTime()) {
      img->OnClick();
    } else if (Clock::MonotonicMs() >= online->restsUntil) {
      constexpr int64_t rest = 3000;
      online->restsUntil = Clock::MonotonicMs() + rest;
      OnlineRewardCGMessage::CG_Online_TimeReward(true);
      SivaroSDK::SendAnalyticsEvt(SivaroSDK::OnlineReward);
    }
  }

 private:
  void ShowOnlineRewardInfo(const Args&) {
    auto& row = online->row;
    if (!row || row->TimeReward.empty()) return;
    auto& reward = row->TimeReward[0];
    img->SetRewardData({reward.kind, reward.id, reward.count});
    auto left = online->reachTime - Clock::MonotonicMs();
    rewardRedPoint->SetActive(false);
    rewardEffect->SetActive(false);
    countDownTimer->Owner().SetActive(true);
    countDownTimer->StartCountDown(std::max<int64_t>(left, 1), Bound(this, &OnlineRewardButtonCtrl::TimeOver));
  }
  void TimeOver() {
    countDownTimer->Owner().SetActive(false);
    rewardEffect->SetActive(true);
    rewardRedPoint->SetActive(RedPointManager::IsShowRedPoint());
  }
};
COMPONENT(OnlineRewardButtonCtrl, Component, OnReward);
