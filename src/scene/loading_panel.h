#pragma once
#include <string>

#include "engine/hook.h"
#include "staticdata/shared/loading.h"
#include "ui/images.h"

// Covers scene changes and the start: a bar that creeps to where the loader last said it would be, a tip, and on the way into a
// scene a picture.
class UILoadingPanel : public Component {
 public:
  CHILD(Picture, bg);
  CHILD(ProgressBar, progressBar);
  CHILD(Label, labelTip);
  CHILD(Label, labelNotice);
  CHILD(UITextureCtrl, tipTexture);
  CHILD(UITextureCtrl, adTexture);

  static void Show(bool showTex);
  static void Hide();
  static bool IsShown();
  static void UpdateLoadingPercent(float from, float to);  // the bar never goes back
  static void SetLoadingPercent(float percent);            // begins anew from 0, whatever the argument
  static void ShowDownload(int cur, int total);            // of several files
  static void SetText(const std::string& tip, const std::string& notice = {});

  void Step() override;

  // The furthest wave that the player has passed, by which the picture is chosen. The roof installs it.
  static inline Hook<int32_t()> highestWave;

 private:
  Row<LoadingShowTemplateVO> Choose();
  void LoadTexture();
  static inline Handle<UILoadingPanel> instance;
  float curPercent_ = 0, targetPercent_ = 0;
  int lastWave_ = 0;  // the last wave for which a fight was loaded
};
