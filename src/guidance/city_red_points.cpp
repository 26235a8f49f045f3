#include "core/player_prefer_entries.h"
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "ui/panel_define.h"
#include "ui/red_points.h"

// The dots of the city's buttons that are about several features.

static const RedPointRule bagDot(
    "MainCityBag", {EmDataType::ITEM_IN_SLOT, EmDataType::FRAGMENT_IN_SLOT, EmDataType::HERO_DEBRIS_DATA_LIST},
    [] {
      auto& pieces = BagDataCenter::GetFragmentInBag();
      auto& heroes = HeroDataCenter::heroes->heroDebrisDataList;
      return std::ssize(BagDataCenter::GetItemByType(ItemKinds::GoodieBag)) +
             std::count_if(pieces.begin(), pieces.end(), [](auto& stack) { return stack->CouldCompose(); }) +
             std::count_if(heroes.begin(), heroes.end(), [](auto& stack) { return stack->CouldCompound(); });
    },
    {.seenIn = UIPanelDefine::BagPanel, .shownAt = "mainCityBagRedPointShowTime"});

// A head icon for each new hero, until the player has looked at the icons.
static const RedPointRule headIconDot("HeadIcon", {EmDataType::HERO_GETNEWHERO_DATA, EmDataType::HERO_DATA_LIST}, [] {
  auto seen = PlayerPreferEntries::getAlreadyHadHeadIcon();
  return !seen.empty() && seen.size() < HeroDataCenter::heroes->everOwned.size();
});
