#pragma once
#include "hero/hero_portrait.h"
#include "ui/super_grid.h"

// A hero with a fate that needs a certain thing. Heroes whom the player owns come first.
struct EuipmentsFatedHeroData {
  int heroID = 0;
  int64_t heroKey = 0;
  bool isOwned = false;
  static bool CompaireFunc(const EuipmentsFatedHeroData& a, const EuipmentsFatedHeroData& b) { return a.isOwned && !b.isOwned; }
};
std::vector<EuipmentsFatedHeroData> FatedHeroesOf(int thing);

class EquipmentFatedHeroCtrl : public UISuperGridCell<EuipmentsFatedHeroData> {
 public:
  CHILD(HeroPortraitCtrl, heroIcon);
  void Show() override;
  void OnHeroPortraitCtrl(HeroPortraitCtrl*);
};
