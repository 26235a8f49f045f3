#pragma once
#include "core/per_player.h"
#include "engine/routine.h"
#include "hero/hero_records.h"
#include "net/messages.h"
#include "scene/fight.h"
#include "staticdata/world/team_fighting.h"

struct RedPointInfo;

// Players of all servers meet in teams, so each is named by his server and his id there.
struct TeamMemberInfo {
  int32_t image = 0, level = 0, vipLevel = 0;
  int32_t header = 0;  // 1: leads the team
  int32_t status = 0;
  int32_t serverId = 0;
  int64_t userId = 0;
  int64_t power = 0;
  std::string name;
  std::vector<Ptr<HeroAttributeBean>> heroList;
  Extension extension;
};
struct OpenTeamLevel {
  int32_t type = 0;
  int32_t level = 0;  // the furthest open level, from 0
  Extension extension;
};
struct TeamDrawInfo {
  int32_t boxId = 0;     // a row of giftTemplateVO
  int32_t serverId = 0;  // server and key of the player who received it; 0: nobody
  int64_t userId = 0;
  std::string name;
  Extension extension;
};

struct GC_Show_Team_Data_Msg {
  static constexpr int16_t wireId = 20301;
  int32_t feedback = 0;
  int64_t teamId = 0;
  Countdown time;      // time until the team is dismissed
  int64_t userId = 0;  // the player to whom the message is sent
  int32_t serverId = 0;
  int32_t modelId = 0;  // a row of TeamFightingTemplateVO
  int32_t status = 0;   // 1: the server matches no players to this team
  std::vector<TeamMemberInfo> memberList;
  Extension extension;
};
template <int16_t number>
struct TeamIdMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int64_t teamId = 0;  // 0: none was found
  Extension extension;
};
using GC_Match_Team_Msg = TeamIdMsg<20303>;
using GC_Prepare_Team_Msg = TeamIdMsg<20305>;
struct GC_Fight_Result_Msg {
  static constexpr int16_t wireId = 20312;
  int32_t feedback = 0;
  int32_t win = 0;
  int32_t draw = 0;  // above 0: there are boxes to open
  int32_t modelId = 0;
  int64_t teamId = 0;
  int64_t userId = 0;
  int32_t serverId = 0;
  std::vector<RewardData> list;
  std::vector<TeamDrawInfo> drawList;
  Extension extension;
};
struct GC_Show_Open_Level_Msg {
  static constexpr int16_t wireId = 20316;
  int32_t feedback = 0;
  int64_t teamId = 0;
  std::vector<OpenTeamLevel> list;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Set_Ban_On_Match_Msg = BareReply<20307>;
using GC_Invite_Team_Msg = BareReply<20309>;
using GC_Quick_Join_Team_Msg = BareReply<20311>;
using GC_Check_Fight_Msg = BareReply<20318>;

class TeamServerCGMessage : CGMessage {
 public:
  enum InviteType { ClubTeam = 1, FriendTeam, WorldTeam };
  static constexpr Request<20300> CG_Show_Team_Data{};
  static constexpr Request<20302, int32_t> CG_Match_Team{"modelId"};
  // Joins a team with these heroes, or makes one where teamId is 0.
  static constexpr Request<20304, int32_t, int32_t, int64_t, std::vector<int64_t>> CG_Prepare_Team{"modelId", "status", "teamId",
                                                                                                   "heroKeyList"};
  static constexpr Request<20306, int64_t> CG_Set_Ban_On_Match{"teamId"};
  static constexpr Request<20308, int32_t> CG_Invite_Team{"type"};
  static constexpr Request<20310, int32_t, int64_t> CG_Quick_Join_Team{"type", "teamId"};
  static constexpr Request<20315> CG_Show_Open_Level{};
  static constexpr Request<20317, int32_t, int64_t> CG_Check_Fight{"waveId", "teamId"};
};

// Three players bring their heroes together; each of them then fights the level by himself with all of these.
namespace TeamFightingDataCenter {
constexpr size_t startMemberCount = 3;
using Level = Row<TeamFightingTemplateVO>;

struct TeamFighting {
  int64_t teamId = 0;                 // the player's team; 0: none
  std::optional<Countdown> untilEnd;  // time until that team is dismissed, once it is known
  std::optional<GC_Show_Team_Data_Msg> showTeamDataMsg;
  std::optional<GC_Fight_Result_Msg> fightResultMsg;
  std::vector<OpenTeamLevel> openLevels;
  int CurDrawCount = 0;
  Level curTeamVO;            // the level of the last fight
  int quickJoinTeamVOId = 0;  // the level of the team that the player wants to join from the chat

  // The heroes that the player brings into the team, and the place for which he chooses one.
  std::vector<Ptr<HeroAttributeBean>> chooseHeroDataList;
  size_t curChooseIndex = 0;
};
extern PerPlayer<TeamFighting> team;
int64_t OwnTeam();  // id of the player's team; 0: none, or its time is up
extern const FightKind teamFight;

std::vector<Level> GetTeamMainList();  // the first level of each instance
int GetTeamMainListOpenIndex();        // the first of them that is open today, or the first of all
std::vector<Level> GetTeamCurLevelList(int teamType);
int GetOpenNewLevelByType(int teamType);         // the furthest open level, from 0
bool CheckIsOpen(const std::vector<int>& days);  // whether today is one of these days

// The heroes of all members.
std::vector<Ptr<HeroAttributeBean>> GetTeamHeroList();
Ptr<HeroAttributeBean> GetHeroServerDataByKey(int64_t key);
std::vector<TowerHeroData> GetCurLevelHeroTowerList();

// Store what the server tells, and announce it on the data-event bus.
void ReceiveOpenLevelData(const GC_Show_Open_Level_Msg& told);
void ReceiveShowTeamData(const GC_Show_Team_Data_Msg& told);
void ReceiveTeamMatchData(const GC_Match_Team_Msg& found);
void ReceivePrepareTeam(const GC_Prepare_Team_Msg& joined);
void ReceiveFightResult(const GC_Fight_Result_Msg& result);
const GC_Fight_Result_Msg* GetFightResultMsg();  // the result of the last fight; null: there was none
void ReceiveInviteTeam();
void ReceiveQuickJoinTeam();  // called when the player may join a team from the chat: opens its room
void ReceiveTeamRedPointInfo(const std::vector<RedPointInfo>& points);
void JoinFromChat(int levelId, int channel, int64_t teamId);
void AskForTeam();  // asks for the state of the player's own team
// Some news of teams come unasked, with the answer to any request. This sends requests while they are awaited.
Routine LookForNews(std::function<bool()> isAwaited);
}  // namespace TeamFightingDataCenter
