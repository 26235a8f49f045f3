/*
 * Turns events into lines of the log; events with a number or a level get their key here and then
 * share SendAnalyticsLog.
 */
#include "core/analytics.h"

#include "engine/log.h"

namespace SivaroSDK {
void SendAnalyticsEvt(int id, const Arguments& args) { SendAnalyticsLog(Str("custom", id), args); }
void SendAnalyticsLevel(int level) { SendAnalyticsLog(Str("level", level)); }
void SendAnalyticsLog(const std::string& logKey, Arguments args) {
  // args is the function's own copy, so the common arguments don't end up in the caller's list.
  if (commonArgs)
    for (auto& argument : commonArgs()) args.push_back(argument);
  std::string line = "analytics: " + logKey;
  for (auto& [key, value] : args) line += Str(" ", key, "=", value);
  Log::Info(line);
}
void ChangePlayerLevel(int) { Log::Info("Call:ChangePlayerLevel"); }
void ChangePlayerName(const std::string&) { Log::Info("Call:ChangePlayerName"); }
}  // namespace SivaroSDK

void TerranoGameSdk::SendGameLog(Halvard_Log log, const std::string& actName) {
  Log::Info(Str("game log ", static_cast<int>(log), ": ", actName));
}
