#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "net/reward_data.h"

// Golden eggs: six at a time, each broken with hammers, which the next one takes more of. What was broken counts towards a
// reward.

struct EggBean {  // broken
  int32_t id = 0;
  int32_t itemType = 0, itemId = 0, itemNum = 0;
  int32_t seat = 0;  // from 1
  Extension extension;
};
struct GC_Show_Egg_Data_Msg {
  static constexpr int16_t wireId = 10027;
  int32_t feedback = 0;
  int32_t itemType = 0, itemId = 0, itemNum = 0;  // for the full score
  int32_t refresh = 0;                            // how often the eggs were changed today
  int32_t integral = 0, integralMax = 0;
  Countdown lastTime;            // of the event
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
  Countdown left;            // of the event
  bool isAnimaSkip = false;  // rewards aren't presented
};
extern PerPlayer<EggState> egg;

void ReciveGoldEggData(const GC_Show_Egg_Data_Msg& msg);
void ReciveRefreshGoldEggData(const GC_Refresh_Egg_Data_Msg& msg);
void ReciveDataAfterHit(const GC_Egg_Frenzy_Msg& msg);

int hitTimes();                // the eggs that are broken
int GetCurHammerCost();        // of the next egg; -1: it can't be broken
int GetAllBrokenHammerCost();  // the hammers that it takes to break all eggs that are left
int64_t GetMyHammerCount();
bool CheckCanHitEgg(bool all);
int GetRefreshCost();
bool noticUserfreshCost();           // the player is asked before they are changed
const EggBean* GetBroken(int seat);  // null while it is whole
}  // namespace GoldenDataCenter
