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
#include "tests/playing_screens.h"
#include "ui/ids.h"
#include "ui/super_grid.h"

namespace {
struct Substitution : PlayingScreens {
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
    auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
    Run(1);
    panel->Owner().GetBelow<UISuperGrid>()->Cells()[0]->OnClick();
    panel->Owner().GetBelow<Toggle>()->Set(false);
    panel->Call("OnSubstitutionBtnClick");
    Run(1);
    return *panel;
  }
};
}  // namespace

TEST_F(Substitution, AnotherHeroOfTheSameStarsComesInPlaceOfTheOldOne) {
  constexpr int fiveStars = 50000, price = 600, exchanged = 104;
  int64_t key = Gain(10021, 7);
  servers.As(player, [key] {
    for (int piece : {60011, 60012, 60013, 60014}) {  // which aren't for who comes, nor what all of them together give
      Give({ItemKinds::EquipmentAndDebris, piece, 1});
      auto& worn = Me().Get<OwnedItems>().equips.back();
      worn.lv = 5;
      Wear(worn, key);
    }
  });
  HeronewCGMessage::CG_Lock_Hero(0, key, true);  // its answer brings the news
  auto* defence = CommonFormation::PVPFormationTag_ArenaNewDefense;
  CommonFormation::SaveFormation(defence, {key});
  Run(0.5);
  auto heroes = HeroDataCenter::GetAllHero().size();
  auto diamonds = RoleDataCenter::Resources().diamond;
  auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
  auto* grid = panel->Owner().GetBelow<UISuperGrid>();
  ASSERT_EQ(grid->Count(), 1) << "the others have too few stars";
  grid->Cells()[0]->OnClick();
  panel->Call("OnSubstitutionBtnClick");
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds) << "nobody else of the camp has as many stars";
  auto& campOfUnknown = panel->Owner().Descendant("unknown")->Get<HeroPortraitCtrl>()->heroCamp->Owner();
  EXPECT_TRUE(campOfUnknown.Active());
  panel->Owner().GetBelow<Toggle>()->Set(false);
  EXPECT_FALSE(campOfUnknown.Active()) << "he may come from any";
  panel->Call("OnSubstitutionBtnClick");
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds - price);
  EXPECT_TRUE(HeroDataCenter::GetHeroDataByHeroKey(key)) << "the player may still refuse";
  panel->Call("OnRightInfoBtnClick");
  auto* page = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::HeroAttributePanel);
  ASSERT_TRUE(page);
  auto power = page->Owner().GetBelow<HeroSheetCtrl>()->powerValue->numValue();
  page->CloseClick();
  panel->Call("OnConfirmBtnClick");
  Run(1);
  EXPECT_FALSE(HeroDataCenter::GetHeroDataByHeroKey(key));
  ASSERT_EQ(HeroDataCenter::GetAllHero().size(), heroes);
  auto come = HeroDataCenter::GetHerosByStar(fiveStars);
  ASSERT_EQ(come.size(), 1);
  EXPECT_NE(come[0]->heroTmpl->baseheroID, 10020);
  EXPECT_EQ(come[0]->heroServerData->lv, 7);
  EXPECT_TRUE(CommonFormation::IsInDefFormationByTarget(defence, come[0]->heroServerData->key)) << "in the old one's place";
  EXPECT_EQ(come[0]->heroServerData->sourceId, exchanged) << "which the chat tells of him";
  EXPECT_EQ(come[0]->heroServerData->fightPower, power) << "as it was told before";
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIHeroComposePanel)) << "it is presented";
}

TEST_F(Substitution, WhoIsOfferedIsToldWithTheFatesThatAwaitHim) {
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
  EXPECT_FALSE(come->heroServerData->finishFateIds.empty());
  EXPECT_EQ(come->heroServerData->fightPower, power);
}

TEST_F(Substitution, WhoComesDoesNotLookLikeTheOldHero) {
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
  EXPECT_EQ(HeroDataCenter::GetHeroModel(*come[0]), come[0]->heroTmpl->model);
}

TEST_F(Substitution, WhoIsAwayStays) {
  int64_t key = Gain(10021, 7);
  servers.As(player, [key] { Me().Get<OwnedHeroes>().Find(key).elegyAutoId = 1; });
  HeronewCGMessage::CG_Lock_Hero(0, key, true);  // its answer brings the news
  Run(1);
  auto diamonds = RoleDataCenter::Resources().diamond;
  auto* panel = OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
  panel->Owner().GetBelow<UISuperGrid>()->Cells()[0]->OnClick();
  EXPECT_TRUE(panel->Owner().Descendant("noHero")->ActiveSelf()) << "he can't be chosen";
  constexpr int32_t anybody = 1;
  RecruitCGMessage::CG_Hero_Substitution_Info(key, anybody, true);
  Run(1);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds) << "nor is he taken from who asks all the same";
}

TEST_F(Substitution, LetsGoOfTheModelsWhenItIsClosed) {
  Gain(10021, 7);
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
  panel->Call("OnFactionPicClick", Store(2));
  int letters = BagDataCenter::GetItemNumByID(50002);
  panel->Owner().GetBelow<UIRecruitItemCtrl>()->OnRecruitOnceClick();
  Run(2);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50002), letters - 3);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitResultPanel));
  EXPECT_TRUE(HeroDataCenter::GetHeroDataByHeroId(10020)) << "the camp has no other";
}
