#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/shared/reward.h"

// A reward for each day on which the player signs in: first in weeks of seven days, later in months. A month has two tracks at
// once. The luxury one needs a purchase each day.
enum class SignInTrack : int32_t { SevenDays = 1, Month = 2, Luxury = 3 };
enum class SignInState : int32_t { CanSign, Signed, Expired, NeedsPurchase, Later = 9 };

struct SignInInfo {
  SignInTrack type = SignInTrack::SevenDays;
  int32_t progress = 0;  // today: a row of Days7CheckinsTemplateVO, or the day of the month's track
  SignInState status = SignInState::CanSign;
  Extension extension;
};
struct GC_Show_SignIn_Msg {
  static constexpr int16_t wireId = 13101;
  int32_t feedback = 0;
  std::vector<SignInInfo> signInList;
  Extension extension;
};
struct GC_SignIn_Msg {
  static constexpr int16_t wireId = 13103;
  int32_t feedback = 0;
  SignInInfo signInInfo;
  Extension extension;
};
class SignInCGMessage : CGMessage {
 public:
  static constexpr Request<13100> CG_Show_SignIn{};
  static constexpr Request<13102, SignInTrack> CG_SignIn{"type"};
};

namespace SignInLogic {
extern PerPlayer<std::vector<SignInInfo>> signInDataList;  // the tracks that run

struct Day {
  SignInTrack track = SignInTrack::SevenDays;
  int number = 0;  // which day of its week or month it is
  int title = 0;   // the number that the player sees; it continues from week to week
  SignInState state = SignInState::Later;
  std::vector<RewardSlot> rewards;
  bool isNext = false;      // tomorrow
  std::vector<bool> shine;  // which of the rewards shine
};
std::vector<Day> DaysOf(const SignInInfo& track);
int PictureOf(const SignInInfo& week);
int GetSignInDays(const SignInInfo& track);  // how many days the player has signed
bool IsTodaySignIned();
bool IsSignInShow();  // whether the city has a button for it; months are opened through the activities
inline bool HasData() { return !signInDataList->empty(); }
inline bool IsSevenDaySignIn() { return signInDataList->size() < 2; }
void SignedIn(SignInTrack type);
void OnSignInDataReceived(const GC_Show_SignIn_Msg& msg);
void OnSingInDataUpdated(const GC_SignIn_Msg& msg);  // stores the track's new state and presents the day's rewards
int64_t LeftTimeToSecondDaySignIn();  // ms until the player should be reminded of the second day of a week; 0: never
}  // namespace SignInLogic
