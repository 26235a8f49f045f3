#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/object.h"
#include "net/asked.h"
#include "staticdata/battle/growth.h"

struct MineralMaster;

// The player's line-ups, one for each kind of battle: the heroes' keys, slot by slot. The server keeps them.
//
//   CommonFormation::Edit(CommonFormation::BattleFormationTag, [] { ...fight... }, {.wave = waveID});
//   for (int64_t heroKey : CommonFormation::LoadFormation(CommonFormation::BattleFormationTag)) ...
namespace CommonFormation {
inline constexpr const char* HangUpFormationTag = "HangUpDataCenter";  // earns while the player is away (idle)
inline constexpr const char* BattleFormationTag = "NormalBattle";      // the main one
inline constexpr const char* PVPFormaionTag_NormalPVP = "NormalPVP";
inline constexpr const char* PVPFormaionTag_EliteCopy = "PVPFormaionTag_EliteCopy";
inline constexpr const char* PVPFormaionTag_Arena = "PVPFormaionTag_Arena";
inline constexpr const char* PVPFormaionTag_Mineral = "PVPFormaionTag_Mineral";
inline constexpr const char* PVPFormationTag_MineralDefense = "PVPFormationTag_MineralDefense";
inline constexpr const char* PVPFormationTag_ArenaNew = "ArenaNewPVP";
inline constexpr const char* PVPFormationTag_ArenaNewDefense = "ArenaNewPVPDefense";
inline constexpr const char* DailyInstanceTag = "DailyInstanceTag";
inline constexpr const char* PVPClimbTowerTag = "ClimbTowerTag";
inline constexpr const char* ClubBossFormationTag = "ClubBossFormationTag";
inline constexpr const char* AllStarFormationTag = "AllStarFormationTag";
inline constexpr const char* EliteCopyFormationTarget = "EliteCopyFormation";  // isn't sent to the server

using HeroKeys = std::vector<int64_t>;
inline constexpr int64_t emptySlot = -10'000'000'000;  // stands in a line-up where a hero was taken out

// Opens the panel on which the player arranges a line-up; `saved` runs once after that was done.
struct EditOptions {
  int wave = 0;                 // of the campaign: the panel shows the reward of its first win
  Ptr<MineralMaster> opponent;  // shown beside the line-up
  bool closes = true;           // the panel closes after saving
};
void Edit(const std::string& tag, std::function<void()> saved, EditOptions options = {});

HeroKeys Load(const std::string& tag);           // as it was saved; empty when there is none
HeroKeys LoadFormation(const std::string& tag);  // some kinds use the main one until they have their own. Sets TotalPower
Asked SaveFormation(const std::string& tag, const HeroKeys& heroKeys, bool withTips = false);
void ClearFormation(const std::string& tag);
void Replace(int64_t leaving, int64_t coming);  // the hero who comes takes the other one's places, and the line-ups are saved
void Receive(int formationType, const HeroKeys& heroKeys);  // called with a line-up that the server has kept

// The power of all heroes of the line-up that was last loaded or saved.
int64_t TotalPower();
// The power that a line-up had when it was saved. UpdateFormationPower raises it when the heroes have grown. The tag "" gives the
// power of the last saved line-up that was stronger than the one looked at before.
int64_t GetFormationPower(const std::string& tag);
void UpdateFormationPower(const std::string& tag);

bool IsPvpFormation(const std::string& tag);
bool IsInDefFormationByTarget(const std::string& tag, int64_t heroKey);
bool IsInMineralDefense(int64_t heroKey);
bool IsInAnyFormation(int64_t heroKey);
int GetHeroFormation(int64_t heroKey, std::string& desc);  // 0, or the idle line-up's number if the hero is in it, and a text

// The server's number for a tag, and the tag for a number. 0 and "" if there is none.
int ConvertTag(const std::string& tag);
std::string ConvertType(int type);

// The halo that heroes get for sharing camps.
struct Halo {
  int id = 0;          // 0: too few heroes share one
  int darkHeroes = 0;  // of camp 5, who make it stronger
};
Halo FindHalo(const std::vector<int>& heroIds);
// Finds the halo of a side's heroes. The functions below tell about the last one of each side.
enum Side { Opponent, Mine };
Row<AuroraTemplateVO> CheckHaloEffectID(const std::vector<int>& heroIds, int side);
int GetAuroraID(int side);  // 0: none
int GetAuroraDarkNum(int side);
std::string GetAuroraIcon(int side);
}  // namespace CommonFormation
