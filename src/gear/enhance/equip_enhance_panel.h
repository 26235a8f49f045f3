#pragma once
#include "gear/enhance/equip_enhance_page.h"
#include "gear/enhance/equip_refine_page.h"
#include "ui/panel.h"
#include "ui/slide_message.h"
#include "ui/tabs.h"

// Where equipment is raised: by levels on one page, by refining on the other. Opened with the page, 1 or 2, and a piece.
class UIEquipEnhanceAndRefiningPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<UIEquipEnhanceAndRefiningPanel> instance;  // while it is open
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UIEquipEnhanceAttPanel, enquipAttPanel);
  CHILD(UIEquipRefiningPanel, enquipRefiningPanel);
  CHILD(SceneObject, emptyObj);

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void CheckTabCanSelected(int index);
  void OnTabSelected(int index);
  void OnSlide(EmSlideDirection way);

  void OnStrengthenSucced(const GC_Streng_Equip_Msg& message);
  void OnAutoStrengthenFinished(const GC_QuickStreng_Equip_Msg& message);
  EquipGrowthPage& Page() const;

 private:
  void UpdateGridUI();
  Ptr<EquipDataInfo> defaultOpenEquip;
};
