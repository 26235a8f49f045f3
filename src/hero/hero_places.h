#pragma once
#include "hero/hero_data_center.h"
#include "ui/item_icon.h"

// A place for something that a hero wears. A tap leads to the panel where the player chooses it, with the hero and the place.
class HeroPlaceCtrl : public Component {
 public:
  SETTING(std::string, panel, "");
  SETTING(int, position, 0);  // an EmEquipPosition, or that of a soul gem
  SETTING(bool, isForGem, false);
  CHILD(UIIconCtrl, icon);
  OPTIONAL_CHILD(SceneObject, outline);   // of what belongs there, while it is empty
  OPTIONAL_CHILD(SceneObject, redPoint);  // something better lies in the bag
  OPTIONAL_CHILD(SceneObject, lock);

  void SetData(Ptr<HeroData> hero);
  void OnClick();

 private:
  Ptr<HeroData> hero_;
};

// All places of a kind.
class HeroPlacesPage : public Component {
 public:
  void SetData(const Ptr<HeroData>& hero) {
    for (auto* place : Owner().AllBelow<HeroPlaceCtrl>()) place->SetData(hero);
  }
};

// Only great heroes of a high star wear an artifact. That the place has opened is shown once.
namespace HeroDataCenter {
bool IsArtifactOpened(const HeroData& hero);
bool IsWaitForPlayArtifactSlotEffect(const HeroData& hero);
void AritfactSlotEffectPlayed(int64_t heroKey);
}  // namespace HeroDataCenter
