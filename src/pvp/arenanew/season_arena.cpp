/*
 * Holds the state of the seasonal arena, looks up its rewards and prices, and starts its fights.
 * Server messages enter through the handlers at the end, which keep in season what other functions
 * read and pass the messages on over the data bus. Fight checks the ticket, lets the player edit
 * his formation and then sends the challenge. seasonDuel tells PvpDataCenter how such a duel is
 * presented: its points come from the challenge message kept in season, its card from the duel's
 * result.
 */
#include "pvp/arenanew/season_arena.h"

#include "battle/duel/pvp_data_center.h"
#include "engine/random.h"
#include "hero/lineup/common_formation.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pvp/arenanew/ids.h"
#include "pvp/ids.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"

namespace ArenaNewDataCenter {
PerPlayer<Season> season;

Row<ArenaSeasonTimeTemplateVO> GetArenaSeasonTimeTemplateVO() {
  // Accepts any row, so the first one holds the settings. Callers check for null, which an empty
  // table gives.
  return ArenaSeasonTimeTemplateVODataCenter::First([](auto&) { return true; });
}
template <class T>
static Row<T> RewardOf(int rank) {
  auto rows = StaticTable<T>::Rows();
  // A rank below 1 stands for no place in the ranking and gets the last row of the table.
  if (rank < 1) return rows.empty() ? nullptr : rows.back();
  // Both ends belong to the range: a row for 11 to 20 covers rank 11 as well as rank 20.
  return StaticTable<T>::First(
      [&](auto& row) { return row.ranks.seasonRankMinLevel <= rank && rank <= row.ranks.seasonRankMaxLevel; });
}
Row<ArenaDailyRewardTemplateVO> GetArenaDailyRewardByRank(int rank) { return RewardOf<ArenaDailyRewardTemplateVO>(rank); }
Row<ArenaSeasonRewardTemplateVO> GetArenaSeasonRewardByRank(int rank) { return RewardOf<ArenaSeasonRewardTemplateVO>(rank); }

int GetCurryVIPFreeTimes() {
  auto row = RoleDataCenter::GetVipPrivilegeTemplateVo();
  return row ? row->arenaFreeCount : 0;
}
// With 3 free fights, those begun at a count of 0, 1 and 2 are free and the next one isn't. Before
// the season data has come, nothing counts as free.
bool IsFree() { return season->ArenaNewData && season->ArenaNewData->fightTimes < GetCurryVIPFreeTimes(); }
RewardSlot Ticket() {
  auto settings = GetArenaSeasonTimeTemplateVO();
  return settings ? RewardSlot(settings->ticket) : RewardSlot();
}
int PriceOfTickets(int count) {
  auto settings = GetArenaSeasonTimeTemplateVO();
  return settings ? count * settings->unitPrice : 0;
}
int GetIntegralAwardState(int taskId) {
  // Missing season data and an unknown task both count as not reached, so no award is offered by
  // mistake.
  if (!season->ArenaNewData) return ArenanewTaskBean::NotReached;
  auto& tasks = season->ArenaNewData->arenanewTaskBeanList;
  auto task = std::ranges::find(tasks, taskId, &ArenanewTaskBean::taskId);
  return task == tasks.end() ? ArenanewTaskBean::NotReached : task->receieveState;
}
void AskForSeason() { ArenanewCGMessage::CG_Show_Arenanew(true); }
void Fight(const MineralMaster& opponent, int64_t id, Against kind) {
  auto ticket = Ticket();
  // The ticket is demanded only if the settings name one and its item has an icon. Otherwise the
  // fight goes on without this check.
  bool isKnown = ticket && GetCommonItemInfo(ticket.kind, ticket.id).iconID > 0;
  if (isKnown && !IsFree() && !RoleDataCenter::Has(ticket)) {
    // Shows where the ticket can be got instead of starting the fight.
    OpenPanel(UIPanelDefine::MaterialOriginPanel, ticket.id, static_cast<int>(ticket.kind));
    return;
  }
  // The challenge is sent from the callback and not from here, so the callback holds its own
  // copies of id and kind.
  CommonFormation::Edit(CommonFormation::PVPFormationTag_ArenaNew,
                        [id, kind] {
                          // Announces the duel before the challenge goes out, so that its
                          // description is in place when the answer comes.
                          PvpDataCenter::Await(seasonDuel);
                          // A refusal may mean that the shown data is outdated, so the season is
                          // asked for again.
                          ArenanewCGMessage::CG_Challenge_Arenanew(id, kind, true).IfRefused(AskForSeason);
                        },
                        {.opponent = Make<MineralMaster>(opponent)});
}
// Returns the cards of the row for these points except the given item. Kind and id must both match
// for a card to be left out, so another item of the same kind stays. The counts are drawn at
// random, so two calls can differ. Without a row the list is empty.
std::vector<RewardData> makeRewardsFromArenaCardReward(int integral, int ignoreItemType, int ignoreItemId) {
  std::vector<RewardData> others;
  if (auto row = ArenaCardRewardTemplateVO::OfPoints(integral))
    for (auto& card : row->cards)
      if (card.kind > 0 && (card.kind != ignoreItemType || card.id != ignoreItemId))
        others.push_back(
            {.rewardKind = card.kind, .rewardId = card.id, .rewardCount = Random::Seen().Whole(card.least, card.most + 1)});
  return others;
}

// The points of both sides before and after the fight. The challenger stands first.
static std::optional<DuelPoints> ChangedPoints() {
  // No challenge has been answered yet, so there are no points to show.
  if (!season->challengeBattleInfo) return {};
  auto& fight = *season->challengeBattleInfo;
  auto& role = RoleDataCenter::Info();
  // The own picture and frame come from the player's current data; the message supplies the names,
  // the points and the opponent's picture.
  DuelPoints::Side mine{fight.myName, role.image, role.headframeId, fight.myBefoPoint, fight.myAfterPoint};
  DuelPoints::Side other{fight.otherName, fight.otherHeadIcon, fight.otherHeadFrameId, fight.otherBefoPoint,
                         fight.otherAfterPoint};
  return fight.isMe == 1 ? DuelPoints{mine, other} : DuelPoints{other, mine};
}
// After a victory the player may turn a card.
static void TurnCard(bool) {
  // What decides is whether the result holds a reward, not the argument, which isn't read. The
  // levels are checked from the outside in, as each may be empty. A replay offers no card.
  auto& result = PvpDataCenter::duel->pvpBattleResult;
  bool hasCard = result && !result->rewardsList.empty() && !result->rewardsList[0].rewardDataList.empty();
  if (!season->isReplayReport && hasCard)
    OpenPanel(UIPanelDefine::UIRondomAwardPanel, Functions::ArenaNew, result->rewardsList[0].rewardDataList[0]);
}
const FightKind seasonDuel{.battleType = Main::ARENANEW_BATTLE,
                           .wayBack = Main::BackTo(UIPanelDefine::ArenaPanelNew),
                           .changedPoints = ChangedPoints,
                           .whenOver = TurnCard};
}  // namespace ArenaNewDataCenter

using ArenaNewDataCenter::season;
namespace ArenanewGCHandler {
static void GC_Show_Arenanew(const GC_Show_Arenanew_Msg& message) {
  // Stored before it is announced, so that listeners who call IsFree or GetIntegralAwardState get
  // the new values.
  season->ArenaNewData = message;
  DynamicDataCenter::ReceiveData(EmDataType::ArenaNew_CG_Show_Arenanew, message);
}
static void GC_Update_Arenanew(const GC_Update_Arenanew_Msg& message) {
  // Only passed on: season keeps its former data.
  DynamicDataCenter::ReceiveData(EmDataType::ArenaNew_CG_Update_Arenanew, message);
}
static void GC_Challenge_Arenanew(const GC_Challenge_Arenanew_Msg& message) {
  // Kept for ChangedPoints, which needs it once the duel is over. The fight is a live one, so the
  // replay mark is cleared and TurnCard may offer a card.
  season->challengeBattleInfo = message.arenanewRankInfoLowList;
  season->isReplayReport = false;
  DynamicDataCenter::ReceiveData(EmDataType::ArenaNew_CG_Challenge_Arenanew, message);
}
static void GC_BuyChallange_Arenanew() { DynamicDataCenter::ReceiveData(EmDataType::ArenaNew_CG_BuyChallange_Arenanew); }
static void GC_PointReward_Arenanew(const GC_PointReward_Arenanew_Msg& message) {
  // Replaces only the tasks and leaves the rest of the season data. Without season data there is
  // nothing to update, but the event still goes out.
  if (season->ArenaNewData) season->ArenaNewData->arenanewTaskBeanList = message.arenanewTaskBeanList;
  DynamicDataCenter::ReceiveData(EmDataType::ArenaNew_CG_PointReward_Arenanew, message);
}
static void GC_ReportAll_Arenanew(const GC_ReportAll_Arenanew_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::ArenaNew_CG_ReportAll_Arenanew, message);
}
static void GC_ArenanewShow_Rank(const GC_ArenanewShow_Rank_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::RANKING_ARENANEW, message);
}
}  // namespace ArenanewGCHandler

MESSAGES(ArenanewGCMessage);
void ArenanewGCMessage::CollectObservers() {
  using namespace ArenanewGCHandler;
  On(GC_Show_Arenanew);
  On(GC_Update_Arenanew);
  On(GC_Challenge_Arenanew);
  On(GC_PointReward_Arenanew);
  On(GC_ReportAll_Arenanew);
  // The handler takes no message, so its type can't be deduced and has to be named.
  On<GC_BuyChallange_Arenanew_Msg>(GC_BuyChallange_Arenanew);
  On(GC_ArenanewShow_Rank);
}
