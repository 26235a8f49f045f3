#pragma once
#include "pvp/allstar/allstar.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/panel.h"

// The tournament has a screen for the time before an edition, one for its knockout and one for afterwards. Each counts down to
// the next step, and gives way when that is another's.
class AllStarStepPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblTitle);
  CHILD(UICountDownTimer, lblTime);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClickShop() { AllStarDataCenter::OpenShop(); }

 protected:
  virtual void Ask();  // when it opens, and with each step
  virtual bool Stays() const { return _panelID == AllStarDataCenter::CurrentPanel(); }
  virtual std::vector<const char*> SubPanels() const { return {}; }  // that go with it

 private:
  void OnDataReceived();
};
