#pragma once
#include "ui/panel.h"

// The first screen of the game. It stays until the login scene is ready.
class UISplashPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, bgTexture);  // the logo; an asset can replace it, so that a new logo can be published without a new client
  OPTIONAL_CHILD(Label, gameTitle);  // optional, because the logo may contain it
  CHILD(Label, lblBundleVersion);
  OPTIONAL_CHILD(SceneObject, ageTipsObj);
  OPTIONAL_CHILD(SceneObject, chineseMainlandShowObj);
  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  static void SetBundleVersion();  // called whenever the version of the files becomes known

 private:
  static inline Handle<UISplashPanel> instance;
};
