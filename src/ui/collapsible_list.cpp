/*
 * Lays out sections below each other and animates one of them at a time as it folds or unfolds. A
 * tap on a title flips isCollapsed and hands the section to Collapsible, which only notes what to
 * animate. Step then changes the content's height, places all used sections anew and, at the end,
 * calls callBack. Sections need Set first, since it gives them their list and index.
 */
#include "ui/collapsible_list.h"

#include "engine/clock.h"
#include "ui/list_items.h"

COMPONENT(UICollapsibleListItemCtrlBase, Component, OnTitleBarClicked, ClickTitleBar);
COMPONENT(UICollapsibleListCtrl, Component);

// A section.

void UICollapsibleListItemCtrlBase::OnCreate() {
  if (titleBar) titleBar->GetOrAdd<Button>()->clicked = Bound(this, &UICollapsibleListItemCtrlBase::OnTitleBarClicked);
}
void UICollapsibleListItemCtrlBase::OnTitleBarClicked() {
  if (!listCtrl || listCtrl->collapsingItemIndex >= 0) return;
  // In this mode nothing folds here; the handler decides.
  if (listCtrl->needHidePreItem_) return OnClick();
  ClickTitleBar();
  // Set after ClickTitleBar, because Collapsible overwrites callBack. The handler thus hears of
  // the tap when the animation is over.
  listCtrl->callBack = Bound(this, &UICollapsibleListItemCtrlBase::OnClick);
}
void UICollapsibleListItemCtrlBase::ClickTitleBar() {
  isCollapsed = !isCollapsed;
  listCtrl->Collapsible(myIndex, isCollapsed, {});
}
void UICollapsibleListItemCtrlBase::HideClick(Callback<> endFunc) {
  isCollapsed = true;
  listCtrl->Collapsible(myIndex, true, std::move(endFunc));
}
void UICollapsibleListItemCtrlBase::OnClick() { clicked(Store(this)); }

void UICollapsibleListItemCtrlBase::Measure() {
  auto heightOf = [](const SceneObject* object) {
    auto bounds = object ? BoundsOf(*object) : std::nullopt;
    return bounds ? bounds->Height() : 0;
  };
  // A height other than 0, from the template or an earlier call, is kept.
  if (titleBarHeight == 0) titleBarHeight = heightOf(titleBar);
  if (contentHeight == 0) contentHeight = heightOf(content);
}
void UICollapsibleListItemCtrlBase::Unfold(float part) {
  curContentHeight = part * contentHeight;
  if (titleBar) titleBar->position.y = 0;
  if (!content) return;
  // With a title of 40, content of 100, a gap of 5 and part 0.5, the content is 50 high and its
  // centre lies at -50. Its top is at -25, 5 below the title's bottom at -20.
  content->position.y = -(titleBarHeight + curContentHeight) / 2 - titleContentGap;  // the content stays right below the title
  content->SetActive(part > 0);
  content->scale = {1, part, 1};
}
float UICollapsibleListItemCtrlBase::Height() const {
  return titleBarHeight + curContentHeight + (isCollapsed ? 0 : titleContentGap);
}

// The list.

void UICollapsibleListCtrl::OnCreate() {
  if (listItemPrefab) listItemPrefab->Owner().SetActive(false);
}
void UICollapsibleListCtrl::Set(int itemCount, const Value& userData, int collapseArg, bool needHidePreItem) {
  needHidePreItem_ = needHidePreItem;
  if (collapseArg != asBefore || collapsingItemIndex >= itemCount) collapsingItemIndex = -1;  // else the section folds on
  ProvideItems(itemList, Owner(), listItemPrefab, itemCount);
  usingItemCount = std::min(itemCount, static_cast<int>(itemList.size()));

  // Of three sections, index 1 leaves only the middle one open. allExpanded is out of range and
  // not allCollapsed, so it folds none.
  bool one = collapseArg >= 0 && collapseArg < itemCount;
  for (int i = 0; i < static_cast<int>(itemList.size()); ++i) {
    auto& item = *itemList[i];
    item.Owner().SetActive(i < usingItemCount);
    if (i >= usingItemCount) continue;
    item.listCtrl = this;
    item.myIndex = i;
    item.clicked = clicked_;
    item.Measure();
    Guard(item.Class().name, [&] { item.SetData(i, userData); });
    if (collapseArg != asBefore) item.isCollapsed = collapseArg == allCollapsed || (one && collapseArg != i);
    if (i != collapsingItemIndex) item.Unfold(item.isCollapsed ? 0 : 1);
  }
  CalculateItemPos();
}
void UICollapsibleListCtrl::CalculateItemPos() {
  float y = 0;
  for (int i = 0; i < usingItemCount; ++i) {
    // A section's origin is the middle of its title. Two folded sections with titles of 40 and an
    // itemGap of 10 lie at -20 and -70.
    itemList[i]->Owner().position = {0, y - itemList[i]->titleBarHeight / 2, 0};
    y -= itemList[i]->Height() + itemGap;
  }
}

void UICollapsibleListCtrl::Collapsible(int itemIndex, bool isCollapse, Callback<> endFunc) {
  // The interrupted section jumps to its final state, and its callback is replaced without being
  // called.
  if (collapsingItemIndex >= 0) itemList[collapsingItemIndex]->Unfold(isCollapsing ? 0 : 1);  // it ends at once
  collapsingItemIndex = itemIndex;
  collapsingTimer = 0;
  isCollapsing = isCollapse;
  callBack = std::move(endFunc);
}
void UICollapsibleListCtrl::Step() {
  if (collapsingItemIndex < 0) return;
  constexpr float most = 0.04f;  // a slow frame doesn't skip the animation
  collapsingTimer += std::min(Clock::DeltaTime(), most);
  // A collapsingTime of 0 gives part 1 at once and avoids dividing by zero.
  float part = collapsingTimer < collapsingTime ? collapsingTimer / collapsingTime : 1;
  itemList[collapsingItemIndex]->Unfold(isCollapsing ? 1 - part : part);
  CalculateItemPos();
  if (part < 1) return;
  // The index and callBack are cleared before the call, so that the callback can start folding
  // another section.
  collapsingItemIndex = -1;
  auto call = std::exchange(callBack, {});
  call();
}
