#pragma once
#include "servers/pvp/opponents.h"

// The ladder as the server keeps it.
struct LadderPoints {
  int64_t ends = 0;
  ArenaPoints points;
  std::vector<int64_t> lastWeek;          // the best first
  std::map<int64_t, int32_t> worshipped;  // how often
  int64_t day = 0;                        // the last on which the others have paid their respects
};
struct LadderPlayer {
  int64_t season = 0;                             // the one that the rest is of
  int32_t fights = 0, refreshes = 0, medals = 0;  // today
  std::map<int64_t, bool> rivals;                 // whether they were beaten
  std::set<int32_t> claimed;                      // RankRewardTemplateVO
  std::set<int64_t> worshipped;                   // today
  bool isNewWeek = false;                         // until he is told
};
