/*
 * Checks how shop rows are read, what a purchase costs and how often it is allowed, and which VIP
 * level improves a privilege, with small tables and rows made in the tests.
 */
#include <gtest/gtest.h>

#include "staticdata/commerce/shops.h"
#include "staticdata/commerce/vip.h"

namespace {
TEST(Shop, ARowHoldsTheItemThePriceAndTheLimits) {
  Table::LoadCsv("PvPshopTemplateVO", "ID,itemType,itemID,theNumber,sellType,sellID,price,v2\n7,8,50001,2,1,1,500,4\n");
  auto item = PvPshopTemplateVODataCenter::GetTemplateVO(7);
  EXPECT_EQ(item->item.id, 50001);
  EXPECT_EQ(item->price.kind, EItemType::Silver);
  EXPECT_EQ(item->price.count, 500);
  EXPECT_EQ(item->LimitAt(2), 4);
}

TEST(Shop, PricesRiseByStepsAndLimitsWithVip) {
  PvPshopTemplateVO item;
  item.originalPrice = 10;
  EXPECT_EQ(item.Cost(3, 5), 30);
  item.isIncreasing = 1;
  item.increasingParameter = 2;
  item.increasingPrice = 5;
  // The arguments are the number to buy and the number bought before. The price rises by 5 after
  // every 2 pieces, so the fourth and fifth cost 15 and 20.
  EXPECT_EQ(item.Cost(2, 3), 15 + 20);
  EXPECT_EQ(item.Cost(5, 0), 10 + 10 + 15 + 15 + 20);

  item.purchaseQuantity = 1;
  item.vipQuantity[0] = 2;
  item.vipQuantity[14] = 9;
  EXPECT_EQ(item.LimitAt(0), 1);
  // VIP level n is found at index n - 1, while level 0 uses purchaseQuantity. Level 16 lies past
  // the array and gives 0, unless the shop is unlimited, which is told by -1.
  EXPECT_EQ(item.LimitAt(1), 2);
  EXPECT_EQ(item.LimitAt(15), 9);
  EXPECT_EQ(item.LimitAt(16), 0);
  item.shopModel = ShopModel::Unlimited;
  EXPECT_EQ(item.LimitAt(16), -1);
}

TEST(Vip, NamesTheLevelThatRaisesAPrivilege) {
  Table::LoadCsv("VipPrivilegeTemplateVO",
                 "ID,vipLv,replicaReset,loots5\n"
                 "1,0,2,0\n"
                 "2,1,2,0\n"
                 "3,2,3,1\n");
  Table::LoadCsv("ArmyBossBuyTemplateVO", "ID,buyNum,price,vip\n1,1,20,0\n2,2,20,0\n3,4,20,2\n");
  auto none = VipPrivilegeTemplateVODataCenter::GetTemplateVO(1), top = VipPrivilegeTemplateVODataCenter::GetTemplateVO(3);
  // Level 1 has the same 2 resets as level 0, so it is passed over and level 2 with its 3 is
  // named. From the top level nothing is higher, hence the null.
  EXPECT_EQ(none->Raised(EmVipPriVilege::NormalInsanceResetTimes)->vipLv, 2);
  EXPECT_FALSE(top->Raised(EmVipPriVilege::NormalInsanceResetTimes));
  EXPECT_EQ(none->Allowed(EmVipPriVilege::ArmyBossRestTimes), 2);  // the most of its rows
  EXPECT_EQ(none->Raised(EmVipPriVilege::ArmyBossRestTimes)->vipLv, 2);
  EXPECT_EQ(VipPrivilegeTemplateVO::FirstWith(&VipPrivilegeTemplateVO::loots5)->vipLv, 2);
  // The column isn't in the loaded table, so the field keeps its default in each row and no level
  // has it.
  EXPECT_FALSE(VipPrivilegeTemplateVO::FirstWith(&VipPrivilegeTemplateVO::times5));
}
}  // namespace
