#pragma once
#include "commerce/shops/shop_tab.h"
#include "engine/routine.h"
#include "gear/soul_gems/gem_messages.h"
#include "ui/item_icon.h"

// Sells soul gems: a random one, or one of the suit and place that the player chooses.
class UIYuhunShopPanel : public UIShopPage {
 public:
  CHILD(UIImageCtrl, normalRandomIcon);
  CHILD(UIImageCtrl, highlyRandomIcon);
  CHILD(UIImageCtrl, normalStarSp);  // how many stars the gems can have
  CHILD(UIImageCtrl, highlyStarSp);
  CHILD(UIIconCtrl, normalCost);
  CHILD(UIIconCtrl, highlyCost);
  CHILD(Label, leftNum);

  void OnOpen(int) override;
  void OnDisabled() override;
  void OnNormalRandom();
  void OnRandom();
  void OnCancel() {}
  void OnHighlyRandom();
  void OnHighly();
  void Ask();

 private:
  Routine Draw(int type, int pos);
  Routine drawing_;
  void OnItemUpdate(const Args& = {});
  void OnUpdateInfo(const Args& args);
  void OnTypeSelected(int type);
  void OnPosSelected(int pos);
  std::optional<GC_Get_YuhunShop_Info_Msg> data;  // none before the answer
  int selectedType = -1, selectedPos = -1;
};
