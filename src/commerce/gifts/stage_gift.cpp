/*
 * Sells a chain of gift packs one at a time, through a button in the city and a panel.
 * ReceiveSeckillGiftData sorts and stores each message of the server in the shared `stage`, from
 * which the button's condition, the lookups and the panel read, and then announces it so that the
 * panel redraws. Data that came with the login is also presented once, by OfferAtLogin. Whether a
 * pack was bought is known only from the server's isGet; starting a payment changes nothing here.
 */
#include "commerce/gifts/stage_gift.h"

#include "city/function_button.h"
#include "city/function_countdown.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/gifts/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/images.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

namespace {
// `told` is null until the first message and again after the activity has ended, so code that
// reads it has to check.
struct StageGift {
  Ptr<GC_Show_SeckillGift_Detail_Msg> told;
  bool isFromLogin = false;  // the data came with the login, and the gift hasn't been presented in the city yet
};
PerPlayer<StageGift> stage;
OperationActivityPtr Activity() { return OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::STAGEGIFT); }
OFFERED(Functions::StageGift, Activity() && !OperationActivityDataCenter::IsSeckillGiftFinish());
COUNTS_DOWN(Functions::StageGift, OperationStageGift, Activity() ? Activity()->activityListData.endTime : 0);
// Forgets the stored chain when its activity has stopped. If activity 8 has already sent its data
// when activity 7 ends, the stored id is 8 and still runs, so the data stays.
AT_START {
  OperationActivityDataCenter::whenActivityChanges.emplace(ActivityTypes::STAGEGIFT, [](bool runs) {
    // The data of the next activity may come before the last one ends.
    if (!runs && stage->told && !OperationActivityDataCenter::IsRunning(static_cast<int>(stage->told->activityId))) *stage = {};
  });
}
}  // namespace

namespace OperationActivityDataCenter {
// Relies on the list being sorted by id, which makes back() the end of the chain. With packs 11,
// 12 and 13, a bought 12 gives false and a bought 13 gives true. Without data the result is false,
// so the button can show before the first message.
bool IsSeckillGiftFinish() {
  auto& told = stage->told;
  return told && told->isGet && !told->seckillGifList.empty() && told->activityItemId == told->seckillGifList.back().id;
}
int GetSecKillIndexById(int id) {
  if (!stage->told) return -1;
  auto& packs = stage->told->seckillGifList;
  auto pack = std::ranges::find(packs, id, &SeckillGiftInfo::id);
  return pack == packs.end() ? -1 : static_cast<int>(pack - packs.begin());
}
// The pointer leads into the stored message. Use it at once and don't keep it, because the next
// message replaces that one.
const SeckillGiftInfo* GetGiftInfoById(int id) {
  int place = GetSecKillIndexById(id);
  return place < 0 ? nullptr : &stage->told->seckillGifList[static_cast<size_t>(place)];
}
void ReceiveSeckillGiftData(Ptr<GC_Show_SeckillGift_Detail_Msg> message) {
  // Sorting comes first because the lookups and the check for the end of the chain depend on the
  // order. Storing comes before the announcements, since those who hear them read `stage`.
  std::ranges::sort(message->seckillGifList, {}, &SeckillGiftInfo::id);
  stage->told = message;
  DynamicDataCenter::ReceiveData(EmDataType::OperationStageGift, message);
  MainCityUIPanel::RefreshOffers();
  // The |= keeps a mark that is already set: a later message without islogin must not cancel a
  // presentation that still waits for the city.
  stage->isFromLogin |= message->islogin == 1;
  if (Main::IsInCity()) StageGifts::OfferAtLogin();
}
}  // namespace OperationActivityDataCenter
void StageGifts::OfferAtLogin() {
  // Takes the mark away as it reads it, so a second call does nothing, even if isShow kept the
  // gift from being presented. A set mark implies that `told` isn't null, because the two are set
  // together and cleared together.
  bool isFromLogin = std::exchange(stage->isFromLogin, false);
  if (isFromLogin && stage->told->isShow == 1) DynamicDataCenter::ReceiveData(EmDataType::OperationShowStageGift, stage->told);
}
MESSAGES(SeckillGiftGCMessage);
void SeckillGiftGCMessage::CollectObservers() {
  On(OperationActivityDataCenter::ReceiveSeckillGiftData);
  On<GC_Show_SeckillGift_Msg>();
}

class UIOperationSecondsKillPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, textureCtrl);
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(Toggle, checkBox);  // if checked, the panel doesn't open by itself any more
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(Label, stageLabel);
  CHILD(Button, buyBtn);
  CHILD(Label, priceLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (auto activity = Activity()) AskUntilTold(*this, [activity] { return activity->AskForDetail(true); });
    Follow(EmDataType::OperationStageGift, &UIOperationSecondsKillPanel::RefreshInterfaceData, false);
    // Draws the stored data at once, so that the panel needn't wait for the answer to the request
    // above.
    RefreshInterfaceData();
  }
  void OnChargeBtnClick() {
    if (!Activity()) return Tip("LimitActivity_OutTime");
    if (!stage->told) return;
    // Stands before the payment so that a pack already bought isn't charged again while the panel
    // still shows it.
    if (stage->told->isGet) return Tip("StageGift_AlreadyBuy");
    if (auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(stage->told->charge))
      RechargeManager::SDKRecharge(product);
    else
      Log::Error("chargeVO is null");
  }
  // The close button comes through here too, so the player's choice is sent at each such closing,
  // changed or not. The local copy is updated as well, because OfferAtLogin and a reopened panel
  // read isShow from it.
  void CloseClick() override {
    if (stage->told) stage->told->isShow = !checkBox->value;  // the server confirms it only in its next message
    ActivityCGMessage::CG_Show_SeckillGift(!checkBox->value);
    UIPanelCtrlBase::CloseClick();
  }
  void OnCloseBtnClick() { CloseClick(); }

 private:
  void RefreshInterfaceData() {
    if (!stage->told) return;
    auto& told = *stage->told;
    countDownTimer->CountDownTo(told.endTime);
    checkBox->value = told.isShow == 0;
    textureCtrl->SetTexture(told.pictureId);
    auto* pack = OperationActivityDataCenter::GetGiftInfoById(told.activityItemId);
    // By now the countdown, the check box and the picture are up to date; the awards, the stage
    // and the price keep their former contents.
    if (!pack) return Log::Warning("seckillGiftInfo is null");
    gridCtrl->ShowAwards(pack->rewardList);
    // Places count from 0 and the label from 1: the third of five packs has place 2 and is shown
    // as 3 of 5.
    int place = OperationActivityDataCenter::GetSecKillIndexById(pack->id) + 1;
    stageLabel->SetText(Get("StageGift_Stage", place, told.seckillGifList.size()));
    auto product = ChargeDataCenter::GetChargeTemplateVOByStatus(told.charge);
    buyBtn->SetInteractable(product && !told.isGet);
    buyBtn->interactable = true;  // a tap on the grey button tells the reason
    priceLabel->SetText(told.isGet ? Get("Shop_Bought") : product ? ChargeDataCenter::PriceOf(*product) : "");
  }
};
COMPONENT(UIOperationSecondsKillPanel, UIPanelCtrlBase, OnChargeBtnClick, OnCloseBtnClick);
PANEL(UIOperationSecondsKillPanel, UIPanelDefine::OperationSecondsKillPanel);
