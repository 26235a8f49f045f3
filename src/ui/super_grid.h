#pragma once
#include <typeindex>

#include "engine/ui/widgets.h"

// A data item of a grid.
struct UISuperGridItemInfo {
  glm::vec3 mPosition{0};  // of the cell that shows it
  Value mDataBase;
  bool bSelectedState = false;
  int mDataIndex = 0;
};

// The base of what a grid shows for each of its items. Most cells derive from UISuperGridCell below.
class UISuperGridItemCtrl : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, selectedMark);  // seen while the item is selected

  virtual void OnClick();
  virtual void OnPress(bool pressed);
  virtual void OnLongPress();
  virtual void SetInfo(const UISuperGridItemInfo&) {}
  virtual void SetSelectedState(bool tf);

  int nDataIndex = 0;
  // In a grid of different sizes SetInfo may say how large the cell is; otherwise it is as large as its widget.
  float cellWidth = 0, cellHeight = 0;
  Callback<const Value&> pressed, clicked, longPressed;  // they get the cell
};

// A cell that shows a T:
//
//   class UIMailCell : public UISuperGridCell<Ptr<MailBean>> {
//     CHILD(Label, title);
//     void Show() override { title->SetText(data->title); }
//   };
//   COMPONENT(UIMailCell, UISuperGridItemCtrl);
template <class T>
class UISuperGridCell : public UISuperGridItemCtrl {
 public:
  using Data = T;
  T data{};
  virtual void Show() = 0;
  void SetInfo(const UISuperGridItemInfo& info) final {
    data = Load<T>(info.mDataBase);
    Show();
  }
};

// A list of any length, as rows or in several columns. It has cells only for what is seen and a line around it, and shows other
// items in them while it scrolls. In a panel:
//
//   CHILD(UISuperGrid, mails);
//   TEMPLATE(UIMailCell, mailCell);
//   ...
//   mails->SetInfoList(MailDataCenter::All(), mailCell);        // each time they change; the player stays where he is
//   mails->SetCallBackFunction(this, &UIMailPanel::OnMailClicked);  // void OnMailClicked(UIMailCell* cell)
class UISuperGrid : public Component {
 public:
  SETTING(bool, isHorizontally, false);  // scrolls to the side; a line is a column then, so a template says maxPerLine too
  SETTING(int, maxPerLine, 1);
  SETTING(float, cellWidth, 200);
  SETTING(float, cellHeight, 200);
  SETTING(float, contentOffsetWidth, 0);  // the size of what stands before the first cell in the same scroll view
  SETTING(float, contentOffsetHeight, 0);
  SETTING(float, lineShift, 0);  // how far each line is shifted against the one before
  using OnShowItem = Callback<int>;
  OnShowItem onShowItem;  // an item has got a cell: to ask for the next page, or to note it as seen

  // With varyH the cells have different sizes, and each item has one. The view goes back to the start when bResetPos says so, or
  // when the items are of another type than before.
  template <class T, class Cell>
  void SetInfoList(const std::vector<T>& infoList, const Handle<Cell>& cell, bool varyH = false, bool bResetPos = false) {
    if constexpr (requires { typename Cell::Data; })
      static_assert(std::is_same_v<T, typename Cell::Data>, "the cell shows another type");
    BeginFill(typeid(T), infoList.size());
    for (size_t i = 0; i < infoList.size(); ++i) itemInfoList[i].mDataBase = Store(T(infoList[i]));
    if constexpr (std::is_convertible_v<Cell*, SceneObject*>)
      Fill(cell, varyH, bResetPos);
    else
      Fill(cell ? &cell->Owner() : nullptr, varyH, bResetPos);
  }

  void StartAnew() { startsAnew_ = true; }  // the next list is shown from its start, as when a screen opens

  // What a tap (or, with isClickFun false, pressing and letting go) and a long press call. They hold for later cells too.
  template <class T, class Method>
  void SetCallBackFunction(T* handler, Method method, bool isClickFun = true) {
    (isClickFun ? clicked_ : pressed_) = BoundToAny(handler, method);
    (isClickFun ? pressed_ : clicked_) = {};
    SetHandlers();
  }
  template <class T, class Method>
  void SetLongPressCallBackFunction(T* handler, Method method) {
    longPressed_ = BoundToAny(handler, method);
    SetHandlers();
  }

  // Scrolls just as far as needed to see the item; with bcenter it comes to the start, behind half of the line before it.
  void SelectItem(int dataIndex, bool bcenter = false, bool reposition = true, bool beSelect = true);
  void ClearSelectState();
  int selectedIndex = -1;

  float FarthestOffset() const { return gridOffsetBottom; }  // how far the grid can be scrolled
  float GetOffsetNow() const { return gridOffset; }
  int Count() const { return static_cast<int>(itemInfoList.size()); }
  SceneObject* GetItemObjectByDataIndex(int index) const;  // null while it has no cell
  std::vector<UISuperGridItemCtrl*> Cells() const;         // in the order of their items
  void RefreshShowingItem();                               // shows the same items again, after something in them has changed
  template <class T>
  T GetBaseData(int dataIndex) const {
    return Has(dataIndex) ? Load<T>(itemInfoList[dataIndex].mDataBase) : T{};
  }
  template <class T>
  void SetBaseData(int dataIndex, T&& data) {
    if (Has(dataIndex)) itemInfoList[dataIndex].mDataBase = Store(std::forward<T>(data));
  }
  void SetItemX(int dataIndex, float offsetX);
  void ClearObjList(bool isDestroy);  // false: only hides them

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool Has(int dataIndex) const { return dataIndex >= 0 && dataIndex < Count(); }
  float CellSize() const { return isHorizontally ? cellWidth : cellHeight; }
  float Along(glm::vec2 size) const { return isHorizontally ? size.x : size.y; }
  float ClipSize() const;  // the visible length; 0: nothing is cut off
  float SizeAt(int dataIndex) const;
  float StartOf(int dataIndex) const;  // from the start of the first one

  void BeginFill(std::type_index type, size_t count);
  void Fill(const SceneObject* cell, bool varyH, bool bResetPos);
  void ResizePool(const SceneObject* cell);
  void SetData(int cellIndex, int dataIndex);
  void SetHandlers() const;
  void SetHandlers(UISuperGridItemCtrl& cell) const;
  float StackCells();  // places cells of different sizes; returns their total length
  float ScrolledBy() const;
  void ScrollTo(float offset);
  void Moving();
  // The index of the first item that needs a cell after the view has moved on, or back.
  int FirstGoingOn() const;
  int FirstGoingBack() const;
  void ShowFrom(int dataIndex);

  std::vector<Handle<UISuperGridItemCtrl>> itemObjList;  // the first shows the item firstItemInfoIndex, and so on
  std::vector<UISuperGridItemInfo> itemInfoList;
  std::type_index infoType = typeid(void);
  int firstItemInfoIndex = 0;
  float gridOffset = 0, gridOffsetBottom = 0;  // how far the grid is scrolled, and how far it can be
  bool varyHeight = false, startsAnew_ = false;
  glm::vec2 gap_{0};  // between the cells
  Handle<ScrollView> scrollview;
  Callback<const Value&> clicked_, pressed_, longPressed_;
};
