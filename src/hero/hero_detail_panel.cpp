#include "core/localization.h"
#include "hero/fates.h"
#include "hero/hero_attributes.h"
#include "hero/hero_places.h"
#include "hero/hero_portrait.h"
#include "hero/ids.h"
#include "hero/lent_heroes.h"
#include "ui/panel.h"

// Shows the attributes and fates of one of the player's heroes (opened with a HeroData), or of a lent hero with its gear (opened
// with a HeroHelpInfo).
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
      foreign.key = 0;  // one of the own heroes may have the same key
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
