#include "core/td_debug.h"
#include "core/time.h"
#include "engine/clock.h"
#include "engine/stack.h"

// Writes the log's errors to a file, which a player can send to support. An error that repeats is written only once until a
// different one comes.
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
    auto stackTrace = StackTrace();
    if (condition == lastErrorCondition && stackTrace == lastErrorStackTrace) return;
    lastErrorCondition = condition;
    lastErrorStackTrace = stackTrace;
    auto* kind = std::current_exception() ? "[Exception]" : "[Error]";  // a thrown error is logged inside its catch block
    TDDebug::WriteFile(Str(kind, MUtils::GetDateTimeByJAVALong(Clock::UtcMs()).Text(), '\n', condition, '\n', stackTrace),
                       "error_out.txt");
  }
  int receiver_ = 0;
  std::string lastErrorCondition, lastErrorStackTrace;
};
COMPONENT(ErrorReport, Component);
