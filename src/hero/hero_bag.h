#pragma once
#include <cstdint>
#include <set>

// How many heroes the player can keep, and buying more room for them.
namespace RoleDataCenter {
int GetHeroBagCount();
int GetHeroBagRemainNum();              // below 0 when there are more heroes than room
int GetHeroBagBuyNum();                 // the row of HeroBagNumTemplateVO that was bought last
void ShowHeroBagBuy(bool isNotEnough);  // offers more room
void SendCG_Hero_Bag_Dilatation();      // buys what was offered
// Whether so many more heroes fit. If not, the player is offered more room.
bool HasRoomForHeroes(int count);

// The forms of heroes that the player has ever had.
const std::set<int32_t>& GetOwendHeroIds();
bool CheckHeroIsOwend(int32_t heroId);
int GetGetHeroIndex(int32_t heroId);  // the hero's place among them, or -1
void OnAddOwndHero(int32_t heroId);
}  // namespace RoleDataCenter
