#pragma once
#include "engine/routine.h"
#include "gear/enhance/equip_growth_page.h"
#include "hero/bag/bag_panel.h"
#include "hero/hero_growth_pages.h"
#include "net/asked.h"
#include "ui/particle_effects.h"
#include "ui/price.h"
#include "ui/tabs.h"

// One of the four attributes that refining raises: its value, its limit, and what the last try would change.
class ItemEquipRefiningAtt : public Component {
 public:
  CHILD(Label, lblAtt);
  CHILD(Label, lblValue);
  CHILD(Label, lblAddValue);
  CHILD(WaterSphere, energyCtrl);
  CHILD(SceneObject, upArrow);
  CHILD(SceneObject, downArrow);
  CHILD(UIParticleEffect, fullEffect);
  CHILD(UIParticleEffect, refineOKEffect);
  CHILD(Label, flyLblValue);  // the change, on its way into the value

  void SetData(EmHeroAttributes attribute, int cur, int limit, int add);
  void PlayRefineSuccessEffect();

 private:
  int addvalue = 0;
};

// Lets the player choose one of the pieces that can be refined, and gives it to the operation `handlerMsg`.
class UIEquipRefineChooseListPanel : public Component {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIBagItemDetail, equipItem);
  CHILD(SceneObject, emptyObj);
  OPTIONAL_CHILD(SceneObject, handlerObj);  // has the operation; if empty, the nearest component above that has it
  SETTING(std::string, handlerMsg, "OnEquipChosen");
  void OpenPanel();
  void SlectedEquipmentItem(UIBagItemDetail* item);
  void OnOkClick();
  void ClosePanel() { Owner().SetActive(false); }
};

// Announces that a piece has reached a new refining stage, and what that adds.
class EquipRefineSucessDlg : public Component {
 public:
  CHILDREN(UIIconCtrl, equip, 2);  // before and after
  CHILDREN(Label, star, 2);
  CHILD(Label, lblProperty);
  CHILD(Label, lblNow);
  CHILD(Label, lblNext);
  void SetData(const EquipRefineInfo& piece);
  void OnClick() { Owner().SetActive(false); }
};

// Refines a piece. Each try offers changes of its four attributes, which the player keeps or replaces by another try. When all
// four are full, the piece can rise to the next stage, which has higher limits.
class UIEquipRefiningPanel : public EquipGrowthPage {
 public:
  static constexpr int highestStage = 5;
  CHILDREN(ItemEquipRefiningAtt, refineAtts, 4);
  CHILD(SceneObject, objRefineAtt);  // one of objRefineAtt, objRefineUpLevel and objFullLevel shows
  CHILD(UITabCtrl, costTabs);        // the ways to pay for a try: the rows of SuccinctIDTemplateVO
  CHILD(UITabCtrl, timesTabs);       // how many tries are made at once
  CHILDREN(PriceCtrl, costs, 2);
  CHILD(Button, btnRefine);
  CHILD(Button, btnReplace);
  CHILD(Button, btnAuto);
  CHILD(Label, labelAutoRefine);
  CHILD(Label, lblCanContinueRefineLev);  // the level that the player needs for the next try
  CHILD(SceneObject, objRefineUpLevel);
  CHILDREN(PriceCtrl, needs, 3);
  CHILD(Button, upLevelBtn);
  CHILD(Label, lblCanLevelUpLev);
  CHILD(SceneObject, objFullLevel);
  CHILD(Label, lblRefineCanUpNotice);
  CHILD(EquipRefineSucessDlg, refineSuccessDlg);
  CHILD(UIEquipRefineChooseListPanel, chooseList);

  void OnCreate() override;
  void BeginCheaply();  // selects a single try for stones, so that an earlier choice doesn't cost diamonds
  void OnTabSelected(int) { ShowCosts(); }
  void CheckRefineTimes(int index);
  void CheckRefineCost(int index);
  void OnChooseClick() { chooseList->OpenPanel(); }
  void OnEquipChosen(Ptr<EquipDataInfo> piece) { Open(piece->Key()); }
  void OnBtnRefineClicked();
  void OnBtnReplaceClicked();
  void OnBtnUpLevelClicked();
  void OnBtnAutoRefine();
  void Leave() { auto_.Stop(); }  // a page that nobody sees spends nothing more

  void OnRefineSucced();  // called when the player has kept the attributes of his last try
  void OrnamentRefineUped(const EquipRefineInfo& piece);

 private:
  BagDataCenter::EquipList Equips() const override { return BagDataCenter::GetEquipCanRefine(); }
  void ShowPiece() override;
  void Opened() override;
  void ShowCosts();
  void ShowPromotion(int stage);
  void ShowPromise(int stage, bool isHalfWay);
  int TimesVip(int index) const;  // the VIP level that this number of tries takes; 0: any
  bool Refine(bool needWait);     // false: it can't be paid
  Routine AutoRefine();
  void AutoRefineEnd();

  std::array<bool, 4> isFull_{};
  std::array<int, 4> tried_{};
  int shown_ = 0;  // how often ShowPiece has run
  int autoRefineTimes_ = 0;
  Asked asked_;  // the last try, or AutoRefine's request to keep its result
  Routine auto_;
};
