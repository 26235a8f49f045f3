#include "hero/bag/bag_panel.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "net/server_time.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

COMPONENT(UIBagItemDetail, UISuperGridItemCtrl);
COMPONENT(ItemDetailTab, Component, onUseClick, OnSellClick, ShowHeroFragmentDetail);
COMPONENT(UIBagPanel, UIPanelCtrlBase, OnRightTabClick, onBagItemClick, HideAllDetail);
PANEL(UIBagPanel, UIPanelDefine::BagPanel);

void UIBagItemDetail::Show() {
  iconCtrl->SetInfo(data.thing.id, data.thing.kind, data.fragments ? 0 : data.thing.count);
  heroFragProgress->Owner().SetActive(static_cast<bool>(data.fragments));
  if (data.fragments) {
    heroFragProgress->value =
        std::min(1.f, static_cast<float>(data.thing.count) / static_cast<float>(std::max(1, data.fragments->synthesis)));
    heroFragProgressLbl->SetText(Str(data.thing.count, " / ", data.fragments->synthesis));
  }
  redPointObj->SetActive(data.Heroes() > 0 || (data.item && data.item->type == ItemKinds::GoodieBag));
}

void ItemDetailTab::RefreshDetail(const BagEntry& entry) {
  entry_ = entry;
  auto info = GetCommonItemInfo(entry.thing.kind, entry.thing.id);
  icon->SetInfoWithJudge(info);
  nameLable->SetText(MUtils::GetItemQualityColor(info.grade) + info.myName + "[-]");
  ownNum->SetText(MUtils::Format(Get("BackpackHoldingQuantity"), MUtils::FormatNumber(entry.thing.count)));
  description->SetText(info.desc);
  useLabel->SetText(Get(entry.fragments ? "Bag_Compose" : "Bag_Use"));
  useButton->SetInteractable(entry.CanUse());
  sellButton->SetInteractable(entry.CanSell());
  constexpr int commonHeroes = 9;  // these have no page of their own
  detailBtnMsger->SetActive(entry.fragments && entry.fragments->heroType > commonHeroes);

  bool passes = entry.item && entry.thing.id == StaticDataCenter::GetConstVO()->gear.petEssenceID;
  timeRemain->Owner().SetActive(passes);
  if (!passes) return;
  auto stack = BagDataCenter::GetItemByID(entry.thing.id);
  int64_t end = stack ? stack->itemBagInfo.getTime + entry.item->lasttime : 0;
  if (end > SystemDataCenter::GetServerTime())
    timeRemain->CountDownTo(end, [this] { TimeOver(); });
  else
    TimeOver();
}
void ItemDetailTab::TimeOver() {
  timeRemain->StopCountDown();
  timeRemain->SetText(Get("ID_General_Item_TimeOut"));
  useButton->SetInteractable(false);
}
void ItemDetailTab::onUseClick() {
  Owner().SetActive(false);
  entry_.Use();
}
void ItemDetailTab::OnSellClick() {
  Owner().SetActive(false);
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::BagMulSell, Args::Of(entry_));
}
void ItemDetailTab::ShowHeroFragmentDetail() {
  if (entry_.fragments)
    UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::HeroAttributePanel, Args::Of(0, entry_.fragments->heroID));
}

void UIBagPanel::OnCreate() { tabs->SetTabs({{Get("Bag_tab_Item")}, {Get("Bag_tab_HeroFragment")}}); }
void UIBagPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  bagItemGrid->SetCallBackFunction(&Owner(), "onBagItemClick");
  OnRightTabClick(currentTabType);
  Follow(EmDataType::ITEM_IN_SLOT, &UIBagPanel::refreshItemGrid);
  Follow(EmDataType::HERO_DEBRIS_DATA_LIST, &UIBagPanel::RefreshFragGrid);
}
void UIBagPanel::OnRightTabClick(int index) {
  currentTabType = index;
  refreshItemGrid();
  RefreshFragGrid();
}

void UIBagPanel::refreshItemGrid() {
  if (currentTabType != Items) return;
  std::vector<BagEntry> entries;
  for (auto& stack : BagDataCenter::GetItemsInBag()) entries.emplace_back(*stack);
  refreshGrid(entries);
}
void UIBagPanel::RefreshFragGrid() {
  if (currentTabType != HeroFragments) return;
  std::vector<BagEntry> entries;
  for (auto& stack : HeroDataCenter::heroes->heroDebrisDataList) entries.emplace_back(*stack);
  auto place = [](auto& entry) {
    return std::tuple(entry.fragments ? entry.fragments->star : 0, entry.thing.count, entry.thing.id);
  };
  std::stable_sort(entries.begin(), entries.end(), [&](auto& a, auto& b) { return place(a) > place(b); });
  refreshGrid(entries);
}
void UIBagPanel::refreshGrid(const std::vector<BagEntry>& entries) {
  HideAllDetail();
  emptyObj->SetActive(entries.empty());
  bagItemGrid->SetInfoList(entries, itemTemplate);
}

void UIBagPanel::onBagItemClick(UIBagItemDetail* cell) {
  bagItemGrid->SelectItem(cell->nDataIndex, false, false);
  auto& entry = cell->data;
  auto& recruits = StaticDataCenter::GetConstVO()->hero.item_DirectionalRecruit;  // kind and id
  if (entry.item && recruits.size() > 1 && entry.item->type == recruits[0] && entry.item->itmeID == recruits[1])
    return void(uimgr->OpenPanel(UIPanelDefine::UIItemRecruitPanel));
  leftDetailTab->Owner().SetActive(entry.item || entry.fragments);
  if (leftDetailTab->Owner().ActiveSelf()) leftDetailTab->RefreshDetail(entry);
}
void UIBagPanel::HideAllDetail() {
  bagItemGrid->ClearSelectState();
  leftDetailTab->Owner().SetActive(false);
}
