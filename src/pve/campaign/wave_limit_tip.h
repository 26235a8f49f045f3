#pragma once
#include "ui/countdown.h"
#include "ui/item_tips.h"

// What a wave asks of the player, beside its button. While only the level is missing, it counts the time until the idle wave has
// brought enough experience.
class UIFBTipsPanel : public TipBox {
 public:
  CHILD(Label, titleLabel);
  CHILD(UICountDownTimer, countTimer);
  CHILD(Label, getRewardToUnlock);  // the experience lies in the store already, or the store is full
  CHILD(Label, expSpeed);

  // missingLevel: what it waits for when only that is missing; else 0.
  void SetContent(const std::string& title, const std::string& conditions, SceneObject* anchor, int missingLevel);
  void TimeOver();
  void _OnOpen(const Args& args) override;  // three texts, or none: SetContent follows
  void OpenManually(const Args& args);      // a tap only hides it then
  void OnClick();

 private:
  bool isOpenedManually = false;
};
