/*
 * Fills a strip with page numbers, centres it when it is short and selects the shown page.
 */
#include "world/mines/page_strip.h"

COMPONENT(MineralPageItemCtrl, UISuperGridItemCtrl);
void MineralPageItemCtrl::Show() {
  pageNumLbl->SetText(data.number);
  selectedSp->SetActive(data.isShown);
  if (myPageSp) myPageSp->SetActive(data.isMine);
  if (randomPageSp) randomPageSp->SetActive(data.isRandom);
}

void MinePageStrip::Show(UISuperGrid& grid, const Handle<MineralPageItemCtrl>& cell, const std::vector<MinePage>& pages) {
  constexpr int seen = 5;
  grid.SetInfoList(pages, cell);
  // With 3 pages and cells 100 wide, aside is (5 - 3) * 100 / 2 = 100. Only the difference from
  // the last shift is added, so repeated calls don't push the grid further.
  float aside = static_cast<float>(std::max(seen - static_cast<int>(pages.size()), 0)) * grid.cellWidth / 2;
  grid.Owner().position.x += aside - std::exchange(aside_, aside);
  auto shown = std::ranges::find(pages, true, &MinePage::isShown);
  if (shown != pages.end()) grid.SelectItem(static_cast<int>(shown - pages.begin()));
}
