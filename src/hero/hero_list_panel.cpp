/*
 * Shows the player's heroes, filtered by camp and sorted, and leads from there to the hero's page
 * and related panels. SelectCamp and CurrySortType hold the choice; a change of either ends in
 * RefreshHeroList, which rebuilds curryDataList and the grid from HeroDataCenter. News about the
 * hero list runs the same refresh, so the choice survives it.
 */
#include "hero/hero_list_panel.h"

#include "core/localization.h"
#include "core/quality.h"
#include "hero/bag/bottom_tabs.h"
#include "hero/hero_bag.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "player/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"

COMPONENT(HeroListItemCtrl, UISuperGridItemCtrl, OnChooseBtnClicked);
COMPONENT(UIHeroPanel, UIPanelCtrlBase, OnTabSelected, OnClickSortListBtn, OnClickSortBtn, OnHeroListItemClicked,
          OpenUIRetrievePanel, OnClickHandBookBtn, OnClickAddBagNum);
PANEL(UIHeroPanel, UIPanelDefine::HeroPanel);
BELONGS_TO(UIPanelDefine::HeroPanel, Functions::Hero);

void UIHeroPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  HeroDataCenter::OnPanelOpened();
  // The flag is read only if it is the sole argument; with none or several the panel opens in
  // full.
  bool onlyHeroes = args.size() == 1 && args.Get<bool>(0);
  auto& reviewed = StaticDataCenter::GetConstVO()->role.auditServiceID_IOS;  // where an app store reviews the game
  bool isAudited = std::find(reviewed.begin(), reviewed.end(), Session::serverID) != reviewed.end();
  // The button for more room depends on isAudited alone, so it stays when only heroes are offered.
  RetrieveBtn->SetActive(!onlyHeroes && !isAudited);
  BookBtn->SetActive(!onlyHeroes && !isAudited);
  BagAddBtn->SetActive(!isAudited);
  SelectCamp = 0;
  tableCtrl->CancleAllCheck();
  heroListGrid->SetCallBackFunction(this, &UIHeroPanel::OnHeroListItemClicked);
  // Also fills the list, since it ends in RefreshHeroList. The camp and its tabs have to be reset
  // before, or the first list would still be filtered by the last visit's camp.
  OnClickSortBtn(static_cast<int>(HeroListSortType::SortByPower));
  Follow(EmDataType::HERO_DATA_LIST, &UIHeroPanel::RefreshHeroList);
  for (auto news : {EmDataType::HERO_BAG_DILATATION, EmDataType::PLAYERINFO})  // a higher VIP level gives more room
    Follow(news, &UIHeroPanel::RefreshHeroBagNum);
}

void UIHeroPanel::RefreshHeroList() {
  curryDataList = HeroDataCenter::GetHeroData(SelectCamp);
  HeroDataCenter::Sort(curryDataList, CurrySortType);
  heroListGrid->SetInfoList(curryDataList, heroCell, false, true);
  emptyObj->SetActive(curryDataList.empty());
  RefreshHeroBagNum();
}
void UIHeroPanel::RefreshHeroBagNum() {
  HeroBagNumLab->SetText(Str(HeroDataCenter::GetHeroDataCount(), "/", RoleDataCenter::GetHeroBagCount()));
}

void UIHeroPanel::OnTabSelected(int index) {
  // Tabs count from 0 but camp 0 means all, so the first tab stands for camp 1.
  SelectCamp = ToggleFilter(*tableCtrl, SelectCamp, index + 1);
  RefreshHeroList();
}
void UIHeroPanel::OnClickSortListBtn() { SortListObj->SetActive(!SortListObj->ActiveSelf()); }
void UIHeroPanel::OnClickSortBtn(int order) {
  CurrySortType = static_cast<HeroListSortType>(order);
  SortLab->SetText(NorvikLocalization::Get(Str("HeroList_Sort_", order)));
  SortListObj->SetActive(false);
  // Orders count from 1: order 2 lights select[1] and puts out the other marks.
  for (int i = 0; i < std::ssize(select); ++i) select[i]->SetActive(i + 1 == order);
  RefreshHeroList();
}

// On the hero's page the player can leaf through the heroes that are listed here.
void UIHeroPanel::OnHeroListItemClicked(HeroListItemCtrl* item) {
  std::vector<int64_t> keys;
  // curryDataList is already filtered and sorted, so the keys go over in the order on the screen,
  // together with SortByNone.
  for (auto& hero : curryDataList) keys.push_back(hero->heroServerData->key);
  OpenPanel(UIPanelDefine::HeroInfoPanel, 0, item->data->heroServerData->key, HeroListSortType::SortByNone, keys);
}
void UIHeroPanel::OpenUIRetrievePanel() {
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Retrieve)) OpenPanel(UIPanelDefine::UIRetrievePanel);
}
void UIHeroPanel::OnClickHandBookBtn() { OpenPanel(UIPanelDefine::heroCompoundPanel, 1); }
void UIHeroPanel::OnClickAddBagNum() { RoleDataCenter::ShowHeroBagBuy(false); }
