#include "hero/hero_list_panel.h"
#include "hero/hero_places.h"
#include "hero/opponents/lineup_card.h"
#include "ui/red_dots.h"

// Red dots on the heroes of a list, shown when something can be done for a hero. In the template of a cell:
//   {"UIRedPointHeroEquip": {"eventkey": "HeroHasStrongEquip1"}, "children": [{"name": "redPointImage", "style": "plain dot"}]}
namespace {
int64_t HeroOf(const HeroListItemCtrl& item) { return item.data ? item.data->heroServerData->key : 0; }
}  // namespace

class UIRedPointPvpHaveStorngHero : public UIRedPointOf<HeroListItemCtrl, HeroOf> {
 protected:
  int64_t Shown() const override {
    auto* item = Owner().GetInParents<ArenaHeroItemCtrl>();  // of the arena's line-up
    return item ? item->data.key : UIRedPointOf::Shown();
  }
};
COMPONENT(UIRedPointPvpHaveStorngHero, UIRedPointOfItem);
class UIRedPointPurpleHero : public UIRedPointOf<HeroListItemCtrl, HeroOf> {};
COMPONENT(UIRedPointPurpleHero, UIRedPointOfItem);
// Also used on the slots of a hero's page, for the hero who is shown there.
class UIRedPointHeroEquip : public UIRedPointOf<HeroListItemCtrl, HeroOf> {
 protected:
  int64_t Shown() const override {
    auto* page = Owner().GetInParents<EquipSlotCtrl>() ? Owner().GetInParents<HeroInfoPanelEquipmentPage>() : nullptr;
    return page ? page->HeroKey() : UIRedPointOf::Shown();
  }
};
COMPONENT(UIRedPointHeroEquip, UIRedPointOfItem);
