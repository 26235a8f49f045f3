#pragma once
#include "core/per_player.h"
#include "core/time.h"
#include "engine/component.h"
#include "hero/hero_records.h"
#include "net/messages.h"
#include "player/role_records.h"
#include "staticdata/world/ladder.h"

struct LadderMathRivalInfo {
  enum Status { Beaten, Open };
  int64_t roleKey = 0;
  std::string name;
  int32_t integral = 0;  // points
  int32_t image = 0;
  int32_t lv = 0, vipLevel = 0;
  int64_t fightPower = 0;
  int32_t serverID = 0;
  std::string serverName;
  int32_t status = Beaten;
  std::vector<RewardData> rewardList;  // the rewards for beating this player
  Extension extension;
};
struct LadderMatchRank {
  int32_t ranking = 0;
  int64_t rolekey = 0;
  std::string name;
  int32_t integral = 0;
  int32_t image = 0;
  int32_t lv = 0, vipLevel = 0;
  int64_t fightPower = 0;
  int32_t serverID = 0;
  std::string serverName;
  int32_t kneelNum = 0;  // how often this player was worshipped
  Extension extension;
};
struct LadderHeroInfo {
  int64_t key = 0;
  int32_t heroId = 0, lv = 0, traitLv = 0, startLv = 0;
  int64_t fightPower = 0;
  uint8_t pvpbattle = 0;  // the hero's slot in the line-up, from 1
  int32_t artifactcode = 0, artifactquality = 0;
  int32_t baseAttack = 0, baseArmor = 0, baseMagicResistance = 0;
  int64_t baseHp = 0;
  std::string finishFateIds;
  std::vector<HeroSkin> skinList;
  std::vector<HeroEquipInfo> equipList;
  Extension extension;
};
struct LadderInfo {
  int64_t roleKey = 0;
  std::string name;
  int32_t image = 0, lv = 0, vipLevel = 0;
  int64_t fightPower = 0;
  int32_t rank = 0;
  std::string clubName, clubFlag;
  RolePet godBeast;
  std::vector<LadderHeroInfo> heroList;
  Extension extension;
};

struct GC_Show_Ladder_Match_Info_Msg {
  static constexpr int16_t wireId = 20201;
  int32_t feedback = 0;
  int32_t integral = 0;
  int32_t ranking = 0;               // 0: none
  int32_t surplusChallengeTime = 0;  // fights left
  int64_t surplusTime = 0;           // ms until there are new fights
  int32_t refTime = 0;               // how often the player has asked for other rivals today
  int32_t medalDay = 0, medalTotal = 0;
  int32_t kneel = 0;
  int32_t state = 0;  // 1: a season has begun
  std::vector<int64_t> worshipList;
  std::vector<LadderMathRivalInfo> rivalInfo;
  Extension extension;
};
struct GC_Ladder_Match_Show_Reward_Msg {
  static constexpr int16_t wireId = 20203;
  int32_t feedback = 0;
  std::vector<int32_t> rewardInfos;  // the rewards that the player has taken
  Extension extension;
};
struct GC_Ladder_Match_Get_Reward_Msg {
  static constexpr int16_t wireId = 20205;
  int32_t feedback = 0;
  std::vector<int32_t> id;
  Extension extension;
};
struct GC_Show_Ladder_Match_Rank_Msg {
  static constexpr int16_t wireId = 20207;
  int32_t feedback = 0;
  int32_t rank = 0;
  std::vector<int64_t> isWorship;  // the players whom the player has worshipped
  std::vector<LadderMatchRank> ladderMatchRankList;
  Extension extension;
};
struct GC_Kneel_Msg {
  static constexpr int16_t wireId = 20209;
  int32_t feedback = 0;
  int32_t keenlNum = 0;
  int64_t uid = 0;
  Extension extension;
};
struct GC_Refresh_Rival_Msg {
  static constexpr int16_t wireId = 20211;
  int32_t feedback = 0;
  int32_t refTime = 0;
  std::vector<LadderMathRivalInfo> rivalInfo;
  Extension extension;
};
struct GC_Ladder_Challenge_Msg {
  static constexpr int16_t wireId = 20213;
  int32_t feedback = 0;
  int64_t uid = 0;
  int32_t serverID = 0;
  int32_t result = 0;
  Extension extension;
};
struct GC_Show_Ladder_HeroInfo_Msg {
  static constexpr int16_t wireId = 20215;
  int32_t feedback = 0;
  int64_t uid = 0;
  LadderInfo info;
  Extension extension;
};
struct GC_LastWeek_Rank_Data_Msg {
  static constexpr int16_t wireId = 20217;
  int32_t feedback = 0;
  std::vector<int64_t> uid;  // the best first
  Extension extension;
};

class LadderMatchCGMessage : CGMessage {
 public:
  static constexpr Request<20200> CG_Show_Ladder_Match_Info{};
  static constexpr Request<20202> CG_Ladder_Match_Show_Reward{};
  static constexpr Request<20204, std::vector<int32_t>> CG_Ladder_Match_Get_Reward{"ids"};
  static constexpr Request<20206> CG_Show_Ladder_Match_Rank{};
  static constexpr Request<20208, int64_t, int32_t, std::string> CG_Kneel{"uid", "serverID", "serverName"};
  static constexpr Request<20210> CG_Refresh_Rival{};
  static constexpr Request<20212, int64_t, int32_t> CG_Ladder_Challenge{"uid", "serverID"};
  static constexpr Request<20214, int64_t, int32_t> CG_Show_Ladder_HeroInfo{"uid", "serverID"};
  static constexpr Request<20216> CG_LastWeek_Rank_Data{};
};

// The ladder of all servers: whoever beats one of three rivals climbs, through dans that bring rewards, until the week ends.
namespace LadderDataCenter {
struct Ladder {
  std::optional<GC_Show_Ladder_Match_Info_Msg> info;
  std::optional<GC_Show_Ladder_Match_Rank_Msg> ranking;
  std::set<int64_t> worshipped;                   // players of the ranking whom the player has worshipped
  std::vector<int64_t> lastWeek;                  // last week's ranking, the best first
  std::set<int32_t> received;                     // the rewards that were taken, rows of RankRewardTemplateVO
  bool isDanUp = false, isOpenNewSeason = false;  // news that the player hasn't been told yet
  int64_t refreshableAt = 0, nextFightsAt = 0;    // server time
};
extern PerPlayer<Ladder> ladder;

Row<LadderDanTemplateVO> GetMyDanVO();  // none before the server has answered
std::string MyDanAndRank();
enum RewardState { Received = -1, NotReached, Reached };  // rewards that the server pays by itself count as received
RewardState StateOf(const RankRewardTemplateVO& reward);
std::vector<int32_t> GetCurCanGetReward(std::optional<LadderReward> kind = {});
void Claim(const std::vector<int32_t>& ids);  // asks for these rewards; if there are none, tells the player so
bool RankIsDianZan(int64_t roleKey);
int GetLadderFromRoleKey(int64_t roleKey);  // the place of last week; 0: none
bool IsOpenAt(const DateTime& time);        // the ladder is closed on Monday mornings
bool IsCheckLadderMatchOpen();              // whether the ladder is open now
}  // namespace LadderDataCenter

namespace OtherPlayerDataCenter {
void RequireOtherPlayInfoInLadderMatch(int64_t roleKey, int32_t serverID);  // the answer opens the panel
}

// A page of the ladder's panel.
class LadderPage : public Component {
 public:
  virtual void Ask() {}     // called when the player opens the page
  virtual void Show() = 0;  // called after that, and with all news of the ladder
};
