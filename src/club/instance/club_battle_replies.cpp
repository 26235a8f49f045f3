#include "club/instance/club_battle_news.h"

using namespace ClubBattleDataCenter;

namespace ClubBattleGCHandler {
static void GC_Club_Enter_Battle(const GC_Club_Enter_Battle_Msg& msg) { ReceiveEnterBattle(msg); }
static void GC_Club_Pvp_Rank(const GC_Club_Pvp_Rank_Msg& msg) { ReceivePvpRank(msg); }
static void GC_Club_BuyChallenge_Info(const GC_Club_BuyChallenge_Info_Msg& msg) { ReceiveBuyChallenge(msg); }
static void GC_Club_Level_Info(const GC_Club_Level_Info_Msg& msg) { ReceiveLevelInfo(msg); }
static void GC_Club_Battle_Inspire(const GC_Club_Battle_Inspire_Msg& msg) { ReceiveBattleMyInspire(msg); }
static void GC_Club_Battle_InspireList(const GC_Club_Battle_InspireList_Msg& msg) { ReceiveBattleInspire(msg); }
static void GC_Club_HeroHelpList_Show(const GC_Club_HeroHelpList_Show_Msg& msg) { ReceiveAllHeroInfo(msg); }
static void GC_Club_Help_Hero(const GC_Club_Help_Hero_Msg& msg) { ReceiveMyHeroInfo(msg.clubHeroHelpInfo); }
static void GC_Club_Help_Hero_Update(const GC_Club_Help_Hero_Update_Msg& msg) { ReceiveHeroUpdate(msg); }
static void GC_Club_Help_Hero_Delete(const GC_Club_Help_Hero_Delete_Msg& msg) { ReceiveHeroDelete(msg.rolekey); }
static void GC_Club_Battle_Status(const GC_Club_Battle_Status_Msg& msg) { ReceiveBattleStatus(msg.status); }
static void GC_Club_Battle_Rank(const Ptr<GC_Club_Battle_Rank_Msg>& msg) { ReceiveBattleRank(msg); }
static void GC_Club_Battle_HeroIn(const GC_Club_Battle_HeroIn_Msg& msg) { ReceiveBattleHeroIn(msg); }
static void GC_Club_Battle_Challenge(const GC_Club_Battle_HeroIn_Msg& msg) { ReceiveBattleChallenge(msg); }
static void GC_Club_Battle_FirstKill(const GC_Club_Battle_FirstKill_Msg& msg) { ReceiveFirstKill(msg); }
}  // namespace ClubBattleGCHandler

MESSAGES(ClubBattleGCMessage);
void ClubBattleGCMessage::CollectObservers() {
  using namespace ClubBattleGCHandler;
  On(21001, GC_Club_Enter_Battle);
  On(21002, GC_Club_Pvp_Rank);
  On(21004, GC_Club_BuyChallenge_Info);
  On(21006, GC_Club_Level_Info);
  On(21008, GC_Club_Battle_Inspire);
  On(21010, GC_Club_Battle_InspireList);
  On(21011, GC_Club_HeroHelpList_Show);
  On(21014, GC_Club_Help_Hero);
  On(21018, GC_Club_Help_Hero_Update);
  On(21019, GC_Club_Help_Hero_Delete);
  On(21021, GC_Club_Battle_Status);
  On(21023, GC_Club_Battle_Rank);
  On(21026, GC_Club_Battle_HeroIn);
  On(21028, GC_Club_Battle_Challenge);
  On(21031, GC_Club_Battle_FirstKill);
}
