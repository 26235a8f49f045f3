/*
 * Holds the client's bag against the server's. The bag is changed in three ways: by Pay and Give
 * on the server, by the player's own requests, and by update messages handed straight to
 * BagDataCenter. Requests are answered while the game runs, so a Run stands between each of them
 * and what is expected of it. The fixture loads the role first, and the expected texts start from
 * what the sample player owns.
 */
#include "engine/log.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "player/bag_messages.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "servers/game.h"
#include "tests/playing.h"

using namespace BagDataCenter;

namespace {
struct PlayersBag : Playing {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    // Drops what an earlier player left in the data centres before this one logs in.
    Session::Leave();
    Playing::SetUp();
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  }
  // What the bag holds now and what the server says after a new login are the same.
  static std::string Contents() {
    // Items, then fragments, then equipment, each in the bag's own order, so a changed order fails
    // too. Stacks read "50001x20 ", while equipment has no count and is named once for each piece,
    // as in "60011 60011 ".
    std::string text;
    for (auto& stack : GetItemsInBag()) text += Str(stack->itemBagInfo.itemId, 'x', stack->itemBagInfo.count, ' ');
    for (auto& stack : GetFragmentInBag()) text += Str(stack->fragmentBagInfo.itemId, 'x', stack->fragmentBagInfo.count, ' ');
    for (auto& piece : GetEquipsInBag()) text += Str(piece->equipBagInfo.equipId, ' ');
    return text;
  }
  // Compares twice: first the bag as the updates left it, then the same bag emptied and loaded
  // again. A change that only the client or only the server made fails one of the two.
  void ExpectBag(const std::string& contents) {
    EXPECT_EQ(Contents(), contents);
    *bag = {};
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    EXPECT_EQ(Contents(), contents);
  }
};
}  // namespace

TEST_F(PlayersBag, FollowsWhatIsPaidAndGiven) {
  ExpectBag("50001x20 50002x10 50004x500 50005x20 50009x3 50012x1 50013x34 50014x1 1005x3 1006x6 50015x1 6001100x12 60002 ");
  servers.As(player, [] {
    EXPECT_TRUE(Pay({ItemKinds::NormalItem, 50001, 19}));
    // One is left of the 20, so paying 2 is refused as a whole and the 1 stays.
    EXPECT_FALSE(Pay({ItemKinds::NormalItem, 50001, 2}));
    // Takes the last of the stack, which then disappears from the bag instead of staying with x0.
    EXPECT_TRUE(Pay({ItemKinds::NormalItem, 50002, 10}));
    EXPECT_FALSE(Pay({ItemKinds::NormalItem, 50006, 1}));
    Give({ItemKinds::NormalItem, 50003, 4});
    Give({ItemKinds::EquipmentAndDebris, 60011, 2});
    EXPECT_TRUE(Pay({ItemKinds::EquipmentAndDebris, 60002, 1}));
    EXPECT_FALSE(Pay({ItemKinds::EquipmentAndDebris, 60002, 1}));
  });
  // The changes were made on the server directly, so the client loads the role to learn of them.
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  ExpectBag("50001x1 50003x4 50004x500 50005x20 50009x3 50012x1 50013x34 50014x1 1005x3 1006x6 50015x1 6001100x12 60011 60011 ");
}

TEST_F(PlayersBag, ItsThingsAreUsedSoldAndComposed) {
  auto gold = RoleDataCenter::Resources().gold;
  auto gift = GetItemByID(50009);
  BagInfoCGMessage::CG_UseItem_BagInfo(gift->Key(), 2, true);
  Run(0.5);
  // Read through the pointer from before the request: the stack is changed in place and not
  // replaced.
  EXPECT_EQ(gift->itemBagInfo.count, 1);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 10000);
  // Sells the last of the three. Using two brought 10000 gold and this brings 1000 more, hence
  // 11000 below.
  BagInfoCGMessage::CG_BatchSell_BagInfo({{BagKind::Item, gift->Key(), 1}}, true);
  Run(0.5);
  EXPECT_EQ(GetItemNumByID(50009), 0);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 11000);

  // Ten fragments make one piece: 6001100 falls from 12 to 2 and a 60011 appears.
  BagInfoCGMessage::CG_Compose_BagInfo(GetFragmentDataByID(6001100)->Key(), true);
  Run(0.5);
  ExpectBag("50001x20 50002x10 50004x500 50005x20 50012x1 50013x34 50014x1 1005x3 1006x6 50015x1 6001100x2 60011 60002 ");
}

TEST_F(PlayersBag, FindsTheBetterPieceForAHero) {
  // key, id, level, wearer
  ReceiveEquipInBag({.showEquipBagList = {{1, 60002, 3, 9, 0, 1},
                                          {2, 60002, 3, 0, 0, 1},
                                          {3, 60002, 4, 0, 0, 1},
                                          {4, 60012, 0, 0, 0, 1},
                                          {5, 60001, 9, 0, 0, 1}}});
  auto keys = [](const EquipList& pieces) {
    std::vector<int64_t> all;
    for (auto& piece : pieces) all.push_back(piece->equipBagInfo.key);
    return all;
  };
  // Hero 9 wears key 1, a 60002 of level 3. Key 3 is the same piece at level 4 and key 4 another
  // one, so both are better, while key 2 is merely equal and left out. Hero 8 wears nothing and is
  // offered key 2 as well, but not key 1, which is on somebody.
  EXPECT_EQ(keys(GetStrongEquipsInHeroPosition(EmEquipPosition::TOUKUI, 9)), (std::vector<int64_t>{4, 3}));
  EXPECT_EQ(keys(GetStrongEquipsInHeroPosition(EmEquipPosition::TOUKUI, 8)), (std::vector<int64_t>{4, 3, 2}));
  EXPECT_EQ(GetEquipsOnHero(9)[1], GetEquipByKey(1));
  EXPECT_FALSE(GetEquipsOnHero(9)[0]);
  // Another hero puts one on; of its key there may be more.
  UpdateEquipInBag({.statusType = UpdateKind::Changed, .updateEquipBagList = {{2, 60002, 3, 8, 0, 1}, {2, 60002, 3, 0, 0, 0}}});
  EXPECT_EQ(GetEquipsOnHero(8)[1]->equipBagInfo.key, 2);
  // Key 1 is on hero 9 and key 2 now on hero 8, its free entry having come with count 0. Only key
  // 3 remains.
  EXPECT_EQ(GetEquipNumByIdNotInHero(60002), 1);
}

TEST_F(PlayersBag, AStackThatChangesKeepsTheTimeItCame) {
  ItemBagInfo stack{.key = 900, .itemId = 50013, .count = 1, .getTime = 5, .statusType = UpdateKind::Added};
  UpdateItemInBag({.bagType = BagKind::Item, .updateItemBagList = {stack}});
  // The change carries no getTime, so taking it over whole would lose the 5.
  UpdateItemInBag({.bagType = BagKind::Item,
                   .updateItemBagList = {{.key = 900, .itemId = 50013, .count = 7, .statusType = UpdateKind::Changed}}});
  auto held = std::ranges::find(GetItemsInBag(), 900, [](auto& one) { return one->Key(); });
  ASSERT_NE(held, GetItemsInBag().end());
  EXPECT_EQ((*held)->itemBagInfo.count, 7);
  EXPECT_EQ((*held)->itemBagInfo.getTime, 5);
  // The key alone is enough to delete a stack.
  UpdateItemInBag({.bagType = BagKind::Item, .updateItemBagList = {{.key = 900, .statusType = UpdateKind::Deleted}}});
  EXPECT_EQ(std::ranges::count(GetItemsInBag(), 900, [](auto& one) { return one->Key(); }), 0);
}
