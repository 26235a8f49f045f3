/*
 * Works out how many heroes the player can keep, sells more room in steps and keeps the set of
 * hero forms ever owned. HasRoomForHeroes compares the free room with the need and, when short,
 * opens the purchase notice, whose confirmation sends the request.
 */
#include "hero/hero_bag.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/hero_messages.h"
#include "hero/hero_queries.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/purse.h"

namespace RoleDataCenter {
int GetHeroBagCount() {
  // Bought room and the VIP bonus add up; without a VIP row the bonus is 0.
  auto vip = GetVipPrivilegeTemplateVo();
  return Info().heroBagDilatationCount + (vip ? vip->heroBagNum : 0);
}
int GetHeroBagRemainNum() { return GetHeroBagCount() - HeroDataCenter::GetHeroBagCuryNum(); }
int GetHeroBagBuyNum() { return HeroBagNumTemplateVO::Reached(Info().heroBagDilatationCount); }
// Steps are bought in order, so the next is the last reached plus one. No row means that nothing
// is left to buy.
static Row<HeroBagNumTemplateVO> NextStep() { return HeroBagNumTemplateVODataCenter::GetTemplateVO(GetHeroBagBuyNum() + 1); }
void SendCG_Hero_Bag_Dilatation() {
  auto next = NextStep();
  if (next && CanPay({ItemKinds::Diamond, 0, next->price.count})) HeronewCGMessage::CG_Hero_Bag_Dilatation(true);
}
void ShowHeroBagBuy(bool isNotEnough) {
  auto next = NextStep();
  if (!next) return MUtils::ShowNoticeWithoutCancel(isNotEnough ? "hero_bag_not_enough" : "HeroBagsBuysMaxTips");
  auto text = NorvikLocalization::Get(isNotEnough ? "HeroBagsFullTips" : "HeroBagsBuyTips");
  MUtils::ShowNotice(MUtils::Format(text, next->price.count, next->addBagNum), SendCG_Hero_Bag_Dilatation, nullptr);
}
bool HasRoomForHeroes(int count) {
  if (GetHeroBagRemainNum() >= count) return true;
  ShowHeroBagBuy(true);
  return false;
}

const std::set<int32_t>& GetOwendHeroIds() { return HeroDataCenter::heroes->everOwned; }
bool CheckHeroIsOwend(int32_t heroId) { return GetOwendHeroIds().contains(heroId); }
// The set is sorted by id, so places shift: in {101, 205} hero 205 has 1, and 2 once 103 is added.
int GetGetHeroIndex(int32_t heroId) {
  auto& owned = GetOwendHeroIds();
  auto at = owned.find(heroId);
  return at == owned.end() ? -1 : static_cast<int>(std::distance(owned.begin(), at));
}
void OnAddOwndHero(int32_t heroId) { HeroDataCenter::heroes->everOwned.insert(heroId); }
}  // namespace RoleDataCenter
