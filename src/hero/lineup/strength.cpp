/*
 * Rates an opponent's power by its relative distance from the player's own, in ten-thousandths,
 * and picks a picture by that rating.
 */
#include "hero/lineup/strength.h"

#include "staticdata/static_data_center.h"

MineralDataCenter::Strength MineralDataCenter::GetFightBasedTypeDynamic(int64_t opponentFight, int64_t myFight) {
  constexpr double whole = 10000;
  auto& limits = StaticDataCenter::GetConstVO()->world;
  double mine = static_cast<double>(std::max<int64_t>(myFight, 1));
  // With 1000 against an opponent's 1200 the lead is -2000, which is Harder if nameColorHarder is
  // below 2000.
  double lead = std::trunc((1 - static_cast<double>(opponentFight) / mine) * whole);
  return lead < -limits.nameColorHarder ? Strength::Harder : lead > limits.nameColorLoser ? Strength::Weaker : Strength::Equal;
}
std::string MineralDataCenter::GetBgByFightDynamic(int64_t opponentFight, int64_t myFight) {
  // Two powers of 0 would otherwise compare as 0 against 1, a lead of 10000.
  if (opponentFight == myFight) return "diren_di_01_2";
  static constexpr const char* grounds[] = {"diren_di_01_1", "diren_di_01_2", "diren_di_01"};
  return grounds[static_cast<int>(GetFightBasedTypeDynamic(opponentFight, myFight))];
}
