/*
 * Plays the compounding of heroes through its panels against a running server and checks both what
 * the panels show and what becomes of the heroes. Code inside servers.As changes the server's
 * state only; the client hears of it with the answer to a later request, which is why tests lock
 * some hero and then let time run before they read client data. Heroes are addressed by key: the
 * player begins with 1 to 3, so the first one granted is 4. A compounding goes from picks on the
 * main panel to a window that asks, and only its confirmation uses heroes up.
 */
#include "core/text.h"
#include "hero/compound/compound_panel.h"
#include "hero/compound/ids.h"
#include "hero/compound/one_key_compound.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_messages.h"
#include "hero/hero_sheet.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "player/ids.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"

using namespace HeroDataCenter;

namespace {
struct Compound : PlayingScreens {
  // Searches the cells now in the grid, so tests let time run after opening the panel before they
  // call it. The result is null when no cell shows the hero, and callers hand it straight on to
  // OnClickHero.
  UIChooseHeroItem* Item(HeroCompoundPanel& panel, int64_t key) {
    for (auto* cell : panel.heroSuperGrid->Cells())
      if (auto* item = dynamic_cast<UIChooseHeroItem*>(cell); item->data.heroKey == key) return item;
    return nullptr;
  }
};

TEST_F(Compound, AHeroRisesByARecipeThatUsesUpAnother) {
  servers.As(player, [] {
    GrantHero(10030);
    GrantHero(10030);
  });  // 4 and 5, beside 2
  // Heroes 4 and 5 are granted alike, and this formation is all that sets them apart. So when 5
  // leaves the slot unfilled and 4 fills it, the guard duty is the cause and not the recipe.
  CommonFormation::SaveFormation(CommonFormation::PVPFormationTag_MineralDefense, {5});
  Run(0.5);
  auto* panel = Open<HeroCompoundPanel>(UIPanelDefine::heroCompoundPanel);
  Run(0.2);
  panel->OnClickHero(Item(*panel, 2));
  ASSERT_TRUE(panel->materialItemTable->ActiveSelf());
  panel->OnClickHero(Item(*panel, 5));
  EXPECT_FALSE(panel->materialItemArray[1]->IsFull()) << "it guards the mine";
  // Hero 2 isn't clicked again after this, so picking 4 can only fill the slot if the first choice
  // has outlived both the change of tab and the server's answer.
  panel->btnTabCtrl->SelectTab(3);             // who was chosen stays
  HeronewCGMessage::CG_Lock_Hero(1, 1, true);  // from what happens unasked
  Run(0.5);
  panel->OnClickHero(Item(*panel, 4));
  EXPECT_TRUE(panel->materialItemArray[1]->IsFull());
  panel->OnClickSureBtn();
  Run(0.5);
  auto* question = manager->TryGetPanelCtrl<HeroCompoundShowPanel>(UIPanelDefine::UIHeroCompoundShowPanel);
  ASSERT_TRUE(question && question->isUIActive());
  question->OnClickSureBtn();
  Run(3);  // light gathers first
  // The hero that rises keeps key 2 and changes its template, while the material's key ceases to
  // exist.
  EXPECT_EQ(GetHeroDataByHeroKey(2)->heroTmpl->heroID, 10031);
  EXPECT_FALSE(GetHeroDataByHeroKey(4));
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIHeroComposePanel)) << "a new form is presented";
}

TEST_F(Compound, TheHeroPageBelowTheAltarDoesntAnnounceWhatHappensThere) {
  servers.As(player, [] {
    GrantHero(10030);
    GrantHero(10031);
  });                                          // 4 and 5, beside 2
  HeronewCGMessage::CG_Lock_Hero(1, 5, true);  // its answer brings them
  Run(0.5);
  // The list gives the order in which the page turns. With 2, 4, 5 the material stands between the
  // other two, which the last step of this test depends on.
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel,
                                     Args::Of(0, 5, HeroListSortType::SortByNone, std::vector<int64_t>{2, 4, 5}));
  auto* panel = Open<HeroCompoundPanel>(UIPanelDefine::heroCompoundPanel);
  Run(2);  // the page has much to follow
  panel->OnClickHero(Item(*panel, 2));
  panel->OnClickHero(Item(*panel, 4));
  panel->OnClickSureBtn();
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HeroAdvancePanel)) << "who will be like the page's hero isn't it";
  // From here the page shows the very hero that is about to rise, the case in which it would have
  // a success of its own to announce. Before, it showed 5, which takes no part.
  page->SetDataByHeroKey(2);
  manager->TryGetPanelCtrl<HeroCompoundShowPanel>(UIPanelDefine::UIHeroCompoundShowPanel)->OnClickSureBtn();
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HeroUpgradeSuccessPanel)) << "it would hide how the hero rises";
  Run(3);
  // Turning from 2 to 5 proves something only if 4 is really gone, so the test stops here
  // otherwise.
  ASSERT_FALSE(GetHeroDataByHeroKey(4));
  panel->CloseClick();
  Run(0.5);
  page->OnNextBtnClicked();
  EXPECT_EQ(page->GetCurHeroKey(), 5) << "the one between them was used up";
}

TEST_F(Compound, CompoundingManyUsesEachMaterialHeroOnce) {
  servers.As(player, [] {
    for (int i = 0; i < 5; ++i) GrantHero(10050);  // 4 to 8
    Me().Get<OwnedHeroes>().Find(6).lv = 9;
    UpdateHero(Me().Get<OwnedHeroes>().Find(6));
  });
  // With 8 locked, four of the five are free: 4, 5, 6 and 7. One compounding takes a main hero and
  // one more, so two are possible.
  HeronewCGMessage::CG_Lock_Hero(1, 8, true);
  Run(0.5);
  auto rises = FindOneKeyCompounds();
  ASSERT_EQ(rises.size(), 2U);
  EXPECT_EQ(rises[0].mainMaterialData->heroServerData->key, 6) << "the highest";
  auto* stage = Open<HeroCompoundPanel>(UIPanelDefine::heroCompoundPanel);
  Run(0.2);
  stage->OnClickHero(Item(*stage, 6));
  auto* all = OpenPanel(UIPanelDefine::UIOneKeyCompoundPanel);
  auto lines = [&] { return all->Owner().GetBelow<UISuperGrid>()->Count(); };
  EXPECT_EQ(lines(), 2);
  // Three free heroes are left, enough for one pair, and the open panel has to follow without
  // being opened again. Unlocking 7 afterwards restores both pairs for the real run.
  HeronewCGMessage::CG_Lock_Hero(1, 7, true);
  Run(0.5);
  EXPECT_EQ(lines(), 1) << "the server would refuse all of them";
  HeronewCGMessage::CG_Lock_Hero(0, 7, true);
  Run(0.5);
  all->Call("OnClickUpStars", {});
  Run(0.5);
  // Of four free heroes two have risen and two were used up; the one still unchanged is the locked
  // 8.
  EXPECT_EQ(GetHerosByHeroId(10051).size(), 2U);
  EXPECT_EQ(GetHerosByHeroId(10050).size(), 1U);
  Run(3);
  auto& screens = *UIPanelManagerGlobal::instance;
  screens.TryGetPanel(UIPanelDefine::CommonRewardPanel)->Call("OnOkBtnClick");
  Run(0.5);
  EXPECT_FALSE(screens.IsPanelOpen(UIPanelDefine::CommonRewardPanel)) << "all are shown at once, and once";
}

TEST_F(Compound, TheHandbookTellsOfAHeroAtItsBest) {
  auto* book = Open<HeroCompoundPanel>(UIPanelDefine::heroCompoundPanel, Args::Of(HeroCompoundPanel::FuncHandBook));
  Run(0.2);
  book->OnClickHandBook(book->handBookGrid->Owner().GetBelow<HeroHandBookItem>()->heroes[0]->Owner().Get<Button>());
  book->OnClickHeroAttrBtn();
  auto* sheet = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::HeroAttributePanel)->Owner().GetBelow<HeroSheetCtrl>();
  ASSERT_TRUE(sheet->row);
  auto& steps = sheet->bigPortraitCtrl->heroStep->stars;
  // Both limits are computed from the id in the sheet's own row, so the test holds whichever hero
  // comes first in the handbook.
  EXPECT_EQ(std::ranges::count_if(steps, [](auto& step) { return step->ActiveSelf(); }), GetHeroMaxStep(sheet->row->heroID));
  EXPECT_EQ(sheet->bigPortraitCtrl->heroLevel->text, std::to_string(GetHeroMaxLevel(sheet->row->heroID)));
}

TEST_F(Compound, AWornSkinIsKeptAndStrengthensItsHero) {
  int attack = GetHeroDataByHeroKey(1)->heroServerData->attack;
  HeronewCGMessage::CG_Wear_Skin(3, 1, true);  // not the player's
  HeronewCGMessage::CG_Wear_Skin(2, 1, true);
  Run(0.5);
  EXPECT_EQ(GetHeroModel(*GetHeroDataByHeroKey(1)), 10012);
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->attack, attack + 100);
  // Loads the whole role anew, so the skin has to come from what the server has stored and not
  // just from the answer to the request.
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(GetHeroModel(*GetHeroDataByHeroKey(1)), 10012);
}
}  // namespace

// Neither a hero of a higher level nor a precious one is given away by mistake.
TEST_F(Compound, ThePlayerIsAskedBeforeAValuableHeroIsUsedUp) {
  servers.As(player, [] {
    GrantHero(10030).lv = 9;
    GrantHero(10030);
  });                                          // 4 and 5, beside 2
  HeronewCGMessage::CG_Lock_Hero(1, 1, true);  // its answer brings them
  Run(0.5);
  auto* panel = Open<HeroCompoundPanel>(UIPanelDefine::heroCompoundPanel);
  Run(0.2);
  panel->OnClickHero(Item(*panel, 2));
  panel->OnClickHero(Item(*panel, 4));
  // Refusing comes first. The heroes aren't picked again for the second round, so it also shows
  // that a refusal leaves the choice as it was.
  for (bool isSure : {false, true}) {
    panel->OnClickSureBtn();
    Run(0.5);
    Touch(*this, Str("click Global/UILogPanel/", isSure ? "OKBtn" : "CancelBtn", "\nseconds 1"));
    EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::UIHeroCompoundShowPanel), isSure);
  }
  auto hero = GetHeroDataByHeroKey(2);
  bool isRaised = false;
  VoidDelegate raise = [&] { isRaised = true; };
  // The window gets its callback from whoever opens it. Here that only sets a flag, so the
  // question can be tested without using up a hero.
  Args precious = Args::Of(hero, hero->heroServerData, std::string("Thurnox"), raise);  // who is among the material
  auto* question = Open<HeroCompoundShowPanel>(UIPanelDefine::UIHeroCompoundShowPanel, precious);
  for (bool isSure : {false, true}) {
    question->OnClickSureBtn();
    Run(0.5);
    Touch(*this, Str("click Global/UILogPanel/", isSure ? "OKBtn" : "CancelBtn", "\nseconds 1"));
    EXPECT_EQ(isRaised, isSure);
  }
}
