/*
 * Keeps each player's friends, applications and gifts, and carries out the operations of the
 * friends window. Most changes touch two players: Befriend and Part edit both lists, and Gift
 * raises the points on both sides and leaves the gift in the other's waiting list until TakeGifts
 * turns it into an item. The daily lists are valid only after BeginDay, so it runs before they are
 * read or filled. Residents accept an application and return a gift within the same call.
 */
#include "servers/social/friends.h"
#include "player/role_records.h"
#include "servers/guidance/red_points.h"
#include "servers/promises.h"
#include "servers/pvp/opponents.h"
#include "servers/realm.h"
#include "servers/refused.h"

#include "servers/social/residents.h"
#include "social/friends/friend_data_center.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Friend_Single_Msg);

// Friendships and gifts between friends. Residents answer at once.

namespace {
using enum FriendOperation;
enum Tip {
  Fine = 1000,
  Sent = -1842,
  NoSuchPlayer = -1843,
  ListFull = -1844,
  AlreadyFriends = -1845,
  NoFriends = -1847,
  GiftSent = -1850
};

// Points and waiting gifts outlast the day. An application is stored with the player who has to
// decide, not with the one who applied.
struct Friendships {
  std::vector<int64_t> friends, applicants;
  std::map<int64_t, int32_t> points;             // friendship points with each friend
  std::vector<int64_t> waiting, received, sent;  // gifts: not taken yet, taken today, sent today
  int64_t day = 0;                               // the day to which `received` and `sent` belong
};
// Resets the daily lists. Called for every player who is looked at, because residents send no requests.
void BeginDay(Friendships& theirs) {
  if (auto today = Realm::Running().Day(); theirs.day != today) {
    theirs.day = today;
    theirs.received.clear();
    theirs.sent.clear();
  }
}
const SocialConstants& Limits() { return StaticDataCenter::GetConstVO()->social; }
bool Has(const std::vector<int64_t>& list, int64_t id) { return std::count(list.begin(), list.end(), id) > 0; }
bool IsFull(const Friendships& theirs) { return std::ssize(theirs.friends) >= Limits().maxfriendnum; }
// The key found is compared with the id once more, so an entry under another key counts as no
// player.
Player* Find(int64_t id) {
  auto found = Players().find(id);
  return found == Players().end() || found->first != id ? nullptr : &found->second;
}

std::vector<FriendBean> Beans(const std::vector<int64_t>& ids, Friendships& mine) {
  std::vector<FriendBean> beans;
  for (auto id : ids)
    if (auto* player = Find(id)) {
      auto& role = player->Get<RoleInfoBean>();
      auto points = mine.points.find(id);
      // The points travel in one byte. Without the limit 300 would arrive as 44; with it, 255 is
      // shown.
      beans.push_back({id, role.name, role.image, role.headframeId, role.lv,
                       static_cast<uint8_t>(points == mine.points.end() ? 0 : std::min(points->second, 255)),
                       SincePlaying(*player)});
    }
  return beans;
}
// Leaves out the player himself, roles whose roleKey is 0, friends, and those with an application
// open in either direction.
std::vector<int64_t> Strangers(Player& me) {
  constexpr size_t most = 10;
  auto& mine = me.Get<Friendships>();
  std::vector<int64_t> ids;
  for (auto& [id, player] : Players())
    if (id != me.id && player.Get<RoleInfoBean>().roleKey != 0 && !Has(mine.friends, id) && !Has(mine.applicants, id) &&
        !Has(player.Get<Friendships>().applicants, me.id))
      ids.push_back(id);
  // Shuffles before cutting the list to ten. Otherwise the same first players would be recommended
  // again and again.
  for (size_t i = ids.size(); i > 1; --i) std::swap(ids[i - 1], ids[static_cast<size_t>(Roll(0, static_cast<int>(i) - 1))]);
  if (ids.size() > most) ids.resize(most);
  return ids;
}
// The gift lists go with every answer, but just the list of people that was asked for is filled.
void TellLists(Player& player, FriendOperation which) {
  auto& mine = player.Get<Friendships>();
  BeginDay(mine);
  GC_Friend_Init_Msg told{.state = which, .sendCount = static_cast<int32_t>(mine.sent.size())};
  told.canReceieveFriendShipList = mine.waiting;
  told.receieveFriendShipList = mine.received;
  told.sendFriendShipList = mine.sent;
  if (which == ShowFriends) told.friendList = Beans(mine.friends, mine);
  if (which == ShowApplications) told.applyList = Beans(mine.applicants, mine);
  if (which == ShowRecommended) told.findFriendBean = Beans(Strangers(player), mine);
  player.Send(told);
}

// Removes the applications in both directions, so that two players who applied to each other don't
// keep a stale one. It may be repeated without making double entries.
void Befriend(Player& a, Player& b) {
  for (auto [one, other] : {std::pair(&a, &b), std::pair(&b, &a)}) {
    auto& list = one->Get<Friendships>();
    std::erase(list.applicants, other->id);
    if (!Has(list.friends, other->id)) list.friends.push_back(other->id);
  }
}
// Ends a friendship. Gifts of a former friend are removed, because no list would show them.
void Part(Player& a, Player& b) {
  for (auto [one, other] : {std::pair(&a, &b), std::pair(&b, &a)}) {
    auto& list = one->Get<Friendships>();
    std::erase(list.friends, other->id);
    std::erase(list.waiting, other->id);
  }
}
Tip ApplyTo(Player& me, int64_t id) {
  if (id >= firstRobot) return Sent;  // computer players never answer
  auto* other = Find(id);
  if (!other || other == &me) return NoSuchPlayer;
  auto& mine = me.Get<Friendships>();
  if (Has(mine.friends, id)) return AlreadyFriends;
  if (IsFull(mine) || IsFull(other->Get<Friendships>())) return ListFull;
  // If the other one has already applied, this application is the acceptance, and both become
  // friends at once.
  if (LivesHere(*other) || Has(mine.applicants, id)) {
    Befriend(me, *other);
    return Sent;
  }
  auto& theirs = other->Get<Friendships>().applicants;
  if (!Has(theirs, me.id)) theirs.push_back(me.id);
  return Sent;
}
// The caller must have begun the sender's day and checked that the receiver exists, is a friend
// and has had no gift from him today.
void Gift(Player& from, int64_t to) {
  auto& other = Players().at(to);
  auto& theirs = other.Get<Friendships>();
  BeginDay(theirs);
  // This must come before the return gift below, whose check of `sent` ends the recursion even
  // between two residents.
  from.Get<Friendships>().sent.push_back(to);
  for (auto* points : {&from.Get<Friendships>().points[to], &theirs.points[from.id]})
    *points = std::min(*points + 1, Limits().maxfriendshipnum);
  // A gift that still waits from an earlier day isn't doubled, though the points rise again.
  if (!Has(theirs.waiting, from.id)) theirs.waiting.push_back(from.id);
  other.Send(GC_Friend_Single_Msg{.tipsCode = Fine, .state = GiftCame, .roleId = from.id});
  // The return gift raises the points once more, so a gift to a resident takes both sides from 0
  // to 2, within the limit.
  if (LivesHere(other) && !Has(theirs.sent, from.id)) Gift(other, from.id);
}
// The list is passed by value because a caller hands over mine.waiting itself, and the loop erases
// from that. Three gifts bring three FriendShip items; an empty list gives nothing.
int32_t TakeGifts(Friendships& mine, std::vector<int64_t> from) {
  for (auto id : from) {
    std::erase(mine.waiting, id);
    mine.received.push_back(id);
  }
  auto count = static_cast<int32_t>(from.size());
  if (count > 0) Give({ItemKinds::FriendShip, 0, count});
  return count;
}
void ShowDots(const Friendships& mine) {
  enum { Friend = 33, FriendApply };
  // The first dot shows for gifts or applications, the second for applications alone.
  SetRedPoint(Friend, !mine.waiting.empty() || !mine.applicants.empty());
  SetRedPoint(FriendApply, !mine.applicants.empty());
}
}  // namespace

std::vector<int64_t> FriendsOf(Player& player) { return player.Get<Friendships>().friends; }

AT_LOGIN(Friendships& mine) { ShowDots(mine); }
CHANGED(Friendships& mine) { ShowDots(mine); }

ON(NewfriendCGMessage::CG_Friend_Operate, Player& me, Friendships& mine, FriendOperation operation, int64_t roleId) {
  // Comes first, so that yesterday's gifts don't count against today's limit.
  BeginDay(mine);
  GC_Friend_Single_Msg result{.tipsCode = Fine, .state = operation, .roleId = roleId};
  bool isFriend = Has(mine.friends, roleId), applies = Has(mine.applicants, roleId);
  bool isBetweenFriends = operation == SendGift || operation == ReceiveGift || operation == Delete;
  if (isBetweenFriends && !isFriend) {  // the other player may have ended the friendship
    result.tipsCode = NoFriends;
    return Reply(result);
  }
  switch (operation) {
    case ShowFriends:
    case ShowApplications:
    case ShowRecommended:
      // TellLists sends its own message, so the common answer at the end is skipped.
      return TellLists(me, operation);
    case Apply:
      // An application changes nothing for the asker unless it makes a friendship; the code in the
      // answer tells him how it went.
      result.tipsCode = ApplyTo(me, roleId);
      break;
    case Accept:
      // The application may be gone by now. Friends on either side may also have grown since it
      // was made, so both lists are checked again.
      if (!applies)
        result.tipsCode = NoSuchPlayer;
      else if (IsFull(mine) || IsFull(Find(roleId)->Get<Friendships>()))
        result.tipsCode = ListFull;
      else
        Befriend(me, *Find(roleId));
      break;
    case FriendOperation::Refuse:
      std::erase(mine.applicants, roleId);
      break;
    case RefuseAll:
      mine.applicants.clear();
      break;
    case SendGift:
      if (Has(mine.sent, roleId) || std::ssize(mine.sent) >= Limits().maxsendhart)
        result.tipsCode = GiftSent;  // the gifts may have been sent together with all others
      else
        Gift(me, roleId);
      break;
    case ReceiveGift:
      if (Has(mine.waiting, roleId))
        TakeGifts(mine, {roleId});
      else
        result.tipsCode = Refused::AlreadyTaken;  // the gifts may have been taken together with all others
      break;
    case SendAndReceiveAll:
      // Sending comes before taking, so the gifts that residents return are collected in the same
      // request. Friends beyond the daily limit are left out without an error.
      for (auto id : mine.friends)
        if (!Has(mine.sent, id) && std::ssize(mine.sent) < Limits().maxsendhart && Find(id)) Gift(me, id);
      // Here roleId carries the number of gifts taken, not a player.
      result.roleId = TakeGifts(mine, mine.waiting);
      break;
    case Delete:
      Part(me, *Find(roleId));
      break;
    default:
      throw BadData("there is no such operation");
  }
  Reply(result);
}
