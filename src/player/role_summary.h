#pragma once
#include "engine/ui/widgets.h"

// Who the player is: name, level, power, stamina and energy, always up to date. A screen takes of it what its template names.
class UIRoleAttInfoCtrl : public Component {
 public:
  CHILD(Label, labelName);
  CHILD(Label, labelLevel);
  CHILD(Label, labelPower);
  CHILD(Sprite, roleImg);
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
