#pragma once
#include "club/hall/club_records.h"
#include "core/per_player.h"
#include "net/messages.h"

// The club war: a tournament of eight clubs in three rounds. Each member who takes part has a city with three stars, which
// members of the other club attack to win the stars.

struct ClubFightGroupClubInfo {
  int32_t clubId = 0;
  std::string clubName, clubFlag;
  int32_t lv = 0;
  int32_t fightNum = 0;  // attacks that its members have made
  int32_t memberNum = 0;
  uint8_t star = 0;  // stars taken from the other club
  Extension extension;
};
struct KillHeroInfo {
  std::string name;
  int32_t killHeroCount = 0;
  Extension extension;
};
struct ClubFightMemberInfo {
  int32_t clubId = 0;
  int64_t Uid = 0;
  uint8_t vipLv = 0;
  int32_t lv = 0;
  std::string Name;
  uint8_t position = 0;
  uint8_t star = 0;  // stars taken from this city
  int64_t Battle = 0;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};
struct ClubFightCityHeroInfo {
  enum : uint8_t { Down = 1 };
  int32_t heroId = 0, lv = 0, star = 0, stepLv = 0;
  uint8_t status = 0;
  int32_t pvpIndex = 0;  // the hero's place in the line-up
  Extension extension;
};
struct ClubFightMemberDetailInfo {
  int64_t Uid = 0;
  int32_t cludId = 0;
  uint8_t vipLv = 0;
  int32_t lv = 0;
  std::string Name;
  uint8_t position = 0;
  uint8_t star = 0;
  int64_t Battle = 0;
  int32_t petId = 0;  // 0: none
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  std::vector<ClubFightCityHeroInfo> heroList;
  Extension extension;
};
// An attack on a city. Fields that begin with u describe the defender.
struct FightInfo {
  int32_t cludId = 0;
  int64_t uid = 0;
  std::string name;
  int32_t lv = 0;
  uint8_t vipLv = 0;
  int64_t fightPower = 0;
  int64_t uuid = 0;
  std::string uName;
  uint8_t uVipLv = 0;
  int32_t uLv = 0;
  int64_t UFightPower = 0;
  int32_t uShowBuleVipState = 0, uShowBuleVipLevel = 0, uShowYellowVipState = 0, uShowYellowVipLevel = 0;
  uint8_t star = 0;
  uint8_t result = 0;  // 1: the attacker won
  int64_t time = 0;
  int64_t reportId = 0;  // id of the recorded duel
  Extension extension;
};
// A match between two clubs. A club without an opponent advances without a fight.
struct MatchInfo {
  uint8_t round = 0, groupId = 0;  // both from 1
  int32_t clubId1 = 0;
  std::string clubName1, clubFlag1;
  int32_t star1 = 0;
  int32_t clubId2 = 0;
  std::string clubName2, clubFlag2;
  int32_t winClubId = 0;  // 0: it isn't decided
  int32_t star2 = 0;
  Extension extension;
};
struct ClubWarRankInfo {
  int32_t clubId = 0, clubRank = 0;
  int32_t contribute = 0;
  int32_t clubLevel = 0, vipLevel = 0;
  std::string clubName, leaderName;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};

enum class EmClubWarStatus : uint8_t { Unopen = 1, Opened, Finished };
enum class EmClubWarRoundStatus : uint8_t { Preparing = 1, Fighting, Accounting };

struct GC_Show_Club_Fight_Info_Msg {
  static constexpr int16_t wireId = 13901;
  int32_t feedback = 0;
  int32_t round = 0;  // 1 to 3
  Countdown time;     // time left in this stage
  EmClubWarStatus clubFightStatus = EmClubWarStatus::Unopen;
  EmClubWarRoundStatus roundStatus = EmClubWarRoundStatus::Preparing;
  uint8_t isEmbattle = 0;                             // 1: the player's line-up is registered
  int32_t clubId = 0;                                 // the winner of the match; 0: there is none yet
  uint8_t battleNum = 0;                              // attacks that the player has made
  std::vector<ClubFightGroupClubInfo> groupClubInfo;  // the player's match: one or two clubs
  std::vector<KillHeroInfo> killHeroCount;
  Extension extension;
};
struct GC_Club_Fight_Member_Info_Msg {
  static constexpr int16_t wireId = 13903;
  int32_t feedback = 0;
  std::vector<ClubFightMemberInfo> ClubMemberInfo;
  Extension extension;
};
struct GC_Club_Fight_City_Info_Msg {
  static constexpr int16_t wireId = 13905;
  int32_t feedback = 0;
  int64_t uid = 0;
  int32_t petId = 0;
  std::vector<ClubFightCityHeroInfo> heroInfo;
  std::vector<FightInfo> fightInfo;
  Extension extension;
};
struct GC_Club_Fight_Info_Msg {
  static constexpr int16_t wireId = 13907;
  int32_t feedback = 0;
  MatchInfo matchInfos;
  std::vector<FightInfo> fightInfo;
  Extension extension;
};
struct GC_Club_Fight_Member_Detail_Info_Msg {
  static constexpr int16_t wireId = 13909;
  int32_t feedback = 0;
  std::vector<ClubFightMemberDetailInfo> ClubMemberInfo;
  Extension extension;
};
struct GC_Club_Fight_Match_Info_Msg {
  static constexpr int16_t wireId = 13911;
  int32_t feedback = 0;
  std::string clubName;  // the champion of the last war
  std::vector<MatchInfo> matchInfos;
  Extension extension;
};
struct GC_Club_Fight_Member_Star_Info_Msg {
  static constexpr int16_t wireId = 13917;
  int32_t feedback = 0;
  std::vector<ClubMemberInfoBean> clubMemberList;
  Extension extension;
};
struct GC_Show_Week_Contribute_Rank_Msg {
  static constexpr int16_t wireId = 20109;
  int32_t feedback = 0;
  int32_t rankType = 0;
  int32_t contribute = 0;
  std::vector<ClubWarRankInfo> rankList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Club_Fight_battle_Msg = BareReply<13913>;
using GC_Club_Fight_Embattle_Hero_Msg = BareReply<13915>;

class ClubfightCGMessage : CGMessage {
 public:
  static constexpr Request<13900, int32_t> CG_Show_Club_Fight_Info{"groupId"};
  static constexpr Request<13902, int32_t, int32_t> CG_Club_Fight_Member_Info{"groupId", "clubId"};
  static constexpr Request<13904, int32_t, int32_t, int64_t> CG_Club_Fight_City_Info{"groupId", "clubId", "uid"};
  static constexpr Request<13906, int32_t> CG_Club_Fight_Info{"clunId"};
  static constexpr Request<13908, int32_t, int32_t> CG_Club_Fight_Member_Detail_Info{"groupId", "clubId"};
  static constexpr Request<13910> CG_Club_Fight_Match_Info{};
  static constexpr Request<13912, int64_t, int32_t> CG_Club_Fight_battle{"uuid", "isContinue"};
  static constexpr Request<13914> CG_Club_Fight_Embattle_Hero{};
  static constexpr Request<13916, int32_t> CG_Club_Fight_Member_Star_Info{"clubId"};
  static constexpr Request<20108, int32_t> CG_Show_Week_Contribute_Rank{"rankType"};  // 0: this week, 1: the last one
};

namespace ClubWarDataCenter {
constexpr int MAX_STAR = 3, MAX_MEMBER = 20;  // stars of a city, cities of a club

struct ClubWar {
  std::optional<GC_Show_Club_Fight_Info_Msg> clubWarData;  // groupClubInfo begins with the player's club
  std::vector<ClubFightMemberInfo> myClubMemberList, enemyClubMemberList;
  std::map<int64_t, GC_Club_Fight_City_Info_Msg> cityInfoList;  // by the defender's role key
  std::optional<GC_Show_Week_Contribute_Rank_Msg> clubWarRankInfo;
  std::optional<GC_Club_Fight_Member_Star_Info_Msg> clubWarFightMemberInfo;
};
extern PerPlayer<ClubWar> war;

bool IsOpened();
bool IsPreparing();
bool IsFighting();
bool IsAccounting();
bool IsMyClub(int clubId);
bool IsMyClubInMatch();
const ClubFightGroupClubInfo* ClubAt(size_t slot);  // a club of the player's match, slot 0 is his own; null: there is none
int64_t LeftOfStage();                              // ms
int AttacksLeft();
const ClubFightMemberInfo* GetMemberInfo(int index, bool findInMyClub);  // null: nobody defends the city
const GC_Club_Fight_City_Info_Msg* GetCityInfo(int64_t playerKey);
void RequireMemberList();  // requests the member lists; while a panel of the war is open, it repeats failed requests
Asked RequestClubWarMemberData();
void WatchAgain(int64_t reportId);
bool CheckMemberCountAndShowTips();  // whether any member has won stars; if not, a message tells the player

// These functions store what the server tells and publish it on the data-event bus.
void OnClubWarDataRecevied(GC_Show_Club_Fight_Info_Msg msg);
void OnClubWarMemberListReceived(const GC_Club_Fight_Member_Info_Msg& msg);
void OnCityInfoReceived(GC_Club_Fight_City_Info_Msg msg);
void ReceiveClubWarRankData(const GC_Show_Week_Contribute_Rank_Msg& msg);
void ReceiveClubStarMemberData(const GC_Club_Fight_Member_Star_Info_Msg& msg);
int KillHeroSort(const KillHeroInfo& a, const KillHeroInfo& b);  // negative: a is listed before b
}  // namespace ClubWarDataCenter
