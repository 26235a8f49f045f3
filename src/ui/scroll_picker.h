#pragma once
#include "engine/curve.h"
#include "engine/ui/widgets.h"

// What the loop and the picker share: a cell for each item, one of which stands in the middle. Drags and taps bring others there.
class CenteredCells : public Component {
 public:
  virtual void OnDragStart() { gliding_ = false; }  // it stops where it is
  void OnDrag(glm::vec2 units);
  void OnDragEnd() { GlideTo(std::round(middle)); }
  void Step() override;

 protected:
  void Fill(const SceneObject* cell, int count, const std::function<void(SceneObject& made, int index)>& show);
  void StandAt(float index);  // without a glide
  void GlideTo(float index);
  void EndGlide();                                              // jumps to where the glide ends
  virtual void Place(SceneObject& cell, float fromMiddle) = 0;  // fromMiddle: in cells
  virtual float CellsFor(glm::vec2 units) const = 0;            // how many cells a drag of that length moves
  virtual float Limit(float index) const { return index; }
  virtual float GlideSeconds() const = 0;
  virtual void Dragged() {}
  virtual void Arrived() {}

  std::vector<Handle<SceneObject>> cells;
  float middle = 0;  // the index of the cell in the middle; a fraction between two cells

 private:
  bool gliding_ = false;
  float from_ = 0, to_ = 0, seconds_ = 0;
};

class UIScrollLoopItemCtrlBase : public Component {
 public:
  int OffsetIndex = 0;
  virtual void SetDataInfo(const Value&) {}
  virtual void SetSelectState(bool) {}  // whether it is in the middle
  void OnClick();
};

// A carousel: its cells go round from one end to the other, and are smaller the further they are from the middle.
class UIScrollLoopCtrl : public CenteredCells {
 public:
  SETTING(float, moveFactor, 0.001f);  // turns for each unit of a drag
  SETTING(float, cellWidth, 100);
  SETTING(float, springDuration, 0.2f);
  SETTING(float, scaleBack, 0.5f);  // where on the loop a cell is largest; the middle is at a half
  SETTING(float, scaleFront, 1);    // and how large it is there

  // A centerIndex outside of the list means its middle.
  template <class T, class Cell>
  void Set(const std::vector<T>& infoList, const Handle<Cell>& cell, int centerIndex = -1) {
    Fill(&cell->Owner(), static_cast<int>(infoList.size()), [&](auto& made, int i) { Show(made, i, Store(T(infoList[i]))); });
    Start(centerIndex);
  }
  void OnDragStart() override { EndGlide(); }
  void OnLeftBtnClick() { Turn(-1); }
  void OnRightBtnClick() { Turn(1); }
  void SetTargetItemIndex(UIScrollLoopItemCtrlBase* item);
  int CenterIndex() const { return selected_; }

 protected:
  void Place(SceneObject& cell, float fromMiddle) override;
  float CellsFor(glm::vec2 units) const override { return -units.x * moveFactor * static_cast<float>(cells.size()); }
  float GlideSeconds() const override { return springDuration; }
  void Arrived() override;

 private:
  void Show(SceneObject& made, int index, const Value& data);
  void Start(int centerIndex);
  void Turn(int by);
  Curve scaleCurve;
  int selected_ = -1;
};

class UIScrollPickerItemCtrlBase : public Component {
 public:
  int mIndex = 0;
  virtual void SetInfo(const Value&) {}
  virtual void OnItemClicked();
  void OnClick() { OnItemClicked(); }
};

// A drum: a row of cells that is dragged until the wanted one is in the middle.
class UIScrollPickerCtrl : public CenteredCells {
 public:
  enum class EmDirection { Horizontal, Vertical };
  SETTING(EmDirection, direction, EmDirection::Horizontal);
  SETTING(float, pickedItemScale, 1);
  SETTING(int, itemWidth, 100);
  SETTING(int, itemHeight, 100);
  SETTING(int, itemGap, 0);
  SETTING(float, springDuration, 1);
  SETTING(bool, testBtn, false);                   // to try a template out: the drum shows "a0" to "a5",
  TEMPLATE(UIScrollPickerItemCtrlBase, testItem);  // in copies of this cell
  using OnScrollPickerSelectChanged = Callback<UIScrollPickerItemCtrlBase*, int>;

  // `changed` is called for each cell that a drag brings to the middle.
  template <class T, class Cell>
  void Set(const std::vector<T>& infoList, const Handle<Cell>& cell, int selectedIndex = 0,
           OnScrollPickerSelectChanged changed = {}) {
    Fill(&cell->Owner(), static_cast<int>(infoList.size()), [&](auto& made, int i) { Show(made, i, Store(T(infoList[i]))); });
    selectChangeCallback = std::move(changed);
    Select(selectedIndex, false);
  }
  void Select(int select, bool moveTo);
  void Step() override;
  int curSelectIndex = 0;

 protected:
  void Place(SceneObject& cell, float fromMiddle) override;
  float CellsFor(glm::vec2 units) const override;
  float Limit(float index) const override;
  float GlideSeconds() const override { return springDuration; }
  void Dragged() override;

 private:
  void Show(SceneObject& made, int index, const Value& data);
  float Size() const { return static_cast<float>(direction == EmDirection::Horizontal ? itemWidth : itemHeight); }
  OnScrollPickerSelectChanged selectChangeCallback;
};
