/*
 * Displays the name, level and size of clubs, and checks the names and flags that players enter.
 * ClubNameCtrl is filled by its caller and can show any club, while ClubInfoCtrl follows
 * CLUB_PUBLIC_INFO as long as it is enabled and reads the player's own club. The checks with a tip
 * report the first problem themselves, so the caller only has to stop on false.
 */
#include "club/hall/club_name.h"

#include "club/hall/club_data_center.h"
#include "club/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "staticdata/static_data_center.h"

using ClubDataCenter::club;
using NorvikLocalization::Get;

COMPONENT(ClubNameCtrl, Component);
COMPONENT(ClubInfoCtrl, Component);

// Each child may be missing, and only those present are filled.
void ClubNameCtrl::SetData(const std::string& clubName, int lv, int memberNumber, bool showSelfMark, int maxMemberNum) {
  if (lblClubName) {
    lblClubName->markup = false;
    lblClubName->SetText(clubName);
  }
  if (lblLv) lblLv->SetText(Str("Lv.", lv));
  auto level = ClubTemplateVODataCenter::GetTemplateVO(lv);
  // A maximum of 0 stands for the one of the club's level. With 12 members and a clubNum of 30 the
  // label reads "12/30"; if the level is unknown too, just "12".
  if (maxMemberNum == 0 && level) maxMemberNum = level->clubNum;
  if (lblMember) lblMember->SetText(maxMemberNum > 0 ? Str(memberNumber, '/', maxMemberNum) : std::to_string(memberNumber));
  if (selfMark) selfMark->SetActive(showSelfMark);
}

void ClubInfoCtrl::OnEnabled() {
  DynamicDataCenter::RequestData(EmDataType::CLUB_PUBLIC_INFO, Bound(this, &ClubInfoCtrl::OnClubInfoReceived), true);
}
void ClubInfoCtrl::OnDisabled() {
  // Has to name the same object and method as OnEnabled, so that the callback registered there is
  // the one removed.
  DynamicDataCenter::RemoveCallBack(EmDataType::CLUB_PUBLIC_INFO, Bound(this, &ClubInfoCtrl::OnClubInfoReceived));
}
void ClubInfoCtrl::OnClubInfoReceived(const Args&) {
  // The event's arguments are ignored, so clubInfo must be up to date before the event is sent.
  if (!club->clubInfo) return;
  auto& info = *club->clubInfo;
  lblClubName->markup = false;
  lblClubName->SetText(info.clubName);
  lblClubLevel->SetText(Str("Lv.", info.lv));
  auto level = ClubTemplateVODataCenter::GetTemplateVO(info.lv, true);
  if (!level) return;
  // With 300 of 500 the label reads "300/500" and the bar is at 0.6; at exactly 500 it reads
  // "MAX". The lower bound of 1 keeps a level with 0 in the table from causing a division by zero.
  lblClubScore->SetText(info.clubExp == level->clubExp ? "MAX" : Str(info.clubExp, '/', level->clubExp));
  sliderClubScore->value = static_cast<float>(info.clubExp) / static_cast<float>(std::max(level->clubExp, 1));
}

namespace ClubNames {
// Returns false so that it can follow a check after ||, where it runs only if the check has
// failed.
static bool Refuse(const char* why) {
  Tip(why);
  return false;
}
// Gives no tip. A line break is refused at any length, and a text of exactly the longest length
// still fits.
bool Fits(const std::string& text, int longest) {
  return text.find('\n') == text.npos && MUtils::GetCharactorCount(text) <= longest;
}
// The trimmed text is used for this test alone. Blanks around a name stay in it and count towards
// its length in Fits.
bool IsWritten(const std::string& text, const char* orElse) { return !MUtils::Trim(text).empty() || Refuse(orElse); }
bool IsGoodName(const std::string& name) {
  if (!IsWritten(name, "ClubRename_NoInput")) return false;
  return Fits(name, StaticDataCenter::GetConstVO()->club.club_name_max) || Refuse("ClubRename_WordCountLimit");
}
// Reports a missing name or flag before one that is too long.
bool AreGood(const std::string& name, const std::string& flag) {
  // IsGoodName tests for a missing name again, which can't fail at that point, so what it adds is
  // the length.
  if (!IsWritten(name, "ClubRename_NoInput") || !IsWritten(flag, "ClubFlag_NoInput") || !IsGoodName(name)) return false;
  return Fits(flag, StaticDataCenter::GetConstVO()->club.club_name_symbol_max) || Refuse("ClubFlag_DefaultText");
}
std::string OneLine(std::string text) {
  std::ranges::replace(text, '\n', ' ');
  return text;
}
// Removes what precedes the first dot, but only if isCombineServer is above 0: "s1.A.B" becomes
// "A.B". A name without a dot stays as it is.
std::string Short(const std::string& name) {
  auto dot = name.find('.');
  return SystemDataCenter::isCombineServer > 0 && dot != name.npos ? name.substr(dot + 1) : name;
}
}  // namespace ClubNames
