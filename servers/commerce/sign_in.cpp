/*
 * Gives one reward for each track and day. Tracks works out from the counters and stored days
 * which tracks there are today and whether they can be signed; both the list for the client and
 * the check of a sign-in use it, so they agree. A payment opens the luxury track for that day. The
 * daily step sends a luxury reward that was paid for but not taken, then starts a full month
 * again.
 */
#include "commerce/sign_in/sign_in_logic.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/hero/origins.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/commerce/daily_rewards.h"

// Signing in: a week for new players, then months.

namespace {
struct SignIn {
  int32_t week = 0, month = 0, luxury = 0;  // number of days signed
  int64_t signedOn = 0, luxuryOn = 0;       // the last day signed
  int64_t paidOn = 0;                       // the day of the last payment, which unlocks that day's luxury reward
};
// The seventh sign-in sets week to 7, but its track stays for the rest of that day, so the month
// can't be signed on the same day.
bool IsFirstWeek(const SignIn& kept, int64_t day) { return kept.week < 7 || (kept.month == 0 && kept.signedOn == day); }

// Today's state of a sign-in that was used on this number of days.
SignInInfo Tell(SignInTrack track, int32_t days, bool isSigned, bool isOpen = true) {
  auto state = isSigned ? SignInState::Signed : isOpen ? SignInState::CanSign : SignInState::NeedsPurchase;
  // Before signing, progress is the day to be signed: after 3 signed days it is 4, and it is still
  // 4 once that day is signed.
  return {.type = track, .progress = isSigned ? days : days + 1, .status = state};
}
std::vector<SignInInfo> Tracks(const SignIn& kept) {
  int64_t today = Realm::Running().Day();
  if (IsFirstWeek(kept, today)) return {Tell(SignInTrack::SevenDays, kept.week, kept.signedOn == today)};
  return {Tell(SignInTrack::Month, kept.month, kept.signedOn == today),
          Tell(SignInTrack::Luxury, kept.luxury, kept.luxuryOn == today, kept.paidOn == today)};
}
void Tell(const SignIn& kept) { Reply(GC_Show_SignIn_Msg{.signInList = Tracks(kept)}); }
}  // namespace

EVERY_DAY(SignIn& kept) {
  constexpr int32_t month = 30;
  int64_t paidOn = std::exchange(kept.paidOn, 0);
  auto luxury = Days30CheckinsTemplateVODataCenter::GetTemplateVO(kept.luxury + 1);
  // True if the reward of the paid day wasn't taken. A payment in the first week doesn't count,
  // because there is no luxury track then.
  if (luxury && paidOn > kept.luxuryOn && !IsFirstWeek(kept, paidOn)) {
    ++kept.luxury;
    SendLeft(Me(), "Function_SignIn", {luxury->luxuryRewards[0]});
  }
  // This comes last, so that a luxury reward from the closing day still counts for the old month.
  if (kept.month >= month) kept.month = kept.luxury = 0;
}
ON(SignInCGMessage::CG_Show_SignIn, const SignIn& kept) { Tell(kept); }
ON(SignInCGMessage::CG_SignIn, SignIn& kept, SignInTrack type) {
  auto tracks = Tracks(kept);
  auto track = std::ranges::find(tracks, type, &SignInInfo::type);
  // Tracks that aren't there today, are signed or need a purchase are refused before a counter
  // changes.
  if (track == tracks.end() || track->status != SignInState::CanSign)
    return Reply(GC_SignIn_Msg{.feedback = Refused::AlreadyTaken});
  auto& count = type == SignInTrack::SevenDays ? kept.week : type == SignInTrack::Month ? kept.month : kept.luxury;
  (type == SignInTrack::Luxury ? kept.luxuryOn : kept.signedOn) = Realm::Running().Day();
  // Raised before the tables are read, because they are looked up by the day now signed: the first
  // sign-in reads row 1.
  ++count;
  Origins::Of signIn(Origins::SignIn);
  if (auto day = Days7CheckinsTemplateVODataCenter::GetTemplateVO(count); day && type == SignInTrack::SevenDays) {
    for (auto& reward : day->rewards)
      if (reward) Give(reward);
  } else if (auto monthDay = Days30CheckinsTemplateVODataCenter::GetTemplateVO(count);
             monthDay && type != SignInTrack::SevenDays) {
    Give(type == SignInTrack::Month ? monthDay->rewards[0] : monthDay->luxuryRewards[0]);
  }
  Reply(GC_SignIn_Msg{.signInInfo = {.type = type, .progress = count, .status = SignInState::Signed}});
}
// A payment for any product will do, and a second one on the same day changes nothing.
WHEN_PAID(const ChargeTemplateVO&) { Me().Get<SignIn>().paidOn = Realm::Running().Day(); }
