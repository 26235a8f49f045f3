/*
 * Lets players climb a tower floor by floor against teams built from the tables. One function
 * plays a floor for players and residents alike: it fights, and after a victory sets the ranking
 * and adds the winner to the floor's shared list. What concerns only the player, such as the next
 * floor, the prizes, the rest and the buff from the dice, is handled by the fight message around
 * it. A daily box depends on the floor reached, and its red dot follows the player's state.
 */
#include "servers/pve/dice_tower.h"

#include "core/text.h"
#include "hero/lineup/common_formation.h"
#include "player/role_records.h"
#include "pve/dice_tower/dice_tower.h"
#include "servers/draw.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/player/functions.h"
#include "servers/pvp/opponents.h"
#include "servers/refused.h"
#include "servers/social/rankings.h"
#include "servers/social/residents.h"
#include "staticdata/gear/drops.h"

// The dice tower. Residents have climbed it as far as their strength allows.

namespace {
struct DiceClimb {
  // The floor to be fought next, so one more than the number of floors won.
  int32_t floor = 1;
  // Until this time no floor can be fought.
  int64_t restsUntil = 0;
  // The ID of the buff from the last throw, or 0. The next fight uses it up.
  int32_t buff = 0;
  bool hasTakenBox = false;  // today
  bool isBoxTold = false;    // the red dot for the box was sent
};
struct DiceFloors {
  std::map<int32_t, std::vector<TowerRankInfo>> cleared;  // by floor; the players' data is from the time of their victory
};
// Beyond the last floor there is no row, which ends the request with an error.
const EndlessTowerTemplateVO& RowOf(int32_t floor) {
  auto row = EndlessTowerTemplateVODataCenter::GetTemplateVO(floor);
  return row ? *row : throw std::runtime_error("the tower ends here");
}
// Nothing of the holder is stored. Each call builds him again from the robot's team.
Duelist HolderOf(const EndlessTowerTemplateVO& row) {
  auto team = ChallengeBattleRobotTemplateVODataCenter::GetTemplateVO(row.robotID, true);
  auto holder = TeamOf(team->hero);
  holder.name = NameFor(row.ID * 11);
  holder.lv = team->lv;
  return holder;
}
GC_PVP_Battle_Msg Climb(Player& player, DiceFloors& floors, int32_t floor, int32_t buff, int64_t when) {
  auto mine = Duelist::Of(player, CommonFormation::ConvertTag(CommonFormation::PVPClimbTowerTag));
  // If the ID has no row, the team fights with its own values.
  if (auto row = EndlessTowerBuffTemplateVODataCenter::GetTemplateVO(buff))
    mine.Raise(static_cast<EmHeroAttributes>(row->type), row->value);
  auto record = Fight(mine, HolderOf(RowOf(floor)));
  // A defeat leaves no trace here. After a victory the caller has to move on to the next floor
  // himself.
  if (record.iswin != 1) return record;
  SetRankScore(player, Rankings::ClimbTowerRanking, floor);
  // The recording stays with the winner's own duels, and the shared list holds only its ID.
  floors.cleared[floor].push_back(
      {.player = {.roleKey = player.id, .name = mine.name, .image = mine.image, .headFrameId = mine.headFrame, .lv = mine.lv},
       .videoId = player.Get<LastingDuels>().Keep(record),
       .towerId = floor,
       .towerTime = when});
  return record;
}
void LetResidentsClimb(DiceFloors& floors) {
  constexpr int64_t apart = 7 * 3'600'000;
  constexpr int32_t mostFloors = 9;  // players are the first to reach the floors above
  // Begins 60 * 7 = 420 hours ago. Each attempt, lost ones included, moves the time on by a tenth
  // of 7 hours, which is 42 minutes, so 600 attempts fit in before the present.
  int64_t when = Now() - 60 * apart;
  // Each resident starts at floor 1 and goes on until he loses or has won floor 9. The time runs
  // on from one resident to the next.
  for (auto& [id, player] : Players())
    if (LivesHere(player))
      for (int32_t floor = 1; floor <= mostFloors && Climb(player, floors, floor, 0, when += apart / 10).iswin == 1;) ++floor;
}
void Tell(const DiceClimb& climb) {
  GC_Tower_Info_Msg told{.towerId = climb.floor,
                         .rewardBoxStatus = !climb.hasTakenBox,
                         .chillTime = static_cast<int32_t>(std::max<int64_t>(climb.restsUntil - Now(), 0)),
                         .buffId = climb.buff};
  told.chillType = told.chillTime > 0;
  // After the top floor there is no holder to show, and RowOf would throw.
  if (EndlessTowerTemplateVODataCenter::CheckHasID(climb.floor))
    told.mainMineralMaster = MasterOf(firstRobot + climb.floor, HolderOf(RowOf(climb.floor)));
  Reply(told);
}
void LightBox(DiceClimb& climb) {
  constexpr int climbTowerHaveReward = 4;
  bool waits = !climb.hasTakenBox && HasReached(Me().Get<RoleInfoBean>(), Functions::ClimbTower);
  // This runs after many kinds of change and changes the climb itself, so it must stop when the
  // dot is already right.
  if (waits == climb.isBoxTold) return;
  climb.isBoxTold = waits;
  SetRedPoint(climbTowerHaveReward, waits);
}
}  // namespace
int32_t FloorsClimbed() { return Me().Get<DiceClimb>().floor - 1; }

EVERY_DAY(DiceClimb& climb) { climb.hasTakenBox = false; }
AT_LOGIN(DiceClimb& climb) { LightBox(climb); }
CHANGED(DiceClimb& climb) { LightBox(climb); }
// A change of the role can open the tower for the player, and then the box starts to wait.
CHANGED(RoleInfoBean&, DiceClimb& climb) { LightBox(climb); }
ON(TowerCGMessage::CG_Tower_Info, DiceClimb& climb, Shared<DiceFloors> floors) {
  // The residents climb once, when the tower is first looked at and no floor has a winner yet.
  if (floors->cleared.empty()) LetResidentsClimb(*floors);
  Tell(climb);
}
ON(TowerCGMessage::CG_Tower_Dice, DiceClimb& climb) {
  if (!Pay({ItemKinds::NormalItem, ClimbTowerDataCenter::DiceItem(), 1}))
    return Reply(GC_Tower_Dice_Msg{.feedback = Refused::ItemMissing});
  // A new throw replaces a buff that wasn't used. Rows with higher groupOdds are drawn more often.
  climb.buff = Draw(EndlessTowerBuffTemplateVODataCenter::Rows(), [](auto* row) { return row->groupOdds; })->ID;
  Reply(GC_Tower_Dice_Msg{.buffId = climb.buff});
}
ON(TowerCGMessage::CG_Tower_History, Shared<DiceFloors> floors, int32_t floor) {
  // Searches without creating an entry. An empty one would make the tower look climbed, and the
  // residents would never start.
  auto cleared = floors->cleared.find(floor);
  Reply(cleared == floors->cleared.end() ? GC_Tower_History_Msg{} : GC_Tower_History_Msg{.towerRankInfo = cleared->second});
}
ON(TowerCGMessage::CG_Tower_RewardReceive, DiceClimb& climb) {
  auto* box = TreasureBoxTemplateVODataCenter::Rows().back();  // the box for players at the top
  // The box belongs to the floor that comes next for the player.
  if (auto known = TreasureBoxTemplateVODataCenter::GetTemplateVO(climb.floor)) box = &*known;
  if (climb.hasTakenBox) return Reply(GC_Tower_RewardReceive_Msg{.feedback = Refused::AlreadyTaken});
  climb.hasTakenBox = true;
  std::vector<RewardSlot> rewards;
  for (auto& reward : box->rewards)
    if (reward.item) rewards.push_back(reward.item);
  GiveAndShow(rewards);
  Reply(GC_Tower_RewardReceive_Msg{});
}
ON(TowerCGMessage::CG_Tower_Fight, DiceClimb& climb, Shared<DiceFloors> floors, int32_t floor) {
  if (floor != climb.floor || climb.restsUntil > Now()) throw std::runtime_error("the floor can't be fought for now");
  constexpr int won = 58;
  // The buff is gone after this fight, whether it is won or lost.
  auto record = Climb(Me(), *floors, floor, std::exchange(climb.buff, 0), Now());
  auto& row = RowOf(floor);
  bool isWon = record.iswin == 1;
  std::vector<RewardData> prizes;
  if (isWon) {
    for (auto& reward : row.rewards)
      if (reward) {
        Give(reward);
        prizes.push_back({reward.kind, reward.id, reward.count});
      }
    ++climb.floor;
  }
  // The player rests after a victory as well as after a defeat, but for different times. The one
  // for a defeat is stored as text.
  climb.restsUntil = Now() + (isWon ? row.openTime : MUtils::PraseInt(row.loseTime, 0));
  Reply(GC_Tower_Fight_Msg{});
  ShowDuel(record, won, prizes);
}
