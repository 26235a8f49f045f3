#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files.h"

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  // Each run keeps its own data and leaves none behind.
  auto data = std::filesystem::temp_directory_path() / ("client_tests." + std::to_string(getpid()));
  Files::SetData(data);
  int result = RUN_ALL_TESTS();
  std::filesystem::remove_all(data);
  return result;
}
