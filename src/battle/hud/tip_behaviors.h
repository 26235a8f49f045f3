#pragma once
#include <memory>

#include "engine/scene_object.h"

class BattleTip;

// The movement of a number or word over the battlefield. The last five play an animation with that name, if the tip has one.
enum class BehaviorType { None, BlowOut, Breathe, Combo, DeadWord, pugong, baoji, jiaxue, Animation_3, Animation_4 };

// Moves, scales and fades a tip, and ends it. Times are in real seconds, whatever the speed of the fight is.
class BattleTipBehaviorBase {
 public:
  virtual ~BattleTipBehaviorBase() = default;
  virtual void Init(BattleTip& tip);
  virtual void Update(float deltaTime) = 0;
  BehaviorType type{};

 protected:
  bool IsOver(float deltaTime, float lifeTime);  // true: the tip's time is over, and it has been hidden
  SceneObject& Object() const;
  Handle<BattleTip> tipCtrl;
  float tipTimer = 0;
};

namespace BattleTipBehaviorMgr {
std::unique_ptr<BattleTipBehaviorBase> GetBehaviour(BehaviorType flowType);  // null for None
}
