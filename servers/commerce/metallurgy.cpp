/*
 * Hands out silver in three ways: free after a wait, or for diamonds at two prices with separate
 * daily counts. WaitFor both reckons the wait and sets the red point, so it is called at login,
 * after changes and by the timer.
 */
#include "commerce/metallurgy/gold_metallurgy.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/refused.h"
#include "staticdata/static_data_center.h"

// Gives gold: some for free, more for diamonds.

namespace {
constexpr int timesADay = 3;
struct GoldMaking {
  int64_t freeAt = 0;
  int32_t first = timesADay, second = timesADay;  // purchases left today
};
int64_t WaitFor(const GoldMaking& gold) {
  constexpr int dot = 29;
  int64_t wait = std::max<int64_t>(gold.freeAt - Now(), 0);
  SetRedPoint(dot, wait == 0);
  return wait;
}
// The wait can end without any change to GoldMaking, so the red point also has to be checked by
// time.
AT_START {
  timedRedPoints.push_back([] { WaitFor(Me().Get<GoldMaking>()); });
}
}  // namespace

AT_LOGIN(GoldMaking& gold) { WaitFor(gold); }
CHANGED(GoldMaking& gold) { WaitFor(gold); }
// Resets only the paid purchases; the wait for the free gold goes on across the change of day.
EVERY_DAY(GoldMaking& gold) { gold.first = gold.second = timesADay; }
ON(GoldmetallurgyCGMessage::CG_Show_Goldmetallurgy, const GoldMaking& gold) {
  Reply(GC_Show_Goldmetallurgy_Msg{.surplusTime = WaitFor(gold), .domondTimes2 = gold.first, .domondTimes3 = gold.second});
}
ON(GoldmetallurgyCGMessage::CG_Receive_Goldmetallurgy, GoldMaking& gold, int32_t type) {
  using Message = GoldmetallurgyCGMessage;
  // Eight hours in milliseconds, 28,800,000, counted from the moment of taking and not from when
  // the gold became free.
  constexpr int64_t rest = 8 * 3'600'000;
  auto& rules = StaticDataCenter::GetConstVO()->commerce;
  if (type == Message::Free) {
    if (Now() < gold.freeAt) return Reply(GC_Receive_Goldmetallurgy_Msg{Refused::NotNow});
    gold.freeAt = Now() + rest;
  } else {
    bool isFirst = type == Message::First;
    auto& left = isFirst ? gold.first : gold.second;
    if (left < 1) return Reply(GC_Receive_Goldmetallurgy_Msg{Refused::NotNow});
    if (!Pay({ItemKinds::Diamond, 0, isFirst ? rules.freeGold1Num : rules.freeGold2Num}))
      return Reply(GC_Receive_Goldmetallurgy_Msg{Refused::TooFewDiamonds});
    --left;
  }
  auto& role = Me().Get<RoleInfoBean>();
  // Types count from 1 and the list from 0, so type 2 takes entry 1. The amount depends on the
  // player's level and VIP level.
  GiveAndShow({{ItemKinds::Silver, 0, static_cast<int>(GoldOf(role.lv, role.vipLv).at(static_cast<size_t>(type) - 1))}});
  Reply(GC_Receive_Goldmetallurgy_Msg{});
}
