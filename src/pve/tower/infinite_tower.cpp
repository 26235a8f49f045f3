/*
 * Keeps the player's tower state in step with the server and sends what the player decides to do
 * there. Requests go out through ClimbCGMessage; the handlers registered at the end store the
 * replies in the shared tower and raise INFINITE_TOWER_INFO, on which screens can redraw. A
 * challenge first notes the floor and prepares the duel, and only then sends its request. When
 * replays are skipped, OnDekaron collects the rewards from the duel and asks for the whole state
 * again. A sweep saves the state it started from, because the replies overwrite it.
 */
#include "pve/tower/infinite_tower.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pve/ids.h"
#include "pve/tower/ids.h"
#include "scene/game_state.h"
#include "staticdata/battle/flip_cards.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/hidden_floors.h"
#include "ui/ask_until_told.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using NorvikLocalization::Get;

// An empty list gives 0; a floor with three stars at each of its three passes gives 9.
int GC_Climb_Info_Msg::Stars() const {
  int stars = 0;
  for (auto& pass : passStarList) stars += pass.starcount;
  return stars;
}

namespace InfiniteTowerDataCenter {
PerPlayer<Tower> tower;

static void OnClimbStepsInfoReceived(const GC_Climb_StepsInfo_Msg& told) {
  tower->floorInfo = told;
  DynamicDataCenter::ReceiveData(EmDataType::INFINITE_TOWER_INFO);
}
static void OnClimbExpandInfoReceived(const GC_Climb_ExpandInfo_Msg& told) {
  auto& before = tower->expandInfo;
  // Only a change to 1 raises the flag. Thanks to |= a repeated message with the same status
  // doesn't drop an announcement that is still due.
  tower->isMysteriousFloorNewOpen |= told.hiddenpassstatus == 1 && before.hiddenpassstatus != 1;
  // Going from None to OnSale or Bought counts as new; going from OnSale to Bought doesn't.
  tower->isInfiniteTreasureNewOpen |= told.preciousstatus > 0 && before.preciousstatus == 0;
  // What was announced already is not announced again, even if the status has changed back and
  // forth.
  tower->isMysteriousFloorNewOpen &= !tower->isMysteriousFloorOpened;
  tower->isInfiniteTreasureNewOpen &= !tower->isInfiniteTreasureOpened;
  // Has to come after the comparisons: before refers to the stored message, so the old statuses
  // are gone from here on.
  before = told;
  DynamicDataCenter::ReceiveData(EmDataType::INFINITE_TOWER_INFO);
}
// Adds up the bonuses to the same attribute.
static std::vector<AddAtt> MergeSameAttributes(const std::vector<AddAtt>& all) {
  std::vector<AddAtt> merged;
  for (auto& one : all) {
    // The first entry of a type keeps its place and its attid, and later ones only add their
    // value. Attack 500, HP 300, Attack 200 become Attack 700, HP 300.
    auto same = std::ranges::find(merged, one.atttype, &AddAtt::atttype);
    if (same == merged.end())
      merged.push_back(one);
    else
      same->attvalue += one.attvalue;
  }
  return merged;
}
static void OnClimbInfoReceived(const GC_Climb_Info_Msg& told) {
  tower->climbInfo = told;
  // Only the bonuses in effect are merged; the offers stay separate choices. The page of
  // additional attributes relies on this, as it takes the first entry it finds of each type.
  tower->climbInfo.addAttList = MergeSameAttributes(told.addAttList);
  // Stars that are still waiting to be told are not overwritten by a later message.
  if (tower->preFloorStarList.empty()) tower->preFloorStarList = told.upPassStarList;
  DynamicDataCenter::ReceiveData(EmDataType::INFINITE_TOWER_INFO);
}
static void OnSweepFinished() {
  // The reply itself brings no rewards. The result page works them out from the state that
  // SweepOut saved, and this flag blocks another sweep until then.
  tower->sweep.isDone = true;
  DynamicDataCenter::ReceiveData(EmDataType::INFINITE_TOWER_INFO);
}
static void GC_Get_ClimbRanking(const GC_Get_ClimbRanking_Msg& told) {
  // The ranking isn't stored in tower; it travels with the event.
  DynamicDataCenter::ReceiveData(EmDataType::CLIMB_RANK_SHOW, told);
}
// The reply to a challenge. Usually the replay has begun by now, and the tower's state is asked for after it. If the player skips
// replays, the rewards are shown at once.
static void OnDekaron() {
  if (!PvpDataCenter::duel->isSkipped) return;
  // Drops the request, so that IsGoingToFight no longer counts this fight as under way.
  tower->fight = {};
  Rewards won;
  // Takes the result out of the duel, so that the same rewards can't be shown a second time.
  // Without a result nothing is shown, but the state is still asked for.
  auto result = std::exchange(PvpDataCenter::duel->pvpBattleResult, std::nullopt);
  if (result)
    for (auto& list : result->rewardsList) {
      for (auto& reward : list.rewardDataList) won.AddItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
      // A cardId of 0 means that no card came with the list.
      if (auto card = list.cardId > 0 ? CardTemplateVODataCenter::GetTemplateVO(list.cardId, true) : nullptr)
        won.AddItem(card->item.kind, card->item.id, card->item.count);
    }
  if (!won.empty()) ShowRewards(won, {.title = Get("胜利")});
  RequirestSeverData();
}
static void OnAttainRewardGot(const GC_Pass_Reward_Msg& told) {
  // Noted locally, so the reward counts as taken without asking for the whole state again.
  tower->climbInfo.passrewardids.push_back(told.rewardid);
  DynamicDataCenter::ReceiveData(EmDataType::INFINITE_TOWER_INFO);
  if (auto row = LayerRewardTemplateVODataCenter::GetTemplateVO(told.rewardid, true)) ShowRewards(row->items);
}

void RequirestSeverData() {
  // Lets the page with the starting bonus appear again if the climb turns out to be at its start.
  tower->isStartTold = false;
  ClimbCGMessage::CG_Get_ClimbInfo(true);
}
WHEN_OPENED(Functions::InfiniteTower, AskUntilTold([] { return ClimbCGMessage::CG_Get_ClimbInfo(false); }));
int BossOf(int pass) {
  auto& bosses = tower->floorInfo.passRoleList;
  // Passes count from 1, the list from 0. Before the first floor message the list is empty and the
  // answer is 0, for which HeroName gives an empty name.
  return pass >= 1 && pass <= std::ssize(bosses) ? bosses[static_cast<size_t>(pass) - 1].passRole : 0;
}
std::string HeroName(int heroId) {
  auto row = heroId > 0 ? HeroTemplateVODataCenter::GetTemplateVO(heroId, true) : nullptr;
  return row ? NorvikLocalization::Get(row->nameType) : "";
}
void EditLineup() { OpenPanel(UIPanelDefine::ArenaLineUpPanel); }
Row<EndlessDekaronTemplateVO> RowOf(int floor, int pass, int difficulty) {
  int id = EndlessDekaronTemplateVO::IDOf(floor, pass, difficulty);
  auto row = StaticDataCenter::GetEndlessDekaronTemplate(id);
  // A missing row is logged here but still returned as null, so callers have to check for it.
  if (!row) Log::Error(Str("EndlessDekaronTemplateVO id = ", id, " is not found"));
  return row;
}

static bool HasHeroes() {
  // Tells the player why nothing happens, so callers simply return.
  bool has = ArenaDataCenter::HasHeroInFormation();
  if (!has) Tip("NoneHeroONTower");
  return has;
}
// A floor may ask for more than a victory. If the player won the duel but not the floor, he is told what was asked.
static void TellWhatWasAsked(bool isWon) {
  if (isWon || PvpDataCenter::duel->result != 1) return;
  // Uses the floor noted when the fight began, as floorInfo may have changed since. The condition
  // is read from the row of pass 1 at difficulty 1.
  if (auto row = RowOf(tower->challengeFloor, 1, 1))
    MUtils::ShowNoticeWithoutCancel(Get("InfiniteTower_NotAsAsked", GetPassConditionText(*row)));
}
static void AwaitDuel(int64_t enemyPower) {
  // Callers do this before they send the request, so the duel is prepared when its reply comes in.
  PvpDataCenter::Await({.pvpType = EmPVPType::Tower, .whenOver = TellWhatWasAsked});
  PvpDataCenter::duel->enemyPower = enemyPower;
}
void Challenge(int difficulty) {
  if (!HasHeroes()) return;
  int floor = tower->challengeFloor = tower->floorInfo.steps;
  // Copied before the fight, since a victory may raise the record. With a record of 12,
  // CouldSKipPVP is true for floor 12 and false for floor 13.
  tower->chalengingHistoryMaxFloor = tower->climbInfo.historymaxpass;
  auto row = RowOf(floor, tower->climbInfo.pass, difficulty);
  // The power is only information for the duel: without a row it is 0 and the challenge still goes
  // out.
  AwaitDuel(row ? row->fightingForce : 0);
  tower->fight = ClimbCGMessage::CG_Dekaron_Pass(difficulty, true);
}
void ChallengeMysteriousFloor() {
  // The status is checked first, so the tip about missing heroes appears only if there is a floor
  // to fight on.
  if (tower->expandInfo.hiddenpassstatus != 1 || !HasHeroes()) return;
  auto row = StaticDataCenter::GetMysticalTemplate(tower->expandInfo.hiddenpass);
  tower->challengeFloor = hiddenFloor;
  AwaitDuel(row ? row->fightingForce : 0);
  ClimbCGMessage::CG_Dekaron_HiddenPass(true);
}
void SweepOut() {
  auto& floors = tower->climbInfo.threeStepList;
  if (tower->sweep.isDone || !HasHeroes()) return;  // the result of the last sweep hasn't been shown yet
  if (std::ranges::count(floors, tower->floorInfo.steps) == 0) return Tip("Id_InfiniteTower_CannotSweep");
  tower->challengeFloor = tower->floorInfo.steps;
  // The replies to the sweep replace floorInfo and climbInfo, so floor, pass and stars are saved
  // before the request. isDone starts as false again.
  tower->sweep = {tower->floorInfo.steps, tower->climbInfo.pass, tower->climbInfo.Stars()};
  ClimbCGMessage::CG_Sweep_Steps(true);
}
int ResetsADay() {
  auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
  return vip ? vip->endlessCount : 0;
}
Row<RestartCostTemplateVO> NextReset() {
  int left = tower->climbInfo.resetcount;
  // Price rows count from 1 with each reset used. With 3 resets a day, 3 left gives row 1 and 1
  // left gives row 3.
  return left > 0 ? RestartCostTemplateVODataCenter::GetTemplateVO(ResetsADay() - left + 1) : nullptr;
}
void TellNoReset(bool isMost) { Tip(isMost ? "Id_InfiniteTower_CannotReset2" : "Id_InfiniteTower_CannotReset"); }
void Reset() {
  // There is one price row for each reset of a day, so a player whose allowance equals the number
  // of rows can't get more.
  if (tower->climbInfo.resetcount == 0) return TellNoReset(ResetsADay() == std::ssize(RestartCostTemplateVODataCenter::Rows()));
  auto next = NextReset();
  // Without a price row no request is sent, rather than one at an unknown price.
  if (!next || !CanPay({ItemKinds::Diamond, 0, next->cost})) return;
  tower->isStartTold = false;
  ClimbCGMessage::CG_Reset_Climb(true);
}

std::string GetPassConditionText(const EndlessDekaronTemplateVO& row) {
  // The number picks the text: condition 2 uses Id_InfiniteTower_PassConditon2, with conditionType
  // filled in.
  return row.condition >= 1 && row.condition <= 4 ? Get(Str("Id_InfiniteTower_PassConditon", row.condition), row.conditionType)
                                                  : "Error";
}
std::string BonusText(const AddAtt& bonus) {
  // Values are in ten-thousandths: 500 becomes +5% and 525 becomes +5.25%. Dividing by a double
  // keeps the fraction.
  return MUtils::Format("{0} [8ffe4c]+{1:0.##}%[-]",
                        MUtils::GetHeroAttibuteName(static_cast<EmHeroAttributes>(bonus.atttype), false), bonus.attvalue / 100.0);
}
}  // namespace InfiniteTowerDataCenter

using namespace InfiniteTowerDataCenter;
ENTERS(GS_TOWER, RequirestSeverData(), ArenaDataCenter::RequestArenaEmbattle(true));
LEADS_TO(UIPanelDefine::InfiniteTowerPanel, [](const Args&) {
  Main::StartTowerScene();
  return true;
});

MESSAGES(ClimbGCMessage);
void ClimbGCMessage::CollectObservers() {
  On(OnClimbStepsInfoReceived);
  On(OnClimbExpandInfoReceived);
  On(OnClimbInfoReceived);
  On(GC_Get_ClimbRanking);
  // Handlers without a parameter can't tell On which message they serve, so the type is named.
  // Both kinds of challenge share OnDekaron.
  On<GC_Sweep_Steps_Msg>(OnSweepFinished);
  On(OnAttainRewardGot);
  On<GC_Dekaron_HiddenPass_Msg>(OnDekaron);
  On<GC_Dekaron_Pass_Msg>(OnDekaron);
  On<GC_Buy_Precious_Msg>();
  On<GC_Reset_Climb_Msg>();
  On<GC_Select_Att_Msg>();
}
