#pragma once
#include "ui/tabs.h"

// The new filter after a touch on a tab: that tab, or 0 if it was on already.
int ToggleFilter(UITabCtrl& tabs, int filter, int touched);

// A filter beside a list: its tabs are numbered from 1, and touching the one that is on takes the filter away again.
class UIBagBottomTabCtr : public Component {
 public:
  CHILD(UITabCtrl, bottomTabs);
  OPTIONAL_CHILD(SceneObject, handleObject);                 // has the operation; if empty, a component above has it
  SETTING(std::string, handleFunction, "OnBottomTabClick");  // gets the tab's number
  SETTING(bool, AllCheckOff, true);
  int currentTab = 0;  // 0: no filter

  void ShowBottom(bool show);
  void OnTabSelected(int index);

 private:
  void Choose(int tab);
};
