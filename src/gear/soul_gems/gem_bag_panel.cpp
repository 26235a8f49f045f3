#include "core/localization.h"
#include "engine/ui/popup_list.h"
#include "gear/ids.h"
#include "gear/soul_gems/hero_gems_page.h"
#include "gear/soul_gems/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/ids.h"
#include "ui/help_panel.h"

using NorvikLocalization::Get;

// The gems that nobody wears, by their position or by their suit, beside those of a hero. Opened with the hero's key and the
// number of a position, from 0.
class YuHunBagPanel : public UIPanelCtrlBase {
 public:
  CHILD(YuHunGroupCtrl, yuHunGroupCtrl);
  CHILD(UITabCtrl, selectToggle);
  CHILD(UITabCtrl, selectPos_chooseCtrl);
  CHILD(SceneObject, selectType_selectTypeObj);  // the suit whose gems are listed
  CHILD(UIImageCtrl, selectType_selectTypeIcon);
  CHILD(Label, selectType_selectTypeName);
  CHILD(SceneObject, selectType_typesShowObj);
  CHILD(UISuperGrid, selectType_typesShowGrid);
  TEMPLATE(YuHunShowTypesItemCtrl, selectType_typesShowTemp);
  CHILD(SceneObject, yuhunGridObj);
  CHILD(UISuperGrid, yuHunGrid);
  TEMPLATE(YuHunSlotCtrl, yuHunGridTemp);
  CHILD(SceneObject, emptyObj);
  CHILD(PopupList, sortType);
  CHILD(Label, yuHunCountLab);

  void OnCreate() override {
    selectToggle->_HandleFunName = "OnClickSelectToggle";
    selectToggle->SetTabs({{Get("YuHunBag_ByPosition")}, {Get("YuHunBag_BySuit")}});
    selectPos_chooseCtrl->_HandleFunName = "OnSelectPos_chooseCtrlBack";
    yuHunGrid->SetCallBackFunction(this, &YuHunBagPanel::OnClickYuHunSlot);
    selectType_typesShowGrid->SetCallBackFunction(this, &YuHunBagPanel::OnShowTypeSelectType);
    yuHunGroupCtrl->slotClicked = Bound(this, &YuHunBagPanel::OnClickYuHunGroupSlot);
    yuHunGroupCtrl->changeYuHunBtn->SetActive(false);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    curryHeroKey = args.Get<int64_t>(0);
    selectIndex = args.Get<int>(1);
    std::vector<std::string> orders;
    for (int sort = first; sort <= static_cast<int>(YuhunSortType::HpAddition); ++sort)
      orders.push_back(YuHunDataCenter::GetSortTypeTitle(0, static_cast<YuhunSortType>(sort)));
    sortType->SetItems(orders, sortType->value);  // as the player had them last
    selectToggle->SelectTab(ByPosition);
    Follow(EmDataType::YuhunStrengthen_ListUpdate, &YuHunBagPanel::Refresh);
  }
  void OnClickSelectToggle(int mode) {
    if (mode == ByPosition) return selectPos_chooseCtrl->SelectTab(selectIndex);
    yuHunGroupCtrl->SetSlotSelect(0);
    Show({}, true);
  }
  void OnSelectPos_chooseCtrlBack(int index) {
    yuHunGroupCtrl->SetSlotSelect(index + 1);
    Show({.position = index + 1}, false);
  }
  void OnShowTypeSelectType(YuHunShowTypesItemCtrl* suit) { Show({.suit = suit->data->ID}, false); }
  void OnClickSelectType() { Show({}, true); }
  void OnClickPosSortType(int) { Refresh(); }
  void OnClickYuHunSlot(YuHunSlotCtrl* slot) { ShowDetails(*slot); }
  void OnClickYuHunGroupSlot(YuHunSlotCtrl* slot) {
    if (slot->data) ShowDetails(*slot);
    selectIndex = slot->fixationPos - 1;
    selectToggle->SelectTab(ByPosition);
  }
  void OnClickHelpBtn() { UIHelpPanel::Show(Get("yuhunMainProTips_3")); }

 private:
  enum Mode { ByPosition, BySuit };
  static constexpr int first = static_cast<int>(YuhunSortType::Level);  // of the orders to choose from

  void ShowDetails(const YuHunSlotCtrl& slot) {
    uimgr->OpenPanel(UIPanelDefine::YuHunDetailUIPanel, Args::Of(slot.data, curryHeroKey));
  }
  void Show(YuHunDataCenter::GemFilter filter, bool asksForSuit) {
    filter_ = filter;
    selectType_typesShowObj->SetActive(asksForSuit);
    yuhunGridObj->SetActive(!asksForSuit);
    sortType->Owner().SetActive(!asksForSuit);
    selectPos_chooseCtrl->Owner().SetActive(filter.position != 0);
    selectType_selectTypeObj->SetActive(filter.suit != 0);
    if (auto suit = filter.suit != 0 ? SecStoneTypeTemplateVODataCenter::GetTemplateVO(filter.suit, true) : nullptr) {
      selectType_selectTypeIcon->SetImage(suit->icon);
      selectType_selectTypeName->SetText(Get(suit->typeName));
    }
    List(true);
  }
  void Refresh() { List(false); }
  void List(bool fromStart) {
    yuHunGroupCtrl->ShowYuHunInfoByHeroKey(curryHeroKey);
    auto order = static_cast<YuhunSortType>(first + sortType->value);
    auto gems = YuHunDataCenter::FilterAndSort(filter_, order);
    yuHunGrid->SetInfoList(gems, yuHunGridTemp, false, fromStart);
    emptyObj->SetActive(gems.empty());
    // A lesson about gems ends when there is none to learn with.
    if (gems.empty() && IsLearningAboutGems()) BeginnersGuideLogic::FinishCurryGuideGroup();
    std::vector<Row<SecStoneTypeTemplateVO>> suits;
    for (auto* row : SecStoneTypeTemplateVODataCenter::Rows()) suits.emplace_back(row);
    selectType_typesShowGrid->SetInfoList(suits, selectType_typesShowTemp);
    yuHunCountLab->SetText(Str(YuHunDataCenter::GetYuHunCount(), "/", YuHunDataCenter::GetYuHunBagSize()));
  }

  int64_t curryHeroKey = 0;
  int selectIndex = 0;
  YuHunDataCenter::GemFilter filter_;
};
COMPONENT(YuHunBagPanel, UIPanelCtrlBase, OnClickSelectToggle, OnSelectPos_chooseCtrlBack, OnClickSelectType, OnClickPosSortType,
          OnClickYuHunGroupSlot, OnClickHelpBtn);
PANEL(YuHunBagPanel, UIPanelDefine::YuHunBagUIPanel);
