#pragma once
#include "ui/panel.h"

// The first thing the player sees, until the login is there.
class UISplashPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, bgTexture);     // the logo; an asset of its own takes its place, so that it can be published anew
  OPTIONAL_CHILD(Label, gameTitle);  // in the logo
  CHILD(Label, lblBundleVersion);
  OPTIONAL_CHILD(SceneObject, ageTipsObj);
  OPTIONAL_CHILD(SceneObject, chineseMainlandShowObj);
  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  static void SetBundleVersion();  // each time that the files' version becomes known

 private:
  static inline Handle<UISplashPanel> instance;
};
