// Screens of other shapes, with and without a cut-out, and what small controls make of the player's finger.
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/assets/templates.h"
#include "engine/curve.h"
#include "engine/frame.h"
#include "engine/ui/popup_list.h"
#include "ui/buttons.h"
#include "ui/fitting.h"
#include "ui/slide_message.h"
#include "ui/tweens.h"

namespace {
// Writes each call down as a word with a space after it, so comparing one string checks which
// calls came, with what argument and in what order.
class Reader : public Component {
 public:
  std::string told;
  void OnSlide(int way) { told += way == static_cast<int>(EmSlideDirection::left) ? "left " : "right "; }
  void OnTap(const Value& what) { told += Load<std::string>(what) + " "; }
  void OnChoice(int index) { told += Str("choice ", index, " "); }
};
COMPONENT(Reader, Component, OnSlide, OnTap, OnChoice);

struct FittingTest : testing::Test {
  void Open(int width, int height, glm::vec4 cut = glm::vec4(0)) {
    Scene::Clear();
    ASSERT_TRUE(Screen::Open({.width = width, .height = height, .headless = true}));
    // Set on each opening, even to zero, so that the cut-out of an earlier screen does not stay.
    Screen::SetCutOut(cut);
  }
  void TearDown() override {
    Scene::Clear();
    Screen::SetCutOut(glm::vec4(0));
    Screen::Close();
  }
  SceneObject* Build(const char* layout) {
    // The counter is static and goes on across the tests, which gives each layout a name of its
    // own.
    auto* made = Templates::Instantiate(Str("(fitting)", ++built), nlohmann::ordered_json::parse(layout), nullptr, false);
    Frame::Step(0.03);
    WidgetsInOrder();
    return made;
  }
  // Presses and releases within one frame; the step afterwards lets the result take effect.
  void Tap(glm::vec2 at) {
    Input::PointerDown(Screen::ToPixel(at));
    Input::PointerUp(Screen::ToPixel(at));
    Frame::Step(0.03);
  }
  static inline int built = 0;
};

TEST_F(FittingTest, WidgetsAtTheEdgesKeepClearOfTheScreensCutOut) {
  constexpr const char* layout = R"({"Panel": {}, "left": 0, "right": 0, "top": 0, "bottom": 0, "children": [
    {"name": "ground", "spriteName": "white", "left": 0, "right": 0, "top": 0, "bottom": 0, "children": [
      {"name": "inner", "spriteName": "white", "size": [100, 100], "left": 20}]},
    {"name": "button", "spriteName": "white", "size": [100, 100], "left": 20, "top": 10},
    {"name": "bar", "Widget": {"anchor": "left 20, right 20, bottom 0"}, "height": 40},
    {"name": "window", "spriteName": "white", "size": [1800, 900]}]})";
  // The first entry spells out the tuple's type and the others take theirs from it.
  for (auto [width, height, cut] : {std::tuple(1920, 1080, 0.f), {2400, 1080, 80.f}, {1024, 768, 0.f}, {1920, 1080, 60.f}}) {
    // The cut-out is the same at the left and the right, so one number, clear, serves for both
    // sides below.
    Open(width, height, {cut, 0, cut, 0});
    auto* page = Build(layout);
    auto at = [&](const char* name) { return page->Descendant(name)->Get<Widget>()->WorldRect(); };
    auto half = Screen::Size() / 2.f;
    float clear = -half.x + Screen::CutOut().x;
    // The ground reaches from edge to edge and goes under the cut-out, while a widget set in from
    // the edge starts beside it.
    EXPECT_NEAR(at("ground").left, -half.x, 1);
    EXPECT_NEAR(at("ground").top, half.y, 1);
    EXPECT_NEAR(at("button").left, clear + 20, 1);
    // inner keeps clear although its parent does not: its 20 count from the cut-out, not from the
    // ground's own edge.
    EXPECT_NEAR(at("inner").left, clear + 20, 1);
    EXPECT_NEAR(at("bar").left, clear + 20, 1);
    EXPECT_NEAR(at("bar").right, -clear - 20, 1);
    EXPECT_GE(at("window").left, clear) << "what is made for the design's size is always seen";
    EXPECT_LE(at("window").top, half.y);
  }
}

TEST_F(FittingTest, AWidgetGoesElsewhereOnOtherShapes) {
  struct {
    int width, height;
    float part;
    // part is the expected place as a percentage of the screen's width. 1344 to 960 is 1.4, which
    // lies 0.4 of the way from 4:3 to 3:2, so 10 + 0.4 * 10 = 14 and 110 + 0.4 * 50 = 130. 2400 to
    // 1080 is wider than 16:9 and keeps the values for 16:9.
    int wide;
  } cases[] = {{1440, 960, 0, 70}, {1920, 1080, 40, 200}, {2400, 1080, 40, 200}, {1344, 960, 14, 130}};
  for (auto& one : cases) {
    Open(one.width, one.height);
    // Made switched off, so that the settings are complete before SetActive. No frame runs between
    // that call and the checks, so the fitting has to happen within it.
    auto* object = SceneObject::Create("widget", nullptr, true);
    object->Add<Widget>()->width = 70;
    auto* fits = object->Add<UIFullScreenAdaption>();
    fits->adaptionType = UIFullScreenAdaption::AdaptionType::both;
    fits->percentPos4_3 = 10;
    fits->percentPos3_2 = 20;
    fits->percentPos16_9 = 40;
    fits->width4_3 = 110;
    fits->width3_2 = 160;
    fits->width16_9 = 200;
    object->SetActive(true);
    EXPECT_NEAR(object->position.x, Screen::Size().x * one.part / 100, 1) << one.width;  // at 3 to 2 it stays as it was made
    EXPECT_NEAR(object->Get<Widget>()->width, one.wide, 1) << one.width;
  }
}

TEST_F(FittingTest, ARowOfButtonsClosesItsGaps) {
  Open(1920, 1080);
  auto* row = Build(R"({"Panel": {}, "AnchorWindow": {}, "children": [
    {"name": "a", "AnchorChild": {}, "spriteName": "white", "size": [100, 40], "at": [-200, 0]},
    {"name": "b", "AnchorChild": {}, "spriteName": "white", "size": [300, 40]},
    {"name": "c", "AnchorChild": {}, "spriteName": "white", "size": [50, 40], "at": [400, 0]}]})");
  auto* window = row->Get<AnchorWindow>();
  window->Reposition();
  // a ends at -200 + 50 = -150. One unit of gap and half of b's 300 put b's middle at 1; b then
  // ends at 151, and c's middle comes to 151 + 1 + 25 = 177.
  EXPECT_EQ(row->Child("b")->position.x, 1);
  EXPECT_EQ(row->Child("c")->position.x, 177);
  row->Child("b")->SetActive(false);
  window->Reposition();
  // A hidden child takes no room: c follows a directly, at -150 + 1 + 25 = -124.
  EXPECT_EQ(row->Child("c")->position.x, -124);
}

TEST_F(FittingTest, AQuickSwipeTurnsThePage) {
  Open(1920, 1080);
  auto* page = Build(
      R"({"Panel": {}, "Reader": {}, "children": [{"UISlideMessage": {"slideRegionHeight": 600}, "Widget": {}, "Touchable": {}, "size": [1900, 1000]}]})");
  // The frame between press and release lasts the given seconds, so it sets how quick the swipe
  // is.
  auto swipe = [&](glm::vec2 from, glm::vec2 by, double seconds) {
    Input::PointerDown(Screen::ToPixel(from));
    Input::PointerMove(Screen::ToPixel(from + by / 2.f));
    Frame::Step(seconds);
    Input::PointerUp(Screen::ToPixel(from + by));
    Frame::Step(0.03);
  };
  swipe({0, 0}, {200, 10}, 0.2);
  swipe({0, 0}, {-200, 0}, 0.2);
  swipe({0, 0}, {200, 0}, 0.4);    // too slow
  swipe({0, 0}, {40, 0}, 0.1);     // too short
  swipe({0, 0}, {150, 150}, 0.1);  // aslant
  // The region is 600 high and reaches 300 up from the middle. The touch at 400 still hits the
  // widget, which is 1000 high, but lies outside the region.
  swipe({0, 400}, {200, 0}, 0.1);  // begun beside the region
  EXPECT_EQ(page->Get<Reader>()->told, "right left ");
}

TEST_F(FittingTest, APopUpListOffersItsChoices) {
  Open(1920, 1080);
  auto* page = Build(R"({"Panel": {}, "Reader": {}, "children": [
    {"name": "low", "class": "PopupList", "size": [260, 60], "at": [0, -480], "items": ["a", "b", "c", "d"], "calls": "OnChoice"}]})");
  auto* list = page->GetBelow<PopupList>();
  EXPECT_EQ(list->label->text, "a");
  Tap({0, -480});
  ASSERT_TRUE(list->IsOpen());
  // Looks the buttons up anew for each call, because the open list is there only while the choices
  // are shown.
  auto choice = [&](int i) {
    auto all = page->Child("open list")->AllBelow<Button>();
    return glm::vec2(all.at(i)->Owner().WorldPosition());
  };
  EXPECT_GT(choice(3).y, -480) << "there is no room below";
  Tap(choice(2));
  EXPECT_FALSE(list->IsOpen());
  EXPECT_EQ(list->label->text, "c");
  Tap({0, -480});
  // A tap beside the list closes it without a choice, so told still holds a single call at the
  // end.
  Tap({-800, 300});  // beside it
  EXPECT_FALSE(list->IsOpen());
  EXPECT_EQ(page->Get<Reader>()->told, "choice 2 ");
}

TEST_F(FittingTest, ButtonsCallTheirOperationAndBounce) {
  Open(1920, 1080);
  auto* page =
      Build(R"({"Panel": {}, "Reader": {}, "children": [{"name": "buy", "class": "UIButton3", "text": "Buy", "scale": 0.5}]})");
  auto* button = page->GetBelow<UIButton3>();
  auto* message = button->Owner().Add<UIButtonCustomMessage>();
  message->target = page;
  // The operation is given by name, one of those listed in Reader's COMPONENT line. OnTap takes
  // the stored string out again with Load.
  message->functionName = "OnTap";
  message->parameter = Store("release");
  message->trigger = UIButtonCustomMessage::Trigger::OnRelease;
  Input::PointerDown(Screen::ToPixel({0, 0}));
  for (int i = 0; i < 6; ++i) Frame::Step(0.03);
  // Held down, the button grows to 1.2 times its own scale, 0.5 * 1.2 = 0.6, and not to a fixed
  // size. The message waits for the release.
  EXPECT_FLOAT_EQ(button->Owner().scale.x, 0.6f);
  EXPECT_EQ(page->Get<Reader>()->told, "");
  Input::PointerUp(Screen::ToPixel({0, 0}));
  for (int i = 0; i < 20; ++i) Frame::Step(0.03);
  EXPECT_FLOAT_EQ(button->Owner().scale.x, 0.5f);
  EXPECT_EQ(page->Get<Reader>()->told, "release ");
}

TEST_F(FittingTest, TheStepsOfATweenRunOneAfterAnother) {
  Open(1920, 1080);
  Handle<SceneObject> card = SceneObject::Create("card");
  std::string told;
  // A step with func runs between the moves and takes no time worth counting; the moves last 0.5
  // and 1 second.
  TweenArray::Begin(card, {{.func = [&] { told += "begin "; }},
                           {.go = card, .duration = 0.5f, .desPos = glm::vec3(100, 0, 0)},
                           {.func = [&] { told += Str("at ", card->position.x, " "); }},
                           {.go = card, .duration = 1, .rot = glm::angleAxis(glm::radians(90.f), glm::vec3(0, 0, 1))},
                           {.func = [&] { told += "end"; }}});
  auto run = [](int frames) {
    while (frames--) Frame::Step(0.05);
  };
  run(5);
  // Five frames of 0.05 are half of the 0.5 seconds, so the card is about halfway to 100. One
  // frame moves it by 10, and the tolerance of 11 allows for one more or less.
  EXPECT_NEAR(card->position.x, 50, 11);
  EXPECT_EQ(told, "begin ");
  // Now 0.65 seconds have passed: the move is over and the turn has begun. Another second goes
  // beyond the 1.5 that both take.
  run(8);
  EXPECT_EQ(told, "begin at 100 ");
  run(20);
  EXPECT_EQ(told, "begin at 100 end");
}

TEST(CurveTest, ItsValuesFollowTheKeysAndRepeatOutsideThem) {
  Curve soft{{{0, 0}, {1, 1}}, Curve::Wrap::Loop};
  EXPECT_FLOAT_EQ(soft.At(0.5f), 0.5f);
  // Keys without slopes are joined by a soft curve: 3 * 0.0625 - 2 * 0.015625 = 0.15625. Under
  // Loop, -0.75 falls on the same place, one round earlier.
  EXPECT_FLOAT_EQ(soft.At(0.25f), 0.15625f);  // 3u² - 2u³
  EXPECT_FLOAT_EQ(soft.At(-0.75f), 0.15625f);
  // Both slopes equal (1 - 0.3) / 0.5 = 1.4, so the curve is a straight line, 0.65 at its middle.
  // PingPong mirrors at the keys: 0.75 goes back to 0.25, and so does -0.25.
  Curve size{{{0, 0.3f, 1.4f, 1.4f}, {0.5f, 1, 1.4f, 1.4f}}, Curve::Wrap::PingPong};
  EXPECT_FLOAT_EQ(size.At(0.25f), 0.65f);
  EXPECT_FLOAT_EQ(size.At(0.75f), 0.65f);
  EXPECT_FLOAT_EQ(size.At(-0.25f), 0.65f);
  // With no wrap given, the last value holds beyond the last key. The extra parentheses keep the
  // macro from splitting its arguments at the commas inside the braces.
  EXPECT_FLOAT_EQ((Curve{{{0, 2}, {1, 5}}}.At(7)), 5);
  EXPECT_EQ(Curve{}.At(1), 0);
  auto hill = Curve::Through({{0, 0}, {1, 2}, {2, 0}});
  // The curve through the points must not rise above its highest key; the 0.001 leaves room for
  // rounding.
  for (float time = 0; time < 2; time += 0.1f) EXPECT_LE(hill.At(time), 2.001f);
}
}  // namespace
