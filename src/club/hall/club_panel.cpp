/*
 * Shows the panel of the player's own club: a frame with tabs, and the page with the club's
 * details and actions. Opening requests the members and applicants, while the drawing methods read
 * only what is stored in `club` at that moment, so they have to cope with parts that haven't
 * arrived yet. The flags of the player's job template decide which actions and tabs he gets.
 * Replacing the leader, leaving and dissolving ask for confirmation before a request is sent.
 */
#include "club/hall/club_messages.h"
#include "club/hall/ids.h"
#include "club/hall/notice_board.h"
#include "club/ids.h"
#include "club/members/club_pages.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "hero/ids.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "player/world_chat.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

// Greets once per new membership. The flag is set when the player founds or joins a club, and
// clearing it here does two things: opening the panel again shows no second help text, and the
// repeated request to enter the club, which tests the same flag, stops.
void ClubDataCenter::GreetNewMember() {
  if (!club->clubCreateSuccess) return;
  club->clubCreateSuccess = false;
  UIHelpPanel::Show(Get("Club_ClubInfoHelp"));
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::TalkPanel);
  SystemDataCenter::chat->lists[static_cast<size_t>(EmTalkMsgType::Club)].clear();  // the messages are from the former club
}

// Details of the player's club, his position in it, and buttons for everything that it offers.
class UIClubInfoDetailPage : public ClubPage {
 public:
  CHILD(Label, lblClubLeaderName);
  CHILD(Label, lblClubID);
  CHILD(Label, lblClubRank);
  CHILD(Label, lblClubMemberNum);
  CHILD(Label, lblClubContribution);
  CHILD(Label, lblPersonalJob);
  CHILD(Label, lblPersonalGX);
  CHILD(Label, clubAnouncementLbl);
  CHILD(Grid, acts);  // the buttons that the player's job allows
  CHILD(SceneObject, btnRenameClub);
  CHILD(SceneObject, btnReplaceClubLeader);
  CHILD(SceneObject, btnNotInReplaceLeaderTime);
  CHILD(SceneObject, btnExitClub);
  CHILD(SceneObject, btnJieSanClub);
  CHILD(SceneObject, btnSetUpClub);
  CHILD(SceneObject, emailBtn);

  // The page lists no members, but it needs their number: ShowStanding offers to dissolve the club
  // only if the list holds exactly one.
  void Open() override {
    AskUntilTold(*this, [] { return RequestClubMemberLstInfo(false); });
  }
  void Show() override {
    // The club, the position and the job template are stored one after the other, so Show can run
    // while some are still null. The buttons stay hidden until all three are there, and the club's
    // details appear as soon as they are known.
    acts->Owner().SetActive(club->clubInfo && club->myInfo && club->myJobTempData);
    if (club->clubInfo) ShowClub(*club->clubInfo);
    if (club->clubInfo && club->myInfo && club->myJobTempData) ShowStanding();
    // Players write this text, so markup is switched off and tags in it appear as typed. The
    // leader's name is treated the same way in ShowClub.
    clubAnouncementLbl->markup = false;
    if (club->noticeInfo) clubAnouncementLbl->SetText(ClubAffiche());
  }

  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("ClubInfoDetail_Help")); }
  void OnRenameClubBtnClicked() { OpenPanel(UIPanelDefine::ClubNamePanel); }
  void OnReplaceClubLeaderBtnClicked() {
    auto rules = StaticDataCenter::GetClubConstVO();
    // Either the level or the VIP level is enough. With createLv 30 and createVip 3, a player of
    // level 20 passes with VIP 3 and gets the tip with VIP 2.
    if (RoleDataCenter::Info().lv < rules->createLv && RoleDataCenter::Info().vipLv < rules->createVip)
      return Tip("Club_ReplaceLeader_vipLess", rules->createVip, rules->createLv);
    // Taking over the club costs as much as founding one. The price is copied into the callback,
    // so the amount checked is the one shown in the question. The diamonds are checked on
    // confirmation, since the player may spend some while the question is open.
    MUtils::ShowNotice(
        Get("Club_sure_ReplaceLeader", rules->createMoney),
        [price = rules->createMoney] {
          if (MUtils::CheckUserDiamondAndShowNotice(price)) ClubCGMessage::CG_Replace_Lead(ClubId(), true);
        },
        nullptr);
  }
  // Explains the disabled button by telling how many hours the leader must have been away. Needs a
  // loaded job template.
  void OnNotInReplaceLeaderTimeBtnClicked() { Tip("Club_ReplaceLeader_TimeHourLess", club->myJobTempData->replacetime); }
  void OnExitClubBtnClicked() {
    MUtils::ShowNotice(
        Get("Club_Exit_Will_Last_OneDay", MUtils::Literal(club->clubInfo->clubName)),
        [] { ClubCGMessage::CG_Quit_Club(ClubId(), true); }, nullptr);
  }
  void OnJieSanClubBtnClicked() {
    auto dissolve = [] {
      // On refusal the members are loaded again, so that the test for a single member in
      // ShowStanding no longer works with the outdated list.
      ClubCGMessage::CG_Dissolve_Club(ClubId(), true).IfRefused(AskForMembers);  // another player may have joined
    };
    MUtils::ShowNotice(Get("Club_Jiesan_Will_Disappear"), dissolve, nullptr);
  }
  void OnBtnSetRuleClicked() { OpenPanel(UIPanelDefine::ClubJoinSettingPanel); }
  void OnClubMailClick() { OpenPanel(UIPanelDefine::ClubEmailPanel); }
  void OnJobRewardClick() { OpenPanel(UIPanelDefine::ClubJobAwardMainUIPanel); }
  void OnClubShopClick() { OpenShop(CombineShopType::CLUBSHOP); }
  void OnClubBossClick() { OpenPanel(UIPanelDefine::ClubBossMainPanel); }
  void OnClubSigninClick() { ClubCGMessage::CG_Get_Contribute_State(ClubId(), true); }
  void OnClickJiZhua() { OpenPanel(UIPanelDefine::ClubNoticeUIPanel, ClubAffiche()); }
  void OnEnterHallClick() {  // in the hall, the panel only has to be closed
    if (Main::IsInClub())
      Owner().GetInParents<UIPanelCtrlBase>()->CloseClick();
    else
      Main::StartClubScene();
  }

 private:
  using ClubPage::Open;
  void ShowClub(const MyClubInfoBean& info) {
    lblClubLeaderName->markup = false;
    lblClubLeaderName->SetText(info.leadName);
    lblClubID->SetText(info.id);
    lblClubRank->SetText(info.rank);
    lblClubMemberNum->SetText(Str(info.memberNum, '/', info.maxMemberNum));
    lblClubContribution->SetText(info.clubContribute);
  }
  // The caller must have checked clubInfo, myInfo and myJobTempData, because all three are
  // dereferenced here. A job flag of 1 grants the action.
  void ShowStanding() {
    auto& job = *club->myJobTempData;
    lblPersonalJob->SetText(Get(job.nameID));
    lblPersonalGX->SetText(club->myInfo->totalContribute);
    // A member can replace a leader who has been offline for long. The vice leader sees a disabled button until then.
    bool canReplace =
        RoleDataCenter::Info().name != club->clubInfo->leadName &&
        MUtils::GetTimeDurationCompareNow(club->clubInfo->leadLastLoginTime, MUtils::EmTimeType::HOUR) >= job.replacetime;
    // canReplace makes the two buttons exclude each other. With a replacetime of 72, the vice
    // leader sees the disabled button at 71 hours and the active one from 72 on. Other jobs with
    // the right to replace see neither until then. The leader is ruled out by his name.
    btnReplaceClubLeader->SetActive(job.replace == 1 && canReplace);
    btnNotInReplaceLeaderTime->SetActive(job.jobID == JOB_FUZHANGLAO && job.replace == 1 && !canReplace);
    btnRenameClub->SetActive(job.updateName == 1);
    btnExitClub->SetActive(job.exit == 1);
    // An empty list means that the members haven't arrived yet, so the button stays hidden then
    // too.
    btnJieSanClub->SetActive(job.dissolution == 1 && club->myClubMemberList.size() == 1);
    btnSetUpClub->SetActive(job.setup == 1);
    emailBtn->SetActive(job.notice == 1);
    // The set of visible buttons may have changed, so the grid has to arrange them again.
    acts->dirty = true;
  }
};
COMPONENT(UIClubInfoDetailPage, ClubPage, OnHelpBtnClicked, OnRenameClubBtnClicked, OnReplaceClubLeaderBtnClicked,
          OnNotInReplaceLeaderTimeBtnClicked, OnExitClubBtnClicked, OnJieSanClubBtnClicked, OnBtnSetRuleClicked, OnClubMailClick,
          OnJobRewardClick, OnClubShopClick, OnClubBossClick, OnClubSigninClick, OnClickJiZhua, OnEnterHallClick);

// The frame around the club's pages. It adds the number of applicants on their tab and the
// greeting of new members to what ClubPagesPanel does.
class UIClubInfoPanel : public ClubPagesPanel {
 public:
  CHILD(ClubPage, detailPage);
  CHILD(ClubPage, memberPage);
  CHILD(ClubPage, checkPage);
  CHILD(ClubPage, logPage);
  OPTIONAL_CHILD(ClubPage, warehousePage);  // rewards of the club's boss
  CHILD(SceneObject, objCheckCount);        // number of applicants, on their tab
  CHILD(Label, lblCheckCount);

  void _OnOpen(const Args& args) override {
    ClubPagesPanel::_OnOpen(args);
    // The number on the tab must be known before the player opens the page with the applicants, so
    // the panel itself requests them.
    RequestApplyClubMemberInfo(false);
    GreetNewMember();
  }

 protected:
  std::vector<Page> Pages() override {
    // The third value names the job flag that a tab requires. Refresh tests the same flag for the
    // number of applicants, so both must be changed together.
    std::vector<Page> pages{{"Club_Tab_Club", detailPage},
                            {"Club_Tab_Members", memberPage},
                            {"Club_Tab_Applicants", checkPage, &JobTemplateVO::agree},
                            {"Club_Tab_Log", logPage}};
    // The template may lack this page. It comes last, so the positions of the other tabs don't
    // depend on it.
    if (warehousePage) pages.push_back({"Club_Tab_Warehouse", warehousePage});
    return pages;
  }
  void Refresh() override {
    ClubPagesPanel::Refresh();
    auto applicants = club->applyClubMemberList.size();
    // Stored applicants alone aren't enough: a player whose job doesn't let him accept them sees
    // no number, even if the list holds some.
    objCheckCount->SetActive(applicants > 0 && MayI(&JobTemplateVO::agree));
    lblCheckCount->SetText(applicants);
  }
};
COMPONENT(UIClubInfoPanel, ClubPagesPanel);
PANEL(UIClubInfoPanel, UIPanelDefine::ClubInfoPanel);
BELONGS_TO(UIPanelDefine::ClubInfoPanel, Functions::Club);
BELONGS_TO_CLUB(UIPanelDefine::ClubInfoPanel, ClubFunctions::Hall);
