#pragma once
#include "hero/hero_growth.h"
#include "ui/awards.h"
#include "ui/item_icon.h"
#include "ui/panel.h"

// One of the five materials of an awakening: either a certain hero, or enough of its fragments, or a free one that the player
// chooses.
class HeroAwakenMaterialCtrl : public Component {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(SceneObject, deleteBtn);
  CHILD(SceneObject, addBtn);
  void SetData(const HeroMaterial& material, const RewardSlot& choosedItem, bool isInsufficentAdvanceLv);
  void OnAddBtnClicked() { CallAbove(*this, "ChooseMaterials", {}); }
  void OnRemoveBtnClicked() { CallAbove(*this, "RemoveMaterial", Store(choosed)); }

  RewardSlot choosed;  // the chosen material; without a kind: none yet
};

// The page on which a hero awakens. The hero must have reached a certain step, and it takes five materials.
class HeroInfoPanelAwakenPage : public Component {
 public:
  CHILD(Label, qualityDescLabel);
  CHILD(Label, skillDescLabel);
  CHILD(Label, insufficientAdvanceLvTip);
  CHILDREN(HeroAwakenMaterialCtrl, materialArray, 5);

  void SetData(const Ptr<HeroData>& hero);
  void ChooseMaterials();
  void RemoveMaterial(RewardSlot material);
  void OnAwakenBtnClicked();                 // first asks the server what the player gets back
  void OnHeroAwakeningRestitutionPanelOk();  // awakens the hero once the player has agreed
  void OnHelpBtnClicked();

 private:
  void SetMaterials();
  bool TellsStepTip() const;  // true: the hero hasn't reached the step, and a tip says so
  std::vector<int> GetSpecialHeroList() const;
  std::vector<AwakenConsumeBase> BuildAwakenConsumeList() const;
  std::string GetWhyHeld(const RewardSlot& used) const;  // a text's key; empty: it can be used up
  std::vector<RewardSlot> choosedItemList;               // the heroes chosen for places that any hero can fill
  Ptr<HeroData> heroData;
  Row<GrowupAwakenVO> row_;
};

// Shows what the player gets back for the heroes that an awakening uses up, and asks whether to go on. Opened with the rewards.
class HeroAwakeningRestitutionPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLabel);
  CHILD(AwardGridCtrl, itemGrid);
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override;
  void OnOkBtnClicked();
  void OnCancelBtnClicked() { CloseClick(); }
};
