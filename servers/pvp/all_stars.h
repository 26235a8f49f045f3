#pragma once
#include "pvp/allstar/allstar.h"
#include "servers/pvp/opponents.h"
#include "staticdata/static_data_center.h"

// The all-star tournament of all players. It goes by the clock alone: what should have happened since somebody asked last happens
// when somebody asks again.

inline const AllStarConstantTemplateVO& AllStarRules() { return *StaticDataCenter::GetAllStarVO(); }

// Two players of the knockout. Their fights are all fought at once, and told one after another.
struct AllStarPairing {
  struct Fight {
    int64_t duel = 0;
    bool isHomes = false;  // victory
  };
  int64_t home = 0, guest = 0;  // 0: nobody yet
  std::vector<Fight> fights;
  int64_t winner = 0;
  static int RoundOf(int group) { return group <= 8 ? 1 : group <= 12 ? 2 : group <= 14 ? 3 : 4; }
};
struct AllStarEdition {
  int32_t number = 0;           // 0: there was none
  std::vector<int64_t> places;  // of the first stage, the best first
  ArenaPoints points;           // of the 32 in the second
  std::map<int64_t, int32_t> worships;
  std::vector<WarLogBean> groupFights;
  std::vector<int64_t> finalists;             // the 16 of the knockout, the best first
  std::map<int32_t, AllStarPairing> bracket;  // by their groups

  int32_t RankOf(int64_t key);  // in the first stage; who comes late begins at its end
  int RoundsFought() const { return groupFights.empty() ? 0 : groupFights.back().round; }
  int64_t OpponentOf(int64_t key) const;    // in the next round of the second
  bool MayDraw(int64_t key) const;          // a place in the knockout
  int32_t Draw(int64_t key);                // AllStarKnockoutGroupTemplateVO
  std::vector<int64_t> FinalOrder() const;  // none before there is a champion
};
struct AllStars {
  int64_t began = 0;  // the first edition, by the server's clock; in world.json another time leads to another step
  AllStarEdition now, last;
};
struct AllStarPlayer {
  int32_t edition = 0;             // that the rest is about, but for the bets
  int32_t fought = 0, bought = 0;  // challenges of the first stage
  int64_t restsUntil = 0;
  std::set<int64_t> worshipped;
  std::vector<AllStarBetLog> bets;  // the newest last
};

// Which step of which edition it is.
struct AllStarMoment {
  enum Step { Rest = 1, WarmUp, FirstRound };
  enum Phase { LineUps, Bets, FirstFight, SecondFight, ThirdFight, Results, phases };  // of a round of the knockout
  int32_t edition = 0, step = 0;
  int64_t since = 0, left = 0;  // ms

  int32_t Stage() const;  // an AllStarStage
  int Round() const { return step < FirstRound ? 0 : (step - FirstRound) / phases + 1; }
  int GetPhase() const { return step < FirstRound ? Results : (step - FirstRound) % phases; }
};
AllStarMoment MomentOf(AllStars& all);
void GoToStep(AllStars& all, int32_t step, int64_t since = 0);  // of the same edition, for tests
AllStarMoment Update(AllStars& all);                            // what is due happens

Duelist AllStarFighter(int64_t key, const AllStarEdition& edition = {});  // in the knockout; with what cheers add in that edition
int64_t GroupRoundLength();                                               // ms
