#pragma once
#include <array>
#include <vector>

// The data of the daily contest.
struct DailyContest {
  struct Entrant {
    int64_t key = 0;
    int32_t team = 0;
    int32_t points = 0;  // 1 for each victory in the qualifying rounds, 10 in the knockout rounds
    int32_t seat = 0;    // place among the best eight, from 1
    int32_t buff = 0;
    int32_t bets = 0, cheers = 0;
  };
  struct Fight {
    int32_t stage = 0, round = 0, group = 0;
    int64_t winner = 0, record = 0;
    std::vector<int64_t> sides;  // a player without an opponent wins
  };
  struct Day {
    int64_t date = 0;  // days since 1970
    int32_t done = 0;  // number of finished steps
    std::vector<Entrant> entrants;
    std::vector<Fight> fights;
  };
  int64_t ahead = 0;  // milliseconds by which the contest's clock is ahead of the server's; lets tests see another phase
  Day today, last;
  int64_t champion = 0;  // of the last final; the city names him as soon as it is over
};
// The players' points from all contests: key and points, best first.
std::vector<std::pair<int64_t, int64_t>> ContestRanking();
