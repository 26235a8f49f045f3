#include "ui/panel.h"

// Stands in for every screen whose own class isn't built yet.
class UIUnbuiltPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblNotice);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    NotBuiltYet(_panelID.c_str());
    lblNotice->SetText("This screen isn't built yet");
  }
};
COMPONENT(UIUnbuiltPanel, UIPanelCtrlBase);
