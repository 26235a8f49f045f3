#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "player/role_records.h"
#include "staticdata/battle/growth.h"

// Stamina is spent in the campaign, energy in duels. Both regain one point after another, up to a maximum that depends on the
// role's level. The server counts them; the client asks again when the next point is due.

// Replies that bring nothing but their result code.
using GC_Free_Add_Physical_Msg = BareReply<12504>;

class PhysicalCGMessage : CGMessage {
 public:
  static constexpr Request<12500> CG_Show_Physical{};
  static constexpr Request<12503> CG_Free_Add_Physical{};  // eats the free meal that is served now
  static constexpr Request<12505, int32_t> CG_Get_Count_Down{"countDownType"};
};

template <int16_t number>
struct PhysicalMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  PhysicalInfo physicalInfo;
  Extension extension;
};
using GC_Show_Physical_Msg = PhysicalMsg<12501>;
using GC_Update_Physical_Msg = PhysicalMsg<12502>;
struct GC_Get_Count_Down_Msg {
  static constexpr int16_t wireId = 12506;
  int32_t feedback = 0;
  int32_t countDownType = 0;  // 0: the next free meal
  Countdown countDown;
  Extension extension;
};

namespace RoleDataCenter {
struct StrengthEnergy {
  PhysicalInfo info;
  bool isKnown = false;
};
extern PerPlayer<StrengthEnergy> strengthEnergyInfo;
void UpdateRoleStrengthEnergyInfo(const PhysicalInfo& info);

// The present state of stamina or energy.
struct Regained {
  int32_t value = 0, cap = 0;
  int32_t secondsToNext = 0;  // 0: none is due
  int32_t secondsToFull = 0;
};
Regained GetStrength();
Regained GetEnergy();
inline int32_t GetStrengthRestoreOneTime() { return GetStrength().secondsToNext; }
inline int32_t GetStrengthRestoreFullTime() { return GetStrength().secondsToFull; }
inline int32_t GetEnergyRestoreOneTime() { return GetEnergy().secondsToNext; }
inline int32_t GetEnergyRestoreFullTime() { return GetEnergy().secondsToFull; }
}  // namespace RoleDataCenter

// The free meals, which are served at certain hours.
namespace StrengthRaiseDataCenter {
int32_t status();                                                       // the next meal's state, as the server sent it
int64_t GetCurDayTimeJavaLong();                                        // the server's time of day, in milliseconds
Row<strengthResumeTemplateVO> GetCurStrengthResumeTmpl(int64_t time);   // the meal that is served at that time of day, if any
Row<strengthResumeTemplateVO> GetNextStrengthResumeTmpl(int64_t time);  // the next meal after that time of day
}  // namespace StrengthRaiseDataCenter
