#pragma once
#include "engine/scene_object.h"

// A place that the makers of a level have marked in its scene. What `id` means depends on the kind.
class InstanceMark : public Component {
 public:
  SETTING(int, id, 0);
  SETTING(bool, isDefaultShow, true);
  Handle<SceneObject> resObj;  // the art that is shown here
  // A copy of the bundle's asset; it has the mark's size, or its own size times the mark's.
  void ShowAsset(const std::string& assetBundleName, bool keepsSize = false);
};
// Art of the tables, shown while the scene is there: an InstanceMarkTemplateVO.
class BackgroundMark : public InstanceMark {};
class AnimBackgroundMark : public InstanceMark {};
class AnimObjectMark : public InstanceMark {};  // one that isn't shown yet comes when the level has begun
// What lies on the ground is drawn in this order, below everything that stands there.
constexpr int GroundOrder(int layer, int depth) { return -10000 + 100 * layer + depth; }
// A DecorationMarkTemplateVO, or as above.
class DecorationMark : public InstanceMark {
 public:
  SETTING(int, layer, 0);
  SETTING(int, depth, 0);
  void SetRenderQueue();
};
// Only say to the makers of scenes who is meant to be here.
class ActorMark : public InstanceMark {
 public:
  SETTING(float, rotateAngle, 0);
};
class EnemyMark : public ActorMark {
 public:
  SETTING(int, pathID, 0);
};
class BossMark : public ActorMark {};
class SummonMark : public ActorMark {
 public:
  SETTING(int, moveRange, 0);
  SETTING(float, lifeTime, 0);
};

void ShowDefaultHideObjects();       // of the scene
InstanceMark* GetTowerMark(int id);  // a post, or a place where a hero of a duel stands
// Somebody whom the player defends or escorts: a MonsterTemplateVO, on a path or, below 0, on this place.
class NpcMark : public InstanceMark {
 public:
  SETTING(int, pathID, -1);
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
