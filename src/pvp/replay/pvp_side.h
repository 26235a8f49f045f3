#pragma once
#include "battle/duel/pvp_data_center.h"
#include "hero/hero_portrait.h"
#include "pvp/replay/pvp_bars.h"
#include "pvp/replay/pvp_buffs.h"
#include "pvp/replay/pvp_counters.h"

// A hero of the second team, who waits for the place before it, with its buffs.
class PvpheroItemCtrl : public Component {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(SceneObject, buffGrid);
  TEMPLATE(UIImageCtrl, buffIcon);
  void SetInfo(const HeroBean& hero);
  void UpdateBuff(const std::vector<int>& buffList);
  void OnClick();  // tells what they are called

 private:
  std::vector<int> curbuffList_;
  std::vector<Handle<UIImageCtrl>> icons_;
};

// What the screen says of one side: its player, its fighting hero, and who is left.
class PvpPanelInfo : public Component {
 public:
  SETTING(bool, isMe, false);
  CHILD(Label, playerName);
  CHILD(Label, playerPower);
  CHILD(HeroPortraitCtrl, heroPortraitCtrl);
  CHILD(PvPHpSlider, hpSlider);
  CHILD(PvpMpPoint, mpPoint);
  CHILD(PvpPanelSkill, skillCtrl);
  CHILD(SceneObject, killObj);  // duels that the hero has won one after another
  CHILD(Label, killNum);
  CHILD(BattleBehaviorCombo, comboBehavior);
  CHILD(SceneObject, heroGrid);
  TEMPLATE(PvpheroItemCtrl, heroCtrl);
  CHILD(PvpPanelDamageCtrl, damageCtrl);
  CHILD(PvpPanelBuffCtrl, buffListCtrl);  // of the fighting hero
  CHILD(Label, teamHeroNumLab);

  void InitPlayerInfo(const PvpPlayerInfo& player);
  void ShowPlayer(const std::string& name, int64_t power, int level);  // -1: nobody knows
  void InitHero(const PvpActorAI& actor);
  void SetHeroInfo(int64_t curHp, int64_t maxHp, int curMp);
  void SetHeroKillCombo(int combo);
  void SetHeroNumInfo(int aliveNum, int allNum);
  void SetHeroNumInfoWhenDie() { SetHeroNumInfo(alive_ - 1, all_); }
  void ShowHpSliderCrackLimit(float percent) { hpSlider->ShowLimitBar(percent, isMe); }
  void ShowDamage(int64_t damage, int roundIndex, int64_t battleHeroKey);
  void HideDamage() { damageCtrl->Owner().SetActive(false); }

  void AddBuff(const SkillBuffTemplateVO& buff, PvpActorAI& actor, bool isFightingHero);
  void RemoveBuff(int buffId) { buffListCtrl->RemoveBuff(buffId); }
  void UpdateBuff(int buffId) { buffListCtrl->UpdateBuff(buffId); }
  void RemoveAllBuff() { buffListCtrl->RemoveAllBuff(); }
  void ResetBuffListBindObj(PvpActorAI& actor) { buffListCtrl->ResetBindTrans(actor); }

  // The waiting ones, by their place in the line-up.
  void ChangeHeroBuff(size_t place, const std::vector<int>& buffList);
  void ClearOneHeroIcon(size_t place);
  void ClearHeroList();

 private:
  bool isBoss_ = false;  // whose hit points are shown as a part
  int alive_ = 0, all_ = 0;
  std::vector<Handle<PvpheroItemCtrl>> heroCtrlList_;
  std::map<const PvpActorAI*, Handle<PvpPanelBuffCtrl>> baceHeroBuffCtrl_;  // of those who don't fight now
};

// Folds the list of the waiting heroes in and out.
class PvpHeroListEffect : public Component {
 public:
  CHILD(Sprite, sprListFoldBtn);
  CHILD(SceneObject, panelList);
  void OnStart() override { ShowList(0); }
  void OnBtnClicked();
  void Step() override;

 private:
  void ShowList(int percent);
  bool isShow_ = false;
  int percent_ = 0;
};
