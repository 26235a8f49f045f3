#include "core/localization.h"
#include "gear/equip_detail.h"
#include "gear/equip_list_rows.h"
#include "hero/fates.h"
#include "hero/ids.h"
#include "player/ids.h"

// A piece that the hero could wear, whoever wears it now.
class EquipmentDetailedItemCtrl : public EquipListItemCtrl {
 public:
  CHILD(SceneObject, qingYuanMark);  // a fate of the hero asks for it
  void Show() override;
};

// What a hero wears in one place, and all that could be there instead. Opened with the place, the worn piece and the hero.
class HeroChooseEquimentPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLbl);
  CHILD(UISuperGrid, gridEquip);
  TEMPLATE(EquipmentDetailedItemCtrl, equipListItemTemplate);
  CHILD(EquipmentDetailPanel, equipDetailPage);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    equipPosition = args.Get<EmEquipPosition>(0);
    auto worn = args.Has<Ptr<EquipDataInfo>>(1) ? args.Get<Ptr<EquipDataInfo>>(1) : nullptr;
    selected = worn ? worn->equipBagInfo.key : 0;
    heroData = args.Get<Ptr<HeroData>>(2);
    titleLbl->SetText(NorvikLocalization::Get(Str("equipment", static_cast<int>(equipPosition))));
    gridEquip->SetCallBackFunction(&Owner(), "SelectEquipDataItem");
    equipDetailPage->handle = Bound<HeroChooseEquimentPanel>(this, &UIPanelCtrlBase::CloseClick);
    for (auto type : {EmDataType::HERO_DATA_LIST, EmDataType::EQUIP_IN_SLOT, EmDataType::EQUIP_REFINE_DATA})
      Follow(type, &HeroChooseEquimentPanel::UpdateEquipUI);
    UpdateEquipUI();
  }
  void SelectEquipDataItem(EquipmentDetailedItemCtrl* row) {
    selected = row->data->equipBagInfo.key;
    UpdateEquipUI();
  }
  bool IsFated(const EquipDataInfo& piece) const {
    return HeroDataCenter::IsEquimentHasFateWithHero(heroData->heroTmpl->heroID, piece.equipBagInfo.equipId);
  }

 private:
  bool IsOwn(const EquipDataInfo& piece) const { return piece.equipBagInfo.heroKey == heroData->heroServerData->key; }
  // The hero's own piece first, then what its fates ask for, then what others wear, and the best first.
  BagDataCenter::EquipList Pieces() const {
    auto pieces = BagDataCenter::GetEquipsInBag(equipPosition);
    std::ranges::stable_sort(pieces, std::greater(), [&](auto& piece) {
      auto& told = piece->equipBagInfo;
      return std::tuple(IsOwn(*piece), IsFated(*piece), told.heroKey, piece->equipTemplateVO->grade,
                        BagDataCenter::GetEquipRefineLev(told.key), told.lv);
    });
    return pieces;
  }
  void UpdateEquipUI() {
    auto pieces = Pieces();
    if (pieces.empty()) return CloseClick();
    auto shown = std::ranges::find(pieces, selected, [](auto& piece) { return piece->equipBagInfo.key; });
    if (shown == pieces.end()) shown = pieces.begin();
    gridEquip->SetInfoList(pieces, equipListItemTemplate);
    gridEquip->SelectItem(static_cast<int>(shown - pieces.begin()), false, false);
    equipDetailPage->RefreshDetail(*shown, heroData, IsOwn(**shown) ? EquipmentDetailPanel::TakeOff : EquipmentDetailPanel::PutOn,
                                   EquipmentDetailPanel::None);
  }
  EmEquipPosition equipPosition{};
  Ptr<HeroData> heroData;
  int64_t selected = 0;
};
COMPONENT(EquipmentDetailedItemCtrl, EquipListItemCtrl);
COMPONENT(HeroChooseEquimentPanel, UIPanelCtrlBase, SelectEquipDataItem);
PANEL(HeroChooseEquimentPanel, UIPanelDefine::HeroChooseEquimentPanel);

void EquipmentDetailedItemCtrl::Show() {
  EquipListItemCtrl::Show();
  iconctrl->SetOnClickFunc([this](auto&) { OnClick(); });
  qingYuanMark->SetActive(Owner().GetInParents<HeroChooseEquimentPanel>()->IsFated(*data));
}
