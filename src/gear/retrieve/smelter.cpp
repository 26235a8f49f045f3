#include "gear/retrieve/smelter.h"

#include "gear/retrieve/ids.h"
#include "net/data_bus.h"

template <DataType type, class Message>
static void Tell(Ptr<Message> message) {
  DynamicDataCenter::ReceiveData(type, message);
}
MESSAGES(SmelterGCMessage);
void SmelterGCMessage::CollectObservers() {
  On(Tell<EmDataType::RETRIEVE_SPLIT, GC_Smelter_Decompose_Msg>);
  On(Tell<EmDataType::RETRIEVE_REBRON, GC_Smelter_Recover_Msg>);
  On(Tell<EmDataType::RETRIEVE_SHOW_SPLIT, GC_Smelter_Show_Decompose_Msg>);
  On(Tell<EmDataType::RETRIEVE_SHOW_REBRON, GC_Smelter_Show_Recover_Msg>);
}
