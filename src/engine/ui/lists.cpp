/*
 * Places the active children of an object, either in a grid of equal cells or one after another by
 * their real bounds. Setting `dirty` asks for a new layout at the next Step, while a direct call
 * of Reposition does it at once.
 */
#include "engine/ui/widgets.h"

COMPONENT(Grid, Component, Reposition);
COMPONENT(Stack, Component, Reposition);

void Grid::Step() {
  if (dirty) Reposition();
}
void Grid::Reposition() {
  dirty = false;
  std::vector<SceneObject*> cells;
  for (auto& child : Owner().Children())
    if (child->ActiveSelf()) cells.push_back(child.get());
  int line = perLine > 0 ? perLine : std::max<int>(1, static_cast<int>(cells.size()));
  // Rounded up: 7 cells with 3 per line make 3 lines.
  int lines = (static_cast<int>(cells.size()) + line - 1) / line, longest = std::min<int>(line, static_cast<int>(cells.size()));
  glm::vec2 cell(cellWidth, -cellHeight), field(vertical ? lines - 1 : longest - 1, vertical ? longest - 1 : lines - 1);
  auto part = Fraction(start);
  auto first = -cell * field * glm::vec2(part.x, 1 - part.y);
  for (int i = 0; i < static_cast<int>(cells.size()); ++i) {
    glm::vec2 at(i % line, i / line);
    cells[i]->position = glm::vec3(first + cell * (vertical ? glm::vec2(at.y, at.x) : at), cells[i]->position.z);
  }
}

void Stack::Step() {
  if (dirty) Reposition();
}
void Stack::Reposition() {
  dirty = false;
  float next = 0;
  for (auto& child : Owner().Children()) {
    auto bounds = child->ActiveSelf() ? BoundsOf(*child) : std::nullopt;
    if (!bounds) continue;
    auto& at = child->position;
    if (vertical) {
      // Shifts the child until its top edge is at `next`, wherever its origin lies within its
      // bounds.
      at.y += next - bounds->top;
      next -= bounds->Height() + gap;
    } else {
      at.x += next - bounds->left;
      next += bounds->Width() + gap;
    }
  }
}
