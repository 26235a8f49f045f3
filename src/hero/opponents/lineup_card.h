/*
 * Declares a player's card and the cell for its heroes. The card takes one ArenaInfo, fills its
 * own widgets from it and passes the hero list to the grid, which hands each cell one
 * ArenaHeroInfo.
 */
#pragma once
#include "hero/hero_portrait.h"
#include "hero/opponents/arena_records.h"
#include "player/pet_icon.h"
#include "player/vip_widgets.h"
#include "ui/super_grid.h"

class ArenaHeroItemCtrl : public UISuperGridCell<ArenaHeroInfo> {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  void Show() override;
};

// Another player with the heroes that he sent.
class LineUpCardCtrl : public Component {
 public:
  CHILD(Label, nameLabel);
  CHILD(Label, lvLabel);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(Label, powerLabel);
  CHILD(Label, clubLabel);
  CHILD(UIImageCtrl, headImage);
  CHILD(BeastIconCtrl, beastIcon);
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(ArenaHeroItemCtrl, heroCell);
  void Show(const ArenaInfo& player);
};
