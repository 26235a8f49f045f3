/*
 * Keeps the state of the dice tower and the rules for using it. Tower info, bonus and box status
 * from the server are stored in diceTower before their events go out, so whoever follows an event
 * finds the new state in place. GetTowerDataList() derives the visible floors from that state,
 * while ThrowDice() and Fight() check their conditions before they send a request. Until the first
 * tower info arrives, Fight() does nothing and the list starts at floor 1.
 */
#include "pve/dice_tower/dice_tower.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/lineup/common_formation.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "pve/dice_tower/ids.h"
#include "scene/game_state.h"
#include "staticdata/battle/robots.h"
#include "staticdata/shared/guide.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

namespace ClimbTowerDataCenter {
PerPlayer<DiceTower> diceTower;

static void ReceiveClimbTowerData(const GC_Tower_Info_Msg& told) {
  diceTower->info = told;
  diceTower->rest = told.chillTime;
  DynamicDataCenter::ReceiveData(EmDataType::ClimbTowerInitData, told);
}
static void ReceiveClimbTowerDiceData(const GC_Tower_Dice_Msg& told) {
  if (diceTower->info) diceTower->info->buffId = told.buffId;
  DynamicDataCenter::ReceiveData(EmDataType::ClimbTowerBuffID, told.buffId);
}
static void ReceiveClimbTowerWinnerData(const GC_Tower_History_Msg& told) {
  // The winners aren't kept in diceTower, so a panel has to follow this event before it asks for
  // them.
  DynamicDataCenter::ReceiveData(EmDataType::ClimbTowerWinnerList, told.towerRankInfo);
}
static void ReceiveClimbTowerBoxStatus(const GC_Tower_RewardReceive_Msg& told) {
  if (diceTower->info) diceTower->info->rewardBoxStatus = told.rewardBoxStatus;
  DynamicDataCenter::ReceiveData(EmDataType::ClimbTowerBoxStatus, told.rewardBoxStatus);
}

std::vector<OneLayerTowerData> GetTowerDataList() {
  constexpr int ahead = 5;
  std::vector<OneLayerTowerData> floors;
  int current = diceTower->info ? diceTower->info->towerId : 1;
  for (int floor = std::max(current - 1, 1); floor <= current + ahead; ++floor) {
    auto row = EndlessTowerTemplateVODataCenter::GetTemplateVO(floor);
    using enum OneLayerTowerData::State;
    // The missing row is tested first, so a current floor above the last one is ComingSoon too.
    // With 12 floors, current floor 11 gives 10 Won, 11 Current, 12 Locked and 13 ComingSoon;
    // current floor 13 gives 12 Won and 13 ComingSoon.
    floors.push_back({!row ? ComingSoon : floor < current ? Won : floor == current ? Current : Locked, row});
    if (!row) break;
  }
  return floors;
}
std::optional<OneLayerTowerData> GetTowerDataByID(int towerId) {
  for (auto& floor : GetTowerDataList())
    if (floor.towerTemplate && floor.towerTemplate->ID == towerId) return floor;
  return std::nullopt;
}
int GetHeroId(int robotId) {
  auto hero = RobotHeroTemplateVODataCenter::GetTemplateVO(robotId);
  return hero ? hero->heroID : 0;
}
std::vector<int> GetEnemyFormation(int robotID) {
  // Empty slots and unknown robots are left out, so an index here isn't a place in the team.
  std::vector<int> heroes;
  if (auto team = ChallengeBattleRobotTemplateVODataCenter::GetTemplateVO(robotID, true))
    for (int id : team->hero)
      if (int hero = id > 0 ? GetHeroId(id) : 0) heroes.push_back(hero);
  return heroes;
}
int64_t RestLeft() { return diceTower->rest.Left(); }
std::string BuffText(int buffId) {
  auto row = buffId > 0 ? EndlessTowerBuffTemplateVODataCenter::GetTemplateVO(buffId, true) : nullptr;
  // The value is in hundredths of a percent: 1250 becomes 12.5%.
  return row ? Get(row->buffName, MUtils::Format("{0:0.##}%", row->value / 100.0)) : "";
}
int DiceItem() { return StaticDataCenter::GetConstVO()->campaign.helheim_abyss_blessing; }
Asked ThrowDice() {
  constexpr double between = 1.5;
  // A throw at 100.0 blocks the next until 101.5. Too early a tap gets no message, just an Asked
  // that isn't open, which callers have to check.
  if (Clock::GameTime() < diceTower->nextThrow) return {};
  if (BagDataCenter::GetItemNumByID(DiceItem()) < 1) {
    Tip("ClimbTower_LooterNotEnough");
    return {};
  }
  diceTower->nextThrow = Clock::GameTime() + between;
  return TowerCGMessage::CG_Tower_Dice();
}
const FightKind floorDuel{.battleType = Main::CLIMBTOWER_BATTLE,
                          .wayBack = Main::BackTo("City/ClimbEntercePanel"),
                          .isOpponentUnknown = true,
                          .maySkip = false,
                          .startLesson = EmGuideEvent::FirstEnterClimbTowerPVP,
                          .skillLesson = EmGuideEvent::FirstClimbTowerCastSkill};
void Fight(int floor) {
  auto& info = diceTower->info;
  if (!info || !EndlessTowerTemplateVODataCenter::GetTemplateVO(floor)) return;
  if (RestLeft() > 0) return Tip("ClimbTower_CoolDown");
  CommonFormation::Edit(CommonFormation::PVPClimbTowerTag,
                        [floor] {
                          // Comes before the request, so that the duel is already awaited when the
                          // server answers.
                          PvpDataCenter::Await(floorDuel);
                          TowerCGMessage::CG_Tower_Fight(floor, true);
                        },
                        {.opponent = Make<MineralMaster>(info->mainMineralMaster)});
}
}  // namespace ClimbTowerDataCenter

using namespace ClimbTowerDataCenter;
MESSAGES(TowerGCMessage);
void TowerGCMessage::CollectObservers() {
  On(ReceiveClimbTowerData);
  On(ReceiveClimbTowerDiceData);
  On(ReceiveClimbTowerWinnerData);
  On(ReceiveClimbTowerBoxStatus);
  On<GC_Tower_Fight_Msg>();
}
