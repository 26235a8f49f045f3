// For AFL++: tests/fuzz/run builds this program and sends the fuzzers out.
#include <unistd.h>

#include <cstdint>
#include <filesystem>
#include <iostream>
#include <iterator>

#include "engine/files.h"
#include "tests/fuzz/targets.h"

// Tells the fuzzer which way the program went. Debian's g++ can't load the fuzzer's own plug-in.
extern "C" {
extern uint8_t* __afl_area_ptr;
int __afl_persistent_loop(unsigned times);
__attribute__((no_sanitize_coverage)) void __sanitizer_cov_trace_pc() {
  static thread_local uint32_t before;
  auto here = static_cast<uint32_t>(reinterpret_cast<uintptr_t>(__builtin_return_address(0)) * 2654435761u >> 16);
  ++__afl_area_ptr[(here ^ before) & 0xffff];
  before = here >> 1;
}
}
// The fuzzer looks for this in the program.
[[gnu::used]] static const char sign[] = "##SIG_AFL_PERSISTENT##";

int main(int count, char** arguments) {
  auto target = FuzzTargets().find(count > 1 ? arguments[1] : "");
  if (target == FuzzTargets().end()) {
    std::cerr << "which target?\n";
    return 2;
  }
  Files::SetData(std::filesystem::temp_directory_path() / ("client_fuzz." + std::to_string(getpid())));
  while (__afl_persistent_loop(1000)) {
    std::string bytes;
    char part[4096];
    for (ssize_t got; (got = read(0, part, sizeof part)) > 0;) bytes.append(part, static_cast<size_t>(got));
    target->second(bytes);
  }
  std::filesystem::remove_all(Files::Data());
}
