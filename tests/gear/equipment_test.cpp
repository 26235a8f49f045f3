/*
 * Equipment tests drive the bag, the hero page and the panels for enhancing, refining and
 * compounding against a game server in the same process. Pieces are given or altered on the
 * server's side, the client is told of them or loads the role anew, and buttons are then pressed
 * through the panels' own handlers. Each press needs a `Run` before its outcome is read, since the
 * answer and the animations take time. `servers.Refuse` and `servers.Fail` stay in force until
 * they are undone, so tests that go on afterwards reset them.
 */
#include "core/localization.h"
#include "core/text.h"
#include "gear/enhance/equip_enhance_panel.h"
#include "gear/equip_detail.h"
#include "gear/ids.h"
#include "hero/bag/bag_entry.h"
#include "hero/hero_attributes.h"
#include "hero/hero_info_panel.h"
#include "hero/ids.h"
#include "net/service.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/purse.h"

using namespace BagDataCenter;

namespace {
struct WornEquipment : PlayingScreens {
  // A role of level 30 with four better pieces in the bag, the first of them a weapon.
  void SetUp() override {
    // The base comes first, because the pieces below are given to the player it has set up.
    PlayingScreens::SetUp();
    servers.As(player, [] {
      // At this level the enhancing page shows a limit of 60, on which the tests that start from
      // level 59 or 60 rely.
      Me().Get<RoleInfoBean>().lv = 30;
      for (int id : {60011, 60012, 60013, 60014}) Give({ItemKinds::EquipmentAndDebris, id, 1});
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  }
  // Panels and requests name a piece by its key, which is known only once the bag has arrived.
  // With several pieces of one id the first is taken, and 0 means that there is none.
  int64_t KeyOf(int id) {
    for (auto& piece : GetEquipsInBag())
      if (piece->equipBagInfo.equipId == id) return piece->equipBagInfo.key;
    return 0;
  }
  // The page on which a piece is refined, for a player who has so many stones for it.
  UIEquipRefiningPanel& RefiningWith(int stones, int64_t piece) {
    servers.As(player, [=] { Give({ItemKinds::NormalItem, 50006, stones}); });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    // The first argument picks the page: 1 is enhancing, 2 is refining. The page belongs to the
    // panel, so the reference is good only as long as the panel exists.
    auto* panel =
        Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel, Args::Of(2, GetEquipByKey(piece)));
    return *panel->enquipRefiningPanel;
  }
  // Finds a panel that a click has opened rather than the test. It can be null, so check it before
  // use.
  template <class T>
  T* Shown(const char* id) {
    return UIPanelManagerGlobal::instance->TryGetPanelCtrl<T>(id);
  }
  // Looks for the localized text anywhere within a label, so a message with names or numbers
  // around it is found too.
  static bool Reads(const char* key) {
    auto labels = UIPanelManagerGlobal::instance->Owner().AllBelow<Label>();
    return std::ranges::any_of(
        labels, [text = NorvikLocalization::Get(key)](auto* label) { return label->text.find(text) != std::string::npos; });
  }
  // Counts the attributes that the page itself marks as full, not those that the data would make
  // full. There are four, so 4 means that the piece is ready for its next stage.
  static auto CountFull(const UIEquipRefiningPanel& page) {
    return std::ranges::count_if(page.refineAtts, [](auto& one) { return one->lblAddValue->text.ends_with("MAX"); });
  }
};
}  // namespace

TEST_F(WornEquipment, EquipmentInTheBagDoesntStrengthenHeroes) {
  // A copy, so that changing its key below leaves the hero in the data center as it is.
  auto hero = *HeroDataCenter::GetHeroDataByHeroKey(1)->heroServerData;
  int own = HeroDataCenter::GetHeroTDAttack(hero, false);
  // A piece that nobody wears carries hero key 0 as well. Comparing keys alone would count the
  // whole bag as worn by this hero.
  hero.key = 0;  // as of somebody whom the player doesn't own
  EXPECT_EQ(HeroDataCenter::GetHeroTDAttack(hero, false), own);
}

TEST_F(WornEquipment, AHeroPutsAPieceOnFromItsPageAndIsStrongerForIt) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(1);
  int attack = hero->heroServerData->attack;
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::EquipmentPage, 1));
  auto* weapon = page->equipmentPage->Owner().GetBelow<EquipSlotCtrl>();
  EXPECT_TRUE(weapon->redPoint->ActiveSelf());
  weapon->OnClick();
  auto* chooser = manager->TryGetPanel(UIPanelDefine::ChooseEquipmentPanel);
  ASSERT_TRUE(chooser && chooser->isUIActive());
  // The chooser fills its grid after opening; without this wait there would be no cell to click.
  Run(0.2);
  auto* grid = chooser->Owner().GetBelow<UISuperGrid>();
  ASSERT_EQ(grid->Count(), 1) << "only weapons";
  chooser->Call("OnCellClick", Store(grid->Cells()[0]));
  auto* details = Shown<UIEquipDetailPanel>(UIPanelDefine::UIEquipDetailPanel);
  ASSERT_TRUE(details && details->isUIActive());
  // The same button serves both ways: here it puts the piece on, and further down, when the piece
  // is worn, it takes it off.
  details->detailPanel2->button1->OnClick();
  Run(1);
  EXPECT_FALSE(details->isUIActive());
  EXPECT_FALSE(chooser->isUIActive());
  ASSERT_TRUE(GetEquipsInHeroPosition(EmEquipPosition::WUQI, 1));
  EXPECT_EQ(HeroDataCenter::GetHeroDataByHeroKey(1)->heroServerData->attack, attack + 40);
  // The better weapon is no longer in the bag but on the hero, so nothing is left to point out.
  EXPECT_FALSE(weapon->redPoint->ActiveSelf());
  // Shows the piece by its id alone in the panel that has just served a hero, so the hero's icon
  // must not linger from before.
  MUtils::ShowItemPoptips(ItemKinds::EquipmentAndDebris, 60011, nullptr);
  EXPECT_FALSE(details->detailPanel2->heroIcon->Owner().ActiveSelf()) << "it is shown for no hero";
  details->ClosePanel();

  weapon->OnClick();  // shows what is worn now, and by whom
  EXPECT_TRUE(details->detailPanel2->heroIcon->Owner().ActiveSelf());
  details->detailPanel2->button1->OnClick();
  Run(1);
  EXPECT_FALSE(GetEquipsInHeroPosition(EmEquipPosition::WUQI, 1));
  EXPECT_EQ(HeroDataCenter::GetHeroDataByHeroKey(1)->heroServerData->attack, attack);
}

TEST_F(WornEquipment, TheLineUpOffersWhatOtherHeroesWearToo) {
  // Hero 2 gets the only better weapon first, so the single entry offered to hero 1 is one already
  // worn.
  EquipCGMessage::CG_Dress_Equip(2, KeyOf(60011), true);
  Run(0.5);
  auto* panel =
      OpenPanel(UIPanelDefine::HeroChooseEquimentPanel, EmEquipPosition::WUQI, nullptr, HeroDataCenter::GetHeroDataByHeroKey(1));
  Run(0.2);
  ASSERT_EQ(panel->Owner().GetBelow<UISuperGrid>()->Count(), 1);
  panel->Call("OnPutOnClick");
  Run(1);
  EXPECT_FALSE(panel->isUIActive());
  EXPECT_TRUE(GetEquipsInHeroPosition(EmEquipPosition::WUQI, 1));
  // A piece is worn by one hero at a time: putting it on hero 1 takes it from hero 2.
  EXPECT_FALSE(GetEquipsInHeroPosition(EmEquipPosition::WUQI, 2));

  // The bag has no piece for this place. The panel must stay open with its message and without the
  // button, instead of closing or offering the weapon from before.
  OpenPanel(UIPanelDefine::HeroChooseEquimentPanel, EmEquipPosition::FABAO, nullptr, HeroDataCenter::GetHeroDataByHeroKey(1));
  Run(0.2);
  EXPECT_TRUE(panel->isUIActive()) << "it says that there is nothing";
  EXPECT_FALSE(panel->Owner().Descendant("btnZhuangBei")->Active());
}

TEST_F(WornEquipment, OnePressDressesAHeroInTheBest) {
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::EquipmentPage, 1));
  page->equipmentPage->OnOneKeyPutOnBtnClicked();
  Run(0.5);
  auto worn = GetEquipsOnHero(1);
  ASSERT_TRUE(worn[0] && worn[1] && worn[2] && worn[3]);
  EXPECT_EQ(worn[1]->equipBagInfo.equipId, 60012) << "not the plain hat";
  page->equipmentPage->OnOneKeyPutOnBtnClicked();
  Run(0.5);
  // The second press finds the best already worn and has to say so, rather than do nothing
  // visibly.
  EXPECT_TRUE(Reads("Equip_NothingBetter"));
  page->equipmentPage->OnClickEquipmentMaster();
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::EquipmentStrengthenMaster));
  servers.Refuse(1);
  page->equipmentPage->OnOneKeyTakeOffBtnClicked();
  Run(0.5);
  servers.Refuse(0);
  // The key is noted when the request is sent, for the news that follows. After a refusal no such
  // news comes, so it must be cleared, or a later unrelated change would be taken for this one.
  EXPECT_EQ(HeroDataCenter::heroes->equipmentChangedHeroKey, 0) << "what changes the hero next isn't shown as new gear";
  page->equipmentPage->OnOneKeyTakeOffBtnClicked();
  Run(0.5);
  // Both lists being of one length means that no hero wears anything any more.
  EXPECT_EQ(GetEquipsNotInHero().size(), GetEquipsInBag().size());
}

TEST_F(WornEquipment, ReachingTheNextEquipmentMasterIsntAnnouncedAsALoss) {
  // The pieces have to be worn, as the master's level comes from what a hero wears and not from
  // the bag.
  EquipCGMessage::CG_QuickDress_Equip(1, true);
  // Sets every piece to one level and watches the screen for four seconds. The message is gone
  // after a while, so it is looked for every tenth of a second and remembered once seen.
  auto hears = [this](int level) {
    servers.As(player, [=] {
      for (auto& piece : Me().Get<OwnedItems>().equips) piece.lv = level;
    });
    RoleCGMessage::CG_Loading_Role(true);
    bool isOfLoss = false;
    for (int i = 0; i < 40; ++i) {
      Run(0.1);
      isOfLoss |= Reads("EquipMaster_EquipOff");
    }
    return isOfLoss;
  };
  EXPECT_FALSE(hears(5));
  EXPECT_FALSE(hears(10));
  // From 10 down to 4 is a real loss. It also shows that the two checks above would have noticed
  // the message.
  EXPECT_TRUE(hears(4));
}

TEST_F(WornEquipment, EnhancingCostsGoldAndEndsAtTheRolesOwnLimit) {
  int64_t key = KeyOf(60011);
  auto* panel =
      Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel, Args::Of(1, GetEquipByKey(key)));
  auto gold = RoleDataCenter::Resources().gold;
  auto& page = *panel->enquipAttPanel;
  EXPECT_EQ(page.lblbasicLevel->text, "0 / 60");
  page.OnBtnQiangHuaClicked();
  Run(4);  // its numbers count up first
  EXPECT_EQ(GetEquipByKey(key)->equipBagInfo.lv, 1);
  EXPECT_EQ(page.lblbasicLevel->text, "1 / 60");
  // The price is that of the first level, and it is taken once for the one press.
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold - EquipMoneyTemplateVO::Of(EmEquipPosition::WUQI, 2, 1));

  servers.As(player, [key] {
    auto& piece = Me().Get<OwnedItems>().Equip(key);
    piece.lv = 60;
    // The level was written straight into the record, so the client has to be told of the changed
    // piece.
    TellEquip(UpdateKind::Changed, piece);
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // Read again after the role was loaded, so that the comparison covers the last press alone.
  gold = RoleDataCenter::Resources().gold;
  page.OnBtnQiangHuaClicked();
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold);
}

TEST_F(WornEquipment, LuckBeyondTheLevelLimitIsntAnnounced) {
  int64_t key = KeyOf(60011);
  auto* panel =
      Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel, Args::Of(1, GetEquipByKey(key)));
  auto& page = *panel->enquipAttPanel;
  // Luck is random, so one press proves little; twenty make it likely that a lucky one is among
  // them. Each round sets the piece back to 59, where a lucky press would bring more levels than
  // the one that is left.
  for (int i = 0; i < 20; ++i) {
    servers.As(player, [key] {
      Me().Get<RoleInfoBean>().vipLv = 9;  // who is lucky often
      Give({ItemKinds::Silver, 0, 1'000'000});
      auto& piece = Me().Get<OwnedItems>().Equip(key);
      piece.lv = 59;
      TellEquip(UpdateKind::Changed, piece);
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.3);
    page.OnBtnQiangHuaClicked();
    Run(0.3);
    ASSERT_EQ(GetEquipByKey(key)->equipBagInfo.lv, 60);
    // Only one level was gained, so the text has to be that of an ordinary success, whatever the
    // luck was.
    ASSERT_EQ(page.successTip->lblSuccessText->text, NorvikLocalization::Get("EquipStrength_NotCrit"));
  }
}

TEST_F(WornEquipment, TheGainsOfAnEnhancedPieceVanishWhenTheNextIsShown) {
  auto* panel =
      Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel, Args::Of(1, GetEquipByKey(KeyOf(60011))));
  auto& page = *panel->enquipAttPanel;
  page.OnBtnQiangHuaClicked();
  // Short enough that the gains are still on the screen; after a longer wait they might vanish by
  // themselves and the test would show nothing.
  Run(0.4);
  EXPECT_TRUE(page.attributeChangeAnima->delta[0]->Owner().ActiveSelf());
  // The piece may be the last in the list, so the test goes to whichever side has a neighbour.
  page.btnNext->ActiveSelf() ? page.OnNextEquipBtnClicked() : page.OnPreEquipBtnClicked();
  Run(0.1);
  EXPECT_FALSE(page.attributeChangeAnima->delta[0]->Owner().ActiveSelf());
}

TEST_F(WornEquipment, APlaceShowsOnlyWhatBelongsThereAndTellsOfABetterPiece) {
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::EquipmentPage, 1));
  auto* place = page->equipmentPage->Owner().GetBelow<EquipSlotCtrl>();
  constexpr int weapon = 1;
  // Makes a piece on the client alone; the server and the bag know nothing of it.
  auto worn = [](int id, int64_t hero) { return Make<EquipDataInfo>(EquipBagInfo{.equipId = id, .lv = 7, .heroKey = hero}); };
  struct {
    const char* what;
    Value thing;
    bool isShown, hasBetter;
  } cases[] = {{"nothing", {}, false, true},
               {"what isn't equipment", Make<RewardData>(), false, true},
               {"a worse piece than the bag holds", worn(60001, 1), true, true},
               {"one as good", worn(60011, 1), true, false}};
  // One slot takes all cases in turn, so each also checks that nothing of the case before remains.
  // The bag holds 60011 throughout: an empty slot or 60001 has something better, while a worn
  // 60011 has not, since equal isn't better.
  for (auto& [what, thing, isShown, hasBetter] : cases) {
    place->SetEquipWithBagInfo(thing, weapon);
    EXPECT_EQ(place->equipmentData != nullptr, isShown) << what;
    EXPECT_EQ(place->equipmentIcon->Owner().ActiveSelf(), isShown) << what;
    EXPECT_EQ(place->emptyIcon->ActiveSelf(), !isShown) << what;
    EXPECT_EQ(place->redPoint->ActiveSelf(), hasBetter) << what;
  }
}

TEST_F(WornEquipment, RefiningIsTriedKeptAndLeadsToTheNextStage) {
  int64_t key = KeyOf(60011);
  servers.As(player, [] {
    Give({ItemKinds::NormalItem, 50006, 500});
    // A second piece of the same id, to be used up by the next stage. The key was taken before, so
    // it names the first one.
    Give({ItemKinds::EquipmentAndDebris, 60011, 1});
  });
  auto* panel =
      Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel, Args::Of(2, GetEquipByKey(key)));
  auto& page = *panel->enquipRefiningPanel;
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // Tries are random, so their number isn't known beforehand. The bound of 400 keeps a piece that
  // never gets full from running the test forever.
  for (int i = 0; i < 400 && !page.objRefineUpLevel->ActiveSelf(); ++i) {
    auto before = GetEquipRefineInfoByKey(key).equipFinishSuccinct.Values();
    page.OnBtnRefineClicked();
    Run(0.1);
    // A try is put into `equipCurSuccinct` alone. `equipFinishSuccinct`, which counts for the
    // hero, changes when the player accepts it.
    EXPECT_EQ(GetEquipRefineInfoByKey(key).equipFinishSuccinct.Values(), before) << "nothing is kept unasked";
    // The button is there only while a result waits to be accepted, so a press at other times is
    // avoided.
    if (page.btnReplace->Owner().ActiveSelf()) {
      auto full = CountFull(page);
      page.OnBtnReplaceClicked();
      Run(0.1);
      EXPECT_GE(CountFull(page), full) << "what is full stays so";
    }
  }
  // The loop may also have ended at its bound, and then the rest would make no sense.
  ASSERT_TRUE(page.objRefineUpLevel->ActiveSelf());
  page.OnBtnUpLevelClicked();
  Run(0.5);
  EXPECT_EQ(GetEquipRefineLev(key), 1);
  EXPECT_TRUE(page.refineSuccessDlg->Owner().Active());
  EXPECT_EQ(GetEquipNumByIdNotInHero(60011), 1) << "the copy was used up, not the piece";
  auto refined = GetEquipRefineInfoByKey(key);
  // The next stage begins its own values anew, so the attack of the finished one must be added
  // from elsewhere: 50 remains although nothing has been refined since.
  EXPECT_EQ(GetEquipmentRefineAttValue(SuccinctTemplateVODataCenter::GetTemplateVO(60011), refined, HeroAttributes::Attack), 50)
      << "what was full still counts";
}

TEST_F(WornEquipment, RefiningGoesOnByItselfUntilAllIsFullOrNothingCanBePaid) {
  int64_t key = KeyOf(60011);
  auto* panel =
      Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel, Args::Of(2, GetEquipByKey(key)));
  auto& page = *panel->enquipRefiningPanel;
  auto stones = [] { return BagDataCenter::GetItemNumByID(50006); };
  auto label = [&] { return page.labelAutoRefine->text; };
  // The caption at rest. The tests tell by it whether refining is going on, since the same button
  // starts and stops it.
  auto quiet = label();
  auto bring = [this](int count) {
    servers.As(player, [=] { Give({ItemKinds::NormalItem, 50006, count}); });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  };
  bring(5);
  page.OnBtnAutoRefine();
  EXPECT_NE(label(), quiet);
  Run(5);
  EXPECT_EQ(label(), quiet);
  // The first of the two ends: the stones run out before the attributes are full, and the page
  // goes back to rest by itself.
  EXPECT_EQ(stones(), 0);
  EXPECT_LT(CountFull(page), 4);
  bring(2000);
  page.OnBtnAutoRefine();
  Run(60);
  EXPECT_EQ(label(), quiet);
  EXPECT_TRUE(page.objRefineUpLevel->ActiveSelf());
  // The other end: stones are left, so it was the full attributes that stopped it and not the lack
  // of means.
  EXPECT_GT(stones(), 0);
}

TEST_F(WornEquipment, WhatATryHasBroughtIsSeenBeforeTheNextOne) {
  int64_t key = KeyOf(60011);
  auto& page = RefiningWith(5, key);
  Run(0.5);
  TapHastily(*this, page.btnRefine->Owner());
  Run(0.5);
  // `succinctTimes` counts the tries made. A second tap getting through before the result was seen
  // would make it 2.
  EXPECT_EQ(GetEquipRefineInfoByKey(key).equipCurSuccinct.succinctTimes, 1);
}

TEST_F(WornEquipment, RefiningByItselfWaitsForWhatATryHasBrought) {
  int64_t key = KeyOf(60011);
  auto& page = RefiningWith(500, key);
  int tries = 0;
  // Counts answers to refining requests and no others, so requests still held back by the server
  // don't show up here.
  Instead answered(NetService::screens::answered, [&](const MsgWriter& request, int64_t) {
    tries += request.messageID == EquipCGMessage::CG_Succinct_Equip.id;
  });
  // Answers to refining are held back from here until `LetGo`, which gives the test time to
  // disturb the page while a try is under way.
  servers.Fail(Str(EquipCGMessage::CG_Succinct_Equip.id), Fault::Hold);
  auto stones = BagDataCenter::GetItemNumByID(50006);
  page.OnBtnAutoRefine();
  for (int i = 0; i < 10; ++i) {
    DynamicDataCenter::ReceiveData(EmDataType::ITEM_IN_SLOT);  // as when the bag changes meanwhile
    Run(0.1);
  }
  page.OnBtnAutoRefine();  // the player stops it, and goes on
  page.OnBtnAutoRefine();
  Run(0.5);
  // Still nothing has been answered, so whatever the page sent is waiting at the server.
  EXPECT_EQ(tries, 0);
  servers.LetGo();
  Run(0.1);
  // Exactly one: neither the news of the bag nor stopping and starting may have sent a second try
  // behind the first.
  EXPECT_EQ(tries, 1);
  RoleCGMessage::CG_Loading_Role(true);
  Run(5);
  EXPECT_GT(tries, 2) << "it goes on";
  EXPECT_LT(BagDataCenter::GetItemNumByID(50006), stones);
  manager->ClosePanel(UIPanelDefine::EquipEnhanceAndRefiningPanel);
  Run(0.5);
  // Read only after half a second, so that a try already under way when the panel closed isn't
  // taken for a new one.
  stones = BagDataCenter::GetItemNumByID(50006);
  Run(2);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50006), stones) << "until the player leaves";
}

TEST_F(WornEquipment, RefiningWithDiamondsLosesNothing) {
  int64_t key = KeyOf(60011);
  servers.As(player, [] { Give({ItemKinds::NormalItem, 50006, 40}); });
  for (int i = 0; i < 40; ++i) {
    // Mode 3 is the one paid with diamonds as well as stones.
    EquipCGMessage::CG_Succinct_Equip(key, 3, 1, true);
    Run(0.1);
    auto tried = GetEquipRefineInfoByKey(key).equipCurSuccinct;
    ASSERT_EQ(tried.succinctTimes, i + 1);
    // The smallest of the four changes decides: if it is at least 0, no attribute went down. Each
    // result is accepted afterwards, so later tries start from higher values.
    EXPECT_GE(std::min({tried.value1, tried.value2, tried.value3, tried.value4}), 0);
    EquipCGMessage::CG_SuccinctConfirm_Equip(key, true);
    Run(0.1);
  }
}

TEST_F(WornEquipment, EachRefiningBeginsWithASingleTryForStones) {
  auto open = [this] {
    return Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel,
                                                Args::Of(2, GetEquipByKey(KeyOf(60011))));
  };
  auto* panel = open();
  auto& page = *panel->enquipRefiningPanel;
  page.costTabs->SelectTab(2);
  page.timesTabs->SelectTab(1);
  page.OnNextEquipBtnClicked();
  // Going to a neighbouring piece keeps the chosen tabs; only closing and opening the panel puts
  // both back to 0, as checked below.
  EXPECT_EQ(page.costTabs->curSelect, 2) << "the choice holds for the next piece";
  panel->CloseClick();
  Run(1);
  auto& again = *open()->enquipRefiningPanel;
  EXPECT_EQ(again.costTabs->curSelect, 0);
  EXPECT_EQ(again.timesTabs->curSelect, 0);
}

TEST_F(WornEquipment, ThreePiecesMakeABetterOne) {
  servers.As(player, [] {
    Give({ItemKinds::EquipmentAndDebris, 60001, 7});
    auto& owned = Me().Get<OwnedItems>();
    // A result left unaccepted must not keep a piece from being counted as material, which the
    // count of seven below confirms.
    for (auto& piece : owned.equips) owned.refined[piece.key].equipCurSuccinct.value1 = -1;  // a try that wasn't kept
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* panel = OpenPanel(UIPanelDefine::EquipCompoundPanel);
  auto text = [&](const char* name) { return panel->Owner().Descendant(name)->GetBelow<Label>()->text; };
  EXPECT_EQ(text("lblOwnedCount"), "7 / 3");
  EXPECT_TRUE(panel->Owner().Descendant("tabDots0")->ActiveSelf());
  // A dot marks a tab where something can be compounded, so a tab without enough pieces has none.
  EXPECT_FALSE(panel->Owner().Descendant("tabDots3")->ActiveSelf());
  EXPECT_EQ(text("costMoney"), MUtils::FormatNumber(2000));
  // Seven pieces would do for two compoundings; after this one is made: 7 - 3 leaves 4, and the
  // 60011 from the start becomes two.
  panel->Call("SubtractClick");
  panel->Call("CompoundClick");
  // Three more pieces come and go while the request waits, so the numbers end as if nothing had
  // happened. The panel is drawn anew for each, and must still compound once, as chosen.
  for (auto kind : {UpdateKind::Added, UpdateKind::Deleted}) {  // the bag changes before it is sent
    UpdateEquipInBag(
        {.bagType = BagKind::Equip, .statusType = kind, .updateEquipBagList = {{.key = 8000, .equipId = 60001, .count = 3}}});
    Run(0.3);
  }
  Run(2);
  EXPECT_EQ(GetEquipNumById(60001), 4);
  EXPECT_EQ(GetEquipNumById(60011), 2);
  auto isAtWork = [&] { return panel->Owner().Descendant("zhezhao")->ActiveSelf(); };
  EXPECT_FALSE(isAtWork());
  servers.Refuse(1);
  panel->Call("CompoundClick");
  Run(0.7);
  // Shortly after the press the panel is still busy, refused or not. It has to become free again
  // afterwards, or the next press would have no effect.
  EXPECT_TRUE(isAtWork());
  Run(1.3);
  EXPECT_FALSE(isAtWork());
  EXPECT_EQ(GetEquipNumById(60001), 4);
  servers.Refuse(0);
  panel->Call("CompoundClick");
  Run(2);
  EXPECT_EQ(GetEquipNumById(60001), 1);

  // Some servers tell of pieces that are alike at once.
  UpdateEquipInBag({.bagType = BagKind::Equip,
                    .statusType = UpdateKind::Added,
                    .updateEquipBagList = {{.key = 9000, .equipId = 60001, .count = 5}}});
  Run(0.2);
  // One entry may stand for many pieces, so counts are added up: the one that was left and five
  // from this entry make 6.
  EXPECT_EQ(text("lblOwnedCount"), "6 / 3");
}

TEST_F(WornEquipment, ThePriceOfRefiningDependsOnItsModeAndNumberOfTries) {
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().vipLv = 9;
    for (auto& thing :
         {RewardSlot{ItemKinds::NormalItem, 50006, 500}, {ItemKinds::Silver, 0, 1'000'000}, {ItemKinds::Diamond, 0, 10'000}})
      Give(thing);
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  int64_t key = KeyOf(60011);
  auto& page = *Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel, Args::Of(2, GetEquipByKey(key)))
                    ->enquipRefiningPanel;
  // Both tables are indexed as the tabs are: the way picks what is paid besides stones, the number
  // picks how many tries one press makes.
  const EItemType kinds[] = {ItemKinds::None, ItemKinds::Silver, ItemKinds::Diamond};
  const int numbers[] = {1, 5, 10};
  for (int way = 0; way < 3; ++way)
    for (int number = 0; number < 3; ++number) {
      page.CheckRefineCost(way);
      page.CheckRefineTimes(number);
      // The tabs count from 0 and the templates from 1. The first item of a template is the
      // stones, and the second, which the first way doesn't use, is the money.
      auto& row = *SuccinctIDTemplateVODataCenter::GetTemplateVO(way + 1);
      auto besides = [&] { return kinds[way] ? RoleDataCenter::GetMoneyNum(kinds[way]) : 0; };
      auto stones = BagDataCenter::GetItemNumByID(50006), more = besides();
      page.OnBtnRefineClicked();
      Run(0.2);
      // Prices are per try: with the second number, five tries cost five times the template's
      // stones, and the money is multiplied in the same way.
      EXPECT_EQ(BagDataCenter::GetItemNumByID(50006), stones - row.items[0].count * numbers[number]) << way << number;
      EXPECT_EQ(besides(), more - (way > 0 ? row.items[1].count * numbers[number] : 0)) << way << number;
      EXPECT_EQ(GetEquipRefineInfoByKey(key).equipCurSuccinct.succinctTimes > 0, true);
    }
}

// Some servers tell of pieces that are alike at once, and of each that a hero wears beside them, by the same key.
TEST_F(WornEquipment, PiecesThatShareAKeyAreToldApart) {
  constexpr int64_t key = 9000;
  auto tell = [](UpdateKind kind, EquipBagInfo piece) {
    UpdateEquipInBag({.bagType = BagKind::Equip, .statusType = kind, .updateEquipBagList = {piece}});
  };
  tell(UpdateKind::Added, {.key = key, .equipId = 60021, .heroKey = 1, .count = 1});
  // Same key, but no hero: four pieces that lie in the bag. The key and the hero's key together
  // tell them from the one worn by hero 1.
  tell(UpdateKind::Added, {.key = key, .equipId = 60021, .count = 4});
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::EquipmentPage, 2));
  page->equipmentPage->Owner().GetBelow<EquipSlotCtrl>()->OnClick();
  Run(0.2);
  auto* chooser = manager->TryGetPanel(UIPanelDefine::ChooseEquipmentPanel);
  chooser->Call("OnCellClick", Store(chooser->Owner().GetBelow<UISuperGrid>()->Cells()[0]));
  auto& card = *Shown<UIEquipDetailPanel>(UIPanelDefine::UIEquipDetailPanel)->detailPanel2;
  EXPECT_EQ(card.icon->itemId, 60021);
  // Looking the clicked piece up by its key alone could find the one of hero 1 and show that
  // hero's icon.
  EXPECT_FALSE(card.heroIcon->Owner().ActiveSelf()) << "it is one of those that nobody wears";

  auto& raised = *Open<UIEquipEnhanceAndRefiningPanel>(UIPanelDefine::EquipEnhanceAndRefiningPanel)->enquipAttPanel;
  // The piece shown at first counts as seen. Stepping by key alone could lead back to the first of
  // two entries that share one, so the bound of 100 ends what would otherwise go round forever.
  size_t seen = 1;
  for (; raised.btnNext->ActiveSelf() && seen < 100; ++seen) raised.OnNextEquipBtnClicked();
  EXPECT_EQ(seen, GetEquipsInBag().size());

  // The news names no hero, so it concerns the pieces in the bag; the worn one with the same key
  // has to stay.
  tell(UpdateKind::Deleted, {.key = key});  // a key is enough
  EXPECT_FALSE(GetEquipByKey({key, 0}));
  EXPECT_TRUE(GetEquipByKey({key, 1}));
}
