/*
 * Follows the exchange of an owned hero for another one, from the gift on the server through the
 * panel to the hero list, the formations and the price. Gain puts a hero on the server and reloads
 * the role so that the client knows him; then a test picks a cell, asks for an offer, and confirms
 * or cancels it. An offer is paid for when it is made, while the old hero stays until the
 * confirmation. Button handlers are called by name on the panel, and Run must follow them before
 * results are read. The last test does the same for recruiting by camp.
 */
#include "engine/ui/widgets.h"
#include "hero/hero_data_center.h"
#include "hero/hero_messages.h"
#include "hero/hero_portrait.h"
#include "hero/hero_sheet.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_item.h"
#include "hero/recruit/recruit_messages.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "servers/hero/heroes.h"
#include "servers/player/worn.h"
#include "show/display_model_manager.h"
#include "tests/next_login.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/super_grid.h"

namespace {
struct Substitution : PlayingScreens {
  // Changes the hero in the servers' own data, then asks for the role anew, since the client
  // learns of him by that answer. The key returned names this one hero, where heroId names his
  // kind.
  int64_t Gain(int heroId, int lv) {
    int64_t key = 0;
    servers.As(player, [&] {
      auto& hero = GrantHero(heroId);
      hero.lv = lv;
      key = hero.key;
      UpdateHero(hero);
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(1);
    return key;
  }
  // Who may come for the first hero in the list.
  UIPanelCtrlBase& AskWhoComes() {
    // Returns with an offer still open, so the caller has to go on with OnConfirmBtnClick if the
    // exchange is to happen. The toggle is turned off so that heroes of other camps may come too.
    auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
    Run(1);
    panel->Owner().GetBelow<UISuperGrid>()->Cells()[0]->OnClick();
    panel->Owner().GetBelow<Toggle>()->Set(false);
    panel->Call("OnSubstitutionBtnClick");
    Run(1);
    return *panel;
  }
  static int64_t Feathers() { return BagDataCenter::GetItemNumByID(1006); }
};
}  // namespace

TEST_F(Substitution, AnotherHeroOfTheSameStarsComesInPlaceOfTheOldOne) {
  constexpr int fiveStars = 50000, price = 6, exchanged = 104;
  int64_t key = Gain(10021, 7);
  servers.As(player, [key] {
    for (int piece : {60011, 60012, 60013, 60014}) {  // which aren't for who comes, nor what all of them together give
      Give({ItemKinds::EquipmentAndDebris, piece, 1});
      // Wear needs the owned record itself, and that is the last of equips right after Give; hence
      // the pieces are given and put on one by one.
      auto& worn = Me().Get<OwnedItems>().equips.back();
      worn.lv = 5;
      Wear(worn, key);
    }
  });
  HeronewCGMessage::CG_Lock_Hero(0, key, true);  // its answer brings the news
  auto* defence = CommonFormation::PVPFormationTag_ArenaNewDefense;
  // The old hero must stand in a saved formation before he is exchanged, or there would be no
  // place for the new one to take over.
  CommonFormation::SaveFormation(defence, {key});
  Run(0.5);
  auto heroes = HeroDataCenter::GetAllHero().size();
  auto feathers = Feathers();
  auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
  auto* grid = panel->Owner().GetBelow<UISuperGrid>();
  ASSERT_EQ(grid->Count(), 1) << "the others have too few stars";
  grid->Cells()[0]->OnClick();
  // The toggle is still as the panel opened it, which limits the offer to the same camp. Nobody
  // fits, so this click must cost nothing; the second one, with the toggle off, costs 6.
  panel->Call("OnSubstitutionBtnClick");
  Run(1);
  EXPECT_EQ(Feathers(), feathers) << "nobody else of the camp has as many stars";
  auto& campOfUnknown = panel->Owner().Descendant("unknown")->Get<HeroPortraitCtrl>()->heroCamp->Owner();
  EXPECT_TRUE(campOfUnknown.Active());
  panel->Owner().GetBelow<Toggle>()->Set(false);
  EXPECT_FALSE(campOfUnknown.Active()) << "he may come from any";
  panel->Call("OnSubstitutionBtnClick");
  Run(1);
  EXPECT_EQ(Feathers(), feathers - price);
  EXPECT_TRUE(HeroDataCenter::GetHeroDataByHeroKey(key)) << "the player may still refuse";
  panel->Call("OnRightInfoBtnClick");
  auto* page = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::HeroAttributePanel);
  ASSERT_TRUE(page);
  // The power is read from the offer's page before the confirmation, so that it can be compared
  // with what the server reckons for the real hero afterwards.
  auto power = page->Owner().GetBelow<HeroSheetCtrl>()->powerValue->numValue();
  page->CloseClick();
  panel->Call("OnConfirmBtnClick");
  Run(1);
  EXPECT_FALSE(HeroDataCenter::GetHeroDataByHeroKey(key));
  // One hero has gone and one has come, so the number is the same as before the exchange.
  ASSERT_EQ(HeroDataCenter::GetAllHero().size(), heroes);
  auto come = HeroDataCenter::GetHerosByStar(fiveStars);
  ASSERT_EQ(come.size(), 1);
  EXPECT_NE(come[0]->heroTmpl->baseheroID, 10020);
  EXPECT_EQ(come[0]->heroServerData->lv, 7);
  EXPECT_EQ(come[0]->heroServerData->sourceId, exchanged) << "which the chat tells of him";
  EXPECT_EQ(come[0]->heroServerData->fightPower, power) << "as it was told before";
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIHeroComposePanel)) << "it is presented";
  int64_t who = come[0]->heroServerData->key;
  EXPECT_TRUE(CommonFormation::IsInDefFormationByTarget(defence, who)) << "in the old one's place";
  // A new login fetches the formation from the server, so the last check doesn't rest on what the
  // client changed for itself.
  LogInAgain(*this);
  EXPECT_TRUE(CommonFormation::IsInDefFormationByTarget(defence, who)) << "where the server has kept him";
}

TEST_F(Substitution, ASecondQuickTapPaysForNoOtherOffer) {
  constexpr int price = 6;
  // Three prices are given though two are to be paid: if the hasty taps were charged twice, the
  // feathers would suffice for it and the count would show it. The gift comes before Gain, whose
  // reload brings it to the client before Feathers is read.
  servers.As(player, [] { Give({ItemKinds::NormalItem, 1006, 3 * price}); });
  Gain(10021, 7);
  auto feathers = Feathers();
  auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
  Run(1);
  panel->Owner().GetBelow<UISuperGrid>()->Cells()[0]->OnClick();
  panel->Owner().GetBelow<Toggle>()->Set(false);
  Run(1);
  TapHastily(*this, *panel->Owner().Descendant("substitutionBtn"));
  Run(1);
  EXPECT_EQ(Feathers(), feathers - price);
  // The first offer has to be refused before the button may buy another one; the total then goes
  // from 6 to 12.
  panel->Call("OnCancelBtnClick");
  Run(1);
  panel->Call("OnSubstitutionBtnClick");
  Run(1);
  EXPECT_EQ(Feathers(), feathers - 2 * price) << "after he was let go another one comes";
}

TEST_F(Substitution, AnOfferedSubstituteIsShownWithThePowerThatHisFatesGiveHim) {
  Gain(10010, 1);
  Gain(10051, 7);
  auto& panel = AskWhoComes();
  panel.Call("OnRightInfoBtnClick");
  auto* page = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::HeroAttributePanel);
  ASSERT_TRUE(page);
  auto power = page->Owner().GetBelow<HeroSheetCtrl>()->powerValue->numValue();
  page->CloseClick();
  panel.Call("OnConfirmBtnClick");
  Run(1);
  auto come = HeroDataCenter::GetHeroDataByHeroId(10021);
  ASSERT_TRUE(come) << "nobody else has as many stars";
  // The list of fates must not be empty, or the equal powers below would say nothing about what
  // fates add.
  EXPECT_FALSE(come->heroServerData->finishFateIds.empty());
  EXPECT_EQ(come->heroServerData->fightPower, power);
}

TEST_F(Substitution, ASubstituteDoesntInheritTheOldHerosSkin) {
  constexpr int boughtLook = 2;
  int64_t key = Gain(10011, 7);
  servers.As(player, [] { Give({ItemKinds::Skin, boughtLook, 1}); });
  HeronewCGMessage::CG_Wear_Skin(boughtLook, key, true);
  auto& panel = AskWhoComes();
  panel.Call("OnConfirmBtnClick");
  Run(1);
  EXPECT_FALSE(HeroDataCenter::GetHeroDataByHeroKey(key));
  auto come = HeroDataCenter::GetHerosByStar(40000);
  ASSERT_EQ(come.size(), 1);
  // The old hero wore a bought skin, so a look that equals the template's own model shows that it
  // didn't pass to the new one.
  EXPECT_EQ(HeroDataCenter::GetHeroModel(*come[0]), come[0]->heroTmpl->model);
}

TEST_F(Substitution, AReplacementOfTheSameCampCostsMore) {
  Gain(10031, 7);
  auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
  Run(1);
  panel->Owner().GetBelow<UISuperGrid>()->Cells()[0]->OnClick();
  auto feathers = Feathers();
  panel->Owner().Descendant("sameFaction")->Get<Toggle>()->Set(true);
  panel->Call("OnSubstitutionBtnClick");
  Run(1);
  auto offered = panel->Owner().Descendant("right")->Get<HeroPortraitCtrl>();
  auto camp = HeroTemplateVODataCenter::GetTemplateVO(10031)->campType;
  // The price comes from the table by the camp of the old hero: camp 1 reads row 17, camp 2 row
  // 19. The test therefore holds for whatever price the table names.
  EXPECT_EQ(Feathers(), feathers - PubFreeTemplateVODataCenter::GetTemplateVO(15 + 2 * camp)->item.count);
  EXPECT_TRUE(offered->heroCamp->Owner().Active());
  manager->ClosePanel(UIPanelDefine::SubstitutionRecruitPanel);
}

TEST_F(Substitution, ItsModelsDisappearWhenItIsClosed) {
  Gain(10021, 7);
  // Gain has opened this panel to present the hero. It is closed first, so that the display type
  // checked below comes from the substitution panel.
  manager->ClosePanel(UIPanelDefine::UIHeroComposePanel);  // it was presented
  auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
  panel->Owner().GetBelow<UISuperGrid>()->Cells()[0]->OnClick();
  Run(0.5);
  EXPECT_EQ(DisplayModelManager::CurryDisplayType(), EmModelDisplayType::HeroSubstitution1);
  panel->CloseClick();
  Run(0.5);
  EXPECT_EQ(DisplayModelManager::CurryDisplayType(), EmModelDisplayType::None);
}

TEST_F(Substitution, TheProphetsTreeCallsHeroesOfTheChosenCamp) {
  auto* panel = OpenPanel(UIPanelDefine::DirectionalRecruitPanel);
  Run(0.5);
  // The camp must be chosen before the draw, since the hero expected at the end belongs to it;
  // Store wraps the number as the handler's argument.
  panel->Call("OnFactionPicClick", Store(2));
  int banners = BagDataCenter::GetItemNumByID(1005);
  panel->Owner().GetBelow<UIRecruitItemCtrl>()->OnRecruitOnceClick();
  Run(2);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(1005), banners - 3);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitResultPanel));
  EXPECT_TRUE(HeroDataCenter::GetHeroDataByHeroId(10020)) << "the camp has no other";
}
