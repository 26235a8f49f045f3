#pragma once

// The main line-up, whatever the player fights just now.
struct HeroData;
namespace ArenaDataCenter {
bool IsHeroInPvp_Reincarnation(int heroID);   // in any of its forms
bool IsOnPvPFormation(const HeroData& hero);  // by the server's list for duels
bool IsOnPveFormation(const HeroData& hero);  // by the server's list for the campaign
}  // namespace ArenaDataCenter
