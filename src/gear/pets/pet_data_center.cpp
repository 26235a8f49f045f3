/*
 * Holds the player's pet as the server describes it and keeps it fresh. GC_Show_Pet_Info is the
 * one place that replaces the whole state; the other replies can lead to AskAgain, whose answer
 * arrives there. A timer asks once more after the wishes have run out, so that they vanish here as
 * well.
 */
#include "gear/pets/pet_data_center.h"

#include "city/function_countdown.h"
#include "core/timer_schedule.h"
#include "gear/pets/ids.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/own_pet.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel.h"

using PetDataCenter::pet;

ANSWERS(ownPet, [] {  // empty until the function of pets is open
  return RoleDataCenter::IsFunctionOpened(Functions::Pet) ? RolePet{pet->curPetID, pet->curUnrealID, pet->curPetPower}
                                                          : RolePet();
});

static constexpr const char* wishesEnd = "PetWishesEnd";
static void GC_Show_Pet_Info(const GC_Show_Pet_Info_Msg& told) {
  *pet = {told.id, told.onFashionDressId, told.wishNum, told.fight, told.lastTime, told.fashionDress};
  DynamicDataCenter::ReceiveData(EmDataType::BeastData);
  // Each answer may move the end, so the old timer goes first. With 5000 milliseconds left the new
  // one asks after 6000; an end in the past sets none.
  TimerSchedule::RemoveSchedule(wishesEnd);
  constexpr int64_t afterwards = 1000;  // milliseconds, so that the server has dropped the wishes too
  if (int64_t left = PetDataCenter::WishEnds() - SystemDataCenter::GetServerTime(); left > 0)
    TimerSchedule::AddSchedule(
        wishesEnd, [] { PetCGMessage::CG_Show_Pet_Info(false); }, left + afterwards);
}
// Without this the timer could still ask after the player has left.
AT_START {
  Session::AtLeave().push_back([] { TimerSchedule::RemoveSchedule(wishesEnd); });
}
static void GC_Pet_Up(const GC_Pet_Up_Msg& told) {
  pet->openWishValue += told.wishNum;
  DynamicDataCenter::ReceiveSubData(EmDataType::PetWish, told);
  bool isWatched = UIPanelManagerLocal::instance && UIPanelManagerLocal::instance->IsPanelOpen(UIPanelDefine::PetPanel);
  if (!isWatched) PetDataCenter::AskAgain();
}
MESSAGES(PetGCMessage);
void PetGCMessage::CollectObservers() {
  On(GC_Show_Pet_Info);
  On(GC_Pet_Up);
  // These replies carry no dress, so only a new request tells what has changed.
  On<GC_Pet_Change_Dress_Msg>(PetDataCenter::AskAgain);
  On<GC_Pet_Unlock_Dress_Msg>(PetDataCenter::AskAgain);
}
FETCH(BeastData, PetCGMessage::CG_Show_Pet_Info(true));
COUNTS_DOWN(Functions::Pet, BeastData, PetDataCenter::WishEnds());

namespace PetDataCenter {
PerPlayer<Pet> pet;

static Routine AskUntilTold() {
  constexpr float rest = 1;
  // After the fifth refusal it gives up and the old data stays.
  for (int tries = 0; tries < 5; ++tries) {
    auto asked = PetCGMessage::CG_Show_Pet_Info(tries == 0);
    co_await asked;
    if (!asked.WasRefused()) co_return;
    co_await Seconds(rest);
  }
}
void AskAgain() {
  static Routine asking;
  // Assigning replaces the routine of an earlier call, so that two rows of tries don't run side by
  // side.
  asking = AskUntilTold();
}

// The table holds more than dresses: rows with sacredType 1 are left out.
std::vector<int> SetUnrealList() {
  std::vector<int> dresses;
  for (auto* row : PetTemplateVODataCenter::Rows())
    if (row->sacredType != 1) dresses.push_back(row->ID);
  return dresses;
}
int64_t WishEnds() {
  if (pet->curPetID == 0 || pet->openWishValue <= 0) return 0;
  auto row = GetPetTempVO(pet->curPetID, pet->curUnrealID);
  // Last wish at 1000000, no time for the dress and 600000 for the bare form: the wishes end at
  // 1600000.
  if (row && row->cleaningTime == 0) row = GetPetTempVO(pet->curPetID, 0);  // a dress may have no time of its own
  return row ? pet->lastTime + row->cleaningTime : 0;
}
}  // namespace PetDataCenter
