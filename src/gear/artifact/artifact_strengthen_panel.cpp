/*
 * Sends requests to strengthen an artifact by 1, 10 or 100 steps once the player can pay, and
 * shows its levels, limits and costs. The new levels arrive as artifact data, which makes
 * ArtifactPanel call Show again. The flag doStrongTrick, shared through ArtifactDataCenter, tells
 * the element controls whether a changed value may shine. A separate component repeats an action
 * at shrinking intervals for classes derived from it.
 */
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/price.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

// Raises the elements of an artifact, several steps at once if the player likes. The server chooses the elements that gain.
class UIArtifactStrongerPanel : public ArtifactPanel {
 public:
  CHILD(Label, artifactTotalLv);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILDREN(PriceCtrl, strengthenCost, 2);
  CHILD(SceneObject, advBtns);  // until the levels are as high as the grade allows
  CHILD(SceneObject, stepBtn);  // after that; opens advancing

  void _OnOpen(const Args& args) override {
    // Must precede the base call, which already runs Show: an element that still remembered this
    // artifact could play its effect for changes made while the panel was closed.
    for (auto& element : fiveProperty->elements) element->Forget();
    ArtifactPanel::_OnOpen(args);
    ArtifactDataCenter::artifacts->doStrongTrick = false;
  }
  void OnOnceBtnClick() { Strengthen(1, Rules().artifactenhanceitemcost); }
  void OnTenBtnClick() { Strengthen(10, Rules().artifactenhanceitemcost2); }
  void OnOneHundredBtnClick() { Strengthen(100, Rules().artifactenhanceitemcost3); }
  void OnOpenStepPanel() {
    if (Grade() >= Rules().artifact_max_advance) return Tip("ArtifactAdvanceMaxGrade");
    OpenPanel(UIPanelDefine::ArtifactAdvancePanel, artifactDataInfo);
  }

 private:
  static const GearConstants& Rules() { return StaticDataCenter::GetConstVO()->gear; }
  Row<ArtifactEnhConsumeTemplateVO> Cost() const {
    return ArtifactEnhConsumeTemplateVODataCenter::GetTemplateVO(artifactDataInfo->GetArtifactStrengSum());
  }
  // `times` multiplies the row's price and comes from the tables, apart from `steps`: with a count
  // of 5 and a multiplier of 8, ten steps need 40. The first item that the player can't pay ends
  // the attempt.
  void Strengthen(int steps, int times) {
    auto cost = Cost();
    for (size_t i = 0; cost && i < strengthenCost.size(); ++i)
      if (auto& item = cost->items[i]; item && !CanPay({item.kind, item.id, item.count * times})) return;
    ArtifactCGMessage::CG_Streng_Artifact(artifactDataInfo->Key(), steps, true);
    constexpr int most = 10;  // up to this many steps, changed values shine
    // `|=` only ever sets the flag: 100 steps leave it as it was, and opening the panel clears it.
    ArtifactDataCenter::artifacts->doStrongTrick |= steps <= most;
  }
  void Show() override {
    int sum = artifactDataInfo->GetArtifactStrengSum();
    bool isHighest = ArtifactDataCenter::IsGrown(*artifactDataInfo);
    artifactTotalLv->SetText(Get("ArtifactStrongLevel", sum));
    fiveProperty->SetFiveProperty(*artifactDataInfo, Grade());
    advBtns->SetActive(!isHighest);
    stepBtn->SetActive(isHighest);
    auto cost = Cost();
    // The price is the row's own, before any multiplier. Without a row, empty slots replace the
    // old prices.
    for (size_t i = 0; i < strengthenCost.size(); ++i) strengthenCost[i]->SetPrice(cost ? cost->items[i] : RewardSlot());
  }
};
COMPONENT(UIArtifactStrongerPanel, ArtifactPanel, OnOnceBtnClick, OnTenBtnClick, OnOneHundredBtnClick, OnOpenStepPanel);
PANEL(UIArtifactStrongerPanel, UIPanelDefine::ArtifactStrongerPanel);

// A switch that repeats a step faster and faster until it is touched again.
class ArtifacteEnhanceEffectCtrl : public Component {
 public:
  static constexpr float CLICK_ThRESHOLD = 0, TRIGGER_DURATION = 0.6f, Accelerator_Speed = 0.03f, TRIGGER_DURATION_BOTTOM = 0.3f;
  CHILD(Label, lblAutoStrength);
  void OnCreate() override { OnItemRelease(); }
  void OnBtnClicked() { isItemPressed ? OnItemRelease() : OnItemPress(); }
  void OnItemPress() {
    isItemPressed = true;
    slowTime = 0;
    pressTime = preTriggerTime = Clock::GameTime();
    lblAutoStrength->SetText(Get("Artifact_Stop_Auto_Enhance"));
  }
  void OnItemRelease() {
    isItemPressed = false;
    lblAutoStrength->SetText(Get("Artifact_Auto_Enhance"));
  }
  // Leaves the label as it is, unlike OnItemRelease.
  void BreakAdding() { isItemPressed = false; }
  void Step() override {
    if (!isItemPressed || Clock::GameTime() - pressTime <= CLICK_ThRESHOLD) return;
    // The wait shrinks with each step down to a floor: 0.6 before the first, 0.45 after five, 0.3
    // from the tenth on.
    auto interval = std::max(TRIGGER_DURATION - Accelerator_Speed * static_cast<float>(slowTime), TRIGGER_DURATION_BOTTOM);
    if (Clock::GameTime() - preTriggerTime < interval) return;
    ++slowTime;
    // Counts from now, not from when the step was due, so a long frame isn't followed by a burst
    // of steps.
    preTriggerTime = Clock::GameTime();
    UseItem(true);
  }
  virtual void UseItem(bool /*isAuto*/) {}  // derived classes say what a step does

  bool isItemPressed = false;
  int slowTime = 0;  // steps so far

 private:
  double pressTime = 0, preTriggerTime = 0;
};
COMPONENT(ArtifacteEnhanceEffectCtrl, Component, OnBtnClicked);
