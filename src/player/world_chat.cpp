/*
 * Sorts the chat lines from the server into one list per channel, numbers them and keeps the
 * newest of each list. The handler updates the lists before it announces the message, so listeners
 * find the new lines in place.
 */
#include "player/world_chat.h"

#include "net/data_bus.h"
#include "net/messages.h"
#include "player/ids.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "staticdata/static_data_center.h"

namespace SystemDataCenter {
PerPlayer<Chat> chat;

void SetworldRedPacketRequestTime(int64_t timestamp) {
  chat->worldRedPacketRequestTime = MUtils::GetDateTimeByJAVALong(timestamp);
  DynamicDataCenter::ReceiveData(EmDataType::worldRedPacketRequestTime);
}

// The name is put before the text, so "Foxes" and "Join us" become "[Foxes]Join us"; the club's id
// travels in the link.
Asked ClubAdvertisment(int32_t clubId, const std::string& clubName, const std::string& content) {
  constexpr int club = 2;
  return WorldOutCGMessage::CG_Send_WorldOut(EmTalkMsgType::ClubJoin, Str('[', clubName, ']', content),
                                             {.type = club, .intParamList = {clubId}}, true);
}

static void WorldOutContent(const GC_WorldOut_Content_Msg& msg) {
  constexpr int32_t lastId = 10'001;
  static int32_t worldOutCounter = 0;
  // Lines that come during the login aren't new.
  bool entering = Main::prevState == Main::GS_LOGIN && LoadingManager::IsLoading();
  chat->freeChatTimes = msg.freeTime;
  for (auto& line : msg.worldOutList) {
    auto channel = static_cast<size_t>(line->msgtype);
    // A negative type becomes a huge index when it is cast, so this check drops it too.
    if (channel >= chat->lists.size()) continue;
    // One counter serves all channels, so lines in different lists don't share a number until it
    // wraps.
    worldOutCounter = worldOutCounter == lastId ? 1 : worldOutCounter + 1;
    chat->lists[channel].push_back(Make<WorldOutEx>(line, worldOutCounter));
    if (channel == static_cast<size_t>(EmTalkMsgType::Club) && !entering) chat->hasNewClubMsg = true;
  }
  for (size_t channel = 0; channel < chat->lists.size(); ++channel) {
    auto& list = chat->lists[channel];
    // Stable, so lines with equal times stay in the order in which they came.
    std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) { return a->_data->creatTime < b->_data->creatTime; });
    auto& kept = StaticDataCenter::GetConstVO()->social;
    auto bound =
        static_cast<size_t>(channel == static_cast<size_t>(EmTalkMsgType::Club) ? kept.clubHornCount : kept.useHornCount);
    // The oldest lines are in front: with 53 lines and a bound of 50, the first 3 go.
    if (list.size() > bound) list.erase(list.begin(), list.end() - static_cast<ptrdiff_t>(bound));
  }
}
}  // namespace SystemDataCenter

namespace SystemGCHandler {
static void GC_Send_WorldOut() {
  // Cleared by the reply, so that the next line doesn't link the same hero again.
  SystemDataCenter::chat->shareHeroKey = 0;
  DynamicDataCenter::ReceiveSubData(EmDataType::UseHornSendResult);
}
static void GC_WorldOut_Content(const Ptr<GC_WorldOut_Content_Msg>& msg) {
  SystemDataCenter::WorldOutContent(*msg);
  DynamicDataCenter::ReceiveData(EmDataType::UseHornContent, msg);
}
}  // namespace SystemGCHandler

MESSAGES(WorldOutGCMessage);
void WorldOutGCMessage::CollectObservers() {
  On<GC_Send_WorldOut_Msg>(SystemGCHandler::GC_Send_WorldOut);
  On(SystemGCHandler::GC_WorldOut_Content);
}
