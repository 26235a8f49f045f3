/*
 * Keeps the shown piece valid and steps through the list of raisable ones. Open and Leaf end in
 * Refresh, which replaces a piece that the player no longer has by the first one and hides the
 * page if there is none.
 */
#include "gear/enhance/growth_page.h"

#include "gear/equip_views.h"

void GrowthPage::Open(Piece piece) {
  piece_ = piece;
  Opened();
  Refresh();
}
void GrowthPage::Refresh() {
  auto all = Pieces();
  if (!Has(piece_)) piece_ = all.empty() ? Piece() : all[0];
  auto at = std::ranges::find(all, piece_);
  btnPre->SetActive(at != all.begin() && at != all.end());
  // An owned piece missing from the list has no predecessor here, and its successor is all[0].
  btnNext->SetActive(at == all.end() ? !all.empty() : at + 1 != all.end());
  Owner().SetActive(Key() != 0);
  Show();
}
void GrowthPage::ShowName(const std::string& name, const std::string& wearer) {
  lblName->SetText(wearer.empty() ? name : name + " " + wearer);
}
void GrowthPage::Leaf(int by) {
  auto all = Pieces();
  auto found = std::ranges::find(all, piece_);
  auto at = (found == all.end() ? -1 : found - all.begin()) + by;  // a piece that can't be raised here stands before the others
  if (at >= 0 && at < std::ssize(all)) Open(all[static_cast<size_t>(at)]);
}
