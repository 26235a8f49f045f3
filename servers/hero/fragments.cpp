/*
 * Keeps the stacks of fragments and trades them: for heroes, for silver, or in return for
 * universal fragments. The client names a stack by its key, while prices and rewards name the
 * fragment by its id, so the handlers first translate one into the other with Stack. Payments and
 * gifts then reach ChangeCount through the two KEEPS_KIND handlers, and there the stacks are
 * changed and the client is told.
 */
#include "servers/hero/fragments.h"

#include "hero/hero_messages.h"
#include "player/granted_rewards.h"
#include "servers/draw.h"
#include "servers/hero/heroes.h"
#include "servers/promises.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/items.h"

COMES_UNASKED(GC_Update_HeroFragment_Info_Msg);
COMES_AT_LOGIN(GC_HeroFragment_ShowList_Msg);

// Hero fragments. There is one stack for each hero, and enough fragments make the hero.

namespace {
struct OwnedFragments {
  // Only grows, so the key of a deleted stack isn't given to a new one.
  int64_t lastKey = 0;
  std::vector<HeroFragmentMsgBean> stacks;
};
// Takes a copy, so the status goes to the client but isn't stored with the stack.
void Tell(HeroFragmentMsgBean stack, UpdateKind kind) {
  stack.statusType = kind;
  Reply(GC_Update_HeroFragment_Info_Msg{.updateHeroFragmentList = {stack}});
}
// Throws on an unknown key, so the handlers can use the result without a test.
HeroFragmentMsgBean& Stack(OwnedFragments& owned, int64_t key) {
  auto at = std::find_if(owned.stacks.begin(), owned.stacks.end(), [&](auto& stack) { return stack.key == key; });
  return at == owned.stacks.end() ? throw std::invalid_argument("the player has no such fragments") : *at;
}
bool ChangeCount(const RewardSlot& what, int64_t by) {
  auto& owned = Me().Get<OwnedFragments>();
  auto at = std::find_if(owned.stacks.begin(), owned.stacks.end(), [&](auto& stack) { return stack.heroFragmentId == what.id; });
  int32_t count = at == owned.stacks.end() ? 0 : at->count;
  // A fragment without a stack counts as 0. If Add refuses the sum, nothing has been changed or
  // told yet.
  if (!Add(count, by)) return false;
  if (at == owned.stacks.end()) {
    owned.stacks.push_back({.key = ++owned.lastKey, .heroFragmentId = what.id, .count = count});
    Tell(owned.stacks.back(), UpdateKind::Added);
    return true;
  }
  at->count = count;
  if (count > 0) {
    Tell(*at, UpdateKind::Changed);
  } else {
    // Must come before the erasure, after which the iterator no longer refers to this stack.
    Tell(*at, UpdateKind::Deleted);
    owned.stacks.erase(at);
  }
  return true;
}
// A random hero of this camp with this star, for fragments that belong to a camp.
int AnyOf(int camp, int star) {
  std::vector<int> heroes;
  // Only rows that are their own base form enter the draw, so an awakened form can't come out of
  // it.
  for (auto* row : HeroTemplateVODataCenter::Rows())
    if (row->campType == camp && row->star == star && row->heroID == row->baseheroID) heroes.push_back(row->heroID);
  return Draw(heroes);
}
}  // namespace

int32_t FragmentCount(int32_t id) {
  auto& stacks = Me().Get<OwnedFragments>().stacks;
  auto stack = std::ranges::find(stacks, id, &HeroFragmentMsgBean::heroFragmentId);
  return stack == stacks.end() ? 0 : stack->count;
}
int FragmentOf(int64_t key) { return Stack(Me().Get<OwnedFragments>(), key).heroFragmentId; }

// Both kinds share the same stacks, which are told apart by id alone.
KEEPS_KIND(ItemKinds::HeroDebris, const RewardSlot& what, int64_t by) { return ChangeCount(what, by); }
KEEPS_KIND(ItemKinds::HeroDebrisNotSingle, const RewardSlot& what, int64_t by) { return ChangeCount(what, by); }

AT_LOGIN(OwnedFragments& owned) { Reply(GC_HeroFragment_ShowList_Msg{.showHeroFragmentList = owned.stacks}); }

ON(HeronewCGMessage::CG_Compose_HeroInfo, OwnedFragments& owned, int32_t count, int64_t key) {
  int id = Stack(owned, key).heroFragmentId;
  auto row = HeroFragmentTemplateVODataCenter::GetTemplateVO(id, true);
  // The tests run from left to right, so Pay is reached only with a known fragment and a count
  // from 1 to mostAtOnce. With a synthesis of 30, three heroes cost 90 fragments.
  if (!row || count < 1 || count > mostAtOnce || !Pay({ItemKinds::HeroDebris, id, row->synthesis}, count)) return;
  std::map<int, int> composed;
  // Fragments of a camp draw anew for each hero, so five may become two of one and three of
  // another. The map groups them, and the client gets one entry for each form.
  for (int i = 0; i < count; ++i) ++composed[row->herocampType ? AnyOf(row->campType, row->star) : id / 100];
  enum { HeroComposed = 27 };
  GC_Sys_Reward_Msg told{.type = HeroComposed};
  for (auto [heroId, times] : composed) {
    for (int i = 0; i < times; ++i) GrantHero(heroId);
    told.rewardList.push_back(Make<RewardData>(RewardData{ItemKinds::Hero, heroId, times}));
  }
  Reply(told);
}
ON(HeronewCGMessage::CG_Convert_HeroFragment, OwnedFragments&, int32_t times, int32_t heroId) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  Row<UniversalFragmentTemplateVO> universal;
  // If several rows match, the last one is used. An unknown hero matches none, and the answer is
  // -1.
  for (auto* row : UniversalFragmentTemplateVODataCenter::Rows())
    if (hero && row->isGold == hero->reincarnation) universal = row;
  bool isDone = universal && times > 0 && Pay({ItemKinds::NormalItem, universal->universalFragmentID, times});
  // Turns the hero's id back into that of his fragment, the reverse of the division by 100 in
  // composing. Each universal fragment becomes one fragment.
  if (isDone) Give({ItemKinds::HeroDebris, heroId * 100, times});
  Reply(GC_Convert_HeroFragment_Msg{isDone ? 0 : -1});
}
ON(HeronewCGMessage::CG_Sell_Herofragment, OwnedFragments& owned, int64_t key, int32_t count) {
  int id = Stack(owned, key).heroFragmentId;
  auto row = HeroFragmentTemplateVODataCenter::GetTemplateVO(id, true);
  // A count below 1 is refused before Pay sees it.
  bool sold = row && count > 0 && Pay({ItemKinds::HeroDebris, id, count});
  if (sold) Give({ItemKinds::Silver, 0, row->thePrice}, count);
  Reply(GC_Sell_Herofragment_Msg{sold ? 0 : -1});
}
