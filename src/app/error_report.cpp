#include "core/td_debug.h"
#include "core/time.h"
#include "engine/clock.h"

// Writes each error of the log to a file, so that a player can hand on what went wrong. One that comes again and again is written
// once, until another has come in between.
class ErrorReport : public Component {
 public:
  void OnCreate() override {
    receiver_ = Log::AddReceiver([this](Severity severity, std::string_view text) {
      if (severity == Severity::Error) ProgressExceptionReport(text);
    });
  }
  void OnDestroyed() override { Log::RemoveReceiver(receiver_); }

 private:
  void ProgressExceptionReport(std::string_view condition) {
    if (condition == lastErrorCondition) return;
    lastErrorCondition = condition;
    TDDebug::WriteFile(Str("[Error]", MUtils::GetDateTimeByJAVALong(Clock::UtcMs()).Text(), '\n', condition), "error_out.txt");
  }
  int receiver_ = 0;
  std::string lastErrorCondition;
};
COMPONENT(ErrorReport, Component);
