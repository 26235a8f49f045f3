#include "app/level_manager_login.h"
#include "ui/panel.h"

// The start screen: a tap begins the game.
class UILoginServerPanel : public UIPanelCtrlBase {
 public:
  void OnStartClick() { LevelManagerLogin::YKLogin(); }
};
COMPONENT(UILoginServerPanel, UIPanelCtrlBase, OnStartClick);
PANEL(UILoginServerPanel, UIPanelDefine::UILoginServerPanel);
