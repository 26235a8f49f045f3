#include "engine/ui/widget.h"

#include <charconv>

COMPONENT(Widget, Component);
COMPONENT(Panel, Component, Raise);

Widget::Rect Widget::LocalRect() const {
  auto at = Fraction(pivot) * glm::vec2(width, height) - shift;
  return {-at.x, -at.y, static_cast<float>(width) - at.x, static_cast<float>(height) - at.y};
}

namespace {
Widget::Rect Moved(const Widget::Rect& rect, const glm::mat4& by) {
  glm::vec2 low(1e9f), high(-1e9f);
  for (auto corner :
       {glm::vec2(rect.left, rect.bottom), {rect.left, rect.top}, {rect.right, rect.bottom}, {rect.right, rect.top}}) {
    glm::vec2 at(by * glm::vec4(corner, 0, 1));
    low = glm::min(low, at), high = glm::max(high, at);
  }
  return {low.x, low.y, high.x, high.y};
}
}  // namespace

Widget::Rect Widget::WorldRect() const { return Moved(LocalRect(), Owner().WorldMatrix()); }

Widget::Rect Join(const Widget::Rect& a, const Widget::Rect& b) {
  return {std::min(a.left, b.left), std::min(a.bottom, b.bottom), std::max(a.right, b.right), std::max(a.top, b.top)};
}
std::optional<Widget::Rect> BoundsOf(const SceneObject& object) {
  std::optional<Widget::Rect> all;
  auto add = [&](const Widget::Rect& more) { all = all ? Join(*all, more) : more; };
  for (auto& component : object.Components())
    if (auto* widget = component->Enabled() ? dynamic_cast<Widget*>(component.get()) : nullptr)
      widget->FitContent(), add(widget->LocalRect());
  for (auto& child : object.Children())
    if (child->ActiveSelf())
      if (auto below = BoundsOf(*child)) add(*below);
  if (all) all = Moved(*all, object.LocalMatrix());
  return all;
}

namespace {
std::vector<Panel*>& AllPanels() {
  static auto* panels = new std::vector<Panel*>;  // panels may outlive static objects
  return *panels;
}
int64_t lastShown = 0;
}  // namespace

Panel::Panel() { AllPanels().push_back(this); }
Panel::~Panel() { std::erase(AllPanels(), this); }
const std::vector<Panel*>& Panel::All() { return AllPanels(); }
void Panel::Raise() { shown = ++lastShown; }

// Walks the trees below the outermost panels.
class WidgetOrder {
 public:
  const std::vector<PlacedWidget>& Take() {
    placed_.clear();
    for (auto* panel : Panel::All()) {
      if (!panel->Running()) continue;
      auto* above = panel->Owner().Parent();
      if (above && above->GetInParents<Panel>()) continue;
      float halfWidth = Screen::designHeight / 2.f * static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
      Widget::Rect screen{-halfWidth, -Screen::designHeight / 2.f, halfWidth, Screen::designHeight / 2.f};
      Visit(panel->Owner(), above ? above->WorldMatrix() : glm::mat4(1), screen,
            {nullptr, glm::mat4(1), 1, 1, screen, INT_MIN, 0});
    }
    auto below = [](const PlacedWidget& a, const PlacedWidget& b) {
      return std::tie(a.layerDepth, a.layerShown, a.widget->depth) < std::tie(b.layerDepth, b.layerShown, b.widget->depth);
    };
    std::stable_sort(placed_.begin(), placed_.end(), below);
    return placed_;
  }

 private:
  // `frame` is the nearest widget's rectangle in the units of the object's parent; `layer` what holds for all below.
  void Visit(SceneObject& object, const glm::mat4& above, Widget::Rect frame, PlacedWidget layer) {
    if (!object.Active()) return;
    for (auto& component : object.Components())
      if (auto* widget = component->Running() ? dynamic_cast<Widget*>(component.get()) : nullptr) {
        widget->FitContent();
        if (!widget->anchor.empty()) Anchor(*widget, frame);
      }
    layer.toUi = above * object.LocalMatrix();
    // What is hidden by moving it far to the side.
    if (std::abs(layer.toUi[3].x) > 10000) return;
    for (auto& component : object.Components()) {
      if (!component->Running()) continue;
      if (auto* panel = dynamic_cast<Panel*>(component.get())) Enter(*panel, layer);
    }
    frame = {frame.left - object.position.x, frame.bottom - object.position.y, frame.right - object.position.x,
             frame.top - object.position.y};
    if (object.scale.x != 0 && object.scale.y != 0)
      frame.left /= object.scale.x, frame.right /= object.scale.x, frame.bottom /= object.scale.y, frame.top /= object.scale.y;
    for (auto& component : object.Components())
      if (auto* widget = component->Running() ? dynamic_cast<Widget*>(component.get()) : nullptr) {
        layer.alpha *= widget->color.a;
        layer.widget = widget;
        float scale = std::max(glm::length(glm::vec2(layer.toUi[0])), glm::length(glm::vec2(layer.toUi[1])));
        bool still = widget->lastScale_ == 0 || widget->lastScale_ == scale;
        widget->lastScale_ = scale;
        layer.detail = still ? scale : std::max(scale, 1.f);
        frame = widget->LocalRect();
        frame = {frame.left - widget->shift.x, frame.bottom - widget->shift.y, frame.right - widget->shift.x,
                 frame.top - widget->shift.y};
        if (layer.alpha > 0 && scale > 0) placed_.push_back(layer);
      }
    for (auto& child : object.Children()) Visit(*child, layer.toUi, frame, layer);
  }

  static void Enter(const Panel& panel, PlacedWidget& layer) {
    layer.layerDepth = std::max(layer.layerDepth, panel.depth);
    layer.layerShown = std::max(layer.layerShown, panel.shown);
    layer.alpha *= panel.alpha;
    if (panel.clipWidth <= 0 || panel.clipHeight <= 0) return;
    glm::vec2 half(panel.clipWidth / 2.f, panel.clipHeight / 2.f);
    glm::vec2 a(layer.toUi * glm::vec4(panel.clipCenter - half, 0, 1)), b(layer.toUi * glm::vec4(panel.clipCenter + half, 0, 1));
    auto low = glm::min(a, b), high = glm::max(a, b);
    layer.clip = {std::max(layer.clip.left, low.x), std::max(layer.clip.bottom, low.y), std::min(layer.clip.right, high.x),
                  std::min(layer.clip.top, high.y)};
  }

  static void Anchor(Widget& widget, const Widget::Rect& frame) {
    std::optional<float> left, right, top, bottom;
    for (std::string_view rest = widget.anchor; !rest.empty();) {
      auto part = rest.substr(0, rest.find(','));
      rest.remove_prefix(std::min(rest.size(), part.size() + 1));
      part.remove_prefix(std::min(part.size(), part.find_first_not_of(' ')));
      auto space = part.find(' ');
      auto side = part.substr(0, space);
      float distance = 0;
      if (space != part.npos) std::from_chars(part.data() + space + 1, part.data() + part.size(), distance);
      if (side == "left")
        left = frame.left + distance;
      else if (side == "right")
        right = frame.right - distance;
      else if (side == "top")
        top = frame.top - distance;
      else if (side == "bottom")
        bottom = frame.bottom + distance;
    }
    auto& object = widget.Owner();
    if (left && right) widget.width = static_cast<int>((*right - *left) / object.scale.x);
    if (top && bottom) widget.height = static_cast<int>((*top - *bottom) / object.scale.y);
    auto local = widget.LocalRect();
    if (left)
      object.position.x = *left - local.left * object.scale.x;
    else if (right)
      object.position.x = *right - local.right * object.scale.x;
    if (bottom)
      object.position.y = *bottom - local.bottom * object.scale.y;
    else if (top)
      object.position.y = *top - local.top * object.scale.y;
  }

  std::vector<PlacedWidget> placed_;
};

const std::vector<PlacedWidget>& WidgetsInOrder() {
  static WidgetOrder order;
  return order.Take();
}
