#pragma once
#include "gear/artifact/artifact_views.h"
#include "gear/equip_detail.h"
#include "gear/ornament/ornament_data_center.h"
#include "hero/hero_places.h"
#include "net/asked.h"

// Something that a hero could wear in a place, even if another hero wears it now.
struct Wearable {
  int64_t key = 0, heroKey = 0;
  WornThing look;
  std::string name;
  std::string wearer;                                                // or the hero that an artifact is made for
  bool isFated = false;                                              // one of the hero's fates needs it
  std::pair<int64_t, int64_t> Id() const { return {key, heroKey}; }  // several pieces may share a key
};

// Shows the chosen thing, and puts it on or takes it off. Each kind of things has its own page.
class HeroChoosePage : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblStarLev);  // how far it is refined

  // What the hero wears now comes first.
  virtual std::vector<Wearable> Items(const HeroData& hero, EmEquipPosition position) const = 0;
  virtual Asked Dress(const HeroData& hero, int64_t key) = 0;
  virtual Asked TakeOff(const HeroData& hero, int64_t key) = 0;
  void Show(const Wearable& item, const Ptr<HeroData>& hero);

 protected:
  virtual void ShowMore(const Wearable& item, const Ptr<HeroData>& hero) = 0;
};

class HeroChooseEquimentEquipPage : public HeroChoosePage {
 public:
  CHILD(Label, equipmentType);
  CHILD(Label, equipmentDes);
  CHILDREN(EquipAttributeCtrl, equipEnhanceproperty, 2);
  CHILD(EquipAttributeCtrl, uplevelAtt);  // the attribute that the refining stage adds
  CHILD(SceneObject, equipRefiningAttPanel);
  CHILDREN(EquipRefiningAtt, equipRefiningAtts, 4);
  CHILD(UIEquipSuitPanel, equipSuitPanel);

  std::vector<Wearable> Items(const HeroData& hero, EmEquipPosition position) const override;
  Asked Dress(const HeroData& hero, int64_t key) override;
  Asked TakeOff(const HeroData& hero, int64_t key) override;
  void onEquipEnhanceClick() { OpenGrowth(piece_, Enhancing); }
  void onEquipRefineClick() { OpenGrowth(piece_, Refining); }

 private:
  void ShowMore(const Wearable& item, const Ptr<HeroData>& hero) override;
  Ptr<EquipDataInfo> piece_;
};

class HeroChooseEquimentOrnamentPage : public HeroChoosePage {
 public:
  CHILD(Label, lblDes);
  CHILDREN(EquipAttributeCtrl, lblStrengthProperty, 3);
  CHILD(SceneObject, refineInfoObj);
  CHILDREN(EquipAttributeCtrl, lblRefineProperty, 3);

  std::vector<Wearable> Items(const HeroData& hero, EmEquipPosition position) const override;
  Asked Dress(const HeroData& hero, int64_t key) override;
  Asked TakeOff(const HeroData& hero, int64_t key) override;
  void OnBtnOrnamentQiangHuaClicked();
  void OnBtnOrnamentJingLianClicked();

 private:
  void ShowMore(const Wearable& item, const Ptr<HeroData>& hero) override;
  Ptr<OrnamentDataInfo> ornament_;
};

class HeroChooseEquimentArtifactPage : public HeroChoosePage {
 public:
  CHILD(Label, lblDeityDes);
  CHILD(Label, lblEquipHeroName);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(UIArtifactRefineProperty, refineProperty);

  std::vector<Wearable> Items(const HeroData& hero, EmEquipPosition position) const override;
  Asked Dress(const HeroData& hero, int64_t key) override;
  Asked TakeOff(const HeroData& hero, int64_t key) override;
  void OnBtnArtifactQiangHuaClicked();
  void OnBtnArtifactJingLianClicked();

 private:
  void ShowMore(const Wearable& item, const Ptr<HeroData>& hero) override;
  Ptr<ArtifactDataInfo> artifact_;
};
