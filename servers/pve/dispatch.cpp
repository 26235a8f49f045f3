/*
 * Sends heroes to rooms and pays out what they have found when their time is over. Starting checks
 * the heroes, the room and the progress in the hymn, takes the price of a speed-up, marks the
 * heroes with the room and stores the entry with its starting time. Nothing runs in the meantime:
 * whether a room is done is calculated from that time when someone asks. Collecting or calling
 * back frees the heroes and removes the entry, but only collecting brings rewards.
 */
#include "pve/dispatch/dispatch_rooms.h"
#include "pve/elegy/elegy_messages.h"

#include "core/time.h"
#include "player/role_records.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pve/elegy.h"
#include "servers/refused.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/lost_hymn.h"

COMES_UNASKED(GC_Elegy_Auto_Red_Cd_Msg);

// Dispatch rooms, to which players send heroes for some hours.

namespace {
struct SentHeroes {
  // Holds at most one entry for each room, which CallHome and the search by room ID rely on.
  std::vector<ElegyAutoBean> rooms;
};
// The room must exist in the table, which is checked before an entry is stored. A speed-up doesn't
// shorten the time, it raises the gains.
int64_t DoneAt(const ElegyAutoBean& sent) {
  return sent.startTime + elegyAutoHouseTemplateVODataCenter::GetTemplateVO(sent.houseId)->totalTime;
}
ElegyAutoBean Told(ElegyAutoBean sent) {
  // Works on a copy, so the remaining time is sent but not stored.
  sent.cdTime = std::max<int64_t>(DoneAt(sent) - Now(), 0);
  return sent;
}
void TellFirst(const SentHeroes& sent) {
  auto first = std::ranges::min_element(sent.rooms, {}, DoneAt);
  // At least 1, because 0 would mean that no heroes are away.
  Reply(GC_Elegy_Auto_Red_Cd_Msg{.cdTime = first == sent.rooms.end() ? 0 : std::max<int64_t>(DoneAt(*first) - Now(), 1)});
}
int RoomsFor(HymnProgress& hymn) {
  // The largest of an empty list isn't defined, so a player without victories is measured by his
  // present outpost.
  int farthest = hymn.won.empty() ? hymn.Now() : std::ranges::max(hymn.won, {}, &ElegyHistoryBean::passId).passId;
  return elegyOutpostTemplateVODataCenter::GetTemplateVO(farthest)->houseNum;
}
bool PaySpeedUp(int32_t speedUp) {
  if (speedUp == 0) return true;
  auto row = elegyAutoPayTemplateVODataCenter::GetTemplateVO(speedUp);
  // Tries the normal price first and the replacement only if that fails. As this takes payment, it
  // must be the last condition of a start.
  return row && Me().Get<RoleInfoBean>().vipLv >= row->needVip && (Pay(row->price) || Pay(row->replace));
}
// Makes `times` random draws of what the room yields.
void DrawFinds(const elegyAutoHouseTemplateVO& room, bool isMain, int64_t times, std::vector<RewardSlot>& found) {
  std::vector<RewardSlot> output;
  // Each matching row goes in once, so no find is preferred. A room without such rows yields
  // nothing.
  for (auto* row : elegyAutoPreviewTemplateVODataCenter::Rows())
    if (row->houseID == room.ID && (row->main == 1) == isMain) output.push_back({row->itemType, row->itemID, 1});
  for (; times > 0 && !output.empty(); --times)
    AddTo(found, output[static_cast<size_t>(Roll(1, static_cast<int>(output.size()))) - 1]);
}
constexpr int whole = 10000;  // gains are in ten-thousandths
// How often the room yields something. The remainder becomes the chance of another time, so that no gain is lost.
int64_t TimesIn(int64_t time, int64_t gain, int64_t each) {
  // For a time of 7200, a gain of 12500 and one find per 3600, this gives 25000: two finds for
  // certain, and a third with a chance of 5000 in 10000.
  int64_t parts = time * gain / std::max<int64_t>(each, 1);
  return parts / whole + (Roll(1, whole) <= parts % whole);
}
std::vector<RewardSlot> FoundIn(const elegyAutoHouseTemplateVO& room, int32_t speedUp) {
  int day = TimeOfRealm().DayOfWeek();
  // The table counts the days from 1 to 7, so day 0 is looked up as 7.
  auto today = elegyAutoWeekTemplateVODataCenter::GetTemplateVO(day == 0 ? 7 : day);
  auto pay = elegyAutoPayTemplateVODataCenter::GetTemplateVO(speedUp);
  // The bonuses are added, not multiplied: 10000 + 2000 + 5000 makes 1.7 times the normal gain.
  // The weekday affects only the main finds.
  int64_t mainGain = whole + (today ? today->mainSpeedUp : 0) + (pay ? pay->mainSpeedUp : 0);
  int64_t viceGain = whole + (pay ? pay->viceSpeedUp : 0);
  std::vector<RewardSlot> found;
  DrawFinds(room, true, TimesIn(room.totalTime, mainGain, room.mainTime), found);
  DrawFinds(room, false, TimesIn(room.totalTime, viceGain, room.viceTime), found);
  return found;
}
void CallHome(const ElegyAutoBean& sent) {
  // Goes by the mark on the heroes, not by the list in the entry.
  for (auto& hero : Me().Get<OwnedHeroes>().heroes)
    if (hero.elegyAutoId == sent.houseId) {
      hero.elegyAutoId = 0;
      UpdateHero(hero);
    }
}
}  // namespace

AT_LOGIN(SentHeroes& sent) { TellFirst(sent); }
ON(ElegyCGMessage::CG_Elegy_Auto_Init, SentHeroes& sent) {
  GC_Elegy_Auto_Init_Msg told;
  for (auto& room : sent.rooms) told.elegyAutoBeanList.push_back(Told(room));
  Reply(told);
}
ON(ElegyCGMessage::CG_Elegy_Auto_Start, SentHeroes& sent, HymnProgress& hymn, ElegyAutoBean wanted) {
  auto room = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(wanted.houseId);
  auto& owned = Me().Get<OwnedHeroes>();
  std::set<HeroAttributeBean*> heroes;  // a set, so that no hero is sent twice
  std::vector<int> stars;
  // Empty places are skipped, and a hero named twice adds his stars only once.
  for (auto key : wanted.heroIdList)
    if (key && heroes.insert(&owned.Find(key)).second)
      stars.push_back(HeroTemplateVODataCenter::GetTemplateVO(owned.Find(key).heroId)->star);
  bool isFree = std::ranges::none_of(heroes, [](auto* hero) { return hero->elegyAutoId != 0; }) &&
                std::ranges::count(sent.rooms, wanted.houseId, &ElegyAutoBean::houseId) == 0;
  // The order matters. The room is tested before its fields are read, and the speed-up is paid
  // last, so a refused start costs nothing. The room's outpost must lie before the one the player
  // is fighting for.
  if (!room || room->outpostID >= hymn.Now() || !isFree || std::ssize(heroes) > room->maximum ||
      std::ssize(sent.rooms) >= RoomsFor(hymn) || !ZudadevOnHookDataCenter::WillDo(*room, stars) ||
      !PaySpeedUp(wanted.useItemType))
    return Reply(GC_Elegy_Auto_Start_Msg{.feedback = Refused::NotNow});
  for (auto* hero : heroes) {
    hero->elegyAutoId = room->ID;
    UpdateHero(*hero);
  }
  // Replaces whatever time the client sent.
  wanted.startTime = Now();
  sent.rooms.push_back(wanted);
  Reply(GC_Elegy_Auto_Start_Msg{.elegyAutoBean = Told(wanted)});
}
ON(ElegyCGMessage::CG_Elegy_Auto_Receieve_Reward, SentHeroes& sent, int32_t type, int32_t roomId) {
  auto room = std::ranges::find(sent.rooms, roomId, &ElegyAutoBean::houseId);
  bool isDone = room != sent.rooms.end() && DoneAt(*room) <= Now();
  // Heroes who have finished can't be called back, only collected: they may have finished while the player was asked.
  if (room == sent.rooms.end() || (type == ElegyCGMessage::Collect) != isDone)
    return Reply(GC_Elegy_Auto_Receieve_Reward_Msg{.feedback = Refused::NotNow});
  GC_Elegy_Auto_Receieve_Reward_Msg told{.type = type, .houseId = roomId};
  CallHome(*room);
  if (type == ElegyCGMessage::Collect) {
    // The entry is still needed here for its speed-up, so it is erased only after the finds are
    // drawn.
    auto found = FoundIn(*elegyAutoHouseTemplateVODataCenter::GetTemplateVO(roomId), room->useItemType);
    for (auto& one : found) told.mainRewardDataList.push_back({one.kind, one.id, one.count});
    GiveAndShow(found);
  }
  sent.rooms.erase(room);
  Reply(told);
}
