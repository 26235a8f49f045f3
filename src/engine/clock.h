#pragma once
#include <cstdint>

// The only source of time for the game's code. Tests advance it themselves.
namespace Clock {
int FrameCount();
float DeltaTime();  // seconds of game time that this frame took: follows the time scale
float UnscaledDeltaTime();
double GameTime();                    // seconds since the start, at the beginning of this frame
double RealTime();                    // seconds since the start, whatever the time scale
int64_t MonotonicMs();                // for intervals only
int64_t UtcMs();                      // the device's clock, milliseconds since 1970
int64_t ZoneOffsetMs(int64_t utcMs);  // what the device's time zone adds at that instant

void SetTimeScale(float scale);
float TimeScale();

// For the frame loop and for tests.
void Advance(double realSeconds);  // begins the next frame
void SetUtc(int64_t utcMs);        // as when the player changes the device's clock
void SetZone(const char* name);    // a name of the zone database, "" for the machine's own
}  // namespace Clock
