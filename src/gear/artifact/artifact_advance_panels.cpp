/*
 * Shows artifacts at a grade, raises one by a grade, and shows the result or the grades to come.
 * An advance runs from the button through the checks and perhaps a question to ConfirmAdv, which
 * sends the request and starts the effect; a timer then leads to CheckDataRecieve, which shows the
 * outcome. Meanwhile artifacts->advingPlaying is set, which blocks closing by click, a second
 * request and redrawing. It has to be cleared before the panel can be refreshed.
 */
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "hero/ids.h"
#include "player/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/price.h"
#include "ui/purse.h"

using ArtifactDataCenter::artifacts;
using NorvikLocalization::Get;

// An artifact at one grade: its picture, its skill and what its elements give.
class ArtifactGradeCtrl : public Component {
 public:
  CHILD(UIIconCtrl, gradeIcon);
  CHILD(Label, lblArtifactName);
  CHILD(Label, lblArtifactGrade);
  CHILD(Label, lblSkillDes);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  void SetData(const ArtifactDataInfo& artifact, ArtifactFrame frame = ArtifactFrame::AmongOthers) {
    SetData(artifact, artifact.artifactBagInfo.artifactGrade, artifact.artifactBagInfo.artifactGrade, frame);
  }
  // The artifact is taken by value because its grade is overwritten below; the caller's artifact
  // keeps its own. The two grades differ in the preview, which shows grade 5 with the element
  // limits of grade 4.
  void SetData(ArtifactDataInfo artifact, int grade, int gradeOfLimit,  // whose highest element levels are shown
               ArtifactFrame frame = ArtifactFrame::AmongOthers) {
    artifact.artifactBagInfo.artifactGrade = grade;
    ShowArtifact(*gradeIcon, *artifact.artifactTempVO, grade, frame);
    lblArtifactName->SetText(ArtifactDataCenter::NameOf(*artifact.artifactTempVO, grade));
    lblArtifactGrade->SetText(Get(Str("ArtifactAdvanceGradeTitle", grade)));
    lblSkillDes->SetText(ArtifactDataCenter::GetArtifactSkillDes(*artifact.artifactTempVO, grade));
    fiveProperty->SetFiveProperty(artifact, gradeOfLimit);
  }
};
COMPONENT(ArtifactGradeCtrl, Component);

// Raises an artifact by a grade. That takes items, other artifacts of its kind, and its hero with enough stars.
class UIArtifactAdvancedPanel : public ArtifactPanel {
 public:
  CHILD(ArtifactGradeCtrl, current);
  CHILD(ArtifactGradeCtrl, next);
  CHILD(Label, conditionHero);
  CHILD(Label, conditionTotalLv);
  CHILD(PriceCtrl, advanceCostItemCtrl);
  CHILD(PriceCtrl, advanceCostSelfCtrl);
  CHILD(UIParticleEffect, advingEffect);

  // The flag is shared and not part of the panel, so it is cleared first: if it were still set,
  // Show would return early and neither the button nor CloseClick would do anything. The followed
  // data are what the conditions and prices depend on.
  void _OnOpen(const Args& args) override {
    artifacts->advingPlaying = false;
    ArtifactPanel::_OnOpen(args);
    for (auto type : {EmDataType::ITEM_IN_SLOT, EmDataType::PLAYERINFO, EmDataType::HERO_DATA_LIST})
      Follow(type, &UIArtifactAdvancedPanel::Refresh);
  }
  void CloseClick() override {
    if (!artifacts->advingPlaying) ArtifactPanel::CloseClick();
  }
  // CloseClick does nothing during the effect, but a panel closed in another way must not leave
  // the flag set.
  void _OnClose() override {
    ArtifactPanel::_OnClose();
    artifacts->advingPlaying = false;
  }
  // The checks run from hero to items to copies, and the first that fails ends the click. Without
  // a cost row for this grade nothing happens at all.
  void OnAdvanceBtnClick() {
    auto row = Cost();
    if (!row || artifacts->advingPlaying) return;
    if (!ArtifactDataCenter::HasHeroFor(*artifactDataInfo, row->needHeroAdvance))  // the server checks the levels
      return MUtils::ShowNoticeWithoutCancel(Get("Artifact_CantAdvanceTips"));
    if (row->advanceItem.count > 0 && !CanPay(row->advanceItem)) return;
    if (CopyCount() < row->advanceArtifactNum) return ShowWhereToGet(*artifactDataInfo->artifactTempVO);
    auto copy = Copy();
    // Only a copy with a succinctCost other than 0 needs a warning before it is used up. Declining
    // the question changes nothing.
    if (!copy || copy->artifactBagInfo.succinctCost == 0) return ConfirmAdv();
    MUtils::ShowNotice(Get("ArtifactAdvanceWarning"), Bound(this, [this] { ConfirmAdv(); }), [] {});
  }
  // Also runs as the answer to the warning, some time after the button's own check, so the flag is
  // tested again here. Otherwise a second request could be sent while the first is still playing.
  void ConfirmAdv() {
    if (artifacts->advingPlaying) return;
    advingEffect->Stop();
    advingEffect->Play();
    artifacts->advingPlaying = true;
    // The request names one copy to use up, and the server takes the others that it needs. Some grades need no copy.
    auto copy = Copy();
    ArtifactCGMessage::CG_Advance_Artifact(artifactDataInfo->Key(), copy ? std::vector{copy->Key()} : std::vector<int64_t>(),
                                           true);
    // The effect gets 1.5 seconds. New data that arrive in this time are not shown, as Show
    // returns early until the flag is cleared.
    CallLater(&UIArtifactAdvancedPanel::CheckDataRecieve, 1.5f);
  }
  void OnOtherMaterialClick() { Tell(*advanceCostItemCtrl, Cost()->advanceItem); }
  // With enough copies this shows the tips of the kind; otherwise it tells where to get more of
  // them.
  void OnSelfMaterialClick() {
    auto& kind = *artifactDataInfo->artifactTempVO;
    advanceCostSelfCtrl->IsEnough() ? Tell(*advanceCostSelfCtrl, {ItemKinds::Artifact, kind.artifactID}) : ShowWhereToGet(kind);
  }
  // The flag goes first, or Refresh would come to the early return in Show. The panel may no
  // longer be active when the timer ends, and is then not refreshed.
  void CheckDataRecieve() {
    artifacts->advingPlaying = false;
    ArtifactDataCenter::ShowAdvance();
    if (isUIActive()) Refresh();
  }

 private:
  // The row of the present grade holds the price of leaving it, so an artifact of grade 3 pays
  // what row 3 asks.
  Row<ArtifactGradeTemplateVO> Cost() const { return ArtifactDataCenter::GetArtifactGradeTemplateVO(Grade()); }
  static void Tell(const PriceCtrl& cost, const RewardSlot& thing) {  // shows the thing, or where to get it if some are missing
    cost.IsEnough() ? MUtils::ShowItemPoptips(thing.kind, thing.id, &cost.Owner()) : cost.ShowWhere();
  }
  // Finds one artifact that can be used up. If the row asks for copies, it also says which grade
  // they must have; if not, the artifact's own grade is used. Needs a cost row, and callers must
  // expect a null result.
  Ptr<ArtifactDataInfo> Copy() const {
    auto row = Cost();
    return ArtifactDataCenter::GetCanBeMaterialArtifact(*artifactDataInfo,
                                                        row->advanceArtifactNum > 0 ? row->advanceNeedArtifactGrade : Grade());
  }
  // Needs a cost row: both callers return before this if there is none.
  int CopyCount() const {
    return ArtifactDataCenter::GetCanBeMaterialArtifactCountByID(*artifactDataInfo, Cost()->advanceNeedArtifactGrade);
  }
  void Show() override {
    if (artifacts->advingPlaying) return;  // the result stays hidden until the effect has played
    current->SetData(*artifactDataInfo, ArtifactFrame::OfGrade);
    next->SetData(ArtifactDataCenter::GetNextGradeInfo(*artifactDataInfo), ArtifactFrame::OfGrade);
    auto row = Cost();
    if (!row) return;
    auto hero = StaticDataCenter::GetHeroTemplate(artifactDataInfo->artifactTempVO->ownHero);
    // The text shows a needHeroAdvance of 30000 as 3, while the check gets the full value.
    conditionHero->SetText(MUtils::ItemEnoughtLabColor(ArtifactDataCenter::HasHeroFor(*artifactDataInfo, row->needHeroAdvance)) +
                           Get("ArtifactAdvanceHeroStepLv", row->needHeroAdvance / 10000, hero ? Get(hero->nameType) : ""));
    conditionTotalLv->SetText(MUtils::ItemEnoughtLabColor(ArtifactDataCenter::IsGrown(*artifactDataInfo)) +
                              Get("ArtifactAdvanceLevels", artifactDataInfo->GetArtifactStrengSum(),
                                  ArtifactDataCenter::GetArtifactMaxLvByGrade(Grade())));
    advanceCostItemCtrl->SetPrice(row->advanceItem);
    // The number of copies owned is passed along, because only artifacts that can serve as
    // material count here.
    advanceCostSelfCtrl->SetPrice({ItemKinds::Artifact, artifactDataInfo->artifactBagInfo.artifactId, row->advanceArtifactNum},
                                  CopyCount());
    // The background stands for the grade that the copies must have, not for that of this
    // artifact.
    advanceCostSelfCtrl->icon->qualityBg->spriteName = MUtils::GetQualityBgName(row->advanceNeedArtifactGrade, false);
  }
};
COMPONENT(UIArtifactAdvancedPanel, ArtifactPanel, OnAdvanceBtnClick, OnOtherMaterialClick, OnSelfMaterialClick);
PANEL(UIArtifactAdvancedPanel, UIPanelDefine::ArtifactAdvancePanel);

// Shows what advancing has changed. Opened with the artifact before and after.
class UIArtifactAdvanceSuccessPanel : public UIPanelCtrlBase {
 public:
  CHILD(ArtifactGradeCtrl, oldProp);
  CHILD(ArtifactGradeCtrl, newProp);
  CHILD(Label, lblNewSkill);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto before = args.Get<Ptr<ArtifactDataInfo>>(0), after = args.Get<Ptr<ArtifactDataInfo>>(1);
    if (!before || !after) return CloseClick();
    oldProp->SetData(*before);
    newProp->SetData(*after);
    // The text for the new skill is in the row of the grade just reached; without such a row the
    // label is empty.
    auto row = ArtifactDataCenter::GetArtifactGradeTemplateVO(after->artifactBagInfo.artifactGrade);
    lblNewSkill->SetText(row ? Get(row->advanceDes) : "");
  }
  void OnClick() { CloseClick(); }
};
COMPONENT(UIArtifactAdvanceSuccessPanel, UIPanelCtrlBase, OnClick);
PANEL(UIArtifactAdvanceSuccessPanel, UIPanelDefine::ArtifactAdvanceSuccessPanel);

// Shows the artifact at the grades that advancing reaches, one at a time, beginning with the next one.
class UIPreviewNextArtifactPanel : public UIPanelCtrlBase {
 public:
  CHILD(ArtifactGradeCtrl, shown);
  CHILD(Label, lblHeroAdvance);
  CHILD(SceneObject, leftObj);
  CHILD(SceneObject, rightObj);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto& all = ArtifactDataCenter::GetServerArtifactList();
    // Without an argument the first artifact of the player is shown. If there is none either, the
    // panel closes again.
    artifactDataInfo = !args.empty() ? args.Get<Ptr<ArtifactDataInfo>>(0) : all.empty() ? nullptr : all[0];
    if (!artifactDataInfo) return CloseClick();
    curGrade = artifactDataInfo->artifactBagInfo.artifactGrade + 1;
    ShowNextArtifact();
  }
  // The grade is not checked here: the arrows are only shown where ShowNextArtifact finds that a
  // step is possible.
  void OnPreArtifactBtnClicked() {
    --curGrade;
    ShowNextArtifact();
  }
  void OnNextArtifactBtnClicked() {
    ++curGrade;
    ShowNextArtifact();
  }

 private:
  static bool Has(int grade) { return static_cast<bool>(ArtifactDataCenter::GetArtifactGradeTemplateVO(grade)); }
  void ShowNextArtifact() {
    shown->SetData(*artifactDataInfo, curGrade, curGrade - 1);  // with the highest levels of the grade before
    // A grade is shown together with the row before it, so a step back needs the row two below. At
    // grade 4 the left arrow needs row 2 and the right one row 5.
    leftObj->SetActive(Has(curGrade - 2));
    rightObj->SetActive(Has(curGrade + 1));
    // What it takes to reach the shown grade is in the row of the grade before.
    auto before = ArtifactDataCenter::GetArtifactGradeTemplateVO(curGrade - 1);
    auto hero = StaticDataCenter::GetHeroTemplate(artifactDataInfo->artifactTempVO->ownHero);
    lblHeroAdvance->SetText(
        before && hero ? Get("ArtifactAdvanceHeroStepLv", before->needHeroAdvance / 10000, Get(hero->nameType)) : "");
  }
  Ptr<ArtifactDataInfo> artifactDataInfo;
  // The grade on show, which moves with the arrows; the artifact itself keeps its own.
  int curGrade = 0;
};
COMPONENT(UIPreviewNextArtifactPanel, UIPanelCtrlBase, OnPreArtifactBtnClicked, OnNextArtifactBtnClicked);
PANEL(UIPreviewNextArtifactPanel, UIPanelDefine::ArtifactPreviewNextArtifactPanel);
