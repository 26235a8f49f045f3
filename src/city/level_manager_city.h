#pragma once
#include "scene/level_manager.h"

// The city, and the states that only lay screens over it.
class LevelManagerCity : public LevelManagerBase {
 public:
  // Installed by the login: asks a guest to keep his role in an account.
  static inline void (*remindGuest)() = nullptr;

  void InitUIPanel() override;
  void StartLevel() override;
  void OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) override;

 private:
  void CheckRedPoint();
  void RestoreView();
};
