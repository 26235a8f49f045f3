#pragma once
#include "battle/actor/actor.h"
#include "battle/duel/pvp_data_center.h"
#include "pvp/replay/boss_face.h"
#include "staticdata/world/pvp_show.h"

class LevelManagerPVP;
class PvpPanel;

// A hero of a replayed duel. All numbers come from the record; the hero shows them with animations and effects, and tells the
// level when its part of a round is over.
class PvpActorAI : public ActorAIBase {
 public:
  static constexpr float ACTOR_MOVE_SPEED = 800;

  // stand: the hero's mark. fightTrans: where its side fights. lookAtTrans: where the opponents fight. isSecond: the hero belongs
  // to the second team, which waits unseen.
  void Init(bool me, const HeroBean& heroBean, SceneObject* stand, SceneObject* fightTrans, SceneObject* lookAtTrans,
            bool isSecond);
  void InitAgain();                                           // sets the actor back for another replay
  bool IsKnown() const { return heroTemp && heroSkillTemp; }  // false: the tables are older than the server and lack this hero
  void StopEntering() { entering_.Stop(); }
  void StopMyAction() { actorAnim->PauseAnimation(); }
  void ContinueMyActoin() { actorAnim->ResumeAnimation(); }
  void InitData(int actorId) override;
  void InitAtt() override;
  void Clear() override;
  void StepFrame() override;

  HeroBean thisHeroBean;
  Row<HeroTemplateVO> heroTemp;
  Row<HeroSkillTemplateVO> heroSkillTemp;
  Row<skinTemplateVO> skinTemp;
  Handle<PvpActorAI> enemyActorAI;
  int64_t curHp = 0, maxHp = 0;
  int curMp = 0;
  bool isActionEnd = false;   // whether it has ended its part of the round
  bool helpInBattle = false;  // whether it acts in the fighter's place for a round
  bool isInvincible = false;  // its health doesn't fall below 1
  bool isSecondTeam = false;
  int killNum = 0;  // opponents that it has beaten one after another

  static std::optional<BossLook> BossOf(const HeroBean& hero);  // the looks of a boss; none for a usual hero

  // Entering the fight.
  void StartBorn() override;
  void StartBattle() override;
  void ComeForward();  // leaves the second team for the place that is free now
  void ShowSecondTeamOtherEffect();
  void InitHelpPos(glm::vec3 helpPos) { thisHelpPos_ = helpPos; }
  void HelpInOrOut(bool helpIn);

  // Rounds.
  void InitRound(const PVPRoundInfo& round);
  void InitRoundMp(int mp);
  void PlayRound(const PVPRoundInfo& round);
  void StopRound();
  void WinLose(bool isWin) override;
  bool InLoseState() const { return curState == ActorStatus::Lose || IsGone(); }
  bool IsGone() const { return curState == ActorStatus::LoseIdle; }
  void ShowAttackDamage(int effectId);  // called when a blow arrives

  // Buffs.
  void AddBuff(int buffId);
  void RemoveBuff(int buffId);
  void UpdateBuff(int buffId);
  // The number of bombs on the hero; with enough of them it explodes when it dies.
  void CheckRemoveStackBomb(int stack) { stackCount_ = stack; }
  int GetStackCount() const { return stackCount_; }

  void RefreshHeroHpMpSlider();  // updates the bars over the actor
  float BarHeight() const { return barHeight_; }
  bool IsSeen() const { return Owner().Active() && (!isSecondTeam || helpInBattle); }

  void EnterBorn() override;
  void UpdateBorn() override;
  void QuitBorn() override;
  void EnterPortal() override;
  void UpdatePortal() override;
  void QuitPortal() override;
  void EnterAttack() override;
  void UpdateAttack() override;
  void EnterAttackIdle() override;
  void UpdateAttackIdle() override {}
  void EnterCastSkill() override;
  void UpdateCastSkill() override;
  void QuitCastSkill() override;
  void EnterBeHurt() override;
  void UpdateBeHurt() override;
  void EnterDie() override;
  void UpdateDie() override;
  void EnterReborn() override;
  void UpdateReborn() override;
  void EnterWin() override;
  void EnterLose() override;
  void UpdateLose() override;
  void EnterLoseIdle() override {}

 private:
  struct Change {
    int64_t damage = 0, cure = 0;
    explicit operator bool() const { return damage != 0 || cure != 0; }
    Change Take(int64_t parts);  // takes one of so many parts off this change
  };
  enum class Phase { Before, Dark, Hits, After };

  LevelManagerPVP& Level() const;
  PvpPanel* Hud() const;
  Routine Enter();
  void Face();
  void ResetHeroHeight();
  void ShowAura();
  void SetFaceCtrl(HitPlannnerFaceType type);
  void EndAction(ActorStatus next);  // ends its part of the round and lets the level go on
  void TakeRound(const PVPRoundInfo& round);
  void ShowBuffChanges();
  void ShowEffect(int effectId);    // plays the effect on the actor
  void ShowEffectAt(int effectId);  // plays the effect where the actor stands
  void BeginMove(int showId);
  void PlaySmoke();
  void CastAttack();
  void StrikeWithSkill();
  void PlayHurt(int type, Change change, int effectId, bool lastHit, bool hurtHit);
  void ShowUIDamage(int64_t damage);
  void RefreshHeroInfo();
  void PlayFlagEffects(std::initializer_list<std::pair<PVPRoundInfo::Flag, int>> effects);
  void CheckLastRound();
  void StackBomb();
  void ReleaseDictBuff();

  glm::vec3 thisStandPos_{0}, standScale_{1}, thisHelpPos_{0}, portalAimPos_{0};
  bool startsInSecondTeam_ = false;
  std::optional<BossLook> boss_;
  Handle<SceneObject> aura_;  // the fire in which a boss stands
  Handle<HitPlannnerFaceCtrl> face_;
  Handle<SceneObject> thisFightTrans_, thisLookAtTrans_;
  float barHeight_ = 0;
  Routine entering_;

  // The round that it plays.
  PVPRoundInfo round_;
  int roundNumber_ = -1;
  Change my_, enemy_;  // health that the two have lost or won in this round and that isn't shown yet
  int blowsLeft_ = 0;  // blows of a normal attack that are left, with the present one
  int flying_ = 0;     // blows that haven't arrived yet
  size_t attackIndex_ = 0;
  Row<PvpShowTemplateVO> show_;
  std::array<float, 2> smokeTimes_{};  // seconds; 0: there is no smoke, or it was shown
  float keyTime_ = 0;
  bool hasStruck_ = false, endsRound_ = false;
  Row<SkillTemplateVO> skillTemp_;
  bool isSkillSuccess_ = true;
  Phase phase_{};
  float darkFrom_ = 0, darkFor_ = 0;
  std::deque<float> hitTimes_;
  int effect_ = 0;

  int stackCount_ = 0;
  std::map<int, Handle<EffectData>> dictBuff_;  // the effects of its buffs
};
