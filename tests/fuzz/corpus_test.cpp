#include <gtest/gtest.h>

#include <filesystem>

#include "core/per_player.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "tests/fuzz/targets.h"

// What once broke the client, and a few whole ones for each reader.
TEST(Fuzz, NothingFromOutsideBreaksTheClient) {
  for (auto& [name, read] : FuzzTargets())
    for (auto& file : std::filesystem::directory_iterator("tests/fuzz/corpus/" + name)) {
      SCOPED_TRACE(file.path().string());
      read(*Files::Read(file.path().string()));
    }
  Scene::Clear();
  Session::Leave();
  Preferences::DeleteAll();
}
