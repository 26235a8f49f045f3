#pragma once
#include "club/hall/own_club_request.h"
#include "net/reward_data.h"
#include "net/updates.h"

// Red packets with gifts for the club's members. Some come from the club itself, others are bought by members. Each has a limited
// number of shares for the members who open it first. ClubFeeTemplateVO lists the contents.

struct RoleGiftInfoBean {  // a member's packet
  int64_t giftKey = 0;
  int32_t giftId = 0;  // key in ClubFeeTemplateVO
  std::string giftRoleName;
  int32_t useNum = 0;     // shares that are taken
  int32_t isGet = 0;      // 1: the player has one of them
  int32_t giftState = 0;  // 1: too old to be opened
  Extension extension;
};
struct ClubGiftInfoBean {
  int64_t giftKey = 0;
  int32_t giftId = 0;
  int32_t useNum = 0;
  std::string MaxRoleName;  // the member who has got the largest share
  int32_t isGet = 0;
  Extension extension;
};
struct MyGiftInfoBean {  // a share that the player has got, and the member who gave it
  std::string giftRoleName;
  int32_t itemType = 0, itemId = 0, itemCount = 0;
  Extension extension;
};
struct ClubGiftRankBean {
  int64_t uid = 0;
  int32_t rank = 0;
  int32_t headIcon = 0;
  std::string roleName;
  int32_t roleLv = 0, roleVipLv = 0;
  int32_t giftNum = 0, diamondNum = 0;
  Extension extension;
};
struct ClubGiftRewardBean {
  int64_t uid = 0;
  int32_t headIcon = 0, lv = 0, vipLv = 0;
  std::string roleName;
  int32_t itemType = 0, itemId = 0, itemNum = 0;
  Extension extension;
};

struct GC_Load_Club_Gift_Info_Msg {
  static constexpr int16_t wireId = 30000;
  int32_t feedback = 0;
  int32_t sendTimes = 0, getTimes = 0;
  std::vector<Ptr<RoleGiftInfoBean>> roleGiftInfoList;
  std::vector<MyGiftInfoBean> myGiftInfoList;
  std::vector<Ptr<ClubGiftInfoBean>> clubGiftInfoList;
  Extension extension;
};
struct GC_Update_GetClubGift_Msg {
  static constexpr int16_t wireId = 30001;
  int32_t feedback = 0;
  UpdateKind operType{};
  RoleGiftInfoBean gift;
  Extension extension;
};
struct GC_Update_MyGetClubGift_Msg {
  static constexpr int16_t wireId = 30002;
  int32_t feedback = 0;
  MyGiftInfoBean gift;
  Extension extension;
};
struct GC_Update_ClubGiftInfo_Msg {
  static constexpr int16_t wireId = 30003;
  int32_t feedback = 0;
  UpdateKind operType{};
  ClubGiftInfoBean gift;
  Extension extension;
};
struct GC_SendClubGift_Msg {
  static constexpr int16_t wireId = 30005;
  int32_t feedback = 0;
  int32_t sendTimes = 0;
  Extension extension;
};
struct GC_GetClubGift_Msg {
  static constexpr int16_t wireId = 30007;
  int32_t feedback = 0;
  int32_t getTimes = 0;
  RewardData reward;
  Extension extension;
};
struct GC_Show_RoleSendGiftRank_Msg {
  static constexpr int16_t wireId = 30009;
  int32_t feedback = 0;
  int32_t rankType = 0;
  std::vector<ClubGiftRankBean> clubGiftRankList;
  Extension extension;
};
struct GC_Show_GiftRewardInfo_Msg {
  static constexpr int16_t wireId = 30011;
  int32_t feedback = 0;
  std::vector<ClubGiftRewardBean> clubGiftRewardList;
  Extension extension;
};

class ClubGiftCGMessage : CGMessage {
 public:
  enum RankType { Senders = 1, Pickers };
  static constexpr OwnClubRequest<30004, int32_t> CG_SendClubGift{"clubId", "giftId"};
  static constexpr OwnClubRequest<30006, int64_t, int32_t> CG_GetClubGift{"clubId", "giftKey", "clubGiftType"};
  static constexpr OwnClubRequest<30008, int32_t> CG_Show_RoleSendGiftRank{"clubId", "rankType"};
  static constexpr OwnClubRequest<30010, int64_t, int32_t> CG_Show_GiftRewardInfo{"clubId", "giftKey", "clubGiftType"};
};

namespace ClubRedPacketDataCenter {
enum RedPacketKind {  // feeType in ClubFeeTemplateVO
  REDPACKET_SYSTEM_COIN = 1,
  REDPACKET_SYSTEM_DIAMOND,
  REDPACKET_SYSTEM_ITEM,
  REDPACKET_ROLE_COIN,
  REDPACKET_ROLE_DIAMOND,
  REDPACKET_ROLE_ITEM
};
struct RedPackets {
  int32_t sendTimes = 0, getTimes = 0;                  // packets that the player has sent and opened today
  std::vector<Ptr<RoleGiftInfoBean>> roleGiftInfoList;  // packets of members; those that can be opened come first
  std::vector<MyGiftInfoBean> myGiftInfoList;           // the newest comes last
  std::vector<Ptr<ClubGiftInfoBean>> clubGiftInfoList;
  Row<ClubFeeTemplateVO> sending;  // the packet that the player has bought last,
  RewardData picked;               // and the share that he has got last
};
inline ClubDataCenter::PerMember<RedPackets> redPackets;

void Take(const RedPackets& all);  // replaces all data and publishes it
void UpdateCPSendTimes(int32_t times);
void UpdateCPGetTimes(int32_t times);
void SetCPRoleGiftInfoList(const std::vector<Ptr<RoleGiftInfoBean>>& gifts);
void SetCPMyGiftInfoList(const std::vector<MyGiftInfoBean>& log);
void SetCPClubGiftInfoList(const std::vector<Ptr<ClubGiftInfoBean>>& gifts);
void UpdateCPRoleGiftInfoList(UpdateKind operType, const RoleGiftInfoBean& gift);
void UpdateCPMyGiftInfoList(const MyGiftInfoBean& entry);
void UpdateCPClubGiftInfoList(UpdateKind operType, const ClubGiftInfoBean& gift);

bool CanBePicked(const RoleGiftInfoBean& gift);
bool IsRoleHaveCanGetRoleRedPacket();  // whether any member's packet can be opened
bool IsSendTimesEnough();
bool IsGetTimesEnough();  // whether the player can open another packet today
void Send(Row<ClubFeeTemplateVO> packet);
}  // namespace ClubRedPacketDataCenter
