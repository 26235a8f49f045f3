#include "gear/ids.h"
#include "hero/fates.h"
#include "hero/hero_portrait.h"
#include "hero/ids.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

// A hero whose fate asks for a thing. Those whom the player has come first.
struct EuipmentsFatedHeroData {
  int heroID = 0;
  int64_t heroKey = 0;
  bool isOwned = false;
  static bool CompaireFunc(const EuipmentsFatedHeroData& a, const EuipmentsFatedHeroData& b) { return a.isOwned && !b.isOwned; }
};
class EquipmentFatedHeroCtrl : public UISuperGridCell<EuipmentsFatedHeroData> {
 public:
  CHILD(HeroPortraitCtrl, heroIcon);
  void Show() override {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(data.heroID, true);
    if (row) heroIcon->SetPortrait(row, nullptr);
    heroIcon->SetGrey(!data.isOwned);
  }
  void OnHeroPortraitCtrl(HeroPortraitCtrl*) {
    if (data.isOwned)
      MUtils::OpenOver(&Owner(), UIPanelDefine::HeroAttributePanel,
                       Args::Of(2, HeroDataCenter::GetHeroDataByHeroId(data.heroID)));
    else
      ShowWhereToGet(ItemKinds::Hero, data.heroID);
    for (auto* details : {UIPanelDefine::UIEquipDetailPanel, UIPanelDefine::OrnamentDetailPanel})
      UIPanelManagerGlobal::instance->ClosePanel(details);
  }
};
COMPONENT(EquipmentFatedHeroCtrl, UISuperGridItemCtrl, OnHeroPortraitCtrl);
