#include "commerce/activity/limit_offers.h"
#include "commerce/activity/activity_requests.h"
#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pve/campaign.h"
#include "servers/pve/dice_tower.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/shared/functions.h"

COMES_UNASKED(GC_Update_Limit_Package_Msg);
COMES_WHEN_PAID(GC_Resident_Activity_Msg, GC_Gift_Chain_Msg);

// Gifts that the player's progress unlocks and that are sold for a day, and a chain of gifts that starts again each day.

namespace {
struct LimitOfferState {
  std::map<int32_t, int64_t> ends;  // by the gift's id
  std::map<int32_t, int32_t> bought;
  int32_t chain = 1;  // the chain's gift that is offered now; 0: all were bought
  int64_t chainEnds = 0;
};
bool IsWeekly(const GiftsTemplateVO& gift) { return gift.TypeID == ActivityTypes::WEEK_GIFT; }
int32_t WavesWon(bool (*isCounted)(const BattleNormalSetVO&)) {
  return static_cast<int32_t>(std::ranges::count_if(Me().Get<CampaignState>().waves, [=](auto& wave) {
    auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave.first);
    return row && isCounted(*row) && wave.second.star > 0;
  }));
}
// The progress that unlocks gifts of this type.
int32_t ProgressIn(int32_t type) {
  using namespace ActivityTypes;
  return type == COPY_GIFT         ? WavesWon(EnumCollection::IsNormal)
         : type == ELITE_GIFT      ? WavesWon(EnumCollection::IsElite)
         : type == CLIMBTOWER_GIFT ? FloorsClimbed()
                                   : Me().Get<RoleInfoBean>().lv;
}
bool IsLeft(const GiftsTemplateVO& gift, LimitOfferState& state) {
  return state.ends[gift.ID] > 0 && state.bought[gift.ID] < gift.Limit;
}
bool IsOffered(const GiftsTemplateVO& gift, LimitOfferState& state) { return IsLeft(gift, state) && state.ends[gift.ID] > Now(); }
int64_t EndOf(int32_t type, LimitOfferState& state) {
  int64_t end = 0;
  for (auto& gift : RowsBy<&GiftsTemplateVO::TypeID>::All(type)) end = std::max(end, state.ends[gift->ID]);
  return end;
}
void TellGifts(int32_t type, LimitOfferState& state) {
  GC_Resident_Activity_Msg told{.activityId = type, .startTime = Now(), .endTime = EndOf(type, state)};
  for (auto& gift : RowsBy<&GiftsTemplateVO::TypeID>::All(type))
    if (state.ends[gift->ID] > 0)  // it has been unlocked before; the client hides gifts that are sold out
      told.activityGiftBeanList.push_back(
          {.id = gift->ID, .getBugTimes = state.bought[gift->ID], .surplusTime = state.ends[gift->ID]});
  Reply(told);
}
void TellChain(const LimitOfferState& state) {
  GC_Gift_Chain_Msg told;
  if (state.chain > 0 && state.chainEnds > Now())
    told.giftChainBeanList.push_back({.giftChainId = state.chain, .interval = state.chainEnds});
  Reply(told);
}

// Whether an event of this type has something left to sell.
bool IsSoldInEvent(int32_t type) {
  auto* event = FindActivity(type);
  return event &&
         std::ranges::any_of(ConditionsOf(*event), [](auto& gift) { return OperationActivityDataCenter::GetLimitNum(gift) > 0; });
}

// Starts the sale of gifts that the player's progress has unlocked.
void Open(RoleInfoBean& role, LimitOfferState& state) {
  bool isAny = IsSoldInEvent(ActivityTypes::BARGAINPRICE_GIFT) || IsSoldInEvent(ActivityTypes::SMALLMONTHCARD);
  for (auto* gift : GiftsTemplateVODataCenter::Rows()) {
    auto& ends = state.ends[gift->ID];
    if (ends == 0 && ProgressIn(gift->TypeID) >= gift->openCondition)
      ends = Now() + (IsWeekly(*gift) ? Realm::Running().UntilNextWeek() : day);
    isAny |= OperationActivityDataCenter::IsLimitActivity(gift->TypeID) && IsOffered(*gift, state);
  }
  if (role.isLimitActivity != isAny) {
    role.isLimitActivity = isAny;
    Reply(GC_Update_Limit_Package_Msg{.isLimitActivity = isAny});
  }
}
}  // namespace

CHANGED(RoleInfoBean& role, LimitOfferState& state) { Open(role, state); }
EVERY_DAY(LimitOfferState& state) {
  for (auto* gift : GiftsTemplateVODataCenter::Rows())
    if (IsWeekly(*gift) && state.ends[gift->ID] <= Now()) {  // begins again each week
      state.ends.erase(gift->ID);
      state.bought.erase(gift->ID);
    }
  state.chain = 1;
  state.chainEnds = Now() + Realm::Running().UntilNextDay();
}

ON(ActivityCGMessage::CG_Resident_Info, RoleInfoBean& role, LimitOfferState& state) {
  Open(role, state);
  GC_Resident_Info_Msg told;
  for (auto* row : FunctionTemplateVODataCenter::Rows()) {
    if (RowsBy<&GiftsTemplateVO::TypeID>::All(row->TypeID).empty()) continue;
    int64_t end = EndOf(row->TypeID, state);
    if (end <= Now() && !OperationActivityDataCenter::IsLimitActivity(row->TypeID))
      continue;  // this kind of gift has no panel once nothing is for sale
    told.functionIdList.push_back(row->FunctionID);
    told.endTime.push_back(end);
  }
  Reply(told);
}
ON(ActivityCGMessage::CG_Resident_Activity, LimitOfferState& state, int32_t type) { TellGifts(type, state); }
ON(ActivityCGMessage::CG_Resident_GiftBuy, LimitOfferState& state, int32_t id) {
  constexpr int forCurrency = 2;
  for (auto* gift : GiftsTemplateVODataCenter::Rows()) {
    if (gift->statusID != id || gift->mode != forCurrency || !IsOffered(*gift, state)) continue;
    if (gift->coinType > 0 && !Pay({static_cast<EItemType>(gift->coinType), 0, gift->costitemNum})) break;
    ++state.bought[gift->ID];
    GiveAndShow(gift->items);
    return Reply(GC_Resident_GiftBuy_Msg{});
  }
  Reply(GC_Resident_GiftBuy_Msg{Refused::NothingLeft});
}
ON(ActivityCGMessage::CG_Gift_Chain, const LimitOfferState& state) { TellChain(state); }

WHEN_PAID(const ChargeTemplateVO& product) {
  auto& state = Me().Get<LimitOfferState>();
  for (auto* gift : GiftsTemplateVODataCenter::Rows()) {
    constexpr int forMoney = 1;
    if (gift->mode != forMoney || gift->statusID != product.statusID) continue;
    // Players also get it if they have paid in the last minute, or again before they knew that they had bought it.
    if (IsLeft(*gift, state)) ++state.bought[gift->ID];
    GiveAndShow(gift->items);
    TellGifts(gift->TypeID, state);
  }
  auto chain = GiftChainGroupTemplateVODataCenter::First([&](auto& row) { return row.statusID == product.statusID; });
  if (!chain) return;
  GiveAndShow(chain->items);  // also if the chain has started again since the player has paid
  if (state.chain == chain->ID) state.chain = chain->nextGiftChainGroupId;
  TellChain(state);
}
