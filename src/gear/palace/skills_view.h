#pragma once
#include "gear/palace/palace.h"
#include "ui/images.h"

// One skill of a guest.
class SingleSkillCtrl : public Component {
 public:
  CHILD(UIImageCtrl, img);
  CHILD(Label, title);
  CHILD(Label, content);
  CHILD(Label, openContent);  // the level that opens the skill, or the highest value of an open one
  CHILD(SceneObject, unlock);
  void SetViewInfo(const HaremDataCenter::SingleHaremData& guest, const HaremTemplateVO::Skill& skill);
};

// Two lists: what a guest adds now, and all that the guest can add. One of them shows, with a button that leads to the other.
class HaremSkillsContainer : public Component {
 public:
  CHILD(SceneObject, ownList);
  CHILD(SceneObject, commonList);
  CHILD(SceneObject, ownskillBtn);
  CHILD(SceneObject, allskillBtn);
  CHILDREN(Label, ownSkillList, 5);
  CHILDREN(SingleSkillCtrl, commonSkillList, 5);
  SETTING(float, hiddenX, 300);  // how far aside a list begins to slide in
  void SetOwnAttributesList(const HaremDataCenter::SingleHaremData& guest);
  void OnEnabled() override { FirstAnimation(); }
  void FirstAnimation() { SlideIn(*ownList, *ownskillBtn); }
  void DownBtnHander() { SlideIn(*commonList, *allskillBtn); }
  void UpBtnHander() { SlideIn(*ownList, *ownskillBtn); }
  void ResetPos();  // hides both lists

 private:
  void SlideIn(SceneObject& list, SceneObject& button);
};
