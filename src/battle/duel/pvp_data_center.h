#pragma once
#include "battle/duel/duel_records.h"
#include "core/per_player.h"
#include "net/messages.h"
#include "scene/fight.h"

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
//   PvpDataCenter::Await({.pvpType = EmPVPType::Tower});
namespace PvpDataCenter {
struct Duel {
  Main::Fight next;        // the kind of fight that the next record belongs to
  bool isWatched = false;  // whether this is the replay of an earlier duel, perhaps of other players
  int64_t enemyPower = 0;  // as was known before
  int enemyRank = 0;
  int result = 0;  // 1: the own side won
  PvpPlayerInfo leftInfo, rightInfo;
  std::vector<PVPBattleInfo> pvpBattleList;
  std::optional<GC_Grab_Result_Msg> pvpBattleResult;  // the rewards of this duel; kept until the next one is asked for
  bool isSkipped = false;                             // in the infinite tower, by those who know how: only the result counts
};
extern PerPlayer<Duel> duel;
inline const EmPVPType& pvpType = Main::fight.kind.pvpType;
void Await(FightKind kind, int waveID = 0);
// Asks for a duel that has been fought. The server keeps each feature's under a number of its own, and for each player.
void Watch(FightKind kind, int recordKind, int64_t id, int64_t ofPlayer = 0);
int MostMana();  // the most that a hero can have: it travels as a byte, whatever the tables say
void SetPvpBattleInfo(const GC_PVP_Battle_Msg& msg);
bool IsWon(int status);  // as the number of a result says
bool IsWon();
std::string Ending();  // victory, defeat, or who has won where the player only watched
bool IsOthers();       // watched, and he isn't the left one

// Where results are shown that are told without a duel.
inline std::map<int, void (*)(const GC_Grab_Result_Msg&)> toldResults;
}  // namespace PvpDataCenter

class PvpCGMessage : CGMessage {
 public:
  static constexpr Request<12600, int64_t> CG_PVP_Battle{"roleId"};
  // Again, what has been fought. The kind is a number of the feature that keeps it.
  static constexpr Request<12602, int32_t, int64_t> CG_PVP_Battle_Report{"pvpType", "pvpBattleId"};
  static constexpr Request<12603, int64_t, int32_t, int64_t> CG_PVP_Battle_Report_Other{"otherUid", "pvpType", "pvpBattleId"};
};
