#pragma once
#include "ui/head_icons.h"
#include "ui/text_effects.h"

// Shows the player's name, level, power, stamina and energy, always up to date. Templates can leave parts out.
class UIRoleAttInfoCtrl : public Component {
 public:
  CHILD(Label, labelName);
  CHILD(Label, labelLevel);
  CHILD(Label, labelPower);
  CHILD(UIImageCtrl, roleImg);
  CHILD(UIImageCtrl, roleImgFrame);
  CHILD(HeadIconFrameCtrl, headFrameCtrl);  // the frame for the best players of the ladder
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

// A short form for the top of other screens. Only the name is required.
class UIRoleInfoCtrl : public Component {
 public:
  CHILD(Label, labelName);
  OPTIONAL_CHILD(Label, labelLevel);
  OPTIONAL_CHILD(Label, labelVip);  // hidden without a VIP level
  OPTIONAL_CHILD(ImageNumCtrl, playerPower);
  OPTIONAL_CHILD(Label, playerPowerLabel);
  OPTIONAL_CHILD(UIImageCtrl, imgRole);
  OPTIONAL_CHILD(UIImageCtrl, imgRoleFrame);

  void OnCreate() override;

 private:
  void ShowRoleInfo(const Args&);
};
