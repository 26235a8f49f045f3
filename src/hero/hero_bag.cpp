#include "hero/hero_bag.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_messages.h"
#include "hero/hero_queries.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/purse.h"

namespace RoleDataCenter {
int GetHeroBagCount() {
  auto vip = GetVipPrivilegeTemplateVo();
  return Info().heroBagDilatationCount + (vip ? vip->heroBagNum : 0);
}
int GetHeroBagRemainNum() { return GetHeroBagCount() - HeroDataCenter::GetHeroBagCuryNum(); }
int GetHeroBagBuyNum() { return HeroBagNumTemplateVO::Reached(Info().heroBagDilatationCount); }
void ShowHeroBagBuy(bool isNotEnough) {
  auto next = HeroBagNumTemplateVODataCenter::GetTemplateVO(GetHeroBagBuyNum() + 1);
  if (!next) return MUtils::ShowNoticeWithoutCancel(isNotEnough ? "hero_bag_not_enough" : "HeroBagsBuysMaxTips");
  auto text = NorvikLocalization::Get(isNotEnough ? "HeroBagsFullTips" : "HeroBagsBuyTips");
  MUtils::ShowNotice(
      MUtils::Format(text, next->price.count, next->addBagNum),
      [price = next->price] {
        if (CanPay(price)) HeronewCGMessage::CG_Hero_Bag_Dilatation(true);
      },
      nullptr);
}
bool HasRoomForHeroes(int count) {
  if (GetHeroBagRemainNum() >= count) return true;
  ShowHeroBagBuy(true);
  return false;
}
}  // namespace RoleDataCenter
