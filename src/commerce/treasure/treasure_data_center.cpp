#include "commerce/treasure/treasure_data_center.h"

#include "city/function_countdown.h"
#include "commerce/treasure/ids.h"
#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

using TreasureDataCenter::treasure;

Asked LotteryCGMessage::CG_Show_Lottery(bool needWait) { return Send(11700, needWait); }
Asked LotteryCGMessage::CG_Lottery(int32_t id, int32_t times, bool needWait) { return Send(11702, needWait, id, times); }
Asked LotteryCGMessage::CG_Ref_Prop(bool needWait) { return Send(11704, needWait); }
Asked LotteryCGMessage::CG_Get_Lottery_BroadCast(bool needWait) {
  ++treasure->askedForOthers;
  return Send(11708, needWait);
}

static void SetFreeAt(const LotteryInfo& told) {
  treasure->freeAt[told.id] = MUtils::FromNow(std::max<int64_t>(told.freeCdTime, 0));
}
static void GC_Show_Lottery(const Ptr<GC_Show_Lottery_Msg>& told) {
  treasure->overview = told;
  for (auto& lottery : told->lotteryList) SetFreeAt(lottery);
  DynamicDataCenter::ReceiveData(EmDataType::TREASURE_INFO);
  bool isRefreshed = std::exchange(treasure->isRefreshProp, false);
  if (isRefreshed) DynamicDataCenter::ReceiveData(EmDataType::TREASURE_UPDATESLIDER);
}
static void GC_Lottery(const GC_Lottery_Msg& told) {
  if (auto& known = treasure->overview) {
    if (auto* lottery = TreasureDataCenter::GetLotteryInfo(told.id)) {
      lottery->leftTimes = told.leftTimes;
      lottery->freeCdTime = told.freeCdTime;
      SetFreeAt(*lottery);
    }
    auto& gain = treasure->gain;
    if (!gain) gain = {.before = known->luck};
    for (auto& one : told.lotteryLuckList) {
      gain->luck += std::clamp(one.luck, 0, 1'000'000);
      gain->crits += one.criticalStrike > 0;
    }
    known->luck = told.luck;
    DynamicDataCenter::ReceiveData(EmDataType::TREASURE_INFO);
  }
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::TreasureRewardPanel, Args::Of(told));
}
static void GC_Ref_Prop(const GC_Ref_Prop_Msg&) {
  treasure->isRefreshProp = true;
  UIPopTipsManager::PopText(NorvikLocalization::Get("Treasure_RefreshSuccess"));
}
static void GC_Get_Luck_Prop_Id(const GC_Get_Luck_Prop_Id_Msg& told) { treasure->wonProps.push_back(told.luckyPropsId); }
static void GC_Get_Lottery_BroadCast(const GC_Get_Lottery_BroadCast_Msg& told) {
  treasure->othersLuck = told.lotteryMsgList;
  DynamicDataCenter::ReceiveData(EmDataType::TREASURE_INFO);
  if (treasure->askedForOthers > 0)
    --treasure->askedForOthers;
  else  // it is an invitation
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::TreasureUIPanel);
}
MESSAGES(LotteryGCMessage);
void LotteryGCMessage::CollectObservers() {
  On(11701, GC_Show_Lottery);
  On(11703, GC_Lottery);
  On(11705, GC_Ref_Prop);
  On(11706, GC_Get_Luck_Prop_Id);
  On(11709, GC_Get_Lottery_BroadCast);
}

namespace TreasureDataCenter {
PerPlayer<Treasure> treasure;

LotteryInfo* GetLotteryInfo(int id) {
  if (!treasure->overview) return nullptr;
  auto& all = treasure->overview->lotteryList;
  auto told = std::ranges::find(all, id, &LotteryInfo::id);
  return told == all.end() ? nullptr : &*told;
}
bool IsFree(const LotteryTemplateVO& lottery) {
  enum { Daily = 1, ByTime };
  auto* told = GetLotteryInfo(lottery.ID);
  if (!told || Clock::MonotonicMs() < treasure->freeAt[lottery.ID]) return false;
  return lottery.freeType == ByTime || (lottery.freeType == Daily && told->leftTimes > 0);
}
int64_t UntilFree(const LotteryTemplateVO& lottery) {
  enum { Daily = 1 };
  auto* told = GetLotteryInfo(lottery.ID);
  bool comes = told && lottery.freeType > 0 && (lottery.freeType != Daily || told->leftTimes > 0);
  return comes ? std::max<int64_t>(treasure->freeAt[lottery.ID] - Clock::MonotonicMs(), 0) : 0;
}
int64_t LuckEnds() {
  auto& known = treasure->overview;
  return known && known->luck > 0 ? known->luckLastTime + StaticDataCenter::GetConstVO()->commerce.treasureHuntCountdown : 0;
}
std::string GetCurrentTreasureTips(float fill) {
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
    if (left > 0 && (nearest == 0 || left < nearest)) nearest = left;
  }
  return nearest > 0 ? RedPointAnswer::In(nearest) : RedPointAnswer(0);
});
COUNTS_DOWN(Functions::Treasure, TREASURE_INFO, TreasureDataCenter::LuckEnds());
