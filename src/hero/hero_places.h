#pragma once
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

// What ornaments and artifacts tell of a hero's place for one, and where a tap leads.
struct GearPlace {
  struct Worn {
    CommonItemInfoBundle info;  // without an id: nothing
    int lv = 0, refineLv = 0;
  };
  Worn (*worn)(const HeroData& hero);
  bool (*canImprove)(const HeroData& hero);
  void (*open)(const Ptr<HeroData>& hero);
};

// A place for something that a hero wears. A tap shows what is there, or leads to where the player chooses it.
class EquipSlotCtrl : public Component {
 public:
  SETTING(int, position, 0);            // an EmEquipPosition
  SETTING(bool, choosesAtOnce, false);  // among all equipment; else a tap speaks of what is worn first
  CHILD(UIIconCtrl, icon);
  OPTIONAL_CHILD(SceneObject, outline);   // of what belongs there, while it is empty
  OPTIONAL_CHILD(SceneObject, redPoint);  // something better lies in the bag
  OPTIONAL_CHILD(SceneObject, lock);
  OPTIONAL_CHILD(Label, lblStrengthLv);
  OPTIONAL_CHILD(Label, lblRefineLv);
  OPTIONAL_CHILD(UIParticleEffect, equipEffect);  // some pieces shine

  void SetData(Ptr<HeroData> hero);
  void OnClick();

  static std::map<int, GearPlace>& Others();  // by their position; they enter themselves

 private:
  bool IsForArtifact() const { return position == static_cast<int>(EmEquipPosition::SHENQI); }
  const GearPlace* Other() const;
  bool IsForEquip() const { return position <= static_cast<int>(EmEquipPosition::XIEZI); }
  void ShowEquip();
  void ShowOther(const GearPlace& place);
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
};

class HeroInfoPanelEquipmentPage : public HeroPlacesPage {
 public:
  void SetData(const Ptr<HeroData>& hero) override { HeroPlacesPage::SetData(herodata = hero); }
  void OnOneKeyPutOnBtnClicked();
  void OnOneKeyTakeOffBtnClicked();
  void OnMasterBtnClicked();  // what wearing all of it gives

 private:
  Ptr<HeroData> herodata;
};

// Only great heroes of a high star wear an artifact. That the place has opened is shown once.
namespace HeroDataCenter {
bool IsArtifactOpened(const HeroData& hero);
bool IsWaitForPlayArtifactSlotEffect(const HeroData& hero);
void AritfactSlotEffectPlayed(int64_t heroKey);
}  // namespace HeroDataCenter
