#pragma once
#include "battle/duel/duel_records.h"
#include "core/per_player.h"
#include "net/messages.h"
#include "scene/fight.h"

// A side of the duel as the replay shows it. The player's own side is always on the left.
struct PvpPlayerInfo {
  std::string name;
  int level = 0;
  int image = 0, imageFrame = 0;
  RolePet godBeast;
  std::vector<HeroBean> heroBeanList;
  int showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  int64_t Power() const;
};

// The duel that is being replayed. A feature first announces the kind of duel, then sends its request. The replay starts by
// itself when the record comes:
//   PvpDataCenter::Await({.pvpType = EmPVPType::Tower});
namespace PvpDataCenter {
struct Duel {
  Main::Fight next;        // the kind of fight to which the next record belongs
  bool isWatched = false;  // the record is one of an earlier duel, maybe between other players
  int64_t enemyPower = 0;  // known before the duel
  int enemyRank = 0;
  int result = 0;  // 1: the left side has won
  PvpPlayerInfo leftInfo, rightInfo;
  std::vector<PVPBattleInfo> pvpBattleList;
  std::optional<GC_Grab_Result_Msg> pvpBattleResult;  // the rewards of this duel; kept until the next request
  bool isSkipped = false;                             // the player skips the replay and only wants the result (infinite tower)
};
extern PerPlayer<Duel> duel;
inline const EmPVPType& pvpType = Main::fight.kind.pvpType;
void Await(FightKind kind, int waveID = 0);
// Requests the record of an earlier duel. `recordKind` is the number under which the server keeps a feature's duels.
void Watch(FightKind kind, int recordKind, int64_t id, int64_t ofPlayer = 0);
int MostMana();  // the highest mana of a hero; messages hold it in one byte
void SetPvpBattleInfo(const GC_PVP_Battle_Msg& msg);
bool IsWon(int status);  // `status`: the number in the result
bool IsWon();
std::string Ending();  // a text: victory or defeat, or the winner's name in other players' duels
bool IsOthers();       // the player watches a duel in which he didn't fight

// Show results that come without a replay, by the kind of the result.
inline std::map<int, void (*)(const GC_Grab_Result_Msg&)> toldResults;
}  // namespace PvpDataCenter

class PvpCGMessage : CGMessage {
 public:
  static constexpr Request<12600, int64_t> CG_PVP_Battle{"roleId"};
  // Requests the record of an earlier duel. Each feature has its own `pvpType`.
  static constexpr Request<12602, int32_t, int64_t> CG_PVP_Battle_Report{"pvpType", "pvpBattleId"};
  static constexpr Request<12603, int64_t, int32_t, int64_t> CG_PVP_Battle_Report_Other{"otherUid", "pvpType", "pvpBattleId"};
};
