#include "commerce/activity/games/happy_go.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/games/happy_go_board.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/mystery/mystery_panels.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/held_purse.h"
#include "staticdata/shared/function_ids.h"
#include "ui/panel.h"

OFFERED(Functions::HappyGo, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::HAPPYGO));
static UIOperationHappyGoPanel* Shown() {
  auto* screens = UIPanelManagerLocal::instance.Get();
  auto* panel = screens ? screens->TryGetPanelCtrl<UIOperationHappyGoPanel>(UIPanelDefine::OperationHappyGoPanel) : nullptr;
  return panel && panel->isUIActive() ? panel : nullptr;
}
ANSWERS(RoleDataCenter::isHappyGoIsActive, [] {
  auto& land = MysteryLandMainPanel::instance;
  return Shown() || (land && land->isUIActive());
});

namespace OperationHappyGoMorraDataCenter {
const char* GetMorraImageName(int type) { return type == SCISSORS ? "icon_jianzi" : type == PAPER ? "icon_bu" : "icon_chuizi"; }
MorraType GetMorraTypeByResult(MorraType mine, int result) {
  enum { Won = 1, Draw = 2 };
  if (result == Draw) return mine;
  int shift = result == Won ? 2 : 1;  // each hand beats the one before it
  return static_cast<MorraType>((mine + shift) % 3);
}
}  // namespace OperationHappyGoMorraDataCenter

namespace HappyGoDataCenter {
PerPlayer<HappyGoState> happyGo;

void RequestDataFromServer() {
  if (auto activity = OperationActivityDataCenter::GetActivityByTYpe(ActivityTypes::HAPPYGO)) activity->AskForDetail(true);
}
int GetFavorValue(const ActivityItemBean& step) { return MUtils::Parse<int>(step.progress).value_or(0); }
std::vector<ActivityItemBean> GetFavorRewardDataList() {
  auto& detail = happyGo->happyGoDetail;
  auto steps = detail ? detail->activityItemfavorList : std::vector<ActivityItemBean>();
  std::ranges::stable_sort(steps, {}, GetFavorValue);
  return steps;
}
static void ReceiveHappyGoDetail(Ptr<GC_Show_HappyGo_ActivityDetail_Msg> message) {
  happyGo->happyGoDetail = message;
  DynamicDataCenter::ReceiveData(EmDataType::OperationHappyGoDetail);
}
static void ReceiveMorraResult(const GC_HappyGo_Finger_Guessing_Msg& message) {
  if (happyGo->happyGoDetail) happyGo->happyGoDetail->favor = message.favor;
  auto* screens = UIPanelManagerLocal::instance.Get();
  if (auto* morra =
          screens ? screens->TryGetPanelCtrl<UIOperationHappyGoMorra>(UIPanelDefine::OperationHappyGoMorraPanel) : nullptr)
    morra->StartShowMarraResult(message);
}
static void ReceiveDice(const GC_HappyGo_Dice_Msg& message) {
  if (auto* panel = Shown()) panel->gameCtrl->OnPlayResultReceivedFromSvr(message.stepNum);
}
}  // namespace HappyGoDataCenter

MESSAGES(HappyGoGCMessage);
void HappyGoGCMessage::CollectObservers() {
  On(10037, HappyGoDataCenter::ReceiveHappyGoDetail);
  On(10039, HappyGoDataCenter::ReceiveMorraResult);
  On(10041, HappyGoDataCenter::ReceiveDice);
}
