#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/frame.h"
#include "ui/anim_tabs.h"
#include "ui/bars.h"
#include "ui/circle_loop.h"
#include "ui/collapsible_list.h"
#include "ui/dynamic_list.h"
#include "ui/panel.h"
#include "ui/rolling_list.h"
#include "ui/scroll_picker.h"
#include "ui/super_grid.h"

// The shared widgets on one page, to be looked at: build/gallery/shared.png.
namespace {
using Texts = std::vector<std::string>;

class GalleryCell : public UISuperGridCell<std::string> {
 public:
  CHILD(Label, name);
  CHILD(Sprite, head);
  void Show() override { name->SetText(data), head->spriteName = "head_" + data; }
};
class GalleryLine : public UIDynamicListItemCtrlBase {
 public:
  CHILD(Label, text);
  void SetData(int index, const Value& rows) override { text->SetText(Load<Texts>(rows)[index]); }
};
class GalleryTicker : public UICirculationRollingListItemBase {
 public:
  CHILD(Label, text);
  void SetData(int index, const Value& rows) override { text->SetText(Load<Texts>(rows)[index]); }
};
class GalleryLoopItem : public UIScrollLoopItemCtrlBase {
 public:
  CHILD(Sprite, head);
  void SetDataInfo(const Value& data) override { head->spriteName = "head_" + Load<std::string>(data); }
};
class GalleryPick : public UIScrollPickerItemCtrlBase {
 public:
  CHILD(Label, text);
  void SetInfo(const Value& data) override { text->SetText(Load<std::string>(data)); }
};
class GallerySection : public UICollapsibleListItemCtrlBase {
 public:
  CHILD(Label, heading);
  void SetData(int index, const Value& rows) override { heading->SetText(Load<Texts>(rows)[index]); }
};
class GalleryPage : public UIPanelCtrlBase {
 public:
  CHILD(UIAnimTabCtrl, tabs);
  CHILD(UISuperGrid, players);
  TEMPLATE(GalleryCell, player);
  CHILD(UIDynamicListCtrl, lines);
  CHILD(UICirculationRollingList, ticker);
  CHILD(UIScrollLoopCtrl, loop);
  TEMPLATE(GalleryLoopItem, loopItem);
  CHILD(UIScrollPickerCtrl, picker);
  TEMPLATE(GalleryPick, pick);
  CHILD(UICollapsibleListCtrl, sections);
  CHILD(SliderEffectCtrl, rage);
  CHILD(SliderCtrl, energy);

  void Fill() {
    Texts names = {"Ada", "Bruno", "Chloe", "Dario", "Elsa", "Felix", "Greta", "Hugo", "Ines", "Jonas", "Kira", "Leo"};
    tabs->SetTabs({{"Heroes"}, {"Skins"}, {"A long name of a tab"}});
    tabs->SelectTab(1);
    players->SetInfoList(names, player);
    players->SelectItem(1);
    lines->SetList(Texts{"First bond", "Second bond", "Third bond"});
    ticker->SetList(names);
    loop->Set(names, loopItem);
    picker->Set(names, pick, 3);
    sections->Set(3, Store(Texts{"Notice", "Rules", "Rewards"}), 1);
    rage->SetValue(90, 120, true);
    energy->SetSlider(5, 3);
  }
};
COMPONENT(GalleryCell, UISuperGridItemCtrl);
COMPONENT(GalleryLine, UIDynamicListItemCtrlBase);
COMPONENT(GalleryTicker, UICirculationRollingListItemBase);
COMPONENT(GalleryLoopItem, UIScrollLoopItemCtrlBase);
COMPONENT(GalleryPick, UIScrollPickerItemCtrlBase);
COMPONENT(GallerySection, UICollapsibleListItemCtrlBase);
COMPONENT(GalleryPage, UIPanelCtrlBase);

constexpr const char* layout = R"({
  "class": "GalleryPage", "title": "Shared widgets", "gap": 12,
  "column": [
    "tabs",
    {"row": [
      {"name": "players", "share": 2, "cell": {"name": "player", "height": 90, "row": [{"name": "head", "size": [70, 70]}, {"name": "name", "alignment": "Left"}]}},
      {"spriteName": "panel", "kind": "Sliced", "size": [260, 300], "children": [
        {"name": "lines", "itemHeight": 60, "itemCountPerLine": 1, "top": 20, "size": [220, 50], "children": [
          {"class": "GalleryLine", "size": [220, 50], "children": ["text"]}]}]},
      {"spriteName": "panel", "kind": "Sliced", "size": [260, 300], "Panel": {}, "clips": true, "children": [
        {"name": "ticker", "rollAreaHeight": 280, "size": [220, 280], "children": [
          {"name": "line", "class": "GalleryTicker", "size": [220, 40], "children": ["text"]}]}]}
    ]},
    {"row": [
      {"spriteName": "panel", "kind": "Sliced", "height": 130, "Panel": {}, "clips": true, "children": [{"name": "loop", "itemWidth": 70, "size": [700, 110]}]},
      {"spriteName": "panel", "kind": "Sliced", "height": 130, "Panel": {}, "clips": true, "children": [{"name": "picker", "itemWidth": 150, "pickedItemScale": 1.6, "size": [700, 110]}]},
      {"name": "loopItem", "size": [110, 110], "children": [{"name": "head", "size": [110, 110]}]},
      {"name": "pick", "size": [150, 50], "children": ["text"]}
    ]},
    {"row": [
      {"spriteName": "panel", "kind": "Sliced", "height": 270, "children": [{"name": "sections", "top": 10, "size": [500, 250], "children": [
        {"name": "listItemPrefab", "class": "GallerySection", "width": 500, "column": [
          {"name": "titleBar", "spriteName": "title", "kind": "Sliced", "height": 50, "children": ["heading"]},
          {"name": "content", "spriteName": "panel", "kind": "Sliced", "height": 80}]}]}]},
      {"spriteName": "panel", "kind": "Sliced", "height": 270, "column": [
        {"name": "rage", "height": 40, "children": [{"name": "uiForegroundBg", "kind": "Sliced", "size": [240, 28]}, {"name": "uiForeground", "kind": "Sliced", "size": [240, 28]}]},
        {"name": "energy", "height": 40, "children": [{"name": "waterRenderer", "size": [300, 28]}, {"name": "slederText"}]}
      ]}
    ]}
  ]
})";

TEST(SharedGalleryTest, DrawsTheSharedWidgets) {
  Assets::Mount("sample/templates", "PanelPrefab");
  ASSERT_TRUE(Screen::Open({.width = 1600, .height = 900, .headless = true}));
  int errors = 0;
  int receiver = Log::AddReceiver([&](Severity severity, std::string_view) { errors += severity == Severity::Error; });
  auto* page = Templates::Instantiate("(gallery)", nlohmann::ordered_json::parse(layout), nullptr, false);
  ASSERT_TRUE(page);
  page->Get<GalleryPage>()->Fill();
  for (int i = 0; i < 20; ++i) Frame::Step(0.05);
  std::filesystem::create_directories("build/gallery");
  EXPECT_TRUE(Screen::Save("build/gallery/shared.png"));
  EXPECT_EQ(errors, 0);
  Log::RemoveReceiver(receiver);
  Scene::Clear();
  Screen::Close();
  Assets::Unmount("sample/templates");
}
}  // namespace
