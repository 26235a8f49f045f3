#include "servers/gear/gains.h"
#include "servers/player/bag.h"

// A player's hero, as others see it.
ON(13037, int64_t roleKey, int64_t heroKey) {
  auto other = Players().find(static_cast<int32_t>(roleKey));
  if (other == Players().end()) return Reply(13038, GC_Requset_Hero_Data_Msg{.feedback = -1});
  auto& owner = other->second;
  GC_Requset_Hero_Data_Msg seen{.roleKey = roleKey, .heroKey = heroKey};
  auto& heroes = owner.Get<OwnedHeroes>().heroes;
  if (auto hero = std::ranges::find(heroes, heroKey, &HeroAttributeBean::key); hero != heroes.end()) {
    AskingAs as(owner);
    seen.heroAttributeBean = *hero;
    FollowTables(seen.heroAttributeBean);
    for (auto& piece : owner.Get<OwnedItems>().equips)
      if (piece.heroKey == heroKey) seen.equipBagInfoList.push_back(piece);
    for (auto look : heroLooks) look(owner, heroKey, seen);
  }
  Reply(13038, seen);
}
