/*
 * Shows one speed-up offer with its price and gain, and decides whether a tap on it may go ahead.
 * Showing and choosing both start from the same table row: if it is missing, the offer is hidden
 * and a tap does nothing.
 */
#include "pve/dispatch/speed_up.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "staticdata/gear/items.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(ZudadevOnHookSpeedUp, Component);

Row<elegyAutoPayTemplateVO> ZudadevOnHookSpeedUp::Pay() const {
  return elegyAutoPayTemplateVODataCenter::GetTemplateVO(payRow, true);
}
bool ZudadevOnHookSpeedUp::IsAllowed() const {
  constexpr int forAll = 1;  // this row is open to every VIP level, whatever it says
  // Row 1 passes without a lookup. For other rows Pay() is dereferenced, so both callers first
  // check that the row exists.
  return payRow == forAll || RoleDataCenter::Info().vipLv >= Pay()->needVip;
}
void ZudadevOnHookSpeedUp::Show(bool isChosen) {
  auto pay = Pay();
  Owner().SetActive(static_cast<bool>(pay));
  if (!pay) return;
  RewardSlot price = pay->price;
  bool isAllowed = IsAllowed();
  offer->SetActive(isAllowed);
  vipLabel->Owner().SetActive(!isAllowed);
  icon->SetInfo(price.id, price.kind);
  priceLabel->SetText(price.count);
  priceLabel->color = RoleDataCenter::Has(price) ? Color{} : CommonDefine::insufficientColor;
  // 2550 becomes 25.5 percent; without the cast the integer division would cut it to 25.
  gainLabel->SetText(Str('+', static_cast<float>(pay->mainSpeedUp) / 100, '%'));
  vipLabel->SetText(Get("elegyAutoTips19", pay->needVip));
  tick->SetActive(isChosen);
}
void ZudadevOnHookSpeedUp::Choose(VoidDelegate chosen) {
  auto pay = Pay();
  if (!pay || !IsAllowed()) return;
  if (RoleDataCenter::Has(pay->price)) return chosen();
  RewardSlot instead = pay->replace;
  auto coin = coinTemplateVODataCenter::GetTemplateVO(instead.id, true);
  if (!coin) return;
  auto name = Get(coin->nameID);
  // The second currency is checked only on confirmation, so the answer fits what the player owns
  // then.
  MUtils::ShowNotice(
      Get("elegyAutoTipsClient7", instead.count, name),
      [=] { RoleDataCenter::Has(instead) ? chosen() : Tip("elegyAutoTipsClient8", name); }, nullptr);
}
