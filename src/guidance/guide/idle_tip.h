#pragma once
#include "engine/hook.h"
#include "engine/scene_object.h"

// Shows a player who has touched nothing for a while where something can be done: a mark over a mount point.
class IdleTipCtrl : public Component {
 public:
  enum class TipType { InstanceEntrance = 2, EarthEntrance = 3 };  // to the campaign; from a level to what is new elsewhere
  SETTING(TipType, tipType, TipType::InstanceEntrance);
  SETTING(bool, beside, false);  // left of it, where there is no room above
  CHILD(SceneObject, instanceEntranceTipObj);
  void OnEnabled() override;
  void Step() override;

  // What else there is to be reminded of, once in each rest. Higher floors install it.
  static inline Hook<void()> remind;

 private:
  int WhereToGo() const;  // a mount point; 0: nowhere
  double touched_ = 0, remindedSince_ = 0;
};
