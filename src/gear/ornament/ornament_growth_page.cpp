#include "gear/ornament/ornament_growth_page.h"

std::vector<int64_t> OrnamentGrowthPage::Keys() const {
  std::vector<int64_t> keys;
  for (auto& ornament : OrnamentDataCenter::GetShiPingsInBagExcludeExp())
    if (IsFor(*ornament)) keys.push_back(ornament->Key());
  return keys;
}
void OrnamentGrowthPage::Show() {
  auto ornament = OrnamentDataCenter::GetShiPingByKey(Key());
  if (!ornament) return;
  auto& told = ornament->OrnamentBagInfo;
  icon->SetInfo(told.itemId, ItemKinds::ornaments);
  ShowName(OrnamentDataCenter::NameOf(*ornament->ornamentsTempVO), WearerOf(told.heroKey));
  lblLevel->SetText(Str("Lv.", told.lv));
  lblStarLev->SetText(told.refinelv);
  ShowOrnament(told, *ornament->ornamentsTempVO);
}
