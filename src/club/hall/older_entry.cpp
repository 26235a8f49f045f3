/*
 * Lets a player without a club browse all clubs page by page, search, or found one. ClubAddUIPanel
 * switches between two groups, the full list and the search results, and fills them from the
 * shared club object when events or pages arrive. Scrolling drives the loading: the grid reports
 * each item it shows, and the neighbouring pages are requested. The founding form,
 * ClubCreateUIPanel, opens with a name and a flag that the server has proposed.
 */
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/club_row.h"
#include "club/hall/founding_form.h"
#include "club/hall/ids.h"
#include "club/hall/paged_clubs.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

// An older screen for players without a club: a list of all clubs, and a separate form for founding one.

class ClubAddUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, allClubsGroup);
  CHILD(UISuperGrid, allClubsGrid);
  TEMPLATE(ClubAddItemCtrl, clubItem);
  CHILD(SceneObject, searchResultGroup);
  CHILD(UISuperGrid, searchResultGrid);
  TEMPLATE(ClubAddItemCtrl, resultItem);
  CHILD(SceneObject, noticeNoSearchResult);
  CHILD(TextInput, inputSearch);

  void OnCreate() override {
    for (auto* grid : {allClubsGrid.Get(), searchResultGrid.Get()})
      grid->SetCallBackFunction(this, &ClubAddUIPanel::OnCommunityAddItemClicked);
    // The grid reports the index of an item that it shows, which is what starts the loading of
    // further pages.
    allClubsGrid->onShowItem = Bound(this, &ClubAddUIPanel::RequestPageClubInfo);
    inputSearch->changed = Bound(this, &ClubAddUIPanel::OnSearchTextChanged);
  }
  // Opened with search results, or without arguments.
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    inputSearch->value.clear();
    Follow(EmDataType::CLUB_LIST, &ClubAddUIPanel::TakeClubs, false);
    Follow(EmDataType::CLUB_SEARCH_LIST, &ClubAddUIPanel::TakeFound, false);
    // With results at hand, the panel shows them at once and requests neither pages nor the list
    // of clubs.
    if (!args.empty()) {
      club->searchClubInfoLst = args.Get<GC_Search_Club_Msg>(0).clubList;
      // Empty arguments count as new data, so this also switches to the group with the results.
      return TakeFound({});
    }
    // Must be set before the first page is requested, or its arrival could go unnoticed.
    pagedClubs->clubListReceivedCallBack = Bound(this, &ClubAddUIPanel::OnPageReceived);
    // No page has this number, so the first item shown always leads to a request for its
    // neighbours.
    curShowPage_ = -1;
    ClubDataCenter::RequestPageClubInfo(1, false);
    UpdateCommunityItemGridUI();
    AskUntilTold(*this, [] { return ClubCGMessage::CG_Get_Club_List(true); });
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    // The callback sits in the shared pagedClubs and would otherwise still point to this panel
    // when a late page arrives.
    pagedClubs->clubListReceivedCallBack = nullptr;
    ShowResultsInstead(false);
  }

  void OnCommunityAddItemClicked(ClubAddItemCtrl* cell) { ClubCGMessage::CG_Show_Club_Info(cell->data.id, true); }
  void OnBtnSearchClubClicked() {
    if (!inputSearch->value.empty()) ClubCGMessage::CG_Search_Club(inputSearch->value, true);
  }
  void OnBtnCreatClubClicked() {
    auto rules = StaticDataCenter::GetClubConstVO();
    // Either condition is enough. With a level of 30 and a VIP level of 3 required, a player of
    // level 12 with VIP 3 may go on; the tip appears if both are too low.
    if (RoleDataCenter::Info().lv < rules->createLv && RoleDataCenter::Info().vipLv < rules->createVip)
      return Tip("Club_Create_Club_Condition", rules->createVip, rules->createLv);
    ClubCGMessage::CG_ReFresh_Club_Name(true);  // its answer opens the form
  }

 private:
  // Which page came doesn't matter, because the grid gets the whole list again.
  void OnPageReceived(int) { UpdateCommunityItemGridUI(); }
  void UpdateCommunityItemGridUI() { TakeClubs({}); }
  // New data switches to the list of all clubs. An event that only marks a club as applied for doesn't.
  void TakeClubs(const Args& news) {
    if (news.empty()) ShowResultsInstead(false);
    allClubsGrid->SetInfoList(club->showClubInfoLst, clubItem);
  }
  void TakeFound(const Args& news) {
    if (news.empty()) ShowResultsInstead(true);
    noticeNoSearchResult->SetActive(club->searchClubInfoLst.empty());
    searchResultGrid->SetInfoList(club->searchClubInfoLst, resultItem);
  }
  // Asks for the pages before and after the visible one, before the player scrolls to them.
  void RequestPageClubInfo(int dataIndex) {
    // Items count from 0 and pages from 1. With 20 items in a page, index 19 is on page 1 and
    // index 20 on page 2.
    int page = dataIndex / ITEM_COUNT_IN_ONE_PAGE + 1;
    // Many items of one page are shown while scrolling; just the change to another page leads to
    // requests.
    if (page == curShowPage_) return;
    curShowPage_ = page;
    // The namespace is needed, since this method hides the function of the same name.
    ClubDataCenter::RequestPageClubInfo(page - 1, false);
    ClubDataCenter::RequestPageClubInfo(page + 1, false);
  }
  void OnSearchTextChanged() {
    // Typing already switches to the results, and an emptied field brings back the full list.
    ShowResultsInstead(!inputSearch->value.empty());
    // No answer for the new text has come yet, so it would be too early to say that nothing was
    // found.
    noticeNoSearchResult->SetActive(false);
  }
  // Sets both groups together, so exactly one of them is switched on.
  void ShowResultsInstead(bool areShown) {
    searchResultGroup->SetActive(areShown);
    allClubsGroup->SetActive(!areShown);
  }
  int curShowPage_ = -1;
};
COMPONENT(ClubAddUIPanel, UIPanelCtrlBase, OnBtnSearchClubClicked, OnBtnCreatClubClicked);
PANEL(ClubAddUIPanel, UIPanelDefine::ClubAddUIPanel);

// Opened with a name and a flag that the server proposes.
class ClubCreateUIPanel : public ClubFoundingForm {
 public:
  void _OnOpen(const Args& args) override {
    ClubFoundingForm::_OnOpen(args);
    // Without both texts the form stays open, but no proposed name is filled in.
    if (args.size() < 2) return Log::Error("obj's length is wrong!");
    RefreshName(args.Get<std::string>(0), args.Get<std::string>(1));
  }
  void OnBtnCreatClubOKClicked() {
    // Founding is tried only after both texts have passed; the check for diamonds follows in
    // Found.
    if (ClubNames::AreGood(inputName->value, inputFlag->value)) Found();
  }
};
COMPONENT(ClubCreateUIPanel, ClubFoundingForm, OnBtnCreatClubOKClicked);
PANEL(ClubCreateUIPanel, UIPanelDefine::ClubCreateUIPanel);
