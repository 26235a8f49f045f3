#pragma once
#include "pvp/allstar/allstar.h"
#include "servers/pvp/opponents.h"

// A pairing of the knockout. Its fights are all fought at once, and told one after another.
struct AllStarPairing {
  struct Fight {
    int64_t duel = 0;
    bool isHomes = false;  // victory
  };
  int64_t home = 0, guest = 0;
  std::vector<Fight> fights;
  int64_t winner = 0;
};
struct AllStarEdition {
  int32_t number = 0;                // 0: there was none
  std::vector<int64_t> places;       // of the first stage, the best first
  ArenaPoints points;                // of the 32 in the second
  std::map<int64_t, int32_t> worships;
  std::vector<WarLogBean> groupFights;
  std::vector<int64_t> finalists;    // the 16 of the knockout, the best first
  std::map<int32_t, AllStarPairing> bracket;  // by their groups
};

// The tournament of all players. It goes by the clock alone: what has happened since somebody asked last happens when somebody
// asks again.
struct AllStars {
  int64_t began = 0;  // the first edition
  AllStarEdition now, last;
};
// Which step of which edition it is.
struct AllStarMoment {
  int32_t edition = 0, step = 0;
  int64_t since = 0, left = 0;  // ms
};
AllStarMoment MomentOf(AllStars& all);
void GoToStep(AllStars& all, int32_t step, int64_t since = 0);  // of the same edition, for tests
