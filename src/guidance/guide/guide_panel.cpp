#include "guidance/guide/guide_panel.h"

#include "engine/clock.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "scene/game_state.h"
#include "ui/ids.h"

using BeginnersGuideLogic::GuideStep;
COMPONENT(BeginnersGuidePanel, UIPanelCtrlBase, OnBgClicked, OnClickSkipBtn);
PANEL(BeginnersGuidePanel, UIPanelDefine::BeginnersGuidePanel);

void BeginnersGuidePanel::_OnOpen(const Args&) {
  instance = this;
  SetGuide(BeginnersGuideLogic::GetShownStep());
}
void BeginnersGuidePanel::_OnClose() {
  // If the screen closes during a step's delay, the rest of the delay follows when it opens again. A step that was visible starts
  // over.
  auto waits = countdown_ > 0 ? step_ : nullptr;
  float left = countdown_;
  SetGuide(nullptr);
  guidePointer->OnClose();
  step_ = waits;
  countdown_ = left;
  instance = nullptr;
}
void BeginnersGuidePanel::ResetSkipBtn() {
  skipBtnLeft->SetActive(false);
  skipBtnRight->SetActive(false);
}
// Compares its step with the guide's in each frame, so that no ended step stays on the screen.
void BeginnersGuidePanel::Step() {
  if (!isUIActive()) return;
  auto step = BeginnersGuideLogic::GetShownStep();
  if (!step) return ClosePanel();
  if (step != step_) SetGuide(step);
}

void BeginnersGuidePanel::SetGuide(GuideStep step) {
  bool goesOn = step && step == step_ && countdown_ > 0;
  showing_.Stop();
  words_ = nullptr;
  guidePointer->SetData(nullptr);
  delayMask->SetActive(false);
  ResetSkipBtn();
  isAboutToSpeak_ = false;
  step_ = step;
  if (!step) return;
  if (!goesOn)
    countdown_ =
        step->openEvent == EmGuideEvent::MountPointAppearAndHaveHero ? 0 : static_cast<float>(step->openArgument2) / 1000;
  showing_ = ShowGuide(step);
}
Routine BeginnersGuidePanel::ShowGuide(GuideStep step) {
  bool isTip = step->presentation == EmGuidePresentation::Tip, isDrag = step->presentation == EmGuidePresentation::SkillDragging;
  int dialogue = isTip ? step->tipDialogID : step->GuideText;
  bool isBubble = DialogueLogic::IsBubble(dialogue);
  isAboutToSpeak_ = dialogue > 0 && !isBubble;
  while (countdown_ > 0) {
    bool isGameTime = step->isPause == 1 && step->isPauseTime == 1;
    // A paused player must be able to continue the game, or the delay would never end.
    delayMask->SetActive(!isDrag && !(isGameTime && Main::isPause));
    co_await NextFrame();
    countdown_ -= isGameTime ? Clock::DeltaTime() : Clock::UnscaledDeltaTime();
  }
  delayMask->SetActive(false);
  if (step->MainUIMove != 0) BeginnersGuideLogic::MoveCamera(glm::vec2(step->MainUIMove, 0));
  // A bubble stays beside the finger, which pauses the game itself. Until then the game goes on, as the target may need time to
  // appear.
  bool isBesideFinger = isBubble && !isTip && step->presentation != EmGuidePresentation::Empty;
  if (!DialogueLogic::IsPlaying(dialogue)) DialogueLogic::PlayDialog(dialogue, step->isPause == 1 && !isBesideFinger);
  if (!isTip) words_ = DialogueLogic::Hold(dialogue);
  if (auto& panel = step->triggerToOpen; !panel.empty()) OpenPanel(panel);
  if (!isBubble) co_await Until([dialogue] { return !DialogueLogic::IsPlaying(dialogue) || DialogueLogic::IsBubble(); });
  isAboutToSpeak_ = false;
  guidePointer->SetData(step);
}

// A touch beside the target. In a forced lesson, also on the way back to one, the target is highlighted again. Any other lesson
// ends.
void BeginnersGuidePanel::OnBgClicked() {
  auto* lesson = BeginnersGuideLogic::guide->curGroup;
  if (!step_ || !lesson) return;
  if (step_->isForced == 1 || lesson->isNewbieForcedGuide())
    guidePointer->PlayFocusEffect();
  else
    BeginnersGuideLogic::FinishNoneForcementGuideImmediately();
}
