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

// All that an actor may be busy with. Each state has a function for its beginning, for each frame in it, and for its end.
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

// Whoever takes part in a battle: heroes on their posts, monsters on their way, end points, boxes. Heroes' side and monsters
// fight each other; what stands between them is in neither list of the level.
class ActorAIBase : public ActorBody, public ActorStates {
 public:
  // The values as they are now, and as they would be without any buff.
  ActorInfo actorInfo, actorInfoBackUp;
  bool isCampHero = false;  // on the player's side
  bool isNpc = false, isBoss = false, isInteractive = false;

  // From its creation to its end. A class of its own overrides these, and calls them.
  void Step() override { StepFrame(); }
  virtual void InitData(int actorId);  // takes its row, its attributes and its skills from the tables
  virtual void InitAtt();              // called when its model is loaded: it takes part in the battle from now on
  virtual void StartBorn() {}          // all stand at their places
  virtual void StartBattle() {}
  virtual void Clear();    // lets go of everybody and everything, at its death
  virtual void Release();  // and of its model
  void Leave();            // the field for good; what it has sent out still asks for its strength
  bool hasLeft = false;
  virtual void StepFrame();
  virtual void UpdateTimer();
  void UpdateState();
  void UpdateSkill();

  // States.
  void ChangeState(ActorStatus newState);
  ActorStatus curState = ActorStatus::Born, preState = ActorStatus::Born;
  float stateTimer = 0, stateDuration = 0;  // seconds
  // For what waits in this actor's time, which stands still while somebody else's great skill is shown.
  double OwnTime() const { return ownTime_; }
  std::function<bool()> At(double ownTime);
  bool canUpdate = false;  // else it stands still
  bool isInited = false;
  bool isReborn = false;
  double birthTime = 0;
  bool IsAvaliable() const;  // can act, and be a target
  bool IsAlive(SkillTriggerConditions skillCond = SkillTriggerConditions::Always) const;
  bool IsInCastSkillState() const { return curState == ActorStatus::CastSkill; }
  bool IsMoving() const { return curState == ActorStatus::Move; }
  bool IsAttackInCD() const { return attackCdTimer > 0; }
  // Seconds left of what a skill did to it.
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

  // Movement, a step a frame; true when it is there.
  glm::vec3 Position() const { return Owner().WorldPosition(); }
  void SetPosition(glm::vec3 at) { Owner().SetWorldPosition(at); }
  float Heading() const;  // degrees about the field's vertical axis; 0 looks along its +z
  glm::vec3 Forward() const { return Owner().WorldRotation() * glm::vec3(0, 0, 1); }
  void TurnTowards(glm::vec3 way);  // at once
  bool LookTo(glm::vec3 endPos);
  bool LookTo(float angle);
  void FaceToAngle(float angle) { turnTo_ = angle; }  // while it does other things
  bool FaceToCamera();
  bool MoveTo(glm::vec3 endPos) { return ForceTo(endPos, 1); }
  bool ForceTo(glm::vec3 endPos, float speedRatio);
  float MoveToAndGetDistance(glm::vec3 endPos);  // squared, what is left of the way
  virtual void BeAttraction(glm::vec3 attract, float duration);
  virtual void BeRepel(glm::vec3 posTo, int repelMagnitude);  // posTo is the direction
  virtual void HangOver() { ChangeState(ActorStatus::AttackIdle); }
  glm::vec3 guardPosition{0};  // the post that it guards
  glm::vec3 nextStepPos{0};

  // Its model, with the points that effects hang on.
  void LoadActorAsset(int assetID);
  SceneObject* GetPointHurt() { return GetPoint(EffectPoint::Du); }
  SceneObject* GetPointAttack() { return GetPoint(EffectPoint::Weapon); }
  void ClearPointChildren();
  void SetAlpha(float a);
  void SetGrey(float grey);           // 1: without colours
  void SetColor(Color tint);          // laid over its colours; black: none
  void SetInvisible(bool invisible);  // but for the effects on it
  void HideActorObject();
  void ShowShadow(bool shown);  // only for actors that have a body
  void SetName(int id);
  void SetArtifactLoadInfo(const HeldArtifact& artifact);  // the artifact that its next model holds in its hand
  void CreateSkillCD();                                    // around its feet: how long its great skill still rests
  int resChange = 0;                                       // the variant of its model
  Handle<AnimationController> actorAnim;
  Handle<SceneObject> resObject;
  std::string resName;
  bool IsResourceLoaded() const { return resObject && effectToLoad == 0; }
  float modelScale = 1, actorHeight = 0;
  glm::vec3 damageTipOffset{0};  // where numbers rise

  // Whom it fights. Both sides know: the target lists its attackers.
  std::vector<Handle<ActorAIBase>>* GetEnemyList() const;
  std::vector<Handle<ActorAIBase>>* GetFriendList() const;
  Handle<ActorAIBase> attackTarget;
  std::vector<Handle<ActorAIBase>> attackerList;
  int tauntCount = 0;  // how many of them are melee
  bool isMeleeCanLock = true;
  void SetAttackTarget(ActorAIBase* actor);
  void RemoveAttackTarget();
  void RemoveMeleeAttacker();
  void ClearAttackTargetEachOther();  // it and who fights it let go of each other
  void ClearAttacker();
  virtual bool CanAttack(ActorAIBase* targetActor);
  bool CheckCanAttackType(bool targetIsMelee) const;
  int64_t GetTargetPriority(ActorAIBase& target);
  virtual int GetDistanceOnPath(ActorAIBase* target);
  bool GetNewTarget();
  bool LookingForEnemy();  // keeps its target or finds one, and turns to it
  virtual bool AttackOrAssault();
  bool CheckTargetAvailable(int moreRange);
  bool IsTargetInAttackRange() const;
  bool IsTargetInAttackDirection() const;
  bool CanStrike() const { return IsTargetInAttackRange() && IsTargetInAttackDirection(); }
  bool IsTargetInAlertRange(const ActorAIBase& actor, int moreRange) const;
  bool IsTargetInMobileRange(const ActorAIBase& actor, glm::vec3 center) const;
  bool IsOnPosition(glm::vec3 pos) const;
  bool IsMeleeAttackedInIdle() const;  // whether it stands idle while a melee attacker fights it
  static constexpr int ASSAULT_MORE_RANGE = 20, ATTACK_MORE_RANGE = 1000;  // how much further it keeps a target than it finds one
  PositioningDataList dataList;                                            // the places around it that its attackers have taken
  Ptr<PositioningData> posingData;                                         // the actor's own place around its target

  // Its normal attack: up to three movements in turn.
  enum { TargetNone, TargetMelee, TargetRange, TargetBoth };
  void SetType(int t, int target);
  ActorType attackType{};
  int targetType = TargetBoth;
  bool isMelee = false;
  AttackProperty attackProperty{};
  std::array<float, 3> keyTime{};  // when each hits; 0: it doesn't have that one
  std::array<int, 3> attackEffect{};
  int soundAttack = 0;
  float attackCdTimer = 0;
  float sameTargetTimer = 0;  // seconds, and hits, on its present target
  int sameTargetAtkCounter = 0;
  virtual void NextAttack();
  void BeamEnds(const ActorAIBase* on);  // the next attack sends another one

  // Being hurt and healed; each tells how much it was.
  int CalculateAttackDamage(ActorAIBase& attackFrom, int hitEffectId);
  int CalculateSkillDamage(ActorAIBase& attackFrom, SkillEffectAI& skillEffectAI);
  int CalculateBuffDamage(BuffInfo& buffInfo, float damage);
  int CalculateCure(float cureNum, SkillEffectAI& skillEffectAI);
  int CalculateBuffCure(BuffInfo& buffInfo, float cureNum);
  int AttackDamage() const { return actorInfo.attack; }
  void Hurt(ActorAIBase* attackFrom, float damage);
  void Cure(int value);
  // A chance that luck evens out: what failed often comes off at last. `luck` is the actor's own for each kind of chance.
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
  virtual int SkinEffect(size_t) const { return 0; }  // the effect with which a skin replaces that of a skill's part; 0: none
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
  void BecomeMonster(const MonsterTemplateVO& row);                       // takes the attributes and the looks of that row
  void PlayFor(AniType ani) { stateDuration = actorAnim->PlayAni(ani); }  // and stays in the state as long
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

  void PreloadEffects();  // loads those of its attacks and skills, so that the first blow doesn't wait for them
  void CreateWeapon();
  void UpdateSkillCD();
  Handle<SceneObject> shadow_;  // stays on the ground
  Handle<Mesh> skillCD_;
  int artifactGrade_ = -1;
  std::string artifactName_;
  double ownTime_ = 0;
  std::optional<float> turnTo_;
  glm::vec3 forcePoint_{0};  // to which it is pulled or pushed, or around which it strays
  size_t attackIndex_ = 0;   // the movement that comes next
  int attackEffects_ = 0;    // of the present one
  float attackKeyframeTime_ = 0;
  bool attackCasted_ = false;
  Handle<ActorAIBase> beamTarget_;  // the target on which a beam of its attack rests already
  int killedByMe_ = 0;
};
