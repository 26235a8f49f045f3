/*
 * Puts the shared widgets on one page, fills them with sample data, runs the frames and saves a
 * picture. The layout text describes the tree and the Gallery classes give it behaviour:
 * GalleryPage::Fill hands lists to the widgets, and the small item classes turn each entry into a
 * text or a head sprite. The picture is not compared with another one; the test passes if it can
 * be saved and no error was logged on the way.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/frame.h"
#include "engine/ui/popup_list.h"
#include "ui/anim_tabs.h"
#include "ui/bars.h"
#include "ui/buttons.h"
#include "ui/circle_loop.h"
#include "ui/collapsible_list.h"
#include "ui/countdown.h"
#include "ui/dynamic_list.h"
#include "ui/fitting.h"
#include "ui/head_icons.h"
#include "ui/panel.h"
#include "ui/rolling_list.h"
#include "ui/scroll_picker.h"
#include "ui/slide_message.h"
#include "ui/super_grid.h"
#include "ui/text_effects.h"

// The shared widgets on one page, to be looked at: build/gallery/shared.png.
namespace {
using Texts = std::vector<std::string>;

// Its data is one name, which serves twice: as the text and, with "head_" before it, as the name
// of the sprite. "Ada" gives "head_Ada".
class GalleryCell : public UISuperGridCell<std::string> {
 public:
  CHILD(Label, name);
  CHILD(Sprite, head);
  void Show() override {
    name->SetText(data);
    head->spriteName = "head_" + data;
  }
};
// Gets the whole list with an index and picks its own row. Load asks for Texts, so Fill has to
// pass the list as Texts too.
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
// Unlike the lines, it gets just its own entry, so the value loaded is a string and no index is
// needed.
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
// Sets only the heading; the content that folds away is fixed text in the layout.
class GallerySection : public UICollapsibleListItemCtrlBase {
 public:
  CHILD(Label, heading);
  void SetData(int index, const Value& rows) override { heading->SetText(Load<Texts>(rows)[index]); }
};
// The entry comes wrapped in the grid's info, and mDataBase holds the name that Fill passed in.
class GalleryRing : public UICircleScrollLoopItemBase {
 public:
  CHILD(Sprite, head);
  void SetInfo(const UICircleGridItemInfo& info) override { head->spriteName = "head_" + Load<std::string>(info.mDataBase); }
};
// The field names are the link to the layout, where the same names stand under "name" or as bare
// strings, so a rename has to be made in both places. The TEMPLATE fields are the patterns for
// items that Fill passes along with the data.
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
  CHILD(UISliderEx, full);
  CHILD(UISimpleSlider, part);
  CHILD(UICircleScrollLoopCtrl, ring);
  TEMPLATE(GalleryRing, ringItem);
  CHILD(UISuperGrid, dots);
  TEMPLATE(UIDotItem, dot);
  CHILD(PopupList, language);
  // The layout numbers these from zero: buttons0 to buttons2, and likewise star0 and star1.
  CHILDREN(UIButton3, buttons, 3);
  CHILD(UIFoldBtnCtrl, fold);
  CHILDREN(StarCtrl, star, 2);
  CHILD(UIStar, stars);
  CHILD(ImageNumCtrl, power);
  CHILD(NumberEffect, coins);
  CHILD(UICountDownTimer, timer);
  CHILD(AnchorWindow, tools);
  CHILD(UIImageCtrl, portrait);

  // Needs the page to be instantiated already, since it uses the fields at once. It chooses values
  // that show the widgets in different states side by side.
  void Fill() {
    Texts names = {"Ada", "Bruno", "Chloe", "Dario", "Elsa", "Felix", "Greta", "Hugo", "Ines", "Jonas", "Kira", "Leo"};
    tabs->SetTabs({{"Heroes"}, {"Skins"}, {"A long name of a tab"}});
    tabs->SelectTab(1);
    players->SetInfoList(names, player);
    players->SelectItem(1);
    // No pattern is passed here: the layout puts a GalleryLine below the list itself, and the
    // ticker has its GalleryTicker in the same way.
    lines->SetList(Texts{"First bond", "Second bond", "Third bond"});
    ticker->SetList(names);
    loop->Set(names, loopItem);
    picker->Set(names, pick, 3);
    // The count must not exceed the number of headings, as GallerySection reads its row by index
    // without a check.
    sections->Set(3, Store(Texts{"Notice", "Rules", "Rewards"}), 1);
    rage->SetValue(90, 120, true);
    energy->SetSlider(5, 3);
    full->value = 1;
    part->SetValue(0.65f);
    // Twelve names meet six places in the layout, so the ring cannot show them all at once.
    ring->SetInfoList(names, ringItem);
    // One truth value for each dot, with the second one set.
    dots->SetInfoList(std::vector<bool>{false, true, false, false}, dot);
    language->SetItems({"English", "Deutsch", "Suomi", "Polski"}, 1);
    // The first button stays as it is, which leaves one normal, one pressed and one disabled, in
    // keeping with their captions.
    buttons[1]->BePressed();
    buttons[2]->BeDisabled();
    star[0]->Switch(true);
    star[1]->Switch(false);
    stars->SetStarLv(4);
    power->ShowNum(128450);
    coins->SetNum(56000);
    timer->StartCountDown(3725000);
    // The layout gives the last two tools no place of their own, so they would start out on the
    // same spot; this sets them in a row.
    tools->Reposition();
    // The layout gives the portrait no such component, so it is added here before the effect is
    // loaded.
    portrait->Owner().GetOrAdd<HeadIconEffectCtrl>()->LoadEffect("HeadIcon_Gold");
  }
};
// The layout asks for some of these classes by name, such as "GalleryPage" or "GalleryLine".
// GalleryCell gives UISuperGridItemCtrl as its base here, not the class template it is derived
// from.
COMPONENT(GalleryCell, UISuperGridItemCtrl);
COMPONENT(GalleryLine, UIDynamicListItemCtrlBase);
COMPONENT(GalleryTicker, UICirculationRollingListItemBase);
COMPONENT(GalleryLoopItem, UIScrollLoopItemCtrlBase);
COMPONENT(GalleryPick, UIScrollPickerItemCtrlBase);
COMPONENT(GallerySection, UICollapsibleListItemCtrlBase);
COMPONENT(GalleryRing, UICircleScrollLoopItemBase);
COMPONENT(GalleryPage, UIPanelCtrlBase);

// A column of four rows: the heading with the tabs, a row 310 high, one 140 high, and a last one
// that takes the remaining height through "share". Bare strings such as "tabs", "dot" or "text"
// stand for a child of that name. The patterns loopItem and pick lie in the third row beside the
// strips that use them, and ringItem lies in the ring's panel. A mistake in the JSON shows only
// when the test runs, as parse then throws.
constexpr const char* layout = R"({
  "class": "GalleryPage", "style": "screen",
  "children": [{"spriteName": "window", "kind": "Sliced", "left": 14, "right": 14, "top": 14, "bottom": 14, "margin": [40, 34], "gap": 14, "column": [
    {"row": ["tabs", {"text": "Shared widgets", "style": "title"}, {"name": "language", "width": 260}], "gap": 20},
    {"gap": 14, "row": [
      {"name": "players", "height": 310, "share": 1, "cell": {"name": "player", "height": 90, "row": [{"name": "head", "size": [70, 70]}, {"name": "name", "alignment": "Left"}]}},
      {"spriteName": "panel", "kind": "Sliced", "size": [460, 310], "children": [
        {"name": "ring", "size": [440, 230], "children": [{"name": "places", "children": [
          {"at": [-190, 50], "scale": 0.3}, {"at": [0, -30], "scale": 1}, {"at": [150, 20], "scale": 0.7}, {"at": [120, 80], "scale": 0.45}, {"at": [0, 95], "scale": 0.35}, {"at": [-120, 85], "scale": 0.3}]}]},
        {"name": "ringItem", "size": [140, 140], "children": [{"name": "head", "size": [140, 140]}]}]},
      {"spriteName": "panel", "kind": "Sliced", "size": [240, 310], "children": [
        {"name": "lines", "itemHeight": 66, "itemCountPerLine": 1, "top": 50, "size": [220, 50], "children": [
          {"class": "GalleryLine", "size": [220, 50], "children": ["text"]}]}]},
      {"spriteName": "panel", "kind": "Sliced", "size": [240, 310], "children": [
        {"Panel": {"softness": 50}, "clips": true, "left": 0, "right": 0, "top": 6, "bottom": 6, "children": [
          {"name": "ticker", "rollAreaHeight": 300, "size": [220, 300], "children": [
            {"name": "line", "class": "GalleryTicker", "size": [220, 40], "children": ["text"]}]}]}]}
    ]},
    {"gap": 14, "row": [
      {"spriteName": "panel", "kind": "Sliced", "height": 140, "share": 1, "children": [
        {"Panel": {"softness": 90}, "clips": true, "left": 6, "right": 6, "top": 0, "bottom": 0, "children": [{"name": "loop", "cellWidth": 74, "size": [820, 120]}]}]},
      {"spriteName": "panel", "kind": "Sliced", "height": 140, "share": 1, "children": [
        {"Panel": {"softness": 120}, "clips": true, "left": 6, "right": 6, "top": 0, "bottom": 0, "children": [{"name": "picker", "itemWidth": 150, "pickedItemScale": 1.6, "size": [820, 120]}]}]},
      {"name": "loopItem", "size": [110, 110], "children": [{"name": "head", "size": [110, 110]}]},
      {"name": "pick", "size": [150, 50], "children": ["text"]}
    ]},
    {"share": 1, "gap": 14, "row": [
      {"spriteName": "panel", "kind": "Sliced", "width": 470, "children": [{"name": "sections", "top": 14, "size": [440, 300], "children": [
        {"name": "listItemPrefab", "class": "GallerySection", "width": 440, "column": [
          {"name": "titleBar", "spriteName": "title", "kind": "Sliced", "height": 56, "children": ["heading"]},
          {"name": "content", "spriteName": "slot", "kind": "Sliced", "height": 90, "children": [{"text": "It folds away.", "fontSize": 26}]}]}]}]},
      {"spriteName": "panel", "kind": "Sliced", "width": 420, "margin": 26, "gap": 22, "column": [
        {"name": "rage", "height": 34, "children": [{"name": "uiForegroundBg", "kind": "Sliced", "size": [240, 30]}, {"name": "uiForeground", "kind": "Sliced", "size": [240, 30]}]},
        {"name": "energy", "height": 34, "children": [{"name": "waterRenderer", "size": [360, 34]}, {"name": "slederText", "fontSize": 24, "bold": true, "effect": "outline"}]},
        {"name": "full", "height": 30, "fullForegroundName": "bar_fill_green"},
        {"name": "part", "height": 30},
        {"height": 100, "row": [
          {"spriteName": "gold", "kind": "Filled", "fill": "Radial360", "fillAmount": 0.7, "size": [90, 90]},
          {"spriteName": "head_Kira", "kind": "Filled", "fill": "Radial90", "fillAmount": 0.6, "size": [90, 90]},
          {"spriteName": "shield", "class": "SpriteAmountAutoCtrl", "size": [90, 90]}]},
        {"name": "dots", "style": "dots", "size": [200, 30]}, "dot"
      ]},
      {"spriteName": "panel", "kind": "Sliced", "width": 440, "margin": 24, "gap": 16, "column": [
        {"gap": 12, "row": [
          {"name": "buttons0", "style": "springy button", "text": "Buy"}, {"name": "buttons1", "style": "springy button", "text": "Pressed"}, {"name": "buttons2", "style": "springy button", "text": "Sold out"}]},
        {"gap": 10, "row": [{"name": "star0"}, {"name": "star1"}, {"name": "stars", "size": [150, 36]},
          {"name": "fold", "size": [40, 40], "children": [{"name": "revertWidget", "spriteName": "arrow_up", "size": [34, 34]}, {"name": "foldWidget", "spriteName": "arrow_down", "size": [34, 34]}]}]},
        {"row": [{"name": "power", "least": 180}, {"name": "coins", "fontSize": 34}]},
        {"name": "timer", "fontSize": 34, "color": "ffd870"},
        {"name": "tools", "size": [380, 50], "children": [
          {"AnchorChild": {}, "text": "Share", "fontSize": 28, "size": [90, 40], "at": [-140, 0]}, {"AnchorChild": {}, "text": "· Leave the club ·", "fontSize": 28, "size": [200, 40]}, {"AnchorChild": {}, "text": "Help", "fontSize": 28, "size": [80, 40]}]}
      ]},
      {"spriteName": "panel", "kind": "Sliced", "share": 1, "children": [
        {"MakeTopCircleTitle": {"changeAngle": 13, "radius": 230}, "at": [0, -130], "children": [
          {"text": "V", "fontSize": 46, "size": [50, 60]}, {"text": "I", "fontSize": 46, "size": [50, 60]}, {"text": "C", "fontSize": 46, "size": [50, 60]}, {"text": "T", "fontSize": 46, "size": [50, 60]}, {"text": "O", "fontSize": 46, "size": [50, 60]}, {"text": "R", "fontSize": 46, "size": [50, 60]}, {"text": "Y", "fontSize": 46, "size": [50, 60]}]},
        {"name": "portrait", "spriteName": "head_Ines", "size": [130, 130], "at": [0, -60]}
      ]}
    ]}
  ]}]
})";

TEST(SharedGalleryTest, DrawsTheSharedWidgets) {
  // Mounted before the page is made and unmounted at the very end, so that the templates are at
  // hand as long as the page lives.
  Assets::Mount("sample/templates", "PanelPrefab");
  ASSERT_TRUE(Screen::Open({.width = 1920, .height = 1080, .headless = true}));
  int errors = 0;
  // Adds one for each message of severity Error and nothing for the others, as the comparison
  // counts as 1 or 0.
  int receiver = Log::AddReceiver([&](Severity severity, std::string_view) { errors += severity == Severity::Error; });
  // An ordered_json keeps the keys as they are written, where the plain json type would sort them
  // by name.
  auto* page = Templates::Instantiate("(gallery)", nlohmann::ordered_json::parse(layout), nullptr, false);
  ASSERT_TRUE(page);
  page->Get<GalleryPage>()->Fill();
  // Two seconds of frames let the movements started by Fill run before the picture is taken.
  for (int i = 0; i < 40; ++i) Frame::Step(0.05);
  // Opened last, with 0.2 seconds more, so that the picture shows the list of languages unfolded
  // over the page.
  page->Get<GalleryPage>()->language->Open();
  for (int i = 0; i < 4; ++i) Frame::Step(0.05);
  EXPECT_TRUE(Screen::Save("build/gallery/shared.png"));
  // Checked after the picture is saved, so that errors logged during the saving count as well.
  EXPECT_EQ(errors, 0);
  Log::RemoveReceiver(receiver);
  Scene::Clear();
  Screen::Close();
  Assets::Unmount("sample/templates");
}
}  // namespace
