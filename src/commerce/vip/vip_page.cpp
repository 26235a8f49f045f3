/*
 * Fills the display of the player's VIP progress and the page with the advantages of one level. On
 * the page, arrows, slides and news all lead to Show, which limits the level and sets the controls
 * from the static rows, the shop and the player's VIP state. Begin has to set the level before the
 * page is enabled, because OnEnabled shows it. The buttons for gifts only open screens or send a
 * request.
 */
#include "commerce/vip/vip_page.h"

#include "commerce/gifts/gift_bag.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/ids.h"
#include "player/shops/shop_data_center.h"
#include "player/vip_messages.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/tasks.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

COMPONENT(VipScoreCtrl, Component);
COMPONENT(UIVipPage, Component, OnPreBtnCliced, OnNextBtnCliced, OnBuyBtnClicked, OnNotBuyBtnClicked, OnGetBtnClicked, OnSlide);

void VipScoreCtrl::SetData() {
  auto& role = RoleDataCenter::Info();
  // At the highest level, next stays at that level instead of pointing past the last one.
  int most = StaticDataCenter::GetConstVO()->role.vip, next = std::min(role.vipLv + 1, most);
  auto goal = VipTemplateVODataCenter::GetTemplateVO(next, true);
  int need = goal ? goal->vipIntegral : 0;
  curLevel->SetVIP(role.vipLv);
  nextLevel->SetVIP(next);
  if (role.vipLv >= most) nextLevel->Owner().SetActive(false);
  vipScore->SetText(Str(role.vipIntegral, " / ", need));
  // 150 of 200 points give 0.75, and 250 stop at 1. Without a goal the bar is full, which also
  // avoids dividing by 0.
  scoreSlider->value = need > 0 ? std::min(1.f, static_cast<float>(role.vipIntegral) / static_cast<float>(need)) : 1;
  upgradeMoney->SetText(role.vipLv < most ? Get("Vip_PointsToNext", std::max(0, need - role.vipIntegral), next)
                                          : Get("Vip_IsHighest"));
}

namespace {
// The reward for a level comes from the first task of this type and condition whose value2 is the
// level. Without such a task the result is empty, and Show hides the caption.
Rewards ForReaching(int level) {
  constexpr int ofVip = 3, reachVip = 14;
  auto task = TaskTemplateVODataCenter::First(
      [&](auto& row) { return row.type == ofVip && row.conditions == reachVip && row.value2 == level; });
  return task ? Rewards(task->rewards) : Rewards();
}
}  // namespace

static std::string NameOf(const RewardSlot& price) { return GetCommonItemInfo(price.kind, price.id).myName; }
void UIVipPage::Begin(int level) { displayingLevel = level; }
static constexpr DataType ofItsGifts[] = {EmDataType::PLAYERINFO, EmDataType::SHOP_BUY, EmDataType::SHOP_SHOW_LIST};
void UIVipPage::OnEnabled() {
  for (auto news : ofItsGifts) DynamicDataCenter::RequestData(news, Bound(this, &UIVipPage::OnNews));
  Show(displayingLevel);
}
void UIVipPage::OnDisabled() {
  // Has to name the same news and the same method as OnEnabled, hence the shared list.
  for (auto news : ofItsGifts) DynamicDataCenter::RemoveCallBack(news, Bound(this, &UIVipPage::OnNews));
}

void UIVipPage::Show(int level) {
  int own = RoleDataCenter::Info().vipLv;
  auto ownRow = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(own);
  int last = ownRow ? ownRow->previewLimit : own;
  // Callers may pass a level just outside the range: with last at 8, the step from 8 to 9 stays at
  // 8, and -1 becomes 0.
  int before = std::exchange(displayingLevel, std::clamp(level, 0, last));
  prevBtn->SetActive(displayingLevel > 0);
  nextBtn->SetActive(displayingLevel < last);
  privilegeTitle->SetText(Get("Vip_Privilege_title", displayingLevel));
  auto row = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(displayingLevel);
  if (!row) return;
  privileges->SetText(Get(row->vipPrivilegeTypeID));
  // News shows the same level again, and then the text must not jump back to the top while the
  // player reads.
  if (displayingLevel != before) textScrollView->ResetPosition();
  auto reached = ForReaching(displayingLevel);
  reachCaption->SetActive(!reached.empty());
  reachAwards->ShowAwards(reached);
  shopGift->SetActive(row->vipGift > 0);
  dailyGift->SetActive(row->vipDailyGift > 0);
  shopGifAwardGrid->ShowAwards(InGiftBag(row->vipGift));
  dailyGifAwardGrid->ShowAwards(InGiftBag(row->vipDailyGift));
  auto gift = ShopDataCenter::FindShopDataByVipLv(displayingLevel);
  // The gift counts as sold only if both the shop and the level's row have it.
  bool isSold = gift && row->vipGift > 0, isReached = own >= displayingLevel;
  bool isForSale = gift && gift->isCanBuy();  // some levels have no gift to buy
  bool isBought = gift && isReached && !isForSale && gift->mallInfo.buyCount > 0;
  originPrice->SetText(isBought ? Get("Shop_Bought")
                       : gift   ? Get("Shop_Costs", gift->GetPrice().count, NameOf(gift->GetPrice()))
                                : "");
  bool isReduced = gift && !isBought && gift->mallInfo.isDiscount == 1;
  offPrice->SetText(
      isReduced ? Get("shop_original_price", MUtils::FormatNumber(gift->tmpl->Cost(1, gift->mallInfo.incrementBuyCount))) : "");
  // At most one of the two buttons shows: buyBtn from the gift's level on, notBuyBtn below it.
  // Once the gift can't be bought, buyBtn stays visible but is disabled.
  buyBtn->Owner().SetActive(isSold && isReached);
  buyBtn->SetInteractable(isForSale);
  notBuyBtn->SetActive(isSold && !isReached);
  getBtn->Owner().SetActive(row->vipDailyGift > 0);
  bool isTaken = VipDataCenter::vip->hasGetDailyVipGifBag;
  // Only the gift of the player's own level can be taken: at level 4, the page of level 3 shows
  // its gift with the button disabled.
  getBtn->SetInteractable(displayingLevel == own && !isTaken);
  getLabel->SetText(Get(displayingLevel == own && isTaken ? "Task_button_gained" : "Vip_TakeDailyGift"));
}

void UIVipPage::OnBuyBtnClicked() {
  constexpr int gifts = 2;
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Shop)) OpenPanel(UIPanelDefine::UITotalShop, gifts);
}
void UIVipPage::OnNotBuyBtnClicked() { OpenPanel(UIPanelDefine::UIRechargePanel); }
// The button isn't disabled here; Show does that once hasGetDailyVipGifBag is set.
void UIVipPage::OnGetBtnClicked() { VipCGMessage::CG_Draw_VipDailyGift(true); }
