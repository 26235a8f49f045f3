#pragma once
#include "gear/enhance/growth_page.h"
#include "gear/equip_views.h"

// One that raises a piece of equipment.
class EquipGrowthPage : public GrowthPage {
 protected:
  virtual BagDataCenter::EquipList Pieces() const = 0;
  virtual void ShowPiece() = 0;
  Ptr<EquipDataInfo> equipDataInfo;

 private:
  std::vector<int64_t> Keys() const override;
  void Show() override;
};
