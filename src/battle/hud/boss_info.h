#pragma once
#include "engine/ui/widgets.h"

// A boss's hit points, in layers of different colours over each other. What it just lost is still seen for a moment, and when it
// comes they fill up.
class BossInfoCtrl : public Component {
 public:
  CHILD(Sprite, foregroundBack);     // the layer below
  CHILD(Sprite, foregroundShallow);  // the part of the bar that was just lost, in a paler colour
  CHILD(Sprite, foreground);
  SETTING(std::vector<std::string>, languageFonts, {});  // see core/language_fonts.h
  CHILD(Label, bossName);
  CHILD(SceneObject, lightEffect);  // runs along while the bar fills
  CHILD(Label, lastNumLabel);       // "x3": the layers that are left
  void InitBossHp(int layers, const std::string& name);
  void SetBossHp(float share);
  void ReadyToHide();  // once what it lost has drained away
  void RemoveData();   // at once
  void Step() override;

 private:
  static constexpr float BOSS_HP_INIT_DURATION = 3, SHALLOW_SPEED = 0.2f;  // of the whole bar, a second
  void Show(float share);
  int layers_ = 1;
  float share_ = 0, shown_ = 0, shallow_ = 0;
  bool isFilling_ = false, isLeaving_ = false;
};
