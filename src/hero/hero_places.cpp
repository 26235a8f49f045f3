#include "hero/hero_places.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "player/bag_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/panel.h"

COMPONENT(HeroPlaceCtrl, Component, OnClick);
COMPONENT(HeroPlacesPage, Component);

namespace HeroDataCenter {
bool IsArtifactOpened(const HeroData& hero) {
  constexpr int legendary = 3;
  return hero.heroTmpl->heroQuality == legendary && hero.heroTmpl->star >= StaticDataCenter::GetConstVO()->gear.artifact_Unlock_Star;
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

void HeroPlaceCtrl::SetData(Ptr<HeroData> hero) {
  hero_ = hero;
  auto at = static_cast<EmEquipPosition>(position);
  int64_t key = hero->heroServerData->key;
  bool isForEquip = !isForGem && at <= EmEquipPosition::XIEZI, isForArtifact = !isForGem && at == EmEquipPosition::SHENQI;
  auto worn = isForEquip ? BagDataCenter::GetEquipsInHeroPosition(at, key) : nullptr;
  if (worn)
    icon->SetInfo(worn->equipBagInfo.equipId, ItemKinds::EquipmentAndDebris);
  else
    icon->SetNone();
  if (outline) outline->SetActive(!worn);
  if (redPoint) redPoint->SetActive(isForEquip && !BagDataCenter::GetStrongEquipsInHeroPosition(at, key).empty());
  if (lock) lock->SetActive(isForArtifact && !HeroDataCenter::IsArtifactOpened(*hero));
  if (!isForArtifact || !Owner().Active() || !HeroDataCenter::IsWaitForPlayArtifactSlotEffect(*hero)) return;
  UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Bounce, 0.8f);
  HeroDataCenter::AritfactSlotEffectPlayed(key);
}
void HeroPlaceCtrl::OnClick() {
  if (!hero_) return;
  if (lock && lock->ActiveSelf()) return UIPopTipsManager::PopText(NorvikLocalization::Get("HeroInfoPanel_ArtifactLocked"));
  UIPanelManagerLocal::instance->OpenPanel(panel, Args::Of(hero_->heroServerData->key, position));
}
