#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/price.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

// Raises the elements of an artifact, some steps at once; the server says which of them gain.
class UIArtifactStrongerPanel : public ArtifactPanel {
 public:
  CHILD(Label, artifactTotalLv);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILDREN(PriceCtrl, strengthenCost, 2);
  CHILD(SceneObject, advBtns);  // until the grade allows no more,
  CHILD(SceneObject, stepBtn);  // and then the way to the next one

  void OnOnceBtnClick() { Strengthen(1, Rules().artifactenhanceitemcost); }
  void OnTenBtnClick() { Strengthen(10, Rules().artifactenhanceitemcost2); }
  void OnOneHundredBtnClick() { Strengthen(100, Rules().artifactenhanceitemcost3); }
  void OnOpenStepPanel() {
    if (Grade() >= Rules().artifact_max_advance) return UIPopTipsManager::PopText(Get("ArtifactAdvanceMaxGrade"));
    uimgr->OpenPanel(UIPanelDefine::ArtifactAdvancePanel, Args::Of(artifactDataInfo));
  }

 private:
  static const GearConstants& Rules() { return StaticDataCenter::GetConstVO()->gear; }
  Row<ArtifactEnhConsumeTemplateVO> Cost() const {
    return ArtifactEnhConsumeTemplateVODataCenter::GetTemplateVO(artifactDataInfo->GetArtifactStrengSum());
  }
  void Strengthen(int steps, int times) {
    auto cost = Cost();
    for (size_t i = 0; cost && i < strengthenCost.size(); ++i)
      if (auto& item = cost->items[i]; item && !CanPay({item.kind, item.id, item.count * times})) return;
    ArtifactCGMessage::CG_Streng_Artifact(artifactDataInfo->Key(), steps, true);
  }
  void Show() override {
    int sum = artifactDataInfo->GetArtifactStrengSum();
    bool isHighest = ArtifactDataCenter::IsGrown(*artifactDataInfo);
    artifactTotalLv->SetText(MUtils::Format(Get("ArtifactStrongLevel"), sum));
    fiveProperty->SetFiveProperty(*artifactDataInfo);
    advBtns->SetActive(!isHighest);
    stepBtn->SetActive(isHighest);
    auto cost = Cost();
    for (size_t i = 0; i < strengthenCost.size(); ++i) strengthenCost[i]->SetPrice(cost ? cost->items[i] : RewardSlot());
  }
};
COMPONENT(UIArtifactStrongerPanel, ArtifactPanel, OnOnceBtnClick, OnTenBtnClick, OnOneHundredBtnClick, OnOpenStepPanel);
PANEL(UIArtifactStrongerPanel, UIPanelDefine::ArtifactStrongerPanel);
