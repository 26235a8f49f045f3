#include "club/hall/club_data_center.h"

#include "club/hall/club_messages.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "player/role_data_center.h"
#include "ui/panel.h"
#include "ui/purse.h"

namespace ClubDataCenter {
static std::vector<std::function<void()>>& Resets() {
  static std::vector<std::function<void()>> resets;
  return resets;
}
int32_t ClubId() { return RoleDataCenter::Info().clubId; }
void AtLeavingClub(std::function<void()> reset) { Resets().push_back(std::move(reset)); }
void RemoveAllData() {
  for (auto& reset : Resets()) reset();
  // What was told of it is news no more.
  using enum EmDataType;
  for (auto type = CLUB_LIST; type <= CLUB_DONATION_DEBRISDATA; type = static_cast<EmDataType>(static_cast<int32_t>(type) + 1))
    DynamicDataCenter::RemoveDataMark(type);
  for (auto type : {ShakeData, ShakeBestPlayer}) DynamicDataCenter::RemoveDataMark(type);
}

void RequestClubMemberLstInfo(bool isImmediately) {
  if (isImmediately || Clock::MonotonicMs() > club->membersFreshUntil) ClubCGMessage::CG_Get_Club_Member_Info(ClubId(), true);
}
void RequestApplyClubMemberInfo(bool isImmediately) {
  if (isImmediately || Clock::MonotonicMs() > club->applicantsFreshUntil) ClubCGMessage::CG_Get_Apply_Info(ClubId(), true);
}
const ClubMemberInfoBean* GetClubMemberInfo(int64_t uid) {
  auto member = std::ranges::find(club->myClubMemberList, uid, &ClubMemberInfoBean::uid);
  return member == club->myClubMemberList.end() ? nullptr : &*member;
}

bool IsClubFunctionOpened(int functionID) {
  auto& role = RoleDataCenter::Info();
  if (functionID == ClubFunctions::WuExploit || role.clubId < 1) return false;
  if (functionID < 1) return true;
  auto row = ClubFunctionTemplateVODataCenter::GetTemplateVO(functionID, true);
  return row && (club->clubInfo ? club->clubInfo->lv : role.clubLv) >= row->openLv;
}
static void TellWhyClosed(int functionID) {
  if (auto row = ClubFunctionTemplateVODataCenter::GetTemplateVO(functionID))
    UIPopTipsManager::PopText(NorvikLocalization::Get(row->clickTips));
}
bool IsClubFunctionOpenedAndShowTips(int functionID) {
  bool isOpen = IsClubFunctionOpened(functionID);
  if (!isOpen) TellWhyClosed(functionID);
  return isOpen;
}
bool MayI(int JobTemplateVO::*right) { return club->myJobTempData && *club->myJobTempData.*right == 1; }

[[maybe_unused]] static const bool guardsPanels =
    (UIPanelManagerBase::clubFunctionGate = {IsClubFunctionOpened, TellWhyClosed}, true);
KEEPS(CLUB_PUBLIC_INFO, [](int kind, int) -> std::optional<int64_t> {
  if (kind != ItemKinds::ClubExp) return std::nullopt;
  return club->clubInfo ? club->clubInfo->clubExp : 0;
});
}  // namespace ClubDataCenter
