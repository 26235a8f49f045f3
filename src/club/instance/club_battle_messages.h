#pragma once
#include "hero/hero_records.h"
#include "net/messages.h"

// What the client and the game server say about the castles that a club storms together.

struct ClubBattlePvpRankInfo {
  int64_t rolekey = 0;
  std::string roleName;
  int32_t rank = 0;
  int32_t percentageHp = 0;  // that his fight left the boss
  Extension extension;
};
// A castle as the player sees it: first its gate is stormed, then its boss fought.
struct ClubCastleInfo {
  int32_t castleId = 0;   // ClubBattleTemplateVO
  uint8_t isHelp = 0;     // 1: the player's posts in it are kept
  uint8_t challenge = 0;  // fights that are left
  uint8_t isFinishPve = 0;
  uint8_t isCompletePve = 0;                  // 1: the player has taken the gate
  int32_t waveId = 0;                         // that defends it
  uint8_t isFinishPvp = 0;                    // 1: the boss has fallen
  uint8_t isCompletePvP = 0;                  // 1: the player can't fight it any more today
  int32_t bossId = 0;                         // a hero
  std::vector<HeroXYInfo> heroXYInfoPveList;  // where the lent heroes stood; their keys are those of their lenders
  std::vector<HeroXYInfo> heroXYInfoPvpList;  // the line-up against the boss, likewise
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
  int32_t progress = 0;  // ClubLevelTemplateVO
  int32_t rank = 0;
  Extension extension;
};

struct GC_Club_Enter_Battle_Msg {
  int32_t feedback = 0;
  std::vector<ClubCastleInfo> clubCastleInfoList;
  Extension extension;
};
struct GC_Club_Pvp_Rank_Msg {
  int32_t feedback = 0;
  int32_t clubId = 0, castleId = 0;
  std::vector<ClubBattlePvpRankInfo> clubBattleRPvpRankInfoList;
  Extension extension;
};
struct GC_Club_BuyChallenge_Info_Msg {
  int32_t feedback = 0;
  int32_t castleId = 0;
  uint8_t challenge = 0;
  Extension extension;
};
struct GC_Club_Level_Info_Msg {
  int32_t feedback = 0;
  int32_t openLevel = 0, activeLevel = 0, selectLevel = 0;
  Extension extension;
};
struct GC_Club_Battle_Inspire_Msg {
  int32_t feedback = 0;
  ClubHeroInspireInfo clubHeroInspireInfo;
  Extension extension;
};
struct GC_Club_Battle_InspireList_Msg {
  int32_t feedback = 0;
  std::vector<ClubHeroInspireInfo> clubHeroInspireInfoList;
  Extension extension;
};
struct GC_Club_HeroHelpList_Show_Msg {
  int32_t feedback = 0;
  std::vector<ClubHeroHelpInfo> clubHeroHelpInfoList;
  Extension extension;
};
struct GC_Club_Help_Hero_Msg {
  int32_t feedback = 0;
  ClubHeroHelpInfo clubHeroHelpInfo;
  Extension extension;
};
struct GC_Club_Help_Hero_Update_Msg {
  int32_t feedback = 0;
  std::vector<ClubHeroHelpChangeInfo> clubHeroHelpChangeList;
  Extension extension;
};
struct GC_Club_Help_Hero_Delete_Msg {
  int32_t feedback = 0;
  int64_t rolekey = 0;
  Extension extension;
};
struct GC_Club_Battle_Status_Msg {
  int32_t feedback = 0;
  int32_t status = 0;
  Extension extension;
};
struct GC_Club_Battle_Rank_Msg {
  int32_t feedback = 0;
  std::vector<ClubBattleRankInfo> clubBattleRankInfoList;
  Extension extension;
};
struct GC_Club_Battle_HeroIn_Msg {  // also of a challenge
  int32_t feedback = 0;
  int32_t castleId = 0, clubWaveType = 0;
  Extension extension;
};
struct GC_Club_Battle_FirstKill_Msg {
  int32_t feedback = 0;
  std::string clubName, clubLordName;
  Extension extension;
};

class ClubBattleCGMessage : CGMessage {
 public:
  static Asked CG_Club_Enter_Battle(int32_t clubId, bool needWait) { return Send(21000, needWait, clubId); }
  static Asked CG_Club_BuyChallenge_Info(int32_t clubId, int32_t castleId, bool needWait) {
    return Send(21003, needWait, clubId, castleId);
  }
  static Asked CG_Club_Level_Info(int32_t clubId, int32_t selectLevel, bool needWait) {
    return Send(21005, needWait, clubId, selectLevel);
  }
  static Asked CG_Club_Battle_Inspire(int32_t clubId, bool needWait) { return Send(21007, needWait, clubId); }
  static Asked CG_Club_Battle_Show_Inspire(int32_t clubId, int32_t castleId, bool needWait) {
    return Send(21009, needWait, clubId, castleId);
  }
  static Asked CG_Club_Help_Hero(int32_t clubId, int32_t heroId, int32_t castleId, bool needWait) {
    return Send(21012, needWait, clubId, heroId, castleId);
  }
  // Who may do so places another member's hero, and takes it away.
  static Asked CG_Club_Help_Hero_Up(int32_t clubId, int64_t rolekey, int32_t castleId, bool needWait) {
    return Send(21015, needWait, clubId, rolekey, castleId);
  }
  static Asked CG_Club_Help_Hero_Down(int32_t clubId, int64_t rolekey, int32_t castleId, bool needWait) {
    return Send(21016, needWait, clubId, rolekey, castleId);
  }
  static Asked CG_Club_Battle_Show_Help_Hero(int32_t clubId, bool needWait) { return Send(21017, needWait, clubId); }
  static Asked CG_Club_Battle_Status(int32_t clubId, bool needWait) { return Send(21020, needWait, clubId); }
  static Asked CG_Club_Battle_Rank(int32_t clubId, bool needWait) { return Send(21022, needWait, clubId); }
  static Asked CG_Club_Battle_Pve_HeroIn(int32_t clubId, int32_t castleId, const std::vector<HeroXYInfo>& HeroXYInfoList,
                                         bool needWait) {
    return Send(21024, needWait, clubId, castleId, HeroXYInfoList);
  }
  static Asked CG_Club_Battle_Pvp_HeroIn(int32_t clubId, int32_t castleId, const std::vector<HeroXYInfo>& HeroXYInfoList,
                                         bool needWait) {
    return Send(21025, needWait, clubId, castleId, HeroXYInfoList);
  }
  static Asked CG_Club_Battle_Challenge(int32_t clubId, int32_t castleId, int32_t clubWaveType, bool needWait) {
    return Send(21027, needWait, clubId, castleId, clubWaveType);
  }
  static Asked CG_Club_Get_Help_Hero(int32_t clubId, int64_t rolekey, bool needWait) {
    return Send(21030, needWait, clubId, rolekey);
  }
};
