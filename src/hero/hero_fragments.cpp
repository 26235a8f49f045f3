#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "ui/purse.h"

HeroDebrisData::HeroDebrisData(HeroFragmentMsgBean told)
    : heroDebrisServerData(std::move(told)),
      heroDebrisTmpl(HeroFragmentTemplateVODataCenter::GetTemplateVO(heroDebrisServerData.heroFragmentId, true)) {}
bool HeroDebrisData::CouldCompound() const { return heroDebrisTmpl && heroDebrisServerData.count >= heroDebrisTmpl->synthesis; }

namespace HeroDataCenter {
void OnHeroDebrisListReceived(const std::vector<HeroFragmentMsgBean>& stacks) {
  heroes->heroDebrisDataList.clear();
  for (auto& stack : stacks) heroes->heroDebrisDataList.push_back(Make<HeroDebrisData>(stack));
}
void OnUpdateDebrisList(const GC_Update_HeroFragment_Info_Msg& message) {
  for (auto& stack : message.updateHeroFragmentList)
    MergeUpdate(heroes->heroDebrisDataList, stack.statusType, HeroDebrisData(stack), &HeroDebrisData::Key);
  DynamicDataCenter::ReceiveData(EmDataType::FRAGMENT_IN_SLOT);
}

Ptr<HeroDebrisData> GetHeroDebrisDataByID(int fragmentId) {
  for (auto& stack : heroes->heroDebrisDataList)
    if (stack->heroDebrisServerData.heroFragmentId == fragmentId) return stack;
  return nullptr;
}
int GetHeroDebrisCountByID(int fragmentId) {
  auto stack = GetHeroDebrisDataByID(fragmentId);
  return stack ? stack->heroDebrisServerData.count : 0;
}
}  // namespace HeroDataCenter

KEEPS(HERO_DEBRIS_DATA_LIST, [](int kind, int id) -> std::optional<int64_t> {
  if (kind != ItemKinds::HeroDebris && kind != ItemKinds::HeroDebrisNotSingle) return std::nullopt;
  return HeroDataCenter::GetHeroDebrisCountByID(id);
});
