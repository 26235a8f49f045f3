/*
 * Stores the sign-in tracks and works out from them which days are signed, open or still to come.
 * A full list from the server replaces everything, while the answer to a signing replaces just the
 * track of its type. Both are stored before the data bus is told, since the red dot and the
 * screens calculate from the stored list. Fewer than two tracks count as the week, more as the
 * month.
 */
#include "commerce/sign_in/sign_in_logic.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "city/sign_in_button.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/granted_rewards.h"
#include "player/material_origin_panel.h"
#include "player/notification_manager.h"
#include "staticdata/commerce/daily_rewards.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

using namespace SignInLogic;

WHEN_OPENED(Functions::SignIn, AskUntilTold([] { return SignInCGMessage::CG_Show_SignIn(false); }));
FETCH(SignInData, SignInCGMessage::CG_Show_SignIn(true));
OFFERED(Functions::SignIn, IsSignInShow());
ANSWERS(MaterialOriginPanel::isSignInShow, IsSignInShow);

static const RedPointRule signInDot("SignInCanSign", {EmDataType::SignInData}, [] { return !IsTodaySignIned(); });
ANSWERS(MainCityUIPanelSigninBtn::days, [] {
  bool isFirst = IsSevenDaySignIn() && HasData();
  return MainCityUIPanelSigninBtn::Days{isFirst, isFirst ? GetSignInDays(signInDataList->front()) : 0};
});

void SignInLogic::OnSignInDataReceived(const GC_Show_SignIn_Msg& message) {
  *signInDataList = message.signInList;
  // The reminder is calculated from the list, so the new one must be in place already.
  NotificationManager::SetSignInNotify(LeftTimeToSecondDaySignIn());
  DynamicDataCenter::ReceiveData(EmDataType::SignInData);
  MainCityUIPanel::RefreshOffers();
}
void SignInLogic::OnSingInDataUpdated(const GC_SignIn_Msg& message) {
  auto& signedToday = message.signInInfo;
  for (auto& track : *signInDataList)
    if (track.type == signedToday.type) track = signedToday;
  DynamicDataCenter::ReceiveData(EmDataType::SignInData);
  // With day 3 just signed, GetSignInDays gives 3 and the rewards of day 3 are shown. A count of 0
  // matches no day, as the numbers begin at 1.
  for (auto& day : DaysOf(signedToday))
    if (day.number == GetSignInDays(signedToday)) SystemGCHandler::ShowGranted(day.rewards);
}
MESSAGES(SignInGCMessage);
void SignInGCMessage::CollectObservers() {
  On(OnSignInDataReceived);
  On(OnSingInDataUpdated);
}

namespace SignInLogic {
PerPlayer<std::vector<SignInInfo>> signInDataList;

constexpr int week = 7, month = 30;
// Bounds the server's number, so that the row numbers calculated from it can't overflow.
static int ProgressOf(const SignInInfo& track) { return std::clamp(track.progress, 0, 100'000); }
// Today's place in its week or month; 0: the track hasn't begun.
static int Today(const SignInInfo& track) {
  if (track.progress == 0 || (track.type == SignInTrack::Month && track.status == SignInState::NeedsPurchase)) return 0;
  auto row =
      track.type == SignInTrack::SevenDays ? Days7CheckinsTemplateVODataCenter::GetTemplateVO(track.progress, true) : nullptr;
  // Progress 10 in a row of round 2 gives 10 - 7 * (2 - 1) = 3, the third day of the second week.
  // Without a row the bounded progress itself is used.
  return row ? track.progress - week * (row->roundGroup - 1) : ProgressOf(track);
}
static void FillRewards(Day& day, int row) {
  if (day.track == SignInTrack::SevenDays) {
    auto gifts = Days7CheckinsTemplateVODataCenter::GetTemplateVO(row, true);
    for (size_t i = 0; gifts && i < gifts->rewards.size(); ++i) {
      if (!gifts->rewards[i]) continue;
      day.rewards.push_back(gifts->rewards[i]);
      // Empty slots are skipped for both lists, so shine keeps one entry for each reward, at the
      // same index.
      day.shine.push_back(i < gifts->Effect.size() && gifts->Effect[i] == 1);
    }
  } else if (auto gifts = Days30CheckinsTemplateVODataCenter::GetTemplateVO(row, true)) {
    day.rewards = {day.track == SignInTrack::Month ? gifts->rewards[0] : gifts->luxuryRewards[0]};
  }
}
int PictureOf(const SignInInfo& week) {
  auto row = Days7CheckinsTemplateVODataCenter::GetTemplateVO(week.progress, true);
  return row ? row->showPicture : 0;
}
std::vector<Day> DaysOf(const SignInInfo& track) {
  int today = Today(track), count = track.type == SignInTrack::SevenDays ? week : month;
  std::vector<Day> days;
  for (int number = 1; number <= count; ++number) {
    auto state = number < today ? SignInState::Signed : number == today ? track.status : SignInState::Later;
    // With progress 10 and today 3, the days 1 to 7 get the rows 8 to 14, which are also their
    // titles. A month starts at row 1.
    int row = track.type == SignInTrack::SevenDays ? ProgressOf(track) - today + number : number;
    days.push_back(
        {.track = track.type, .number = number, .title = row, .state = state, .isNext = today > 0 && number == today + 1});
    FillRewards(days.back(), row);
  }
  return days;
}
int GetSignInDays(const SignInInfo& track) {
  // Today counts only once it is signed. For a track that hasn't begun, 0 - 1 is raised to 0.
  return std::max(0, track.status == SignInState::Signed ? Today(track) : Today(track) - 1);
}
bool IsTodaySignIned() {
  // One track that is signed or hasn't begun is enough for true; an empty list gives false.
  return std::ranges::any_of(*signInDataList,
                             [](auto& track) { return track.status == SignInState::Signed || Today(track) == 0; });
}
bool IsSignInShow() {
  if (!IsSevenDaySignIn() || !HasData()) return false;
  auto& track = signInDataList->front();
  return Today(track) != 0 || track.status != SignInState::Signed;
}
void SignedIn(SignInTrack type) {
  // After a refusal the whole list is fetched again, so the screen returns to what the server
  // knows.
  SignInCGMessage::CG_SignIn(type, true).IfRefused([] { SignInCGMessage::CG_Show_SignIn(true); });
}
int64_t LeftTimeToSecondDaySignIn() {
  if (!HasData() || GetSignInDays(signInDataList->front()) % week != 1) return 0;
  // The countdown runs from the stored server time, not from now: 5000 told at 100000 leaves 3000
  // at 102000.
  return SystemDataCenter::GetServerUniformRefreshCountDown() + SystemDataCenter::receiveSerTimeMsgSerTime -
         SystemDataCenter::Now();
}
}  // namespace SignInLogic
