/*
 * Posts red packets in clubs, splits them into random shares and hands the shares out. Packets of
 * all clubs lie in one shared list, while a player's daily counts and his log are in OpenedPackets
 * and the totals for the ranking are in ClubDeeds. Fill renews a club's packets when the first
 * list of the day is built for one of its members; nothing runs on a timer. Sending goes through
 * PostOf and Post, opening through Take, and Tell then shows members the changed packet.
 */
#include "club/red_packet/red_packet.h"

#include "servers/club/clubs.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/rankings.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Load_Club_Gift_Info_Msg, GC_Update_GetClubGift_Msg, GC_Update_MyGetClubGift_Msg, GC_Update_ClubGiftInfo_Msg);

// The red packets of clubs. Each club gets three every day; the others come from members. Residents also send and open packets.

namespace {
enum : int32_t { HasShare = -7, NoMoreToday = -1291, NothingToTake = -1848 };
struct ClubPackets {
  struct One {
    int64_t key = 0, posted = 0;
    int32_t club = 0, row = 0;
    std::string sender;
    // Taken from the back. Together with `taken` it accounts for the whole packet, so a share must
    // leave here when it is entered there.
    std::vector<int32_t> left;  // the shares that nobody has taken yet
    std::vector<ClubGiftRewardBean> taken;
  };
  int64_t lastKey = 0;
  std::vector<One> all;
  std::map<int32_t, int64_t> filled;  // the last day on which each club has got its own packets
};
struct OpenedPackets {
  int32_t sent = 0, got = 0;  // today
  // Set back to 0 every day along with the counts, which makes the client get a fresh list.
  int32_t toldOf = 0;         // the club whose packets the client knows
  std::vector<MyGiftInfoBean> log;
};
using One = ClubPackets::One;

const ClubFeeTemplateVO& RowOf(const One& one) { return *ClubFeeTemplateVODataCenter::GetTemplateVO(one.row, true); }
bool IsOfClub(const One& one) { return RowOf(one).feeType < ClubRedPacketDataCenter::REDPACKET_ROLE_COIN; }
// After a day a packet can't be opened any more, but a member's packet stays in the list until
// Fill removes it.
bool IsOld(const One& one) { return Now() - one.posted > day; }
bool HasTaken(const One& one, const Player& player) {
  return std::ranges::count(one.taken, player.id, &ClubGiftRewardBean::uid) > 0;
}

RoleGiftInfoBean MembersGift(const One& one, const Player& viewer) {
  return {.giftKey = one.key,
          .giftId = one.row,
          .giftRoleName = one.sender,
          .useNum = static_cast<int32_t>(one.taken.size()),
          .isGet = HasTaken(one, viewer),
          .giftState = IsOld(one)};
}
ClubGiftInfoBean ClubsGift(const One& one, const Player& viewer) {
  // Among equal shares the earliest taker wins, as max_element returns the first. For an untouched
  // packet it returns the end, hence the check below.
  auto best = std::ranges::max_element(one.taken, {}, &ClubGiftRewardBean::itemNum);
  return {.giftKey = one.key,
          .giftId = one.row,
          .useNum = static_cast<int32_t>(one.taken.size()),
          .MaxRoleName = best == one.taken.end() ? "" : best->roleName,
          .isGet = HasTaken(one, viewer)};
}
// Built for each member separately, because `isGet` depends on who is looking.
void TellOf(const One& one, Player& member, UpdateKind change = UpdateKind::Changed) {
  if (IsOfClub(one))
    member.Send(GC_Update_ClubGiftInfo_Msg{.operType = change, .gift = ClubsGift(one, member)});
  else
    member.Send(GC_Update_GetClubGift_Msg{.operType = change, .gift = MembersGift(one, member)});
}
void Tell(const Club& club, const One& one, UpdateKind change) {
  for (auto* member : MembersOf(club))
    if (!LivesHere(*member)) TellOf(one, *member, change);
}

// Splits the packet into random shares of at least 1.
One& Post(const Club& club, const ClubFeeTemplateVO& row, const std::string& sender) {
  Shared<ClubPackets> packets;
  One one{.key = ++packets->lastKey, .posted = Now(), .club = club.id, .row = row.feeID, .sender = sender};
  int32_t rest = row.content.count;
  for (int32_t shares = row.feeNum; shares > 0; --shares) {
    // The upper bound is about twice the average of what is left. For 100 in 4 shares the first
    // roll is 1 to 49; after 30, the next is 1 to 45; after 45, 1 to 24; after 24, the last share
    // gets the remaining 1. The shares add up to the whole amount and stay at 1 or more as long as
    // `count` is at least `feeNum`.
    int32_t share = shares == 1 ? rest : Roll(1, std::max(1, 2 * rest / shares - 1));
    one.left.push_back(share);
    rest -= share;
  }
  // The reference is good until the next packet is posted, so callers must finish with it before
  // then.
  return packets->all.emplace_back(std::move(one));
}
// Counts the packet for the ranking but takes no diamonds. A player has to pay before this is
// called.
One& PostOf(Player& member, const Club& club, const ClubFeeTemplateVO& row) {
  auto& sent = member.Get<ClubDeeds>().sent;
  ++sent.number;
  sent.diamonds += row.costNum;
  return Post(club, row, Role(member).name);
}
// The caller must have checked that a share is left and that the player has none yet. AskingAs
// makes Give work for `player`, who may be a resident and not the one whose request is running.
// Diamonds are added to the ranking, while other contents just raise the number.
RewardData Take(One& one, Player& player) {
  AskingAs as(player);
  auto& role = Role(player);
  auto& content = RowOf(one).content;
  auto& opened = player.Get<ClubDeeds>().opened;
  int32_t share = one.left.back();
  one.left.pop_back();
  one.taken.push_back({.uid = player.id,
                       .headIcon = role.image,
                       .lv = role.lv,
                       .vipLv = SeenVip(role),
                       .roleName = role.name,
                       .itemType = content.kind,
                       .itemId = content.id,
                       .itemNum = share});
  Give({content.kind, content.id, share});
  ++opened.number;
  if (content.kind == ItemKinds::Diamond) opened.diamonds += share;
  return {content.kind, content.id, share};
}
// Each resident takes a share with a chance of 50 percent. The last share is left for players.
void LetOthersTake(const Club& club, One& one) {
  for (auto* member : MembersOf(club))
    if (LivesHere(*member) && one.left.size() > 1 && Roll(0, 1)) Take(one, *member);
}
// Does its work once a day for a club; the day is noted first, and later calls return at once.
void Fill(const Club& club) {
  Shared<ClubPackets> packets;
  auto today = Realm::Running().Day();
  if (packets->filled[club.id] == today) return;
  packets->filled[club.id] = today;
  // The club's own packets go regardless of age, as new ones follow. Members' packets stay for two
  // days, so expired ones can still be looked at.
  std::erase_if(packets->all, [&](auto& one) { return one.club == club.id && (IsOfClub(one) || Now() - one.posted > 2 * day); });
  for (int kind = 1; kind < ClubRedPacketDataCenter::REDPACKET_ROLE_COIN; ++kind)
    if (auto& rows = StaticDataCenter::GetClubFeeTemplateVOByType(kind); !rows.empty()) {
      auto& packet = Post(club, *rows[0], "");
      // A packet above the club's level is posted but stays closed, for residents here as for
      // players in CG_GetClubGift.
      if (rows[0]->openLevel <= club.lv) LetOthersTake(club, packet);
    }
  for (auto* member : MembersOf(club))
    if (LivesHere(*member) && Roll(0, 1)) {
      auto& rows = StaticDataCenter::GetClubFeeTemplateVOByType(Roll(4, 6));
      if (!rows.empty() && rows[0]->openLevel <= club.lv) LetOthersTake(club, PostOf(*member, club, *rows[0]));
    }
}
One* Find(const Club& club, int64_t key) {
  auto& all = Shared<ClubPackets>()->all;
  auto found = std::ranges::find(all, key, &One::key);
  // A key from another club counts as unknown, so nobody can open a packet there.
  return found == all.end() || found->club != club.id ? nullptr : &*found;
}
}  // namespace

void TellPackets(Player& player) {
  auto* club = ClubOf(player);
  if (!club) return;
  // Must come first, so that the list below already holds today's packets.
  Fill(*club);
  auto& opened = player.Get<OpenedPackets>();
  opened.toldOf = club->id;
  GC_Load_Club_Gift_Info_Msg told{.sendTimes = opened.sent, .getTimes = opened.got, .myGiftInfoList = opened.log};
  for (auto& one : Shared<ClubPackets>()->all)
    if (one.club == club->id && IsOfClub(one))
      told.clubGiftInfoList.push_back(Make<ClubGiftInfoBean>(ClubsGift(one, player)));
    else if (one.club == club->id)
      told.roleGiftInfoList.push_back(Make<RoleGiftInfoBean>(MembersGift(one, player)));
  player.Send(told);
}

// Sends the list of packets if the day or the club has changed.
static void TellIfOthers(Player& player) {
  auto& toldOf = player.Get<OpenedPackets>().toldOf;
  int32_t club = Role(player).clubId;
  if (LivesHere(player) || toldOf == club) return;
  // Noted before sending, and also when he has no club, for whom TellPackets returns early. A
  // further call then finds both values equal and sends nothing.
  toldOf = club;
  TellPackets(player);
}
EVERY_DAY(OpenedPackets& opened) { opened.sent = opened.got = opened.toldOf = 0; }
AT_LOGIN(Player& player) { TellPackets(player); }
CHANGED(RoleInfoBean&) { TellIfOthers(Me()); }
CHANGED(OpenedPackets&) { TellIfOthers(Me()); }

ON(ClubGiftCGMessage::CG_SendClubGift, Player& player, OpenedPackets& opened, int32_t, int32_t id) {
  AnswerMember(nullptr, [&](Club& club) -> GC_SendClubGift_Msg {
    auto row = ClubFeeTemplateVODataCenter::GetTemplateVO(id);
    auto& role = Role(player);
    // The type is checked because the id comes from the client, and the club's own packets aren't
    // for sale.
    if (!row || row->feeType < ClubRedPacketDataCenter::REDPACKET_ROLE_COIN || role.vipLv < row->vipLevel ||
        club.lv < row->openLevel || opened.sent >= StaticDataCenter::GetClubConstVO()->sendFeeLimit)
      return {.feedback = Refused::AlreadyTaken};
    if (!Pay({ItemKinds::Diamond, 0, row->costNum})) return {.feedback = Refused::TooFewDiamonds};
    for (auto& reward : row->rewards)
      if (reward) Give(reward);
    GainExp(club, row->clubexp);
    auto& packet = PostOf(player, club, *row);
    // Residents take their shares before the packet is announced, so members see it with those
    // shares gone.
    LetOthersTake(club, packet);
    Tell(club, packet, UpdateKind::Added);
    return {.sendTimes = ++opened.sent};
  });
}
ON(ClubGiftCGMessage::CG_GetClubGift, Player& player, OpenedPackets& opened, int32_t, int64_t key, int32_t) {
  AnswerMember(nullptr, [&](Club& club) -> GC_GetClubGift_Msg {
    auto* packet = Find(club, key);
    auto rules = StaticDataCenter::GetClubConstVO();
    // Comes before the test for an empty packet, so someone who has a share learns that and not
    // that he was too late.
    if (packet && HasTaken(*packet, player)) return {.feedback = HasShare};
    if (!packet || packet->left.empty() || IsOld(*packet)) {
      if (packet) TellOf(*packet, player);  // the packet has expired while the player was looking
      return {.feedback = NothingToTake};
    }
    if (IsOfClub(*packet) && club.lv < RowOf(*packet).openLevel) return {.feedback = NotNow};
    if (opened.got >= rules->getFeeLimit) return {.feedback = NoMoreToday};
    // Everything that can refuse is above this line, because Take gives the share at once.
    auto share = Take(*packet, player);
    // The club's own packets have an empty sender, so the log shows the club's name for them.
    MyGiftInfoBean entry{.giftRoleName = IsOfClub(*packet) ? club.name : packet->sender,
                         .itemType = share.rewardKind,
                         .itemId = share.rewardId,
                         .itemCount = share.rewardCount};
    opened.log.push_back(entry);
    if (std::ssize(opened.log) > rules->feeMsgNum) opened.log.erase(opened.log.begin());
    Reply(GC_Update_MyGetClubGift_Msg{.gift = entry});
    Tell(club, *packet, UpdateKind::Changed);
    return {.getTimes = ++opened.got, .reward = share};
  });
}
ON(ClubGiftCGMessage::CG_Show_RoleSendGiftRank, int32_t, int32_t type) {
  AnswerMember(nullptr, [&](Club& club) {
    GC_Show_RoleSendGiftRank_Msg told{.rankType = type};
    for (auto* member : MembersOf(club)) {
      auto& role = Role(*member);
      auto& deeds = member->Get<ClubDeeds>();
      // These are the totals in ClubDeeds, not the daily counts, and they start again when a
      // member leaves the club. Any type other than Senders ranks those who opened packets.
      auto& packets = type == ClubGiftCGMessage::Senders ? deeds.sent : deeds.opened;
      if (packets.number == 0) continue;
      told.clubGiftRankList.push_back({.uid = member->id,
                                       .headIcon = role.image,
                                       .roleName = role.name,
                                       .roleLv = role.lv,
                                       .roleVipLv = SeenVip(role),
                                       .giftNum = packets.number,
                                       .diamondNum = packets.diamonds});
    }
    RankBy(told.clubGiftRankList, &ClubGiftRankBean::diamondNum, &ClubGiftRankBean::rank);
    return told;
  });
}
ON(ClubGiftCGMessage::CG_Show_GiftRewardInfo, int32_t, int64_t key, int32_t) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Show_GiftRewardInfo_Msg {
    auto* packet = Find(club, key);
    return packet ? GC_Show_GiftRewardInfo_Msg{.clubGiftRewardList = packet->taken}
                  : GC_Show_GiftRewardInfo_Msg{.feedback = NothingToTake};
  });
}
