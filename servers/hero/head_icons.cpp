#include "player/portraits.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/shared/role.h"

// A player may wear the portrait of every hero that was ever his, and for a time what he was given.

namespace {
struct TimedHeads {
  std::vector<HeadBean> heads;
};
std::vector<HeadBean> HeadsOf(const OwnedHeroes& owned, const TimedHeads& timed) {
  auto heads = timed.heads;
  std::set<int32_t> pictures;
  for (int id : owned.everOwned)
    if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(id)) pictures.insert(hero->piture);
  for (int picture : pictures)
    if (PlayerHeadPortraitTemplateVODataCenter::CheckHasID(picture)) heads.push_back({.headId = picture});
  return heads;
}
void TellHeads(const OwnedHeroes& owned, const TimedHeads& timed) {
  Reply(13036, GC_Update_Head_Msg{.status = 1, .headBeanList = HeadsOf(owned, timed)});
}
// Takes back those whose time is over; who wears one gets a hero's again.
void Expire(TimedHeads& timed, const OwnedHeroes& owned, RoleInfoBean& role) {
  GC_Update_Head_Msg over{.status = 3};
  for (auto& head : timed.heads)
    if (head.endTime <= Now()) over.headBeanList.push_back(head);
  std::erase_if(timed.heads, [](auto& head) { return head.endTime <= Now(); });
  auto lasting = HeadsOf(owned, {});
  if (std::ranges::count(over.headBeanList, role.image, &HeadBean::headId) > 0 && !lasting.empty())
    role.image = lasting.front().headId;
  Reply(13036, over);
}
}  // namespace

AT_LOGIN(OwnedHeroes& owned, TimedHeads& timed, RoleInfoBean& role) {
  Expire(timed, owned, role);
  TellHeads(owned, timed);
}
CHANGED(OwnedHeroes& owned, const TimedHeads& timed) { TellHeads(owned, timed); }
CHANGED(TimedHeads& timed, const OwnedHeroes& owned) { TellHeads(owned, timed); }

ON(13035, TimedHeads& timed, const OwnedHeroes& owned, RoleInfoBean& role) { Expire(timed, owned, role); }
ON(13017, RoleInfoBean& role, const OwnedHeroes& owned, const TimedHeads& timed, int32_t headId) {
  auto heads = HeadsOf(owned, timed);
  bool isOwned = std::any_of(heads.begin(), heads.end(), [&](auto& head) { return head.headId == headId; });
  if (isOwned) role.image = headId;
  Reply(13018, Done{.feedback = isOwned ? 0 : -4});
}

KEEPS_KIND(ItemKinds::LimitHeadIcon, const RewardSlot& what, int64_t by) {
  auto row = PlayerHeadPortraitTemplateVODataCenter::GetTemplateVO(what.id, true);
  if (!row || by < 1) return false;
  auto& heads = Me().Get<TimedHeads>().heads;
  auto held = std::find_if(heads.begin(), heads.end(), [&](auto& head) { return head.headId == what.id; });
  if (held == heads.end()) held = heads.insert(held, {.headId = what.id, .endTime = Now()});
  held->endTime += by * row->limitTime * 24 * 3600 * 1000;
  return true;
}
