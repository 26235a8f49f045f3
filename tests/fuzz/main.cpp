// For AFL++: tests/fuzz/run builds this program and sends the fuzzers out.
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <iterator>

#include "engine/files.h"
#include "tests/fuzz/targets.h"

#ifndef __AFL_LOOP
#define __AFL_LOOP(times) (static_cast<void>(times), once-- > 0)
#endif

int main(int count, char** arguments) {
  auto target = FuzzTargets().find(count > 1 ? arguments[1] : "");
  if (target == FuzzTargets().end()) return std::cerr << "which target?\n", 2;
  Files::SetData(std::filesystem::temp_directory_path() / ("client_fuzz." + std::to_string(getpid())));
  [[maybe_unused]] int once = 1;
  while (__AFL_LOOP(1000)) {
    std::string bytes;
    char part[4096];
    for (ssize_t got; (got = read(0, part, sizeof part)) > 0;) bytes.append(part, static_cast<size_t>(got));
    target->second(bytes);
  }
  std::filesystem::remove_all(Files::Data());
}
