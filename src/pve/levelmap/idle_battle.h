#pragma once
#include "engine/ui/widgets.h"

struct BattleNormalSetVO;
class FbModelMonsterAnimationCtrl;

// Shows the heroes who earn for the player in an endless fight against a wave's monsters. The fight has no result.
class FbModelDisplayManager : public Component {
 public:
  CHILD(Picture, idleSceneBg);
  CHILD(SceneObject, field);             // the battlefield, below a WorldView and in the units of real battles
  CHILDREN(SceneObject, heroModels, 3);  // where the heroes stand; melee heroes take the first places
  CHILDREN(SceneObject, monsterOrigins, 2);
  CHILD(SceneObject, destination);
  OPTIONAL_CHILD(SceneObject, noHeroes);  // shown when there are no heroes: tells how to send some
  SETTING(float, monsterBornDelay, 1);    // seconds from one monster to the next
  SETTING(float, monsterMoveSpeed, 110);
  SETTING(float, heroAttackCd, 1);                   // seconds from one blow to the next
  SETTING(float, meleeHeroAttackRangeMultip, 1.5f);  // how much further heroes reach than in a real battle
  SETTING(float, rangeHeroAttackRangeMultip, 1);

  void BeginBattle(const BattleNormalSetVO& wave);  // nothing changes when this wave is fought already
  void Release();
  void DestroyIdle();  // releases everything and destroys the object
  void SetIdleBgTexture(int imageId);
  void Step() override;
  FbModelMonsterAnimationCtrl* LookForTarget(glm::vec3 from, float range) const;  // the nearest; null when there is none

 private:
  size_t ShowHeroes();
  int waveId_ = 0;                 // 0: there is no fight
  std::vector<int> idleMonsters_;  // ids of their models
  std::vector<Handle<FbModelMonsterAnimationCtrl>> monsters_;
  size_t most_ = 0;
  float wait_ = 0;
};
