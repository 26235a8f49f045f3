/*
 * Runs the game in which the player breaks eggs with hammers. The server's answers are written to
 * one state per player and then announced; the panel and its eggs draw themselves from that state
 * and change nothing in it but the choice to skip the animation. An egg breaks on screen only when
 * an answer lists it as broken. Since hits are priced by their number, the checks before a hit
 * also count hammers that are still swinging. A full answer redraws the whole panel, the answer to
 * a hit only the eggs, costs and score.
 */
#include "commerce/activity/games/golden_eggs.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "player/granted_rewards.h"
#include "player/ids.h"
#include "staticdata/commerce/mini_games.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/message_box.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using GoldenDataCenter::egg;
using NorvikLocalization::Get;

OFFERED(Functions::GoldenEgg, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::ACTIVITY_EGG));
ANSWERS(SystemGCHandler::isEggShowSkipped, [] { return egg->isAnimaSkip; });

namespace GoldenDataCenter {
PerPlayer<EggState> egg;

static RewardSlot Hammer() { return {ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->commerce.goldenEggItemId, 1}; }
static int CostOf(int hit) {
  auto row = GoldenEggCostTemplateVODataCenter::GetTemplateVO(hit);
  return row ? row->cost : -1;  // no further egg can be broken
}
// The list of broken eggs is also the counter, so the next hit has the number of its size plus 1.
int hitTimes() { return static_cast<int>(egg->brokengoldenInfoDataList.size()); }
int GetCurHammerCost() { return hitTimes() >= eggs ? -1 : CostOf(hitTimes() + 1); }
// Adds up the prices of the next hits. After 2 broken eggs, 3 more hits are numbers 3 to 5; at
// prices of 1, 2 and 2 they cost 5. Hits past the last egg are cut off, and one without a price
// adds 0.
static int CostOfNext(int hits) {
  int cost = 0;
  for (int hit = hitTimes() + 1; hit <= std::min(hitTimes() + hits, eggs); ++hit) cost += std::max(0, CostOf(hit));
  return cost;
}
int GetAllBrokenHammerCost() { return CostOfNext(eggs); }
int64_t GetMyHammerCount() { return RoleDataCenter::GetMoneyNum(Hammer().kind, Hammer().id); }
// With no egg left the cost is 0 or -1 and the check passes, so callers have to look at hitTimes
// first.
bool CheckCanHitEgg(bool all) { return GetMyHammerCount() >= (all ? GetAllBrokenHammerCost() : GetCurHammerCost()); }
int GetRefreshCost() { return StaticDataCenter::GetConstVO()->commerce.goldenEggRefreshCost; }
// True if the refresh has to be paid and the player hasn't silenced the question.
bool noticUserfreshCost() {
  return egg->canFreeRefreshTime <= 0 && !UILogPromptPanel::IsSilenced(EMPTYPROMPTTYPE::GoldEggRefresh);
}
// The pointer leads into the list that the next answer replaces, so use it at once and don't keep
// it.
const EggBean* GetBroken(int seat) {
  auto broken = std::ranges::find(egg->brokengoldenInfoDataList, seat, &EggBean::seat);
  return broken == egg->brokengoldenInfoDataList.end() ? nullptr : &*broken;
}

template <class Message>
static void Receive(const Message& message) {
  egg->scoreRewardItem = {message.itemType, message.itemId, message.itemNum};
  // With 3 free refreshes and 1 used, 2 are left. More used than free gives a negative number,
  // which the panel treats like 0.
  egg->canFreeRefreshTime = StaticDataCenter::GetConstVO()->commerce.goldenEggRefreshTime - std::max(message.refresh, 0);
  egg->curScore = message.integral;
  egg->maxScore = message.integralMax;
  egg->left = message.lastTime;
  egg->canGetGoldenItemList = message.awardList;
  egg->brokengoldenInfoDataList = message.eggList;
  // Announced last, as the followers read the fields set above.
  DynamicDataCenter::ReceiveData(EmDataType::GoldEgg_SHOW);
}
void ReciveGoldEggData(const GC_Show_Egg_Data_Msg& msg) {
  // Set before Receive, which announces the data. The answer to a refresh leaves this list alone.
  egg->canGetSuperItemList = msg.list;
  Receive(msg);
}
void ReciveRefreshGoldEggData(const GC_Refresh_Egg_Data_Msg& msg) { Receive(msg); }
void ReciveDataAfterHit(const GC_Egg_Frenzy_Msg& msg) {
  egg->curScore = msg.integral;
  egg->brokengoldenInfoDataList = msg.eggList;
  // A notice of its own, so that the prize lists and the countdown aren't set again after each
  // hit.
  DynamicDataCenter::ReceiveData(EmDataType::GoldenEgg_Broken);
}
}  // namespace GoldenDataCenter

MESSAGES(GoldenEggGCMessage);
void GoldenEggGCMessage::CollectObservers() {
  On(GoldenDataCenter::ReciveGoldEggData);
  On(GoldenDataCenter::ReciveRefreshGoldEggData);
  On(GoldenDataCenter::ReciveDataAfterHit);
}

using namespace GoldenDataCenter;

// One egg. A click starts the hammer, and the request goes out when the swing ends. The pending
// call to Hit is the only record that the egg is being hit, so cancelling that call also ends the
// swing.
class UIGoldenEggCtrl : public Component {
 public:
  SETTING(int, seat, 1);
  CHILD(SceneObject, fullEggObj);
  CHILD(SceneObject, brokenEggObj);
  CHILD(SceneObject, hammerObj);
  CHILD(AwardCtrl, awardCtrl);
  SETTING(bool, testHit, false);  // for designers of templates: shows the egg as it looks before the hammer comes

  void SetData() {
    auto* broken = GetBroken(seat);
    fullEggObj->SetActive(!broken);
    brokenEggObj->SetActive(broken);
    awardCtrl->Owner().SetActive(broken);
    hammerObj->SetActive(false);
    if (broken) awardCtrl->SetRewardData({broken->itemType, broken->itemId, broken->itemNum});
  }
  void OnClick() {
    if (GetBroken(seat) || IsSwinging()) return;
    auto nest = Owner().GetInParents<UIPanelCtrlBase>()->Owner().AllBelow<UIGoldenEggCtrl>();
    // Eggs that are being hit; their hammers are still to be paid.
    auto underway = std::ranges::count_if(nest, &UIGoldenEggCtrl::IsSwinging);
    // With 1 egg broken and 2 hammers swinging, a further click needs the price of hits 2, 3 and 4
    // together.
    if (GetMyHammerCount() < CostOfNext(static_cast<int>(underway) + 1)) return ShowWhereToGet(Hammer().kind, Hammer().id);
    hammerObj->SetActive(true);
    constexpr float swing = 0.6f;
    CallLater(&UIGoldenEggCtrl::Hit, swing);
  }
  bool IsSwinging() { return IsCallPending(&UIGoldenEggCtrl::Hit); }
  void StopHammer() {
    CancelCalls(&UIGoldenEggCtrl::Hit);
    hammerObj->SetActive(false);
  }
  void Hit() {
    hammerObj->SetActive(false);  // the egg only breaks if the server accepts the request
    ActivityCGMessage::CG_Egg_Frenzy(seat);
  }
  void Step() override {  // the hammer swings
    // The switch is cleared as it is read, so the objects are hidden once and not in every step.
    if (std::exchange(testHit, false))
      for (auto* later : {&awardCtrl->Owner(), hammerObj.Get(), brokenEggObj.Get()}) later->SetActive(false);
    // Swings up to 0.6 radians, about 34 degrees, to either side, nearly three times a second.
    if (IsSwinging())
      hammerObj->rotation = glm::angleAxis(std::sin(static_cast<float>(Clock::RealTime()) * 18) * 0.6f, glm::vec3(0, 0, 1));
  }
};
COMPONENT(UIGoldenEggCtrl, Component, OnClick, Hit);

class GoldenEggStringawardItemCtrl : public UISuperGridCell<RewardData> {
 public:
  CHILD(Label, awardStringLabel);
  void Show() override {
    auto info = GetCommonItemInfo(data);
    awardStringLabel->SetText(Str(MUtils::GetItemQualityColor(info.grade), info.myName, "[-]*", data.rewardCount));
  }
};
COMPONENT(GoldenEggStringawardItemCtrl, UISuperGridItemCtrl);

class UIGoldenEggPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, activityRemainTimerCtrl);
  CHILDREN(UIGoldenEggCtrl, goldenEggCtrlList, eggs);
  CHILD(Label, costHammerCountLabel);
  CHILD(Label, myHammerCountLabel);
  CHILD(Label, refreshTimesCountLabel);
  CHILD(UISuperGrid, curTimeAwardShowSuperList);
  TEMPLATE(GoldenEggStringawardItemCtrl, awardLine);
  CHILD(AwardGridCtrl, superAwardShowCtrl);
  CHILD(AwardCtrl, scoreAwardBoxCtrl);
  CHILD(ProgressBar, scoreSlider);
  CHILD(Label, curScoreLabel);
  CHILD(Toggle, animaSkipToggle);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Numbered before the first drawing, as an egg finds its result by its seat. Seats begin at 1,
    // because 0 in the request stands for all eggs.
    for (int i = 0; i < eggs; ++i) goldenEggCtrlList[static_cast<size_t>(i)]->seat = i + 1;
    animaSkipToggle->Set(egg->isAnimaSkip);
    Follow(EmDataType::GoldEgg_SHOW, &UIGoldenEggPanel::RefreshPanel);
    Follow(EmDataType::GoldenEgg_Broken, &UIGoldenEggPanel::RefreshGoldenArea);
    Follow(EmDataType::ITEM_IN_SLOT, &UIGoldenEggPanel::RefreshMyHammerCount);
    RefreshGoldenArea();  // shows the last known eggs until the answer arrives
    // A request left from an earlier opening would block the refresh button.
    refresh_ = {};
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_Egg_Data(); });
  }
  void OnHitAllEggsButtonClick() {
    if (hitTimes() >= eggs) return;
    if (!CheckCanHitEgg(true)) return ShowWhereToGet(Hammer().kind, Hammer().id);
    for (auto& one : goldenEggCtrlList) one->StopHammer();  // an egg that is being hit breaks with the others
    ActivityCGMessage::CG_Egg_Frenzy(0);
  }
  void OnRefreshButtonClick() {
    if (refresh_.IsOpen() || refresh_.WasTaken()) return;  // the new eggs show some frames after the answer
    // The hammer would hit one of the new eggs.
    if (std::ranges::any_of(goldenEggCtrlList, [](auto& one) { return one->IsSwinging(); })) return;
    if (!noticUserfreshCost()) return SureRefresh();
    UILogPromptPanel::Ask(Args::Of(RefreshPrice(), EMPTYPROMPTTYPE::GoldEggRefresh), Bound(this, &UIGoldenEggPanel::SureRefresh));
  }
  void OnHelpButtonClick() { UIHelpPanel::Show(Get("GoldenEgg_help")); }
  // Kept with the egg data, so the choice is still there when the panel opens again.
  void OnSkipAnimCheck(bool to) { egg->isAnimaSkip = to; }

 private:
  static std::string RefreshPrice() { return Get("OperationGoldenEggPanel_freerefresheggsCost", GetRefreshCost()); }
  void SureRefresh() {
    refresh_ = ActivityCGMessage::CG_Refresh_Egg_Data();
    refresh_.IfRefused([] { ActivityCGMessage::CG_Show_Egg_Data(); });
  }
  void RefreshPanel() {
    // The new eggs are drawn below, so the refresh button may work again.
    refresh_ = {};
    activityRemainTimerCtrl->StartCountDown(egg->left.Left());
    auto prizes = egg->canGetGoldenItemList;
    // Leaves out prizes whose item has no name; the shared list keeps them.
    std::erase_if(prizes, [](auto& one) { return GetCommonItemInfo(one).myName.empty(); });
    curTimeAwardShowSuperList->SetInfoList(prizes, awardLine);
    superAwardShowCtrl->ShowAwards(egg->canGetSuperItemList);
    scoreAwardBoxCtrl->SetRewardData(egg->scoreRewardItem);
    RefreshGoldenArea();
  }
  void RefreshGoldenArea() {
    for (auto& one : goldenEggCtrlList) one->SetData();
    int cost = GetCurHammerCost();
    // Below 0 there is no further hit to price, and 0 is a free one.
    costHammerCountLabel->SetText(cost < 0    ? ""
                                  : cost == 0 ? Get("OperationGoldenEggPanel_hammerCost_free")
                                              : Get("OperationGoldenEggPanel_hammerCost_count", cost));
    int free = egg->canFreeRefreshTime;
    refreshTimesCountLabel->SetText(free < 1 ? RefreshPrice() : Get("OperationGoldenEggPanel_freenRefresheggsTimes", free));
    curScoreLabel->SetText(Str(egg->curScore, '/', egg->maxScore));
    // A score of 30 out of 120 fills a quarter of the bar and 150 out of 120 all of it; the check
    // keeps a maximum of 0 from being divided by.
    scoreSlider->value =
        egg->maxScore > 0 ? std::min(1.0f, static_cast<float>(egg->curScore) / static_cast<float>(egg->maxScore)) : 0;
    RefreshMyHammerCount();
  }
  void RefreshMyHammerCount() {
    // Red if the next hit costs more than the player has. With no hit left the cost is -1, so the
    // number stays white.
    myHammerCountLabel->SetText(
        Str(GetMyHammerCount() < GetCurHammerCost() ? "[ff0000]" : "[ffffff]", GetMyHammerCount(), "[-]"));
  }
  Asked refresh_;
};
COMPONENT(UIGoldenEggPanel, UIPanelCtrlBase, OnHitAllEggsButtonClick, OnRefreshButtonClick, OnHelpButtonClick, OnSkipAnimCheck);
PANEL(UIGoldenEggPanel, UIPanelDefine::OperationGoldenEggPanel);
