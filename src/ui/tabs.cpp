/*
 * Switches between tabs and the pages attached to them. A tap goes from the cell to the strip
 * around it, which either selects that tab or, for a conditional strip, leaves the decision to a
 * handler. The strip keeps one current index, or -1, and cells report taps by the number
 * CancleAllCheck gave them, so Start must run whenever cellList changes.
 */
#include "ui/tabs.h"

#include "ui/audio_mgr.h"

COMPONENT(UITabCellCtrl, Component, OnClick);
COMPONENT(UITabCtrl, Component, OnCellClicked, ReSelect, SelectTab);

void UITabCellCtrl::Select(bool bBeSelected) {
  if (imgNormal) imgNormal->SetActive(!bBeSelected);
  if (imgSelected) imgSelected->SetActive(bBeSelected);
  if (attachedPage) attachedPage->SetActive(bBeSelected);
}
void UITabCellCtrl::OnClick() {
  AudioMgr::PlaySound(AudioMgr::AUDIOID_TAB);
  if (auto* strip = Owner().GetInParents<UITabCtrl>()) strip->OnCellClicked(index);
}

void UITabCtrl::OnCreate() {
  cellList.clear();
  for (auto& child : Owner().Children())
    if (auto* cell = child->Get<UITabCellCtrl>(); cell && cell != tab) cellList.emplace_back(cell);
  Start();
}
void UITabCtrl::SetTabs(const std::vector<Tab>& tabs) {
  CancleAllCheck();  // hides the page that was seen, which may have no tab any more
  for (; cellList.size() > tabs.size(); cellList.pop_back()) {
    cellList.back()->Owner().SetActive(false);
    Destroy(&cellList.back()->Owner());
  }
  while (cellList.size() < tabs.size()) cellList.emplace_back(tab->Owner().Clone(&Owner())->Get<UITabCellCtrl>());
  for (size_t i = 0; i < tabs.size(); ++i) {
    if (cellList[i]->title) cellList[i]->title->SetText(tabs[i].title);
    cellList[i]->attachedPage = tabs[i].page;
  }
  Arrange();
  Start();
}
void UITabCtrl::Arrange() {
  if (auto* grid = Owner().Get<Grid>()) grid->Reposition();
}
// Selects the first cell directly, not through Select, so that no handler hears of it.
void UITabCtrl::Start() {
  CancleAllCheck();
  if (!InitSelected || cellList.empty()) return;
  cellList[0]->Select(true);
  curSelect = 0;
}

void UITabCtrl::SelectTab(int index) { Select(index, false); }
void UITabCtrl::Select(int index, bool again) {
  if (!Has(index)) return;
  isAgain = again;
  // The old page is hidden before the new one is shown, so a page shared by both tabs, or that of
  // a tab chosen again, ends up visible.
  if (Has(curSelect)) cellList[curSelect]->Select(false);
  cellList[index]->Select(true);
  // curSelect is new already when ShowSelected gets the old index, which is -1 after a reset.
  ShowSelected(std::exchange(curSelect, index));
  if (!_HandleFunName.empty()) Tell(_HandleFunName, curSelect);
}
void UITabCtrl::CancleAllCheck() {
  for (int i = 0; i < static_cast<int>(cellList.size()); ++i) {
    cellList[i]->Select(false);
    cellList[i]->index = i;
  }
  curSelect = -1;
}
void UITabCtrl::SetBtnVisable(int index, bool isShow) {
  if (!Has(index)) return;
  cellList[index]->Owner().SetActive(isShow);
  Arrange();
}
int UITabCtrl::GetCellStringIndex(int index) const { return Has(index) ? static_cast<int>(cellList[index]->cellIndex) : 0; }

void UITabCtrl::OnCellClicked(int index) {
  if (bConditionTab)
    Tell(_CheckFunName, index);
  else
    Select(index, index == curSelect);
}
// A given _HandleObj is the only one asked; otherwise the call climbs the parents until one
// accepts it.
void UITabCtrl::Tell(const std::string& operation, int index) {
  if (operation.empty()) return;  // the tabs only switch pages
  if (_HandleObj) return static_cast<void>(_HandleObj->Tell(operation, Store(index)));
  for (auto* above = Owner().Parent(); above && !above->Tell(operation, Store(index));) above = above->Parent();
}
