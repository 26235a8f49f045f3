/*
 * Fits widgets to the screen's shape and cut-out, and rows of buttons to their contents.
 * UIFullScreenAdaption looks at the screen's ratio in each Step and works only when it has
 * changed. AnchorWindow remembers one outer edge when it is created; Reposition then measures the
 * buttons through AnchorChild and lines them up from there, so it has to be called again after a
 * text or a button's visibility changes.
 */
#include "ui/fitting.h"

#include "ui/overlay.h"

COMPONENT(UISafeAreaPanel, Component);
COMPONENT(UIFullScreenAdaption, Component);
COMPONENT(AnchorChild, Component);
COMPONENT(AnchorWindow, Component, Reposition);

bool SafeAreaCtrl::isiPhonex() { return Screen::CutOut() != glm::vec4(0); }
// The larger of both sides, so that a layout can stay symmetrical: cut-outs of 44 and 0 give 44.
int SafeAreaCtrl::safeValue() { return static_cast<int>(std::max(Screen::CutOut().x, Screen::CutOut().z)); }
int SafeAreaCtrl::safeBottomValue() { return static_cast<int>(Screen::CutOut().w); }

void UISafeAreaPanel::ShowSafeArea(bool isShow) {
  constexpr int overAll = 950;
  // Hiding bars that don't exist needs no overlay.
  if (!isShow && !instance) return;
  auto* bars = Overlay(instance, "Global/UISafeAreaPanel", overAll);
  if (!bars) return;
  bars->Owner().SetActive(isShow);
  auto cut = Screen::CutOut();
  auto cover = [](Sprite& bar, float wide, float high, const std::string& side, const char* along) {
    bar.SetSize(static_cast<int>(wide), static_cast<int>(high));
    // One of the two sizes is 0, so the larger is the bar's thickness. A left bar 44 wide is
    // anchored at left -44, which moves it out into the cut-out.
    bar.anchor = Str(side, " ", -std::max(wide, high), ", ", along);  // the anchors keep clear of the cut-out
  };
  cover(*bars->left, cut.x, 0, "left", "top 0, bottom 0");
  cover(*bars->right, cut.z, 0, "right", "top 0, bottom 0");
  cover(*bars->bottom, 0, cut.w, "bottom", "left 0, right 0");
}

void UIFullScreenAdaption::Step() {
  auto screen = Screen::Size();
  float ratio = screen.x / screen.y;
  // The ratio starts as 3:2, so on such a screen the template's own place and width stay
  // untouched.
  if (std::abs(ratio - curScreenRatio) < 1e-4f) return;
  curScreenRatio = ratio;
  auto blend = [ratio](float at4_3, float at3_2, float at16_9) {
    constexpr float shapes[] = {4.f / 3, 1.5f, 16.f / 9};
    // Shapes beyond 4:3 and 16:9 get the values of the nearest end. A ratio of 1.6 lies 0.36 of
    // the way from 3:2 to 16:9, so 100 and 200 blend to 136.
    if (ratio < shapes[1]) return glm::mix(at4_3, at3_2, std::max(0.f, (ratio - shapes[0]) / (shapes[1] - shapes[0])));
    return glm::mix(at3_2, at16_9, std::min(1.f, (ratio - shapes[1]) / (shapes[2] - shapes[1])));
  };
  if (adaptionType != AdaptionType::size)
    Owner().position.x = screen.x * blend(percentPos4_3, percentPos3_2, percentPos16_9) / 100;
  auto* widget = Owner().Get<Widget>();
  if (adaptionType != AdaptionType::pos && widget)
    widget->width =
        static_cast<int>(blend(static_cast<float>(width4_3), static_cast<float>(width3_2), static_cast<float>(width16_9)));
}

float AnchorChild::Width() const {
  constexpr float otherwise = 205;
  // The printed text counts here, not the label's own width, so a longer text moves the
  // neighbours.
  if (auto* label = Owner().GetBelow<Label>()) return label->PrintedSize().x;
  auto* sprite = Owner().GetBelow<Sprite>();
  return sprite ? static_cast<float>(sprite->width) : otherwise;
}
float AnchorChild::Left() const {
  auto* widget = Owner().GetBelow<Widget>();
  return widget ? -Fraction(widget->pivot).x * Width() : 0;
}
void AnchorWindow::OnCreate() {
  for (auto& child : Owner().Children())
    if (auto* button = child->Get<AnchorChild>()) transformList.emplace_back(button);
  if (transformList.empty()) return;
  auto& fixed = isPaddingLeft ? *transformList.front() : *transformList.back();
  // The edge is stored, not the position, because a button's width may change later while this
  // edge must stay.
  start_ = fixed.Owner().position.x + fixed.Left() + (isPaddingLeft ? 0 : fixed.Width());
}
void AnchorWindow::Reposition() {
  constexpr float betweenDis = 1;
  float x = start_;
  auto place = [&](AnchorChild& button, float way) {
    // To the left, x is the right edge: with x 300, width 80 and Left() -40 the button's place is
    // 260, it covers 220 to 300, and the next one ends at 219.
    button.Owner().position.x = x - button.Left() - (way < 0 ? button.Width() : 0);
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
    if (auto* panel = Owner().Get<Panel>()) panel->clipHeight = static_cast<int>(Screen::Size().y);
  }
};
COMPONENT(UIAutoSetPanelClipRegion, Component);

// Gives its widget the alpha that animations change here.
class WidgetAlphaMirror : public Component {
 public:
  SETTING(float, alpha, 1);
  void Step() override {
    // The widget's alpha is overwritten in each Step, so other code has to change the alpha here
    // instead.
    if (auto* widget = Owner().Get<Widget>()) widget->SetAlpha(alpha);
  }
};
COMPONENT(WidgetAlphaMirror, Component);
}  // namespace
