/*
 * Offers clubs to a player who has none. ClubJoinPanel asks for recommended clubs when it opens
 * and searches on request; the answers arrive as events, after which the grids are filled from the
 * lists in the shared club object. Each row is a ClubAddItemCtrl, whose button sends the request
 * to join. Founding checks the texts here and leaves the rest to Found of the base class.
 * ClubDetailUIPanel shows one club from a server message that its opener passes along.
 */
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/club_row.h"
#include "club/hall/founding_form.h"
#include "club/hall/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

// For players without a club: a list of clubs to join, a search, and a form for founding a club.

COMPONENT(ClubAddItemCtrl, UISuperGridItemCtrl, OnApplyOrJoinBtnClicked);
void ClubAddItemCtrl::Show() {
  plate->SetData(data.clubName, data.lv, data.memberNum, false, data.maxMemberNum);
  auto& rule = data.clubLimitJoinBean;
  // A closed club shows that and no level, even if it has one. A limit of level 1 excludes nobody,
  // so the text stays empty.
  lblCondition->SetText(rule.limitCond == FORBIDDEN_ANYONE_ENTER ? Get("FORBIDDEN_ANYONE_ENTER")
                        : rule.limitLv > 1 ? MUtils::Format("Lv.{0}{1}", rule.limitLv, Get("ID_General_AtLeast"))
                                           : "");
  lblApply->SetText(Get(data.isApply == 1 ? "Club_Application-ed" : "Club_Request"));
}
void ClubAddItemCtrl::OnApplyOrJoinBtnClicked() { ClubCGMessage::CG_Join_Club(data.id, true); }

// Name, flag and joining condition come from ClubFoundingForm and are used on the create tab; the
// members here belong to the tabs and the two lists.
class ClubJoinPanel : public ClubFoundingForm {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, recommendPage);
  CHILD(UISuperGrid, recommendGrid);
  TEMPLATE(ClubAddItemCtrl, recommendItem);
  CHILD(SceneObject, recomdGridEmpty);
  CHILD(SceneObject, createPage);
  CHILD(SceneObject, searchPage);
  CHILD(TextInput, inputSearch);
  CHILD(UISuperGrid, searchGrid);
  TEMPLATE(ClubAddItemCtrl, searchItem);
  CHILD(SceneObject, searchGridEmpty);

  // The text fields exist for the panel's whole life, so handing them over once is enough; the
  // control renews the hints itself when the language changes.
  void OnCreate() override { settingCtrl->SetHints(inputName, inputFlag); }
  void _OnOpen(const Args& args) override {
    ClubFoundingForm::_OnOpen(args);
    tabCtrl->SetTabs({{Get("Club_Tab_Recommended"), recommendPage},
                      {Get("Club_Tab_Create"), createPage},
                      {Get("Club_Tab_Search"), searchPage}});
    tabCtrl->SelectTab(0);
    inputSearch->value.clear();
    // Nothing has been searched for yet, so an empty list is no failed search.
    searchGridEmpty->SetActive(false);
    // Both events are followed before the request at the end goes out, so its answer finds a
    // listener.
    Follow(EmDataType::CLUB_LIST, &ClubJoinPanel::RefreshClubList);
    Follow(EmDataType::CLUB_SEARCH_LIST, &ClubJoinPanel::RefreshSearchClubList);
    OnRefreshRecommend();
  }
  void _OnClose() override {
    ClubFoundingForm::_OnClose();
    // These lists are shared with ClubAddUIPanel and outlive this panel. Clearing them keeps old
    // clubs from showing up at the next opening.
    club->showClubInfoLst.clear();
    club->searchClubInfoLst.clear();
  }

  void OnRefreshRecommend() {
    AskUntilTold(*this, [] { return ClubCGMessage::CG_Get_Club_List(true); });
  }
  void OnBtnSearchClubClicked() {
    // An empty field sends no request and leaves the last results as they are.
    if (!inputSearch->value.empty()) ClubCGMessage::CG_Search_Club(inputSearch->value, true);
  }

  void OnBtnCreatClubOKClicked() {
    int longestFlag = StaticDataCenter::GetConstVO()->club.club_name_notice_max;

    // The checks run from left to right and stop at the first that fails, so the player hears of
    // one problem at a time. The name must be written, then the flag, and then the name must be
    // acceptable.
    if (!ClubNames::IsWritten(inputName->value, "ClubRename_NoInput") ||
        !ClubNames::IsWritten(inputFlag->value, "ClubNotice_NoInput") || !ClubNames::IsGoodName(inputName->value))
      return;
    // The tip carries the limit from the constants table, so a change there needs no new text.
    if (!ClubNames::Fits(inputFlag->value, longestFlag)) return Tip("ClubNotice_DefaultText", longestFlag);
    Found();
  }

 private:
  // A new list starts at its first club. An event that only marks a club as applied for keeps the scroll position.
  void RefreshClubList(const Args& news) {
    recommendGrid->SetInfoList(club->showClubInfoLst, recommendItem, false, news.empty());
    recomdGridEmpty->SetActive(club->showClubInfoLst.empty());
  }
  void RefreshSearchClubList(const Args& news) {
    searchGrid->SetInfoList(club->searchClubInfoLst, searchItem, false, news.empty());
    // The message needs a search text as well as an empty list. After opening, when the field has
    // been cleared, an empty list alone doesn't show it.
    searchGridEmpty->SetActive(club->searchClubInfoLst.empty() && !inputSearch->value.empty());
  }
};
COMPONENT(ClubJoinPanel, ClubFoundingForm, OnRefreshRecommend, OnBtnSearchClubClicked, OnBtnCreatClubOKClicked);
PANEL(ClubJoinPanel, UIPanelDefine::ClubJoinPanel);

// The public information about a club.
class ClubDetailUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblLeader);
  CHILD(Label, lblID);
  CHILD(Label, lblRank);
  CHILD(Label, lblMember);
  CHILD(Label, lblNotice);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Whoever opens this panel has to pass the server's message as the first argument; every label
    // is filled from it.
    auto told = args.Get<Ptr<GC_Show_Club_Info_Msg>>(0);
    // Players write these three texts, so tags in them are shown as they are. The other labels
    // hold numbers.
    lblName->markup = lblLeader->markup = lblNotice->markup = false;
    lblName->SetText(told->clubName);
    lblLeader->SetText(told->leadName);
    lblID->SetText(told->id);
    lblRank->SetText(told->rank);
    lblMember->SetText(Str(told->memberNum, '/', told->maxMemberNum));
    // A club that hasn't written a notice gets the same default text as ClubAffiche gives.
    lblNotice->SetText(told->notice.empty() ? Get("ClubAffiche_Default") : told->notice);
  }
  void OnClick() { CloseClick(); }
};
COMPONENT(ClubDetailUIPanel, UIPanelCtrlBase, OnClick);
PANEL(ClubDetailUIPanel, UIPanelDefine::ClubDetailInfoPanel);
