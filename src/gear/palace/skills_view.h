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

// What a guest adds now, and behind it all that he can. A tap changes between them.
class HaremSkillsContainer : public Component {
 public:
  CHILD(SceneObject, ownList);
  CHILD(SceneObject, commonList);
  CHILDREN(Label, ownSkillList, 5);
  CHILDREN(SingleSkillCtrl, commonSkillList, 5);
  SETTING(float, hiddenX, 300);  // how far aside the other one comes from
  void SetOwnAttributesList(const HaremDataCenter::SingleHaremData& guest);
  void OnEnabled() override;
  void Switch();
};
