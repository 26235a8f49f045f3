#pragma once
#include <array>

#include "core/per_player.h"
#include "core/time.h"
#include "net/messages.h"

// The lines that players say to each other, as the System module brings them: one list for each channel.

enum class EmTalkMsgType { World, Club, RedPacket, Team, ClubJoin };

// What a chat line links to.
struct CommonParamBean {
  int32_t type = 0;  // 1 a hero, 2 a club, 3 a soul gem
  std::vector<int32_t> intParamList;
  std::vector<int64_t> longParamList;
  std::vector<std::string> stringParamList;
  Extension extension;
};
struct WorldOut {
  int32_t msgtype = 0;  // EmTalkMsgType, if this client knows the channel
  int32_t lv = 0;
  int64_t uid = 0;
  int32_t image = 0, headFrameId = 0, vip = 0;
  std::string name, content;
  int64_t giftKey = 0, creatTime = 0;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  CommonParamBean chatParam;
  Extension extension;
};
struct WorldOutEx {
  Ptr<WorldOut> _data;
  int32_t worldOutId = 0;  // the message's number in this session, from 1 to 10001 and again
  std::string translated;  // once a translation has come
};
struct GC_WorldOut_Content_Msg {
  static constexpr int16_t wireId = 13416;
  int32_t feedback = 0, freeTime = 0;
  std::vector<Ptr<WorldOut>> worldOutList;
  Extension extension;
};

struct GC_WorldOut_FreeTime_Msg {  // no server sends it yet
  int32_t freeTime = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Send_WorldOut_Msg = BareReply<13415>;

class WorldOutCGMessage : CGMessage {
 public:
  static constexpr Request<13414, EmTalkMsgType, std::string, CommonParamBean> CG_Send_WorldOut{"msgtype", "content",
                                                                                                "chatParamBean"};
};

namespace SystemDataCenter {
struct Chat {
  std::array<std::vector<Ptr<WorldOutEx>>, 5> lists;  // by channel, the oldest line first
  int32_t freeChatTimes = 0;                          // lines that cost nothing, as far as the server has said
  bool hasNewClubMsg = false;                         // lines of the club that its tab has not shown
  std::string useHornRemainContent;                   // words that the player has typed but not sent
  int64_t shareHeroKey = 0;                           // the hero that goes with the next line
  Ptr<WorldOut> curPickingRedInfo;                    // the red packet that is being opened
  DateTime worldRedPacketRequestTime;                 // from when on red packets are asked for
};
extern PerPlayer<Chat> chat;
void SetworldRedPacketRequestTime(int64_t timestamp);
// Asks everybody into the player's club, with a link that leads there.
Asked ClubAdvertisment(int32_t clubId, const std::string& clubName, const std::string& content);
}  // namespace SystemDataCenter
