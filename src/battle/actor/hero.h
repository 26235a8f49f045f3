#pragma once
#include "battle/actor/actor.h"
#include "hero/hero_data_center.h"

class TowerCtrl;

// A hero on a post. Melee heroes guard a place near the post, attack enemies within reach, and return.
class HeroAI : public ActorAIBase {
 public:
  // `roleKey` is the player, another player who lends the hero, or 0 for a hero that only a lesson provides.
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
  Ptr<HeroAttributeBean> bean;  // the attributes sent by the server
  Ptr<WarReportHero> reportHero;
  Handle<TowerCtrl> towerCtrl;
  glm::vec3 towerPos{0};
  float guardAngle = -180;  // the direction in which the guarding hero looks

  // A hero can be raised once in a battle, for the resource that also pays for posting heroes.
  bool isLevelUp = false;
  int GetLevelUpRes(size_t lv) const;
  bool CanLevelUp() const { return IsAlive() && !isLevelUp; }
  bool HasResToLevelUp() const;
  int GetHeroSellGold() const;  // the gold returned when the hero is taken off the post
  void LevelUp();

  void SetGuardPosition(glm::vec3 pos);
  // False: the place can't be reached. `force`: the game sends the hero, not the player.
  bool SetAssemblePos(glm::vec3 newGuardPos, bool force);
  // Where the hero stands when there is no enemy. Only melee heroes guard a place beside the post.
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
  void StopEffects();  // ends the effects that mark the hero
  void HeroDieOutTower();
  std::vector<glm::vec3> pathFindingList_;  // the remaining points of his way
  bool isInSkillCastScreenEffect_ = false;
  float blackScreenTime_ = 0;
  Handle<EffectData> graveEffect_, readyEffect_, selectEffect_;
  glm::vec3 fireAt_{0};  // position of the flame that returns to the post after his death
  int circleId_ = 0;     // id of the ring that shows the range
};
