#pragma once
#include <deque>
#include <span>

#include "battle/hud/followers.h"
#include "staticdata/battle/buffs.h"
#include "ui/images.h"

class PvpActorAI;

// A buff of a hero, with the number of rounds that are left.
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
// The notice of a new buff, which rises and fades.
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

// Shows the buffs of the list in the icons. Buffs without a picture leave their icon hidden.
void ShowBuffIcons(std::span<const Handle<UIImageCtrl>> icons, const std::vector<int>& buffList);

// The icons of a hero's first five buffs.
class PvpPanelBuff : public Component {
 public:
  CHILDREN(UIImageCtrl, buffIcons, 5);
  void UpdateBuff(const std::vector<int>& buffList) { ShowBuffIcons(buffIcons, buffList); }
};

// Follows a hero, and is only visible while the hero is.
class PvpHeroFollower : public UIFollowMainCam {
 public:
  void LateStep() override;
};

// The icons of a hero's buffs, over the hero.
class PvpPanelBuffCtrl : public PvpHeroFollower {
 public:
  TEMPLATE(PvpPanelBuffCtrl_buffs_list, buffCtrlObj);
  CHILD(Grid, buffListTab);
  TEMPLATE(PvpPanelBuffCtrl_buffs_add, buffCtrlAddObj);
  CHILD(SceneObject, buffAddTab);
  SETTING(float, tweenBuffAddDelay, 0.8f);  // seconds between two notices, so that the first has made room

  void AddBuff(const SkillBuffTemplateVO& buff, PvpActorAI& actor);
  void AddTips(const std::string& tips, PvpActorAI& actor);  // shows a notice without a buff
  void NextRound();                                          // counts down the rounds of all buffs
  void UpdateBuff(int buffId);                               // counts down the rounds of one buff
  void RemoveBuff(int buffId);                               // removes the oldest buff with this id
  void RemoveAllBuff();
  void ResetBindTrans(PvpActorAI& actor);
  void Step() override;

 private:
  void Announce(int iconId, const std::string& text);
  std::vector<Handle<PvpPanelBuffCtrl_buffs_list>> shown_;
  std::deque<Handle<PvpPanelBuffCtrl_buffs_add>> waiting_;
  float delay_ = 0;
};

// Shows how often a buff has been added to a hero.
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

// A line with the name of a waiting hero's buff.
class PvpBuffDetailsCtrl : public Component {
 public:
  CHILD(UIImageCtrl, buffIcon);
  CHILD(Label, buffDetails);
  bool SetBuffInfo(int buffId);  // false: the buff has no picture and isn't shown
};
class PvpBuffDetails : public Component {
 public:
  CHILD(Sprite, backGround);
  TEMPLATE(PvpBuffDetailsCtrl, line);
  CHILD(SceneObject, moveTrans);  // moves to the object that was touched
  void SetPvpBuffDetails(const std::vector<int>& buffList, SceneObject& clicked);

 private:
  void MofifyPosition(const SceneObject& clicked);
  std::vector<Handle<PvpBuffDetailsCtrl>> lines_;
};
