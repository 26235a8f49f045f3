#include "core/localization.h"
#include "hero/fates.h"
#include "hero/hero_attributes.h"
#include "hero/hero_places.h"
#include "hero/hero_portrait.h"
#include "hero/ids.h"
#include "hero/lent_heroes.h"
#include "ui/panel.h"

// What an owned hero can do, and its fates; of one that somebody lends also what it wears. Opened with a HeroData or a
// HeroHelpInfo.
class HeroDetailedAttributePanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Label, labelPower);
  CHILD(Label, lender);
  CHILD(HeroAttributeCtrl, attributes);
  CHILD(FateListCtrl, fates);
  CHILD(HeroPlacesPage, equipSlots);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.Has<HeroHelpInfo>(0)) {
      auto lent = args.Get<HeroHelpInfo>(0);
      auto foreign = *lent.heroDetailed;
      foreign.key = 0;  // a hero of the player may have the same
      InitUI(foreign, lent.roleName);
      equipSlots->Owner().SetActive(true);
      std::erase_if(lent.heroEquipInfoList, [](auto& told) {
        bool hasPlace = told.type == Equipment || told.type == Ornament;
        if (!hasPlace) Log::Info(Str("InitEquipmentOrnament has wrong type=", told.type));
        return !hasPlace;
      });
      equipSlots->Show(lent.heroEquipInfoList);
    } else if (auto hero = args.Get<Ptr<HeroData>>(0)) {
      InitUI(*hero->heroServerData, "");
      equipSlots->Owner().SetActive(false);
    }
  }

 private:
  enum { Equipment = 1, Ornament = 2 };  // kinds of a HeroEquipInfo
  void InitUI(const HeroAttributeBean& hero, const std::string& owner) {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId);
    if (!row) return Log::Error(Str("InitUI  HeroTemplateVO= HeroAttributeBean=", hero.heroId));
    portrait->SetPortrait(row, &hero);
    labelPower->SetText(hero.fightPower);
    attributes->SetData(hero);
    lender->markup = false;
    lender->SetText(owner);
    fates->SetData(HeroDataCenter::GetFateDatList(*row, hero.finishFateIds));
  }
};
COMPONENT(HeroDetailedAttributePanel, UIPanelCtrlBase);
PANEL(HeroDetailedAttributePanel, UIPanelDefine::HeroDetailedAttributePanel);
