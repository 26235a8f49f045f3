#pragma once
#include "battle/duel/duel_records.h"
#include "core/per_player.h"
#include "net/messages.h"

enum class EmPVPType { None, Arena, Grab, Tower, PVE, WorldBoss, ClubBoss, HitPlannner };

// What the number of a duel's result means.
struct DuelOutcome {
  enum Mode {
    None,
    Arena,
    Grab,
    Tower,
    Check,
    WorldBoss,
    LimitRecruit,
    NewLimitRecruit,
    ArmyBoss,
    GrabMine,
    ClubWar,
    LadderMatch,
    Mineral,
    EliteCopy,
    ClubBoss,
    ArenaNew,
    ClimbTower,
    AllStar,
    LostBattleHymn
  };
  Mode mode = None;
  bool isWon = false;
  static DuelOutcome Of(int status);
};

// One side as the replay shows it. The left one is always the player's own.
struct PvpPlayerInfo {
  std::string name;
  int level = 0;
  int image = 0, imageFrame = 0;
  RolePet godBeast;
  std::vector<HeroBean> heroBeanList;
  int showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  int64_t Power() const;
};

// The duel that is played now. Whoever wants one says what for and sends a request of his own; the record that comes back starts
// the replay by itself:
//   PvpDataCenter::duel->pvpType = EmPVPType::Tower;
namespace PvpDataCenter {
struct Duel {
  EmPVPType pvpType{};
  int64_t enemyPower = 0;  // as was known before
  int enemyRank = 0;
  int result = 0;  // 1: the own side won
  PvpPlayerInfo leftInfo, rightInfo;
  std::vector<PVPBattleInfo> pvpBattleList;
  std::optional<GC_Grab_Result_Msg> pvpBattleResult;  // until a result screen has taken it
  bool isSkipped = false;                             // in the infinite tower, by those who know how: only the result counts
};
inline PerPlayer<Duel> duel;
int MostMana();  // it travels as a byte, whatever the tables say
void SetPvpBattleInfo(const GC_PVP_Battle_Msg& msg);
bool IsWon();
std::string Ending();  // victory, defeat, or who has won where the player only watched
bool IsOthers();       // he isn't the left one

// A feature whose duels end in a screen of its own opens it here, and answers true; false when the duel wasn't its.
inline std::vector<bool (*)()> resultScreens;
// The same for results that are told without a duel.
inline std::map<int, void (*)(const GC_Grab_Result_Msg&)> toldResults;
}  // namespace PvpDataCenter

class PvpCGMessage : CGMessage {
 public:
  static void CG_PVP_Battle(int64_t roleId, bool needWait);
  // Again, what has been fought. The kind is a number of the feature that keeps it.
  static void CG_PVP_Battle_Report(int32_t pvpType, int64_t pvpBattleId, bool needWait);
  static void CG_PVP_Battle_Report_Other(int64_t otherUid, int32_t pvpType, int64_t pvpBattleId, bool needWait);
};
