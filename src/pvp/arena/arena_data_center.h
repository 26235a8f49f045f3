#pragma once
#include "core/per_player.h"
#include "hero/lineup/my_formation.h"
#include "hero/opponents/arena_records.h"
#include "net/asked.h"
#include "staticdata/world/arena.h"

struct GC_Show_Arena_Msg {
  static constexpr int16_t wireId = 10101;
  int32_t feedback = 0;
  std::string clubFlag;
  int32_t rank = 0;  // 1 is the best
  int32_t isOpenArena = 0;
  int32_t arenaLv = 0;     // 12 to 14
  int32_t isNewEnter = 0;  // 1: the player has just come into this arena
  Countdown loseCdTime;    // until the next fight after a defeat
  int32_t myWorshipNum = 0;
  std::vector<int32_t> isWorship;  // ranks that the player has worshipped today
  int32_t applyStatus = 0;
  std::vector<ArenaInfo> arenaInfoList;  // the players that the list shows
  Extension extension;
};
// A better rank than ever.
struct GC_Arena_History_Msg {
  static constexpr int16_t wireId = 10110;
  int32_t feedback = 0;
  int32_t rank = 0, upRank = 0;
  int32_t diamond = 0;
  Extension extension;
};
struct GC_Arena_Worship_Msg {
  static constexpr int16_t wireId = 10114;
  int32_t feedback = 0;
  int32_t gold = 0;
  Extension extension;
};

// The old arena: everybody on the server has a rank, and takes that of a better one whom he beats.
namespace ArenaDataCenter {
enum ApplyStatus { None, Applied, CanApply, Declined };  // for the next higher arena
struct Arena {
  int arenaLv = 0;
  int isNewEnter = 0;
  int appleStatus = None;
  bool isOffered = false;       // the next arena, until the player was asked
  Countdown rest, refreshRest;  // after a defeat; after the list was asked for
  std::set<int> warshipList;
  std::optional<GC_Arena_History_Msg> breakRecordAward;  // the reward for a new best rank, until it has been shown
  int rankUp = 0;                                        // likewise
  std::optional<ArenaInfo> rival;                        // of the last duel, which may have brought it
  std::optional<ArenaInfo> myArenaInfo;
  std::vector<ArenaInfo> arenaInfoList;  // by rank, with the player's own
  Asked news;                            // the list that was asked for last
  Asked opening;                         // the request that the panel waits for before it opens
};
extern PerPlayer<Arena> arena;
inline constexpr int bestRanks = 10;  // players of these ranks can be worshipped

bool HasArenaInfo();
int GetMyRank();
void AskForList(bool wait);
void RequestArenaList(bool wait);
void Open();     // the panel, now or with the list
void Refresh();  // the list, which then has to wait for a while
void OnArenaDataReceived(const GC_Show_Arena_Msg& msg);
void OnRecordBroken(const GC_Arena_History_Msg& msg);
void UpdateMyArenaInfo();

int64_t LoseCdLeft();  // ms
bool IsFailureCDing();
int64_t RefreshCdLeft();
// Asks for a duel, or for five fights without one, after telling what is in the way.
void Challenge(const ArenaInfo& rival);
void ChallengeFiveTimes(const ArenaInfo& rival);

Row<ArenaRewardTemplateVO> GetArenaAwardTemplateByRank(int rank);  // in the player's arena
bool HasWarshiped(int rank);
bool IsAllWarship();  // nobody of the best is left
bool CanWorship(int rank);
void Worship(int rank);  // 0: all that are left
}  // namespace ArenaDataCenter
