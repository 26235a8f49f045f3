#include <gtest/gtest.h>

#include <filesystem>

#include "core/localization.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "servers/promises.h"
#include "tests/errors.h"

// What servers say too much is a fault of theirs that the client would hide.
struct Listener : testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo&) override {
    for (auto& fault : GameServer::TakeUnpromised()) ADD_FAILURE() << fault;
  }
};

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  testing::UnitTest::GetInstance()->listeners().Append(new Listener);
  JudgeErrors();
  // Each run has a folder of its own for its data and whatever tests write, and leaves none behind.
  auto data = std::filesystem::temp_directory_path() / ("client_tests." + std::to_string(getpid()));
  std::filesystem::remove_all(data);  // of an earlier run with this number that was killed
  std::filesystem::create_directories(data / "written");
  for (auto* name : {"TMPDIR", "TEST_TMPDIR"}) setenv(name, (data / "written").c_str(), 1);
  Files::SetData(data);
  // Screens say what players read.
  NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
  NorvikLocalization::ReloadGameUpdateLanguage();
  int result = RUN_ALL_TESTS();
  Preferences::Save();  // or the program's end would write them into the folder once more
  std::filesystem::remove_all(data);
  return result;
}
