#include "commerce/gifts/stage_gift.h"

#include "city/function_button.h"
#include "city/function_countdown.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/gifts/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/images.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

namespace {
struct StageGift {
  Ptr<GC_Show_SeckillGift_Detail_Msg> told;
};
PerPlayer<StageGift> stage;
bool IsOffered() { return stage->told && !stage->told->isGet && stage->told->endTime > SystemDataCenter::Now(); }
OFFERED(117, IsOffered());
COUNTS_DOWN(117, OperationStageGift, IsOffered() ? stage->told->endTime : 0);

void GC_Show_SeckillGift_Detail(Ptr<GC_Show_SeckillGift_Detail_Msg> message) {
  std::ranges::sort(message->seckillGifList, {}, &SeckillGiftInfo::id);
  stage->told = message;
  DynamicDataCenter::ReceiveData(EmDataType::OperationStageGift, message);
  if (message->islogin == 1 && message->isShow == 1) DynamicDataCenter::ReceiveData(EmDataType::OperationShowStageGift, message);
  MainCityUIPanel::RefreshOffers();
}
}  // namespace
MESSAGES(SeckillGiftGCMessage);
void SeckillGiftGCMessage::CollectObservers() {
  On(10034, GC_Show_SeckillGift_Detail);
  On(10036);
}

class UIOperationSecondsKillPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(Toggle, checkBox);  // not by itself again
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(Label, stageLabel);
  CHILD(Button, buyBtn);
  CHILD(Label, priceLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (stage->told) checkBox->value = stage->told->isShow == 0;
    Follow(EmDataType::OperationStageGift, &UIOperationSecondsKillPanel::RefreshInterfaceData);
  }
  void OnChargeBtnClick() {
    if (IsOffered())
      ChargeDataCenter::ChooseWayToCharge(ChargeDataCenter::GetChargeTemplateVOByStatus(stage->told->charge));
    else
      UIPopTipsManager::PopText(Get("StageGift_AlreadyBuy"));
  }
  void CloseClick() override {
    ActivityCGMessage::CG_Show_SeckillGift(!checkBox->value, false);
    UIPanelCtrlBase::CloseClick();
  }

 private:
  void RefreshInterfaceData() {
    if (!stage->told) return;
    auto& told = *stage->told;
    countDownTimer->SetShowTimeFunc(ChargeDataCenter::CardTimeText);
    countDownTimer->CountDownTo(told.endTime);
    auto pack = std::ranges::find(told.seckillGifList, told.activityItemId, &SeckillGiftInfo::id);
    if (pack == told.seckillGifList.end()) return;
    gridCtrl->ShowAwards(pack->rewardList);
    stageLabel->SetText(
        MUtils::Format(Get("StageGift_Stage"), pack - told.seckillGifList.begin() + 1, told.seckillGifList.size()));
    auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(told.charge);
    buyBtn->SetInteractable(product && !told.isGet);
    priceLabel->SetText(told.isGet ? Get("Shop_Bought") : product ? ChargeDataCenter::PriceOf(*product) : "");
  }
};
COMPONENT(UIOperationSecondsKillPanel, UIPanelCtrlBase, OnChargeBtnClick);
PANEL(UIOperationSecondsKillPanel, UIPanelDefine::OperationSecondsKillPanel);
