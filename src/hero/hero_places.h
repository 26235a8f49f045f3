#pragma once
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "staticdata/gear/artifacts.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

struct OrnamentDataInfo;
struct ArtifactDataInfo;

// The icon and name of an artifact at a grade.
CommonItemInfoBundle InfoOf(const ArtifactTemplateVO& kind, int grade);

// Something that a hero wears.
struct WornThing {
  CommonItemInfoBundle info;  // without an id: nothing
  int lv = 0, refineLv = 0;
  int artifactGrade = 0;  // 0: not an artifact; refineLv holds the grade too
  bool isEffect = false;  // whether the slot shines

  int position = 0;  // an EmEquipPosition; 0: the tables don't know it
  static WornThing Of(const HeroEquipInfo& told);
};

// How a slot for an ornament or an artifact works. The code of these features fills it in.
struct GearPlace {
  Value (*worn)(const HeroData& hero);     // the player's record of what is worn there
  WornThing (*looks)(const Value& thing);  // of such a record, or of the server's
  bool (*canImprove)(const HeroData& hero);
  void (*open)(const Ptr<HeroData>& hero);    // at a tap: shows what is worn, if anything is
  void (*choose)(const Ptr<HeroData>& hero);  // lets the player choose among all pieces that he has for this place
  WornThing WornBy(const HeroData& hero) const { return looks(worn(hero)); }
};
// The server's record of a thing. `thing` holds it directly or inside the player's record. Null for another kind of thing.
template <class Record, class Told>
const Told* ToldOf(const Value& thing, Told Record::*told) {
  if (auto* record = std::any_cast<Ptr<Record>>(&thing)) return *record ? &((**record).*told) : nullptr;
  return std::any_cast<Told>(&thing);
}

// A slot for something that a hero wears. The screen around it fills it and handles the taps.
class EquipSlotCtrl : public Component {
 public:
  SETTING(int, slotPosition, 0);  // an EmEquipPosition
  CHILD(UIIconCtrl, equipmentIcon);
  OPTIONAL_CHILD(SceneObject, emptyIcon);  // the outline of what belongs there
  OPTIONAL_CHILD(SceneObject, redPoint);   // something better lies in the bag
  OPTIONAL_CHILD(SceneObject, suo);        // a lock
  OPTIONAL_CHILD(Label, lblStrengthLv);
  OPTIONAL_CHILD(Label, lblRefineLv);
  OPTIONAL_CHILD(UIParticleEffect, equipEffect);     // some pieces shine
  OPTIONAL_CHILD(UIParticleEffect, artifactUnlock);  // the place has just opened
  OPTIONAL_CHILD(SceneObject, artifactEffectList);   // holds an effect for each grade of an artifact, from 2 on
  // The object and the operation that a template names for taps. The operation gets this slot. Without them `clicked` is called.
  OPTIONAL_CHILD(SceneObject, handleObj);
  SETTING(std::string, handleMsg, "");
  Callback<const Value&> clicked;

  // What the slot shows, for the code that handles a tap: the player's record, or the server's summary of another player's gear.
  Ptr<EquipDataInfo> equipmentData;
  Ptr<OrnamentDataInfo> ornamentData;
  Ptr<ArtifactDataInfo> artifactData;
  HeroEquipInfo equipInfo;
  bool isLocked = true;

  // Without a value, or with one that doesn't belong there, the place is empty.
  void SetEquipWithBagInfo(const Value& info, int position);  // info is one of the records above
  void SetEquipWithSvrInfo(const Value& info, int position);  // info is the server's record of one of the player's pieces
  void SetEquipWithClubInfo(const HeroEquipInfo& info, int position);
  void SetClientInfo(const Value& info);  // keeps a record, without showing it
  void SetEquipRedPoint(const Ptr<EquipDataInfo>& equip, int pos);
  void SetArtifactRedPoint(int64_t heroKey);
  void SetRedPoint(bool isShown);
  void PlayArtifactEffect(int grade);
  void PlayArtifactUnlock();
  void StopArtifactUnlock();
  void Lock(bool state);
  void OnClick();

  bool IsForEquip() const { return MUtils::IsEquip(static_cast<EmEquipPosition>(slotPosition)); }
  bool IsForArtifact() const { return slotPosition == static_cast<int>(EmEquipPosition::SHENQI); }
  const GearPlace* Other() const;             // null for equipment
  static std::map<int, GearPlace>& Others();  // by position; each feature adds its own

 private:
  void Show(const WornThing& worn);
};

// A page with the slots of a hero.
class HeroPlacesPage : public Component {
 public:
  virtual void SetData(const Ptr<HeroData>& hero);    // shows the gear of one of the player's heroes
  void Show(const std::vector<HeroEquipInfo>& worn);  // shows the gear of another player's hero
};

// The page on which the player changes what a hero wears.
class HeroInfoPanelEquipmentPage : public HeroPlacesPage {
 public:
  OPTIONAL_CHILD(UIParticleEffect, equipmentChangeEffect);  // played when another piece has changed the hero's power
  OPTIONAL_CHILD(Sprite, masterBtn);                        // grey until a strengthening master can be opened
  OPTIONAL_CHILD(SceneObject, takeOffBtn);
  SETTING(bool, choosesAtOnce, false);  // a tap lets the player choose at once; else it shows the worn piece first
  SETTING(bool, hidesTakeOff, false);   // takeOffBtn is only shown to testers

  void SetData(const Ptr<HeroData>& hero) override;
  void PlayHeroEquipmentChangeEffect(const HeroAttributeBean& before, const HeroAttributeBean& after);
  void OnEquipSlotClicked(EquipSlotCtrl* slot);
  void OnOneKeyPutOnBtnClicked();
  void OnOneKeyTakeOffBtnClicked();
  void OnClickEquipmentMaster();  // shows the bonus for raising all worn pieces
  int64_t HeroKey() const { return herodata ? herodata->heroServerData->key : 0; }

 private:
  void Fill(EquipSlotCtrl& slot, bool isAnotherHero);
  void OpenEquip(const EquipSlotCtrl& slot);
  bool isEquipmentMasterEnabled() const { return equipCount > 3 || ornamentCount > 1; }
  Ptr<HeroData> herodata;
  int equipCount = 0, ornamentCount = 0;
};

// Only legendary heroes of a high star can wear an artifact. An effect shows once that the slot has opened.
namespace HeroDataCenter {
bool IsArtifactOpened(const HeroData& hero);
bool IsWaitForPlayArtifactSlotEffect(const HeroData& hero);
void AritfactSlotEffectPlayed(int64_t heroKey);
}  // namespace HeroDataCenter
