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

// The dots of the city's buttons that are about several features.

// Gifts and pieces that make equipment, once a day; new gifts and heroes whose fragments have become enough, at once.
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

// The shops, each day until the player has been there.
static const RedPointRule shopDot("MysteryShop", {EmDataType::NEW_FUNCTION_OPEN, EmDataType::SYSTEM_TIME}, [] {
  auto visited = PlayerPreferEntries::GetString("mainCityShopTimeRp");
  return RoleDataCenter::IsFunctionOpened(Functions::MysteryShop) &&
         (visited.empty() || MUtils::IsNewDay(std::strtoll(visited.c_str(), nullptr, 10)));
});

// New portraits, once the player has looked at the first ones.
static const RedPointRule headIconDot("HeadIcon", {EmDataType::HeroHeadIcon_Reveive_GC_Update_Head}, [] {
  auto seen = PlayerPreferEntries::getAlreadyHadHeadIcon();
  auto isNew = [&](auto* row) {
    return RoleDataCenter::GetHeadBeadData(row->imageID) && std::ranges::count(seen, row->imageID) == 0;
  };
  return seen.empty() ? 0 : std::ranges::count_if(PlayerHeadPortraitTemplateVODataCenter::Rows(), isNew);
});

// Elite or nightmare waves that can still be fought today, while there are fights left.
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
