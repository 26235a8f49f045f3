/*
 * Keeps the last state of the happy-go activity that the server sent for a player, plus the last
 * game of hands, and answers questions about favour and its rewards from them. Messages arrive
 * through the observers collected at the end. A detail replaces the stored one and is announced to
 * the screens, while a dice result goes straight to the open board. A result of the hand game
 * updates the stored favour first and then starts its presentation.
 */
#include "commerce/activity/games/happy_go.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/games/happy_go_board.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/mystery/mystery_land.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/held_purse.h"
#include "staticdata/shared/function_ids.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"

OFFERED(Functions::HappyGo, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::HAPPYGO));
static UIOperationHappyGoPanel* Shown() {
  auto* screens = UIPanelManagerLocal::instance.Get();
  auto* panel = screens ? screens->TryGetPanelCtrl<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel) : nullptr;
  return panel && panel->isUIActive() ? panel : nullptr;
}
ANSWERS(RoleDataCenter::isHappyGoIsActive, [] { return Shown() || MysteryLandDataCenter::IsMysteryLandActive(); });

namespace HappyGoDataCenter {
static PerPlayer<Ptr<GC_Show_HappyGo_ActivityDetail_Msg>> happyGoDetail;
const Ptr<GC_Show_HappyGo_ActivityDetail_Msg>& GetHappyGoDetail() { return *happyGoDetail; }
Asked RequestDataFromServer() {
  auto activity = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::HAPPYGO);
  return activity ? activity->AskForDetail(true) : Asked();
}
Row<HeroTemplateVO> GetFavorHeroVO() {
  auto& detail = *happyGoDetail;
  return detail && detail->heroId != 0 ? HeroTemplateVODataCenter::GetTemplateVO(detail->heroId, true) : nullptr;
}
int GetMyFavorValue() { return *happyGoDetail ? (*happyGoDetail)->favor : 0; }
float GetFavorValue(const ActivityItemBean& step) { return MUtils::Parse<float>(step.progress).value_or(0); }
// Sorts a copy, so the stored message keeps the server's order. Steps that need equal favour stay
// in that order too. GetMaxFavorValue relies on the sorting, as it takes the last step.
std::vector<ActivityItemBean> GetFavorRewardDataList() {
  auto steps = *happyGoDetail ? (*happyGoDetail)->activityItemfavorList : std::vector<ActivityItemBean>();
  std::ranges::stable_sort(steps, {}, GetFavorValue);
  return steps;
}
float GetMaxFavorValue() {
  auto steps = GetFavorRewardDataList();
  return steps.empty() ? 0 : GetFavorValue(steps.back());
}
// An id that matches no step, or a call before the first detail, gives an empty list.
std::vector<RewardData> GetFavorRewardData(int activityItemId) {
  auto steps = GetFavorRewardDataList();
  auto step = std::ranges::find(steps, activityItemId, &ActivityItemBean::activityItemId);
  return step == steps.end() ? std::vector<RewardData>() : step->itemRewardList;
}
static void ReceiveHappyGoDetail(Ptr<GC_Show_HappyGo_ActivityDetail_Msg> message) {
  *happyGoDetail = std::move(message);
  // Announced after storing, because the screens read the new state through GetHappyGoDetail.
  DynamicDataCenter::ReceiveData(EmDataType::OperationHappyGoDetail, *happyGoDetail);
}
// Alters the stored message in place and announces nothing. The hand game reads the new value
// itself when it reveals the result.
static void ChangFavorValue(int favor) {
  if (*happyGoDetail) (*happyGoDetail)->favor = favor;
}
static void ReceiveDice(const GC_HappyGo_Dice_Msg& message) {
  // Without an open board the throw isn't animated. The piece then gets its place from the
  // `gridId` of a later detail.
  if (auto* panel = Shown()) panel->gameCtrl->OnPlayResultReceivedFromSvr(message.stepNum);
}
}  // namespace HappyGoDataCenter

namespace OperationHappyGoMorraDataCenter {
PerPlayer<MorraState> morra;

const char* GetMorraImageName(int type) { return type == SCISSORS ? "icon_jianzi" : type == PAPER ? "icon_bu" : "icon_chuizi"; }
MorraType GetMorraTypeByResult(int result) {
  if (result == DRAW) return morra->leftMorra;
  // Example: the player shows PAPER (1). If he won, (1 + 2) % 3 = 0, so the hero had ROCK. If he
  // lost, (1 + 1) % 3 = 2, SCISSORS. A result other than WON or DRAW counts as lost.
  int shift = result == WON ? 2 : 1;  // each hand beats the one before it
  return static_cast<MorraType>((morra->leftMorra + shift) % 3);
}
static void ReceiveMorraResult(const GC_HappyGo_Finger_Guessing_Msg& message) {
  // Depends on leftMorra, which the tap on a hand has set before.
  morra->rightMorra = GetMorraTypeByResult(message.staus);
  morra->result = message.staus;
  morra->activityItemId = message.activityItemId;
  HappyGoDataCenter::ChangFavorValue(message.favor);
  auto* screens = UIPanelManagerLocal::instance.Get();
  if (auto* panel =
          screens ? screens->TryGetPanelCtrl<UIOperationHappyGoMorra>(UIPanelDefine::OperationHappyGoMorraPanel) : nullptr)
    panel->StartShowMarraResult();
}
void CheckShowAward() {
  Rewards won;
  for (int step : morra->activityItemId)
    for (auto& reward : HappyGoDataCenter::GetFavorRewardData(step)) won.push_back(reward);
  if (!won.empty()) ShowRewards(won);
}
}  // namespace OperationHappyGoMorraDataCenter

MESSAGES(HappyGoGCMessage);
void HappyGoGCMessage::CollectObservers() {
  On(HappyGoDataCenter::ReceiveHappyGoDetail);
  On(OperationHappyGoMorraDataCenter::ReceiveMorraResult);
  On(HappyGoDataCenter::ReceiveDice);
}
