/*
 * Sends chat messages through the receiver of 13416 and checks that each channel keeps its newest
 * lines in order of time, until the session is left. The table loaded here leaves room for three
 * world lines and one club line.
 */
#include "player/world_chat.h"

#include <gtest/gtest.h>

#include "staticdata/table.h"

namespace {
TEST(WorldChat, KeepsTheNewestLinesOfEachChannel) {
  using namespace SystemDataCenter;
  Session::Leave();
  auto say = [](std::initializer_list<std::pair<int, int64_t>> lines) {
    GC_WorldOut_Content_Msg msg{.feedback = 1000, .freeTime = 3};
    for (auto [channel, time] : lines)
      msg.worldOutList.push_back(Make<WorldOut>(WorldOut{.msgtype = channel, .creatTime = time}));
    // Writing the message and reading it back takes the same way as one from the network.
    BytesWriter writer;
    writer.Write(msg);
    MsgReader reader(writer.Bytes());
    GCMessage::GetObservers().at(13416).read(reader);
  };
  auto times = [](EmTalkMsgType channel) {
    std::vector<int64_t> all;
    for (auto& line : chat->lists[static_cast<size_t>(channel)]) all.push_back(line->_data->creatTime);
    return all;
  };
  Table::Load({{"constantTemplateVO", "id,useHornCount,clubHornCount\n1,3,1\n"}});
  say({{0, 5}, {0, 2}, {9, 1}, {2, 4}});
  EXPECT_FALSE(chat->hasNewClubMsg);
  say({{0, 3}, {1, 1}, {0, 7}, {1, 8}});
  // World got 5, 2, 3 and 7; 2 is the oldest and has to go.
  EXPECT_EQ(times(EmTalkMsgType::World), (std::vector<int64_t>{3, 5, 7}));
  EXPECT_EQ(times(EmTalkMsgType::Club), std::vector<int64_t>{8});
  EXPECT_EQ(times(EmTalkMsgType::RedPacket), std::vector<int64_t>{4});
  EXPECT_TRUE(chat->hasNewClubMsg);
  EXPECT_EQ(chat->freeChatTimes, 3);
  Session::Leave();
  EXPECT_TRUE(times(EmTalkMsgType::World).empty());
}
}  // namespace
