#pragma once
#include "battle/actor/actor_info.h"
#include "battle/level/wave_record.h"
#include "battle/path/positioning.h"
#include "battle/skills/buff_manager.h"
#include "battle/skills/skill_ai.h"
#include "show/animation_controller.h"
#include "show/attachment_points.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/shared/effects.h"

class EffectData;
class Mesh;
class SkillEffectAI;
class SkillManager;
struct BuffInfo;
struct HeldArtifact;
struct MonsterTemplateVO;

// The states of an actor. Each has functions for entering it, for each frame in it, and for leaving it.
// clang-format off
#define ACTOR_STATES(X) \
  X(Born) X(Idle) X(Move) X(MovePos) X(Assault) X(AssaultBack) X(Attack) X(AttackIdle) X(Die) X(Grave) X(Disappear) \
  X(Reborn) X(CastSkill) X(Dizziness) X(Win) X(WinIdle) X(Lose) X(LoseIdle) X(ReachEnd) X(BeHurt) X(Confusion) \
  X(Portal) X(Hang) X(Attraction) X(Repel) X(TriggerReady) X(TriggerCast) X(TriggerCD)
// clang-format on
enum class ActorStatus {
#define STATE(S) S,
  ACTOR_STATES(STATE)
#undef STATE
};
struct ActorStates {
  virtual ~ActorStates() = default;
#define STATE(S)              \
  virtual void Enter##S() {}  \
  virtual void Update##S() {} \
  virtual void Quit##S() {}
  ACTOR_STATES(STATE)
#undef STATE
};

// A participant in a battle: a hero, a monster, an end point, a box. Heroes and monsters fight each other and stand in the
// level's two lists. Other objects are in neither of them.
class ActorAIBase : public ActorBody, public ActorStates {
 public:
  // The present attributes, and those without the effect of buffs.
  ActorInfo actorInfo, actorInfoBackUp;
  bool isCampHero = false;  // fights for the player
  bool isNpc = false, isBoss = false, isInteractive = false;

  // The actor's life, from its creation to its removal. Derived classes override these functions and call the base version.
  void Step() override { StepFrame(); }
  virtual void InitData(int actorId);  // reads the actor's attributes and skills from the tables
  virtual void InitAtt();              // called when the model is loaded; from then on the actor takes part in the battle
  virtual void StartBorn() {}          // called when all actors stand at their places
  virtual void StartBattle() {}
  virtual void Clear();    // called at the actor's death: ends its effects, buffs and targets
  virtual void Release();  // also removes the model
  void Leave();  // removes it from the field; the object stays, because its projectiles and effects still need its attributes
  bool hasLeft = false;
  virtual void StepFrame();
  virtual void UpdateTimer();
  void UpdateState();
  void UpdateSkill();

  // States.
  void ChangeState(ActorStatus newState);
  ActorStatus curState = ActorStatus::Born, preState = ActorStatus::Born;
  float stateTimer = 0, stateDuration = 0;  // seconds
  // A clock that stops while another actor's great skill is shown.
  double OwnTime() const { return ownTime_; }
  std::function<bool()> At(double ownTime);
  bool canUpdate = false;  // false: the actor stands still
  bool isInited = false;
  bool isReborn = false;
  double birthTime = 0;
  bool IsAvaliable() const;  // the actor can act and can be attacked
  bool IsAlive(SkillTriggerConditions skillCond = SkillTriggerConditions::Always) const;
  bool IsInCastSkillState() const { return curState == ActorStatus::CastSkill; }
  bool IsMoving() const { return curState == ActorStatus::Move; }
  bool IsAttackInCD() const { return attackCdTimer > 0; }
  // Remaining seconds of effects that skills have on the actor.
  float isDizziness = 0, isSilence = 0, isInvisible = 0, isTempted = 0;
  bool CannotMove() const { return isDizziness > 0; }
  bool CannotAttack() const;
  bool CannotCastSkill() const;

  void EnterIdle() override;
  void EnterAttackIdle() override;
  void UpdateAttackIdle() override;
  void EnterDisappear() override;
  void EnterCastSkill() override;
  void UpdateCastSkill() override;
  void EnterDizziness() override;
  void UpdateDizziness() override;
  void EnterWin() override;
  void EnterLose() override;
  void UpdateLose() override;
  void EnterLoseIdle() override;
  void EnterReachEnd() override;
  void EnterBeHurt() override;
  void UpdateBeHurt() override;
  void EnterConfusion() override;
  void UpdateConfusion() override;
  void UpdateAttraction() override;
  void EnterRepel() override;
  void UpdateRepel() override;
  void EnterAttack() override;
  void UpdateAttack() override;

  // Movement. Each call moves the actor by one frame and returns true when it has arrived.
  glm::vec3 Position() const { return Owner().WorldPosition(); }
  void SetPosition(glm::vec3 at) { Owner().SetWorldPosition(at); }
  float Heading() const;  // degrees about the field's vertical axis; 0 looks along its +z
  glm::vec3 Forward() const { return Owner().WorldRotation() * glm::vec3(0, 0, 1); }
  void TurnTowards(glm::vec3 way);  // turns at once
  bool LookTo(glm::vec3 endPos);
  bool LookTo(float angle);
  void FaceToAngle(float angle) { turnTo_ = angle; }  // turns gradually, whatever the actor is doing
  bool FaceToCamera();
  bool MoveTo(glm::vec3 endPos) { return ForceTo(endPos, 1); }
  bool ForceTo(glm::vec3 endPos, float speedRatio);
  float MoveToAndGetDistance(glm::vec3 endPos);  // returns the square of the remaining distance
  virtual void BeAttraction(glm::vec3 attract, float duration);
  virtual void BeRepel(glm::vec3 posTo, int repelMagnitude);  // posTo is the direction
  virtual void HangOver() { ChangeState(ActorStatus::AttackIdle); }
  glm::vec3 guardPosition{0};  // the place that it guards
  glm::vec3 nextStepPos{0};

  // The model, and the points where effects are attached.
  void LoadActorAsset(int assetID);
  SceneObject* GetPointHurt() { return GetPoint(EffectPoint::Du); }
  SceneObject* GetPointAttack() { return GetPoint(EffectPoint::Weapon); }
  void ClearPointChildren();
  void SetAlpha(float a);
  void SetGrey(float grey);           // 1: without colours
  void SetColor(Color tint);          // is mixed into the model's colours; black: none
  void SetInvisible(bool invisible);  // hides the model, but not the effects on it
  void HideActorObject();
  void ShowShadow(bool shown);  // only for actors with a body
  void SetName(int id);
  void SetArtifactLoadInfo(const HeldArtifact& artifact);  // the artifact that the next loaded model holds
  void CreateSkillCD();                                    // shows a ring around its feet with the cool-down of its great skill
  int resChange = 0;                                       // colour variant of the model
  Handle<AnimationController> actorAnim;
  Handle<SceneObject> resObject;
  std::string resName;
  bool IsResourceLoaded() const { return resObject && effectToLoad == 0; }
  float modelScale = 1, actorHeight = 0;
  glm::vec3 damageTipOffset{0};  // where damage numbers appear

  // The actor's target, and the actors who attack it.
  std::vector<Handle<ActorAIBase>>* GetEnemyList() const;
  std::vector<Handle<ActorAIBase>>* GetFriendList() const;
  Handle<ActorAIBase> attackTarget;
  std::vector<Handle<ActorAIBase>> attackerList;
  int tauntCount = 0;  // the number of melee attackers
  bool isMeleeCanLock = true;
  void SetAttackTarget(ActorAIBase* actor);
  void RemoveAttackTarget();
  void RemoveMeleeAttacker();
  void ClearAttackTargetEachOther();  // ends the fight between the actor and its target, on both sides
  void ClearAttacker();
  virtual bool CanAttack(ActorAIBase* targetActor);
  bool CheckCanAttackType(bool targetIsMelee) const;
  int64_t GetTargetPriority(ActorAIBase& target);
  virtual int GetDistanceOnPath(ActorAIBase* target);
  bool GetNewTarget();
  bool LookingForEnemy();  // keeps the present target or finds a new one, and turns towards it
  virtual bool AttackOrAssault();
  bool CheckTargetAvailable(int moreRange);
  bool IsTargetInAttackRange() const;
  bool IsTargetInAttackDirection() const;
  bool CanStrike() const { return IsTargetInAttackRange() && IsTargetInAttackDirection(); }
  bool IsTargetInAlertRange(const ActorAIBase& actor, int moreRange) const;
  bool IsTargetInMobileRange(const ActorAIBase& actor, glm::vec3 center) const;
  bool IsOnPosition(glm::vec3 pos) const;
  bool IsMeleeAttackedInIdle() const;  // the actor is idle although a melee attacker fights it
  // How much larger the range is for keeping a target than for finding one.
  static constexpr int ASSAULT_MORE_RANGE = 20, ATTACK_MORE_RANGE = 1000;
  PositioningDataList dataList;     // the places around the actor that its attackers occupy
  Ptr<PositioningData> posingData;  // the place that the actor itself occupies around its target

  // The normal attack. It has up to three movements, which alternate.
  enum { TargetNone, TargetMelee, TargetRange, TargetBoth };
  void SetType(int t, int target);
  ActorType attackType{};
  int targetType = TargetBoth;
  bool isMelee = false;
  AttackProperty attackProperty{};
  std::array<float, 3> keyTime{};  // the time of the hit in each movement; 0: the actor doesn't have this movement
  std::array<int, 3> attackEffect{};
  int soundAttack = 0;
  float attackCdTimer = 0;
  float sameTargetTimer = 0;  // seconds, and number of hits, on the present target
  int sameTargetAtkCounter = 0;
  virtual void NextAttack();
  void BeamEnds(const ActorAIBase* on);  // a beam on this target has ended, so that the next attack starts a new one

  // Damage and healing. Each function returns the amount.
  int CalculateAttackDamage(ActorAIBase& attackFrom, int hitEffectId);
  int CalculateSkillDamage(ActorAIBase& attackFrom, SkillEffectAI& skillEffectAI);
  int CalculateBuffDamage(BuffInfo& buffInfo, float damage);
  int CalculateCure(float cureNum, SkillEffectAI& skillEffectAI);
  int CalculateBuffCure(BuffInfo& buffInfo, float cureNum);
  int AttackDamage() const { return actorInfo.attack; }
  void Hurt(ActorAIBase* attackFrom, float damage);
  void Cure(int value);
  // Decides whether something with this chance happens. `luck`, one for each kind of chance, evens it out: a long series of
  // failures ends with a success.
  static bool IsProbability(int probability, int max, int& luck);
  static bool IsProbability(int probability);
  int dodgeLuck = 0, parryLuck = 0, critLuck = 0;
  bool CheckCrit(int rate);
  void ShowDamageNumber(int damage, bool isCrit = false, bool isParry = false);
  void PlayHitEffect(int effectId);
  void PlayHealEffect(int effectId);
  void BeSilence(float dur);
  void BeDizziness(float dur);
  void BeTempted(float dur);
  void BeInvisible(bool invisible, float dur = 0) { isInvisible = invisible ? dur : 0; }
  void KilledOne();
  void UpdateHpSlider();

  virtual void WinLose(bool isWin);
  virtual void CastSkill(AniType, SkillManager&) {}
  virtual bool CanUseSkill(int skillId) { return skillId > 0; }
  // The effect with which the hero's skin replaces that of a skill's part; 0: none.
  virtual int SkinEffect(size_t) const { return 0; }
  AniType skillAnimType{};
  bool isCastingSkill = false;
  Handle<SkillAIBase> skillAI;
  BuffManager buffManager;
  int HasBuffByID(const std::vector<int>& buffSet) const { return buffManager.HasAny(buffSet); }
  bool HasBuffByType(const std::vector<BuffType>& buffSet) const {
    return std::ranges::any_of(buffSet, [this](auto type) { return buffManager.HasBuff(type) > 0; });
  }
  bool Fire(SkillTriggerConditions event, int param = 0) { return skillAI && skillAI->CheckAndPlayPassiveTigger(event, param); }

  Ptr<WarReportActor> report = Make<WarReportActor>();
  virtual void ReportDie() { ++report->dieCount; }
  virtual Ptr<WarReportSkill> GetSkillReport(int skillId) { return WaveRecord::GetSkill(report, skillId); }

 protected:
  void BecomeMonster(const MonsterTemplateVO& row);  // takes over the attributes and the model of this monster
  void PlayFor(AniType ani) { stateDuration = actorAnim->PlayAni(ani); }  // stays in the state until the animation ends
  bool IsStateOver() const { return stateTimer > stateDuration; }

 private:
  float CalculateModifiedDamage(float damage, AttackProperty property) const;
  struct Blow {
    float damage;
    bool isCrit, isParry;
  };
  Blow Strike(ActorAIBase& from, float damage);
  int BeCured(float amount, bool isCrit, int effectId);
  void CheckPassiveTriggerAfterHurt(ActorAIBase& attackFrom, const Blow& blow, SkillType skillType);
  void PrepareNormalAttack();
  void PlayAttackEffect();
  void PickWanderPoint();

  void PreloadEffects();  // loads the effects of its attacks and skills, so that the first use isn't delayed
  void CreateWeapon();
  void UpdateSkillCD();
  Handle<SceneObject> shadow_;  // lies on the ground, also when the actor is in the air
  Handle<Mesh> skillCD_;
  int artifactGrade_ = -1;
  std::string artifactName_;
  double ownTime_ = 0;
  std::optional<float> turnTo_;
  glm::vec3 forcePoint_{0};  // the target of a pull or push, or the centre of a confused actor's way
  size_t attackIndex_ = 0;   // the next movement of the normal attack
  int attackEffects_ = 0;    // the effect of the present movement
  float attackKeyframeTime_ = 0;
  bool attackCasted_ = false;
  Handle<ActorAIBase> beamTarget_;  // the target that a beam of the normal attack is hitting
  int killedByMe_ = 0;
};
