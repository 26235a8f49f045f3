#pragma once
#include "hero/hero_records.h"
#include "servers/game.h"

// As many of a player's as a line-up has, the strongest first: by them he is measured.
std::vector<HeroAttributeBean> BestHeroesOf(Player& player);
