#pragma once
#include "battle/actor/actor.h"
#include "hero/hero_data_center.h"

class TowerCtrl;

// A hero on its post. Those who fight hand to hand guard a place near it, go at enemies in reach, and come back.
class HeroAI : public ActorAIBase {
 public:
  // The role is the player's own, another's who lent it, or 0 for one that only helps in a lesson.
  void Init(int64_t roleKey, int heroId, int64_t heroKey);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBorn() override;
  void StartBattle() override;
  void StepFrame() override;
  void Clear() override;
  void BuildActorInfo();

  int64_t playerKey = 0, heroKey = 0;
  Row<HeroTemplateVO> heroTemp;
  Row<HeroSkillTemplateVO> heroSkillTemp;
  Row<skinTemplateVO> skinTemp;
  Ptr<HeroAttributeBean> bean;  // the hero's attributes as the server tells them
  Ptr<WarReportHero> reportHero;
  Handle<TowerCtrl> towerCtrl;
  glm::vec3 towerPos{0};
  float guardAngle = -180;  // to which it looks

  // Once in a battle it can be raised, for what the post's resource pays.
  bool isLevelUp = false;
  int GetLevelUpRes(size_t lv) const;
  bool CanLevelUp() const { return IsAlive() && !isLevelUp; }
  bool HasResToLevelUp() const;
  int GetHeroSellGold() const;  // the gold that comes back when it is taken off its post
  void LevelUp();

  void SetGuardPosition(glm::vec3 pos);
  bool SetAssemblePos(glm::vec3 newGuardPos, bool force);  // `force`: it isn't the player who sends it
  // Where it belongs while there is nobody to fight: only who fights hand to hand guards a place beside the post.
  glm::vec3 Home() const { return isMelee ? guardPosition : towerPos; }
  bool InGuardPosition() const;
  void ShowSelect();
  void HideSelect();
  void OnMouseClickEvent();

  bool CanUseSkill(int skillId) override;
  int SkinEffect(size_t part) const override { return skinTemp ? skinTemp->attackEffects[part] : 0; }
  bool CanAttack(ActorAIBase* targetActor) override;
  bool AttackOrAssault() override;
  void NextAttack() override;
  void CastSkill(AniType type, SkillManager& skill) override;

  void UpdateBorn() override;
  void EnterIdle() override;
  void UpdateIdle() override;
  void EnterMove() override;
  void UpdateMove() override;
  void QuitMove() override;
  void EnterAssault() override;
  void UpdateAssault() override;
  void EnterAssaultBack() override;
  void UpdateAssaultBack() override;
  void EnterDie() override;
  void UpdateDie() override;
  void EnterGrave() override;
  void UpdateGrave() override;
  void QuitGrave() override;
  void EnterReborn() override;
  void EnterCastSkill() override;
  void UpdateCastSkill() override;
  void QuitCastSkill() override;

 private:
  bool CheckPointInMoveRange(glm::vec3& pos, bool force) const;
  bool MoveByPathFinding();
  void EndScreenEffect();
  void StopEffects();  // ends the hero's own effects, wherever they are seen
  void HeroDieOutTower();
  std::vector<glm::vec3> pathFindingList_;  // the points of its way that it still has to pass
  bool isInSkillCastScreenEffect_ = false;
  float blackScreenTime_ = 0;
  Handle<EffectData> graveEffect_, readyEffect_, selectEffect_;
  glm::vec3 fireAt_{0};  // where the fire of its grave is on its way to the post
  int circleId_ = 0;     // of the ring that shows how far it reaches
};
