#pragma once
#include "club/hall/club_records.h"
#include "servers/game.h"
#include "servers/social/residents.h"
#include "staticdata/world/clubs.h"

// The clubs of this server. Membership is kept with the players: RoleInfoBean holds the club's id and level, and in myInfo the
// job and the contribution. Changes are sent to the client automatically.

struct Club {
  int32_t id = 0;
  std::string name, flag;
  std::string affiche, notice;
  int32_t lv = 1, exp = 0;  // exp: since the last level
  int32_t contribute = 0;   // of all members together
  int32_t score = 0;        // opens the score boxes
  ClubLimitJoinBean joining;
  struct Applicant {
    int64_t uid = 0, at = 0;
  };
  std::vector<Applicant> applicants;
  std::vector<LogInfoBean> log;  // oldest first

  bool HasApplied(int64_t uid) const { return std::ranges::count(applicants, uid, &Applicant::uid) > 0; }
};
struct Clubs {
  int32_t lastId = 0;
  std::vector<Club> all;
};
// A member's actions in the club.
struct ClubDeeds {
  int32_t today = 0, yesterday = 0;  // contribution
  int32_t donated = 0;               // contribution for gifts to other members
  uint8_t stars = 0;                 // stars won in the club war
  struct Packets {
    int32_t number = 0, diamonds = 0;
  } sent, opened;           // red packets: number, and the diamonds paid or received
  int64_t barredUntil = 0;  // after leaving a club the player must wait before he can join another one
  std::string heard;        // the last announcement that the player has read
};

inline RoleInfoBean& Role(Player& player) { return player.Get<RoleInfoBean>(); }
Club* ClubById(int32_t id);          // null: unknown id
std::vector<Club*> Ranking();        // best club first
Club* ClubOf(Player& player);        // null: the player has no club
std::string FlagOf(Player& player);  // the sign of the player's club, for lists of players; empty: he has none
const ClubTemplateVO& LevelOf(const Club& club);
bool IsOpen(const Club& club, int function);       // `function`: see ClubFunctions; some need a higher club level
std::vector<Player*> MembersOf(const Club& club);  // the leader first; includes residents, who have no account
const JobTemplateVO& JobOf(Player& member);        // the member's job, with its rights
ClubMemberInfoBean MemberOf(Player& player);       // the member's data for lists
inline Player& LeaderOf(const Club& club) { return *MembersOf(club).at(0); }
inline bool Exists(Player& player) { return Role(player).roleKey != 0; }

// Adds to the member's and the club's contribution, but not to what the member can spend.
void Contribute(Player& member, int32_t amount);
void GainExp(Club& club, int32_t exp);                             // may raise the club's level
void Attract(Club& club);                                          // residents without a club join it or apply
void Store(const Club& club, std::span<const RewardSlot> spoils);  // puts items into the club's warehouse
// Gives the member a share of the warehouse in the name of a resident who leads the club: of the club war's rewards, or of
// everything else.
void GiveShare(Player& member, bool ofWar);
// Sends rewards by mail to a member who leaves or loses his club, since he can't take them any more:
void SendOpenBoxes(const Club& club, Player& leaver);
void SendBossReward(const Club& club, Player& leaver);  // for the club boss, last week
void SendThrow(Player& leaver);  // for the dice that he hasn't cashed in; the thrown heroes still count for the club
void TakeHeroBack(const Club& club, Player& leaver);  // returns the hero that he has lent for the castles
void TellPackets(Player& member);                     // sends all red packets of the club
void TellClub(const Club& club);                      // sends changed numbers of the club: experience, score, members
template <class M>
void TellMembers(const Club& club, const M& message) {
  for (auto* member : MembersOf(club))
    if (!LivesHere(*member)) member->Send(message);
}

// The entries of ClubLogTemplateVO. 1 to 19: the club itself, 20 to 29: its games, 30 to 39: the club instance and the boss, 40
// to 49: the club war. The row tells whether a parameter is plain text, the key of a text, or the id of an item.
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
// A red dot inside the club. If any of them is lit, the way to the club has one too.
enum class ClubDot { JobAward = 49, Boss = 50, Contribute = 51, Apply = 54 };
void Light(ClubDot dot, bool lit);
void LightDots(Player& player);    // all dots of this player
void LightDots(const Club& club);  // for all members
// What the member has done or can do today:
bool HasGiven(Player& member);  // whether he has contributed
bool HasTakenJobAward(Player& member);
bool MayFightBoss(Player& member);
void WriteLog(Club& club, ClubEvent event, std::vector<std::string> parameters);

// Replies to a member of a club. Others are refused, and so are members whose job lacks the right:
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
