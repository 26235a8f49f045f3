#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/club_name.h"
#include "club/hall/ids.h"
#include "club/hall/join_condition.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

// For players without a club: those that can be joined, a search, and a form to found one.

class ClubAddItemCtrl : public UISuperGridCell<ClubInfoBean> {
 public:
  CHILD(ClubNameCtrl, plate);
  CHILD(Label, lblCondition);
  CHILD(Label, lblApply);
  void Show() override {
    plate->SetData(data.clubName, data.lv, data.memberNum, false);
    auto& rule = data.clubLimitJoinBean;
    lblCondition->SetText(rule.limitCond == FORBIDDEN_ANYONE_ENTER ? Get("FORBIDDEN_ANYONE_ENTER")
                          : rule.limitLv > 1 ? MUtils::Format("Lv.{0}{1}", rule.limitLv, Get("ID_General_AtLeast"))
                                             : "");
    lblApply->SetText(Get(data.isApply == 1 ? "Club_Application-ed" : "Club_Request"));
  }
  void OnApplyOrJoinBtnClicked() { ClubCGMessage::CG_Join_Club(data.id, true); }
};
COMPONENT(ClubAddItemCtrl, UISuperGridItemCtrl, OnApplyOrJoinBtnClicked);

class ClubJoinPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, recommendPage);
  CHILD(UISuperGrid, recommendGrid);
  TEMPLATE(ClubAddItemCtrl, recommendItem);
  CHILD(SceneObject, recomdGridEmpty);
  CHILD(SceneObject, createPage);
  CHILD(TextInput, inputName);
  CHILD(TextInput, inputFlag);
  CHILD(ClubJoinSettingCtrl, settingCtrl);
  CHILD(Label, lblCreateCost);
  CHILD(SceneObject, searchPage);
  CHILD(TextInput, inputSearch);
  CHILD(UISuperGrid, searchGrid);
  TEMPLATE(ClubAddItemCtrl, searchItem);

  void OnCreate() override {
    for (auto* grid : {recommendGrid.Get(), searchGrid.Get()}) grid->SetCallBackFunction(&Owner(), "OnCommunityAddItemClicked");
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    tabCtrl->SetTabs({{Get("Club_Tab_Recommended"), recommendPage},
                      {Get("Club_Tab_Create"), createPage},
                      {Get("Club_Tab_Search"), searchPage}});
    tabCtrl->SelectTab(0);
    lblCreateCost->SetText(std::to_string(StaticDataCenter::GetClubConstVO()->createMoney));
    settingCtrl->SetData(ALLOW_ANYONE_ENTER, 1);
    for (auto* input : {inputName.Get(), inputFlag.Get(), inputSearch.Get()}) input->value.clear();
    Follow(EmDataType::CLUB_LIST, &ClubJoinPanel::RefreshClubList);
    Follow(EmDataType::CLUB_SEARCH_LIST, &ClubJoinPanel::RefreshSearchClubList);
    OnRefreshRecommend();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    club->showClubInfoLst.clear(), club->searchClubInfoLst.clear();
  }
  void RefreshName(const std::string& name, const std::string& flag) { inputName->value = name, inputFlag->value = flag; }

  void OnRefreshRecommend() { ClubCGMessage::CG_Get_Club_List(true); }
  void OnBtnSearchClubClicked() {
    if (!inputSearch->value.empty()) ClubCGMessage::CG_Search_Club(inputSearch->value, true);
  }
  void OnCommunityAddItemClicked(ClubAddItemCtrl* cell) { ClubCGMessage::CG_Show_Club_Info(cell->data.id, true); }
  void OnBtnRandomNameClicked() { ClubCGMessage::CG_ReFresh_Club_Name(true); }
  void OnBtnCreatClubOKClicked() {
    int longestFlag = StaticDataCenter::GetConstVO()->club.club_name_notice_max;
    for (auto* input : {inputName.Get(), inputFlag.Get()}) input->value = MUtils::PlainName(input->value);
    if (!ClubNames::IsGoodName(inputName->value)) return;
    if (MUtils::Trim(inputFlag->value).empty()) return UIPopTipsManager::PopText(Get("ClubNotice_NoInput"));
    if (!ClubNames::Fits(inputFlag->value, longestFlag))
      return UIPopTipsManager::PopText(MUtils::Format(Get("ClubNotice_DefaultText"), longestFlag));
    auto rules = StaticDataCenter::GetClubConstVO();
    if (RoleDataCenter::Info().lv < rules->createLv && RoleDataCenter::Info().vipLv < rules->createVip)
      return UIPopTipsManager::PopText(MUtils::Format(Get("Club_Create_Club_Condition"), rules->createVip, rules->createLv));
    if (MUtils::CheckUserDiamondAndShowNotice(rules->createMoney))
      ClubCGMessage::CG_Create_Club(inputName->value, inputFlag->value, settingCtrl->limitType, settingCtrl->limitLevel, 0, true);
  }

 private:
  void RefreshClubList() {
    recommendGrid->SetInfoList(club->showClubInfoLst, recommendItem);
    recomdGridEmpty->SetActive(club->showClubInfoLst.empty());
  }
  void RefreshSearchClubList() { searchGrid->SetInfoList(club->searchClubInfoLst, searchItem); }
};
COMPONENT(ClubJoinPanel, UIPanelCtrlBase, OnRefreshRecommend, OnBtnSearchClubClicked, OnCommunityAddItemClicked,
          OnBtnRandomNameClicked, OnBtnCreatClubOKClicked);
PANEL(ClubJoinPanel, UIPanelDefine::ClubJoinPanel);

namespace ClubGCHandler {
static void GC_ReFresh_Club_Name(const GC_ReFresh_Club_Name_Msg& msg) {
  if (auto* panel = UIPanelManagerLocal::instance->TryGetPanelCtrl<ClubJoinPanel>(UIPanelDefine::ClubJoinPanel))
    panel->RefreshName(msg.clubName, msg.clubFlag);
}
}  // namespace ClubGCHandler
MESSAGES(ClubNameGCMessage);
void ClubNameGCMessage::CollectObservers() { On(20017, ClubGCHandler::GC_ReFresh_Club_Name); }

// What a club tells everybody of itself.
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
    auto told = args.Get<Ptr<GC_Show_Club_Info_Msg>>(0);
    lblName->markup = lblLeader->markup = lblNotice->markup = false;
    lblName->SetText(told->clubName);
    lblLeader->SetText(told->leadName);
    lblID->SetText(std::to_string(told->id));
    lblRank->SetText(std::to_string(told->rank));
    lblMember->SetText(Str(told->memberNum, '/', told->maxMemberNum));
    lblNotice->SetText(told->notice.empty() ? Get("ClubAffiche_Default") : told->notice);
  }
};
COMPONENT(ClubDetailUIPanel, UIPanelCtrlBase);
PANEL(ClubDetailUIPanel, UIPanelDefine::ClubDetailInfoPanel);
