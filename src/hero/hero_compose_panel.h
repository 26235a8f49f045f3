#pragma once
#include "hero/hero_portrait.h"
#include "ui/panel.h"

// Presents a hero that has just been gained; a tap goes on to the next one. Opened with the hero.
class UIHeroComposePanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Label, heroDescription);
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClick();

 private:
  std::deque<Ptr<HeroData>> waiting_;  // the first is shown
};
