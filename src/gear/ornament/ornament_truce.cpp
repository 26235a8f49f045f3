/*
 * Shows two truce items with the numbers owned, and opens a nested box to use or buy the one that
 * was touched. Both boxes share the opening and shrinking of ShrinkingBox. Using an item only
 * sends a request; success is noticed later, when ShowItemInfo runs after a change of the bag and
 * finds fewer items than before. The outer box passes its refresh on to the nested one, so callers
 * need to refresh just the outer box.
 */
#include "gear/ornament/ornament_truce.h"

#include "core/localization.h"
#include "core/notices.h"
#include "player/bag_data_center.h"
#include "player/bag_messages.h"
#include "player/shops/shop_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(ShrinkingBox, Component, ClosePanel);
COMPONENT(UIOrnamentBuyMianZhanPanel, ShrinkingBox, OnBtnUseClicked, OnBtnBuyClicked);
COMPONENT(UIOrnamentMianZhanPanel, ShrinkingBox, OnBtnMZ8Clicked, OnBtnMZ1Clicked);

void ShrinkingBox::Open() {
  // Stops a shrinking that still runs, which would otherwise close the box again when it ends, and
  // restores the full size.
  CloseObj();
  Owner().SetActive(true);
}
void ShrinkingBox::ClosePanel() {
  UIAnimCenter::StartAnim(this, animTrans, glm::vec3(1), glm::vec3(0), CurveMethod::Scale_Linear, UIAnimCenter::DEFAULT_ANIM_TIME,
                          Bound(this, &ShrinkingBox::CloseObj));
}
void ShrinkingBox::CloseObj() {
  UIAnimCenter::StopAnim(this);
  Owner().SetActive(false);
  // The shrinking leaves the scale at 0, so without this the next opening would show nothing.
  animTrans->scale = glm::vec3(1);
}

static std::string CountOf(int item) {
  auto count = BagDataCenter::GetItemNumByID(item);
  return Str(count < 1 ? "[ff1800]" : "[ffffff]", count, "[-]");
}
static Ptr<ShopData> GoodOf(int item) { return ShopDataCenter::QuickShopBuyInfo(ItemKinds::NormalItem, item); }

void UIOrnamentBuyMianZhanPanel::OpenAndSetData(int item) {
  if (!ItemTemplateVODataCenter::GetTemplateVO(item, true)) return;
  itemId_ = item;
  // Forgets a use that was still pending, so that it isn't compared with the count of another
  // item.
  usedFrom_ = 0;
  Open();
  ShowItemInfo();
}
void UIOrnamentBuyMianZhanPanel::ShowItemInfo() {
  auto row = ItemTemplateVODataCenter::GetTemplateVO(itemId_);
  if (!row) return;
  iconCtrl->SetInfo(itemId_, ItemKinds::NormalItem);
  lblName->SetText(Get(row->nameID));
  lblOwnNumber->SetText(CountOf(itemId_));
  auto good = GoodOf(itemId_);
  lblDes->SetText(good ? Get(good->tmpl->buyDescribe) : "");
  lblPrice->SetPrice(good ? good->GetPrice() : RewardSlot());
  // With 3 items before the use, a count of 2 reports success once and resets usedFrom_. While
  // that is 0, no count is below it, so nothing is reported.
  if (BagDataCenter::GetItemNumByID(itemId_) >= usedFrom_) return;
  usedFrom_ = 0;
  Tip("Use_Item_Success");
}
void UIOrnamentBuyMianZhanPanel::OnBtnUseClicked() {
  auto item = BagDataCenter::GetItemByID(itemId_);
  if (!item || item->itemBagInfo.count < 1) return ShowWhereToGet(ItemKinds::NormalItem, itemId_);
  // Noted before the request goes out, since the count may drop with the answer.
  usedFrom_ = BagDataCenter::GetItemNumByID(itemId_);
  BagInfoCGMessage::CG_UseItem_BagInfo(item->Key(), 1, true);
}
void UIOrnamentBuyMianZhanPanel::OnBtnBuyClicked() {
  if (auto good = GoodOf(itemId_)) good->Buy();
}

void UIOrnamentMianZhanPanel::OpenAndSetData() {
  Open();
  // The nested box may still be active from last time; it is closed at once, without shrinking.
  buyMZPanel->CloseObj();
  ShowItemInfo();
}
void UIOrnamentMianZhanPanel::ShowItemInfo() {
  auto& rules = StaticDataCenter::GetConstVO()->gear;
  auto show = [](UIIconCtrl& icon, Label& name, int item, const char* key) {
    // An id of 0 means the rules name no such item, so its icon and label stay untouched.
    if (item == 0) return;
    icon.SetInfo(item, ItemKinds::NormalItem);
    icon.lblNumber->Owner().SetActive(true);
    icon.lblNumber->SetText(CountOf(item));
    name.SetText(Get(key));
  };
  show(*iconMZ8, *lblMZ8, rules.mianzhan2, "protect1");
  show(*iconMZ1, *lblMZ1, rules.mianzhan1, "protect2");
  if (buyMZPanel->Owner().ActiveSelf()) buyMZPanel->ShowItemInfo();
}
void UIOrnamentMianZhanPanel::OnBtnMZ8Clicked() { buyMZPanel->OpenAndSetData(StaticDataCenter::GetConstVO()->gear.mianzhan2); }
void UIOrnamentMianZhanPanel::OnBtnMZ1Clicked() { buyMZPanel->OpenAndSetData(StaticDataCenter::GetConstVO()->gear.mianzhan1); }
