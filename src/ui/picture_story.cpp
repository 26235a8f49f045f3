/*
 * Shows one clip at a time; each step restarts a timer, and when that runs out the hint to skip
 * gives way to the hint to continue.
 */
#include "ui/picture_story.h"

#include "ui/ids.h"

COMPONENT(PictureStoryPanel, UIPanelCtrlBase, OnNext, ShowSkip);
PANEL(PictureStoryPanel, UIPanelDefine::UILostBattleHymnHelpPanel);

void PictureStoryPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // OnNext counts up before it shows, so -1 leads to clip 0.
  index_ = -1;
  OnNext();
}
void PictureStoryPanel::OnNext() {
  ++index_;
  if (index_ == pictures) return CloseClick();
  for (int i = 0; i < pictures; ++i) clips[i]->SetActive(i == index_);
  tapToContinue->SetActive(false);
  ShowSkip();
  CancelCalls();
  CallLater(&PictureStoryPanel::ClipEnded, clipTime);
}
void PictureStoryPanel::ClipEnded() {
  tapToContinue->SetActive(true);
  tapToSkip->SetActive(false);
}
