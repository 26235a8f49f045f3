/*
 * Plays through what an ornament goes through: it is made of chips, worn, strengthened, refined
 * and given back, and its chips are won from others. A test sends a CG message or taps a panel,
 * lets time pass with Run until the answer is in, and then checks the client's data, the open
 * panels or the servers' data. Changes made through servers.As happen on the servers alone, so the
 * client goes on with what it knew until some answer corrects it; several tests rest on that gap.
 * All tests but the first begin with the stock that Ornaments::SetUp checks, and count from it.
 */
#include "gear/enhance/growth_page.h"
#include "gear/equip_views.h"
#include "gear/ids.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_data_center.h"
#include "gear/retrieve/retrieve_panel.h"
#include "gear/retrieve/smelter.h"
#include "gear/strengthen_master.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "hero/lineup/formation_panel.h"
#include "hero/lineup/ids.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "player/bag_messages.h"
#include "player/equip_refine.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "servers/gear/ornaments.h"
#include "servers/hero/heroes.h"
#include "servers/player/truce.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "tests/gear/playing_gear.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"

using namespace OrnamentDataCenter;

namespace {
// The first is a Sparrow Ring, three beads follow; there are chips for a Clay Owl.
struct Ornaments : PlayingGear {
  // Calls the SetUp of PlayingScreens by name and fills the bag through the Grant below. The four
  // ornaments asserted here are the base for the counts in later tests, such as 1 left after three
  // were used up.
  void SetUp() override {
    PlayingScreens::SetUp();
    Grant({{ItemKinds::Silver, 0, 1000000}});
    ASSERT_EQ(GetShiPingsInBag().size(), 4u);
  }
  // Hides the Grant of PlayingGear. It raises the player's level on the servers first and
  // afterwards asks for both lists, so client and servers agree when it returns. A test that must
  // not reload the lists has to call PlayingGear::Grant by name.
  void Grant(const std::vector<RewardSlot>& rewards) {
    servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 30; });
    PlayingGear::Grant(rewards);
    OrnamentCGMessage::CG_Get_OrnamentsList(true);
    OrnamentCGMessage::CG_Get_OrnamentsChipList(true);
    Run(0.5);
  }
  // Looks the ring up by its key at each call, so a check after Run reads the present record. Key
  // 1 has to be in the bag, since the result is dereferenced at once.
  const OrnamentsInfo& Ring() { return GetShiPingByKey(1)->OrnamentBagInfo; }
};
}  // namespace

TEST_F(PlayingGear, ThePlayersOrnamentsAreToldWhenTheirFunctionOpens) {
  ASSERT_TRUE(GetShiPingsInBag().empty());
  // The request that follows the opening is refused, so the ornaments can only come from a second
  // one, which the client has to make by itself within the six seconds below.
  servers.Refuse(1);
  RoleDataCenter::OnNewFunctionOpened({Functions::Ornament});
  Run(0.5);
  servers.Refuse(0);
  Run(6);  // until they are asked for once more
  EXPECT_FALSE(GetShiPingsInBag().empty());
  EXPECT_TRUE(IsOrnmentChipsEnough(*OrnamentsTemplateVODataCenter::GetTemplateVO(80002))) << "so that a dot can tell";
}
TEST_F(Ornaments, AnOrnamentIsMadeOfChipsAndWornByAHero) {
  auto kind = OrnamentsTemplateVODataCenter::GetTemplateVO(80002);
  ASSERT_TRUE(IsOrnmentChipsEnough(*kind));
  EXPECT_FALSE(IsOrnmentChipsEnough(*OrnamentsTemplateVODataCenter::GetTemplateVO(80001)));
  // The request is sent without the panel, so the test itself notes which kind is being made.
  ornaments->ComposeOrnamentID = 80002;
  OrnamentCGMessage::CG_Streng_Compose(80002, true);
  Run(0.5);
  EXPECT_FALSE(IsOrnmentChipsEnough(*kind));
  ASSERT_TRUE(Shown(UIPanelDefine::OrnamentDetailPanel)) << "what was made is shown";
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::OrnamentDetailPanel);

  auto attack = [] { return HeroDataCenter::GetHeroDataByHeroKey(1)->heroServerData->attack; };
  int before = attack();
  auto& shown = *Open<FormationPanel>(UIPanelDefine::FormationPanel)->heroAttributeCtrl;
  auto* page = shown.equipSlotInHero.Get();
  Run(0.5);
  auto place = [&](EmEquipPosition position) {
    for (auto* one : page->Owner().AllBelow<EquipSlotCtrl>())
      if (one->slotPosition == static_cast<int>(position)) return one;
    // The cast gives both returns the same type; a bare nullptr would keep the compiler from
    // deducing what the lambda returns.
    return static_cast<EquipSlotCtrl*>(nullptr);
  };
  // The ring and the owl belong in different places, so each chooser offers exactly one although
  // the bag holds five ornaments; the beads are not for wearing. The dot has to go out as soon as
  // its place is filled.
  for (auto position : {EmEquipPosition::FABAO, EmEquipPosition::HUFU}) {
    EXPECT_TRUE(place(position)->redPoint->ActiveSelf());
    place(position)->OnClick();
    Run(0.2);
    auto* chooser = Shown(UIPanelDefine::HeroChooseEquimentPanel);
    ASSERT_TRUE(chooser);
    ASSERT_EQ(chooser->Owner().GetBelow<UISuperGrid>()->Count(), 1);
    chooser->Call("OnPutOnClick");
    Run(0.5);
    EXPECT_FALSE(Shown(UIPanelDefine::HeroChooseEquimentPanel));
    EXPECT_EQ(place(position)->equipmentIcon->itemType, ItemKinds::ornaments);
    EXPECT_FALSE(place(position)->redPoint->ActiveSelf());
  }
  EXPECT_EQ(attack(), before + 30);
  // Writes into the static template itself, so whatever looks up this kind afterwards sees the low
  // grade. One of the two worn ornaments now can't be refined, and the tab must still open with a
  // button in each row.
  const_cast<int&>(kind->grade) = 1;  // too low to be refined
  page->OnClickEquipmentMaster();
  auto* masters = Shown(UIPanelDefine::EquipmentStrengthenMaster);
  ASSERT_TRUE(masters);
  masters->Call("CheckTabCanSelected", Store(3));
  Run(0.2);
  for (auto* row : masters->Owner().AllBelow<EquipmentStrengthenMasterItem>()) EXPECT_TRUE(row->gotoBtn->ActiveSelf());

  // The weapon adds 40 to the 30 of the two ornaments, which makes the 70 expected below. Taking
  // all off at once must bring the attack back to where it began.
  Grant({{ItemKinds::EquipmentAndDebris, 60011, 1}});
  EquipCGMessage::CG_QuickDress_Equip(1);
  Run(0.5);
  EXPECT_EQ(attack(), before + 70);
  page->OnOneKeyTakeOffBtnClicked();
  Run(0.5);
  // The array on the right holds two null pointers, which stands for both places being empty.
  EXPECT_EQ(GetOrnamentsOnHero(1), (std::array<Ptr<OrnamentDataInfo>, 2>()));
  EXPECT_EQ(attack(), before);
  // Only a line that is showing counts, and it must carry the whole loss: separate lines for -30
  // and -40 would not pass.
  auto isTold = [](auto& line) { return line->Owner().ActiveSelf() && line->text.ends_with(" -70"); };
  EXPECT_TRUE(std::ranges::any_of(shown.attributeChangeAnima->lines, isTold)) << "what ornaments and weapon gave together";
  page->OnOneKeyPutOnBtnClicked();
  Run(0.5);
  EXPECT_EQ(attack(), before + 70);
}

TEST_F(Ornaments, WhatAwakenedHeroesWearIsListedFirst) {
  Grant({{ItemKinds::ornaments, 80001, 1}, {ItemKinds::EquipmentAndDebris, 60011, 2}});
  for (int64_t hero : {1, 2}) EquipCGMessage::CG_QuickDress_Equip(hero, true);
  Run(0.5);
  // Gives the keys of the heroes who wear the first ornament and the first piece of equipment, so
  // that one comparison covers the order of both lists.
  auto first = [] {
    return std::pair(GetShiPingsInBagExcludeExp()[0]->OrnamentBagInfo.heroKey,
                     InListOrder(BagDataCenter::GetEquipsInBag())[0]->equipBagInfo.heroKey);
  };
  // The heroes have the keys 1 and 2, so 3 minus one key gives the other. Whoever leads at first
  // is taken as the stronger; awakening the other one must then put his things on top of both
  // lists.
  auto strongest = first().first, weaker = 3 - strongest;
  const_cast<int&>(HeroDataCenter::GetHeroDataByHeroKey(weaker)->heroTmpl->reincarnation) = 1;
  EXPECT_EQ(first(), std::pair(weaker, weaker));
}

TEST_F(Ornaments, AnEmptyPlaceSaysWhereToGetOneWhenOthersWearThemAll) {
  // The ring is the only ornament for this place, and hero 1 now wears it. Hero 2 therefore has
  // nothing to choose from, in spite of the three beads in the bag.
  OrnamentCGMessage::CG_Dress_Ornaments(1, 1, true);
  Run(0.5);
  ASSERT_EQ(Ring().heroKey, 1);
  EquipSlotCtrl::Others().at(static_cast<int>(EmEquipPosition::FABAO)).open(HeroDataCenter::GetHeroDataByHeroKey(2));
  Run(0.2);
  EXPECT_TRUE(Shown(UIPanelDefine::MaterialOriginPanel));
  EXPECT_FALSE(Shown(UIPanelDefine::ChooseEquipmentPanel));
}

TEST_F(Ornaments, AHeroWhoBeginsAnewTakesThemOff) {
  Grant({{ItemKinds::Diamond, 0, 10000}});
  servers.As(player, [] { Me().Get<OwnedHeroes>().Find(1).lv = 5; });
  OrnamentCGMessage::CG_Dress_Ornaments(1, 1, true);
  Run(0.5);
  ASSERT_EQ(Ring().heroKey, 1);
  HeronewCGMessage::CG_Hero_reset(1, true);
  Run(0.5);
  // Taking off only clears the wearer's key from 1 to 0; the ring stays in the bag, where Ring()
  // still finds it.
  EXPECT_EQ(Ring().heroKey, 0);
}

TEST_F(Ornaments, TheAltarListsAnOrnamentAsSoonAsItHasALevel) {
  constexpr int ornamentsTab = 6;
  auto& list = Open<UIRetrievePanel>(UIPanelDefine::UIRetrievePanel, Args::Of(ornamentsTab))->grid;
  Run(0.2);
  ASSERT_EQ(list->Count(), 0);
  // This is a copy, as auto drops the reference. It is changed and handed to UpdateOrnamentInBag
  // as if the servers had sent it, while their own record stays as it was.
  auto told = Ring();
  for (int lv : {2, 0}) {  // it learns, and begins anew
    told.lv = lv;
    UpdateOrnamentInBag({.statusType = UpdateKind::Changed, .updateOrnamentsList = {told}});
    Run(0.2);
    // The comparison gives 1 or 0 as the expected count: one entry at level 2, none at level 0.
    // The open panel has to follow both changes without being opened again.
    EXPECT_EQ(list->Count(), lv > 0);
  }
}

TEST_F(Ornaments, TheChipListIsStillRequestedAfterNewsOfASingleChip) {
  DynamicDataCenter::RemoveDataMark(EmDataType::ORNAMENTCHIPS_INFO);  // as before the function opens
  ornaments->ornamentsChipLst.clear();
  // The Grant of the base is needed here, since the one in Ornaments would ask for the chip list
  // and so hide what is tested. The news alone puts 1 chip into the emptied list, which must not
  // pass for the whole list of 4.
  PlayingGear::Grant({{ItemKinds::ornaments, 8001101, 1}});
  EXPECT_EQ(ornaments->ornamentsChipLst.size(), 1u);
  OpenPanel(UIPanelDefine::UIOrnamentPickPanel);
  Run(0.5);
  EXPECT_EQ(ornaments->ornamentsChipLst.size(), 4u);
}

TEST_F(Ornaments, ComposingWithASnatchedChipTellsThePlayerAndCorrectsTheList) {
  // The chips vanish on the servers only. The client still believes it can compose, sends the
  // request, and has to learn from the refusal that its list is out of date.
  servers.As(player, [] { Me().Get<OwnedOrnaments>().chips.clear(); });
  ornaments->ComposeOrnamentID = 80002;
  OrnamentCGMessage::CG_Streng_Compose(80002, true);
  Run(0.5);
  EXPECT_TRUE(Shown(UIPanelDefine::UILogPanel)) << "the player is told";
  EXPECT_TRUE(ornaments->ornamentsChipLst.empty());
  // An ornament of the same kind arrives in another way. If the failed attempt were still
  // remembered, this would open the window for a newly made one.
  Grant({{ItemKinds::ornaments, 80002, 1}});
  EXPECT_FALSE(Shown(UIPanelDefine::OrnamentDetailPanel)) << "nobody has made that one";
}

TEST_F(Ornaments, OneTouchMakesAllPossibleOrnamentsAndTheNextCollectsMissingChips) {
  auto kind = OrnamentsTemplateVODataCenter::GetTemplateVO(80002);
  std::vector<RewardSlot> chips{{ItemKinds::Energy, 0, 1000}};
  // Chip i comes 1 + i times, so the first comes twice, the second three times and so on. With the
  // set that was there, the first chip allows three ornaments and is then used up, which is why
  // the chips no longer suffice although others are left over.
  for (int i = 1; i <= kind->stack; ++i) chips.push_back({ItemKinds::ornaments, 80002 * 100 + i, 1 + i});
  Grant(chips);
  ornaments->curQiangDuoOrnamentInfo = 80002;
  auto& page = *OpenPanel(UIPanelDefine::UIOrnamentPickPanel)->Owner().Descendant("ornamentSuiPianPanel");
  Run(0.2);
  size_t before = GetShiPingsInBag().size();
  Main::myIcon = 1;
  page.Tell("OnBtnHeChengClicked");
  Run(0.5);
  EXPECT_EQ(GetShiPingsInBag().size(), before + 3) << "one set was there, and two came";
  ASSERT_FALSE(IsOrnmentChipsEnough(*kind));

  // One chip after another, from made-up players, until none is missing; what came of it is told at the end.
  page.Tell("OnBtnHeChengClicked");
  // Waits at most 100 times 0.2 seconds, that is 20 seconds, and stops as soon as the summary
  // shows. The result panel of a single grab must not be what remains on the screen.
  for (int i = 0; i < 100 && !Shown(UIPanelDefine::CommonRewardPanel); ++i) Run(0.2);
  Main::myIcon = 0;
  EXPECT_TRUE(IsOrnmentChipsEnough(*kind));
  EXPECT_TRUE(Shown(UIPanelDefine::CommonRewardPanel));
  EXPECT_FALSE(Shown(UIPanelDefine::OrnamentQiangDuoResultpanel));
}

TEST_F(Ornaments, StrengtheningUsesUpTheChosenOrnaments) {
  auto* panel = OpenPanel(UIPanelDefine::OrnamentStrengthAndRefiningPanel);
  Run(0.2);
  auto& page = panel->Owner().AllBelow<GrowthPage>()[0]->Owner();
  EXPECT_EQ(page.Descendant("lblName")->Get<Label>()->text, "[1CAEFA]Sparrow Ring[-]") << "in the colour of its quality";
  page.Tell("OnQiangHuaClicked");
  Run(0.3);
  EXPECT_EQ(Ring().lv, 0) << "nothing is chosen";
  int64_t silver = RoleDataCenter::GetMoneyNum(ItemKinds::Silver);
  // Chooses the three beads. Strengthening takes effect only after they have flown to the ring, so
  // level 0 is right after one second, and the result is read after two and a half.
  page.Tell("OnAutoAddClicked");
  page.Tell("OnQiangHuaClicked");
  Run(1);
  EXPECT_EQ(Ring().lv, 0) << "they are still flying";
  Run(1.5);
  EXPECT_EQ(GetShiPingsInBag().size(), 1u);
  // The beads give 150 experience. The first three levels take 20 + 40 + 60 = 120 of it, which
  // leaves 30 towards the next. The silver spent is 150 as well.
  EXPECT_EQ(std::pair(Ring().lv, Ring().exp), std::pair(3, 30)) << "20, 40 and 60 of 150";
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Silver), silver - 150);

  // Giving back undoes all of it: the ring is fresh again, the three beads return to make four
  // ornaments, and the silver is what it was before.
  SmelterCGMessage::CG_Smelter_Recover(ERetrieveItemType::Ornament, {{.key = 1, .itemType = ItemKinds::ornaments}}, true);
  Run(0.5);
  EXPECT_TRUE(GetShiPingByKey(1)->IsFresh());
  EXPECT_EQ(GetShiPingsInBag().size(), 4u) << "what it had learnt from is back";
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Silver), silver);
}

TEST_F(Ornaments, OnlyWhatIsMarkedIsUsedUp) {
  // Twenty more make the list longer than what the grid shows at once, which the scrolling below
  // needs.
  Grant({{ItemKinds::ornaments, 80003, 20}});
  auto* panel = OpenPanel(UIPanelDefine::OrnamentStrengthAndRefiningPanel, GetShiPingByKey(1), false);
  Run(0.2);
  auto& page = panel->Owner().AllBelow<GrowthPage>()[0]->Owner();
  auto& list = *page.Descendant("ornamentListPanel");
  auto* grid = list.GetBelow<UISuperGrid>();
  // Counts the marks on the cells that exist at the moment, not the chosen ornaments. The two
  // differ as soon as the list is scrolled.
  auto marks = [&] {
    int count = 0;
    for (auto* cell : grid->Cells()) count += cell->Owner().Descendant("toggle")->ActiveSelf();
    return count;
  };
  auto choose = [&](int count) {
    page.Tell("OnOpenOrnamentListClicked");
    Run(0.1);
    for (int i = 0; i < count; ++i) grid->Cells()[static_cast<size_t>(i)]->OnClick();
  };
  // The sixth tap must do nothing. Scrolling to the end then shows no marks and scrolling back
  // shows all five, so a mark belongs to the ornament and not to the cell that happens to show it.
  choose(6);
  EXPECT_EQ(marks(), 5) << "no more at once";
  grid->SelectItem(grid->Count() - 1, false, true, false);
  Run(0.1);
  EXPECT_EQ(marks(), 0) << "others are seen now";
  grid->SelectItem(0, false, true, false);
  Run(0.1);
  EXPECT_EQ(marks(), 5);
  list.Tell("OnBtnCancelClicked");
  page.Tell("OnQiangHuaClicked");
  Run(2.5);
  // The sum is 0 only if level and experience both are, so one check covers them.
  EXPECT_EQ(Ring().lv + Ring().exp, 0) << "the choice was given up";

  choose(2);
  list.Tell("OnBtnOKClicked");
  size_t before = GetShiPingsInBag().size();
  page.Tell("OnQiangHuaClicked");
  Run(2.5);
  EXPECT_EQ(GetShiPingsInBag().size(), before - 2);
}

TEST_F(Ornaments, DraggingTheListOfMaterialsDoesntChangeTheShownOrnament) {
  Grant({{ItemKinds::ornaments, 80002, 1}});
  auto* panel = OpenPanel(UIPanelDefine::OrnamentStrengthAndRefiningPanel);
  Run(0.5);
  // The drag begins on a cell of the list and goes 400 to the left. Were it taken as a swipe
  // across the panel behind, the shown ornament would change; the list still being open tells that
  // it wasn't.
  Touch(*this, R"(click City/OrnamentStrengthAndRefiningPanel/useItems0
seconds 0.5
drag City/OrnamentStrengthAndRefiningPanel/ornamentListPanel/grid/0 -400,0
drop
seconds 0.5)");
  EXPECT_TRUE(panel->Owner().Descendant("ornamentListPanel")->Active());
}

TEST_F(Ornaments, RefiningTakesFreshOnesOfTheSameKindFromTheThirdStageOn) {
  Grant({{ItemKinds::NormalItem, 50006, 1000}, {ItemKinds::ornaments, 80001, 1}});
  auto* panel = OpenPanel(UIPanelDefine::OrnamentStrengthAndRefiningPanel, GetShiPingByKey(1), true);
  Run(0.5);
  auto& page = panel->Owner().AllBelow<GrowthPage>()[1]->Owner();
  for (int stage = 1; stage <= 3; ++stage) {
    // The spare ring is counted, but not the one being refined. The count is still 1 before the
    // third stage, so the first two take none, and the third uses the spare up. A fourth tap finds
    // none and leaves the stage at 3.
    EXPECT_EQ(GetJingLianCaiLiaoCountByID(80001, 1), 1);
    page.Tell("OnJingLianClicked");
    Run(0.5);
    EXPECT_EQ(Ring().refinelv, stage);
    EXPECT_TRUE(Scene::Find("refineSuccessDlg")->ActiveSelf());
  }
  EXPECT_EQ(GetJingLianCaiLiaoCountByID(80001, 1), 0);
  page.Tell("OnJingLianClicked");
  Run(0.5);
  EXPECT_EQ(Ring().refinelv, 3);
}

TEST_F(Ornaments, RefiningCountsOnlyOrnamentsThatCanBeUsedUpForIt) {
  // Changes the row of static data in place, so that refining asks for one 80002. The only one is
  // then worn by hero 1, and it must count as missing although it is in the bag.
  RewardSlot& material = const_cast<RefineTemplateVO&>(*StaticDataCenter::GetRefineTemplateData(2, 1)).item;
  material = {ItemKinds::ornaments, 80002, 1};
  Grant({{ItemKinds::ornaments, 80002, 1}});
  int64_t other = GetShiPingsInBagByType(OrnamentsTemplateVODataCenter::GetTemplateVO(80002)->equipType).back()->Key();
  OrnamentCGMessage::CG_Dress_Ornaments(1, other, true);
  OpenPanel(UIPanelDefine::OrnamentStrengthAndRefiningPanel, GetShiPingByKey(1), true);
  Touch(*this, "seconds 0.5\nclick City/OrnamentStrengthAndRefiningPanel/btnRefining\nseconds 0.5");
  EXPECT_TRUE(Shown(UIPanelDefine::MaterialOriginPanel)) << "a hero wears the only one";
}

TEST_F(Ornaments, ASecondQuickTapRefinesNothingMore) {
  Grant({{ItemKinds::NormalItem, 50006, 1000}});
  auto* panel = OpenPanel(UIPanelDefine::OrnamentStrengthAndRefiningPanel, GetShiPingByKey(1), true);
  Run(0.5);
  // No time passes between the taps, so the second comes before the first is answered. There is
  // material enough for both; stage 1 shows that the second was ignored.
  for (int i = 0; i < 2; ++i) TapHastily(*this, *panel->Owner().Descendant("btnRefining"));
  Run(0.5);
  EXPECT_EQ(Ring().refinelv, 1);
}

TEST_F(Ornaments, TheOwnersOfAChipAreShownAlsoAfterARefusedRequest) {
  ornaments->curQiangDuoOrnamentInfo = 80001;
  OpenPanel(UIPanelDefine::UIOrnamentPickPanel);
  Run(0.5);
  servers.Refuse(1);
  Touch(*this, "click City/OrnamentPickPanel/suipianItems1\nseconds 1");  // a missing chip
  servers.Refuse(0);
  EXPECT_TRUE(ornaments->grabRoleInfoList.empty());
  // Nothing is tapped in these ten seconds, so the list can only be filled by the client asking
  // again.
  Run(10);
  EXPECT_FALSE(ornaments->grabRoleInfoList.empty());
}

TEST_F(Ornaments, MissingChipsAreWonFromThoseWhoHaveThem) {
  OrnamentCGMessage::CG_Grab_RoleList(8000102, false, true);
  Run(0.5);
  ASSERT_GT(ornaments->grabRoleInfoList.size(), 1u);
  auto& first = ornaments->grabRoleInfoList[0];
  EXPECT_EQ(std::pair(first.nickname, first.type), std::pair(std::string("Mirelda"), int32_t{RoleInfo::Player}));
  EXPECT_EQ(ornaments->grabRoleInfoList.back().type, RoleInfo::Robot);

  constexpr int tea = 6;
  Grant({{ItemKinds::NormalItem, tea, 500}});
  servers.As(player, [] {
    // Pays one by one until Pay fails, which leaves no energy. The grabs below can then go on only
    // by drinking tea, and that is why its number must fall.
    while (Pay({ItemKinds::Energy, 0, 1})) {}
  });
  OrnamentCGMessage::CG_Grab_OrnamentsChip(1, 80001, GrabWay::AllChips, true);
  Run(0.5);
  // The first chip was there and stays at 2, while the missing second one is won once.
  EXPECT_EQ(std::pair(GetOrnamentChipCount(8000101), GetOrnamentChipCount(8000102)), std::pair(2, 1)) << "only what is missing";
  EXPECT_LT(BagDataCenter::GetItemNumByID(tea), 500);
  EXPECT_TRUE(Shown(UIPanelDefine::OrnamentQiangDuoResultpanel));
}

TEST_F(Ornaments, AConfirmationAboutChipsClosesWhenTheChipsAreGone) {
  constexpr int ring = 80011, chip = 8001101;  // which is listed for its chips only
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 9; });
  Grant({{ItemKinds::ornaments, chip, 1}});
  ornaments->curQiangDuoOrnamentInfo = ring;
  auto* panel = OpenPanel(UIPanelDefine::UIOrnamentPickPanel);
  Run(0.5);
  Touch(*this, "click City/OrnamentPickPanel/btnOneKeyPick");
  auto* question = panel->Owner().Descendant("objOneKeyPickConfirmPanel");
  EXPECT_TRUE(question->Active());
  servers.As(player, [] { Pay({ItemKinds::ornaments, chip, 1}); });  // somebody has snatched it
  // The answer to this request also brings the news of the lost chip. The panel must then turn to
  // another ornament and drop the question, which was about the former one.
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_NE(ornaments->curQiangDuoOrnamentInfo, ring);
  EXPECT_FALSE(question->Active());
}

TEST_F(Ornaments, NobodyRobsWhoHasATruceMeanwhile) {
  constexpr int mirelda = 100, chip = 8000102;
  auto chips = [&] {
    int count = 0;
    servers.As(mirelda, [&] { count = Me().Get<OwnedOrnaments>().chips.at(0).count; });
    return count;
  };
  int before = chips();
  servers.As(mirelda, [] { Me().Get<Truce>().ends = Now() + 60'000; });
  // A grab may fail by chance. Ten requests for five tries each make sure that an unchanged count
  // comes from the truce and not from bad luck.
  for (int i = 0; i < 10; ++i) OrnamentCGMessage::CG_Grab_OrnamentsChip(mirelda, chip, GrabWay::FiveTimes, true);
  Run(1);
  EXPECT_TRUE(Shown(UIPanelDefine::UILogPanel));
  EXPECT_EQ(chips(), before);
}

TEST_F(Ornaments, NobodyFightsForAChipThatIsGone) {
  constexpr int mirelda = 100, chip = 8000102;
  servers.As(mirelda, [] { Me().Get<OwnedOrnaments>().chips.clear(); });  // somebody was faster
  auto energy = RoleDataCenter::GetMoneyNum(ItemKinds::Energy);
  OrnamentCGMessage::CG_Grab_OrnamentsChip(mirelda, chip, GrabWay::Duel, true);
  Run(1);
  EXPECT_TRUE(Shown(UIPanelDefine::UILogPanel));
  // The request has to be turned down before anything is paid for it.
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Energy), energy);
}

TEST_F(Ornaments, PeaceEndsWhenThePlayerHimselfFightsForAChip) {
  Grant({{ItemKinds::NormalItem, 52201, 1}});
  BagInfoCGMessage::CG_UseItem_BagInfo(BagDataCenter::GetItemByID(52201)->Key(), 1, true);
  Run(0.5);
  constexpr int64_t hour = 3'600'000;
  // Times are in milliseconds; the tolerance of one second covers the half second that Run let
  // pass.
  EXPECT_NEAR(RoleDataCenter::Info().nowarTime.Left(), 8 * hour, 1000);
  OrnamentCGMessage::CG_Grab_RoleList(8000102, false, true);
  Run(0.5);
  // These are copies, so they stay valid when the list is replaced. Players stand at the front and
  // robots at the back. From here on, player means the opponent.
  auto [player, robot] = std::pair(ornaments->grabRoleInfoList.front(), ornaments->grabRoleInfoList.back());
  Grant({{ItemKinds::Energy, 0, 1000}});
  OrnamentCGMessage::CG_Grab_OrnamentsChip(robot.rolekey, 8000102, GrabWay::FiveTimes, true);
  Run(0.5);
  EXPECT_GT(RoleDataCenter::Info().nowarTime.Left(), 0);
  OrnamentCGMessage::CG_Grab_OrnamentsChip(player.rolekey, 8000102, GrabWay::FiveTimes, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().nowarTime.Left(), 0);
}

TEST_F(Ornaments, OnlyFightsAgainstPlayersEndATruceAndAreAskedAbout) {
  constexpr int chip = 8000102;
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 9; });
  Grant({{ItemKinds::NormalItem, 52201, 1}, {ItemKinds::Energy, 0, 1000}});
  BagInfoCGMessage::CG_UseItem_BagInfo(BagDataCenter::GetItemByID(52201)->Key(), 1, true);
  auto* panel = OpenPanel(UIPanelDefine::UIOrnamentPickPanel);
  panel->Call("OpenChoosePlayerPanel", Store(chip));
  Run(1);
  auto energy = RoleDataCenter::GetMoneyNum(ItemKinds::Energy);
  Touch(*this,
        "click City/OrnamentPickPanel/pickChoosePlayerPanel/grid/0/btnQiangDuo\nseconds 0.5\nclick "
        "Global/UILogPanel/CancelBtn\nseconds 1");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Energy), energy);

  auto& page = *panel->Owner().Descendant("pickChoosePlayerPanel");
  // The position of the first robot in the list, which is also its index in the grid. The grid is
  // scrolled there first, so that a cell exists to be tapped.
  auto robot =
      std::ranges::find(ornaments->grabRoleInfoList, RoleInfo::Robot, &RoleInfo::type) - ornaments->grabRoleInfoList.begin();
  page.GetBelow<UISuperGrid>()->SelectItem(static_cast<int>(robot), false, true, false);
  Run(0.1);
  page.GetBelow<UISuperGrid>()->GetItemObjectByDataIndex(static_cast<int>(robot))->Tell("OnBtnQiangWuCiClicked");
  Run(0.5);
  EXPECT_FALSE(Shown(UIPanelDefine::UILogPanel));
  auto* result = Shown(UIPanelDefine::OrnamentQiangDuoResultpanel);
  ASSERT_TRUE(result);
  EXPECT_LT(RoleDataCenter::GetMoneyNum(ItemKinds::Energy), energy);
  EXPECT_GT(RoleDataCenter::Info().nowarTime.Left(), 0);
  // The fight may end either way. The player had none of these chips, so having one now means he
  // won, and the expected text and the page's state follow from that. Money and experience come in
  // both cases.
  bool hasChip = GetOrnamentChipCount(chip) > 0;
  auto text = [&](const char* name) { return result->Owner().Descendant(name)->Get<Label>()->text; };
  EXPECT_EQ(text("labelGetSuiPian"), NorvikLocalization::Get(hasChip ? "Ornament_Get_Suipian" : "Ornament_Not_Get_Suipian",
                                                             NameOf(*ornaments->curQiangDuoSPItemVO)));
  EXPECT_NE(text("labelMoney"), "0");
  EXPECT_NE(text("labelExp"), "0");
  result->CloseClick();
  Run(0.5);
  EXPECT_EQ(page.Active(), !hasChip) << "the same chip is still wanted";
}

TEST_F(Ornaments, AfterARefusedMakingALaterOrnamentOpensNoWindow) {
  ornaments->curQiangDuoOrnamentInfo = 80002;
  OpenPanel(UIPanelDefine::UIOrnamentPickPanel);
  Run(0.5);
  servers.Refuse(1);
  Touch(*this, "click City/OrnamentPickPanel/btnHeCheng\nseconds 3");
  servers.Refuse(0);
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
  // The refused attempt must leave no trace: this ornament is of the very kind that couldn't be
  // made, and still no window may open for it.
  Grant({{ItemKinds::ornaments, 80002, 1}});
  EXPECT_FALSE(Shown(UIPanelDefine::OrnamentDetailPanel)) << "it came by itself";
}
