#include "engine/stack.h"

#include <execinfo.h>

#include <cstdlib>
#include <memory>
#include <string_view>

std::string StackTrace() {
  constexpr int most = 24;
  void* places[most];
  int count = backtrace(places, most);
  std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(places, count), &std::free);
  std::string trace;
  for (int i = 0; names && i < count; ++i) {
    // "build/play/client(+0x12ab) [0x55...]": the address in brackets differs in each run and is left out.
    std::string_view name = names.get()[i];
    auto end = name.find(" [");
    auto start = name.rfind('/', end);
    trace += (trace.empty() ? "" : " ") + std::string(name.substr(start == name.npos ? 0 : start + 1, end - start - 1));
  }
  return trace;
}
