#pragma once
#include "engine/ui/widgets.h"

class UICollapsibleListCtrl;

// A section of the list: a title bar, and below it the content that folds away.
class UICollapsibleListItemCtrlBase : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, titleBar);  // a tap on it folds and unfolds
  OPTIONAL_CHILD(SceneObject, content);
  SETTING(float, titleBarHeight, 0);  // 0: the object's own height
  SETTING(float, contentHeight, 0);
  SETTING(float, titleContentGap, 0);

  virtual void SetData(int, const Value&) {}  // the section's index, and the list's userData
  virtual void OnClick();
  void OnTitleBarClicked();
  void ClickTitleBar();
  void HideClick(Callback<> endFunc);
  void OnCreate() override;

  Callback<const Value&> clicked;  // gets the section that was clicked
  Handle<UICollapsibleListCtrl> listCtrl;
  int myIndex = 0;
  bool isCollapsed = false;

 private:
  friend class UICollapsibleListCtrl;
  void Measure();
  void Unfold(float part);
  float Height() const;
  float curContentHeight = 0;
};

// Sections below each other that fold and unfold, from the list's own place down.
class UICollapsibleListCtrl : public Component {
 public:
  TEMPLATE(UICollapsibleListItemCtrlBase, listItemPrefab);
  SETTING(float, itemGap, 10);
  SETTING(float, collapsingTime, 0.2f);

  // Values for collapseArg. An index unfolds only that section.
  static constexpr int allCollapsed = -1, asBefore = -2, allExpanded = INT_MAX;
  // With needHidePreItem a tap on a title only tells the handler, which folds the open section and unfolds this one.
  void Set(int itemCount, const Value& userData, int collapseArg = allExpanded, bool needHidePreItem = false);
  template <class T, class Method>
  void SetCallBackFunction(T* handler, Method method) {
    clicked_ = BoundToAny(handler, method);
    for (auto& item : itemList) item->clicked = clicked_;
  }
  void OnCreate() override;  // hides the template
  void Collapsible(int itemIndex, bool isCollapse, Callback<> endFunc);
  void Step() override;

  std::vector<Handle<UICollapsibleListItemCtrlBase>> itemList;  // surplus ones are hidden
  int usingItemCount = 0;

 private:
  friend class UICollapsibleListItemCtrlBase;
  void CalculateItemPos();
  bool needHidePreItem_ = false, isCollapsing = false;
  int collapsingItemIndex = -1;  // -1: none
  float collapsingTimer = 0;
  Callback<> callBack;
  Callback<const Value&> clicked_;
};
