#pragma once
#include <deque>

#include "battle/level/battle_run.h"
#include "battle/level/box_manager.h"
#include "engine/hook.h"
#include "engine/routine.h"
#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/dialogues.h"

struct Asset;
class EndPointMark;
class HeroAI;
class InteractiveAI;
class MonsterAI;
class NpcAI;
class SkillAIHero;
class TowerCtrl;
struct BeginnersGuideTemplateVO;
struct GC_War_End_Msg;
struct HeroAttributeBean;
struct SkillEffectTemplateVO;
struct TowerHeroData;

enum class EBattleState { NONE, INIT, ANIMATION, FORMATIONS, PREPARING, FIGHTING, END };

// A tower-defence fight: heroes on posts defend an end point against waves of monsters. The client plays it alone and reports its
// start and its end to the server. There is only one fight at a time, so most functions are static.
class LevelManagerBattle : public LevelManagerBase {
 public:
  static inline Handle<LevelManagerBattle> instance;
  static inline EBattleState battleSceneState = EBattleState::NONE;
  static bool Is(EBattleState state) { return instance && battleSceneState == state; }
  static bool IsInitializing() { return Is(EBattleState::INIT); }
  static bool IsFormation() { return Is(EBattleState::FORMATIONS); }
  static bool IsFighting() { return Is(EBattleState::FIGHTING); }
  bool IsInFighting() const { return battleSceneState == EBattleState::FIGHTING; }
  static bool IsEnd() { return Is(EBattleState::END); }
  static bool IsFormationOrFighting() { return IsFormation() || IsFighting(); }
  static bool CanResetHeroAIAttr() { return instance && battleSceneState < EBattleState::FIGHTING; }
  static bool CanCastSkill() { return !instance || (IsFighting() && !battleRun.inCastSkillScreenEffect); }

  // The steps of loading a level.
  void OnCreate() override;
  void OnDestroyed() override;
  void InitUIPanel() override;
  void InitializeLevel() override;
  void InitLevelAttData() override;
  void GetMainFilesToBeDownload() override;
  void LoadSoundFile() override;
  void PreLoadMonsters() override;
  bool PreLoadInHeros(bool force) override;
  void StartLevel() override;
  void Release(bool half) override;
  void ClearField();  // removes all actors, but keeps the counted results

  // The course of the fight.
  void StartPrepare();  // the player has pressed start
  static void WhenBattleEffectFinished();
  void Step() override;
  // Called when everything before the fight has been shown; a new player's first fight then starts by itself.
  void AutoStartBattale();
  void Restart();
  void StopLevel();
  void WinLose(bool isWin);
  static constexpr int newbieWave = 100001;  // a new player's first fight
  // Receives the server's judgement. The result is shown after the closing animation.
  static void OnReceivePveBattleRecord(const GC_War_End_Msg& msg);
  static void ContinuePlayBattleRecord();
  static void ShowBattleRecord();  // does nothing if the result was already shown

  // Set by the guidance: opens the dialogue for an event of the wave (false: there is none), plays a dialogue, and ends the first
  // fight, which the server doesn't judge.
  static inline Hook<bool(int waveID, EmDialogueType dialogType, int monsterID)> tryOpenDialog;
  static inline Hook<void(int dialogID)> playDialog;
  static inline Hook<void()> endNewbieWave;
  // Called when the first monsters of a wave appear. `wave`: waveID * 100 + the number of the wave in the fight.
  static inline Hook<void(int wave)> monstersCome;
  static inline Hook<void(const LevelManagerBattle& level)> reportDaily;  // called at the end of a daily fight
  // The present or the next step of the beginner's guide. Empty if the guide isn't active.
  static inline Hook<Row<BeginnersGuideTemplateVO>(bool next)> guideStep;
  static inline Hook<bool()> isSpokenTo;  // a dialogue is playing or about to begin, so the result has to wait

  static inline std::vector<Handle<TowerCtrl>> towerCtrlList;

  // The resource for posting heroes, and the mana for their skills. Mana is in ten-thousandths.
  bool ChangeRes(int value);  // false: the resource isn't enough
  static int CurrentMana() { return instance ? battleRun.curMana : 0; }
  static void ChangeMana(int mana);
  static void ShowManaBall(glm::vec3 posFrom, int mana);  // the mana is added when the ball arrives
  // Calls the next monsters at once, and gives the bonus for the time saved at this place.
  void SpawnEnemyClicked(glm::vec3 clickPos);
  bool HeroLevelUp();  // raises the hero on the selected post

  // The actors of both sides. Empty if there is no battle.
  static const std::vector<Handle<ActorAIBase>>& GetHeroList();
  static const std::vector<Handle<ActorAIBase>>& GetMonsterList();
  static Ptr<HeroAttributeBean> FindHero(int64_t playerKey, int64_t heroKey, int heroId);
  static int HeroAttack(const HeroAttributeBean& hero);
  HeroAI* CreateHero(TowerCtrl& tower, int64_t roleKey, int heroID, int64_t heroKey);  // null: it can't be paid
  // Called for the player's own action, which the report counts.
  HeroAI* SendHero(TowerCtrl& tower, int64_t roleKey, int heroID, int64_t heroKey);
  void ClearHero(TowerCtrl& tower);
  // Posts. Null if no post fits.
  static TowerCtrl* GetTowerByHeroKey(int64_t heroKey);
  static TowerCtrl* GetTowerByTowerId(int id);
  static TowerCtrl* GetFirstEmptyTowerCtrl();       // the first open post without a hero
  static TowerCtrl* GetFirstCanLevelUpTowerCtrl();  // the first post whose hero can still be raised
  // The post that a step of the beginners' guide names: its id, 1000 for the first empty one, or 1001 for the first whose hero
  // can still be raised.
  static TowerCtrl* GetTowerOfGuide(int argument);
  bool CheckIfHasEnemy(int monsterId) const { return GetEnemyById(monsterId) != nullptr; }
  void CreateEndPoint(EndPointMark& mark);
  void CreateNpc();
  int HeroNumOnTower() const;
  MonsterAI* CreateMonster(int monsterId, int pathID, float pathDist, glm::vec3 posBirth, int birthTime);
  void CreateSummon(const SkillEffectTemplateVO& effect, glm::vec3 posBirth, ActorAIBase& summoner);
  static void DestroyMonster(ActorAIBase& monster);
  void Dismiss(ActorAIBase& actor);  // removes the actor from the field; its projectiles and effects go on
  void DestroyAllEnmey();
  static void EnemyKilled(MonsterAI& monster);
  static void CheckEnemyDieWinLose(MonsterAI& monster);
  static bool HaveAllGone();  // no more monsters will come, and all are dead or have escaped
  static void NPCDead();
  static EndPointAI* FindClosestEndPoint(glm::vec3 pos);
  static void ShowEndPointHurtEffect();
  void ChangeTeam(ActorAIBase& actor, bool change);
  bool IsMonsterCloseToEnd(float dist) const;
  void ReportDamage(const HeroAI& hero, float damage);

  // The protected or escorted ally, the objects that react to touches, and the treasure boxes.
  Handle<NpcAI> npcAI;
  std::vector<Handle<InteractiveAI>> interactiveList;
  BoxManager boxManager;
  void ObtainBox(glm::vec3 at, int value);  // adds the box's value to the score, which decides levels with boxes

  // The boss whose health bar is shown. When a boss dies the game slows down for a moment.
  static constexpr float BOSS_DIE_SLOW_SCALE = 0.5f, BOSS_DIE_SLOW_TIME = 1;
  static bool ShowBossInfo();
  static void BossDie(MonsterAI& boss);
  static void BossDieEffect(bool active);

  // Shows a hero's great skill: all other actors stand still, and only the caster and the skill's effects aren't darkened.
  void CastSkillScreenEffects(ActorAIBase& myActor, bool show);
  void SetCastSkillEffects(SceneObject& object);
  void ResetCastSkillEffects();

  void RefreshTowerShow();

 protected:
  virtual void InitWaveData();  // called for each fight, also when the player restarts it
  virtual void SendReport();    // reports the end of the fight

 private:
  void PreloadModel(int model);
  std::vector<Ptr<const Asset>> models_;  // models of all actors who may appear, loaded before the fight
  std::vector<Handle<SceneObject>> castSkillEffects_;
  std::deque<Handle<ActorAIBase>> dismissed_;
  std::vector<int> bringing_;  // kinds of monsters that are just bringing another one; prevents an endless chain
  void ForgetDismissed();
  static void FitCloseUp();
  void UpdateOpening();
  void EndOpening();
  void StartBattle();
  void UpdateFight();
  void WinWithoutEnemies();  // wins, except when the goal was to find treasure
  bool IsTimeOver() const;
  void UpdateManaRecover();
  void DeactiveAllEnmey();
  void SendBattleRecord();
  void LeaveUnjudged();
  Routine SayLastWords(int waveId);
  Routine lastWords_;
  SceneObject* MakeActor(const char* name, SceneObject* parent);

  float openingTime_ = 0, shakeTime_ = 0;  // seconds left of the opening, and seconds until it shakes the camera
  int autoStartBattle_ = 0;                // frames until the fight starts by itself; 0: it doesn't
  bool isRestart_ = false;
  int music_ = 0;
};
