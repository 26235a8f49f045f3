/*
 * Runs the screen where treasures are drawn and the screen that shows what came out. A touch on a
 * grid cell goes through Draw, which settles the price and any question, plays the chest and sends
 * the request. TreasureRewardPanel is opened with the server's answer; when it closes, it has
 * TreasureUIpanel play the new luck and then the prize of a full bar. Both work on the shared
 * treasure state, where gain and wonProps wait until they have been shown. The other methods of
 * TreasureUIpanel rely on _OnOpen, which makes sure that overview isn't null.
 */
#include "commerce/treasure/ids.h"
#include "commerce/treasure/treasure_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/guide_event.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/items.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/flight.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/item_icon.h"
#include "ui/message_box.h"
#include "ui/panel_gate.h"
#include "ui/particle_effects.h"
#include "ui/progress.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"
#include "ui/rolling_list.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using TreasureDataCenter::treasure;

// The price of a draw: tickets, or diamonds if the player has no tickets and the lottery takes diamonds.
static RewardSlot PriceOf(const LotteryTemplateVO& lottery, int times) {
  // This is a copy, so the shared row keeps its own count. The count for ten draws goes in first,
  // since HasToken is asked about the very slot that would be paid.
  auto ticket = lottery.ticket;
  if (times > 1) ticket.count = lottery.itemTenNum;
  if (lottery.isDiamond != 1 || HasToken(ticket)) return ticket;
  return {ItemKinds::Diamond, 0, times > 1 ? lottery.tenNum : lottery.oneNum};
}
// Draws from the lottery. If such draws cost tickets before and cost diamonds now, the player is asked once. `show` plays an
// animation before the request is sent.
static void Draw(const LotteryTemplateVO& lottery, int times, std::function<void(VoidDelegate)> show = {},
                 VoidDelegate refused = nullptr) {
  // Only a single draw can be free; ten at once have to be paid even while a free draw is waiting.
  bool isFree = times == 1 && TreasureDataCenter::IsFree(lottery);
  auto price = PriceOf(lottery, times);
  if (!isFree && !CanPay(price)) return;
  // The notice may be answered after this function has returned, so the lambda holds copies of the
  // id, the number and the animation instead of the reference to the row.
  auto send = [id = lottery.ID, times, show] {
    auto draw = [=] {
      // Noted before the request goes out, while the overview still holds the luck from before
      // this draw.
      if (treasure->overview) treasure->luckBefore = treasure->overview->luck;
      LotteryCGMessage::CG_Lottery(id, times, true).IfRefused(TreasureDataCenter::AskForLuck);
    };
    show && !treasure->skipsShow ? show(draw) : draw();
  };
  std::pair key{lottery.ID, times};
  // erase both looks up and forgets. If a ticket draw has stored {3, 1}, the next single draw from
  // lottery 3 for diamonds removes it, gets 1 and asks; the one after gets 0 and sends at once. A
  // free draw doesn't get as far as erase.
  bool isNew = !isFree && price.kind == ItemKinds::Diamond && treasure->paidWithTickets.erase(key) > 0;
  if (isFree || price.kind != ItemKinds::Diamond) treasure->paidWithTickets.insert(key);
  isNew ? MUtils::ShowNotice(Get("TreasureUseDiamondTip"), send, refused) : send();
}

// Declared ahead of its body, which needs the complete TreasureUIpanel further down.
static void CoverHunt(bool on);  // blocks all other touches

// Shakes an object for some seconds.
static Routine Shake(Handle<SceneObject> it, float seconds) {
  // Degrees and radians per second: the object tilts up to 9 degrees to each side, a little more
  // than 6 times a second.
  constexpr float swing = 9, pace = 40;
  // The object may be destroyed between two frames, so the handle is checked before each turn and
  // once more after the loop.
  for (float time = 0; time < seconds && it; time += Clock::DeltaTime()) {
    it->rotation = glm::angleAxis(glm::radians(swing * std::sin(time * pace)), glm::vec3(0, 0, 1));
    co_await NextFrame();
  }
  if (it) it->rotation = glm::quat(1, 0, 0, 0);
}

class TreasureItemCtrl : public UISuperGridCell<Row<LotteryTemplateVO>> {
 public:
  CHILD(SceneObject, chest);
  CHILD(UIParticleEffect, dropsEffect);
  CHILD(UIIconCtrl, imgCurTreasureItem);
  CHILD(Label, lblCurTreasureItemNum);
  CHILD(Label, saveConsumeLabel);  // how much ten draws at once save
  CHILD(UIImageCtrl, saveItemIcon);
  CHILD(Label, lblName);
  CHILD(SceneObject, treasureDetailPanel);  // shown until the player touches something else
  CHILD(UIIconCtrl, detailItem);            // the best prize of the lottery
  CHILD(Label, freeTimes);
  CHILD(UICountDownTimer, freeCountdown);
  CHILD(UIIconCtrl, oneCost);
  CHILD(UIIconCtrl, tenCost);
  CHILD(SceneObject, objFreeLabel);

  void Show() override {
    lblName->SetText(Get(data->treasureName));
    treasureDetailPanel->SetActive(false);
    detailItem->SetInfo(data->preview.id, data->preview.kind, data->preview.count);
    auto* info = TreasureDataCenter::GetLotteryInfo(data->ID);
    bool isFree = TreasureDataCenter::IsFree(*data);
    int64_t left = info ? info->freeCdTime.Left() : 0;
    // While the wait for a free draw runs, the countdown takes the place of the text with the free
    // draws left.
    bool counts = data->freeType != 0 && left > 0;
    freeTimes->SetText(data->freeType == 1 && info && !counts ? Get("Treasure_FreeTimes", info->leftTimes, data->freeNum) : "");
    freeCountdown->Owner().SetActive(counts);
    // At zero the cell fills itself again, so the free label and the prices are worked out anew.
    if (counts) freeCountdown->StartCountDown(left, Bound(this, [this] { Show(); }));
    objFreeLabel->SetActive(isFree);
    oneCost->Owner().SetActive(!isFree);
    auto one = PriceOf(*data, 1), ten = PriceOf(*data, 10);
    oneCost->SetInfo(one.id, one.kind, one.count);
    tenCost->SetInfo(ten.id, ten.kind, ten.count);
    // Compares ten single draws with one draw of ten in the currency that the ten would cost now.
    // With oneNum 100 and tenNum 900 in diamonds, 100 * 10 - 900 spares 100. At 0 or below, text
    // and icon stay empty.
    int spared = (ten.kind == ItemKinds::Diamond ? data->oneNum : data->ticket.count) * 10 - ten.count;
    saveConsumeLabel->SetText(spared > 0 ? Get("Treasure_Spared", spared) : "");
    saveItemIcon->SetImage(spared > 0 ? GetCommonItemInfo(ten.kind, ten.id).iconID : 0);
    if (!ItemTemplateVODataCenter::CheckHasID(data->ticket.id)) Log::Error(Str("探宝消耗的道具不存在，id=", data->ticket.id));
    imgCurTreasureItem->SetInfo(data->ticket.id, data->ticket.kind);
    lblCurTreasureItemNum->SetText(MUtils::FormatNumber(RoleDataCenter::GetMoneyNum(data->ticket.kind, data->ticket.id)));
  }
  void TreasureOneTimes() { Open(1); }
  void OnClickDetailBox();
  // This question always comes, so the one about diamonds is left out.
  void TreasureTenTimes() {
    // With the key gone, erase in Draw returns 0 and the request is sent without a second
    // question.
    if (PriceOf(*data, 10).kind == ItemKinds::Diamond) treasure->paidWithTickets.erase({data->ID, 10});
    MUtils::ShowNotice(Get("TreasureTenTimeTip"), Bound(this, [this] { Open(10); }), nullptr);
  }

 private:
  void Open(int times) {
    // Without this check, another touch while the chest is opening would go through Draw a second
    // time.
    if (opening_.Running()) return;
    Draw(*data, times, Bound(this, [this](VoidDelegate draw) { opening_ = ShowChest(std::move(draw)); }));
  }
  // The request leaves only after the animation. The cover goes on before the wait and comes off
  // before the draw, so it blocks touches for just these 0.8 seconds.
  Routine ShowChest(VoidDelegate draw) {
    constexpr float seconds = 0.8f;
    CoverHunt(true);
    dropsEffect->Play(seconds, nullptr);
    shaking_ = Shake(chest.Get(), seconds);
    co_await Seconds(seconds);
    CoverHunt(false);
    draw();
  }
  Routine opening_, shaking_;
};
COMPONENT(TreasureItemCtrl, UISuperGridItemCtrl, TreasureOneTimes, TreasureTenTimes, OnClickDetailBox);

// Another player who has filled the bar, and the prize.
class TreasureLogItem : public UICirculationRollingListItemBase {
 public:
  CHILD(Label, text);
  void SetData(int index, const Value& rows) override {
    auto all = Load<std::vector<LotteryBroadCastInfo>>(rows);
    auto& one = all.at(static_cast<size_t>(index));
    auto prize = luckyPropsTemplateVODataCenter::GetTemplateVO(one.msgId);
    // msgTime is divided before it is narrowed: 1700000000000 wouldn't fit into 32 bits,
    // 1700000000 does. A prize without a row gets an empty name.
    text->SetText(Get("Treasure_OthersLuck", MUtils::Literal(one.roleName),
                      prize ? GetCommonItemInfo(prize->item.kind, prize->item.id).myName : "",
                      MUtils::GetTimeDesc(static_cast<int32_t>(one.msgTime / 1000))));
  }
};
COMPONENT(TreasureLogItem, UICirculationRollingListItemBase);

static void ShowPrizes() {
  Rewards prizes;
  // The list is emptied before anything is shown, so a prize can't appear twice when both screens
  // come here. Ids without a row are skipped.
  for (int id : std::exchange(treasure->wonProps, {}))
    if (auto row = luckyPropsTemplateVODataCenter::GetTemplateVO(id, true))
      prizes.NewItem(row->item.kind, row->item.id, row->item.count);
  if (!prizes.empty()) ShowRewards(prizes, {.title = Get("Treasure_LuckPrize")});
}

// News about the overview, the items or the player updates the cells, the log and the bar;
// TREASURE_UPDATESLIDER updates the bar alone. Both ways end in UpdateSetSliderValue.
class TreasureUIpanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, treasureItemCollection);
  TEMPLATE(TreasureItemCtrl, treasureItem);
  CHILD(UIIconCtrl, luckItemIcon);
  CHILD(UICountDownTimer, daojishi);
  CHILD(ProgressBar, luckySlider);
  CHILD(Label, luckyTips);
  CHILD(Label, LuckNumLabel);
  CHILD(Label, refreshCount);
  CHILD(Toggle, animatorToggle);
  CHILD(SceneObject, luckyStar);  // flies to the bar
  CHILD(SceneObject, clickMask);  // blocks touches while new luck is shown
  CHILD(UICirculationRollingList, treasureLog);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (!treasure->overview) {  // not known yet
      // An empty overview stands in until the answer comes, so the methods below can use the
      // pointer unchecked. Its luck and prize id are 0.
      treasure->overview = Make<GC_Show_Lottery_Msg>();
      AskForLuck();
    }
    newest_ = 0;  // the list tells how long ago it was, in the player's language
    // Luck that was never shown is dropped here. If gain stayed set, UpdateSetSliderValue would
    // return early and leave the bar unfilled.
    treasure->gain.reset();
    coming_.Stop();
    // A ShowLuckCome that was stopped halfway hasn't reached the line that takes the mask off.
    clickMask->SetActive(false);
    animatorToggle->value = treasure->skipsShow;
    // Luck whose time has run out means that the stored overview is out of date.
    if (treasure->overview->luck > 0 && TreasureDataCenter::LuckEnds() <= SystemDataCenter::Now()) AskForLuck();
    if (!treasure->askedForOthers.IsOpen())
      AskUntilTold(*this, [] { return treasure->askedForOthers = LotteryCGMessage::CG_Get_Lottery_BroadCast(false); });
    UpdateTreasureInfo();
    for (auto news : {EmDataType::TREASURE_INFO, EmDataType::ITEM_IN_SLOT, EmDataType::PLAYERINFO})
      Follow(news, &TreasureUIpanel::UpdateTreasureInfo);
    Follow(EmDataType::TREASURE_UPDATESLIDER, &TreasureUIpanel::UpdateSetSliderValue);
  }
  void OnClickRefreshLuckyItem() {
    // The prize is unknown until the server answers, and so is the price for changing it.
    if (treasure->overview->luckypropsid == 0) return;
    int cost = RefreshCost();
    if (cost > 0 && !CanPay({ItemKinds::Diamond, 0, cost})) return;
    auto send = [] { LotteryCGMessage::CG_Ref_Prop(true).IfRefused(TreasureDataCenter::AskForLuck); };
    treasure->overview->luck < 1 ? send() : MUtils::ShowNotice(Get("Treasure_RefreshWarningTip"), send, nullptr);
  }
  void OnClick() {
    for (auto* cell : treasureItemCollection->Cells())
      static_cast<TreasureItemCtrl*>(cell)->treasureDetailPanel->SetActive(false);
  }
  // Kept in treasure rather than in the panel, so that the choice outlives the screen and Draw can
  // read it.
  void OnSkipToggled(bool skips) { treasure->skipsShow = skips; }
  void SetEffectStart() { coming_ = ShowLuckCome(); }  // shows the luck from the last draws
  void OnBtnHelpClicked() { UIHelpPanel::Show(Get("TreasureHelp")); }
  void EnsureQuit() {
    if (treasure->overview->luck < 1) return CloseClick();
    // The time may already be over while the server's new overview is still on its way, so it is
    // kept from going below 0.
    int64_t left = std::max<int64_t>(TreasureDataCenter::LuckEnds() - SystemDataCenter::Now(), 0);
    UILogPromptPanel::Ask(Args::Of(left, EMPTYPROMPTTYPE::TreasureTip), Bound(this, &TreasureUIpanel::CloseClick));
  }

 private:
  static int FreeRefreshes() {
    // Rows are counted from 1 and levels from 0, so level 0 reads row 1.
    auto row = VipPrivilegeTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().vipLv + 1);
    return row ? row->treasureTimes : 0;
  }
  // 0: the next one is free. After the last row its price stays.
  static int RefreshCost() {
    // Number of the next change among those that cost something. With 2 free ones, the first gives
    // 0 + 1 - 2 = -1 and is free; after 2 changes it is 1 and row 1 sets the price. With 5 rows, a
    // result of 8 reads row 5.
    int paid = treasure->overview->luckypropcount + 1 - FreeRefreshes();
    auto rows = luckyRefreshTemplateVODataCenter::Rows();
    if (paid < 1 || rows.empty()) return 0;
    auto row = luckyRefreshTemplateVODataCenter::GetTemplateVO(std::min(paid, static_cast<int>(std::ssize(rows))), true);
    return row ? row->cost : 0;
  }
  void UpdateTreasureInfo() {
    auto& told = *treasure->overview;
    std::vector<Row<LotteryTemplateVO>> lotteries;
    for (auto& lottery : told.lotteryList)
      if (auto row = LotteryTemplateVODataCenter::GetTemplateVO(lottery.id, true)) lotteries.push_back(row);
    // The cells keep their places whatever order the server lists the lotteries in.
    std::ranges::sort(lotteries, {}, [](auto& row) { return row->ID; });
    treasureItemCollection->SetInfoList(lotteries, treasureItem);

    auto& others = treasure->othersLuck;
    treasureLog->Owner().SetActive(!others.empty());
    // The time of the first entry tells whether the log has changed. News about items or the
    // player therefore doesn't set the same list again.
    if (!others.empty() && newest_ != others[0].msgTime) {
      newest_ = others[0].msgTime;
      treasureLog->SetList(others);
    }
    UpdateSetSliderValue();
  }
  // While new luck hasn't been shown yet, the bar stays as it is.
  void UpdateSetSliderValue() {
    // ShowLuckCome empties gain as it starts, so its own running has to hold the bar from then on.
    if (treasure->gain || coming_.Running()) return;
    auto& told = *treasure->overview;
    int cost = RefreshCost(), free = FreeRefreshes();
    refreshCount->SetText(cost > 0 ? Get("Treasure_RefreshCost", cost)
                                   : Get("Treasure_RefreshFree", free - told.luckypropcount, free));
    // Id 0 means that the prize isn't known yet, so a missing row is expected then. The icon stays
    // as it was, and full_ becomes 0.
    auto prize = luckyPropsTemplateVODataCenter::GetTemplateVO(told.luckypropsid, told.luckypropsid != 0);
    // Must be set before ShowLuck, which measures the luck against it.
    full_ = prize ? prize->luckyValue : 0;
    if (prize) luckItemIcon->SetInfo(prize->item.id, prize->item.kind, prize->item.count);
    ShowLuck(told.luck);
    int64_t ends = TreasureDataCenter::LuckEnds();
    bool isEnding = ends > SystemDataCenter::Now();
    daojishi->Owner().SetActive(isEnding);
    daojishi->SetShowTimeFunc([](int64_t left) { return Get("Treasure_AfterEmpty", MUtils::GetHourMinuteSecondString(left)); });
    if (isEnding) daojishi->CountDownTo(ends, Bound(this, &TreasureUIpanel::CountDownOver));
  }
  // The luck isn't set to 0 here; the bar follows the server's next overview.
  void CountDownOver() {
    daojishi->Owner().SetActive(false);
    constexpr float afterwards = 1;  // by then the server has removed the luck too
    CallLater(&TreasureUIpanel::AskForLuck, afterwards);
  }
  // Not the function of the same name in TreasureDataCenter, which refused requests call.
  void AskForLuck() {
    AskUntilTold(*this, [] { return LotteryCGMessage::CG_Show_Lottery(false); });
  }
  void ShowLuck(int luck) {
    // Luck beyond a full bar is cut in the number: 120 of 100 reads 100/100.
    luckySlider->value = ShareOf(luck, full_);
    luckyTips->SetText(TreasureDataCenter::GetCurrentTreasureTips(luckySlider->value));
    LuckNumLabel->SetText(Str(std::min(luck, full_), "/", full_));
  }
  // A star flies to the bar, which grows. If the bar is full, its prize shakes and flies out.
  Routine ShowLuckCome() {
    constexpr float flies = 0.6f, grows = 0.25f, shakes = 0.7f;
    // Taken out at once, so that the same luck isn't played again.
    auto gain = std::exchange(treasure->gain, {}).value_or(TreasureDataCenter::Treasure::Gain());
    clickMask->SetActive(true);
    if (!treasure->skipsShow) {
      MoveToTargetAnimation::SendCopies(*luckyStar, Owner().WorldPosition(), &luckySlider->Owner());
      co_await Seconds(flies);
      if (gain.crits > 0) UIPopTipsManager::PopText(Str(gain.crits, " ", Get("Treasure_CritCount")));
    }
    for (float time = 0; time < grows; time += Clock::DeltaTime()) {
      // Grows evenly with time: from 40 with 20 new luck, the bar stands at 50 after half of the
      // 0.25 seconds.
      ShowLuck(gain.before + static_cast<int>(static_cast<float>(gain.luck) * time / grows));
      co_await NextFrame();
    }
    if (!treasure->wonProps.empty()) {
      // A won prize means that the bar was filled, so it is shown full whatever the sum above has
      // reached.
      ShowLuck(full_);
      shaking_ = Shake(&luckItemIcon->Owner(), shakes);
      co_await Seconds(shakes);
      MoveToTargetAnimation::SendCopies(luckItemIcon->iconImg->Owner(), luckItemIcon->Owner().WorldPosition(), &Owner());
      co_await Seconds(flies);
      ShowPrizes();
    }
    clickMask->SetActive(false);
    constexpr int asDrawn = 1;
    DynamicDataCenter::ReceiveData(EmDataType::TREASURE_UPDATESLIDER, asDrawn);
  }
  // Luck that fills the bar for the current prize; 0 while that prize is unknown.
  int full_ = 0;
  int64_t newest_ = 0;  // time of the newest entry in the log
  Routine coming_, shaking_;
};
COMPONENT(TreasureUIpanel, UIPanelCtrlBase, OnClick, OnClickRefreshLuckyItem, OnSkipToggled, OnBtnHelpClicked, EnsureQuit);
PANEL(TreasureUIpanel, UIPanelDefine::TreasureUIPanel);
BELONGS_TO(UIPanelDefine::TreasureUIPanel, Functions::Treasure);
// Can be null, so its callers check the result.
static TreasureUIpanel* Hunt() {
  return UIPanelManagerLocal::instance->TryGetPanelCtrl<TreasureUIpanel>(UIPanelDefine::TreasureUIPanel);
}
void CoverHunt(bool on) {
  if (auto* hunt = Hunt()) hunt->clickMask->SetActive(on);
}
void TreasureItemCtrl::OnClickDetailBox() {
  // This hides the detail boxes of all cells, including this one, so it has to come before the box
  // is shown.
  if (auto* hunt = Hunt()) hunt->OnClick();
  treasureDetailPanel->SetActive(true);
}

// Shows what was drawn. After it has closed, the new luck and the prize of a full bar are shown.
class TreasureRewardPanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(SceneObject, afterOne);  // buttons for the next step after a single draw
  CHILD(SceneObject, afterTen);
  CHILD(Label, luckLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.empty()) return Log::Error("TreasureRewardPanel: no open parameters");
    // Kept in the panel, because the buttons need it after this call: the number of prizes picks
    // the group, and the id names the lottery to draw from again.
    result = args.Get<GC_Lottery_Msg>(0);
    Rewards rewards;
    for (auto& one : result.lotteryRewardList) rewards.NewItem(one.itemType, one.itemId, one.itemCount);
    constexpr float between = 0.1f;
    awardCtrl->ShowDrawn(rewards, between);
    afterOne->SetActive(false);
    afterTen->SetActive(false);
    isRevealing_ = true;
    // If the panel is opened anew while prizes still appear, the earlier call would bring the
    // buttons too soon.
    CancelCalls(&TreasureRewardPanel::PopUpButtons);
    // One step more than there are prizes: 10 prizes at 0.1 seconds give 1.1 seconds.
    CallLater(&TreasureRewardPanel::PopUpButtons, between * static_cast<float>(rewards.size() + 1));
    int luck = 0, lucky = 0;
    for (auto& one : result.lotteryLuckList) {
      // luck adds up over all draws, while lucky counts the draws with a strike.
      luck += one.luck;
      lucky += one.criticalStrike > 0;
    }
    luckLabel->SetText(Get(lucky > 0 ? "Treasure_LuckGainedMore" : "Treasure_LuckGained", luck, lucky));
  }
  void PopUpButtons() {
    constexpr float appearing = 0.5f;
    isRevealing_ = false;
    auto& buttons = result.lotteryRewardList.size() > 1 ? afterTen : afterOne;
    buttons->SetActive(true);
    UIAnimCenter::StartAnim(this, buttons, CurveMethod::Scale_Appear, appearing);
  }
  void OnClickClose() {
    // Lifts the block that CloseClick checks, so this way out works even while prizes are still
    // appearing.
    isRevealing_ = false;
    CloseClick();
  }
  void CloseClick() override {  // every way to close the screen shows the new luck
    if (isRevealing_) return;   // an early touch would hide prizes that the player hasn't seen yet
    auto* hunt = Hunt();
    UIPanelCtrlBase::CloseClick();
    // Without the hunt screen there is no bar to play the luck on, so only the won prizes are
    // shown.
    hunt && hunt->isUIActive() ? hunt->SetEffectStart() : ShowPrizes();
  }
  void OnBtnTreasureAgainClick() {
    // This draws ten again without the chest, since no animation is passed. If the player declines
    // to pay diamonds, the panel closes.
    if (auto lottery = LotteryTemplateVODataCenter::GetTemplateVO(result.id, true))
      Draw(*lottery, 10, {}, Bound(this, [this] { OnClickClose(); }));
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  }

 private:
  GC_Lottery_Msg result;
  bool isRevealing_ = false;
};
COMPONENT(TreasureRewardPanel, UIPanelCtrlBase, OnClickClose, OnBtnTreasureAgainClick);
PANEL(TreasureRewardPanel, UIPanelDefine::TreasureRewardPanel);
