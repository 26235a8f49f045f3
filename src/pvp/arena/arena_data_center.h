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
  Countdown loseCdTime;    // time until the next fight after a defeat
  int32_t myWorshipNum = 0;
  std::vector<int32_t> isWorship;  // ranks that the player has worshipped today
  int32_t applyStatus = 0;
  std::vector<ArenaInfo> arenaInfoList;  // the players that the list shows
  Extension extension;
};
// Tells that the player has reached a better rank than ever.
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

// The old arena: every player of the server has a rank. Whoever beats a player of a better rank takes that rank.
namespace ArenaDataCenter {
enum ApplyStatus { None, Applied, CanApply, Declined };  // the player's application for the next higher arena
struct Arena {
  int arenaLv = 0;
  int isNewEnter = 0;
  int appleStatus = None;
  bool isOffered = false;       // the next arena is open, but the player wasn't asked yet
  Countdown rest, refreshRest;  // the wait after a defeat; the wait after a refresh of the list
  std::set<int> warshipList;
  std::optional<GC_Arena_History_Msg> breakRecordAward;  // the reward for a new best rank, until it has been shown
  int rankUp = 0;                                        // the ranks gained, until they have been shown
  std::optional<ArenaInfo> rival;                        // the opponent of the last duel, whose rank the player may have taken
  std::optional<ArenaInfo> myArenaInfo;
  std::vector<ArenaInfo> arenaInfoList;  // ordered by rank, with the player's own entry
  Asked news;                            // the last request for the list
  Asked opening;                         // the request that the panel waits for before it opens
};
extern PerPlayer<Arena> arena;
inline constexpr int bestRanks = 10;  // players of these ranks can be worshipped

bool HasArenaInfo();
int GetMyRank();
void AskForList(bool wait);
void RequestArenaList(bool wait);
void Open();     // opens the panel: at once if the list is known, else when it comes
void Refresh();  // asks for a new list; the next refresh has to wait for a while
void OnArenaDataReceived(const GC_Show_Arena_Msg& msg);
void OnRecordBroken(const GC_Arena_History_Msg& msg);
void UpdateMyArenaInfo();

int64_t LoseCdLeft();  // ms
bool IsFailureCDing();
int64_t RefreshCdLeft();
// Ask for a duel, or for five fights without a replay. If that isn't possible, the player is told why.
void Challenge(const ArenaInfo& rival);
void ChallengeFiveTimes(const ArenaInfo& rival);

Row<ArenaRewardTemplateVO> GetArenaAwardTemplateByRank(int rank);  // the rewards for a rank in the player's arena
bool HasWarshiped(int rank);
bool IsAllWarship();  // whether the player has worshipped all of the best
bool CanWorship(int rank);
void Worship(int rank);  // rank 0: all who can be worshipped
}  // namespace ArenaDataCenter
