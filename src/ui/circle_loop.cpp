/*
 * Turns a ring of cells over a list of data, with one cell for each place. front_ is the data
 * index in place 1, and Show derives each cell's item from it. ScrollTo starts the routine Turn,
 * which moves the cells one place per step and reuses the cell that drops off one end at the
 * other. While it runs, isMove_ holds back further requests.
 */
#include "ui/circle_loop.h"

#include "ui/anim_center.h"

COMPONENT(UICircleScrollLoopItemBase, Component);
COMPONENT(UICircleScrollLoopCtrl, Component, MoveUp, MoveDown);

const SceneObject* UICircleScrollLoopCtrl::PlaceAt(int place) const {
  auto& all = places->Children();
  return place >= 0 && place < static_cast<int>(all.size()) ? all[place].get() : nullptr;
}
UICircleScrollLoopItemBase* UICircleScrollLoopCtrl::GetItem(int index) const {
  for (auto& cell : itemGoList)
    if (cell && cell->CurrentPositionIndex == index && cell->Owner().ActiveSelf()) return cell;
  return nullptr;
}

int UICircleScrollLoopCtrl::GetItemIndex(const UICircleScrollLoopItemBase* item) const {
  // The pointer is only compared until it is found among the ring's own cells; only then is it
  // read.
  bool isOwn = std::ranges::any_of(itemGoList, [item](auto& cell) { return cell.Get() == item; });
  return item && isOwn ? item->CurrentPositionIndex : -1;
}

void UICircleScrollLoopCtrl::Fill(const SceneObject* cell) {
  // A turn in progress ends here without its callback, and a waiting request is dropped with it.
  turning_.Stop();
  isMove_ = false;
  next_ = -1;
  UIAnimCenter::StopAnim(this);
  for (auto& old : itemGoList)
    if (old) {
      old->Owner().SetActive(false);
      Destroy(&old->Owner());
    }
  itemGoList.clear();
  front_ = 0;
  if (!cell || !places) return;
  for (int place = 0; PlaceAt(place); ++place) {
    itemGoList.emplace_back(cell->Clone(&Owner())->GetOrAdd<UICircleScrollLoopItemBase>());
    Show(*itemGoList.back(), place);
  }
}
void UICircleScrollLoopCtrl::Show(UICircleScrollLoopItemBase& cell, int place) {
  // With front_ 0, place 0 gets index -1 and its cell is hidden, while place 1 gets item 0.
  int index = front_ + place - 1;
  bool has = index >= 0 && index < static_cast<int>(itemDataList.size());
  cell.CurrentPositionIndex = place;
  cell.CurDataIndex = index;
  cell.Owner().position = PlaceAt(place)->position;
  cell.Owner().scale = PlaceAt(place)->scale;
  cell.Owner().SetActive(has);
  if (has) Guard(cell.Class().name, [&] { cell.SetInfo(itemDataList[index]); });
}

void UICircleScrollLoopCtrl::ScrollTo(int dataIndex, Callback<> callback) {
  if (dataIndex < 0 || dataIndex >= static_cast<int>(itemDataList.size())) return;
  // Only the latest request waits; it replaces an earlier one together with its callback.
  if (isMove_) {
    next_ = dataIndex;
    nextCallback_ = std::move(callback);
    return;
  }
  if (dataIndex == front_) return callback();
  isMove_ = true;
  turning_ = Turn(dataIndex, std::move(callback));
}
Routine UICircleScrollLoopCtrl::Turn(int to, Callback<> callback) {
  constexpr float stepSeconds = 0.4f;
  while (front_ != to) {
    int by = to > front_ ? 1 : -1;
    for (auto& cell : itemGoList) {
      // The place changes before the animation, so during a step GetItem already goes by the new
      // places.
      cell->CurrentPositionIndex -= by;
      auto* place = PlaceAt(cell->CurrentPositionIndex);
      if (!place) {
        cell->Owner().SetActive(false);
        continue;
      }
      // Two animations of the same object need different keys.
      UIAnimCenter::StartAnim(this, &cell->Owner(), place->position, CurveMethod::Pos_EaseOut, stepSeconds);
      UIAnimCenter::StartAnim(cell.Get(), &cell->Owner(), place->scale, CurveMethod::Scale_Linear, stepSeconds);
    }
    co_await Seconds(stepSeconds);
    // front_ has to move before Show, which computes the index from it. With five places and
    // front_ going from 0 to 1, the cell that left place 0 returns in place 4 with item 4.
    front_ += by;
    // A cell that has left the ring at one end comes in again at the other.
    int last = static_cast<int>(itemGoList.size()) - 1;
    for (auto& cell : itemGoList)
      if (!PlaceAt(cell->CurrentPositionIndex)) Show(*cell, by > 0 ? last : 0);
  }
  isMove_ = false;
  callback();
  int next = std::exchange(next_, -1);
  if (next >= 0) ScrollTo(next, std::exchange(nextCallback_, {}));
}
