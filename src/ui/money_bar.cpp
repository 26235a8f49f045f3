/*
 * Shows what the player owns in slots above the topmost panel that wants them, and asks about
 * spending. Follow finds that panel, puts the bar over it and passes its kinds to Show, which
 * clones slots when they run short and reuses them afterwards. A filled slot is registered for
 * changes of its currency and gives that up when it is reset or gets another kind. The effects
 * look up a visible slot by type and do nothing without one. The notice shares the function check
 * with the add button and leads to another panel or runs a callback.
 */
#include "ui/money_bar.h"

#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "staticdata/gear/items.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/flight.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/overlay.h"
#include "ui/purse.h"

using namespace ItemKinds;
using NorvikLocalization::Get;

COMPONENT(UIMoneyCtrl, Component, OnAddBtnClicked, OnShowMoneyTips, OnClick);
COMPONENT(UIMoneyPanel, Component);
COMPONENT(UIMoneyTipsPanel, UIPanelCtrlBase, Sure, Cancel);
PANEL(UIMoneyTipsPanel, UIPanelDefine::UIMoneyTipsPanel);

namespace {
// Where the player gets more of a currency.
struct MoneySource {
  int type;
  int function;  // the function that must be open; 0: none
  const char* panel;
};
// A type that isn't listed here gets no add button, because SourceOf returns null for it.
constexpr MoneySource moneySources[] = {{Silver, 157, UIPanelDefine::SystemGoldMetallurgyPanel},
                                        {Diamond, 7, UIPanelDefine::UIRechargePanel},
                                        {Strength, 0, UIPanelDefine::StrengthEnergyBuyPanel},
                                        {Energy, 0, UIPanelDefine::StrengthEnergyBuyPanel}};
const MoneySource* SourceOf(int type) {
  auto* source = std::find_if(std::begin(moneySources), std::end(moneySources), [&](auto& one) { return one.type == type; });
  return source == std::end(moneySources) ? nullptr : source;
}
// How a currency looks. Some items are currencies too (NormalItem).
struct MoneyLook {
  int icon;
  // Refers to the key in the table's row and copies nothing, so a look is for use at once, not for
  // keeping.
  const TextKey& description;
};
std::optional<MoneyLook> LookOf(int type, int itemId) {
  if (type != NormalItem) {
    if (auto row = StaticDataCenter::GetCoinTemplate(type)) return MoneyLook{row->piture, row->typeID};
  } else if (auto row = StaticDataCenter::GetItemTemplateVO(itemId)) {
    return MoneyLook{row->piture, row->displayID};
  }
  return std::nullopt;
}
// Counts as open when no function is needed or no check is installed. Pass `tells` as true for a
// press, so that the player learns the reason, and false when only deciding what to show.
bool IsFunctionOpen(int function, bool tells) {
  auto& isOpen = UIPanelManagerBase::isFunctionOpen;
  if (function == 0 || !isOpen || isOpen(function)) return true;
  if (tells) UIPanelManagerBase::tellWhyFunctionClosed(function);
  return false;
}
}  // namespace

void UIMoneyCtrl::InitMoney(int type, int itemId) {
  // The same kind again keeps its registration, and with it a number that is already current.
  if (type == moneyType && itemId == itemID) return;
  // Removes the old registration, for which it needs the old moneyType, so it comes before the new
  // one is stored. It also leaves the slot hidden when the new type is None.
  Reset();
  if (type == None) return;
  moneyType = type;
  itemID = itemId;
  Owner().SetActive(true);
  if (auto look = LookOf(type, itemId)) moneyIcon->SetImage(look->icon);
  ShowMoney({});
  // Reset removes the callback by the same key and the same bound method, so the two calls have to
  // stay alike.
  DynamicDataCenter::RequestData(RoleDataCenter::ChangesWith(type), Bound(this, &UIMoneyCtrl::ShowMoney), true);
}
void UIMoneyCtrl::Reset() {
  if (moneyType != None)
    DynamicDataCenter::RemoveCallBack(RoleDataCenter::ChangesWith(moneyType), Bound(this, &UIMoneyCtrl::ShowMoney));
  moneyType = itemID = 0;
  Owner().SetActive(false);
}
void UIMoneyCtrl::ShowMoney(const Args&) {
  auto owned = RoleDataCenter::GetMoneyNum(moneyType, itemID);
  // With 35 owned and a cap of 120, energy reads 35/120. Without a positive cap it is shown like
  // the other kinds.
  int most = moneyType == Energy ? energyCap() : 0;
  moneyNum->SetText(most > 0 ? Str(owned, "/", most) : MUtils::FormatNumber(owned));
  auto* source = SourceOf(moneyType);
  moneyAddButton->Owner().SetActive(source && IsFunctionOpen(source->function, false));
}
void UIMoneyCtrl::OnAddBtnClicked() {
  auto* source = SourceOf(moneyType);
  // Asks again with `tells` set, so a function that has closed since the button was shown gives
  // its reason.
  if (!source || !IsFunctionOpen(source->function, true) || !UIPanelManagerLocal::instance) return;
  bool sellsBoth = moneyType == Strength || moneyType == Energy;  // that panel must know which one is wanted
  OpenPanel(source->panel, sellsBoth ? Args::Of(moneyType) : Args());
}
void UIMoneyCtrl::OnShowMoneyTips() {
  constexpr float below = 76;  // so that the amount stays visible
  if (auto look = LookOf(moneyType, itemID)) UICommonTipsPanel::Show(Get(look->description), &Owner(), below);
}

// The bar.

std::vector<MoneyKind> UIMoneyPanel::KindsWith(int thirdType, int itemId) {
  // ExpItem and HeroAdvanceItem take the place of diamonds, while None and Strength add nothing to
  // the usual two. Another type, such as Energy, comes third.
  if (thirdType == ExpItem || thirdType == HeroAdvanceItem) return {{Silver}, {thirdType}};
  if (thirdType == None || thirdType == Strength) return {{Silver}, {Diamond}};
  return {{Silver}, {Diamond}, {thirdType, itemId}};
}
void UIMoneyPanel::ShowMoney(UIPanelCtrlBase* panel, std::vector<MoneyKind> kinds) {
  // Stored in the panel itself, so the choice outlasts panels that open above it. Follow uses it
  // once this panel is the topmost with showMoney.
  panel->showMoney = true;
  panel->money = std::move(kinds);
  Follow();
}
void UIMoneyPanel::ShowMoneyCustom(UIPanelCtrlBase* panel, int firstType, int firstItemId, int secondType, int secondItemId,
                                   int thirdType, int thirdItemId) {
  std::vector<MoneyKind> kinds{{firstType, firstItemId}, {secondType, secondItemId}, {thirdType, thirdItemId}};
  // The remaining kinds close up: silver, none, energy gives two slots. If all three are none, the
  // list is empty and Follow goes by the panel's moneyType.
  std::erase_if(kinds, [](auto& kind) { return kind.type == None; });
  ShowMoney(panel, std::move(kinds));
}
void UIMoneyPanel::HideMoney(UIPanelCtrlBase* panel) {
  panel->showMoney = false;
  Follow();
}

void UIMoneyPanel::Follow() {
  constexpr int overIt = 8;
  auto* panel = UIPanelManagerBase::Topmost([](auto& one) { return one.showMoney; });
  // Only a panel that wants money causes the bar to be made; otherwise just an existing bar is
  // looked up.
  auto* bar = panel ? Overlay(instance, "Global/MoneyBar", 0) : instance.Get();
  if (!bar) return;
  auto* before = bar->shownFor_.Get();
  // The former panel counts as kept only if its manager still holds this very object under its id.
  bool isKept = before && before->uimgr && before->uimgr->TryGetPanel(before->_panelID) == before;
  // When no panel asks for money, the bar stays unchanged as long as its former panel is kept,
  // unless that one has closeHideMoney set.
  if (!panel && isKept && !before->closeHideMoney) return;
  bar->shownFor_ = panel;
  if (!panel) HideAllEffect();
  bar->Owner().SetActive(panel);
  if (!panel) return bar->Show({});  // so that the next player doesn't see this one's money
  bar->Owner().Get<Panel>()->depth = panel->panel()->depth + overIt;
  bar->Show(panel->money.empty() ? KindsWith(panel->moneyType) : panel->money);
}
void UIMoneyPanel::Show(const std::vector<MoneyKind>& kinds) {
  while (slots_.size() < kinds.size()) slots_.emplace_back(slot->Owner().Clone(&slots->Owner(), true)->Get<UIMoneyCtrl>());
  // The list of slots never gets shorter. After three kinds, a panel with two resets the third
  // slot, which hides it and ends its registration.
  for (size_t i = 0; i < slots_.size(); ++i)
    i < kinds.size() ? slots_[i]->InitMoney(kinds[i].type, kinds[i].itemId) : slots_[i]->Reset();
  slots->Reposition();
}

UIMoneyCtrl* UIMoneyPanel::SlotOf(int type) {
  if (!instance || !instance->Owner().Active()) return nullptr;
  // Compares the type alone, so of two slots with different NormalItem ids the first is found.
  auto slot = std::ranges::find_if(instance->slots_, [type](auto& one) { return one->moneyType == type; });
  return slot == instance->slots_.end() ? nullptr : slot->Get();
}
void UIMoneyPanel::HideAllEffect() {
  if (!instance) return;
  for (auto* burst : {&instance->yuanBaoEffect, &instance->yinLiangEffect}) (*burst)->Stop(false);
  for (auto* glint : {&instance->diamondGainEffect, &instance->coinGainEffect}) (*glint)->SetActive(false);
}
void UIMoneyPanel::PlayMove(int type) {
  constexpr int pieces = 4;
  // PlayGain gets here through the callback of the burst, when the bar may already show other
  // kinds, so the slot is looked up anew.
  auto* into = SlotOf(type);
  if (!into) return;
  auto& icon = into->moneyIcon->Owner();
  MoveToTargetAnimation::SendCopies(icon, {0, -Screen::designHeight / 4.f, 0}, &icon, pieces);
}
void UIMoneyPanel::PlayGlint(int type) {
  auto* slot = SlotOf(type);
  if (!slot) return;
  auto& glint = type == Diamond ? *instance->diamondGainEffect : *instance->coinGainEffect;
  // Switching on is what starts a glint, so one that is still on has to go off first; it is moved
  // in between.
  glint.SetActive(false);
  glint.SetWorldPosition(slot->moneyIcon->Owner().WorldPosition());
  glint.SetActive(true);
}
void UIMoneyPanel::PlayGain(int type) {
  auto* slot = SlotOf(type);
  if (!slot) return;
  // Some screens show the gain in their own way.
  auto isSeen = [](const char* panel) {
    auto* found = UIPanelManagerLocal::instance ? UIPanelManagerLocal::instance->TryGetPanel(panel) : nullptr;
    return found && found->isUIActive();
  };
  // The first panel holds back both currencies, the second only diamonds.
  if (isSeen(UIPanelDefine::UIHeroComposePanel) || (type == Diamond && isSeen("City/MysteryLandMainPanel"))) return;
  constexpr float seconds = 1;
  auto& burst = type == Diamond ? *instance->yuanBaoEffect : *instance->yinLiangEffect;
  burst.Owner().SetWorldPosition(slot->moneyIcon->Owner().WorldPosition());
  burst.SetLayerWidget(slot->moneyIcon);
  // Keeps only the type and not the slot, which may serve another currency by the time this runs.
  burst.Play(seconds, [type] { PlayMove(type); });
}

// The notice.

void UIMoneyTipsPanel::ShowPanel(ENoticType noticType, int costNum, VoidDelegate sure, bool showCheckBtn) {
  // _OnOpen reads these by position, so the order has to match there.
  OpenPanel(UIPanelDefine::UIMoneyTipsPanel, noticType, costNum, std::move(sure), showCheckBtn);
}
void UIMoneyTipsPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // One row for each ENoticType, in the order of the enum.
  struct {
    const char *content, *ok;
  } constexpr texts[] = {{"MoneyNotic_CoinLess", "MoneyNotic_Jump"},
                         {"MoneyNotic_GoldLess", "MoneyNotic_Rechagre"},
                         {"MoneyNotic_CoinEnough", "MoneyNotic_Sure"},
                         {"MoneyNotic_GoldEnough", "MoneyNotic_Sure"}};
  // The enum starts at 1, so a row is kind_ - 1. A value of 7 becomes GoldEnough and takes row 3,
  // the last.
  kind_ = std::clamp(args.Get<ENoticType>(0), CoinLess, GoldEnough);
  sure_ = args.Get<VoidDelegate>(2);
  checkButton->Owner().SetActive(args.size() > 3 && args.Get<bool>(3));
  contentLabel->SetText(Get(texts[kind_ - 1].content, args.Get<int>(1)));
  okLabel->SetText(Get(texts[kind_ - 1].ok));
}
void UIMoneyTipsPanel::Sure() {
  // Taken out of the member, so a second press can't run it again.
  auto call = std::exchange(sure_, nullptr);
  // Leaves the notice open while the player is told why the function is closed.
  if (kind_ == CoinLess && !IsFunctionOpen(Functions::Impress, true)) return;
  CloseClick();
  auto* scene = UIPanelManagerLocal::instance.Get();
  // Without a scene's panel manager this kind falls through to the callback.
  if (kind_ == CoinLess && scene) {
    scene->ClearPanel(true);
    OpenPanel(UIPanelDefine::ImpressPanel);
  } else if (kind_ == GoldLess) {
    // The notice has already closed here, even if the function turns out not to be open, and
    // `sure` isn't called.
    if (IsFunctionOpen(Functions::Recharge, true)) OpenPanel(UIPanelDefine::UIRechargePanel);
  } else if (call) {
    call();
  }
}
