#include "gear/artifact/artifact_views.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/head_icons.h"
#include "ui/progress.h"

using NorvikLocalization::Get;

COMPONENT(UIArtifactStrengthenAttCtrl, Component);
COMPONENT(UIArtifactFiveElementsProperty, Component);
COMPONENT(UIArtifactRefineProperty, Component);
COMPONENT(ArtifactPanel, UIPanelCtrlBase, OnPreArtifactBtnClicked, OnNextArtifactBtnClicked);

CommonItemInfoBundle InfoOf(const ArtifactTemplateVO& kind, int grade) {
  auto info = GetCommonItemInfo(ItemKinds::Artifact, kind.artifactID);
  info.iconID = ArtifactDataCenter::GetShowIconByGrade(grade, kind);
  info.grade = grade == 2 ? 7 : grade;  // the lowest has a frame of its own
  return info;
}
void ShowArtifact(UIIconCtrl& icon, const ArtifactTemplateVO& kind, int grade) {
  icon.SetInfoWithJudge(InfoOf(kind, grade));
  MUtils::SetArtifaceEffect(grade, icon.iconImg);
}

void UIArtifactStrengthenAttCtrl::SetData(const ArtifactDataInfo& artifact, EmHeroAttributes element, int most) {
  auto& told = artifact.artifactBagInfo;
  int level = artifact.Level(element);
  lblName->SetText(Get(Str("propertyName", static_cast<int>(element))));
  lblElementLevel->SetText(most > 0 ? Str(level, "/", most) : Str("Lv.", level));
  lblValue->SetText(Str("+", ArtifactDataCenter::GetAttrValue(told.artifactId, level, told.artifactGrade, element)));
  if (progress) progress->value = ShareOf(level, most);
  if (fullEffect && told.artifactKey != 0 && shownKey_ == told.artifactKey && level > shownLevel_) fullEffect->Play();
  shownKey_ = told.artifactKey, shownLevel_ = level;
}
void UIArtifactFiveElementsProperty::SetFiveProperty(const ArtifactDataInfo& artifact) {
  int most =
      ArtifactDataCenter::GetArtifactMaxLvByGrade(artifact.artifactBagInfo.artifactGrade) / static_cast<int>(elements.size());
  for (size_t i = 0; i < elements.size(); ++i) elements[i]->SetData(artifact, ArtifactDataCenter::elements[i], most);
}

RefineText::RefineText(const SuccinctPropData& line) {
  if (!line.HasAttribute()) return;
  bool isExclusive = line.exclusiveType == StaticDataCenter::GetConstVO()->gear.exclusiveValue;
  auto fill = [&](auto row, const std::string& mark) {
    if (!row) return;
    std::string colour = MUtils::GetItemQualityColor(line.attributeGrade);
    name = colour + Get(row->attributeDes) + mark + "[-]";
    value = colour + MUtils::Format("{0:0.##}%", row->value1 / 100.) + "[-]";
  };
  isExclusive
      ? fill(ExclusiveTemplateVODataCenter::GetTemplateVO(line.propKind, true), " " + Get("EquipRefineExclusiveTypeIdenti"))
      : fill(ArtifactRefineTemplateVODataCenter::GetTemplateVO(line.propKind, true), "");
}
void UIArtifactRefineProperty::SetRefineProperty(const ArtifactDataInfo& artifact) {
  auto& told = artifact.artifactBagInfo;
  bool isOpen = told.artifactGrade >= StaticDataCenter::GetConstVO()->gear.artifactSuccinctOpen;
  for (size_t i = 0; i < lblRefineTitle.size(); ++i) {
    RefineText text(isOpen && i < told.succinctPropList.size() ? told.succinctPropList[i] : SuccinctPropData());
    lblRefineTitle[i]->SetText(!text.name.empty() ? text.name
                                                  : Get(isOpen ? "Artifact_NoAtt_CanRefine" : "ArtifactRefine_Unlock"));
    lblRefineValue[i]->SetText(text.value);
  }
}

void ArtifactPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  artifactDataInfo = args.Get<Ptr<ArtifactDataInfo>>(0);
  Refresh();
  if (artifactDataInfo) Follow(EmDataType::ArtifactData, &ArtifactPanel::Refresh);
}
void ArtifactPanel::Refresh() {
  auto& all = ArtifactDataCenter::GetServerArtifactList();
  auto held = artifactDataInfo ? ArtifactDataCenter::GetArtifactByKey(artifactDataInfo->Key()) : nullptr;
  artifactDataInfo = held ? held : all.empty() ? nullptr : all[0];
  if (!artifactDataInfo) return CloseClick();
  ShowArtifact(*icon, *artifactDataInfo->artifactTempVO, Grade());
  lblArtifactName->SetText(ArtifactDataCenter::NameOf(*artifactDataInfo->artifactTempVO, Grade()));
  equipedHero->SetText(ArtifactDataCenter::WearerOf(*artifactDataInfo));
  if (preBtn) preBtn->SetActive(artifactDataInfo != all.front());
  if (nextBtn) nextBtn->SetActive(artifactDataInfo != all.back());
  Show();
}
void ArtifactPanel::Leaf(int by) {
  auto& all = ArtifactDataCenter::GetServerArtifactList();
  auto at = std::find(all.begin(), all.end(), artifactDataInfo) - all.begin() + by;
  if (at < 0 || at >= std::ssize(all)) return;
  artifactDataInfo = all[static_cast<size_t>(at)];
  Refresh();
}
