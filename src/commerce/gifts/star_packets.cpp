/*
 * Lists the gift bags of an activity and lets the player take each one from its time on. The
 * server's list is copied into the shared `gifts` and announced, and the panel then fills its grid
 * from that copy. Taking a bag doesn't change the copy: both a success and a refusal ask for the
 * whole list again, and the new list redraws the cells.
 */
#include "commerce/gifts/star_packets.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/gifts/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/time.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "staticdata/gear/items.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

namespace {
struct StarGifts {
  GC_GET_STARGIFTBAG_DATA_Msg told;
};
PerPlayer<StarGifts> gifts;
OFFERED(Functions::StarPacket, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::STAR_PACKET));

void GC_GET_STARGIFTBAG_DATA(const Ptr<GC_GET_STARGIFTBAG_DATA_Msg>& message) {
  // Must come before the announcement, because ShowGifts reads this copy and not the message.
  gifts->told = *message;
  DynamicDataCenter::ReceiveData(EmDataType::GET_STARGIFTBAG_DATA_Msg, message);
}
void GC_GET_STARGIFTBAG(const Ptr<GC_GET_STARGIFTBAG_Msg>& message) {
  DynamicDataCenter::ReceiveData(EmDataType::GET_STARGIFTBAG, message);
  // A bag that the item table lacks is still shown, as a GoodieBag.
  auto bag = StaticDataCenter::GetItemTemplateVO(message->itemId);
  ShowRewards(std::array<RewardSlot, 1>{{{bag ? bag->type : ItemKinds::GoodieBag, message->itemId, 1}}});
  // Fetches the list anew, so that the bag's taken state comes from the server.
  ActivityCGMessage::CG_GET_STARGIFTBAG_DATA(true);
}
}  // namespace
MESSAGES(StarGiftGCMessage);
void StarGiftGCMessage::CollectObservers() {
  On(GC_GET_STARGIFTBAG_DATA);
  On(GC_GET_STARGIFTBAG);
}

class UIRedPacket_staritem : public UISuperGridCell<StarGiftBagBean> {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, nameLabel);
  CHILD(Label, timeLabel);
  CHILD(UICountDownTimer, countDownCtrl);
  CHILD(Button, button);
  CHILD(Label, getRewadLabel);

  // Also runs when the cell's own countdown ends. A bag that isn't taken and opens in 60 seconds
  // gets a start time, a timer and a grey button; after 60 seconds Show finds that it no longer
  // waits, hides the timer and enables the button. A taken bag never waits, even if its time lies
  // ahead.
  void Show() override {
    icon->SetInfo(data.itemId, ItemKinds::GoodieBag);
    // Comes after SetInfo, so that the picture named by the server is the one that stays.
    icon->iconImg->SetImage(data.picId);
    nameLabel->SetText(GetCommonItemInfo(ItemKinds::GoodieBag, data.itemId).myName);
    // The time is a 32-bit number of seconds and the clock counts milliseconds. The long long
    // factor widens it first, as 1,700,000,000 * 1000 wouldn't fit in 32 bits.
    int64_t opens = data.time * 1000ll;
    bool isTaken = data.status == 1, waits = !isTaken && opens > SystemDataCenter::Now();
    auto from = MUtils::GetTimeFormat(opens, false, true, true, true, true, false);
    timeLabel->SetText(waits ? from + "\n" + Get("StartRedPacket_send") : "");
    countDownCtrl->Owner().SetActive(waits);
    if (waits) countDownCtrl->CountDownTo(opens, Bound(this, &UIRedPacket_staritem::Show));
    button->SetInteractable(!isTaken && !waits);
    // Only a waiting bag reacts to taps again; a taken one stays disabled.
    if (waits) button->interactable = true;  // a tap on the grey button tells the reason
    getRewadLabel->SetText(Get(isTaken ? "Task_button_gained" : "FB_Award_Get"));
  }
  void GetRewardHander() {
    // Checks the time again because the grey button lets taps through while the bag waits. Then
    // only the tip appears and no request is sent.
    if (data.time * 1000ll > SystemDataCenter::Now())
      Tip("StartRedPacket_unreachetime");
    else
      ActivityCGMessage::CG_GET_STARGIFTBAG(data.itemId, true).IfRefused([] {
        // A refusal suggests that the shown list is out of date, so it is loaded again.
        ActivityCGMessage::CG_GET_STARGIFTBAG_DATA(true);
      });
  }
};
COMPONENT(UIRedPacket_staritem, UISuperGridItemCtrl, GetRewardHander);

class UIRedPacket_star : public UIPanelCtrlBase {
 public:
  CHILD(Label, tipsLable);
  CHILD(Label, startLable);
  CHILD(Label, endLable);
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIRedPacket_staritem, item);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::GET_STARGIFTBAG_DATA_Msg, &UIRedPacket_star::ShowGifts);
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_GET_STARGIFTBAG_DATA(true); });
  }

 private:
  void ShowGifts() {
    tipsLable->SetText(Get(gifts->told.desc));
    // The int64_t parameter widens the 32-bit seconds before the multiplication.
    auto moment = [](int64_t seconds) { return MUtils::GetTimeFormat(seconds * 1000, true, true, true, true, true, true); };
    startLable->SetText(moment(gifts->told.startTime));
    endLable->SetText(moment(gifts->told.endTime));
    grid->SetInfoList(gifts->told.beanList, item);
  }
};
COMPONENT(UIRedPacket_star, UIPanelCtrlBase);
PANEL(UIRedPacket_star, UIPanelDefine::UIRedPacket_star);
