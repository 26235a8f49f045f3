/*
 * Loads the static tables and answers the questions about them that need more than a lookup by id.
 * Load hands the bundle's files to Table::Load; InitDataMap, registered at the start of the
 * program, then derives settings, time factors, the merged picture table, wave lists and
 * additional notices. The functions after it read either this shared derived state or the tables
 * themselves, many of them through RowsBy, which finds rows by the values of one or more columns.
 * The getters for settings, times and waves therefore give useful results only after a load.
 */
#include "staticdata/static_data_center.h"

#include "core/localization.h"
#include "engine/hook.h"
#include "resources/asset_bundle_loader.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/palace.h"
#include "staticdata/battle/waves.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/gear/items.h"
#include "staticdata/gear/ornaments.h"
#include "staticdata/gear/refining.h"
#include "staticdata/shared/dialogues.h"
#include "staticdata/shared/texts.h"
#include "staticdata/world/all_star.h"
#include "staticdata/world/club_battles.h"
#include "staticdata/world/clubs.h"
#include "staticdata/world/mine_grabbing.h"

namespace {
// What InitDataMap computes from the tables. It is replaced as a whole with each run, so nothing
// from an earlier load survives.
struct Derived {
  Row<constantTemplateVO> constants;
  Row<ClubConstantTemplateVO> club;
  Row<AllStarConstantTemplateVO> allStar;
  // `second`: length of a time unit; `frame`: length of a frame, both in seconds; `chance`: the value of a ratio of 1.
  float second = 0, frame = 0, chance = 0;
  std::map<int, std::vector<int>> normalWaves, eliteWaves, nightmareWaves;  // by level; elite and nightmare waves by chapter
};
Derived derived;
// Load doesn't call InitDataMap itself; this registration makes it part of loading the tables.
AT_START { Table::AtLoad(StaticDataCenter::InitDataMap); }

template <class T>
Row<T> Settings() {
  // If the table has no row 1, one with the default values of its fields takes its place, because
  // InitDataMap reads the constants without checking for a missing row.
  if (!StaticTable<T>::GetTemplateVO(1, true)) StaticTable<T>::AddTemplateVO(1, {});
  return StaticTable<T>::GetTemplateVO(1);
}

template <class T>
void AddImages(const char* table) {
  for (auto* row : StaticTable<T>::Rows()) {
    int id = row->image.imageID;
    // The table that brings an id first keeps it. A later picture with the same id is logged and
    // dropped, so the order of the calls in InitDataMap matters.
    if (ImageResDataDataCenter::CheckHasID(id))
      Log::Error(Str(table, ", ID is exist in this Dic!", id));
    else
      ImageResDataDataCenter::AddTemplateVO(id, row->image);
  }
}

// Adds the notices that some rows stand for: one for each further parameter.
void AddDerivedMessages() {
  for (auto* row : messageTemplateVODataCenter::Rows()) {
    int id = row->ID;
    for (auto& parameter : row->otherid) {
      if (parameter.empty()) continue;
      auto message = *row;
      // Ids count on from the row's own: row 100 with the parameters 5, empty and 7 yields 101
      // with 5 and 102 with 7. An empty parameter takes no id, but one that can't be read or whose
      // id is taken does, so the notices after it keep their numbers.
      message.ID = ++id;
      if (!Table::ReadText<int>(&message.parameter1, parameter))
        Log::Error(Str("messageTemplateVO ", row->ID, ": otherid can't hold \"", parameter, "\""));
      else if (messageTemplateVODataCenter::CheckHasID(id))
        Log::Error(Str("messageTemplateVO 出现重复的ID ", id));
      else
        messageTemplateVODataCenter::AddTemplateVO(id, message);
    }
  }
}

// An unknown key gives a shared empty list, so callers get a valid reference and the lookup adds
// nothing to the map. References to other lists end when InitDataMap replaces `derived`.
const std::vector<int>& Of(const std::map<int, std::vector<int>>& waves, int key) {
  static const std::vector<int> none;
  auto at = waves.find(key);
  return at == waves.end() ? none : at->second;
}
}  // namespace

namespace StaticDataCenter {
bool Load() {
  std::vector<Table::File> files;
  // The table's name is the file's name up to its last dot; a name without a dot is used whole.
  for (auto& [name, text] : AssetBundleLoader::LoadStaticDataCenter()) files.push_back({name.substr(0, name.rfind('.')), text});
  // If the bundle yields no files, the tables stay as they are and the result is false.
  if (!files.empty()) Table::Load(files);
  return !files.empty();
}
void InitDataMap() {
  // The wave lists below are only appended to, so without this a second load would list each wave
  // twice.
  derived = {};
  derived.constants = Settings<constantTemplateVO>();
  derived.club = Settings<ClubConstantTemplateVO>();
  derived.allStar = Settings<AllStarConstantTemplateVO>();
  // The getters multiply by these factors instead of dividing each time. 1.0f keeps the division
  // from being done in whole numbers, and none of the three constants may be 0.
  derived.second = 1.0f / derived.constants->time;
  derived.frame = 1.0f / derived.constants->frameRate;
  derived.chance = 1.0f / derived.constants->chance;

  AddImages<IconImageData>("IconImageDataDataCenter");
  AddImages<OtherImageData>("OtherImageDataDataCenter");
  AddImages<HeadIconImageData>("HeadIconImageDataDataCenter");
  AddImages<FIXIDIMAGE>("FIXIDIMAGEDataCenter");

  // An elite wave is entered both by chapter and by level, a nightmare wave only by chapter. The
  // lists keep the order in which Rows() delivers the waves.
  for (auto* wave : BattleNormalSetVODataCenter::Rows()) {
    if (wave->isXtreme == BattleXtreme::ELITE) derived.eliteWaves[wave->chapter].push_back(wave->waveID);
    if (wave->isXtreme == BattleXtreme::NIGHTMARE)
      derived.nightmareWaves[wave->chapter].push_back(wave->waveID);
    else
      derived.normalWaves[wave->levelID].push_back(wave->waveID);
  }
  AddDerivedMessages();
}

Row<constantTemplateVO> GetConstVO() { return derived.constants; }
Row<ClubConstantTemplateVO> GetClubConstVO() { return derived.club; }
Row<AllStarConstantTemplateVO> GetAllStarVO() { return derived.allStar; }
// If the constant `time` is 1000, a value of 1500 gives 1.5 seconds.
float GetTime(int time) { return time * derived.second; }
float GetFrameTime(int frame) { return frame * derived.frame; }
// If the constant `chance` is 10000, a value of 2500 gives 0.25.
float GetPercent(int chance) { return chance * derived.chance; }

Row<ImageResData> GetIconImageData(int id) {
  // A negative id gives an empty result without a log entry, unlike an id that isn't found below.
  if (id < 0) return {};
  // The id is exchanged before the lookup and only once: the replacement isn't itself looked up
  // for another language.
  if (auto pictures = multiLanguageIconTemplateVODataCenter::GetTemplateVO(id))
    id = pictures->pictures.In(NorvikLocalization::curLanguage);
  auto image = ImageResDataDataCenter::GetTemplateVO(id);
  if (!image) Log::Error(Str("GetIconImageData: image is not existed. imageId=", id));
  return image;
}

const std::vector<int>& GetBattleNormalsInLevel(int levelID) { return Of(derived.normalWaves, levelID); }
const std::vector<int>& GetBattleSpecialsInChapter(int chapterID) { return Of(derived.eliteWaves, chapterID); }
const std::vector<int>& GetBattleNightmaresInChapter(int chapterID) { return Of(derived.nightmareWaves, chapterID); }

// Returns the level that the player still has to reach, not just yes or no. With an openArgument
// of 20, level 19 gives 20 and level 20 gives 0. A tower without a row for this level also gives
// 0.
int IsTowerLocked(int towerId, int levelID, int playerLevel) {
  if (!BattleTowerTemplateVODataCenter::LoadNumber()) Log::Error("BattleTowerTemplateVODataCenter is not initialized.");
  auto post = RowsBy<&BattleTowerTemplateVO::levelID, &BattleTowerTemplateVO::towerID>::First(levelID, towerId);
  return post && playerLevel < post->openArgument ? post->openArgument : 0;
}
Row<BattleResetTemplateVO> GetBattleResetTemplate(BattleResetType battleType, int resetItmes) {
  // The number of resets must match a row exactly. Beyond the last row there is no fallback to it,
  // but an error in the log and an empty result.
  auto row = RowsBy<&BattleResetTemplateVO::battleType, &BattleResetTemplateVO::frequency>::First(battleType, resetItmes);
  if (!row)
    Log::Error(
        Str("BattleResetTemplateVO battleType = ", static_cast<int>(battleType), ", resetTimes = ", resetItmes, " is no found"));
  return row;
}
const std::vector<Row<GMTemplateVO>>& GetGMTemlateVOsByWaveID(int waveID) { return RowsBy<&GMTemplateVO::wave>::All(waveID); }
const std::vector<Row<WaveDialogueTemplateVO>>& GetWaveDialogues(int waveId) {
  return RowsBy<&WaveDialogueTemplateVO::wave>::All(waveId);
}

Row<OrnamentsRefineTemplateVO> GetOrnamentsRefineTemplateVO(int ornamentID, int lev) {
  return RowsBy<&OrnamentsRefineTemplateVO::ornamentsid, &OrnamentsRefineTemplateVO::lv>::First(ornamentID, lev);
}
Row<RefineTemplateVO> GetRefineTemplateData(int grade, int level) {
  return RowsBy<&RefineTemplateVO::grade, &RefineTemplateVO::refineLv>::First(grade, level);
}
Row<OrnamentsUpTemplateVO> GetOrnamentsUpTemplateData(int grade, int level) {
  return RowsBy<&OrnamentsUpTemplateVO::grade, &OrnamentsUpTemplateVO::lv>::First(grade, level);
}
Row<SuitTemplateVO> GetSuitTempByEquipID(int equipID) {
  // A suit holds its equipment as a list, so this tests the list of one suit after another instead
  // of comparing a column. If several suits contain the id, the first one found counts.
  return SuitTemplateVODataCenter::First([&](auto& suit) { return std::ranges::count(suit.equipid, equipID) > 0; });
}
Row<PromotionTemplateVO> GetPromotionTempVOByGradeAndStage(int equipType, int succinctStage, int isGold) {
  return RowsBy<&PromotionTemplateVO::equipType, &PromotionTemplateVO::succinctStage, &PromotionTemplateVO::isGold>::First(
      equipType, succinctStage, isGold);
}
Row<PromotionadditionTemplateVO> GetPromotionAddVOByEqupId(int equipId, int succintStage) {
  return RowsBy<&PromotionadditionTemplateVO::equipID, &PromotionadditionTemplateVO::succinctStage>::First(equipId, succintStage);
}
Row<advanceTemplateVO> GetAdvanceTemplateVO(int equipID, int grade) {
  return RowsBy<&advanceTemplateVO::equipID, &advanceTemplateVO::grade>::First(equipID, grade);
}
const std::vector<Row<ItemLibraryTemplateVO>>& GetItemLibraryTemplateVOList(int library) {
  return RowsBy<&ItemLibraryTemplateVO::libraryID>::All(library);
}
std::vector<Row<HaremTemplateVO>> GetAllHaremListData() {
  // The caller gets a vector of its own and may sort or filter it without touching the table.
  auto rows = HaremTemplateVODataCenter::Rows();
  return {rows.begin(), rows.end()};
}

std::vector<Row<mineTemplateVO>> GetMineDataByPageAndArea(int PageNum, MineAreaType AreaId) {
  // `auto` makes a copy here. All returns a shared list, whose order the sorting must not change.
  auto places = RowsBy<&mineTemplateVO::tab, &mineTemplateVO::areaid>::All(PageNum, AreaId);
  std::ranges::sort(places, {}, [](auto& place) { return place->ID; });
  return places;
}
int GetMinePageCount(MineAreaType AreaId) {
  int pages = 0;
  // The highest tab counts, not the number of different tabs: tabs 1, 2 and 4 give 4. An area
  // without places gives 0.
  for (auto& place : RowsBy<&mineTemplateVO::areaid>::All(AreaId)) pages = std::max(pages, place->tab);
  return pages;
}
Row<mineTemplateVO> GetTemplateVOByAreaId(MineAreaType areaId) { return RowsBy<&mineTemplateVO::areaid>::First(areaId); }

const std::vector<Row<ClubFeeTemplateVO>>& GetClubFeeTemplateVOByType(int type) {
  return RowsBy<&ClubFeeTemplateVO::feeType>::All(type);
}
std::array<std::span<const RewardSlot>, 3> GetOneLevelRewardData(int levelID) {
  auto level = ClubLevelTemplateVODataCenter::GetTemplateVO(levelID);
  if (!level) return {};
  // The order is fixed: awardPowerNo1, awardWin, awardPass. The spans don't own the rewards but
  // point into the level's row, so they mustn't outlive it. An unknown level gives three empty
  // spans.
  return {level->awardPowerNo1, level->awardWin, level->awardPass};
}
const std::vector<Row<ActivityExchangeTemplateVO>>& GetExchangeTemplateVOListBy2Id(int aId) {
  return RowsBy<&ActivityExchangeTemplateVO::activityId>::All(aId);
}
Row<VipPrivilegeTemplateVO> GetVipPrivilegeTemplateVOByVipLv(int viplv) {
  return RowsBy<&VipPrivilegeTemplateVO::vipLv>::First(viplv);
}
Row<VipTemplateVO> GetNextVipWithIcon(int viplv) {
  // Adding 1 to the largest int would overflow, which is undefined behaviour.
  if (viplv == std::numeric_limits<int>::max()) return nullptr;
  // Climbs from the next level to the first one with an icon: if only 3 and 6 have icons, level 3
  // leads to 6. The search ends with an empty result at the first level that has no row, so the
  // levels must run without gaps.
  auto level = VipTemplateVODataCenter::GetTemplateVO(viplv + 1);
  while (level && !level->iconId) level = VipTemplateVODataCenter::GetTemplateVO(level->vipLv + 1);
  return level;
}
}  // namespace StaticDataCenter
