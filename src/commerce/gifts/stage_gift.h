#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// A chain of packs: each is offered once the one before it was bought.
struct SeckillGiftInfo {
  int32_t id = 0;  // the packs of the chain are sorted by it
  int32_t chargeId = 0;
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct GC_Show_SeckillGift_Detail_Msg {
  static constexpr int16_t wireId = 10034, answers[] = {10001};
  int32_t feedback = 0;
  int64_t activityId = 0, startTime = 0, endTime = 0;
  int32_t charge = 0;  // the present pack's product, by its statusID
  int32_t pictureId = 0;
  int32_t isGet = 0;   // not 0: the current pack was bought, so it is the last one
  int32_t isShow = 0;  // 1: the panel opens by itself after the login
  uint8_t islogin = 0;
  int32_t activityItemId = 0;  // the present pack
  std::vector<SeckillGiftInfo> seckillGifList;
  Extension extension;
};

namespace OperationActivityDataCenter {
void ReceiveSeckillGiftData(Ptr<GC_Show_SeckillGift_Detail_Msg> message);
bool IsSeckillGiftFinish();                      // the last pack was bought
const SeckillGiftInfo* GetGiftInfoById(int id);  // null when there is none
int GetSecKillIndexById(int id);                 // the gift's place in the chain; -1: it isn't there
}  // namespace OperationActivityDataCenter

namespace StageGifts {
void OfferAtLogin();  // presents the gift once after the login, when the city has loaded
}
