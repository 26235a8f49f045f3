#pragma once
#include "core/common_define.h"
#include "hero/hero_portrait.h"
#include "ui/panel.h"

// Presents heroes that have just been gained, one after another: light gathers, the hero springs up, then its name, then what the
// player can do. A tap brings that to its end, the next one goes on. What else the player was given waits until then.
// Opened with the hero; with true it only shows somebody's hero; and with a function that is called at the close.
class UIHeroComposePanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, rays);
  CHILD(SceneObject, flash);
  CHILDREN(SceneObject, sparks, 16);
  CHILD(HeroPortraitCtrl, heroGo);
  CHILD(SceneObject, heroNameObj);
  CHILD(HeroPortraitCtrl, resultHeroInfo);  // on it
  CHILD(Label, heroDescription);
  CHILD(SceneObject, newMark);
  CHILD(SceneObject, funcGo);
  CHILD(SceneObject, shareBtn);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClick();  // anywhere
  void OnClickOk();
  void OnShare();
  void OnClickArrtBtn();

 private:
  struct Showing {
    Ptr<HeroData> hero;
    bool isWatched = false;
  };
  void Begin();
  Routine Present();
  void GatherLight();
  void ShowHeroInfo();
  void ShowEnd();
  std::deque<Showing> waiting_;  // the first is shown
  std::vector<VoidDelegate> closed_;
  Routine presenting_;
  float entrance_ = 0;  // seconds that the hero's takes
};
