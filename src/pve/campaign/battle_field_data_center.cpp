/*
 * Holds the player's campaign: the levels with their waves, gift boxes and first kills, and
 * separate records for elite and nightmare waves. Server messages change these records and mostly
 * announce it through Changed; the other functions answer questions about fights, stars and
 * progress from them. IsExistLevelInfo joins the two sides: it requests a level that hasn't been
 * told, and SetBattleFieldLevelInfo stores the answer. Ids are nested by division, so wave 10203
 * belongs to level 102 and chapter 1.
 */
#include "pve/campaign/battle_field_data_center.h"

#include "battle/hud/result_panel.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "hero/hero_data_center.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "player/material_origin_panel.h"
#include "player/role_data_center.h"
#include "pve/ids.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"
#include "ui/reward_panel.h"

namespace BattleFieldDataCenter {
PerPlayer<Campaign> campaign;

namespace {
// Replaces the record with the same key, or adds it.
template <class T, class K>
void Put(std::vector<T>& list, const T& record, K T::*key) {
  auto at = std::ranges::find(list, record.*key, key);
  if (at == list.end())
    list.push_back(record);
  else
    *at = record;
}
// The result points into the list, so it holds only until the list changes.
template <class T, class K>
const T* Find(const std::vector<T>& list, K T::*key, const K& wanted) {
  auto at = std::ranges::find(list, wanted, key);
  return at == list.end() ? nullptr : &*at;
}
int StarsOf(const std::vector<WaveInfo>& waves, auto&& counts) {
  int stars = 0;
  for (auto& wave : waves) stars += counts(wave.waveId) ? wave.star : 0;
  return stars;
}
// Judges by the last two digits alone, so 10205 is tested as 5 and no table row is needed.
bool IsNormalWave(int waveId) { return waveId % 100 < ELITE_WAVE_ID; }

// Lets the player take the boxes for which the level has enough stars.
void UpdateLevelStarCanGetStateInfo(GC_War_Info_Msg& level) {
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(level.LevelId, true);
  if (!row) return;
  int stars = StarsOf(level.WaveInfoList, [](int waveId) {
    auto wave = BattleNormalSetVODataCenter::GetTemplateVO(waveId);
    return wave && EnumCollection::IsNormal(*wave);
  });
  // Only boxes that couldn't be taken so far are changed, so a box already taken stays taken. Gift
  // ids count from 1 and the row's boxes from 0: gift 2 is compared with boxes[1].
  for (auto& gift : level.GiftInfoList)
    if (gift.state == EmAwardState::CAN_NOT_GET && gift.giftId >= 1 && gift.giftId <= static_cast<int>(row->boxes.size()) &&
        stars >= row->boxes[static_cast<size_t>(gift.giftId - 1)].stars)
      gift.state = EmAwardState::CAN_GET;
}
}  // namespace

// Whatever isn't elite is treated as nightmare, so callers must sort out normal waves first.
SpecialWaves& Special(const BattleNormalSetVO& wave) {
  return EnumCollection::IsElite(wave) ? campaign->elite : campaign->nightmare;
}
void Changed() { DynamicDataCenter::ReceiveData(EmDataType::BATTLE_FIELD_LEVEL_INFO); }

// What the server's messages change.
constexpr int firstLevel = 101;
static void FirstBattle() {  // repeated until the server agrees: the scene of the opening fight has no other way out
  static constexpr int firstWave = 10101;
  AskUntilTold([] { return WarCGMessage::CG_War_Start(0, firstWave, 1, true); });
}
void SetBattleFieldLevelInfo(GC_War_Info_Msg level) {
  // Read now, because `level` is moved into the map before this is needed.
  bool isFirst = level.LevelId == firstLevel;
  // The full record replaces what fight results had pieced together, and no request for this level
  // is open any more.
  campaign->levelsOfResults.erase(level.LevelId);
  campaign->requiringLevels.erase(level.LevelId);
  campaign->maxFightNormalWaveId = level.maxWaveId;
  campaign->fightNormalNum = level.fightNum;
  campaign->levels[level.LevelId] = std::move(level);
  // Set by StartFirstBattle when it had to wait for this level. The exchange clears the flag while
  // reading it, so a second record doesn't start the fight again; other levels don't touch it.
  if (isFirst && std::exchange(campaign->isStartFirstBattle, false)) FirstBattle();
  DynamicDataCenter::ReceiveData(EmDataType::BATTLE_FIELD_WAR_INFO);
  Changed();
}
void UpdateNormalBattleInfo(const WaveLevelInfo& level) {
  Put(campaign->levelStars, level, &WaveLevelInfo::levelId);
  Changed();
}
void UpdateSpecialWave(SpecialWaves& waves, const WaveInfo& wave) { Put(waves.waves, wave, &WaveInfo::waveId); }

void UpdateWaveInfo(const GC_War_End_Msg& result) {
  int levelId = LevelOf(result.waveId);
  // A result can come before its level was told. The level is then created with three gifts and
  // marked in levelsOfResults, so that IsExistLevelInfo still requests the full record.
  if (!campaign->levels.contains(levelId)) {
    // A wave that isn't normal creates no level, but the change is announced all the same.
    if (!IsNormalWave(result.waveId)) return Changed();
    auto& level = campaign->levels[levelId];
    campaign->levelsOfResults.insert(levelId);
    level.LevelId = levelId;
    for (int gift = 1; gift <= 3; ++gift) level.GiftInfoList.push_back({.giftId = gift});
    Log::Info(Str("Create new level info ", levelId));
  }
  auto& level = campaign->levels[levelId];
  // Winning a box wave also takes its gift, whose number is the id's last digit: a wave that ends
  // in 2 marks gift 2.
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(result.waveId);
  if (row && EnumCollection::IsBox(*row) && result.win == 1)
    Put(level.GiftInfoList, {.giftId = result.waveId % 10, .state = EmAwardState::ALREADY_GET}, &GiftInfo::giftId);
  // Must be asked before GetWaveStateInfo, which adds a missing wave and would make it look known.
  bool isKnown = Find(level.WaveInfoList, &WaveInfo::waveId, result.waveId);
  if (!isKnown) Log::Info(Str("Create new wave data ", result.waveId));
  auto& wave = *GetWaveStateInfo(result.waveId);
  // Compared before the stars are raised below. Going from 1 star to 3 records a gain of 2; a wave
  // that was only just added records none.
  if (isKnown && wave.star < result.star) {
    campaign->getMoreStarWaveID = result.waveId;
    campaign->getMoreStarNum = result.star - wave.star;
    Log::Info(MUtils::Format("Get more star: {0}, {1}", result.waveId, campaign->getMoreStarNum));
  }
  wave.num = result.num;
  // A worse repeat doesn't lower the stars, whereas the number of fights is taken as sent.
  wave.star = std::max(wave.star, result.star);
  if (isKnown) UpdateLevelStarCanGetStateInfo(level);
  Changed();
}
void OnWaveReseted(const WaveInfo& wave, bool showTipText) {
  if (showTipText) Tip("FB_ResetOK");
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave.waveId, true);
  if (row && !EnumCollection::IsNormal(*row))
    UpdateSpecialWave(Special(*row), wave);
  else if (auto* known = row ? GetWaveStateInfo(wave.waveId) : nullptr) {
    // The whole record is overwritten, so the stationed hero is kept aside and put back.
    auto stationed = known->stationedHeroKey;
    *known = wave;
    known->stationedHeroKey = stationed;
  }
  Changed();
}
void UpdateLevelStarAlreadyGetStateInfo(const GC_War_getReward_Msg& message) {
  // Uses find because [] would add an empty level, which IsExistLevelInfo would then take for a
  // told one.
  if (auto level = campaign->levels.find(message.LevelId); level != campaign->levels.end()) {
    Put(level->second.GiftInfoList, {.giftId = message.rewardId, .state = EmAwardState::ALREADY_GET}, &GiftInfo::giftId);
    auto row = BattleLevelInfoVODataCenter::GetTemplateVO(message.LevelId, true);
    // Reward 1 is boxes[0]. An id of 0 becomes a huge index, which the check below refuses.
    auto box = static_cast<size_t>(message.rewardId - 1);
    if (row && box < row->boxes.size() && !Main::IsInBattle()) ShowRewards(row->boxes[box].gift);
  }
  Changed();
}
void UpdateFirstKill(const WarFirstKillInfo& kill) {
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(kill.waveId, true);
  if (!row) return;
  // Elite and nightmare waves keep their first kills in their own records, whether or not the
  // level is held.
  if (!EnumCollection::IsNormal(*row)) return Put(Special(*row).firstKills, kill, &WarFirstKillInfo::waveId);
  auto level = campaign->levels.find(LevelOf(kill.waveId));
  // Among normal waves only bosses have a first kill here, and only if their level is held.
  if (!EnumCollection::IsNormalBoss(*row) || level == campaign->levels.end()) return;
  auto& kills = level->second.warFirstKillInfoList;
  if (auto known = std::ranges::find(kills, kill.waveId, &WarFirstKillInfo::waveId); known != kills.end())
    known->roleName = kill.roleName;  // the winner may have been renamed; the club is the same
  else
    kills.push_back(kill);
}

// Fights and levels.
bool IsExistLevelInfo(int levelID) {
  // A level built from fight results doesn't count, since it holds only what those results told.
  if (campaign->levels.contains(levelID) && !campaign->levelsOfResults.contains(levelID)) return true;
  // insert tells whether the id is new, so repeated calls send one request until the level's
  // record removes the id.
  if (BattleLevelInfoVODataCenter::CheckHasID(levelID) && campaign->requiringLevels.insert(levelID).second)
    AskUntilTold([levelID] { return WarCGMessage::CG_War_Info(levelID, true); });
  return false;
}
// Not a pure read: if the level is held but lacks the wave, an entry with just its id is added.
// Null means that the level isn't held. The pointer lasts until the level's list of waves changes.
WaveInfo* GetWaveStateInfo(int waveID) {
  auto level = campaign->levels.find(LevelOf(waveID));
  if (level == campaign->levels.end()) return nullptr;
  auto& waves = level->second.WaveInfoList;
  auto at = std::ranges::find(waves, waveID, &WaveInfo::waveId);
  return at == waves.end() ? &waves.emplace_back(WaveInfo{.waveId = waveID}) : &*at;
}
// Unlike Put, this leaves a known wave as it is; a missing level is created.
void SetWaveStateInfo(const WaveInfo& wave) {
  auto& level = campaign->levels[LevelOf(wave.waveId)];
  if (!Find(level.WaveInfoList, &WaveInfo::waveId, wave.waveId)) level.WaveInfoList.push_back(wave);
}
const WaveInfo* GetSpecialWave(const SpecialWaves& waves, int waveID) { return Find(waves.waves, &WaveInfo::waveId, waveID); }
// For a normal wave of a held level this is never null, as GetWaveStateInfo adds the entry. An
// elite or nightmare wave without a record gives null.
const WaveInfo* GetWaveState(const BattleNormalSetVO& wave) {
  return EnumCollection::IsNormal(wave) ? GetWaveStateInfo(wave.waveID) : GetSpecialWave(Special(wave), wave.waveID);
}
// Full stars aren't enough: a wave whose isReBattle is 1 never counts as passed.
bool IsPassed(const BattleNormalSetVO& wave) {
  auto* info = GetWaveState(wave);
  return info && info->star >= mostStars && wave.isReBattle != 1;
}
// The table links waves forward only, so the held waves are searched for the one whose row names
// this wave as its next. A predecessor in a level that isn't held isn't found.
const WaveInfo* GetPreNormalWave(int waveId) {
  for (auto& [id, level] : campaign->levels)
    for (auto& wave : level.WaveInfoList)
      if (auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave.waveId, true); row && row->nextWaveID == waveId)
        return &wave;
  return nullptr;
}
const WarFirstKillInfo* GetFirstKillInfoByWaveID(const BattleNormalSetVO& wave) {
  if (!EnumCollection::IsNormal(wave)) return Find(Special(wave).firstKills, &WarFirstKillInfo::waveId, wave.waveID);
  auto level = campaign->levels.find(wave.levelID);
  return level == campaign->levels.end() ? nullptr
                                         : Find(level->second.warFirstKillInfoList, &WarFirstKillInfo::waveId, wave.waveID);
}
const EliteWaveGiftInfo* GetGifts(const SpecialWaves& waves, int chapterID) {
  return Find(waves.gifts, &EliteWaveGiftInfo::chapterId, chapterID);
}
bool IsThisHeroInNightmareStationByHeroKey(int64_t heroKey) {
  // Keys of 0 or less are refused first, as 0 could match a wave where no hero is stationed.
  return heroKey > 0 && Find(campaign->nightmare.waves, &WaveInfo::stationedHeroKey, heroKey);
}
bool IsThisHeroInNightmareStationByHeroID(int heroID) {
  auto hero = HeroDataCenter::GetHeroDataByHeroId(heroID);
  return hero && IsThisHeroInNightmareStationByHeroKey(hero->heroServerData->key);
}
// Finds the highest normal wave with an xtremeWave up to the end of this level, in whatever order
// the rows come; 0 if there is none.
int GetEliteWaveOpenWave(int levelID) {
  Row<BattleNormalSetVO> best;
  for (auto* wave : BattleNormalSetVODataCenter::Rows())
    if (wave->xtremeWave > 0 && EnumCollection::IsNormal(*wave) && wave->waveID <= levelID * 100 + NORMAL_WAVE_MAX &&
        (!best || wave->waveID > best->waveID))
      best = wave;
  return best ? best->waveID : 0;
}
int GetWaveRemainTimes(const BattleNormalSetVO& wave, int defaultValue) {
  auto& war = RoleDataCenter::War();
  auto& free = StaticDataCenter::GetConstVO()->campaign;
  // Elite waves share one count of fights, and nightmare waves another: with 3 free, 2 bought and
  // 4 used, 1 remains. A normal wave has its own count.
  if (EnumCollection::IsElite(wave)) return free.eliteBattle + war.eleteWaveBuyTimes - war.eliteWaveUseTimes;
  if (EnumCollection::IsNightmare(wave)) return free.hardBattle + war.hardWaveBuyTimes - war.hardWaveUseTimes;
  // A wave beyond the highest one reached takes the caller's default, or its full number of fights
  // if that is negative.
  if (wave.waveID > war.maxWave) return defaultValue >= 0 ? defaultValue : wave.rePlayTimes;
  auto* info = GetWaveStateInfo(wave.waveID);
  return info ? wave.rePlayTimes - info->num : 0;
}
void StartFirstBattle() {
  // If the level isn't held, this call also requests it, and SetBattleFieldLevelInfo starts the
  // fight when the record arrives.
  if (IsExistLevelInfo(firstLevel))
    FirstBattle();
  else
    campaign->isStartFirstBattle = true;
}
ANSWERS(FbJieSuanWinUIPanel::startFirstBattle, StartFirstBattle);
// Returns true as long as the mark isn't saved, so also for further calls before `time` has
// passed.
bool StartScanWave(int waveId, int64_t time) {
  if (PlayerPreferEntries::hasScanWave(waveId)) return false;
  TimerSchedule::AddSchedule(
      "StartScanWave", [waveId] { PlayerPreferEntries::setScanWave(waveId, true); }, time);
  return true;
}

// Stars.
int GetNormalLevelStar(int levelID) {
  // Reads the separate star list, which doesn't depend on the level's waves;
  // GetNormalStarTotalNumberByLevelID adds up the held waves instead.
  auto* level = Find(campaign->levelStars, &WaveLevelInfo::levelId, levelID);
  return level ? level->levelStar : 0;
}
// Counts table rows up to the first gap, so waves 10201 to 10208 give level 102 eight times
// mostStars. GetLevelTotalStar counts the waves in the player's record instead.
int GetNormalLevelTotalStar(int levelID) {
  int count = 0;
  while (count < NORMAL_WAVE_MAX && BattleNormalSetVODataCenter::CheckHasID(levelID * 100 + count + 1)) ++count;
  return count * mostStars;
}
int GetLevelTotalStar(int levelID) {
  auto level = campaign->levels.find(levelID);
  if (level == campaign->levels.end()) return 0;
  return mostStars * static_cast<int>(std::ranges::count_if(level->second.WaveInfoList, IsNormalWave, &WaveInfo::waveId));
}
int GetNormalStarTotalNumber() {
  int stars = 0;
  for (auto& level : campaign->levelStars) stars += level.levelStar;
  return stars;
}
int GetNormalStarTotalNumberByChapterID(int chapterID) {
  int stars = 0;
  for (auto& level : campaign->levelStars) stars += level.levelId / 100 == chapterID ? level.levelStar : 0;
  return stars;
}
int GetNormalStarTotalNumberByLevelID(int levelID) {
  auto level = campaign->levels.find(levelID);
  return level == campaign->levels.end() ? 0 : StarsOf(level->second.WaveInfoList, IsNormalWave);
}
int GetSpecialStars(const SpecialWaves& waves, int chapterID) {
  return StarsOf(waves.waves, [=](int waveId) { return ChapterOf(waveId) == chapterID; });
}
int GetTotalChapterStarNum(int chapterID) {
  auto waves = RowsBy<&BattleNormalSetVO::chapter>::All(chapterID);
  return mostStars * static_cast<int>(std::ranges::count_if(waves, [](auto& wave) { return IsNormalWave(wave->waveID); }));
}
// Needs the level's record, without which the level has 0 stars. HasStarRewardAmong goes by the
// star list instead.
bool HasStarReward(int levelID) {
  auto& taken = campaign->starRewardGotIds;
  return std::ranges::any_of(RowsBy<&BattleStarRewardTemplateVO::levelID>::All(levelID), [&](auto& row) {
    return std::ranges::find(taken, row->ID) == taken.end() && GetNormalStarTotalNumberByLevelID(levelID) >= row->chapterGiftSet1;
  });
}
bool HasStarRewardAmong(int firstLevel, int lastLevel) {
  auto& taken = campaign->starRewardGotIds;
  return std::ranges::any_of(BattleStarRewardTemplateVODataCenter::Rows(), [&](auto* row) {
    return row->levelID >= firstLevel && row->levelID <= lastLevel && GetNormalLevelStar(row->levelID) >= row->chapterGiftSet1 &&
           std::ranges::find(taken, row->ID) == taken.end();
  });
}
bool HasGiftAmong(int firstLevel, int lastLevel) {
  // Open boxes are taken from the red dot's last data, where param1 is the level. Without that
  // data only the star rewards count.
  auto told = RedPointManager::eventDispatcher.GetData("BattleLevelStar");
  auto boxes = told.Has<RedPointInfos>(0) ? told.Get<RedPointInfos>(0) : nullptr;
  auto isAmong = [=](auto& box) { return box.param1 >= firstLevel && box.param1 <= lastLevel; };
  return HasStarRewardAmong(firstLevel, lastLevel) || (boxes && std::ranges::any_of(*boxes, isAmong));
}
std::vector<int> GetLevelByChapterID(int chapterID) {
  std::vector<int> levels;
  for (auto* row : BattleLevelInfoVODataCenter::Rows())
    if (row->levelID / 100 == chapterID) levels.push_back(row->levelID);
  return levels;
}

// Waves, levels and chapters that the player has just reached.
static int Reached() { return RoleDataCenter::War().maxWave; }
// Cuts both ids down to a level or a chapter and compares them. From wave 10208 to 10301, size 100
// gives 102 and 103, a new level; size 10000 gives 1 and 1, the same chapter.
static bool IsAcross(int size) {
  auto* before = HasNewNormalWave() ? GetPreNormalWave(Reached()) : nullptr;
  return before && before->waveId / size < Reached() / size;
}
// True while the highest wave reached has no stars. If its level isn't held, the answer is false.
bool HasNewNormalWave() {
  auto* info = GetWaveStateInfo(Reached());
  return info && info->star == 0;
}
bool IsNewNormalWave(int waveId) { return waveId == Reached() && HasNewNormalWave(); }
bool IsNewNormalLevel(int levelId) { return levelId == LevelOf(Reached()) && HasNewNormalWave(); }
bool IsNewNormalChapter(int chapterId) { return chapterId == ChapterOf(Reached()) && HasNewNormalWave(); }
bool HasNewNormalLevel() { return IsAcross(100); }
bool HasNewNormalChapter() { return IsAcross(10000); }
}  // namespace BattleFieldDataCenter

// How often a wave was fought today; unknown until its level has been told.
ANSWERS(MaterialOriginListItem::playsToday, [](auto& wave) -> std::optional<int> {
  using namespace BattleFieldDataCenter;
  if (auto* state = GetWaveState(wave)) return state->num;
  // For a normal wave, asking also requests its level, and the number stays unknown until then. An
  // elite or nightmare wave without a record counts as not fought.
  return EnumCollection::IsNormal(wave) && !IsExistLevelInfo(wave.waveID / 100) ? std::nullopt : std::optional(0);
});
