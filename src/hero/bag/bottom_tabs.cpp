/*
 * Keeps the number of the filter tab that is on, 0 for none, and reports each choice by calling a
 * method by name. Showing the tabs starts again without a filter.
 */
#include "hero/bag/bottom_tabs.h"

COMPONENT(UIBagBottomTabCtr, Component, OnTabSelected);

int ToggleFilter(UITabCtrl& tabs, int filter, int touched) {
  if (touched != filter) return touched;
  tabs.CancleAllCheck();
  return 0;
}

void UIBagBottomTabCtr::ShowBottom(bool show) {
  Owner().SetActive(show);
  if (show) Choose(0);
}
// Indexes start at 0, filters at 1: with filter 2 on, index 1 gives 0 and index 2 gives 3.
void UIBagBottomTabCtr::OnTabSelected(int index) { Choose(AllCheckOff && currentTab == index + 1 ? 0 : index + 1); }
void UIBagBottomTabCtr::Choose(int tab) {
  currentTab = tab;
  if (tab == 0) bottomTabs->CancleAllCheck();
  if (handleObject)
    handleObject->Tell(handleFunction, Store(tab));
  else
    CallAbove(*this, handleFunction, Store(tab));
}
