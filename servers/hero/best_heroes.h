#pragma once
#include "hero/hero_records.h"
#include "servers/game.h"

// The player's strongest heroes, as many as a line-up has, strongest first. His power is calculated from them.
std::vector<HeroAttributeBean> BestHeroesOf(Player& player);
