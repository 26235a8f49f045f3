/*
 * Keeps the player's view of the club's red packets and changes it as the server reports. The GC_
 * handlers pass packets and counts to functions that store them in redPackets first and publish
 * them afterwards, so that followers who read redPackets find the new state. The two ranking
 * handlers store nothing and open a panel with rows instead. Send goes the other way: it checks,
 * remembers the packet and asks the server, whose reply brings the new count.
 */
#include "club/red_packet/red_packet.h"

#include "club/red_packet/ids.h"
#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "net/data_bus.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_points.h"
#include "ui/reward_panel.h"

using NorvikLocalization::Get;

using ClubDataCenter::ClubId;
namespace ClubRedPacketDataCenter {
namespace {
using namespace EmDataType;
// A useNum out of range counts as the nearest end: with feeNum 10, a useNum of 12 leaves 0 shares
// and -1 leaves 10. A giftId without a row leaves 0, so CanBePicked refuses it.
int SharesLeft(const RoleGiftInfoBean& gift) {
  auto row = ClubFeeTemplateVODataCenter::GetTemplateVO(gift.giftId, true);
  return row ? row->feeNum - std::clamp(gift.useNum, 0, row->feeNum) : 0;
}
// Compares isGet first, then giftState, then the shares left, more before fewer. A packet with 3
// shares left comes before an empty one, and both come before one that is too old, even if that
// has 5 left.
bool SortCPRoleGift(const Ptr<RoleGiftInfoBean>& one, const Ptr<RoleGiftInfoBean>& other) {
  auto place = [](auto& gift) { return std::tuple(gift.isGet, gift.giftState, MUtils::Falling(SharesLeft(gift))); };
  return place(*one) < place(*other);
}
void SortRoleGifts() { std::ranges::stable_sort(redPackets->roleGiftInfoList, SortCPRoleGift); }
// Drops the oldest entries, which stand at the front: with feeMsgNum 20 and 23 entries, the first
// 3 go. The lower bound of 1 keeps the newest share even if feeMsgNum is 0.
void LimitMyGifts() {
  auto& mine = redPackets->myGiftInfoList;
  if (auto most = std::max(StaticDataCenter::GetClubConstVO()->feeMsgNum, 1); std::ssize(mine) > most)
    mine.erase(mine.begin(), mine.end() - most);
}
}  // namespace

// These functions store what the server tells and publish it on the data-event bus.
void Take(const RedPackets& all) {
  UpdateCPSendTimes(all.sendTimes);
  UpdateCPGetTimes(all.getTimes);
  SetCPMyGiftInfoList(all.myGiftInfoList);
  SetCPClubGiftInfoList(all.clubGiftInfoList);
  SetCPRoleGiftInfoList(all.roleGiftInfoList);
}
void UpdateCPSendTimes(int32_t times) {
  redPackets->sendTimes = times;
  DynamicDataCenter::ReceiveData(CLUB_REDPACKET_SEND_TIMES, times);
}
void UpdateCPGetTimes(int32_t times) {
  redPackets->getTimes = times;
  DynamicDataCenter::ReceiveData(CLUB_REDPACKET_PICK_TIMES, times);
}
void SetCPMyGiftInfoList(const std::vector<MyGiftInfoBean>& log) {
  redPackets->myGiftInfoList = log;
  LimitMyGifts();
  DynamicDataCenter::ReceiveData(CLUB_MY_REDPACKET_INFO, redPackets->myGiftInfoList);
}
void SetCPClubGiftInfoList(const std::vector<Ptr<ClubGiftInfoBean>>& gifts) {
  // The order stays as it came, because the panel assigns these packets to its slots by index.
  redPackets->clubGiftInfoList = gifts;
  DynamicDataCenter::ReceiveData(CLUB_CLUB_REDPACKET_INFO, gifts);
}
void SetCPRoleGiftInfoList(const std::vector<Ptr<RoleGiftInfoBean>>& gifts) {
  redPackets->roleGiftInfoList = gifts;
  SortRoleGifts();
  DynamicDataCenter::ReceiveData(CLUB_ROLE_REDPACKET_INFO, redPackets->roleGiftInfoList);
}
void UpdateCPMyGiftInfoList(const MyGiftInfoBean& entry) {
  redPackets->myGiftInfoList.push_back(entry);
  LimitMyGifts();
  // The event carries one entry here but the whole list in SetCPMyGiftInfoList, so a follower that
  // needs the list has to read redPackets.
  DynamicDataCenter::ReceiveData(CLUB_MY_REDPACKET_INFO, entry);
}
void UpdateCPClubGiftInfoList(UpdateKind operType, const ClubGiftInfoBean& gift) {
  MergeUpdate(redPackets->clubGiftInfoList, operType, gift, &ClubGiftInfoBean::giftKey);
  DynamicDataCenter::ReceiveData(CLUB_CLUB_REDPACKET_INFO, gift);
}
void UpdateCPRoleGiftInfoList(UpdateKind operType, const RoleGiftInfoBean& gift) {
  MergeUpdate(redPackets->roleGiftInfoList, operType, gift, &RoleGiftInfoBean::giftKey);
  // An update can change the fields that the order rests on.
  SortRoleGifts();
  DynamicDataCenter::ReceiveData(CLUB_ROLE_REDPACKET_INFO, gift);
}

namespace {
void GC_Load_Club_Gift_Info(const GC_Load_Club_Gift_Info_Msg& msg) {
  // The values fill RedPackets in the order of its fields. Both counts are int32_t, so swapping
  // them would still compile.
  Take({msg.sendTimes, msg.getTimes, msg.roleGiftInfoList, msg.myGiftInfoList, msg.clubGiftInfoList});
}
void GC_Update_GetClubGift(const GC_Update_GetClubGift_Msg& msg) { UpdateCPRoleGiftInfoList(msg.operType, msg.gift); }
void GC_Update_MyGetClubGift(const GC_Update_MyGetClubGift_Msg& msg) { UpdateCPMyGiftInfoList(msg.gift); }
void GC_Update_ClubGiftInfo(const GC_Update_ClubGiftInfo_Msg& msg) { UpdateCPClubGiftInfoList(msg.operType, msg.gift); }

void GC_SendClubGift(const GC_SendClubGift_Msg& msg) {
  UpdateCPSendTimes(msg.sendTimes);
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ClubRedPacketSendChoosePanel);
  Rewards gains;
  // The reply doesn't name the packet, so the reward comes from the row that Send remembered.
  if (auto& sent = redPackets->sending) gains = std::array{sent->rewards[0]};
  ShowRewards(gains);
  Tip("ClubRedPackage_SendRP_Succeed");
}
void GC_GetClubGift(const GC_GetClubGift_Msg& msg) {
  redPackets->picked = msg.reward;
  UpdateCPGetTimes(msg.getTimes);
  ShowRewards({msg.reward});
}

void ShowRanking(const char* panel, const std::vector<RankRow>& rows) { OpenPanel(panel, rows); }
void GC_Show_RoleSendGiftRank(const GC_Show_RoleSendGiftRank_Msg& msg) {
  auto diamonds = GetCommonItemInfo(ItemKinds::Diamond, 0).myName;
  std::vector<RankRow> rows;
  for (auto& one : msg.clubGiftRankList)
    rows.push_back({one.rank,
                    {one.uid, one.roleName, one.headIcon, 0, one.roleLv, one.roleVipLv},
                    std::to_string(one.diamondNum),
                    diamonds});
  // A rankType other than 1 (Senders) or 2 (Pickers) opens nothing.
  if (msg.rankType == ClubGiftCGMessage::Senders) ShowRanking(UIPanelDefine::ClubRPSendTotalRankPanel, rows);
  if (msg.rankType == ClubGiftCGMessage::Pickers) ShowRanking(UIPanelDefine::ClubRPPickTotalRankPanel, rows);
}
void GC_Show_GiftRewardInfo(GC_Show_GiftRewardInfo_Msg msg) {
  // Places are counted from this order: amounts of 30, 50 and 30 become 50, 30 and 30 with places
  // 1, 2 and 3. Equal amounts keep the order in which they came.
  std::ranges::stable_sort(msg.clubGiftRewardList, std::greater<>(), &ClubGiftRewardBean::itemNum);
  std::vector<RankRow> rows;
  for (auto& one : msg.clubGiftRewardList)
    rows.push_back({static_cast<int>(rows.size()) + 1,
                    {one.uid, one.roleName, one.headIcon, 0, one.lv, one.vipLv},
                    std::to_string(one.itemNum),
                    GetCommonItemInfo(one.itemType, one.itemId).myName});
  ShowRanking(UIPanelDefine::ClubRPPickRankListPanel, rows);
}
}  // namespace

bool CanBePicked(const RoleGiftInfoBean& gift) { return gift.isGet == 0 && gift.giftState == 0 && SharesLeft(gift) > 0; }
bool IsRoleHaveCanGetRoleRedPacket() {
  return std::ranges::any_of(redPackets->roleGiftInfoList, [](auto& gift) { return CanBePicked(*gift); });
}
bool IsSendTimesEnough() { return redPackets->sendTimes < StaticDataCenter::GetClubConstVO()->sendFeeLimit; }
bool IsGetTimesEnough() { return redPackets->getTimes < StaticDataCenter::GetClubConstVO()->getFeeLimit; }
void Send(Row<ClubFeeTemplateVO> packet) {
  if (!IsSendTimesEnough()) return Tip("Club_Send_Redpacket_NoTimes");
  if (!CanPay({ItemKinds::Diamond, 0, packet->costNum})) return;
  // Has to be set before the request goes out, since GC_SendClubGift reads it. The count isn't
  // raised here but by that reply.
  redPackets->sending = packet;
  ClubGiftCGMessage::CG_SendClubGift(packet->feeID, true);
}
}  // namespace ClubRedPacketDataCenter

using namespace ClubRedPacketDataCenter;
MESSAGES(ClubGiftGCMessage);
void ClubGiftGCMessage::CollectObservers() {
  // Nothing else here calls the handlers, so a new one needs its own line in this list.
  On(GC_Load_Club_Gift_Info);
  On(GC_Update_GetClubGift);
  On(GC_Update_MyGetClubGift);
  On(GC_Update_ClubGiftInfo);
  On(GC_SendClubGift);
  On(GC_GetClubGift);
  On(GC_Show_RoleSendGiftRank);
  On(GC_Show_GiftRewardInfo);
}

AT_START {
  ClubDataCenter::AtLeavingClub([] { RedPointManager::Publish("ClubRedPacketCanPick", 0); });
}
static const RedPointRule canPickDot("ClubRedPacketCanPick", {EmDataType::CLUB_ROLE_REDPACKET_INFO},
                                     IsRoleHaveCanGetRoleRedPacket);
AT_START {  // tells the screens that the former club's packets are gone
  ClubDataCenter::AtLeavingClub([] { DynamicDataCenter::ReceiveData(EmDataType::CLUB_ROLE_REDPACKET_INFO); });
}
