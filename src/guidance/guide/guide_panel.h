#pragma once
#include "guidance/guide/guide_pointer.h"
#include "ui/panel.h"

// Shows the guide's present step, for as long as it can be seen: it waits, speaks, and points. Whatever puts the step away puts
// away all that it shows and holds.
class BeginnersGuidePanel : public UIPanelCtrlBase {
 public:
  static inline Handle<BeginnersGuidePanel> instance;  // while it is open
  CHILD(GuidePointerCtrl, guidePointer);
  CHILD(SceneObject, delayMask);    // while a step waits, the player does too
  CHILD(SceneObject, skipBtnLeft);  // the way out of the whole guide
  CHILD(SceneObject, skipBtnRight);

  void _OnOpen(const Args&) override;
  void _OnClose() override;
  void CloseClick() override {}
  void Step() override;
  void OnBgClicked();
  void OnClickSkipBtn() { BeginnersGuideLogic::WaitGuideMountNotappeared(); }
  void ResetSkipBtn();

  void SetGuide(BeginnersGuideLogic::GuideStep step);  // none: it shows nothing
  bool IsAboutToSpeak() const { return isAboutToSpeak_; }

 private:
  Routine ShowGuide(BeginnersGuideLogic::GuideStep step);
  BeginnersGuideLogic::GuideStep step_;
  float countdown_ = 0;
  bool isAboutToSpeak_ = false;
  Held words_;  // a bubble, or what somebody says before the finger comes
  Routine showing_;
};
