#include "hero/hero_places.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "hero/hero_attributes.h"
#include "hero/ids.h"
#include "player/equip_refine.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/panel.h"
#include "ui/purse.h"

COMPONENT(EquipSlotCtrl, Component, OnClick);
COMPONENT(HeroPlacesPage, Component);
COMPONENT(HeroInfoPanelEquipmentPage, HeroPlacesPage, OnOneKeyPutOnBtnClicked, OnOneKeyTakeOffBtnClicked, OnMasterBtnClicked);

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

std::map<int, GearPlace>& EquipSlotCtrl::Others() {
  static std::map<int, GearPlace> places;
  return places;
}
const GearPlace* EquipSlotCtrl::Other() const {
  auto place = Others().find(position);
  return place == Others().end() ? nullptr : &place->second;
}

void EquipSlotCtrl::SetData(Ptr<HeroData> hero) {
  hero_ = hero;
  int64_t key = hero->heroServerData->key;
  worn_ = IsForEquip() ? BagDataCenter::GetEquipsInHeroPosition(static_cast<EmEquipPosition>(position), key) : nullptr;
  ShowEquip();
  if (lock) lock->SetActive(IsForArtifact() && !HeroDataCenter::IsArtifactOpened(*hero));
  if (auto* other = Other()) ShowOther(*other);
  if (!IsForArtifact() || !Owner().Active() || !HeroDataCenter::IsWaitForPlayArtifactSlotEffect(*hero)) return;
  UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Bounce, 0.8f);
  HeroDataCenter::AritfactSlotEffectPlayed(key);
}
void EquipSlotCtrl::ShowEquip() {
  if (worn_)
    icon->SetInfo(worn_->equipBagInfo.equipId, ItemKinds::EquipmentAndDebris);
  else
    icon->SetNone();
  if (outline) outline->SetActive(!worn_);
  if (lblStrengthLv) lblStrengthLv->SetText(worn_ ? Str("Lv.", worn_->equipBagInfo.lv) : "");
  int stage = worn_ ? BagDataCenter::GetEquipRefineLev(worn_->equipBagInfo.key) : 0;
  if (lblRefineLv) lblRefineLv->SetText(stage > 0 ? Str("+", stage) : "");
  if (equipEffect) worn_ && worn_->equipTemplateVO->isEffect == 1 ? equipEffect->PlayLoop() : equipEffect->Stop();
  if (!redPoint) return;
  auto free =
      IsForEquip() ? BagDataCenter::GetEquipsInBagByPos(static_cast<EmEquipPosition>(position)) : BagDataCenter::EquipList();
  redPoint->SetActive(std::any_of(free.begin(), free.end(), [&](auto& piece) {
    return !worn_ || piece->equipTemplateVO->equipOrder > worn_->equipTemplateVO->equipOrder;
  }));
}

void EquipSlotCtrl::ShowOther(const GearPlace& place) {
  auto worn = place.worn(*hero_);
  bool isEmpty = worn.info.itemID == 0;
  if (!isEmpty) icon->SetInfoWithJudge(worn.info);
  if (outline) outline->SetActive(isEmpty);
  if (lblStrengthLv) lblStrengthLv->SetText(isEmpty ? "" : Str("Lv.", worn.lv));
  if (lblRefineLv) lblRefineLv->SetText(worn.refineLv > 0 ? Str("+", worn.refineLv) : "");
  if (redPoint) redPoint->SetActive(!(lock && lock->ActiveSelf()) && place.canImprove(*hero_));
}

void EquipSlotCtrl::OnClick() {
  if (!hero_) return;
  if (lock && lock->ActiveSelf()) return UIPopTipsManager::PopText(NorvikLocalization::Get("HeroInfoPanel_ArtifactLocked"));
  if (IsForEquip()) return OpenEquip();
  if (auto* other = Other()) other->open(hero_);
}
void EquipSlotCtrl::OpenEquip() {
  enum Action { TakeOff, Replace, WhereToGet, PutOn };
  Ptr<EquipDataInfo> none;
  constexpr int equipment = 99999;  // stands for all that there is
  auto& usual = StaticDataCenter::GetConstVO()->gear;
  const int pieces[] = {usual.pretermissionWeapon, usual.pretermissionHeadpiece, usual.pretermissionCuirass,
                        usual.pretermissionShoes};
  if (choosesAtOnce && !BagDataCenter::GetEquipsInBag(static_cast<EmEquipPosition>(position)).empty())
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::HeroChooseEquimentPanel, Args::Of(position, worn_, hero_));
  else if (worn_)
    UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::UIEquipDetailPanel, Args::Of(worn_, none, hero_, TakeOff, Replace));
  else if (BagDataCenter::GetEquipsInBagByPos(static_cast<EmEquipPosition>(position)).empty())
    choosesAtOnce ? ShowWhereToGet(ItemKinds::EquipmentAndDebris, pieces[position - 1])
                  : ShowWhereToGet(ItemKinds::NormalItem, equipment);
  else
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::ChooseEquipmentPanel, Args::Of(position, none, hero_, PutOn));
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
void HeroInfoPanelEquipmentPage::OnMasterBtnClicked() {
  if (!herodata) return;
  auto worn = BagDataCenter::GetEquipsOnHero(herodata->heroServerData->key);
  auto count = std::count_if(worn.begin(), worn.end(), [](auto& piece) { return bool(piece); });
  auto& others = EquipSlotCtrl::Others();
  auto ornaments = std::count_if(others.begin(), others.end(), [this](auto& place) {
    return place.second.worn(*herodata).info.itemType == ItemKinds::ornaments;
  });
  if (count < std::ssize(worn) && ornaments < 2)
    return UIPopTipsManager::PopText(NorvikLocalization::Get("EquipMaster_EquipAllTip"));
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::EquipmentStrengthenMaster,
                                           Args::Of(herodata->heroServerData, count, ornaments));
}
