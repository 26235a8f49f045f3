/*
 * Runs the panels for handing levels from one artifact to another and for splitting an artifact.
 * The inheritance panel shows the giving artifact, lets the player pick a receiver from a grid and
 * opens the preview with both and the cost. The preview asks the server how both would turn out,
 * and its confirmation sends the real request; the reply's handler in ArtifactDataCenter then
 * closes both panels. The split panel works alike: it asks what would be given back, and
 * confirming does nothing until that is known.
 */
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "show/display_model_manager.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/help_panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// An artifact that could take over the levels of another.
class UIChooseArtifactItem : public UISuperGridCell<Ptr<ArtifactDataInfo>> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, lblHero);
  CHILD(Label, lblStrengthLV);
  void Show() override {
    // Reads the template without a check, which holds for artifacts from the player's bag.
    ShowArtifact(*iconCtrl, *data->artifactTempVO, data->artifactBagInfo.artifactGrade);
    lblHero->SetText(ArtifactDataCenter::WearerOf(*data));
    lblStrengthLV->SetText(Str("Lv.", data->GetArtifactStrengSum()));
  }
};
COMPONENT(UIChooseArtifactItem, UISuperGridItemCtrl);

// Hands the levels of an artifact on to one of another kind, for diamonds.
class UIArtifactInheritancePanel : public ArtifactPanel {
 public:
  CHILD(Label, lblSkillDes);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(UIArtifactRefineProperty, refineProperty);
  CHILD(SceneObject, nextChooseObj);  // asks the player to choose the other artifact
  CHILD(Label, lblNextArtifactName);
  CHILD(UIIconCtrl, nextIcon);
  CHILD(Label, inheritanceConsume);
  CHILD(UISuperGrid, artifactGrid);
  TEMPLATE(UIChooseArtifactItem, chooseItem);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {
    artifactGrid->SetCallBackFunction(this, &UIArtifactInheritancePanel::OnItemChoose);
    // Drops the choice of an earlier opening before the base class opens the panel, because Show
    // would select again whatever nextArtifactDataInfo still names.
    SetNextArtifactInfo(nullptr);
    artifactGrid->StartAnew();
    ArtifactPanel::_OnOpen(args);
  }
  void _OnClose() override {
    DisplayModelManager::Release();
    ArtifactPanel::_OnClose();
  }
  void OnItemChoose(UIChooseArtifactItem* item) {
    // A worn artifact stays in the grid, but a click on it only gives a tip and leaves the earlier
    // choice as it was.
    if (item->data->IsWorn()) return Tip("ArtifactCanNotInheritFromEquipd");
    SetNextArtifactInfo(item->data);
    artifactGrid->SelectItem(item->nDataIndex, false, false);
    auto& kind = *item->data->artifactTempVO;
    int grade = item->data->artifactBagInfo.artifactGrade;
    DisplayModelManager::ShowModelNextArtifact(ArtifactDataCenter::GetNextModelID(grade, kind),
                                               ArtifactDataCenter::GetArtifactGradeInMode(grade, kind.artifactID), true,
                                               EmModelDisplayType::InheritanceRightArtifactInfo);
  }
  void OnClickInheritance() {
    // The first reason that applies is the only one told. An artifact still in its initial state
    // has no gained levels to hand on. Passing all three tests sends nothing yet; it only opens
    // the preview.
    if (ArtifactDataCenter::CheckIsInitArtifact(*artifactDataInfo)) return Tip("Artifact_InheritCantUseInit");
    if (artifactDataInfo->IsWorn()) return Tip("ArtifactCanNotInheritFromEquipd");
    if (!nextArtifactDataInfo) return Tip("ChooseArtifactToInherit");
    OpenPanel(UIPanelDefine::ArtifactInheritancePreview, artifactDataInfo, nextArtifactDataInfo, GetInheritanceCost());
  }
  void OnHelpClicked() { UIHelpPanel::Show(Get("ArtifactInheritPanel_help")); }

 private:
  void SetNextArtifactInfo(const Ptr<ArtifactDataInfo>& artifact) {
    // Has to run before the new value is stored, since it asks whether there was a choice until
    // now. Going from one choice to another releases nothing here.
    if (nextArtifactDataInfo && !artifact) DisplayModelManager::Release();  // the models of both artifacts
    nextArtifactDataInfo = artifact;
    nextChooseObj->SetActive(!artifact);
    nextIcon->Owner().SetActive(artifact != nullptr);
    lblNextArtifactName->SetText("");
    // Without a choice the name stays blank and the grid loses its selection; the icon was already
    // hidden above.
    if (!artifact) return artifactGrid->ClearSelectState();
    int grade = artifact->artifactBagInfo.artifactGrade;
    ShowArtifact(*nextIcon, *artifact->artifactTempVO, grade);
    lblNextArtifactName->SetText(ArtifactDataCenter::NameOf(*artifact->artifactTempVO, grade));
  }
  // The price depends on the giving artifact alone, so the choice of receiver doesn't change it.
  int GetInheritanceCost() const { return ArtifactDataCenter::GetInheritanceCost(artifactDataInfo->artifactBagInfo); }
  void Show() override {
    lblArtifactName->SetText(ArtifactDataCenter::NameOf(*artifactDataInfo->artifactTempVO));
    lblSkillDes->SetText(ArtifactDataCenter::GetArtifactSkillDes(*artifactDataInfo->artifactTempVO, Grade()));
    fiveProperty->SetFiveProperty(*artifactDataInfo);
    refineProperty->SetRefineProperty(*artifactDataInfo);
    inheritanceConsume->SetText(GetInheritanceCost());
    // This must be a copy: the list comes back as a reference to the player's own bag, and the
    // next line erases from it.
    auto others = ArtifactDataCenter::GetServerArtifactList();
    // Comparing templates removes every artifact of the same kind, and with them the giving
    // artifact itself.
    std::erase_if(others, [&](auto& other) { return other->artifactTempVO == artifactDataInfo->artifactTempVO; });
    artifactGrid->SetInfoList(others, chooseItem);
    // The choice is looked up by key because its place can change when the bag is sorted again or
    // its kind is filtered out. If it is third among the others, entry 2 is selected; if it is
    // gone, the choice is cleared.
    auto chosen = std::ranges::find(others, nextArtifactDataInfo ? nextArtifactDataInfo->Key() : 0, &ArtifactDataInfo::Key);
    chosen == others.end() ? SetNextArtifactInfo(nullptr)
                           : artifactGrid->SelectItem(static_cast<int>(chosen - others.begin()), false, false);
    emptyObj->SetActive(others.empty());
    auto& kind = *artifactDataInfo->artifactTempVO;
    int grade = artifactDataInfo->artifactBagInfo.artifactGrade;
    // Comes after the choice is settled, because clearing it above may release the models of both
    // artifacts, including this one.
    DisplayModelManager::ShowArtifactModel(ArtifactDataCenter::GetModelID(grade, kind),
                                           ArtifactDataCenter::GetArtifactGradeInMode(grade, kind.artifactID), true,
                                           EmModelDisplayType::UpLeftArtifactInfo);
  }
  Ptr<ArtifactDataInfo> nextArtifactDataInfo;
};
COMPONENT(UIArtifactInheritancePanel, ArtifactPanel, OnClickInheritance, OnHelpClicked);
PANEL(UIArtifactInheritancePanel, UIPanelDefine::ArtifactInheritancePanel);

// Shows both artifacts as they will be after the levels are handed on. Opened with the two, and the cost.
class UIArtifactInheritancePreview : public UIPanelCtrlBase {
 public:
  CHILDREN(UIIconCtrl, artifactIcon, 2);
  CHILDREN(Label, lblName, 2);
  CHILDREN(Label, lblSkillDes, 2);
  CHILDREN(UIArtifactFiveElementsProperty, fiveProperty, 2);
  CHILDREN(UIArtifactRefineProperty, refineProperty, 2);
  CHILD(Label, lblInheritanceConsume);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Place 0 gives its levels and place 1 receives them, here as in the arrays of labels and
    // icons.
    pair_ = {args.Get<Ptr<ArtifactDataInfo>>(0), args.Get<Ptr<ArtifactDataInfo>>(1)};
    curInheritanceCost = args.Get<int>(2);
    if (!pair_[0] || !pair_[1]) return CloseClick();
    lblInheritanceConsume->SetText(curInheritanceCost);
    // Shows the artifacts as they are now, so the panel isn't blank until the server answers.
    for (size_t i = 0; i < pair_.size(); ++i) Show(i, *pair_[i]);
    // The order matters: the mark of an earlier answer goes first, then the panel starts to
    // follow, and only then is the question asked, so that the answer finds a listener.
    DynamicDataCenter::RemoveDataMark(EmDataType::ArtifactInheritPrew);
    Follow(EmDataType::ArtifactInheritPrew, &UIArtifactInheritancePreview::UIArtifactUI, false);
    // The keys are captured by value, so the request can be built again without reading the
    // panel's fields.
    AskUntilTold(*this, [from = pair_[0]->Key(), to = pair_[1]->Key()] {
      return ArtifactCGMessage::CG_Show_Browse_Artifact(from, to, true);
    });
  }
  void OnClickInheritance() {
    if (!CanPay({ItemKinds::Diamond, 0, curInheritanceCost})) return;
    // Must be set when the request is sent: ReceiveInheritanceData passes this key on when the
    // reply comes. The panel stays open until then.
    ArtifactDataCenter::artifacts->heirKey = pair_[1]->Key();
    ArtifactCGMessage::CG_Transmit_Artifact(pair_[0]->Key(), pair_[1]->Key(), true);
  }

 private:
  void UIArtifactUI(const Args& args) {
    auto message = args.Get<Ptr<GC_Show_Browse_Artifact_Msg>>(0);
    // Only the display is replaced; pair_ keeps the artifacts from the opening, whose keys the
    // confirmation sends.
    if (message) {
      Show(0, ArtifactDataInfo(message->formArtifact));
      Show(1, ArtifactDataInfo(message->toArtifact));
    }
  }
  void Show(size_t side, const ArtifactDataInfo& artifact) {
    // Artifacts built from a server message may have an id without a template; that side then
    // keeps what it showed before.
    if (!artifact.artifactTempVO) return;
    int grade = artifact.artifactBagInfo.artifactGrade;
    ShowArtifact(*artifactIcon[side], *artifact.artifactTempVO, grade);
    lblName[side]->SetText(ArtifactDataCenter::NameOf(*artifact.artifactTempVO, grade));
    lblSkillDes[side]->SetText(ArtifactDataCenter::GetArtifactSkillDes(*artifact.artifactTempVO, grade));
    fiveProperty[side]->SetFiveProperty(artifact);
    refineProperty[side]->SetRefineProperty(artifact);
  }
  std::array<Ptr<ArtifactDataInfo>, 2> pair_;
  int curInheritanceCost = 0;
};
COMPONENT(UIArtifactInheritancePreview, UIPanelCtrlBase, OnClickInheritance);
PANEL(UIArtifactInheritancePreview, UIPanelDefine::ArtifactInheritancePreview);

// Takes the refining out of an artifact and gives materials back. Opened with the artifact.
class UIArtifactSplitResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardGridCtrl);
  CHILD(UIIconCtrl, itemCost);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    artifactDataInfo = args.Get<Ptr<ArtifactDataInfo>>(0);
    auto row = artifactDataInfo ? ArtifactDataCenter::GetArtifactGradeTemplateVO(artifactDataInfo->artifactBagInfo.artifactGrade)
                                : nullptr;
    // Covers both a missing artifact and a grade without a row, since either leaves no cost to
    // show.
    if (!row) return CloseClick();
    cost_ = row->resetItem;
    itemCost->SetInfo(cost_.id, cost_.kind, cost_.count);
    // Forgets the rewards of an earlier opening, so that confirming has no effect until the server
    // has told them for this artifact.
    hasRewards_ = false;
    awardGridCtrl->ShowAwards(Rewards());
    DynamicDataCenter::RemoveDataMark(EmDataType::ArtifactSplitShowItem);
    Follow(EmDataType::ArtifactSplitShowItem, &UIArtifactSplitResultPanel::ReceiveShowItem, false);
    Follow(EmDataType::ArtifactSplit, &UIArtifactSplitResultPanel::ReceiveSplitResult, false);
    AskUntilTold(*this, [key = artifactDataInfo->Key()] { return ArtifactCGMessage::CG_Resolve_Show_Artifact(key, true); });
  }
  void OnConfirmClick() {
    // Sends the request only; the panel closes when ReceiveSplitResult hears of the success.
    if (CanPay(cost_) && hasRewards_) ArtifactCGMessage::CG_Resolve_Artifact(artifactDataInfo->Key(), true);
  }

 private:
  void ReceiveShowItem(const Args& args) {
    auto message = args.Get<Ptr<GC_Resolve_Show_Artifact_Msg>>(0);
    if (!message) return;
    // An empty list of rewards keeps the confirmation without effect, just as no answer does.
    hasRewards_ = !message->rewardDatas.empty();
    awardGridCtrl->ShowAwards(message->rewardDatas);
  }
  void ReceiveSplitResult() {
    CloseClick();
    Tip("Artifact_Split_Success");
  }
  Ptr<ArtifactDataInfo> artifactDataInfo;
  RewardSlot cost_;
  bool hasRewards_ = false;
};
COMPONENT(UIArtifactSplitResultPanel, UIPanelCtrlBase, OnConfirmClick);
PANEL(UIArtifactSplitResultPanel, UIPanelDefine::ArtifactSplitResultPanel);
