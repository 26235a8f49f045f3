/*
 * Tells the rest of the program how much the player holds of a kind of currency, and the energy
 * cap for the player's level. Both answers read the role's data at the time of the call, so no
 * copy has to be kept up to date.
 */
#include "ui/purse.h"

#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/money_bar.h"

namespace RoleDataCenter {
using namespace ItemKinds;

// An empty result means that the kind isn't kept here, which differs from an amount of 0.
KEEPS(PLAYERINFO, [](int kind, int) -> std::optional<int64_t> {
  auto& purse = Resources();
  switch (kind) {
    // Kinds and fields don't share names: Silver is stored in gold, ShakeDice in goldPetScore.
    case Silver:
      return purse.gold;
    case HeroExp:
      return purse.expPool;
    case Diamond:
      return purse.diamond;
    case Honor:
      return purse.exploit;
    case herosoul:
      return purse.herosoul;
    // Unlike the others, this one is in the role's info.
    case vipnumber:
      return Info().vipIntegral;
    case Essence:
      return purse.essence;
    case ShakeDice:
      return purse.goldPetScore;
    case CompetitionJiFen:
      return purse.contestScore;
    case MiddleHonor:
      return purse.honour_M;
    case AdvanceHonor:
      return purse.honour_H;
    case RouletteScore:
      return purse.turntableEssence;
    case Mineral:
      return purse.mineral;
    case WuExploit:
      return purse.wuExploit;
    case LadderMatchMedal:
      return purse.medalTotal;
    case LadderMatchScore:
      return purse.ladderscore;
    case MysteryLandStrength:
      return purse.treasure;
    case FriendShip:
      return purse.friendship;
    case AllStarIntegral:
      return purse.allstarScore;
    default:
      return std::nullopt;
  }
});

ANSWERS(UIMoneyCtrl::energyCap, [] {
  // A level without a row gives a cap of 0.
  auto level = StaticDataCenter::GetPlayerExpTemplateVO(Info().lv);
  return level ? level->energy : 0;
});
}  // namespace RoleDataCenter
