#pragma once
#include "engine/ui/widgets.h"

// Who may join: the mode and the lowest level, with arrows to change both.
class ClubJoinSettingCtrl : public Component {
 public:
  CHILD(Label, labelLimitType);
  CHILD(Label, labelLimitLv);

  // -1: from the lowest level on, -2: from the highest.
  void SetData(int type, int level);
  void OnPrevTypeClick() { ChangeType(-1); }
  void OnNextTypeClick() { ChangeType(1); }
  void ChangeLevel(int by);
  void SetHints(TextInput* nameInput, TextInput* contentInput);  // of the form that it stands in
  void OnLocalize();
  int limitType = 1, limitLevel = 1;

 private:
  void ChangeType(int by);
  void Show();
  Handle<TextInput> clubNameInput_, clubContentInput_;
};

// An arrow beside the level: a step when it is clicked, ten at a time while it is held.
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
