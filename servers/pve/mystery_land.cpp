/*
 * Sends one hero along a path of places, where he picks up awards and meets incidents. The player
 * selects a hero, pays strength to roll a die, walks its steps one request at a time and settles
 * an incident before going on. At the last place he can pay diamonds to start over. LandWalk holds
 * the position, while the strength lies in RoleResBean. The handlers fetch the walk through
 * Running, which replaces it when a new round of the activity has begun.
 */
#include "commerce/mystery/mystery_land.h"
#include "commerce/activity/activity_requests.h"

#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/draw.h"
#include "servers/hero/heroes.h"
#include "servers/refused.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"

// The path of the mystery land. Strength is a currency, so gifts can give it too.

namespace {
struct LandWalk {
  int64_t round = 0;  // the activity's round; 0: it is over
  // A hero of 0 means that none was selected yet. growsAt is the time when the next point of
  // strength is due, and it means nothing while the strength is full.
  int64_t hero = 0, growsAt = 0;
  // Purchases and restarts of today, steps left from the last roll, the current place, and the
  // event that waits for an answer, with 0 for none.
  int32_t bought = 0, resets = 0, steps = 0, point = 1, incident = 0;
  int32_t fullStrength = 0;  // the hero's highest strength
};
constexpr int64_t growth = 10 * 60'000;
const CampaignConstants& Rules() { return StaticDataCenter::GetConstVO()->campaign; }
int32_t& Strength() { return Me().Get<RoleResBean>().treasure; }
// Expects a row for the point. This holds as long as point is 1 or comes from a nextPointId of the
// table.
const MysteryLandPathTemplateVO& PlaceOf(const LandWalk& walk) {
  return *MysteryLandPathTemplateVODataCenter::GetTemplateVO(walk.point);
}

// The highest strength depends on the hero's stars. If he is used up, the walk goes on with the old value; otherwise players
// could restart for free.
void MeasureStrength(LandWalk& walk) {
  auto& heroes = Me().Get<OwnedHeroes>().heroes;
  auto hero = std::ranges::find(heroes, walk.hero, &HeroAttributeBean::key);
  if (hero == heroes.end()) return;
  int star = HeroTemplateVODataCenter::GetTemplateVO(hero->heroId)->star;
  walk.fullStrength = MysteryLandHeroTemplateVODataCenter::GetTemplateVO(star)->lifeNum;
}
// Regains strength for the time passed. Returns the milliseconds until the next point.
int64_t Grow(LandWalk& walk) {
  if (walk.hero == 0) return 0;
  // Catches up on points that fell due since the last call. If growsAt was 12:00 and it is 12:25,
  // three points are added, growsAt becomes 12:30 and 5 minutes are returned. Strength above the
  // maximum, as after a purchase, stays but doesn't grow.
  for (; Strength() < walk.fullStrength && Now() >= walk.growsAt; walk.growsAt += growth) ++Strength();
  return Strength() < walk.fullStrength ? walk.growsAt - Now() : 0;
}
bool IsLandOpen() { return FindActivity(ActivityTypes::MYSTERY_LAND); }
// The player's walk. It can go on after the activity has ended.
LandWalk& Running() {
  auto* activity = FindActivity(ActivityTypes::MYSTERY_LAND);
  auto& walk = Me().Get<LandWalk>();
  // The start time identifies a round. Another one discards the hero and the position; without an
  // activity the old walk is kept.
  if (activity && walk.round != activity->Begins()) walk = {.round = activity->Begins()};
  MeasureStrength(walk);
  return walk;
}
int32_t Meet(const MysteryLandPathTemplateVO& place) {
  constexpr int chance = 60;
  // An incident happens in 60 of 100 cases, and never at a place without a box.
  if (place.eventBoxId.empty() || Roll(1, 100) > chance) return 0;
  int type = Draw(place.eventBoxId);
  std::vector<int32_t> fitting;
  for (auto* row : MysteryLandEventTemplateVODataCenter::Rows())
    if (static_cast<int>(row->eventType) == type) fitting.push_back(row->eventId);
  // First a type is drawn and then one of its events. A type without events counts as no incident.
  return fitting.empty() ? 0 : Draw(fitting);
}
// An empty cost counts as paid.
bool PayIfAny(const RewardSlot& cost) { return !cost || Pay(cost); }
void Take(const RewardSlot& item, std::vector<RewardData>& shown) {
  if (!item) return;
  Give(item);
  shown.push_back({item.kind, item.id, item.count});
}
}  // namespace

KEEPS_KIND(ItemKinds::MysteryLandStrength, const RewardSlot&, int64_t by) { return Add(Strength(), by); }
// The price of a restart depends on resets, so it also falls back to the first one every day.
EVERY_DAY(LandWalk& walk) { walk.bought = walk.resets = 0; }

ON(ActivityCGMessage::CG_Show_Treasure_Data) {
  if (!IsLandOpen()) return Reply(GC_Show_Treasure_Data_Msg{.feedback = Refused::NotNow});
  auto& walk = Running();
  // Must come before the reply is filled, because it raises the strength that is shown there.
  int64_t left = Grow(walk);
  Reply(GC_Show_Treasure_Data_Msg{.treasure = Strength(),
                                  .buyNum = walk.bought,
                                  .resetNum = walk.resets,
                                  .dice = walk.steps,
                                  .point = walk.point,
                                  .moldeId = walk.incident,
                                  .heroKey = walk.hero,
                                  .lastTime = left});
}
ON(ActivityCGMessage::CG_Select_Hero, int64_t heroKey) {
  auto& walk = Running();
  if (!IsLandOpen() || walk.hero != 0) return Reply(GC_Select_Hero_Msg{.feedback = Refused::NotNow});
  walk.hero = Me().Get<OwnedHeroes>().Find(heroKey).key;
  walk.point = 1;
  MeasureStrength(walk);
  // Fills the strength up but takes nothing away: with a maximum of 5, a player who has 7 keeps 7.
  Strength() = std::max(Strength(), walk.fullStrength);
  Reply(GC_Select_Hero_Msg{.treasure = Strength(), .heroKey = heroKey});
}
ON(ActivityCGMessage::CG_Play_Dice) {
  auto& walk = Running();
  // Asked before paying, since the strength may no longer be full afterwards.
  bool wasFull = Grow(walk) == 0;
  if (walk.hero == 0 || walk.steps > 0 || walk.incident || PlaceOf(walk).IsLast() ||
      !Pay({ItemKinds::MysteryLandStrength, 0, Rules().mysteryLandCostLife}))
    return Reply(GC_Play_Dice_Msg{.feedback = Refused::NotNow});
  // At full strength growsAt has stood still and may be long past. Without a new start the point
  // just paid would come back at once. A countdown that is already running goes on.
  if (wasFull) walk.growsAt = Now() + growth;
  walk.steps = Roll(1, 6);
  Reply(GC_Play_Dice_Msg{.dice = walk.steps, .treasure = Strength(), .lastTime = Grow(walk)});
}
// Moves by one place, so a roll of 4 takes four requests, and each names one of the places that
// follow.
ON(ActivityCGMessage::CG_Play_Blocking, int32_t point) {
  auto& walk = Running();
  if (walk.steps <= 0 || walk.incident || std::ranges::count(PlaceOf(walk).nextPointId, point) == 0)
    return Reply(GC_Play_Blocking_Msg{.feedback = Refused::NotNow});
  walk.point = point;
  auto& place = PlaceOf(walk);
  // The last place ends the walk: steps that are left are dropped, and no incident happens there.
  walk.steps = place.IsLast() ? 0 : walk.steps - 1;
  walk.incident = place.IsLast() ? 0 : Meet(place);
  GC_Play_Blocking_Msg told{.dice = walk.steps, .point = point, .moldeId = walk.incident};
  Take(place.award, told.list);
  Reply(told);
}
ON(ActivityCGMessage::CG_Select_Incident, int32_t point, int32_t incident, int32_t choice) {
  auto& walk = Running();
  auto row = MysteryLandEventTemplateVODataCenter::GetTemplateVO(walk.incident);
  // Then `choice` stands for rock, paper or scissors.
  bool fights = row && row->eventType == EmMysteryLandEvent::Rob && choice > 1;
  bool isOffered = row && choice >= 1 && choice <= (fights ? int{GC_Select_Incident_Msg::Paper} : row->ChoiceCount());
  // Choices count from 1. In a fight the cost and the gain are those of the second choice,
  // whatever the player shows. Paying stands last, so a refused answer costs nothing.
  if (point != walk.point || incident != walk.incident || !isOffered || !PayIfAny(row->CostOf(fights ? 2 : choice)))
    return Reply(GC_Select_Incident_Msg{.feedback = Refused::NotNow});
  // The incident is over even if the fight is lost, and the walk can go on.
  walk.incident = 0;
  GC_Select_Incident_Msg told{.dice = walk.steps, .point = point, .moldeId = incident, .C_result = choice};
  if (fights) told.S_result = Roll(GC_Select_Incident_Msg::Rock, GC_Select_Incident_Msg::Paper);
  if (!fights || told.IsWon()) Take(row->choices[fights ? 1 : static_cast<size_t>(choice) - 1].take, told.list);
  Reply(told);
}
ON(ActivityCGMessage::CG_Reset_Treasure) {
  auto& walk = Running();
  if (!IsLandOpen() || !PlaceOf(walk).IsLast() ||
      !Pay({ItemKinds::Diamond, 0, MysteryLandBuyTemplateVO::PriceOf(walk.resets + 1)}))
    return Reply(GC_Reset_Treasure_Msg{.feedback = Refused::NotNow});
  // Keeps the round and the counters of the day, and sets the rest to its start values. The player
  // has to select a hero again. His strength isn't part of the walk and remains.
  walk = {.round = walk.round, .bought = walk.bought, .resets = walk.resets + 1};
  Reply(GC_Reset_Treasure_Msg{.resetNum = walk.resets, .treasure = Strength()});
}
ON(ActivityCGMessage::CG_Buy_Treasure, int32_t count) {
  auto& walk = Running();
  // Multiplied in 64 bits, because count is checked only in the next line. At 2 diamonds a point
  // and 10 points a pack, 3 packs cost 60 diamonds and bring 30 points.
  int64_t price = int64_t{Rules().mysteryLandBuyLifeCost} * Rules().mysteryLandBuyLifeNum * count;
  if (walk.hero == 0 || count < 1 || count > 100 || !Pay({ItemKinds::Diamond, 0, static_cast<int>(price)}))
    return Reply(GC_Buy_Treasure_Msg{.feedback = Refused::NotNow});
  walk.bought += count;
  Strength() += Rules().mysteryLandBuyLifeNum * count;
  Reply(GC_Buy_Treasure_Msg{.buyNum = walk.bought, .treasure = Strength(), .lastTime = Grow(walk)});
}
