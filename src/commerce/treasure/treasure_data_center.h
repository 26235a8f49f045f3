#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/commerce/treasure_hunt.h"

struct LotteryInfo {
  int32_t id = 0;
  int32_t leftTimes = 0;  // free draws left today
  Countdown freeCdTime;   // until the next free draw
  Extension extension;
};
struct LotteryLuckInfo {
  int32_t luck = 0;
  int32_t criticalStrike = 0;  // above 0: the draw brought more luck than usual
  Extension extension;
};
struct LotteryRewardInfo {
  int32_t itemType = 0, itemId = 0, itemCount = 0;
  int32_t isMessage = 0;
  Extension extension;
};
struct GC_Show_Lottery_Msg {
  static constexpr int16_t wireId = 11701;
  int32_t feedback = 0;
  int32_t luck = 0;
  int32_t luckypropsid = 0;    // the prize of a full bar
  int32_t luckypropcount = 0;  // how often the player has changed that prize
  int64_t luckLastTime = 0;    // server time of the last luck; some time after it all luck is lost
  std::vector<LotteryInfo> lotteryList;
  Extension extension;
};
struct GC_Lottery_Msg {
  static constexpr int16_t wireId = 11703;
  int32_t feedback = 0;
  int32_t id = 0, leftTimes = 0;
  Countdown freeCdTime;
  int32_t luck = 0;
  int32_t luckypropsid = 0;
  std::vector<LotteryRewardInfo> lotteryRewardList;
  std::vector<LotteryLuckInfo> lotteryLuckList;
  Extension extension;
};
struct GC_Ref_Prop_Msg {
  static constexpr int16_t wireId = 11705;
  int32_t feedback = 0;
  int32_t luckypropsid = 0;
  Extension extension;
};
struct GC_Get_Luck_Prop_Id_Msg {
  static constexpr int16_t wireId = 11706;
  int32_t feedback = 0;
  int32_t luckyPropsId = 0;  // the prize that was won
  Extension extension;
};

struct LotteryBroadCastInfo {
  int32_t msgId = 0;  // the prize, a row of luckyPropsTemplateVO
  std::string roleName;
  int64_t msgTime = 0;
  Extension extension;
};
struct GC_Get_Lottery_BroadCast_Msg {
  static constexpr int16_t wireId = 11709;
  int32_t feedback = 0;
  std::vector<LotteryBroadCastInfo> lotteryMsgList;
  Extension extension;
};

class LotteryCGMessage : CGMessage {
 public:
  static constexpr Request<11700> CG_Show_Lottery{};
  static constexpr Request<11702, int32_t, int32_t> CG_Lottery{"id", "times"};  // times: 1 or 10
  static constexpr Request<11704> CG_Ref_Prop{};
  static constexpr Request<11708> CG_Get_Lottery_BroadCast{};
};

// Treasures are drawn for tickets or diamonds; each draw brings luck, and a full bar of luck a prize of its own.
namespace TreasureDataCenter {
struct Treasure {
  Ptr<GC_Show_Lottery_Msg> overview;  // null until it has come
  bool isRefreshProp = false;         // whether the player has asked for another prize; the next overview names it
  std::vector<int> wonProps;          // prizes that were won and not shown yet
  struct Gain {
    int before = 0, luck = 0, crits = 0;
  };
  std::optional<Gain> gain;  // luck that was won and not shown yet
  std::vector<LotteryBroadCastInfo> othersLuck;
  Asked askedForOthers, askedForLuck;  // the requests for the luck of others and for the overview
  int luckBefore = 0;                  // before the last draw
  bool skipsShow = false;              // the player has switched off the animation of the chests
  // Lottery and number of draws that last cost tickets or nothing; before such draws cost diamonds, the player is asked.
  std::set<std::pair<int, int>> paidWithTickets;
};
extern PerPlayer<Treasure> treasure;
void AskForLuck();  // requests the whole overview, unless such a request is already open

LotteryInfo* GetLotteryInfo(int id);  // null: the server doesn't list it
bool IsFree(const LotteryTemplateVO& lottery);
int64_t UntilFree(const LotteryTemplateVO& lottery);  // ms; 0: it is free, or no free draw comes today
int64_t LuckEnds();                                   // server time; 0 without luck
std::string GetCurrentTreasureTips(float fill);       // a text about the luck; `fill` is the bar's, from 0 to 1
}  // namespace TreasureDataCenter
