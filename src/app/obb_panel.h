#pragma once
#include "engine/ui/widgets.h"

// Stands before the game where the store delivers its data apart: has the expansion file fetched, then begins the game.
class UIObbPanel : public Component {
 public:
  CHILD(Label, notice);
  static void Show(const std::string& settingFile, std::function<void()> startGame);
  void Step() override;

 private:
  void LoadSetting(const std::string& settingFile);
  std::function<void()> startGame_;
};
