/*
 * Checks when the player is offered a newer client, and in which words. Offer hands a version to
 * UpdateVersionManager and reads the text back from the top global panel, so SetUp has to create
 * the global panel manager first. TearDown empties the offer and restores the network, as both are
 * static and would reach the next test.
 */
#include "app/update_version.h"

#include <gtest/gtest.h>

#include "core/localization.h"
#include "engine/scene_object.h"
#include "host/network.h"
#include "scene/game_state.h"
#include "ui/panel.h"

void SetLocalNetwork(bool isThere) {
  Host::SetInternetReachability(isThere ? Host::Reachability::Wifi : Host::Reachability::Carrier);
}

namespace {
struct UpdateVersion : testing::Test {
  void SetUp() override {
    NorvikLocalization::ReloadGameUpdateLanguage();
    SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
  }
  void TearDown() override {
    UpdateVersionManager::SetUpdateInfo("", "", "", "");
    Host::SetInternetReachability(Host::Reachability::Wifi);
    Scene::Clear();
  }
  // What the player is told; nothing when he isn't asked.
  std::string Offer(const std::string& version) {
    bool isAsked = UpdateVersionManager::SetUpdateInfo(version, "120", "https://example.org/game", "More heroes");
    auto* panel = UIPanelManagerGlobal::instance->GetTopPanel();
    EXPECT_EQ(isAsked, panel != nullptr);
    return panel ? panel->Owner().Descendant("logText")->Get<Label>()->text : "";
  }
};

TEST_F(UpdateVersion, OnlyANewerClientIsOffered) {  // this one is 1.0.0
  // The first part decides before the others: 0.10.7 is older in spite of its 10. A missing part
  // makes nothing newer, so 1.0 isn't offered to 1.0.0.
  for (auto* version : {"", "1.0.0", "1.0", "0.10.7"}) EXPECT_EQ(Offer(version), "") << version;
  EXPECT_FALSE(Main::isPause);
  EXPECT_TRUE(Offer("1.0.10").starts_with("There is a new version of the game, 1.0.10."));
  EXPECT_TRUE(Main::isPause);
  // On the carrier's network the text begins with the size, 120 MB, instead of the version.
  Host::SetInternetReachability(Host::Reachability::Carrier);
  EXPECT_TRUE(Offer("1.10").starts_with("There is a new version of the game: 120 MB."));
}
}  // namespace
