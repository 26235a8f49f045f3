#include <cmath>

#include "engine/assets/element.h"
#include "engine/ui/widget.h"

// Calculates sizes and places of a template's elements: first all widths, then all heights, because a grid's height depends on
// its width. On each axis, Want collects the wanted sizes from the children up, then Give divides the available room from the
// parent down. An element has a fixed size, the size of its content, or a share of the room that is left.
namespace {
using Lay = Element::Lay;
enum Axis { Across, Down };
constexpr float leastView = 200;  // minimum height of an area that scrolls

// A carousel has a cellWidth too, but no cellHeight.
bool IsGrid(const Element::Part& part) { return part.info->FindSetting("cellHeight"); }

struct Box {
  Element* element;
  std::vector<Box> children;
  float content[2]{}, wanted[2]{}, size[2]{};
  bool grows[2]{};
  float offset[2]{};  // distance from the parent's top left corner, downwards
  static constexpr float none[4]{};
  float cut[4]{};   // for elements that fill the screen: the width of its cut-outs at the left, top, right and bottom
  float above = 0;  // height of the caption above the element
  float spare = 0;  // part of the wanted height that the element can do without, because it can scroll

  explicit Box(Element& of) : element(&of), above(of.caption.empty() ? 0 : of.caption[0].height) {
    for (auto& child : of.children)
      if (!child.isTemplate) children.emplace_back(child);
  }

  float Own(Axis axis) const { return axis == Across ? element->width : element->height; }
  bool LaysAlong(Axis axis) const { return element->lay == (axis == Across ? Lay::Row : Lay::Column); }
  float Margins(Axis axis) const { return element->margin[axis] + element->margin[axis + 2]; }
  float Gaps(size_t count) const { return count ? element->gap * static_cast<float>(count - 1) : 0; }
  bool IsSpace() const { return children.empty() && element->parts.empty(); }
  // The child's share of the room that is left in this direction; 0 if it has a size of its own.
  float ShareOf(Axis axis, const Box& child) const {
    return LaysAlong(axis) && child.element->share > 0 ? child.element->share : child.grows[axis] ? 1 : 0;
  }

  size_t Columns() const {
    if (element->columns > 0) return element->columns;
    auto fit = static_cast<size_t>((size[Across] - Margins(Across) + element->gap) / (Widest() + element->gap));
    return std::clamp<size_t>(fit, 1, std::max<size_t>(children.size(), 1));
  }
  float Widest() const {
    float widest = 1;
    for (auto& child : children) widest = std::max(widest, child.wanted[Across]);
    return widest;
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
    float sum = 0, most = 0, spares = 0, needs = 0;
    for (auto& child : children) {
      child.Want(axis);
      sum += child.wanted[axis];
      most = std::max(most, child.wanted[axis]);
      spares += child.spare;
      needs = std::max(needs, child.wanted[axis] - child.spare);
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
    bool scrolls = axis == Down && element->clips == Element::Clip::Always;
    wanted[axis] = Own(axis) > 0 ? Own(axis) : std::max(element->least[axis], scrolls ? 0 : content[axis]);
    bool wraps = axis == Across && element->lay == Lay::Grid && element->columns == 0;
    grows[axis] = Own(axis) <= 0 && (children.empty() || anyGrows || scrolls || wraps);
    if (axis == Across) return;
    if (element->clips == Element::Clip::IfNeeded)
      spare = std::max(0.f, wanted[Down] - leastView);
    else if (Own(Down) <= 0)
      spare = element->lay == Lay::Column ? spares : element->lay == Lay::Grid ? 0 : most - needs;
    wanted[Down] += above;
  }

  void Give(Axis axis, float room) {
    if (axis == Down) {
      room -= above;
      offset[Down] += above;
    }
    size[axis] = room;
    bool scrolls = axis == Down && element->clips != Element::Clip::Never;
    float inner = (scrolls ? std::max(room, content[axis]) : room) - Margins(axis);
    float start = element->margin[axis];
    if (element->lay != Lay::Free) {
      start += cut[axis];
      inner -= cut[axis] + cut[axis + 2];
    }
    if (LaysAlong(axis))
      GiveAlong(axis, start, inner);
    else if (element->lay == Lay::Grid)
      GiveCells(axis, start, inner);
    else if (element->lay != Lay::Free)
      for (auto& child : children) child.Take(axis, start, inner, true);
    else
      for (auto& child : children) child.Take(axis, start, inner, false, cut, Own(axis) > 0 && room >= Own(axis));
  }

  // Takes a place in the given room: all of it, or as much as the element wants, in the middle. `stretches`: takes all, unless
  // the element has a size of its own. `sticksOut`: keeps such a size even if the room is smaller, as for a glow behind a button.
  void Take(Axis axis, float start, float room, bool stretches, const float (&around)[4] = none, bool sticksOut = false) {
    float near = element->edges[axis], far = element->edges[axis + 2];
    bool hasNear = near != Element::unset, hasFar = far != Element::unset;
    // Only an element that reaches from edge to edge may lie behind the screen's cut-outs.
    bool covers = near <= 0 && far <= 0;
    for (int side : {+axis, axis + 2}) cut[side] = covers ? around[side] : 0;
    if (!covers) {
      near += around[axis];
      far += around[axis + 2];
    }
    float free = room - (hasNear ? near : 0) - (hasFar ? far : 0);
    bool all = grows[axis] || (hasNear && hasFar) || (stretches && Own(axis) <= 0);
    float get = all ? free : sticksOut && Own(axis) > 0 ? wanted[axis] : std::min(wanted[axis], free);
    if (axis == Across && !element->widths.empty()) get = ChooseWidth(free);
    offset[axis] = hasNear ? start + near : hasFar ? start + room - far - get : start + (room - get) / 2;
    Give(axis, get);
  }

  float ChooseWidth(float room) {
    constexpr float mostHeight = 0.62f;  // of the width
    float chosen = 0;
    for (float width : element->widths) {
      if (chosen > 0 && width > room) break;
      Give(Across, chosen = std::min(width, room));
      Want(Down);
      if (wanted[Down] <= width * mostHeight) break;
    }
    return chosen;
  }

  void GiveAlong(Axis axis, float start, float room) {
    room -= Gaps(children.size());
    float left = room, sum = 0;
    std::vector<float> shares;  // 0 for children that get the size that they want
    for (auto& child : children) {
      shares.push_back(ShareOf(axis, child));
      sum += shares.back();
      if (shares.back() <= 0) left -= child.wanted[axis];
    }
    // A child that wants more than its share gets what it wants, and the others share the rest.
    for (bool changed = true; changed;) {
      changed = false;
      for (size_t i = 0; i < children.size(); ++i) {
        float wants = children[i].wanted[axis];
        if (shares[i] <= 0 || wants <= std::max(0.f, left) * shares[i] / sum) continue;
        left -= wants;
        sum -= std::exchange(shares[i], 0.f);
        changed = true;
      }
    }
    // If there isn't enough room, elements that can scroll shrink first, then all of them.
    for (auto& child : children) {
      float gives = axis == Down ? std::clamp(-left, 0.f, child.spare) : 0;
      child.wanted[axis] -= gives;
      left += gives;
    }
    float squeeze = left < 0 && room > 0 ? room / (room - left) : 1;
    float spare = std::max(0.f, left), at = start + (axis == Across && sum <= 0 ? spare / 2 : 0);
    for (size_t i = 0; i < children.size(); ++i) {
      float get = shares[i] > 0 ? spare * shares[i] / sum : children[i].wanted[axis] * squeeze;
      children[i].offset[axis] = at;
      children[i].Give(axis, get);
      at += get + element->gap;
    }
  }

  void GiveCells(Axis axis, float start, float room) {
    auto columns = Columns();
    if (axis == Across) {
      // Cells fill the room if at least one of them can use it. Otherwise each row is centred.
      bool fill = std::any_of(children.begin(), children.end(), [&](auto& child) { return child.grows[Across]; });
      float width = fill ? (room - Gaps(columns)) / static_cast<float>(columns) : std::min(Widest(), room);
      for (size_t i = 0; i < children.size(); ++i) {
        auto row = i / columns * columns, inRow = std::min(columns, children.size() - row);
        float left = fill ? 0 : (room - width * static_cast<float>(inRow) - Gaps(inRow)) / 2;
        children[i].Take(axis, start + left + static_cast<float>(i - row) * (width + element->gap), width, true);
      }
      return;
    }
    auto rows = Rows();
    float spare = room - Gaps(rows.size());
    for (float row : rows) spare -= row;
    float more = grows[Down] ? std::max(0.f, spare) / static_cast<float>(rows.size()) : 0;
    for (size_t i = 0; i < children.size(); ++i) {
      if (i > 0 && i % columns == 0) start += rows[i / columns - 1] + more + element->gap;
      children[i].Take(axis, start, rows[i / columns] + more, true);
    }
  }

  bool Arrange(glm::vec2 room) {
    bool takesRoom = false;
    for (auto axis : {Across, Down}) {
      Want(axis);
      float most = room[axis] > 0 ? room[axis] : wanted[axis];
      bool chooses = axis == Across && !element->widths.empty();
      bool all = grows[axis] || (element->edges[axis] != Element::unset && element->edges[axis + 2] != Element::unset);
      Give(axis, chooses ? ChooseWidth(most) : all ? most : std::min(wanted[axis], most));
      takesRoom |= all;
    }
    Write();
    return takesRoom;
  }

  // The object's position within its rectangle, measured from the top left corner.
  glm::vec2 Origin() const {
    auto pivot = Pivot::Center, start = Pivot::TopLeft;
    glm::vec2 cell(0);
    for (auto& part : element->parts)
      for (auto& [setting, value] : part.settings) {
        if (setting->name == "pivot") TakeSetting(pivot, value);
        if (setting->name == "start") TakeSetting(start, value);
        if (setting->name == "cellWidth" && IsGrid(part)) cell.x = Load<float>(value);
        if (setting->name == "cellHeight") cell.y = Load<float>(value);
      }
    auto part = [](Pivot of) { return glm::vec2(static_cast<int>(of) % 3, static_cast<int>(of) / 3) / 2.f; };
    glm::vec2 whole(size[Across], size[Down]);
    if (cell == glm::vec2(0)) return part(pivot) * whole;
    cell -= element->gap;
    return cell / 2.f + part(start) * (whole - cell);  // a grid's position is the middle of its first cell
  }

  // Arranges a template that is the cell of a grid beside it.
  void WriteCell(Element& cell) {
    Box box(cell);
    auto* grid = FindGrid();
    if (!grid) {
      box.Arrange({0, 0});
      return;
    }
    box.Want(Across);
    float gap = grid->element->gap, room = grid->size[Across] + gap;
    float perLine = cell.share > 0 ? 1 : std::max(1.f, std::floor(room / (box.wanted[Across] + gap)));
    if (cell.width <= 0) cell.width = std::floor(room / perLine) - gap;
    box.Arrange({0, 0});
    Offer(*grid->element, "cellWidth", box.size[Across] + gap);
    Offer(*grid->element, "cellHeight", box.size[Down] + gap);
    Offer(*grid->element, grid->element->fits, perLine);
  }
  Box* FindGrid() {
    for (auto& part : element->parts)
      if (IsGrid(part)) return this;
    for (auto& child : children)
      if (auto* found = child.FindGrid()) return found;
    return nullptr;
  }
  // Sets a value that the template doesn't set itself.
  static void Offer(Element& to, std::string_view setting, float value) {
    for (auto& part : to.parts)
      if (std::none_of(part.settings.begin(), part.settings.end(), [&](auto& set) { return set.first->name == setting; }))
        part.Set(setting, Store(std::round(value)));
  }

  // Writes the sizes into components that don't have their own, and places the objects.
  void Write() {
    for (auto& part : element->parts)
      if (part.info->Is("Widget")) {
        part.Set("width", Store(std::round(size[Across])));
        part.Set("height", Store(std::round(size[Down])));
      }
    if (element->clips == Element::Clip::IfNeeded && content[Down] <= size[Down] + 1)
      std::erase_if(element->parts, [](auto& part) { return part.info->Is("Panel") || part.info->Is("ScrollView"); });
    else if (element->clips != Element::Clip::Never) {
      Offer(*element, "clipWidth", size[Across]);
      Offer(*element, "clipHeight", size[Down]);
    }
    for (auto& child : element->children)
      if (child.isTemplate) WriteCell(child);
    auto origin = Origin();
    for (auto& child : children) {
      auto at = glm::vec2(child.offset[Across], child.offset[Down]) + child.Origin() - origin;
      child.element->position += glm::vec3(std::round(at.x), std::round(-at.y), 0);
      child.Write();
    }
    for (auto& caption : element->caption) {
      Box box(caption);
      box.Arrange({size[Across], above});
      caption.position = {size[Across] / 2 - origin.x, origin.y + above / 2, 0};
      element->children.push_back(std::move(caption));
    }
  }
};
}  // namespace

bool Arrange(Element& root, glm::vec2 room, glm::vec4 cut) {
  Box box(root);
  std::copy_n(&cut[0], 4, box.cut);
  return box.Arrange(room);
}
