/*
 * Leads the player through a chain of outposts, each held by a robot team. A victory puts a box
 * with its contents already drawn into his list and moves him on to the next outpost, and the box
 * can be opened at any later time. Two winners of each outpost, the first and the weakest, are
 * recorded for all players. Residents fight for an outpost before the player's first fight or
 * first look at its records.
 */
#include "pve/elegy/elegy_messages.h"
#include "pve/elegy/lost_battle_hymn.h"

#include "hero/lineup/common_formation.h"
#include "player/role_records.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/pve/elegy.h"
#include "servers/pvp/opponents.h"
#include "servers/social/residents.h"

// The outposts of the lost battle hymn, and the records of their winners.

namespace {
struct OutpostRecords {  // by outpost
  // An entry can exist without a winner, when somebody asked for the records and no resident had
  // won. Its roleId is then 0.
  std::map<int32_t, ElegyVideoBean> fastest, weakest;
};
// The IDs come from the client, so an unknown one must end the request here.
const elegyOutpostTemplateVO& OutpostOf(int32_t id) {
  auto row = elegyOutpostTemplateVODataCenter::GetTemplateVO(id);
  return row ? *row : throw std::invalid_argument("there is no such outpost");
}
Duelist DefenderOf(const elegyOutpostTemplateVO& outpost) {
  auto robot = ElegyRobotTemplateVODataCenter::GetTemplateVO(outpost.robotID);
  auto team = TeamOf(robot->hero);
  team.name = "$" + outpost.outpostName;
  team.lv = robot->lv;
  return team;
}
MineralMaster MasterOf(int32_t id) {
  auto& outpost = OutpostOf(id);
  auto team = DefenderOf(outpost);
  // The outpost's ID stands in for a role ID, and the power is that of the team actually fought.
  return {.roleId = id, .roleName = outpost.outpostName, .image = outpost.robotHeadID, .fight = team.Power()};
}
std::vector<RewardData> FillBox(int32_t id) {
  std::vector<RewardData> box;
  // Each item is rolled for on its own. With odds of 2500 it is found one time in four, and a box
  // can hold several items or none.
  for (auto& [item, odds] : elegyRewardTemplateVODataCenter::GetTemplateVO(OutpostOf(id).rewardID)->rewards)
    if (item.id > 0 && Roll(1, 10000) <= odds) box.push_back({item.kind, item.id, item.count});
  return box;
}
// Updates the records. The first winner of an outpost is the fastest one. Another record is for the winner with the lowest power.
void Note(OutpostRecords& records, Player& player, int32_t outpost, const GC_PVP_Battle_Msg& duel, int64_t power, int64_t when) {
  auto& role = player.Get<RoleInfoBean>();
  auto &fast = records.fastest[outpost], &weak = records.weakest[outpost];
  // Relies on victories being noted in the order of their times. With equal power the earlier
  // winner keeps his record.
  bool isFast = fast.roleId == 0, isWeak = weak.roleId == 0 || power < weak.fight;
  // Leaves before the recording is kept, so only duels that set a record are stored.
  if (!isFast && !isWeak) return;
  ElegyVideoBean video{.roleId = player.id,
                       .passTime = when,
                       .name = role.name,
                       .headIcon = role.image,
                       .headframeId = role.headframeId,
                       .fight = power,
                       .videoId = player.Get<LastingDuels>().Keep(duel)};
  if (isFast) fast = video;
  if (isWeak) weak = video;
}
// Residents try the outpost before the player does, so that there are records.
void LetResidentsTry(OutpostRecords& records, int32_t outpost) {
  // One attempt round per outpost is enough. The entry shows that it has taken place or that a
  // winner is known.
  if (records.fastest.contains(outpost)) return;
  constexpr int64_t apart = 3 * 3'600'000;
  // With 100 players this begins 300 hours ago. Each resident moves it on by 3 hours, win or lose,
  // so even the last attempt lies in the past.
  int64_t when = Now() - std::ssize(Players()) * apart;
  for (auto& [id, player] : Players()) {
    if (!LivesHere(player)) continue;
    AskingAs as(player);
    auto team = Duelist::Of(player);
    if (auto duel = Fight(team, DefenderOf(OutpostOf(outpost))); duel.iswin)
      Note(records, player, outpost, duel, team.Power(), when);
    when += apart;
  }
}
void Tell(const HymnProgress& hymn, const ElegyHistoryBean& changed) {
  // Reads the stored outpost directly, since Now() can't be called on a constant progress. It is
  // set by then, because every caller already has a victory in the list.
  Reply(GC_Update_Elegy_Msg{.nowPassId = hymn.now, .elegyHistoryBean = changed, .monster = MasterOf(hymn.now)});
}
void FightFor(HymnProgress& hymn, OutpostRecords& records, int32_t id) {
  auto& outpost = OutpostOf(id);
  // The list has to be checked too: after the last outpost the present one doesn't change, and it
  // could otherwise be won again and again.
  if (id != hymn.Now() || hymn.Has(id)) throw std::runtime_error("this outpost isn't to be fought for");
  // Must come before the player's own duel, or his victory would take the place of the residents'
  // attempts.
  LetResidentsTry(records, id);
  constexpr int won = 62;
  auto team = Duelist::Of(Me(), CommonFormation::ConvertTag(CommonFormation::PVPClimbTowerTag));
  auto duel = Fight(team, DefenderOf(outpost));
  ShowDuel(duel, won);
  if (!duel.iswin) return;
  Note(records, Me(), id, duel, team.Power(), Now());
  // The contents are fixed now, so opening the box later gives exactly what the client was shown.
  hymn.won.push_back({.passId = id, .state = ElegyHistoryBean::Waits, .rewardList = FillBox(id)});
  // The last outpost has no successor, and the player stays there.
  if (!outpost.IsLast()) hymn.now = outpost.nextOutpost;
  Tell(hymn, hymn.won.back());
}
}  // namespace

int32_t HymnProgress::Now() {
  // A new player starts at the first row of the table. The result is stored, so this happens once.
  if (now == 0) now = (*elegyOutpostTemplateVODataCenter::Rows().begin())->ID;
  return now;
}
bool HymnProgress::Has(int32_t outpost) const { return std::ranges::count(won, outpost, &ElegyHistoryBean::passId) > 0; }

ON(ElegyCGMessage::CG_Request_Elegy, HymnProgress& hymn, Shared<OutpostRecords> records, int32_t what, int32_t outpost) {
  switch (what) {
    case ElegyCGMessage::OpenBox: {
      auto box = std::ranges::find(hymn.won, outpost, &ElegyHistoryBean::passId);
      if (box == hymn.won.end() || box->state != ElegyHistoryBean::Waits) throw std::runtime_error("there is no such box");
      // Marked before the rewards go out. A second request finds the box taken and fails.
      box->state = ElegyHistoryBean::Taken;
      std::vector<RewardSlot> rewards;
      for (auto& one : box->rewardList) rewards.push_back({EItemType{one.rewardKind}, one.rewardId, one.rewardCount});
      GiveAndShow(rewards);
      return Tell(hymn, *box);
    }
    case ElegyCGMessage::Fight:
      return FightFor(hymn, *records, outpost);
    case ElegyCGMessage::ShowReport:
      // Called only for its error, so that no records are created for an unknown outpost.
      OutpostOf(outpost);
      LetResidentsTry(*records, outpost);
      return Reply(GC_Elegy_Report_Msg{
          .passId = outpost, .fastVideo = records->fastest[outpost], .lowFightVideo = records->weakest[outpost]});
    default:
      // Any other request gets the whole progress.
      return Reply(
          GC_Request_Elegy_Msg{.nowPassId = hymn.Now(), .elegyHistoryBeanList = hymn.won, .monster = MasterOf(hymn.Now())});
  }
}
CHANGED(HymnProgress& hymn) {
  constexpr int boxWaits = 53;
  // The dot stays on as long as at least one box is unopened.
  SetRedPoint(boxWaits, std::ranges::count(hymn.won, int32_t{ElegyHistoryBean::Waits}, &ElegyHistoryBean::state) > 0);
}
