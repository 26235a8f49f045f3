#include "commerce/treasure/treasure_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/item_icon.h"
#include "ui/message_box.h"
#include "ui/particle_effects.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using TreasureDataCenter::treasure;

// What draws of a lottery cost now: tickets, or diamonds where those may stand in.
static RewardSlot PriceOf(const LotteryTemplateVO& lottery, int times) {
  auto ticket = lottery.ticket;
  if (times > 1) ticket.count = lottery.itemTenNum;
  if (lottery.isDiamond != 1 || RoleDataCenter::Has(ticket)) return ticket;
  return {ItemKinds::Diamond, 0, times > 1 ? lottery.tenNum : lottery.oneNum};
}
// Asks once when tickets have paid before and diamonds will now.
static void Draw(const LotteryTemplateVO& lottery, int times) {
  bool isFree = times == 1 && TreasureDataCenter::IsFree(lottery);
  auto price = PriceOf(lottery, times);
  if (!isFree && !CanPay(price)) return;
  auto send = [id = lottery.ID, times] { LotteryCGMessage::CG_Lottery(id, times, true); };
  std::pair key{lottery.ID, times};
  bool isNew = !isFree && price.kind == ItemKinds::Diamond && treasure->paidWithTickets.erase(key) > 0;
  if (!isFree && price.kind != ItemKinds::Diamond) treasure->paidWithTickets.insert(key);
  isNew ? MUtils::ShowNotice(Get("TreasureUseDiamondTip"), send, nullptr) : send();
}

class TreasureItemCtrl : public UISuperGridCell<Row<LotteryTemplateVO>> {
 public:
  CHILD(Label, lblName);
  CHILD(UIIconCtrl, detailItem);  // the best that it holds
  CHILD(Label, freeTimes);
  CHILD(UICountDownTimer, freeCountdown);
  CHILD(UIIconCtrl, oneCost);
  CHILD(UIIconCtrl, tenCost);
  CHILD(SceneObject, objFreeLabel);

  void Show() override {
    lblName->SetText(Get(data->treasureName));
    detailItem->SetInfo(data->preview.id, data->preview.kind, data->preview.count);
    auto& told = treasure->overview->lotteryList;
    auto info = std::ranges::find(told, data->ID, &LotteryInfo::id);
    bool isFree = TreasureDataCenter::IsFree(*data);
    freeTimes->SetText(data->freeType == 1 && info != told.end()
                           ? MUtils::Format(Get("Treasure_FreeTimes"), info->leftTimes, data->freeNum)
                           : "");
    int64_t left = treasure->freeAt[data->ID] - Clock::MonotonicMs();
    bool counts = data->freeType != 0 && left > 0;
    freeCountdown->Owner().SetActive(counts);
    if (counts) freeCountdown->StartCountDown(left, [self = Handle<TreasureItemCtrl>(this)] { if (self) self->Show(); });
    objFreeLabel->SetActive(isFree);
    oneCost->Owner().SetActive(!isFree);
    for (auto [icon, times] : {std::pair{&oneCost, 1}, std::pair{&tenCost, 10}}) {
      auto price = PriceOf(*data, times);
      (*icon)->SetInfo(price.id, price.kind, price.count);
    }
  }
  void TreasureOneTimes() { Draw(*data, 1); }
  void TreasureTenTimes() {
    MUtils::ShowNotice(Get("TreasureTenTimeTip"), [lottery = data] { Draw(*lottery, 10); }, nullptr);
  }
};
COMPONENT(TreasureItemCtrl, UISuperGridItemCtrl, TreasureOneTimes, TreasureTenTimes);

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

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (!treasure->overview) return CloseClick();
    UpdateTreasureInfo();
    for (auto news : {EmDataType::TREASURE_INFO, EmDataType::ITEM_IN_SLOT, EmDataType::PLAYERINFO})
      Follow(news, &TreasureUIpanel::UpdateTreasureInfo);
  }
  void OnClickRefreshLuckyItem() {
    int cost = RefreshCost();
    if (cost > 0 && !CanPay({ItemKinds::Diamond, 0, cost})) return;
    auto send = [] { LotteryCGMessage::CG_Ref_Prop(true); };
    treasure->overview->luck < 1 ? send() : MUtils::ShowNotice(Get("Treasure_RefreshWarningTip"), send, nullptr);
  }
  void OnBtnHelpClicked() { UIHelpPanel::Show(Get("TreasureHelp")); }
  void EnsureQuit() {
    if (treasure->overview->luck < 1 || UILogPromptPanel::IsSilenced(EMPTYPROMPTTYPE::TreasureTip)) return CloseClick();
    int64_t left = std::max<int64_t>(TreasureDataCenter::LuckEnds() - SystemDataCenter::Now(), 0);
    auto* prompt = uimgr->OpenPanel(UIPanelDefine::UILogPromptPanel, Args::Of(left, EMPTYPROMPTTYPE::TreasureTip));
    if (auto* box = dynamic_cast<UILogPromptPanel*>(prompt))
      box->SetClickFunc([self = Handle<TreasureUIpanel>(this)] { if (self) self->CloseClick(); }, nullptr);
  }

 private:
  static int FreeRefreshes() {
    auto row = VipPrivilegeTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().vipLv + 1);
    return row ? row->treasureTimes : 0;
  }
  // 0: the next one is free. After the last row its price stays.
  static int RefreshCost() {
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
    std::ranges::sort(lotteries, {}, [](auto& row) { return row->ID; });
    treasureItemCollection->SetInfoList(lotteries, treasureItem);

    int cost = RefreshCost(), free = FreeRefreshes();
    refreshCount->SetText(cost > 0 ? MUtils::Format(Get("Treasure_RefreshCost"), cost)
                                   : MUtils::Format(Get("Treasure_RefreshFree"), free - told.luckypropcount, free));
    auto prize = luckyPropsTemplateVODataCenter::GetTemplateVO(told.luckypropsid, true);
    int full = prize ? prize->luckyValue : 0;
    if (prize) luckItemIcon->SetInfo(prize->item.id, prize->item.kind, prize->item.count);
    luckySlider->value = full > 0 ? std::min(1.f, static_cast<float>(told.luck) / static_cast<float>(full)) : 0;
    luckyTips->SetText(TreasureDataCenter::GetCurrentTreasureTips(luckySlider->value));
    LuckNumLabel->SetText(Str(std::min(told.luck, full), "/", full));
    int64_t ends = TreasureDataCenter::LuckEnds();
    daojishi->Owner().SetActive(ends > SystemDataCenter::Now());
    if (ends > 0) daojishi->CountDownTo(ends);
  }
};
COMPONENT(TreasureUIpanel, UIPanelCtrlBase, OnClickRefreshLuckyItem, OnBtnHelpClicked, EnsureQuit);
PANEL(TreasureUIpanel, UIPanelDefine::TreasureUIPanel);

// What was drawn. Closing it shows the prize of a full bar.
class TreasureRewardPanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(SceneObject, btnAgain);
  CHILD(Label, luckLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    result = args.Get<GC_Lottery_Msg>(0);
    Rewards rewards;
    for (auto& one : result.lotteryRewardList) rewards.NewItem(one.itemType, one.itemId, one.itemCount);
    constexpr float between = 0.1f;
    awardCtrl->ShowAwards(rewards, false, between);
    btnAgain->SetActive(rewards.size() > 1);
    int luck = 0, lucky = 0;
    for (auto& one : result.lotteryLuckList) luck += one.luck, lucky += one.criticalStrike > 0;
    luckLabel->SetText(MUtils::Format(Get(lucky > 0 ? "Treasure_LuckGainedMore" : "Treasure_LuckGained"), luck, lucky));
  }
  void OnClickClose() {
    CloseClick();
    Rewards prizes;
    for (int id : std::exchange(treasure->wonProps, {}))
      if (auto row = luckyPropsTemplateVODataCenter::GetTemplateVO(id, true))
        prizes.NewItem(row->item.kind, row->item.id, row->item.count);
    if (!prizes.empty()) ShowRewards(prizes, {.title = Get("Treasure_LuckPrize")});
  }
  void OnBtnTreasureAgainClick() {
    if (auto lottery = LotteryTemplateVODataCenter::GetTemplateVO(result.id, true)) Draw(*lottery, 10);
  }

 private:
  GC_Lottery_Msg result;
};
COMPONENT(TreasureRewardPanel, UIPanelCtrlBase, OnClickClose, OnBtnTreasureAgainClick);
PANEL(TreasureRewardPanel, UIPanelDefine::TreasureRewardPanel);
