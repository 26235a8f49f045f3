/*
 * Holds one set of times that Advance moves on once a frame, so that code within a frame sees the
 * same frame, game and real times. UtcMs is a stored starting instant plus MonotonicMs, not a new
 * reading of the system clock.
 */
#include "engine/clock.h"

#include <chrono>
#include <cstdlib>
#include <ctime>

#include "engine/runner.h"

namespace {
struct {
  int frame = 0;
  float scale = 1, delta = 0, unscaled = 0;
  double game = 0, real = 0;
  int64_t utcAtStart =
      std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch()).count();
} now;
}  // namespace

namespace Clock {
int FrameCount() { return now.frame; }
float DeltaTime() { return now.delta; }
float UnscaledDeltaTime() { return now.unscaled; }
double GameTime() { return now.game; }
double RealTime() { return now.real; }
int64_t MonotonicMs() { return static_cast<int64_t>((now.real + Runner::slept) * 1000); }
int64_t UtcMs() { return now.utcAtStart + MonotonicMs(); }

int64_t ZoneOffsetMs(int64_t utcMs) {
  // Rounds down before 1970 too: -1 ms gives second -1, where plain division would give 0.
  time_t seconds = utcMs >= 0 ? utcMs / 1000 : (utcMs - 999) / 1000;
  tm local{};
  localtime_r(&seconds, &local);
  return local.tm_gmtoff * 1000ll;
}

void SetTimeScale(float scale) { now.scale = scale; }
float TimeScale() { return now.scale; }

void Advance(double realSeconds) {
  ++now.frame;
  now.unscaled = static_cast<float>(realSeconds);
  // A scale of 0 stops game time while real time goes on.
  now.delta = static_cast<float>(realSeconds * now.scale);
  now.real += realSeconds;
  now.game += realSeconds * now.scale;
}
// Shifts the start so that UtcMs gives utcMs now and runs on from there.
void SetUtc(int64_t utcMs) { now.utcAtStart = utcMs - MonotonicMs(); }
void SetZone(const char* name) {
  *name ? setenv("TZ", name, 1) : unsetenv("TZ");
  // Makes the C library read TZ again; localtime_r need not do so itself.
  tzset();
}
}  // namespace Clock
