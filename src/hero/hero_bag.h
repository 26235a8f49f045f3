#pragma once

// How many heroes the player can keep, and buying more room for them.
namespace RoleDataCenter {
int GetHeroBagCount();
int GetHeroBagRemainNum();              // below 0 when there are more heroes than room
int GetHeroBagBuyNum();                 // the row of HeroBagNumTemplateVO that was bought last
void ShowHeroBagBuy(bool isNotEnough);  // offers the next step
// Offers more room when these don't fit.
bool HasRoomForHeroes(int count);
}  // namespace RoleDataCenter
