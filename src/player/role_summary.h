#pragma once
#include "ui/head_icons.h"
#include "ui/text_effects.h"

// Who the player is: name, level, power, stamina and energy, always up to date. A screen takes of it what its template names.
class UIRoleAttInfoCtrl : public Component {
 public:
  CHILD(Label, labelName);
  CHILD(Label, labelLevel);
  CHILD(Label, labelPower);
  CHILD(UIImageCtrl, roleImg);
  CHILD(UIImageCtrl, roleImgFrame);
  CHILD(HeadIconFrameCtrl, headFrameCtrl);  // of the ladder's best
  CHILD(Label, labelVip);
  CHILD(Label, labelExp);
  CHILD(ProgressBar, sliderExp);
  CHILD(Label, labelStrength);
  CHILD(ProgressBar, sliderStrenght);
  CHILD(Label, labelEnergy);
  CHILD(ProgressBar, sliderEnergy);

  void OnCreate() override;

 private:
  void SetExp(const Args&);
  void SetStrengthEnergy(const Args&);
};

// The same in few words, for the head of other screens: only the name must be there.
class UIRoleInfoCtrl : public Component {
 public:
  CHILD(Label, labelName);
  OPTIONAL_CHILD(Label, labelLevel);
  OPTIONAL_CHILD(Label, labelVip);  // from the first VIP level on
  OPTIONAL_CHILD(ImageNumCtrl, playerPower);
  OPTIONAL_CHILD(Label, playerPowerLabel);
  OPTIONAL_CHILD(UIImageCtrl, imgRole);
  OPTIONAL_CHILD(UIImageCtrl, imgRoleFrame);

  void OnCreate() override;

 private:
  void ShowRoleInfo(const Args&);
};
