#pragma once
#include <string>
#include <vector>

#include "engine/hook.h"
#include "scene/level_manager.h"

// The city's scene. It also serves the game states that only show panels over the city.
class LevelManagerCity : public LevelManagerBase {
 public:
  // Installed by the login: asks a guest to keep his role in an account.
  static inline Hook<void()> remindGuest;
  // Installed by the player's guidance. playPendingDialogue continues a dialogue that a battle has interrupted. hasNewFunctionTip
  // tells that a new function is still to be announced; no other window may open before that.
  static inline Hook<void()> playPendingDialogue;
  static inline Hook<bool()> hasNewFunctionTip;
  static inline Hook<bool()> isPlayerFree;  // whether no step of the guide is running, even if the guide isn't finished

  // Opens a window that the player hasn't asked for. It waits until nothing else covers the city and new functions have been
  // announced.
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
  // Offers still have to open. The saved preference isn't enough: it is cleared whenever the server sends its time.
  bool doOffersWait_ = false;
};
