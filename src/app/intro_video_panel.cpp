#include "app/enter_game.h"
#include "app/ids.h"
#include "scene/intro_video.h"
#include "ui/panel.h"

// Shown between the login and the game: the intro film, then a black screen until the city stands.
class PlayIntroVideoPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    PlayAndEnter();
  }
  void CloseClick() override {}  // the back key would reach the login behind this panel

 private:
  Routine PlayAndEnter() {
    co_await NextFrame();  // by then this panel covers the login
    co_await NextFrame();
    isOver_ = false;
    VideoPlayer::PlayIntroVideo(Bound(this, [this] { isOver_ = true; }));
    co_await Until([this] { return isOver_; });
    Main::EnterGame();
    for (int frames = 0; frames < 3; ++frames) co_await NextFrame();
    ClosePanel();
  }
  bool isOver_ = false;
};
COMPONENT(PlayIntroVideoPanel, UIPanelCtrlBase);
PANEL(PlayIntroVideoPanel, UIPanelDefine::PlayIntroVideoPanel);
