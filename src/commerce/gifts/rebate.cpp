/*
 * Lists, day by day, the diamonds that a rebate activity gives back. Opening the panel sends the
 * request; the answer reaches a message handler that only passes it on to the data bus, from where
 * the panel picks it up. Each answer rebuilds the rows, the total and the countdown, and the panel
 * keeps no copy of the message.
 */
#include "commerce/gifts/rebate.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/gifts/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

OFFERED(Functions::SendPacket, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::SEND_PACKET));

static void GC_GET_RECHARGE_GIFT_DATA(const Ptr<GC_GET_RECHARGE_GIFT_DATA_Msg>& told) {
  DynamicDataCenter::ReceiveData(EmDataType::GET_RECHARGE_GIFT_DATA_Msg, told);
}
MESSAGES(RebateGCMessage);
void RebateGCMessage::CollectObservers() { On(GC_GET_RECHARGE_GIFT_DATA); }

struct RebateDay {
  int day = 0, diamonds = 0;
  bool hasCome = false;
};
class SingleDayPacket : public UISuperGridCell<RebateDay> {
 public:
  CHILD(Label, dayLabel);
  CHILD(Label, diamondLabel);
  CHILD(SceneObject, shade);
  void Show() override {
    dayLabel->SetText(Get("SignIn_XthDay", data.day));
    diamondLabel->SetText(data.diamonds);
    shade->SetActive(!data.hasCome);
  }
};
COMPONENT(SingleDayPacket, UISuperGridItemCtrl);

class UIRedPacket_backmoney : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(SingleDayPacket, dayPacket);
  CHILD(UICountDownTimer, timeLabel);
  CHILD(Label, tipsLabel);
  CHILD(Label, rewardLabel);
  CHILD(Label, currentdayLabel);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    grid->ClearObjList(true);
    // Following starts before the request goes out, so the answer finds a listener.
    Follow(EmDataType::GET_RECHARGE_GIFT_DATA_Msg, &UIRedPacket_backmoney::Get_recharge_gift_data_msg, false);
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_GET_RECHARGE_GIFT_DATA(); });
  }

 private:
  void Get_recharge_gift_data_msg(const Args& args) {
    // A notification without a message has nothing to draw, and reading argument 0 would fail.
    if (args.empty()) return;
    auto& told = *args.Get<Ptr<GC_GET_RECHARGE_GIFT_DATA_Msg>>(0);
    constexpr int mostDays = 366;
    // A current day below 1 counts as day 1. The cap limits the rows whatever number the server
    // sends: 1000 days give 366 rows, and zero or fewer give none.
    int today = std::max(1, told.afterDay), count = std::min(told.day, mostDays);
    int64_t sum = 0;
    std::vector<RebateDay> days;
    for (int day = 1; day <= count; ++day) days.push_back({.day = day, .hasCome = day <= today});
    for (auto& one : told.beanList) {
      // The total takes in each entry, but a row gets its diamonds only if its day has come. On
      // day 3 of 7, entries for days 2 and 5 both count in the total, while row 5 stays at 0.
      sum += one.diamond;
      if (one.day >= 1 && one.day <= std::min(today, count)) days[static_cast<size_t>(one.day - 1)].diamonds = one.diamond;
    }
    grid->SetInfoList(days, dayPacket);
    tipsLabel->SetText(Get(told.desc));
    rewardLabel->SetText(sum);
    // Getting the key itself back means that there is no such text, and the plain number is used
    // instead.
    auto key = Str("Id_General_", told.afterDay), word = Get(key);  // only the first days have texts of their own
    currentdayLabel->SetText(Get("SignIn_XthDay", word == key ? std::to_string(told.afterDay) : word));
    timeLabel->SetShowTimeFunc(DaysAndTime);
    // The long long factor widens the seconds before they become milliseconds: 30 days are
    // 2,592,000,000 ms, too many for 32 bits. A negative rest counts as 0.
    timeLabel->StartCountDown(std::max<int64_t>(0, told.lastTime * 1000ll));
  }
};
COMPONENT(UIRedPacket_backmoney, UIPanelCtrlBase);
PANEL(UIRedPacket_backmoney, UIPanelDefine::UIRedPacket_backmoney);
