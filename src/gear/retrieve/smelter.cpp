/*
 * Passes the smelter's answers on as data events, and remembers what was sent for rebirth until
 * the answer comes. BeginAnew has to run before that answer, because GC_Smelter_Recover learns
 * from its list which pieces to update.
 */
#include "gear/retrieve/smelter.h"

#include "gear/retrieve/ids.h"
#include "hero/rebirth.h"
#include "net/data_bus.h"
#include "player/equip_refine.h"
#include "player/ids.h"

static PerPlayer<std::vector<SmelterInfo>> beginning;  // the things of the last request
void BeginAnew(const std::vector<SmelterInfo>& things, Asked asked) {
  *beginning = things;
  // Replaces the whole record, so no hero keys of an earlier request remain.
  auto& reborn = *HeroDataCenter::rebirth = {.asked = asked};
  for (auto& thing : things)
    if (thing.itemType == ItemKinds::Hero) reborn.keys.insert(thing.key);
}
static void GC_Smelter_Recover(Ptr<GC_Smelter_Recover_Msg> message) {
  // Taking the list also empties it, so a further answer erases nothing. The refinements go before
  // the events, so that listeners already find them gone.
  for (auto& thing : std::exchange(*beginning, {}))
    if (thing.itemType == ItemKinds::EquipmentAndDebris) BagDataCenter::equipRefineData->erase(thing.key);
  DynamicDataCenter::ReceiveData(EmDataType::EQUIP_REFINE_DATA);
  DynamicDataCenter::ReceiveData(EmDataType::RETRIEVE_REBRON, message);
}
template <DataType type, class Message>
static void Tell(Ptr<Message> message) {
  DynamicDataCenter::ReceiveData(type, message);
}
MESSAGES(SmelterGCMessage);
void SmelterGCMessage::CollectObservers() {
  On(Tell<EmDataType::RETRIEVE_SPLIT, GC_Smelter_Decompose_Msg>);
  On(GC_Smelter_Recover);
  On(Tell<EmDataType::RETRIEVE_SHOW_SPLIT, GC_Smelter_Show_Decompose_Msg>);
  On(Tell<EmDataType::RETRIEVE_SHOW_REBRON, GC_Smelter_Show_Recover_Msg>);
}
