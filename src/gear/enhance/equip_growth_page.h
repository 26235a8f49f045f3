#pragma once
#include "gear/enhance/growth_page.h"
#include "gear/equip_views.h"
#include "hero/bag/bag_entry.h"

// A text about the success, which flies up from the piece.
class UIEquipEnhanceSuccessTips : public Component {
 public:
  CHILD(Label, lblSuccessText);
  void ShowTips(const std::string& text, const SceneObject& target);

 private:
  std::optional<glm::vec3> start_;
};

// A page that raises a piece of equipment.
class EquipGrowthPage : public GrowthPage {
 public:
  CHILD(UIEquipEnhanceSuccessTips, successTip);
  CHILD(SceneObject, tipsEndPoint);

 protected:
  virtual BagDataCenter::EquipList Equips() const = 0;
  virtual void ShowPiece() = 0;
  virtual std::string Wearer() const { return WearerOf(equipDataInfo->equipBagInfo.heroKey); }
  Ptr<EquipDataInfo> equipDataInfo;

 private:
  std::vector<Piece> Pieces() const override;
  bool Has(Piece piece) const override { return BagDataCenter::GetEquipByKey(piece) != nullptr; }
  void Show() override;
};
