/*
 * Shows boxes with text beside the thing they explain, and chooses between the plain tip and a
 * detail view for an item. ShowItemPoptips looks for a view entered for the kind and otherwise
 * opens UIItemDetailTipsPanel with the item as arguments. Tips with free text open the same panel
 * without arguments and then call SetContent. Either way Fill sets up the parts and ShowText sizes
 * and places the box.
 */
#include "ui/item_tips.h"

#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/ornaments.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(TipBox, UIPanelCtrlBase, OnClick);
COMPONENT(UICommonTipsPanel, TipBox);
COMPONENT(UIItemDetailTipsPanel, TipBox);
PANEL(UICommonTipsPanel, UIPanelDefine::UICommonTips);
PANEL(UIItemDetailTipsPanel, UIPanelDefine::ITEMPOPTIPS);

namespace {
// The middle of a box of that size that lies over `what`, or so far below it, but stays on the screen.
glm::vec2 PlaceOn(const Widget::Rect& what, glm::vec2 size, float below) {
  // Positions count from the middle of the screen. On a screen of 1280x720 a box of 400x200 may
  // move its middle by up to 440 and 260, so a thing at x = 600 gets its box at 440.
  auto most = (Screen::Size() - size) / 2.f;
  return glm::max(glm::min(what.Center() - glm::vec2(0, below), most), -most);
}
}  // namespace

// The order matters: the label must fit its text before its height is read, and the box needs its
// height before it can be placed. A text 60 high with margins of 24 gives 108.
void TipBox::ShowText(const std::string& text, SceneObject* source, int upMargin, float below) {
  textLable->SetText(text);
  textLable->FitContent();
  bgSprite->height = upMargin + textLable->height + tipTextDownMargin;
  // Without a source, or a widget in it, an empty rectangle at 0 stands in, which puts the box in
  // the middle of the screen, lowered by below.
  auto* widget = source ? source->GetBelow<Widget>() : nullptr;
  auto at = PlaceOn(widget ? widget->WorldRect() : Widget::Rect{0, 0, 0, 0}, {bgSprite->width, bgSprite->height}, below);
  bgSprite->Owner().position = {at, 0};
}

void UICommonTipsPanel::Show(const std::string& text, SceneObject* source, float below) {
  OpenPanel(UIPanelDefine::UICommonTips, text, source, below);
}
void UICommonTipsPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  ShowText(args.Get<std::string>(0), args.Get<SceneObject*>(1), tipTextUpMargin, args.Get<float>(2));
}

void UIItemDetailTipsPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (args.size() >= 3) ShowItem(args);  // else the caller sets the content
}
// From here on CloseClick only hides the object, as the tip belongs to a screen and wasn't opened
// as a panel.
void UIItemDetailTipsPanel::OpenManually(const Args& args) {
  isOpenedManually_ = true;
  Owner().SetActive(true);
  ShowItem(args);
}
void UIItemDetailTipsPanel::CloseClick() {
  if (!isOpenedManually_) return UIPanelCtrlBase::CloseClick();
  Owner().SetActive(false);
}
void UIItemDetailTipsPanel::ShowItem(const Args& args) {
  bundle = GetCommonItemInfo(args.Get<int>(0), args.Get<int>(1), true);
  // Must come before the number and the grade: Fill hides the number label, and SetGrade gives up
  // unless Fill has made the icon active.
  Fill(bundle.myName, bundle.desc, args.Get<SceneObject*>(2), true);
  // A hover tip may have switched touch off on this same panel.
  if (auto* touch = Owner().Get<Touchable>()) touch->SetEnabled(true);

  RewardSlot item{static_cast<ItemKinds::EItemType>(bundle.itemType), bundle.itemID};
  bool isCounted = item.kind == ItemKinds::HeroDebris || item.Target().table == "ItemTemplateVO";  // the purse shows the rest
  numLabel->Owner().SetActive(isCounted);
  numLabel->SetText(Get("BackpackHoldingQuantity", bundle.ownCount));
  // The count stands in numLabel, so it is cleared before SetGrade passes the bundle to the icon,
  // which hides a count of 0 by default.
  bundle.ownCount = 0;
  int quality = args.Get<int>(3);
  // A quality of 0 or less means that the caller has none, and the grade from the item's data
  // stays.
  SetGrade(quality > 0 ? quality : bundle.grade);
}
// Relies on the bundle that ShowItem stored, so it can be called again and again while the tip is
// open.
void UIItemDetailTipsPanel::SetGrade(int grade) {
  if (!icon->Owner().ActiveSelf()) return;  // the tip isn't about an item
  bundle.grade = grade;
  nameLable->SetText(MUtils::GetItemQualityColor(grade) + bundle.myName + "[-]");
  icon->SetInfoWithJudge(bundle);
}
void UIItemDetailTipsPanel::Show(const std::string& title, const std::string& content, SceneObject* source) {
  // Opened without arguments, so that _OnOpen leaves the content to SetContent. The cast also
  // covers a panel that didn't open.
  if (auto* tip = dynamic_cast<UIItemDetailTipsPanel*>(OpenPanel(UIPanelDefine::ITEMPOPTIPS)))
    tip->SetContent(title, content, source, false);
}
void UIItemDetailTipsPanel::SetContent(const std::string& title, const std::string& content, SceneObject* source,
                                       bool is_hover_pop) {
  Fill(title, content, source, false);
  // Set both ways, because the panel may have served the other sort of tip before.
  if (auto* touch = Owner().Get<Touchable>()) touch->SetEnabled(!is_hover_pop);
}
void UIItemDetailTipsPanel::Fill(const std::string& title, const std::string& content, SceneObject* source, bool isItem) {
  nameLable->SetText(title);
  numLabel->Owner().SetActive(false);
  icon->Owner().SetActive(isItem);
  if (itemHead) itemHead->SetActive(isItem);
  // Where itemHead exists it is hidden for plain text, and nameLable with it, so the title moves
  // into the text as a coloured first line. The lower margin then serves above too, as no room is
  // needed for the head. Without itemHead the title stays in nameLable.
  if (isItem || !itemHead) return ShowText(content, source);
  ShowText(title.empty() ? content : Str("[ffd870]", title, "[-]\n", content), source, tipTextDownMargin);
}

namespace MUtils {
namespace {
// DETAILS enters views while static objects of various source files are being built, in no fixed
// order. A static inside the function exists from the first call on, whichever file comes first.
std::map<int, DetailView>& DetailViews() {
  static std::map<int, DetailView> views;
  return views;
}
// The order of the arguments is the one that ShowItem reads: kind, id, source, quality.
void OpenTip(const RewardData& reward, SceneObject* source) {
  OpenPanel(UIPanelDefine::ITEMPOPTIPS, reward.rewardKind, reward.rewardId, source, reward.quality);
}
enum HeroView { OfFragment, OfHero };
}  // namespace

// The first view entered for a kind stays; a second one is ignored and gives false.
bool EnterDetails(int itemType, DetailView open) { return DetailViews().emplace(itemType, open).second; }

void ShowItemPoptips(const RewardData& reward, SceneObject* source) {
  if (reward.rewardKind == ItemKinds::None) return;  // the icon is still empty
  auto view = DetailViews().find(reward.rewardKind);
  if (view != DetailViews().end()) return view->second(reward, source);
  OpenTip(reward, source);
}
// Only ever raises the opened panel: over a panel at depth 30, one at 20 goes to 30, while one at
// 40 keeps its depth. Without a source, or a panel above it, the depth to reach is 0.
void OpenOver(const SceneObject* source, const char* panel, const Args& args) {
  auto* below = source ? source->GetInParents<UIPanelCtrlBase>() : nullptr;
  int depth = below ? below->panel()->depth : 0;  // before OpenPanel, which may open this very panel anew
  auto* opened = OpenPanel(panel, args);
  if (!opened || opened->panel()->depth >= depth) return;
  opened->panel()->depth = depth;  // of two panels with the same depth, the one shown last is on top
  UIBlackPanel::Follow();
}
void ShowItemHoverPoptips(int itemType, int itemId, SceneObject* source) {
  auto info = GetCommonItemInfo(itemType, itemId);
  if (auto ornament = itemType == ItemKinds::ornaments ? StaticDataCenter::Get<OrnamentsTemplateVO>(itemId) : nullptr) {
    info.myName = Get(ornament->name);  // a hover tip tells the ornament's kind
    info.desc = Get(ornament->ornamentsType);
  }
  // An item without a name has nothing to tell, so no box opens.
  if (info.myName.empty()) return;
  if (auto* tip = dynamic_cast<UIItemDetailTipsPanel*>(OpenPanel(UIPanelDefine::ITEMPOPTIPS)))
    tip->SetContent(info.myName, info.desc, source, true);
}
// Tapped tips use the same panel id, so this closes one of those as well.
void HideItemHoverPoptips() {
  if (UIPanelManagerGlobal::instance) UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::ITEMPOPTIPS);
}

DETAILS(Hero, [](auto& reward, auto* source) {
  OpenOver(source, UIPanelDefine::HeroAttributePanel, Args::Of(OfHero, reward.rewardId));
});
static void OpenFragment(const RewardData& reward, SceneObject* source) {
  auto row = StaticDataCenter::GetHeroFragmentTemplate(reward.rewardId);
  // Calls OpenTip directly: ShowItemPoptips would find this very view again and never end. An id
  // without a row takes the same way.
  if (!row || row->herocampType != 0) return OpenTip(reward, source);  // the fragment serves many heroes
  OpenOver(source, UIPanelDefine::HeroAttributePanel, Args::Of(OfFragment, reward.rewardId));
}
DETAILS(HeroDebris, OpenFragment);
DETAILS(HeroDebrisNotSingle, OpenFragment);
}  // namespace MUtils
