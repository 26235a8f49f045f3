#pragma once
#include "engine/ui/widgets.h"

struct BattleNormalSetVO;
class FbModelMonsterAnimationCtrl;

// The heroes who earn for the player, in a fight with a wave's monsters that never ends. It is only to look at: nobody counts it.
class FbModelDisplayManager : public Component {
 public:
  CHILD(Picture, idleSceneBg);
  CHILD(SceneObject, field);             // below a WorldView; its units are those of the battles
  CHILDREN(SceneObject, heroModels, 3);  // where heroes stand; who fights hand to hand is the first
  CHILDREN(SceneObject, monsterOrigins, 2);
  CHILD(SceneObject, destination);
  OPTIONAL_CHILD(SceneObject, noHeroes);  // says how some come here
  SETTING(float, monsterBornDelay, 1);    // seconds from one monster to the next
  SETTING(float, monsterMoveSpeed, 110);
  SETTING(float, heroAttackCd, 1);                   // seconds from one blow to the next
  SETTING(float, meleeHeroAttackRangeMultip, 1.5f);  // how much further heroes reach than in a real battle
  SETTING(float, rangeHeroAttackRangeMultip, 1);

  void BeginBattle(const BattleNormalSetVO& wave);  // nothing changes when this wave is fought already
  void Release();
  void DestroyIdle();  // it isn't needed any more
  void SetIdleBgTexture(int imageId);
  void Step() override;
  FbModelMonsterAnimationCtrl* LookForTarget(glm::vec3 from, float range) const;  // the nearest; null when there is none

 private:
  size_t ShowHeroes();
  int waveId_ = 0;                 // 0: nobody fights
  std::vector<int> idleMonsters_;  // models
  std::vector<Handle<FbModelMonsterAnimationCtrl>> monsters_;
  size_t most_ = 0;
  float wait_ = 0;
};
