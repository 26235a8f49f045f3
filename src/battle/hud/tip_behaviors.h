#pragma once
#include <memory>

#include "engine/scene_object.h"

class BattleTip;

// How a tip moves while it is shown. The last five play a movement of that name, if the tip's art has one.
enum class BehaviorType { None, BlowOut, Breathe, Combo, DeadWord, pugong, baoji, jiaxue, Animation_3, Animation_4 };

// Moves, scales and fades one tip, and ends it. Times are seconds of the player, however fast the fight goes.
class BattleTipBehaviorBase {
 public:
  virtual ~BattleTipBehaviorBase() = default;
  virtual void Init(BattleTip& tip);
  virtual void Update(float deltaTime) = 0;
  BehaviorType type{};

 protected:
  bool IsOver(float deltaTime, float lifeTime);  // then the tip has ended
  SceneObject& Object() const;
  Handle<BattleTip> tipCtrl;
  float tipTimer = 0;
};

namespace BattleTipBehaviorMgr {
std::unique_ptr<BattleTipBehaviorBase> GetBehaviour(BehaviorType flowType);  // null: None
}
