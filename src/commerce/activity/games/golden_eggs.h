#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "net/reward_data.h"

// Golden eggs: there are six at a time. The player breaks them with hammers, and each egg takes more hammers than the one before.
// Broken eggs count towards a reward.

struct EggBean {  // a broken egg
  int32_t id = 0;
  int32_t itemType = 0, itemId = 0, itemNum = 0;
  int32_t seat = 0;  // from 1
  Extension extension;
};
struct GC_Show_Egg_Data_Msg {
  static constexpr int16_t wireId = 10027;
  int32_t feedback = 0;
  int32_t itemType = 0, itemId = 0, itemNum = 0;  // the reward for the full score
  int32_t refresh = 0;                            // how often the eggs were changed today
  int32_t integral = 0, integralMax = 0;
  Countdown lastTime;            // until the activity ends
  std::vector<RewardData> list;  // the great prizes
  std::vector<RewardData> awardList;
  std::vector<EggBean> eggList;
  Extension extension;
};
struct GC_Refresh_Egg_Data_Msg {
  static constexpr int16_t wireId = 10029;
  int32_t feedback = 0;
  int32_t itemType = 0, itemId = 0, itemNum = 0;
  int32_t refresh = 0;
  int32_t integral = 0, integralMax = 0;
  Countdown lastTime;
  std::vector<RewardData> awardList;
  std::vector<EggBean> eggList;
  Extension extension;
};
struct GC_Egg_Frenzy_Msg {
  static constexpr int16_t wireId = 10031;
  int32_t feedback = 0;
  int32_t hammer = 0;
  int32_t integral = 0;
  int32_t status = 0;
  std::vector<EggBean> eggList;
  Extension extension;
};

namespace GoldenDataCenter {
constexpr int eggs = 6;
struct EggState {
  std::vector<EggBean> brokengoldenInfoDataList;
  std::vector<RewardData> canGetGoldenItemList, canGetSuperItemList;
  RewardData scoreRewardItem;
  int curScore = 0, maxScore = 0;
  int canFreeRefreshTime = 0;
  Countdown left;            // until the activity ends
  bool isAnimaSkip = false;  // the player has switched off the presentation of rewards
};
extern PerPlayer<EggState> egg;

void ReciveGoldEggData(const GC_Show_Egg_Data_Msg& msg);
void ReciveRefreshGoldEggData(const GC_Refresh_Egg_Data_Msg& msg);
void ReciveDataAfterHit(const GC_Egg_Frenzy_Msg& msg);

int hitTimes();                // number of broken eggs
int GetCurHammerCost();        // hammers for the next egg; -1: no egg can be broken
int GetAllBrokenHammerCost();  // the hammers that it takes to break all eggs that are left
int64_t GetMyHammerCount();
bool CheckCanHitEgg(bool all);
int GetRefreshCost();
bool noticUserfreshCost();           // whether the player is asked before the eggs are replaced
const EggBean* GetBroken(int seat);  // null while it is whole
}  // namespace GoldenDataCenter
