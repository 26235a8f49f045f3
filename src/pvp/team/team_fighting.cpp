/*
 * Keeps what the server tells each player about team fights, and starts the fight itself. Messages
 * arrive at the handlers in TeamServerGCHandler, which pass them to the Receive functions; these
 * store them in the player's TeamFighting record, and some also announce them on the data-event
 * bus for the screens. The heroes of the stored team data become the line-up of the battle,
 * described by teamFight. The result of a fight is cleared before the next one starts, and is then
 * awaited while the player is still in the battle scene.
 */
#include "pvp/team/team_fighting.h"

#include "battle/hud/battle_panel.h"
#include "battle/hud/result_panel.h"
#include "battle/ids.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/war_messages.h"
#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "net/server_time.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "pvp/team/found_team.h"
#include "pvp/team/ids.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;

namespace TeamFightingDataCenter {
PerPlayer<TeamFighting> team;

// Compares each row only with the last one taken, so rows of one teamType must stand together in
// the table. Types 1, 1, 2 give the first and the third row.
std::vector<Level> GetTeamMainList() {
  std::vector<Level> instances;
  for (Level row : TeamFightingTemplateVODataCenter::Rows())
    if (instances.empty() || instances.back()->teamType != row->teamType) instances.push_back(row);
  return instances;
}
int GetTeamMainListOpenIndex() {
  auto instances = GetTeamMainList();
  auto open = std::ranges::find_if(instances, [](auto& one) { return CheckIsOpen(one->openWeek); });
  return open == instances.end() ? 0 : static_cast<int>(open - instances.begin());
}
std::vector<Level> GetTeamCurLevelList(int teamType) {
  std::vector<Level> levels;
  for (Level row : TeamFightingTemplateVODataCenter::Rows())
    if (row->teamType == teamType) levels.push_back(row);
  return levels;
}
// A type that the server hasn't named gives 0, which leaves just its first level open.
int GetOpenNewLevelByType(int teamType) {
  int open = 0;
  for (auto& told : team->openLevels)
    if (told.type == teamType) open = told.level;
  return open;
}
bool CheckIsOpen(const std::vector<int>& days) {
  int today = SystemDataCenter::GetRemoteServerDateTime().DayOfWeek();  // Sunday is 0 there, and 7 in the table
  if (days.empty()) return today == 0;                                  // no days at all mean Sunday, like 0 and 7
  return std::ranges::any_of(days, [=](int day) { return day % 7 == today; });
}

void ReceiveOpenLevelData(const GC_Show_Open_Level_Msg& told) {
  team->openLevels = told.list;
  team->teamId = told.teamId;
}
// The countdown belongs to one team, so it is forgotten when the id changes. ReceiveShowTeamData
// sets it again.
static void BeIn(int64_t id) {
  team->teamId = id;
  team->untilEnd.reset();
}
// Also tidies up: when the known time has run out, the stored id is cleared. While no time is
// known, the id is taken as it stands.
int64_t OwnTeam() {
  if (team->untilEnd && team->untilEnd->IsOver()) BeIn(0);
  return team->teamId;
}
// A refusal may mean that the team has broken up. The server is then asked whether the player still has one.
void AskForTeam() {
  TeamServerCGMessage::CG_Show_Team_Data(true).IfRefused([] {
    // The id is dropped at once, so that the player counts as having no team until the answer
    // brings the true one.
    BeIn(0);
    AskUntilTold([] { return TeamServerCGMessage::CG_Show_Open_Level(true); });
  });
}
// The condition is tested before each request, and requests are 5 seconds apart. The loop ends
// when nobody waits any more or when a request fails. The time that it asks for isn't used.
Routine LookForNews(std::function<bool()> isAwaited) {
  constexpr float interval = 5;
  for (bool isHeard = true; isHeard && isAwaited(); co_await Seconds(interval))
    isHeard = co_await SystemCGMessage::CG_Sys_GetTime(false);
}
void ReceiveShowTeamData(const GC_Show_Team_Data_Msg& told) {
  // The copy is stored and sorted, while the event below carries the message in the order of the
  // server. Who needs the leader first must read the stored copy.
  team->showTeamDataMsg = told;
  // The data may be about a team that the player is only looking at, and its countdown must not
  // replace that of his own.
  if (told.teamId == team->teamId) team->untilEnd = told.time;
  // The leader comes first.
  std::ranges::stable_sort(team->showTeamDataMsg->memberList, std::greater<>(), &TeamMemberInfo::header);
  DynamicDataCenter::ReceiveData(EmDataType::TeamFightingShowTeamData, told);
}
// The id is stored before the event goes out, because the matching screen opens the room as soon
// as it hears of a team. An id of 0 clears what an earlier search found.
void ReceiveTeamMatchData(const GC_Match_Team_Msg& found) {
  *foundTeamId = found.teamId;
  DynamicDataCenter::ReceiveData(EmDataType::TeamFightingMatchLoading, found);
}
void ReceivePrepareTeam(const GC_Prepare_Team_Msg& joined) { BeIn(joined.teamId); }
void ReceiveFightResult(const GC_Fight_Result_Msg& result) { team->fightResultMsg = result; }
// Points into the stored record, so it must not be kept beyond the start of the next fight, which
// clears the result.
const GC_Fight_Result_Msg* GetFightResultMsg() { return team->fightResultMsg ? &*team->fightResultMsg : nullptr; }
void ReceiveInviteTeam() { Tip("TeamFightingTeamPanel_ReceiveInviteTips"); }
void ReceiveQuickJoinTeam() {
  // Reading the level also clears it, so a second reply doesn't open the room again.
  int level = std::exchange(team->quickJoinTeamVOId, 0);
  if (level > 0) OpenPanel(UIPanelDefine::TeamFightingTeamPanel, level);
}
constexpr int rewardPoints = 26;
void ReceiveTeamRedPointInfo(const std::vector<RedPointInfo>& points) {
  for (auto& point : points)
    if (point.type == rewardPoints) team->CurDrawCount = static_cast<int>(point.param1);
}
void JoinFromChat(int levelId, int channel, int64_t teamId) {
  auto level = TeamFightingTemplateVODataCenter::GetTemplateVO(levelId);
  // Invitations reach all players, also those for whom the level isn't open yet.
  if (!level || !RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::TeamFighting)) return;
  // battleOrder counts from 1 and the open level from 0. With 2 as the furthest open level, order
  // 3 may be joined and order 4 is refused.
  if (GetOpenNewLevelByType(level->teamType) + 1 < level->battleOrder) return Tip("TeamFightingTeamPanel_JoinButMyNotOpen");
  // The reply carries only a result code, so the level has to be remembered here for
  // ReceiveQuickJoinTeam.
  team->quickJoinTeamVOId = levelId;
  *foundTeamId = teamId;
  TeamServerCGMessage::CG_Quick_Join_Team(channel, teamId, true);
}

// The battle is the campaign's, with the heroes of the whole team.
std::vector<Ptr<HeroAttributeBean>> GetTeamHeroList() {
  std::vector<Ptr<HeroAttributeBean>> heroes;
  if (!team->showTeamDataMsg) return heroes;
  for (auto& member : team->showTeamDataMsg->memberList)
    heroes.insert(heroes.end(), member.heroList.begin(), member.heroList.end());
  return heroes;
}
Ptr<HeroAttributeBean> GetHeroServerDataByKey(int64_t key) {
  auto heroes = GetTeamHeroList();
  auto found = std::ranges::find(heroes, key, &HeroAttributeBean::key);
  return found == heroes.end() ? nullptr : *found;
}
// Heroes whose heroId has no row in the table are left out. The key of the hero's record is used
// for the role and for its post alike.
std::vector<TowerHeroData> GetCurLevelHeroTowerList() {
  std::vector<TowerHeroData> heroes;
  for (auto& hero : GetTeamHeroList())
    if (auto row = HeroTemplateVODataCenter::GetTemplateVO(hero->heroId, true))
      heroes.push_back({.roleKey = hero->key, .heroTemp = row, .heroBean = hero, .xyKey = hero->key});
  return heroes;
}
LEVEL_MANAGER(LevelManagerBattle, Main::GS_TEAMFIGHTING_PVE);
static void ShowResult(const GC_War_End_Msg& result) {
  OpenPanel(UIPanelDefine::FbJieSuanUIpanel, result);
  LookForNews([] { return Main::IsInTeamFightingPveBattle() && !GetFightResultMsg(); });  // of the team's boxes
}
// The functions in here read the team when they are called, so this one constant serves whichever
// level is current.
const FightKind teamFight{.battleType = Main::TEAMFIGHTING_BATTLE,
                          .wayBack = Main::StartTeamFightingScene,
                          .levelName = [] { return team->curTeamVO ? Get(team->curTeamVO->teamNameId1) : std::string(); },
                          .heroes = GetCurLevelHeroTowerList,
                          // Each fight begins with empty posts.
                          .savedPosts = [] { return std::optional(std::vector<HeroXYInfo>()); },
                          .showResult = ShowResult};
// Stays false until the result has arrived, which can be after the result screen has opened.
ANSWERS(FbJieSuanWinUIPanel::hasDraw, [] { return GetFightResultMsg() && GetFightResultMsg()->draw > 0; });

WHEN_OPENED(Functions::TeamFighting, AskUntilTold([] { return TeamServerCGMessage::CG_Show_Open_Level(true); }));
}  // namespace TeamFightingDataCenter

namespace TeamServerGCHandler {
using namespace TeamFightingDataCenter;
static void GC_Show_Open_Level(const GC_Show_Open_Level_Msg& message) { ReceiveOpenLevelData(message); }
static void GC_Show_Team_Data(const GC_Show_Team_Data_Msg& message) { ReceiveShowTeamData(message); }
static void GC_Match_Team(const GC_Match_Team_Msg& message) { ReceiveTeamMatchData(message); }
static void GC_Prepare_Team(const GC_Prepare_Team_Msg& message) { ReceivePrepareTeam(message); }

static void GC_Invite_Team() { ReceiveInviteTeam(); }
static void GC_Quick_Join_Team() { ReceiveQuickJoinTeam(); }
static void GC_Check_Fight() {
  // An old result would end the waiting in ShowResult at once, and would answer for the boxes of
  // the new fight.
  team->fightResultMsg.reset();
  if (team->curTeamVO) Main::StartTeamFightingPveScene(teamFight, team->curTeamVO->battleId);
}
static void GC_Fight_Result(const GC_Fight_Result_Msg& message) { ReceiveFightResult(message); }
}  // namespace TeamServerGCHandler

MESSAGES(TeamServerGCMessage);
// Handlers that take a message show its type by their parameter. Those without one need the type
// named, and the reply about the matching ban is registered with no handler.
void TeamServerGCMessage::CollectObservers() {
  using namespace TeamServerGCHandler;
  On(GC_Show_Open_Level);
  On(GC_Show_Team_Data);
  On(GC_Match_Team);
  On(GC_Prepare_Team);
  On<GC_Set_Ban_On_Match_Msg>();
  On<GC_Invite_Team_Msg>(GC_Invite_Team);
  On<GC_Quick_Join_Team_Msg>(GC_Quick_Join_Team);
  On<GC_Check_Fight_Msg>(GC_Check_Fight);
  On(GC_Fight_Result);
}
