/*
 * Keeps the favour of the palace's guests and turns it into attributes for the player's heroes. A
 * guest's entry is created once, with his initial favour, and interactions and gifts then raise it
 * up to his limit. The heroGains callback reads nothing but these entries, so MoveIn has to create
 * them when the heroes or the level change. A change thus runs from OwnedHeroes to PalaceState,
 * and from there to TellWhoGained.
 */
#include "gear/palace/palace.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/player/functions.h"
#include "servers/refused.h"
#include "staticdata/battle/heroes.h"

// The guests of the player's palace: all heroes that he has ever owned.

namespace {
struct PalaceState {
  std::map<int32_t, int32_t> favour;  // by the hero's id
  int32_t played = 0;                 // today
};
const HaremConstantTemplateVO& Rules() { return HaremDataCenter::Rules(); }

// Compares base heroes and not ids, so owning any form of a hero once is enough to bring in the
// guest.
bool LivesThere(int hero) {
  auto& owned = Me().Get<OwnedHeroes>().everOwned;
  auto whose = [](int id) { return HeroTemplateVODataCenter::GetTemplateVO(id, true)->baseheroID; };
  return std::ranges::any_of(owned, [&](int id) { return whose(id) == whose(hero); });
}
// The first call for a guest stores his initialLiking; later calls find that entry and leave it
// alone. Callers raise the favour through the returned reference.
int32_t& FavourOf(PalaceState& palace, const HaremTemplateVO& guest) {
  if (!LivesThere(guest.heroID)) throw std::invalid_argument("this hero doesn't live in the palace");
  return palace.favour.try_emplace(guest.heroID, guest.initialLiking).first->second;
}
Harem Told(PalaceState& palace, const HaremTemplateVO& guest) {
  // Has to come first, because FavourOf throws for a hero who doesn't live here.
  if (!LivesThere(guest.heroID)) return {.haremId = guest.heroID};
  return {.haremId = guest.heroID, .favor = static_cast<int16_t>(FavourOf(palace, guest)), .haremStatu = Harem::IsHere};
}
// Guests strengthen the heroes from the first day on, even if the player has never visited the palace.
void MoveIn(PalaceState& palace) {
  if (!HasReached(Me().Get<RoleInfoBean>(), Functions::Harem)) return;
  // FavourOf is called just to create missing entries, so its result is dropped.
  for (auto* row : HaremTemplateVODataCenter::Rows())
    if (LivesThere(row->heroID)) FavourOf(palace, *row);
}
const HaremTemplateVO& Guest(int hero) {
  auto row = HaremTemplateVODataCenter::GetTemplateVO(hero, true);
  return row ? *row : throw std::invalid_argument("the palace has no room for this hero");
}

AT_START {
  heroGains.insert(heroGains.begin(), [](const HeroAttributeBean&, HeroWorth& worth) {
    constexpr int inPercent = 100;
    int level = Me().Get<RoleInfoBean>().lv;
    for (auto& [hero, favour] : Me().Get<PalaceState>().favour)
      if (auto row = HaremTemplateVODataCenter::GetTemplateVO(hero); row && favour >= row->skillLiking)
        for (auto& skill : row->skills) {
          if (skill.type <= 0 || skill.unlockLevel > level) continue;
          int value = row->AtFavour(skill.parameter, favour);
          // A type above 100 adds a share, any other a fixed amount: 103 is a share of attribute
          // 3, while 3 is a plain addition to it.
          if (skill.type > inPercent)
            AddShare(worth, static_cast<EmHeroAttributes>(skill.type - inPercent), value);
          else
            Add(worth, static_cast<EmHeroAttributes>(skill.type), value);
        }
  });
}
}  // namespace

EVERY_DAY(PalaceState& palace) { palace.played = 0; }
CHANGED(PalaceState&, OwnedHeroes& heroes) { TellWhoGained(heroes); }
CHANGED(OwnedHeroes&, PalaceState& palace) { MoveIn(palace); }
CHANGED(RoleInfoBean&, PalaceState& palace, OwnedHeroes& heroes) {  // a higher level unlocks some of the guests' skills
  MoveIn(palace);
  // Needed besides the PalaceState handler: a new level can reach a skill's unlockLevel while
  // MoveIn adds nobody and leaves the palace as it was.
  TellWhoGained(heroes);
}

ON(HaremCGMessage::CG_Show_Harem_Info, PalaceState& palace) {
  GC_Show_Harem_Info_Msg told{.interactNum = palace.played};
  for (auto* row : HaremTemplateVODataCenter::Rows()) told.harems.push_back(Told(palace, *row));
  Reply(told);
}
ON(HaremCGMessage::CG_Harem_Interact, PalaceState& palace, int32_t hero) {
  auto& guest = Guest(hero);
  auto& favour = FavourOf(palace, guest);
  if (palace.played >= Rules().interactionTimes) return Reply(GC_Harem_Interact_Msg{.feedback = 51902});
  ++palace.played;
  favour = std::min(favour + Rules().likingDegree, guest.upperLimit);
  Reply(GC_Harem_Interact_Msg{.harems = Told(palace, guest)});
}
// Takes only as many gifts as the favour has room for.
ON(HaremCGMessage::CG_Harem_Award, PalaceState& palace, int32_t hero, int32_t count) {
  auto& guest = Guest(hero);
  auto& favour = FavourOf(palace, guest);
  // Rounds up, so the last gift may overshoot. With a limit of 100, a favour of 85 and 10 per
  // gift, (15 + 9) / 10 makes 2 gifts, and the favour ends at 100 instead of 105. A full favour or
  // a count below 1 ends in the refusal.
  int each = Rules().giftLiking, wanted = std::min(count, (guest.upperLimit - favour + each - 1) / each);
  if (wanted < 1) return Reply(GC_Harem_Award_Msg{.feedback = 51901});
  // Paid before the favour rises, so a failed payment leaves the favour unchanged.
  if (!Pay({ItemKinds::NormalItem, Rules().giftId, wanted})) return Reply(GC_Harem_Award_Msg{.feedback = Refused::ItemMissing});
  favour = std::min(favour + wanted * each, guest.upperLimit);
  Reply(GC_Harem_Award_Msg{.harems = Told(palace, guest)});
}
