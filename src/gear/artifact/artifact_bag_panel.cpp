/*
 * Lists the player's artifacts, shows one in full or in short, and connects artifacts to the
 * equipment slots of heroes. A click in the bag leads to the detail panel, which checks whether a
 * way to raise the artifact is open before it opens the panel for it. The pages of heroes reach
 * this code through a table filled at the start, whose functions tell what a hero wears, whether
 * something better is there and what a click does.
 */
#include "city/ids.h"
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "gear/equip_detail.h"
#include "gear/ids.h"
#include "hero/hero_attributes.h"
#include "hero/hero_growth.h"
#include "hero/hero_places.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/item_tips.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// One of the player's artifacts in the bag, with the ways to raise it.
class ArtifactDetailedItemCtrl : public UISuperGridCell<Ptr<ArtifactDataInfo>> {
 public:
  CHILD(UIIconCtrl, artifactIconCtrl);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblArtifactHeroName);
  CHILD(SceneObject, objAlreadyEquip);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  void Show() override {
    int grade = data->artifactBagInfo.artifactGrade;
    ShowArtifact(*artifactIconCtrl, *data->artifactTempVO, grade);
    // The handler holds its own pointer to the artifact, so it opens the one that was shown when
    // it was set.
    artifactIconCtrl->SetOnClickFunc([artifact = data](auto&) { OpenPanel(UIPanelDefine::ArtifactShowDetailPanel, artifact); });
    lblName->SetText(ArtifactDataCenter::NameOf(*data->artifactTempVO, grade));
    lblLevel->SetText(Str("Lv.", data->GetArtifactStrengSum()));
    lblArtifactHeroName->SetText(ArtifactDataCenter::WearerInShort(*data));
    objAlreadyEquip->SetActive(data->IsWorn());
    fiveProperty->SetFiveProperty(*data);
  }
  // Strengthening and advancing both go through the detail panel, where the checks are made; only
  // refining opens its own panel from here.
  void OnStrengthenBtnClicked() { OpenDetails(); }
  void OnAdvanceBtnClicked() { OpenDetails(); }
  void OnRefineBtnClicked() { OpenPanel(UIPanelDefine::ArtifactRefinePanel, data); }

 private:
  void OpenDetails() { OpenPanel(UIPanelDefine::ArtifactDetailPanel, data); }
};
COMPONENT(ArtifactDetailedItemCtrl, UISuperGridItemCtrl, OnStrengthenBtnClicked, OnAdvanceBtnClicked, OnRefineBtnClicked);

// The bag as a grid with a cell for each artifact, or emptyObj if the player has none. Whenever
// the artifact data change, the grid gets the whole list again.
class UIArtifactBagPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(ArtifactDetailedItemCtrl, artifactBagItem);
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    grid->SetCallBackFunction(this, &UIArtifactBagPanel::OnClickItemCtrl);
    UpdateGridUI();
    Follow(EmDataType::ArtifactData, &UIArtifactBagPanel::UpdateGridUI);
  }
  void OnClickItemCtrl(ArtifactDetailedItemCtrl* item) { OpenPanel(UIPanelDefine::ArtifactDetailPanel, item->data); }

 private:
  void UpdateGridUI() {
    auto& all = ArtifactDataCenter::GetServerArtifactList();
    grid->SetInfoList(all, artifactBagItem);
    emptyObj->SetActive(all.empty());
  }
};
COMPONENT(UIArtifactBagPanel, UIPanelCtrlBase);
PANEL(UIArtifactBagPanel, UIPanelDefine::ArtifactBagPanel);

// An artifact with all that it gives, and the ways to raise it.
class UIArtifactDetailPanel : public ArtifactPanel {
 public:
  CHILD(UIIconCtrl, equipHeroIcon);  // the hero who can wear it
  CHILD(Label, lblSkill);
  CHILD(Sprite, refineBtn);  // grey until the artifact's grade allows refining; a click then says so
  CHILD(SceneObject, refineUnlock);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(UIArtifactRefineProperty, refineProperty);
  CHILD(SceneObject, previewNextBtn);
  CHILD(SceneObject, canStrongRedpoint);
  CHILD(SceneObject, canAdvanceRedpoint);

  // Besides what the base panel does, this waits for the news that an inheritance is done, since
  // the panel then has to go on with another artifact.
  void _OnOpen(const Args& args) override {
    ArtifactPanel::_OnOpen(args);
    Follow(EmDataType::ArtifactInherit, &UIArtifactDetailPanel::ShowHeir, false);
  }
  void OnStrengthenBtnClick() { Open(UIPanelDefine::ArtifactStrongerPanel); }
  void OnPeviewNextBtnClick() { Open(UIPanelDefine::ArtifactPreviewNextArtifactPanel); }
  void OnRefineBtnClick() { OpenRefining(artifactDataInfo); }
  // Two things count as the highest grade: the limit in the constants, and a row whose advanceItem
  // has kind 0. Without a row the click does nothing.
  void OnAdvanceBtnClick() {
    if (Grade() >= Rules().artifact_max_advance) return Tip("ArtifactAdvanceMaxGrade");
    auto row = ArtifactDataCenter::GetArtifactGradeTemplateVO(Grade());
    if (row && row->advanceItem.kind == 0) return Tip("already_grade_highest");
    if (row) Open(UIPanelDefine::ArtifactAdvancePanel);
  }
  // An artifact in its initial state has nothing to pass on, so it gets a notice instead of the
  // panel.
  void OnInheritanceBtnClick() {
    if (ArtifactDataCenter::CheckIsInitArtifact(*artifactDataInfo)) return Tip("Artifact_InheritCantUseInit");
    Open(UIPanelDefine::ArtifactInheritancePanel);
  }
  // A succinctCost of 0 stops the split with a notice. The same value lets an artifact be used up
  // in an advance without a warning.
  void OnSplitBtnClick() {
    if (artifactDataInfo->artifactBagInfo.succinctCost == 0) return Tip("ArtifactResetLock");
    Open(UIPanelDefine::ArtifactSplitResultPanel);
  }

 private:
  // The news carries the key of the artifact to show from now on. It has to be looked up before
  // Refresh, which would otherwise show the old one. News without a key is ignored.
  void ShowHeir(const Args& args) {
    if (args.empty()) return;
    Tip("Artifact_Inherit_Success");
    artifactDataInfo = ArtifactDataCenter::GetArtifactByKey(args.Get<int64_t>(0));
    Refresh();
  }
  static const GearConstants& Rules() { return StaticDataCenter::GetConstVO()->gear; }
  void Open(const char* panel) { OpenPanel(panel, artifactDataInfo); }
  void Show() override {
    auto owner = StaticDataCenter::GetHeroTemplate(artifactDataInfo->artifactTempVO->ownHero);
    // The whole icon object is hidden if ownHero leads to no hero, so an old picture can't remain.
    equipHeroIcon->Owner().SetActive(static_cast<bool>(owner));
    if (owner) equipHeroIcon->SetInfo(owner->heroID, ItemKinds::Hero);
    // The grey state is set first because the next line reads it to show the lock. The button can
    // still be clicked.
    refineBtn->grey = !CanRefine(*artifactDataInfo);
    refineUnlock->SetActive(refineBtn->grey);
    lblSkill->SetText(ArtifactDataCenter::GetArtifactSkillDes(*artifactDataInfo->artifactTempVO, Grade()));
    fiveProperty->SetFiveProperty(*artifactDataInfo);
    refineProperty->SetRefineProperty(*artifactDataInfo);
    // The preview begins one grade higher, so its button is only there if that grade has a row.
    previewNextBtn->SetActive(static_cast<bool>(ArtifactDataCenter::GetArtifactGradeTemplateVO(Grade() + 1)));
    // The red dots are kept for artifacts that a hero wears; one lying in the bag shows none, even
    // if it could be raised.
    canStrongRedpoint->SetActive(artifactDataInfo->IsWorn() && ArtifactDataCenter::CanStrong(*artifactDataInfo));
    canAdvanceRedpoint->SetActive(artifactDataInfo->IsWorn() && ArtifactDataCenter::CanUpGrade(*artifactDataInfo));
  }
};
COMPONENT(UIArtifactDetailPanel, ArtifactPanel, OnStrengthenBtnClick, OnPeviewNextBtnClick, OnRefineBtnClick, OnAdvanceBtnClick,
          OnInheritanceBtnClick, OnSplitBtnClick);
PANEL(UIArtifactDetailPanel, UIPanelDefine::ArtifactDetailPanel);

// A short view of an artifact, which opens over any scene. Opened with an artifact or the id of a kind, and the hero.
class ArtifactShowDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(ArtifactCard, card);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The first argument is either an artifact or the id of a kind, for which a new artifact is
    // made from the template. An unknown id leaves that artifact without a template, so the test
    // below looks at both pointers.
    auto artifact = args.Has<Ptr<ArtifactDataInfo>>(0)
                        ? args.Get<Ptr<ArtifactDataInfo>>(0)
                        : Make<ArtifactDataInfo>(ArtifactTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true));
    if (!artifact || !artifact->artifactTempVO) return CloseClick();
    card->RefreshDetail(artifact, args.Get<Ptr<HeroData>>(1));
    card->handle = Bound<ArtifactShowDetailPanel>(this, &UIPanelCtrlBase::CloseClick);
  }
};
COMPONENT(ArtifactShowDetailPanel, UIPanelCtrlBase);
PANEL(ArtifactShowDetailPanel, UIPanelDefine::ArtifactShowDetailPanel);

// A reward only knows its kind, so the panel is opened with an id instead of an artifact.
DETAILS(Artifact, [](auto& reward, auto* source) {
  MUtils::OpenOver(source, UIPanelDefine::ArtifactShowDetailPanel, Args::Of(reward.rewardId));
});

// The artifact's slot on the pages of heroes.
static Value WornBy(const HeroData& hero) { return ArtifactDataCenter::GetArtifactOnHero(hero.heroServerData->key); }
// Turns what is known of a worn artifact into the looks of the slot. An empty result means that
// there is no artifact or that its kind is unknown. The level is the sum of its strengths, and the
// grade fills both refineLv and artifactGrade.
static WornThing LooksOf(const Value& thing) {
  auto* told = ToldOf(thing, &ArtifactDataInfo::artifactBagInfo);
  auto kind = told ? ArtifactTemplateVODataCenter::GetTemplateVO(told->artifactId, true) : nullptr;
  if (!kind) return {};
  return {.info = InfoOf(*kind, told->artifactGrade),
          .lv = ArtifactDataInfo(*told).GetArtifactStrengSum(),
          .refineLv = told->artifactGrade,
          .artifactGrade = told->artifactGrade};
}
// Tells whether the player has a better artifact for this hero than the one worn. The grade
// decides first, then the sum of the strengths: against a worn one of grade 3 with 40, grade 4
// with 0 and grade 3 with 41 are better, but grade 2 with 90 is not. The worn one never beats
// itself, as both comparisons are strict.
ANSWERS(HeroDataCenter::HasStrongArtifact, [](int64_t heroKey) {
  using namespace ArtifactDataCenter;
  if (!IsFunctionOpenByHero(heroKey)) return false;
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  auto worn = GetArtifactOnHero(heroKey);
  return std::ranges::any_of(GetArtifactListByHeroID(hero->heroTmpl->baseheroID), [&](auto& artifact) {
    // With nothing worn, any artifact for the hero will do; an empty list still gives false.
    if (!worn) return true;
    int grade = artifact->artifactBagInfo.artifactGrade, wornGrade = worn->artifactBagInfo.artifactGrade;
    return grade > wornGrade || (grade == wornGrade && artifact->GetArtifactStrengSum() > worn->GetArtifactStrengSum());
  });
});
static bool CanImprove(const HeroData& hero) { return HeroDataCenter::HasStrongArtifact(hero.heroServerData->key); }
// Tells where to get the artifact only if the hero has a kind of his own and the bag holds none. A
// hero without a kind still gets the panel.
static void OpenFor(const Ptr<HeroData>& hero) {
  auto worn = ArtifactDataCenter::GetArtifactOnHero(hero->heroServerData->key);
  auto kind = ArtifactDataCenter::GetArtifactVO(hero->heroTmpl->baseheroID);
  if (kind && !ArtifactDataCenter::HasArtifactInBagByHeroID(hero->heroTmpl->baseheroID))
    ShowWhereToGet(*kind);
  else
    OpenPanel(UIPanelDefine::ChooseEquipmentPanel, EmEquipPosition::SHENQI, worn, hero, EquipmentDetailPanel::PutOn);
}
// The checks go from the general to the particular, so the player sees only the first obstacle:
// the function, the kind, the hero, then the bag.
static void ChooseFor(const Ptr<HeroData>& hero) {
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Artifact)) return;
  auto& row = *hero->heroTmpl;
  auto kind = ArtifactDataCenter::GetArtifactVO(row.baseheroID);
  // The awakening is only asked of a hero who is his own base or has none. One with heroID 10020
  // and baseheroID 10010 passes even if IsArtifactOpened says no.
  if (!kind)
    Tip("Artifact_NotOpenTips");
  else if (!HeroDataCenter::IsArtifactOpened(*hero) && (row.baseheroID == 0 || row.baseheroID == row.heroID))
    Tip("Artifact_EquipNeedAwake");
  else if (!ArtifactDataCenter::HasArtifactInBagByHeroID(row.baseheroID))
    ShowWhereToGet(*kind);
  else
    OpenPanel(UIPanelDefine::HeroChooseEquimentPanel, EmEquipPosition::SHENQI,
              ArtifactDataCenter::GetArtifactOnHero(hero->heroServerData->key), hero, true);
}
// The functions are matched to the members of the table entry by position, so their order here
// matters.
AT_START {
  EquipSlotCtrl::Others()[static_cast<int>(EmEquipPosition::SHENQI)] = {WornBy, LooksOf, CanImprove, OpenFor, ChooseFor};
}
