/*
 * Keeps the player's beast souls as counts by id and lets five of them sit on his pet, where they
 * add to the attributes of his heroes. Installing writes an id into the pet and leaves the counts
 * alone. Compounding lowers the count of one id and raises that of id + 1, so Follow has to run
 * afterwards to move installed souls up. A change of the souls or the pet leads to TellWhoGained,
 * which looks at the heroes again.
 */
#include "gear/beast_souls/beast_soul_data_center.h"
#include "servers/gear/gains.h"
#include "servers/gear/pets.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Update_FlagList_Msg, GC_Update_PetList_Msg);
COMES_AT_LOGIN(GC_Get_FlagList_Msg);

// The pet's beast souls and those in the bag. The counts include installed souls.

namespace {
using GodBeastDataCenter::stuff;
struct OwnedSouls {
  std::map<int32_t, int32_t> counts;  // by id
  Pet carried;
};
const FlagTemplateVO& KindOf(int soul) {
  auto row = FlagTemplateVODataCenter::GetTemplateVO(soul);
  return row ? *row : throw std::invalid_argument(Str("there is no beast soul ", soul));
}
bool IsHighest(int soul) { return KindOf(soul).flagLv >= GodBeastDataCenter::MAX_SOUL_LV; }
std::array<int32_t*, 5> Places(Pet& pet) { return {&pet.flagid1, &pet.flagid2, &pet.flagid3, &pet.flagid4, &pet.flagid5}; }

void TellAll(const OwnedSouls& souls) {
  GC_Get_FlagList_Msg list;
  for (auto& [id, count] : souls.counts) list.flagList.push_back({.id = id, .count = count});
  Reply(list);
}
const Pet& Seen(OwnedSouls& souls, const OwnedPet& pet) {
  souls.carried.petid = pet.id;
  souls.carried.battlevalue = pet.Power();
  return souls.carried;
}
// Adds `by`, which may be negative, and tells the client. An unknown id throws before anything is
// touched. If Add refuses the amount, an entry made just now is removed again, so no empty one
// stays behind.
bool Change(OwnedSouls& souls, int id, int64_t by) {
  KindOf(id);
  auto [soul, isNew] = souls.counts.try_emplace(id);
  if (!Add(soul->second, by)) {
    if (isNew) souls.counts.erase(id);
    return false;
  }
  Flag told{.id = id, .count = soul->second, .statusType = isNew ? Flag::Added : Flag::Modified};
  if (soul->second == 0) told.statusType = Flag::Deleted;
  // Comes after the message was filled, because erasing makes the iterator useless.
  if (soul->second == 0) souls.counts.erase(soul);
  Reply(GC_Update_FlagList_Msg{.flagList = {told}});
  return true;
}
// If an installed soul was used for a higher one, the higher one takes its place.
void Follow(OwnedSouls& souls, const OwnedPet& pet) {
  auto before = souls.carried.Souls();
  // This relies on id + 1 being the next level. If a place holds 7 and only 8 is left, it becomes
  // 8. If no higher soul is owned either, the search passes the highest level and the place
  // becomes 0.
  for (auto* place : Places(souls.carried))
    while (*place != 0 && !souls.counts.contains(*place)) *place = IsHighest(*place) ? 0 : *place + 1;
  if (souls.carried.Souls() != before) Reply(GC_Update_PetList_Msg{.pet = Seen(souls, pet)});
}

KEEPS_KIND(ItemKinds::flag, const RewardSlot& what, int64_t by) { return Change(Me().Get<OwnedSouls>(), what.id, by); }

// Comes before the bonuses of equipment, because shares refer to the hero's own attributes.
AT_START {
  heroGains.insert(heroGains.begin(), [](const HeroAttributeBean&, HeroWorth& worth) {
    auto add = [&](int attribute, int share) { AddShare(worth, static_cast<EmHeroAttributes>(attribute), share); };
    for (int soul : Me().Get<OwnedSouls>().carried.Souls())
      if (auto row = FlagTemplateVODataCenter::GetTemplateVO(soul)) add(row->effectType, row->effectValue);
    auto pet = SacredTemplateVODataCenter::GetTemplateVO(Me().Get<OwnedPet>().id);
    if (!pet) return;
    add(pet->propertyType1, pet->propertyValue1);
    add(pet->propertyType2, pet->propertyValue2);
  });
}
}  // namespace

AT_LOGIN(const OwnedSouls& souls) { TellAll(souls); }
CHANGED(OwnedSouls&, OwnedHeroes& heroes) { TellWhoGained(heroes); }
CHANGED(OwnedPet&, OwnedHeroes& heroes) { TellWhoGained(heroes); }

ON(FlagCGMessage::CG_Get_PetList, OwnedSouls& souls, OwnedPet& pet) { Reply(GC_Get_PetList_Msg{.pet = Seen(souls, pet)}); }
ON(FlagCGMessage::CG_Install_Flag, OwnedSouls& souls, int32_t id, int32_t position) {
  auto places = Places(souls.carried);
  // Positions count from 1. Position 0 wraps to a huge index, so at() throws for it just as for 6.
  auto& place = *places.at(static_cast<size_t>(position) - 1);
  for (auto* other : places)
    if (other != &place && *other != 0 && KindOf(*other).flagMold == KindOf(id).flagMold)
      throw std::invalid_argument("the pet carries such a soul already");
  if (!souls.counts.contains(id)) throw std::invalid_argument("the player has no such beast soul");
  place = id;
  Reply(GC_Install_Flag_Msg{});
}
// Missing souls can be replaced by diamonds.
ON(FlagCGMessage::CG_Compose_Flag, OwnedSouls& souls, OwnedPet& pet, int32_t id) {
  auto soul = souls.counts.find(id);
  if (soul == souls.counts.end() || IsHighest(id)) throw std::invalid_argument("this beast soul can't be compounded");
  // With `stuff` at 3 and two souls owned, both are used and one times buyItemCount diamonds is
  // due. The counts are still untouched if the payment fails.
  int used = std::min(soul->second, stuff);
  if (used < stuff && !Pay({ItemKinds::Diamond, 0, (stuff - used) * KindOf(id).buyItemCount}))
    return Reply(GC_Compose_Flag_Msg{Refused::TooFewDiamonds});
  Change(souls, id, -used);
  Change(souls, id + 1, 1);
  Reply(GC_Compose_Flag_Msg{});
  Follow(souls, pet);
}
ON(FlagCGMessage::CG_Compose_All_Flag, OwnedSouls& souls, OwnedPet& pet) {
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  if (!vip || vip->synthesisAllOpen != 1) return Reply(GC_Compose_All_Flag_Msg{-6});
  // Begins with the lowest ids, so that new souls can be used for the next level.
  for (auto soul = souls.counts.begin(); soul != souls.counts.end();) {
    auto& [id, count] = *soul;
    if (!IsHighest(id) && count >= stuff) {
      // Adding id + 1 keeps the map's iterators valid, and the loop still comes to it. With
      // `stuff` at 3, ten souls leave 1 and add 3 of the next level, which can then become one of
      // the level after.
      souls.counts[id + 1] += count / stuff;
      count %= stuff;
    }
    soul = count == 0 ? souls.counts.erase(soul) : std::next(soul);
  }
  Reply(GC_Compose_All_Flag_Msg{});
  // The counts were changed here without Change, so the client gets the whole list.
  TellAll(souls);
  Follow(souls, pet);
}
