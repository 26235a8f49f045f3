#pragma once
#include "commerce/activity/activity_records.h"
#include "core/per_player.h"
#include "net/asked.h"
#include "staticdata/battle/heroes.h"

// Happy-go: the player throws dice to move a piece three times around a board. Some places give items. On others a hero plays
// rock, paper, scissors with the player, who wins the hero's favour. The server decides all results.

struct GC_Show_HappyGo_ActivityDetail_Msg {
  static constexpr int16_t wireId = 10037, answers[] = {10001};
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  // Rows of HappyGoTemplateVO whose items were won. For doubled items the constant `chance` is added to the id.
  std::vector<int32_t> allReward;
  int32_t gridId = 0;  // the place where the piece stands, a row of HappyGoTemplateVO
  int32_t count = 0;   // throws today
  int32_t favor = 0;
  int32_t heroId = 0;
  int32_t fingerGuessingId = 0;                         // above 0: the hero waits for a game
  uint8_t isDouble = 0;                                 // the next item is doubled
  std::vector<ActivityItemBean> activityItemBeanList;   // the rewards for whole rounds
  std::vector<ActivityItemBean> activityItemfavorList;  // the rewards for favour; `progress` is the favour that each needs
  Extension extension;
};
struct GC_HappyGo_Finger_Guessing_Msg {
  static constexpr int16_t wireId = 10039;
  int32_t feedback = 0;
  uint8_t staus = 0;  // 1: the player has won, 2: a draw
  int32_t favor = 0;
  std::vector<int32_t> activityItemId;  // the rewards for favour that this game has reached
  Extension extension;
};
struct GC_HappyGo_Dice_Msg {
  static constexpr int16_t wireId = 10041;
  int32_t feedback = 0;
  uint8_t stepNum = 0;
  int32_t gridId = 0;
  Extension extension;
};

namespace HappyGoDataCenter {
const Ptr<GC_Show_HappyGo_ActivityDetail_Msg>& GetHappyGoDetail();  // null before the first one
Asked RequestDataFromServer();
Row<HeroTemplateVO> GetFavorHeroVO();
int GetMyFavorValue();
float GetMaxFavorValue();  // the favour needed for the last reward
float GetFavorValue(const ActivityItemBean& step);
std::vector<ActivityItemBean> GetFavorRewardDataList();          // the least favour first
std::vector<RewardData> GetFavorRewardData(int activityItemId);  // the contents of one reward
}  // namespace HappyGoDataCenter

namespace OperationHappyGoMorraDataCenter {
enum MorraType : int { ROCK, PAPER, SCISSORS };
enum MorraResult : int { LOST, WON, DRAW };
struct MorraState {
  MorraType leftMorra{}, rightMorra{};  // the hands that the player and the hero showed last
  int result = LOST;
  std::vector<int32_t> activityItemId;  // the rewards for favour that the last game has reached
};
extern PerPlayer<MorraState> morra;
const char* GetMorraImageName(int type);
MorraType GetMorraTypeByResult(int result);  // the hand that the hero must have shown for this result
void CheckShowAward();                       // shows the rewards that the new favour has brought
}  // namespace OperationHappyGoMorraDataCenter
using OperationHappyGoMorraDataCenter::MorraType;
