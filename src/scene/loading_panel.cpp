#include "scene/loading_panel.h"

COMPONENT(UILoadingPanel, Component);

void UILoadingPanel::OnCreate() { instance = this; }
bool UILoadingPanel::IsShown() { return instance && instance->Owner().ActiveSelf(); }

void UILoadingPanel::Show(bool withPictures) {
  if (!instance) return;
  if (withPictures) NotBuiltYet("UILoadingPanel.LoadTexture");
  instance->curPercent_ = instance->targetPercent_ = 0;
  instance->Owner().SetActive(true);
}
void UILoadingPanel::Hide() {
  if (!instance) return;
  instance->curPercent_ = 0;
  instance->Owner().SetActive(false);
}
void UILoadingPanel::UpdateLoadingPercent(float from, float to) {
  if (!instance) return;
  instance->targetPercent_ = to;
  instance->curPercent_ = std::max(instance->curPercent_, from);
  instance->progressBar->value = instance->curPercent_ / 100;
}
void UILoadingPanel::SetText(const std::string& tip, const std::string& notice) {
  if (!instance) return;
  instance->labelTip->SetText(tip);
  instance->labelNotice->SetText(notice);
}
void UILoadingPanel::Step() {
  if (curPercent_ >= targetPercent_) return;
  curPercent_ = curPercent_ + 1 > 99 ? 100 : curPercent_ + 1;
  progressBar->value = curPercent_ / 100;
}
