#pragma once
#include "club/hall/club_data_center.h"
#include "club/instance/club_battle_messages.h"
#include "scene/fight.h"
#include "staticdata/world/club_battles.h"

struct GC_War_End_Msg;

// The castles that a club storms once a day. Before, each member lends a hero to one of them; then all who did so fight there
// with the heroes of that castle: against its gate in a battle, and against its boss in duels. The server says when which time
// is.
namespace ClubBattleDataCenter {
enum Status { CLUB_BATTLE_STATUS_INIT, CLUB_BATTLE_STATUS_PREPARE, CLUB_BATTLE_STATUS_FIGHTING };
enum WaveType { CLUB_BATTLE_TYPE_PVE = 1, CLUB_BATTLE_TYPE_PVP };
enum Completion { BATTLE_NOTPASSED, BATTLE_PASSED };  // ClubHeroHelpInfo::isComplete

struct ClubBattle {
  int clubBattleStatus = CLUB_BATTLE_STATUS_INIT;
  int openLevel = 0, fightLevel = 0, selectLevel = 0;  // ClubLevelTemplateVO: the highest, today's and tomorrow's
  int castleCount = 0;
  std::array<Ptr<ClubCastleInfo>, 4> clubCastleInfos;  // by the last digit of their ids
  std::vector<Ptr<ClubHeroHelpInfo>> heroHelpInfos;
  int myCastleId = -1;  // of the player's own hero; -1: he has lent none
  bool isMyBattlePassed = false;
  int myInspireCount = 0;
  std::vector<ClubBattleRankInfo> clubBattleRankInfoList;
  Ptr<GC_War_End_Msg> warEndMsg;  // the result of the last fight, kept until its screen is left
};
inline PerPlayer<ClubBattle> battle;
inline PerPlayer<GC_Club_Battle_FirstKill_Msg> firstKillMsg;  // of all clubs

bool IsFighting();                       // as the server has told last
bool IsTimeForFights();                  // by the server's clock; when this changes, the screens ask for the new status
bool HaveFightsEnded(const Args& news);  // just now, as CLUB_BATTLE_STATUS tells
bool IsMyHeroHelped();
Ptr<ClubCastleInfo> GetCastleInfo(int castleId);  // empty when there is none
Ptr<ClubCastleInfo> GetMyCastleInfo();
int SlotOf(int castleId);                           // among the castles
Ptr<ClubCastleInfo> CastleInPlaceOf(int castleId);  // itself, or the one that stands there now: each level has its own
int GetNextCastle(int castleId, bool revert);
// The strongest first. 0: those who are placed nowhere, -1: the player's castle.
std::vector<Ptr<ClubHeroHelpInfo>> GetCastleHeroList(int castleId);
int GetHeroHelpNumber(int castleId);  // how many heroes are lent to the castle
int GetHeroPassNumber(int castleId);  // how many of these heroes belong to members who have taken the gate
Ptr<ClubHeroHelpInfo> GetHeroInfo(int64_t roleKey);
std::string GetHeroRoleName(int64_t roleKey);  // "Error" for who lends nobody

// Where the lent heroes stand in the player's castle; nothing happens without one.
void SetMyCastlePveHero(const std::vector<HeroXYInfo>& infoList);
std::vector<HeroXYInfo> GetPvpHerosInList();
void SavePvpHerosInList(const std::vector<HeroXYInfo>& newList);

using ClubDataCenter::ClubId;
void ReturnToCastles();  // from a fight; who was sent away from the club meanwhile, to the city
Asked RequestBattleStatus();
Asked RequestEnterBattle();              // for the castles: their screen may open when they come, as CLUB_BATTLE_ENTER
Asked RequestEnterCastle(int castleId);  // asks for the castle's state, for members who encourage or help there
void LookAgain();                        // after a refusal: the time may be over, or others have been there
void RequestChallenge(WaveType type);    // in the player's castle
void RequestHeroInfo(int64_t roleKey);
void ShowOneLevelReward(int levelID);  // on the screen of the levels
void ReceiveWarEnd(const GC_War_End_Msg& msg);
extern const FightKind siege;  // of a castle's gate
}  // namespace ClubBattleDataCenter
