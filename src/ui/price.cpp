/*
 * Shows a price as owned/needed beside its icon and keeps both numbers, so that IsEnough and a
 * later tap can use them.
 */
#include "ui/price.h"

#include "core/quality.h"
#include "core/text.h"
#include "ui/purse.h"

COMPONENT(PriceCtrl, Component, OnClick);

void PriceCtrl::SetPrice(const RewardSlot& price) {
  SetPrice(price, price ? RoleDataCenter::GetMoneyNum(price.kind, price.id) : 0);
}
void PriceCtrl::SetPrice(const RewardSlot& price, int64_t owned) {
  // IsEnough compares these two fields, so both must be set before the label asks for its colour.
  price_ = price;
  owned_ = owned;
  Owner().SetActive(price.count > 0);
  if (price.count < 1) return;
  icon->SetInfo(price.id, price.kind);
  lblNum->SetText(
      Str(MUtils::ItemEnoughtLabColor(IsEnough()), MUtils::FormatNumber(owned), "[-]/", MUtils::FormatNumber(price.count)));
}
void PriceCtrl::ShowWhere() const { ShowWhereToGet(price_.kind, price_.id); }
