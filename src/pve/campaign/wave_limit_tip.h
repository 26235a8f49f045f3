#pragma once
#include "ui/countdown.h"
#include "ui/item_tips.h"

// What a wave asks of the player, beside its button. While only the level is missing, it counts the time until the idle wave has
// brought enough experience.
class UIFBTipsPanel : public TipBox {
 public:
  CHILD(Label, titleLabel);
  CHILD(UICountDownTimer, countTimer);
  CHILD(Label, getRewardToUnlock);  // the experience lies in the store already
  CHILD(Label, expSpeed);

  // A line that isn't met is red: "[ff0000]...[-]".
  void SetContent(const std::string& title, const std::string& level, const std::string& wayThere, const std::string& power,
                  SceneObject* anchor, int unlockLevel);
  void TimeOver();
};
