#pragma once
#include "engine/routine.h"
#include "gear/enhance/equip_growth_page.h"
#include "hero/bag/bag_panel.h"
#include "hero/hero_growth_pages.h"
#include "net/asked.h"
#include "ui/particle_effects.h"
#include "ui/price.h"
#include "ui/tabs.h"

// One of the four attributes that refining raises: how much there is of how much there can be, and what the last try would
// change.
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

// The player picks one of the pieces that can be refined. Who wants to know is told the piece by an operation.
class UIEquipRefineChooseListPanel : public Component {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIBagItemDetail, equipItem);
  CHILD(SceneObject, emptyObj);
  OPTIONAL_CHILD(SceneObject, handlerObj);  // else the nearest component above that has the operation
  SETTING(std::string, handlerMsg, "OnEquipChosen");
  void OpenPanel();
  void SlectedEquipmentItem(UIBagItemDetail* item);
  void OnOkClick();
  void ClosePanel() { Owner().SetActive(false); }
};

// Tells that a piece has reached a stage, and what that gives.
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

// Refines a piece: each try offers changes of its four attributes, which the player keeps or tries anew. When all four are full
// the piece can rise to the next stage, where there is more room.
class UIEquipRefiningPanel : public EquipGrowthPage {
 public:
  static constexpr int highestStage = 5;
  CHILDREN(ItemEquipRefiningAtt, refineAtts, 4);
  CHILD(SceneObject, objRefineAtt);  // one of these three is seen
  CHILD(UITabCtrl, costTabs);        // the ways to pay for a try: the rows of SuccinctIDTemplateVO
  CHILD(UITabCtrl, timesTabs);       // how many are made at once
  CHILDREN(PriceCtrl, costs, 2);
  CHILD(Button, btnRefine);
  CHILD(Button, btnReplace);
  CHILD(Button, btnAuto);
  CHILD(Label, labelAutoRefine);
  CHILD(Label, lblCanContinueRefineLev);  // the player's level that the next try takes
  CHILD(SceneObject, objRefineUpLevel);
  CHILDREN(PriceCtrl, needs, 3);
  CHILD(Button, upLevelBtn);
  CHILD(Label, lblCanLevelUpLev);
  CHILD(SceneObject, objFullLevel);
  CHILD(Label, lblRefineCanUpNotice);
  CHILD(EquipRefineSucessDlg, refineSuccessDlg);
  CHILD(UIEquipRefineChooseListPanel, chooseList);

  void OnCreate() override;
  void BeginCheaply();  // with a single try for stones, so that nobody spends diamonds by an earlier choice
  void OnTabSelected(int) { ShowCosts(); }
  void CheckRefineTimes(int index);
  void CheckRefineCost(int index);
  void OnChooseClick() { chooseList->OpenPanel(); }
  void OnEquipChosen(Ptr<EquipDataInfo> piece) { Open(piece->Key()); }
  void OnBtnRefineClicked();
  void OnBtnReplaceClicked();
  void OnBtnUpLevelClicked();
  void OnBtnAutoRefine();
  void Leave() { auto_.Stop(); }  // whoever doesn't see it spends nothing more

  void OnRefineSucced();  // called when the player has kept the attributes of his last try
  void OrnamentRefineUped(const EquipRefineInfo& piece);

 private:
  BagDataCenter::EquipList Equips() const override { return BagDataCenter::GetEquipCanRefine(); }
  void ShowPiece() override;
  void Opened() override;
  void ShowCosts();
  void ShowPromotion(int stage);
  void ShowPromise(int stage, bool isHalfWay);
  int TimesVip(int index) const;  // the VIP level that it takes; 0 for once
  bool Refine(bool needWait);     // false: it can't be paid
  Routine AutoRefine();
  void AutoRefineEnd();

  std::array<bool, 4> isFull_{};
  std::array<int, 4> tried_{};
  int shown_ = 0;  // counts the news
  int autoRefineTimes_ = 0;
  Asked asked_;  // the last try, or to keep what one has brought by itself
  Routine auto_;
};
