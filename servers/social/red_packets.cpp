/*
 * Splits diamonds into packets of five random shares and lets players take one share each.
 * Purchases and a daily event call Fill, which lets residents take some shares and stores the
 * packet; the chat then gets its key. Later requests bring that key back, and Find and ShareOf
 * tell whether the packet still exists and whether the player has had his share. Take moves a
 * share from left to taken, and Tell reports the result.
 */
#include "social/red_packets/red_packets.h"

#include "player/role_records.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/chat.h"
#include "servers/social/residents.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_ChargeFee_Time_Msg, GC_FeeRmb_Info_Msg, GC_FeeLv_Info_Msg);

// Red packets. When a player buys diamonds, further diamonds go into the chat for the first players who take them. Residents open
// some too, and one of them sends a packet every day.

namespace {
struct RedPackets {
  struct One {
    // The time in emptied stays 0 while shares are left. Keys count up from 1.
    int64_t key = 0, posted = 0, emptied = 0;
    std::vector<int32_t> left;  // the shares that nobody has taken yet
    std::vector<ChargeFeeRewardBean> taken;
  };
  int64_t lastKey = 0, day = 0;
  int64_t lastBought = 0;  // time of the last purchase
  std::vector<One> all;
};
// The pointer leads into the vector, so don't keep it across a call of Fill, which adds and erases
// packets. Null means that the packet is unknown or was dropped.
RedPackets::One* Find(RedPackets& packets, int64_t key) {
  auto found = std::ranges::find(packets.all, key, &RedPackets::One::key);
  return found == packets.all.end() ? nullptr : &*found;
}
// Accepts null, so the result of Find can be passed on unchecked.
ChargeFeeRewardBean* ShareOf(RedPackets::One* packet, int64_t roleKey) {
  if (!packet) return nullptr;
  auto share = std::ranges::find(packet->taken, roleKey, &ChargeFeeRewardBean::uid);
  return share == packet->taken.end() ? nullptr : &*share;
}
void Tell(const RedPackets::One& packet) {
  auto taken = static_cast<int32_t>(packet.taken.size());
  // A packet emptied within the millisecond of its posting reports 1, because 0 stands for one
  // that still has shares.
  auto time = packet.emptied ? std::max<int64_t>(1, packet.emptied - packet.posted) : 0;
  GC_Rob_ChargeFee_Msg told{.chargeFeeCount = static_cast<int32_t>(packet.left.size()) + taken,
                            .robCount = taken,
                            .robCostTime = static_cast<int32_t>(time),
                            .chargeFeeRewardList = packet.taken};
  // Marks the largest share in the message's copy, not in the stored packet, as a later share may
  // be larger. The first of equal shares wins.
  auto best = std::ranges::max_element(told.chargeFeeRewardList, {}, &ChargeFeeRewardBean::itemNum);
  if (best != told.chargeFeeRewardList.end()) best->robBest = 1;
  Reply(told);
}
// The caller must make sure that a share is left and that the player has none yet. The diamonds
// are only recorded and returned here; giving them is up to the caller, and Fill doesn't do so for
// residents.
int32_t Take(RedPackets::One& packet, Player& player) {
  auto& role = player.Get<RoleInfoBean>();
  int32_t diamonds = packet.left.back();
  packet.left.pop_back();
  if (packet.left.empty()) packet.emptied = Now();
  packet.taken.push_back({.uid = player.id,
                          .headIcon = role.image,
                          .lv = role.lv,
                          .vipLv = SeenVip(role),
                          .roleName = role.name,
                          .robTime = Now(),
                          .itemType = ItemKinds::Diamond,
                          .itemNum = diamonds});
  return diamonds;
}
constexpr int shares = 5;
// Draws each share from 1 to twice the even share, so the total varies: an even share of 4 gives
// shares of 1 to 8 and 5 to 40 diamonds in all. It must be at least 1, or the range is empty. The
// result is a copy that doesn't follow later changes.
template <class Luck>
RedPackets::One Fill(RedPackets& packets, int even, Luck luck) {
  constexpr size_t kept = 50;
  RedPackets::One packet{.key = ++packets.lastKey, .posted = Now()};
  for (int i = 0; i < shares; ++i) packet.left.push_back(luck(1, 2 * even));
  // Each resident has an even chance to take a share, but the last one is left for the players.
  for (auto& [id, player] : Players())
    if (LivesHere(player) && packet.left.size() > 1 && luck(0, 1) == 1) Take(packet, player);
  packets.all.push_back(packet);
  if (packets.all.size() > kept) packets.all.erase(packets.all.begin());
  return packet;
}
std::vector<Player*> Residents() {
  std::vector<Player*> residents;
  for (auto& [id, player] : Players())
    if (LivesHere(player)) residents.push_back(&player);
  return residents;
}
}  // namespace

EVERY_DAY(Shared<RedPackets> packets) {
  if (Realm::Running().NewDays(packets->day).empty()) return;
  auto residents = Residents();
  if (residents.empty()) return;
  constexpr int even = 4;
  // A generator of its own, so that the players' random numbers don't change.
  std::mt19937 random(static_cast<uint32_t>(packets->day));
  auto luck = [&](int from, int to) { return from + static_cast<int>(random() % static_cast<uint32_t>(to - from + 1)); };
  // The giver changes from day to day: with 7 residents, day 15 picks index 15 % 7 = 1.
  auto* giver = residents[static_cast<size_t>(packets->day) % residents.size()];
  LeaveRedPacket(*giver, Fill(*packets, even, luck).key);
}
WHEN_PAID(const ChargeTemplateVO& product) {
  constexpr int part = 10;  // a tenth of the bought diamonds
  // Both divisions round down. 600 diamonds give 600 / 10 / 5 = 12, while 49 give 4 / 5 = 0 and
  // open no packet.
  int even = product.awardNum / part / shares;
  if (even < 1) return;
  Shared<RedPackets> packets;
  auto packet = Fill(*packets, even, Roll);
  packets->lastBought = packet.posted;
  PostRedPacket(packet.key);
  Reply(GC_ChargeFee_Time_Msg{.chargeFeeTime = packet.posted});
  // For large purchases a resident thanks with a gift code. The code has no value on this server.
  constexpr int large = 900;
  auto residents = Residents();
  // Without residents the remainder below would divide by zero.
  if (product.awardNum < large || residents.empty()) return;
  auto& giver = residents[static_cast<size_t>(packet.key) % residents.size()]->Get<RoleInfoBean>();
  Reply(GC_FeeRmb_Info_Msg{.feeCode = Str("SAMPLE-", packet.key),
                           .uid = giver.roleKey,
                           .headIcon = giver.image,
                           .lv = giver.lv,
                           .vipLv = SeenVip(giver),
                           .roleName = giver.name});
}
AT_LOGIN(Shared<RedPackets> packets) {
  if (packets->lastBought > 0) Reply(GC_ChargeFee_Time_Msg{.chargeFeeTime = packets->lastBought});
}

ON(ChargefeeCGMessage::CG_Show_ChargeFee, Shared<RedPackets> packets, const RoleInfoBean& role, int64_t key) {
  enum { AllGone, CanTake, HasTaken };
  auto* packet = Find(*packets, key);
  // A share already taken is checked first, so its owner sees HasTaken even when the packet is
  // empty. An unknown packet counts as AllGone.
  auto state = ShareOf(packet, role.roleKey) ? HasTaken : packet && !packet->left.empty() ? CanTake : AllGone;
  Reply(GC_Show_ChargeFee_Msg{.chargeFeeRobState = state});
}
ON(ChargefeeCGMessage::CG_Rob_ChargeFee, Shared<RedPackets> packets, Player& player, int64_t key,
   ChargefeeCGMessage::Operation operation) {
  auto* packet = Find(*packets, key);
  if (!packet) return Reply(GC_Rob_ChargeFee_Msg{.feedback = Refused::NothingLeft});
  // Other operations, a second try and an empty packet skip this and just show the list. Taking
  // comes before Tell so that the answer includes the new share.
  if (operation == ChargefeeCGMessage::Take && !ShareOf(packet, player.id) && !packet->left.empty())
    Give({ItemKinds::Diamond, 0, Take(*packet, player)});
  Tell(*packet);
}
// Lets anybody with a share post words in the chat, once for each packet. The limit counts bytes,
// not characters, and every refusal gets the same answer.
ON(ChargefeeCGMessage::CG_Click_Best_ChargeFee, Shared<RedPackets> packets, const RoleInfoBean& role, int64_t key,
   std::string words) {
  auto* share = ShareOf(Find(*packets, key), role.roleKey);
  constexpr size_t longest = 200;
  if (!share || words.size() > longest || share->clickBest == 1) return Reply(GC_Click_Best_ChargeFee_Msg{Refused::AlreadyTaken});
  share->clickBest = 1;
  PostWords(words);
  Reply(GC_Click_Best_ChargeFee_Msg{});
}

// The packet for reaching a level. It stays in the city until the player's level is too high, and contains a gift code without
// value.
ON(ChargefeeCGMessage::CG_FeeLv_Info, Player& player, const RoleInfoBean& role) {
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::LevelRedPacket);
  int from = function ? function->openLv : 0, until = StaticDataCenter::GetConstVO()->commerce.chargeFeeClose;
  // The lower level is included and the upper one is not: limits of 10 and 30 would give the code
  // to levels 10 to 29. The list below has no upper limit.
  bool isFor = role.lv >= from && role.lv < until;
  GC_FeeLv_Info_Msg told{.isOpen = 1, .feeCode = isFor ? Str("SAMPLE-", player.id) : ""};
  constexpr int32_t worth = 500;
  for (auto& [id, other] : Players())
    if (auto& its = other.Get<RoleInfoBean>(); its.lv >= from) told.roleFeeLvList.push_back({its.name, worth});
  told.feeRoleNum = static_cast<int32_t>(told.roleFeeLvList.size());
  Reply(told);
}
