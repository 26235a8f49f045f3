#pragma once
#include "battle/duel/pvp_data_center.h"
#include "hero/hero_portrait.h"
#include "pvp/replay/pvp_bars.h"
#include "pvp/replay/pvp_buffs.h"
#include "pvp/replay/pvp_counters.h"
#include "pvp/replay/pvp_god_beast.h"

// Shows a hero of the record on a card. A boss gets the looks that its feature defines, and the name of its side.
void ShowHero(HeroPortraitCtrl& card, const HeroBean& hero, const std::string& side);

// A hero of the second team with its buffs. It waits until the place in front of it is free.
class PvpheroItemCtrl : public Component {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(SceneObject, buffGrid);
  TEMPLATE(UIImageCtrl, buffIcon);
  void SetInfo(const HeroBean& hero);
  void UpdateBuff(const std::vector<int>& buffList);
  void HeroDie() { portrait->SetGrey(true); }
  void SecondTeamHeroEnter() { Owner().SetActive(false); }
  void ShowAllBuff();  // shows the names of the buffs

 private:
  std::vector<int> curbuffList_;
  std::vector<Handle<UIImageCtrl>> icons_;
};

// One side on the screen: its player, its fighting hero, and the heroes who are left.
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
  CHILD(UIParticleEffect, killEffect);
  CHILD(SceneObject, waiting);  // the second team; hidden if there is none
  CHILD(SceneObject, heroGrid);
  TEMPLATE(PvpheroItemCtrl, heroCtrl);
  CHILD(PvpPanelDamageCtrl, damageCtrl);
  TEMPLATE(PvpPanelBuffCtrl, buffListCtrl);  // each hero has its own
  CHILD(Label, teamHeroNumLab);
  CHILD(PvpPanelGodBeast, godBeast);

  void InitPlayerInfo(const PvpPlayerInfo& player);
  void ShowPlayer(const std::string& name, int64_t power, int64_t level);  // -1: unknown
  void InitHero(const PvpActorAI& actor);
  void SetHeroInfo(int64_t curHp, int64_t maxHp, int curMp);
  void SetHeroKillCombo(int combo);
  void SetHeroNumInfo(int aliveNum, int allNum);
  void SetHeroNumInfoWhenDie() { SetHeroNumInfo(alive_ - 1, all_); }
  void ShowHpSliderCrackLimit(float percent) { hpSlider->ShowLimitBar(percent, isMe); }
  void ShowDamage(int64_t damage, int roundIndex, int64_t battleHeroKey);
  void HideDamage() { damageCtrl->Owner().SetActive(false); }

  void AddBuff(const SkillBuffTemplateVO& buff, PvpActorAI& actor) { BuffsOf(actor).AddBuff(buff, actor); }
  void AddTips(const std::string& tips, PvpActorAI& actor) { BuffsOf(actor).AddTips(tips, actor); }
  void RemoveBuff(int buffId, PvpActorAI& actor) { BuffsOf(actor).RemoveBuff(buffId); }
  void UpdateBuff(int buffId, PvpActorAI& actor) { BuffsOf(actor).UpdateBuff(buffId); }
  void NextRound();
  void RemoveAllBuff(PvpActorAI& actor) { BuffsOf(actor).RemoveAllBuff(); }
  void RemoveAllBuffs();
  void ResetBuffListBindObj(PvpActorAI& actor) { BuffsOf(actor).ResetBindTrans(actor); }

  // About the waiting heroes, by their place in the line-up.
  void ChangeHeroBuff(size_t place, const std::vector<int>& buffList);
  void ClearOneHeroIcon(size_t place);
  void ClearHeroList();

 private:
  PvpPanelBuffCtrl& BuffsOf(PvpActorAI& actor);
  std::string name_;
  bool isBoss_ = false;  // the fighter is a boss whose hit points are shown in percent
  int alive_ = 0, all_ = 0;
  std::vector<Handle<PvpheroItemCtrl>> heroCtrlList_;
  std::map<const PvpActorAI*, Handle<PvpPanelBuffCtrl>> buffLists_;
};

// Folds the list of the waiting heroes in and out.
class PvpHeroListEffect : public Component {
 public:
  CHILD(Sprite, sprListFoldBtn);
  CHILD(SceneObject, panelList);
  void OnStart() override { ShowList(percent_); }
  void OnBtnClicked();
  void Step() override;

 private:
  void ShowList(int percent);
  bool isShow_ = false;
  int percent_ = 0;
};
