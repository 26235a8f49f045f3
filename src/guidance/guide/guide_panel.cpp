// Shows a step of the guide: after its delay it speaks and points.
#include "battle/level/level_manager_battle.h"
#include "engine/clock.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/guide_pointer.h"
#include "ui/ids.h"
#include "ui/panel.h"

class BeginnersGuidePanel : public UIPanelCtrlBase {
 public:
  CHILD(GuidePointerCtrl, guidePointer);
  CHILD(SceneObject, delayMask);    // while a step waits, the player does too
  CHILD(SceneObject, skipBtnLeft);  // the way out of the whole guide
  CHILD(SceneObject, skipBtnRight);

  void _OnOpen(const Args&) override { SetGuide(BeginnersGuideLogic::GetCurGuideTemplate()); }
  void _OnClose() override;
  void CloseClick() override {}
  void Step() override;
  void OnBgClicked();
  void OnClickSkipBtn() { BeginnersGuideLogic::WaitGuideMountNotappeared(); }
  void ResetSkipBtn() {
    skipBtnLeft->SetActive(false);
    skipBtnRight->SetActive(false);
  }

 private:
  void SetGuide(BeginnersGuideLogic::GuideStep step);
  void ShowGuide();
  BeginnersGuideLogic::GuideStep step_;
  float countdown_ = 0;
};
COMPONENT(BeginnersGuidePanel, UIPanelCtrlBase, OnBgClicked, OnClickSkipBtn);
PANEL(BeginnersGuidePanel, UIPanelDefine::BeginnersGuidePanel);

void BeginnersGuidePanel::SetGuide(BeginnersGuideLogic::GuideStep step) {
  if (!step || step == step_) return;  // its delay goes on
  step_ = step;
  guidePointer->SetData(nullptr);
  bool isDrag = step->presentation == EmGuidePresentation::SkillDragging;
  countdown_ = step->openEvent == EmGuideEvent::MountPointAppearAndHaveHero ? 0 : static_cast<float>(step->openArgument2) / 1000;
  delayMask->SetActive(countdown_ > 0 && !isDrag);
  if (countdown_ <= 0) ShowGuide();
}
void BeginnersGuidePanel::Step() {
  if (countdown_ <= 0) return;
  countdown_ -= step_->isPause == 1 && step_->isPauseTime == 1 ? Clock::DeltaTime() : Clock::UnscaledDeltaTime();
  if (countdown_ <= 0) ShowGuide();
}
void BeginnersGuidePanel::ShowGuide() {
  delayMask->SetActive(false);
  ResetSkipBtn();
  bool isTip = step_->presentation == EmGuidePresentation::Tip;
  auto step = step_;  // the dialogue may close the panel
  if (!isTip) guidePointer->SetData(step);
  DialogueLogic::PlayDialog(isTip ? step->tipDialogID : step->GuideText, step->isPause == 1,
                            LevelManagerBattle::ShowBattleRecord);
  if (!step->triggerToOpen.empty()) OpenPanel(step->triggerToOpen);
}
void BeginnersGuidePanel::_OnClose() {
  guidePointer->SetData(nullptr);
  ResetSkipBtn();
  if (countdown_ <= 0) step_ = nullptr;  // shown again it begins anew
}

// Beside the target: who must follow is shown where it is, who needn't is left alone.
void BeginnersGuidePanel::OnBgClicked() {
  if (!step_) return;
  if (step_->isForced == 1 || step_->groupID < 8000)
    guidePointer->PlayFocusEffect();
  else
    BeginnersGuideLogic::FinishNoneForcementGuideImmediately();
}
