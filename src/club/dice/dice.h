#pragma once
#include "club/hall/own_club_request.h"
#include "player/role_data_center.h"

// The club's dice game. The reward depends on the number of dice that show the hero; the other dice can be thrown again before
// the player takes the reward. Clubs and members are ranked by the heroes that they have thrown.

struct GC_Club_Enter_Dice_Msg {
  static constexpr int16_t wireId = 21033;
  int32_t feedback = 0;
  int32_t gameStatus = 0;           // 1: the player has thrown and not yet taken the reward
  int32_t gameTimes = 0;            // throws left today
  int32_t changeShakeTimes = 0;     // free dice changes left
  int32_t payChangeShakeTimes = 0;  // paid dice changes left for this throw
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
// Sent when a member has thrown many heroes.
struct GC_Club_Dice_Best_Msg {
  static constexpr int16_t wireId = 21044;
  int32_t feedback = 0;
  std::string roleName;
  int32_t imageCount = 0;
  Extension extension;
};

// A request of the dice game. It begins with the club's id and the player's key.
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
  std::optional<GC_Club_Enter_Dice_Msg> shakeDiceData;  // empty until the server has sent it
  std::optional<GC_Club_Dice_Best_Msg> shakeDiceBestPlayerData;
  int64_t dayEnds = 0;  // the server's time at which the day ends and the player gets new throws
};
inline ClubDataCenter::PerMember<Dice> dice;

// What the player has done. It comes with ShakeData, together with the number of heroes before.
enum class Deed { None, Throw, Change, Settlement };
void ForgetYesterday();  // the next screen that shows ShakeData asks the server again
int PriceOfChange();     // price in diamonds of a change that isn't free; 0: the player can't buy one
}  // namespace ClubShakeDiceDataCenter
