/*
 * Delivers chat lines to the players and keeps the latest for those who log in later. LineOf
 * builds a line from its author's records, Publish sends it to the players it concerns and stores
 * it in the shared ChatLog, and the login handler sends the stored lines. Players' own words pass
 * through the handler of CG_Send_WorldOut, which checks them and charges horns; other features use
 * the Post functions. Residents, the players that the server plays itself, receive nothing but may
 * answer.
 */
#include "servers/social/chat.h"
#include "club/hall/club_data_center.h"
#include "core/text.h"
#include "net/system_module.h"
#include "player/horns.h"
#include "player/role_records.h"
#include "player/world_chat.h"
#include "servers/club/clubs.h"
#include "servers/draw.h"
#include "servers/gear/soul_gems.h"
#include "servers/hero/heroes.h"
#include "servers/page.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/pvp/team.h"
#include "servers/realm.h"
#include "servers/social/residents.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Get_Broadcast_Msg, GC_WorldOut_Content_Msg);

// The players' chat. A message to all uses one of the day's free horns or a horn from the bag. With a horn from the bag it also
// runs across all screens.

namespace {
struct Horns {
  int32_t used = 0;  // free horns used today
};
struct ChatLog {
  // The last messages to all players, and of each club.
  std::vector<WorldOut> world;
  std::map<int32_t, std::vector<WorldOut>> clubs;
  int64_t day = 0;  // the last day on which clubs have invited new members
};
// Not below 0, even if the daily number is lowered after horns were used: with 3 allowed and 5
// used, none are left.
int32_t FreeHorns(const Horns& horns) { return std::max(0, StaticDataCenter::GetConstVO()->social.freetalknum - horns.used); }
// Without lines this only tells the number of free horns.
void Tell(Player& player, const std::vector<WorldOut>& lines) {
  GC_WorldOut_Content_Msg told{.freeTime = FreeHorns(player.Get<Horns>())};
  for (auto& line : lines) told.worldOutList.push_back(Make<WorldOut>(line));
  player.Send(told);
}

// Level, name, image and badges are copied, so a stored line shows its author as he was when he
// wrote it. The meaning of `key` depends on the channel: a red packet, a team, or the fragment
// that a club member asks for. 0 means none.
WorldOut LineOf(Player& player, EmTalkMsgType channel, std::string words, int64_t key = 0) {
  auto& role = player.Get<RoleInfoBean>();
  return {.msgtype = static_cast<int32_t>(channel),
          .lv = role.lv,
          .uid = player.id,
          .image = role.image,
          .headFrameId = role.headframeId,
          .vip = SeenVip(role),
          .name = role.name,
          .content = std::move(words),
          .giftKey = key,
          .creatTime = Now(),
          .showBuleVipState = role.showBuleVipState,
          .showBuleVipLevel = role.showBuleVipLevel,
          .showYellowVipState = role.showYellowVipState,
          .showYellowVipLevel = role.showYellowVipLevel};
}
// Removes invitations to teams that no longer exist, since they would take the place of other messages.
void ForgetInvitations(ChatLog& log) {
  // Ordinary words in the team channel have the key 0 and stay.
  std::erase_if(log.world, [](auto& line) {
    return line.msgtype == static_cast<int32_t>(EmTalkMsgType::Team) && line.giftKey != 0 && !CanBeJoined(line.giftKey);
  });
}
// Keeps a limited number of messages. Normal messages don't push out gifts.
void Remember(std::vector<WorldOut>& lines, const WorldOut& line) {
  constexpr int most = 30;  // for each channel
  auto isLikeIt = [&line](auto& one) { return one.msgtype == line.msgtype; };
  lines.push_back(line);
  // Only lines of the same kind are counted and dropped. The 31st world message removes the oldest
  // world message, while red packets stay in place.
  if (std::ranges::count_if(lines, isLikeIt) > most) lines.erase(std::ranges::find_if(lines, isLikeIt));
}
// Every channel except Club reaches all players, also invitations to teams and clubs. The author
// must be among Players(), because his record tells which club a club line belongs to.
void Publish(const WorldOut& line, ChatLog& log) {
  bool isForAll = line.msgtype != static_cast<int32_t>(EmTalkMsgType::Club);
  int32_t club = Players().at(static_cast<int32_t>(line.uid)).Get<RoleInfoBean>().clubId;
  for (auto& [id, player] : Players())
    if (!LivesHere(player) && (isForAll || player.Get<RoleInfoBean>().clubId == club)) Tell(player, {line});
  if (isForAll) {
    ForgetInvitations(log);
    Remember(log.world, line);
  } else if (line.giftKey == 0)  // requests for donations are not kept, because they are soon fulfilled
    Remember(log.clubs[club], line);
}
// This comes in addition to the normal line, which Publish sends and keeps. The notice itself
// isn't stored, so players who log in later don't see it.
void Cross(const WorldOut& line) {
  Broadcast notice{.type = 1, .priority = 1, .triggerid = "Horn_Player", .count = 1, .createtime = Now(), .invalidtime = Now()};
  notice.paramList = {{line.name}, {line.content}};
  for (auto& [id, player] : Players())
    if (!LivesHere(player)) player.Send(GC_Get_Broadcast_Msg{.broadcastList = Make<Broadcast>(notice)});
}
// Some residents write in other languages.
struct Phrase {
  const char *said, *meant;
};
constexpr Phrase phrases[] = {
    {"Well met!", "Well met!"},
    {"Der Pass ist wieder verschneit. Nehmt den unteren Weg.", "The pass is snowed in again. Take the low road."},
    {"Who needs a hand at the tower?", "Who needs a hand at the tower?"},
    {"¡Hoy me salió un héroe entero!", "I drew a whole hero today!"},
    {"Good luck out there.", "Good luck out there."},
    {"Qui vient au boss ce soir ?", "Who comes to the boss tonight?"}};
// The token that lets a player use the translation service.
std::string TranslatorsToken(std::string_view player) { return Str("translator-", player); }
PAGE(Login, "rtmLogin.py", const WebRequest& request) {
  return {request["token"] == TranslatorsToken(request["uid"]) ? "ok" : "token error"};
}
// Finds whole phrases only, compared exactly with `said`. Any other text comes back unchanged.
PAGE(Login, "translate.py", const WebRequest& request) {
  if (request["token"] != TranslatorsToken(request["uid"])) return {.status = 403};
  auto phrase = std::find_if(std::begin(phrases), std::end(phrases), [&](auto& one) { return one.said == request["text"]; });
  return {phrase == std::end(phrases) ? request["text"] : phrase->meant};
}
// A resident answers a message, if there is one who can read it.
void Answer(const WorldOut& words, ChatLog& log) {
  // In the club channel only residents of the present player's club can answer, elsewhere any
  // resident.
  auto channel = static_cast<EmTalkMsgType>(words.msgtype);
  auto clubOf = [](Player& player) { return player.Get<RoleInfoBean>().clubId; };
  std::vector<Player*> residents;
  for (auto& [id, player] : Players())
    if (LivesHere(player) && (channel != EmTalkMsgType::Club || clubOf(player) == clubOf(Me()))) residents.push_back(&player);
  if (residents.empty()) return;
  auto& speaker = *Draw(residents);
  auto line = LineOf(speaker, channel, Draw(phrases).said);
  // Gives the answer a later time than the words even if the clock stands still.
  ++line.creatTime;
  // Published directly, so an answer doesn't cause another answer.
  Publish(line, log);
}
}  // namespace

// Lines posted this way cost no horn and get no answer from residents.
static void Post(Player& player, EmTalkMsgType channel, const std::string& words, int64_t key = 0) {
  Publish(LineOf(player, channel, words, key), *Shared<ChatLog>());
}
void PostRedPacket(int64_t key) { Post(Me(), EmTalkMsgType::RedPacket, "", key); }
// Only stores the line. Players who are online don't receive it now; it appears at their next
// login.
void LeaveRedPacket(Player& from, int64_t key) {
  Remember(Shared<ChatLog>()->world, LineOf(from, EmTalkMsgType::RedPacket, "", key));
}
// The level travels as the text and the team as the key, by which ForgetInvitations later finds
// out whether the team can still be joined.
void PostInvitation(Player& player, int channel, int64_t team, int32_t level) {
  Post(player, static_cast<EmTalkMsgType>(channel), std::to_string(level), team);
}
// The key marks the line as a request, so Publish sends it without keeping it. This needs a
// fragment other than 0.
void PostDonation(int32_t fragment) { Post(Me(), EmTalkMsgType::Club, "", fragment); }
void PostWords(const std::string& words) { Post(Me(), EmTalkMsgType::World, words); }

EVERY_DAY(Player& player, Horns& horns) {
  horns.used = 0;
  Tell(player, {});  // the player may be online
}
// Clubs that are led by a resident invite new members.
EVERY_DAY(Shared<ChatLog> log) {
  // NewDays moves log->day forward, so this goes on once a day at most. After several missed days
  // the clubs still invite only once.
  if (Realm::Running().NewDays(log->day).empty()) return;
  for (auto& club : Shared<Clubs>()->all) {
    auto members = MembersOf(club);
    if (members.empty() || !LivesHere(*members[0]) || club.joining.limitCond == ClubDataCenter::FORBIDDEN_ANYONE_ENTER) continue;
    constexpr int32_t leadsToClub = 2;
    // For example "[Owls]Join us", the form for which the length limit below allows the name and
    // two brackets.
    auto call = LineOf(*members[0], EmTalkMsgType::ClubJoin, Str('[', club.name, ']', club.notice));
    call.chatParam = {.type = leadsToClub, .intParamList = {club.id}};
    // Yesterday's invitation by the same leader makes room for the new one, so they don't pile up.
    // Online players aren't told.
    std::erase_if(log->world, [&](auto& line) { return line.msgtype == call.msgtype && line.uid == call.uid; });
    Remember(log->world, call);
  }
}
AT_LOGIN(Player& player, const RoleInfoBean& role, Shared<ChatLog> log) {
  ForgetInvitations(*log);
  // A copy, so that the club's lines don't get into the list for everybody.
  auto lines = log->world;
  if (auto club = log->clubs.find(role.clubId); club != log->clubs.end())
    lines.insert(lines.end(), club->second.begin(), club->second.end());
  Tell(player, lines);
}
ON(BroadcastCGMessage::CG_Get_FreeTime, Player& player) { Tell(player, {}); }
ON(SystemCGMessage::CG_Client_GetToken, Player& player) {
  Reply(GC_Client_GetToken_Msg{.token = TranslatorsToken(std::to_string(player.id))});
}

// Checks channel, membership and length before a horn is used, so that words refused for these
// reasons cost nothing.
ON(WorldOutCGMessage::CG_Send_WorldOut, Player& player, Horns& horns, Shared<ChatLog> log, EmTalkMsgType channel,
   std::string words, CommonParamBean link) {
  enum { NoHornLeft = -13415, NotAllowed = -1 };
  auto& limits = StaticDataCenter::GetConstVO()->social;
  bool isOfClub = channel == EmTalkMsgType::Club || channel == EmTalkMsgType::ClubJoin;
  bool isAllowed =
      isOfClub || channel == EmTalkMsgType::World || channel == EmTalkMsgType::RedPacket || channel == EmTalkMsgType::Team;
  if (isOfClub && player.Get<RoleInfoBean>().clubId <= 0) return Reply(GC_Send_WorldOut_Msg{NotAMember});
  // The larger limit holds for all channels: with 60 for the world and 80 for clubs, 80 characters
  // are allowed in both.
  int longest = std::max(limits.worldoutmax, limits.cluboutmax);
  // An invitation to a club begins with the club's name in brackets.
  if (channel == EmTalkMsgType::ClubJoin) longest += StaticDataCenter::GetConstVO()->club.club_name_max + 2;
  if (!isAllowed || words.empty() || MUtils::GetCharactorCount(words) > longest) return Reply(GC_Send_WorldOut_Msg{NotAllowed});
  auto line = LineOf(player, channel, words);
  auto& heroes = player.Get<OwnedHeroes>().heroes;
  // The hero is looked up among the player's own, and its id comes from the record instead of the
  // message. A key that isn't found adds no link.
  auto shared = std::find_if(heroes.begin(), heroes.end(),
                             [&](auto& hero) { return !link.longParamList.empty() && hero.key == link.longParamList[0]; });
  if (shared != heroes.end())
    line.chatParam = {.type = link.type, .intParamList = {shared->heroId}, .longParamList = {shared->key}};

  constexpr int32_t sharesGem = 3;
  int64_t gemKey = link.type == sharesGem && !link.longParamList.empty() ? link.longParamList[0] : 0;
  // The client's link is only passed on if the key belongs to a gem that KindOfGem knows for this
  // player; 0 stands for no gem.
  if (KindOfGem(player, gemKey) != 0) line.chatParam = link;

  // Comes after hero and gem and replaces them. The club is always the writer's own, whatever the
  // link names.
  if (channel == EmTalkMsgType::ClubJoin)
    line.chatParam = {.type = link.type, .intParamList = {player.Get<RoleInfoBean>().clubId}};

  if (channel == EmTalkMsgType::World) {
    // Free horns go first. Only when none is left is one taken from the bag, and only then do the
    // words cross the screens.
    if (FreeHorns(horns) > 0)
      ++horns.used;
    else if (!Pay({ItemKinds::NormalItem, limits.worldoutid, 1}))
      return Reply(GC_Send_WorldOut_Msg{NoHornLeft});
    else
      Cross(line);
  }
  // Sent before Publish, because the writer also receives his own line from there and should know
  // the result first.
  Reply(GC_Send_WorldOut_Msg{});
  Publish(line, *log);
  // Red packets and invitations get no answer.
  if (channel == EmTalkMsgType::World || channel == EmTalkMsgType::Club) Answer(line, *log);
  if (auto* club = ClubOf(player); club && channel == EmTalkMsgType::ClubJoin) Attract(*club);
}
