/*
 * Runs a player's campaign, from the request to enter a wave to its rewards. A normal fight takes
 * two requests: the start checks access, remaining fights and stamina and remembers the wave in
 * CampaignState; the client's report must then name that wave, and is judged into stars. Guarded
 * waves and duels are fought on the server at once. Stars are the shared currency of the rest:
 * they open boxes and star gifts, feed the rankings and set the red points. RoleWarBean holds the
 * furthest open waves, and FirstKills is one list for all players.
 */
#include "servers/pve/campaign.h"

#include "battle/war_messages.h"
#include "player/role_records.h"
#include "servers/commerce/fight_rewards.h"
#include "servers/draw.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/guidance/red_points.h"
#include "servers/guidance/tasks.h"
#include "servers/hero/best_heroes.h"
#include "servers/hero/lineups.h"
#include "servers/hero/origins.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pvp/opponents.h"
#include "servers/refused.h"
#include "servers/social/friends.h"
#include "servers/social/rankings.h"
#include "servers/social/residents.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/dice_tower.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

// These are sent from several handlers, for example whenever a victory opens a wave, so they can't
// be tied to one request. A new message of that sort has to be added here, or it is dropped.
COMES_UNASKED(GC_UpdateWar_Xtreme_Info_Msg, GC_UpdateWar_HardWave_Info_Msg, GC_UpdateFirstKill_Info_Msg, GC_War_Update_Level_Msg,
              GC_UpdateMaxWaveCount_Info_Msg);
COMES_AT_LOGIN(GC_War_Xtreme_Info_Msg, GC_War_HardWave_Info_Msg, GC_War_Level_Msg, GC_Show_War_Star_Reward_Msg);
// The same list is sent at login and again after star gifts were taken, so it needs both
// declarations.
COMES_WITH(GC_Show_War_Star_Reward_Msg, WarCGMessage::CG_Get_War_Star_Reward);

// The campaign: the waves that are open, their prices and their rewards.

WaveInfo& CampaignState::Wave(int32_t id) {
  // Creates the entry on first use. The number is written each time, because a new entry goes to
  // the client as it is and would otherwise lack it. References into the map stay valid when other
  // waves are added, and EndFight relies on this.
  auto& wave = waves[id];
  wave.waveId = id;
  return wave;
}
bool CampaignState::IsWon(int32_t id) const {
  // Searches instead of calling Wave, so that a question about a wave never creates an entry for
  // it.
  auto at = waves.find(id);
  return at != waves.end() && at->second.star > 0;
}
int32_t CampaignState::StarsOf(int levelId) const {
  int32_t stars = 0;
  // The level is the wave's number without its last two digits: wave 1203 belongs to level 12.
  // Elite, nightmare and unknown waves are left out, so their stars never open a level's boxes.
  for (auto& [id, wave] : waves)
    if (auto row = BattleNormalSetVODataCenter::GetTemplateVO(id); id / 100 == levelId && row && EnumCollection::IsNormal(*row))
      stars += wave.star;
  return stars;
}
const BattleNormalSetVO& WaveRow(int32_t id) {
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(id);
  if (!row) throw std::invalid_argument(Str("there is no wave ", id));
  return *row;
}
// The price has the form of a reward, so that the same value can be paid, multiplied for a sweep,
// or given back.
static RewardSlot StaminaOf(const BattleNormalSetVO& row) { return {ItemKinds::Strength, 0, row.powerCast}; }
bool CanPayFor(const BattleNormalSetVO& row) {
  auto price = StaminaOf(row);
  // Tests the price by paying it and giving it back at once. Only the debt is noted in unpaid;
  // PayFor collects it later. Entering another wave overwrites the debt, so at most one is open.
  if (!Pay(price)) return false;
  Give(price);
  Me().Get<CampaignState>().unpaid = row.waveID;
  return true;
}
void PayFor(int32_t waveId) {
  // Clearing unpaid makes the second call for the same fight do nothing: both the start of the
  // fight and its report call this. As 0 means that nothing is owed, wave 0 has to be excluded, or
  // it would match and its row would be looked up.
  if (auto& unpaid = Me().Get<CampaignState>().unpaid; unpaid == waveId && waveId != 0) {
    unpaid = 0;
    Pay(StaminaOf(WaveRow(waveId)));
  }
}
// Gives the rewards of a won wave: money, experience, and one random item of those that it may drop. The first victory brings
// another item.
RewardsInfo RewardOf(const BattleNormalSetVO& row, bool isFirst, std::span<const RewardSlot> more) {
  RewardsInfo rewards;
  int32_t lv = Me().Get<RoleInfoBean>().lv, times = RewardTimes(row);
  // Takes the reward by value, because the count is multiplied here and the table's row must stay
  // as it is. Empty slots and counts below 1 are skipped, so callers may pass a 0 for "nothing".
  auto give = [&](RewardSlot reward) {
    if (reward.kind == 0 || reward.count < 1) return;
    reward.count *= times;
    Give(reward);
    auto& told = rewards.rewardDataList;  // rewards of the same kind are shown together
    auto same = std::ranges::find_if(told, [&](auto& one) { return one.rewardKind == reward.kind && one.rewardId == reward.id; });
    if (same != told.end())
      same->rewardCount += reward.count;
    else
      told.push_back({.rewardKind = reward.kind, .rewardId = reward.id, .rewardCount = reward.count});
  };
  give({ItemKinds::Silver, 0, row.money});
  give({ItemKinds::HeroExp, 0, row.material * lv});
  // Normal waves give player experience only for the first victory. The others give it each time,
  // by stamina and level: a price of 12 at level 30 makes 360, before the multiplier in give.
  give({ItemKinds::PlayerExp, 0, EnumCollection::IsNormal(row) ? isFirst ? row.PlayerExp : 0 : row.powerCast * lv});
  for (auto& reward : more) give(reward);
  for (int id : row.spoils) {
    auto spoils = BattleSpoilsTemplateVODataCenter::GetTemplateVO(id);
    std::vector<RewardSlot> may;
    // A missing table counts as an empty list. Slots of kind 0 are dropped before the draw, so
    // that it can't pick nothing.
    for (auto& spoil : spoils ? spoils->spoils : decltype(spoils->spoils)())
      if (spoil.item.kind != 0) may.push_back(spoil.item);
    if (may.empty()) continue;
    // Comes in addition to the draw below, so a first victory can bring the same item twice; the
    // two are then added up in one entry. With several drop tables there is no additional item.
    if (isFirst && row.spoils.size() == 1) give(may.front());  // the line-up's panel has promised this item
    give(Draw(may));
  }
  return rewards;
}
namespace {
constexpr int32_t mostStars = 3;
using EnumCollection::IsElite, EnumCollection::IsNightmare, EnumCollection::IsNormal;

// The first winner of each elite and nightmare wave, whom all players see.
struct FirstKills {
  // By wave number. Entries are added with emplace, which leaves an existing name alone, so later
  // winners don't replace the first.
  std::map<int32_t, std::string> names;
};
void TellFirstKills(const std::vector<WarFirstKillInfo>& kills) {
  for (auto& [id, player] : Players())
    if (!LivesHere(player)) player.Send(GC_UpdateFirstKill_Info_Msg{.warFirstKillInfoList = kills});
}

// The furthest open wave with the same difficulty.
int32_t& Reached(RoleWarBean& war, const BattleNormalSetVO& row) {
  // Returns a reference, so that the same choice serves for reading and for raising the value.
  // Whatever is neither elite nor nightmare falls under maxWave.
  return IsElite(row) ? war.maxWaveEssence : IsNightmare(row) ? war.maxHardWave : war.maxWave;
}
// The last box of a level may only be reached by a fight.
const StarBox& BoxOf(const BattleNormalSetVO& row) {
  // The last digit of a box wave is the box, counted from 1: wave 1273 stands for box 3 of level
  // 12, at index 2. A number outside the list makes at() throw.
  return BattleLevelInfoVODataCenter::GetTemplateVO(row.levelID)->boxes.at(static_cast<size_t>(row.waveID % 10 - 1));
}
bool IsOpen(const CampaignState& campaign, const BattleNormalSetVO& row) {
  // A box wave depends on the level's stars and closes for good once its box is taken. It returns
  // early, so the way and the player's level below don't matter for it.
  if (EnumCollection::IsBox(row)) {
    auto taken = campaign.boxesTaken.find(row.levelID);
    return campaign.StarsOf(row.levelID) >= BoxOf(row).stars &&
           (taken == campaign.boxesTaken.end() || !taken->second.contains(row.waveID % 10));
  }
  // Normal waves need a victory in the wave before, or have none before them (0). Elite and
  // nightmare waves have no such chain here; they are open up to the number that OpenSpecial has
  // reached.
  bool isWayOpen =
      IsNormal(row) ? row.lastWaveID == 0 || campaign.IsWon(row.lastWaveID) : Reached(Me().Get<RoleWarBean>(), row) >= row.waveID;
  return isWayOpen && Me().Get<RoleInfoBean>().lv >= row.activeLevel;
}

// The stars depend on the remaining hearts, or on the remaining health of an escorted ally, which is reported in ten-thousandths.
// In elite waves they depend on the remaining time.
int32_t Judge(const BattleNormalSetVO& row, const CG_War_Report_Msg& report) {
  constexpr int64_t whole = 10000;
  int64_t hearts = report.ep;
  // Turns the share of health into hearts, rounded up, so that an ally who barely lives isn't
  // counted as dead. With endHP 20, a report of 1 gives (20 + 9999) / 10000 = 1 heart, and 5001
  // gives 11.
  if (row.gameMode == EBattleGameMode::NPC) hearts = (hearts * row.endHP + whole - 1) / whole;
  if (hearts <= 0) return 0;
  // Comes after the test for 0 hearts, so a lost elite wave gets no stars however quick it was. An
  // elite wave without a time limit is judged by hearts like the others.
  if (float limit = StaticDataCenter::GetTime(row.time); IsElite(row) && limit > 0) {
    auto& constants = StaticDataCenter::GetConstVO()->battle;
    constexpr float tenths = 10;
    // The battle time is in tenths of the limit's unit, and the result in ten-thousandths of the
    // limit. With a limit of 90 and a reported 450, 45 units have passed and 5000 are left. Past
    // the limit the value is negative, which still gives 1 star.
    float left = whole * (1 - static_cast<float>(report.warReportInfo.battleTime) / tenths / limit);
    return left > static_cast<float>(constants.eliteBattleTimeStar3)   ? mostStars
           : left > static_cast<float>(constants.eliteBattleTimeStar2) ? 2
                                                                       : 1;
  }
  // With endHP 20, 20 hearts give 3 stars, 10 to 19 give 2, and 1 to 9 give 1. Doubling the hearts
  // avoids the rounding that halving an odd endHP would bring.
  return hearts >= row.endHP ? mostStars : hearts * 2 >= row.endHP ? 2 : 1;
}
void Sweep(CampaignState& campaign, int32_t waveId, int32_t times) {
  auto& row = WaveRow(waveId);
  auto& wave = campaign.Wave(waveId);
  // Three stars prove that the wave was won before, so the way isn't checked again. A count below
  // 1 has to stop here: a negative one would pass the next test and lower the number of fights
  // used.
  if (IsNightmare(row) || wave.star < mostStars || times < 1) throw std::runtime_error("the wave can't be swept");
  // Refuses the whole sweep instead of shortening it. With 10 fights a day and 7 used, 3 pass and
  // 4 are refused. This precedes the payment, so a refusal costs nothing.
  if (times > row.rePlayTimes - wave.num) return Reply(GC_War_End_Msg{.feedback = Refused::NoFightsLeft});
  if (!Pay(StaminaOf(row), times)) return Reply(GC_War_End_Msg{.feedback = Refused::NoStamina});
  GC_War_End_Msg result{.win = 1, .isFast = 1, .waveId = waveId, .num = wave.num += times, .star = mostStars};
  CountDeed(Deed::WinWave, times);
  // Each victory draws its own items and has its own entry in the list. None counts as the first,
  // and stars, open waves and rankings stay as they are.
  for (; times > 0; --times) result.RewardsList.push_back(RewardOf(row, false));
  if (IsElite(row)) TellSpecialWave(wave);
  Reply(result);
}
// Opens an elite or nightmare wave and tells the client at once, so that its red dot appears.
void OpenSpecial(CampaignState& campaign, int32_t& reached, int32_t wave) {
  // The mark only rises, so winning an old wave again tells nothing. A row that leads to no
  // special wave has 0 here and ends at this line too.
  if (wave <= reached) return;
  reached = wave;
  // Wave creates the entry, so a freshly opened wave is already in the lists sent at login, though
  // it has no stars.
  TellSpecialWave(campaign.Wave(wave));
}
// Opens what follows a won wave: the next wave, and its elite or nightmare wave.
void Open(CampaignState& campaign, RoleWarBean& war, const BattleNormalSetVO& row) {
  // The chain goes from normal to elite to nightmare: a normal wave opens its elite wave below, an
  // elite wave opens its nightmare wave here, and a nightmare wave opens nothing.
  if (IsElite(row)) OpenSpecial(campaign, war.maxHardWave, row.hardWaveID);
  if (!IsNormal(row)) return;
  war.maxTongguanWave = std::max(war.maxTongguanWave, row.waveID);
  // Keeps the old value to see whether anything has changed. Winning 1203 with 1204 next raises
  // 1203 to 1204 and tells the client; winning 1101 again changes nothing. At the end of the
  // campaign nextWaveID is 0 and the maximum ignores it.
  int32_t reached = std::exchange(war.maxWave, std::max({war.maxWave, row.waveID, row.nextWaveID}));
  if (reached != war.maxWave) Reply(GC_UpdateMaxWaveCount_Info_Msg{.maxWaveId = war.maxWave});
  OpenSpecial(campaign, war.maxWaveEssence, row.xtremeWave);
  // The heroes who earn idle rewards follow the player.
  if (row.nextWaveID > 0 && IdleWave() == row.waveID) MoveIdleWave(row.nextWaveID);
}
void UpdateRankScores(const CampaignState& campaign, const RoleWarBean& war) {
  int32_t stars = 0;
  // Counts the stars of all waves, elite and nightmare ones included, unlike StarsOf.
  for (auto& [id, wave] : campaign.waves) stars += wave.star;
  using namespace Rankings;
  SetRankScore(Me(), FbRanking, war.maxWave);
  SetRankScore(Me(), PveStarsLowRanking, stars);
}

// Boxes are numbered from 1, as in the sets of taken boxes, while the list starts at 0. A taken
// box is shown as taken before its stars are looked at.
std::vector<GiftInfo> GiftsOf(std::span<const StarBox> boxes, const std::set<int32_t>& taken, int32_t stars) {
  std::vector<GiftInfo> gifts;
  for (int32_t box = 1; box <= static_cast<int32_t>(boxes.size()); ++box)
    gifts.push_back({.giftId = box,
                     .state = taken.contains(box)                                  ? EmAwardState::ALREADY_GET
                              : stars >= boxes[static_cast<size_t>(box - 1)].stars ? EmAwardState::CAN_GET
                                                                                   : EmAwardState::CAN_NOT_GET});
  return gifts;
}
const std::vector<RewardSlot>& TakeBox(std::span<const StarBox> boxes, std::set<int32_t>& taken, int32_t stars, int32_t box) {
  // A box of 0 or less wraps to a huge index, so the single comparison with the size below refuses
  // it as well as one that is too high.
  auto index = static_cast<size_t>(box) - 1;  // the request may hold any number
  // The insert comes last, so a box is recorded only after it has passed all other tests. It also
  // refuses a box that is already in the set. The returned gift belongs to the caller's list and
  // isn't copied.
  if (index >= boxes.size() || boxes[index].stars < 1 || stars < boxes[index].stars || !taken.insert(box).second)
    throw std::runtime_error("the box can't be taken");
  return boxes[index].gift;
}

// The stars in a chapter's elite or nightmare waves.
int32_t StarsIn(const CampaignState& campaign, int32_t chapter, bool isElite) {
  int32_t stars = 0;
  // Goes by the row's chapter, not by the number as StarsOf does. Waves without a row are skipped.
  for (auto& [id, wave] : campaign.waves)
    if (auto row = BattleNormalSetVODataCenter::GetTemplateVO(id);
        row && row->chapter == chapter && (isElite ? IsElite(*row) : IsNightmare(*row)))
      stars += wave.star;
  return stars;
}
std::vector<EliteWaveGiftInfo> SpecialGifts(const CampaignState& campaign, bool isElite) {
  std::vector<EliteWaveGiftInfo> all;
  auto& taken = isElite ? campaign.eliteBoxesTaken : campaign.hardBoxesTaken;
  for (auto* chapter : BattleChapterTemplateVODataCenter::Rows()) {
    if (chapter->levelType != (isElite ? ChapterType::Elite : ChapterType::Nightmare)) continue;
    // Looks up without creating an entry, since the campaign is const here; a chapter without one
    // has no taken boxes.
    auto at = taken.find(chapter->levelID);
    all.push_back({chapter->levelID, GiftsOf(chapter->boxes, at == taken.end() ? std::set<int32_t>() : at->second,
                                             StarsIn(campaign, chapter->levelID, isElite))});
  }
  return all;
}
std::vector<WarFirstKillInfo> KillsOf(const FirstKills& kills, auto&& counts) {
  std::vector<WarFirstKillInfo> all;
  for (auto& [wave, name] : kills.names)
    if (auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave); row && counts(*row))
      all.push_back({.waveId = wave, .roleName = name});
  return all;
}
// Fills the parts that the elite and the nightmare message have in common. Their gift lists have
// different names, so the caller adds them.
template <class Info>
Info Tell(const CampaignState& campaign, const FirstKills& kills, int32_t reached, bool isElite) {
  Info info{.maxWaveId = reached};
  auto counts = [=](const BattleNormalSetVO& row) { return isElite ? IsElite(row) : IsNightmare(row); };
  for (auto& [id, wave] : campaign.waves)
    if (auto row = BattleNormalSetVODataCenter::GetTemplateVO(id); row && counts(*row)) info.WaveInfoList.push_back(wave);
  info.warFirstKillInfoList = KillsOf(kills, counts);
  return info;
}
void EndFight(CampaignState& campaign, RoleWarBean& war, FirstKills& kills, const BattleNormalSetVO& row, int32_t stars) {
  auto& wave = campaign.Wave(row.waveID);
  // Has to be read before the stars are raised below, or no victory would count as the first.
  bool isFirst = wave.star == 0;
  GC_War_End_Msg result{.win = stars > 0, .waveId = row.waveID, .star = stars};
  if (stars > 0) {
    result.RewardsList.push_back(RewardOf(row, isFirst));
    // Only victories use up a fight, both the wave's own and the shared nightmare ones. After a
    // defeat the player may try again, but the stamina is gone.
    wave.num++;
    if (IsNightmare(row)) ++war.hardWaveUseTimes;
    CountDeed(Deed::WinWave);
    // A worse result later doesn't take stars away: 3 followed by 1 stays 3. The calls below read
    // the stars and the open waves, so they must follow this line.
    wave.star = std::max(wave.star, stars);
    Open(campaign, war, row);
    UpdateRankScores(campaign, war);
    if (IsNormal(row))
      Reply(GC_War_Update_Level_Msg{.WaveInfo = {.levelId = row.levelID, .levelStar = campaign.StarsOf(row.levelID)}});
    else
      TellSpecialWave(wave);
    bool counts = !IsNormal(row) || EnumCollection::IsNormalBoss(row);
    auto& name = Me().Get<RoleInfoBean>().name;
    // Of the normal waves only those with a boss enter the list. The insert succeeds for the first
    // winner alone, so the other players are told once per wave.
    if (counts && kills.names.emplace(row.waveID, name).second) TellFirstKills({{.waveId = row.waveID, .roleName = name}});
  }
  result.num = wave.num;
  Reply(result);
}

// The champion who guards a wave, with a team from the dice tower's tables.
Duelist ChampionOf(const ChallengeBattleRobotTemplateVO& team, std::string name) {
  auto champion = TeamOf(team.hero);
  champion.name = std::move(name);
  champion.lv = team.lv;
  return champion;
}
// Some waves are fought as a duel against a champion. His strength follows the wave's required level.
void FightDuel(CampaignState& campaign, RoleWarBean& war, FirstKills& kills, const BattleNormalSetVO& row) {
  // Takes the first team whose level reaches the required one, so the order of the table's rows
  // matters.
  auto team = ChallengeBattleRobotTemplateVODataCenter::First([&](auto& team) { return team.lv >= row.activeLevel; });
  auto record = Fight(Duelist::Of(Me(), campaignLineup), ChampionOf(*team, NameFor(row.waveID)));
  Reply(record);
  // A duel knows no hearts: victory gives all stars, defeat none. The record is sent first, so the
  // client has the fight before its result.
  EndFight(campaign, war, kills, row, record.iswin == 1 ? mostStars : 0);
}
}  // namespace

// Whatever isn't elite goes out as a nightmare wave, so a normal wave must not be passed.
void TellSpecialWave(const WaveInfo& wave) {
  if (IsElite(WaveRow(wave.waveId)))
    Reply(GC_UpdateWar_Xtreme_Info_Msg{.WaveInfoList = {wave}});
  else
    Reply(GC_UpdateWar_HardWave_Info_Msg{.WaveInfoList = {wave}});
}

// Levels without stars are left out of the first message. Each of the four messages is sent even
// if its list is empty.
AT_LOGIN(CampaignState& campaign, const RoleWarBean& war, Shared<FirstKills> kills) {
  GC_War_Level_Msg stars;
  for (auto* level : BattleLevelInfoVODataCenter::Rows())
    if (auto won = campaign.StarsOf(level->levelID)) stars.WaveInfoList.push_back({.levelId = level->levelID, .levelStar = won});
  Reply(stars);
  auto elite = Tell<GC_War_Xtreme_Info_Msg>(campaign, *kills, war.maxWaveEssence, true);
  elite.eliteWaveGiftList = SpecialGifts(campaign, true);
  Reply(elite);
  auto nightmares = Tell<GC_War_HardWave_Info_Msg>(campaign, *kills, war.maxHardWave, false);
  nightmares.hardWaveGiftList = SpecialGifts(campaign, false);
  Reply(nightmares);
  Reply(GC_Show_War_Star_Reward_Msg{.ids = {campaign.starRewardsTaken.begin(), campaign.starRewardsTaken.end()}});
  if (war.maxTongguanWave > 0) UpdateRankScores(campaign, war);  // residents may already have progress at the start
}
// Updates the name in the list of first winners when a player changes it.
CHANGED(const RoleInfoBean& role, CampaignState& campaign, Shared<FirstKills> kills) {
  // The list holds names and no keys, so the old name is the only way to find a player's entries.
  // It is remembered here on each change; the first time there is no old name, and nothing is
  // renamed.
  auto before = std::exchange(campaign.knownAs, role.name);
  if (before.empty() || before == role.name) return;
  std::vector<WarFirstKillInfo> renamed;
  for (auto& [wave, name] : kills->names) {
    if (name != before) continue;
    name = role.name;
    renamed.push_back({.waveId = wave, .roleName = name});
  }
  if (!renamed.empty()) TellFirstKills(renamed);
}
// The city marks the way to levels and chapters with a box that can be opened.
static bool HasBox(std::span<const StarBox> boxes, const std::set<int32_t>& taken, int32_t stars) {
  for (int32_t box = 1; box <= std::ssize(boxes); ++box)
    if (int32_t needed = boxes[static_cast<size_t>(box - 1)].stars; needed > 0 && stars >= needed && !taken.contains(box))
      return true;
  return false;
}
static void MarkBoxes(int type, int32_t id, bool wait, std::set<int32_t>& marked) {
  // The set remembers what the client was told last, so a red point is sent only when it appears
  // or disappears, not with each change of the campaign.
  if (wait == marked.contains(id)) return;
  if (wait)
    marked.insert(id);
  else
    marked.erase(id);
  SetRedPoint(type, wait, id);
}
CHANGED(CampaignState& campaign) {
  constexpr int ofLevel = 15, ofChapter = 16, ofStars = 65;
  SetRedPoint(ofStars, std::ranges::any_of(BattleStarRewardTemplateVODataCenter::Rows(), [&](auto* row) {
                return campaign.StarsOf(row->levelID) >= row->chapterGiftSet1 && !campaign.starRewardsTaken.contains(row->ID);
              }));
  for (auto* level : BattleLevelInfoVODataCenter::Rows()) {
    int32_t id = level->levelID;
    MarkBoxes(ofLevel, id, HasBox(level->boxes, campaign.boxesTaken[id], campaign.StarsOf(id)), campaign.levelsWithBoxes);
  }
  for (auto* chapter : BattleChapterTemplateVODataCenter::Rows()) {
    if (chapter->levelType == ChapterType::Normal) continue;
    bool isElite = chapter->levelType == ChapterType::Elite;
    auto& taken = (isElite ? campaign.eliteBoxesTaken : campaign.hardBoxesTaken)[chapter->levelID];
    bool wait = HasBox(chapter->boxes, taken, StarsIn(campaign, chapter->levelID, isElite));
    // Both kinds of chapter share one set, so the row's ID is used here. The taken boxes are kept
    // in two maps and go by levelID.
    MarkBoxes(ofChapter, chapter->ID, wait, campaign.chaptersWithBoxes);
  }
}
EVERY_DAY(CampaignState& campaign) {
  // Without waves there is nothing to reset, and the war record isn't touched.
  if (campaign.waves.empty()) return;
  // Only the day's counters return to 0. Stars, open waves and taken boxes stay.
  for (auto& [id, wave] : campaign.waves) wave.num = wave.resetTimes = 0;
  auto& war = Me().Get<RoleWarBean>();
  war.hardWaveBuyTimes = war.hardWaveUseTimes = 0;
}

// In waves with a boss friends lend heroes, one each, as many as the field has room for.
static std::vector<HeroHelpInfo> LentHeroes(const BattleNormalSetVO& wave) {
  constexpr size_t most = 4;
  std::vector<HeroHelpInfo> lent;
  if (!EnumCollection::IsNormalBoss(wave)) return lent;
  for (auto id : FriendsOf(Me())) {
    auto& player = Players().at(id);
    auto heroes = BestHeroesOf(player);
    // A friend without heroes takes no place: if the second of six has none, the first, third,
    // fourth and fifth lend. The test also has to come before heroes[0].
    if (lent.size() == most || heroes.empty()) continue;
    lent.push_back({.rolekey = id,
                    .roleName = player.Get<RoleInfoBean>().name,
                    .heroDetailed = Make<HeroAttributeBean>(heroes[0]),
                    .heroEquipInfoList = GearOf(player, heroes[0].key)});
  }
  return lent;
}

// All checks come before CanPayFor, because that one notes a debt. Broken rules throw, while a
// lack of fights or stamina is answered with a code that the client can show.
ON(WarCGMessage::CG_War_Start, CampaignState& campaign, RoleWarBean& war, Shared<FirstKills> kills, int32_t isFast,
   int32_t waveId, int32_t num) {
  if (isFast == 1) return Sweep(campaign, waveId, num);
  auto& row = WaveRow(waveId);
  if (!IsOpen(campaign, row)) throw std::runtime_error("the wave isn't open yet");
  if (BattlePvPCheckTemplateVODataCenter::CheckHasID(waveId) && campaign.Wave(waveId).isPvp != 1)
    throw std::runtime_error("the wave is guarded");
  // Shared by all nightmare waves.
  int32_t nightmares = StaticDataCenter::GetConstVO()->campaign.hardBattle + war.hardWaveBuyTimes;
  // Two limits apply to nightmare waves: the wave's own and the common one. With 3 common fights
  // and 2 bought, the sixth nightmare fight is refused after 5 victories, whichever waves they
  // were in.
  if (campaign.Wave(waveId).num >= row.rePlayTimes || (IsNightmare(row) && war.hardWaveUseTimes >= nightmares))
    return Reply(GC_War_Start_Msg{.feedback = Refused::NoFightsLeft});
  if (!CanPayFor(row)) return Reply(GC_War_Start_Msg{.feedback = Refused::NoStamina});
  // The server fights these at once, so the stamina is taken now and no report is awaited. The
  // client gets the duel and its result instead of a start message.
  if (row.gameMode == EBattleGameMode::PVP && row.levelID > 0) {
    PayFor(waveId);
    return FightDuel(campaign, war, *kills, row);
  }
  // The report is accepted only for this wave. The stamina is still owed at this point.
  campaign.fighting = waveId;
  Reply(GC_War_Start_Msg{.secrId = ++campaign.lastFight, .waveId = waveId, .heroHelpInfoList = LentHeroes(row)});
}
ON(WarCGMessage::CG_War_Sweeps, CampaignState& campaign, int32_t, int32_t waveId, int32_t num) {
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  if (!vip || vip->vip5Sao != 1) throw std::runtime_error("only members sweep several times at once");
  Sweep(campaign, waveId, num);
}
// Some waves have a guard, who must be beaten once before the wave can be entered.
ON(WarCGMessage::CG_Pvp_CheckInfo, CampaignState& campaign, int32_t waveId) {
  auto guard = BattlePvPCheckTemplateVODataCenter::GetTemplateVO(waveId);
  auto team = guard ? ChallengeBattleRobotTemplateVODataCenter::GetTemplateVO(guard->robotID, true) : nullptr;
  if (!team) throw std::invalid_argument("nobody guards this wave");
  constexpr int32_t checkWon = 23;
  auto record = Fight(Duelist::Of(Me(), campaignLineup), ChampionOf(*team, "$" + guard->bossName));
  auto& wave = campaign.Wave(waveId);
  // Set by a victory and never cleared here, so a later defeat doesn't close the wave again. The
  // duel costs no stamina and gives no reward.
  if (record.iswin == 1) wave.isPvp = 1;
  Reply(GC_Update_WavePvp_Msg{.WaveInfo = wave});
  ShowDuel(record, checkWon);
}

ON(WarCGMessage::CG_War_Info, CampaignState& campaign, Shared<FirstKills> kills, int32_t levelId) {
  GC_War_Info_Msg level{.LevelId = levelId,
                        .maxWaveId = Me().Get<RoleWarBean>().maxWave,
                        .HeroXYInfoList = campaign.posts[levelId],
                        .eliteHeroXYInfoList = campaign.elitePosts[levelId]};
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(levelId);
  if (!row) throw std::invalid_argument(Str("there is no level ", levelId));
  // The level is compared first, so rows are looked up only for this level's waves; WaveRow would
  // throw for one without a row.
  for (auto& [id, wave] : campaign.waves)
    if (id / 100 == levelId && IsNormal(WaveRow(id))) level.WaveInfoList.push_back(wave);
  level.GiftInfoList = GiftsOf(row->boxes, campaign.boxesTaken[levelId], campaign.StarsOf(levelId));
  level.warFirstKillInfoList = KillsOf(*kills, [=](auto& wave) { return wave.levelID == levelId && IsNormal(wave); });
  Reply(level);
}
// The wave only decides between the elite posts and the others; the posts are kept by level, and a
// new list replaces the old one entirely.
ON(WarCGMessage::CG_War_Hero_In, CampaignState& campaign, int32_t levelId, int32_t waveId, std::vector<HeroXYInfo> posts) {
  (IsElite(WaveRow(waveId)) ? campaign.elitePosts : campaign.posts)[levelId] = posts;
  Reply(GC_War_Hero_In_Msg{});
}

// Boxes of levels and of elite and nightmare chapters, and gifts for a level's stars.
ON(WarCGMessage::CG_War_getReward, CampaignState& campaign, int32_t levelId, int32_t box) {
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(levelId);
  if (!row || box < 1 || box > std::ssize(row->boxes)) throw std::invalid_argument("there is no such level or box");
  // Box 3 of level 12 would be wave 1273. If that wave exists, the box is won in JudgeBoxFight,
  // which records it in the same set.
  if (BattleNormalSetVODataCenter::CheckHasID(levelId * 100 + 70 + box)) throw std::runtime_error("the box takes a fight");
  for (auto& reward : TakeBox(row->boxes, campaign.boxesTaken[levelId], campaign.StarsOf(levelId), box))
    Give(reward);  // the client shows the reward by itself
  Reply(GC_War_getReward_Msg{.LevelId = levelId, .rewardId = box});
}
static void TakeChapterBox(CampaignState& campaign, int32_t chapterId, int32_t box, bool isElite) {
  // Elite and nightmare chapters are looked up by number and kind together. An unknown chapter is
  // refused before the map below could get an entry for it.
  auto row = BattleFieldDataCenter::GetBattleChapterTemplateVO(chapterId, isElite ? ChapterType::Elite : ChapterType::Nightmare);
  if (!row) throw std::invalid_argument("there is no such chapter");
  GiveAndShow(TakeBox(row->boxes, (isElite ? campaign.eliteBoxesTaken : campaign.hardBoxesTaken)[chapterId],
                      StarsIn(campaign, chapterId, isElite), box));
}
ON(WarCGMessage::CG_EliteWar_getReward, CampaignState& campaign, int32_t chapterId, int32_t box) {
  TakeChapterBox(campaign, chapterId, box, true);
  Reply(GC_UpdateEliteWar_Gift_Info_Msg{.eliteWaveGiftList = SpecialGifts(campaign, true)});
}
ON(WarCGMessage::CG_HardWave_getReward, CampaignState& campaign, int32_t chapterId, int32_t box) {
  TakeChapterBox(campaign, chapterId, box, false);
  Reply(GC_UpdateHardWave_Gift_Info_Msg{.hardWaveGiftList = SpecialGifts(campaign, false)});
}
ON(WarCGMessage::CG_Get_War_Star_Reward, CampaignState& campaign, std::vector<int32_t> ids) {
  std::vector<RewardSlot> rewards;
  for (int32_t id : ids) {
    auto row = BattleStarRewardTemplateVODataCenter::GetTemplateVO(id);
    // The insert refuses a gift that was taken before, and also one that the request names twice.
    // The gifts are handed out only after all ids have passed.
    if (!row || campaign.StarsOf(row->levelID) < row->chapterGiftSet1 || !campaign.starRewardsTaken.insert(id).second)
      throw std::runtime_error("the reward can't be taken");
    for (auto& reward : row->starGift) AddTo(rewards, reward);
  }
  Origins::Of star(Origins::StarReward);
  GiveAndShow(rewards);
  Reply(GC_Get_War_Star_Reward_Msg{});
  Reply(GC_Show_War_Star_Reward_Msg{.ids = {campaign.starRewardsTaken.begin(), campaign.starRewardsTaken.end()}});
}

// Sells additional fights for diamonds. The VIP level limits their number.
static void PayForFights(BattleResetType type, int32_t used, int32_t allowed) {
  // The price rises with the purchases: after 2 of them, row 3 applies. Paying is the last test
  // below, so nothing is charged if the limit is reached or there is no price. Callers change
  // their counters afterwards, since a refusal throws.
  auto price = StaticDataCenter::GetBattleResetTemplate(type, used + 1);
  if (used >= allowed || !price || !Pay({ItemKinds::Diamond, 0, price->useUp}))
    throw std::runtime_error("no more fights can be had today");
}
static const VipPrivilegeTemplateVO& Privileges() {
  return *StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
}
ON(WarCGMessage::CG_Reset_WaveInfo, CampaignState& campaign, int32_t waveId) {
  auto& row = WaveRow(waveId);
  auto& wave = campaign.Wave(waveId);
  if (wave.num == 0) return Reply(GC_Reset_WaveInfo_Msg{.WaveInfo = wave});  // the fights were reset because a new day has begun
  using enum BattleResetType;
  // The kind of wave selects both the price list and the VIP limit, so the two choices must stay
  // in step.
  PayForFights(IsElite(row)       ? EliteReset
               : IsNightmare(row) ? NightmareReset
                                  : NormalReset,
               wave.resetTimes,
               IsElite(row)       ? Privileges().replicaReset3
               : IsNightmare(row) ? Privileges().hardReset2
                                  : Privileges().replicaReset);
  // Gives back all of the day's fights for this wave, while resetTimes makes the next reset dearer
  // or impossible. Both return to 0 with the new day.
  wave.num = 0;
  ++wave.resetTimes;
  Reply(GC_Reset_WaveInfo_Msg{.WaveInfo = wave});
}
ON(WarCGMessage::CG_Buy_EliteWaveTimes, CampaignState& campaign, const RoleWarBean& war) {
  constexpr int32_t bought = 0;  // the client doesn't know the number of purchases, so each one has the price that it shows
  auto& wave = campaign.Wave(WaveRow(war.maxWaveEssence).waveID);  // the furthest wave gets another fight
  if (wave.num > 0) {                                              // 0: a new day has already reset the fights
    PayForFights(BattleResetType::EliteBuy, bought, Privileges().replicaReset2);
    // Lowers the count of used fights by one: with 3 of 3 used, 2 remain counted and one more can
    // be fought.
    --wave.num;
  }
  TellSpecialWave(wave);
}
ON(WarCGMessage::CG_Buy_HardWaveTimes, RoleWarBean& war) {
  PayForFights(BattleResetType::NightmareBuy, war.hardWaveBuyTimes, Privileges().hardReset1);
  // Raises the common limit that CG_War_Start calculates, so it helps in every nightmare wave but
  // doesn't raise a wave's own limit.
  ++war.hardWaveBuyTimes;
}

// The client reports the steps of a fight and waits for no answer.
ON(WarCGMessage::CG_GetInto_Fight_Scene, CampaignState& campaign, int32_t waveId) {
  if (WaveRow(waveId).isXtreme == BattleXtreme::CLUB) campaign.fighting = waveId;  // club fights begin without a request to start
}
// A report that arrives after this is refused. A debt may remain in unpaid, but the next entry
// replaces it.
ON(WarCGMessage::CG_Leave_Fight_Scene, CampaignState& campaign, int32_t) { campaign.fighting = 0; }
// From here on the stamina is spent, even if the player leaves without a report.
ON(WarCGMessage::CG_Start_Fight, int32_t waveId, int32_t, std::vector<int32_t>) { PayFor(waveId); }
// A restart costs nothing, and the wave that was entered remains the one to be reported.
ON(WarCGMessage::CG_Restart_Fight, int32_t) {}

static void JudgeBoxFight(CampaignState& campaign, const BattleNormalSetVO& row, int64_t score) {
  // The score only has to reach npcLv; there are no grades between defeat and victory.
  GC_War_End_Msg result{.win = score >= row.npcLv, .waveId = row.waveID, .num = 1};
  if (result.win) {
    int32_t box = row.waveID % 10;
    // Closes the wave as well, since IsOpen looks into this set. The result isn't written to
    // waves, so a box fight adds no stars to the level or the rankings.
    campaign.boxesTaken[row.levelID].insert(box);
    result.star = mostStars;
    result.RewardsList.push_back(RewardOf(row, false, BoxOf(row).gift));
  }
  Reply(result);
}
// The client has played the fight. The server judges its report.
ON(WarCGMessage::CG_War_Report, CampaignState& campaign, RoleWarBean& war, Shared<FirstKills> kills, CG_War_Report_Msg report) {
  int32_t waveId = report.warReportInfo.waveId;
  if (campaign.fighting != waveId) throw std::runtime_error("another wave was entered");
  // Cleared before anything is given, so a second report of the same fight is refused.
  campaign.fighting = 0;
  // Collects the stamina if the client never announced the start of the fight; otherwise nothing
  // is owed any more.
  PayFor(waveId);
  auto& row = WaveRow(waveId);
  Reply(GC_War_Report_Msg{.waveId = waveId});
  if (EnumCollection::IsBox(row)) return JudgeBoxFight(campaign, row, report.ep);
  int32_t stars = Judge(row, report);
  // Asks the other modes until one claims the fight, also after a defeat with 0 stars. A claimed
  // fight leaves no trace in the campaign: no stars, no rewards from EndFight and no used fight.
  if (std::ranges::any_of(otherFights, [&](auto take) { return take(row, stars); })) return;
  EndFight(campaign, war, *kills, row, stars);
}
