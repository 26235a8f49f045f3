#pragma once
#include "ui/item_icon.h"
#include "ui/panel.h"

// A box with a text about something on the screen. It lies over that thing, as far as the screen's edges let it, and is as
// high as its text.
class TipBox : public UIPanelCtrlBase {
 public:
  CHILD(Sprite, bgSprite);
  CHILD(Label, textLable);
  SETTING(int, tipTextUpMargin, 24);
  SETTING(int, tipTextDownMargin, 24);

  void OnClick() { CloseClick(); }

 protected:
  void ShowText(const std::string& text, SceneObject* source) { ShowText(text, source, tipTextUpMargin); }
  void ShowText(const std::string& text, SceneObject* source, int upMargin, float below = 0);
};

// A tip with any text: UICommonTipsPanel::Show(Get(row->display), &icon->Owner());
class UICommonTipsPanel : public TipBox {
 public:
  static void Show(const std::string& text, SceneObject* source, float below = 0);  // below: how far under the object's middle
  void _OnOpen(const Args& args) override;                                          // the same
};

// What an item is and how many the player has.
class UIItemDetailTipsPanel : public TipBox {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, nameLable);
  CHILD(Label, numLabel);
  OPTIONAL_CHILD(SceneObject, itemHead);  // holds icon, name and number; hidden when the tip isn't about an item

  void _OnOpen(const Args& args) override;  // kind, id, the touched object, and a quality that replaces the table's
  void OpenManually(const Args& args);      // the same, for a tip that a screen holds itself
  void SetGrade(int grade);                 // shows the item in another quality
  void CloseClick() override;
  static void Show(const std::string& title, const std::string& content, SceneObject* source);  // stays until it is tapped
  // Shows any title and text. A tip that follows the pointer lets touches through; other tips close when they are tapped.
  void SetContent(const std::string& title, const std::string& content, SceneObject* source, bool is_hover_pop);

 private:
  void ShowItem(const Args& args);
  void Fill(const std::string& title, const std::string& content, SceneObject* source, bool isItem);
  CommonItemInfoBundle bundle;
  bool isOpenedManually_ = false;
};

namespace MUtils {
// Opens what tells most about an item: the tip, or the detail view of its kind.
void ShowItemPoptips(const RewardData& reward, SceneObject* source);
inline void ShowItemPoptips(int itemType, int itemId, SceneObject* source, const std::string& param = "") {
  ShowItemPoptips({.rewardKind = itemType, .rewardId = itemId, .param = param}, source);
}
// Opens a panel with details of something that another panel shows. It is drawn over that panel, even if its own layer is lower.
void OpenOver(const SceneObject* source, const char* panel, const Args& args);
void ShowItemHoverPoptips(int itemType, int itemId, SceneObject* source);
void HideItemHoverPoptips();

// Each feature enters the detail view of its kind of item:
//   DETAILS(ornaments, [](const RewardData& reward, SceneObject* source) {...});
using DetailView = void (*)(const RewardData& reward, SceneObject* source);
bool EnterDetails(int itemType, DetailView open);
#define DETAILS(itemType, ...) \
  [[maybe_unused]] static const bool UNIQUE_NAME(details_) = MUtils::EnterDetails(ItemKinds::itemType, __VA_ARGS__)
}  // namespace MUtils
