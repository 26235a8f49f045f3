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

// A tower-defence fight, which the client plays by itself: heroes on posts, monsters in waves, an end point to defend. The server
// hears of its start and its end. There is one at a time, so everybody asks it without a reference.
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

  // The steps of the loading.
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
  void ClearField();  // removes all actors; what was counted stays

  // The course of a fight.
  void StartPrepare();  // the player is ready
  static void WhenBattleEffectFinished();
  void Step() override;
  void AutoStartBattale();  // what came before the fight has been seen: a new player's first one begins by itself
  void Restart();
  void StopLevel();
  void WinLose(bool isWin);
  static constexpr int newbieWave = 100001;  // a new player's first fight
  // What the server made of the report. It is shown when the end of the fight has been.
  static void OnReceivePveBattleRecord(const GC_War_End_Msg& msg);
  static void ContinuePlayBattleRecord();
  static void ShowBattleRecord();  // if there still is one

  // Installed by the player's guidance: what is said in the course of a wave (false: nothing), and the end of the first fight,
  // which the server doesn't judge.
  static inline Hook<bool(int waveID, EmDialogueType dialogType, int monsterID)> tryOpenDialog;
  static inline Hook<void(int dialogID)> playDialog;
  static inline Hook<void()> endNewbieWave;
  // The first of a wave come: the row's waveID * 100 and the number of the wave in it.
  static inline Hook<void(int wave)> monstersCome;
  static inline Hook<void(const LevelManagerBattle& level)> reportDaily;  // the end of a daily fight
  // The step that the beginners' guide shows now, or the one behind it; none while it shows none.
  static inline Hook<Row<BeginnersGuideTemplateVO>(bool next)> guideStep;
  static inline Hook<bool()> isSpokenTo;  // the player, or he will be in a moment: a fight's result waits for it

  static inline std::vector<Handle<TowerCtrl>> towerCtrlList;

  // What pays for heroes on posts, and what pays for their skills; mana in ten-thousandths.
  bool ChangeRes(int value);  // false when it doesn't suffice
  static int CurrentMana() { return instance ? battleRun.curMana : 0; }
  static void ChangeMana(int mana);
  static void ShowManaBall(glm::vec3 posFrom, int mana);  // flies to the rest of it
  void SpawnEnemyClicked(glm::vec3 clickPos);             // calls the next monsters, and pays there for the time that was left
  bool HeroLevelUp();                                     // of the selected post

  // Actors. Both sides of the battle that runs; nobody without one.
  static const std::vector<Handle<ActorAIBase>>& GetHeroList();
  static const std::vector<Handle<ActorAIBase>>& GetMonsterList();
  static Ptr<HeroAttributeBean> FindHero(int64_t playerKey, int64_t heroKey, int heroId);
  static int HeroAttack(const HeroAttributeBean& hero);
  HeroAI* CreateHero(TowerCtrl& tower, int64_t roleKey, int heroID, int64_t heroKey);  // null when it can't be paid
  HeroAI* SendHero(TowerCtrl& tower, int64_t roleKey, int heroID, int64_t heroKey);    // by the player: the report counts it
  void ClearHero(TowerCtrl& tower);
  // Posts; null when there is none.
  static TowerCtrl* GetTowerByHeroKey(int64_t heroKey);
  static TowerCtrl* GetTowerByTowerId(int id);
  static TowerCtrl* GetFirstEmptyTowerCtrl();       // the first open post without a hero
  static TowerCtrl* GetFirstCanLevelUpTowerCtrl();  // the first post whose hero can still be raised
  bool CheckIfHasEnemy(int monsterId) const { return GetEnemyById(monsterId) != nullptr; }
  void CreateEndPoint(EndPointMark& mark);
  void CreateNpc();
  int HeroNumOnTower() const;
  MonsterAI* CreateMonster(int monsterId, int pathID, float pathDist, glm::vec3 posBirth, int birthTime);
  void CreateSummon(const SkillEffectTemplateVO& effect, glm::vec3 posBirth, ActorAIBase& summoner);
  static void DestroyMonster(ActorAIBase& monster);
  void Dismiss(ActorAIBase& actor);  // it leaves the field, but what it has sent out goes on hurting
  void DestroyAllEnmey();
  static void EnemyKilled(MonsterAI& monster);
  static void CheckEnemyDieWinLose(MonsterAI& monster);
  static bool HaveAllGone();  // nobody more comes, and all who came are dead or have escaped
  static void NPCDead();
  static EndPointAI* FindClosestEndPoint(glm::vec3 pos);
  static void ShowEndPointHurtEffect();
  void ChangeTeam(ActorAIBase& actor, bool change);
  bool IsMonsterCloseToEnd(float dist) const;
  void ReportDamage(const HeroAI& hero, float damage);

  // Who is defended or escorted, what can be touched on the field, and the treasure boxes.
  Handle<NpcAI> npcAI;
  std::vector<Handle<InteractiveAI>> interactiveList;
  BoxManager boxManager;
  void ObtainBox(glm::vec3 at, int value);  // enough of them win a level of boxes

  // The boss whose bar is shown. While one dies, time runs slowly.
  static constexpr float BOSS_DIE_SLOW_SCALE = 0.5f, BOSS_DIE_SLOW_TIME = 1;
  static bool ShowBossInfo();
  static void BossDie(MonsterAI& boss);
  static void BossDieEffect(bool active);

  // A hero's great skill: everybody else holds still, and only what belongs to it is seen as usual.
  void CastSkillScreenEffects(ActorAIBase& myActor, bool show);
  void SetCastSkillEffects(SceneObject& object);
  void ResetCastSkillEffects();

  void RefreshTowerShow();

 protected:
  virtual void InitWaveData();  // a new fight, or the same one again
  virtual void SendReport();    // of the end, to whom it concerns

 private:
  void PreloadModel(int model);
  std::vector<Ptr<const Asset>> models_;  // models of all who may come, loaded before the fight
  std::vector<Handle<SceneObject>> castSkillEffects_;
  std::deque<Handle<ActorAIBase>> dismissed_;
  std::vector<int> bringing_;  // the kinds of monsters that just bring somebody along
  void ForgetDismissed();
  static void FitCloseUp();
  void UpdateOpening();
  void EndOpening();
  void StartBattle();
  void UpdateFight();
  void WinWithoutEnemies();  // but a hunt for treasure is lost without it
  bool IsTimeOver() const;
  void UpdateManaRecover();
  void DeactiveAllEnmey();
  void SendBattleRecord();
  void LeaveUnjudged();
  Routine SayLastWords(int waveId);
  Routine lastWords_;
  SceneObject* MakeActor(const char* name, SceneObject* parent);

  float openingTime_ = 0, shakeTime_ = 0;  // seconds that are left of it, and until it shakes the view
  int autoStartBattle_ = 0;                // frames until the fight begins by itself; 0: it doesn't
  bool isRestart_ = false;
  int music_ = 0;
};
