/*
 * Shows the bag page by page, the details of the touched thing, and a mode in which several things
 * are picked and sold together. EntriesOf copies the player's data into BagEntry values, and
 * RefreshBagGrid marks them and hands them to the grid. A touch either puts the entry into
 * sellList or takes it out, or opens one of the two detail tabs, whose buttons act on their own
 * copy. Since sellList holds copies too, it is renewed after each update of the bag. Filling the
 * grid closes the details.
 */
#include "hero/bag/bag_panel.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/bag/ids.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/bag_messages.h"
#include "player/equip_refine.h"
#include "player/ids.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/progress.h"
#include "ui/purse.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;

// Which tabs have something to compose.
static const RedPointRule heroDot("UIBagPanelTab1", {EmDataType::HERO_DEBRIS_DATA_LIST}, [] {
  return std::ranges::any_of(HeroDataCenter::GetHeroDebrisData(), [](auto& stack) { return stack->CouldCompound(); });
});
static const RedPointRule pieceDot("UIBagPanelTab3", {EmDataType::FRAGMENT_IN_SLOT}, [] {
  return std::ranges::any_of(BagDataCenter::GetFragmentInBag(), [](auto& stack) { return stack->CouldCompose(); });
});

COMPONENT(UIBagItemDetail, UISuperGridItemCtrl);
COMPONENT(UIBagSellItemDetail, UISuperGridItemCtrl);
COMPONENT(ItemDetailTab, Component, onUseClick, OnSellClick, ShowHeroFragmentDetail, OnExchangeClick, OnAcquireClick);
COMPONENT(FragmentDetailTab, Component, onSynthesisClick, OnAcquireClick);
// The detail tab calls HideAllDetail and OnReadItemGoneBad through CallAbove, by their names as
// text. A renamed method has to be renamed there as well.
COMPONENT(UIBagPanel, UIPanelCtrlBase, OnRightTabClick, OnBottomTabClick, HideAllDetail, NoSelectDetail, OnReadItemGoneBad,
          onSellClick, OnSellConfirmClick, OnSellCancelClick);
PANEL(UIBagPanel, UIPanelDefine::BagPanel);
BELONGS_TO(UIPanelDefine::BagPanel, Functions::Bag);

void UIBagItemDetail::Show() {
  int needed = data.Needed();
  // The ready-made icon is tested first, because an entry that has only that is false as a bool
  // and would otherwise show nothing.
  if (data.looks)
    iconCtrl->SetInfoWithJudge(*data.looks);
  else if (data)
    iconCtrl->SetInfo(data.thing.id, data.thing.kind, needed > 0 ? 0 : data.thing.count);
  else
    iconCtrl->SetNone();  // the tables don't know it
  if (artifactLv) artifactLv->SetText(data.Growth());
  heroFragProgress->Owner().SetActive(needed > 0);
  heroFragProgress->value = ShareOf(data.thing.count, needed);
  heroFragProgressLbl->SetText(needed > 0 ? Str(data.thing.count, " / ", needed) : "");
  redPointObj->SetActive(data.isToBeRaised || data.Makes() > 0 || data.isGiftToOpen);
  if (toBeSoldMark) toBeSoldMark->SetActive(data.isToBeSold);
}

// For a piece of equipment the server's price counts, not the table's.
static int64_t Worth(const BagEntry& entry) {
  // One factor is widened before the multiplication: 3,000 things at 1,000,000 each make
  // 3,000,000,000, which doesn't fit into a 32-bit int.
  return int64_t{entry.thing.count} * (entry.IsPiece() ? entry.price : entry.Price());
}
void UIBagSellItemDetail::Show() {
  auto info = GetCommonItemInfo(data.thing.kind, data.thing.id);
  iconCtrl->SetInfo(data.thing.id, data.thing.kind, data.thing.count);
  nameLabel->SetText(MUtils::GetHeroQualityColor(data.item ? data.item->trait : info.grade) + info.myName + "[-]");
  level->SetText(data.IsPiece() ? Str("LV.", data.level) : "");
  money->SetText(MUtils::FormatNumber(Worth(data)));
}

void ItemDetailTab::RefreshDetail(const BagEntry& entry) {
  // The buttons work on this copy, so they act on the thing as it was when its details were last
  // filled in.
  entry_ = entry;
  auto info = GetCommonItemInfo(entry.thing.kind, entry.thing.id);
  icon->SetInfoWithJudge(info);
  int quality = entry.fragments ? entry.fragments->star : entry.item ? entry.item->trait : info.grade;
  nameLable->SetText(MUtils::GetHeroQualityColor(quality) + info.myName + "[-]");
  auto owned = Get("BackpackHoldingQuantity", MUtils::FormatNumber(entry.thing.count));
  auto growth = entry.Growth();
  ownNum->SetText(growth.empty() ? owned : owned + "   " + growth);
  description->SetText(entry.refineLevel > 0 ? info.desc + "\n" + Get("Bag_RefineStage", entry.refineLevel) : info.desc);
  useLabel->SetText(Get(entry.fragments ? "Bag_Compose" : "Bag_Use"));
  useButton->SetInteractable(entry.CanUse());
  sellButton->SetInteractable(entry.CanSell());
  bool isOfOneHero = entry.fragments && entry.fragments->herocampType == 0;
  // Exchange is offered only for fragments with herocampType 0, and only if the table of universal
  // fragments has rows. The two lines after this read the button's state back, so it must be set
  // first.
  exchangeBtn->SetActive(isOfOneHero && !UniversalFragmentTemplateVODataCenter::Rows().empty());
  // Selling and exchanging exclude each other: exactly one of the two buttons is shown.
  sellButton->Owner().SetActive(!exchangeBtn->ActiveSelf());
  acquireBtn->SetActive(exchangeBtn->ActiveSelf() && entry.Makes() == 0);
  constexpr int commonHeroes = 9;  // these have no page of their own
  detailBtnMsger->SetActive(entry.fragments && entry.fragments->heroType > commonHeroes);

  timeRemain->Owner().SetActive(entry.goesBadAt != 0);
  // A thing that never goes bad needs no timer, so the rest is skipped.
  if (entry.goesBadAt == 0) return;
  // Compared with the server's time, not the device's. If the moment has already passed, the text
  // and the grey button are set directly and the panel isn't told; otherwise both happen when the
  // countdown ends.
  if (entry.goesBadAt > SystemDataCenter::GetServerTime())
    timeRemain->CountDownTo(entry.goesBadAt, Bound(this, [this] {
                              TimeOver();
                              CallAbove(*this, "OnReadItemGoneBad", {});
                            }));
  else
    TimeOver();
}
void ItemDetailTab::TimeOver() {
  timeRemain->StopCountDown();
  timeRemain->SetText(Get("ID_General_Item_TimeOut"));
  // Overrides what CanUse() allowed when the details were filled in.
  useButton->SetInteractable(false);
}
void ItemDetailTab::onUseClick() {
  // The details are hidden before the entry is used, so that they don't stay open behind a screen
  // that Use() may bring up. The entry itself is a member and outlives the hiding.
  CallAbove(*this, "HideAllDetail", {});
  entry_.Use();
}
void ItemDetailTab::OnSellClick() {
  CallAbove(*this, "HideAllDetail", {});
  OpenPanel(UIPanelDefine::BagMulSell, entry_);
}
void ItemDetailTab::ShowHeroFragmentDetail() {
  if (entry_.fragments) OpenPanel(UIPanelDefine::HeroAttributePanel, 0, entry_.fragments->heroID);
}

void ItemDetailTab::OnExchangeClick() {
  // The number sent along is what one hero needs, not what the player owns.
  if (entry_.fragments)
    OpenPanel(UIPanelDefine::UICommonlyFragmentPanel, RewardData{entry_.thing.kind, entry_.thing.id, entry_.Needed()});
}
void ItemDetailTab::OnAcquireClick() { ShowWhereToGet(entry_.thing.kind, entry_.thing.id); }

// The first attribute that the piece has.
static std::pair<const char*, int> MainProperty(const EquipTemplateVO& piece) {
  // The order decides which attribute is shown: a piece with 20 armor and 300 hp shows its armor.
  // If all four are 0, the result is an empty name with 0, and the caller leaves both labels
  // blank.
  std::pair<const char*, int> all[] = {{"propertyName1", piece.attack},
                                       {"propertyName10", piece.magicResistance},
                                       {"propertyName2", piece.armor},
                                       {"propertyName3", piece.hp}};
  auto found = std::find_if(std::begin(all), std::end(all), [](auto& one) { return one.second != 0; });
  return found == std::end(all) ? std::pair("", 0) : *found;
}
// The equip row must be set, since it is used without a test. ShowDetail sees to that by coming
// here only for entries with that row.
void FragmentDetailTab::RefreshDetail(const BagEntry& fragments) {
  entry_ = fragments;
  auto& row = *fragments.equip;
  icon->SetInfo(fragments.thing.id, fragments.thing.kind);
  nameLabel->SetText(MUtils::GetHeroQualityColor(row.grade) + Get(row.nameID) + "[-]");
  fragLabel->SetText("(" + Get("Bag_tab_Fragment") + ")");
  description->SetText(Get(row.typeID));
  type->SetText(Get(Str("equipment", static_cast<int>(row.equipType))));
  // The last two digits of the fragments' id are cut off to find the finished piece: 310500 / 100
  // gives 3105. If the table has no such row, the fragments' own row supplies the attribute.
  auto piece = EquipTemplateVODataCenter::GetTemplateVO(row.equipID / 100);
  auto [name, value] = MainProperty(piece ? *piece : row);
  property1->SetText(value ? Get(name) + ":" : "");
  property1num->SetText(value ? MUtils::FormatNumber(value) : "");
  // Green once at least one piece can be made, red before: 7 fragments of 10 needed give a red
  // "7/10".
  synthesisLabel->SetText(Str(fragments.Makes() > 0 ? "[00ff00]" : "[ff0000]", fragments.thing.count, "/", row.stack, "[-]"));
  button->SetInteractable(fragments.Makes() > 0);
  acquireBtn->SetActive(fragments.Makes() == 0);
}
void FragmentDetailTab::onSynthesisClick() { entry_.Use(); }
void FragmentDetailTab::OnAcquireClick() { ShowWhereToGet(entry_.thing.kind, entry_.thing.id); }

void UIBagPanel::OnCreate() {
  // The order must match the enum Page, because OnRightTabClick casts the tab's index to it.
  tabs->SetTabs({{Get("Bag_tab_Item")}, {Get("Bag_tab_HeroFragment")}, {Get("Bag_tab_Equip")}, {Get("Bag_tab_EquipFragment")}});
}
void UIBagPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // The selling state is cleared before a tab is selected, so that the grid isn't filled with
  // marks from the last time the panel was open.
  isSellMode = false;
  sellList.clear();
  sellTab->SetActive(false);
  bagItemGrid->SetCallBackFunction(this, &UIBagPanel::onBagItemClick);
  tabs->SelectTab(currentTabType);
  for (auto type :
       {EmDataType::ITEM_IN_SLOT, EmDataType::HERO_DEBRIS_DATA_LIST, EmDataType::EQUIP_IN_SLOT, EmDataType::FRAGMENT_IN_SLOT})
    Follow(type, &UIBagPanel::OnBagUpdated);
  DynamicDataCenter::RemoveDataMark(EmDataType::BAG_COMPOSE_EQUIP);  // forgets what was composed before the bag opened
  Follow(EmDataType::BAG_COMPOSE_EQUIP, &UIBagPanel::ShowComposed, false);
}
void UIBagPanel::ShowComposed(const Args& args) {
  if (auto made = args.Get<Ptr<GC_Compose_BagInfo_Msg>>(0)) OpenPanel(UIPanelDefine::UIEquipDetailPanel, made->itemId);
}
// The stacks that the player has chosen to sell may have changed.
void UIBagPanel::OnBagUpdated() {
  if (!isSellMode) return RefreshBagGrid();
  std::vector<BagEntry> left;
  // Each pick takes on its present count and drops out when it is gone: if 2 of 5 picked items
  // were used meanwhile, the list goes on with 3. ShowSellList then refills the main grid too.
  for (auto& entry : sellList)
    if (auto now = entry.Now()) left.push_back(now);
  sellList = left;
  ShowSellList();
}
void UIBagPanel::OnRightTabClick(int index) {
  if (tabs->isAgain) return;
  currentTabType = static_cast<Page>(index);
  gradeTabs->ShowBottom(currentTabType == Equipment);  // ShowBottom also fills the grid
  // Hiding the quality tabs sends no message, so the other pages must fill the grid here. For
  // equipment a call would fill it twice.
  if (currentTabType != Equipment) RefreshBagGrid();
}
// The number can be ignored, because EntriesOf reads gradeTabs->currentTab, which is set before
// this is called.
void UIBagPanel::OnBottomTabClick(int) { RefreshBagGrid(); }

std::vector<BagEntry> UIBagPanel::EntriesOf(Page page) const {
  std::vector<BagEntry> entries;
  auto add = [&](auto& all) {
    for (auto& one : all) entries.emplace_back(*one);
  };
  // Sorted by `place`, the highest first.
  auto sort = [&](auto place) {
    // The sort is stable, so entries that compare equal stay in the order in which the data came.
    std::stable_sort(entries.begin(), entries.end(), [&](auto& a, auto& b) { return place(a) > place(b); });
  };
  if (page == Items)
    add(BagDataCenter::GetItemsInBag());
  else if (page == EquipFragments)
    add(BagDataCenter::GetFragmentInBag());
  else if (page == HeroFragments) {
    add(HeroDataCenter::GetHeroDebrisData());
    // Stars count first, then the number, then the id: 3 fragments of a five-star hero come before
    // 80 of a four-star one. Fragments without a table row count as 0 stars.
    sort([](auto& entry) { return std::tuple(entry.fragments ? entry.fragments->star : 0, entry.thing.count, entry.thing.id); });
  } else {
    for (auto& piece : BagDataCenter::GetEquipsNotInHero())
      if (gradeTabs->currentTab == 0 || piece->equipTemplateVO->grade == gradeTabs->currentTab) entries.emplace_back(*piece);
    // The minus sign turns the descending order round, so that low ids come first: -101 is greater
    // than -205.
    sort([](auto& entry) { return -entry.thing.id; });
  }
  return entries;
}
void UIBagPanel::RefreshBagGrid() {
  // The selection is an index into the old list and could point to another thing in the new one,
  // so it is dropped before the list changes.
  HideAllDetail();
  auto entries = EntriesOf(currentTabType);
  // The entries were freshly copied and carry no marks, so these are set again from sellList
  // before the grid gets them.
  for (auto& entry : entries) entry.isToBeSold = IsToBeSold(entry);
  emptyObj->SetActive(entries.empty());
  if (sellSeveralBtn) sellSeveralBtn->SetInteractable(!isSellMode && std::ranges::any_of(entries, &BagEntry::CanSell));
  bagItemGrid->SetInfoList(entries, itemTemplate);
}

bool UIBagPanel::IsToBeSold(const BagEntry& entry) const {
  // The count plays no part in the comparison, so a stack stays marked even when its size has
  // changed.
  return std::ranges::any_of(sellList, [&](auto& one) { return one.IsSame(entry); });
}
void UIBagPanel::onSellClick() {
  HideAllDetail();
  // Must be set before ShowSellList, which refills the main grid; only then does the button that
  // started the mode turn grey.
  isSellMode = true;
  sellList.clear();
  sellTab->SetActive(true);
  ShowSellList();
}
void UIBagPanel::OnSellCancelClick() {
  isSellMode = false;
  sellList.clear();
  sellTab->SetActive(false);
  RefreshBagGrid();
}
void UIBagPanel::OnSellConfirmClick() {
  std::vector<SellBagInfo> sold;
  // Two kinds are enough, because onBagItemClick lets only things into the list that CanSell()
  // accepts: items and finished pieces. Each one is sold with its whole count.
  for (auto& entry : sellList) sold.push_back({entry.item ? BagKind::Item : BagKind::Equip, entry.key, entry.thing.count});
  if (!sold.empty()) BagInfoCGMessage::CG_BatchSell_BagInfo(sold, true);
  // Selling mode ends without waiting for the server. The grid still shows the old stacks until
  // the bag's data change and OnBagUpdated fills it again.
  OnSellCancelClick();
}
void UIBagPanel::ShowSellList() {
  int64_t total = 0;
  for (auto& entry : sellList) total += Worth(entry);
  sellGrid->SetInfoList(sellList, sellItem);
  sellTotal->SetText(MUtils::FormatNumber(total));
  if (sellChosenBtn) sellChosenBtn->SetInteractable(!sellList.empty());
  // Needed even though the bag is the same, because the marks on the cells follow sellList.
  RefreshBagGrid();
}

void UIBagPanel::onBagItemClick(UIBagItemDetail* cell) {
  auto entry = cell->data;  // a copy, because the cell may change below
  if (isSellMode) {
    if (!entry.CanSell()) return Tip("BagItemCanNotSale");
    // A second touch takes the thing off the list again: if nothing was erased, it wasn't there
    // yet and is added.
    if (std::erase_if(sellList, [&](auto& one) { return one.IsSame(entry); }) == 0) sellList.push_back(entry);
    return ShowSellList();
  }
  HideAllDetail();
  auto& recruits = StaticDataCenter::GetConstVO()->hero.item_DirectionalRecruit;  // kind and id
  // The one item named in the constants opens its recruiting screen instead of its details. The
  // size is tested first, since both elements are read.
  if (entry.item && recruits.size() > 1 && entry.item->type == recruits[0] && entry.item->itmeID == recruits[1])
    OpenPanel(UIPanelDefine::UIItemRecruitPanel);
  else
    ShowDetail(entry, cell->nDataIndex);
}
void UIBagPanel::ShowDetail(const BagEntry& entry, int index) {
  bagItemGrid->SelectItem(index, false, false);
  // A thing without any table row is still selected in the grid, but has no details to show.
  if (!entry) return;
  // Only fragments of equipment have a tab of their own. Hero fragments share the other one with
  // items and finished pieces.
  bool isPieces = entry.equip && entry.IsFragment();
  (isPieces ? fragmentDetailTab->Owner() : leftDetailTab->Owner()).SetActive(true);
  isPieces ? fragmentDetailTab->RefreshDetail(entry) : leftDetailTab->RefreshDetail(entry);
}
void UIBagPanel::OnReadItemGoneBad() {
  int index = bagItemGrid->selectedIndex;
  // Only this one cell gets new data. RefreshBagGrid would close the details that the player is
  // reading. If the item is gone, Now() is empty and the cell shows no icon.
  bagItemGrid->SetBaseData(index, bagItemGrid->GetBaseData<BagEntry>(index).Now());
  bagItemGrid->RefreshShowingItem();
}
void UIBagPanel::HideAllDetail() {
  bagItemGrid->ClearSelectState();
  leftDetailTab->Owner().SetActive(false);
  fragmentDetailTab->Owner().SetActive(false);
}
