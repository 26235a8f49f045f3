/*
 * Lets the club's leader appoint or demote a vice leader, hand over the club or expel a member
 * from that player's card. The actions share Ask, which sends the request once the question is
 * confirmed and closes the card without waiting for the reply. A refusal loads the members again,
 * because the list may be out of date.
 */
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "core/localization.h"
#include "core/notices.h"
#include "player/other_player.h"
#include "ui/buttons.h"

using namespace ClubDataCenter;

// What the club's leader can do with the member whose card he looks at.
class OtherPlayerInfoPanel_club : public Component {
 public:
  CHILD(UIButton3, giveJobBtn);

  void OnEnabled() override {
    auto* member = GetClubMemberInfo(Uid());
    if (!member) return;
    // One button serves both directions; OnJobChange tests the same title to choose the request.
    giveJobBtn->normalText = member->title == JOB_FUZHANGLAO ? "Club_ResetJob" : "Club_GiveJob";
    giveJobBtn->BeNormal();
  }
  void OnJobChange() {
    auto* member = GetClubMemberInfo(Uid());
    if (!member || member->title == JOB_ZHANGMEN) return;
    if (member->title == JOB_FUZHANGLAO)
      Ask("club_sureResetJob",
          [](int64_t uid) { ClubCGMessage::CG_Cancle_ViceLead(ClubId(), uid, true).IfRefused(AskForMembers); });
    else
      Ask("club_sureGiveJob",
          [](int64_t uid) { ClubCGMessage::CG_Appoint_ViceLead(ClubId(), uid, true).IfRefused(AskForMembers); });
  }
  void OnGiveClub() {
    Ask("club_sureGiveClub", [](int64_t uid) { ClubCGMessage::CG_Abdicate_Club(uid, ClubId(), true).IfRefused(AskForMembers); });
  }
  void OnKickOut() {
    Ask("club_sureKickOut", [](int64_t uid) { ClubCGMessage::CG_Evict_Club(uid, ClubId(), true).IfRefused(AskForMembers); });
  }

 private:
  OtherPlayerInfoPanel& Card() const { return *Owner().GetInParents<OtherPlayerInfoPanel>(); }
  int64_t Uid() const { return Card().Uid(); }
  void Ask(const char* question, void (*act)(int64_t uid)) {
    MUtils::ShowNotice(
        question,
        [act, uid = Uid(), card = Handle<OtherPlayerInfoPanel>(&Card())] {
          act(uid);
          if (card) card->CloseClick();
        },
        nullptr);
  }
};
COMPONENT(OtherPlayerInfoPanel_club, Component, OnJobChange, OnGiveClub, OnKickOut);
