#pragma once
#include "ui/item_icon.h"

// What the pages that raise a piece of gear share: the piece, and leafing through all that can be raised there.
class GrowthPage : public Component {
 public:
  CHILD(SceneObject, btnPre);
  CHILD(SceneObject, btnNext);
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblStarLev);  // the stage of its refining

  void Open(int64_t key);  // 0 for the first one
  void Refresh();          // after anything has changed
  void OnPreEquipBtnClicked() { Leaf(-1); }
  void OnNextEquipBtnClicked() { Leaf(1); }
  int64_t Key() const { return key_; }

 protected:
  virtual std::vector<int64_t> Keys() const = 0;  // of all, in their order
  virtual void Show() = 0;                        // the key is 0 when there is none
  virtual void Opened() {}
  void ShowName(const std::string& name, const std::string& wearer);

 private:
  void Leaf(int by);
  int64_t key_ = 0;
};
