/*
 * Raises the player's pet through its stages and manages its dresses. The pet's id is also its
 * stage and the key of its table row, so Row() leads to the costs, the threshold and the power of
 * the current stage. Wishes gather until they reach the threshold, but lapse after a pause, which
 * is why the handlers that use them call Forget first.
 */
#include "servers/gear/pets.h"

#include "gear/pets/pet_data_center.h"
#include "servers/player/functions.h"
#include "servers/refused.h"

// The player's pet.

const PetTemplateVO& OwnedPet::Row() const {
  auto row = PetTemplateVODataCenter::GetTemplateVO(id, true);
  return row ? *row : throw std::logic_error("there is no such pet");
}
// For example, 1000 hp, 50 attack, 20 armor and 10 magic resistance give 1000 + 500 + 150 = 1650.
int64_t OwnedPet::Power() const {
  auto& row = Row();
  return int64_t{row.hp} + row.attack * 10 + (row.armor + row.magicResistance) * 5;
}
RolePet PetOf(Player& player) {
  return HasReached(player.Get<RoleInfoBean>(), Functions::Pet) ? player.Get<OwnedPet>().Seen() : RolePet();
}

namespace {
// The time counts from the last wish, so each new wish keeps the gathered ones alive.
void Forget(OwnedPet& pet) {
  if (Now() > pet.wishedAt + pet.Row().cleaningTime) pet.wishes = 0;
}
// Adds the coats that come with the pet's stage.
void Dress(OwnedPet& pet) {
  // Rows with unlock 1 are sold by CG_Pet_Unlock_Dress, where parameter1 is the item to pay with;
  // in the rows taken here it's the lowest stage that gets the dress.
  for (auto* row : PetTemplateVODataCenter::Rows())
    if (row->sacredType != 1 && row->unlock != 1 && pet.id >= row->parameter1) pet.dresses.insert(row->ID);
}
}  // namespace

ON(PetCGMessage::CG_Show_Pet_Info, OwnedPet& pet) {
  Forget(pet);
  Dress(pet);
  Reply(GC_Show_Pet_Info_Msg{.wishNum = pet.wishes,
                             .lastTime = pet.wishedAt,
                             .id = pet.id,
                             .fashionDress = {pet.dresses.begin(), pet.dresses.end()},
                             .onFashionDressId = pet.dress,
                             .fight = pet.Power()});
}
ON(PetCGMessage::CG_Pet_Up, OwnedPet& pet) {
  Forget(pet);
  // Still refers to the old stage's row after the id rises below, so the threshold that was
  // reached is the one subtracted.
  auto& row = pet.Row();
  if (row.upgradeType == PetUpgrade::None || !Pay(row.wish)) return Reply(GC_Pet_Up_Msg{.feedback = Refused::ItemMissing});
  enum { Wished = 1, CameOn = 2 };
  constexpr int least = 8, most = 14, chance = 10;
  // The client gets 2 for a critical wish and 0 for a plain one; max turns the 0 into a factor of
  // 1, so a roll of 9 brings 18 or 9.
  int crit = Roll(1, chance) == 1 ? 2 : 0;
  int brought = Roll(least, most) * std::max(crit, 1);
  pet.wishedAt = Now();
  pet.wishes += brought;
  bool comesOn = pet.wishes >= row.thresholdValueOfBlessing;
  if (comesOn) {  // wishes beyond the limit count for the next stage, if there is one
    ++pet.id;
    // Row() now gives the new stage. With a threshold of 100, 95 wishes and 9 more leave 4 for it.
    pet.wishes = pet.Row().upgradeType == PetUpgrade::None ? 0 : pet.wishes - row.thresholdValueOfBlessing;
  }
  Reply(GC_Pet_Up_Msg{.type = comesOn ? CameOn : Wished,
                      .crit = crit,
                      .id = pet.id,
                      .wishNum = brought,
                      .nowWishNum = pet.wishes,
                      .fight = pet.Power()});
}
ON(PetCGMessage::CG_Pet_Change_Dress, OwnedPet& pet, int32_t dress) {
  // 0 stands for wearing no dress, so it needs no ownership.
  if (dress != 0 && !pet.dresses.contains(dress)) throw std::invalid_argument("the pet has no such dress");
  pet.dress = dress;
  Reply(GC_Pet_Change_Dress_Msg{});
}
ON(PetCGMessage::CG_Pet_Unlock_Dress, OwnedPet& pet, int32_t dress) {
  auto row = PetTemplateVODataCenter::GetTemplateVO(dress, true);
  // Refusing a dress that is already owned keeps the player from paying for it twice.
  if (!row || row->sacredType == 1 || row->unlock != 1 || pet.dresses.contains(dress))
    throw std::invalid_argument("that isn't for sale");
  if (!Pay({ItemKinds::NormalItem, row->parameter1, row->parameter2}))
    return Reply(GC_Pet_Unlock_Dress_Msg{Refused::ItemMissing});
  pet.dresses.insert(dress);
  Reply(GC_Pet_Unlock_Dress_Msg{});
}
