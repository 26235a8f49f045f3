#include "engine/ui/widgets.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"
#include "engine/frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/editing.h"
#include "engine/ui/pictures.h"
#include "tests/errors.h"

// Plays the widgets as a finger and a keyboard do.
namespace {
// Writes down what reaches it.
class Witness : public Component {
 public:
  void OnClick() { told += "click "; }
  void OnPress(bool down) { told += down ? "down " : "up "; }
  void OnDragStart() { told += "start "; }
  void OnDrag(glm::vec2 units) { dragged += units; }
  void OnDragEnd() { told += "end "; }
  void OnDrop(SceneObject* what) { told += "drop:" + what->name + " "; }
  void OnLongPress() { told += "long "; }
  void OnDoubleClick() { told += "double "; }
  void Buy(int64_t id) { told += "buy" + std::to_string(id) + " "; }
  void Switched(bool on) { told += on ? "on " : "off "; }
  std::string Take() { return std::exchange(told, ""); }
  std::string told;
  glm::vec2 dragged{0};
};
COMPONENT(Witness, Component, OnClick, OnPress, OnDragStart, OnDrag, OnDragEnd, OnDrop, OnLongPress, OnDoubleClick, Buy,
          Switched);
class Plain : public Component {
 public:
  void Buy(int64_t id) { bought = id; }
  void Switched(bool on) { told += on ? "on " : "off "; }
  int64_t bought = 0;
  std::string told;
};
COMPONENT(Plain, Component, Buy, Switched);

struct WidgetsTest : testing::Test {
  void SetUp() override {
    Screen::Open({.width = 1920, .height = 1080, .headless = true});  // a pixel is a unit
    top = SceneObject::Create("top");
    top->Add<Panel>();
  }
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
  }
  template <class T = Widget>
  T* Put(float x, float y, int width = 100, int height = 100, SceneObject* parent = nullptr) {
    auto* object = SceneObject::Create("at" + std::to_string(static_cast<int>(x)), parent ? parent : top);
    object->position = {x, y, 0};
    auto* widget = object->Add<T>();
    widget->SetSize(width, height);
    return widget;
  }
  Witness* Watch(Widget* widget) {
    widget->Owner().Add<Touchable>();
    return widget->Owner().Add<Witness>();
  }
  static glm::vec2 At(float x, float y) { return Screen::ToPixel({x, y}); }
  static void Click(float x, float y) {
    Input::PointerDown(At(x, y));
    Input::PointerUp(At(x, y));
  }
  static void Drag(glm::vec2 from, glm::vec2 to) {
    Input::PointerDown(Screen::ToPixel(from));
    for (int i = 1; i <= 5; ++i) {
      Input::PointerMove(Screen::ToPixel(glm::mix(from, to, static_cast<float>(i) / 5)));
      Frame::Step(0.02);
    }
    Input::PointerUp(Screen::ToPixel(to));
  }
  static void Wait(double seconds) {
    for (; seconds > 0; seconds -= 0.02) Frame::Step(0.02);
  }
  SceneObject* top = nullptr;
};

TEST_F(WidgetsTest, TouchReachesWhatIsSeenOnTop) {
  auto* low = Watch(Put(0, 0));
  auto* high = Put(20, 0);
  auto* over = Watch(high);
  EXPECT_EQ(Input::Touched(At(0, 0)), &high->Owner());
  high->depth = -1;
  EXPECT_EQ(Input::Touched(At(0, 0)), &low->Owner());
  high->depth = 0;

  auto* other = SceneObject::Create("other");
  auto* panel = other->Add<Panel>();
  auto* cover = Put(0, 0, 100, 100, other);
  Watch(cover);
  panel->Raise();  // of one depth, what was shown last
  EXPECT_EQ(Input::Touched(At(0, 0)), &cover->Owner());
  top->Get<Panel>()->depth = 10;
  EXPECT_EQ(Input::Touched(At(0, 0)), &high->Owner());
  top->position.x = 20000;  // how panels are hidden
  EXPECT_EQ(Input::Touched(At(0, 0)), &cover->Owner());
  top->position.x = 0;

  high->Owner().Get<Touchable>()->blocks = false;
  Click(0, 0);
  EXPECT_EQ(over->Take(), "down up click ");
  EXPECT_EQ(low->Take(), "down up click ");
  high->Owner().scale = glm::vec3(0.1f);
  EXPECT_EQ(Input::Touched(At(0, 0)), &low->Owner());
}

TEST_F(WidgetsTest, TouchesBecomeClicksHoldsAndDrags) {
  auto* one = Watch(Put(0, 0));
  auto* two = Watch(Put(300, 0));
  Click(10, 10);
  EXPECT_EQ(one->Take(), "down up click ");
  Click(10, 10);
  EXPECT_EQ(one->Take(), "down up click double ");
  Drag({0, 0}, {6, 0});  // a finger trembles
  EXPECT_EQ(one->Take(), "down up click ");
  Input::PointerDown(At(0, 0));
  Wait(1.1);
  Input::PointerUp(At(0, 0));
  EXPECT_EQ(one->Take(), "down long up ");
  Drag({0, 0}, {300, 40});
  EXPECT_EQ(one->Take(), "down start end up ");
  EXPECT_EQ(two->Take(), "drop:at0 ");
  EXPECT_EQ(one->dragged, glm::vec2(300, 40));
}

TEST_F(WidgetsTest, ASecondTapDoesntMeetWhatTheFirstHasOpened) {
  auto* question = Watch(Put(0, 0));
  auto* answer = Put(0, 0);
  auto* bought = Watch(answer);
  answer->Owner().SetActive(false);
  Click(10, 10);
  EXPECT_EQ(question->Take(), "down up click ");
  answer->Owner().SetActive(true);
  Wait(0.1);
  Click(12, 8);
  EXPECT_EQ(bought->Take(), "");
  Click(49, 49);  // elsewhere on it: that one is meant
  EXPECT_EQ(bought->Take(), "down up click ");
  Wait(0.6);
  Click(12, 8);
  EXPECT_EQ(bought->Take(), "down up click ");
}

TEST_F(WidgetsTest, ButtonsCallOperationsOfAComponentAboveThem) {
  auto* shop = top->Add<Plain>();
  auto* button = Put<Sprite>(0, 0)->Owner().Add<Button>();
  button->calls = "Buy";
  button->argument = "7";
  Click(0, 0);
  EXPECT_EQ(shop->bought, 7);
  Input::PointerDown(At(0, 0));
  Wait(0.15);
  EXPECT_FLOAT_EQ(button->Owner().scale.x, 1.2f);
  Input::PointerUp(At(500, 0));  // thought better of it
  Wait(0.5);
  EXPECT_EQ(button->Owner().scale.x, 1);
  shop->bought = 0;
  Drag({-49, 0}, {-30, 0});  // from its very edge, and the hand slips
  EXPECT_EQ(shop->bought, 7);
  button->argument = "8";
  button->SetInteractable(false);
  EXPECT_TRUE(button->Owner().Get<Sprite>()->grey);
  Click(0, 0);
  EXPECT_EQ(shop->bought, 7);
}

TEST_F(WidgetsTest, OfAGroupOneToggleIsOn) {
  auto* above = top->Add<Plain>();
  Toggle* toggles[3];
  for (int i = 0; i < 3; ++i) {
    toggles[i] = Put(i * 200.f, 0)->Owner().Add<Toggle>();
    toggles[i]->group = 1;
    toggles[i]->calls = "Switched";
  }
  Click(0, 0);
  Click(200, 0);
  Click(200, 0);  // stays on
  EXPECT_EQ(above->told, "on off on ");
  EXPECT_TRUE(!toggles[0]->value && toggles[1]->value && !toggles[2]->value);
}

TEST_F(WidgetsTest, InputsTakeTextAndKeys) {
  auto* input = Put(0, 0)->Owner().Add<TextInput>();
  input->label = Put<Label>(0, 0);
  input->characterLimit = 5;
  input->placeholder = "name";
  Wait(0.1);
  EXPECT_EQ(input->label->text, "name");
  Input::Text("lost");
  EXPECT_EQ(input->value, "");
  Click(0, 0);
  Input::Text("a勇b");
  Input::KeyDown(Input::Key::Left);
  Input::KeyDown(Input::Key::Backspace);
  Input::Text("[b]x");
  EXPECT_EQ(input->value, "a[b]b");  // no more than five
  Input::KeyDown(Input::Key::Delete);
  EXPECT_EQ(input->value, "a[b]");
  EXPECT_EQ(input->label->text, "a[b]");
  EXPECT_FALSE(input->label->markup);
  Click(500, 0);
  EXPECT_FALSE(input->Focused());
  Click(0, 0);
  input->Owner().position.x = 20000;  // its screen closes by itself
  Wait(0.1);
  Input::Text("c");
  input->Owner().position.x = 0;
  EXPECT_EQ(input->value, "a[b]");
  Input::KeyDown(Input::Key::Back);
  EXPECT_FALSE(Input::TookKey(Input::Key::Back));
  Frame::Step(0.02);
  EXPECT_TRUE(Input::TookKey(Input::Key::Back));
  Frame::Step(0.02);
  EXPECT_FALSE(Input::TookKey(Input::Key::Back));

  Click(0, 0);
  input->value.clear();
  input->label->height = input->label->fontSize;
  Input::Text("a\nb\n");
  EXPECT_EQ(input->value, "a b") << "pasted lines";
}

TEST_F(WidgetsTest, AKeyboardGoesThroughAForm) {
  auto field = [&](float x, float y) {
    auto* input = Put(x, y)->Owner().Add<TextInput>();
    input->label = Put<Label>(x, y);
    return input;
  };
  auto *password = field(0, 0), *name = field(0, 200), *hidden = field(0, 400);
  hidden->Owner().SetActive(false);
  Wait(0.1);

  using enum Editing::Key;
  Editing::Press(Next);
  Input::Text("Anna");
  Editing::Press(Next);
  Input::Text("geheim");
  EXPECT_EQ(name->value + " " + password->value, "Anna geheim");
  password->isPassword = true;
  Editing::Press(SelectAll);
  EXPECT_EQ(Editing::Selected(), "");
  Editing::Press(Next);  // and round to the first, all of which can be typed over
  EXPECT_EQ(Editing::Selected(), "Anna");
  Input::Text("Berta");
  Editing::Press(Home);
  Input::Text("Dr. ");
  Editing::Press(End);
  Input::Text("!");
  EXPECT_EQ(name->value, "Dr. Berta!");
  Editing::Press(SelectAll);
  Input::KeyDown(Input::Key::Backspace);
  EXPECT_EQ(name->value, "");
}

struct ScrollTest : WidgetsTest {
  void SetUp() override {
    WidgetsTest::SetUp();
    auto* list = SceneObject::Create("list", top);
    auto* panel = list->Add<Panel>();
    panel->clipWidth = 200;
    panel->clipHeight = 400;
    view = list->Add<ScrollView>();
    auto* cells = SceneObject::Create("cells", list);
    cells->position = {0, 150, 0};
    auto* grid = cells->Add<Grid>();
    grid->perLine = 1;
    grid->cellHeight = 100;
    for (int i = 0; i < 10; ++i) buttons.push_back(Watch(Put(0, 0, 180, 90, cells)));
    Wait(0.1);
  }
  ScrollView* view = nullptr;
  std::vector<Witness*> buttons;
};

TEST_F(ScrollTest, ListsAreDraggedByTheirButtonsAndSpringBack) {
  EXPECT_EQ(Input::Touched(At(0, 50)), &buttons[1]->Owner());
  Click(0, 250);  // outside of the clip
  EXPECT_EQ(buttons[0]->Take(), "");
  view->MoveBy({0, 200});
  EXPECT_EQ(Input::Touched(At(0, 50)), &buttons[3]->Owner());
  view->ResetPosition();
  EXPECT_EQ(Input::Touched(At(0, 50)), &buttons[1]->Owner());

  // A list lies over what is around it, whatever their order, and is dragged by its gaps too.
  auto* behind = Put(0, 0, 600, 600);
  auto* witness = Watch(behind);
  behind->depth = 5;
  Drag({0, 0}, {0, 60});
  EXPECT_FLOAT_EQ(view->offset.y, 60);
  EXPECT_EQ(witness->Take(), "");
  view->ResetPosition();

  // The witnesses listen to drags themselves, so take one without.
  for (auto* button : buttons) Destroy(button);
  Wait(0.1);
  Drag({0, 0}, {0, 150});
  EXPECT_FLOAT_EQ(view->offset.y, 150);
  Wait(3);
  float rest = view->offset.y;
  EXPECT_GT(rest, 150);  // with momentum
  EXPECT_LE(rest, 595);
  Drag({0, -150}, {0, 190});
  Drag({0, -150}, {0, 190});
  Drag({0, -150}, {0, 190});
  EXPECT_GT(view->offset.y, 596);  // pulled over the end
  Wait(3);
  EXPECT_NEAR(view->offset.y, 595, 1);
  view->SpringTo({0, 20});
  Wait(2);
  EXPECT_NEAR(view->offset.y, 20, 1);
}

TEST_F(WidgetsTest, SlidersFollowTheFinger) {
  auto* slider = Put(0, 0, 200, 40)->Owner().Add<Slider>();
  slider->steps = 5;
  Click(-60, 0);
  EXPECT_FLOAT_EQ(slider->value, 0.25f);
  Drag({-60, 0}, {400, 0});
  EXPECT_FLOAT_EQ(slider->value, 1);
}

TEST_F(WidgetsTest, PictureFilesReplaceTheClientsOwnDrawings) {
  ExpectError("the picture art/btn_bad.png can't be read");
  auto folder = std::filesystem::temp_directory_path() / "widgets_test";
  std::filesystem::create_directories(folder / "atlas_a");
  Screen::Open({.width = 30, .height = 20, .headless = true});
  Screen::Save(folder / "btn_ok.png");
  Screen::Open({.width = 50, .height = 50, .headless = true});
  Screen::Save(folder / "atlas_a/btn_ok.png");
  std::ofstream(folder / "btn_bad.png") << "no picture";
  auto drawn = Pictures::NaturalSize("", "btn_ok");
  Assets::Mount(folder, "art");
  EXPECT_EQ(Pictures::NaturalSize("", "btn_ok"), glm::vec2(30, 20));
  EXPECT_EQ(Pictures::NaturalSize("atlas_a", "btn_ok"), glm::vec2(50, 50));
  EXPECT_EQ(Pictures::NaturalSize("", "btn_bad"), drawn);  // logged, and drawn
  Assets::Unmount(folder);
  EXPECT_EQ(Pictures::NaturalSize("", "btn_ok"), drawn);
  std::filesystem::remove_all(folder);
}

TEST_F(WidgetsTest, FramesStayWholeWhileTheyGrow) {
  Pictures::inTime = true;
  Screen::SetSceneView([](Canvas& canvas) { canvas.Fill(canvas.Whole(), {1, 0, 0}, {1, 0, 0}); });
  auto* frame = Put<Sprite>(0.3f, 0.6f, 301, 81);
  frame->spriteName = "rounded_24";
  frame->kind = Sprite::Kind::Sliced;
  auto file = std::filesystem::temp_directory_path() / "widgets_test_frame.png";
  for (float size = 0.9f; size < 1.1f; size += 0.013f) {
    frame->Owner().scale = glm::vec3(size);
    ASSERT_TRUE(Screen::Save(file));
    auto* read = IMG_Load(file.c_str());
    auto* picture = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0);
    auto* row = reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(picture->pixels) + picture->pitch * 540);
    EXPECT_EQ(std::count(row + 830, row + 1090, 0xffffffff), 260) << size;
    SDL_FreeSurface(picture);
    SDL_FreeSurface(read);
  }
  Pictures::inTime = false;
  Screen::SetSceneView(nullptr);
  std::filesystem::remove(file);
}

TEST_F(WidgetsTest, AnchorsAreMeasuredFromTheParentOrTheScreen) {
  auto* wide = Put(0, 0, 10, 10);
  wide->anchor = "left 10, right 30, top 5";
  auto* inner = Put(0, 0, 20, 20, &wide->Owner());
  inner->anchor = "right 0, bottom -4";
  WidgetsInOrder();
  auto outer = wide->WorldRect(), in = inner->WorldRect();
  EXPECT_EQ(outer.left, -950);
  EXPECT_EQ(outer.right, 930);
  EXPECT_EQ(outer.top, 535);
  EXPECT_EQ(in.right, 930);
  EXPECT_EQ(in.bottom, outer.bottom - 4);
}

TEST_F(WidgetsTest, MarkupIsReadOrShown) {
  auto width = [&](const std::string& text, bool markup = true) {
    auto* label = Put<Label>(0, 0, 2000, 100);
    label->text = text;
    label->markup = markup;
    return label->PrintedSize().x;
  };
  float plain = width("red green");
  EXPECT_NEAR(width("[ff0000]red [00ff00]green[-][-]"), plain, 2);
  EXPECT_NEAR(width("[c][80]red[/c] [u]green[/u]"), plain, 2);
  EXPECT_GT(width("[ff0000]red green", false), plain + 50);
  EXPECT_GT(width("[quest]red green"), plain + 50);  // not markup
  EXPECT_GT(width("red green["), plain);
}

TEST_F(WidgetsTest, ArabicIsJoinedAndRunsFromTheRight) {
  auto width = [&](const std::string& text) {
    auto* label = Put<Label>(0, 0, 2000, 100);
    label->text = text;
    return label->PrintedSize().x;
  };
  EXPECT_LT(width("بببببب"), width("ب ب ب ب ب ب") - 6 * width(" "));
  TextStyle arabic{.text = "مرحبا بالعالم"}, mixed{.text = "abc مرحبا"};
  float whole = Texts::Measure(arabic).x;
  EXPECT_NEAR(Texts::Caret(arabic, 0).x, whole, 2);
  EXPECT_NEAR(Texts::Caret(arabic, 13).x, 0, 2);
  EXPECT_LT(Texts::Caret(mixed, 1).x, Texts::Caret(mixed, 3).x);
  TextStyle lines{.text = "مرحبا بالعالم\nنعم", .align = 0};
  EXPECT_NEAR(Texts::Caret(lines, 14).x, whole, 2) << "a short line begins at the right too";
  auto pixels = [](std::string_view text, bool markup) { return Texts::Print({.text = text, .markup = markup}).picture->pixels; };
  auto signFirst = pixels("ب \u200e+12", false);
  EXPECT_EQ(pixels("ب +12", true), signFirst);
  EXPECT_NE(pixels("ب +12", false), signFirst) << "what players write stays";
  EXPECT_EQ(pixels("5 ب-9 ب", true), pixels("5 ب-9 ب", false)) << "a range has no sign";
}

// Most players have Latin names, and some have Arabic ones.
TEST_F(WidgetsTest, ANameDoesNotTurnItsSentence) {
  auto pixels = [](std::string_view text, bool markup) { return Texts::Print({.text = text, .markup = markup}).picture->pixels; };
  constexpr auto left = "\u200eمحمد has 5 stars", right = "\u200fBob حصل على 5 نجوم";
  for (bool fromTheRight : {true, false}) {
    Texts::fromTheRight = fromTheRight;
    std::string_view sentence = fromTheRight ? right : left, withoutMark = sentence.substr(3);
    EXPECT_EQ(pixels(withoutMark, true), pixels(sentence, false));
    EXPECT_NE(pixels(withoutMark, false), pixels(sentence, false)) << "what players write goes by its first letter";
    EXPECT_EQ(pixels("10 / 15", true), pixels("\u200e10 / 15", false)) << "numbers alone stay in their order";
  }
}

TEST_F(WidgetsTest, PlayersWriteInManyScripts) {
  auto width = [&](const char* text) {
    auto* label = Put<Label>(0, 0, 10, 10);
    label->overflow = Label::Overflow::ResizeFreely;
    label->text = text;
    return label->PrintedSize().x;
  };
  // Letters of a script without a font don't join.
  for (auto [one, joined] :
       {std::pair("क", "क्ष"), {"ক", "ক্ষ"}, {"ก", "กี่"}, {"မ", "မြို"}, {"ක", "කි"}, {"ខ", "ខ្មិ"}, {"👍", "👍🏽"}})
    EXPECT_LT(width(joined), 2 * width(one)) << joined;
}
TEST_F(WidgetsTest, ALongWordOfPlayersGetsNoHyphens) {
  auto* label = Put<Label>(0, 0, 1000, 40);
  label->markup = false;
  label->text = std::string(10, 'W');
  label->width = static_cast<int>(label->PrintedSize().x) + 1;
  label->overflow = Label::Overflow::ResizeHeight;
  label->text += label->text;
  float line = static_cast<float>(label->fontSize);
  EXPECT_LT(label->PrintedSize().y, 2.5f * line) << "they would need a third line";
}

TEST_F(WidgetsTest, TextsFitTheirRoom) {
  auto* label = Put<Label>(0, 0, 300, 40);
  label->text = "A long line that has to become smaller until it fits";
  EXPECT_LE(label->PrintedSize().x, 300);
  EXPECT_LE(label->PrintedSize().y, 40);
  label->overflow = Label::Overflow::ResizeHeight;
  label->FitContent();
  EXPECT_EQ(label->width, 300);
  EXPECT_GT(label->height, 100);
  label->overflow = Label::Overflow::Clamp;
  label->height = 70;
  EXPECT_LE(label->PrintedSize().y, 70);
  label->overflow = Label::Overflow::ResizeFreely;
  label->FitContent();
  EXPECT_GT(label->width, 600);
}
}  // namespace
