#include <gtest/gtest.h>

#include <filesystem>

#include "core/game_settings.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "tests/errors.h"

TEST(ErrorReport, WritesEachErrorOnceUntilAnotherComes) {
  ExpectAnyErrors();
  auto file = Files::Data() + "/error_out.txt";
  std::filesystem::remove(file);
  SceneObject::Create("Main")->Add("ErrorReport");
  Log::Warning("only a warning");
  for (auto* text : {"one", "one", "two", "one"}) Log::Error(text);
  Guard("a step", [] { throw std::runtime_error("three"); });
  auto report = Files::Read(file).value_or("");
  EXPECT_EQ(std::ranges::count(report, '['), 4);
  EXPECT_TRUE(report.starts_with("[Error]20"));
  EXPECT_TRUE(report.find("(+0x", report.find("\none\n")) != report.npos) << "and who logged it";
  EXPECT_TRUE(report.find("\na step: three\n", report.find("[Exception]20")) != report.npos) << report;
  EXPECT_EQ(report.find("warning"), report.npos);

  for (int i = 0; i < 40; ++i) Log::Error(std::to_string(i) + std::string(100'000, '.'));
  EXPECT_LT(std::filesystem::file_size(file), 2'000'000u);
  Scene::Clear();
  std::filesystem::remove(file);
  Log::Error("after the end");
  EXPECT_FALSE(std::filesystem::exists(file));
}

TEST(GameSettings, AreKeptWhenTheyChange) {
  using namespace GameSettingData;
  LoadData();
  EXPECT_EQ(enablePushMessage, PushMessageStatus::ENABLE);
  SetPushMesageType(PushMessageStatus::ENABLE);
  EXPECT_FALSE(Preferences::Has("PushMessageStatus"));
  SetPushMesageType(PushMessageStatus::DISABLE);
  enablePushMessage = PushMessageStatus::ENABLE;
  LoadData();
  EXPECT_EQ(enablePushMessage, PushMessageStatus::DISABLE);
  SetPushMesageType(PushMessageStatus::ENABLE);
  Preferences::Delete("PushMessageStatus");
}
