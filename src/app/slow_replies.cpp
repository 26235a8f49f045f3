// Logs replies that took longer than the limit in the tables.
#include "core/analytics.h"
#include "core/td_debug.h"
#include "net/server_time.h"
#include "net/service.h"
#include "player/function_switches.h"
#include "staticdata/static_data_center.h"

ANSWERS(NetService::screens::answered, [](const MsgWriter& request, int64_t received) {
  using TerranoGameSdk::Halvard_Log;
  // The number of this log event also serves as the number of the switch that turns the check off.
  if (FunctionOpenMgr::CheckFunctionOffByGM(static_cast<int>(Halvard_Log::NetMessageTimeCost))) return;
  int64_t took = received - request.sendTimeOnserverTime;
  auto constants = StaticDataCenter::GetConstVO();
  // Without the constants, or with a limit of 0 or less, nothing is logged. With a limit of 500, a
  // reply after 500 ms passes and one after 501 ms is logged.
  int allowed = constants ? constants->social.sendmsgtimeGap : 0;
  if (allowed > 0 && took > allowed)
    TDDebug::LogNet(Str("message ", request.messageID, " took ", took, " ms, sent ", request.sendTimes, " times"),
                    DebugLevel::Warning);
});
