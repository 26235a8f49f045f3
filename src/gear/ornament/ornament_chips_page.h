#pragma once
#include "engine/routine.h"
#include "gear/ornament/ornament_data_center.h"
#include "gear/ornament/ornament_truce.h"
#include "ui/particle_effects.h"
#include "ui/super_grid.h"

// A kind of ornament that can be made of chips.
class OrnamentPackItemCtrl : public UISuperGridCell<Row<OrnamentsTemplateVO>> {
 public:
  CHILD(UIIconCtrl, iconctrl);
  CHILD(SceneObject, redPoint);  // shown when the player has all its chips
  void Show() override;
};

// A chip, shown around the ornament that it belongs to. A tap opens the details of a chip that the player has; for a missing one,
// the players who have it.
class UIOrnamentSuiPianItem : public Component {
 public:
  CHILD(UIIconCtrl, suipianImg);
  CHILD(SceneObject, qiangDuoImg);  // marks a missing chip
  CHILD(UIParticleEffect, composeEffect);
  void SetData(Row<OrnamentsTemplateVO> chip);  // an empty row: no chip
  void PlayItemComposeEffect(SceneObject& target);
  void OnClicked();

 private:
  Routine PlayItemComposeAnimation(Handle<SceneObject> target);
  Row<OrnamentsTemplateVO> ornamentTempVO;
  Routine flight_;
};

// The page on which chips are collected and made into ornaments.
class UIOrnamentPickSuiPianPanel : public Component {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(OrnamentPackItemCtrl, packItem);
  CHILD(SceneObject, suiPianObj);
  CHILD(UIIconCtrl, iconTargetOrnament);
  CHILD(Label, lblName);
  CHILDREN(UIOrnamentSuiPianItem, suipianItems, 6);
  // The places of 3, 4, 5 or 6 chips. Fewer chips stay where they are.
  CHILD(SceneObject, Num3PosVec);
  CHILD(SceneObject, Num4PosVec);
  CHILD(SceneObject, Num5PosVec);
  CHILD(SceneObject, Num6PosVec);
  CHILD(SceneObject, btnHeCheng);
  CHILD(Label, labelHeCheng);
  CHILD(SceneObject, btnOneKeyPick);
  CHILD(Label, lblOneKeyOpenNotice);
  CHILD(UIParticleEffect, composeEffect);
  CHILD(Label, lblMianZhanCD);
  CHILD(UIOrnamentMianZhanPanel, mianzhanPanel);
  CHILD(ShrinkingBox, objOneKeyPickConfirmPanel);  // asks before all missing chips are fetched
  CHILD(Label, lblOneKeyPickOrnamentNotice);
  CHILD(Toggle, toggleConsumeJingLi);  // whether items that restore energy may be used up for it

  void OnOpen();
  void UpdateGridUI();
  void SelectDataItem(OrnamentPackItemCtrl* item) { SelectDataItemInfo(item->nDataIndex); }
  void OnBtnHeChengClicked();
  void OnBtnAutoClicked();  // makes all ornaments that the chips allow at once
  void OnBtnOneKeyPickClicked();
  void OnBtnComfirmOneKeyPickClicked();
  void OnBtnCloseOneKeyPickPanel() { objOneKeyPickConfirmPanel->ClosePanel(); }
  void OnBtnMianZhanClicked() { mianzhanPanel->OpenAndSetData(); }
  void OpenOrnamentDetailInfoPanel();
  void OnClickFindPathItem();
  void Step() override;

 private:
  void SelectDataItemInfo(int index);
  void SetSuiPianDetailData();
  Routine ComposeOne();
  void PlayComposeEffects();
  void SendComposeMsgToServer(int kind);
  Row<OrnamentsTemplateVO> kind_;
  Routine composing_;
  int64_t truceLeft_ = -1;
};
