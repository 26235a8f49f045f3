#pragma once
#include "hero/hero_growth.h"
#include "ui/awards.h"
#include "ui/item_icon.h"
#include "ui/panel.h"

// One of the five materials of an awakening: a hero that is named, for whom enough fragments do as well, or any that the player
// chooses.
class HeroAwakenMaterialCtrl : public Component {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(SceneObject, deleteBtn);
  CHILD(SceneObject, addBtn);
  void SetData(const HeroMaterial& material, const RewardSlot& choosedItem, bool isInsufficentAdvanceLv);
  void OnAddBtnClicked() { CallAbove(*this, "ChooseMaterials", {}); }
  void OnRemoveBtnClicked() { CallAbove(*this, "RemoveMaterial", Store(choosed)); }

  RewardSlot choosed;  // the material that was chosen; without a kind none was yet
};

// The way to a hero's awakened form. It takes a step that the hero must have made, and five materials.
class HeroInfoPanelAwakenPage : public Component {
 public:
  CHILD(Label, qualityDescLabel);
  CHILD(Label, skillDescLabel);
  CHILD(Label, insufficientAdvanceLvTip);
  CHILDREN(HeroAwakenMaterialCtrl, materialArray, 5);

  void SetData(const Ptr<HeroData>& hero);
  void ChooseMaterials();
  void RemoveMaterial(RewardSlot material);
  void OnAwakenBtnClicked();                 // the server says first what it gives back
  void OnHeroAwakeningRestitutionPanelOk();  // the player agrees
  void OnHelpBtnClicked();

 private:
  void SetMaterials();
  bool TellsStepTip() const;  // the hero hasn't come so far
  std::vector<int> GetSpecialHeroList() const;
  std::vector<AwakenConsumeBase> BuildAwakenConsumeList() const;
  std::string GetWhyHeld(const RewardSlot& used) const;  // a text's key; empty: it can be used up
  std::vector<RewardSlot> choosedItemList;               // the heroes chosen for places that any hero can fill
  Ptr<HeroData> heroData;
  Row<GrowupAwakenVO> row_;
};

// What the player gets back for the heroes that an awakening uses up, and whether to go on. Opened with the rewards.
class HeroAwakeningRestitutionPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLabel);
  CHILD(AwardGridCtrl, itemGrid);
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override;
  void OnOkBtnClicked();
  void OnCancelBtnClicked() { CloseClick(); }
};
