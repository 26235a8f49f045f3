#include "city/function_button.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/games/roulette.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/quality.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "player/shops/shop_data_center.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

OFFERED(101, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::ROULETTE_ACTIVITY));

int RouletteLogic::GetIndex(const std::vector<RewardItemData>& ring, const RewardItemData& won, int pool) {
  auto stands = [&](const RewardItemData& prize) {
    if (prize.rewardKind != won.rewardKind) return false;
    if (prize.rewardKind != ItemKinds::Diamond) return prize.rewardId == won.rewardId && prize.rewardCount == won.rewardCount;
    constexpr int rounding = 2;
    return std::abs(int64_t{prize.rewardCount} * pool / 10000 - won.rewardCount) <= rounding;
  };
  auto prize = std::ranges::find_if(ring, stands);
  return prize == ring.end() ? -1 : static_cast<int>(prize - ring.begin());
}

namespace TurntableGCHandler {
static void GC_Show_TurnTable(Ptr<GC_Show_TurnTable_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::TURNTABLE_SHOW, message);
}
static void GC_Play_TurnTable(Ptr<GC_Play_TurnTable_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::TURNTABLE_PLAY, message);
}
}  // namespace TurntableGCHandler
MESSAGES(TurntableGCMessage);
void TurntableGCMessage::CollectObservers() {
  On(14214, TurntableGCHandler::GC_Show_TurnTable);
  On(14215, TurntableGCHandler::GC_Play_TurnTable);
}

class RouletteLogItemUI : public UISuperGridCell<TurnTableRewardData> {
 public:
  CHILD(Label, lblName);
  void Show() override {
    auto item = GetCommonItemInfo(data.rewardKind, data.rewardId);
    auto name = MUtils::GetItemQualityColor(item.grade) + item.myName + "[-]";
    lblName->SetText(MUtils::Format(Get("Roulette_Record"), MUtils::Literal(data.humanName), name, data.rewardCount));
  }
};
COMPONENT(RouletteLogItemUI, UISuperGridItemCtrl);

class RoulettePanel : public UIPanelCtrlBase {
 public:
  static constexpr int prizes = 10;
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(Label, lblLeftReward);  // the pool
  CHILD(Label, lblMaxGet);
  CHILD(UISuperGrid, logGrid);
  TEMPLATE(RouletteLogItemUI, logItem);
  CHILD(AwardTurnAnimCtrl, lights);
  CHILDREN(AwardCtrl, rewardIcons, prizes);
  CHILD(SceneObject, oneTimeFree);
  CHILD(Label, oneTimeMoney);
  CHILD(UICountDownTimer, oneTimeCountTimer);
  CHILD(Label, tenTimesMoney);
  CHILD(Label, rightTips);
  CHILD(Label, lblExchangeValue);
  CHILD(Label, ownNum);
  CHILD(Toggle, tgSkipAnim);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    isTurning_ = false, showsAll_ = false, waiting_ = bought_ = 0;
    Follow(EmDataType::TURNTABLE_SHOW, &RoulettePanel::OnShowTurnTable);
    Follow(EmDataType::TURNTABLE_PLAY, &RoulettePanel::OnShowPlayTurnTable);
    Follow(EmDataType::ITEM_IN_SLOT, &RoulettePanel::UpdateItemInfo);
    Follow(EmDataType::SHOP_BUY, &RoulettePanel::OnBuy, false);
    Follow(EmDataType::CommonRewardPanelClose, &RoulettePanel::PlayBought, false);
    TurntableCGMessage::CG_Show_TurnTable();
    UpdateItemInfo();
  }
  void CloseClick() override {
    if (!isTurning_) UIPanelCtrlBase::CloseClick();
  }
  void ClickOneTime() { Play(1, isFree_ ? 0 : state_.oneTurnCost); }
  void ClickTenTimes() { Play(10, state_.tenTurnCost); }
  void ClickPersonLog() { showsAll_ = false, ShowLogs(); }
  void ClickAllLog() { showsAll_ = true, ShowLogs(); }
  void ClickExchangeShop() {
    if (!isTurning_) OpenShop(CombineShopType::Roulette);
  }
  void ClickBtnHelp() { UIHelpPanel::Show(Get("Roulette_help")); }

 private:
  static Ptr<ShopData> Ticket() {
    auto tickets = ShopDataCenter::GetShopList(ShopTypes::PLAYTURN_BET);
    return tickets.empty() ? nullptr : tickets[0];
  }
  static int64_t Tickets() {
    auto ticket = Ticket();
    return ticket ? RoleDataCenter::GetMoneyNum(ticket->tmpl->item.kind, ticket->tmpl->item.id) : 0;
  }
  void UpdateItemInfo() { ownNum->SetText(std::to_string(Tickets())); }

  void OnShowTurnTable(const Args& args) {
    if (args.empty()) return;
    state_ = *args.Get<Ptr<GC_Show_TurnTable_Msg>>(0);
    oneTimeMoney->SetText(std::to_string(state_.oneTurnCost));
    tenTimesMoney->SetText(std::to_string(state_.tenTurnCost));
    rightTips->SetText(MUtils::Format(Get("Roulette_Descript"), state_.oneTurnScore, state_.oneTurnGivePool));
    int largest = 0;
    for (size_t i = 0; i < prizes; ++i) {
      bool isThere = i < state_.rewardItemDataList.size();
      rewardIcons[i]->Owner().SetActive(isThere);
      if (!isThere) continue;
      auto& prize = state_.rewardItemDataList[i];
      rewardIcons[i]->SetRewardData({prize.rewardKind, prize.rewardId, prize.rewardCount}, false, prize.flicker == 1);
      if (prize.rewardKind != ItemKinds::Diamond) continue;
      rewardIcons[i]->lblNumber->SetText(MUtils::Format("{0:0.#}%", prize.rewardCount / 100.0));
      largest = std::max(largest, prize.rewardCount);
    }
    lblMaxGet->SetText(MUtils::Format(Get("Roulette_Total_Max"), largest / 100));
    ShowState();
  }
  void ShowState() {
    lblLeftReward->SetText(MUtils::FormatNumber(state_.poolDiamond));
    lblExchangeValue->SetText(std::to_string(state_.trurnTableScore));
    countDownTimer->StartCountDown(state_.freeTime);
    ShowFree(state_.remainFreeTime < 1);
    if (!isFree_) oneTimeCountTimer->StartCountDown(state_.remainFreeTime, Bound(this, &RoulettePanel::OneTimeOver));
    ShowLogs();
  }
  void OneTimeOver() { ShowFree(true); }
  void ShowFree(bool isFree) {
    isFree_ = isFree;
    oneTimeFree->SetActive(isFree), oneTimeMoney->Owner().SetActive(!isFree), oneTimeCountTimer->Owner().SetActive(!isFree);
  }
  void ShowLogs() { logGrid->SetInfoList(showsAll_ ? state_.serverRecordList : state_.personRecordList, logItem, false, true); }

  void Play(int count, int cost) {
    if (isTurning_ || state_.rewardItemDataList.empty()) return;
    int64_t missing = cost - Tickets();
    if (missing <= 0) return TurntableCGMessage::CG_Play_TurnTable(count);
    if (auto ticket = Ticket()) uimgr->OpenPanel(UIPanelDefine::ShopMulBuy, Args::Of(ticket, static_cast<int>(missing)));
    waiting_ = count;
  }
  void OnBuy(const Args& args) {
    auto bought = args.Get<Ptr<GC_Buy_Mall_Msg>>(0);
    if (!bought || bought->mallInfo.mallType != ShopTypes::PLAYTURN_BET) return;
    bought_ = std::exchange(waiting_, 0);
    auto* global = UIPanelManagerGlobal::instance.Get();
    if (!global || !global->IsPanelOpen(UIPanelDefine::CommonRewardPanel)) PlayBought();
  }
  void PlayBought() {
    if (int count = std::exchange(bought_, 0)) TurntableCGMessage::CG_Play_TurnTable(count);
  }
  void OnShowPlayTurnTable(const Args& args) {
    if (args.empty()) return;
    auto played = args.Get<Ptr<GC_Play_TurnTable_Msg>>(0);
    won_.clear();
    for (auto& one : played->rewardItemDataList) won_.NewItem(one.rewardKind, one.rewardId, one.rewardCount);
    won_.NewItem(ItemKinds::RouletteScore, 0, played->trurnTableScore - state_.trurnTableScore);
    int stop = played->rewardItemDataList.empty()
                   ? -1
                   : RouletteLogic::GetIndex(state_.rewardItemDataList, played->rewardItemDataList.back(), state_.poolDiamond);
    state_.trurnTableScore = played->trurnTableScore, state_.freeTime = played->freeTime,
    state_.poolDiamond = played->poolDiamond;
    state_.remainFreeTime = played->remainFreeTime;
    state_.personRecordList = played->personRecordList, state_.serverRecordList = played->serverRecordList;
    if (stop < 0 || tgSkipAnim->value) return ShowResultPanel();
    isTurning_ = true;
    lights->PlayAwardTurnAnim(stop, Bound(this, &RoulettePanel::ShowResultPanel));
  }
  void ShowResultPanel() {
    isTurning_ = false;
    ShowRewards(won_);
    ShowState();
  }

  GC_Show_TurnTable_Msg state_;
  Rewards won_;
  bool isFree_ = false, isTurning_ = false, showsAll_ = false;
  int waiting_ = 0, bought_ = 0;  // turns whose tickets are being bought, and those that begin once the tickets were shown
};
COMPONENT(RoulettePanel, UIPanelCtrlBase, ClickOneTime, ClickTenTimes, ClickPersonLog, ClickAllLog, ClickExchangeShop,
          ClickBtnHelp);
PANEL(RoulettePanel, UIPanelDefine::RoulettePanel);
