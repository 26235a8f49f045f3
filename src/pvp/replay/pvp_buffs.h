#pragma once
#include <deque>
#include <span>

#include "battle/hud/followers.h"
#include "staticdata/battle/buffs.h"
#include "ui/images.h"

class PvpActorAI;

// A buff that a hero has, with the rounds that are left.
class PvpPanelBuffCtrl_buffs_list : public Component {
 public:
  CHILD(UIImageCtrl, buffIcon);
  CHILD(Label, buffRounds);
  void SetBuff(const SkillBuffTemplateVO& buff);
  void NextRound();
  int buffId = 0, roundNum = 0;

 private:
  void UpdateRound();
};
// Tells that it has come: rises and fades.
class PvpPanelBuffCtrl_buffs_add : public Component {
 public:
  CHILD(UIImageCtrl, DamageIcon);
  CHILD(Label, DamageDes);
  void BeginTween() {
    Owner().SetActive(true);
    time_ = 0;
  }
  void Step() override;

 private:
  float time_ = 0;
};

// Each icon shows the buff of its place in the list, if there is one and it has a picture.
void ShowBuffIcons(std::span<const Handle<UIImageCtrl>> icons, const std::vector<int>& buffList);

// Icons of buffs, as many as it has room for.
class PvpPanelBuff : public Component {
 public:
  CHILDREN(UIImageCtrl, buffIcons, 5);
  void UpdateBuff(const std::vector<int>& buffList) { ShowBuffIcons(buffIcons, buffList); }
};

// What stands beside a hero is seen while the hero is.
class PvpHeroFollower : public UIFollowMainCam {
 public:
  void LateStep() override;
};

// The buffs of a hero, over it.
class PvpPanelBuffCtrl : public PvpHeroFollower {
 public:
  TEMPLATE(PvpPanelBuffCtrl_buffs_list, buffCtrlObj);
  CHILD(Grid, buffListTab);
  TEMPLATE(PvpPanelBuffCtrl_buffs_add, buffCtrlAddObj);
  CHILD(SceneObject, buffAddTab);
  SETTING(float, tweenBuffAddDelay, 0.4f);  // between two that come together

  void AddBuff(const SkillBuffTemplateVO& buff, PvpActorAI& actor);
  void AddTips(const std::string& tips, PvpActorAI& actor);  // only says so
  void NextRound();                                          // for all of them
  void UpdateBuff(int buffId);                               // for one
  void RemoveBuff(int buffId);                               // the oldest one
  void RemoveAllBuff();
  void ResetBindTrans(PvpActorAI& actor);
  void Step() override;

 private:
  void Announce(int iconId, const std::string& text);
  std::vector<Handle<PvpPanelBuffCtrl_buffs_list>> shown_;
  std::deque<Handle<PvpPanelBuffCtrl_buffs_add>> waiting_;
  float delay_ = 0;
};

// How many of a buff are heaped on a hero.
class PvpBuffStackCtrl : public PvpHeroFollower {
 public:
  CHILD(Label, lblBuffStack);
  void SetActor(PvpActorAI& actor, int buffStack, BuffType type);
  void Clear();
  BuffType GetBuffType() const { return type_; }
  bool IsFree() const { return !transFollow; }

 private:
  BuffType type_{};
};

// What the buffs of a waiting hero are called.
class PvpBuffDetailsCtrl : public Component {
 public:
  CHILD(UIImageCtrl, buffIcon);
  CHILD(Label, buffDetails);
  bool SetBuffInfo(int buffId);  // false: it has nothing to show
};
class PvpBuffDetails : public Component {
 public:
  CHILD(Sprite, backGround);
  TEMPLATE(PvpBuffDetailsCtrl, line);
  CHILD(SceneObject, moveTrans);  // goes to what was touched
  void SetPvpBuffDetails(const std::vector<int>& buffList, SceneObject& clicked);

 private:
  void MofifyPosition(const SceneObject& clicked);
  std::vector<Handle<PvpBuffDetailsCtrl>> lines_;
};
