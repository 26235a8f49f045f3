#include <cmath>

#include "engine/assets/element.h"
#include "engine/ui/widget.h"

// Widths first, then heights, as a grid's height depends on its width. For each: what the elements want, from the inside out, then
// what they get, from the outside in. An element has a size (its own, or its content's) or it takes a share of what is left.
namespace {
using Lay = Element::Lay;
enum Axis { Across, Down };

struct Box {
  Element* element;
  std::vector<Box> children;
  float content[2]{}, wanted[2]{}, size[2]{};
  bool grows[2]{};
  float offset[2]{};  // from the parent's top left corner, downwards

  float Own(Axis axis) const { return axis == Across ? element->width : element->height; }
  bool LaysAlong(Axis axis) const { return element->lay == (axis == Across ? Lay::Row : Lay::Column); }
  float Margins(Axis axis) const { return element->margin[axis] + element->margin[axis + 2]; }
  float Gaps(size_t count) const { return count ? element->gap * static_cast<float>(count - 1) : 0; }
  bool IsSpace() const { return children.empty() && element->parts.empty(); }
  // The child's part of what is left along this box's direction; 0 when it has a size.
  float ShareOf(Axis axis, const Box& child) const {
    return LaysAlong(axis) && child.element->share > 0 ? child.element->share : child.grows[axis] ? 1 : 0;
  }

  explicit Box(Element& of) : element(&of) {
    for (auto& child : of.children)
      if (!child.isTemplate) children.emplace_back(child);
  }

  size_t Columns() const {
    if (element->columns > 0) return element->columns;
    float widest = 1;
    for (auto& child : children) widest = std::max(widest, child.wanted[Across]);
    auto fit = static_cast<size_t>((size[Across] - Margins(Across) + element->gap) / (widest + element->gap));
    return std::clamp<size_t>(fit, 1, std::max<size_t>(children.size(), 1));
  }
  // The heights of a grid's rows.
  std::vector<float> Rows() const {
    auto columns = Columns();
    std::vector<float> rows((children.size() + columns - 1) / columns);
    for (size_t i = 0; i < children.size(); ++i) rows[i / columns] = std::max(rows[i / columns], children[i].wanted[Down]);
    return rows;
  }

  void Want(Axis axis) {
    bool anyGrows = false;
    float sum = 0, most = 0;
    for (auto& child : children) {
      child.Want(axis);
      sum += child.wanted[axis];
      most = std::max(most, child.wanted[axis]);
      anyGrows |= ShareOf(axis, child) > 0 && (LaysAlong(axis) || !child.IsSpace());
    }
    if (LaysAlong(axis)) most = sum + Gaps(children.size());
    if (element->lay == Lay::Grid && axis == Down) {
      auto rows = Rows();
      most = Gaps(rows.size());
      for (float row : rows) most += row;
    } else if (element->lay == Lay::Grid && element->columns > 0) {
      most = most * static_cast<float>(element->columns) + Gaps(element->columns);
    }
    content[axis] = most + Margins(axis);
    bool scrolls = element->clips && axis == Down;
    wanted[axis] = Own(axis) > 0 ? Own(axis) : scrolls ? 0 : content[axis];
    grows[axis] = Own(axis) <= 0 && (children.empty() || anyGrows || scrolls);
  }

  void Give(Axis axis, float room) {
    size[axis] = room;
    float inner = (element->clips && axis == Down ? std::max(room, content[axis]) : room) - Margins(axis);
    float start = element->margin[axis];
    if (LaysAlong(axis)) GiveAlong(axis, start, inner);
    else if (element->lay == Lay::Grid) GiveCells(axis, start, inner);
    else
      for (auto& child : children) child.Take(axis, start, inner);
  }

  // In a place of this size: all of it, or as much as it wants in the middle.
  void Take(Axis axis, float start, float room) {
    float near = element->edges[axis], far = element->edges[axis + 2];
    bool hasNear = near != Element::unset, hasFar = far != Element::unset;
    float free = room - (hasNear ? near : 0) - (hasFar ? far : 0);
    float get = grows[axis] || (hasNear && hasFar) ? free : std::min(wanted[axis], free);
    offset[axis] = hasNear ? start + near : hasFar ? start + room - far - get : start + (room - get) / 2;
    Give(axis, get);
  }

  void GiveAlong(Axis axis, float start, float room) {
    room -= Gaps(children.size());
    float left = room, shares = 0;
    std::vector<bool> sharing;
    for (auto& child : children) {
      float share = ShareOf(axis, child);
      sharing.push_back(share > 0);
      share > 0 ? shares += share : left -= child.wanted[axis];
    }
    // Who wants more than its share gets that, and the others share the rest.
    for (size_t i = 0; i < children.size(); ++i) {
      float share = ShareOf(axis, children[i]), wants = children[i].wanted[axis];
      if (!sharing[i] || wants <= std::max(0.f, left) * share / shares) continue;
      sharing[i] = false, left -= wants, shares -= share;
      i = -1;
    }
    float squeeze = left < 0 && room > 0 ? room / (room - left) : 1;
    float at = start + (axis == Across && shares <= 0 ? std::max(0.f, left) / 2 : 0);
    for (size_t i = 0; i < children.size(); ++i) {
      float get = sharing[i] ? std::max(0.f, left) * ShareOf(axis, children[i]) / shares : children[i].wanted[axis] * squeeze;
      children[i].offset[axis] = at;
      children[i].Give(axis, get);
      at += get + element->gap;
    }
  }

  void GiveCells(Axis axis, float start, float room) {
    auto columns = Columns();
    if (axis == Across) {
      float width = (room - Gaps(columns)) / static_cast<float>(columns);
      for (size_t i = 0; i < children.size(); ++i)
        children[i].Take(axis, start + static_cast<float>(i % columns) * (width + element->gap), width);
      return;
    }
    auto rows = Rows();
    float spare = room - Gaps(rows.size());
    for (float row : rows) spare -= row;
    float more = grows[Down] ? std::max(0.f, spare) / static_cast<float>(rows.size()) : 0;
    for (size_t i = 0; i < children.size(); ++i) {
      if (i > 0 && i % columns == 0) start += rows[i / columns - 1] + more + element->gap;
      children[i].Take(axis, start, rows[i / columns] + more);
    }
  }

  void Arrange(glm::vec2 room) {
    for (auto axis : {Across, Down}) {
      Want(axis);
      Give(axis, grows[axis] ? std::max(room[axis], wanted[axis]) : wanted[axis]);
    }
    Write();
  }

  // Where the object's position lies in its rectangle, from the top left corner.
  glm::vec2 Origin() const {
    auto pivot = Pivot::Center;
    for (auto& part : element->parts)
      for (auto& [setting, value] : part.settings)
        if (setting->name == "pivot") TakeSetting(pivot, value);
    auto index = static_cast<int>(pivot);
    return glm::vec2(index % 3, index / 3) / 2.f * glm::vec2(size[Across], size[Down]);
  }

  // Hands the sizes to those parts that don't have their own, and places the objects.
  void Write() {
    auto offer = [&](std::string_view setting, float value) {
      if (auto* part = element->PartWith(setting))
        if (std::none_of(part->settings.begin(), part->settings.end(), [&](auto& set) { return set.first->name == setting; }))
          part->Set(setting, Store(std::round(value)));
    };
    for (auto& part : element->parts)
      if (part.info->Is("Widget"))
        part.Set("width", Store(std::round(size[Across]))), part.Set("height", Store(std::round(size[Down])));
    if (element->clips) offer("clipWidth", size[Across]), offer("clipHeight", size[Down]);
    for (auto& child : element->children) {
      if (!child.isTemplate) continue;
      Box cell(child);
      cell.Arrange({0, 0});
      // A template below a grid is its cell.
      float width = cell.size[Across] + element->gap;
      offer("cellWidth", width), offer("cellHeight", cell.size[Down] + element->gap);
      if (!element->fits.empty()) offer(element->fits, std::max(1.f, std::floor((size[Across] + element->gap) / width)));
    }
    auto origin = Origin();
    for (auto& child : children) {
      auto at = glm::vec2(child.offset[Across], child.offset[Down]) + child.Origin() - origin;
      child.element->position += glm::vec3(std::round(at.x), std::round(-at.y), 0);
      child.Write();
    }
  }
};
}  // namespace

void Arrange(Element& root, glm::vec2 room) { Box(root).Arrange(room); }
