#pragma once
#include <cstdint>

// What tasks count, numbered as the daily tasks are. Who handles it says it: CountDeed(Deed::Recruit, 10);
enum class Deed : int32_t { WinWave = 1, Recruit, RaiseHero, FightInArena, GiveToClub };
void CountDeed(Deed deed, int32_t times = 1);
