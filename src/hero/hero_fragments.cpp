/*
 * Holds the player's hero fragments as one list in heroes->heroDebrisDataList and answers which
 * stacks are enough to make a hero. A full list from the server rebuilds it, later updates are
 * merged into it, and the lookups below walk it from the start. Composing is a separate small
 * state: CompoundHero stores how many heroes were asked for, IsComposed uses that number up, and
 * OnPanelOpened resets it.
 */
#include "hero/hero_data_center.h"
#include "hero/hero_messages.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "net/asked.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "player/where.h"
#include "ui/purse.h"

// The row is looked up through the member because told has already been moved from, so
// heroDebrisServerData must be declared before heroDebrisTmpl. An unknown id is logged and leaves
// the row null.
HeroDebrisData::HeroDebrisData(HeroFragmentMsgBean told)
    : heroDebrisServerData(std::move(told)),
      heroDebrisTmpl(HeroFragmentTemplateVODataCenter::GetTemplateVO(heroDebrisServerData.heroFragmentId)) {
  if (!heroDebrisTmpl) Log::Error(Str("hero debris template id = ", heroDebrisServerData.heroFragmentId, " could not found"));
}
// A stack without a row can't be compounded. With synthesis 50, 50 fragments are enough and 49 are
// not.
bool HeroDebrisData::CouldCompound() const { return heroDebrisTmpl && heroDebrisServerData.count >= heroDebrisTmpl->synthesis; }

namespace HeroDataCenter {
void OnHeroDebrisListReceived(const std::vector<HeroFragmentMsgBean>& stacks) {
  heroes->heroDebrisDataList.clear();
  for (auto& stack : stacks) heroes->heroDebrisDataList.push_back(Make<HeroDebrisData>(stack));
}
void OnUpdateDebrisList(const GC_Update_HeroFragment_Info_Msg& message) {
  // Deleted stacks are found by the id of their fragments, not by their key.
  auto idOf = [](auto& stack) { return stack.heroDebrisServerData.heroFragmentId; };
  // A changed stack that is already held gets only its new count, so its object stays the same. A
  // changed stack that isn't held goes through MergeUpdate like a new one.
  for (auto& stack : message.updateHeroFragmentList)
    if (stack.statusType == UpdateKind::Deleted)
      MergeUpdate(heroes->heroDebrisDataList, stack.statusType, HeroDebrisData(stack), idOf);
    else if (auto held = std::ranges::find(heroes->heroDebrisDataList, stack.key, [](auto& one) { return one->Key(); });
             stack.statusType == UpdateKind::Changed && held != heroes->heroDebrisDataList.end())
      (*held)->heroDebrisServerData.count = stack.count;
    else
      MergeUpdate(heroes->heroDebrisDataList, stack.statusType, HeroDebrisData(stack), &HeroDebrisData::Key);
  // Sent once after the loop, when every stack of the message has been merged.
  DynamicDataCenter::ReceiveData(EmDataType::FRAGMENT_IN_SLOT);
}

Ptr<HeroDebrisData> GetHeroDebrisDataByIndex(int index) {
  return index >= 0 && index < GetHeroDebrisDataCount() ? GetHeroDebrisData()[static_cast<size_t>(index)] : nullptr;
}
Ptr<HeroDebrisData> GetHeroDebrisDataByID(int fragmentId) {
  for (auto& stack : heroes->heroDebrisDataList)
    if (stack->heroDebrisServerData.heroFragmentId == fragmentId) return stack;
  return nullptr;
}
int GetHeroDebrisCountByID(int fragmentId) {
  auto stack = GetHeroDebrisDataByID(fragmentId);
  return stack ? stack->heroDebrisServerData.count : 0;
}
std::vector<Ptr<HeroDebrisData>> GetCanComposeDebrisData() {
  return Where(heroes->heroDebrisDataList, [](auto& stack) {
    constexpr int least = 4;
    // CouldCompound has to come first, as it rules out a null row.
    return stack.CouldCompound() && stack.heroDebrisTmpl->star > least;
  });
}
int GetFisrtCompoundableFramentIndex() {
  auto& stacks = heroes->heroDebrisDataList;
  auto first = std::ranges::find_if(stacks, [](auto& stack) { return stack->CouldCompound(); });
  // Straight after SortHeroDebrisList this is 0 or -1, since the compoundable stacks then stand in
  // front.
  return first == stacks.end() ? -1 : static_cast<int>(first - stacks.begin());
}
namespace {
struct Composing {
  int compoundedHeroCount = 0;  // new heroes that the next lists will bring
  Asked asked;
};
PerPlayer<Composing> composing;
}  // namespace
void CompoundHero(int64_t fragmentsKey, int count) {
  *composing = {.compoundedHeroCount = count, .asked = HeronewCGMessage::CG_Compose_HeroInfo(count, fragmentsKey)};
}
void OnPanelOpened() {
  *composing = {};
  heroes->equipmentChangedHeroKey = 0;
}
bool IsComposed() {
  // Each true answer uses up one hero: after a request for 2 the answers are true, true, false.
  // Ask once per new hero.
  if (composing->asked.WasRefused() || composing->compoundedHeroCount < 1) return false;
  --composing->compoundedHeroCount;
  return true;
}
void SortHeroDebrisList() {
  std::ranges::stable_sort(heroes->heroDebrisDataList, std::greater(), [](auto& stack) {
    auto& told = stack->heroDebrisServerData;
    // Compared from left to right, larger first: 50 fragments that are enough stand before 90 that
    // are not.
    return std::tuple(stack->CouldCompound(), told.count, told.heroFragmentId);
  });
}
}  // namespace HeroDataCenter

KEEPS(HERO_DEBRIS_DATA_LIST, [](int kind, int id) -> std::optional<int64_t> {
  // Other kinds get no answer, which differs from a count of 0.
  if (kind != ItemKinds::HeroDebris && kind != ItemKinds::HeroDebrisNotSingle) return std::nullopt;
  return HeroDataCenter::GetHeroDebrisCountByID(id);
});
