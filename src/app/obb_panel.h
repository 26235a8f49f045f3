#pragma once
#include "engine/ui/widgets.h"

// Some stores deliver the game's data as a separate expansion file. This screen waits for its download, then starts the game.
class UIObbPanel : public Component {
 public:
  CHILD(Label, notice);
  static void Show(const std::string& settingFile, std::function<void()> startGame);
  void Step() override;

 private:
  void LoadSetting(const std::string& settingFile);
  std::function<void()> startGame_;
};
