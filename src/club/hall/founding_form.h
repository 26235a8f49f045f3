#pragma once
#include "club/hall/join_condition.h"
#include "ui/panel.h"

// What the forms for founding a club have in common. The server can propose a name.
class ClubFoundingForm : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputName);
  CHILD(TextInput, inputFlag);
  CHILD(ClubJoinSettingCtrl, settingCtrl);
  CHILD(Label, lblCreatConsume);

  void _OnOpen(const Args& args) override;
  void RefreshName(const std::string& name, const std::string& flag);
  void OnBtnRandomNameClicked();

 protected:
  void Found();  // if the player has enough diamonds

 private:
  void FollowIntoClub();
  int32_t knownClub_ = 0;  // the one that the player was in, as far as the role tells, when the form opened
};
