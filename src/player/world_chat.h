#pragma once
#include <array>

#include "core/per_player.h"
#include "core/time.h"
#include "net/messages.h"

// The players' chat, with a list of lines for each channel.

enum class EmTalkMsgType { World, Club, RedPacket, Team, ClubJoin };

// The target of a link in a chat line.
struct CommonParamBean {
  int32_t type = 0;  // 1: a hero, 2: a club, 3: a soul gem
  std::vector<int32_t> intParamList;
  std::vector<int64_t> longParamList;
  std::vector<std::string> stringParamList;
  Extension extension;
};
struct WorldOut {
  int32_t msgtype = 0;  // an EmTalkMsgType; servers may use channels that this client doesn't know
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
  int32_t worldOutId = 0;  // the line's number in this session, from 1 to 10001 and then from 1 again
  std::string translated;  // empty until a translation has come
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
  int32_t freeChatTimes = 0;                          // free lines left today
  bool hasNewClubMsg = false;                         // the club's tab has lines that the player hasn't seen
  std::string useHornRemainContent;                   // text that the player has typed but not sent
  int64_t shareHeroKey = 0;                           // the hero who is linked in the next line
  Ptr<WorldOut> curPickingRedInfo;                    // the red packet that is being opened
  DateTime worldRedPacketRequestTime;                 // after this time red packets are requested
};
extern PerPlayer<Chat> chat;
void SetworldRedPacketRequestTime(int64_t timestamp);
// Invites all players into the player's club, with a link to it.
Asked ClubAdvertisment(int32_t clubId, const std::string& clubName, const std::string& content);
}  // namespace SystemDataCenter
