#pragma once
#include "club/instance/club_battle_data_center.h"

// More that can be asked about the castles, and who of the members has encouraged the others there.
struct GC_Club_Battle_InspireList_Msg {
  int32_t feedback = 0;
  std::vector<ClubHeroInspireInfo> clubHeroInspireInfoList;
  Extension extension;
};
namespace ClubBattleDataCenter {
inline ClubDataCenter::PerMember<std::map<int64_t, int>> insprieCounts;  // by the member

void RequestEnterBattle();              // for the castles: their screen may open when they come, as CLUB_BATTLE_ENTER
void RequestEnterCastle(int castleId);  // for who encourages there, or who helps
void RequestHeroInfo(int64_t roleKey);
}  // namespace ClubBattleDataCenter
