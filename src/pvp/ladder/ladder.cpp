/*
 * Keeps what the server has told about the ladder in one shared store, and derives from it the
 * player's dan, the state of rewards and last week's places. The handlers at the end write a reply
 * into the data first and raise an event after, so that a listener that reads the store finds the
 * new values. Until the first ladder info has come there is no dan, and no reward counts as
 * reached. Another player's line-up goes into the opponent's data instead of the ladder's store.
 */
#include "pvp/ladder/ladder.h"

#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/opponents/ids.h"
#include "hero/opponents/opponent.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/go_to.h"
#include "player/ladder_news.h"
#include "pvp/ids.h"
#include "pvp/ladder/ids.h"
#include "ui/head_icons.h"
#include "ui/panel.h"
#include "ui/red_points.h"
#include "ui/reward_panel.h"

namespace LadderDataCenter {
PerPlayer<Ladder> ladder;

using NorvikLocalization::Get;

// The dan is worked out from the points at each call and not stored, so it can't lag behind them.
Row<LadderDanTemplateVO> GetMyDanVO() { return ladder->info ? LadderDanTemplateVO::OfPoints(ladder->info->integral) : nullptr; }
// A dan implies that info is there, so the last line reads it unchecked. A ranking below 1 is no
// place to show, and leaves just the dan's name.
std::string MyDanAndRank() {
  auto dan = GetMyDanVO();
  if (!dan) return Get("Labber_Not_Join_Competition");
  auto name = Get(dan->ladderNameID);
  return ladder->info->ranking < 1 ? name : Str(name, "(", Get("LadderMatch_Rank", ladder->info->ranking), ")");
}
RewardState StateOf(const RankRewardTemplateVO& reward) {
  auto dan = GetMyDanVO();
  // Comes before the other tests, so a reward that was taken stays received even if the player
  // falls to a lower dan. Kinds after Promotion end here too, whether or not the set holds them.
  if (reward.rewardType > LadderReward::Promotion || ladder->received.contains(reward.ladderRewardID)) return Received;
  if (!dan) return NotReached;
  // A smaller dan id is a higher dan: with a condition of 5, dan 3 has reached the reward (3 <= 5)
  // and dan 6 hasn't. Honours compare the other way, as they need at least that many medals.
  bool isReached = reward.rewardType == LadderReward::Honour ? ladder->info->medalDay >= reward.rewardConditions
                                                             : dan->ladderID <= reward.rewardConditions;
  return isReached ? Reached : NotReached;
}
std::vector<int32_t> GetCurCanGetReward(std::optional<LadderReward> kind) {
  std::vector<int32_t> ids;
  for (auto* row : RankRewardTemplateVODataCenter::Rows())
    if ((!kind || row->rewardType == *kind) && StateOf(*row) == Reached) ids.push_back(row->ladderRewardID);
  return ids;
}
// Marks nothing as received; that happens when the server's answer names the ids.
void Claim(const std::vector<int32_t>& ids) {
  if (ids.empty())
    Tip("LabberHonor_Not_Get_Award");
  else
    LadderMatchCGMessage::CG_Ladder_Match_Get_Reward(ids, true).IfRefused([] {
      // Refreshes the ladder, because a new day or a new week may have begun.
      LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
    });
}
bool RankIsDianZan(int64_t roleKey) { return ladder->worshipped.contains(roleKey); }
// On a Monday 11:59 is still closed and 12:00 is open.
bool IsOpenAt(const DateTime& time) {
  constexpr int monday = 1, noon = 12;
  return time.DayOfWeek() != monday || time.hour >= noon;
}
bool IsCheckLadderMatchOpen() { return IsOpenAt(SystemDataCenter::GetRemoteServerDateTime()); }

// The first key has index 0 and gives place 1, which leaves 0 free for players who aren't in the
// list.
int GetLadderFromRoleKey(int64_t roleKey) {
  auto place = std::ranges::find(ladder->lastWeek, roleKey);
  return place == ladder->lastWeek.end() ? 0 : static_cast<int>(place - ladder->lastWeek.begin()) + 1;
}
ANSWERS(HeadIconFrameCtrl::ladderPlace, GetLadderFromRoleKey);
}  // namespace LadderDataCenter

// Empties the opponent before asking, so that nothing of the player who was looked at before mixes
// with the answer.
void OtherPlayerDataCenter::RequireOtherPlayInfoInLadderMatch(int64_t roleKey, int32_t serverID) {
  *opponent = {};
  LadderMatchCGMessage::CG_Show_Ladder_HeroInfo(roleKey, serverID, true);
}

LEADS_TO(UIPanelDefine::LabberMatchPanel, [](const Args&) {
  bool isOpen = LadderDataCenter::IsCheckLadderMatchOpen();
  if (isOpen) OpenPanel(UIPanelDefine::LabberMatchPanel);
  return isOpen;
});

namespace LadderMatchGCHandler {
using namespace LadderDataCenter;
// Medals are counted anew each day, and can then win the same rewards again.
static void ForgetHonours() {
  // Ids without a row in the table stay in the set, as their kind can't be told.
  std::erase_if(ladder->received, [](int32_t id) {
    auto row = RankRewardTemplateVODataCenter::GetTemplateVO(id);
    return row && row->rewardType == LadderReward::Honour;
  });
}
static void GC_Show_Ladder_Match_Info(const GC_Show_Ladder_Match_Info_Msg& message) {
  // The old dan, points and medals have to be read before the message replaces info; afterwards
  // they would be compared with themselves.
  auto before = GetMyDanVO();
  int points = ladder->info ? ladder->info->integral : 0;
  if (ladder->info && message.medalDay < ladder->info->medalDay) ForgetHonours();
  ladder->info = message;
  // Both tests are needed: the dan also changes when the player falls, and points also rise within
  // a dan. The first message has no dan before it and so reports no promotion.
  ladder->isDanUp = before && before != GetMyDanVO() && points < message.integral;
  ladder->isOpenNewSeason = message.state == 1;
  // Turns the time left into a moment of the server's clock, which stays right however long after
  // the message it is read.
  ladder->nextFightsAt = MUtils::Sum(SystemDataCenter::Now(), message.surplusTime);
  DynamicDataCenter::ReceiveData(EmDataType::LadderMatchInfo, message);
}
static void GC_Ladder_Match_Show_Reward(const GC_Ladder_Match_Show_Reward_Msg& message) {
  // Replaces the whole set, so a reward that the server no longer lists stops counting as
  // received.
  ladder->received = {message.rewardInfos.begin(), message.rewardInfos.end()};
  DynamicDataCenter::ReceiveData(EmDataType::LadderMatchShowAward, message);
}
static void GC_Ladder_Match_Get_Reward(const GC_Ladder_Match_Get_Reward_Msg& message) {
  Rewards rewards;
  for (int32_t id : message.id) {
    auto row = RankRewardTemplateVODataCenter::GetTemplateVO(id);
    // An id without a row is neither shown nor marked as received.
    if (!row) continue;
    ladder->received.insert(id);
    for (auto& reward : row->rewards) rewards.AddItem(reward.kind, reward.id, reward.count);
  }
  if (!rewards.empty()) ShowRewards(rewards);
  // Has to follow the loop: the rewards just marked as received no longer count, so the red point
  // goes out with the last of them.
  RedPointManager::LadderMatchGetReward(!GetCurCanGetReward().empty());
  DynamicDataCenter::ReceiveData(EmDataType::LadderMatchShowAward, message);
}
static void GC_Show_Ladder_Match_Rank(const GC_Show_Ladder_Match_Rank_Msg& message) {
  ladder->ranking = message;
  ladder->worshipped = {message.isWorship.begin(), message.isWorship.end()};
  DynamicDataCenter::ReceiveData(EmDataType::LadderMatchRank);
}
static void GC_Kneel(const GC_Kneel_Msg& message) {
  // The mark is kept even if no ranking has come yet. If there is one, its count is corrected in
  // place, so the list needn't be asked for again.
  ladder->worshipped.insert(message.uid);
  if (ladder->ranking)
    for (auto& place : ladder->ranking->ladderMatchRankList)
      if (place.rolekey == message.uid) place.kneelNum = message.keenlNum;
  DynamicDataCenter::ReceiveData(EmDataType::LadderMatchRank);
}
static void GC_Refresh_Rival(const GC_Refresh_Rival_Msg& message) {
  if (ladder->info) {
    ladder->info->rivalInfo = message.rivalInfo;
    ladder->info->refTime = message.refTime;
  }
  DynamicDataCenter::ReceiveData(EmDataType::LadderMatchRefreshInfo, message);
}
// Shows a line-up of the ladder, which comes with all attributes of its heroes.
static void GC_Show_Ladder_HeroInfo(const GC_Show_Ladder_HeroInfo_Msg& message) {
  auto& told = message.info;
  ArenaInfo player{.roleKey = told.roleKey,
                   .name = told.name,
                   .image = told.image,
                   .lv = told.lv,
                   .vipLevel = told.vipLevel,
                   .fightPower = told.fightPower,
                   .rank = told.rank,
                   .clubName = told.clubName,
                   .clubFlag = told.clubFlag,
                   .godBeast = told.godBeast};
  for (auto& hero : told.heroList)
    player.arenaHeroList.push_back({.key = hero.key,
                                    .heroId = hero.heroId,
                                    .lv = hero.lv,
                                    .traitLv = hero.startLv,  // a card shows this value as the hero's stars
                                    .fightPower = hero.fightPower,
                                    .pvpbattle = hero.pvpbattle,
                                    .artifactcode = hero.artifactcode,
                                    .artifactquality = hero.artifactquality,
                                    .skinList = hero.skinList});
  OtherPlayerDataCenter::ShowLineup(player, true);
  // ShowLineup got the heroes without equipment and base attributes. These are added to the
  // opponent here, and the event below then announces them.
  for (auto& hero : told.heroList) {
    OtherPlayerDataCenter::opponent->equipment[hero.key] = hero.equipList;
    auto shown = OtherPlayerDataCenter::GetOthersHeroData(hero.key, false);
    if (!shown) continue;
    auto& has = *shown->heroServerData;
    has.attack = hero.baseAttack;
    has.armor = hero.baseArmor;
    has.magicResistance = hero.baseMagicResistance;
    has.hp = static_cast<int32_t>(hero.baseHp);
    has.finishFateIds = hero.finishFateIds;
  }
  DynamicDataCenter::ReceiveData(EmDataType::OtherPlayerHeroData);
}
static void GC_LastWeek_Rank_Data(const GC_LastWeek_Rank_Data_Msg& message) {
  ladder->lastWeek = message.uid;
  DynamicDataCenter::ReceiveData(EmDataType::LadderMatchLastWeekInfo);
}
}  // namespace LadderMatchGCHandler

MESSAGES(LadderMatchGCMessage);
void LadderMatchGCMessage::CollectObservers() {
  using namespace LadderMatchGCHandler;
  On(GC_Show_Ladder_Match_Info);
  On(GC_Ladder_Match_Show_Reward);
  On(GC_Ladder_Match_Get_Reward);
  On(GC_Show_Ladder_Match_Rank);
  On(GC_Kneel);
  On(GC_Refresh_Rival);
  // Registered without a handler: the result of a challenge changes nothing in this store.
  On<GC_Ladder_Challenge_Msg>();
  On(GC_Show_Ladder_HeroInfo);
  On(GC_LastWeek_Rank_Data);
}
