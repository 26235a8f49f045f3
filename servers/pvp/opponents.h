#pragma once
#include "hero/lineup/lineup_messages.h"
#include "servers/pvp/duel.h"
#include "staticdata/shared/social.h"

struct ArenaRobot;

// Opponents in the arenas: players, whose key is their id, and computer players, whose keys begin here.
constexpr int64_t firstRobot = 1'000'000;
constexpr int64_t RingRobot(int ring, int id) { return firstRobot + ring * 10'000 + id; }  // `ring`: level of the arena, 12 to 14
constexpr int64_t SeasonRobot(int id) { return RingRobot(15, id); }
Duelist DuelistOf(int64_t key);                           // throws if there is none
Duelist TeamOf(std::span<const int> robotHeroes);         // rows of RobotHeroTemplateVO; the result has no name and no level
MineralMaster MasterOf(int64_t key, const Duelist& one);  // the form in which line-ups show an opponent
std::string NameFor(int id);                              // a name for a computer player

// Reasons for refusing a request in a tournament. The texts stand in ErrorTemplateVO.
enum TournamentRefusal : int32_t { TooFewDiamonds = -3, NoFightsLeft = -1361, EnoughForToday = -51804, TooLate = 51501 };

// The points of all participants, by key.
using ArenaPoints = std::map<int64_t, int32_t>;
std::vector<int64_t> OrderOf(const ArenaPoints& points);  // best first
int32_t PlaceOf(const ArenaPoints& points, int64_t key);  // counted from 1
// The points for a victory: 20 against an equal opponent, and never less than 5.
int32_t PointsFor(int32_t winner, int32_t loser);

void TellSeasonRanking();  // of the season arena; the client requests it like the other rankings
