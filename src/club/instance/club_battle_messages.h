#pragma once
#include "hero/hero_records.h"
#include "net/messages.h"

// The messages between client and game server about the castles that a club attacks together.

struct ClubBattlePvpRankInfo {
  int64_t rolekey = 0;
  std::string roleName;
  int32_t rank = 0;
  int32_t percentageHp = 0;  // percent of the boss's health that was left after this member's fight
  Extension extension;
};
// A castle's state for this player. Its gate must be taken before he can fight the boss.
struct ClubCastleInfo {
  int32_t castleId = 0;   // ClubBattleTemplateVO
  uint8_t isHelp = 0;     // 1: the player has lent his hero to this castle
  uint8_t challenge = 0;  // fights left
  uint8_t isFinishPve = 0;
  uint8_t isCompletePve = 0;  // 1: the player has taken the gate
  int32_t waveId = 0;         // the monsters that defend the gate
  uint8_t isFinishPvp = 0;    // 1: the boss has fallen
  uint8_t isCompletePvP = 0;  // 1: the player can't fight it any more today
  int32_t bossId = 0;         // key in HeroTemplateVO
  // The lent heroes' positions at the gate; each key is the role key of the hero's owner.
  std::vector<HeroXYInfo> heroXYInfoPveList;
  std::vector<HeroXYInfo> heroXYInfoPvpList;  // the line-up against the boss, with the same keys
  std::vector<ClubBattlePvpRankInfo> clubBattleRPvpRankInfoList;
  Extension extension;
};
// The hero whom a member lends to a castle.
struct ClubHeroHelpInfo {
  int64_t rolekey = 0;
  std::string roleName;
  int32_t castleId = -1;   // -1: none; 0: lent, but not placed yet
  int32_t isComplete = 0;  // 1: the member has taken the gate
  Ptr<HeroAttributeBean> heroDetailed = Make<HeroAttributeBean>();
  std::vector<HeroEquipInfo> heroEquipInfoList;
  Extension extension;
  Local<int32_t> insprieCount;  // how often the member has encouraged the others
};
struct ClubHeroHelpChangeInfo {
  int64_t rolekey = 0;
  int32_t castleId = 0, isComplete = 0;
  Extension extension;
};
struct ClubHeroInspireInfo {
  int64_t rolekey = 0;
  int32_t inspireCount = 0;
  Extension extension;
};
struct ClubBattleRankInfo {
  int32_t clubId = 0;
  std::string clubName, clubLordName;
  int32_t clubPeopleNum = 0, level = 0;
  int32_t progress = 0;  // the level that the club has reached, a key in ClubLevelTemplateVO
  int32_t rank = 0;
  Extension extension;
};

struct GC_Club_Enter_Battle_Msg {
  static constexpr int16_t wireId = 21001;
  int32_t feedback = 0;
  std::vector<ClubCastleInfo> clubCastleInfoList;
  Extension extension;
};
struct GC_Club_Pvp_Rank_Msg {
  static constexpr int16_t wireId = 21002;
  int32_t feedback = 0;
  int32_t clubId = 0, castleId = 0;
  std::vector<ClubBattlePvpRankInfo> clubBattleRPvpRankInfoList;
  Extension extension;
};
struct GC_Club_BuyChallenge_Info_Msg {
  static constexpr int16_t wireId = 21004;
  int32_t feedback = 0;
  int32_t castleId = 0;
  uint8_t challenge = 0;
  Extension extension;
};
struct GC_Club_Level_Info_Msg {
  static constexpr int16_t wireId = 21006;
  int32_t feedback = 0;
  int32_t openLevel = 0, activeLevel = 0, selectLevel = 0;
  Extension extension;
};
struct GC_Club_Battle_Inspire_Msg {
  static constexpr int16_t wireId = 21008;
  int32_t feedback = 0;
  ClubHeroInspireInfo clubHeroInspireInfo;
  Extension extension;
};
struct GC_Club_Battle_InspireList_Msg {
  static constexpr int16_t wireId = 21010;
  int32_t feedback = 0;
  std::vector<ClubHeroInspireInfo> clubHeroInspireInfoList;
  Extension extension;
};
struct GC_Club_HeroHelpList_Show_Msg {
  static constexpr int16_t wireId = 21011, answers[] = {21017};
  int32_t feedback = 0;
  std::vector<ClubHeroHelpInfo> clubHeroHelpInfoList;
  Extension extension;
};
struct GC_Club_Help_Hero_Msg {
  static constexpr int16_t wireId = 21014, answers[] = {21012, 21030};
  int32_t feedback = 0;
  ClubHeroHelpInfo clubHeroHelpInfo;
  Extension extension;
};
struct GC_Club_Help_Hero_Update_Msg {
  static constexpr int16_t wireId = 21018, answers[] = {21015, 21016};
  int32_t feedback = 0;
  std::vector<ClubHeroHelpChangeInfo> clubHeroHelpChangeList;
  Extension extension;
};
struct GC_Club_Help_Hero_Delete_Msg {
  static constexpr int16_t wireId = 21019, answers[] = {21015, 21016};
  int32_t feedback = 0;
  int64_t rolekey = 0;
  Extension extension;
};
struct GC_Club_Battle_Status_Msg {
  static constexpr int16_t wireId = 21021;
  int32_t feedback = 0;
  int32_t status = 0;
  Extension extension;
};
struct GC_Club_Battle_Rank_Msg {
  static constexpr int16_t wireId = 21023;
  int32_t feedback = 0;
  std::vector<ClubBattleRankInfo> clubBattleRankInfoList;
  Extension extension;
};
template <int16_t number, int16_t... requests>
struct CastleFightMsg {  // confirms stored positions, or a challenge
  static constexpr int16_t wireId = number;
  static constexpr std::array<int16_t, sizeof...(requests)> answers{requests...};
  int32_t feedback = 0;
  int32_t castleId = 0, clubWaveType = 0;
  Extension extension;
};
using GC_Club_Battle_HeroIn_Msg = CastleFightMsg<21026, 21024, 21025>;
using GC_Club_Battle_Challenge_Msg = CastleFightMsg<21028>;
struct GC_Club_Battle_FirstKill_Msg {
  static constexpr int16_t wireId = 21031;
  int32_t feedback = 0;
  std::string clubName, clubLordName;
  Extension extension;
};

class ClubBattleCGMessage : CGMessage {
 public:
  static constexpr Request<21000, int32_t> CG_Club_Enter_Battle{"clubId"};
  static constexpr Request<21003, int32_t, int32_t> CG_Club_BuyChallenge_Info{"clubId", "castleId"};
  static constexpr Request<21005, int32_t, int32_t> CG_Club_Level_Info{"clubId", "selectLevel"};
  static constexpr Request<21007, int32_t> CG_Club_Battle_Inspire{"clubId"};
  static constexpr Request<21009, int32_t, int32_t> CG_Club_Battle_Show_Inspire{"clubId", "castleId"};
  static constexpr Request<21012, int32_t, int32_t, int32_t> CG_Club_Help_Hero{"clubId", "heroId", "castleId"};
  // Members with the right to do so place another member's hero at a castle, and remove it.
  static constexpr Request<21015, int32_t, int64_t, int32_t> CG_Club_Help_Hero_Up{"clubId", "rolekey", "castleId"};
  static constexpr Request<21016, int32_t, int64_t, int32_t> CG_Club_Help_Hero_Down{"clubId", "rolekey", "castleId"};
  static constexpr Request<21017, int32_t> CG_Club_Battle_Show_Help_Hero{"clubId"};
  static constexpr Request<21020, int32_t> CG_Club_Battle_Status{"clubId"};
  static constexpr Request<21022, int32_t> CG_Club_Battle_Rank{"clubId"};
  static constexpr Request<21024, int32_t, int32_t, std::vector<HeroXYInfo>> CG_Club_Battle_Pve_HeroIn{"clubId", "castleId",
                                                                                                       "HeroXYInfoList"};
  static constexpr Request<21025, int32_t, int32_t, std::vector<HeroXYInfo>> CG_Club_Battle_Pvp_HeroIn{"clubId", "castleId",
                                                                                                       "HeroXYInfoList"};
  static constexpr Request<21027, int32_t, int32_t, int32_t> CG_Club_Battle_Challenge{"clubId", "castleId", "clubWaveType"};
  static constexpr Request<21030, int32_t, int64_t> CG_Club_Get_Help_Hero{"clubId", "rolekey"};
};
