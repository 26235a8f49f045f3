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
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIChooseEquipItem, UISuperGridItemCtrl);
COMPONENT(UIRetrieveItem, Component, OnClick);
COMPONENT(UIRetrievePanel, UIPanelCtrlBase, OnTabSelected, OnCampTypeSelect, OnItemCheckClick, OnItemDeleteBtnClick,
          OnAddBtnClick, OnDoBtnClick, OnHelpClick, OnJumpClick);
COMPONENT(UIRetrieveResultPanel, UIPanelCtrlBase, OnConfirmClick, OnToggle);
PANEL(UIRetrievePanel, UIPanelDefine::UIRetrievePanel);
PANEL(UIRetrieveResultPanel, UIPanelDefine::UIRetrieveResultPanel);

void UIChooseEquipItem::Show() {
  auto info = GetCommonItemInfo(data.itemType, data.itemId);
  info.isGoldEdge = info.isGoldEdge || data.isGoldPurpleHero;
  iconCtrl->SetInfoWithJudge(info);
  labelName->SetText(MUtils::GetItemQualityColor(info.grade) + info.myName + "[-]");
  labelLevel->SetText(data.maxCount > 0 ? Str(data.count > 0 ? Str(data.count, "/") : "", data.maxCount)
                                        : Str("Lv.", data.itemLv));
  auto ornament = data.itemType == ItemKinds::ornaments ? OrnamentDataCenter::GetShiPingByKey(data.key) : nullptr;
  int stage = ornament                                         ? ornament->OrnamentBagInfo.refinelv
              : data.itemType == ItemKinds::EquipmentAndDebris ? BagDataCenter::GetEquipRefineLev(data.key)
                                                               : 0;
  refineLv->SetText(stage > 0 ? Str("+", stage) : "");
  equipFlag->SetActive(data.equipType != ItemInfo::EquipNone || data.heroType != ItemInfo::HeroNone || data.tavernQuestId > 0);
  toggle->SetActive(data.isCheck);
}

void UIRetrieveItem::SetBaseData(const ItemInfo* item) {
  key = item ? item->key : 0;
  add->SetActive(!item);
  item ? iconCtrl->SetInfo(item->itemId, item->itemType, item->maxCount > 0 ? item->count : 0) : iconCtrl->SetNone();
}
void UIRetrieveItem::OnClick() { CallAbove(*this, "OnItemDeleteBtnClick", Store(this)); }

void UIRetrievePanel::OnCreate() {
  std::vector<UITabCtrl::Tab> tabs;
  for (auto& way : RetrieveWays()) tabs.push_back({Get(way.name)});
  tabCtrl->SetTabs(tabs);
}
void UIRetrievePanel::_OnOpen(const Args& args) {
  money = {{ItemKinds::Silver}, {ItemKinds::Diamond}, {ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->hero.altarSellID}};
  UIPanelCtrlBase::_OnOpen(args);
  grid->SetCallBackFunction(this, &UIRetrievePanel::OnItemCheckClick);
  tabCtrl->SelectTab(args.Get<int>(0));
  for (auto type :
       {EmDataType::HERO_DATA_LIST, EmDataType::HERO_DEBRIS_DATA_LIST, EmDataType::EQUIP_IN_SLOT, EmDataType::EQUIP_REFINE_DATA,
        EmDataType::ORNAMENT_IN_SLOT, EmDataType::ITEM_IN_SLOT, EmDataType::PLAYERINFO})
    Follow(type, &UIRetrievePanel::Refresh);
  Follow(EmDataType::RETRIEVE_SPLIT, &UIRetrievePanel::Clear, false);
  Follow(EmDataType::RETRIEVE_REBRON, &UIRetrievePanel::Clear, false);
}
void UIRetrievePanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  chosen_.clear();
  RetrieveDataCenter::ReleaseSplitList();
}

void UIRetrievePanel::OnTabSelected(int) {
  camp_ = 0;
  tabCtrlCamp->CancleAllCheck();
  tabCtrlCamp->Owner().SetActive(Way().itemType == ERetrieveItemType::Hero);
  chosen_.clear();
  RetrieveDataCenter::ReleaseSplitList();
  Fill(true);
}
void UIRetrievePanel::OnCampTypeSelect(int index) {
  camp_ = ToggleFilter(*tabCtrlCamp, camp_, index + 1);
  Fill(true);
}
void UIRetrievePanel::Clear() {
  chosen_.clear();
  RetrieveDataCenter::ReleaseSplitList();
  Refresh();
}

std::vector<ItemInfo> UIRetrievePanel::Chosen() const {
  auto all = Way().candidates(0);
  std::vector<ItemInfo> chosen;
  for (auto key : chosen_)
    for (auto& item : all)
      if (item.key == key) chosen.push_back(item);
  return chosen;
}
int UIRetrievePanel::Cost() const {
  auto chosen = Chosen();
  return chosen.empty() ? 0 : Way().cost(chosen[0]);
}
RewardSlot UIRetrievePanel::Gained() const {
  auto first = ResolveTemplateVODataCenter::GetTemplateVO(1, true);  // whose kind holds for all equipment
  if (Way().itemType != ERetrieveItemType::Hero && first) return first->equipResolve;
  bool areFragments = Way().type == ERetrieveType::Split && !UsesHeroes();
  if (areFragments) return {ItemKinds::herosoul, ItemKinds::herosoul, 0};
  return {ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->hero.altarSellID, 0};
}
void UIRetrievePanel::Fill(bool fromTheStart) {
  auto chosen = Chosen();  // what is gone can't stay chosen
  chosen_.clear();
  for (auto& item : chosen) chosen_.push_back(item.key);
  for (size_t i = 0; i < useList.size(); ++i) {
    useList[i]->Owner().SetActive(static_cast<int>(i) < Way().most);
    useList[i]->SetBaseData(i < chosen.size() ? &chosen[i] : nullptr);
  }
  PlaceFirst();
  auto items = Way().candidates(camp_);
  for (auto& item : items) item.isCheck = std::find(chosen_.begin(), chosen_.end(), item.key) != chosen_.end();
  grid->SetInfoList(items, chooseItem, false, fromTheStart);
  emptyObj->SetActive(items.empty());
  countLabel->SetText(Str(chosen.size(), " / ", Way().most));
  heroCountLbl->Owner().SetActive(!items.empty() && items[0].itemType == ItemKinds::Hero);
  heroCountLbl->SetText(Str(items.size(), "/", HeroDataCenter::GetAllHero().size()));
  AltarShopBtn->SetActive(SplitsEquipment() || RoleDataCenter::IsFunctionOpened(Functions::AltarShop));
  AltarShopBtn->GetBelow<Label>()->SetText(Get(SplitsEquipment() ? "Equipment" : "Shop"));
  costObj->SetActive(Cost() > 0);
  costLabel->SetText(std::to_string(Cost()));
  nullRoot->Owner().SetActive(chosen.empty());
  nullRoot->SetText(Get(Way().help));
  resetGainGrid->ShowAwards(Way().isReset && !chosen.empty() ? HeroDataCenter::GetHeroResetGain(chosen_[0]) : Rewards());
  auto gained = Gained();
  herosoulIcon->SetInfo(gained.id, gained.kind);
  herosoulLabel->SetText(MUtils::FormatNumber(RoleDataCenter::GetMoneyNum(gained.kind, gained.id)));
}

// In the corner of three columns and two rows, or in their middle when it is the only one.
void UIRetrievePanel::PlaceFirst() {
  auto top = useList[1]->Owner().position, bottom = useList[4]->Owner().position;
  auto corner = glm::vec3(useList[3]->Owner().position.x, top.y, top.z);
  useList[0]->Owner().position = Way().most == 1 ? (top + bottom) / 2.f : corner;
}

void UIRetrievePanel::OnItemCheckClick(UIChooseEquipItem* cell) {
  auto item = cell->data;
  if (Unchoose(item.key)) return Refresh();
  if (auto refusal = Way().refusal(item); !refusal.empty()) return UIPopTipsManager::PopText(refusal);
  if (Way().most == 1) chosen_.clear();
  if (std::ssize(chosen_) >= Way().most) return UIPopTipsManager::PopText(MUtils::Format(Get("Retrieve_max_num"), Way().most));
  if (UsesHeroes() && CountUnchosen() == 1) return UIPopTipsManager::PopText(Get("hero_cannot_all_smelter"));
  auto stack = item.maxCount > 0 ? HeroDataCenter::GetHeroDebrisDataByID(item.itemId) : nullptr;
  if (!stack) return Choose(item.key);
  VoidDelegate chosen = [self = Handle<UIRetrievePanel>(this), key = item.key] {
    if (self) self->Choose(key);
  };
  uimgr->OpenPanel(UIPanelDefine::UIRetrieveBatchUse, Args::Of(BagEntry(*stack), chosen));
}
void UIRetrievePanel::Choose(int64_t key) {
  chosen_.push_back(key);
  Refresh();
}
bool UIRetrievePanel::Unchoose(int64_t key) {
  for (auto& item : Chosen())
    if (item.key == key && item.maxCount > 0) RetrieveDataCenter::DeleteFromSplitListById(item.itemId);
  return std::erase(chosen_, key) > 0;
}
int64_t UIRetrievePanel::CountUnchosen() const {
  auto seen = Way().candidates(camp_);
  return std::ranges::count_if(seen, [&](auto& item) { return std::ranges::count(chosen_, item.key) == 0; });
}
// Of whole heroes one has to stay, also of those of a camp while only they are seen.
bool UIRetrievePanel::UsesHeroes() const {
  auto items = Way().candidates(0);
  return Way().type == ERetrieveType::Split && !items.empty() && items[0].itemType == ItemKinds::Hero;
}
void UIRetrievePanel::OnItemDeleteBtnClick(UIRetrieveItem* place) {
  if (place->key == 0) return UIPopTipsManager::PopText(Get(Way().nothingChosen));  // what could lie there stands beside it
  Unchoose(place->key);
  Refresh();
}
void UIRetrievePanel::OnAddBtnClick() {
  auto items = Way().candidates(0);
  std::erase_if(items, [&](auto& item) { return !Way().isSpare(item); });
  if (items.empty()) return MUtils::ShowNoticeWithoutCancel(Get(Way().nothingToAdd));
  // Of heroes who lose what they have learnt the least go first, camp by camp.
  if (Way().isReset || UsesHeroes())
    std::ranges::stable_sort(items, {}, [](auto& item) { return std::tuple(item.sortValue, item.itemLv, -item.itemId); });
  auto most = std::min(items.size(), static_cast<size_t>(Way().most));
  if (UsesHeroes()) most = std::min(most, HeroDataCenter::GetAllHero().size() - 1);
  chosen_.clear();
  for (size_t i = 0; i < most; ++i) chosen_.push_back(items[i].key);
  Refresh();
}

void UIRetrievePanel::OnDoBtnClick() {
  auto& way = Way();
  auto chosen = Chosen();
  if (chosen.empty()) return UIPopTipsManager::PopText(Get(way.nothingChosen));
  if (!CanPay({ItemKinds::Diamond, 0, Cost()})) return;
  if (way.isReset) {
    HeronewCGMessage::CG_Hero_reset(chosen[0].key, true);
    return Clear();
  }
  uimgr->OpenPanel(UIPanelDefine::UIRetrieveResultPanel, Args::Of(Get(way.title), way.type, way.itemType, chosen, Cost()));
}
void UIRetrievePanel::OnHelpClick() { UIHelpPanel::Show(Get(Way().help)); }
void UIRetrievePanel::AddEquip(int64_t equipKey) {
  if (std::ranges::count(Way().candidates(0), equipKey, &ItemInfo::key) == 0) return;
  std::erase(chosen_, equipKey);
  if (std::ssize(chosen_) >= Way().most) chosen_.erase(chosen_.begin());
  chosen_.insert(chosen_.begin(), equipKey);
  Refresh();
}
void UIRetrievePanel::OnJumpClick() {
  if (SplitsEquipment()) return static_cast<void>(uimgr->OpenPanel(UIPanelDefine::UIEquipListPanel));
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::AltarShop)) OpenShop(CombineShopType::ALTARSHOP);
}

static constexpr int lastCommonGrade = 4;  // what is better isn't melted down without a question

void UIRetrieveResultPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  title->SetText(args.Get<std::string>(0));
  type = args.Get<ERetrieveType>(1);
  itemType = args.Get<ERetrieveItemType>(2);
  auto items = args.Get<std::vector<ItemInfo>>(3);
  costNum = args.Get<int>(4);
  costLabel->Owner().SetActive(costNum > 0);
  costLabel->SetText(MUtils::Format(Get("RetrieveResult_Cost"), costNum));
  smelterList.clear();
  for (auto& item : items) smelterList.push_back({.key = item.key, .itemType = item.itemType, .count = item.count});
  bool isPrecious = type == ERetrieveType::Split && std::any_of(items.begin(), items.end(), [](auto& item) {
                      return item.itemType == ItemKinds::EquipmentAndDebris && item.grade > lastCommonGrade;
                    });
  confirmGroup->SetActive(isPrecious);
  confirmToggle->Set(false);
  btnConfirm->SetInteractable(!isPrecious);

  awardGrid->ShowAwards(Rewards());
  for (auto told : {EmDataType::RETRIEVE_SHOW_REBRON, EmDataType::RETRIEVE_SHOW_SPLIT, EmDataType::RETRIEVE_REBRON,
                    EmDataType::RETRIEVE_SPLIT})
    DynamicDataCenter::RemoveDataMark(told);  // old ones are of no interest
  Follow(EmDataType::RETRIEVE_SHOW_REBRON, &UIRetrieveResultPanel::ShowRewards, false);
  Follow(EmDataType::RETRIEVE_SHOW_SPLIT, &UIRetrieveResultPanel::ShowRewards, false);
  Follow(EmDataType::RETRIEVE_REBRON, &UIRetrieveResultPanel::OnDone, false);
  Follow(EmDataType::RETRIEVE_SPLIT, &UIRetrieveResultPanel::OnDone, false);
  type == ERetrieveType::Rebron ? SmelterCGMessage::CG_Smelter_Show_Recover(itemType, smelterList, true)
                                : SmelterCGMessage::CG_Smelter_Show_Decompose(itemType, smelterList, true);
}
void UIRetrieveResultPanel::ShowRewards(const Args& args) {
  if (args.Has<Ptr<GC_Smelter_Show_Recover_Msg>>(0))
    awardGrid->ShowAwards(args.Get<Ptr<GC_Smelter_Show_Recover_Msg>>(0)->rewardList);
  else if (args.Has<Ptr<GC_Smelter_Show_Decompose_Msg>>(0))
    awardGrid->ShowAwards(args.Get<Ptr<GC_Smelter_Show_Decompose_Msg>>(0)->rewardList);
}
void UIRetrieveResultPanel::OnDone(const Args& args) {
  if (!args.empty()) CloseClick();
}
void UIRetrieveResultPanel::OnConfirmClick() {
  if (!CanPay({ItemKinds::Diamond, 0, costNum})) return CloseClick();
  type == ERetrieveType::Rebron ? SmelterCGMessage::CG_Smelter_Recover(itemType, smelterList, true)
                                : SmelterCGMessage::CG_Smelter_Decompose(itemType, smelterList, true);
}
