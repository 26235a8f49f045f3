#pragma once
#include "club/hall/own_club_request.h"
#include "player/role_data_center.h"

// The club's dice. A throw pays by how many of them show the hero, and those that don't can be thrown again first. Which clubs
// and members threw the most heroes is ranked.

struct GC_Club_Enter_Dice_Msg {
  static constexpr int16_t wireId = 21033;
  int32_t feedback = 0;
  int32_t gameStatus = 0;           // 1: a throw lies on the table
  int32_t gameTimes = 0;            // throws that are left
  int32_t changeShakeTimes = 0;     // free changes that are left,
  int32_t payChangeShakeTimes = 0;  // and those that were paid for this throw
  int32_t imageCount = 0;           // dice that show the hero
  Extension extension;
};
struct GC_Club_Start_Dice_Msg {
  static constexpr int16_t wireId = 21035;
  int32_t feedback = 0;
  int32_t gameStatus = 0, gameTimes = 0, imageCount = 0;
  Extension extension;
};
struct GC_Club_Change_Dice_Msg {
  static constexpr int16_t wireId = 21037;
  int32_t feedback = 0;
  int32_t changeShakeTimes = 0, payChangeShakeTimes = 0, imageCount = 0;
  Extension extension;
};
struct GC_Club_Accounts_Dice_Msg {
  static constexpr int16_t wireId = 21039;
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
  static constexpr int16_t wireId = 21041;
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
  static constexpr int16_t wireId = 21043;
  int32_t feedback = 0;
  std::vector<ClubDiceRoleBean> clubDiceRoleList;
  Extension extension;
};
// Somebody threw well.
struct GC_Club_Dice_Best_Msg {
  static constexpr int16_t wireId = 21044;
  int32_t feedback = 0;
  std::string roleName;
  int32_t imageCount = 0;
  Extension extension;
};

// A request about the dice. It begins with the player's id, behind that of the club.
template <int16_t id, class... Fields>
struct DiceRequest : OwnClubRequest<id, int64_t, Fields...> {
  using Whole = OwnClubRequest<id, int64_t, Fields...>;
  using Whole::Whole;
  Asked operator()(const Fields&... fields, bool needWait = true) const {
    return Whole::operator()(RoleDataCenter::Info().roleKey, fields..., needWait);
  }
};
class ClubDiceCGMessage : CGMessage {
 public:
  static constexpr DiceRequest<21032> CG_Club_Enter_Dice{"clubId", "roleKey"};
  static constexpr DiceRequest<21034> CG_Club_Start_Dice{"clubId", "roleKey"};
  static constexpr DiceRequest<21036, int32_t> CG_Club_Change_Dice{"clubId", "roleKey", "isFree"};
  static constexpr DiceRequest<21038> CG_Club_Accounts_Dice{"clubId", "roleKey"};
  static constexpr Request<21040> CG_Club_Dice_Rank{};
  static constexpr OwnClubRequest<21042> CG_Club_Show_Image{"clubId"};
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
