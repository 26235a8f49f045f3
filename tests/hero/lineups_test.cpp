/*
 * Tests line-ups through the functions that save and load them and through the screens where
 * heroes are tapped and dragged. A line-up is a list of hero keys under a tag; the position in the
 * list is the slot, and emptySlot keeps a place that nobody takes. Changes made in servers.As
 * belong to the server, so time has to run or the player has to log in again before the client is
 * checked. The arena reads the battle line-up but numbers its slots from 1. The test of halos
 * stands apart, with small tables of its own and no player.
 */
#include "servers/hero/lineups.h"
#include "hero/hero_growth.h"
#include "hero/hero_messages.h"
#include "hero/hero_queries.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/common_formation_panel.h"
#include "hero/lineup/formation_panel.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/lineup_slot.h"
#include "hero/lineup/my_formation.h"
#include "net/service.h"
#include "net/system_module.h"
#include "player/role_data_center.h"
#include "pve/campaign/hang_up_data_center.h"
#include "scene/ids.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/mood.h"
#include "servers/player/bag.h"
#include "tests/errors.h"
#include "tests/next_login.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"

using namespace CommonFormation;

namespace {
struct Lineups : PlayingScreens {};

TEST_F(Lineups, AreThereAgainAfterTheNextLogin) {
  EXPECT_EQ(Load(BattleFormationTag).size(), 3U) << "the strongest, until the player chooses";
  SaveFormation(BattleFormationTag, {3, emptySlot, 1});
  SaveFormation(PVPClimbTowerTag, {2});
  Run(0.5);
  LogInAgain(*this);
  EXPECT_EQ(Load(BattleFormationTag), (HeroKeys{3, emptySlot, 1}));
  EXPECT_EQ(Load(PVPClimbTowerTag), HeroKeys{2});
  EXPECT_EQ(LoadFormation(PVPFormaionTag_Arena), HeroKeys());
  // The arena shows the battle line-up without its gaps: hero 1 is the second fighter in the list,
  // but its index is 3, because the empty second slot still counts.
  auto& fighters = ArenaDataCenter::GetMyFormation();
  ASSERT_EQ(fighters.size(), 2U);
  EXPECT_EQ(fighters[1].heroKey, 1);
  EXPECT_EQ(fighters[1].index, 3);
  EXPECT_EQ(HeroDataCenter::GetPvPHeroData().size(), 2U);

  // A hero who is gone leaves an empty slot, and the others don't move up. Once 3 is gone as well
  // nobody of this line-up is left, and hero 2 is put in instead.
  servers.As(player, [] { UseUp({1}); });
  LogInAgain(*this);
  EXPECT_EQ(Load(BattleFormationTag), (HeroKeys{3, emptySlot, emptySlot}));
  servers.As(player, [] { UseUp({3}); });
  LogInAgain(*this);
  EXPECT_EQ(Load(BattleFormationTag), HeroKeys{2}) << "somebody must defend the player";
}

TEST_F(Lineups, AHeroKeepsItsPlaceInAnUneditedLineUpWhenItsLevelRises) {
  auto before = Load(BattleFormationTag);
  servers.As(player, [&] {
    // Sorting the line-up anew would carry the hero with level 30 forward. It has to keep the last
    // slot, while the newcomer takes the one that the used-up hero leaves free.
    auto& last = Me().Get<OwnedHeroes>().Find(before.back());
    last.lv = 30;
    UpdateHero(last);
    UseUp({before.front()});
    GrantHero(10060);
  });
  LogInAgain(*this);
  auto after = Load(BattleFormationTag);
  ASSERT_EQ(after.size(), before.size());
  EXPECT_EQ(after.back(), before.back());
  EXPECT_EQ(HeroDataCenter::GetHeroDataByHeroKey(after.front())->heroTmpl->heroID, 10060);
}

// The server says only that others stand there now, and refuses at first to say where.
TEST_F(Lineups, AChangeByTheServerIsFollowedAlsoAfterARefusal) {
  GameServer::Be(GameServer::Mood::Stubborn);
  servers.As(player, [] { GrantHero(10060); });
  for (int times = 0; times < 2; ++times) {
    SystemCGMessage::CG_Sys_GetTime(false);  // whose answer brings the news
    Run(0.3);
  }
  auto hero = HeroDataCenter::GetHeroDataByHeroId(10060);
  ASSERT_TRUE(hero);
  // The client must ask again by itself within these eight seconds, since the server's mood
  // changes back only afterwards and no time runs between that and the check.
  Run(8);
  GameServer::Be(GameServer::Mood::Fair);
  EXPECT_TRUE(ArenaDataCenter::IsHeroInFormation(hero->heroServerData->key));
}

// The server tells all others at the login.
TEST_F(Lineups, OfTrialsAndTheEliteDungeonLastUntilTheProgramEnds) {
  for (auto* tag : {DailyInstanceTag, EliteCopyFormationTarget}) {
    EXPECT_EQ(LoadFormation(tag), Load(BattleFormationTag)) << "until there is one";
    SaveFormation(tag, {2, emptySlot, 3});
  }
  Run(0.5);
  LogInAgain(*this);
  for (auto* tag : {DailyInstanceTag, EliteCopyFormationTarget}) EXPECT_EQ(LoadFormation(tag), (HeroKeys{2, emptySlot, 3}));
  // These line-ups are kept by role key, so another key finds none and gets the battle line-up.
  // The key is shared by the session and therefore put back.
  ++Session::roleKey;  // another player on the same device
  for (auto* tag : {DailyInstanceTag, EliteCopyFormationTarget}) EXPECT_EQ(LoadFormation(tag), Load(BattleFormationTag));
  --Session::roleKey;
}

TEST_F(Lineups, ARefusedOneChangesNothing) {
  SaveFormation(HangUpFormationTag, {2});
  Run(0.5);
  int64_t best = GetFormationPower("");
  // Ordered only after the first save has had time to be answered, so that the refusal meets the
  // second one.
  servers.Refuse(1);
  SaveFormation(HangUpFormationTag, {1, 2, 3});
  Run(0.5);
  EXPECT_EQ(Load(HangUpFormationTag), HeroKeys{2});
  EXPECT_EQ(GetFormationPower(""), best);
}

TEST_F(Lineups, TheIdleOneIsWorthMoreOnceItsHeroHasGrown) {
  // A reference into the client's own record: each += 5 makes the hero stronger without any
  // line-up being told.
  auto& power = HeroDataCenter::GetHeroDataByHeroKey(2)->heroServerData->fightPower;
  SaveFormation(BattleFormationTag, {1, 2, 3});
  SaveFormation(HangUpFormationTag, {2});
  LoadFormation(HangUpFormationTag);
  power += 5;
  SaveFormation(HangUpFormationTag, {2});
  power += 5;
  // The last save saw only the first 5; the update has to add up the heroes anew to find the
  // second.
  UpdateFormationPower(HangUpFormationTag);
  EXPECT_EQ(GetFormationPower(HangUpFormationTag), power);

  // Hero 2 stands in both line-ups, and the one saved last is worth more. The update must still
  // count hero 2 alone for the idle tag.
  SaveFormation(BattleFormationTag, {1, 2, 3});
  power += 5;
  UpdateFormationPower(HangUpFormationTag);
  EXPECT_EQ(GetFormationPower(HangUpFormationTag), power) << "though another line-up is worth more";
}

TEST_F(Lineups, AHeroInTheLineUpIsMarkedWhileBetterEquipmentLiesInTheBag) {
  auto isMarked = [](int64_t key) { return HeroDataCenter::IsToBeRaised(*HeroDataCenter::GetHeroDataByHeroKey(key)); };
  servers.As(player, [] { Give({ItemKinds::EquipmentAndDebris, 60001, 1}); });
  Run(0.5);
  SaveFormation(BattleFormationTag, {2});
  EXPECT_TRUE(isMarked(2));
  EXPECT_FALSE(isMarked(1)) << "who stays at home can wait";
}

TEST_F(Lineups, AHerosGainsArentShownOnTheNextHero) {
  auto* panel = Open<FormationPanel>(UIPanelDefine::FormationPanel);
  Run(0.5);
  // Gains appear in two places, as the panel's power number and as lines on the attribute page;
  // either one counts.
  auto isTold = [&] {
    auto& page = *panel->heroAttributeCtrl;
    return panel->fightPowerChangeAnima->numberAddLabel->Owner().ActiveSelf() ||
           page.attributeChangeAnima->lines[0]->Owner().ActiveSelf();
  };
  panel->heroAttributeCtrl->equipSlotInHero->OnOneKeyPutOnBtnClicked();
  Run(0.3);
  EXPECT_TRUE(isTold());
  // No time runs between this click and the check, so the displays can't simply have run out: the
  // click itself has to hide them.
  panel->lineUp->Descendant("2")->Get<ArenaUpHeroItemCtrl>()->OnClick();
  EXPECT_FALSE(isTold());
}

TEST_F(Lineups, HeroesAreTappedAndDraggedIntoTheirSlots) {
  // A new player has the heroes 1 to 3, so these two get the keys 4 and 5.
  servers.As(player, [] {
    GrantHero(10060);
    GrantHero(10050);
  });
  SaveFormation(BattleFormationTag, {1, 2, 3});
  Run(0.5);
  int saved = 0;
  Edit(BattleFormationTag, [&] { ++saved; }, {.wave = 10101});
  auto* panel = UIPanelManagerGlobal::instance->TryGetPanelCtrl<CommonFormationPanel>(UIPanelDefine::BattleFormationPanel);
  Run(0.2);
  auto slot = [&](int at) { return dynamic_cast<UIChooseHeroItem*>(panel->upFormationGrid->Cells()[static_cast<size_t>(at)]); };
  auto listed = [&](int64_t key) {
    for (auto* cell : panel->downFormationGrid->Cells())
      if (auto* item = dynamic_cast<UIChooseHeroItem*>(cell); item->data.heroKey == key) return item;
    // Both returns of the lambda must have the same type, which a bare nullptr would not give.
    return static_cast<UIChooseHeroItem*>(nullptr);
  };
  // From {1, 2, 3}, the two clicks make {1, 4, 3}. Dropping slot 0 on slot 1 exchanges them, {4,
  // 1, 3}, and hero 5 from the list then replaces hero 3, {4, 1, 5}. The last drop changes
  // nothing, because hero 5 already has a slot.
  panel->OnFormationUpClicked(slot(1));
  panel->OnFormationDownClicked(listed(4));
  EXPECT_EQ(slot(1)->data.heroKey, 4) << "takes the free slot";
  panel->DropHero(*slot(0), *slot(1));
  EXPECT_EQ(slot(0)->data.heroKey, 4);
  panel->DropHero(*listed(5), *slot(2));
  EXPECT_FALSE(listed(3)->data.isOnFormation);
  panel->DropHero(*listed(5), *slot(0));
  EXPECT_EQ(slot(0)->data.heroKey, 4) << "nobody stands in two slots";
  panel->OnSaveFormation();
  Run(0.5);
  EXPECT_EQ(saved, 1);
  EXPECT_EQ(Load(BattleFormationTag), (HeroKeys{4, 1, 5}));
}

// The campaign opens its slots at another pace.
TEST_F(Lineups, SavingACampaignLineUpKeepsTheHeroesInSlotsThatOnlyTheArenaHas) {
  servers.As(player, [] {
    GrantHero(10060);
    GrantHero(10050);
  });
  SaveFormation(BattleFormationTag, {1, 2, 3, 4, 5});
  Run(0.5);
  Edit(BattleFormationTag, nullptr, {.wave = 10101});
  auto* panel = UIPanelManagerGlobal::instance->TryGetPanelCtrl<CommonFormationPanel>(UIPanelDefine::BattleFormationPanel);
  Run(0.2);
  // Takes hero 2 out, which frees the second slot for hero 4.
  panel->OnFormationUpClicked(dynamic_cast<UIChooseHeroItem*>(panel->upFormationGrid->Cells()[1]));
  for (auto* cell : panel->downFormationGrid->Cells())
    if (auto* item = dynamic_cast<UIChooseHeroItem*>(cell); item->data.heroKey == 4) {
      // Hero 4 stands in the fourth slot, which this screen doesn't offer, so it is listed as
      // free.
      EXPECT_FALSE(item->data.isOnFormation);
      panel->OnFormationDownClicked(item);
      break;
    }
  panel->OnSaveFormation();
  // Hero 4 has moved to the second slot and leaves its old one empty, for nobody may stand twice.
  // Hero 5 wasn't to be seen on the screen and has to stay where it was.
  EXPECT_EQ(Load(BattleFormationTag), (HeroKeys{1, 4, 3, emptySlot, 5}));
}

TEST_F(Lineups, ALineUpWithAHeroWhoIsGoneCanStillBeSentAndSaved) {
  SaveFormation(HangUpFormationTag, {1, 2, 3});
  Run(0.5);
  // The saved line-up still names hero 2, so the next requests carry a hero whom the server no
  // longer knows.
  servers.As(player, [] { UseUp({2}); });
  HangUpDataCenter::ChangeHangId(10101);
  Run(1);
  EXPECT_EQ(HangUpDataCenter::WaveId(), 10101);
  SaveFormation(PVPFormaionTag_Mineral, Load(HangUpFormationTag));
  Run(0.5);
  // Looks into the server's own records: the missing hero's slot is emptied, and 1 and 3 keep
  // theirs.
  servers.As(player, [] {
    EXPECT_EQ(Me().Get<LineUps>().heroes[ConvertTag(PVPFormaionTag_Mineral)], (HeroKeys{1, emptySlot, 3}));
  });
}

TEST_F(Lineups, AHeroOutsideTheArenasSlotsCanBeMovedIntoOne) {
  servers.As(player, [] { GrantHero(10060); });
  SaveFormation(BattleFormationTag, {1, 2, 3, 4});
  Run(0.5);
  EXPECT_FALSE(ArenaDataCenter::IsHeroInFormation(4)) << "it has three at this level";
  // Asks for hero 4 in slot 1. Its fourth place in the saved line-up must not count as a slot
  // already taken, or the move would be refused.
  HeronewCGMessage::CG_Change_Hero(1, 4, true);
  Run(0.5);
  EXPECT_TRUE(ArenaDataCenter::IsHeroInFormation(4));
}

TEST_F(Lineups, HeroesAreChosenForASlotAndRearranged) {
  servers.As(player, [] { GrantHero(10060); });
  SaveFormation(BattleFormationTag, {1, 2, 3});
  Run(0.5);
  auto inSlots = [] {
    std::map<int, int64_t> heroes;
    for (auto& entry : ArenaDataCenter::GetMyFormation()) heroes[entry.index] = entry.heroKey;
    return heroes;
  };
  using Slots = std::map<int, int64_t>;
  OpenPanel(UIPanelDefine::FormationPanel);
  // The first hero offered is 4, who has no slot yet, and it replaces hero 2 in the chosen slot.
  Touch(*this, R"(click City/FormationPanel/lineUp/2
click City/FormationPanel/OnChooseHeroBtnClicked
click City/ChooseHeroToFormationPanel/heroListGrid/0/OnChooseBtnClicked
seconds 0.5)");
  EXPECT_EQ(inSlots(), (Slots{{1, 1}, {2, 4}, {3, 3}}));
  // The way of 352 to the right leads from slot 1 to slot 3, so 1 and 3 change places and 4 stays.
  Touch(*this, R"(click City/FormationPanel/OnShowLineUpCtrlDragBtnClicked
drag City/FormationPanel/lineUpToDrag/1 352,0
drop
seconds 0.5
click City/FormationPanel/OnCloseLineUpCtrlDragBtnClicked)");
  EXPECT_EQ(inSlots(), (Slots{{1, 3}, {2, 4}, {3, 1}}));
  LogInAgain(*this);
  EXPECT_EQ(inSlots(), (Slots{{1, 3}, {2, 4}, {3, 1}})) << "the server has them too";
}

// A slot is 100 units wide and high; there are five in a row.
TEST_F(Lineups, ADraggedHeroLandsInTheSlotUnderTheFinger) {
  auto* slot = OpenPanel(UIPanelDefine::FormationPanel)->Owner().GetBelow<ArenaUpHeroItemCtrl>();
  slot->columnCount = 5;
  slot->itemWidth = slot->itemHeight = 90;
  slot->itemGapX = slot->itemGapY = 10;
  struct Case {
    int from;
    glm::vec2 way;
    int onto;  // 0: it stays
  };
  // More than half a slot is needed to reach the next: 60 leads from 3 to 4, 50 stays, and -150
  // counts as one slot and leads to 2. Up by 100 is one row back, 7 - 5 = 2. Above slot 2 and left
  // of slot 1 there is nothing, so the hero stays.
  for (auto& [from, way, onto] : std::vector<Case>{
           {3, {60, 0}, 4}, {3, {50, 0}, 0}, {3, {-150, 0}, 2}, {7, {0, 100}, 2}, {2, {0, 100}, 0}, {1, {-100, 0}, 0}}) {
    // Slots count from 1, so a pair of zeros means that the callback wasn't called.
    std::pair<int, int> exchanged;
    slot->Init(from, false, [&](int dragged, int target) { exchanged = {dragged, target}; });
    slot->SetData(HeroDataCenter::GetHeroDataByHeroKey(1));
    slot->OnDragStart();
    slot->OnDrag(way);
    slot->OnDragEnd();
    EXPECT_EQ(exchanged, onto == 0 ? std::pair(0, 0) : std::pair(from, onto)) << from << " by " << way.x << ", " << way.y;
  }
  // What comes later in this order is drawn over what comes before.
  auto& drawn = WidgetsInOrder();
  auto place = [&](Widget* widget) { return std::ranges::find(drawn, widget, &PlacedWidget::widget) - drawn.begin(); };
  auto face = slot->heroPortait->Owner().AllBelow<Widget>();
  EXPECT_GT(place(slot->posNumLabel.Get()), place(face.front())) << "the slot's number is over the hero again";
}

TEST(Halos, AreEarnedByHeroesWhoShareCamps) {
  ExpectError("in HeroSkillTemplateVO");
  // Row 4 names no numbers of heroes, and none of the cases may earn its icon.
  Table::Load({{"HeroTemplateVO", "heroID,baseheroID,campType\n1,1,1\n2,2,1\n3,3,1\n12,2,1\n4,4,2\n5,5,2\n6,6,4\n7,7,5\n8,8,5\n"},
               {"AuroraTemplateVO", "ID,campNum,auroraIcon,darkNum\n1,2,a,1|3\n2,3|2,b,1|3\n3,3|3,c,\n4,,d,\n"}});
  struct Case {
    std::vector<int> heroes;
    std::string icon;
  };
  // Two of one camp earn a; b needs three and two. Hero 6 of camp 4 joins either pair, so 2 + 2
  // becomes 3 + 2, but alone it earns nothing. Heroes 7 and 8 of camp 5 don't lift a to b; they
  // give it a dark form.
  for (auto& [heroes, icon] : std::vector<Case>{{{1, 4}, ""},
                                                {{2, 12}, ""},  // one hero in two forms
                                                {{1, 2}, "a"},
                                                {{1, 2, 4, 5}, "a"},
                                                {{1, 2, 4, 5, 6}, "b"},
                                                {{1, 2, 7, 8}, "a_dark01"},
                                                {{6}, ""}}) {
    CheckHaloEffectID(heroes, Mine);
    EXPECT_EQ(GetAuroraIcon(Mine), icon) << heroes.size();
  }
  // The small tables took the place of the sample ones, which later tests may need.
  Table::LoadAll("sample/tables");
}
}  // namespace
