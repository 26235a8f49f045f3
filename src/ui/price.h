#pragma once
#include "ui/item_icon.h"

// What something costs, and how much of it the player has. A tap tells where to get more, unless the template adds a Button,
// which then does something else. It hides when there is nothing to pay.
//   CHILD(PriceCtrl, price);
//   price->SetPrice(row->cost);
class PriceCtrl : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblNum);
  void SetPrice(const RewardSlot& price);
  void SetPrice(const RewardSlot& price, int64_t owned);  // when only a part of what the player owns can pay
  bool IsEnough() const { return owned_ >= price_.count; }
  void ShowWhere() const;
  void OnClick() {
    if (!Owner().Get<Button>()) ShowWhere();
  }

 private:
  RewardSlot price_;
  int64_t owned_ = 0;
};
