/*
 * Lets the player pick heroes, fragments, equipment or ornaments to break up, rebirth or reset,
 * and then shows what comes back before the request is sent. The choice is kept in places_ as
 * Things, and Fill turns it into the ItemInfo of each place, from which Chosen, Cost and the
 * requests are derived, so a change to places_ has to be followed by a refill. What differs
 * between the tabs comes from Way(): candidates, refusals, price and texts. A reset is sent
 * straight from the first panel. The other ways open the result panel, which asks for a preview,
 * sends the request on confirmation and closes when the answer arrives.
 */
#include "gear/retrieve/retrieve_panel.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "gear/ids.h"
#include "gear/ornament/ornament_data_center.h"
#include "gear/retrieve/ids.h"
#include "gear/retrieve/retrieve_data_center.h"
#include "hero/bag/bag_entry.h"
#include "hero/bag/bottom_tabs.h"
#include "hero/hero_data_center.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "player/equip_refine.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/shops/combine_shops.h"
#include "staticdata/gear/rebirth.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIChooseEquipItem, UISuperGridItemCtrl);
COMPONENT(UIRetrieveItem, Component, OnClick);
COMPONENT(UIRetrievePanel, UIPanelCtrlBase, OnTabSelected, OnCampTypeSelect, OnItemCheckClick, OnItemDeleteBtnClick,
          OnAddBtnClick, OnDoBtnClick, OnHelpClick, OnJumpClick);
COMPONENT(UIRetrieveResultPanel, UIPanelCtrlBase, OnConfirmClick, OnToggle);
PANEL(UIRetrievePanel, UIPanelDefine::UIRetrievePanel);
BELONGS_TO(UIPanelDefine::UIRetrievePanel, Functions::Retrieve);
PANEL(UIRetrieveResultPanel, UIPanelDefine::UIRetrieveResultPanel);

void UIChooseEquipItem::Show() {
  auto info = GetCommonItemInfo(data.itemType, data.itemId);
  info.isGoldEdge = info.isGoldEdge || data.isGoldPurpleHero;
  iconCtrl->SetInfoWithJudge(info);
  labelName->SetText(MUtils::GetItemQualityColor(info.grade) + info.myName + "[-]");
  // A stack shows its numbers and anything else its level: with maxCount 50, a count of 20 gives
  // "20/50" and a count of 0 gives "50", while an item with maxCount 0 and itemLv 7 gives "Lv.7".
  labelLevel->SetText(data.maxCount > 0 ? Str(data.count > 0 ? Str(data.count, "/") : "", data.maxCount)
                                        : Str("Lv.", data.itemLv));
  // Stays null for everything but ornaments, so the chain below can test the pointer alone. What
  // is neither an ornament nor equipment gets an empty text, which also clears the level left by a
  // cell's earlier item.
  auto ornament = data.itemType == ItemKinds::ornaments ? OrnamentDataCenter::GetShiPingByKey(data.key) : nullptr;
  refineLv->SetText(ornament                                         ? std::to_string(ornament->OrnamentBagInfo.refinelv)
                    : data.itemType == ItemKinds::EquipmentAndDebris ? std::to_string(BagDataCenter::GetEquipRefineLev(data.key))
                                                                     : "");
  equipFlag->SetActive(data.equipType != ItemInfo::EquipNone || data.heroType != ItemInfo::HeroNone || data.tavernQuestId > 0);
  auto hero = data.itemType == ItemKinds::Hero ? HeroDataCenter::GetHeroDataByHeroKey(data.key) : nullptr;
  exploringMark->SetActive(hero && hero->heroServerData->elegyAutoId > 0);
  toggle->SetActive(data.isCheck);
}

// An empty item makes this a free place with the add mark. The item is kept because the panel's
// Chosen() and Unchoose() read it back from here.
void UIRetrieveItem::SetBaseData(std::optional<ItemInfo> item) {
  itemInfo = std::move(item);
  add->SetActive(!itemInfo);
  bool isStack = itemInfo && itemInfo->maxCount > 0;
  lv->SetText(itemInfo && !isStack ? Str("Lv.", itemInfo->itemLv) : "");
  // The count is only passed on for a stack; a single thing passes 0.
  itemInfo ? iconCtrl->SetInfo(itemInfo->itemId, itemInfo->itemType, isStack ? itemInfo->count : 0) : iconCtrl->SetNone();
}

void UIRetrievePanel::_OnOpen(const Args& args) {
  std::vector<UITabCtrl::Tab> tabs;
  for (auto& way : RetrieveWays()) tabs.push_back({Get(way.name)});
  tabCtrl->SetTabs(tabs);
  money = {{ItemKinds::Silver}, {ItemKinds::Diamond}, {ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->hero.altarSellID}};
  UIPanelCtrlBase::_OnOpen(args);
  // Set before a tab is selected, because the selection leads to the first filling of the list.
  grid->SetCallBackFunction(this, &UIRetrievePanel::OnItemCheckClick);
  tabCtrl->SelectTab(args.Get<int>(0));
  for (auto type :
       {EmDataType::HERO_DATA_LIST, EmDataType::HERO_DEBRIS_DATA_LIST, EmDataType::EQUIP_IN_SLOT, EmDataType::EQUIP_REFINE_DATA,
        EmDataType::ORNAMENT_IN_SLOT, EmDataType::ITEM_IN_SLOT, EmDataType::PLAYERINFO})
    Follow(type, &UIRetrievePanel::Refresh);
  // The result panel follows the same two answers to close itself. Here they empty the places,
  // since what lay there has been used.
  Follow(EmDataType::RETRIEVE_SPLIT, &UIRetrievePanel::Clear, false);
  Follow(EmDataType::RETRIEVE_REBRON, &UIRetrievePanel::Clear, false);
}
void UIRetrievePanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  places_ = {};
  RetrieveDataCenter::ReleaseSplitList();
}

// Things chosen for one way may not fit another, so the choice is dropped along with the fragment
// counts, which live outside the panel in RetrieveDataCenter. The list isn't filled here: that is
// left to the selection of camp 0, which also resets camp_ for ways that hide the camp tabs.
void UIRetrievePanel::OnTabSelected(int) {
  if (tabCtrl->isAgain) return;
  places_ = {};
  RetrieveDataCenter::ReleaseSplitList();
  tabCtrlCamp->Owner().SetActive(Way().itemType == ERetrieveItemType::Hero);
  tabCtrlCamp->SelectTab(0);
}
// A change of camp only changes what is listed. Things chosen from another camp keep their places,
// because Fill checks them against the candidates of camp 0.
void UIRetrievePanel::OnCampTypeSelect(int index) {
  camp_ = index;
  Fill(true);
}
void UIRetrievePanel::Clear() {
  places_ = {};
  RetrieveDataCenter::ReleaseSplitList();
  Refresh();
}

std::vector<ItemInfo> UIRetrievePanel::Chosen() const {
  std::vector<ItemInfo> chosen;
  for (auto& place : useList)
    if (place->itemInfo) chosen.push_back(*place->itemInfo);
  return chosen;
}
// The price depends on the first chosen thing alone, however many others lie beside it, and is 0
// while nothing is chosen.
int UIRetrievePanel::Cost() const {
  auto chosen = Chosen();
  return chosen.empty() ? 0 : Way().cost(chosen[0]);
}
// Only the kind and id matter to Fill, which looks up how much of it the player owns; the count of
// 0 is not an amount.
RewardSlot UIRetrievePanel::Gained() const {
  auto first = ResolveTemplateVODataCenter::GetTemplateVO(1, true);  // all equipment gives the same kind of material
  if (Way().itemType != ERetrieveItemType::Hero && first) return first->equipResolve;
  bool areFragments = Way().type == ERetrieveType::Split && !UsesHeroes();
  if (areFragments) return {ItemKinds::herosoul, ItemKinds::herosoul, 0};
  return {ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->hero.altarSellID, 0};
}
void UIRetrievePanel::Fill(bool fromTheStart) {
  // Camp 0 stands for all camps here, unlike the listed items below, which are limited to camp_.
  // Checking the places against the shorter list would throw out choices from other camps.
  auto all = Way().candidates(0);
  for (size_t i = 0; i < useList.size(); ++i) {
    auto item = places_[i] ? std::ranges::find(all, *places_[i], ThingOf) : all.end();
    if (item == all.end()) places_[i].reset();  // what is gone can't stay chosen
    useList[i]->Owner().SetActive(static_cast<int>(i) < Way().most);
    useList[i]->SetBaseData(item == all.end() ? std::nullopt : std::optional(*item));
  }
  PlaceFirst();
  // Has to come after the loop above, because Chosen() reads the items that SetBaseData has just
  // stored.
  auto chosen = Chosen();
  auto items = Way().candidates(camp_);
  for (auto& item : items) item.isCheck = IsChosen(ThingOf(item));
  grid->SetInfoList(items, chooseItem, false, fromTheStart);
  emptyObj->SetActive(items.empty());
  countLabel->SetText(Str(chosen.size(), " / ", Way().most));
  // The first item decides for the whole list. The label compares the listed heroes with all that
  // the player has, such as "12/40" for one camp.
  heroCountLbl->Owner().SetActive(!items.empty() && items[0].itemType == ItemKinds::Hero);
  heroCountLbl->SetText(Str(items.size(), "/", HeroDataCenter::GetAllHero().size()));
  AltarShopBtn->SetActive(SplitsEquipment() || RoleDataCenter::IsFunctionOpened(Functions::AltarShop));
  AltarShopBtn->GetBelow<Label>()->SetText(Get(SplitsEquipment() ? "Equipment" : "Shop"));
  costObj->SetActive(Cost() > 0);
  costLabel->SetText(Cost());
  nullRoot->Owner().SetActive(chosen.empty());
  nullRoot->SetText(Get(Way().help));
  resetGainGrid->ShowAwards(Way().isReset && !chosen.empty() ? HeroDataCenter::GetHeroResetGain(chosen[0].key) : Rewards());
  auto gained = Gained();
  herosoulIcon->SetInfo(gained.id, gained.kind);
  herosoulLabel->SetText(MUtils::FormatNumber(RoleDataCenter::GetMoneyNum(gained.kind, gained.id)));
}

// Puts the first place in the corner of three columns and two rows, or in their middle if it is the only place.
void UIRetrievePanel::PlaceFirst() {
  // Derived from the other places, which stay where they are, so repeated calls give the same
  // result. With place 1 at (0, 100), place 3 at (-120, -100) and place 4 at (0, -100), the corner
  // is (-120, 100) and the middle (0, 0).
  auto top = useList[1]->Owner().position, bottom = useList[4]->Owner().position;
  auto corner = glm::vec3(useList[3]->Owner().position.x, top.y, top.z);
  useList[0]->Owner().position = Way().most == 1 ? (top + bottom) / 2.f : corner;
}

void UIRetrievePanel::OnItemCheckClick(UIChooseEquipItem* cell) {
  auto item = cell->data;
  auto thing = ThingOf(item);
  // Comes first so that a second click takes a thing back even when all places are taken or the
  // way would now refuse it.
  if (Unchoose(thing)) return Refresh();
  if (auto refusal = Way().refusal(item); !refusal.empty()) return UIPopTipsManager::PopText(refusal);
  // With a single place a new choice replaces the old one, so the test for a free place below
  // can't turn it down.
  if (Way().most == 1) places_ = {};
  if (std::ranges::all_of(Places(), [](auto& place) { return place.has_value(); })) return Tip("Retrieve_max_num", Way().most);
  // Refuses the last unchosen hero of the list: with five listed and four chosen, the fifth click
  // ends here.
  if (UsesHeroes() && CountUnchosen() == 1) return Tip("hero_cannot_all_smelter");
  auto stack = item.maxCount > 0 ? HeroDataCenter::GetHeroDebrisDataByID(item.itemId) : nullptr;
  if (!stack) return Choose(thing);
  // A stack first needs a number. The count panel stores it in the split list and then calls this,
  // so the thing only takes its place after OK.
  VoidDelegate chosen = Bound(this, [this, thing] { Choose(thing); });
  OpenPanel(UIPanelDefine::UIRetrieveBatchUse, BagEntry(*stack), chosen);
}
void UIRetrievePanel::Choose(const Thing& thing) {
  auto free = std::ranges::find_if(Places(), [](auto& place) { return !place; });
  if (free != Places().end()) *free = thing;
  Refresh();
}
bool UIRetrievePanel::Unchoose(const Thing& thing) {
  // places_ and useList share their indices, so the position found here also leads to the item
  // shown there. Empty places never match.
  auto place = std::ranges::find(places_, thing);
  if (place == places_.end()) return false;
  auto& item = useList[static_cast<size_t>(place - places_.begin())]->itemInfo;
  // The chosen number of a fragment is kept apart from its place and has to be removed with it.
  if (item && item->maxCount > 0) RetrieveDataCenter::DeleteFromSplitListById(item->itemId);
  place->reset();
  return true;
}
int64_t UIRetrievePanel::CountUnchosen() const {
  auto seen = Way().candidates(camp_);
  return std::ranges::count_if(seen, [&](auto& item) { return !IsChosen(ThingOf(item)); });
}
// Whether heroes themselves are given up. Then one of those in the list has to stay, even if only one camp is listed.
bool UIRetrievePanel::UsesHeroes() const {
  // The first candidate tells heroes from fragments, so an empty list counts as not using heroes.
  auto items = Way().candidates(0);
  return Way().type == ERetrieveType::Split && !items.empty() && items[0].itemType == ItemKinds::Hero;
}
void UIRetrievePanel::OnItemDeleteBtnClick(UIRetrieveItem* place) {
  if (!place->itemInfo) return Tip(Way().nothingChosen);  // the list beside it shows what could lie there
  Unchoose(ThingOf(*place->itemInfo));
  Refresh();
}
void UIRetrievePanel::OnAddBtnClick() {
  auto items = Way().candidates(0);
  std::erase_if(items, [&](auto& item) { return !Way().isSpare(item); });
  if (items.empty()) return MUtils::ShowNoticeWithoutCancel(Get(Way().nothingToAdd));
  // Of heroes those with the lowest sort value are taken first, then those of the lowest level.
  if (Way().isReset || UsesHeroes())
    std::ranges::stable_sort(items, {}, [](auto& item) { return std::tuple(item.sortValue, item.itemLv, -item.itemId); });
  // Takes no more than there are spare things or places. Among heroes one is always left over:
  // with five heroes and six places, at most four are put in.
  auto most = std::min(items.size(), static_cast<size_t>(Way().most));
  if (UsesHeroes()) most = std::min(most, HeroDataCenter::GetAllHero().size() - 1);
  places_ = {};
  for (size_t i = 0; i < most; ++i) places_[i] = ThingOf(items[i]);
  Refresh();
}

void UIRetrievePanel::OnDoBtnClick() {
  auto& way = Way();
  auto chosen = Chosen();
  if (chosen.empty()) return Tip(way.nothingChosen);
  // For other things the next panel shows what will come back, and then asks for the diamonds.
  if (way.itemType == ERetrieveItemType::Hero && !CanPay({ItemKinds::Diamond, 0, Cost()})) return;
  if (way.isReset) {
    HeronewCGMessage::CG_Hero_reset(chosen[0].key, true);
    return Clear();
  }
  OpenPanel(UIPanelDefine::UIRetrieveResultPanel, Get(way.title), way.type, way.itemType, chosen, Cost());
}
void UIRetrievePanel::OnHelpClick() { UIHelpPanel::Show(Get(Way().help)); }
void UIRetrievePanel::AddEquip(int64_t equipKey) {
  constexpr int64_t nobody = 0;
  Thing piece(equipKey, nobody);
  // Ignores a piece that the current way doesn't offer.
  if (std::ranges::count(Way().candidates(0), piece, ThingOf) == 0) return;
  // If the piece already lies in another place it is taken out there first, so that it can't be
  // chosen twice. Whatever was in the first place gives way to it.
  Unchoose(piece);
  places_[0] = piece;
  Refresh();
}
void UIRetrievePanel::OnJumpClick() {
  if (SplitsEquipment()) {
    OpenPanel(UIPanelDefine::UIEquipListPanel);
    return;
  }
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::AltarShop)) OpenShop(CombineShopType::ALTARSHOP);
}

static constexpr int lastCommonGrade = 4;  // better pieces are only broken up after a second question

void UIRetrieveResultPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  title->SetText(args.Get<std::string>(0));
  type = args.Get<ERetrieveType>(1);
  itemType = args.Get<ERetrieveItemType>(2);
  auto items = args.Get<std::vector<ItemInfo>>(3);
  costNum = args.Get<int>(4);
  costLabel->Owner().SetActive(costNum > 0);
  costLabel->SetText(Get("RetrieveResult_Cost", costNum));
  // Forgets the request of an earlier opening; if that one was taken, OnConfirmClick would
  // otherwise do nothing.
  asked_ = {};
  smelterList.clear();
  for (auto& item : items) smelterList.push_back({.key = item.key, .itemType = item.itemType, .count = item.count});
  // Only breaking up equipment counts, and one piece is enough: grade 4 passes without the
  // question, grade 5 locks the button.
  bool isPrecious = type == ERetrieveType::Split && std::any_of(items.begin(), items.end(), [](auto& item) {
                      return item.itemType == ItemKinds::EquipmentAndDebris && item.grade > lastCommonGrade;
                    });
  confirmGroup->SetActive(isPrecious);
  confirmToggle->Set(false);
  btnConfirm->SetInteractable(!isPrecious);

  awardGrid->ShowAwards(Rewards());
  for (auto told : {EmDataType::RETRIEVE_SHOW_REBRON, EmDataType::RETRIEVE_SHOW_SPLIT, EmDataType::RETRIEVE_REBRON,
                    EmDataType::RETRIEVE_SPLIT})
    DynamicDataCenter::RemoveDataMark(told);  // forgets the answers to earlier requests
  Follow(EmDataType::RETRIEVE_SHOW_REBRON, &UIRetrieveResultPanel::ShowRewards, false);
  Follow(EmDataType::RETRIEVE_SHOW_SPLIT, &UIRetrieveResultPanel::ShowRewards, false);
  Follow(EmDataType::RETRIEVE_REBRON, &UIRetrieveResultPanel::OnDone, false);
  Follow(EmDataType::RETRIEVE_SPLIT, &UIRetrieveResultPanel::OnDone, false);
  // The request is built from type, itemType and smelterList whenever this is called, so they have
  // to be set before and stay unchanged while the panel waits.
  AskUntilTold(*this, [this] {
    return type == ERetrieveType::Rebron ? SmelterCGMessage::CG_Smelter_Show_Recover(itemType, smelterList, true)
                                         : SmelterCGMessage::CG_Smelter_Show_Decompose(itemType, smelterList, true);
  });
}
void UIRetrieveResultPanel::ShowRewards(const Args& args) {
  // The two previews arrive as different message types, and the one present decides. With neither,
  // the list stays as it is.
  if (args.Has<Ptr<GC_Smelter_Show_Recover_Msg>>(0))
    awardGrid->ShowAwards(args.Get<Ptr<GC_Smelter_Show_Recover_Msg>>(0)->rewardList);
  else if (args.Has<Ptr<GC_Smelter_Show_Decompose_Msg>>(0))
    awardGrid->ShowAwards(args.Get<Ptr<GC_Smelter_Show_Decompose_Msg>>(0)->rewardList);
}
void UIRetrieveResultPanel::OnDone(const Args& args) {
  // A call without an answer in it leaves the panel open.
  if (!args.empty()) CloseClick();
}
void UIRetrieveResultPanel::OnConfirmClick() {
  // A request still on its way also stops a second click, which would send the same things again.
  if (asked_.IsOpen() || asked_.WasTaken()) return;  // it was done, even if the panel is still open
  if (!CanPay({ItemKinds::Diamond, 0, costNum})) return CloseClick();
  bool isRebirth = type == ERetrieveType::Rebron;
  asked_ = isRebirth ? SmelterCGMessage::CG_Smelter_Recover(itemType, smelterList, true)
                     : SmelterCGMessage::CG_Smelter_Decompose(itemType, smelterList, true);
  if (isRebirth) BeginAnew(smelterList, asked_);
}
