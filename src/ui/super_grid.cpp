/*
 * Shows a long list with few cells: those that scroll out at one end move to the other and take
 * the next items. BeginFill() sets the number of items, then Fill() sizes the pool, places the
 * cells and works out how far the view can scroll. After that the scroll view calls Moving(),
 * which shifts the window of shown items through ShowFrom() and SetData(). Scrolling relies on the
 * cell at i in itemObjList showing item firstItemInfoIndex + i. Lists with varying sizes have a
 * cell for each item instead and move none.
 */
#include "ui/super_grid.h"

COMPONENT(UISuperGridItemCtrl, Component, OnClick, OnPress, OnLongPress);
COMPONENT(UISuperGrid, Component);

void UISuperGridItemCtrl::OnClick() { clicked(Store(this)); }
void UISuperGridItemCtrl::OnPress(bool) { pressed(Store(this)); }
void UISuperGridItemCtrl::OnLongPress() { longPressed(Store(this)); }
void UISuperGridItemCtrl::SetSelectedState(bool tf) {
  if (selectedMark) selectedMark->SetActive(tf);
}

// The size of what stands before the first cell in the same scroll view.
static float Before(const UISuperGrid& grid) { return grid.isHorizontally ? grid.contentOffsetWidth : grid.contentOffsetHeight; }

// Filling.

void UISuperGrid::BeginFill(std::type_index type, size_t count) {
  // Data of another type means another list, which begins at its start. The flag waits for Fill(),
  // unless Moving() clears it first.
  startsAnew_ |= type != infoType;
  infoType = type;
  itemInfoList.resize(count);
}

void UISuperGrid::Fill(const SceneObject* cell, bool varyH, bool bResetPos) {
  bool reset = std::exchange(startsAnew_, false) || bResetPos;
  varyHeight = varyH;
  // With varying sizes the index of a cell must also be that of its item, as SizeAt() uses one for
  // the other.
  maxPerLine = varyH ? 1 : std::max(maxPerLine, 1);
  // A selection outlives a refill only if its index is still in the list.
  bool isMarked = !reset && Has(selectedIndex) && itemInfoList[selectedIndex].bSelectedState;
  for (int i = 0; i < Count(); ++i) {
    itemInfoList[i].mDataIndex = i;
    itemInfoList[i].bSelectedState = isMarked && i == selectedIndex;
  }

  gridOffsetBottom = 0;  // so that Moving() ignores the scrolling below
  OnEnabled();
  // Comes after OnEnabled(), because the pool is sized by the clip of the view found there.
  ResizePool(cell);
  int cells = static_cast<int>(itemObjList.size());
  firstItemInfoIndex = std::clamp(firstItemInfoIndex, 0, Count() - cells);
  // Rounded up to whole lines: 10 items at 3 per line take 4.
  float length = static_cast<float>((Count() + maxPerLine - 1) / maxPerLine) * CellSize();
  if (varyHeight) length = StackCells();
  float bottom = ClipSize() > 0 ? std::max(0.f, Before(*this) + length - ClipSize()) : 0;
  if (reset || bottom == 0) {
    if (scrollview) scrollview->ResetPosition();
    firstItemInfoIndex = 0;
    gridOffset = 0;
  } else {
    // The list may have become shorter than the player had scrolled.
    if (gridOffset > bottom) ScrollTo(bottom);
    gridOffset = std::clamp(ScrolledBy(), 0.f, bottom);  // the player may be pulling at a list that was too short to scroll
  }
  gridOffsetBottom = bottom;
  if (!varyHeight) {
    if (bottom > 0) {
      // From either of these indices, or one between them, the cells cover the view, so the window
      // moves no farther than it must.
      auto [low, high] = std::minmax({FirstGoingOn(), FirstGoingBack()});
      firstItemInfoIndex = std::clamp(std::clamp(firstItemInfoIndex, low, high), 0, Count() - cells);
    }
    for (int i = 0; i < cells; ++i) SetData(i, firstItemInfoIndex + i);
  }
  // The last item that has a cell, or -1 if the list is empty.
  onShowItem(firstItemInfoIndex + cells - 1);
}

void UISuperGrid::ResizePool(const SceneObject* cell) {
  std::erase_if(itemObjList, [](auto& made) { return !made; });
  size_t wanted = itemInfoList.size();
  // Enough lines to fill the view and two to spare: a clip of 500 and cells of 100 give 599 / 100
  // + 2, cut to 7 lines. Without a clip, or with varying sizes, each item gets a cell.
  if (float clip = ClipSize(); clip > 0 && !varyHeight && CellSize() > 0)
    wanted = std::min(wanted, static_cast<size_t>(maxPerLine) * static_cast<size_t>((clip + CellSize() - 1) / CellSize() + 2));
  while (itemObjList.size() > wanted) {
    itemObjList.back()->Owner().SetActive(false);  // so that the view no longer counts it as the end
    Destroy(&itemObjList.back()->Owner());
    itemObjList.pop_back();
  }
  // Without a template the pool can only shrink.
  if (!cell) return;
  if (auto* widget = cell->Get<Widget>())
    gap_ = glm::max(glm::vec2(0), glm::vec2(cellWidth - widget->width, cellHeight - widget->height));
  while (itemObjList.size() < wanted) {
    auto* made = cell->Clone(&Owner());
    made->scale = glm::vec3(1);
    itemObjList.push_back(made->GetOrAdd<UISuperGridItemCtrl>());
    SetHandlers(*itemObjList.back());
  }
}

void UISuperGrid::SetData(int cellIndex, int dataIndex) {
  auto& cell = *itemObjList[cellIndex];
  auto& info = itemInfoList[dataIndex];
  auto line = static_cast<float>(dataIndex / maxPerLine), inLine = static_cast<float>(dataIndex % maxPerLine);
  if (isHorizontally)
    info.mPosition = {line * cellWidth, line * lineShift - inLine * cellHeight, 0};
  else
    info.mPosition = {inLine * cellWidth + line * lineShift, -line * cellHeight, 0};
  cell.Owner().name = std::to_string(dataIndex);
  cell.Owner().position = info.mPosition;
  cell.nDataIndex = dataIndex;
  // A 0 lets StackCells() see whether SetInfo() has set a size of its own.
  cell.cellWidth = varyHeight ? 0 : cellWidth;
  cell.cellHeight = varyHeight ? 0 : cellHeight;
  Guard(cell.Class().name, [&] {  // an error in one item doesn't stop the others
    cell.SetInfo(info);
    cell.SetSelectedState(info.bSelectedState);
  });
}

float UISuperGrid::StackCells() {
  float length = 0;
  for (int i = 0; i < static_cast<int>(itemObjList.size()); ++i) {
    // The data goes in first, since the size may depend on it. The position set here is replaced
    // below.
    SetData(i, i);
    auto& cell = *itemObjList[i];
    Widget::Rect rect{-cellWidth / 2, -cellHeight / 2, cellWidth / 2, cellHeight / 2};
    if (auto* widget = cell.Owner().Get<Widget>()) {
      widget->FitContent();
      rect = widget->LocalRect();
    }
    if (cell.cellWidth == 0) cell.cellWidth = rect.Width() + gap_.x;
    if (cell.cellHeight == 0) cell.cellHeight = rect.Height() + gap_.y;
    auto& at = itemInfoList[i].mPosition;
    // Places the edge of the widget and not its origin, so that the gaps stay equal. With
    // cellHeight 100 and a gap of 10, a first widget whose top is at 70 goes to 45 - 70 = -25. Its
    // top is then at 45, like that of a centred widget of 90 at position 0.
    if (isHorizontally)
      at = {(gap_.x - cellWidth) / 2 + length - rect.left, 0, 0};
    else
      at = {0, (cellHeight - gap_.y) / 2 - length - rect.top, 0};
    cell.Owner().position = at;
    length += SizeAt(i);
  }
  return length;
}

// Scrolling.

// A grid in a cell of another list has no view, because it mustn't scroll the outer list.
static ScrollView* ViewOf(SceneObject* object) {
  for (; object; object = object->Parent()) {
    if (auto* view = object->Get<ScrollView>()) return view;
    if (object->Get<UISuperGridItemCtrl>()) break;
  }
  return nullptr;
}
void UISuperGrid::OnEnabled() {
  scrollview = ViewOf(&Owner());
  if (!scrollview) return;
  auto follow = Bound(this, &UISuperGrid::Moving);
  // Fill() comes through here too, so the handler may already be in the list.
  if (std::ranges::count(scrollview->moved, follow) == 0) scrollview->moved.push_back(follow);
  if (isHorizontally) {
    scrollview->horizontal = true;
    scrollview->vertical = false;
  }
}
void UISuperGrid::OnDisabled() {
  if (scrollview) std::erase(scrollview->moved, Bound(this, &UISuperGrid::Moving));
}
// A result of 0 stands for no clip; then nothing scrolls.
float UISuperGrid::ClipSize() const {
  auto* panel = scrollview ? scrollview->Owner().Get<Panel>() : nullptr;
  return panel ? Along({panel->clipWidth, panel->clipHeight}) : 0;
}
// Grows towards the end of the list both ways, though the view's x offset falls meanwhile.
float UISuperGrid::ScrolledBy() const { return scrollview ? Along(scrollview->offset * glm::vec2(-1, 1)) : 0; }
void UISuperGrid::ScrollTo(float offset) {
  if (!scrollview) return;
  float by = offset - ScrolledBy();
  scrollview->StopMoving();
  scrollview->MoveBy(isHorizontally ? glm::vec2(-by, 0) : glm::vec2(0, by));
}

void UISuperGrid::Moving() {
  startsAnew_ = false;  // the player has scrolled this list, so it stays where it is
  if (gridOffsetBottom == 0) return;
  // Pulling past an end is cut off here, so it moves no cells.
  float before = std::exchange(gridOffset, std::clamp(ScrolledBy(), 0.f, gridOffsetBottom));
  if (varyHeight || itemObjList.empty()) return;
  // The window moves only the way the view does, so small movements to and fro don't keep
  // refilling cells.
  if (gridOffset > before) ShowFrom(std::max(firstItemInfoIndex, FirstGoingOn()));
  if (gridOffset < before) ShowFrom(std::min(firstItemInfoIndex, FirstGoingBack()));
}
// A line moves to the other end once the view has passed the one after it; so a whole line stays ready on the side it came from.
int UISuperGrid::FirstGoingOn() const {
  float start = gridOffset - Before(*this);
  // With cells of 100, one per line, a start of 249 gives 1 and 250 gives 2. Near the top the
  // result is negative, which the callers clamp.
  return (static_cast<int>(std::floor(start / CellSize() - 1.5f)) + 1) * maxPerLine;
}
int UISuperGrid::FirstGoingBack() const {
  float end = gridOffset + ClipSize() - Before(*this);
  // For the same offset of 250 with nothing before the grid, a clip of 500 and 7 cells: 7.5 + 0.5
  // makes 8, less 7 is 1. So a window from 1 or from 2 may stay.
  return static_cast<int>(std::ceil(end / CellSize() + 0.5f)) * maxPerLine - static_cast<int>(itemObjList.size());
}
void UISuperGrid::ShowFrom(int dataIndex) {
  int cells = static_cast<int>(itemObjList.size());
  dataIndex = std::clamp(dataIndex, 0, Count() - cells);
  // Only cells that change their item are filled. When a window of 7 goes from 2 to 3, the front
  // cell turns to the back and gets item 9. A jump farther than the pool refills all.
  int by = dataIndex - std::exchange(firstItemInfoIndex, dataIndex), others = std::min(std::abs(by), cells);
  auto show = [&](int cell) {
    SetData(cell, dataIndex + cell);
    onShowItem(dataIndex + cell);
  };
  if (by > 0) {
    std::rotate(itemObjList.begin(), itemObjList.begin() + others, itemObjList.end());
    for (int i = cells - others; i < cells; ++i) show(i);
  } else {
    std::rotate(itemObjList.begin(), itemObjList.end() - others, itemObjList.end());
    for (int i = others; i-- > 0;) show(i);
  }
}

// Selection.

float UISuperGrid::SizeAt(int dataIndex) const {
  if (!varyHeight) return CellSize();
  return Along({itemObjList[dataIndex]->cellWidth, itemObjList[dataIndex]->cellHeight});
}
float UISuperGrid::StartOf(int dataIndex) const {
  if (!varyHeight) return static_cast<float>(dataIndex / maxPerLine) * CellSize();
  float start = 0;
  for (int i = 0; i < dataIndex; ++i) start += SizeAt(i);
  return start;
}

void UISuperGrid::SelectItem(int dataIndex, bool bcenter, bool reposition, bool beSelect) {
  if (!Has(dataIndex)) return Log::Error(Str("SelectItem(", dataIndex, ") failed, out of range 0-", Count()));
  if (reposition && gridOffsetBottom > 0) {
    float start = Before(*this) + StartOf(dataIndex), size = SizeAt(dataIndex), to = gridOffset;
    if (bcenter)
      to = start - size / 2;
    else if (gridOffset > start)
      to = start;
    else if (start + size > gridOffset + ClipSize())
      to = start + size - ClipSize();
    ScrollTo(std::clamp(to, 0.f, gridOffsetBottom));
  }
  if (beSelect) {
    if (Has(selectedIndex)) itemInfoList[selectedIndex].bSelectedState = false;
    selectedIndex = dataIndex;
  }
  itemInfoList[dataIndex].bSelectedState = beSelect;
  // Items without a cell get their mark from the flag once SetData() gives them one.
  if (beSelect)
    for (auto* cell : Cells()) cell->SetSelectedState(cell->nDataIndex == selectedIndex);
}
void UISuperGrid::ClearSelectState() {
  if (Has(selectedIndex)) itemInfoList[selectedIndex].bSelectedState = false;
  selectedIndex = -1;
  for (auto* cell : Cells()) cell->SetSelectedState(false);
}

// Cells.

std::vector<UISuperGridItemCtrl*> UISuperGrid::Cells() const {
  std::vector<UISuperGridItemCtrl*> cells;
  for (auto& cell : itemObjList)
    if (cell) cells.push_back(cell);
  return cells;
}
// Null if the item has no cell at present, as when it is scrolled far out.
SceneObject* UISuperGrid::GetItemObjectByDataIndex(int index) const {
  for (auto* cell : Cells())
    if (cell->nDataIndex == index) return &cell->Owner();
  return nullptr;
}
// Only hands over the data again; positions and the length of the list aren't worked out anew.
void UISuperGrid::RefreshShowingItem() {
  for (auto* cell : Cells()) Guard(cell->Class().name, [&] { cell->SetInfo(itemInfoList[cell->nDataIndex]); });
}
void UISuperGrid::SetItemX(int dataIndex, float offsetX) {
  auto* cell = GetItemObjectByDataIndex(dataIndex);
  if (!cell) return Log::Error(Str("SetItemX(", dataIndex, ") failed, out of range 0-", Count()));
  // Lasts until SetData() places the cell again.
  cell->position = {offsetX, cell->position.y, 0};
}
void UISuperGrid::ClearObjList(bool isDestroy) {
  // Hidden cells stay in the pool, destroyed ones leave it below.
  for (auto* cell : Cells()) isDestroy ? Destroy(&cell->Owner()) : cell->Owner().SetActive(false);
  if (!isDestroy) return;
  itemObjList.clear();
  gridOffsetBottom = 0;  // nothing scrolls until the next fill
}

void UISuperGrid::SetHandlers(UISuperGridItemCtrl& cell) const {
  cell.clicked = clicked_;
  cell.pressed = pressed_;
  cell.longPressed = longPressed_;
}
void UISuperGrid::SetHandlers() const {
  for (auto* cell : Cells()) SetHandlers(*cell);
}

// The frame around a list. An arrow shows that the list goes on below, where its last visible line may seem to be the last of
// all.
class ListFrame : public Component {
 public:
  CHILD(SceneObject, goesOn);
  void Step() override {
    constexpr float border = 15;  // the last line may end with an empty border
    auto* list = Owner().GetBelow<UISuperGrid>();
    // If the farthest offset is 300, the arrow goes out at 285. Without a list, or with one that
    // scrolls to the side, it stays hidden.
    goesOn->SetActive(list && !list->isHorizontally && list->GetOffsetNow() + border < list->FarthestOffset());
  }
};
COMPONENT(ListFrame, Component);
