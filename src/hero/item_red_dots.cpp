// Dots that a template may put on the items of heroes' lists, and on the places for equipment.
#include "hero/hero_info_panel.h"
#include "hero/hero_list_panel.h"
#include "hero/opponents/lineup_card.h"
#include "ui/red_dots.h"

namespace {
int64_t HeroOf(const HeroListItemCtrl* item) { return item && item->data ? item->data->heroServerData->key : 0; }
}  // namespace

// The hero of the item, or on a place for equipment the one whose page is open, would be better off with something in the bag.
class UIRedPointHeroEquip : public UIRedPointItem {
 protected:
  int64_t Shown() const override {
    if (auto* item = Owner().Get<HeroListItemCtrl>()) return HeroOf(item);
    auto& page = UIHeroInfoPanel::instance;
    return Owner().Get<EquipSlotCtrl>() && page ? page->GetCurHeroKey() : 0;
  }
};
COMPONENT(UIRedPointHeroEquip, UIRedPointBase);
class UIRedPointPurpleHero : public UIRedPointItem {
 protected:
  int64_t Shown() const override { return HeroOf(Owner().Get<HeroListItemCtrl>()); }
};
COMPONENT(UIRedPointPurpleHero, UIRedPointBase);
class UIRedPointPvpHaveStorngHero : public UIRedPointItem {
 protected:
  int64_t Shown() const override {
    auto* item = Owner().Get<ArenaHeroItemCtrl>();
    return item ? item->data.key : HeroOf(Owner().Get<HeroListItemCtrl>());
  }
};
COMPONENT(UIRedPointPvpHaveStorngHero, UIRedPointBase);
