#include <gtest/gtest.h>

#include <filesystem>

#include "engine/frame.h"
#include "engine/ui/widgets.h"

// Every widget on a few pages, drawn as the player sees them. The pictures are for looking at: build/gallery/.
namespace {
struct Page {
  std::string language;
  std::vector<std::string> texts;
  const std::string& operator[](size_t i) const { return texts[i % texts.size()]; }
};
const Page english{"en",
                   {"Heroes", "Upgrade", "Start the battle", "Cancel",
                    "A band of wolves was seen near the old bridge. [ffd75e]Send three heroes[-] before night falls, and bring "
                    "[u]enough[/u] food.",
                    "Ada the Bold", "Claim", "Search by name", "Lv. 12", "Club", "Friends", "Mail"}};
const Page chinese{"zh",
                   {"英雄", "升级", "开始战斗", "取消",
                    "有人在古桥附近看见一群狼。请在天黑之前[ffd75e]派出三位英雄[-]，并带上[u]足够的[/u]粮食。", "勇者艾达",
                    "领取", "按名字搜索", "12级", "公会", "好友", "邮件"}};
const Page arabic{"ar",
                  {"الأبطال", "ترقية", "ابدأ المعركة", "إلغاء",
                   "شوهدت مجموعة من الذئاب قرب الجسر القديم. [ffd75e]أرسل ثلاثة أبطال[-] قبل حلول الليل، وخذ 25 رغيفا.",
                   "آدا الشجاعة", "استلم", "ابحث بالاسم", "المستوى 12", "النادي", "الأصدقاء", "البريد"}};

template <class T>
T* Put(SceneObject* parent, float x, float y, int width, int height) {
  auto* object = SceneObject::Create("item", parent);
  object->position = {x, y, 0};
  auto* made = object->Add<T>();
  made->SetSize(width, height);
  return made;
}
Sprite* Art(SceneObject* parent, const std::string& name, float x, float y, int width, int height) {
  auto* sprite = Put<Sprite>(parent, x, y, width, height);
  sprite->spriteName = name;
  sprite->kind = Sprite::Kind::Sliced;
  return sprite;
}
Label* Write(SceneObject* parent, const std::string& text, float x, float y, int width, int height, int size = 30) {
  auto* label = Put<Label>(parent, x, y, width, height);
  label->text = text;
  label->fontSize = size;
  return label;
}
SceneObject* MakeButton(SceneObject* parent, const std::string& art, const std::string& text, float x, float y, int width = 240) {
  auto* sprite = Art(parent, art, x, y, width, 76);
  sprite->Owner().Add<Button>();
  auto* label = Write(&sprite->Owner(), text, 0, 3, width - 40, 48, 32);
  label->effect = "shadow";
  label->bold = true;
  return &sprite->Owner();
}

SceneObject* Ground(const std::string& title) {
  auto* top = SceneObject::Create("page");
  top->Add<Panel>();
  auto* back = Put<Picture>(top, 0, 0, 1920, 1080);
  back->pictureName = "t_bg_gallery";
  back->anchor = "left 0, right 0, top 0, bottom 0";
  auto* window = Art(top, "window", 0, 0, 1700, 980);
  window->Owner().name = "window";
  auto* ribbon = Art(&window->Owner(), "title", 0, 440, 640, 72);
  Write(&ribbon->Owner(), title, 0, 0, 500, 50, 40)->bold = true;
  Art(&window->Owner(), "btn_close", 800, 440, 72, 72)->Owner().Add<Button>();
  return &window->Owner();
}

void Widgets(const Page& page) {
  auto* window = Ground(page[0]);
  const char* colors[] = {"btn_blue", "btn_gold", "btn_green", "btn_red", "btn_purple", "btn_grey"};
  for (int i = 0; i < 6; ++i) MakeButton(window, colors[i], page[1 + i % 3 + i / 3 * 2], -690 + i * 262.f, 330);
  auto* off = MakeButton(window, "btn_gold", page[1], -690, 240);
  off->Get<Button>()->SetInteractable(false);
  for (int i = 0; i < 3; ++i) {
    Art(window, i ? "tab" : "tab_on", -400 + i * 190.f, 240, 180, 64);
    Write(window, page[9 + i], -400 + i * 190.f, 242, 150, 40, 28)->color = i ? ParseColor("aab8d8") : Color{};
  }
  auto* plate = Art(window, "panel", -420, 20, 760, 330);
  auto* story = Write(&plate->Owner(), page[4], 0, 60, 680, 170, 30);
  story->alignment = Pivot::TopLeft;
  if (page.language == "ar") story->alignment = Pivot::TopRight;
  auto* outlined = Write(&plate->Owner(), page[2], -170, -100, 340, 60, 44);
  outlined->effect = "outline";
  outlined->bold = true;
  outlined->color = ParseColor("ffd75e");
  outlined->effectColor = ParseColor("3a1d08");
  Write(&plate->Owner(), page[4], 200, -100, 300, 60, 30);  // shrinks
  auto* input = Art(window, "input", -600, -220, 400, 64);
  auto* typed = Write(&input->Owner(), "", 0, 0, 360, 44, 28);
  typed->alignment = Pivot::Left;
  auto* field = input->Owner().Add<TextInput>();
  field->label = typed;
  field->value = page[5] + ", " + page[5] + ", " + page[7];
  field->Focus(true);
  auto* hint = Art(window, "input", -180, -220, 400, 64);
  auto* empty = hint->Owner().Add<TextInput>();
  empty->label = Write(&hint->Owner(), "", 0, 0, 360, 44, 28);
  empty->label->alignment = Pivot::Left;
  empty->placeholder = page[7];
  for (int i = 0; i < 3; ++i) {
    auto* box = Art(window, "check", 80 + i * 150.f, -220, 52, 52);
    auto* toggle = box->Owner().Add<Toggle>();
    toggle->checkmark = Art(&box->Owner(), "checkmark", 0, 0, 52, 52);
    toggle->value = i != 1;
    toggle->Step();
  }
  const char* fills[] = {"bar_fill", "bar_fill_green", "bar_fill_blue", "bar_fill_red"};
  for (int i = 0; i < 4; ++i) {
    auto* track = Art(window, "bar", -600 + i * 330.f, -310, 300, 28);
    auto* bar = track->Owner().Add<Slider>();
    bar->foreground = Art(&track->Owner(), fills[i], 0, 0, 300, 28);
    bar->value = 0.3f + i * 0.2f;
    if (i == 3) bar->thumb = &Art(&track->Owner(), "thumb", 0, 0, 46, 46)->Owner();
  }
  const char* small[] = {"gold",       "diamond",     "energy",     "exp",        "heart",      "arrow_left",
                         "arrow_up",   "arrow_right", "arrow_down", "lock",       "dot",        "star5",
                         "herokind01", "herokind02",  "herokind03", "herokind04", "herokind05", "herokind06"};
  for (int i = 0; i < 18; ++i) Art(window, small[i], -760 + i * 88.f, -410, i == 11 ? 84 : 52, 52);
  // A list to drag, cut off at its clip.
  auto* frame = Art(window, "panel", 420, 20, 800, 330);
  auto* list = SceneObject::Create("list", &frame->Owner());
  auto* view = list->Add<Panel>();
  view->clipWidth = 770;
  view->clipHeight = 300;
  list->Add<ScrollView>();
  auto* cells = SceneObject::Create("cells", list);
  cells->position = {0, 95, 0};
  auto* grid = cells->Add<Grid>();
  grid->perLine = 1;
  grid->cellHeight = 120;
  for (int i = 0; i < 6; ++i) {
    auto* card = Art(cells, "card", 0, 0, 750, 112);
    Art(&card->Owner(), "head_" + std::to_string(i), -320, 0, 92, 92);
    Art(&card->Owner(), "kuang_" + std::to_string(i + 1), -320, 0, 100, 100);
    auto* name = Write(&card->Owner(), page[5], -110, 18, 280, 40, 30);
    name->alignment = Pivot::Left;
    auto* level = Write(&card->Owner(), page[8], -110, -22, 280, 30, 24);
    level->alignment = Pivot::Left;
    level->color = ParseColor("a9b8dc");
    MakeButton(&card->Owner(), "btn_green", page[6], 250, 0, 200);
  }
}

void Icons(const Page& page) {
  auto* window = Ground(page[0]);
  const char* items[] = {"gold", "diamond", "energy", "exp",  "heart",  "sword", "shield", "helmet",  "boots",
                         "ring", "potion",  "scroll", "book", "chest",  "key",   "ticket", "feather", "crystal",
                         "flag", "crown",   "fire",   "leaf", "hammer", "orb",   "mail",   "setting"};
  for (int i = 0; i < 39; ++i) {
    float x = -744 + i % 13 * 124.f, y = 320 - i / 13 * 128.f;
    Art(window, i < 26 ? std::string("icon_") + items[i] : "icon_" + std::to_string(4711 + i), x, y, 112, 112);
    Art(window, "kuang_" + std::to_string(i % 9), x, y, 116, 116);
    auto* count = Write(window, std::to_string(i * 37), x, y - 40, 96, 26, 24);
    count->alignment = Pivot::Right;
    count->effect = "outline";
  }
  for (int i = 0; i < 26; ++i) {
    float x = -744 + i % 13 * 124.f, y = -70 - i / 13 * 128.f;
    Art(window, "hero_" + std::to_string(i), x, y, 112, 112)->atlas = i < 20   ? ""
                                                                      : i < 23 ? "atlas_yingxiongtouxiang_yuan"
                                                                               : "atlas_yingxiongtouxiang_ling";
    if (i < 20) Art(window, "kuang_" + std::to_string(i % 8 + 1), x, y, 116, 116);
  }
  for (int i = 0; i < 5; ++i) {
    auto* pie = Art(window, "hero_1", -744 + i * 124.f, -330, 112, 112);
    pie->kind = Sprite::Kind::Filled;
    pie->fillAmount = 0.15f + i * 0.2f;
    pie->fill = i == 3 ? Sprite::Fill::Radial90 : i == 4 ? Sprite::Fill::Radial180 : Sprite::Fill::Radial360;
  }
  Art(window, "sword", -120, -330, 112, 112)->Owner().rotation = glm::angleAxis(0.5f, glm::vec3(0, 0, 1));
  Art(window, "hero_5", 0, -330, 112, 112)->grey = true;
  Art(window, "arrow_left", 60, -330, 60, 60)->flipX = true;
  auto* turned = Write(window, page[2], 260, -330, 300, 60, 40);
  turned->Owner().rotation = glm::angleAxis(0.2f, glm::vec3(0, 0, 1));
}

struct GalleryTest : testing::TestWithParam<int> {
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
  }
};

TEST_P(GalleryTest, DrawsAllWidgets) {
  struct Size {
    int width, height;
  };
  for (auto size : {Size{1280, 720}, Size{800, 480}, Size{2400, 1080}})
    for (auto* page : {&english, &chinese, &arabic}) {
      ASSERT_TRUE(Screen::Open({.width = size.width, .height = size.height, .headless = true}));
      GetParam() ? Icons(*page) : Widgets(*page);
      Frame::Step(0.03);
      Frame::Step(0.03);
      auto path = Str("build/gallery/", GetParam() ? "icons" : "widgets", "-", page->language, "-", size.width, ".png");
      EXPECT_TRUE(Screen::Save(path));
      EXPECT_GT(std::filesystem::file_size(path), 50000u);  // an empty screen is far smaller
      Scene::Clear();
    }
}
INSTANTIATE_TEST_SUITE_P(Pages, GalleryTest, testing::Values(0, 1));
}  // namespace
