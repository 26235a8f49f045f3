/*
 * Checks how the favour of palace guests is won and what it brings: gifts and games raise it, and
 * it strengthens the player's own heroes. Tests change the servers' data through servers.As, let a
 * request carry the news to the client, and compare the client's guests, heroes and panels. Some
 * write into palace, the client's own copy, to bring about a state at once or to see whether an
 * answer overwrites it. PalacePlaying asks for the guests beforehand; the one test on plain
 * PlayingScreens doesn't, since it is about a player who hasn't looked yet.
 */
#include "gear/palace/palace.h"

#include "city/ids.h"
#include "gear/palace/ids.h"
#include "hero/hero_data_center.h"
#include "net/system_module.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/purse.h"

using namespace HaremDataCenter;

namespace {
constexpr int borrumgar = 10010, ilsaveth = 10020;

struct PalacePlaying : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    HaremCGMessage::CG_Show_Harem_Info(true);
    Run(0.5);
  }
  // Static, so that the test on plain PlayingScreens can use it too.
  static int64_t Attack() { return HeroDataCenter::GetAllHero().at(0)->heroServerData->attack; }
  // Builds a hero from the tables alone, one the player doesn't own. His attack must stay the same
  // when favour grows, or the player's guests would strengthen enemies as well.
  int EnemysAttack() {
    HeroAttributeBean enemy{.heroId = borrumgar, .lv = 40};
    servers.As(player, [&] { FollowTables(enemy); });
    return enemy.attack;
  }
};
}  // namespace

TEST_F(PalacePlaying, GiftsAndGamesWinFavourAndThatStrengthensHeroes) {
  auto before = GetGuest(borrumgar);
  ASSERT_TRUE(before.isUnlock);
  int64_t attack = Attack();
  int enemysAttack = EnemysAttack();
  servers.As(player, [] { Give({ItemKinds::NormalItem, Rules().giftId, 200}); });
  HaremCGMessage::CG_Harem_Award(borrumgar, 40, true);
  Run(0.5);
  EXPECT_EQ(GetGuest(borrumgar).fitNum, before.fitNum + 40 * Rules().giftLiking);
  EXPECT_GT(Attack(), attack);
  EXPECT_EQ(EnemysAttack(), enemysAttack);
  EXPECT_EQ(GetGuests().front().haremdata->heroID, borrumgar);

  int left = InteractionsLeft();
  HaremCGMessage::CG_Harem_Interact(borrumgar, true);
  Run(0.5);
  EXPECT_EQ(GetGuest(borrumgar).fitNum, before.fitNum + 40 * Rules().giftLiking + Rules().likingDegree);
  EXPECT_EQ(InteractionsLeft(), left - 1);

  // What would please him no more isn't taken.
  HaremCGMessage::CG_Harem_Award(borrumgar, 100, true);
  Run(0.5);
  EXPECT_EQ(GetGuest(borrumgar).fitNum, before.haremdata->upperLimit);
  // The limit is 1000 and the favour stood at 520 after 40 gifts and one game. At 10 for each
  // gift, 48 of the 100 offered fill it, so 200 - 40 - 48 = 112 remain.
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, Rules().giftId), 200 - 40 - (1000 - 520) / 10);
}
TEST_F(PlayingScreens, GuestsStrengthenHeroesBeforeThePlayerHasSeenThem) {
  int64_t attack = PalacePlaying::Attack();
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 25; });
  // Only the role is loaded, not the palace, and the attack must already include what the guests
  // give at the new level.
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_GT(PalacePlaying::Attack(), attack);
}
TEST_F(PalacePlaying, AGuestOfThePalaceIsLockedUntilThePlayerHasHadHerAsAHero) {
  EXPECT_FALSE(GetGuest(ilsaveth).isUnlock);
  // The hero given has the id 10021 and the guest 10020, so the lock can't depend on the ids being
  // equal.
  servers.As(player, [] { Give({ItemKinds::Hero, 10021, 1}); });  // a later form of hers
  HaremCGMessage::CG_Show_Harem_Info(true);
  Run(0.5);
  EXPECT_TRUE(GetGuest(ilsaveth).isUnlock);
}
// Ten fireflies win, and a game that is left changes nothing.
TEST_F(PalacePlaying, AGameCountsOnceItIsPlayed) {
  OpenPanel(UIPanelDefine::UIHaremSinglePanel, borrumgar);
  int left = InteractionsLeft();
  OpenPanel(UIPanelDefine::UIHaremGameTouchPanel, borrumgar)->CloseClick();
  Run(0.5);
  EXPECT_EQ(InteractionsLeft(), left);
  auto* game = OpenPanel(UIPanelDefine::UIHaremGameTouchPanel, borrumgar);
  auto* field = game->Owner().Descendant("field");
  auto score = [&] { return game->Owner().Descendant("scoreLabel")->Get<Label>()->text; };
  // Looks for fireflies every 0.2 seconds, for at most 80 seconds, and taps those that are
  // showing. Each brings 10 points, so ten make the 100.
  for (int i = 0; i < 400 && score() != "100/100"; ++i) {
    Run(0.2);
    for (auto& bubble : field->Children())
      if (bubble->ActiveSelf() && bubble->name == "redBubble") bubble->Tell("OnClick");
  }
  // A wasp is put into the field by hand after the win, as a late tap on one must no longer change
  // the score.
  auto* wasp = game->Owner().Descendant("blackBubble")->Clone(field);
  wasp->SetActive(true);
  wasp->Tell("OnClick");
  EXPECT_EQ(score(), "100/100") << "it was won already";
  Run(1.5);
  EXPECT_FALSE(game->isUIActive());
  EXPECT_EQ(InteractionsLeft(), left - 1);

  OpenPanel(UIPanelDefine::UIHaremGameTouchPanel, borrumgar);
  // The new game is still being counted down after 3.5 seconds. Anything in the field by then
  // would come from the finished game.
  Run(3.5);
  EXPECT_TRUE(field->Children().empty()) << "the game before goes on while the next one is counted down";
}
TEST_F(PalacePlaying, TheHallHearsOfAllGuestsAfterAGift) {
  OpenPanel(UIPanelDefine::UIHaremPanel);
  Run(0.5);
  auto& other = palace->HaremListdata.back();
  ASSERT_NE(other.haremId, borrumgar);
  // Puts a wrong state into the client's copy of another guest and keeps the right one. It can
  // only come back if the answer to a gift for one guest renews them all.
  auto told = std::exchange(other.haremStatu, uint8_t{7});
  servers.As(player, [] { Give({ItemKinds::NormalItem, Rules().giftId, 1}); });
  HaremCGMessage::CG_Harem_Award(borrumgar, 1, true);
  Run(1);
  EXPECT_EQ(palace->HaremListdata.back().haremStatu, told);
}
TEST_F(PalacePlaying, GuestsPlayOnThoughNoGameCounts) {
  auto* guest = OpenPanel(UIPanelDefine::UIHaremSinglePanel, borrumgar);
  // Uses up the day's games in the client's copy only. The hint must then appear and, once closed,
  // let the guest go on to one of two activities; which one isn't fixed, so either will do.
  palace->interactNum = Rules().interactionTimes;
  Run(0.5);
  Touch(*this, "click Harem/HaremSinglePanel/OnInteractClicked\nseconds 1\nclick Harem/HaremSinglePanel/OnTipsClosed");
  Run(3);
  EXPECT_FALSE(guest->Owner().Descendant("nottipsPanel")->Active());
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIHaremGameTouchPanel) ||
              manager->IsPanelOpen(UIPanelDefine::UIHaremSleepActivityPanel));
}
// The last gift is on its way: who taps on isn't asked to buy another.
TEST_F(PalacePlaying, AGiftArrivesBeforeTheNextIsOffered) {
  servers.As(player, [] { Give({ItemKinds::NormalItem, Rules().giftId, 1}); });
  HaremCGMessage::CG_Show_Harem_Info(true);  // the gift comes with the answer
  Run(0.5);
  ASSERT_EQ(OwnedGifts(), 1);
  OpenPanel(UIPanelDefine::UIHaremSinglePanel, borrumgar);
  Run(0.5);
  Touch(*this,
        "click Harem/HaremSinglePanel/OnRewardClicked\nseconds 0.3\nclick Harem/HaremSinglePanel/OnRewardClicked\nseconds 0.3");
  EXPECT_EQ(OwnedGifts(), 0);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HaremQuickBuyPanel));
  Run(2);
  Touch(*this, "click Harem/HaremSinglePanel/OnRewardClicked\nseconds 0.3");
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::HaremQuickBuyPanel));

  manager->ClosePanel(UIPanelDefine::HaremQuickBuyPanel);
  auto guest = GetGuest(borrumgar);
  // Fills the favour up in the client's copy. With no gift left he must not be offered any for
  // sale, and with five he must not be asked how many to give, for none would have an effect.
  std::ranges::find(palace->HaremListdata, borrumgar, &Harem::haremId)->favor = static_cast<int16_t>(guest.haremdata->upperLimit);
  Touch(*this, "click Harem/HaremSinglePanel/OnRewardClicked\nseconds 0.3");
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HaremQuickBuyPanel)) << "he couldn't like the player more";
  servers.As(player, [] { Give({ItemKinds::NormalItem, Rules().giftId, 5}); });
  SystemCGMessage::CG_Sys_GetTime(false);  // the gifts come with the answer
  Run(0.5);
  ASSERT_EQ(OwnedGifts(), 5);
  Touch(*this, "click Harem/HaremSinglePanel/OnRewardClicked\nseconds 0.3");
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HaremBatchUsePanel)) << "nor is he asked how many to give";
}
