#pragma once
#include <array>
#include <vector>

// The daily contest as the server keeps it.
struct DailyContest {
  struct Entrant {
    int64_t key = 0;
    int32_t team = 0;
    int32_t points = 0;  // 1 for a round of the qualifier, 10 for one of the knockout
    int32_t seat = 0;    // among the best eight, from 1
    int32_t buff = 0;
    int32_t bets = 0, cheers = 0;
  };
  struct Fight {
    int32_t stage = 0, round = 0, group = 0;
    int64_t winner = 0, record = 0;
    std::vector<int64_t> sides;  // one who has no opponent wins
  };
  struct Day {
    int64_t date = 0;  // days since 1970
    int32_t done = 0;  // steps of its schedule
    std::vector<Entrant> entrants;
    std::vector<Fight> fights;
  };
  int64_t ahead = 0;  // ms by which its clock goes before the server's: to see another phase of the day
  Day today, last;
  int64_t champion = 0;  // of the last final: the city names him as soon as it is over
};
// Who has won points in all contests together, by their keys, and how many; the best first.
std::vector<std::pair<int64_t, int64_t>> ContestRanking();
