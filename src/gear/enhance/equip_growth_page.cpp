#include "gear/enhance/equip_growth_page.h"

void EquipGrowthPage::Open(Ptr<EquipDataInfo> piece) {
  equipDataInfo = piece;
  Opened();
  Refresh();
}
void EquipGrowthPage::Refresh() {
  auto all = InListOrder(Pieces());
  auto at = std::find_if(all.begin(), all.end(), [&](auto& one) { return one->equipBagInfo.key == Key(); });
  if (at == all.end()) at = all.begin();
  equipDataInfo = all.empty() ? nullptr : *at;
  btnPre->SetActive(at != all.begin());
  btnNext->SetActive(!all.empty() && at + 1 != all.end());
  if (equipDataInfo) {
    icon->SetInfo(equipDataInfo->equipBagInfo.equipId, ItemKinds::EquipmentAndDebris);
    lblName->SetText(NameOf(*equipDataInfo->equipTemplateVO) + WearerOf(*equipDataInfo));
    lblStarLev->SetText(std::to_string(BagDataCenter::GetEquipRefineLev(Key())));
  }
  ShowPiece();
}
void EquipGrowthPage::Leaf(int by) {
  auto all = InListOrder(Pieces());
  auto at = std::find(all.begin(), all.end(), equipDataInfo) - all.begin() + by;
  if (at >= 0 && at < std::ssize(all)) Open(all[static_cast<size_t>(at)]);
}
