#pragma once
#include "ui/countdown.h"
#include "ui/item_tips.h"

// A tip beside a wave's button that lists what the wave requires. If only the player's level is missing, it counts down the time
// until the idle wave has earned enough experience.
class UIFBTipsPanel : public TipBox {
 public:
  CHILD(Label, titleLabel);
  CHILD(UICountDownTimer, countTimer);
  CHILD(Label, getRewardToUnlock);  // shown when the earned experience is enough, or the store is full
  CHILD(Label, expSpeed);

  // missingLevel: the player's level that the wave requires, if nothing else is missing; else 0.
  void SetContent(const std::string& title, const std::string& conditions, SceneObject* anchor, int missingLevel);
  void TimeOver();
  void _OnOpen(const Args& args) override;  // args: three texts, or none if SetContent follows
  void OpenManually(const Args& args);      // a tap then hides the tip instead of closing it
  void OnClick();

 private:
  bool isOpenedManually = false;
};
