/*
 * Keeps the skins that a player owns and copies them into the skin lists of his heroes. HandOut is
 * the link: it runs when heroes or skins change and when a skin is received. Wearing a skin sets
 * its status to 1 in one hero's list, and the function in heroGains reads that mark to add to the
 * hero's worth.
 */
#include "hero/hero_messages.h"
#include "hero/hero_skins.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/player/bag.h"
#include "staticdata/shared/role.h"

// The skins of heroes. A hero's normal look is always available. Other skins belong to the player and can be worn by all heroes
// whom they fit. The worn skin makes a hero stronger.

namespace {
struct OwnedSkins {
  std::set<int32_t> ids;
};
// Adds missing entries and removes none, so a repeated call finds nothing new and sends nothing. A
// hero with an empty list, one fitting skin of type 1 and one fitting owned skin gets two entries,
// with status 1 and 0.
void HandOut(OwnedHeroes& owned, const OwnedSkins& skins) {
  std::vector<HeroAttributeBean> changed;
  for (auto& hero : owned.heroes) {
    bool isNew = false;
    for (auto* skin : skinTemplateVODataCenter::Rows())
      if (skin->IsFor(hero.heroId) && (skin->skinType == 1 || skins.ids.contains(skin->skinID)) &&
          std::ranges::find(hero.skinList, skin->skinID, &HeroSkin::skinId) == hero.skinList.end()) {
        hero.skinList.push_back({.skinId = skin->skinID, .status = skin->skinType == 1});
        isNew = true;
      }
    if (isNew) changed.push_back(hero);
  }
  if (!changed.empty()) TellHeroes(changed, false);
}

AT_START {
  heroGains.push_back([](const HeroAttributeBean& hero, HeroWorth& worth) {
    auto worn = std::ranges::find(hero.skinList, 1, &HeroSkin::status);
    auto row = worn == hero.skinList.end() ? nullptr : skinTemplateVODataCenter::GetTemplateVO(worn->skinId);
    // Without a worn skin the row is null and the loop runs over an empty list.
    for (int id : row ? row->valueID : decltype(row->valueID)())
      if (auto gain = valueTemplateVODataCenter::GetTemplateVO(id)) {
        auto attribute = static_cast<EmHeroAttributes>(gain->attributeType);
        // The percentage counts only if the fixed value is 0; a row with both gives just the fixed
        // one.
        gain->value != 0 ? Add(worth, attribute, gain->value) : AddShare(worth, attribute, gain->percentage);
      }
  });
}
}  // namespace

CHANGED(OwnedHeroes& owned, OwnedSkins& skins) { HandOut(owned, skins); }
KEEPS_KIND(ItemKinds::Skin, const RewardSlot& what, int64_t by) {
  // Skins can't be taken away again, so a negative amount is refused.
  if (by < 0) return false;
  auto& skins = Me().Get<OwnedSkins>();
  skins.ids.insert(what.id);
  HandOut(Me().Get<OwnedHeroes>(), skins);
  return true;
}
AT_START {
  auto wear = [](const ItemTemplateVO& item, int count) {
    constexpr int32_t isOwned = -10207;
    if (Me().Get<OwnedSkins>().ids.contains(item.useID)) {  // using a second one would waste it; it can be sold instead
      Give({ItemKinds::NormalItem, item.itmeID, count});
      return Reply(GC_UpDate_ItemBagInfo_List_Msg{.feedback = isOwned});
    }
    Give({ItemKinds::Skin, item.useID, 1});
    Reply(GC_UpDate_ItemBagInfo_List_Msg{.itemType = ItemKinds::Skin, .itemId = item.itmeID});
  };
  itemUses.emplace(ItemKinds::Skin, wear);
}
ON(HeronewCGMessage::CG_Wear_Skin, OwnedHeroes& owned, int32_t skinId, int64_t key) {
  auto& hero = owned.Find(key);
  constexpr int notOwned = -10;
  // The hero's own list is enough to check, because HandOut enters only skins that fit him and are
  // free or owned.
  if (std::ranges::find(hero.skinList, skinId, &HeroSkin::skinId) == hero.skinList.end())
    return Reply(GC_Wear_Skin_Msg{.feedback = notOwned});
  for (auto& skin : hero.skinList) skin.status = skin.skinId == skinId;
  Reply(GC_Wear_Skin_Msg{.skinId = skinId, .key = key});
  UpdateHero(hero);
}
