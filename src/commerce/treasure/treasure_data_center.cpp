/*
 * Keeps what the server tells about the lotteries in one shared state and announces changes on the
 * data bus. A draw updates that state at once, and both a draw and a newly won prize then ask for
 * the full overview, whose answer replaces the old one. The free draws and the end of the luck are
 * calculated from this overview, and feed the red dot and the countdown in the city.
 */
#include "commerce/treasure/treasure_data_center.h"

#include "city/function_countdown.h"
#include "commerce/treasure/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

using TreasureDataCenter::treasure;

void TreasureDataCenter::AskForLuck() {
  // While an earlier question is open no second one is sent, so the handlers below may call this
  // freely.
  if (!treasure->askedForLuck.IsOpen())
    AskUntilTold([] { return treasure->askedForLuck = LotteryCGMessage::CG_Show_Lottery(false); });
}

static void GC_Show_Lottery(const Ptr<GC_Show_Lottery_Msg>& told) {
  treasure->overview = told;
  DynamicDataCenter::ReceiveData(EmDataType::TREASURE_INFO);
  // The flag is set by GC_Ref_Prop and cleared here as it is read, so one refresh announces the
  // slider once, after the new overview is stored.
  bool isRefreshed = std::exchange(treasure->isRefreshProp, false);
  if (isRefreshed) DynamicDataCenter::ReceiveData(EmDataType::TREASURE_UPDATESLIDER);
}
static void GC_Lottery(const GC_Lottery_Msg& told) {
  if (auto& known = treasure->overview) {
    if (auto* lottery = TreasureDataCenter::GetLotteryInfo(told.id)) {
      lottery->leftTimes = told.leftTimes;
      lottery->freeCdTime = told.freeCdTime;
    }
    auto& gain = treasure->gain;
    // Only the first draw of a series sets the starting luck. Later ones add to the same gain:
    // draws of 5 and 7 make 12.
    if (!gain) gain = {.before = treasure->luckBefore};
    for (auto& one : told.lotteryLuckList) {
      // Negative luck counts as 0, and a single entry adds at most a million.
      gain->luck += std::clamp(one.luck, 0, 1'000'000);
      gain->crits += one.criticalStrike > 0;
    }
    known->luck = told.luck;
    DynamicDataCenter::ReceiveData(EmDataType::TREASURE_INFO);
  }
  TreasureDataCenter::AskForLuck();  // to learn how long the luck lasts now
  OpenPanel(UIPanelDefine::TreasureRewardPanel, told);
}
static void GC_Ref_Prop(const GC_Ref_Prop_Msg&) {
  treasure->isRefreshProp = true;
  Tip("Treasure_RefreshSuccess");
}
static void GC_Get_Luck_Prop_Id(const GC_Get_Luck_Prop_Id_Msg& told) {
  treasure->wonProps.push_back(told.luckyPropsId);
  TreasureDataCenter::AskForLuck();  // the bar has a new prize now
}
static void GC_Get_Lottery_BroadCast(const GC_Get_Lottery_BroadCast_Msg& told) {
  treasure->othersLuck = told.lotteryMsgList;
  DynamicDataCenter::ReceiveData(EmDataType::TREASURE_INFO);
  // A list that answers the player's own question just updates the data; one that comes unasked
  // also opens the panel.
  bool isInvitation = !treasure->askedForOthers.IsBeingAnswered();
  if (isInvitation) OpenPanel(UIPanelDefine::TreasureUIPanel);
}
MESSAGES(LotteryGCMessage);
void LotteryGCMessage::CollectObservers() {
  On(GC_Show_Lottery);
  On(GC_Lottery);
  On(GC_Ref_Prop);
  On(GC_Get_Luck_Prop_Id);
  On(GC_Get_Lottery_BroadCast);
}

namespace TreasureDataCenter {
PerPlayer<Treasure> treasure;

// The pointer leads into the current overview, so use it at once and don't keep it past the next
// answer. It is null for an unknown id or before the first overview.
LotteryInfo* GetLotteryInfo(int id) {
  if (!treasure->overview) return nullptr;
  auto& all = treasure->overview->lotteryList;
  auto told = std::ranges::find(all, id, &LotteryInfo::id);
  return told == all.end() ? nullptr : &*told;
}
bool IsFree(const LotteryTemplateVO& lottery) {
  enum { Daily = 1, ByTime };
  auto* told = GetLotteryInfo(lottery.ID);
  if (!told || !told->freeCdTime.IsOver()) return false;
  // Both kinds need their waiting time to be over, and a daily one also needs a draw left. Any
  // other type is never free.
  return lottery.freeType == ByTime || (lottery.freeType == Daily && told->leftTimes > 0);
}
int64_t UntilFree(const LotteryTemplateVO& lottery) {
  enum { Daily = 1 };
  auto* told = GetLotteryInfo(lottery.ID);
  bool comes = told && lottery.freeType > 0 && (lottery.freeType != Daily || told->leftTimes > 0);
  // 0 can mean free now, no draws left or not known, so callers check IsFree first.
  return comes ? told->freeCdTime.Left() : 0;
}
int64_t LuckEnds() {
  auto& known = treasure->overview;
  return known && known->luck > 0 ? known->luckLastTime + StaticDataCenter::GetConstVO()->commerce.treasureHuntCountdown : 0;
}
std::string GetCurrentTreasureTips(float fill) {
  // The fill becomes ten-thousandths, so 0.256 is looked up as 2560. Both ends of a row's range
  // belong to it, and rows without a text are passed over.
  auto share = static_cast<int>(std::round(fill * 10000));
  auto row = luckyValueTemplateVODataCenter::First(
      [&](auto& one) { return one.luckyValuelow <= share && share <= one.luckyValueup && !one.describe.empty(); });
  return row ? NorvikLocalization::Get(row->describe) : "";
}
}  // namespace TreasureDataCenter

static const RedPointRule freeDraw("TreasureHaveFree", {EmDataType::TREASURE_INFO}, [] {
  int64_t nearest = 0;  // until the next free draw
  for (auto* row : LotteryTemplateVODataCenter::Rows()) {
    if (TreasureDataCenter::IsFree(*row)) return RedPointAnswer(1);
    int64_t left = TreasureDataCenter::UntilFree(*row);
    // Keeps the shortest wait, with 0 for none yet: 5000 and then 2000 leave 2000.
    if (left > 0 && (nearest == 0 || left < nearest)) nearest = left;
  }
  return nearest > 0 ? RedPointAnswer::In(nearest) : RedPointAnswer(0);
});
COUNTS_DOWN(Functions::Treasure, TREASURE_INFO, TreasureDataCenter::LuckEnds());
