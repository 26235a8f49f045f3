/*
 * Works out which widgets are seen and in what order they are drawn. WidgetsInOrder walks the
 * trees below the outermost running panels, fits and anchors running widgets on the way down, and
 * hands the inherited transform, alpha, clip and layer to the objects below. The collected widgets
 * are then sorted by layer and depth. Panels enter themselves in a shared list when constructed,
 * and Raise stamps them from one shared counter.
 */
#include "engine/ui/widget.h"

#include <charconv>
#include <utility>

#include "engine/ui/pictures.h"

COMPONENT(Widget, Component);
COMPONENT(Panel, Component, Raise);

Widget::Rect Widget::LocalRect() const {
  // Fraction counts from the bottom left, so a widget of 100 by 40 with pivot TopLeft gets (0, 1)
  // and the rectangle 0, -40, 100, 0 before the shift.
  glm::vec2 size(width, height);
  return Rect{0, 0, size.x, size.y}.Moved(shift - Fraction(pivot) * size);
}

namespace {
Widget::Rect Moved(const Widget::Rect& rect, const glm::mat4& by) {
  glm::vec2 low(1e9f), high(-1e9f);
  for (auto corner :
       {glm::vec2(rect.left, rect.bottom), {rect.left, rect.top}, {rect.right, rect.bottom}, {rect.right, rect.top}}) {
    glm::vec2 at(by * glm::vec4(corner, 0, 1));
    low = glm::min(low, at);
    high = glm::max(high, at);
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
    if (auto* widget = component->Enabled() ? dynamic_cast<Widget*>(component.get()) : nullptr) {
      widget->FitContent();
      add(widget->LocalRect());
    }
  for (auto& child : object.Children())
    if (child->ActiveSelf())
      if (auto below = BoundsOf(*child)) add(*below);
  // Each call returns its parent's units, so the children's bounds are already in this object's
  // units and join its own widgets before this one conversion.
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
void Panel::Raise() { shown = lastShown += 2; }  // steps of two, so that something can get the place right below the panel

// Lists the visible widgets in the order in which they are drawn. It walks the trees below the outermost panels.
class WidgetOrder {
 public:
  const std::vector<PlacedWidget>& Take() {
    placed_.clear();
    layers_ = remade_ = 0;
    if (Pictures::inTime) wereStretched_ = std::exchange(areStretched_, {});
    for (auto* panel : Panel::All()) {
      if (!panel->Running()) continue;
      auto* above = panel->Owner().Parent();
      // Visit reaches a nested panel from its outer one; starting here too would list its widgets
      // twice.
      if (above && above->GetInParents<Panel>()) continue;
      auto half = Screen::Size() / 2.f;
      auto cut = Screen::CutOut();
      Widget::Rect screen{-half.x, -half.y, half.x, half.y};
      Visit(panel->Owner(), above ? above->WorldMatrix() : glm::mat4(1), {screen, cut},
            {nullptr, glm::mat4(1), 1, 1, screen, screen, 0, INT_MIN, 0, 0});
    }
    // When depth and showing are equal, the panel's number in the walk decides, which keeps the
    // widgets of two panels from mixing. The stable sort leaves the rest in tree order.
    auto below = [](const PlacedWidget& a, const PlacedWidget& b) {
      return std::tie(a.layerDepth, a.layerShown, a.layer, a.widget->depth) <
             std::tie(b.layerDepth, b.layerShown, b.layer, b.widget->depth);
    };
    std::stable_sort(placed_.begin(), placed_.end(), below);
    return placed_;
  }

 private:
  // The rectangle to which widgets are anchored: that of the nearest widget above, in the units of the object's parent.
  struct Frame {
    Widget::Rect at;
    glm::vec4 cut{0};  // if it is the whole screen: the width of the cut-outs at its edges
  };
  // `place` holds what all objects below inherit.
  void Visit(SceneObject& object, const glm::mat4& above, Frame frame, PlacedWidget place) {
    if (!object.Active()) return;
    // Anchoring writes the object's position, so this loop must end before LocalMatrix is read
    // below.
    for (auto& component : object.Components())
      if (auto* widget = component->Running() ? dynamic_cast<Widget*>(component.get()) : nullptr) {
        widget->FitContent();
        if (widget->anchor.empty())
          frame.cut = glm::vec4(0);
        else
          Anchor(*widget, frame);
      }
    place.toUi = above * object.LocalMatrix();
    if (std::abs(place.toUi[3].x) > 10000) return;  // hidden by moving it far to the side
    // `place` is this call's own copy, so the panel's layer, alpha and clip reach its own widgets
    // and those below, but not its siblings.
    if (auto* panel = object.Get<Panel>(); panel && panel->Running()) Enter(*panel, place);
    // Turns the frame into this object's units: edges at -960 and 960 become -530 and 430 for an
    // object at x 100 with scale 2. With a scale of 0 only the move is applied.
    auto at = frame.at.Moved(-glm::vec2(object.position));
    if (auto scale = object.scale; scale.x != 0 && scale.y != 0)
      at = {at.left / scale.x, at.bottom / scale.y, at.right / scale.x, at.top / scale.y};
    frame.at = at;
    for (auto& component : object.Components())
      if (auto* widget = component->Running() ? dynamic_cast<Widget*>(component.get()) : nullptr) {
        frame.at = widget->LocalRect().Moved(-widget->shift);
        Add(*widget, place);
      }
    for (auto& child : object.Children()) Visit(*child, place.toUi, frame, place);
  }

  void Add(Widget& widget, PlacedWidget& place) {
    place.widget = &widget;
    place.alpha *= widget.color.a;
    float scale = std::max(glm::length(glm::vec2(place.toUi[0])), glm::length(glm::vec2(place.toUi[1])));
    place.detail = DetailFor(widget, scale / Screen::UnitsPerPixel());
    if (place.alpha > 0 && scale > 0) placed_.push_back(place);
  }

  // While an object grows or shrinks, or the window does, its pictures are stretched. When it rests they are made anew, a few in
  // each frame.
  float DetailFor(Widget& widget, float scale) {
    if (!Pictures::inTime) return scale;
    float last = std::exchange(widget.lastScale_, scale);
    if (last == 0) return scale;
    auto known = wereStretched_.find(&widget);
    // A widget without an entry had pictures that matched its last scale. One that grows from 1 to
    // 1.2 keeps detail 1, unless 1.2 exceeds Pictures::farthest. Once the scale stays at 1.2 the
    // detail follows, or waits for a later call if mostRemade is reached.
    float detail = known == wereStretched_.end() ? last : known->second;
    if (last != scale) {
      if (scale > detail * Pictures::farthest) detail = std::max(scale, 1 / Screen::UnitsPerPixel());
    } else if (detail != scale && remade_ < mostRemade) {
      ++remade_;
      detail = scale;
    }
    if (detail != scale) areStretched_[&widget] = detail;
    return detail;
  }

  void Enter(const Panel& panel, PlacedWidget& place) {
    place.layer = ++layers_;
    // The larger value keeps a nested panel from sinking: depth 3 inside depth 5 counts as 5. If
    // `shown` comes out equal too, its higher layer number puts it above the outer panel.
    place.layerDepth = std::max(place.layerDepth, panel.depth);
    place.layerShown = std::max(place.layerShown, panel.shown);
    place.alpha *= panel.alpha;
    if (panel.clipWidth <= 0 || panel.clipHeight <= 0) return;
    glm::vec2 half(panel.clipWidth / 2.f, panel.clipHeight / 2.f);
    glm::vec2 a(place.toUi * glm::vec4(panel.clipCenter - half, 0, 1)), b(place.toUi * glm::vec4(panel.clipCenter + half, 0, 1));
    auto low = glm::min(a, b), high = glm::max(a, b);
    place.clip = {std::max(place.clip.left, low.x), std::max(place.clip.bottom, low.y), std::min(place.clip.right, high.x),
                  std::min(place.clip.top, high.y)};
    if (panel.softness <= 0) return;
    place.softClip = {low.x, low.y, high.x, high.y};
    place.softness = static_cast<float>(panel.softness) * glm::length(glm::vec2(place.toUi[0]));
  }

  static void Anchor(Widget& widget, Frame& frame) {
    std::optional<float> left, right, top, bottom;
    for (std::string_view rest = widget.anchor; !rest.empty();) {
      auto part = rest.substr(0, rest.find(','));
      // The last part has no comma after it, hence the min. A side without a number, or with one
      // that can't be read, gets distance 0.
      rest.remove_prefix(std::min(rest.size(), part.size() + 1));
      part.remove_prefix(std::min(part.size(), part.find_first_not_of(' ')));
      auto space = part.find(' ');
      auto side = part.substr(0, space);
      float distance = 0;
      if (space != part.npos) std::from_chars(part.data() + space + 1, part.data() + part.size(), distance);
      if (side == "left")
        left = distance;
      else if (side == "right")
        right = distance;
      else if (side == "top")
        top = distance;
      else if (side == "bottom")
        bottom = distance;
    }
    // Only a widget that reaches from edge to edge may lie behind the screen's cut-out.
    auto clear = frame.cut;
    bool across = left && right && *left <= 0 && *right <= 0, down = top && bottom && *top <= 0 && *bottom <= 0;
    if (across) clear.x = clear.z = 0;
    if (down) clear.y = clear.w = 0;
    // Only a widget that reaches from edge to edge passes the cut-out on to what lies below;
    // within the others it no longer counts.
    frame.cut *= glm::vec4(across, down, across, down);
    // From here on the four hold edges in the parent's units instead of distances. In a frame from
    // -960 to 960, "left 10, right 10" gives -950 and 950, so a width of 1900, or 950 at scale 2.
    if (left) *left += frame.at.left + clear.x;
    if (right) *right = frame.at.right - clear.z - *right;
    if (top) *top = frame.at.top - clear.y - *top;
    if (bottom) *bottom += frame.at.bottom + clear.w;

    auto& object = widget.Owner();
    if (left && right) widget.width = static_cast<int>((*right - *left) / object.scale.x);
    if (top && bottom) widget.height = static_cast<int>((*top - *bottom) / object.scale.y);
    // Read after the new size is set, because the position is solved from it: position plus local
    // edge times scale must meet the wanted edge. With both sides given, left and bottom decide.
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
  int layers_ = 0;

  static constexpr int mostRemade = 20;
  int remade_ = 0;
  // Widgets with stretched pictures, and the detail of these pictures.
  std::unordered_map<const Widget*, float> areStretched_, wereStretched_;
};

// The order object lives on between calls because it remembers which pictures are stretched. The
// returned list is overwritten by the next call.
const std::vector<PlacedWidget>& WidgetsInOrder() {
  static WidgetOrder order;
  return order.Take();
}
