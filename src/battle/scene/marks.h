#pragma once
#include "engine/scene_object.h"

// A mark that designers have placed in a level's scene. The meaning of `id` depends on the kind of mark.
class InstanceMark : public Component {
 public:
  SETTING(int, id, 0);
  SETTING(bool, isDefaultShow, true);
  Handle<SceneObject> resObj;  // the asset that is shown here
  // Shows a copy of the asset. It gets the mark's size, or with `keepsSize` its own size times the mark's.
  void ShowAsset(const std::string& assetBundleName, bool keepsSize = false);
};
// Show an asset for the whole time. `id` is an InstanceMarkTemplateVO.
class BackgroundMark : public InstanceMark {};
class AnimBackgroundMark : public InstanceMark {};
class AnimObjectMark : public InstanceMark {};  // hidden ones appear when the level has begun
// The drawing order of things that lie on the ground. They are drawn below everything that stands.
constexpr int GroundOrder(int layer, int depth) { return -10000 + 100 * layer + depth; }
// Shows a decoration. `id` is a DecorationMarkTemplateVO or an InstanceMarkTemplateVO.
class DecorationMark : public InstanceMark {
 public:
  SETTING(int, layer, 0);
  SETTING(int, depth, 0);
  void SetRenderQueue();
};
// These marks only show designers which actor belongs here.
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

void ShowDefaultHideObjects();       // shows the scene's hidden objects
InstanceMark* GetTowerMark(int id);  // a post, or the place of a hero in a duel
// An ally whom the player defends or escorts. `id` is a MonsterTemplateVO. With a negative pathID he stays at this place.
class NpcMark : public InstanceMark {
 public:
  SETTING(int, pathID, -1);
};
// An object that casts a skill when it is touched or when somebody comes near. `id` is a SceneInteractiveTemplateVO, which also
// names its model.
class InteractiveMark : public InstanceMark {};
// The place from which the object above casts its skill. Without it that is the object's own place.
class InteractiveSkillPoint : public Component {};
// When the escorted ally reaches this place, the next monsters come at once. This happens only once in a fight.
class TriggerMark : public InstanceMark {
 public:
  void Step() override;

 private:
  bool isSetOff_ = false;
};
// A place where treasure boxes appear. `id` is the SceneBoxTemplateVO of the present box; 0: there is none.
class BoxMark : public InstanceMark {};
