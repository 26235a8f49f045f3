#pragma once
#include <cstdint>

// Actions that tasks count. The numbers are those of the daily tasks. The code that handles the action reports it:
// CountDeed(Deed::Recruit, 10);
enum class Deed : int32_t { WinWave = 1, Recruit, RaiseHero, FightInArena, GiveToClub };
void CountDeed(Deed deed, int32_t times = 1);
