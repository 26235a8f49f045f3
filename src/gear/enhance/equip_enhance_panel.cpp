/*
 * Puts the two pages for raising equipment behind tabs and passes on to them what happens outside:
 * changed data, bag events and answers to requests. `instance` is set from opening to closing, and
 * the bag events reach a page through it, and only if that page is active. Whichever way a tab
 * gets selected, OnTabSelected opens its page with the piece the panel was given, if there was
 * one.
 */
#include "gear/enhance/equip_enhance_panel.h"

#include "core/localization.h"
#include "core/text.h"
#include "gear/equip_views.h"
#include "gear/ids.h"
#include "player/functions.h"
#include "player/ids.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

COMPONENT(UIEquipEnhanceAndRefiningPanel, UIPanelCtrlBase, CheckTabCanSelected, OnTabSelected, OnSlide);
PANEL(UIEquipEnhanceAndRefiningPanel, UIPanelDefine::EquipEnhanceAndRefiningPanel);

namespace {
// Gives null when the panel is closed or the page's object is inactive, so an event for a page out
// of view is dropped.
template <class T>
T* OpenPage(Handle<T> UIEquipEnhanceAndRefiningPanel::*page) {
  auto* panel = UIEquipEnhanceAndRefiningPanel::instance.Get();
  return panel && (panel->*page)->Owner().Active() ? (panel->*page).Get() : nullptr;
}
// These hooks are set once and outlive a single opening of the panel, so they look the page up at
// each call instead of holding on to it.
AT_START {
  BagDataCenter::OnEquipmentEnhanceValueChanged = [](auto& before, auto& after) {
    if (auto* page = OpenPage(&UIEquipEnhanceAndRefiningPanel::enquipAttPanel)) page->OnEquimentChanged(before, after);
  };
  BagDataCenter::willKeep = [] {
    if (auto* page = OpenPage(&UIEquipEnhanceAndRefiningPanel::enquipRefiningPanel)) page->OnRefineSucced();
  };
  BagDataCenter::stageReached = [](auto& piece) {
    if (auto* page = OpenPage(&UIEquipEnhanceAndRefiningPanel::enquipRefiningPanel)) page->OrnamentRefineUped(piece);
  };
}
}  // namespace

void UIEquipEnhanceAndRefiningPanel::OnCreate() {
  // The order matters: Page and CheckTabCanSelected take index 0 for strengthening and treat any
  // other as refining.
  tabCtrl->SetTabs({{Get("Equip_Strength"), &enquipAttPanel->Owner()}, {Get("EquipRefine_Wash"), &enquipRefiningPanel->Owner()}});
}
void UIEquipEnhanceAndRefiningPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  // Has to be set before a tab is selected, because OnTabSelected reads it.
  defaultOpenEquip = args.Get<Ptr<EquipDataInfo>>(1);
  constexpr int refining = 2;
  // The comparison serves as the tab index: 2 selects tab 1, and any other number tab 0.
  tabCtrl->SelectTab(args.Get<int>(0) == refining);
  for (auto type : {EmDataType::EQUIP_IN_SLOT, EmDataType::EQUIP_REFINE_DATA, EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT,
                    EmDataType::NEW_FUNCTION_OPEN})
    Follow(type, &UIEquipEnhanceAndRefiningPanel::UpdateGridUI);
}
void UIEquipEnhanceAndRefiningPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  enquipRefiningPanel->Leave();
  instance = nullptr;
  defaultOpenEquip = nullptr;
}

EquipGrowthPage& UIEquipEnhanceAndRefiningPanel::Page() const {
  if (tabCtrl->curSelect == 0) return *enquipAttPanel;
  return *enquipRefiningPanel;
}
void UIEquipEnhanceAndRefiningPanel::CheckTabCanSelected(int index) {
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(index == 0 ? Enhancing : Refining)) tabCtrl->SelectTab(index);
}
void UIEquipEnhanceAndRefiningPanel::OnTabSelected(int) {
  // Goes back to the first way and a single time, so that a dearer choice isn't carried over from
  // an earlier visit.
  enquipRefiningPanel->BeginCheaply();
  Page().Open(defaultOpenEquip ? defaultOpenEquip->Key() : GrowthPage::Piece());
  emptyObj->SetActive(Page().Key() == 0);
}
void UIEquipEnhanceAndRefiningPanel::UpdateGridUI() {
  Page().Refresh();
  // The refresh may have left the page without a piece, or found one, so the notice is decided
  // anew.
  emptyObj->SetActive(Page().Key() == 0);
}
void UIEquipEnhanceAndRefiningPanel::OnSlide(EmSlideDirection way) {
  way == EmSlideDirection::right ? Page().OnPreEquipBtnClicked() : Page().OnNextEquipBtnClicked();
}

void UIEquipEnhanceAndRefiningPanel::OnStrengthenSucced(const GC_Streng_Equip_Msg& message) {
  constexpr const char* texts[] = {"EquipStrength_NotCrit", "EquipStrength_Crit", "EquipStrength_MultipleCrit"};
  // isCrit counts from 1, the texts from 0: 2 picks "EquipStrength_Crit". Numbers outside 1 to 3
  // show nothing.
  if (enquipAttPanel->Owner().Active() && message.isCrit >= 1 && message.isCrit <= std::ssize(texts))
    enquipAttPanel->OnStrengthened(Get(texts[message.isCrit - 1]));
}
void UIEquipEnhanceAndRefiningPanel::OnAutoStrengthenFinished(const GC_QuickStreng_Equip_Msg& message) {
  if (enquipAttPanel->Owner().Active())
    enquipAttPanel->OnStrengthened(Get("EquipStrength_AutoStrengthen", message.lvUp, message.critCount));
}
