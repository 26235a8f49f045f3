#pragma once
#include <string>
#include <vector>

#include "engine/hook.h"
#include "scene/level_manager.h"

// The city, and the states that only lay screens over it.
class LevelManagerCity : public LevelManagerBase {
 public:
  // Installed by the login: asks a guest to keep his role in an account.
  static inline Hook<void()> remindGuest;
  // Installed by the player's guidance: a dialogue that a battle has left for now, and whether a function's opening is still to
  // be celebrated, when nothing else may draw the player's eye.
  static inline Hook<void()> playPendingDialogue;
  static inline Hook<bool()> hasNewFunctionTip;
  static inline Hook<bool()> isPlayerFree;  // of the guide, who needn't have ended

  // Of the city itself: a window that opens without being asked for waits until nothing else lies over the city, and until what
  // has just opened was announced.
  static void ShowInTurn(const std::string& panel, const Args& args = {});

  void Step() override;
  void InitUIPanel() override;
  void StartLevel() override;
  void Release(bool half) override;
  void OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) override;

 private:
  void CheckRedPoint();
  void RestoreView();
  void ShowAdvAndSignByOrder();
  void CheckIfOpenLimitActivityPanel(const Args& args);
  void ShowStageGift(const Args& gift);
  struct Window {
    std::string panel;
    Args args;
  };
  std::vector<Window> waiting_;
  bool doOffersWait_ = false;  // to open by themselves; the preference alone is cleared whenever the server tells its time
};
