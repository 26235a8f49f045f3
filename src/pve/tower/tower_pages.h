#pragma once
#include "pve/tower/infinite_tower.h"
#include "staticdata/shared/attributes.h"
#include "ui/awards.h"
#include "ui/images.h"
#include "ui/item_icon.h"

// The pages over the infinite tower's screen. Each stays until the player has dealt with it.

// A bonus that the player can buy with stars.
class ChooseAttributeItemCtrl : public Component {
 public:
  CHILD(Label, labelCost);
  CHILD(Label, labelAttributeName);
  CHILD(Label, labelAttributeValue);  // in whole percents
  CHILD(Sprite, attributeIcon);

  // A player without any star gets the attribute for nothing.
  void SetData(const AddAtt& offer);
  void OnClick();

 private:
  AddAtt offer_;
  int needStars_ = 0;
};

class InfiniteTowerPanelChooseAttributePage : public Component {
 public:
  CHILD(Label, availableStars);
  CHILD(SceneObject, tip1);  // shown when the player has stars to spend
  CHILD(SceneObject, tip2);  // shown when the player has no stars
  CHILDREN(ChooseAttributeItemCtrl, itemCtrlArray, 3);

  void Show();
  void OnAttributeClicked() { Owner().SetActive(false); }
  void OnCloseBtnClicked();
};

// All bonuses of the climb.
class InfiniteTowerPanelAdditionalAttributesPage : public Component {
 public:
  CHILDREN(Label, attributes, EmHeroAttributes::MagDefense);
  void Show();
  void OnClick() { Owner().SetActive(false); }
};

// Tells at the start of a climb which bonus it begins with.
class InfiniteTowerPanelExtraRewardAttributeTipPage : public Component {
 public:
  CHILD(Label, extraAttribute);
  void Show();
  void OnOkClicked();
};

class InfiniteTowerPanelInfiniteTreasurePage : public Component {
 public:
  CHILD(UIIconCtrl, itemCtlr);
  CHILD(Label, orgPrice);
  CHILD(Label, curPrice);
  CHILD(Label, discount);  // the price in tenths of the usual one
  CHILD(SceneObject, buyBtn);
  CHILD(SceneObject, purchasedBtn);

  void Show();
  void SetBuyStatus();
  void OnBuyBtnClicked();
  void OnClick() { Owner().SetActive(false); }

 private:
  int price_ = 0;
};

class InfiniteTowerPanelMysteriousFloorPage : public Component {
 public:
  CHILD(Label, bossName);
  CHILD(Label, recommendPower);
  CHILD(AwardGridCtrl, awardGrid);
  void Show();
  void OnChallengeBtnClicked();
  void OnEmbattleBtnClicked() { InfiniteTowerDataCenter::EditLineup(); }
  void OnCloseBtnClicked() { Owner().SetActive(false); }
};

// The rewards of a sweep: for each pass that it won, and from the floor's box.
class InfiniteTowerPanelSweepResultPage : public Component {
 public:
  CHILDREN(SceneObject, awardCtrlArray, InfiniteTowerDataCenter::passes);
  CHILDREN(Label, levelTitleArray, InfiniteTowerDataCenter::passes);
  CHILDREN(Label, awardACountArray, InfiniteTowerDataCenter::passes);
  CHILDREN(Label, awardBCountArray, InfiniteTowerDataCenter::passes);
  CHILD(AwardGridCtrl, awardGrid);

  void Show(const InfiniteTowerDataCenter::Tower::Sweep& sweep);
  void OnOkBtnClicked();
};
