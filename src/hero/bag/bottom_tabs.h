#pragma once
#include "ui/tabs.h"

// The filter once a tab was touched: that one, or none when it was on already.
int ToggleFilter(UITabCtrl& tabs, int filter, int touched);

// A filter beside a list: its tabs are numbered from 1, and touching the one that is on takes the filter away again.
class UIBagBottomTabCtr : public Component {
 public:
  CHILD(UITabCtrl, bottomTabs);
  OPTIONAL_CHILD(SceneObject, handleObject);                 // who answers; else a component above
  SETTING(std::string, handleFunction, "OnBottomTabClick");  // gets the tab's number
  SETTING(bool, AllCheckOff, true);
  int currentTab = 0;  // 0: no filter

  void ShowBottom(bool show);
  void OnTabSelected(int index);

 private:
  void Choose(int tab);
};
