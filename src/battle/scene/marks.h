#pragma once
#include "engine/scene_object.h"

// A place that the makers of a level have marked in its scene. What `id` means depends on the kind.
class InstanceMark : public Component {
 public:
  SETTING(int, id, 0);
};
// Somebody whom the player defends or escorts: a MonsterTemplateVO, on a path or, below 0, on this place.
class NpcMark : public InstanceMark {
 public:
  SETTING(int, pathId, -1);
};
// A thing that casts a skill when it is touched, or when somebody comes near: a SceneInteractiveTemplateVO.
class InteractiveMark : public InstanceMark {};
// Where it casts from, below its mark; else from its own place.
class InteractiveSkillPoint : public Component {};
// When the friend whom the player escorts comes here, the next monsters come at once. Once in a fight.
class TriggerMark : public InstanceMark {
 public:
  void Step() override;

 private:
  bool isSetOff_ = false;
};
// Treasure boxes appear here. While one stands, `id` is its kind, a SceneBoxTemplateVO; else 0.
class BoxMark : public InstanceMark {};
