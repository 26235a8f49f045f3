#include "core/player_prefer_entries.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "net/ids.h"
#include "player/bag_data_center.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/portraits.h"
#include "player/role_data_center.h"
#include "pve/campaign/battle_field_data_center.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/new_day.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/red_points.h"

// The red dots of city buttons that stand for several features.

// The bag: once a day for gifts to open and equipment to make of fragments. At once for a new gift, or for a hero whose fragments
// are now enough.
static RedPointAnswer AskForBag() {
  auto gifts = std::ssize(BagDataCenter::GetGiftsToOpen());
  RedPointAnswer answer(
      gifts + std::ranges::count_if(BagDataCenter::GetFragmentInBag(), [](auto& stack) { return stack->CouldCompose(); }));
  answer.news =
      gifts + std::ranges::count_if(HeroDataCenter::GetHeroDebrisData(), [](auto& stack) { return stack->CouldCompound(); });
  return answer;
}
static const RedPointRule bagDot("MainCityBag",
                                 {EmDataType::ITEM_IN_SLOT, EmDataType::FRAGMENT_IN_SLOT, EmDataType::HERO_DEBRIS_DATA_LIST},
                                 AskForBag, {.seenIn = UIPanelDefine::BagPanel, .shownAt = "mainCityBagRedPointShowTime"});

// The shops: lit each day until the player has visited them.
static const RedPointRule shopDot("MysteryShop", {EmDataType::NEW_FUNCTION_OPEN, EmDataType::SYSTEM_TIME}, [] {
  auto visited = PlayerPreferEntries::GetString("mainCityShopTimeRp");
  return RoleDataCenter::IsFunctionOpened(Functions::MysteryShop) &&
         (visited.empty() || MUtils::IsNewDay(std::strtoll(visited.c_str(), nullptr, 10)));
});

// Portraits that the player hasn't looked at. Lit only after the first visit to the portraits.
static const RedPointRule headIconDot("HeadIcon", {EmDataType::HeroHeadIcon_Reveive_GC_Update_Head}, [] {
  auto seen = PlayerPreferEntries::getAlreadyHadHeadIcon();
  auto isNew = [&](auto* row) {
    return RoleDataCenter::GetHeadBeadData(row->imageID) && std::ranges::count(seen, row->imageID) == 0;
  };
  return seen.empty() ? 0 : std::ranges::count_if(PlayerHeadPortraitTemplateVODataCenter::Rows(), isNew);
});

// The number of elite or nightmare waves that can still be fought today.
static int CanFight(int functionID, const BattleFieldDataCenter::SpecialWaves& special) {
  if (!RoleDataCenter::IsFunctionOpened(functionID)) return 0;
  return static_cast<int>(std::ranges::count_if(special.waves, [](auto& wave) {
    auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave.waveId);
    return row && RoleDataCenter::Info().lv >= row->activeLevel && row->rePlayTimes > wave.num &&
           BattleFieldDataCenter::GetWaveRemainTimes(*row, 0) > 0;
  }));
}
static const RedPointRule eliteDot("BattleWaveSpacialCanFight", {EmDataType::BATTLE_FIELD_LEVEL_INFO, EmDataType::PLAYERINFO},
                                   [] { return CanFight(Functions::EliteWave, BattleFieldDataCenter::campaign->elite); });
static const RedPointRule nightmareDot("BattleWaveNightmareCanFight",
                                       {EmDataType::BATTLE_FIELD_LEVEL_INFO, EmDataType::PLAYERINFO}, [] {
                                         return CanFight(Functions::NightmareWave, BattleFieldDataCenter::campaign->nightmare);
                                       });
