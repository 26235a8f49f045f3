/*
 * Keeps the player's pet and beast souls and works out from them what can be compounded or
 * carried. Messages from the server change the shared souls record first and then announce
 * BeasSoulData, on which the red points and the panels rely. A full list replaces the dictionary,
 * an update list changes single entries, and a pet message replaces the whole pet. The questions
 * are answered from this record at each call, so there is no derived state to keep in step.
 */
#include "gear/beast_souls/beast_soul_data_center.h"

#include "core/localization.h"
#include "core/text.h"
#include "gear/ids.h"
#include "gear/pets/ids.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/own_pet.h"
#include "staticdata/shared/bonus_names.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/purse.h"
#include "ui/red_points.h"
#include "ui/reward_panel.h"

namespace GodBeastDataCenter {
PerPlayer<BeastSouls> souls;

namespace {
// Serves the full list as well as the updates. The count in a message is the new total and not a
// difference, so it overwrites the old one.
template <class Message>
void UpdateBeastSoulData(const Message& told) {
  auto& owned = souls->beastSoulDict;
  for (auto& flag : told.flagList) {
    // Only Added may name a soul that the player doesn't have yet; another status for an unknown
    // id is logged and skipped. An entry is stored only if the tables know its id, which is why
    // the functions below read tmpl without testing it.
    if (flag.statusType != Flag::Added && !owned.contains(flag.id))
      Log::Warning(Str("There is no Data, can't do operate : ", flag.statusType));
    else if (flag.statusType == Flag::Deleted)
      owned.erase(flag.id);
    else if (auto row = flag.statusType <= Flag::Modified ? FlagTemplateVODataCenter::GetTemplateVO(flag.id, true) : nullptr)
      owned[flag.id] = {row, flag.count};
  }
  DynamicDataCenter::ReceiveData(EmDataType::BeasSoulData);
}
// The whole list comes at the login and after compounding everything. In the second case the new souls are shown to the player.
void ReplaceBeastSoulData(const GC_Get_FlagList_Msg& told) {
  Rewards gained;
  bool isCompounded = souls->compoundAll.IsOpen() || souls->compoundAll.WasTaken();
  // The gain has to be counted before the dictionary is cleared. With 4 souls owned and 6 told, 2
  // are shown as gained; a soul whose count fell, because it was used up, is left out.
  if (isCompounded)
    for (auto& flag : told.flagList)
      if (int more = flag.count - GetSoulCount(flag.id); more > 0) gained.NewItem(ItemKinds::flag, flag.id, more);
  // Reset before UpdateBeastSoulData announces the change, because CompoundBeastSoulPanel counts
  // as at work for as long as this request is open or taken.
  souls->compoundAll = {};
  souls->beastSoulDict.clear();
  UpdateBeastSoulData(told);
  ShowRewards(gained);
}
template <class Message>
void ReceivePet(const Message& told) {
  souls->pet = told.pet;
  DynamicDataCenter::ReceiveSubData(EmDataType::BeastData);  // no mark: the other data of the pet is still asked for
  DynamicDataCenter::ReceiveData(EmDataType::BeasSoulData);
}
// Lights up for souls of a kind that the pet carries, not for everything that could be compounded.
const RedPointRule compoundDot("GodBeastSoulCanCompound", {EmDataType::BeasSoulData}, IsAnyEquipedSoulTypeCouldCompound);
const RedPointRule equipDot("GodBeastHigherSoulToEquip", {EmDataType::BeasSoulData}, [] { return IsThereHigherLvSoulToEquip(); });
ANSWERS(ownPetSouls, [] { return souls->pet.Souls(); });
}  // namespace

const BeastSoulData* GetBeasSoulDataById(int id) {
  auto soul = souls->beastSoulDict.find(id);
  return soul == souls->beastSoulDict.end() ? nullptr : &soul->second;
}
int GetSoulCount(int soulID) {
  auto* soul = GetBeasSoulDataById(soulID);
  return soul ? soul->count : 0;
}
int GetSoulType(int id) {
  auto row = FlagTemplateVODataCenter::GetTemplateVO(id);
  return row ? row->flagMold : 0;
}
// Compares exact ids, so another level of the same kind doesn't count. Souls() returns a copy,
// which is kept in a variable so that both iterators belong to the same array.
bool IsBeastSoulEquiped(int id) {
  auto worn = souls->pet.Souls();
  return std::ranges::find(worn, id) != worn.end();
}
bool ThereIsBeastSoulToCompound() {
  return std::ranges::any_of(souls->beastSoulDict, [](auto& entry) { return entry.second.CouldCompound(); });
}
// Compares kinds and not ids, as the stack may have another level than the soul carried. Empty
// places hold 0 and are passed over before their kind is looked up.
bool CouldRaiseEquiped(const BeastSoulData& soul) {
  return soul.CouldCompound() &&
         std::ranges::any_of(souls->pet.Souls(), [&](int worn) { return worn != 0 && GetSoulType(worn) == soul.tmpl->flagMold; });
}
bool IsAnyEquipedSoulTypeCouldCompound() {
  return std::ranges::any_of(souls->beastSoulDict, [](auto& entry) { return CouldRaiseEquiped(entry.second); });
}
// Changes a copy of the pet and sends it through ReceivePet, so listeners hear of it just as they
// do of a server message. The position runs from 1 to 5; at() throws for others.
void Carry(int id, int position) {
  constexpr std::array places{&Pet::flagid1, &Pet::flagid2, &Pet::flagid3, &Pet::flagid4, &Pet::flagid5};
  auto told = souls->pet;
  told.*places.at(static_cast<size_t>(position - 1)) = id;
  ReceivePet(GC_Update_PetList_Msg{.pet = told});
}
std::vector<BeastSoulData> SoulsFor(int position) {
  auto worn = souls->pet.Souls();
  // This place is emptied in the copy, so that the kind it holds now doesn't count as carried
  // elsewhere and can still be offered here.
  int here = std::exchange(worn.at(static_cast<size_t>(position - 1)), 0);
  std::map<int, BeastSoulData> best;  // by their kinds
  for (auto& [id, soul] : souls->beastSoulDict) {
    int type = soul.tmpl->flagMold;
    bool isElsewhere = std::ranges::any_of(worn, [type](int other) { return other != 0 && GetSoulType(other) == type; });
    if (soul.count < 1 || isElsewhere) continue;
    // A new entry has no tmpl yet and takes the first soul of its kind. Later ones replace it only
    // with a higher level, so between equal levels the lower id stays.
    if (auto& known = best[type]; !known.tmpl || known.tmpl->flagLv < soul.tmpl->flagLv) known = soul;
  }
  std::vector<BeastSoulData> chosen;
  for (auto& [type, soul] : best) chosen.push_back(soul);
  // The negated level puts high levels first, and the smaller priority wins between equals: level
  // 5 with priority 2, level 5 with priority 3, then level 4 with priority 1.
  std::ranges::stable_sort(chosen, {}, [](auto& soul) { return std::pair(-soul.tmpl->flagLv, soul.tmpl->priority); });
  // The soul held here may also be the best of its kind, so it is taken out before it goes to the
  // front; otherwise it would be listed twice.
  if (auto* held = GetBeasSoulDataById(here)) {
    std::erase_if(chosen, [here](auto& soul) { return soul.tmpl->ID == here; });
    chosen.insert(chosen.begin(), *held);
  }
  return chosen;
}
// An empty place counts as level 0, so a soul of level 1 is already higher there.
bool IsThereHigherLvSoulToEquip(int position) {
  int worn = souls->pet.Souls().at(static_cast<size_t>(position - 1));
  auto row = FlagTemplateVODataCenter::GetTemplateVO(worn);
  return std::ranges::any_of(SoulsFor(position),
                             [level = row ? row->flagLv : 0](auto& soul) { return soul.tmpl->flagLv > level; });
}
std::vector<int64_t> IsThereHigherLvSoulToEquip() {
  std::vector<int64_t> positions;
  for (int position = 1; position <= 5; ++position)
    if (IsThereHigherLvSoulToEquip(position)) positions.push_back(position);
  return positions;
}
// The value is in hundredths of a percent: 1250 becomes 12.5%, and 1200 becomes 12% without a
// decimal.
std::string AttributeOf(const FlagTemplateVO& soul) {
  return MUtils::Format("{0}：{1:0.#}%", MUtils::GetAttributeName(soul.effectType), soul.effectValue / 100.);
}
}  // namespace GodBeastDataCenter

using namespace GodBeastDataCenter;
static void AskForPet() {
  AskUntilTold([] { return FlagCGMessage::CG_Get_PetList(false); });
}
// Opening the function asks for the pet only as long as no pet with a positive id is known.
WHEN_OPENED(Functions::Pet, if (!isCurBeastActive()) AskForPet());
MESSAGES(FlagGCMessage);
void FlagGCMessage::CollectObservers() {
  // This reply carries no pet, so the pet is asked for again to learn what it carries now.
  On<GC_Install_Flag_Msg>(AskForPet);
  On<GC_Compose_Flag_Msg>();
  On<GC_Compose_All_Flag_Msg>();
  On<const GC_Get_PetList_Msg&>(ReceivePet);
  On<const GC_Update_PetList_Msg&>(ReceivePet);
  On(ReplaceBeastSoulData);
  On<const GC_Update_FlagList_Msg&>(UpdateBeastSoulData);
}
// Answers for beast souls only, with 0 if the player has none; other kinds get no value, which
// differs from a count of 0.
KEEPS(BeasSoulData, [](int kind, int id) -> std::optional<int64_t> {
  return kind == ItemKinds::flag ? std::optional<int64_t>(GetSoulCount(id)) : std::nullopt;
});
