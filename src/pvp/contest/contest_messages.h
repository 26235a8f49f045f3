#pragma once
#include "hero/opponents/arena_records.h"

// What the player has staked on one contestant.
struct ContestBetting {
  enum Type { COMMON_BET = 1, ADVANCE_BET };  // for gold and for diamonds
  int64_t bettingUid = 0;
  int32_t bettype = 0;
  int32_t bettingCount = 0;
  Extension extension;
};
struct ContestTeamGroup {
  int32_t teamGroup = 0;
  int64_t teamGroupCount = 0;  // how many players have signed up for this group
  Extension extension;
};
struct ContestRoleInfo {
  int64_t roleKey = 0;  // 0: nobody
  std::string roleName;
  std::string clubName, clubFlag;
  int32_t roleLevel = 0;
  int32_t roleVip = 0;
  int32_t image = 0;
  int64_t battlevalue = 0;     // power
  int32_t indexEliminate = 0;  // the seat among the best eight, from 1
  uint8_t isBuff = 0, buffType = 0;
  int32_t buffId = 0;  // 0: none
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  int32_t petId = 0, petFashionDressId = 0;
  int32_t clickWonderfulCount = 0;  // cheers
  int32_t givereward = 0;           // 1: the player has taken the reward of the fight to which this record belongs
  int32_t bettingCount = 0;         // number of all bets on this player
  std::vector<ArenaHeroInfo> heroInfoList;
  std::vector<ContestBetting> betting;  // the player's own bets on this one
  Extension extension;

  ArenaInfo Card() const;  // for the screen that shows a player's line-up
  int64_t Power() const;   // of all heroes together
};
struct ContestBattleInfo {
  enum Stage { Audition = 1, Knockout };
  enum Group { SemiFinals = 5, Final = 7 };  // of the knockout: 1 to 4 are the quarter-finals, the winners of 1 and 2 meet in 5
  int32_t stage = 0;
  int32_t round = 0;
  int32_t group = 0;
  int64_t winuid = 0;                            // 0: it isn't decided
  int64_t battleinfoid = 0;                      // id of the replay
  std::vector<ContestRoleInfo> contestRoleList;  // one or two players
  Extension extension;
  const ContestRoleInfo* Winner() const;
};

struct GC_Get_HistroyHigh_Msg {
  static constexpr int16_t wireId = 14101;
  int32_t feedback = 0;
  std::vector<ContestRoleInfo> roleInfo;  // the best first
  Extension extension;
};
struct GC_Get_MainContestInfo_Msg {
  static constexpr int16_t wireId = 14102, answers[] = {14100};
  int32_t feedback = 0;
  int32_t hadsignup = 0;
  int32_t herocount = 0;
  int32_t teamNum = 0;
  int32_t buffId = 0;
  int64_t clickWonderfulId = 0;  // the player who was cheered today
  std::vector<ContestBetting> bettingList;
  std::vector<ContestTeamGroup> teamGroupList;
  Extension extension;
};
struct GC_Get_ContestOpen_Msg {
  static constexpr int16_t wireId = 14104;
  int32_t feedback = 0;
  int16_t isopen = 0;
  Extension extension;
};
struct GC_Get_Eliminate_Msg {
  static constexpr int16_t wireId = 14105, answers[] = {14100};
  int32_t feedback = 0;
  std::vector<ContestBattleInfo> histroyEliminateInfoList;
  Extension extension;
};
struct GC_ContestSignup_Msg {
  static constexpr int16_t wireId = 14108;
  int32_t feedback = 0;
  int32_t teamNum = 0;
  Extension extension;
};
struct GC_Get_SignupRoleList_Msg {
  static constexpr int16_t wireId = 14111;
  int32_t feedback = 0;
  int32_t bettingCount = 0;  // bets that are left
  std::vector<ContestRoleInfo> signupRoleInfo;
  Extension extension;
};
struct GC_Get_SelfScheduleInfo_Msg {
  static constexpr int16_t wireId = 14113;
  int32_t feedback = 0;
  int32_t wincount = 0, failcount = 0;
  int32_t isout = 0;
  std::vector<ContestBattleInfo> battleInfoList;  // the present one last
  Extension extension;
};
struct GC_Get_LastContest_Msg {
  static constexpr int16_t wireId = 14117;
  int32_t feedback = 0;
  std::vector<ContestBattleInfo> histroyEliminateInfoList;
  Extension extension;
};
struct GC_Get_SelfContest_Msg {
  static constexpr int16_t wireId = 14119;
  int32_t feedback = 0;
  int32_t wincount = 0, failcount = 0;
  std::vector<ContestBattleInfo> histroyEliminateInfoList;
  Extension extension;
};
struct GC_Contest_Betting_Msg {
  static constexpr int16_t wireId = 14120, answers[] = {14109};
  int32_t feedback = 0;
  int32_t bettingCount = 0;
  ContestBetting betting;
  Extension extension;
};
struct GC_Get_ContestStatus_Msg {
  static constexpr int16_t wireId = 14122;
  int32_t feedback = 0;
  int32_t status = 0;  // EmCompetitionStatus
  int32_t round = 0;
  int32_t stage = 0;
  int64_t countdown = 0;  // ms until the next phase
  Extension extension;
};
struct GC_Select_Buff_Msg {
  static constexpr int16_t wireId = 14126;
  int32_t feedback = 0;
  int32_t buffId = 0;
  Extension extension;
};
struct GC_TopOne_Info_Msg {
  static constexpr int16_t wireId = 14129;
  int32_t feedback = 0;
  std::string topOne;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Get_ContestReward_Msg = BareReply<14124>;
using GC_Click_Wonderful_Msg = BareReply<14128>;

class ContestCGMessage : CGMessage {
 public:
  static constexpr Request<14100> CG_Get_MainContestInfo{};
  static constexpr Request<14103> CG_Get_ContestOpen{};
  static constexpr Request<14107, int32_t> CG_ContestSignup{"teamNum"};
  static constexpr Request<14109, int64_t, int32_t> CG_Contest_Betting{"uid", "bettingtype"};
  static constexpr Request<14110> CG_Get_SignupRoleList{};
  static constexpr Request<14112> CG_Get_SelfScheduleInfo{};
  static constexpr Request<14116> CG_Get_LastContest{};
  static constexpr Request<14118> CG_Get_SelfContest{};
  static constexpr Request<14121> CG_Get_ContestStatus{};
  static constexpr Request<14123, int32_t, int32_t> CG_Get_ContestReward{"stage", "round"};
  static constexpr Request<14125> CG_Select_Buff{};
  static constexpr Request<14127, int64_t> CG_Click_Wonderful{"clickWonderfulId"};
};
