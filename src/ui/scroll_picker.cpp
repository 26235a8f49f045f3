/*
 * Moves a row of cells so that one of them comes to the middle, as a carousel or as a drum. Both
 * work through `middle`, a fractional index: drags and glides change it by StandAt, which has the
 * subclass Place each cell by its distance from it. The carousel lets the index run on past the
 * ends and wraps it when needed, while the drum limits it to its cells.
 */
#include "ui/scroll_picker.h"

#include "engine/clock.h"

COMPONENT(UIScrollLoopItemCtrlBase, Component, OnClick);
COMPONENT(UIScrollLoopCtrl, Component, OnDragStart, OnDrag, OnDragEnd, OnLeftBtnClick, OnRightBtnClick);
COMPONENT(UIScrollPickerItemCtrlBase, Component, OnClick);
COMPONENT(UIScrollPickerCtrl, Component, OnDragStart, OnDrag, OnDragEnd);

// Replaces all cells but doesn't place them; the caller must follow with StandAt, as Start and
// Select do. A running glide is dropped because its goal belonged to the old cells.
void CenteredCells::Fill(const SceneObject* cell, int count, const std::function<void(SceneObject&, int)>& show) {
  for (auto& old : cells)
    if (old) {
      old->SetActive(false);
      Destroy(old.Get());
    }
  cells.clear();
  gliding_ = false;
  for (int i = 0; i < count; ++i) {
    auto* made = cell->Clone(&Owner());
    made->name = std::to_string(i);
    made->GetOrAdd<Touchable>();
    cells.emplace_back(made);
    Guard(Class().name, [&] { show(*made, i); });
  }
}
void CenteredCells::StandAt(float index) {
  middle = index;
  for (size_t i = 0; i < cells.size(); ++i) Place(*cells[i], static_cast<float>(i) - middle);
}
void CenteredCells::OnDrag(glm::vec2 units) {
  if (cells.empty()) return;
  StandAt(Limit(middle + CellsFor(units)));
  Dragged();
}
void CenteredCells::GlideTo(float index) {
  if (cells.empty()) return;
  from_ = middle;
  to_ = index;
  seconds_ = 0;
  gliding_ = true;
}
void CenteredCells::EndGlide() {
  if (!gliding_) return;
  gliding_ = false;
  StandAt(to_);
  Arrived();
}
void CenteredCells::Step() {
  if (!gliding_) return;
  constexpr float most = 0.05f;  // a slow frame doesn't make them jump
  seconds_ += std::min(Clock::DeltaTime(), most);
  // A duration of 0 gives 1 at once, without a division.
  float part = seconds_ < GlideSeconds() ? seconds_ / GlideSeconds() : 1;
  gliding_ = part < 1;
  // The last step takes to_ itself, so `middle` ends on exactly the whole number that Turn tests
  // for.
  StandAt(gliding_ ? from_ + (to_ - from_) * part : to_);
  if (!gliding_) Arrived();
}

// The loop. Places on it run from 0 to 1; the middle is 0.5.

void UIScrollLoopItemCtrlBase::OnClick() {
  if (auto* loop = Owner().GetInParents<UIScrollLoopCtrl>()) loop->SetTargetItemIndex(this);
}
void UIScrollLoopCtrl::Show(SceneObject& made, int index, const Value& data) {
  auto* item = made.GetOrAdd<UIScrollLoopItemCtrlBase>();
  item->OffsetIndex = index;
  item->SetDataInfo(data);
  item->SetSelectState(false);
}
void UIScrollLoopCtrl::Start(int centerIndex) {
  constexpr float atTheEnds = 0.3f, slope = 1.4f;
  // Rises to scaleFront at scaleBack and, mirrored by PingPong, falls again after it. Settings
  // changed later count only after the next Set.
  scaleCurve = {{{0, atTheEnds, slope, slope}, {scaleBack, scaleFront, slope, slope}}, Curve::Wrap::PingPong};
  int count = static_cast<int>(cells.size());
  // The old index would point into cells that are gone, and Arrived would deselect the wrong one.
  selected_ = -1;
  if (count == 0) return;
  StandAt(static_cast<float>(centerIndex >= 0 && centerIndex < count ? centerIndex : (count - 1) / 2));
  Arrived();
}
void UIScrollLoopCtrl::Place(SceneObject& cell, float fromMiddle) {
  auto count = static_cast<float>(cells.size());
  float at = fromMiddle / count + 0.5f;
  // Wraps the place: of 5 cells, the one 3 before the middle gets -0.1, so 0.9, and stands at the
  // right end.
  at -= std::floor(at);
  // The smooth step spreads cells near the middle and crowds the ends: with 5 cells of width 100,
  // neighbours stand at 142 and 236.
  cell.position = {((3 - 2 * at) * at * at - 0.5f) * count * cellWidth, 0, 0};
  float scale = scaleCurve.At(at);
  cell.scale = {scale, scale, 1};
}
void UIScrollLoopCtrl::Arrived() {
  // `middle` may be negative, and so may its remainder; adding count mends that: -1 of 5 becomes
  // 4.
  int count = static_cast<int>(cells.size()), now = (static_cast<int>(std::round(middle)) % count + count) % count;
  if (selected_ >= 0) cells[selected_]->Get<UIScrollLoopItemCtrlBase>()->SetSelectState(false);
  selected_ = now;
  cells[selected_]->Get<UIScrollLoopItemCtrlBase>()->SetSelectState(true);
}
void UIScrollLoopCtrl::Turn(int by) {
  bool stillTurns = middle != std::round(middle);
  if (cells.size() > 1 && !stillTurns) GlideTo(middle + static_cast<float>(by));
}
void UIScrollLoopCtrl::SetTargetItemIndex(UIScrollLoopItemCtrlBase* item) {
  auto count = static_cast<float>(cells.size());
  float way = static_cast<float>(item->OffsetIndex) - std::round(middle);
  // From 9 to 0 of 10 cells the way is -9, which becomes 1.
  Turn(static_cast<int>(way - std::round(way / count) * count));  // the shorter way round
}

// The picker.

void UIScrollPickerItemCtrlBase::OnItemClicked() {
  if (auto* picker = Owner().GetInParents<UIScrollPickerCtrl>()) picker->Select(mIndex, true);
}
void UIScrollPickerCtrl::Show(SceneObject& made, int index, const Value& data) {
  auto* item = made.GetOrAdd<UIScrollPickerItemCtrlBase>();
  item->mIndex = index;
  item->SetInfo(data);
}
void UIScrollPickerCtrl::Step() {
  if (testBtn && testItem) Set(std::vector<std::string>{"a0", "a1", "a2", "a3", "a4", "a5"}, testItem);
  testBtn = false;
  CenteredCells::Step();
}
// curSelectIndex changes at once, even if the cells still glide, and the callback isn't called;
// only drags do that.
void UIScrollPickerCtrl::Select(int select, bool moveTo) {
  auto index = Limit(static_cast<float>(select));
  curSelectIndex = static_cast<int>(index);
  GlideTo(index);
  if (!moveTo) EndGlide();
}
void UIScrollPickerCtrl::Place(SceneObject& cell, float fromMiddle) {
  float way = fromMiddle * (Size() + static_cast<float>(itemGap));
  cell.position = direction == EmDirection::Horizontal ? glm::vec3(way, 0, 0) : glm::vec3(0, -way, 0);
  // The scale reaches 1 half a cell from the middle. With a pickedItemScale of 1.4 and a size of
  // 100, a cell 25 away has 1.2.
  float aside = std::min(1.f, std::abs(way) / (Size() / 2));
  cell.scale = glm::vec3(pickedItemScale + (1 - pickedItemScale) * aside);
}
float UIScrollPickerCtrl::CellsFor(glm::vec2 units) const {
  return (direction == EmDirection::Horizontal ? -units.x : units.y) / (Size() + static_cast<float>(itemGap));
}
float UIScrollPickerCtrl::Limit(float index) const {
  // The inner max keeps the upper bound from being -1 for an empty list, which clamp doesn't
  // allow.
  return std::clamp(index, 0.f, std::max(0.f, static_cast<float>(cells.size()) - 1));
}
void UIScrollPickerCtrl::Dragged() {
  int now = static_cast<int>(std::round(middle));
  // A single drag step from cell 1 to 4 reports just 4.
  if (curSelectIndex != now) {
    curSelectIndex = now;
    selectChangeCallback(cells[now]->Get<UIScrollPickerItemCtrlBase>(), now);
  }
}
