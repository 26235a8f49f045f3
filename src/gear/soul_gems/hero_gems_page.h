#pragma once
#include "gear/soul_gems/gem_views.h"
#include "hero/hero_places.h"
#include "ui/tabs.h"

// What all worn gems add to the hero.
class YuHunGroupCtrl_Attr : public Component {
 public:
  CHILDREN(AddAttCtrl, addAttCtrls, 8);
  CHILD(YuHunSuitSkillCtrl, yuHunSuitCtrl);
  void ShowYuHunAttrs(const YuHunDataCenter::GemsByPosition& worn);
};

// A suit to which worn gems belong, and how many of them.
struct WornSuit {
  int suit = 0, count = 0;
};
class ActivateSuitCtrl : public UISuperGridCell<WornSuit> {
 public:
  CHILD(UIImageCtrl, iconImageCtrl);
  CHILD(Label, yuHunTypeNameLab);
  CHILD(Sprite, suit2Btn);
  CHILD(Sprite, suit4Btn);
  void Show() override;
};
class YuHunGroupCtrl_ActivateSuit : public Component {
 public:
  CHILD(UISuperGrid, suitsTable);
  TEMPLATE(ActivateSuitCtrl, suitItem);
  CHILD(SceneObject, noSuitDesc);
  void ShowYuHunSuits(const YuHunDataCenter::GemsByPosition& worn);
};

// A hero's soul gems: on the hero's own page, and beside the bag of gems.
class YuHunGroupCtrl : public HeroPlacesPage {
 public:
  CHILDREN(YuHunSlotCtrl, yuHunSlotCtrls, 6);
  CHILD(UITabCtrl, orderShowList);
  CHILD(YuHunGroupCtrl_Attr, yuHunAttrs);
  CHILD(YuHunGroupCtrl_ActivateSuit, yuHunSuit);
  CHILD(SceneObject, changeYuHunBtn);
  Callback<YuHunSlotCtrl*> slotClicked;  // if empty, a tap opens the gem's details, or the bag for an empty place

  void OnCreate() override;
  void OnEnabled() override;
  void SetData(const Ptr<HeroData>& hero) override;
  void ShowYuHunInfoByHeroKey(int64_t heroKey);  // begins with the first page
  void Refresh();
  void SetSlotSelect(int position);  // 0: none

  void OnClickSlot(YuHunSlotCtrl* slot);
  void OnClickChangeBtn();
  void OnClickOnKeyTakeOff();
  void OnObtain();
  void OnClickHelpBtn();

 private:
  int64_t curryHeroKey = 0;
};
