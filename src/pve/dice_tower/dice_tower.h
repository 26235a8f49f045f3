#pragma once
#include "core/common_define.h"
#include "core/per_player.h"
#include "hero/lineup/lineup_messages.h"
#include "player/rankings.h"
#include "scene/fight.h"
#include "staticdata/battle/dice_tower.h"

// The dice tower: one floor after another, each held by a defender who has to be beaten in a duel. A throw of dice strengthens
// the next fight.

struct GC_Tower_Info_Msg {
  static constexpr int16_t wireId = 14418;
  int32_t feedback = 0;
  int32_t towerId = 0;                   // the floor that is next
  int32_t rewardBoxStatus = 0;           // 1: the box of the day can be taken
  int32_t chillType = 0, chillTime = 0;  // milliseconds until the next fight is allowed
  int32_t buffId = 0;                    // the bonus for the next fight, a row of EndlessTowerBuffTemplateVO
  MineralMaster mainMineralMaster;       // the player who holds the floor
  Extension extension;
};
struct GC_Tower_Dice_Msg {
  static constexpr int16_t wireId = 14420;
  int32_t feedback = 0;
  int32_t buffId = 0;
  Extension extension;
};
struct GC_Tower_History_Msg {
  static constexpr int16_t wireId = 14422;
  int32_t feedback = 0;
  std::vector<TowerRankInfo> towerRankInfo;
  Extension extension;
};
struct GC_Tower_RewardReceive_Msg {
  static constexpr int16_t wireId = 14424;
  int32_t feedback = 0;
  int32_t rewardBoxStatus = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Tower_Fight_Msg = BareReply<14426>;

class TowerCGMessage : CGMessage {
 public:
  static constexpr Request<14417> CG_Tower_Info{};
  static constexpr Request<14419> CG_Tower_Dice{};
  static constexpr Request<14421, int32_t> CG_Tower_History{"towerId"};
  static constexpr Request<14423> CG_Tower_RewardReceive{};
  static constexpr Request<14425, int32_t> CG_Tower_Fight{"towerId"};
};

// A floor as the ring shows it.
struct OneLayerTowerData {
  enum State { Won, Current, Locked, ComingSoon };
  State state = ComingSoon;
  Row<EndlessTowerTemplateVO> towerTemplate;  // none above the last floor
};

namespace ClimbTowerDataCenter {
struct DiceTower {
  std::optional<GC_Tower_Info_Msg> info;
  Countdown rest;        // time until the next fight is allowed
  double nextThrow = 0;  // game time before which no dice can be thrown, so that a quick second tap doesn't cost another one
};
extern PerPlayer<DiceTower> diceTower;
extern const FightKind floorDuel;

std::vector<OneLayerTowerData> GetTowerDataList();               // the floor below, the current one and what comes next
std::optional<OneLayerTowerData> GetTowerDataByID(int towerId);  // none if it isn't among these floors
std::vector<int> GetEnemyFormation(int robotID);                 // the heroes who defend a floor
int GetHeroId(int robotId);                                      // the hero behind a row of RobotHeroTemplateVO; 0: unknown
int64_t RestLeft();                                              // ms until the next fight is allowed
std::string BuffText(int buffId);                                // names the bonus that a throw has brought; empty: none
int DiceItem();                                                  // id of the item that a throw costs
// If the throw or the fight isn't possible, the player is told why.
Asked ThrowDice();
void Fight(int floor);
}  // namespace ClimbTowerDataCenter
