#pragma once
#include "club/hall/club_records.h"
#include "servers/game.h"
#include "servers/social/residents.h"
#include "staticdata/world/clubs.h"

// The clubs of this server, and what other features do with them. Who is in which one stands with the players themselves: their
// RoleInfoBean has the club's id and level, and in myInfo the job and the contribution. The client hears of changes by itself.

struct Club {
  int32_t id = 0;
  std::string name, flag;
  std::string affiche, notice;
  int32_t lv = 1, exp = 0;  // within the level
  int32_t contribute = 0;   // by all members together
  int32_t score = 0;        // for the score boxes
  ClubLimitJoinBean joining;
  struct Applicant {
    int64_t uid = 0, at = 0;
  };
  std::vector<Applicant> applicants;
  std::vector<LogInfoBean> log;  // the oldest first

  bool HasApplied(int64_t uid) const { return std::ranges::count(applicants, uid, &Applicant::uid) > 0; }
};
struct Clubs {
  int32_t lastId = 0;
  std::vector<Club> all;
};
// What a club counts of each member.
struct ClubDeeds {
  int32_t today = 0, yesterday = 0;  // contribution
  int32_t donated = 0;               // for gifts to other members
  uint8_t stars = 0;                 // won in the club war
  struct Packets {
    int32_t number = 0, diamonds = 0;
  } sent, opened;           // red packets: what they cost him, and what was in them
  int64_t barredUntil = 0;  // who has left a club waits before he joins another
  std::string heard;        // the announcement that he was greeted with
};

inline RoleInfoBean& Role(Player& player) { return player.Get<RoleInfoBean>(); }
Club* ClubById(int32_t id);          // null: there is none
std::vector<Club*> Ranking();        // the best first
Club* ClubOf(Player& player);        // null: he is in none
std::string FlagOf(Player& player);  // of his club, for lists of players; none without one
const ClubTemplateVO& LevelOf(const Club& club);
bool IsOpen(const Club& club, int function);       // ClubFunctions: some take a bigger club
std::vector<Player*> MembersOf(const Club& club);  // the leader first; some may only live in the sample world
const JobTemplateVO& JobOf(Player& member);        // with his rights
ClubMemberInfoBean MemberOf(Player& player);       // as the others see him
inline Player& LeaderOf(const Club& club) { return *MembersOf(club).at(0); }
inline bool Exists(Player& player) { return Role(player).roleKey != 0; }

void Contribute(Player& member, int32_t amount);                   // counted for him and the club; what he may spend is a reward
void GainExp(Club& club, int32_t exp);                             // lifts its level
void Attract(Club& club);                                          // those who live here and have none: they join, or ask to
void Store(const Club& club, std::span<const RewardSlot> spoils);  // in its warehouse, from where they are handed out
// From the warehouse, by a leader who lives here: of what the club war has brought, or of the rest.
void GiveShare(Player& member, bool ofWar);
// Who leaves, is sent away or ends the club can't fetch these any more; they are sent after him.
void SendOpenBoxes(const Club& club, Player& leaver);
void SendBossReward(const Club& club, Player& leaver);  // of the last week
void SendThrow(Player& leaver);                         // of the dice that still lie there; his heroes stay with the club
void TakeHeroBack(const Club& club, Player& leaver);    // whom he has lent for the castles
void TellPackets(Player& member);                       // all red packets of his club
void TellClub(const Club& club);                        // its own numbers have changed: exp, score, members
template <class M>
void TellMembers(const Club& club, const M& message) {
  for (auto* member : MembersOf(club))
    if (!LivesHere(*member)) member->Send(message);
}

// Entries of ClubLogTemplateVO: 1 to 19 are the club's own, 20 to 29 its games', 30 to 39 its instance's and boss's, 40 to 49 its
// war's. A parameter is a plain text, a key of one or an item's id, as the row says.
enum ClubEvent : int32_t {
  Founded = 1,
  Joined,
  Left,
  SentAway,
  Leads,
  IsViceLeader,
  IsNoViceLeader,
  Renamed,
  Rose,
  GaveToClub = 20,
  CastleTaken = 30,
  AllCastlesTaken,
  BossFell,
  ThingGiven,
  WonRound = 40,
  IsChampion
};
// A dot inside the club, for the player who asks; any of them lights the way to it.
enum class ClubDot { JobAward = 49, Boss = 50, Contribute = 51, Apply = 54 };
void Light(ClubDot dot, bool lit);
void LightDots(Player& player);    // all of them, for him
void LightDots(const Club& club);  // for its members
// Today:
bool HasGiven(Player& member);  // to the club
bool HasTakenJobAward(Player& member);
bool MayFightBoss(Player& member);
void WriteLog(Club& club, ClubEvent event, std::vector<std::string> parameters);

// The answer to a member. Who isn't one, or whose job has no right to it, is refused:
//   ON(ClubCGMessage::CG_Get_Club_Member_Info, int32_t) {
//     AnswerMember(nullptr, [](Club& club) { return GC_Get_Club_Member_Info_Msg{...}; });
//   }
enum ClubRefusal : int32_t {
  NotAMember = -1279,
  NoRight = -1280,
  NotNow = -1282,
  HasFallen = -1286,
  FightIsOver = -1287,
  FightHasBegun = -1288,
  HasNoCity = -1289,
  NoAttacksLeft = -1290,
  HasGone = -1292,
  FightHasNotBegun = -1294,
  NoSuchClub = -1912
};
template <class F>
void AnswerMember(int JobTemplateVO::*right, F&& answer) {
  std::invoke_result_t<F, Club&> message{};
  auto* club = ClubOf(Me());
  if (!club)
    message.feedback = NotAMember;
  else if (right && JobOf(Me()).*right != 1)
    message.feedback = NoRight;
  else
    message = answer(*club);
  Reply(std::move(message));
}
