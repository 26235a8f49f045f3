#pragma once
#include "club/hall/club_data_center.h"
#include "net/messages.h"
#include "player/role_data_center.h"

// The club's dice. A throw pays by how many of them show the hero, and those that don't can be thrown again first. Which clubs
// and members threw the most heroes is ranked.

struct GC_Club_Enter_Dice_Msg {
  int32_t feedback = 0;
  int32_t gameStatus = 0;           // 1: a throw lies on the table
  int32_t gameTimes = 0;            // throws that are left
  int32_t changeShakeTimes = 0;     // free changes that are left,
  int32_t payChangeShakeTimes = 0;  // and those that were paid for this throw
  int32_t imageCount = 0;           // dice that show the hero
  Extension extension;
};
struct GC_Club_Start_Dice_Msg {
  int32_t feedback = 0;
  int32_t gameStatus = 0, gameTimes = 0, imageCount = 0;
  Extension extension;
};
struct GC_Club_Change_Dice_Msg {
  int32_t feedback = 0;
  int32_t changeShakeTimes = 0, payChangeShakeTimes = 0, imageCount = 0;
  Extension extension;
};
struct GC_Club_Accounts_Dice_Msg {
  int32_t feedback = 0;
  int32_t gameStatus = 0, imageCount = 0;
  Extension extension;
};
struct ClubDiceRankBean {
  int32_t rank = 0;
  int32_t clubId = 0;
  std::string clubName;
  int32_t clubLevel = 0;
  int32_t clubImageCount = 0;
  std::string leadName;
  int32_t leadVip = 0;
  int32_t memberNum = 0;
  Extension extension;
};
struct GC_Club_Dice_Rank_Msg {
  int32_t feedback = 0;
  std::vector<ClubDiceRankBean> clubDiceRankList;
  Extension extension;
};
struct ClubDiceRoleBean {
  int64_t roleKey = 0;
  int32_t rank = 0;
  std::string roleName;
  int32_t roleLevel = 0;
  int32_t roleVip = 0;
  int32_t image = 0;
  int32_t roleImageCount = 0;
  Extension extension;
};
struct GC_Club_Show_Image_Msg {
  int32_t feedback = 0;
  std::vector<ClubDiceRoleBean> clubDiceRoleList;
  Extension extension;
};
// Somebody threw well.
struct GC_Club_Dice_Best_Msg {
  int32_t feedback = 0;
  std::string roleName;
  int32_t imageCount = 0;
  Extension extension;
};

// Always for the player's own club.
class ClubDiceCGMessage : CGMessage {
 public:
  static Asked CG_Club_Enter_Dice(bool needWait) { return Send(21032, needWait, ClubDataCenter::ClubId(), Role()); }
  static Asked CG_Club_Start_Dice(bool needWait) { return Send(21034, needWait, ClubDataCenter::ClubId(), Role()); }
  static Asked CG_Club_Change_Dice(int32_t isFree, bool needWait) {
    return Send(21036, needWait, ClubDataCenter::ClubId(), Role(), isFree);
  }
  static Asked CG_Club_Accounts_Dice(bool needWait) { return Send(21038, needWait, ClubDataCenter::ClubId(), Role()); }
  static Asked CG_Club_Dice_Rank(bool needWait) { return Send(21040, needWait); }
  static Asked CG_Club_Show_Image(bool needWait) { return Send(21042, needWait, ClubDataCenter::ClubId()); }

 private:
  static int64_t Role() { return RoleDataCenter::Info().roleKey; }
};

namespace ClubShakeDiceDataCenter {
struct Dice {
  std::optional<GC_Club_Enter_Dice_Msg> shakeDiceData;  // none until the server has told
  std::optional<GC_Club_Dice_Best_Msg> shakeDiceBestPlayerData;
  int64_t dayEnds = 0;  // by the server's time; then there are new throws
};
inline ClubDataCenter::PerMember<Dice> dice;

// ShakeData tells what has happened, and how many heroes lay there before.
enum class Deed { None, Throw, Change, Settlement };
void ForgetYesterday();  // the next view of ShakeData asks the server anew
int PriceOfChange();     // in diamonds, once the free ones are used up; 0: there is none
}  // namespace ClubShakeDiceDataCenter
