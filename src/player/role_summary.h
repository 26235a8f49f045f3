#pragma once
#include "ui/head_icons.h"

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
