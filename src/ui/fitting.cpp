#include "ui/fitting.h"

COMPONENT(AnchorChild, Component);
COMPONENT(AnchorWindow, Component, Reposition);

float AnchorChild::Width() const {
  constexpr float otherwise = 205;
  if (auto* label = Owner().GetBelow<Label>()) return label->PrintedSize().x;
  auto* sprite = Owner().GetBelow<Sprite>();
  return sprite ? static_cast<float>(sprite->width) : otherwise;
}
void AnchorWindow::OnCreate() {
  for (auto& child : Owner().Children())
    if (auto* button = child->Get<AnchorChild>()) transformList.emplace_back(button);
  if (!transformList.empty()) start_ = (isPaddingLeft ? transformList.front() : transformList.back())->Owner().position.x;
}
void AnchorWindow::Reposition() {
  constexpr float betweenDis = 1;
  float x = start_;
  auto place = [&](AnchorChild& button, float way) {
    button.Owner().position.x = x;
    if (button.Owner().ActiveSelf()) x += way * (button.Width() + betweenDis);
  };
  if (isPaddingLeft)
    for (auto& button : transformList) place(*button, 1);
  else
    for (auto button = transformList.rbegin(); button != transformList.rend(); ++button) place(**button, -1);
}

namespace {
// Makes a clipped panel as high as the screen.
class UIAutoSetPanelClipRegion : public Component {
 public:
  void OnCreate() override {
    if (auto* panel = Owner().Get<Panel>()) panel->clipHeight = Screen::designHeight;
  }
};
COMPONENT(UIAutoSetPanelClipRegion, Component);

// Its widget follows an alpha that animations change.
class WidgetAlphaMirror : public Component {
 public:
  SETTING(float, alpha, 1);
  void Step() override {
    if (auto* widget = Owner().Get<Widget>()) widget->SetAlpha(alpha);
  }
};
COMPONENT(WidgetAlphaMirror, Component);
}  // namespace
