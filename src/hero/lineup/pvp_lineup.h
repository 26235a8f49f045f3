#pragma once

// The main line-up, whatever the player fights just now.
struct HeroData;
namespace ArenaDataCenter {
bool IsHeroInPvp_Reincarnation(int heroID);   // in whatever form
bool IsOnPvPFormation(const HeroData& hero);  // as the server tells
}  // namespace ArenaDataCenter
