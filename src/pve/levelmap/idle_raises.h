#pragma once
#include "engine/routine.h"
#include "pve/campaign/hang_up_data_center.h"
#include "ui/item_icon.h"

// A reward whose rate has changed with the idle wave: its picture rises over the map with the old rate, then with the new one.
class HangUpAdvCtrl : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, oldCount);
  CHILD(Label, newCount);
  void Show(const HangUpDataCenter::Raise& raise, size_t place);  // place: its number among those that are shown together
  bool CanUse() const { return !Owner().ActiveSelf(); }

 private:
  Routine DisplayNew();
  Routine showing_;
};

// Shows how the idle wave's rates have changed, one reward after another.
class HangUpAdvMgr : public Component {
 public:
  TEMPLATE(HangUpAdvCtrl, hangUpAdvCtrl);
  void Show(HangUpDataCenter::Raises raises);

 private:
  Routine ShowAll(HangUpDataCenter::Raises raises);
  HangUpAdvCtrl& FreeCtrl();
  std::vector<Handle<HangUpAdvCtrl>> ctrlCache;
  Routine showing_;
};
