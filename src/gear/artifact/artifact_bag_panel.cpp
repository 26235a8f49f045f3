#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "gear/ids.h"
#include "hero/hero_attributes.h"
#include "hero/hero_places.h"
#include "hero/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/item_tips.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// One of the player's artifacts in the bag.
class ArtifactDetailedItemCtrl : public UISuperGridCell<Ptr<ArtifactDataInfo>> {
 public:
  CHILD(UIIconCtrl, artifactIconCtrl);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblArtifactHeroName);
  CHILD(SceneObject, objAlreadyEquip);
  void Show() override {
    int grade = data->artifactBagInfo.artifactGrade;
    ShowArtifact(*artifactIconCtrl, *data->artifactTempVO, grade);
    lblName->SetText(ArtifactDataCenter::NameOf(*data->artifactTempVO, grade));
    lblLevel->SetText(Str("Lv.", data->GetArtifactStrengSum()));
    lblArtifactHeroName->SetText(ArtifactDataCenter::WearerOf(*data));
    objAlreadyEquip->SetActive(data->IsWorn());
  }
};
COMPONENT(ArtifactDetailedItemCtrl, UISuperGridItemCtrl);

class UIArtifactBagPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(ArtifactDetailedItemCtrl, artifactBagItem);
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    grid->SetCallBackFunction(&Owner(), "OnClickItemCtrl");
    UpdateGridUI();
    Follow(EmDataType::ArtifactData, &UIArtifactBagPanel::UpdateGridUI);
  }
  void OnClickItemCtrl(ArtifactDetailedItemCtrl* item) {
    uimgr->OpenPanel(UIPanelDefine::ArtifactDetailPanel, Args::Of(item->data));
  }

 private:
  void UpdateGridUI() {
    auto& all = ArtifactDataCenter::GetServerArtifactList();
    grid->SetInfoList(all, artifactBagItem);
    emptyObj->SetActive(all.empty());
  }
};
COMPONENT(UIArtifactBagPanel, UIPanelCtrlBase, OnClickItemCtrl);
PANEL(UIArtifactBagPanel, UIPanelDefine::ArtifactBagPanel);

// An artifact with all that it gives, and the ways to raise it.
class UIArtifactDetailPanel : public ArtifactPanel {
 public:
  CHILD(Label, lblSkill);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(UIArtifactRefineProperty, refineProperty);
  CHILD(SceneObject, previewNextBtn);
  CHILD(SceneObject, canStrongRedpoint);
  CHILD(SceneObject, canAdvanceRedpoint);

  void _OnOpen(const Args& args) override {
    ArtifactPanel::_OnOpen(args);
    Follow(EmDataType::ArtifactInherit, &UIArtifactDetailPanel::ShowHeir, false);
  }
  void OnStrengthenBtnClick() { Open(UIPanelDefine::ArtifactStrongerPanel); }
  void OnPeviewNextBtnClick() { Open(UIPanelDefine::ArtifactPreviewNextArtifactPanel); }
  void OnRefineBtnClick() {
    if (Grade() >= Rules().artifactSuccinctOpen) return Open(UIPanelDefine::ArtifactRefinePanel);
    MUtils::ShowNoticeWithoutCancel(
        MUtils::Format(Get("ArtifactRefine_FromGrade"), MUtils::GetGradeChineseStr(Rules().artifactSuccinctOpen)));
  }
  void OnAdvanceBtnClick() {
    if (Grade() >= Rules().artifact_max_advance) return UIPopTipsManager::PopText(Get("ArtifactAdvanceMaxGrade"));
    if (ArtifactDataCenter::GetArtifactGradeTemplateVO(Grade())) Open(UIPanelDefine::ArtifactAdvancePanel);
  }
  void OnInheritanceBtnClick() {
    if (ArtifactDataCenter::CheckIsInitArtifact(*artifactDataInfo))
      return UIPopTipsManager::PopText(Get("Artifact_InheritCantUseInit"));
    Open(UIPanelDefine::ArtifactInheritancePanel);
  }
  void OnSplitBtnClick() {
    if (artifactDataInfo->artifactBagInfo.succinctCost == 0) return UIPopTipsManager::PopText(Get("ArtifactResetLock"));
    Open(UIPanelDefine::ArtifactSplitResultPanel);
  }

 private:
  void ShowHeir(const Args& args) {
    if (args.empty()) return;
    UIPopTipsManager::PopText(Get("Artifact_Inherit_Success"));
    artifactDataInfo = ArtifactDataCenter::GetArtifactByKey(args.Get<int64_t>(0));
    Refresh();
  }
  static const GearConstants& Rules() { return StaticDataCenter::GetConstVO()->gear; }
  void Open(const char* panel) { uimgr->OpenPanel(panel, Args::Of(artifactDataInfo)); }
  void Show() override {
    lblSkill->SetText(ArtifactDataCenter::GetArtifactSkillDes(*artifactDataInfo->artifactTempVO, Grade()));
    fiveProperty->SetFiveProperty(*artifactDataInfo);
    refineProperty->SetRefineProperty(*artifactDataInfo);
    previewNextBtn->SetActive(static_cast<bool>(ArtifactDataCenter::GetArtifactGradeTemplateVO(Grade() + 1)));
    canStrongRedpoint->SetActive(artifactDataInfo->IsWorn() && ArtifactDataCenter::CanStrong(*artifactDataInfo));
    canAdvanceRedpoint->SetActive(artifactDataInfo->IsWorn() && ArtifactDataCenter::CanUpGrade(*artifactDataInfo));
  }
};
COMPONENT(UIArtifactDetailPanel, ArtifactPanel, OnStrengthenBtnClick, OnPeviewNextBtnClick, OnRefineBtnClick, OnAdvanceBtnClick,
          OnInheritanceBtnClick, OnSplitBtnClick);
PANEL(UIArtifactDetailPanel, UIPanelDefine::ArtifactDetailPanel);

// The same in short, over everything: for a hero that wears it or could. Opened with an artifact or the id of a kind, and the
// hero.
class ArtifactShowDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, artifactIconCtrl);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblDes);
  CHILD(Label, lblEquipHeroName);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(SceneObject, advanceBtn);
  CHILD(SceneObject, putOnBtn);
  CHILD(SceneObject, takeOffBtn);
  CHILD(SceneObject, canStrongRedpoint);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    bool isHeld = args.Has<Ptr<ArtifactDataInfo>>(0);
    artifactDataInfo = isHeld ? args.Get<Ptr<ArtifactDataInfo>>(0)
                              : Make<ArtifactDataInfo>(ArtifactTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true));
    equipHero = args.Get<Ptr<HeroData>>(1);
    if (!artifactDataInfo || !artifactDataInfo->artifactTempVO) return CloseClick();
    auto& told = artifactDataInfo->artifactBagInfo;
    auto& kind = *artifactDataInfo->artifactTempVO;
    ShowArtifact(*artifactIconCtrl, kind, told.artifactGrade);
    lblName->SetText(ArtifactDataCenter::NameOf(kind, told.artifactGrade));
    lblLevel->SetText(Str("Lv.", artifactDataInfo->GetArtifactStrengSum()));
    lblDes->SetText(ArtifactDataCenter::GetArtifactSkillDes(kind, told.artifactGrade));
    lblEquipHeroName->SetText(ArtifactDataCenter::WearerOf(*artifactDataInfo));
    fiveProperty->SetFiveProperty(*artifactDataInfo);
    advanceBtn->SetActive(isHeld);
    putOnBtn->SetActive(isHeld && equipHero && told.heroKey == 0);
    takeOffBtn->SetActive(isHeld && equipHero && told.heroKey == equipHero->heroServerData->key);
    using namespace ArtifactDataCenter;
    canStrongRedpoint->SetActive(artifactDataInfo->IsWorn() && (CanStrong(*artifactDataInfo) || CanUpGrade(*artifactDataInfo)));
  }
  void OnPutUpClick() { Equip(artifactDataInfo->Key()); }
  void OnTakeOffClick() { Equip(0); }
  void OnGotoDetail() {
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::ArtifactDetailPanel, Args::Of(artifactDataInfo));
    CloseClick();
  }

 private:
  void Equip(int64_t key) {
    HeroDataCenter::EquipmentWillChange(*equipHero->heroServerData);
    ArtifactCGMessage::CG_Equip_Artifact(equipHero->heroServerData->key, key, true);
    CloseClick();
  }
  Ptr<ArtifactDataInfo> artifactDataInfo;
  Ptr<HeroData> equipHero;
};
COMPONENT(ArtifactShowDetailPanel, UIPanelCtrlBase, OnPutUpClick, OnTakeOffClick, OnGotoDetail);
PANEL(ArtifactShowDetailPanel, UIPanelDefine::ArtifactShowDetailPanel);

DETAILS(Artifact, [](auto& reward, auto*) {
  UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::ArtifactShowDetailPanel, Args::Of(reward.rewardId));
});

// The hero's own page.
static GearPlace::Worn WornBy(const HeroData& hero) {
  auto worn = ArtifactDataCenter::GetArtifactOnHero(hero.heroServerData->key);
  if (!worn) return {};
  return {InfoOf(*worn->artifactTempVO, worn->artifactBagInfo.artifactGrade), worn->GetArtifactStrengSum()};
}
static bool CanImprove(const HeroData& hero) {
  using namespace ArtifactDataCenter;
  auto worn = GetArtifactOnHero(hero.heroServerData->key);
  return worn ? CanStrong(*worn) || CanUpGrade(*worn) : !GetArtifactListByHeroID(hero.heroTmpl->baseheroID).empty();
}
static void OpenFor(const Ptr<HeroData>& hero) {
  auto worn = ArtifactDataCenter::GetArtifactOnHero(hero->heroServerData->key);
  auto kind = ArtifactDataCenter::GetArtifactVO(hero->heroTmpl->baseheroID);
  if (worn)
    UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::ArtifactShowDetailPanel, Args::Of(worn, hero));
  else if (kind && ArtifactDataCenter::GetArtifactListByHeroID(hero->heroTmpl->baseheroID).empty())
    ShowWhereToGet(ItemKinds::NormalItem, kind->itemObtainID);
  else
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::ChooseEquipmentPanel, Args::Of(EmEquipPosition::SHENQI, worn, hero));
}
[[maybe_unused]] static const bool hasAPlace =
    (EquipSlotCtrl::Others()[static_cast<int>(EmEquipPosition::SHENQI)] = {WornBy, CanImprove, OpenFor}, true);
