#pragma once
#include "engine/hook.h"
#include "engine/scene_object.h"

// When the player has touched nothing for a while, a mark appears over a mount point to show what to do next.
class IdleTipCtrl : public Component {
 public:
  // InstanceEntrance: the way into the campaign. EarthEntrance: from a level back to the map when something is new there.
  enum class TipType { InstanceEntrance = 2, EarthEntrance = 3 };
  SETTING(TipType, tipType, TipType::InstanceEntrance);
  SETTING(bool, beside, false);  // true: the mark is at the left, for targets without room above
  CHILD(SceneObject, instanceEntranceTipObj);
  void OnEnabled() override;
  void Step() override;

  // Called once in each idle period, for reminders from other features.
  static inline Hook<void()> remind;

 private:
  int WhereToGo() const;  // id of the mount point to mark; 0: none
  double touched_ = 0, remindedSince_ = 0;
};
