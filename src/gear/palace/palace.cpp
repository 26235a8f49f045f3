/*
 * Keeps the guests of the palace as the server last told them and answers questions about them.
 * The handlers at the top write into palace first and raise data events afterwards, so listeners
 * read the new state. The queries below work their answers out afresh at each call, often with the
 * static tables, and cache nothing. GetGuests sets the order that the index functions rely on.
 */
#include "gear/palace/palace.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/palace/ids.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "staticdata/battle/heroes.h"
#include "ui/purse.h"

namespace HaremDataCenter {
PerPlayer<Palace> palace;

namespace {
// Replaces the whole list, so a guest who isn't in the message is gone afterwards.
void ReceivePalace(const GC_Show_Harem_Info_Msg& told) {
  *palace = {told.harems, told.interactNum};
  DynamicDataCenter::ReceiveData(EmDataType::Show_Harem_Info);
}
// Stores the guest's new entry and shows how much favour was won: 120 before and 150 now give a
// tip of 30. A guest who isn't in the list is not added and gives no tip, yet both events are
// still raised.
void Receive(const Harem& guest, DataType event, const char* text) {
  auto known = std::ranges::find(palace->HaremListdata, guest.haremId, &Harem::haremId);
  int gain = known == palace->HaremListdata.end() ? 0 : guest.favor - std::exchange(*known, guest).favor;
  if (gain > 0) Tip(text, gain);
  DynamicDataCenter::ReceiveData(EmDataType::Show_Harem_Info);
  DynamicDataCenter::ReceiveSubData(event, guest.haremId);
}
void ReceiveInteraction(const GC_Harem_Interact_Msg& told) {
  // Counted before Receive raises its events, so that listeners already see the right
  // InteractionsLeft.
  ++palace->interactNum;
  Receive(told.harems, EmDataType::Harem_Interact, "Harem_ReceiveFavor");
}
void ReceiveGift(const GC_Harem_Award_Msg& told) { Receive(told.harems, EmDataType::Harem_Award, "HaremGetRewardFitNumTips"); }
}  // namespace

int64_t OwnedGifts() { return RoleDataCenter::GetMoneyNum(Gift().kind, Gift().id); }
std::vector<SingleHaremData> GetGuests() {
  std::vector<SingleHaremData> guests;
  for (auto* row : HaremTemplateVODataCenter::Rows()) guests.push_back(GetGuest(row->heroID));
  // The pair compares isUnlock first and the favour second, both falling. Guests who aren't here
  // all have favour 0, so the stable sort leaves them in table order.
  std::ranges::stable_sort(guests, std::greater<>(), [](auto& guest) { return std::pair(guest.isUnlock, guest.fitNum); });
  return guests;
}
SingleHaremData GetGuest(int heroID) {
  SingleHaremData guest{HaremTemplateVODataCenter::GetTemplateVO(heroID, true)};
  auto known = std::ranges::find(palace->HaremListdata, heroID, &Harem::haremId);
  guest.isUnlock = known != palace->HaremListdata.end() && known->haremStatu == Harem::IsHere;
  if (guest.isUnlock) guest.fitNum = known->favor;
  return guest;
}
int GetHaremIndex(int heroID) {
  // The index holds just for the present order: new favour can move a guest, so don't keep it
  // across messages.
  auto guests = GetGuests();
  auto at = std::ranges::find(guests, heroID, [](auto& guest) { return guest.haremdata->heroID; });
  return at == guests.end() ? -1 : static_cast<int>(at - guests.begin());
}
bool IsHaremUnlocked(int index) { return GetHaremDataByIndex(index).isUnlock; }
SingleHaremData GetHaremDataByIndex(int index) {
  auto guests = GetGuests();
  return index >= 0 && index < std::ssize(guests) ? guests[static_cast<size_t>(index)] : SingleHaremData();
}
std::vector<int> GetHaremHeroList() {
  std::vector<int> heroes;
  for (auto& guest : palace->HaremListdata)
    if (guest.haremStatu == Harem::IsHere) heroes.push_back(guest.haremId);
  return heroes;
}
std::vector<ComingFunction> GetComingSkills(int fromLevel) {
  using NorvikLocalization::Get;
  std::vector<ComingFunction> notes;
  for (int id : GetHaremHeroList()) {
    auto guest = HaremTemplateVODataCenter::GetTemplateVO(id, true);
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(id, true);
    // A guest without a row in either table is passed over. A skill that opens at fromLevel itself
    // is included, and its number in the text counts from 1, so skills[0] is skill 1.
    for (size_t i = 0; guest && hero && i < guest->skills.size(); ++i)
      if (int level = guest->skills[i].unlockLevel; guest->skills[i].type > 0 && level >= fromLevel)
        notes.push_back({Get("LevelUp_HaremHeroSkill"), guest->picture, level,
                         Get("NewGuide_NewHaremHeroSkill", Get(hero->nameType), i + 1)});
  }
  return notes;
}
int GetTotal(int type) {
  int total = 0;
  for (auto& guest : palace->HaremListdata)
    if (auto row = HaremTemplateVODataCenter::GetTemplateVO(guest.haremId, true))
      total += row->Bonus(type, guest.favor, RoleDataCenter::Info().lv);
  return total;
}
const HaremConstantTemplateVO& Rules() {
  // Accepts the first row it meets. The result is dereferenced, so the table must not be empty.
  return *HaremConstantTemplateVODataCenter::First([](auto&) { return true; });
}
}  // namespace HaremDataCenter

using namespace HaremDataCenter;
ANSWERS(comingSkills, GetComingSkills);
MESSAGES(HaremGCMessage);
void HaremGCMessage::CollectObservers() {
  On(ReceivePalace);
  On(ReceiveInteraction);
  On(ReceiveGift);
}
