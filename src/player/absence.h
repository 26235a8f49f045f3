#pragma once
#include <cstdint>
#include <string>

// How long somebody has been away, in the largest unit that fits; long absences are told as a month or so. Empty below a minute.
std::string TellAbsence(int64_t milliseconds);
