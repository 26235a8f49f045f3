#pragma once

// The main line-up, whatever the player fights just now.
struct HeroData;
namespace ArenaDataCenter {
bool IsHeroInPvp_Reincarnation(int heroID);   // in whatever form
bool IsOnPvPFormation(const HeroData& hero);  // as the server tells,
bool IsOnPveFormation(const HeroData& hero);  // which may send others to the campaign
}  // namespace ArenaDataCenter
