#include "core/localization.h"
#include "hero/fates.h"
#include "hero/hero_attributes.h"
#include "hero/hero_places.h"
#include "hero/hero_portrait.h"
#include "hero/ids.h"
#include "hero/lent_heroes.h"
#include "player/bag_data_center.h"
#include "staticdata/gear/ornaments.h"
#include "ui/item_icon.h"
#include "ui/panel.h"

// Everything about an owned hero, or about one that somebody lends: its attributes, its fates and what it wears. Opened with a
// HeroData or a HeroHelpInfo.
class HeroDetailedAttributePanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Label, lender);
  CHILD(HeroAttributeCtrl, attributes);
  CHILDREN(Label, fateNameArray, 5);
  CHILDREN(UIIconCtrl, equipSlotArray, 6);
  CHILDREN(Label, equipLevel, 6);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.Has<HeroHelpInfo>(0)) {
      auto lent = args.Get<HeroHelpInfo>(0);
      InitUI(*lent.heroDetailed, lent.roleName);
      InitEquipmentOrnament(lent.heroEquipInfoList);
    } else if (auto hero = args.Get<Ptr<HeroData>>(0)) {
      InitUI(*hero->heroServerData, "");
      std::vector<HeroEquipInfo> worn;
      for (auto& piece : BagDataCenter::GetEquipsOnHero(hero->heroServerData->key))
        if (piece) worn.push_back({.templateId = piece->equipBagInfo.equipId, .type = Equipment, .lv = piece->equipBagInfo.lv});
      for (auto& [position, place] : EquipSlotCtrl::Others())
        if (auto there = place.worn(*hero); there.info.itemType == ItemKinds::ornaments)
          worn.push_back({.templateId = there.info.itemID, .type = Ornament, .lv = there.lv});
      InitEquipmentOrnament(worn);
    }
  }

 private:
  enum WornType { Equipment = 1, Ornament = 2, Artifact = 3 };

  void InitUI(const HeroAttributeBean& hero, const std::string& owner) {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
    if (!row) return;
    portrait->SetPortrait(row, &hero);
    attributes->SetData(hero);
    lender->SetText(owner);
    HeroDataCenter::ShowFates(HeroDataCenter::GetFateDatList(*row, hero.finishFateIds), fateNameArray);
  }
  void InitEquipmentOrnament(const std::vector<HeroEquipInfo>& worn) {
    for (size_t i = 0; i < equipSlotArray.size(); ++i) equipSlotArray[i]->SetNone(), equipLevel[i]->SetText("");
    for (auto& piece : worn) {
      auto equip = piece.type == Equipment ? EquipTemplateVODataCenter::GetTemplateVO(piece.templateId, true) : nullptr;
      auto ornament = piece.type == Ornament ? OrnamentsTemplateVODataCenter::GetTemplateVO(piece.templateId, true) : nullptr;
      int place = static_cast<int>(equip ? equip->equipType : ornament ? ornament->equipType : EmEquipPosition{}) - 1;
      if (place < 0 || place >= std::ssize(equipSlotArray)) continue;  // artifacts have no place here
      equipSlotArray[place]->SetInfo(piece.templateId, equip ? ItemKinds::EquipmentAndDebris : ItemKinds::ornaments);
      equipLevel[place]->SetText(Str("Lv.", piece.lv));
    }
  }
};
COMPONENT(HeroDetailedAttributePanel, UIPanelCtrlBase);
PANEL(HeroDetailedAttributePanel, UIPanelDefine::HeroDetailedAttributePanel);
