/*
 * Lets players form teams for a common level, fills the free places with residents, and settles
 * each member's fight on its own. A player first looks at a team through a match or an invitation,
 * and takes his place only when he brings heroes. Once the team is full, each member starts his
 * fight with a copy of it, and End gives the rewards and makes him leave. Teams are shared by all
 * players and expire after ten minutes, and TeamOf removes the expired ones whenever somebody
 * looks a team up. Changes of membership are sent to the others who see the team.
 */
#include "servers/pvp/team.h"

#include "core/text.h"
#include "player/role_records.h"
#include "pvp/team/team_fighting.h"
#include "servers/guidance/red_points.h"
#include "servers/hero/heroes.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/pve/campaign.h"
#include "servers/pvp/adornments.h"
#include "servers/social/chat.h"
#include "servers/social/residents.h"
#include "staticdata/static_data_center.h"

// Both are sent in other cases than as the answer to a request of their own: the result by End,
// the team by TellOthers and several handlers.
COMES_UNASKED(GC_Fight_Result_Msg, GC_Show_Team_Data_Msg);

using TeamFightingDataCenter::startMemberCount;

// Teams. Residents form some of them, join open ones, and answer invitations.

namespace {
constexpr size_t mostHeroes = 3;
constexpr int64_t teamsLast = 10 * minute;
enum Refusal : int32_t {
  NotEnoughStamina = -5,
  HasNoClub = -1285,
  NoHeroes = -51301,
  NotThereAnyMore = -51302,
  TimeIsUp = -51303,  // the time of his own team
  HasTeam = -51304
};

// The members are never removed one by one: who has fought is only marked. So a team has a leader
// as long as it exists.
struct Team {
  int32_t level = 0;  // a row of TeamFightingTemplateVO
  int64_t ends = 0;
  bool isClosed = false;  // no players are added automatically
  struct Member {
    // Keys into the owner's heroes, looked up again when the team is shown.
    int32_t id = 0;
    std::vector<int64_t> heroes;
    bool hasFought = false;
  };
  std::vector<Member> members;      // the leader first
  std::vector<TeamDrawInfo> boxes;  // the boxes and their receivers, decided when the first member begins to fight

  bool IsFull() const { return members.size() >= startMemberCount; }
  bool Has(int32_t id) const { return std::ranges::count(members, id, &Member::id) > 0; }
};
// Ids begin at 1 and aren't used again, so 0 can stand for no team.
struct Teams {
  int64_t last = 0;
  std::map<int64_t, Team> all;
};
// `fighting` with level 0 means that no team fight is going on. The copy lets End settle the fight
// even if the team has expired meanwhile.
struct TeamPlayer {
  int64_t team = 0, looksAt = 0;     // his own team, and one that he is looking at
  Team fighting;                     // a copy from the beginning of his fight
  std::map<int32_t, int32_t> won;    // for each instance the number of levels won
  int32_t drawn = 0, toldDraws = 0;  // boxes opened today, and how many are left according to the client
};

// Removes all expired teams first, whatever the id, so a pointer from an earlier call may not
// outlive a later one. Null: the team is gone, or the id is 0.
Team* TeamOf(Teams& teams, int64_t id) {
  std::erase_if(teams.all, [](auto& one) { return one.second.ends <= Now(); });
  auto team = teams.all.find(id);
  return team == teams.all.end() ? nullptr : &team->second;
}
const TeamFightingTemplateVO& LevelRow(int32_t id) {
  auto row = TeamFightingTemplateVODataCenter::GetTemplateVO(id);
  return row ? *row : throw std::invalid_argument("there is no such level");
}
// Besides the levels won, the next one is open: after 3 victories battleOrder 4 is open and 5
// isn't.
bool IsOpen(const TeamFightingTemplateVO& level, const TeamPlayer& player) {
  auto won = player.won.find(level.teamType);
  return level.battleOrder <= (won == player.won.end() ? 0 : won->second) + 1;
}
int64_t Make(Teams& teams, int32_t level, Team::Member leader) {
  teams.all[++teams.last] = {.level = level, .ends = Now() + teamsLast, .members = {std::move(leader)}};
  return teams.last;
}

// A resident with heroes who is in no team. Null: there is none.
Player* FreeResident(const Teams& teams) {
  // Residents in expired teams count as taken until TeamOf has removed those teams, so callers use
  // it beforehand.
  std::vector<Player*> free;
  for (auto& [id, player] : Players())
    if (LivesHere(player) && !player.Get<OwnedHeroes>().heroes.empty() &&
        std::ranges::none_of(teams.all, [&](auto& one) { return one.second.Has(id); }))
      free.push_back(&player);
  return free.empty() ? nullptr : free[static_cast<size_t>(Roll(0, static_cast<int>(free.size()) - 1))];
}
Team::Member WithHeroes(Player& resident) {
  Team::Member member{.id = resident.id};
  for (auto& hero : LineUpOf(resident))
    if (member.heroes.size() < mostHeroes) member.heroes.push_back(hero.key);
  return member;
}
// A player may form a team for a friend. So its last place is kept free at first, if another player without a team is online.
bool WaitsForPlayers(const Teams& teams, const Team& team) {
  // With a life of 10 minutes, a team is new while more than 8 remain. A team led by a resident
  // doesn't wait.
  constexpr int64_t atFirst = 2 * minute;
  bool isNew = team.ends - Now() > teamsLast - atFirst, hasOnePlace = team.members.size() + 1 == startMemberCount;
  if (!isNew || !hasOnePlace || LivesHere(Players().at(team.members[0].id))) return false;
  // Online means here that he has played within the last minute. A player without a team has the
  // id 0 or that of a removed team, and neither is found among the teams.
  for (auto& [id, player] : Players())
    if (&player != &Me() && !LivesHere(player) && SincePlaying(player) < minute &&
        !teams.all.contains(player.Get<TeamPlayer>().team))
      return true;
  return false;
}

int32_t ServerOf(int32_t player) { return AdornmentsOf(player).server.id; }
TeamMemberInfo InfoOf(const Team::Member& member, bool leads) {
  auto& player = Players().at(member.id);
  AskingAs as(player);
  auto& role = player.Get<RoleInfoBean>();
  TeamMemberInfo info{.image = role.image,
                      .level = role.lv,
                      .vipLevel = SeenVip(role),
                      .header = leads,
                      .serverId = ServerOf(member.id),
                      .userId = member.id,
                      .power = FightPowerOf(player),
                      .name = role.name};
  auto& heroes = player.Get<OwnedHeroes>().heroes;
  // Heroes that are missing are left out, so the list may be shorter than the member's keys. The
  // tables are applied to a copy, which leaves the owner's hero unchanged.
  for (int64_t key : member.heroes)
    // The hero may have been used up.
    if (auto hero = std::ranges::find(heroes, key, &HeroAttributeBean::key); hero != heroes.end())
      FollowTables(*info.heroList.emplace_back(::Make<HeroAttributeBean>(*hero)));
  return info;
}
// The player's own team goes before the one he looks at. If neither exists, nothing is sent. The
// client gets the time that remains, not the time of the end.
void Tell(TeamPlayer& player, Teams& teams) {
  if (!TeamOf(teams, player.team)) player.team = 0;  // the team's time is up
  int64_t id = player.team > 0 ? player.team : player.looksAt;
  auto* team = TeamOf(teams, id);
  if (!team) return;
  GC_Show_Team_Data_Msg told{.teamId = id,
                             .time = team->ends - Now(),
                             .userId = Me().id,
                             .serverId = ServerOf(Me().id),
                             .modelId = team->level,
                             .status = team->isClosed};
  constexpr int64_t apart = 1'000'000'000;  // added to the keys, because heroes of two players may have the same one
  for (auto& member : team->members) {
    told.memberList.push_back(InfoOf(member, &member == &team->members[0]));
    // Hero 5 of player 7 is sent as 7'000'000'005. The player's own heroes keep their keys, by
    // which his client knows them.
    if (member.id != Me().id)
      for (auto& hero : told.memberList.back().heroList) hero->key += member.id * apart;
  }
  Reply(told);
}

// Tells everybody else who sees the team that somebody has joined it.
void TellOthers(int64_t id, Teams& teams) {
  // Picks the team in the same way as Tell does, own team first. Residents are passed over, as is
  // the player who asks.
  for (auto& [key, player] : Players())
    if (auto& his = player.Get<TeamPlayer>();
        &player != &Me() && !LivesHere(player) && (his.team > 0 ? his.team : his.looksAt) == id) {
      // Tell uses Me() for the receiver, so `as` has to exist during the call.
      AskingAs as(player);
      Tell(his, teams);
    }
}

// Adds one resident at most, so a team with two free places needs two calls. The team must exist,
// because at() throws otherwise.
void LetSomebodyJoin(Teams& teams, int64_t id) {
  auto& team = teams.all.at(id);
  auto* resident = team.IsFull() || WaitsForPlayers(teams, team) ? nullptr : FreeResident(teams);
  if (!resident) return;
  team.members.push_back(WithHeroes(*resident));
  TellOthers(id, teams);
}

int32_t DrawsLeft(const TeamPlayer& player) { return StaticDataCenter::GetConstVO()->world.bonusNum - player.drawn; }
// Does nothing if the client knows the number already. Going from 3 to 2, it takes back the point
// with 3 and then sets the one with 2, and at 0 none is lit.
void TellDraws(TeamPlayer& player) {
  constexpr int type = 26;
  int32_t left = DrawsLeft(player), before = std::exchange(player.toldDraws, left);
  if (left == before) return;
  SetRedPoint(type, false, before);
  SetRedPoint(type, left > 0, left);
}
// Gives each member a random box. Some boxes remain.
std::vector<TeamDrawInfo> Draw(const Team& team) {
  constexpr size_t boxes = 5;
  auto kinds = MUtils::SplitToIntList(LevelRow(team.level).bonus, "|");
  std::vector<TeamDrawInfo> drawn(boxes);
  for (auto& box : drawn) box.boxId = kinds.at(static_cast<size_t>(Roll(0, static_cast<int>(kinds.size()) - 1)));
  // Members take neighbouring boxes from a random start, so no box goes to two of them: with start
  // 4, three members get the boxes 4, 0 and 1. The rest keep no receiver.
  int place = Roll(0, boxes - 1);
  for (auto& member : team.members) {
    auto& box = drawn[static_cast<size_t>(place++) % boxes];
    box.serverId = ServerOf(member.id);
    box.userId = member.id;
    box.name = Players().at(member.id).Get<RoleInfoBean>().name;
  }
  return drawn;
}
// A member who has fought leaves the team. The others can still fight with his heroes.
void Leave(Teams& teams, TeamPlayer& player) {
  // Residents don't fight by themselves, so they are marked along with the player, and the team
  // goes when no other player still has to fight. Its heroes and boxes remain for the others until
  // then.
  if (auto* team = TeamOf(teams, player.team)) {
    for (auto& member : team->members) member.hasFought |= member.id == Me().id || LivesHere(Players().at(member.id));
    if (std::ranges::all_of(team->members, &Team::Member::hasFought)) teams.all.erase(player.team);
  }
  player.team = player.looksAt = 0;
}
// False means that this wave isn't the player's team fight, and nothing has been changed then.
bool End(const BattleNormalSetVO& wave, int32_t stars) {
  auto& player = Me().Get<TeamPlayer>();
  if (player.fighting.level == 0 || LevelRow(player.fighting.level).battleId != wave.waveID) return false;
  // Emptying the copy ends the fight, so a second call for it returns false and can't pay again.
  auto team = std::exchange(player.fighting, {});
  auto& level = LevelRow(team.level);
  GC_Fight_Result_Msg result{
      .win = stars > 0, .modelId = team.level, .teamId = player.team, .userId = Me().id, .serverId = ServerOf(Me().id)};
  GC_War_End_Msg end{.win = stars > 0, .waveId = wave.waveID, .star = stars};
  if (stars > 0) {
    auto& won = player.won[level.teamType];
    // Whether it is the first victory must be decided before `won` is raised. With battleOrder 4,
    // `won` 3 gives true and becomes 4, and a repetition gives false.
    end.RewardsList.push_back(RewardOf(wave, won < level.battleOrder));
    result.list = end.RewardsList[0].rewardDataList;
    // Repeating a lower level must not close higher ones, hence the maximum.
    won = std::max(won, level.battleOrder);
    if (DrawsLeft(player) > 0) {
      result.draw = 1;
      result.drawList = team.boxes;
      // Only the player's own box is given. The other members get theirs when they end their own
      // fights.
      for (auto& box : team.boxes)
        if (box.userId == Me().id) Give({ItemKinds::GoodieBag, box.boxId, 1});
      ++player.drawn;
      TellDraws(player);
    }
  }
  // Resets player.team, so it has to come after the result has taken the id. A lost fight also
  // makes the player leave.
  Leave(Shared<Teams>().record, player);
  Reply(result);
  Reply(end);
  return true;
}
AT_START { otherFights.push_back(End); }
}  // namespace

bool CanBeJoined(int64_t team) {
  // Compares the time itself, because expired teams are removed only by TeamOf. A closed team can
  // be joined too, as closing stops only the automatic filling.
  auto& all = Shared<Teams>()->all;
  auto found = all.find(team);
  return found != all.end() && found->second.ends > Now() && !found->second.IsFull();
}

// `toldDraws` stays as it is, so the next TellDraws notices the difference and tells the client.
EVERY_DAY(TeamPlayer& player) { player.drawn = 0; }

ON(TeamServerCGMessage::CG_Show_Open_Level, TeamPlayer& player, Shared<Teams> teams) {
  if (!TeamOf(*teams, player.team)) player.team = 0;
  player.looksAt = 0;
  GC_Show_Open_Level_Msg told{.teamId = player.team};
  for (auto* row : TeamFightingTemplateVODataCenter::Rows())
    if (row->battleOrder > 1 && IsOpen(*row, player)) told.list.push_back({row->teamType, row->battleOrder - 1});
  Reply(told);
  TellDraws(player);
  // There is always a resident's team that is looking for members.
  bool isLookedFor =
      std::ranges::any_of(teams->all, [](auto& one) { return LivesHere(Players().at(one.second.members.at(0).id)); });
  // The new team is of the first level in the table and is announced in the world channel.
  if (auto* resident = isLookedFor ? nullptr : FreeResident(*teams)) {
    int32_t level = TeamFightingTemplateVODataCenter::Rows()[0]->id;
    PostInvitation(*resident, TeamServerCGMessage::WorldTeam, Make(*teams, level, WithHeroes(*resident)), level);
  }
}
// Each request for an open team can add a resident, so the team fills up step by step while the
// client asks.
ON(TeamServerCGMessage::CG_Show_Team_Data, TeamPlayer& player, Shared<Teams> teams) {
  auto* team = TeamOf(*teams, player.team);
  if (!team) return Reply(GC_Show_Team_Data_Msg{.feedback = TimeIsUp});
  if (!team->isClosed) LetSomebodyJoin(*teams, player.team);
  Tell(player, *teams);
}
// Finds a team to look at but takes no place in it. The place is taken by CG_Prepare_Team.
ON(TeamServerCGMessage::CG_Match_Team, TeamPlayer& player, Shared<Teams> teams, int32_t level) {
  if (!IsOpen(LevelRow(level), player)) throw std::runtime_error("the level isn't open yet");
  // Called only to remove expired teams, which the search would otherwise find.
  TeamOf(*teams, 0);
  auto found = std::ranges::find_if(
      teams->all, [&](auto& one) { return one.second.level == level && !one.second.isClosed && !one.second.IsFull(); });
  auto* resident = found == teams->all.end() ? FreeResident(*teams) : nullptr;
  player.looksAt = resident ? Make(*teams, level, WithHeroes(*resident)) : found == teams->all.end() ? 0 : found->first;
  Reply(GC_Match_Team_Msg{.teamId = player.looksAt});
  Tell(player, *teams);
}
// Takes a place in team `id`, or founds a new team if the id is 0. Keys that occur twice are
// refused by comparing with the size of a set: {5, 5} has two keys but the set one.
ON(TeamServerCGMessage::CG_Prepare_Team, TeamPlayer& player, Shared<Teams> teams, int32_t level, int32_t, int64_t id,
   std::vector<int64_t> heroes) {
  auto& row = LevelRow(level);
  if (TeamOf(*teams, player.team) || !IsOpen(row, player) || heroes.size() > mostHeroes ||
      std::set(heroes.begin(), heroes.end()).size() != heroes.size())
    throw std::runtime_error("the player can't bring these heroes into a team");
  for (int64_t key : heroes) Me().Get<OwnedHeroes>().Find(key);
  if (heroes.empty()) return Reply(GC_Prepare_Team_Msg{.feedback = NoHeroes});
  auto* team = TeamOf(*teams, id);
  if (id > 0 && (!team || team->IsFull() || team->level != level)) {
    Reply(GC_Prepare_Team_Msg{.feedback = NotThereAnyMore});
    return Tell(player, *teams);  // another player has taken the place
  }
  if (team)
    team->members.push_back({Me().id, heroes});
  else
    id = Make(*teams, level, {Me().id, heroes});
  // Must be set before Tell, which would otherwise show the team he looked at last.
  player.team = id;
  Reply(GC_Prepare_Team_Msg{.teamId = id});
  Tell(player, *teams);
  TellOthers(id, *teams);
}
// The team that the player leads. Null: it doesn't exist any more, and the player has been told.
template <class Refusal>
static Team* LedTeam(Teams& teams) {
  // `Refusal` is the type of the answer to the current request, so that each handler refuses with
  // its own message. A member who isn't the leader causes an exception instead.
  auto* team = TeamOf(teams, Me().Get<TeamPlayer>().team);
  if (team && team->members.at(0).id != Me().id) throw std::runtime_error("the player doesn't lead his team");
  if (!team) Reply(Refusal{.feedback = TimeIsUp});
  return team;
}
ON(TeamServerCGMessage::CG_Set_Ban_On_Match, Shared<Teams> teams, int64_t) {
  auto* team = LedTeam<GC_Set_Ban_On_Match_Msg>(*teams);
  if (!team) return;
  // The request carries no wanted state, so each one switches to the opposite.
  team->isClosed = !team->isClosed;
  Reply(GC_Set_Ban_On_Match_Msg{});
}
ON(TeamServerCGMessage::CG_Invite_Team, TeamPlayer& player, Shared<Teams> teams, int32_t channel) {
  auto* team = LedTeam<GC_Invite_Team_Msg>(*teams);
  if (!team) return;
  if (channel == TeamServerCGMessage::ClubTeam && Me().Get<RoleInfoBean>().clubId == 0)
    return Reply(GC_Invite_Team_Msg{.feedback = HasNoClub});
  PostInvitation(Me(), channel, player.team, team->level);
  LetSomebodyJoin(*teams, player.team);
  Reply(GC_Invite_Team_Msg{});
}
// Only shows the team, as heroes have to be chosen first. It may fill up meanwhile, so
// CG_Prepare_Team checks for a place again.
ON(TeamServerCGMessage::CG_Quick_Join_Team, TeamPlayer& player, Shared<Teams> teams, int32_t, int64_t id) {
  if (TeamOf(*teams, player.team)) return Reply(GC_Quick_Join_Team_Msg{.feedback = HasTeam});
  auto* team = TeamOf(*teams, id);
  if (!team || team->IsFull()) return Reply(GC_Quick_Join_Team_Msg{.feedback = NotThereAnyMore});
  player.looksAt = id;
  Tell(player, *teams);
  Reply(GC_Quick_Join_Team_Msg{});
}
ON(TeamServerCGMessage::CG_Check_Fight, TeamPlayer& player, CampaignState& campaign, Shared<Teams> teams, int32_t wave, int64_t) {
  auto* team = TeamOf(*teams, player.team);
  if (!team) return Reply(GC_Check_Fight_Msg{.feedback = TimeIsUp});
  if (!team->IsFull() || LevelRow(team->level).battleId != wave) throw std::runtime_error("the team isn't ready for this fight");
  if (!CanPayFor(WaveRow(wave))) return Reply(GC_Check_Fight_Msg{.feedback = NotEnoughStamina});
  campaign.fighting = wave;
  // Done once for each team: the first member to begin decides the boxes for all, and the others
  // find them filled.
  if (team->boxes.empty()) team->boxes = Draw(*team);
  // Copied after the draw, because End reads the boxes from this copy.
  player.fighting = *team;
  Reply(GC_Check_Fight_Msg{});
}
