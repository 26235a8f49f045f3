/*
 * Keeps the state of the walk in land and brings it up to date from the server's messages. The
 * handlers that change land do so before they call the board or a dialog or raise MysteryLandData,
 * so whoever is told can read the new values. The reply to an incident is only passed on. The
 * functions at the top derive their answers from the same state and the static tables.
 */
#include "commerce/mystery/mystery_land.h"

#include "city/function_button.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/mystery/ids.h"
#include "commerce/mystery/mystery_panels.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "hero/hero_data_center.h"
#include "net/data_bus.h"
#include "staticdata/shared/function_ids.h"

OFFERED(Functions::MysteryLand, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::MYSTERY_LAND));

namespace MysteryLandDataCenter {
PerPlayer<Land> land;

Row<MysteryLandPathTemplateVO> Place() {
  // Point 0 means that the hero isn't there yet, and it is treated as the first field.
  return MysteryLandPathTemplateVODataCenter::GetTemplateVO(std::max(land->data.point, 1));
}
bool IsMysteryLandActive() {
  auto& board = MysteryLandMainPanel::instance;
  return board && board->isUIActive();
}
bool IsEnd() {
  auto place = Place();
  return land->data.heroKey != 0 && place && place->IsLast();
}
int FullStrength() {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(land->data.heroKey);
  auto row = hero ? MysteryLandHeroTemplateVODataCenter::GetTemplateVO(hero->heroTmpl->star, true) : nullptr;
  return row ? row->lifeNum : 0;
}
// Counts down locally from the last message: told 60000 ms, 15000 ms later it gives 45000, and
// never less than 0. The monotonic clock keeps changes of the device's time out of it.
int64_t UntilStrength() { return std::max<int64_t>(land->data.lastTime - (Clock::MonotonicMs() - land->toldAt), 0); }
// The price of the next reset: after two resets, that of the third.
int ResetPrice() { return MysteryLandBuyTemplateVO::PriceOf(land->data.resetNum + 1); }

int GetRandomEventId(int eventType, bool isPoint) {
  auto& random = Random::Decided();
  if (isPoint) {
    constexpr int chances = 10, wins = 1;
    auto place = MysteryLandPathTemplateVODataCenter::GetTemplateVO(eventType, true);
    // Whole excludes its upper bound, so this draws one of ten values and goes on for just one of
    // them. A point with fewer than two event types never has an incident.
    if (random.Whole(0, chances) != wins || !place || place->eventBoxId.size() < 2) return 0;
    // Replaces the point by one of its event types, so the search below works the same for both
    // uses.
    eventType = place->eventBoxId[static_cast<size_t>(random.Whole(0, static_cast<int>(place->eventBoxId.size())))];
  }
  std::vector<int> events;
  for (auto* row : MysteryLandEventTemplateVODataCenter::Rows())
    if (static_cast<int>(row->eventType) == eventType) events.push_back(row->eventId);
  // The test for an empty list must come first, as there would be nothing to draw from.
  return events.empty() ? 0 : events[static_cast<size_t>(random.Whole(0, static_cast<int>(events.size())))];
}

namespace {
// Both values belong together: UntilStrength would be wrong with a new countdown and an old
// toldAt.
void TakeTime(int64_t lastTime) {
  land->data.lastTime = lastTime;
  land->toldAt = Clock::MonotonicMs();
}
void Tell() { DynamicDataCenter::ReceiveData(EmDataType::MysteryLandData); }
MysteryLandMainPanel* Board() { return MysteryLandMainPanel::instance.Get(); }

void OnDataReceived(const GC_Show_Treasure_Data_Msg& told) {
  land->data = told;
  TakeTime(told.lastTime);
  Tell();
}
void OnSelectHeroResultReceived(const GC_Select_Hero_Msg& told) {
  land->data.heroKey = told.heroKey;
  land->data.treasure = told.treasure;
  // The message brings no point, so the walk starts at the first field here.
  land->data.point = 1;
  if (auto* board = Board()) board->OnSelectHeroSuccessed();
}
void OnDiceResultReceived(const GC_Play_Dice_Msg& told) {
  land->data.dice = told.dice;
  land->data.treasure = told.treasure;
  TakeTime(told.lastTime);
  if (auto* board = Board()) board->OnDiceDataRecevied(told.dice);
}
void OnSavePointResultReceived(const GC_Play_Blocking_Msg& told) {
  land->data.dice = told.dice;
  // Together with the point, this is what the dialogs later send back with the player's choice.
  land->data.moldeId = told.moldeId;
  land->data.point = told.point;
  if (auto* board = Board()) board->OnSavePointResultReceived(told);
}
void OnSelectIncidentResultReceived(const GC_Select_Incident_Msg& told) {
  // An open duel takes the reply before the board does. With neither on the screen, it is dropped.
  if (auto* duel = MysteryLandMorraPanel::instance.Get())
    duel->OnMorraResultReceived(told);
  else if (auto* board = Board())
    board->OnSelectIncidentResultReceived(told);
}
void OnResetResultReceived(const GC_Reset_Treasure_Msg& told) {
  // Fields that aren't named fall back to their defaults, so heroKey, dice and moldeId become 0
  // and nobody walks. buyNum is carried over by hand because the message doesn't bring it.
  land->data = {.treasure = told.treasure, .buyNum = land->data.buyNum, .resetNum = told.resetNum, .point = 1};
  if (auto* board = Board()) board->OnResetSuccessed();
  Tell();
}
void OnBuyStrengthResultReceived(const GC_Buy_Treasure_Msg& told) {
  land->data.buyNum = told.buyNum;
  land->data.treasure = told.treasure;
  TakeTime(told.lastTime);
  // The purchase dialog closes before the event goes out to the other listeners.
  if (auto* shop = MysteryLandQuickBuyPanel::instance.Get()) shop->OnBuySuccess();
  Tell();
}
}  // namespace
}  // namespace MysteryLandDataCenter

MESSAGES(MysteryLandGCMessage);
void MysteryLandGCMessage::CollectObservers() {
  using namespace MysteryLandDataCenter;
  On(OnDataReceived);
  On(OnSelectHeroResultReceived);
  On(OnDiceResultReceived);
  On(OnSavePointResultReceived);
  On(OnSelectIncidentResultReceived);
  On(OnResetResultReceived);
  On(OnBuyStrengthResultReceived);
}
