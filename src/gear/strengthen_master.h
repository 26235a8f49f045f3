#pragma once
#include "gear/equip_views.h"
#include "gear/ornament/ornament_data_center.h"
#include "hero/hero_records.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

// A strengthening master rewards a hero for raising everything that it wears: each of its levels asks the same of every piece.
// There are four masters, each with a tab. The server says which level a hero has reached.

// How far a piece has come towards a master's next level.
struct EquipMasterInfo {
  EquipMasterType master{};
  Ptr<EquipDataInfo> equipInfo;  // one of these two
  Ptr<OrnamentDataInfo> ornamentInfo;
  int equipLv = 0;  // the piece's level, grade or step, as this master counts
  int needed = 0;
};
class EquipmentStrengthenMasterItem : public UISuperGridCell<EquipMasterInfo> {
 public:
  CHILD(UIIconCtrl, equipIcon);
  CHILD(Label, equipName);
  CHILD(ProgressBar, equipMasterSlider);
  CHILD(Label, equipMasterProcess);
  CHILD(SceneObject, gotoBtn);
  CHILD(Label, gotoLabel);
  void Show() override;
  void OnGotoBtnClick();
};

// What one level of a master adds to the hero's attributes.
class MasterLevelCtrl : public Component {
 public:
  CHILD(Label, levelName);
  CHILDREN(Label, attDesList, 4);
  void SetData(const EquipMasterTemplateVO& level);
};

// Opened with the hero's record, the number of its pieces of equipment, and that of its ornaments.
class EquipmentStrengthenMaster : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabs);
  CHILD(UISuperGrid, masterGrid);
  TEMPLATE(EquipmentStrengthenMasterItem, masterItem);
  CHILD(MasterLevelCtrl, currentMasterLevel);  // hidden until the hero has reached a level
  CHILD(SceneObject, noGroup);                 // shown instead of it
  CHILD(MasterLevelCtrl, nextMasterLevel);
  CHILD(SceneObject, masterFullLevel);  // shown instead after the last level

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void _OnResume() override { Refresh(); }
  void CheckTabCanSelected(int index);
  void OnTabSelected(int) { Refresh(); }

  static void SetMasterUpTip(int masterId);
  static void SetMasterDownTip(int masterId);

 private:
  void Refresh();
  Ptr<HeroAttributeBean> curHeroAttributeBean;
  int equipCount = 0, ornamentCount = 0;
};
