#include "core/localization.h"
#include "engine/ui/popup_list.h"
#include "gear/ids.h"
#include "gear/soul_gems/hero_gems_page.h"
#include "gear/soul_gems/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/ids.h"
#include "ui/help_panel.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

// The gems that nobody wears, listed by position or by suit, beside those of a hero. Opened with the hero's key and the index of
// a position, from 0.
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
    sortType->SetItems(orders, sortType->value);  // keeps the order that the player chose last
    yuHunGroupCtrl->ShowYuHunInfoByHeroKey(curryHeroKey);
    isSelectPosToggle = false;
    selectToggle->SelectTab(ByPosition);
    using namespace EmDataType;
    for (auto news : {GC_Show_YuhunDetail_PutOn, GC_Show_YuhunDetail_AddNew, GC_Show_YuhunDetail_TakeOff,
                      GC_Show_YuhunDetail_Lock, GC_Show_YuhunDetail_Strengthen, GC_Show_YuhunDetail_Delete})
      Follow(news, &YuHunBagPanel::Refresh);
    Follow(PLAYERINFO, &YuHunBagPanel::ShowRoom);  // a higher VIP level gives more room
  }
  void OnClickSelectToggle(int mode) {
    if (mode == BySuit) return OnClickSelectType();
    if (isSelectPosToggle) return;  // the list stays at the chosen position
    isSelectPosToggle = true;
    filter_ = {};
    asksForSuit_ = false;
    selectPos_chooseCtrl->SelectTab(selectIndex);
  }
  // Lists the gems of a position. If the player has chosen a suit, only its gems are listed.
  void OnSelectPos_chooseCtrlBack(int index) {
    filter_.position = index + 1;
    yuHunGroupCtrl->SetSlotSelect(filter_.position);
    Show();
  }
  void OnClickSelectType() {
    filter_ = {};
    isSelectPosToggle = false;
    asksForSuit_ = true;
    yuHunGroupCtrl->SetSlotSelect(0);
    Show();
    ListSuits(true);
  }
  void OnShowTypeSelectType(YuHunShowTypesItemCtrl* suit) {
    filter_.suit = suit->data.stoneTypeTemp->ID;
    asksForSuit_ = false;
    Show();
  }
  void OnClickPosSortType(int) { List(); }
  void OnClickYuHunSlot(YuHunSlotCtrl* slot) { ShowDetails(*slot); }
  void OnClickYuHunGroupSlot(YuHunSlotCtrl* slot) {
    if (slot->data && !asksForSuit_) ShowDetails(*slot);
    selectPos_chooseCtrl->SelectTab(slot->fixationPos - 1);
  }
  void OnClickHelpBtn() { UIHelpPanel::Show(Get("yuhunMainProTips_3")); }

 private:
  enum Mode { ByPosition, BySuit };
  static constexpr int first = static_cast<int>(YuhunSortType::Level);  // the first order that the player can choose

  void ShowDetails(const YuHunSlotCtrl& slot) { OpenPanel(UIPanelDefine::YuHunDetailUIPanel, slot.data, curryHeroKey); }
  void Show() {
    selectType_typesShowObj->SetActive(asksForSuit_);
    yuhunGridObj->SetActive(!asksForSuit_);
    sortType->Owner().SetActive(!asksForSuit_);
    selectPos_chooseCtrl->Owner().SetActive(selectToggle->curSelect == ByPosition);
    selectType_selectTypeObj->SetActive(filter_.suit != 0);
    if (auto suit = filter_.suit != 0 ? SecStoneTypeTemplateVODataCenter::GetTemplateVO(filter_.suit, true) : nullptr) {
      selectType_selectTypeIcon->SetImage(suit->icon);
      selectType_selectTypeName->SetText(Get(suit->typeName));
    }
    List();
  }
  void Refresh(const Args& news) {
    if (news.empty()) return;  // from a change before the panel was opened
    yuHunGroupCtrl->Refresh();
    List();
  }
  void List() {
    auto order = static_cast<YuhunSortType>(first + sortType->value);
    auto gems = YuHunDataCenter::FilterAndSort(filter_, order);
    yuHunGrid->SetInfoList(gems, yuHunGridTemp, false, true);
    emptyObj->SetActive(gems.empty());
    // The guide's lesson about gems ends if there is no gem to show.
    if (gems.empty() && !asksForSuit_ && IsLearningAboutGems()) BeginnersGuideLogic::FinishCurryGuideGroup();
    ListSuits(false);
    ShowRoom();
  }
  void ShowRoom() { yuHunCountLab->SetText(Str(YuHunDataCenter::GetYuHunCount(), "/", YuHunDataCenter::GetYuHunBagSize())); }
  void ListSuits(bool fromStart) {
    selectType_typesShowGrid->SetInfoList(YuHunShowTypesItemData::All(filter_.position), selectType_typesShowTemp, false,
                                          fromStart);
  }

  int64_t curryHeroKey = 0;
  bool isSelectPosToggle = false;  // gems are listed by position
  int selectIndex = 0;             // the position for which the panel was opened
  YuHunDataCenter::GemFilter filter_;
  bool asksForSuit_ = false;
};
COMPONENT(YuHunBagPanel, UIPanelCtrlBase, OnClickSelectToggle, OnSelectPos_chooseCtrlBack, OnClickSelectType, OnClickPosSortType,
          OnClickYuHunGroupSlot, OnClickHelpBtn);
PANEL(YuHunBagPanel, UIPanelDefine::YuHunBagUIPanel);
