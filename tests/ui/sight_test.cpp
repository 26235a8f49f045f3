/*
 * Builds small panels from JSON and checks which faults Sight::Look reports: what can't be
 * touched, read or seen whole. Each case puts its children into a panel of 1920 by 1080 that knows
 * one operation, Knock. Wrong instantiates it, lets one frame pass and joins the faults into one
 * text, which must match exactly, so a fault too many fails as well.
 */
#include "ui/sight.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/assets/templates.h"
#include "engine/frame.h"
#include "engine/screen.h"
#include "tests/errors.h"
#include "ui/panel.h"

namespace {
class DoorPanel : public UIPanelCtrlBase {
 public:
  void Knock() {}
};
COMPONENT(DoorPanel, UIPanelCtrlBase, Knock);

struct SightTest : testing::Test {
  void SetUp() override { ASSERT_TRUE(Screen::Open({.headless = true})); }
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
  }
  // What a player finds wrong with a panel in which these stand.
  std::string Wrong(const std::string& children) {
    // The cases share one test, so the panel of the case before has to go first or its faults
    // would be found again.
    Scene::Clear();
    auto written = nlohmann::ordered_json::parse(
        R"({"Panel": {}, "DoorPanel": {}, "Widget": {"width": 1920, "height": 1080}, "children": [)" + children + "]}");
    // Gives the template of each case a name of its own: "sight/1", "sight/2" and so on.
    static int number = 0;
    Templates::Instantiate(Str("sight/", ++number), written, nullptr, false);
    Frame::Step(0.1);
    std::string all;
    for (auto& fault : Sight::Look()) all += fault.path.element + ": " + fault.what + "\n";
    return all;
  }
};
}  // namespace

TEST_F(SightTest, FindsWhatAPlayerCantReadOrTouch) {
  // Belongs to the bell below: DoorPanel offers Knock, but no OnRing.
  ExpectError("no component has the operation \"OnRing\"");
  const std::string door =
      R"({"name": "door", "Sprite": {"spriteName": "btn_gold"}, "Button": {"calls": "Knock"}, "size": [200, 80]})";
  auto text = [](const std::string& name, const std::string& words, const std::string& more) {
    return R"({"name": ")" + name + R"(", "text": ")" + words + R"(", "fontSize": 30, )" + more + "}";
  };
  struct {
    // Places are measured from the middle. "lost" reaches from -520 to -320, while its window
    // begins at -300. "away" reaches from 740 to 1140, but the screen ends at 960. The list blocks
    // the door because it is Touchable and stands after it; the cloud is as large but isn't
    // Touchable. The order of the faults counts too: gem comes before lost, though lost is written
    // first.
    std::string children, wrong;
  } cases[] = {
      {door, ""},
      {door + R"(, {"name": "list", "Widget": {}, "Touchable": {}, "size": [600, 400]})", "door: can't be touched\n"},
      {door + R"(, {"name": "cloud", "Sprite": {"spriteName": "panel"}, "size": [600, 400]})", ""},  // nobody sees it either
      {R"({"name": "bell", "Sprite": {"spriteName": "btn_gold"}, "Button": {"calls": "OnRing"}, "size": [200, 80]})",
       "bell: calls what nobody above it does\n"},
      {text("one", "Under the bridge", R"("size": [400, 40])") + "," +
           text("two", "over the bridge", R"("size": [400, 40], "at": [30, 10])"),
       "one: lies under another text\n"},
      {text("small", "A whole story that nobody can read in here", R"("size": [120, 20])"),
       "small: is too small to read\nsmall: is cut\n"},
      {text("key", "Function_Nobody", R"("size": [400, 40])"), "key: shows a key\n"},
      {R"({"name": "window", "Sprite": {"spriteName": "window"}, "size": [600, 400], "children": [)" +
           text("lost", "Outside", R"("size": [200, 40], "at": [-420, 0])") +
           R"(, {"name": "gem", "spriteName": "gold", "size": [90, 90], "at": [0, 300]}]})",
       "window/gem: stands beside its window\nwindow/lost: stands beside its window\n"},
      {text("away", "Half of it is gone", R"("size": [400, 40], "at": [940, 0])"), "away: leaves the screen\n"},
  };
  for (auto& [children, wrong] : cases) EXPECT_EQ(Wrong(children), wrong) << children;
}
