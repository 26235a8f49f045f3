#include "gear/enhance/equip_growth_page.h"

std::vector<int64_t> EquipGrowthPage::Keys() const {
  std::vector<int64_t> keys;
  for (auto& piece : InListOrder(Pieces())) keys.push_back(piece->equipBagInfo.key);
  return keys;
}
void EquipGrowthPage::Show() {
  equipDataInfo = BagDataCenter::GetEquipByKey(Key());
  if (!equipDataInfo) return;
  icon->SetInfo(equipDataInfo->equipBagInfo.equipId, ItemKinds::EquipmentAndDebris);
  lblName->SetText(NameOf(*equipDataInfo->equipTemplateVO) + WearerOf(*equipDataInfo));
  lblStarLev->SetText(std::to_string(BagDataCenter::GetEquipRefineLev(Key())));
  ShowPiece();
}
