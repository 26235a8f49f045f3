#include "battle/hud/result_animations.h"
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
#include "engine/clock.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "player/shops/shop_data_center.h"
#include "staticdata/shared/function_ids.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

OFFERED(Functions::Roulette, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::ROULETTE_ACTIVITY));

int RouletteLogic::GetIndex(const std::vector<RewardItemData>& ring, const RewardItemData& won, int pool) {
  if (pool == 0) return -1;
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
  On(TurntableGCHandler::GC_Show_TurnTable);
  On(TurntableGCHandler::GC_Play_TurnTable);
}

class RouletteLogItemUI : public UISuperGridCell<TurnTableRewardData> {
 public:
  CHILD(Label, lblName);
  void Show() override {
    auto item = GetCommonItemInfo(data.rewardKind, data.rewardId);
    auto name =
        item.myName.empty() ? std::to_string(data.rewardId) : MUtils::GetItemQualityColor(item.grade) + item.myName + "[-]";
    lblName->SetText(Get("Roulette_Record", MUtils::Literal(data.humanName), name, data.rewardCount));
  }
};
COMPONENT(RouletteLogItemUI, UISuperGridItemCtrl);

// Shows what was won: first the prizes, then the points. Opened with both, an object, and the name of an operation that is called
// on the object when the screen closes.
class RoulettleRewardPanel : public UIPanelCtrlBase {
 public:
  CHILD(FbJieSuanWinAwardGridAnimation, awardGridAnimation);
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(SceneObject, popUpObj);
  CHILD(UIImageCtrl, itemIcon);
  CHILD(Label, lblMoneyGetNum);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    popUpObj->SetActive(false);
    Rewards won;
    for (auto& one : args.Get<std::vector<RewardItemData>>(0)) won.NewItem(one.rewardKind, one.rewardId, one.rewardCount);
    lblMoneyGetNum->SetText(Str('X', args.Get<int>(1)));
    closeMsgReceiver_ = args.Get<Handle<SceneObject>>(2);
    closeMsgHandleFunc_ = args.Get<std::string>(3);
    itemIcon->SetImage(GetCommonItemInfo(ItemKinds::RouletteScore, 0).iconID);
    awardCtrl->ShowDrawn(won);
    awardGridAnimation->Play(Bound(this, &RoulettleRewardPanel::OnJumpAnimation));
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    if (closeMsgReceiver_) closeMsgReceiver_->Tell(closeMsgHandleFunc_);
  }

 private:
  void OnJumpAnimation() {
    popUpObj->SetActive(true);
    UIAnimCenter::StartAnim(this, popUpObj.Get(), CurveMethod::Scale_Appear, 0.5f);
  }
  Handle<SceneObject> closeMsgReceiver_;
  std::string closeMsgHandleFunc_;
};
COMPONENT(RoulettleRewardPanel, UIPanelCtrlBase);
PANEL(RoulettleRewardPanel, UIPanelDefine::RoulettleRewardPanel);

class RoulettePanel : public UIPanelCtrlBase {
 public:
  static constexpr int prizes = 10, lamps = 20;
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(Label, lblLeftReward);  // the pool
  CHILD(Label, lblMaxGet);
  CHILD(UISuperGrid, logGrid);
  TEMPLATE(RouletteLogItemUI, logItem);
  CHILD(SceneObject, btnTipsHight1);     // marks that the log of all players shows
  CHILD(SceneObject, btnTipsHight2);     // marks that the player's own log shows
  CHILD(Widget, rouletteBg);             // the wheel's face; its first prize stands on top
  CHILD(SceneObject, tureRotateParent);  // a blurred wheel that replaces the face while it turns fast
  CHILDREN(AwardCtrl, rewardIcons, prizes);
  CHILDREN(Sprite, sprLights, lamps);
  CHILD(SceneObject, oneTimeFree);
  CHILD(Label, oneTimeMoney);
  CHILD(UICountDownTimer, oneTimeCountTimer);
  CHILD(Label, tenTimesMoney);
  CHILD(Label, rightTips);
  CHILD(Label, lblExchangeValue);
  CHILD(Label, ownNum);
  CHILD(Toggle, tgSkipAnim);
  SETTING(float, m, 10);  // degrees that the wheel turns in a sixtieth of a second

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    SetPlayState(Idle);
    playBefore_ = 0;
    turn_ = {};
    TurnFace(0);
    rouletteBg->SetAlpha(1);
    tureRotateParent->SetActive(false);
    Follow(EmDataType::TURNTABLE_SHOW, &RoulettePanel::OnShowTurnTable);
    Follow(EmDataType::TURNTABLE_PLAY, &RoulettePanel::OnShowPlayTurnTable);
    Follow(EmDataType::ITEM_IN_SLOT, &RoulettePanel::UpdateItemInfo);
    Follow(EmDataType::SHOP_BUY, &RoulettePanel::OnBuySuccess, false);
    AskUntilTold(*this, [] { return TurntableCGMessage::CG_Show_TurnTable(); });
    UpdateItemInfo();
    blinking_ = UpdateLight();
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    state_.trurnTableScore = RoleDataCenter::Resources().turntableEssence;
    lblExchangeValue->SetText(state_.trurnTableScore);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    turning_.Stop();
    playing_.Stop();
  }
  void CloseClick() override {
    if (!IsBusy()) UIPanelCtrlBase::CloseClick();
  }
  void ClickOneTime() {
    if (IsBusy() || !HasRing()) return;
    int64_t missing = isFree_ ? 0 : state_.oneTurnCost - Tickets();
    if (missing <= 0) {
      turn_ = TurntableCGMessage::CG_Play_TurnTable(1);
      return;
    }
    BuyTickets(1, missing, 1);
  }
  void ClickTenTimes() {
    if (IsBusy() || !HasRing()) return;
    int64_t missing = 9 * state_.oneTurnCost - Tickets();
    if (missing <= 0) {
      turn_ = TurntableCGMessage::CG_Play_TurnTable(10);
      return;
    }
    BuyTickets(10, missing, missing);
  }
  void ClickPersonLog() { ShowLogs(false); }
  void ClickAllLog() { ShowLogs(true); }
  void ClickExchangeShop() {
    if (!IsBusy()) OpenShop(CombineShopType::ROULETTESHOP);
  }
  void ClickBtnHelp() {
    if (!IsBusy()) UIHelpPanel::Show(Get("Roulette_help"));
  }
  void SureCallBack() { SetPlayState(Idle); }

 private:
  enum PlayState { Spinning = -2, Stopping = -1, Idle = 0 };
  void SetPlayState(PlayState state) {
    playState_ = state;
    for (auto& icon : rewardIcons) icon->showTipsOnClick = state == Idle;
  }
  bool IsBusy() const { return playState_ < Idle || turn_.IsOpen() || turn_.WasTaken(); }
  bool HasRing() const { return !state_.rewardItemDataList.empty(); }  // whether the server has sent the prizes

  static Ptr<ShopData> Ticket() {
    auto tickets = ShopDataCenter::GetShopList(ShopTypes::PLAYTURN_BET);
    return tickets.empty() ? nullptr : tickets[0];
  }
  static int64_t Tickets() {
    auto ticket = Ticket();
    return ticket ? RoleDataCenter::GetMoneyNum(ticket->tmpl->item.kind, ticket->tmpl->item.id) : 0;
  }
  void UpdateItemInfo() { ownNum->SetText(Tickets()); }
  // Offers to buy the missing tickets. Players who can't pay for `mustAfford` tickets are shown where to get diamonds.
  void BuyTickets(int turns, int64_t missing, int64_t mustAfford) {
    auto ticket = Ticket();
    if (!ticket || !MUtils::CheckUserDiamondAndShowNotice(static_cast<int>(ticket->tmpl->originalPrice * mustAfford))) return;
    OpenPanel(UIPanelDefine::ShopMulBuy, ticket, static_cast<int>(missing));
    playBefore_ = turns;
  }
  // Repeats the draw for which the player has bought tickets.
  void OnBuySuccess(const Args& args) {
    auto bought = args.empty() ? nullptr : args.Get<Ptr<GC_Buy_Mall_Msg>>(0);
    if (!bought || bought->mallInfo.mallType != ShopTypes::PLAYTURN_BET) return;
    int turns = std::exchange(playBefore_, 0);
    if (turns) playing_ = PlayOnceSeen(turns);
  }

  // Waits until the message about the bought tickets is closed, as it covers the wheel.
  Routine PlayOnceSeen(int turns) {
    constexpr float appearing = 0.2f;
    co_await Seconds(appearing);
    co_await Until([] {
      auto* panels = UIPanelManagerGlobal::instance.Get();
      return !panels || !panels->IsPanelOpen(UIPanelDefine::CommonRewardPanel);
    });
    turns == 1 ? ClickOneTime() : ClickTenTimes();
  }
  Routine playing_;

  void OnShowTurnTable(const Args& args) {
    if (args.empty()) return;
    state_ = *args.Get<Ptr<GC_Show_TurnTable_Msg>>(0);
    oneTimeMoney->SetText(state_.oneTurnCost);
    tenTimesMoney->SetText(state_.tenTurnCost);
    rightTips->SetText(Get("Roulette_Descript", state_.oneTurnScore, state_.oneTurnGivePool));
    int largest = 0;
    for (size_t i = 0; i < prizes; ++i) {
      bool isThere = i < state_.rewardItemDataList.size();
      rewardIcons[i]->Owner().SetActive(isThere);
      if (!isThere) continue;
      auto& prize = state_.rewardItemDataList[i];
      rewardIcons[i]->SetRewardData({prize.rewardKind, prize.rewardId, prize.rewardCount});
      if (auto& light = rewardIcons[i]->ImportantEffect) light->SetActive(prize.flicker == 1);
      if (prize.rewardKind != ItemKinds::Diamond) continue;
      rewardIcons[i]->lblNumber->SetText(MUtils::Format("{0:0.##}%", prize.rewardCount / 100.0));
      largest = std::max(largest, prize.rewardCount);
    }
    lblMaxGet->SetText(Get("Roulette_Total_Max", MUtils::Format("{0:0.##}", largest / 100.0)));
    ShowState();
    ShowNextFree(state_.remainFreeTime);
    ShowLogs(false);
  }
  void ShowState() {
    lblLeftReward->SetText(state_.poolDiamond);
    lblExchangeValue->SetText(state_.trurnTableScore);
    countDownTimer->SetShowTimeFunc(TimeWithDays);
    countDownTimer->StartCountDown(state_.freeTime);
  }
  void ShowNextFree(int milliseconds) {
    ShowFree(milliseconds < 1);
    if (!isFree_) oneTimeCountTimer->StartCountDown(milliseconds, Bound(this, &RoulettePanel::OneTimeOver));
  }
  void OneTimeOver() { ShowFree(true); }
  void ShowFree(bool isFree) {
    isFree_ = isFree;
    oneTimeFree->SetActive(isFree);
    oneTimeMoney->Owner().SetActive(!isFree);
    oneTimeCountTimer->Owner().SetActive(!isFree);
  }
  void ShowLogs(bool all) {
    btnTipsHight1->SetActive(all);
    btnTipsHight2->SetActive(!all);
    logGrid->SetInfoList(all ? state_.serverRecordList : state_.personRecordList, logItem, false, true);
  }

  // The pool before this draw. Other players may have changed it since the last message.
  int PoolBefore(const GC_Play_TurnTable_Msg& played) const {
    int pool = played.poolDiamond;
    for (auto& one : played.rewardItemDataList)
      pool += (one.rewardKind == ItemKinds::Diamond ? one.rewardCount : 0) - state_.oneTurnGivePool;
    return pool;
  }
  void OnShowPlayTurnTable(const Args& args) {
    if (args.empty()) return;
    turn_ = {};
    auto played = args.Get<Ptr<GC_Play_TurnTable_Msg>>(0);
    won_ = played->rewardItemDataList;
    points_ = played->trurnTableScore - state_.trurnTableScore;
    int stop = -1;
    for (int pool : {state_.poolDiamond, PoolBefore(*played)})
      if (stop < 0 && !won_.empty()) stop = RouletteLogic::GetIndex(state_.rewardItemDataList, won_.back(), pool);
    state_.trurnTableScore = played->trurnTableScore;
    state_.freeTime = played->freeTime;
    state_.poolDiamond = played->poolDiamond;
    state_.personRecordList = played->personRecordList;
    state_.serverRecordList = played->serverRecordList;
    ShowState();
    if (won_.size() == 1) ShowNextFree(played->remainFreeTime);  // ten turns are never free
    turning_.Stop();
    if (stop < 0 || stop >= prizes || tgSkipAnim->value) return ShowResultPanel();
    SetPlayState(Spinning);
    turning_ = PlayRotation(stop);
  }

  // The face fades out over a blurred wheel that turns fast, and comes back with the prize on top.
  Routine PlayRotation(int stop) {
    constexpr float steps = 60, fadesIn = 1, turnsBack = 2, stands = 3, over = 3.2f, sector = 360.f / prizes;
    tureRotateParent->SetActive(true);
    float blur = 0;
    for (float time = 0; time < over; time += Clock::DeltaTime()) {
      float step = Clock::DeltaTime() * steps * m;
      if (time < turnsBack)
        blur -= step;
      else if (time < stands)
        blur -= step * (stands - time) * 0.2f;
      Turn(*tureRotateParent, blur);
      TurnFace(time < fadesIn ? faceAngle_ - step : static_cast<float>(stop) * sector);
      rouletteBg->SetAlpha(time < turnsBack ? std::max(0.f, 1 - time * 2.5f) : std::min(1.f, time - turnsBack));
      if (time >= stands) playState_ = Stopping;
      co_await NextFrame();
    }
    rouletteBg->SetAlpha(1);
    tureRotateParent->SetActive(false);
    auto* won = &rewardIcons[static_cast<size_t>(stop)]->Owner();
    UIAnimCenter::StartAnim(this, won, glm::vec3(1.5f), CurveMethod::Scale_EastOut, 0.05f);
    co_await Seconds(0.1f);
    UIAnimCenter::StartAnim(this, won, glm::vec3(1), CurveMethod::Scale_EastOut, 0.8f);
    co_await Seconds(0.8f + 0.5f);
    ShowResultPanel();
  }
  static void Turn(SceneObject& object, float degrees) {
    object.rotation = glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1));
  }
  void TurnFace(float degrees) {
    faceAngle_ = degrees;
    Turn(rouletteBg->Owner(), degrees);
    for (auto& icon : rewardIcons) Turn(icon->Owner(), -degrees);  // they stay upright
  }
  void ShowResultPanel() {
    OpenPanel(UIPanelDefine::RoulettleRewardPanel, won_, points_, Handle<SceneObject>(&Owner()), std::string("SureCallBack"));
    ShowLogs(false);
  }

  // Half of the lamps alternate while the wheel rests. All are dark while it turns, and lit when it stops.
  Routine UpdateLight() {
    for (int second = 0;; ++second) {
      for (int i = 0; i < lamps; ++i) {
        bool isLit = playState_ == Idle ? i % 2 == second % 2 : playState_ == Stopping;
        sprLights[static_cast<size_t>(i)]->SetAlpha(isLit ? 1 : 0.15f);
      }
      co_await Seconds(1);
    }
  }

  GC_Show_TurnTable_Msg state_;
  std::vector<RewardItemData> won_;
  int points_ = 0;
  PlayState playState_ = Idle;
  Asked turn_;  // a draw that is paid; its event comes some frames after the answer
  bool isFree_ = false;
  int playBefore_ = 0;  // number of draws for which the player is buying tickets
  float faceAngle_ = 0;
  Routine turning_, blinking_;
};
COMPONENT(RoulettePanel, UIPanelCtrlBase, ClickOneTime, ClickTenTimes, ClickPersonLog, ClickAllLog, ClickExchangeShop,
          ClickBtnHelp, SureCallBack);
PANEL(RoulettePanel, UIPanelDefine::RoulettePanel);
