#include "engine/assets/templates.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"
#include "engine/scene_object.h"
#include "tests/errors.h"

namespace {
enum class Mood { Calm, Angry };

class Knight;
class Sword : public Component {
 public:
  SETTING(int, edge, 1);
  CHILD(Knight, owner);  // points back up
};
class LongSword : public Sword {};
class Knight : public Component {
 public:
  CHILD(Sword, sword);
  CHILDREN(SceneObject, rings, 2);
  TEMPLATE(Sword, spare);
  OPTIONAL_CHILD(Sword, second);
  SETTING(std::string, title, "");
  SETTING(Mood, mood, Mood::Calm);
  SETTING(float, pride, 0);
  void OnCreate() override { swordAtCreation = sword; }
  Handle<Sword> swordAtCreation;
};
COMPONENT(Sword, Component);
COMPONENT(LongSword, Sword);
COMPONENT(Knight, Component);

struct TemplatesTest : testing::Test {
  void SetUp() override {
    std::filesystem::create_directories(folder);
    Write("Styles",
          R"({"armed": {"Knight": {"sword": "blade"}, "children": [{"name": "blade", "class": "LongSword", "edge": 5}]},
              "sheath": {"Widget": {}, "children": [{"name": "$holds", "class": "LongSword", "edge": 3}]},
              "rider": {"Knight": {}, "children": [{"style": "sheath", "holds": "$bears"}]}})");
    Assets::Mount(folder, "PanelPrefab");
    receiver = Log::AddReceiver([this](Severity severity, std::string_view text) {
      if (severity != Severity::Info) (log += text) += '\n';
    });
    Log::SetConsole(Severity(9));
  }
  void TearDown() override {
    Log::RemoveReceiver(receiver);
    Log::SetConsole(Severity::Info);
    Scene::Clear();
    Assets::Unmount(folder);
    std::filesystem::remove_all(folder);
  }
  void Write(const std::string& name, const std::string& text) { std::ofstream(folder + "/" + name + ".json") << text; }
  Knight* Build(const std::string& text, bool asleep = false) {
    Write("Knight", text);
    auto* object = Templates::Instantiate("PanelPrefab/Knight", nullptr, asleep);
    return object ? object->Get<Knight>() : nullptr;
  }

  std::string folder = std::filesystem::temp_directory_path() / "templates_test", log;
  int receiver = 0;
};

TEST_F(TemplatesTest, FillsSettingsAndSlotsBeforeItAwakes) {
  auto* knight = Build(R"({
    // a comment
    "class": "Knight", "title": "Sir", "mood": "Angry", "pride": 2,
    "row": ["sword", "rings0", {"name": "spare", "edge": 3}]
  })");
  ASSERT_TRUE(knight);
  EXPECT_EQ(knight->title, "Sir");
  EXPECT_EQ(knight->mood, Mood::Angry);
  EXPECT_EQ(knight->pride, 2);
  EXPECT_EQ(knight->sword.Get(), knight->Owner().Child("sword")->Get<Sword>());
  EXPECT_EQ(knight->swordAtCreation, knight->sword);
  EXPECT_EQ(knight->sword->owner.Get(), knight);
  EXPECT_EQ(knight->spare->edge, 3);
  EXPECT_FALSE(knight->spare->Owner().Active());
  EXPECT_TRUE(knight->rings[0]->Active());
  ASSERT_TRUE(knight->rings[1]);  // left out, so there but hidden
  EXPECT_FALSE(knight->rings[1]->Active());
  EXPECT_FALSE(knight->second);
  EXPECT_EQ(log, "");
}

TEST_F(TemplatesTest, StylesGiveTheSettingsThatTheElementLacks) {
  auto* knight = Build(R"({"class": "Knight", "style": "armed", "edge": 7})");
  ASSERT_TRUE(knight);
  ASSERT_TRUE(dynamic_cast<LongSword*>(knight->sword.Get()));  // of a derived class, named by the link
  EXPECT_EQ(knight->sword->edge, 7);
  EXPECT_EQ(log, "");
}

TEST_F(TemplatesTest, AnElementsSettingsReachAStyleWithinItsStyle) {
  auto* knight = Build(R"({"class": "Knight", "style": "rider", "bears": "second"})");
  ASSERT_TRUE(knight && knight->second);
  EXPECT_EQ(knight->second->edge, 3);
  EXPECT_EQ(log, "");
}

TEST_F(TemplatesTest, LinksCanNameObjectsAboveTheTemplate) {
  ExpectAnyErrors();
  auto* knight = Build(R"({"class": "Knight", "row": ["sword"]})");
  Write("Sword", R"({"class": "Sword", "children": []})");
  auto* alone = Templates::Instantiate("PanelPrefab/Sword", nullptr)->Get<Sword>();
  auto* carried = Templates::Instantiate("PanelPrefab/Sword", &knight->sword->Owner())->Get<Sword>();
  EXPECT_EQ(carried->owner.Get(), knight);
  ASSERT_TRUE(alone->owner);
  EXPECT_FALSE(alone->owner->Owner().Active());
}

TEST_F(TemplatesTest, AComponentDoesntLinkToTheChildOfAnotherOne) {
  auto* knight = Build(R"({"class": "Knight", "children": [{"name": "squire", "class": "Knight", "children": ["sword"]}]})");
  auto* squire = knight->Owner().Child("squire")->Get<Knight>();
  EXPECT_EQ(&squire->sword->Owner(), squire->Owner().Child("sword"));
  ASSERT_TRUE(knight->sword);
  EXPECT_NE(knight->sword, squire->sword);
}

TEST_F(TemplatesTest, FaultsNameTheirPlaceAndLeaveTheRestWorking) {
  ExpectAnyErrors();
  struct {
    const char *text, *log;
  } cases[] = {
      {R"({"class": "Knight", "wings": 2})", "PanelPrefab/Knight/Knight: nothing here has a setting wings"},
      {R"({"class": "Knight", "mood": "Sad"})", "Knight: mood can't be \"Sad\""},
      {R"({"class": "Knight", "row": [{"name": "a", "children": [{"class": "Dragon"}]}]})",
       "PanelPrefab/Knight/Knight/a/Dragon: there is no component class Dragon"},
      {R"({"class": "Knight", "row": 3, "width": "wide"})", "Knight: an element is a name or an object, not 3"},
      {R"({"class": "Knight", "sword": "scabbard"})", "Knight: there is no Sword at scabbard"},
      {R"({"class": "Knight", "style": "golden"})", "Knight: there is no style golden"},
  };
  for (auto& one : cases) {
    log.clear();
    Assets::Unmount(folder);
    Assets::Mount(folder, "PanelPrefab");
    auto* knight = Build(one.text);
    ASSERT_TRUE(knight) << one.text;
    EXPECT_TRUE(knight->sword) << one.text;
    EXPECT_NE(log.find(one.log), std::string::npos) << one.text << '\n' << log;
  }
  Assets::Unmount(folder);
  Assets::Mount(folder, "PanelPrefab");
  EXPECT_FALSE(Build("{"));
  EXPECT_FALSE(Templates::Instantiate("PanelPrefab/Nobody", nullptr));
}
}  // namespace
