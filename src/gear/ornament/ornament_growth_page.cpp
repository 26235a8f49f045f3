/*
 * Fills in what all pages for raising ornaments have in common, the list of ornaments and the
 * heading, and leaves the rest to ShowOrnament.
 */
#include "gear/ornament/ornament_growth_page.h"

std::vector<GrowthPage::Piece> OrnamentGrowthPage::Pieces() const {
  std::vector<Piece> pieces;
  for (auto& ornament : OrnamentDataCenter::GetShiPingsInBagExcludeExp())
    if (IsFor(*ornament)) pieces.push_back({ornament->Key(), 0});
  return pieces;
}
void OrnamentGrowthPage::Show() {
  auto ornament = OrnamentDataCenter::GetShiPingByKey(Key());
  // An ornament that is gone leaves the page as it was.
  if (!ornament) return;
  auto& told = ornament->OrnamentBagInfo;
  icon->SetInfo(told.itemId, ItemKinds::ornaments);
  ShowName(OrnamentDataCenter::TitleOf(*ornament->ornamentsTempVO), WearerOf(told.heroKey));
  lblLevel->SetText(Str("Lv.", told.lv));
  lblStarLev->SetText(told.refinelv);
  ShowOrnament(told, *ornament->ornamentsTempVO);
}
