#pragma once
#include "guidance/guide/guide_pointer.h"
#include "ui/panel.h"

// Shows the guide's current step: after a delay people speak and a finger points. When the step ends or is covered, all that it
// shows disappears and the game goes on.
class BeginnersGuidePanel : public UIPanelCtrlBase {
 public:
  static inline Handle<BeginnersGuidePanel> instance;  // while it is open
  CHILD(GuidePointerCtrl, guidePointer);
  CHILD(SceneObject, delayMask);    // blocks touches during a step's delay
  CHILD(SceneObject, skipBtnLeft);  // skips the whole guide
  CHILD(SceneObject, skipBtnRight);

  void _OnOpen(const Args&) override;
  void _OnClose() override;
  void CloseClick() override {}
  void Step() override;
  void OnBgClicked();
  void OnClickSkipBtn() { BeginnersGuideLogic::WaitGuideMountNotappeared(); }
  void ResetSkipBtn();

  void SetGuide(BeginnersGuideLogic::GuideStep step);  // null: shows nothing
  bool IsAboutToSpeak() const { return isAboutToSpeak_; }

 private:
  Routine ShowGuide(BeginnersGuideLogic::GuideStep step);
  BeginnersGuideLogic::GuideStep step_;
  float countdown_ = 0;
  bool isAboutToSpeak_ = false;
  Held words_;  // releasing it ends the step's dialogue
  Routine showing_;
};
