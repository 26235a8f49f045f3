#include "player/stamina.h"

#include "servers/game.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "staticdata/battle/growth.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Update_Physical_Msg);

// Stamina and energy are regained with time. Twice a day there is a free meal.

namespace {

// The points at a certain time. What has been regained since then is calculated. New players begin with the maximum.
struct Points {
  int32_t held = 0;
  int64_t since = 0;
};
struct Stamina {
  Points physical, energy;
  int64_t lastMeal = 0;
  int32_t lv = 0;  // level of the role, which determines the maximum
};

struct Recovery {
  int32_t cap = 0;
  int64_t interval = minute;

  int32_t Held(const Points& points) const {
    return points.held >= cap ? points.held
                              : static_cast<int32_t>(std::min<int64_t>(cap, points.held + (Now() - points.since) / interval));
  }
  int64_t UntilNext(const Points& points) const { return Held(points) >= cap ? 0 : interval - (Now() - points.since) % interval; }
  bool Change(Points& points, int64_t by) const {
    auto held = Held(points);
    if (held + by < 0) return false;
    auto next = UntilNext(points);
    points.since = next > 0 ? Now() + next - interval : Now();  // keeps the part of the next point that has already been regained
    points.held = static_cast<int32_t>(std::min<int64_t>(held + by, std::numeric_limits<int32_t>::max()));
    return true;
  }
};
Recovery Of(int PlayerExpTemplateVO::*cap, int minutes) {
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(Me().Get<RoleInfoBean>().lv);
  return {level ? (*level).*cap : 0, std::max(minutes, 1) * minute};
}
Recovery OfPhysical() { return Of(&PlayerExpTemplateVO::physical, StaticDataCenter::GetConstVO()->role.physicalRecoverTime); }
Recovery OfEnergy() { return Of(&PlayerExpTemplateVO::energy, StaticDataCenter::GetConstVO()->role.energyRecoverTime); }

// The present or the next meal: the time until it is served, and its stamina.
struct Meal {
  int64_t in = day;
  int32_t points = 0;
};
Meal NextMeal(const Stamina& stamina) {
  Meal next;
  auto midnight = Now() - TimeOfRealm().Milliseconds() % day;
  for (auto* row : strengthResumeTemplateVODataCenter::Rows())
    for (auto start : {midnight + row->resumeStartTime, midnight + row->resumeStartTime + day}) {
      bool isOver = Now() > start + row->resumeEndTime - row->resumeStartTime || stamina.lastMeal >= start;
      if (auto in = std::max<int64_t>(start - Now(), 0); !isOver && in < next.in) next = {in, row->resumeNum};
    }
  return next;
}

PhysicalInfo Tell(const Stamina& stamina) {
  auto physical = OfPhysical(), energy = OfEnergy();
  return {.physical = physical.Held(stamina.physical),
          .physicalChangeTime = physical.UntilNext(stamina.physical),
          .energy = energy.Held(stamina.energy),
          .energyChangeTime = energy.UntilNext(stamina.energy),
          .freeAddPhysicalStatus = NextMeal(stamina).in == 0};
}
}  // namespace

AT_LOGIN(const Stamina& stamina) { Reply(GC_Update_Physical_Msg{.physicalInfo = Tell(stamina)}); }
// A player with full stamina also gets the additional points of a new level.
CHANGED(const RoleInfoBean& role, Stamina& stamina) { stamina.lv = role.lv; }
CHANGED(Stamina& stamina) { Reply(GC_Update_Physical_Msg{.physicalInfo = Tell(stamina)}); }
ON(PhysicalCGMessage::CG_Show_Physical, const Stamina& stamina) { Reply(GC_Show_Physical_Msg{.physicalInfo = Tell(stamina)}); }

ON(PhysicalCGMessage::CG_Free_Add_Physical, Stamina& stamina) {
  enum { IsEaten = -7, IsOver = -12503 };
  auto meal = NextMeal(stamina);
  if (meal.in > 0) return Reply(GC_Free_Add_Physical_Msg{NextMeal({}).in > 0 ? IsOver : IsEaten});
  OfPhysical().Change(stamina.physical, meal.points);
  stamina.lastMeal = Now();
  Reply(GC_Free_Add_Physical_Msg{});
}
ON(PhysicalCGMessage::CG_Get_Count_Down, const Stamina& stamina, int32_t type) {
  Reply(GC_Get_Count_Down_Msg{.countDownType = type, .countDown = NextMeal(stamina).in});
}

KEEPS_KIND(ItemKinds::Strength, const RewardSlot&, int64_t by) { return OfPhysical().Change(Me().Get<Stamina>().physical, by); }
KEEPS_KIND(ItemKinds::Energy, const RewardSlot&, int64_t by) { return OfEnergy().Change(Me().Get<Stamina>().energy, by); }
