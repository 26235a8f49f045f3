/*
 * Puts together the portraits that a player may use, lets him choose one, and takes back those
 * whose time is over. Portraits from heroes aren't stored: HeadsOf derives them from everOwned on
 * each call, and only the timed ones are kept with their end. At login Expire runs before
 * TellHeads, so that the list sent no longer contains what has just run out.
 */
#include "player/granted_rewards.h"
#include "player/portraits.h"
#include "player/role_messages.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/shared/role.h"

COMES_UNASKED(GC_Update_Head_Msg);

// The player can use the portraits of all heroes that he has ever owned, and others that he was given for a limited time.

namespace {
struct TimedHeads {
  std::vector<HeadBean> heads;
};
std::vector<HeadBean> HeadsOf(const OwnedHeroes& owned, const TimedHeads& timed) {
  auto heads = timed.heads;
  // Several forms can share a picture, and the set lists it once. It is also sorted, so the first
  // lasting portrait, which Expire falls back on, is the one with the lowest id.
  std::set<int32_t> pictures;
  for (int id : owned.everOwned)
    if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(id)) pictures.insert(hero->piture);
  // Pictures without a row in the portrait table are left out.
  for (int picture : pictures)
    if (PlayerHeadPortraitTemplateVODataCenter::CheckHasID(picture)) heads.push_back({.headId = picture});
  return heads;
}
void TellHeads(const OwnedHeroes& owned, const TimedHeads& timed) {
  Reply(GC_Update_Head_Msg{.status = 1, .headBeanList = HeadsOf(owned, timed)});
}
// Removes expired portraits. If the player uses one of them he gets a hero's portrait instead.
void Expire(TimedHeads& timed, const OwnedHeroes& owned, RoleInfoBean& role) {
  GC_Update_Head_Msg over{.status = 3};
  for (auto& head : timed.heads)
    if (head.endTime <= Now()) over.headBeanList.push_back(head);
  // Runs after the expired entries were copied, because both the message and the test of the
  // player's image need them.
  std::erase_if(timed.heads, [](auto& head) { return head.endTime <= Now(); });
  // With no timed portraits passed in, only those from heroes remain. If there are none, the
  // player's image stays as it is.
  auto lasting = HeadsOf(owned, {});
  if (std::ranges::count(over.headBeanList, role.image, &HeadBean::headId) > 0 && !lasting.empty())
    role.image = lasting.front().headId;
  // Sent even when nothing has expired; the list is then empty.
  Reply(over);
}
}  // namespace

AT_LOGIN(OwnedHeroes& owned, TimedHeads& timed, RoleInfoBean& role) {
  Expire(timed, owned, role);
  TellHeads(owned, timed);
}
CHANGED(OwnedHeroes& owned, const TimedHeads& timed) { TellHeads(owned, timed); }
CHANGED(TimedHeads& timed, const OwnedHeroes& owned) { TellHeads(owned, timed); }

ON(RoleCGMessage::CG_Update_Head, TimedHeads& timed, const OwnedHeroes& owned, RoleInfoBean& role) { Expire(timed, owned, role); }
ON(RoleCGMessage::CG_Change_HeadIcon, RoleInfoBean& role, const OwnedHeroes& owned, const TimedHeads& timed, int32_t headId) {
  auto heads = HeadsOf(owned, timed);
  bool isOwned = std::any_of(heads.begin(), heads.end(), [&](auto& head) { return head.headId == headId; });
  if (isOwned) role.image = headId;
  // On a refusal the image is unchanged and the client gets -4.
  Reply(GC_Change_HeadIcon_Msg{.feedback = isOwned ? 0 : -4});
}

// Using another item for the same portrait extends its time.
AT_START {
  auto hang = [](const ItemTemplateVO& item, int count) {
    auto row = PlayerHeadPortraitTemplateVODataCenter::GetTemplateVO(item.useID, true);
    auto& heads = Me().Get<TimedHeads>().heads;
    auto held = std::ranges::find(heads, item.useID, &HeadBean::headId);
    // Inserting may move the vector's contents, so the iterator is replaced by the one that insert
    // returns.
    if (held == heads.end()) held = heads.insert(held, {.headId = item.useID});
    // The time is added to what is left, or to the present if the old end has passed. With a
    // limitTime of 7 and two items, a portrait with 3 days left lasts 17 days from now, and a
    // lapsed one 14.
    held->endTime = std::max(held->endTime, Now()) + count * row->limitTime * day;
    Reply(GC_Sys_Reward_Msg{.rewardList = {Make<RewardData>(RewardData{ItemKinds::LimitHeadIcon, item.itmeID, count})}});
  };
  itemUses.emplace(ItemKinds::LimitHeadIcon, hang);
}
