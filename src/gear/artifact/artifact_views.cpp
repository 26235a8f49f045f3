/*
 * Draws what the artifact screens have in common: icons, element levels, refined lines, the card
 * with its buttons and the frame of each ArtifactPanel. It also tells hero models which artifact
 * they hold. A panel's Refresh finds its artifact again, fills the shared parts and then calls the
 * derived Show; opening, resuming, leafing and news of artifact data all go through it. The
 * element controls remember what they showed last, so that an effect plays only for a change in
 * the same artifact.
 */
#include "gear/artifact/artifact_views.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/artifact/ids.h"
#include "hero/hero_attributes.h"
#include "hero/ids.h"
#include "hero/opponents/ids.h"
#include "hero/opponents/opponent.h"
#include "show/display_model_manager.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"
#include "ui/head_icons.h"
#include "ui/ids.h"
#include "ui/progress.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIArtifactStrengthenAttCtrl, Component);
COMPONENT(UIArtifactFiveElementsProperty, Component);
COMPONENT(UIArtifactRefineProperty, Component);
COMPONENT(ArtifactCard, Component, OnPutUpClick, OnTakeOffClick, OnGotoDetail, OnGotoHeroList);
COMPONENT(ArtifactPanel, UIPanelCtrlBase, OnPreArtifactBtnClicked, OnNextArtifactBtnClicked);

// Models of heroes hold their artifacts. While another player's line-up is open, that player's heroes do too.
ANSWERS(HeroModelView::heldBy, [](int64_t heroKey) -> HeldArtifact {
  using namespace ArtifactDataCenter;
  // An id without a table row gives an empty HeldArtifact.
  auto held = [](int id, int grade) {
    auto kind = ArtifactTemplateVODataCenter::GetTemplateVO(id);
    return kind ? HeldArtifact{GetArtifactGradeInMode(grade, id), GetShowOnHeroModelID(grade, *kind)} : HeldArtifact();
  };
  auto& other = OtherPlayerDataCenter::opponent->othersInfo;
  auto& panels = UIPanelManagerLocal::instance;
  if (other && panels && panels->IsPanelOpen(UIPanelDefine::FormationOthersPanel))  // their keys may equal those of own heroes
    if (auto hero = std::ranges::find(other->arenaHeroList, heroKey, &ArenaHeroInfo::key); hero != other->arenaHeroList.end())
      return held(hero->artifactcode, hero->artifactquality);
  // Also reached while the other player's line-up is open, if it has no hero with this key.
  auto worn = GetArtifactOnHero(heroKey);
  return worn ? held(worn->artifactBagInfo.artifactId, worn->artifactBagInfo.artifactGrade) : HeldArtifact();
});

// With OfGrade, frame and picture can differ in grade: grade 5 with modelGrade 3 gives the frame
// of grade 5 around the model of grade 3. AmongOthers ignores modelGrade.
void ShowArtifact(UIIconCtrl& icon, const ArtifactTemplateVO& kind, int grade, ArtifactFrame frame,
                  std::optional<int> modelGrade) {
  auto info = InfoOf(kind, grade);
  if (frame == ArtifactFrame::OfGrade) {
    info.grade = grade;
    info.iconID = ArtifactDataCenter::GetModelID(modelGrade.value_or(grade), kind);
  }
  icon.SetInfoWithJudge(info);
  MUtils::SetArtifaceEffect(grade, icon.iconImg);
}

void UIArtifactStrengthenAttCtrl::SetData(const ArtifactDataInfo& artifact, EmHeroAttributes element, int most, bool showsMost) {
  auto& told = artifact.artifactBagInfo;
  int level = artifact.Level(element);
  lblName->SetText(Get(Str("propertyName", static_cast<int>(element))));
  lblElementLevel->SetText(showsMost ? Str(level, "/", most) : Str("LV.", level));
  int value = artifact.Value(element);
  lblValue->SetText(Str("+", value));
  if (progress) progress->value = ShareOf(level, most);
  // The element belongs to the key because SetFiveProperty fills the controls without gaps, so a
  // control can change its element while the artifact stays. Key 0 never counts as the same
  // artifact.
  std::pair key(told.artifactKey, static_cast<int>(element));
  bool isSame = std::exchange(shownKey_, key) == key && told.artifactKey != 0;
  // Both values are stored before the early returns below, so the next call compares with what is
  // on screen now.
  bool rises = std::exchange(shownLevel_, level) < level, changes = std::exchange(shownValue_, value) != value;
  // With a progress bar a higher level is enough; otherwise the value must have changed while
  // doStrongTrick is set.
  bool shines = (rises && progress) || (changes && ArtifactDataCenter::artifacts->doStrongTrick);
  // A refresh that changes nothing leaves a pending effect alone: after 3 to 4, a second call with
  // 4 doesn't cancel it.
  if (!fullEffect || (isSame && !shines)) return;
  CancelCalls(&UIArtifactStrengthenAttCtrl::PlayUnitEffect);
  if (!isSame) return fullEffect->Stop();  // it belonged to another artifact
  CallLater(&UIArtifactStrengthenAttCtrl::PlayUnitEffect, 0.3f);
}
void UIArtifactFiveElementsProperty::SetFiveProperty(const ArtifactDataInfo& artifact, std::optional<int> gradeOfLimit) {
  int grade = gradeOfLimit.value_or(artifact.artifactBagInfo.artifactGrade);
  // The limit of the grade is for all elements together: 60 allows 10 for each of the six. The
  // division rounds down.
  int most = ArtifactDataCenter::GetArtifactMaxLvByGrade(grade) / static_cast<int>(elements.size());
  size_t shown = 0;
  // Elements that add something move up to the first controls, and the loop below hides those left
  // over. There must not be more such elements than controls.
  for (auto element : ArtifactDataCenter::elements)
    if (artifact.Value(element) != 0) elements[shown++]->SetData(artifact, element, most, gradeOfLimit.has_value());
  for (size_t i = 0; i < elements.size(); ++i) elements[i]->Owner().SetActive(i < shown);
}

void ArtifactCard::RefreshDetail(Ptr<ArtifactDataInfo> artifact, Ptr<HeroData> hero) {
  artifactDataInfo = artifact;
  equipHero = hero;
  auto& told = artifact->artifactBagInfo;
  auto& kind = *artifact->artifactTempVO;
  ShowArtifact(*artifactIconCtrl, kind, told.artifactGrade);
  lblName->SetText(ArtifactDataCenter::NameOf(kind, told.artifactGrade));
  lblLevel->SetText(Str("Lv.", ArtifactDataCenter::GetTotalLevel(artifact)));
  lblDes->SetText(ArtifactDataCenter::GetArtifactSkillDes(kind, told.artifactGrade));
  lblEquipHeroName->SetText(ArtifactDataCenter::WearerInShort(*artifact));
  fiveProperty->SetFiveProperty(*artifact);
  refineProperty->SetRefineProperty(*artifact);
  // Key 0 means that the player doesn't hold this artifact, so all four buttons are hidden. If
  // another hero wears it, neither putting on nor taking off is offered.
  bool isHeld = artifact->Key() != 0;
  strengthenBtn->SetActive(isHeld && !hero);
  advanceBtn->SetActive(isHeld);
  putOnBtn->SetActive(isHeld && hero && told.heroKey == 0);
  takeOffBtn->SetActive(isHeld && hero && told.heroKey == hero->heroServerData->key);
  using namespace ArtifactDataCenter;
  canStrongRedpoint->SetActive(artifact->IsWorn() && (CanStrong(*artifact) || CanUpGrade(*artifact)));
}
// Needs equipHero, which holds because both buttons that lead here are shown only with a hero. The
// change is announced before the request, and a refusal is reported through EquipmentStays.
// `handle` doesn't wait for the answer.
void ArtifactCard::Equip(int64_t key) {
  HeroDataCenter::EquipmentWillChange(*equipHero->heroServerData);
  ArtifactCGMessage::CG_Equip_Artifact(equipHero->heroServerData->key, key).IfRefused(HeroDataCenter::EquipmentStays);
  handle();
}
void ArtifactCard::OnGotoHeroList() {
  OpenPanel(UIPanelDefine::HeroPanel);
  handle();
}
void ArtifactCard::OnGotoDetail() {
  OpenPanel(UIPanelDefine::ArtifactDetailPanel, artifactDataInfo);
  handle();
}

RefineText::RefineText(const SuccinctPropData& line) {
  if (!line.HasAttribute()) return;
  // Decides which table propKind refers to, as the same number can exist in both.
  bool isExclusive = line.exclusiveType == StaticDataCenter::GetConstVO()->gear.exclusiveValue;
  // Generic, since the two tables have different row types. Without a row the texts stay empty,
  // and NameOf treats the line as one without an attribute.
  auto fill = [&](auto row, const std::string& mark) {
    if (!row) return;
    std::string colour = MUtils::GetItemQualityColor(line.attributeGrade);
    name = colour + Get(row->attributeDes) + mark + "[-]";
    value = colour + MUtils::Format("{0:0.##}%", row->value1 / 100.) + "[-]";
    both = colour +
           Get("ArtifactRefine_NotLock_AttDetail", MUtils::GetGradeChineseStr(line.attributeGrade), Get(row->attributeDes),
               row->value1 / 100.) +
           "%[-]";
  };
  isExclusive
      ? fill(ExclusiveTemplateVODataCenter::GetTemplateVO(line.propKind, true), " " + Get("EquipRefineExclusiveTypeIdenti"))
      : fill(ArtifactRefineTemplateVODataCenter::GetTemplateVO(line.propKind, true), "");
}
std::string RefineText::NameOf(const SuccinctPropData& line) {
  if (!line.IsOpen()) return Get("ArtifactRefine_Unlock");
  RefineText text(line);
  return text.name.empty() ? Get("Artifact_NoAtt_CanRefine") : text.name;
}
void UIArtifactRefineProperty::SetRefineProperty(const ArtifactDataInfo& artifact) {
  auto& told = artifact.artifactBagInfo;
  // Below this grade each line appears closed, whatever the server has listed.
  bool isOpen = told.artifactGrade >= StaticDataCenter::GetConstVO()->gear.artifactSuccinctOpen;
  for (size_t i = 0; i < lblRefineTitle.size(); ++i) {
    auto line = isOpen && i < told.succinctPropList.size() ? told.succinctPropList[i] : SuccinctPropData{.propValue = -1};
    lblRefineTitle[i]->SetText(RefineText::NameOf(line));
    lblRefineValue[i]->SetText(RefineText(line).value);
  }
}
void ShowWhereToGet(const ArtifactTemplateVO& kind) {  // the tables may name an item to look for instead
  kind.itemObtainID ? ShowWhereToGet(ItemKinds::NormalItem, kind.itemObtainID)
                    : ShowWhereToGet(ItemKinds::Artifact, kind.artifactID);
}
bool CanRefine(const ArtifactDataInfo& artifact) {
  return artifact.artifactBagInfo.artifactGrade >= StaticDataCenter::GetConstVO()->gear.artifactSuccinctOpen;
}
void OpenRefining(const Ptr<ArtifactDataInfo>& artifact) {
  if (CanRefine(*artifact)) {
    OpenPanel(UIPanelDefine::ArtifactRefinePanel, artifact);
    return;
  }
  // Without a table row for the function, nothing is shown at all.
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::EquipRefine, true);
  if (function) MUtils::ShowNoticeWithoutCancel(Get(function->clickTips));
}

void ArtifactPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  artifactDataInfo = args.Get<Ptr<ArtifactDataInfo>>(0);
  Refresh();
  // Refresh has closed the panel if the player has no artifacts, and then there is nothing to
  // follow.
  if (artifactDataInfo) Follow(EmDataType::ArtifactData, &ArtifactPanel::Refresh);
}
void ArtifactPanel::Refresh() {
  auto& all = ArtifactDataCenter::GetServerArtifactList();
  // Looks the artifact up by its key again, as it may have left the list since. In that case the
  // first one takes its place, and an empty list closes the panel.
  auto held = artifactDataInfo ? ArtifactDataCenter::GetArtifactByKey(artifactDataInfo->Key()) : nullptr;
  artifactDataInfo = held ? held : all.empty() ? nullptr : all[0];
  if (!artifactDataInfo) return CloseClick();
  ShowArtifact(*icon, *artifactDataInfo->artifactTempVO, Grade(), ArtifactFrame::OfGrade, ModelGrade());
  lblArtifactName->SetText(ArtifactDataCenter::NameOf(*artifactDataInfo->artifactTempVO, Grade()));
  equipedHero->SetText(ArtifactDataCenter::WearerOf(*artifactDataInfo));
  // Compares pointers, so the lookup has to return the very object that is in the list.
  if (preBtn) preBtn->SetActive(artifactDataInfo != all.front());
  if (nextBtn) nextBtn->SetActive(artifactDataInfo != all.back());
  // Comes last, so that a derived panel can replace what was set above, as the refining panel does
  // with the name.
  Show();
}
// Does nothing past either end: from index 0, -1 leads to -1 and returns.
void ArtifactPanel::Leaf(int by) {
  auto& all = ArtifactDataCenter::GetServerArtifactList();
  int at = ArtifactDataCenter::GetServerArtifactIndex(artifactDataInfo->Key()) + by;
  if (at < 0 || at >= std::ssize(all)) return;
  artifactDataInfo = all[static_cast<size_t>(at)];
  Refresh();
}
