#pragma once
#include "hero/lineup/lineup_messages.h"
#include "servers/pvp/duel.h"
#include "staticdata/shared/social.h"

struct ArenaRobot;

// Who can be fought in the arenas: players, by their ids, and those whom the server has made up. Their keys lie beyond.
constexpr int64_t firstRobot = 1'000'000;
constexpr int64_t RingRobot(int ring, int id) { return firstRobot + ring * 10'000 + id; }  // of an arena level, 12 to 14
constexpr int64_t SeasonRobot(int id) { return RingRobot(15, id); }
Duelist DuelistOf(int64_t key);                           // throws when there is none
Duelist TeamOf(std::span<const int> robotHeroes);         // of rows of RobotHeroTemplateVO; without a name and a level
MineralMaster MasterOf(int64_t key, const Duelist& one);  // as line-ups show whom they will fight
std::string NameFor(int id);                              // of others whom the server makes up

// Why a tournament refuses what its screens let a player ask for (ErrorTemplateVO).
enum TournamentRefusal : int32_t { TooFewDiamonds = -3, NoFightsLeft = -1361, EnoughForToday = -51804, TooLate = 51501 };

// Points of all who fight in an arena, by their keys.
using ArenaPoints = std::map<int64_t, int32_t>;
std::vector<int64_t> OrderOf(const ArenaPoints& points);  // the best first
int32_t PlaceOf(const ArenaPoints& points, int64_t key);  // from 1
// Of two who have as many points each gets 20 for a victory; nobody ever less than 5.
int32_t PointsFor(int32_t winner, int32_t loser);

void TellSeasonRanking();  // the season arena's, which is asked for like all rankings
