#include "commerce/payment/growth_fund.h"

#include "player/role_records.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/commerce/gifts.h"

COMES_WHEN_PAID(GC_Active_LevelUpFund_Msg);

// The growth fund. The player buys it once, and it pays at certain levels.
namespace {
struct Fund {
  bool isActive = false;
  std::vector<int32_t> taken;  // levels that have paid
  // Additional funds of a player who has paid again before he knew that he owned one; they pay together with the first.
  int32_t others = 0;
};
}  // namespace
ON(LevelupfundCGMessage::CG_Show_LevelUpFund, const Fund& fund) {
  GC_Show_LevelUpFund_Msg told{.isActive = fund.isActive};
  for (int32_t level : fund.taken) told.fundRewardList.push_back({.lv = level, .isAward = 1});
  Reply(told);
}
ON(LevelupfundCGMessage::CG_Award_LevelUpFund, Fund& fund, const RoleInfoBean& role, int32_t level) {
  auto row = GrowthFundTemplateVODataCenter::GetTemplateVO(1);
  auto step = row ? std::ranges::find(row->steps, level, &FundStep::level) : nullptr;
  bool isDue = row && level > 0 && step != row->steps.end() && fund.isActive && role.lv >= level &&
               std::ranges::count(fund.taken, level) == 0;
  if (!isDue) return Reply(GC_Award_LevelUpFund_Msg{.feedback = Refused::AlreadyTaken});
  fund.taken.push_back(level);
  GiveAndShow({{ItemKinds::Diamond, 0, step->amount * (1 + fund.others)}});
  Reply(GC_Award_LevelUpFund_Msg{.fundRewardInfo = {.lv = level, .isAward = 1}});
}
static void MarkSteps(const Fund& fund, const RoleInfoBean& role) {
  constexpr int fundPays = 6;
  auto row = GrowthFundTemplateVODataCenter::GetTemplateVO(1);
  SetRedPoint(fundPays, row && fund.isActive && std::ranges::any_of(row->steps, [&](auto& step) {
                          return step.level > 0 && role.lv >= step.level && std::ranges::count(fund.taken, step.level) == 0;
                        }));
}
CHANGED(Fund& fund, RoleInfoBean& role) { MarkSteps(fund, role); }
CHANGED(RoleInfoBean& role, Fund& fund) { MarkSteps(fund, role); }
WHEN_PAID(const ChargeTemplateVO& product) {
  auto row = GrowthFundTemplateVODataCenter::GetTemplateVO(1);
  if (!row || row->statusID != product.statusID) return;
  auto& fund = Me().Get<Fund>();
  bool hasOne = std::exchange(fund.isActive, true);
  if (hasOne) {
    ++fund.others;
    int32_t due = 0;  // the amounts that the first fund has already paid
    for (auto& step : row->steps)
      if (std::ranges::count(fund.taken, step.level) > 0) due += step.amount;
    if (due > 0) GiveAndShow({{ItemKinds::Diamond, 0, due}});
  }
  Reply(GC_Active_LevelUpFund_Msg{.isActive = 1});
}
