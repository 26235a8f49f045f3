#pragma once
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "staticdata/gear/artifacts.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

// An artifact as it looks at a grade.
CommonItemInfoBundle InfoOf(const ArtifactTemplateVO& kind, int grade);

// Something that a hero wears.
struct WornThing {
  CommonItemInfoBundle info;  // without an id: nothing
  int lv = 0, refineLv = 0;
  int artifactGrade = 0;  // 0: it is none
  bool isEffect = false;  // it shines

  int position = 0;  // an EmEquipPosition; 0: the tables don't know it
  static WornThing Of(const HeroEquipInfo& told);
};

// What ornaments and artifacts tell of a hero's place for one, and where a tap leads.
struct GearPlace {
  WornThing (*worn)(const HeroData& hero);
  bool (*canImprove)(const HeroData& hero);
  void (*open)(const Ptr<HeroData>& hero);    // speaks of what is worn first
  void (*choose)(const Ptr<HeroData>& hero);  // among all that there is
};

// A place for something that a hero wears. A tap shows what is there, or leads to where the player chooses it.
class EquipSlotCtrl : public Component {
 public:
  SETTING(int, position, 0);            // an EmEquipPosition
  SETTING(bool, choosesAtOnce, false);  // among all equipment; else a tap speaks of what is worn first
  SETTING(bool, onlyShows, false);      // also what one's own hero wears
  CHILD(UIIconCtrl, icon);
  OPTIONAL_CHILD(SceneObject, outline);   // of what belongs there, while it is empty
  OPTIONAL_CHILD(SceneObject, redPoint);  // something better lies in the bag
  OPTIONAL_CHILD(SceneObject, lock);
  OPTIONAL_CHILD(Label, lblStrengthLv);
  OPTIONAL_CHILD(Label, lblRefineLv);
  OPTIONAL_CHILD(UIParticleEffect, equipEffect);  // some pieces shine
  // Who wants to answer a tap himself, and by which operation; it gets this place.
  OPTIONAL_CHILD(SceneObject, handleObj);
  SETTING(std::string, handleMsg, "");

  void SetData(Ptr<HeroData> hero);
  void Show(const WornThing& worn);  // what anybody's hero wears there; a tap does nothing
  void OnClick();
  int64_t HeroKey() const { return hero_ ? hero_->heroServerData->key : 0; }

  static std::map<int, GearPlace>& Others();  // by their position; they enter themselves

 private:
  bool IsForArtifact() const { return position == static_cast<int>(EmEquipPosition::SHENQI); }
  const GearPlace* Other() const;
  bool IsForEquip() const { return MUtils::IsEquip(static_cast<EmEquipPosition>(position)); }
  bool IsLocked() const { return lock && lock->ActiveSelf(); }
  void OpenEquip();
  Ptr<HeroData> hero_;
  Ptr<EquipDataInfo> worn_;
};

// All places of a kind.
class HeroPlacesPage : public Component {
 public:
  virtual void SetData(const Ptr<HeroData>& hero) {
    for (auto* place : Owner().AllBelow<EquipSlotCtrl>()) place->SetData(hero);
  }
  void Show(const std::vector<HeroEquipInfo>& worn);  // by somebody else's hero
};

class HeroInfoPanelEquipmentPage : public HeroPlacesPage {
 public:
  OPTIONAL_CHILD(UIParticleEffect, equipmentChangeEffect);  // another piece has changed what the hero is worth
  OPTIONAL_CHILD(Sprite, masterBtn);                        // grey until a master can be reached
  OPTIONAL_CHILD(SceneObject, takeOffBtn);
  SETTING(bool, hidesTakeOff, false);  // from all but those who know the trick with the portraits

  void SetData(const Ptr<HeroData>& hero) override;
  void PlayHeroEquipmentChangeEffect(const HeroAttributeBean& before, const HeroAttributeBean& after);
  void OnOneKeyPutOnBtnClicked();
  void OnOneKeyTakeOffBtnClicked();
  void OnClickEquipmentMaster();  // what wearing all of it gives

 private:
  bool isEquipmentMasterEnabled() const { return equipCount > 3 || ornamentCount > 1; }
  Ptr<HeroData> herodata;
  int equipCount = 0, ornamentCount = 0;
};

// Only great heroes of a high star wear an artifact. That the place has opened is shown once.
namespace HeroDataCenter {
bool IsArtifactOpened(const HeroData& hero);
bool IsWaitForPlayArtifactSlotEffect(const HeroData& hero);
void AritfactSlotEffectPlayed(int64_t heroKey);
}  // namespace HeroDataCenter
