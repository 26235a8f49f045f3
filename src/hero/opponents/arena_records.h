#pragma once
#include "hero/hero_records.h"
#include "net/messages.h"
#include "player/role_records.h"

// How the arenas describe players and the heroes that they show.

// More about a player; the client only hands it on.
struct ModuleInfo {
  int32_t moduleType = 0;
  std::string parm1, parm2, parm3;
  Extension extension;
};
struct ArenaHeroInfo {
  int64_t key = 0;
  int32_t heroId = 0;
  int32_t lv = 0;
  int32_t traitLv = 0;  // star
  int64_t fightPower = 0;
  uint8_t pvpbattle = 0;  // its slot in the line-up, from 1; 0: none
  int32_t artifactcode = 0, artifactquality = 0;
  std::vector<HeroSkin> skinList;
  Extension extension;
};
struct ArenaInfo {
  int64_t roleKey = 0;
  std::string name;
  int32_t image = 0;
  int32_t lv = 0;
  int32_t vipLevel = 0;
  int64_t fightPower = 0;
  int32_t rank = 0;
  std::string clubName, clubFlag;
  int32_t worshipNum = 0;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  RolePet godBeast;
  std::vector<ModuleInfo> moduleInfos;
  std::vector<ArenaHeroInfo> arenaHeroList;
  Extension extension;
};

struct GC_Show_RoleHero_Msg {
  int32_t feedback = 0;
  ArenaInfo arenaInfo;
  Extension extension;
};
struct GC_Select_RoleHero_Msg {
  int32_t feedback = 0;
  int64_t roleKey = 0;
  Ptr<HeroAttributeBean> showHeroDetailed;
  Extension extension;
};
// What another player's hero wears.
struct GC_Get_Equipment_Ornaments_Msg {
  int32_t feedback = 0;
  int64_t herokey = 0;
  std::vector<HeroEquipInfo> heroEquipInfoList;
  Extension extension;
};

class ArenaCGMessage : CGMessage {
 public:
  static Asked CG_Show_Arena(bool needWait);
  static Asked CG_Show_RoleHero(int64_t roleKey, bool needWait);
  static Asked CG_Select_RoleHero(int64_t roleKey, int64_t herokey, bool needWait);
  static Asked CG_Challenge_Arena(int64_t roleKey, bool needWait);
  static Asked CG_Challenge_Arena_Sweep(int64_t roleKey, bool needWait);
  static Asked CG_Arena_Worship(int32_t rank, bool needWait);  // 0: all of the best
  static Asked CG_Arena_Apply(bool needWait);
  static Asked CG_Arena_Enter_New(bool needWait);
  static Asked CG_Arena_Not_Apply(bool needWait);
};
