#pragma once
#include "core/common_define.h"
#include "hero/hero_portrait.h"
#include "ui/panel.h"

// Presents new heroes one after another: an effect, the hero, its name, and then the buttons. A tap skips the animation, another
// one leads to the next hero. Other rewards are shown after the last hero. Opened with the hero, true if the hero isn't a new one
// of the player's, and a function to call at the close.
class UIHeroComposePanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, rays);
  CHILD(SceneObject, flash);
  CHILDREN(SceneObject, sparks, 16);
  CHILD(HeroPortraitCtrl, heroGo);
  CHILD(SceneObject, heroNameObj);
  CHILD(HeroPortraitCtrl, resultHeroInfo);  // on heroNameObj
  CHILD(Label, heroDescription);
  CHILD(SceneObject, newMark);
  CHILD(SceneObject, funcGo);
  CHILD(SceneObject, shareBtn);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClick();  // called at a tap anywhere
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
  std::deque<Showing> waiting_;  // the first one is being shown
  std::vector<VoidDelegate> closed_;
  Routine presenting_;
  float entrance_ = 0;  // seconds that the model's entrance takes
};
