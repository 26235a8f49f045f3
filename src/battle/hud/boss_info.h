#pragma once
#include "engine/ui/widgets.h"

// The health bar of a boss, with several layers in different colours. Lost health stays visible for a moment in a pale colour.
// When the boss appears the bar fills up.
class BossInfoCtrl : public Component {
 public:
  CHILD(Sprite, foregroundBack);     // the layer below the present one
  CHILD(Sprite, foregroundShallow);  // the health that was just lost, in a paler colour
  CHILD(Sprite, foreground);
  SETTING(std::vector<std::string>, languageFonts, {});  // see core/language_fonts.h
  CHILD(Label, bossName);
  CHILD(SceneObject, lightEffect);  // moves along while the bar fills
  CHILD(Label, lastNumLabel);       // "x3": the number of layers left
  void InitBossHp(int layers, const std::string& name);
  void SetBossHp(float share);
  void ReadyToHide();  // hides after the lost health has faded
  void RemoveData();   // hides at once
  void Step() override;

 private:
  // BOSS_HP_INIT_DURATION: seconds; SHALLOW_SPEED: share of the bar a second.
  static constexpr float BOSS_HP_INIT_DURATION = 3, SHALLOW_SPEED = 0.2f;
  void Show(float share);
  int layers_ = 1;
  float share_ = 0, shown_ = 0, shallow_ = 0;
  bool isFilling_ = false, isLeaving_ = false;
};
