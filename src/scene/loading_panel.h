#pragma once
#include <string>

#include "engine/ui/widgets.h"

// Covers scene changes and start-up downloads: a bar that creeps to where the loader last said it would be, and a tip.
class UILoadingPanel : public Component {
 public:
  CHILD(ProgressBar, progressBar);
  CHILD(Label, labelTip);
  CHILD(Label, labelNotice);

  static void Show(bool withPictures);
  static void Hide();
  static void UpdateLoadingPercent(float from, float to);
  static void SetText(const std::string& tip, const std::string& notice = {});
  static bool IsShown();

  void OnCreate() override;
  void Step() override;

 private:
  static inline Handle<UILoadingPanel> instance;
  float curPercent_ = 0, targetPercent_ = 0;
};
