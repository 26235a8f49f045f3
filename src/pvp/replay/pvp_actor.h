#pragma once
#include "battle/actor/actor.h"
#include "battle/duel/pvp_data_center.h"
#include "pvp/replay/boss_face.h"
#include "staticdata/world/pvp_show.h"

class LevelManagerPVP;
class PvpPanel;

// A hero of a replayed duel. All numbers are the record's; the hero makes clips, effects and time of them, and tells the level
// when its part of a round is over.
class PvpActorAI : public ActorAIBase {
 public:
  static constexpr float ACTOR_MOVE_SPEED = 800;

  // It stands at its mark. The spot is where its side fights, and it looks to that of the others. One of the second team waits
  // unseen.
  void Init(bool me, const HeroBean& heroBean, SceneObject* stand, SceneObject* fightTrans, SceneObject* lookAtTrans,
            bool isSecond);
  void InitAgain();                                           // sets the actor back for another replay
  bool IsKnown() const { return heroTemp && heroSkillTemp; }  // else it can't be shown: the tables are older than the server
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
  bool helpInBattle = false;  // whether it acts in another one's place
  bool isInvincible = false;  // a point is always left
  bool isSecondTeam = false;
  int killNum = 0;  // duels that it has ended

  static std::optional<BossLook> BossOf(const HeroBean& hero);  // none: it is a hero

  // Into the fight.
  void StartBorn() override;
  void StartBattle() override;
  void ComeForward();  // out of the second team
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
  void ShowAttackDamage(int effectId);  // a blow arrives

  // Buffs.
  void AddBuff(int buffId);
  void RemoveBuff(int buffId);
  void UpdateBuff(int buffId);
  void CheckRemoveStackBomb(int stack) { stackCount_ = stack; }  // what is heaped on it now; with enough it bursts as it dies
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
  void EndAction(ActorStatus next);  // and the level goes on
  void TakeRound(const PVPRoundInfo& round);
  void ShowBuffChanges();
  void ShowEffect(int effectId);    // plays the effect on the actor
  void ShowEffectAt(int effectId);  // where it stands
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
  Handle<SceneObject> aura_;  // of a boss
  Handle<HitPlannnerFaceCtrl> face_;
  Handle<SceneObject> thisFightTrans_, thisLookAtTrans_;
  float barHeight_ = 0;
  Routine entering_;

  // The round that it plays.
  PVPRoundInfo round_;
  int roundNumber_ = -1;
  Change my_, enemy_;  // health that the two have lost or won in this round and that isn't shown yet
  int blowsLeft_ = 0;  // of a normal attack, with this one
  int flying_ = 0;     // and those that haven't arrived
  size_t attackIndex_ = 0;
  Row<PvpShowTemplateVO> show_;
  std::array<float, 2> smokeTimes_{};  // 0: none, or done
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
