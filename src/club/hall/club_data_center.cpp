/*
 * Keeps the state of the player's club and answers what he can use and do in it. Other modules
 * register their own resets through AtLeavingClub; RemoveAllData runs these and then takes the
 * club's events off the data bus, so that neither source brings back the former club. Access
 * depends on the club's level for a function and on the player's job for a right. Where the club's
 * own data hasn't arrived yet, the role's record stands in for the level and the contribution.
 */
#include "club/hall/club_data_center.h"

#include "club/boss/ids.h"
#include "club/dice/ids.h"
#include "club/donation/ids.h"
#include "club/hall/club_messages.h"
#include "club/hall/ids.h"
#include "club/ids.h"
#include "club/instance/ids.h"
#include "club/members/ids.h"
#include "club/red_packet/ids.h"
#include "club/score/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "ui/panel.h"
#include "ui/purse.h"

namespace ClubDataCenter {
PerMember<ClubState> club;

// The list is created on the first call because PerMember objects are globals that register in
// their constructors. A plain global vector might not exist yet when one in another source file is
// constructed.
static std::vector<std::function<void()>>& Resets() {
  static std::vector<std::function<void()>> resets;
  return resets;
}
int32_t ClubId() { return RoleDataCenter::Info().clubId; }
// Entries are never removed, and the one of a PerMember holds its this pointer. Such an object
// therefore has to live as long as the program.
void AtLeavingClub(std::function<void()> reset) { Resets().push_back(std::move(reset)); }
void RemoveAllData() {
  for (auto& reset : Resets()) reset();
  // The data bus keeps the last event of each type. Those about the former club are removed.
  using namespace EmDataType;
  // The reset of a PerMember doesn't touch the bus, so each type has to be named here. A new event
  // about the player's club must be added by hand, or a screen could still be given the old club's
  // data.
  for (auto type : {CLUB_LIST,
                    CLUB_SEARCH_LIST,
                    CLUB_PUBLIC_INFO,
                    CLUB_PERSONAL_INFO,
                    CLUB_NOTICE_INFO,
                    CLUB_MEMBER_INFO,
                    CLUB_LOG_INFO,
                    CLUB_APPLY_LIST,
                    CLUB_CONTRIBUTION_STATE,
                    CLUB_SCORE_REWARD,
                    CLUB_CONTRIBUTION,
                    CLUB_RECEIVE_LIMIT_SHOP,
                    CLUB_UPDATE_LIMIT_SHOP,
                    CLUB_BUY_LIMIT_SHOP,
                    CLUB_SHOW_RANK,
                    ARMY_BOSS_INFOLIST,
                    ARMY_BOSS_HURTRANKLIST,
                    ARMY_BOSS_BUYCOUNT,
                    ARMY_BOSS_WAREHOUSE,
                    ARMY_BOSS_FENFAITEM,
                    ARMY_BOSS_REWARDLIST,
                    ARMY_BOSS_GETREWARD,
                    ARMY_BOSS_GETBattleREWARD,
                    ARMY_BOSS_RANKING,
                    CLUB_REDPACKET_SEND_TIMES,
                    CLUB_REDPACKET_PICK_TIMES,
                    CLUB_ROLE_REDPACKET_INFO,
                    CLUB_MY_REDPACKET_INFO,
                    CLUB_CLUB_REDPACKET_INFO,
                    CLUB_BATTLE_ENTER,
                    CLUB_BATTLE_PVP_RANK,
                    CLUB_BATTLE_MY_INSPIRE,
                    CLUB_BATTLE_BUY_CHALLENGE,
                    CLUB_BATTLE_SEL_LEVEL,
                    CLUB_BATTLE_ALL_INSPIRE,
                    CLUB_BATTLE_MY_HERO,
                    CLUB_BATTLE_HERO_UPDATE,
                    CLUB_BATTLE_CLUB_RANK,
                    CLUB_BATTLE_HERO_IN,
                    CLUB_BATTLE_CHALLENGE,
                    CLUB_BATTLE_STATUS,
                    CLUB_DONATION_MAINDATA,
                    CLUB_DONATION_DEBRISDATA,
                    ShakeData,
                    ShakeBestPlayer})
    DynamicDataCenter::RemoveDataMark(type);
}

// While the list is fresh and isImmediately is false, nothing is sent and an empty Asked is
// returned. The countdown is only read here, not started.
Asked RequestClubMemberLstInfo(bool isImmediately) {
  bool asks = isImmediately || club->membersAreFresh.IsOver();
  return asks ? ClubCGMessage::CG_Get_Club_Member_Info(ClubId(), true) : Asked();
}
Asked RequestApplyClubMemberInfo(bool isImmediately) {
  bool asks = isImmediately || club->applicantsAreFresh.IsOver();
  return asks ? ClubCGMessage::CG_Get_Apply_Info(ClubId(), true) : Asked();
}
// The pointer leads into myClubMemberList, so it is valid only until that list is changed or
// reset. Use it at once and don't store it.
const ClubMemberInfoBean* GetClubMemberInfo(int64_t uid) {
  auto member = std::ranges::find(club->myClubMemberList, uid, &ClubMemberInfoBean::uid);
  return member == club->myClubMemberList.end() ? nullptr : &*member;
}

bool IsClubFunctionOpened(int functionID) {
  auto& role = RoleDataCenter::Info();
  // These checks go from general to particular. Without a club everything is closed, even for id
  // 0; with one, an id below 1 is open and needs no row.
  if (functionID == ClubFunctions::WuExploit || role.clubId < 1) return false;
  if (functionID < 1) return true;
  auto row = ClubFunctionTemplateVODataCenter::GetTemplateVO(functionID, true);
  // An unknown function counts as closed. The level in clubInfo goes before the role's clubLv:
  // with openLv 3, a clubLv of 3 opens the function while clubInfo is null, but a clubInfo with
  // level 2 closes it.
  return row && (club->clubInfo ? club->clubInfo->lv : role.clubLv) >= row->openLv;
}
// A member gets the function's own hint, anyone else the message that he is no longer in a club.
// An id without a row gives no tip.
static void TellWhyClosed(int functionID) {
  if (auto row = ClubFunctionTemplateVODataCenter::GetTemplateVO(functionID))
    Tip(ClubId() > 0 ? row->clickTips : "Club_You_Exited_Club");
}
bool IsClubFunctionOpenedAndShowTips(int functionID) {
  bool isOpen = IsClubFunctionOpened(functionID);
  if (!isOpen) TellWhyClosed(functionID);
  return isOpen;
}
// False as long as the job's row is unknown. Only the value 1 grants a right.
bool MayI(int JobTemplateVO::*right) { return club->myJobTempData && *club->myJobTempData.*right == 1; }

ANSWERS(UIPanelManagerBase::isClubFunctionOpen, IsClubFunctionOpened);
KEEPS(CLUB_PUBLIC_INFO, [](int kind, int) -> std::optional<int64_t> {
  // An empty result means that this kind isn't kept here, while 0 is a real answer: the club's
  // experience before clubInfo has arrived.
  if (kind != ItemKinds::ClubExp) return std::nullopt;
  return club->clubInfo ? club->clubInfo->clubExp : 0;
});
// The role's own record is used until the club has sent newer data.
KEEPS(CLUB_PERSONAL_INFO, [](int kind, int) -> std::optional<int64_t> {
  // Both kinds are answered with the same number, curContribute.
  if (kind != ItemKinds::ClubContribute && kind != ItemKinds::OwnFeats) return std::nullopt;
  return (club->myInfo ? *club->myInfo : RoleDataCenter::Info().myInfo).curContribute;
});
}  // namespace ClubDataCenter
