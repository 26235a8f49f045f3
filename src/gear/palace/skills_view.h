#pragma once
#include "gear/palace/palace.h"
#include "ui/images.h"

// One skill of a guest.
class SingleSkillCtrl : public Component {
 public:
  CHILD(UIImageCtrl, img);
  CHILD(Label, title);
  CHILD(Label, content);
  CHILD(Label, openContent);  // the level that it waits for, else what it can become
  CHILD(SceneObject, unlock);
  void SetViewInfo(const HaremDataCenter::SingleHaremData& guest, const HaremTemplateVO::Skill& skill);
};

// What a guest adds now, and behind it all that he can. Each has a button that leads to the other.
class HaremSkillsContainer : public Component {
 public:
  CHILD(SceneObject, ownList);
  CHILD(SceneObject, commonList);
  CHILD(SceneObject, ownskillBtn);
  CHILD(SceneObject, allskillBtn);
  CHILDREN(Label, ownSkillList, 5);
  CHILDREN(SingleSkillCtrl, commonSkillList, 5);
  SETTING(float, hiddenX, 300);  // how far aside the other one comes from
  void SetOwnAttributesList(const HaremDataCenter::SingleHaremData& guest);
  void OnEnabled() override { FirstAnimation(); }
  void FirstAnimation() { SlideIn(*ownList, *ownskillBtn); }
  void DownBtnHander() { SlideIn(*commonList, *allskillBtn); }
  void UpBtnHander() { SlideIn(*ownList, *ownskillBtn); }
  void ResetPos();  // neither is seen

 private:
  void SlideIn(SceneObject& list, SceneObject& button);
};
