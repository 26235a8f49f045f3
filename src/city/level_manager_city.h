#pragma once
#include "scene/level_manager.h"

// The city, and the states that only lay screens over it.
class LevelManagerCity : public LevelManagerBase {
 public:
  static inline Handle<LevelManagerCity> instance;
  void OnCreate() override { instance = this; }
  void InitUIPanel() override;
  void StartLevel() override;
  void OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) override;

 private:
  void CheckRedPoint();
  void RestoreView();
};
