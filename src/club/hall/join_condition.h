#pragma once
#include "engine/ui/widgets.h"

// The condition for joining a club: mode and lowest level, with arrows to change both.
class ClubJoinSettingCtrl : public Component {
 public:
  CHILD(Label, labelLimitType);
  CHILD(Label, labelLimitLv);

  // level -1: the lowest possible level, -2: the highest.
  void SetData(int type, int level);
  void OnPrevTypeClick() { ChangeType(-1); }
  void OnNextTypeClick() { ChangeType(1); }
  void ChangeLevel(int by);
  void SetHints(TextInput* nameInput, TextInput* contentInput);  // the form's text fields, which get hints
  void OnLocalize();
  int limitType = 1, limitLevel = 1;

 private:
  void ChangeType(int by);
  void Show();
  Handle<TextInput> clubNameInput_, clubContentInput_;
};

// An arrow beside the level. A click changes it by one step; holding it changes it by ten at a time.
class ClubLevelArrow : public Component {
 public:
  SETTING(int, step, 1);
  void OnClick() { Change(step); }
  void OnPress(bool down);
  void OnRepeat() { Change(10 * step); }
  void OnDisabled() override { CancelCalls(&ClubLevelArrow::OnRepeat); }

 private:
  void Change(int by);
};
