#include "core/localization.h"
#include "gear/soul_gems/gem_views.h"
#include "gear/soul_gems/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/item_icon.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// Two panels in which the player chooses the suit and then the position of a gem. Both are opened with a Callback<int>, and the
// caller closes them.
class YuHunSelectTypePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(YuHunShowTypesItemCtrl, item);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    chosen = args.Get<Callback<int>>(0);
    grid->SetCallBackFunction(this, &YuHunSelectTypePanel::OnItemClick);
    grid->SetInfoList(YuHunShowTypesItemData::All(0), item);
  }
  void OnItemClick(YuHunShowTypesItemCtrl* suit) { chosen(suit->data.stoneTypeTemp->ID); }

 private:
  Callback<int> chosen;
};
COMPONENT(YuHunSelectTypePanel, UIPanelCtrlBase, OnItemClick);
PANEL(YuHunSelectTypePanel, UIPanelDefine::YuHunSelectTypePanel);

// A position, with the frame and the icon that the gems of a suit have there.
class YuHunPosCtrl : public Component {
 public:
  CHILD(UIImageCtrl, yuhunPosBg);
  CHILD(UIImageCtrl, yuhunIcon);
  CHILD(SceneObject, selectFlag);
  void SetInfo(int suit, int position) {
    int star = StaticDataCenter::GetConstVO()->soulGem.gemstoneShopInitialSelectStarLevel;
    auto kinds = YuHunDataCenter::GetSecStoneConfigTmpl(suit, star);
    auto kind = std::ranges::find_if(kinds, [&](auto& one) { return one->position == position; });
    bool isThere = kind != kinds.end();
    auto type = isThere ? SecStoneTypeTemplateVODataCenter::GetTemplateVO(suit, true) : nullptr;
    yuhunPosBg->SetImage(isThere ? (*kind)->positionFrame : 0);
    yuhunIcon->SetImage(type ? type->icon : 0);
  }
};
COMPONENT(YuHunPosCtrl, Component);

class YuHunSelectPosPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(YuHunPosCtrl, yuhunSlots, 6);
  CHILD(YuHunPosCtrl, bigSlot);
  CHILD(SceneObject, noneSlot);
  CHILD(UIImageCtrl, yuhunIcon);
  CHILD(Label, name);
  CHILD(Label, desc1);
  CHILD(Label, desc2);
  CHILD(UIIconCtrl, constImageCtrl);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    chosen = args.Get<Callback<int>>(0);
    selectedType = args.Get<int>(1);
    auto& rules = StaticDataCenter::GetConstVO()->soulGem;
    constImageCtrl->SetInfo(rules.secStoneAdvancedMaterialID, ItemKinds::NormalItem, rules.secStoneAdvancedMaterialQuantity);
    OnItemClick(none);
  }
  void OnItemClick(int position) {
    selectedPos = position;
    bool isChosen = position != none;
    noneSlot->SetActive(!isChosen);
    bigSlot->SetInfo(selectedType, position);
    for (int i = 0; i < std::ssize(yuhunSlots); ++i) {
      auto& slot = *yuhunSlots[static_cast<size_t>(i)];
      slot.SetInfo(selectedType, i + 1);
      slot.selectFlag->SetActive(position == i + 1);
    }
    desc1->SetText(isChosen ? Get(Str("YuHunPos_", position)) : "");
    auto suit = SecStoneTypeTemplateVODataCenter::GetTemplateVO(selectedType, true);
    if (!suit) return;
    yuhunIcon->SetImage(suit->icon);
    name->SetText(isChosen ? Get(suit->typeName) + Get(Str("YuHunPosDesc_", position)) : Get("YuHunPos_None"));
    desc2->SetText(Get(suit->twoDescribe) + "\n" + Get(suit->fourDescribe));
  }
  void OnBtnClick() { chosen(selectedPos); }

 private:
  static constexpr int none = -1;
  Callback<int> chosen;
  int selectedType = 0, selectedPos = none;
};
COMPONENT(YuHunSelectPosPanel, UIPanelCtrlBase, OnItemClick, OnBtnClick);
PANEL(YuHunSelectPosPanel, UIPanelDefine::YuHunSelectPosPanel);
