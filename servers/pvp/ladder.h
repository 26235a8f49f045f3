#pragma once
#include "servers/pvp/opponents.h"

// The data of the ladder.
struct LadderPoints {
  int64_t ends = 0;
  ArenaPoints points;
  std::vector<int64_t> lastWeek;          // best first
  std::map<int64_t, int32_t> worshipped;  // number of worships
  int64_t day = 0;                        // the last day on which residents have worshipped
};
struct LadderPlayer {
  int64_t season = 0;                             // the week to which the other members belong
  int32_t fights = 0, refreshes = 0, medals = 0;  // today
  std::map<int64_t, bool> rivals;                 // true: he was beaten
  std::set<int32_t> claimed;                      // rows of RankRewardTemplateVO
  std::set<int64_t> worshipped;                   // today
  bool isNewWeek = false;                         // the player hasn't been told yet
};
