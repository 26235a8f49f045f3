#include "gear/retrieve/smelter.h"

#include "gear/retrieve/ids.h"
#include "net/data_bus.h"

Asked SmelterCGMessage::CG_Smelter_Decompose(ERetrieveItemType smelter, const List& smelterList, bool needWait) {
  return Send(13200, needWait, smelter, smelterList);
}
Asked SmelterCGMessage::CG_Smelter_Recover(ERetrieveItemType smelter, const List& smelterList, bool needWait) {
  return Send(13202, needWait, smelter, smelterList);
}
Asked SmelterCGMessage::CG_Smelter_Show_Decompose(ERetrieveItemType smelter, const List& smelterList, bool needWait) {
  return Send(13204, needWait, smelter, smelterList);
}
Asked SmelterCGMessage::CG_Smelter_Show_Recover(ERetrieveItemType smelter, const List& smelterList, bool needWait) {
  return Send(13206, needWait, smelter, smelterList);
}

template <DataType type, class Message>
static void Tell(Ptr<Message> message) {
  DynamicDataCenter::ReceiveData(type, message);
}
MESSAGES(SmelterGCMessage);
void SmelterGCMessage::CollectObservers() {
  On(13201, Tell<EmDataType::RETRIEVE_SPLIT, GC_Smelter_Decompose_Msg>);
  On(13203, Tell<EmDataType::RETRIEVE_REBRON, GC_Smelter_Recover_Msg>);
  On(13205, Tell<EmDataType::RETRIEVE_SHOW_SPLIT, GC_Smelter_Show_Decompose_Msg>);
  On(13207, Tell<EmDataType::RETRIEVE_SHOW_REBRON, GC_Smelter_Show_Recover_Msg>);
}
