/*
 * Sells draws of soul gems for a material. Opening the page starts to follow the item and shop
 * data and asks for the number of draws left; each answer books the next question under one timer
 * name, which is removed when the page is disabled. A random draw goes through a confirmation
 * notice, while a chosen one first passes through two selection panels that call back in turn.
 * Both end in the same routine, which asks for the number again.
 */
#include "commerce/shops/soul_gem_shop.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "gear/soul_gems/ids.h"
#include "player/ids.h"
#include "staticdata/gear/soul_gems.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIYuhunShopPanel, UIShopPage, OnNormalRandom, OnRandom, OnCancel, OnHighlyRandom, OnHighly, Ask);

static constexpr const char* nextAsk = "YuhunShopInfo";
static RewardSlot Price(bool isOfChoice) {
  auto& rules = StaticDataCenter::GetConstVO()->soulGem;
  return isOfChoice ? RewardSlot{ItemKinds::NormalItem, rules.secStoneAdvancedMaterialID, rules.secStoneAdvancedMaterialQuantity}
                    : RewardSlot{ItemKinds::NormalItem, rules.secStoneRandomMaterialID, rules.secStoneRandomMaterialQuantity};
}

void UIYuhunShopPanel::OnOpen(int) {
  constexpr int anyGem = 90001, chosenGem = 90002, anyStars = 90003, chosenStars = 90004;
  Owner().SetActive(true);
  normalRandomIcon->SetImage(anyGem);
  highlyRandomIcon->SetImage(chosenGem);
  normalStarSp->SetImage(anyStars);
  highlyStarSp->SetImage(chosenStars);
  // Without an answer OnNormalRandom skips its limit check, so an old count can't block a draw
  // after reopening.
  data.reset();
  selectedType = selectedPos = -1;
  Follow(EmDataType::ITEM_IN_SLOT, Bound(this, &UIYuhunShopPanel::OnItemUpdate));
  Follow(EmDataType::YuhunShopInfo, Bound(this, &UIYuhunShopPanel::OnUpdateInfo));
  OnItemUpdate();
  Ask();
}
void UIYuhunShopPanel::Ask() {
  // The handle is tested whenever the request is about to be made, as the page may be gone or
  // stopped by then; in that case nothing is sent.
  AskUntilTold(*this,
               [tab = Handle(this)] { return tab && tab->Running() ? YuhunCGMessage::CG_Get_YuhunShop_Info(true) : Asked(); });
}
void UIYuhunShopPanel::OnItemUpdate(const Args&) {
  for (auto* cost : {&normalCost, &highlyCost}) {
    auto price = Price(cost == &highlyCost);
    (*cost)->SetInfo(price.id, price.kind);
    (*cost)->lblNumber->Owner().SetActive(true);
    (*cost)->lblNumber->SetText(Str(MUtils::FormatNumber(RoleDataCenter::GetMoneyNum(price.kind, price.id)), "/", price.count));
  }
}
void UIYuhunShopPanel::OnUpdateInfo(const Args& args) {
  if (args.empty()) return;
  data = args.Get<GC_Get_YuhunShop_Info_Msg>(0);
  leftNum->SetText(Get("YuhunShopLimitTime", data->buyTimes));
  constexpr int64_t soonest = 1000;
  // The next question waits at least 1000, so an interval of 0 or 200 can't make answer and
  // question chase each other.
  TimerSchedule::AddSchedule(nextAsk, Bound(this, &UIYuhunShopPanel::Ask), std::max(data->interval, soonest));
}
void UIYuhunShopPanel::OnDisabled() {
  TimerSchedule::RemoveSchedule(nextAsk);
  UIShopPage::OnDisabled();
}
Routine UIYuhunShopPanel::Draw(int type, int pos) {
  co_await YuhunCGMessage::CG_Draw_Yuhun(type, pos, true);
  Ask();  // updates the number of draws; after a refusal there may be none left
}

void UIYuhunShopPanel::OnNormalRandom() {
  if (data && data->buyTimes < 1) return Tip("YuhunShopLimitTimeNotEnough");
  if (!RoleDataCenter::Has(Price(false))) return Tip("YuhunShopNormalNotEnough");
  MUtils::ShowNotice(Get("YuhunShopRandom"), &Owner(), "OnRandom", "OnCancel");
}
// Type 0 with place 0 asks for a random gem; OnHighly passes the player's choice instead.
void UIYuhunShopPanel::OnRandom() { drawing_ = Draw(0, 0); }

void UIYuhunShopPanel::OnHighlyRandom() {
  if (!RoleDataCenter::Has(Price(true))) return Tip("YuhunShopHighlyNotEnough");
  OpenPanel(UIPanelDefine::YuHunSelectTypePanel, Bound(this, &UIYuhunShopPanel::OnTypeSelected));
}
void UIYuhunShopPanel::OnTypeSelected(int type) {
  selectedType = type;
  OpenPanel(UIPanelDefine::YuHunSelectPosPanel, Bound(this, &UIYuhunShopPanel::OnPosSelected), type);
}
// A place of -1 means that none was chosen. If the type has been reset meanwhile, the choice
// starts again from the first panel.
void UIYuhunShopPanel::OnPosSelected(int pos) {
  if (pos == -1) return Tip("YuhunShopNeedSelectPos");
  selectedPos = pos;
  if (selectedType == -1) return OnHighlyRandom();
  auto suit = SecStoneTypeTemplateVODataCenter::GetTemplateVO(selectedType, true);
  if (!suit) return;
  auto choice = Get(suit->typeName) + Get(Str("YuHunPosDesc_", pos));
  MUtils::ShowNotice(Get("YuhunShopHighly", choice), &Owner(), "OnHighly", "OnCancel");
}
void UIYuhunShopPanel::OnHighly() {
  drawing_ = Draw(selectedType, selectedPos);
  // Draw has its own copies by now, so the reset only makes the next choice start afresh.
  selectedType = selectedPos = -1;
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::YuHunSelectPosPanel);
}
