/*
 * Lets the player compound beast souls one by one, with diamonds for missing ones, or all at once.
 * SetData builds and sorts the list and picks a soul, and ShowCompoundInfo copies it into
 * selected_, from which the buttons and prices work. Compound notes the counts before it sends its
 * request; when BeasSoulData comes, they are compared to see whether the new soul has arrived and
 * the effect should play. IsAtWork blocks further requests in between, as the answer and the new
 * counts come separately.
 */
#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/beast_souls/beast_soul_views.h"
#include "gear/beast_souls/ids.h"
#include "gear/ids.h"
#include "player/role_data_center.h"
#include "player/shops/shop_data_center.h"
#include "player/vip_privileges.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/flight.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using namespace GodBeastDataCenter;
using NorvikLocalization::Get;

class CompoundBeastSoulItemCtrl : public UISuperGridCell<BeastSoulData> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, levelLabel);
  CHILD(SceneObject, equipedMark);
  CHILD(SceneObject, betterMark);  // compounding it could improve what the pet carries
  void Show() override {
    // The number on this icon is the size of the stack; the level has a label of its own.
    iconCtrl->SetInfo(data.tmpl->ID, ItemKinds::flag, data.count);
    levelLabel->SetText(Str("LV.", data.tmpl->flagLv));
    equipedMark->SetActive(IsBeastSoulEquiped(data.tmpl->ID));
    betterMark->SetActive(CouldRaiseEquiped(data));
  }
};
COMPONENT(CompoundBeastSoulItemCtrl, UISuperGridItemCtrl);

// Three beast souls make one of the next level. Diamonds stand in for those that are missing.
class CompoundBeastSoulPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(CompoundBeastSoulItemCtrl, item);
  CHILD(SceneObject, emptyObj);
  CHILDREN(UIIconCtrl, compondStuffArray, stuff);
  CHILD(BeastSoulIconCtrl, nextLvSoulIcon);
  CHILD(UIParticleEffect, nextLvSoulEffect);
  CHILD(Button, compoundBtn);
  CHILD(Button, buyBtn);
  CHILD(Label, buyTip1);
  CHILD(Label, buyTip2);
  CHILD(Label, compoundAllActiveTip);
  CHILD(SceneObject, rejectInputMask);

  // What an earlier opening left is reset before the data is followed and shown, so an old
  // selection or a half-finished effect doesn't reach the new list.
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    selected_ = {};
    compoundedSoulID = 0;
    selectedSoulId = 0;
    compounding_ = {};
    beginsAnew_ = false;
    rejectInputMask->SetActive(false);
    listGrid->SetCallBackFunction(this, &CompoundBeastSoulPanel::OnListItemClicked);
    // The first slots stand for souls that the player has and open their details; the rest lead to
    // where to get them. With 2 souls the third slot does so. The count is read at the tap, so a
    // later selection is respected.
    for (int i = 0; i < stuff; ++i)
      compondStuffArray[static_cast<size_t>(i)]->SetOnClickFunc(
          [this, i](UIIconCtrl& one) { i < selected_.count ? Open(one.itemId) : ShowWhereToGet(ItemKinds::flag, one.itemId); });
    nextLvSoulIcon->iconCtrl->SetOnClickFunc([this](UIIconCtrl& one) { Open(one.itemId); });
    Follow(EmDataType::BeasSoulData, &CompoundBeastSoulPanel::OnBeatSoulDataReceived);
    Follow(EmDataType::PLAYERINFO, &CompoundBeastSoulPanel::ShowPrivilege);
    ShowPrivilege();
    SetData();
  }
  void CloseClick() override {  // not while the effect of compounding plays
    // The mask also serves as the sign that the effect is playing, and OnCompoundAnimationFinished
    // takes it away.
    if (!rejectInputMask->ActiveSelf()) UIPanelCtrlBase::CloseClick();
  }
  void OnListItemClicked(CompoundBeastSoulItemCtrl* chosen) {
    listGrid->SelectItem(chosen->nDataIndex);
    // The player's own choice replaces the soul that was waiting to be selected, or the next data
    // would move the selection away again.
    selectedSoulId = 0;
    ShowCompoundInfo(chosen->data);
  }
  void OnCompoundBtnClicked() {
    if (!selected_.tmpl) return;
    if (selected_.tmpl->flagLv >= MAX_SOUL_LV) return Tip("GodBeast_MaxSoulLv");
    // ShowCompoundInfo hides this button while souls are missing, so the count here is a second
    // check before the request.
    Missing() > 0 ? Log::Error(Str("soul count is not engough: ", selected_.count)) : Compound();
  }
  void OnBuyBtnClicked() {
    if (selected_.tmpl && CanPay({ItemKinds::Diamond, 0, Price()})) Compound();
  }
  void OnCompoundAllBtnClicked() {
    if (!ThereIsBeastSoulToCompound()) return Tip("GodBeast_NoSoulToCompound");
    // Both texts lead to the same handler. Without the privilege, confirming opens the recharge
    // panel instead of compounding.
    auto text =
        MayCompoundAll() ? Get("GodBeast_CompoundAllTip") : Get("GodBeast_CompoundAllActiveTip2", GetCompoundAllActiveVip());
    MUtils::ShowNotice(text, Bound(this, &CompoundBeastSoulPanel::OnCompoundAllConfirmDlgOkClicked), nullptr);
  }
  void OnCompoundAllConfirmDlgOkClicked() {
    // Asked again, because the privilege may have changed while the notice was open.
    if (!MayCompoundAll()) {
      OpenPanel(UIPanelDefine::UIRechargePanel);
      return;
    }
    if (IsAtWork()) return;
    // No single soul is being made now, so the list that follows doesn't start the effect for one.
    compoundedSoulID = 0;
    beginsAnew_ = true;
    souls->compoundAll = FlagCGMessage::CG_Compose_All_Flag();
    // A refusal leaves the souls as they were, so the selection is kept.
    souls->compoundAll.IfRefused(Bound(this, [this] { beginsAnew_ = false; }));
  }

 private:
  static bool MayCompoundAll() {
    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    return vip && vip->synthesisAllOpen == 1;
  }
  static int GetCompoundAllActiveVip() {
    // Takes the first row in the table that allows it, and gives -1 if there is none.
    auto vip = VipPrivilegeTemplateVODataCenter::First([](auto& row) { return row.synthesisAllOpen == 1; });
    return vip ? vip->vipLv : -1;
  }
  void ShowPrivilege() {  // compounding everything at once takes a VIP level
    auto tip = Get("GodBeast_CompoundAllActiveTip", GetCompoundAllActiveVip());
    compoundAllActiveTip->SetText(MayCompoundAll() ? "" : tip);
  }
  // True until the list shows what compounding has left. Compounding again before that could cost diamonds for souls that were
  // just used up.
  bool IsAtWork() const {
    // A single compounding is over when its answer and the changed counts have both come, in
    // either order. Compounding everything is over when ReplaceBeastSoulData resets the request.
    return compounding_.IsOpen() || (compounding_.WasTaken() && !isTold_) || souls->compoundAll.IsOpen() ||
           souls->compoundAll.WasTaken();
  }
  int Missing() const { return std::max(stuff - selected_.count, 0); }
  // With 1 soul and a buyItemCount of 50, 2 are missing and the price is 100. With 3 or more it is
  // 0.
  int Price() const { return selected_.tmpl ? Missing() * selected_.tmpl->buyItemCount : 0; }
  // Needs a selected soul; both callers test that. The soul of the next level has the id that
  // follows this one.
  void Compound() {
    if (IsAtWork()) return;
    compoundedSoulID = selected_.tmpl->ID + 1;
    used_ = selected_.tmpl->ID;
    // Counts() reads used_, so used_ has to be set first.
    before_ = Counts();
    // If too few souls are left for another one, the new soul is selected next.
    bool isUsedUp = Missing() > 0 || selected_.count % stuff == 0;
    selectedSoulId = isUsedUp ? compoundedSoulID : selected_.tmpl->ID;
    // Set before the request goes out, so that counts which come ahead of the answer are noticed
    // too.
    isTold_ = false;
    compounding_ = FlagCGMessage::CG_Compose_Flag(selected_.tmpl->ID);
    // After a refusal there is no new soul to select or to show.
    compounding_.IfRefused(Bound(this, [this] { compoundedSoulID = selectedSoulId = 0; }));
  }
  std::pair<int, int> Counts() const { return {GetSoulCount(used_), GetSoulCount(used_ + 1)}; }
  void Open(int soul) { OpenPanel(UIPanelDefine::BeastSoulDetailPanel, soul); }

  void OnBeatSoulDataReceived() {
    if (Counts() != before_) isTold_ = true;  // BeasSoulData also comes when only the pet has changed
    bool isSeen = rejectInputMask->ActiveSelf();
    // The effect waits until the new soul's count has grown, say from 1 to 2, and doesn't start
    // twice. It comes before SetData because the flying copies are taken from icons that still
    // show the used souls.
    if (compoundedSoulID != 0 && Counts().second > before_.second && !isSeen) PlayCompoundAnimation();
    SetData();
  }
  void PlayCompoundAnimation() {
    auto* to = &nextLvSoulIcon->iconCtrl->Owner();
    for (auto& icon : compondStuffArray)
      MoveToTargetAnimation::SendCopies(icon->iconImg->Owner(), icon->Owner().WorldPosition(), to);
    // Keeps the panel from closing until the callback below has run.
    rejectInputMask->SetActive(true);
    constexpr float flight = 1;
    nextLvSoulEffect->Play(flight, Bound(this, [this] { OnCompoundAnimationFinished(); }));
  }
  void OnCompoundAnimationFinished() {
    rejectInputMask->SetActive(false);
    // Cleared as it is read, so that later changes of the count don't start the effect again.
    int soul = std::exchange(compoundedSoulID, 0);
    if (soul) Open(soul);
  }
  // What the pet carries comes first, then what can be compounded. The selected soul stays selected; if it is used up, the soul
  // made of it is selected.
  void SetData() {
    std::vector<BeastSoulData> list;
    // Souls of the highest level can't be compounded and are left out.
    for (auto& [id, soul] : souls->beastSoulDict)
      if (soul.tmpl->flagLv < MAX_SOUL_LV && soul.count > 0) list.push_back(soul);
    std::ranges::stable_sort(list, {}, [](auto& soul) {
      auto& row = *soul.tmpl;
      // False sorts before true, so the negated answers put worn and compoundable souls in front.
      // After them come the smaller priority, the larger stack and the lower level.
      return std::tuple(!IsBeastSoulEquiped(row.ID), !soul.CouldCompound(), row.priority, MUtils::Falling(soul.count),
                        row.flagLv);
    });
    // Works once: after compounding everything, the earlier selection is dropped and the first
    // soul is taken.
    if (std::exchange(beginsAnew_, false)) {
      selected_ = {};
      selectedSoulId = 0;
    }
    listGrid->SetInfoList(list, item);
    emptyObj->SetActive(list.empty());
    auto at = [&](int id) { return std::ranges::find(list, id, [](auto& soul) { return soul.tmpl->ID; }); };
    // Tries the awaited soul, then the one selected before, then the soul made of it, then the
    // first. If soul 12 was selected and is gone, 13 is looked for; if 13 has the highest level it
    // isn't in the list, and the first is taken.
    auto chosen = selectedSoulId != 0 ? at(selectedSoulId) : list.end();
    if (chosen == list.end()) chosen = selected_.tmpl ? at(selected_.tmpl->ID) : list.begin();
    if (selected_.tmpl && chosen == list.end()) chosen = at(selected_.tmpl->ID + 1);
    if (chosen == list.end()) chosen = list.begin();
    if (!list.empty()) listGrid->SelectItem(static_cast<int>(chosen - list.begin()));
    // An empty list passes an empty record, which hides the slots and both buttons.
    ShowCompoundInfo(list.empty() ? BeastSoulData() : *chosen);
  }
  void ShowCompoundInfo(const BeastSoulData& soul) {
    // Has to come first, as Missing() and Price() below work from selected_.
    selected_ = soul;
    for (int i = 0; i < stuff; ++i) {
      auto& icon = *compondStuffArray[static_cast<size_t>(i)];
      icon.Owner().SetActive(soul.tmpl != nullptr);
      if (soul.tmpl) {
        icon.SetInfo(soul.tmpl->ID, ItemKinds::flag, soul.tmpl->flagLv);
        // With 2 souls the third icon is grey, as it stands for the one to be bought.
        icon.SetGrey(i >= soul.count);
      }
    }
    nextLvSoulIcon->SetInfo(soul.tmpl ? soul.tmpl->ID + 1 : 0);
    bool isToBuy = soul.tmpl && Missing() > 0;
    // At most one of the two buttons is shown, and neither without a soul.
    compoundBtn->Owner().SetActive(soul.tmpl && !isToBuy);
    buyBtn->Owner().SetActive(isToBuy);
    buyTip1->SetText(isToBuy ? Get("GodBeast_BuyCompoundTip", Price()) : "");
    buyTip2->SetText(isToBuy ? Get("GodBeast_BuyCompoundTip2", Missing(), soul.tmpl->flagLv) : "");
  }
  // A copy with the count at the time of selection; SetData renews it when the souls change.
  BeastSoulData selected_;
  int selectedSoulId = 0;       // to be selected as soon as the player has it
  int compoundedSoulID = 0;     // the soul that is being made
  int used_ = 0;                // the soul that it is made of
  std::pair<int, int> before_;  // how many of used_ and of the new soul there were
  Asked compounding_;
  bool isTold_ = true;       // the new counts have come; they may follow the answer
  bool beginsAnew_ = false;  // selects the first soul after compounding everything
};
COMPONENT(CompoundBeastSoulPanel, UIPanelCtrlBase, OnCompoundBtnClicked, OnBuyBtnClicked, OnCompoundAllBtnClicked,
          OnCompoundAllConfirmDlgOkClicked);
PANEL(CompoundBeastSoulPanel, UIPanelDefine::CompoundBeastSoulPanel);
