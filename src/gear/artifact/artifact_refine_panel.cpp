/*
 * Shows the lines of an artifact that refining can fill, lets the player lock some and asks the
 * server to fill the others anew; a second panel lists the possible attributes.
 * ArtifactPanel::Refresh ends in Show, which hands each line to its item, and the items hold the
 * player's locks until the next Show. The number of locks picks the cost row, so a toggle redraws
 * the prices too. Send lists the open, unlocked lines, and the changed artifact data leads back to
 * Show.
 */
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"
#include "ui/price.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// A line that refining fills anew, unless the player has locked it.
class UIArtifactRefineAttItem : public Component {
 public:
  CHILD(Label, lblRefineProperty);
  CHILD(Label, lblRefineAddValue);
  CHILD(SceneObject, toggleObj);
  CHILD(SceneObject, lockObj);
  CHILD(UIParticleEffect, attChangeEffect);

  // Returns whether refining has changed the line while it was shown.
  bool SetData(int64_t artifactKey, const SuccinctPropData* line) {
    // Must come before line_ and isLock are overwritten below. Only the attribute and its grade
    // count: going from kind 7, grade 3 to kind 7, grade 4 is a change, getting the same pair
    // again is not.
    bool isChanged = line && shownKey_ == artifactKey && !isLock && line_.IsOpen() &&
                     (line->propKind != line_.propKind || line->attributeGrade != line_.attributeGrade);
    if (std::exchange(shownKey_, artifactKey) != artifactKey) attChangeEffect->Stop();  // it belonged to another artifact
    // Without a line, propValue -1 makes State() -1, so the item counts as closed: its toggle is
    // hidden and it can't be locked.
    line_ = line ? *line : SuccinctPropData{.propValue = -1};
    lblRefineProperty->SetText(RefineText::NameOf(line_));
    lblRefineAddValue->SetText(RefineText(line_).value);
    toggleObj->SetActive(line_.IsOpen());
    SetLock(line_.lockState == 1);
    if (isChanged) attChangeEffect->Play();
    return isChanged;
  }
  void SetLock(bool locked) {
    // A closed line never takes a lock, so Locked() counts open lines only.
    isLock = locked && line_.IsOpen();
    lockObj->SetActive(isLock);
  }
  // Only asks: the panel knows the other locks and decides whether one more is allowed.
  void OnCheckStatusBtnClick() { CallAbove(*this, "OnLock", Store(this)); }
  bool IsRefined() const { return line_.IsOpen() && !isLock; }
  const SuccinctPropData& Line() const { return line_; }
  bool isLock = false;

 private:
  int64_t shownKey_ = 0;
  SuccinctPropData line_{.propValue = -1};
};
COMPONENT(UIArtifactRefineAttItem, Component, OnCheckStatusBtnClick);

class UIArtifactRefinePanel : public ArtifactPanel {
 public:
  CHILDREN(UIArtifactRefineAttItem, succientAtt, 5);
  CHILDREN(PriceCtrl, costItem, 2);  // for refining, and for the locks
  CHILD(UIParticleEffect, refineEffect);

  void _OnResume() override { ShowCosts(); }  // Refresh would reset the player's locks
  void OnLock(UIArtifactRefineAttItem* item) {
    if (!item->isLock && !ArtifactDataCenter::CanLockAtt(artifactDataInfo->artifactBagInfo, Locked()))
      return Tip("Artifact_CanNot_Lock_AllAtt");
    item->SetLock(!item->isLock);
    ShowCosts();
  }
  void onRefineClick() {
    // Refining again before the new lines are shown could replace a precious one that the player hasn't seen.
    if (drawing_.IsOpen() || (drawing_.WasTaken() && !isDrawn_)) return;
    for (auto& cost : Costs())
      if (cost.count > 0 && !CanPay(cost)) return;
    auto warning = GetRefineAlreadyExistHighAtt();
    if (warning.empty()) return Send();
    MUtils::ShowNotice(Get("ArtifactRefine_NotLock_HighAtt", warning), Bound(this, [this] { Send(); }), [] {});
  }
  void OnPreviewSuccientAttClicked() {
    OpenPanel(UIPanelDefine::ArtifactRefinePreviewPanel, artifactDataInfo->artifactBagInfo.artifactId);
  }
  void OnHelpClicked() { UIHelpPanel::Show(Get("ArtifactRefine_Help")); }
  void PlayRefineEffect() {
    refineEffect->Stop();
    refineEffect->Play();
  }

 private:
  int Locked() const {
    return static_cast<int>(std::count_if(succientAtt.begin(), succientAtt.end(), [](auto& item) { return item->isLock; }));
  }
  // Slot 0 is the material for refining, slot 1 the price of the locks, in the order of costItem.
  // The row depends on the current number of locks.
  std::array<RewardSlot, 2> Costs() const {
    auto row = ArtifactDataCenter::GetArtifactRefineCostTemplateVO(Locked());
    if (!row) return {};
    return {RewardSlot{ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->gear.artifactsuccinctitemid, row->costItem},
            row->lockCost};
  }
  void ShowCosts() {
    auto costs = Costs();
    for (size_t i = 0; i < costs.size(); ++i) costItem[i]->SetPrice(costs[i]);
  }
  int ModelGrade() const override { return Grade(); }
  void Show() override {
    isDrawn_ = true;
    lblArtifactName->SetText(ArtifactDataCenter::NameOf(*artifactDataInfo->artifactTempVO));
    // A delayed effect meant for the artifact shown before must not play over this one.
    if (std::exchange(shownKey_, artifactDataInfo->Key()) != artifactDataInfo->Key()) {
      CancelCalls(&UIArtifactRefinePanel::PlayRefineEffect);
      refineEffect->Stop();
    }
    auto& lines = artifactDataInfo->artifactBagInfo.succinctPropList;
    bool isChanged = false;
    // `|=` calls SetData for each item even after a change is found, where `||` would skip the
    // rest. With three lines in the list, items 3 and 4 get nullptr and appear closed.
    for (size_t i = 0; i < succientAtt.size(); ++i)
      isChanged |= succientAtt[i]->SetData(artifactDataInfo->Key(), i < lines.size() ? &lines[i] : nullptr);
    // After the loop, since the prices depend on the locks that SetData has just set.
    ShowCosts();
    if (!isChanged) return;
    CancelCalls(&UIArtifactRefinePanel::PlayRefineEffect);
    CallLater(&UIArtifactRefinePanel::PlayRefineEffect, 0.3f);
  }
  // Names the precious attributes that refining would replace.
  std::string GetRefineAlreadyExistHighAtt() const {
    // Locked lines are left out because they keep their attribute. The limit is inclusive: if it
    // is 5, grades 5 and 6 are both named.
    std::string all;
    for (auto& item : succientAtt)
      if (item->IsRefined() && item->Line().attributeGrade >= StaticDataCenter::GetConstVO()->gear.artifactsuccinctprompt)
        all += (all.empty() ? "" : ", ") + RefineText(item->Line()).both;
    return all;
  }
  // Sends the lines to refine, not the locked ones, numbered from 2. If items 0 and 2 are open and
  // unlocked, item 1 is locked and the rest are closed, the list is {2, 4}.
  void Send() {
    std::vector<int32_t> lines;
    constexpr int first = 2;
    for (int i = 0; i < std::ssize(succientAtt); ++i)
      if (succientAtt[static_cast<size_t>(i)]->IsRefined()) lines.push_back(first + i);
    // Cleared before the request and set again by Show, so the answer alone doesn't let
    // onRefineClick send another one.
    isDrawn_ = false;
    drawing_ = ArtifactCGMessage::CG_Succinct_Artifact(artifactDataInfo->Key(), lines, true);
  }
  Asked drawing_;
  bool isDrawn_ = true;  // the new lines are shown; they may come after the answer
  int64_t shownKey_ = 0;
};
COMPONENT(UIArtifactRefinePanel, ArtifactPanel, OnLock, onRefineClick, OnPreviewSuccientAttClicked, OnHelpClicked);
PANEL(UIArtifactRefinePanel, UIPanelDefine::ArtifactRefinePanel);

// An attribute that a kind of artifact can get, and how much of it at each grade.
struct ArtifactRefinePreviewData {
  std::string name;
  bool isExclusive = false;  // only this artifact can have it
  int sortValue = 0;
  std::map<int, int> values;  // by the grade, in hundredths of a percent
};
class UIArtifactRefinePreviewItem : public UISuperGridCell<ArtifactRefinePreviewData> {
 public:
  CHILD(SceneObject, objDoubleNumberBG);
  CHILD(SceneObject, isExclusive);
  CHILD(Label, lblAttType);
  CHILDREN(Label, lblGradeValue, 5);  // from grade 2 on
  void Show() override {
    objDoubleNumberBG->SetActive(nDataIndex % 2 == 1);
    isExclusive->SetActive(data.isExclusive);
    lblAttType->SetText(data.name);
    // Label 0 is for grade 2, label 4 for grade 6. A value of 1250 appears as "12.5%", 1200 as
    // "12%".
    for (int i = 0; i < std::ssize(lblGradeValue); ++i) {
      auto value = data.values.find(i + 2);
      lblGradeValue[static_cast<size_t>(i)]->SetText(
          MUtils::GetItemQualityColor(i + 2) +
          (value == data.values.end() ? "-" : MUtils::Format("{0:0.##}%", value->second / 100.)));
    }
  }
};
COMPONENT(UIArtifactRefinePreviewItem, UISuperGridItemCtrl);

// Lists the attributes that refining can give. Opened with the id of a kind of artifact.
class UIArtifactRefinePreviewPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, refineGrid);
  TEMPLATE(UIArtifactRefinePreviewItem, refineItem);
  // Gathers the table rows of the artifact's pools into one entry per attribute. Rows for one
  // attribute with value 300 at grade 2 and 450 at grade 3 become {2: 300, 3: 450}, shown as "3%"
  // and "4.5%".
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto kind = ArtifactTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    if (!kind) return CloseClick();
    std::map<int, ArtifactRefinePreviewData> groups;  // by the attribute
    for (auto* row : ArtifactRefineTemplateVODataCenter::Rows()) {
      auto& pools = kind->succinctId;
      if (row->succinctId == 0 || std::find(pools.begin(), pools.end(), row->succinctId) == pools.end()) continue;
      constexpr int itsOwn = 301;
      auto& group = groups.try_emplace(row->pro1, ArtifactRefinePreviewData{Get(row->attributeDes), false, row->displaylist, {}})
                        .first->second;
      if (row->pro1 != itsOwn) {
        group.values.emplace(row->attributeGrade, row->value1);
        continue;
      }
      // Such a row only says that the artifact can get attributes of its own; their names and
      // values come from the exclusive table. emplace keeps the first value for a grade, so a
      // second such row adds nothing.
      group.isExclusive = true;
      for (auto* own : ExclusiveTemplateVODataCenter::Rows())
        if (own->artifactID == kind->artifactID) {
          group.name = Get(own->attributeDes);
          group.values.emplace(own->attributeGrade, own->value1);
        }
    }
    std::vector<ArtifactRefinePreviewData> list;
    for (auto& [attribute, group] : groups) list.push_back(std::move(group));
    // The map yields ascending attributes and the sort is stable, so entries with equal sort
    // values stay in that order.
    std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) { return a.sortValue < b.sortValue; });
    refineGrid->SetInfoList(list, refineItem);
  }
};
COMPONENT(UIArtifactRefinePreviewPanel, UIPanelCtrlBase);
PANEL(UIArtifactRefinePreviewPanel, UIPanelDefine::ArtifactRefinePreviewPanel);
