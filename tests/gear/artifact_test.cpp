#include "core/localization.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "gear/equip_detail.h"
#include "gear/ids.h"
#include "hero/hero_info_panel.h"
#include "hero/ids.h"
#include "hero/opponents/opponent.h"
#include "net/system_module.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/role_records.h"
#include "staticdata/static_data_center.h"
#include "tests/changed_table.h"
#include "tests/gear/playing_gear.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/price.h"

using namespace ArtifactDataCenter;

namespace {
// Two of Thurnox's artifacts and one of another hero; Thurnox is hero 4.
struct Artifacts : PlayingGear {
  void SetUp() override {
    PlayingScreens::SetUp();
    Grant({{ItemKinds::Hero, 10060, 1}, {ItemKinds::Artifact, 70001, 2}, {ItemKinds::Artifact, 70002, 1}});
    ASSERT_EQ(GetServerArtifactList().size(), 3u);
  }
  Ptr<ArtifactDataInfo> First() { return GetArtifactByKey(1); }
  // As far as the grades go that are shown.
  void Raise(int64_t key, int to) {
    auto grade = [&] { return GetArtifactByKey(key)->artifactBagInfo.artifactGrade; };
    constexpr int patience = 300;
    for (int i = 0; i < patience && grade() < to && GetArtifactGradeTemplateVO(grade() + 1); ++i) {
      auto artifact = GetArtifactByKey(key);
      auto copy = GetCanBeMaterialArtifact(*artifact, GetArtifactGradeTemplateVO(grade())->advanceNeedArtifactGrade);
      ASSERT_TRUE(copy);
      int levels = artifact->GetArtifactStrengSum();
      bool isGrown = IsGrown(*artifact);
      isGrown ? ArtifactCGMessage::CG_Advance_Artifact(key, {copy->Key()}, true)
              : ArtifactCGMessage::CG_Streng_Artifact(key, 10, true);
      Run(0.1);
      ASSERT_TRUE(isGrown || GetArtifactByKey(key)->GetArtifactStrengSum() > levels)
          << "ten steps have changed nothing at " << levels;
    }
  }
};
}  // namespace

TEST_F(Artifacts, OnlyItsHeroWearsOneAndIsStrongerForIt) {
  auto attack = [] { return HeroDataCenter::GetHeroDataByHeroKey(4)->heroServerData->attack; };
  int before = attack();
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::EquipmentPage, 4));
  EquipSlotCtrl* place = nullptr;
  for (auto* one : page->equipmentPage->Owner().AllBelow<EquipSlotCtrl>())
    if (one->slotPosition == static_cast<int>(EmEquipPosition::SHENQI)) place = one;
  EXPECT_TRUE(place->redPoint->ActiveSelf());
  place->OnClick();
  Run(0.2);
  auto* chooser = Shown(UIPanelDefine::ChooseEquipmentPanel);
  ASSERT_TRUE(chooser);
  auto* grid = chooser->Owner().GetBelow<UISuperGrid>();
  EXPECT_EQ(grid->Count(), 2) << "not that of another hero";
  chooser->Call("OnCellClick", Store(grid->Cells()[0]));
  dynamic_cast<UIEquipDetailPanel*>(UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::UIEquipDetailPanel))
      ->artifactDetailPanel2->OnPutUpClick();
  Run(0.5);
  ASSERT_TRUE(GetArtifactOnHero(4));
  EXPECT_EQ(place->lblRefineLv->text, "2") << "its grade";
  EXPECT_EQ(attack(), before + GetAttrValue(70001, 1, 2, HeroAttributes::Attack));
  auto& told = *HeroDataCenter::GetHeroDataByHeroKey(4)->heroServerData;
  EXPECT_GT(told.tdAttack, 0);
  EXPECT_EQ(told.tdAttack, GetAttrValue(70001, 1, 2, HeroAttributes::TDAttack));
  EXPECT_EQ(told.hoktDamage, GetAttrValue(70001, 1, 2, HeroAttributes::HOLYDAMAGE));
  EXPECT_EQ(told.holyDefense, GetAttrValue(70001, 1, 2, HeroAttributes::HOLYDEFENSE));
  EXPECT_EQ(place->equipmentIcon->itemType, ItemKinds::Artifact);
  SystemCGMessage::CG_Get_Equipment_Ornaments(RoleDataCenter::Info().roleKey, 4, true);
  Run(0.5);
  auto* seen = OtherPlayerDataCenter::GetOthersEquipmentOrnamentData(4);
  ASSERT_TRUE(seen);
  EXPECT_EQ(seen->back().lv, GetArtifactOnHero(4)->GetArtifactStrengSum()) << "others see how far it was raised";

  ArtifactCGMessage::CG_Equip_Artifact(1, 2, true);
  Run(0.5);
  EXPECT_FALSE(GetArtifactOnHero(1));

  page->equipmentPage->OnOneKeyTakeOffBtnClicked();
  Run(0.5);
  EXPECT_FALSE(GetArtifactOnHero(4));
  page->equipmentPage->OnOneKeyPutOnBtnClicked();
  Run(0.5);
  EXPECT_TRUE(GetArtifactOnHero(4));
}

TEST_F(Artifacts, OneCanBeRaisedToTheHighestGradeThatIsShown) {
  Grant({{ItemKinds::Artifact, 70001, 6}, {ItemKinds::NormalItem, 50008, 1'000'000}, {ItemKinds::Silver, 0, 1'000'000'000}});
  constexpr int highest = 99;
  Raise(1, highest);
  int grade = First()->artifactBagInfo.artifactGrade;
  EXPECT_FALSE(GetArtifactGradeTemplateVO(grade + 1)) << "it is stuck at " << grade;
  auto line = [this](size_t i) { return First()->artifactBagInfo.succinctPropList[i]; };
  for (size_t i = 0; i < 5; ++i) EXPECT_TRUE(line(i).IsOpen());

  // A locked line is left alone, and the player is asked before precious ones are drawn anew.
  Grant({{ItemKinds::NormalItem, 50007, 10000}, {ItemKinds::Diamond, 0, 100000}});
  for (int i = 0; i < 200 && line(3).attributeGrade < StaticDataCenter::GetConstVO()->gear.artifactsuccinctprompt; ++i) {
    ArtifactCGMessage::CG_Succinct_Artifact(1, {2, 3, 4, 5, 6}, true);
    Run(0.1);
  }
  int precious = line(3).propKind, locked = line(1).propKind;
  OpenPanel(UIPanelDefine::ArtifactRefinePanel, First());
  Touch(*this,
        "seconds 1\nclick City/ArtifactRefinePanel/succientAtt1/OnCheckStatusBtnClick\n"
        "click City/ArtifactRefinePanel/onRefineClick\nseconds 0.5\nclick Global/UILogPanel/CancelBtn\nseconds 0.5");
  EXPECT_EQ(std::pair(line(3).propKind, line(1).lockState), std::pair(precious, 0)) << "nothing was asked for";
  Touch(*this, "click City/ArtifactRefinePanel/onRefineClick\nseconds 0.5\nclick Global/UILogPanel/OKBtn\nseconds 0.5");
  EXPECT_EQ(line(1).propKind, locked);
  for (size_t i = 0; i < 5; ++i) EXPECT_EQ(line(i).lockState, i == 1) << i;

  // What refining gave goes to an heir with the rest.
  int worth = line(1).attributeGrade;
  ArtifactCGMessage::CG_Transmit_Artifact(1, 3, true);
  Run(0.5);
  EXPECT_EQ(GetArtifactByKey(3)->artifactBagInfo.succinctPropList[1].attributeGrade, worth);
  EXPECT_FALSE(line(1).HasAttribute());
}

TEST_F(Artifacts, PagesAboutASingleOneShowThePictureOfItsModel) {
  for (auto* page : {UIPanelDefine::ArtifactDetailPanel, UIPanelDefine::ArtifactStrongerPanel, UIPanelDefine::ArtifactRefinePanel,
                     UIPanelDefine::ArtifactAdvancePanel}) {
    auto* panel = OpenPanel(page, First());
    Run(0.2);
    EXPECT_EQ(panel->Owner().GetBelow<UIIconCtrl>()->iconImg->myImageId, First()->artifactTempVO->artifactModel[0]) << page;
  }
}

TEST_F(Artifacts, TheServerJudgesWhetherTheLevelsAllowTheNextGrade) {
  Grant({{ItemKinds::NormalItem, 50008, 100}});
  auto* advance = OpenPanel(UIPanelDefine::ArtifactAdvancePanel, First());
  Touch(*this, "seconds 1\nclick City/ArtifactAdvancePanel/OnAdvanceBtnClick\nwait Global/UILogPanel\nseconds 2");
  EXPECT_EQ(GetServerArtifactList().size(), 3u) << "no copy was used up";
  EXPECT_EQ(First()->artifactBagInfo.artifactGrade, 2);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50008), 100);
  advance->CloseClick();
  EXPECT_FALSE(advance->isUIActive());
}

TEST_F(Artifacts, TheLastGradeThatIsShownCanBeReached) {
  int last = StaticDataCenter::GetConstVO()->gear.artifact_max_advance;
  EXPECT_TRUE(GetArtifactGradeTemplateVO(last));
  EXPECT_FALSE(GetArtifactGradeTemplateVO(last + 1));
}

TEST_F(Artifacts, EachHasAHeroWhoCanWearIt) {
  for (auto* kind : ArtifactTemplateVODataCenter::Rows()) {
    auto canWear = [&](auto* hero) {
      HeroData form;
      form.heroTmpl = HeroTemplateVODataCenter::GetTemplateVO(hero->heroID);
      return hero->baseheroID == kind->ownHero && HeroDataCenter::IsArtifactOpened(form);
    };
    EXPECT_TRUE(std::ranges::any_of(HeroTemplateVODataCenter::Rows(), canWear)) << kind->artifactID;
  }
}

TEST_F(Artifacts, ElementsRiseToTheGradesLimitAndThenTheGradeDoes) {
  Grant({{ItemKinds::NormalItem, 50008, 20000}, {ItemKinds::Silver, 0, 90000000}});
  ArtifactCGMessage::CG_Equip_Artifact(4, First()->Key(), true);
  Run(0.2);
  auto isAdvanceLit = [this] {
    auto* details = OpenPanel(UIPanelDefine::ArtifactDetailPanel, First());
    return details->Owner().Descendant("canAdvanceRedpoint")->ActiveSelf();
  };
  EXPECT_TRUE(isAdvanceLit()) << "there are copies, and its hero has the stars; the server judges the levels";
  auto* panel = OpenPanel(UIPanelDefine::ArtifactStrongerPanel, First());
  int64_t paid = 0, hundredSteps = 0;
  for (int i = 0; i < 100 && First()->GetArtifactStrengSum() < GetArtifactMaxLvByGrade(2); ++i) {
    auto had = BagDataCenter::GetItemNumByID(50008);
    hundredSteps =
        100 * ArtifactEnhConsumeTemplateVODataCenter::GetTemplateVO(First()->GetArtifactStrengSum(), true)->items[0].count;
    panel->Call("OnOneHundredBtnClick");
    Run(0.2);
    paid = had - BagDataCenter::GetItemNumByID(50008);
  }
  EXPECT_LT(paid, hundredSteps) << "the last ones had no room";
  EXPECT_EQ(First()->GetArtifactStrengSum(), GetArtifactMaxLvByGrade(2));
  EXPECT_TRUE(panel->Owner().Descendant("stepBtn")->ActiveSelf());
  EXPECT_TRUE(isAdvanceLit());
  ArtifactCGMessage::CG_Equip_Artifact(4, 0, true);
  panel->Call("OnOpenStepPanel");
  auto* advance = Shown(UIPanelDefine::ArtifactAdvancePanel);
  ASSERT_TRUE(advance);
  advance->Call("OnAdvanceBtnClick");
  advance->CloseClick();
  EXPECT_TRUE(advance->isUIActive()) << "it is at work";
  Run(3);
  EXPECT_EQ(First()->artifactBagInfo.artifactGrade, 3);
  EXPECT_FALSE(GetArtifactByKey(2)) << "used up";
  EXPECT_FALSE(advance->isUIActive());
  EXPECT_TRUE(Shown(UIPanelDefine::ArtifactAdvanceSuccessPanel));

  // Who has no other one like it learns where to get one.
  OpenPanel(UIPanelDefine::ArtifactAdvancePanel, First())->Call("OnAdvanceBtnClick");
  auto* origin = Shown(UIPanelDefine::MaterialOriginPanel);
  ASSERT_TRUE(origin);
  auto name = NorvikLocalization::Get("ArtifactName_70001");
  EXPECT_TRUE(origin->Owner().Descendant("materialName")->Get<Label>()->text.find(name) != std::string::npos);
  origin->CloseClick();

  // From this grade on it can be refined; what is locked stays.
  Grant({{ItemKinds::NormalItem, 50007, 100}});
  auto* refine = OpenPanel(UIPanelDefine::ArtifactRefinePanel, First());
  for (int taps = 2; taps > 0; --taps) {  // the second would draw anew what he hasn't seen
    refine->Call("onRefineClick");
    Playing::Run(0.5);  // no screen hears any news
  }
  Run(0.3);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50007), 100 - GetArtifactRefineCostTemplateVO(0)->costItem);
  auto line = [&](size_t i) { return First()->artifactBagInfo.succinctPropList[i]; };
  ASSERT_TRUE(line(0).HasAttribute());
  EXPECT_FALSE(line(4).IsOpen());
  int kept = line(0).propKind;
  for (int i = 0; i < 10; ++i) {
    ArtifactCGMessage::CG_Succinct_Artifact(1, {3}, true);
    Run(0.1);
    EXPECT_EQ(line(0).propKind, kept);
  }
  EXPECT_EQ(line(0).lockState, 1);

  // The refining is taken out again.
  for (auto* id :
       {UIPanelDefine::ArtifactAdvanceSuccessPanel, UIPanelDefine::ArtifactRefinePanel, UIPanelDefine::ArtifactStrongerPanel})
    manager->ClosePanel(id);
  OpenPanel(UIPanelDefine::ArtifactDetailPanel, First());
  Touch(*this,
        "seconds 1\nclick City/ArtifactDetailsPanel/OnSplitBtnClick\nseconds 1\n"
        "click City/ArtifactSplitResultPanel/OnConfirmClick\nseconds 1");
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50007), 100) << "all that it took";
  EXPECT_FALSE(line(0).HasAttribute());

  // All levels are handed on to another hero's.
  int levels = First()->GetArtifactStrengSum(), diamonds = RoleDataCenter::Resources().diamond;
  Touch(*this,
        "click City/ArtifactDetailsPanel/OnInheritanceBtnClick\nseconds 1\n"
        "click City/ArtifactInheritancePanel/artifactGrid/0\nclick City/ArtifactInheritancePanel/OnClickInheritance\nseconds 1\n"
        "click City/ArtifactInheritanceInfoPanel/OnClickInheritance\nseconds 1");
  EXPECT_EQ(GetArtifactByKey(3)->GetArtifactStrengSum(), levels);
  EXPECT_TRUE(CheckIsInitArtifact(*First()));
  EXPECT_LT(RoleDataCenter::Resources().diamond, diamonds);
  EXPECT_FALSE(Shown(UIPanelDefine::ArtifactInheritancePanel));
}

TEST_F(Artifacts, AnElementShinesOnlyWhenItRisesBeforeThePlayersEyes) {
  Grant({{ItemKinds::NormalItem, 50008, 100'000}, {ItemKinds::Silver, 0, 900'000'000}});
  auto* panel = OpenPanel(UIPanelDefine::ArtifactStrongerPanel, First());
  auto shines = [&] {
    ArtifactCGMessage::CG_Streng_Artifact(1, 100);
    Run(0.2);
    if (!panel->isUIActive()) OpenPanel(UIPanelDefine::ArtifactStrongerPanel, First());
    Run(0.3);
    return std::ranges::any_of(panel->Owner().AllBelow<UIArtifactStrengthenAttCtrl>(),
                               [](auto* element) { return element->fullEffect->IsPlaying(); });
  };
  Run(0.5);
  EXPECT_TRUE(shines());
  panel->CloseClick();
  Run(1);
  EXPECT_FALSE(shines());
}

TEST_F(Artifacts, TakingOneApartAndPassingItOnArePaidWhenTheyAreDone) {
  Grant({{ItemKinds::Artifact, 70001, 2},
         {ItemKinds::NormalItem, 50008, 1'000'000},
         {ItemKinds::NormalItem, 50007, 100},
         {ItemKinds::Silver, 0, 1'000'000'000}});
  Raise(1, 3);
  ArtifactCGMessage::CG_Succinct_Artifact(1, {2}, true);
  Run(0.5);
  auto price = GetArtifactGradeTemplateVO(3)->resetItem;
  ASSERT_EQ(price.kind, ItemKinds::Diamond);
  struct {
    const char *lines, *panel, *button;
    int diamonds;
  } const deeds[] = {
      {"click City/ArtifactDetailsPanel/OnSplitBtnClick", "City/ArtifactSplitResultPanel", "OnConfirmClick", price.count},
      {"click City/ArtifactDetailsPanel/OnInheritanceBtnClick\nseconds 1\nclick City/ArtifactInheritancePanel/artifactGrid/0\n"
       "click City/ArtifactInheritancePanel/OnClickInheritance",
       "City/ArtifactInheritanceInfoPanel", "OnClickInheritance", GetInheritanceCost(First()->artifactBagInfo)}};
  for (auto& deed : deeds) {
    SCOPED_TRACE(deed.panel);
    auto has = [&](int diamonds) {
      servers.As(player, [=] { Me().Get<RoleResBean>().diamond = diamonds; });
      RoleCGMessage::CG_Loading_Role(true);
      Run(0.5);
    };
    auto press = [&] { Touch(*this, Str("click ", deed.panel, '/', deed.button, "\nseconds 1")); };
    auto before = First()->artifactBagInfo.serialNumber;
    OpenPanel(UIPanelDefine::ArtifactDetailPanel, First());
    Touch(*this, Str("seconds 1\n", deed.lines, "\nseconds 1"));
    has(deed.diamonds - 1);
    press();
    EXPECT_TRUE(Shown(UIPanelDefine::MaterialOriginPanel)) << "he learns where to get diamonds";
    manager->ClosePanel(UIPanelDefine::MaterialOriginPanel);
    has(deed.diamonds);
    servers.Refuse(1);
    press();
    servers.Refuse(0);
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
    EXPECT_TRUE(Shown(deed.panel));
    EXPECT_EQ(RoleDataCenter::Resources().diamond, deed.diamonds);
    EXPECT_EQ(First()->artifactBagInfo.serialNumber, before);
    press();
    EXPECT_FALSE(Shown(deed.panel));
    EXPECT_EQ(RoleDataCenter::Resources().diamond, 0);
    EXPECT_GT(First()->artifactBagInfo.serialNumber, before);
  }
}

TEST_F(Artifacts, MaterialBoughtInTheShopCountsOnTheOpenRefiningPage) {
  auto* refine = OpenPanel(UIPanelDefine::ArtifactRefinePanel, First());
  auto cost = [&] { return refine->Owner().Descendant("costItem0")->GetBelow<PriceCtrl>(); };
  Run(0.5);
  EXPECT_FALSE(cost()->IsEnough());
  OpenPanel(UIPanelDefine::UITotalShop);
  Run(0.5);
  servers.As(player, [] { Give({ItemKinds::NormalItem, 50007, 1}); });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::UITotalShop);
  Run(0.5);
  EXPECT_TRUE(cost()->IsEnough());
}

TEST_F(Artifacts, TransferringLevelsDoesntLowerThoseOfTheOtherArtifact) {
  Grant({{ItemKinds::NormalItem, 50008, 100000}, {ItemKinds::Silver, 0, 900000000}, {ItemKinds::Diamond, 0, 10000}});
  ArtifactCGMessage::CG_Streng_Artifact(3, 10, true);
  for (int i = 0; i < 3; ++i) ArtifactCGMessage::CG_Streng_Artifact(1, 10, true);
  Run(0.5);
  auto before = *GetArtifactByKey(3);
  ArtifactCGMessage::CG_Transmit_Artifact(1, 3, true);
  Run(0.5);
  EXPECT_TRUE(CheckIsInitArtifact(*First()));
  for (auto element : elements) EXPECT_GE(GetArtifactByKey(3)->Level(element), before.Level(element));

  for (int i = 0; i < 20 && !IsGrown(*GetArtifactByKey(3)); ++i) {
    ArtifactCGMessage::CG_Streng_Artifact(3, 100, true);
    Run(0.5);
  }
  ArtifactCGMessage::CG_Streng_Artifact(1, 10, true);
  Run(0.5);
  int diamonds = RoleDataCenter::Resources().diamond;
  ArtifactCGMessage::CG_Transmit_Artifact(1, 3, true);
  Run(0.5);
  EXPECT_FALSE(CheckIsInitArtifact(*First())) << "one that has come further already gains nothing by it";
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
}

TEST_F(Artifacts, AdvancingUsesUpACopyOfTheGradeThatTheTableAsksFor) {
  Grant({{ItemKinds::Artifact, 70001, 3}, {ItemKinds::NormalItem, 50008, 1'000'000}, {ItemKinds::Silver, 0, 1'000'000'000}});
  Raise(1, 3);
  while (!IsGrown(*First())) {
    ArtifactCGMessage::CG_Streng_Artifact(1, 10, true);
    Run(0.1);
  }
  manager->ClosePanel(UIPanelDefine::ArtifactAdvanceSuccessPanel);
  OpenPanel(UIPanelDefine::ArtifactAdvancePanel, First());
  Touch(*this, "seconds 1\nclick City/ArtifactAdvancePanel/OnAdvanceBtnClick\nseconds 3");
  EXPECT_EQ(First()->artifactBagInfo.artifactGrade, 4) << "one of grade 2 was there";
}

TEST_F(Artifacts, ATapOnAPriceOfAdvancingOpensOneWindow) {
  Grant({{ItemKinds::NormalItem, 50008, 100}});
  OpenPanel(UIPanelDefine::ArtifactAdvancePanel, First());
  Touch(*this, "seconds 1\nclick City/ArtifactAdvancePanel/advanceCostItemCtrl\nseconds 1");
  EXPECT_TRUE(Shown(UIPanelDefine::ITEMPOPTIPS));
  EXPECT_FALSE(Shown(UIPanelDefine::MaterialOriginPanel)) << "there is enough";
  Touch(*this, "tap -600,300\nseconds 1\nclick City/ArtifactAdvancePanel/advanceCostSelfCtrl\nseconds 1");
  EXPECT_TRUE(Shown(UIPanelDefine::ArtifactShowDetailPanel));
  EXPECT_FALSE(Shown(UIPanelDefine::MaterialOriginPanel)) << "there is a copy";
}

TEST_F(Artifacts, ACopyThatWasRefinedIsntUsedUpUnasked) {
  Grant({{ItemKinds::Artifact, 70001, 4},
         {ItemKinds::NormalItem, 50008, 1'000'000},
         {ItemKinds::NormalItem, 50007, 100},
         {ItemKinds::Silver, 0, 1'000'000'000}});
  Raise(1, 3);
  auto other = std::ranges::find_if(GetServerArtifactList(),
                                    [&](auto& one) { return one->Key() != 1 && one->artifactTempVO == First()->artifactTempVO; });
  int64_t copy = (*other)->Key();
  Raise(copy, 3);
  ArtifactCGMessage::CG_Succinct_Artifact(copy, {2}, true);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::ArtifactAdvanceSuccessPanel);
  LoadChanged("ArtifactGradeTemplateVO", {{"\n3,3,8,50008,60,2,", "\n3,3,8,50008,60,3,"}});  // as on other servers
  auto* panel = OpenPanel(UIPanelDefine::ArtifactAdvancePanel, First());
  EXPECT_EQ(panel->Owner().Descendant("advanceCostSelfCtrl")->Get<PriceCtrl>()->icon->qualityBg->spriteName, "BG_kuang_3");
  for (bool isSure : {false, true}) {
    Touch(*this, Str("seconds 1\nclick City/ArtifactAdvancePanel/OnAdvanceBtnClick\nseconds 0.5\nclick Global/UILogPanel/",
                     isSure ? "OKBtn" : "CancelBtn"));
    EXPECT_EQ(artifacts->advingPlaying, isSure);
  }
}

TEST_F(Artifacts, AnInheritanceIsPricedByTheFirstFiveElements) {
  ArtifactData artifact;
  for (int level : {3, 1, 2, 1, 1, 9}) artifact.StrengPropList.push_back({.propLevel = level});
  EXPECT_EQ(GetInheritanceCost(artifact), 40) << "five diamonds a level";
}
