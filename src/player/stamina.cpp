/*
 * Keeps the server's latest record of stamina and energy and works out from it the present values,
 * the caps and the seconds until the next point and until the cap. A new record replaces the old
 * one, sets a timer for the earlier of the two next points and is then announced; when the timer
 * runs out, a fresh record is requested. The code for free meals finds a meal by the time of day.
 * The countdown to the next meal feeds a red dot and also times a request for just after that
 * meal's end.
 */
#include "player/stamina.h"

#include "core/timer_schedule.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/purse.h"
#include "ui/red_points.h"

FETCH(PLAYER_STRENGTH_ENERY, PhysicalCGMessage::CG_Show_Physical(false));

namespace RoleDataCenter {
PerPlayer<StrengthEnergy> strengthEnergyInfo;

// The server's record starts this timer anew. If no record comes, the request is repeated.
static void AskIn(int64_t milliseconds) {
  constexpr int64_t patience = 30'000;
  TimerSchedule::AddSchedule(
      "UpdateStrengthEnergy",
      [] {
        if (!strengthEnergyInfo->isKnown) return;  // the player has logged out
        PhysicalCGMessage::CG_Show_Physical(false);
        // A record that arrives in the meantime sets its own time or removes the timer, so the 30
        // seconds matter only when no answer comes.
        AskIn(patience);
      },
      milliseconds);
}

void UpdateRoleStrengthEnergyInfo(const PhysicalInfo& info) {
  *strengthEnergyInfo = {info, true};
  // 0 means that no point is due, and countdowns that have run out are skipped. With 40,000 ms
  // left for stamina and 15,000 for energy `next` becomes 15,000; with 40,000 and 0 it stays
  // 40,000.
  int64_t next = 0;
  for (auto due : {info.physicalChangeTime.Left(), info.energyChangeTime.Left()})
    if (due > 0 && (next == 0 || due < next)) next = due;
  if (next > 0)
    AskIn(next);
  else
    TimerSchedule::RemoveSchedule("UpdateStrengthEnergy");
  DynamicDataCenter::ReceiveData(EmDataType::PLAYER_STRENGTH_ENERY);
}

static Regained Now(int32_t value, const Countdown& change, int PlayerExpTemplateVO::*cap, int minutesForOne) {
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(Info().lv);
  Regained now{.value = value, .cap = level ? (*level).*cap : 0};
  constexpr int64_t longest = 1'000'000'000;
  // Rounded up, so 1,500 ms give 2 seconds and a point that is due in 1 ms still gives 1. The
  // bound of about eleven days keeps the result within 32 bits.
  now.secondsToNext = static_cast<int32_t>((std::min(change.Left(), longest) + 999) / 1000);
  // The first missing point takes secondsToNext, the others a whole interval each. With 7 of 10
  // points, 6 minutes for one and 100 seconds to the next, this gives 100 + 6 * 60 * 2 = 820.
  if (value < now.cap) now.secondsToFull = now.secondsToNext + minutesForOne * 60 * (now.cap - std::max(value, 0) - 1);
  return now;
}
Regained GetStrength() {
  auto& info = strengthEnergyInfo->info;
  return Now(info.physical, info.physicalChangeTime, &PlayerExpTemplateVO::physical,
             StaticDataCenter::GetConstVO()->role.physicalRecoverTime);
}
Regained GetEnergy() {
  auto& info = strengthEnergyInfo->info;
  return Now(info.energy, info.energyChangeTime, &PlayerExpTemplateVO::energy,
             StaticDataCenter::GetConstVO()->role.energyRecoverTime);
}

KEEPS(PLAYER_STRENGTH_ENERY, [](int kind, int) -> std::optional<int64_t> {
  if (kind == ItemKinds::Strength) return GetStrength().value;
  if (kind == ItemKinds::Energy) return GetEnergy().value;
  return std::nullopt;
});
}  // namespace RoleDataCenter

namespace StrengthRaiseDataCenter {
int32_t status() { return RoleDataCenter::strengthEnergyInfo->info.freeAddPhysicalStatus; }
int64_t GetCurDayTimeJavaLong() {
  constexpr int64_t day = 86'400'000;
  return SystemDataCenter::GetRemoteServerDateTime().Milliseconds() % day;
}
// Both ends belong to the meal, and if two meals overlap, the first row wins.
Row<strengthResumeTemplateVO> GetCurStrengthResumeTmpl(int64_t time) {
  for (auto* meal : strengthResumeTemplateVODataCenter::Rows())
    if (meal->resumeStartTime <= time && time <= meal->resumeEndTime) return meal;
  return nullptr;
}
// Takes the first row that starts later, so the rows must be sorted by their start. After the
// day's last start it returns null and doesn't go on to the next morning.
Row<strengthResumeTemplateVO> GetNextStrengthResumeTmpl(int64_t time) {
  for (auto* meal : strengthResumeTemplateVODataCenter::Rows())
    if (meal->resumeStartTime > time) return meal;
  return nullptr;
}
}  // namespace StrengthRaiseDataCenter

namespace PhysicalGCHandler {
template <class Message>
static void GC_Show_Physical(const Message& message) {
  RoleDataCenter::UpdateRoleStrengthEnergyInfo(message.physicalInfo);
}
static void GC_Free_Add_Physical() { DynamicDataCenter::ReceiveData(EmDataType::STRENGTH_RAISE_FEEDBACK, 1); }
static PerPlayer<Countdown> mealComes;
constexpr int nextMeal = 0;
// The server doesn't report the end of a meal, so the client asks for the next meal soon after it.
static void AskAfterMeal(int64_t comesIn) {
  // `surely`: enough for a difference between the two clocks.
  constexpr int64_t day = 86'400'000, second = 1000, surely = 5 * second;
  auto begins = std::clamp<int64_t>(comesIn, 0, day) + second;
  // Wraps at midnight: at 23:00 with two hours to go, the meal is looked up at 01:00:01, a second
  // after its start.
  auto time = (StrengthRaiseDataCenter::GetCurDayTimeJavaLong() + begins) % day;
  auto meal = StrengthRaiseDataCenter::GetCurStrengthResumeTmpl(time);
  if (!meal) return;
  // Counted from now. At 10:00, for a meal from 12:00 to 14:00, `begins` is 2:00:01 and `time`
  // 12:00:01, so `ends` is 4:00:00.
  auto ends = begins + meal->resumeEndTime - time;
  auto ask = [] {
    if (Session::roleKey != 0) AskUntilTold([] { return PhysicalCGMessage::CG_Get_Count_Down(nextMeal, false); });
  };
  TimerSchedule::AddSchedule("AskAfterMeal", ask, ends + surely);
}
static void GC_Get_Count_Down(const Ptr<GC_Get_Count_Down_Msg>& message) {
  if (message->countDownType == nextMeal) {
    *mealComes = message->countDown;
    // The answer to the request made after a meal arrives here too, so each meal leads to the
    // question about the next.
    AskAfterMeal(message->countDown.Left());
  }
  DynamicDataCenter::ReceiveData(EmDataType::STRENGTH_RAISE_COUNTDOWN, message);
}
static const RedPointRule mealDot("CanStrengthRaise", {EmDataType::STRENGTH_RAISE_COUNTDOWN},
                                  [] { return RedPointAnswer::In(mealComes->Left()); });
}  // namespace PhysicalGCHandler

MESSAGES(PhysicalGCMessage);
void PhysicalGCMessage::CollectObservers() {
  On<const GC_Show_Physical_Msg&>(PhysicalGCHandler::GC_Show_Physical);
  On<const GC_Update_Physical_Msg&>(PhysicalGCHandler::GC_Show_Physical);  // sent when stamina or energy has changed
  On<GC_Free_Add_Physical_Msg>(PhysicalGCHandler::GC_Free_Add_Physical);
  On(PhysicalGCHandler::GC_Get_Count_Down);
}
