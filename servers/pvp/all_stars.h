#pragma once
#include "pvp/allstar/allstar.h"
#include "servers/pvp/opponents.h"
#include "staticdata/static_data_center.h"

// The all-star tournament. Its course depends only on the time. Whatever should have happened is calculated when a player asks.

inline const AllStarConstantTemplateVO& AllStarRules() { return *StaticDataCenter::GetAllStarVO(); }

// Two players of the knockout stage. All their fights are calculated at once, and revealed one after another.
struct AllStarPairing {
  struct Fight {
    int64_t duel = 0;
    bool isHomes = false;  // `home` has won
  };
  int64_t home = 0, guest = 0;  // 0: not decided yet
  std::vector<Fight> fights;
  int64_t winner = 0;
  static int RoundOf(int group) { return group <= 8 ? 1 : group <= 12 ? 2 : group <= 14 ? 3 : 4; }
};
struct AllStarEdition {
  int32_t number = 0;           // 0: there was no tournament
  std::vector<int64_t> places;  // ranking of the first stage, best first
  ArenaPoints points;           // points of the 32 players in the second stage
  std::map<int64_t, int32_t> worships;
  std::vector<WarLogBean> groupFights;
  std::vector<int64_t> finalists;             // the 16 players of the knockout stage, best first
  std::map<int32_t, AllStarPairing> bracket;  // by group

  int32_t RankOf(int64_t key);  // in the first stage; a new player gets the last rank
  int RoundsFought() const { return groupFights.empty() ? 0 : groupFights.back().round; }
  int64_t OpponentOf(int64_t key) const;    // in the next round of the second stage
  bool MayDraw(int64_t key) const;          // whether the player can draw his place in the knockout stage
  int32_t Draw(int64_t key);                // returns a row of AllStarKnockoutGroupTemplateVO
  std::vector<int64_t> FinalOrder() const;  // empty before there is a champion
};
struct AllStars {
  int64_t began = 0;  // when the first tournament began, in server time; another value in world.json starts with another step
  AllStarEdition now, last;
};
struct AllStarPlayer {
  int32_t edition = 0;             // the tournament to which the other members refer, except the bets
  int32_t fought = 0, bought = 0;  // fights in the first stage
  int64_t restsUntil = 0;
  std::set<int64_t> worshipped;
  std::vector<AllStarBetLog> bets;  // newest last
};

// The present tournament and its step.
struct AllStarMoment {
  enum Step { Rest = 1, WarmUp, FirstRound };
  enum Phase { LineUps, Bets, FirstFight, SecondFight, ThirdFight, Results, phases };  // phases of a round in the knockout stage
  int32_t edition = 0, step = 0;
  int64_t since = 0, left = 0;  // milliseconds since the phase began, and until it ends

  int32_t Stage() const;  // an AllStarStage
  int Round() const { return step < FirstRound ? 0 : (step - FirstRound) / phases + 1; }
  int GetPhase() const { return step < FirstRound ? Results : (step - FirstRound) % phases; }
};
AllStarMoment MomentOf(AllStars& all);
void GoToStep(AllStars& all, int32_t step, int64_t since = 0);  // moves the present tournament to another step, for tests
AllStarMoment Update(AllStars& all);                            // calculates everything up to now

// A player with his line-up for the knockout stage, and the bonus from worships.
Duelist AllStarFighter(int64_t key, const AllStarEdition& edition = {});
int64_t GroupRoundLength();  // in milliseconds
