#pragma once
#include "gear/enhance/equip_changing_animation.h"
#include "gear/enhance/equip_growth_page.h"
#include "gear/equip_messages.h"
#include "ui/particle_effects.h"

// Raises a piece by levels, for silver. The player's own level sets the limit.
class UIEquipEnhanceAttPanel : public EquipGrowthPage {
 public:
  CHILD(Label, lblConsume);
  CHILD(Label, lblbasicLevel);  // with the limit: "3 / 40"
  CHILD(Label, lblgrowLevel);
  CHILDREN(EquipAttributeCtrl, property, 2);
  CHILD(Button, btnQiangHua5Times);  // as many levels as the player can pay
  CHILD(Label, lblOpenTips);         // says when that function opens
  CHILD(Label, higherVIPMoreRpLabel);
  CHILD(SceneObject, goBtnPutOnTop);
  CHILD(UIParticleEffect, successEffect);
  CHILD(EquipEnhanceAttributeChangingAnimation, attributeChangeAnima);

  void OnBtnQiangHuaClicked();
  void OnBtnZiDongQiangHuaClicked();
  void OnBtnPutOnTop();
  void OnEquimentChanged(const EquipBagInfo& before, const EquipBagInfo& after);
  void OnStrengthened(const std::string& text);

 private:
  BagDataCenter::EquipList Equips() const override { return BagDataCenter::GetEquipsInBag(); }
  void ShowPiece() override;
  std::string Wearer() const override { return WearerOf(equipDataInfo->equipBagInfo.heroKey, true); }
  void Opened() override;
  void SetHigherVIPMoreRp();
  int LevelsLeft() const;
  int consume = 0;
};
