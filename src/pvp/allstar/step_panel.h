#pragma once
#include "pvp/allstar/allstar.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/panel.h"

// The tournament has a screen for the time before an edition, one for its knockout and one for afterwards. Each counts down to
// the next step, and opens another screen when that step belongs to it.
class AllStarStepPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblTitle);
  CHILD(UICountDownTimer, lblTime);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClickShop() { AllStarDataCenter::OpenShop(); }

 protected:
  virtual void Ask();  // called when the screen opens and when a step is over
  virtual bool Stays() const { return _panelID == AllStarDataCenter::CurrentPanel(); }
  virtual std::vector<const char*> SubPanels() const { return {}; }  // screens that are closed together with this one

 private:
  void OnDataReceived();
};
