#pragma once
#include <cstdint>
#include <string>

// How an opponent's power compares with one's own.
namespace MineralDataCenter {
enum class Strength { Harder, Equal, Weaker };
Strength GetFightBasedTypeDynamic(int64_t opponentFight, int64_t myFight);
std::string GetBgByFightDynamic(int64_t opponentFight, int64_t myFight);  // the picture behind the opponent's power
}  // namespace MineralDataCenter
