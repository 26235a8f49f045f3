/*
 * Shows the club's members and applicants as lists, and a single member as a card with buttons to
 * manage him. The pages request their data in Open and draw it from club in Show, which
 * ClubPagesPanel calls when something changes. The card copies its member into member_, and its
 * buttons act on that copy after a confirmation. Refused requests load the list again, so that the
 * screen catches up with the server.
 */
#include "club/hall/club_messages.h"
#include "club/ids.h"
#include "club/members/club_pages.h"
#include "club/members/job_awards.h"
#include "club/members/member_item.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "net/server_time.h"
#include "player/absence.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"

using namespace ClubDataCenter;
using ClubJobAwardDataCenter::GetNameByType;
using NorvikLocalization::Get;

// Pages with the club's members and applicants.

namespace {
// Being online takes precedence over lastLoginTime, which is in milliseconds like the server's
// clock.
std::string LastSeen(const ClubMemberInfoBean& member) {
  if (member.isOnline == 1) return Get("Club_Member_Online");
  return TellAbsence(SystemDataCenter::Now() - member.lastLoginTime);
}
// Lists show long absences only roughly. A member's card shows the number of days.
std::string LastSeenExactly(const ClubMemberInfoBean& member) {
  constexpr int64_t day = 86'400'000;
  // Whole days, rounded down: 36 hours give 1, while 20 hours give 0 and fall back to the wording
  // of the lists.
  int64_t days = (SystemDataCenter::Now() - member.lastLoginTime) / day;
  return member.isOnline == 1 || days < 1 ? LastSeen(member) : Get("Club_Offline_{0}days_Before", days);
}
}  // namespace

COMPONENT(ClubMemberItemCtrl, UISuperGridItemCtrl);
void ClubMemberItemCtrl::Show() {
  player->Show({data.uid, data.roleName, data.headIcon, data.headFrameId, data.roleLv, data.vipLv, MemberOf(data),
                Bound(this, [this] { OnClick(); })});  // a tap on the portrait does the same as a tap on the row
  auto job = JobTemplateVODataCenter::GetTemplateVO(data.title, true);
  lblJob->SetText(GetNameByType(data.title));
  // A job without a row or icon must hide the image, or a cell that is filled again would keep the
  // icon of the member before.
  job && job->jobIcon > 0 ? iconLeader->SetImage(job->jobIcon) : iconLeader->HideImage();
  // With 120 yesterday and 30 today the label reads 120 (+30) in two colours; with nothing today
  // it reads 120.
  auto given = Str("[c9a8f0]", data.yestContribute, "[-]");
  if (data.todayContribute > 0) given += Str(" (+[8fe08a]", data.todayContribute, "[-])");
  lblYesterdayAttribution->SetText(given);
  lblLastLogin->SetText(data.uid == Session::roleKey ? Get("Club_Member_MySelf") : LastSeen(data));
}

class UIClubInfoMemberPage : public ClubPage {
 public:
  CHILD(UISuperGrid, allClubMemberGrid);
  TEMPLATE(ClubMemberItemCtrl, memberItem);

  void OnCreate() override { allClubMemberGrid->SetCallBackFunction(this, &UIClubInfoMemberPage::OnClubMemberItemClicked); }
  void Open() override {
    AskUntilTold(*this, [] { return RequestClubMemberLstInfo(false); });
  }
  void Show() override { allClubMemberGrid->SetInfoList(club->myClubMemberList, memberItem); }
  void OnClubMemberItemClicked(ClubMemberItemCtrl* cell) {
    // Copies the id because the card may open later, when the reply arrives, and the cell may show
    // another member by then.
    auto showCard = [uid = cell->data.uid] {
      OpenPanel(UIPanelDefine::ClubMemberDetailInfoPanel, uid, OtherPlayerInfoType::Club);
    };
    auto asked = OtherPlayerDataCenter::RequestOtherRole(cell->data.uid, OtherPlayerInfoType::Club);
    asked.IsOpen() ? asked.IfTaken(Bound(this, showCard)) : showCard();  // recent data isn't requested again
  }
};
COMPONENT(UIClubInfoMemberPage, ClubPage);

// A member's card, with buttons for what the player's job allows.
class ClubMemberDetailInfoPanel : public OtherPlayerInfoPanel {
 public:
  CHILD(Label, lblLevel);
  CHILD(Label, lblJob);
  CHILD(Label, lblGX);
  CHILD(Label, lblLastLoginTime);
  CHILD(Grid, acts);
  CHILD(SceneObject, btnRemoveFromClub);
  CHILD(SceneObject, btnSetAsClubLeader);
  CHILD(SceneObject, btnJiangZhi);  // makes a vice leader an ordinary member
  CHILD(SceneObject, btnRenMing);   // makes the member a vice leader

  void _OnOpen(const Args& args) override {
    OtherPlayerInfoPanel::_OnOpen(args);
    // Fills the card from the list that is already loaded; the events below keep it up to date.
    ShowMember();
    // Another leader may change the member's job while the card is open, and the player's own job may change.
    Follow(EmDataType::CLUB_MEMBER_INFO, &ClubMemberDetailInfoPanel::Refresh, false);
    Follow(EmDataType::CLUB_PERSONAL_INFO, &ClubMemberDetailInfoPanel::ShowMember, false);
  }
  void onRemoveFromClubClick() {
    Ask("Club_Remove_Member_From_Club", [uid = member_.uid] { return ClubCGMessage::CG_Evict_Club(uid, ClubId(), true); });
  }
  void onSetAsLeaderClick() {
    auto rules = StaticDataCenter::GetClubConstVO();
    // Either the level or the VIP level is enough. If 30 and 3 are needed, a member of level 20
    // with VIP 4 passes, and one with VIP 2 gets the tip.
    if (member_.roleLv < rules->createLv && member_.vipLv < rules->createVip)
      return Tip("Club_SetAsLeaderLeader_LevelLess", rules->createVip, rules->createLv);
    Ask("Club_SetAsLeader_ConfirmNotice", [uid = member_.uid] { return ClubCGMessage::CG_Abdicate_Club(uid, ClubId(), true); });
  }
  void onJiangZhiClick() {
    Ask("Club_Confirm_Remove_SecondLeader",
        [uid = member_.uid] { return ClubCGMessage::CG_Cancle_ViceLead(ClubId(), uid, true); });
  }
  void onRenMingClick() {
    Ask("Club_Confirm_RenMing_SecondLeader",
        [uid = member_.uid] { return ClubCGMessage::CG_Appoint_ViceLead(ClubId(), uid, true); });
  }

 private:
  // A change in the list closes the card if its member is gone. A change of the player's own data
  // only redraws it.
  void Refresh() { GetClubMemberInfo(Uid()) ? ShowMember() : CloseClick(); }
  void ShowMember() {
    auto* found = GetClubMemberInfo(Uid());
    // An empty record replaces a member who isn't found, so the lines below need no null checks
    // and the buttons end up hidden.
    member_ = found ? *found : ClubMemberInfoBean();
    lblLevel->SetText(found ? Str("Lv.", member_.roleLv) : "");  // empty if the member has left the club
    lblJob->SetText(found ? GetNameByType(member_.title) : "");
    lblGX->SetText(member_.totalContribute);
    lblLastLoginTime->SetText(found ? LastSeenExactly(member_) : "");
    bool isOther = found && member_.uid != Session::roleKey, isDeputy = member_.title == JOB_FUZHANGLAO;
    // Smaller titles are higher jobs, so a member can expel only those below himself: title 2 can
    // expel title 4, but not 1 or another 2.
    btnRemoveFromClub->SetActive(isOther && MayI(&JobTemplateVO::expel) && club->myInfo->title < member_.title);
    btnSetAsClubLeader->SetActive(isOther && MayI(&JobTemplateVO::demise));
    // This button and the next depend on isDeputy in opposite ways, so at most one of them is
    // visible.
    btnJiangZhi->SetActive(isOther && MayI(&JobTemplateVO::demotion) && isDeputy);
    btnRenMing->SetActive(isOther && MayI(&JobTemplateVO::appoint) && !isDeputy);
    // Has the grid arrange its buttons again, since some may just have appeared or vanished.
    acts->dirty = true;
  }
  // The callers capture the uid when the button is pressed, so an update of member_ while the
  // question is open can't redirect the request. Unlike the leader's component on the card, this
  // leaves the card open; Refresh closes it once the member is off the list.
  void Ask(const char* question, std::function<Asked()> act) {
    auto then = [act = std::move(act)] {
      act().IfRefused([] { RequestClubMemberLstInfo(true); });  // the member may have left the club
    };
    // The name is a player's own words, so it goes into the question as plain text.
    MUtils::ShowNotice(Get(question, MUtils::Literal(member_.roleName)), then, nullptr);
  }
  ClubMemberInfoBean member_;
};
COMPONENT(ClubMemberDetailInfoPanel, OtherPlayerInfoPanel, onRemoveFromClubClick, onSetAsLeaderClick, onJiangZhiClick,
          onRenMingClick);
PANEL(ClubMemberDetailInfoPanel, UIPanelDefine::ClubMemberDetailInfoPanel);

class ClubMemberCheckItemCtrl : public UISuperGridCell<ApplyMemberInfoBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(SceneObject, btnRefuse);
  CHILD(SceneObject, btnAgreen);

  void Show() override {
    player->Show({data.uid, data.roleName, data.headIcon, data.headFrameId, data.roleLv, data.vipLv, MemberOf(data)});
    // The two rights are separate: a job can allow accepting applicants without refusing them, or
    // the reverse.
    btnAgreen->SetActive(MayI(&JobTemplateVO::agree));
    btnRefuse->SetActive(MayI(&JobTemplateVO::refuse));
  }
  // The request takes a list of ids, here with one entry; OnBtnOneKeyRefuseClicked sends the same
  // request with all of them.
  void OnRefuseApplyBtnClicked() { ClubCGMessage::CG_Reject_Apply({data.uid}, ClubId(), true).IfRefused(AskForApplicants); }
  void OnAgreenApplyBtnClicked() { ClubCGMessage::CG_Accept_Apply(data.uid, ClubId(), true).IfRefused(AskForApplicants); }
};
COMPONENT(ClubMemberCheckItemCtrl, UISuperGridItemCtrl, OnRefuseApplyBtnClicked, OnAgreenApplyBtnClicked);

// The players who want to join.
class ClubAuditPanel : public ClubPage {
 public:
  CHILD(UISuperGrid, auditGrid);
  TEMPLATE(ClubMemberCheckItemCtrl, auditItem);
  CHILD(Label, limitLbl);
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, applyBtn);  // refuses all applications
  CHILD(SceneObject, btnSetRule);

  void Open() override {
    AskUntilTold(*this, [] { return RequestApplyClubMemberInfo(true); });
  }
  void Show() override {
    auto& applicants = club->applyClubMemberList;
    auditGrid->SetInfoList(applicants, auditItem);
    emptyObj->SetActive(applicants.empty());
    applyBtn->SetActive(!applicants.empty());
    btnSetRule->SetActive(MayI(&JobTemplateVO::setup));
    // The list doesn't need clubInfo, but the condition does, so the label keeps its text until
    // the club's data is there.
    if (!club->clubInfo) return;
    auto& rule = club->clubInfo->clubLimitJoinBean;
    // If nobody may join, the level is meaningless and left out. Otherwise the text gives the
    // level and whether an application is needed.
    limitLbl->SetText(rule.limitCond == FORBIDDEN_ANYONE_ENTER
                          ? MUtils::Format("({0})", Get("FORBIDDEN_ANYONE_ENTER"))
                          : Get("Club_Join_Condition_Level{0}{1}", rule.limitLv,
                                Get(rule.limitCond == NEED_APPLY ? "NEED_APPLY" : "ALLOW_ANYONE_ENTER")));
  }
  // Refuses those in the list at the moment of the click, in a single request. An empty list sends
  // nothing.
  void OnBtnOneKeyRefuseClicked() {
    std::vector<int64_t> all;
    for (auto& one : club->applyClubMemberList) all.push_back(one.uid);
    if (!all.empty()) ClubCGMessage::CG_Reject_Apply(all, ClubId(), true).IfRefused(AskForApplicants);
  }
  void OnBtnSetRuleClicked() { OpenPanel(UIPanelDefine::ClubJoinSettingPanel); }
};
COMPONENT(ClubAuditPanel, ClubPage, OnBtnOneKeyRefuseClicked, OnBtnSetRuleClicked);
