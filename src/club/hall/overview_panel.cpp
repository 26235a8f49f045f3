/*
 * Puts the main facts about the player's club on one screen, with buttons that lead to its other
 * functions. On opening, the panel draws what the shared club object already holds, and requests
 * the members; later events for public info, notice and members each redraw their own part. Most
 * buttons just open another panel, while quitting asks for confirmation and then sends a request.
 */
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/hall/ids.h"
#include "club/hall/notice_board.h"
#include "club/ids.h"
#include "club/members/member_item.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/ids.h"
#include "player/other_player.h"
#include "player/shops/combine_shops.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

// An overview of the club on one screen: name, members, and buttons for everything that it offers.
class ClubHobbyUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, clubNameLbl);
  CHILD(Label, clubIdLbl);
  CHILD(Label, clubMemberLbl);
  CHILD(Label, clubLvLbl);
  CHILD(Label, clubLvExpLbl);
  CHILD(ProgressBar, clubExpProgBar);
  CHILD(Label, clubAnouncementLbl);
  CHILD(UISuperGrid, clubMemberGrid);
  TEMPLATE(ClubMemberItemCtrl, clubMemberItem);
  // Some templates have these buttons. They stay hidden here; the club's main panel shows them to members who may use them.
  OPTIONAL_CHILD(SceneObject, emailBtn);
  OPTIONAL_CHILD(SceneObject, requestListBtn);
  OPTIONAL_CHILD(SceneObject, clubAdvBtn);
  OPTIONAL_CHILD(SceneObject, clubQuitBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // A template without one of these buttons yields a null pointer here, so each is tested before
    // use.
    for (auto* button : {emailBtn.Get(), requestListBtn.Get(), clubAdvBtn.Get(), clubQuitBtn.Get()})
      if (button) button->SetActive(false);
    // The club's name and notice are written by players, so tags in them must stay plain text.
    clubNameLbl->markup = clubAnouncementLbl->markup = false;
    clubMemberGrid->SetCallBackFunction(this, &ClubHobbyUIPanel::ClubMemberClick);
    Follow(EmDataType::CLUB_PUBLIC_INFO, &ClubHobbyUIPanel::UpdateData);
    Follow(EmDataType::CLUB_NOTICE_INFO, &ClubHobbyUIPanel::UpdateNotice);
    Follow(EmDataType::CLUB_MEMBER_INFO, &ClubHobbyUIPanel::UpdateMember);
    AskUntilTold(*this, [] { return RequestClubMemberLstInfo(false); });
    // Draws at once from the data at hand, so the screen isn't blank until the server answers.
    UpdateData();
    UpdateNotice();
    // A fresh opening starts at the first member. Later updates go through UpdateMember, which
    // keeps the scroll position.
    ShowMembers(true);
    // Called at every opening; the limit to one greeting lies in the function itself.
    GreetNewMember();
  }
  void ClubMemberClick(ClubMemberItemCtrl* item) {
    // True for the holder of JOB_ZHANGMEN who clicks somebody else. Then the player's panel is
    // opened with the extra type Club; on the leader's own row, and for other members, it gets the
    // uid alone.
    bool leads = club->myInfo && club->myInfo->title == JOB_ZHANGMEN && item->data.uid != Session::roleKey;
    OpenPanel(UIPanelDefine::OtherPlayerInfoPanel,
              leads ? Args::Of(item->data.uid, OtherPlayerInfoType::Club) : Args::Of(item->data.uid));
  }
  void OnClubHelpClick() { UIHelpPanel::Show(Get("Club_ClubInfoHelp")); }
  void OnRequestListClick() { OpenPanel(UIPanelDefine::ClubAuditPanel); }
  void OnAdvClick() { OpenPanel(UIPanelDefine::ClubRecruitPanel); }
  void OnJobRewardClick() { OpenPanel(UIPanelDefine::ClubJobAwardMainUIPanel); }
  void OnClubShopClick() { OpenShop(CombineShopType::CLUBSHOP); }
  void OnClubMailClick() { OpenPanel(UIPanelDefine::ClubEmailPanel); }
  void OnClubSettingClick() { OpenPanel(UIPanelDefine::ClubJoinSettingPanel); }
  void OnClubBossClick() { OpenPanel(UIPanelDefine::ClubBossMainPanel); }
  void OnClubRecordClick() { OpenPanel(UIPanelDefine::ClubLogUIPanel); }
  void OnClubSigninClick() { OpenPanel(UIPanelDefine::ClubContributePanel); }
  void OnClickJiZhua() {
    // The notice travels as an argument, so nothing opens before it has arrived.
    if (club->noticeInfo) OpenPanel(UIPanelDefine::ClubNoticeUIPanel, club->noticeInfo->affiche);
  }
  void OnClickQuit() {
    MUtils::ShowNotice(
        Get("ConfirmQuitClub"),
        [] {
          // Tested when the player confirms, not when the question appears: the club's data may
          // have gone while the question was open.
          if (club->clubInfo) ClubCGMessage::CG_Quit_Club(ClubId(), true);
        },
        nullptr);
  }

 private:
  void UpdateData() {
    // Public info may still be missing at the first call from _OnOpen. The labels then wait for
    // the event.
    if (!club->clubInfo) return;
    auto& info = *club->clubInfo;
    clubNameLbl->SetText(info.clubName);
    clubIdLbl->SetText(Get("General_ID", info.id));
    clubMemberLbl->SetText(Str(info.memberNum, '/', info.maxMemberNum));
    clubLvLbl->SetText(Get("Mineral_Lv", info.lv));
    auto level = ClubTemplateVODataCenter::GetTemplateVO(info.lv);
    // Without a row for this level, name, id, members and level are already up to date, while the
    // bar and its label keep their last state.
    if (!level) return;
    // The bar takes a fraction: 250 of 1000 gives 0.25. The lower bound of 1 avoids a division by
    // zero if the table holds 0.
    clubExpProgBar->value = static_cast<float>(info.clubExp) / static_cast<float>(std::max(level->clubExp, 1));
    clubLvExpLbl->SetText(Str(info.clubExp, '/', level->clubExp));
  }
  void UpdateNotice() {
    // Until the notice is there, the label stays as it is.
    if (club->noticeInfo) clubAnouncementLbl->SetText(club->noticeInfo->affiche);
  }
  void UpdateMember() { ShowMembers(false); }
  // Shared by opening and updating, which differ just in whether the list jumps back to its top.
  void ShowMembers(bool fromTop) { clubMemberGrid->SetInfoList(club->myClubMemberList, clubMemberItem, false, fromTop); }
};
COMPONENT(ClubHobbyUIPanel, UIPanelCtrlBase, OnClubHelpClick, OnRequestListClick, OnAdvClick, OnJobRewardClick, OnClubShopClick,
          OnClubMailClick, OnClubSettingClick, OnClubBossClick, OnClubRecordClick, OnClubSigninClick, OnClickJiZhua, OnClickQuit);
PANEL(ClubHobbyUIPanel, UIPanelDefine::ClubHobbyUIPanel);
