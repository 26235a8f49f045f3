#pragma once
#include "club/instance/club_battle_data_center.h"

// These functions store what the server tells about the castles and publish it on the data-event bus.
namespace ClubBattleDataCenter {
void ReceiveEnterBattle(const GC_Club_Enter_Battle_Msg& msg);
void ReceivePvpRank(const GC_Club_Pvp_Rank_Msg& msg);
void ReceiveBuyChallenge(const GC_Club_BuyChallenge_Info_Msg& msg);
void ReceiveLevelInfo(const GC_Club_Level_Info_Msg& msg);
void ReceiveBattleMyInspire(const GC_Club_Battle_Inspire_Msg& msg);
void ReceiveBattleInspire(const GC_Club_Battle_InspireList_Msg& msg);
void ReceiveBattleStatus(int32_t status);
void ReceiveBattleRank(const Ptr<GC_Club_Battle_Rank_Msg>& msg);
void ReceiveBattleHeroIn(const GC_Club_Battle_HeroIn_Msg& msg);
void ReceiveBattleChallenge(const GC_Club_Battle_Challenge_Msg& msg);
void ReceiveFirstKill(const GC_Club_Battle_FirstKill_Msg& msg);

// The lent heroes.
void ReceiveAllHeroInfo(const GC_Club_HeroHelpList_Show_Msg& msg);
void ReceiveHeroInfo(const ClubHeroHelpInfo& info);    // one of the lent heroes; sends out no event
void ReceiveMyHeroInfo(const ClubHeroHelpInfo& info);  // the player's own hero, or another member's
void ReceiveHeroUpdate(const GC_Club_Help_Hero_Update_Msg& msg);
void ReceiveHeroDelete(int64_t roleKey);
Ptr<ClubHeroHelpInfo> CreateHeroHelpInfo(int64_t roleKey);  // the record for this member; a new one is empty
void ClearHelpHero();

void RemoveAllData();  // called when the player leaves the club; the levels stay until those of another club arrive
}  // namespace ClubBattleDataCenter
