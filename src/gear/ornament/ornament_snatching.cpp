/*
 * Sends requests to snatch ornament chips, singly through Snatching or as an automatic run kept
 * per player in AutoSnatch. In a run, StartAutoQiangDuo finds a missing chip and asks for
 * opponents, SetAutoGrabRoleInfoList asks for five tries against a robot from the answer, and
 * SetAutoGrabResult collects the rewards and sets STEP_START, from which GoOn begins the next
 * round. StopAutoQiangDuo resets the state and shows the winnings. The checks for a win compare
 * with the shared curQiangDuoSPItemVO, so it must be set before results arrive.
 */
#include "gear/ornament/ornament_snatching.h"

#include "core/format.h"
#include "core/localization.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/battle/flip_cards.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using namespace OrnamentDataCenter;

namespace Snatching {
RewardSlot Effort() { return {ItemKinds::Energy, 0, StaticDataCenter::GetConstVO()->role.energyConsumption}; }
void SellEnergy() { OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Energy); }
void Grab(int64_t roleKey, int chip, GrabWay way) {
  if (RoleDataCenter::Has(Effort()))
    OrnamentCGMessage::CG_Grab_OrnamentsChip(roleKey, chip, way, true);
  else
    SellEnergy();
}
static bool IsWanted(int kind, int id) {
  auto& wanted = ornaments->curQiangDuoSPItemVO;
  return kind == ItemKinds::ornaments && wanted && id == wanted->ornamentsID;
}
bool HasSPInRewardList(const std::vector<RewardData>& rewards) {
  return std::ranges::any_of(rewards, [](auto& reward) { return IsWanted(reward.rewardKind, reward.rewardId); });
}
bool HasSPInCard(int cardId) {
  auto card = cardId > 0 ? CardTemplateVODataCenter::GetTemplateVO(cardId, true) : nullptr;
  return card && IsWanted(card->item.kind, card->item.id);
}
}  // namespace Snatching

namespace AutoSnatch {
PerPlayer<State> state;

static int Energy() { return static_cast<int>(RoleDataCenter::GetMoneyNum(ItemKinds::Energy)); }

// Replaces the whole state, so winnings of an earlier run are dropped. The energy noted here later
// gives the number of tries.
void Begin() {
  *state = {.startEnergy = Energy()};
  StartAutoQiangDuo();
}
void GoOn() {
  if (state->autoStep == STEP_START) StartAutoQiangDuo();
  // After a refusal no answer would move the step on, so the run ends here.
  if (state->autoStep != STEP_STOP && state->asked.WasRefused()) StopAutoQiangDuo();
}
void StartAutoQiangDuo() {
  auto kind = OrnamentsTemplateVODataCenter::GetTemplateVO(ornaments->curQiangDuoOrnamentInfo);
  for (int i = 1; kind && state->autoStep != STEP_CANCEL && i <= kind->stack; ++i) {
    // Chip ids are the ornament's id times 100 plus a number from 1 up to stack: ornament 1203
    // with a stack of 4 has chips 120301 to 120304.
    int chip = kind->ornamentsID * 100 + i;
    if (GetOrnamentChipCount(chip) > 0) continue;
    if (!RoleDataCenter::Has(Snatching::Effort())) {
      Snatching::SellEnergy();
      // Leaves the loop for StopAutoQiangDuo below, so what was won so far is still shown.
      break;
    }
    ornaments->curQiangDuoSPItemVO = OrnamentsTemplateVODataCenter::GetTemplateVO(chip, true);
    state->autoStep = STEP_REQUEST_PLAYER;
    state->asked = OrnamentCGMessage::CG_Grab_RoleList(chip, false, true);
    return;
  }
  StopAutoQiangDuo();
}
void SetAutoGrabRoleInfoList(const GC_Grab_RoleInfoList_Msg& message) {
  auto robot = std::ranges::find(message.grabRoleInfoList, RoleInfo::Robot, &RoleInfo::type);
  if (state->autoStep == STEP_CANCEL || robot == message.grabRoleInfoList.end()) return StopAutoQiangDuo();
  state->autoStep = STEP_FIVE_TIMES;
  state->asked = OrnamentCGMessage::CG_Grab_OrnamentsChip(robot->rolekey, ornaments->curQiangDuoSPItemVO->ornamentsID,
                                                          GrabWay::FiveTimes, true);
}
void SetAutoGrabResult(const GC_Grab_Result_Msg& message) {
  for (auto& attempt : message.rewardsList) {
    for (auto& reward : attempt.rewardDataList) state->won.AddItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
    auto card = attempt.cardId > 0 ? CardTemplateVODataCenter::GetTemplateVO(attempt.cardId, true) : nullptr;
    if (card) state->won.AddItem(card->item.kind, card->item.id, card->item.count);
    // The first try that brings the wanted chip ends the loop, so one answer raises qiangDuoNumber
    // by one at most.
    if (!Snatching::HasSPInRewardList(attempt.rewardDataList) && !Snatching::HasSPInCard(attempt.cardId)) continue;
    ++state->qiangDuoNumber;
    break;
  }
  state->autoStep = STEP_START;
}
void StopAutoQiangDuo() {
  constexpr int oneTry = 2;  // energy
  // Resets the step to STEP_STOP at once; a second call finds no winnings and shows nothing.
  auto ended = std::exchange(*state, State());
  auto kind = OrnamentsTemplateVODataCenter::GetTemplateVO(ornaments->curQiangDuoOrnamentInfo);
  if (ended.won.empty() || !kind) return;
  // The tries are worked out from the energy spent: 120 at the start and 100 now make 10 tries.
  auto title = MUtils::Format("自动抢夺{0}共{1}次，获得{2}个碎片。", NorvikLocalization::Get(kind->nameID),
                              (ended.startEnergy - Energy()) / oneTry, ended.qiangDuoNumber);
  ShowRewards(ended.won, {.title = title});
}
}  // namespace AutoSnatch
