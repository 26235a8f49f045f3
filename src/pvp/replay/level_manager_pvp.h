#pragma once
#include "battle/duel/pvp_data_center.h"
#include "engine/hook.h"
#include "engine/routine.h"
#include "scene/level_manager.h"
#include "staticdata/shared/dialogues.h"
#include "staticdata/shared/guide.h"

class PvpActorAI;
class PvpPanel;
class PvpPetAI;

// One side of the field. Places count from 0 here.
struct DuelSide {
  std::vector<Handle<PvpActorAI>> actors;  // by their place in the line-up
  Handle<PvpPetAI> pet;
  std::map<size_t, std::vector<int>> buffs;  // the buffs of each hero, by his place
  size_t current = 0;                        // the place of the hero who fights
  Handle<PvpActorAI> fighter;
  Handle<PvpActorAI> helper;  // a hero who acts in the fighter's place for a round
  Handle<SceneObject> fightSpot;
  glm::vec3 helpNear{0}, helpFar{0};
};

// Replays a duel that the server has fought: hero against hero, round by round. The heroes decide nothing. They play the rounds
// that they are given and report when they have finished.
class LevelManagerPVP : public LevelManagerBase {
 public:
  static inline Handle<LevelManagerPVP> instance;
  enum State { STATE_NONE, STATE_START_SCREEN, STATE_IN_BORN, STATE_IN_BATTLE, STATE_BATTLE_OVER, STATE_TO_QUIT };
  int state = STATE_NONE;
  Handle<PvpPanel> pvpPanel;
  DuelSide left, right;
  DuelSide& Side(bool isLeft) { return isLeft ? left : right; }
  PvpActorAI* Fighter(bool isLeft);

  // The steps of the loading.
  void OnCreate() override { instance = this; }
  void InitUIPanel() override;
  void InitializeLevel() override;
  bool PreLoadInHeros(bool force) override;
  void StartLevel() override;
  bool StartLevelOver() override;
  void Release(bool half) override;

  // The course of a replay.
  static void StartScreen();
  void StartScreenOver();
  void HeroBornOver();
  void StartFight();
  bool IsShowingHeroes() const { return showing_.Running(); }
  void SkipBattle();
  void Replay();
  void Step() override;

  // Called as the heroes go through the rounds.
  void NextRound();
  void PlayHelpRound();
  void HelpActorBack();
  void NextBattle();
  void PetBuff(bool isLeft);
  bool IsLastRound() const { return round_ + 1 == Rounds().size(); }
  bool CheckLastAttackWinLose(bool isLeft) const;
  bool CheckIsInBattle(const PvpActorAI& actor) const;
  void CheckAddBuff(const PVPRoundInfo& round) { ApplyBuffs(round, PVPBuffInfo::Add); }
  void CheckRemoveBuff(const PVPRoundInfo& round) { ApplyBuffs(round, PVPBuffInfo::Remove); }
  int RoundIndex() const { return static_cast<int>(round_); }

  // While a great skill is shown, time is slow, and all but its caster's side is dark.
  void CastSkillScreenEffects(bool show, const PvpActorAI* skillCaster = nullptr);
  void ChangeCamera(bool isMe, bool isChange);          // isMe: shows the opponents in grey, otherwise the own side
  void AddTips(const std::string& tips, bool isEnemy);  // shows a text over the hero who fights for that side
  void PlayHeroBornEffect(glm::vec3 at, glm::vec3 scale, int effectID = 0);
  // Lets the year boss say something; installed by its feature.
  enum class Talk { TakeDamage, Dodge };
  static inline Hook<void(Talk)> showBossTalk;
  // Installed by the guidance: whether an event starts a lesson, whether a lesson is running, and the dialogues of a wave.
  static inline Hook<bool(EmGuideEvent)> tryOpenGuide;
  static inline Hook<bool()> isGuidePlaying;
  static inline Hook<void(int waveID, EmDialogueType type)> playDialogue;

 private:
  glm::vec3 Mark(int id);
  SceneObject* MarkObject(int id);
  void LoadHero(bool isLeft, size_t place);
  void LoadPet(bool isLeft);
  Routine ShowHeroes();
  void AllBattleOver();
  void ShowEnd();
  void OnBattleEndAnimationFinished();

  const PVPBattleInfo* Battle() const;
  const std::vector<PVPRoundInfo>& Rounds() const;
  void TakeFighter(bool isLeft);
  void DropFighter(bool isLeft);
  void ChangeFighter(bool isLeft);
  void InitBattle();
  void StartRound();
  void StopRound();
  void CallHelper(bool isLeft, const PVPRoundInfo& round);
  void ApplyBuffs(const PVPRoundInfo& round, PVPBuffInfo::Type type, std::optional<bool> onlyLeft = {});
  void ApplyBuff(const PVPBuffInfo& buff);

  size_t battle_ = 0, round_ = 0;
  bool isEnemyTurn_ = false;
  bool hasBegun_ = false;  // whether the rounds of the present duel have begun
  bool endIsDue_ = false;
  bool isFirstResult_ = true;  // whether no result was shown yet in this scene
  bool isSkillShown_ = false;
  size_t loadHeroIndex_ = 0;
  Routine showing_;
};
