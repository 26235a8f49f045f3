#include "app/obb_panel.h"

#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/frame.h"
#include "engine/scene_object.h"
#include "engine/screen.h"
#include "host/expansion_files.h"

TEST(ObbPanelTest, BeginsTheGameOnceTheStoreHasBroughtItsData) {
  ASSERT_TRUE(Screen::Open({.headless = true}));
  auto settings = Files::Data() + "/Setting.txt";
  Files::Write(settings, "googlePlayKey = abc\n");
  int started = 0, fetched = 0;
  std::string folder, file;
  // The store reads folder and file by reference, so assigning them below changes its next answer.
  Host::ExpansionFiles store{"", [&] { return folder; }, [&] { return file; }, [&] { ++fetched; }};
  auto notice = [] { return Scene::FindComponent<UIObbPanel>()->notice->text; };

  UIObbPanel::Show(settings, [&] { ++started; });
  Frame::Step(0.03);
  EXPECT_EQ(notice(), "Use GooglePlayDownloader only on Android device!");
  Scene::Clear();

  Host::expansionFiles = &store;
  UIObbPanel::Show(settings, [&] { ++started; });
  Frame::Step(0.03);
  EXPECT_EQ(notice(), "External storage is not available!");
  folder = "obb";
  Frame::Step(0.03);
  Frame::Step(0.03);
  EXPECT_EQ(fetched, 2) << "the player closed the store's screen, and it came back";
  EXPECT_EQ(store.publicKey, "abc");
  file = "obb/main.obb";
  // Further frames must not start the game a second time.
  for (int frames = 0; frames < 3; ++frames) Frame::Step(0.03);
  EXPECT_EQ(started, 1);
  // The store is a local variable, so the global pointer has to be cleared before it goes.
  Host::expansionFiles = nullptr;
  Scene::Clear();
  Screen::Close();
}
