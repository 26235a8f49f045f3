#pragma once
#include "club/hall/club_data_center.h"
#include "club/instance/club_battle_messages.h"
#include "scene/fight.h"
#include "staticdata/world/club_battles.h"

struct GC_War_End_Msg;

// The castles that a club attacks once a day. First, each member lends a hero to one of them. Then every member who has lent one
// fights with all heroes of that castle: for its gate in a battle, and against its boss in duels. The server tells which phase it
// is.
namespace ClubBattleDataCenter {
enum Status { CLUB_BATTLE_STATUS_INIT, CLUB_BATTLE_STATUS_PREPARE, CLUB_BATTLE_STATUS_FIGHTING };
enum WaveType { CLUB_BATTLE_TYPE_PVE = 1, CLUB_BATTLE_TYPE_PVP };
enum Completion { BATTLE_NOTPASSED, BATTLE_PASSED };  // ClubHeroHelpInfo::isComplete

struct ClubBattle {
  int clubBattleStatus = CLUB_BATTLE_STATUS_INIT;
  int openLevel = 0, fightLevel = 0, selectLevel = 0;  // keys in ClubLevelTemplateVO: the highest open level, today's, tomorrow's
  int castleCount = 0;
  std::array<Ptr<ClubCastleInfo>, 4> clubCastleInfos;  // indexed by the last digit of the castle's id
  std::vector<Ptr<ClubHeroHelpInfo>> heroHelpInfos;
  int myCastleId = -1;  // the castle to which the player has lent his hero; -1: none
  bool isMyBattlePassed = false;
  int myInspireCount = 0;
  std::vector<ClubBattleRankInfo> clubBattleRankInfoList;
  Ptr<GC_War_End_Msg> warEndMsg;  // the result of the last fight, kept until its screen is left
};
inline PerPlayer<ClubBattle> battle;
inline PerPlayer<GC_Club_Battle_FirstKill_Msg> firstKillMsg;  // the club that was the first to take a level most recently

bool IsFighting();                       // as the server has told last
bool IsTimeForFights();                  // by the server's clock; when this changes, the screens ask for the new status
bool HaveFightsEnded(const Args& news);  // just now, as CLUB_BATTLE_STATUS tells
bool IsMyHeroHelped();
Ptr<ClubCastleInfo> GetCastleInfo(int castleId);  // empty when there is none
Ptr<ClubCastleInfo> GetMyCastleInfo();
int SlotOf(int castleId);  // index in clubCastleInfos
// The castle with this id, or the one now in its slot: each level has castles of its own.
Ptr<ClubCastleInfo> CastleInPlaceOf(int castleId);
int GetNextCastle(int castleId, bool revert);
// Sorted by power, strongest first. castleId 0: heroes who aren't placed at a castle yet, -1: the player's castle.
std::vector<Ptr<ClubHeroHelpInfo>> GetCastleHeroList(int castleId);
int GetHeroHelpNumber(int castleId);  // how many heroes are lent to the castle
int GetHeroPassNumber(int castleId);  // how many of these heroes belong to members who have taken the gate
Ptr<ClubHeroHelpInfo> GetHeroInfo(int64_t roleKey);
std::string GetHeroRoleName(int64_t roleKey);  // "Error" if the member hasn't lent a hero

// Hero positions at the player's castle. The functions do nothing if he has no castle.
void SetMyCastlePveHero(const std::vector<HeroXYInfo>& infoList);
std::vector<HeroXYInfo> GetPvpHerosInList();
void SavePvpHerosInList(const std::vector<HeroXYInfo>& newList);

using ClubDataCenter::ClubId;
void ReturnToCastles();  // leaves a fight; a player who isn't in the club any more goes to the city
Asked RequestBattleStatus();
Asked RequestEnterBattle();              // requests the castles, which arrive as CLUB_BATTLE_ENTER
Asked RequestEnterCastle(int castleId);  // requests the castle's state: encouragements during the fights, lent heroes before
void LookAgain();  // requests the present state after a refused request: the phase may have changed, or another member was faster
void RequestChallenge(WaveType type);  // starts a fight at the player's castle
void RequestHeroInfo(int64_t roleKey);
void ShowOneLevelReward(int levelID);  // shows the rewards of a level on the level panel
void ReceiveWarEnd(const GC_War_End_Msg& msg);
extern const FightKind siege;  // the fight for a castle's gate
}  // namespace ClubBattleDataCenter
