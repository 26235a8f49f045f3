#pragma once
#include <array>
#include <span>

#include "staticdata/shared/constants.h"
#include "staticdata/shared/pictures.h"
#include "staticdata/shared/reward.h"

struct ActivityExchangeTemplateVO;
struct advanceTemplateVO;
struct AllStarConstantTemplateVO;
struct AttributeBonusTemplateVO;
struct BattleLevelInfoVO;
struct BattleNormalSetVO;
struct BattleResetTemplateVO;
struct BattleSpoilsTemplateVO;
struct ClubConstantTemplateVO;
struct ClubFeeTemplateVO;
struct coinTemplateVO;
struct EndlessDekaronTemplateVO;
struct EquipTemplateVO;
struct giftTemplateVO;
struct GMTemplateVO;
struct GotoTemplateVO;
struct GrowupStarTemplateVO;
struct HaremTemplateVO;
struct heroExpTemplateVO;
struct HeroFragmentTemplateVO;
struct HeroTemplateVO;
struct ItemLibraryTemplateVO;
struct ItemTemplateVO;
struct mineTemplateVO;
struct MonsterTemplateVO;
struct MysticalTemplateVO;
struct OrnamentsRefineTemplateVO;
struct OrnamentsUpTemplateVO;
struct PlayerExpTemplateVO;
struct produceTemplateVO;
struct PromotionadditionTemplateVO;
struct PromotionTemplateVO;
struct RefineTemplateVO;
struct SceneInteractiveTemplateVO;
struct SkillTemplateVO;
struct SuitTemplateVO;
struct TaskTemplateVO;
struct TreasureTemplateVO;
struct VipPrivilegeTemplateVO;
struct VipTemplateVO;
struct WaveDialogueTemplateVO;
enum class BattleResetType;
enum class MineAreaType;

// Questions about the static tables that need more than a row's key: the constants and their units, and rows that are found by
// several columns or in several tables. Lists are in the order of the table and are valid until the tables are loaded again.
namespace StaticDataCenter {
bool Load();  // loads all tables from their bundle; false: the bundle is missing, and nothing has changed
// Builds the data for these questions. Called after each loading of the tables.
void InitDataMap();

// The rows with settings. They always exist: if a row is missing, loading reports it and uses the defaults.
Row<constantTemplateVO> GetConstVO();
Row<ClubConstantTemplateVO> GetClubConstVO();
Row<AllStarConstantTemplateVO> GetAllStarVO();

float GetTime(int time);        // seconds
float GetFrameTime(int frame);  // seconds
float GetPercent(int chance);   // as a fraction of 1
// Battles count mana in ten-thousandths.
constexpr int GetMana10000(int mana) { return mana * 10000; }
constexpr int GetMana(int mana) { return mana / 10000; }

// A row by its key. A missing row is logged.
template <class T>
Row<T> Get(int id) {
  return StaticTable<T>::GetTemplateVO(id, true);
}
constexpr auto GetHeroTemplate = Get<HeroTemplateVO>;
constexpr auto GetHeroFragmentTemplate = Get<HeroFragmentTemplateVO>;
constexpr auto GetHeroExpTemplateVO = Get<heroExpTemplateVO>;
constexpr auto GetGrowupskillTemplateVO = Get<GrowupStarTemplateVO>;
constexpr auto GetSkillTemplate = Get<SkillTemplateVO>;
constexpr auto GetAttributeBonusTemplate = Get<AttributeBonusTemplateVO>;
constexpr auto GetMonsterTemplate = Get<MonsterTemplateVO>;
constexpr auto GetBattleNormalTemplate = Get<BattleNormalSetVO>;
constexpr auto GetBattleLevelInfoTemplate = Get<BattleLevelInfoVO>;
constexpr auto GetBattleSpoilsTemplate = Get<BattleSpoilsTemplateVO>;
constexpr auto GetSceneInteractiveTemplate = Get<SceneInteractiveTemplateVO>;
constexpr auto GetEndlessDekaronTemplate = Get<EndlessDekaronTemplateVO>;
constexpr auto GetMysticalTemplate = Get<MysticalTemplateVO>;
constexpr auto GetItemTemplateVO = Get<ItemTemplateVO>;
constexpr auto GetEquipTemplateVO = Get<EquipTemplateVO>;
constexpr auto GetTreasureTemplate = Get<TreasureTemplateVO>;
constexpr auto GetMineDataByID = Get<mineTemplateVO>;
constexpr auto GetProduceDataByID = Get<produceTemplateVO>;
constexpr auto GetCoinTemplate = Get<coinTemplateVO>;
constexpr auto GetGifTemplateVO = Get<giftTemplateVO>;
constexpr auto GetPlayerExpTemplateVO = Get<PlayerExpTemplateVO>;
constexpr auto GetTaskTemplateVO = Get<TaskTemplateVO>;
constexpr auto GetGoToTemplateVO = Get<GotoTemplateVO>;

// The picture for an id, in the player's language. Negative ids mean no picture.
Row<ImageResData> GetIconImageData(int id);

// Ids of waves. Those of a level include its elite waves, but not its nightmare waves.
const std::vector<int>& GetBattleNormalsInLevel(int levelID);
const std::vector<int>& GetBattleSpecialsInChapter(int chapterID);  // elite waves
const std::vector<int>& GetBattleNightmaresInChapter(int chapterID);
// 0: a hero can be posted there, else the player's level that unlocks the post.
int IsTowerLocked(int towerId, int levelID, int playerLevel);
Row<BattleResetTemplateVO> GetBattleResetTemplate(BattleResetType battleType, int resetItmes);
const std::vector<Row<GMTemplateVO>>& GetGMTemlateVOsByWaveID(int waveID);
const std::vector<Row<WaveDialogueTemplateVO>>& GetWaveDialogues(int waveId);

Row<OrnamentsRefineTemplateVO> GetOrnamentsRefineTemplateVO(int ornamentID, int lev);
Row<RefineTemplateVO> GetRefineTemplateData(int grade, int level);
Row<OrnamentsUpTemplateVO> GetOrnamentsUpTemplateData(int grade, int level);
Row<SuitTemplateVO> GetSuitTempByEquipID(int equipID);
Row<PromotionTemplateVO> GetPromotionTempVOByGradeAndStage(int equipType, int succinctStage, int isGold);
Row<PromotionadditionTemplateVO> GetPromotionAddVOByEqupId(int equipId, int succintStage);
Row<advanceTemplateVO> GetAdvanceTemplateVO(int equipID, int grade);
const std::vector<Row<ItemLibraryTemplateVO>>& GetItemLibraryTemplateVOList(int library);
std::vector<Row<HaremTemplateVO>> GetAllHaremListData();

// The mines on a page of a mining area, sorted by id, and the number of pages.
std::vector<Row<mineTemplateVO>> GetMineDataByPageAndArea(int PageNum, MineAreaType AreaId);
int GetMinePageCount(MineAreaType AreaId);
Row<mineTemplateVO> GetTemplateVOByAreaId(MineAreaType areaId);  // the first mine of the area

const std::vector<Row<ClubFeeTemplateVO>>& GetClubFeeTemplateVOByType(int type);
// The rewards of a level in the club instance: for the strongest player, for each victory, and for clearing the level.
std::array<std::span<const RewardSlot>, 3> GetOneLevelRewardData(int levelID);
const std::vector<Row<ActivityExchangeTemplateVO>>& GetExchangeTemplateVOListBy2Id(int aId);
Row<VipPrivilegeTemplateVO> GetVipPrivilegeTemplateVOByVipLv(int viplv);
Row<VipTemplateVO> GetNextVipWithIcon(int viplv);  // the next VIP level with a picture; none if a level is missing in between
}  // namespace StaticDataCenter
