#pragma once
#include "commerce/activity/activity_records.h"
#include "core/per_player.h"
#include "net/asked.h"
#include "staticdata/battle/heroes.h"

// Happy-go: dice lead a piece three times around a board. Some of its places give things, on others a hero wants to play rock,
// paper, scissors; who wins gets into the hero's favour. The server decides all of it.

struct GC_Show_HappyGo_ActivityDetail_Msg {
  static constexpr int16_t wireId = 10037, answers[] = {10001};
  int32_t feedback = 0;
  int32_t activityId = 0;
  int64_t startTime = 0, endTime = 0;
  std::vector<int32_t>
      allReward;       // rows of HappyGoTemplateVO whose things were won; doubled ones have the constants' chance added
  int32_t gridId = 0;  // where the piece stands: a row
  int32_t count = 0;   // throws today
  int32_t favor = 0;
  int32_t heroId = 0;
  int32_t fingerGuessingId = 0;                         // above 0: the hero waits
  uint8_t isDouble = 0;                                 // the next thing comes twice
  std::vector<ActivityItemBean> activityItemBeanList;   // the boxes for whole rounds
  std::vector<ActivityItemBean> activityItemfavorList;  // the rewards that favour brings; their progress is the favour itself
  Extension extension;
};
struct GC_HappyGo_Finger_Guessing_Msg {
  static constexpr int16_t wireId = 10039;
  int32_t feedback = 0;
  uint8_t staus = 0;  // 1: the player has won, 2: nobody has
  int32_t favor = 0;
  std::vector<int32_t> activityItemId;  // the steps of favour that this brought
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
float GetMaxFavorValue();  // which brings the last reward
float GetFavorValue(const ActivityItemBean& step);
std::vector<ActivityItemBean> GetFavorRewardDataList();          // the least favour first
std::vector<RewardData> GetFavorRewardData(int activityItemId);  // of a step
}  // namespace HappyGoDataCenter

namespace OperationHappyGoMorraDataCenter {
enum MorraType : int { ROCK, PAPER, SCISSORS };
enum MorraResult : int { LOST, WON, DRAW };
struct MorraState {
  MorraType leftMorra{}, rightMorra{};  // the hands that the player and the hero showed last
  int result = LOST;
  std::vector<int32_t> activityItemId;  // the steps of favour that this brought
};
extern PerPlayer<MorraState> morra;
const char* GetMorraImageName(int type);
MorraType GetMorraTypeByResult(int result);  // the hand that the hero must have shown for this result
void CheckShowAward();                       // shows the rewards that the new favour has brought
}  // namespace OperationHappyGoMorraDataCenter
using OperationHappyGoMorraDataCenter::MorraType;
