#include <gtest/gtest.h>

#include <filesystem>
#include <random>

#include "core/per_player.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "net/messages.h"
#include "scene/game_state.h"
#include "tests/errors.h"
#include "tests/fuzz/targets.h"

static void Clear() {
  Scene::Clear();
  Session::Leave();
  Preferences::DeleteAll();
}

// What once broke the client, and a few whole ones for each reader.
TEST(Fuzz, NothingFromOutsideBreaksTheClient) {
  ExpectAnyErrors();
  for (auto& [name, read] : FuzzTargets())
    for (auto& file : std::filesystem::directory_iterator("tests/fuzz/corpus/" + name)) {
      SCOPED_TRACE(file.path().string());
      read(*Files::Read(file.path().string()));
    }
  Clear();
}

// The same messages each time: mostly zeros, small numbers and now and then anything.
TEST(Fuzz, NoMessageBreaksTheClient) {
  ExpectAnyErrors();
  std::mt19937 random(1);
  auto& read = *FuzzTargets().at("message");
  constexpr int each = 10;
  std::map<int32_t, GCMessage::Reader> all(GCMessage::GetObservers().begin(), GCMessage::GetObservers().end());
  for (auto& [id, handle] : all)
    for (int i = 0; i < each; ++i) {
      std::string bytes{static_cast<char>(id >> 8), static_cast<char>(id)};
      for (size_t length = random() % 140, most = random() % 3; length > 0; --length) {
        bool isZero = random() % 10 < 6 || (most == 0 && length % 4 != 0);
        bytes += static_cast<char>(isZero ? 0 : random() % 10 < 8 ? random() % 6 : random());
      }
      read(bytes);
    }
  Clear();
}
