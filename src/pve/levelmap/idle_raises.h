#pragma once
#include "engine/routine.h"
#include "pve/campaign/hang_up_data_center.h"
#include "ui/item_icon.h"

// One thing that the idle wave yields more, or less, of: its picture rises over the map with the old rate, then the new one.
class HangUpAdvCtrl : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, oldCount);
  CHILD(Label, newCount);
  void Show(const HangUpDataCenter::Raise& raise, size_t place);  // in its run
  bool CanUse() const { return !Owner().ActiveSelf(); }

 private:
  Routine DisplayNew();
  Routine showing_;
};

// Shows a change of the idle wave's rates, one thing after another.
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
