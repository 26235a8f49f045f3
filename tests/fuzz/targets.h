#pragma once
#include <map>
#include <string>
#include <string_view>

// The code that reads what comes from outside, by a name each. Fuzzers look for bytes that break it (`client_fuzz`); what they
// found lies in tests/fuzz/corpus/NAME/ and is read again by each test run.
using FuzzTarget = void (*)(std::string_view bytes);
const std::map<std::string, FuzzTarget>& FuzzTargets();
