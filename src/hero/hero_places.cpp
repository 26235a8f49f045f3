#include "hero/hero_places.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "hero/hero_attributes.h"
#include "hero/hero_growth.h"
#include "hero/ids.h"
#include "player/equip_queries.h"
#include "player/functions.h"
#include "scene/game_state.h"
#include "staticdata/gear/ornaments.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/head_icons.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_points.h"

COMPONENT(EquipSlotCtrl, Component, OnClick);
COMPONENT(HeroPlacesPage, Component);
COMPONENT(HeroInfoPanelEquipmentPage, HeroPlacesPage, OnOneKeyPutOnBtnClicked, OnOneKeyTakeOffBtnClicked, OnClickEquipmentMaster);

namespace HeroDataCenter {
bool IsArtifactOpened(const HeroData& hero) {
  constexpr int legendary = 3;
  return hero.heroTmpl->heroQuality == legendary &&
         hero.heroTmpl->star >= StaticDataCenter::GetConstVO()->gear.artifact_Unlock_Star;
}
bool IsWaitForPlayArtifactSlotEffect(const HeroData& hero) {
  auto played = PlayerPreferEntries::LoadPlayedArtifactSlotEffect();
  return IsArtifactOpened(hero) && std::find(played.begin(), played.end(), hero.heroServerData->key) == played.end();
}
void AritfactSlotEffectPlayed(int64_t heroKey) {
  auto played = PlayerPreferEntries::LoadPlayedArtifactSlotEffect();
  if (std::find(played.begin(), played.end(), heroKey) != played.end()) return;
  played.push_back(heroKey);
  PlayerPreferEntries::SavePlayedArtifactSlotEffect(played);
}
}  // namespace HeroDataCenter

CommonItemInfoBundle InfoOf(const ArtifactTemplateVO& kind, int grade) {
  auto info = GetCommonItemInfo(ItemKinds::Artifact, kind.artifactID);
  info.iconID = ArtifactDataCenter::GetShowIconByGrade(grade, kind);
  info.grade = grade == 2 ? 7 : grade;  // the lowest has a frame of its own
  return info;
}
WornThing WornThing::Of(const HeroEquipInfo& told) {
  enum { Equipment = 1, Ornament = 2, Artifact = 3 };
  WornThing worn{.lv = told.lv, .refineLv = told.traitLv};
  if (told.type == Equipment) {
    auto row = EquipTemplateVODataCenter::GetTemplateVO(told.templateId, true);
    if (!row) return {};
    worn.info = GetCommonItemInfo(ItemKinds::EquipmentAndDebris, told.templateId);
    worn.position = static_cast<int>(row->equipType);
    worn.isEffect = row->isEffect == 1;
  } else if (told.type == Ornament) {
    auto row = OrnamentsTemplateVODataCenter::GetTemplateVO(told.templateId, true);
    if (!row) return {};
    worn.info = GetCommonItemInfo(ItemKinds::ornaments, told.templateId);
    worn.position = static_cast<int>(row->equipType);
  } else if (told.type == Artifact) {
    auto row = ArtifactTemplateVODataCenter::GetTemplateVO(told.templateId, true);
    if (!row) return {};
    worn.info = InfoOf(*row, told.traitLv);
    worn.position = static_cast<int>(EmEquipPosition::SHENQI);
    worn.artifactGrade = told.traitLv;
    worn.refineLv = 0;
  } else {
    Log::Error(Str("InitEquipmentOrnament has wrong type=", told.type));
  }
  return worn;
}

std::map<int, GearPlace>& EquipSlotCtrl::Others() {
  static std::map<int, GearPlace> places;
  return places;
}
const GearPlace* EquipSlotCtrl::Other() const {
  auto place = Others().find(position);
  return place == Others().end() ? nullptr : &place->second;
}

void EquipSlotCtrl::Show(const WornThing& worn) {
  hero_ = nullptr;
  bool isEmpty = worn.info.itemID == 0;
  if (isEmpty)
    icon->SetNone();
  else
    icon->SetInfoWithJudge(worn.info);
  MUtils::SetArtifaceEffect(worn.artifactGrade, icon->iconImg);
  if (outline) outline->SetActive(isEmpty);
  if (lblStrengthLv) lblStrengthLv->SetText(isEmpty ? "" : Str("Lv.", worn.lv));
  if (lblRefineLv) lblRefineLv->SetText(worn.refineLv > 0 ? Str("+", worn.refineLv) : "");
  if (equipEffect) worn.isEffect ? equipEffect->PlayLoop() : equipEffect->Stop();
  if (redPoint) redPoint->SetActive(false);
  if (lock) lock->SetActive(false);
}
void EquipSlotCtrl::SetData(Ptr<HeroData> hero) {
  int64_t key = hero->heroServerData->key;
  worn_ = IsForEquip() ? BagDataCenter::GetEquipsInHeroPosition(static_cast<EmEquipPosition>(position), key) : nullptr;
  auto* other = Other();
  WornThing worn;
  if (worn_)
    worn = WornThing::Of({.templateId = worn_->equipBagInfo.equipId,
                          .type = 1,
                          .lv = worn_->equipBagInfo.lv,
                          .traitLv = BagDataCenter::GetEquipRefineLev(worn_->equipBagInfo.key)});
  else if (other)
    worn = other->worn(*hero);
  Show(worn);
  if (onlyShows) return;
  hero_ = hero;
  if (lock) lock->SetActive(IsForArtifact() && !HeroDataCenter::IsArtifactOpened(*hero));
  if (redPoint)
    redPoint->SetActive(!IsLocked() && RedPointManager::IsShowRedPoint() &&
                        (IsForEquip() ? HeroDataCenter::HasBetterEquip(position, key) : other && other->canImprove(*hero)));
  if (!IsForArtifact() || !Owner().Active() || !HeroDataCenter::IsWaitForPlayArtifactSlotEffect(*hero)) return;
  UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Bounce, 0.8f);
  HeroDataCenter::AritfactSlotEffectPlayed(key);
}

void EquipSlotCtrl::OnClick() {
  if (handleObj && !handleMsg.empty()) return void(handleObj->Tell(handleMsg, Store(this)));
  if (!hero_) return;
  if (IsForEquip()) return OpenEquip();
  auto* other = Other();
  if (!other) return;
  if (choosesAtOnce) return other->choose(hero_);
  constexpr int legendary = 3;  // who can still reach the star that opens it
  if (IsLocked())
    return UIPopTipsManager::PopText(
        NorvikLocalization::Get(hero_->heroTmpl->heroQuality == legendary ? "ArtifactLevelUpTo7StarUnlock" : "ArtifactLocked"));
  other->open(hero_);
}
void EquipSlotCtrl::OpenEquip() {
  enum Action { TakeOff, Replace, WhereToGet, PutOn };
  Ptr<EquipDataInfo> none;
  constexpr int equipment = 99999;  // stands for all that there is
  auto& usual = StaticDataCenter::GetConstVO()->gear;
  const int pieces[] = {usual.pretermissionWeapon, usual.pretermissionHeadpiece, usual.pretermissionCuirass,
                        usual.pretermissionShoes};
  if (choosesAtOnce && BagDataCenter::HasEquipmentInBagByType(static_cast<EmEquipPosition>(position)))
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::HeroChooseEquimentPanel, Args::Of(position, worn_, hero_, true));
  else if (worn_)
    UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::UIEquipDetailPanel, Args::Of(worn_, none, hero_, TakeOff, Replace));
  else if (BagDataCenter::GetEquipsInBagByPos(static_cast<EmEquipPosition>(position)).empty())
    choosesAtOnce ? ShowWhereToGet(ItemKinds::EquipmentAndDebris, pieces[position - 1])
                  : ShowWhereToGet(ItemKinds::NormalItem, equipment);
  else
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::ChooseEquipmentPanel, Args::Of(position, none, hero_, PutOn));
}

void HeroPlacesPage::Show(const std::vector<HeroEquipInfo>& worn) {
  std::map<int, WornThing> things;
  for (auto& told : worn) {
    auto thing = WornThing::Of(told);
    things[thing.position] = thing;
  }
  for (auto* place : Owner().AllBelow<EquipSlotCtrl>()) place->Show(things[place->position]);
}

void HeroInfoPanelEquipmentPage::SetData(const Ptr<HeroData>& hero) {
  HeroPlacesPage::SetData(herodata = hero);
  equipCount = static_cast<int>(std::ranges::count_if(BagDataCenter::GetEquipsOnHero(hero->heroServerData->key),
                                                      [](auto& piece) { return piece != nullptr; }));
  ornamentCount = static_cast<int>(std::ranges::count_if(
      EquipSlotCtrl::Others(), [&](auto& place) { return place.second.worn(*hero).info.itemType == ItemKinds::ornaments; }));
  if (takeOffBtn) takeOffBtn->SetActive(!hidesTakeOff || Main::myIcon == 1);
  if (!masterBtn) return;
  masterBtn->grey = !isEquipmentMasterEnabled();
  UIAnimCenter::StopAnim(masterBtn.Get());
  if (isEquipmentMasterEnabled())
    UIAnimCenter::StartAnim(masterBtn.Get(), &masterBtn->Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Breath, 2, {},
                            true);
}
void HeroInfoPanelEquipmentPage::PlayHeroEquipmentChangeEffect(const HeroAttributeBean& before, const HeroAttributeBean& after) {
  auto worth = [](auto& hero) { return std::tuple(hero.fightPower, hero.attack, hero.hp, hero.magicResistance, hero.armor); };
  if (!equipmentChangeEffect || worth(before) == worth(after)) return;
  equipmentChangeEffect->Stop();
  equipmentChangeEffect->Play();
}
void HeroInfoPanelEquipmentPage::OnOneKeyPutOnBtnClicked() {
  if (!herodata) return;
  HeroDataCenter::EquipmentWillChange(*herodata->heroServerData);
  EquipCGMessage::CG_QuickDress_Equip(herodata->heroServerData->key, true);
}
void HeroInfoPanelEquipmentPage::OnOneKeyTakeOffBtnClicked() {
  if (!herodata) return;
  HeroDataCenter::EquipmentWillChange(*herodata->heroServerData);
  BagDataCenter::TakeOffEquipsInHero(herodata->heroServerData->key);
}
void HeroInfoPanelEquipmentPage::OnClickEquipmentMaster() {
  if (!herodata) return;
  if (!isEquipmentMasterEnabled()) return UIPopTipsManager::PopText(NorvikLocalization::Get("EquipMaster_EquipAllTip"));
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::EquipmentStrengthenMaster,
                                           Args::Of(herodata->heroServerData, equipCount, ornamentCount));
}
