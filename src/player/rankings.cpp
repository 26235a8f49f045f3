/*
 * Passes ranking replies on as events that carry the message itself, for the screens to read. Only
 * the player's arena place is stored, so that it can be read later without a message.
 */
#include "player/rankings.h"

#include "net/data_bus.h"
#include "player/ids.h"

using namespace Rankings;

PerPlayer<RankingDataCenter::Ranks> RankingDataCenter::ranks;

namespace RankGCHandler {
// Sends the message as an event.
template <DataType type, class Message>
static void Tell(const Ptr<Message>& message) {
  DynamicDataCenter::ReceiveData(type, message);
}
static void GC_Self_Rank(const Ptr<GC_Self_Rank_Msg>& message) {
  // Places in other rankings go out with the event alone. The place is stored first, so listeners
  // already find the new one.
  if (message->rankType >= PvpLowRanking && message->rankType <= PvpAdvanceRanking)
    RankingDataCenter::ranks->selfPvpRank = message->rank;
  DynamicDataCenter::ReceiveData(EmDataType::RANKING_SELF, message);
}
static void GC_EquipOrnamentsShow_Rank(const Ptr<GC_EquipOrnamentsShow_Rank_Msg>& message) {
  // A type outside the equipment range is sent as ornaments.
  bool isEquipment = message->rankType >= EquipLowRanking && message->rankType <= EquipAdvanceRanking;
  DynamicDataCenter::ReceiveData(isEquipment ? EmDataType::RANKING_EQUIPMENT : EmDataType::RANKING_ORNAMNET, message);
}
}  // namespace RankGCHandler

MESSAGES(RankGCMessage);
void RankGCMessage::CollectObservers() {
  using namespace RankGCHandler;
  using namespace EmDataType;
  On(Tell<RANKING_SHOW, GC_Show_Rank_Msg>);
  On(GC_Self_Rank);
  On(Tell<RANKING_HERO, GC_HeroShow_Rank_Msg>);
  On(GC_EquipOrnamentsShow_Rank);
  On(Tell<RANKING_ELITECOPY, GC_ElisitcopyShow_Rank_Msg>);
  On(Tell<RankingNew_GC_HeroCampShow_Rank, GC_HeroCampShow_Rank_Msg>);
  On(Tell<RankingNew_GC_Rank_Task_Show, GC_Rank_Task_Show_Msg>);
  On(Tell<RankingNew_GC_Rank_Task_Detial_Show, GC_Rank_Task_Detial_Show_Msg>);
  On(Tell<RankingNew_GC_Rank_Info_Show, GC_Rank_Info_Show_Msg>);
  // Shares its event with the elite copy list above, so listeners must tell the two apart by the
  // message's type, as RankRowsOf does.
  On(Tell<RANKING_ELITECOPY, GC_TowerShow_Rank_Msg>);
}
