/*
 * Asks the player how many of a thing to use, sell or combine, and then does it. Ask fills the
 * panel, and each later change of the number goes through Choose, which keeps it in range and
 * renews the note. The derived panels supply the upper limit through Most(), the text through
 * Note() and the deed through Confirm(). They read the entry for this, so it must be set before
 * Ask is called.
 */
#include "hero/bag/count_panels.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/bag/ids.h"
#include "hero/hero_bag.h"
#include "player/ids.h"
#include "ui/purse.h"
#include "ui/text_effects.h"

using NorvikLocalization::Get;

COMPONENT(UICountPanel, UIPanelCtrlBase, OnAddClick, OnAddTenClick, OnReduceClick, OnReduceTenClick, OnPressAddClick,
          OnPressAddTenClick, OnPressReduceClick, OnPressReduceTenClick, OnMaxClick, OnConfirmClick, OnCancelClick, OnCloseClick,
          OnClick);
COMPONENT(UIBagCountPanel, UICountPanel);
COMPONENT(UIBagBatchUse, UIBagCountPanel);
COMPONENT(UIBagMulSell, UIBagCountPanel);
COMPONENT(UISynthesePanel, UIBagCountPanel);
PANEL(UIBagBatchUse, UIPanelDefine::BagBatchUse);
PANEL(UIBagMulSell, UIPanelDefine::BagMulSell);
PANEL(UISynthesePanel, UIPanelDefine::UISynthesePanel);

void UICountPanel::Ask(const RewardSlot& thing, int64_t owned, int first) {
  auto info = GetCommonItemInfo(thing.kind, thing.id);
  iconCtrl->SetInfoWithJudge(info);
  nameLabel->SetText(NameOf(info));
  if (chooseLabel) chooseLabel->SetText(Get("BagBatchChooseItem", AskedFor(info)));
  ownNum->SetText(Get("BagBatchUseNum", MUtils::FormatNumber(owned)));
  numberInput->changed = Bound(this, &UICountPanel::OnInputChange);
  pressedAt_.reset();  // the panel may have closed while a button was held
  Choose(first);
}
std::string UICountPanel::NameOf(const CommonItemInfoBundle& thing) const {
  return MUtils::GetItemQualityColor(thing.grade) + thing.myName + "[-]";
}
void UICountPanel::AskToBuy(const RewardSlot& thing, int first) {
  Ask(thing, RoleDataCenter::GetMoneyNum(thing.kind, thing.id), first);
  // Has to follow Ask, which sets the icon without a number; this replaces it with one that shows
  // how many are bought.
  iconCtrl->SetInfo(thing.id, thing.kind, thing.count);
}
void UIBagCountPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  using Stack = Ptr<ItemDataInfo>;
  if (args.empty()) return CloseClick();
  // Callers may pass either a stack from the bag or a finished entry.
  entry = args.Has<Stack>(0) ? BagEntry(*args.Get<Stack>(0)) : args.Get<BagEntry>(0);
  // Fragments start at the most heroes that they can make, everything else at 1.
  Ask(entry.thing, Owned(), entry.fragments ? Most() : 1);
}
void UICountPanel::Choose(int count) {
  // The upper limit is raised to at least 1, because std::clamp needs its limits in order. With
  // Most() at 0 the number is therefore 1, not 0.
  sellNum = std::clamp(count, 1, std::max(1, Most()));
  ShowAmount(*numberInput, sellNum);
  noteLabel->SetText(Note());
}
void UICountPanel::OnInputChange() {
  constexpr size_t digits = 9;  // more don't fit into the number
  auto typed = numberInput->value;
  // Nine digits reach 999,999,999, which a 32-bit int can hold; longer input counts as the most
  // that is allowed.
  Choose(typed.size() > digits ? Most() : MUtils::PraseInt(typed, 1));
  // Choose has just written 1 into the field. Only the text is cleared, so confirming now would
  // still use 1.
  if (typed.empty()) numberInput->value.clear();  // the player is about to type another number
}
void UICountPanel::OnConfirmClick() {
  // When this refuses, the panel stays open and nothing is sent.
  if (!CanConfirm()) return;
  Confirm();
  CloseClick();
}
void UICountPanel::Hold(bool isPress, int by) {
  pressOperateNum_ = by;
  pressedAt_ = isPress ? std::optional(Clock::RealTime()) : std::nullopt;
}
void UICountPanel::Step() {
  int seconds = pressedAt_ ? static_cast<int>(Clock::RealTime() - *pressedAt_) : 0;
  // Nothing is added in the first second. After that each call adds more the longer the button is
  // held: with a step of 10 and three full seconds it is 30.
  if (seconds >= 1) Choose(sellNum + pressOperateNum_ * seconds);
}

int UIBagBatchUse::MaxUseNum() const {
  // An openItemNub of 0 sets no limit of its own, so the size of the stack counts.
  return entry.item && entry.item->openItemNub > 0 ? entry.item->openItemNub : entry.thing.count;
}
int UIBagBatchUse::Most() const { return entry.fragments ? entry.Makes() : std::min(entry.thing.count, MaxUseNum()); }
std::string UIBagBatchUse::Note() const {
  // The cost in fragments: 3 heroes at 30 each show 90.
  if (entry.fragments) return Get("HeroShards_cost") + " " + std::to_string(sellNum * entry.fragments->synthesis);
  return Get("BagBatchMaxUse", MaxUseNum());
}
// There must be room for at least one hero. Confirm composes no more than fit.
bool UIBagBatchUse::CanConfirm() const { return !entry.fragments || RoleDataCenter::HasRoomForHeroes(1); }
// With 5 heroes chosen and room for 2, only 2 are composed.
void UIBagBatchUse::Confirm() { entry.Use(entry.fragments ? std::min(sellNum, RoleDataCenter::GetHeroBagRemainNum()) : sellNum); }

std::string UIBagMulSell::Note() const { return Get("BagSell_Gain", MUtils::FormatNumber(int64_t{sellNum} * entry.Price())); }

std::string UISynthesePanel::AskedFor(const CommonItemInfoBundle& thing) const {
  return MUtils::GetHeroQualityColor(thing.grade) + thing.myName + "[-]";
}
int UISynthesePanel::Most() const {
  constexpr int atOnce = 50;
  if (!entry.item || entry.item->synthetic < 1) return 0;
  // Counts what the player owns by id rather than taking the entry's count. At 5 for each result,
  // 120 items allow 24, while 400 would allow 80 and are held to 50. The test above keeps the
  // divisor from being 0.
  return static_cast<int>(std::min<int64_t>(atOnce, BagDataCenter::GetItemNumByID(entry.thing.id) / entry.item->synthetic));
}
std::string UISynthesePanel::Note() const { return entry.item ? Get("Bag_Prompt_SystheseNeedCount", entry.item->synthetic) : ""; }
