#include "core/localization.h"
#include "gear/equip_detail.h"
#include "hero/bag/bag_panel.h"

// What a hero could wear in one of its places. Opened with the place, what the hero wears there now, the hero, and the action
// that is offered for a chosen piece; replacing when there is none.
class ChooseEquipmentPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLbl);
  CHILD(UISuperGrid, equipsGrid);
  TEMPLATE(UIBagItemDetail, itemTemplate);
  CHILD(SceneObject, noEquipTip);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    currentEquip = args.Has<Ptr<EquipDataInfo>>(1) ? args.Get<Ptr<EquipDataInfo>>(1) : nullptr;
    hero = args.Get<Ptr<HeroData>>(2);
    btnType = args.Get<int>(3);
    titleLbl->SetText(NorvikLocalization::Get("ChooseEquipmentPanel_title"));
    equipsGrid->SetCallBackFunction(&Owner(), "OnCellClick");

    auto pieces = BagDataCenter::GetEquipsInBagByPos(args.Get<EmEquipPosition>(0));
    // Another one of the same kind would change nothing.
    std::erase_if(pieces,
                  [&](auto& piece) { return currentEquip && piece->equipBagInfo.equipId == currentEquip->equipBagInfo.equipId; });
    std::stable_sort(pieces.begin(), pieces.end(),
                     [](auto& a, auto& b) { return a->equipBagInfo.equipId > b->equipBagInfo.equipId; });
    std::vector<BagEntry> entries;
    for (auto& piece : pieces) entries.emplace_back(*piece);
    equipsGrid->SetInfoList(entries, itemTemplate, false, true);
    noEquipTip->SetActive(entries.empty());
  }
  void OnCellClick(UIBagItemDetail* cell) {
    auto action = btnType > 0 ? btnType : EquipmentDetailPanel::Replace;
    auto* details = dynamic_cast<UIEquipDetailPanel*>(UIPanelManagerGlobal::instance->OpenPanel(
        UIPanelDefine::UIEquipDetailPanel, Args::Of(BagDataCenter::GetEquipByKey(cell->data.key), currentEquip, hero, action)));
    if (details) details->handle = Bound<ChooseEquipmentPanel>(this, &UIPanelCtrlBase::CloseClick);
  }

 private:
  Ptr<EquipDataInfo> currentEquip;
  Ptr<HeroData> hero;
  int btnType = 0;
};
COMPONENT(ChooseEquipmentPanel, UIPanelCtrlBase, OnCellClick);
PANEL(ChooseEquipmentPanel, UIPanelDefine::ChooseEquipmentPanel);
