/*
 * Supplies the choosing panel with its three kinds of things: equipment, ornaments and artifacts.
 * Items turns the data of the bag into uniform Wearables, with what the hero wears at the front,
 * which the panel relies on. Show fills the parts that the pages share and then calls the page's
 * ShowMore, which looks the thing up again and adds the details of its kind. Dress and TakeOff
 * only send the request and return something to wait for; the panel deals with the outcome.
 */
#include "gear/hero_choose_pages.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/artifact/artifact_views.h"
#include "gear/artifact/ids.h"
#include "gear/ornament/ornament_views.h"
#include "hero/bag/bag_entry.h"
#include "hero/fates.h"
#include "hero/ids.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

COMPONENT(HeroChooseEquimentEquipPage, Component, onEquipEnhanceClick, onEquipRefineClick);
COMPONENT(HeroChooseEquimentOrnamentPage, Component, OnBtnOrnamentQiangHuaClicked, OnBtnOrnamentJingLianClicked);
COMPONENT(HeroChooseEquimentArtifactPage, Component, OnBtnArtifactQiangHuaClicked, OnBtnArtifactJingLianClicked);

// What the hero wears comes first, then what its fates need, then what other heroes wear; within each, the best first.
static std::vector<Wearable> Sorted(std::vector<Wearable> items, const HeroData& hero, auto quality) {
  // Tuples are compared from left to right and the greater goes first, so true precedes false. The
  // wearer's key stands before quality: of two things without a fate, one worn by hero 9 precedes
  // a better one with key 0, and quality decides only among things with the same wearer.
  std::ranges::stable_sort(items, std::greater(), [&](auto& item) {
    return std::tuple(item.heroKey == hero.heroServerData->key, item.isFated, item.heroKey, quality(item));
  });
  return items;
}

// The shared labels come from the Wearable alone, so they are filled even if ShowMore no longer
// finds the thing.
void HeroChoosePage::Show(const Wearable& item, const Ptr<HeroData>& hero) {
  icon->SetInfoWithJudge(item.look.info);
  lblName->SetText(item.name);
  lblLevel->SetText(Str("Lv.", item.look.lv));
  lblStarLev->SetText(item.look.refineLv);
  ShowMore(item, hero);
}

// Equipment.

std::vector<Wearable> HeroChooseEquimentEquipPage::Items(const HeroData& hero, EmEquipPosition position) const {
  std::vector<Wearable> items;
  for (auto& piece : BagDataCenter::GetEquipsInBag(position)) {
    auto& told = piece->equipBagInfo;
    // The type tells the kinds apart: 1 for equipment, 2 for ornaments and 3 for artifacts. The
    // refining level isn't read from the piece's own bag entry but looked up by key.
    HeroEquipInfo worn{
        .templateId = told.equipId, .type = 1, .lv = told.lv, .traitLv = BagDataCenter::GetEquipRefineLev(told.key)};
    items.push_back({told.key, told.heroKey, WornThing::Of(worn), NameOf(*piece->equipTemplateVO), WearerOf(told.heroKey),
                     HeroDataCenter::IsEquimentHasFateWithHero(hero.heroTmpl->heroID, told.equipId)});
    // The description in worn has no count, so it is added to the finished look of the item just
    // pushed.
    items.back().look.info.ownCount = told.count;
  }
  return Sorted(std::move(items), hero, [](auto& item) {
    // The lookup needs no null check, because the items were made from the bag's pieces a moment
    // ago in the same call.
    auto piece = BagDataCenter::GetEquipByKey(item.Id());
    return std::tuple(piece->equipTemplateVO->grade, BagDataCenter::GetEquipRefineLev(item.key), piece->equipBagInfo.lv);
  });
}
Asked HeroChooseEquimentEquipPage::Dress(const HeroData& hero, int64_t key) {
  return EquipCGMessage::CG_Dress_Equip(hero.heroServerData->key, key, true);
}
Asked HeroChooseEquimentEquipPage::TakeOff(const HeroData& hero, int64_t key) {
  // The request takes a list of keys; here it holds just the one.
  return EquipCGMessage::CG_Unsnatch_Equip(hero.heroServerData->key, {key}, true);
}
void HeroChooseEquimentEquipPage::ShowMore(const Wearable& item, const Ptr<HeroData>& hero) {
  piece_ = BagDataCenter::GetEquipByKey(item.Id());
  if (!piece_) return;
  auto& kind = *piece_->equipTemplateVO;
  auto refined = BagDataCenter::GetEquipRefineInfoByKey(item.key).equipFinishSuccinct;
  equipmentType->SetText(Get(Str("equipment", static_cast<int>(kind.equipType))));
  equipmentDes->SetText(Get(kind.typeID));
  ShowAttributes(equipEnhanceproperty, kind, piece_->equipBagInfo.lv);
  // Pieces below grade 3 show neither the stage bonus nor the refining lines. From grade 3 on,
  // each part still depends on a row being found for it.
  constexpr int refinable = 3;
  bool canRefine = kind.grade >= refinable;
  auto stage = canRefine ? StaticDataCenter::GetAdvanceTemplateVO(kind.equipID, refined.grade) : nullptr;
  uplevelAtt->Owner().SetActive(static_cast<bool>(stage));
  // The value is in hundredths of a percent: 1250 / 100. gives 12.5 and the text "+12.5%". The dot
  // after 100 matters, as whole-number division would lose the fraction.
  if (stage) uplevelAtt->Show(stage->succinct, MUtils::Format("+{0:0.##}%", stage->value / 100.));
  auto row = canRefine ? SuccinctTemplateVODataCenter::GetTemplateVO(kind.equipID) : nullptr;
  equipRefiningAttPanel->SetActive(static_cast<bool>(row));
  // The condition on row ends the loop at once if there is none. Line i shows attribute i with
  // value i, so the row and the values must have at least as many entries as there are lines.
  for (size_t i = 0; row && i < equipRefiningAtts.size(); ++i)
    equipRefiningAtts[i]->SetData(row->attributes[i], refined.Values()[i], refined.grade);
  equipSuitPanel->OpenEquipSuitPanel(*piece_, hero);
}

// Ornaments.

std::vector<Wearable> HeroChooseEquimentOrnamentPage::Items(const HeroData& hero, EmEquipPosition position) const {
  std::vector<Wearable> items;
  for (auto& ornament : OrnamentDataCenter::GetShiPingsInBagByType(position)) {
    auto& told = ornament->OrnamentBagInfo;
    // Unlike equipment, an ornament carries its refining level in its own bag entry.
    HeroEquipInfo worn{.templateId = told.itemId, .type = 2, .lv = told.lv, .traitLv = told.refinelv};
    items.push_back({told.key, told.heroKey, WornThing::Of(worn), OrnamentDataCenter::NameOf(*ornament->ornamentsTempVO),
                     WearerOf(told.heroKey), HeroDataCenter::IsEquimentHasFateWithHero(hero.heroTmpl->heroID, told.itemId)});
  }
  return Sorted(std::move(items), hero, [](auto& item) {
    auto ornament = OrnamentDataCenter::GetShiPingByKey(item.key);
    return std::tuple(ornament->ornamentsTempVO->grade, ornament->OrnamentBagInfo.refinelv, ornament->OrnamentBagInfo.lv);
  });
}
Asked HeroChooseEquimentOrnamentPage::Dress(const HeroData& hero, int64_t key) {
  return OrnamentCGMessage::CG_Dress_Ornaments(hero.heroServerData->key, key, true);
}
Asked HeroChooseEquimentOrnamentPage::TakeOff(const HeroData& hero, int64_t key) {
  return OrnamentCGMessage::CG_Unsnatch_Ornaments(hero.heroServerData->key, key, true);
}
// Both buttons act on ornament_, which the last ShowMore has set, and differ only in the flag.
void HeroChooseEquimentOrnamentPage::OnBtnOrnamentQiangHuaClicked() { OpenGrowth(ornament_, false); }
void HeroChooseEquimentOrnamentPage::OnBtnOrnamentJingLianClicked() { OpenGrowth(ornament_, true); }
void HeroChooseEquimentOrnamentPage::ShowMore(const Wearable& item, const Ptr<HeroData>&) {
  ornament_ = OrnamentDataCenter::GetShiPingByKey(item.key);
  if (!ornament_) return;
  auto& kind = *ornament_->ornamentsTempVO;
  auto& told = ornament_->OrnamentBagInfo;
  lblDes->SetText(Get(kind.ornamentsTypeID));
  // A stat whose growth is 0 for this kind gets an empty text.
  ShowStats(lblStrengthProperty, [&](auto& stat) { return kind.*stat.up == 0 ? "" : stat.Text(stat.At(kind, told.lv)); });
  // An ornament that can be refined but is still at level 0 hides this part as well, as there is
  // no gain to show yet.
  refineInfoObj->SetActive(BagDataCenter::IsOrnamentCanRefine(*ornament_) && told.refinelv > 0);
  ShowStats(lblRefineProperty, RefinedOf(kind, told.refinelv));
}

// Artifacts: only those of the hero's line.

std::vector<Wearable> HeroChooseEquimentArtifactPage::Items(const HeroData& hero, EmEquipPosition) const {
  std::vector<Wearable> items;
  // Goes by baseheroID and not by heroID, the same ID that Dress compares with the artifact's
  // ownHero. The position isn't needed, since artifacts have a single place.
  for (auto& artifact : ArtifactDataCenter::GetArtifactListByHeroID(hero.heroTmpl->baseheroID)) {
    auto& told = artifact->artifactBagInfo;
    // The level shown for an artifact is a computed sum, and its grade takes the place of the
    // refining level.
    HeroEquipInfo worn{
        .templateId = told.artifactId, .type = 3, .lv = artifact->GetArtifactStrengSum(), .traitLv = told.artifactGrade};
    items.push_back({told.artifactKey, told.heroKey, WornThing::Of(worn),
                     ArtifactDataCenter::NameOf(*artifact->artifactTempVO, told.artifactGrade),
                     ArtifactDataCenter::WearerOf(*artifact)});
  }
  // Only moves what this hero wears to the front; the rest keeps the order of the data center,
  // without sorting by fate or quality.
  std::ranges::stable_partition(items, [&](auto& item) { return item.heroKey == hero.heroServerData->key; });
  return items;
}
Asked HeroChooseEquimentArtifactPage::Dress(const HeroData& hero, int64_t key) {
  auto artifact = ArtifactDataCenter::GetArtifactByKey(key);
  // An artifact that isn't found counts as not the hero's own, so that case also ends in the tip
  // and sends nothing.
  bool isOwn = artifact && artifact->artifactTempVO->ownHero == hero.heroTmpl->baseheroID;
  if (isOwn) return ArtifactCGMessage::CG_Equip_Artifact(hero.heroServerData->key, key);
  Tip("Artifact_OnlyEquipOn_OwnHero");
  return {};
}
Asked HeroChooseEquimentArtifactPage::TakeOff(const HeroData& hero, int64_t) {
  // Uses the same request as putting on, with 0 in place of an artifact's key, so the key that is
  // passed in has no name.
  return ArtifactCGMessage::CG_Equip_Artifact(hero.heroServerData->key, 0, true);
}
// Moves on to the artifact's own panel and closes the choosing panel, whereas the refining button
// below leaves it open.
void HeroChooseEquimentArtifactPage::OnBtnArtifactQiangHuaClicked() {
  OpenPanel(UIPanelDefine::ArtifactDetailPanel, artifact_);
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::HeroChooseEquimentPanel);
}
void HeroChooseEquimentArtifactPage::OnBtnArtifactJingLianClicked() { OpenPanel(UIPanelDefine::ArtifactRefinePanel, artifact_); }
void HeroChooseEquimentArtifactPage::ShowMore(const Wearable& item, const Ptr<HeroData>&) {
  artifact_ = ArtifactDataCenter::GetArtifactByKey(item.key);
  if (!artifact_) return;
  int grade = artifact_->artifactBagInfo.artifactGrade;
  lblDeityDes->SetText(ArtifactDataCenter::GetArtifactSkillDes(*artifact_->artifactTempVO, grade));
  auto wearer = HeroDataCenter::GetHeroDataByHeroKey(artifact_->artifactBagInfo.heroKey);
  // If somebody wears the artifact, the text names that hero; otherwise it names the hero to whom
  // the artifact belongs. Text and row must follow the same condition.
  auto row = wearer ? wearer->heroTmpl : StaticDataCenter::GetHeroTemplate(artifact_->artifactTempVO->ownHero);
  auto text = Get(wearer ? "HeroChooseEquipmentArtifact_AreadyEquip" : "HeroChooseEquipmentArtifact_exclusive");
  // The label is emptied if no template is found, so the name from the artifact shown before can't
  // remain.
  lblEquipHeroName->SetText(row ? MUtils::Format(text, MUtils::GetHeroQualityColor(row->star), Get(row->nameType)) : "");
  fiveProperty->SetFiveProperty(*artifact_);
  refineProperty->SetRefineProperty(*artifact_);
}
