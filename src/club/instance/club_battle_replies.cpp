/*
 * Connects the castle messages from the server with the functions that store them.
 * CollectObservers registers the handlers, and each handler passes its message, or just the part
 * that is needed, to one Receive function. No state is kept and no decision is made here, so a
 * change in how news is treated belongs in those functions.
 */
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
// Only the hero's record goes on. It may be another member's, because this message also answers
// CG_Club_Get_Help_Hero; ReceiveMyHeroInfo tells the two apart.
static void GC_Club_Help_Hero(const GC_Club_Help_Hero_Msg& msg) { ReceiveMyHeroInfo(msg.clubHeroHelpInfo); }
static void GC_Club_Help_Hero_Update(const GC_Club_Help_Hero_Update_Msg& msg) { ReceiveHeroUpdate(msg); }
static void GC_Club_Help_Hero_Delete(const GC_Club_Help_Hero_Delete_Msg& msg) { ReceiveHeroDelete(msg.rolekey); }
static void GC_Club_Battle_Status(const GC_Club_Battle_Status_Msg& msg) { ReceiveBattleStatus(msg.status); }
// Takes the message as a Ptr, unlike the other handlers, because ReceiveBattleRank hands that same
// pointer on with its event.
static void GC_Club_Battle_Rank(const Ptr<GC_Club_Battle_Rank_Msg>& msg) { ReceiveBattleRank(msg); }
static void GC_Club_Battle_HeroIn(const GC_Club_Battle_HeroIn_Msg& msg) { ReceiveBattleHeroIn(msg); }
static void GC_Club_Battle_Challenge(const GC_Club_Battle_Challenge_Msg& msg) { ReceiveBattleChallenge(msg); }
static void GC_Club_Battle_FirstKill(const GC_Club_Battle_FirstKill_Msg& msg) { ReceiveFirstKill(msg); }
}  // namespace ClubBattleGCHandler

MESSAGES(ClubBattleGCMessage);
// A new message needs a handler above and a line here. On gets nothing but the function, so the
// handler's parameter type determines which message it receives.
void ClubBattleGCMessage::CollectObservers() {
  using namespace ClubBattleGCHandler;
  On(GC_Club_Enter_Battle);
  On(GC_Club_Pvp_Rank);
  On(GC_Club_BuyChallenge_Info);
  On(GC_Club_Level_Info);
  On(GC_Club_Battle_Inspire);
  On(GC_Club_Battle_InspireList);
  On(GC_Club_HeroHelpList_Show);
  On(GC_Club_Help_Hero);
  On(GC_Club_Help_Hero_Update);
  On(GC_Club_Help_Hero_Delete);
  On(GC_Club_Battle_Status);
  On(GC_Club_Battle_Rank);
  On(GC_Club_Battle_HeroIn);
  On(GC_Club_Battle_Challenge);
  On(GC_Club_Battle_FirstKill);
}
