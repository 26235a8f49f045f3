/*
 * Exercises the client's hero and fragment records. Some tests hand a reply straight to the
 * receiving functions; others change the player's records on the server through servers.As and
 * fetch them with a request. In the second case Run must stand between the request and the check,
 * because the answer needs time to arrive. What the tests read is shared by the whole session, so
 * the fixture empties it and loads it anew before each test.
 */
#include "servers/hero/heroes.h"
#include "hero/hero_data_center.h"
#include "hero/hero_growth.h"
#include "hero/hero_item_info.h"
#include "hero/hero_messages.h"
#include "hero/hero_queries.h"
#include "player/role_messages.h"
#include "tests/errors.h"
#include "tests/playing.h"

using namespace HeroDataCenter;

namespace {
struct Heroes : Playing {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    // Leaving empties the hero lists, as the first test checks, so nothing of an earlier player is
    // merged into this one's heroes.
    Session::Leave();
    Playing::SetUp();
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  }
  static Ptr<HeroAttributeBean> Told(int64_t key, int32_t heroId, int32_t lv, int64_t power = 0) {
    return Make<HeroAttributeBean>(HeroAttributeBean{.key = key, .heroId = heroId, .lv = lv, .fightPower = power});
  }
};
}  // namespace

TEST_F(Heroes, ANewPlayerHasThreeAndCanBeGivenMore) {
  ASSERT_EQ(GetAllHero().size(), 3u);
  EXPECT_GT(GetAllHero()[0]->heroServerData->fightPower, 0);

  // The gift reaches only the server's records here; the client counts 3 + 2 = 5 heroes after it
  // has asked again.
  servers.As(player, [] { Give({ItemKinds::Hero, 10050, 2}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(GetHerosByHeroId(10050).size(), 2u);
  EXPECT_EQ(GetAllHero().size(), 5u);

  Session::Leave();
  EXPECT_TRUE(GetAllHero().empty());
}

TEST_F(Heroes, AreMergedAndKeepTheirRecord) {
  ExpectError("Id=999 isn't found in HeroTemplateVO");
  auto hero = GetHeroDataByHeroKey(1);
  // Key 1 is known already, so its record is updated in place and the pointer taken above sees the
  // change. Key 8 is new and key 7 has no template, which makes 3 + 1 = 4.
  OnHeroDetailedListReceived({.showHeroDetailedList = {Told(1, 10011, 5, 900), Told(7, 999, 1), Told(8, 10060, 9, 100)}});
  EXPECT_EQ(GetAllHero().size(), 4u) << "the one that the tables don't know is left out";
  EXPECT_EQ(hero->heroServerData->lv, 5);
  EXPECT_EQ(hero->heroTmpl->heroID, 10011) << "its star rose";
  EXPECT_TRUE(IsHeroOwned_Reincarnation(10010)) << "what only its owner may buy is still for sale";
  EXPECT_FALSE(IsHeroOwned_Reincarnation(10050));
  // Replies can overtake each other, so the level 4 told here must not replace the 5 already held.
  OnHeroDetailedListReceived({.showHeroDetailedList = {Told(1, 10010, 4)}});
  EXPECT_EQ(hero->heroServerData->lv, 5) << "a late reply says less";

  // Two orders are kept. The list of the eight goes by level, where key 8 leads with 9; the full
  // list goes by power, where key 1 leads with 900.
  EXPECT_EQ(heroes->beforeEightHeroDataLists[0]->heroServerData->key, 8);
  EXPECT_EQ(GetBeforeEightLastLevel(), 1);
  EXPECT_EQ(GetAllHero()[0], hero) << "the strongest";

  EXPECT_EQ(GetMaxLevelHero()->heroServerData->key, 8);
  EXPECT_EQ(GetMemberHeroList().size() + 1, heroes->beforeEightHeroDataLists.size());
  int64_t strongest = GetAllHero()[0]->heroServerData->key, second = GetAllHero()[1]->heroServerData->key;
  // With 1 the neighbour before the given hero is looked up, with 2 the one after; 0 means that
  // there is none on that side.
  EXPECT_EQ(GetPreViewHeroKey(1, strongest), 0);
  EXPECT_EQ(GetPreViewHeroKey(2, strongest), second);
  EXPECT_EQ(GetSortedHeroIndexByHeroKey(8, HeroListSortType::SortByLevel), 0);

  // The removal has to reach the list of the eight too: without key 8, key 1 leads it with level
  // 5.
  OnHeroDecomposeListReceived({.heroDecomposeList = {{.key = 8}}});
  EXPECT_FALSE(GetHeroDataByHeroKey(8));
  EXPECT_EQ(heroes->beforeEightHeroDataLists[0], hero);
}

TEST_F(Heroes, AHeroIsMarkedToRiseOnlyIfTheMaterialHeroesAreThere) {
  // Puts one hero into the client's records without the server. Telling a known key again changes
  // that hero, which is how the lock is set later.
  auto tell = [](Ptr<HeroAttributeBean> hero, bool isLocked = false) {
    hero->lockHero = isLocked;
    hero->stepLv = 2;
    OnHeroDetailedListReceived({.showHeroDetailedList = {hero}});
  };
  // She takes the three whom each player has, and two more of her own star.
  tell(Told(20, 10020, 25));
  auto ilsaveth = GetHeroDataByHeroKey(20);
  OnHeroDebrisListReceived({{.key = 1, .heroFragmentId = 1001000, .count = 65}});
  EXPECT_FALSE(CouldAwaken(*ilsaveth)) << "neither she herself helps nor who has fewer stars";
  tell(Told(21, 10050, 1));
  tell(Told(22, 10031, 1));
  EXPECT_TRUE(CouldAwaken(*ilsaveth));
  // The lock takes hero 22 out of the material, so only one of the two further heroes is left.
  tell(Told(22, 10031, 1), true);
  EXPECT_FALSE(CouldAwaken(*ilsaveth));

  auto borrumgar = GetHeroDataByHeroId(10010), quendric = GetHeroDataByHeroId(10030);
  EXPECT_TRUE(CouldUpStar(*borrumgar));
  // Hero 10030 is material for this rise, so the 65 fragments aren't enough once he is locked.
  tell(Told(quendric->heroServerData->key, 10030, 1), true);
  EXPECT_FALSE(CouldUpStar(*borrumgar));
}

TEST_F(Heroes, AreAllStrongerOnceTheLowestOfTheEightHighestHasRisen) {
  std::vector<int64_t> eight;
  auto raise = [&](size_t count) {
    servers.As(player, [&] {
      for (size_t i = 0; i < count; ++i) {
        // A reference, so that the level is written into the owned record and not into a copy.
        auto& hero = Me().Get<OwnedHeroes>().Find(eight[i]);
        hero.lv = 40;
        UpdateHero(hero);
      }
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    return GetHeroDataByHeroKey(eight[0])->heroServerData->hp;
  };
  servers.As(player, [&] {
    for (int i = 0; i < 8; ++i) eight.push_back(GrantHero(10050).key);
  });
  // With seven at 40, the lowest of the eight highest still gives 10; once the eighth has risen it
  // gives 400. The measured hero stands at 40 both times, so the difference of 390 comes from the
  // shared bonus alone.
  int before = raise(7);
  EXPECT_EQ(raise(8) - before, 390) << "400 in place of 10";
}

TEST_F(Heroes, AreStrongerOnceAFateIsComplete) {
  // Lets the answer to the last request arrive before reading, so a request must be sent before a
  // call that expects a change.
  auto attack = [this] {
    Run(0.5);
    return GetHeroDataByHeroKey(1)->heroServerData->attack;
  };
  int before = attack();
  servers.As(player, [] { Give({ItemKinds::Hero, 10020, 1}); });
  RoleCGMessage::CG_Update_Role(true);
  EXPECT_NEAR(attack(), before * 1.05, 1);

  servers.As(player, [] {
    auto& companion = Me().Get<OwnedHeroes>().Find(4);
    // 10021 is another template of the same hero, so a fate has to recognise its members by the
    // hero and not by the exact id.
    companion.heroId = 10021;
    UpdateHero(companion);
  });
  RoleCGMessage::CG_Update_Role(true);
  EXPECT_NEAR(attack(), before * 1.05, 1) << "who has awakened is still the same hero";
}

TEST_F(Heroes, FragmentsAreAddedChangedAndDeleted) {
  ExpectError("hero debris template id = 77");
  OnHeroDebrisListReceived(
      {{.key = 1, .heroFragmentId = 1001000, .count = 29}, {.key = 2, .heroFragmentId = 1002000, .count = 40}});
  auto first = GetHeroDebrisDataByID(1001000);
  EXPECT_FALSE(first->CouldCompound());
  // The deleted entry carries no key, so the stack has to be found by its fragment id. The changed
  // one must go into the stack that `first` already points to. Id 77 has no template and causes
  // the error expected above.
  OnUpdateDebrisList(
      {.updateHeroFragmentList = {{.key = 1, .heroFragmentId = 1001000, .count = 50, .statusType = UpdateKind::Changed},
                                  {.heroFragmentId = 1002000, .statusType = UpdateKind::Deleted},
                                  {.key = 3, .heroFragmentId = 1003000, .count = 70, .statusType = UpdateKind::Added},
                                  {.key = 4, .heroFragmentId = 77, .count = 90, .statusType = UpdateKind::Added}}});
  EXPECT_TRUE(first->CouldCompound());
  EXPECT_EQ(GetHeroDebrisCountByID(1002000), 0);
  EXPECT_EQ(GetHeroDebrisCountByID(1003000), 70);
}

TEST_F(Heroes, FragmentsComposeAHero) {
  servers.As(player, [] { Give({ItemKinds::HeroDebris, 1005000, 65}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto stack = GetHeroDebrisDataByID(1005000);
  ASSERT_TRUE(stack && stack->CouldCompound());
  // Two heroes at 30 fragments each use 60 of the 65, which leaves 5.
  HeronewCGMessage::CG_Compose_HeroInfo(2, stack->Key(), true);
  Run(0.5);
  EXPECT_EQ(GetHerosByHeroId(10050).size(), 2u);
  EXPECT_EQ(GetHeroDebrisCountByID(1005000), 5);
}

TEST_F(Heroes, EntriesOfListsSayWhyAHeroCannotBePicked) {
  OnHeroDetailedListReceived({.showHeroDetailedList = {Told(1, 10010, 7), Told(2, 10030, 1)}});
  GetHeroDataByHeroKey(1)->heroServerData->lockHero = 1;
  GetHeroDataByHeroKey(2)->heroServerData->stationedWaveId = 3;
  // Entries are made from a hero key but carry the template id: key 1 becomes 10010 with level 7.
  // A key that nobody has gives an entry with id 0.
  auto locked = MUtils::MakeItemInfo(1);
  EXPECT_EQ(std::pair(locked.itemId, locked.itemLv), std::pair(10010, 7));
  EXPECT_EQ(locked.heroType, ItemInfo::Locked);
  EXPECT_EQ(MUtils::MakeItemInfo(2).heroType, ItemInfo::Stationed);
  EXPECT_EQ(MUtils::MakeItemInfo(99).itemId, 0);
  EXPECT_EQ(MUtils::MakeItemInfoByID(10010, ItemKinds::Hero).itemLv, 7);
  EXPECT_EQ(MUtils::MakeItemInfoByID(10050, ItemKinds::Hero).itemId, 10050) << "who isn't owned is shown by the tables";
}
