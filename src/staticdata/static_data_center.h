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

// What is asked of the static tables other than a row by its key: their constants and units, and rows by several columns or out
// of several tables. Lists are in table order and good until the next load.
namespace StaticDataCenter {
bool Load();  // all tables, out of their bundle; false, and nothing changes, when it can't be had
// Builds what the lookups need; each load of the tables ends with it.
void InitDataMap();

// The rows that hold settings. They are always there: a load without one says so and sets the defaults.
Row<constantTemplateVO> GetConstVO();
Row<ClubConstantTemplateVO> GetClubConstVO();
Row<AllStarConstantTemplateVO> GetAllStarVO();

float GetTime(int time);        // seconds
float GetFrameTime(int frame);  // seconds
float GetPercent(int chance);   // as a part of 1
// Battles count mana in ten-thousandths.
constexpr int GetMana10000(int mana) { return mana * 10000; }
constexpr int GetMana(int mana) { return mana / 10000; }

// A row by its key; a miss is logged.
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

// The picture of an id in the player's language. Negative ids mean none.
Row<ImageResData> GetIconImageData(int id);

// Waves by their ids. Nightmare waves aren't among those of their level, elite waves are.
const std::vector<int>& GetBattleNormalsInLevel(int levelID);
const std::vector<int>& GetBattleSpecialsInChapter(int chapterID);  // elite
const std::vector<int>& GetBattleNightmaresInChapter(int chapterID);
// 0 when a hero may be posted there, else the player's level that unlocks the post.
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

// The places of a page of a mining area by rising id, and its number of pages.
std::vector<Row<mineTemplateVO>> GetMineDataByPageAndArea(int PageNum, MineAreaType AreaId);
int GetMinePageCount(MineAreaType AreaId);
Row<mineTemplateVO> GetTemplateVOByAreaId(MineAreaType areaId);  // the first place

const std::vector<Row<ClubFeeTemplateVO>>& GetClubFeeTemplateVOByType(int type);
// What a level of the club instance wins: for the strongest, for each victory and for clearing it.
std::array<std::span<const RewardSlot>, 3> GetOneLevelRewardData(int levelID);
const std::vector<Row<ActivityExchangeTemplateVO>>& GetExchangeTemplateVOListBy2Id(int aId);
Row<VipPrivilegeTemplateVO> GetVipPrivilegeTemplateVOByVipLv(int viplv);
Row<VipTemplateVO> GetNextVipWithIcon(int viplv);  // none behind a gap in the levels
}  // namespace StaticDataCenter
