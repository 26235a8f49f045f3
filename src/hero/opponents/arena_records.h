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
  uint8_t pvpbattle = 0;  // the hero's slot in the line-up, from 1; 0: none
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
  static constexpr int16_t wireId = 10103;
  int32_t feedback = 0;
  ArenaInfo arenaInfo;
  Extension extension;
};
struct GC_Select_RoleHero_Msg {
  static constexpr int16_t wireId = 10105;
  int32_t feedback = 0;
  int64_t roleKey = 0;
  Ptr<HeroAttributeBean> showHeroDetailed;
  Extension extension;
};
// The wait after a defeat. The arena shows that of its list instead, which it asks for after each duel.
struct GC_Update_ArenaLoseCdTime_Msg {
  static constexpr int16_t wireId = 10111;
  int32_t feedback = 0;
  int64_t loseCdTime = 0;  // ms
  Extension extension;
};
// What another player's hero wears.
struct GC_Get_Equipment_Ornaments_Msg {
  static constexpr int16_t wireId = 13409;
  int32_t feedback = 0;
  int64_t herokey = 0;
  std::vector<HeroEquipInfo> heroEquipInfoList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Arena_Apply_Msg = BareReply<10116>;
using GC_Arena_Enter_New_Msg = BareReply<10118>;
using GC_Arena_Not_Apply_Msg = BareReply<10120>;

class ArenaCGMessage : CGMessage {
 public:
  static constexpr Request<10100> CG_Show_Arena{};
  static constexpr Request<10102, int64_t> CG_Show_RoleHero{"roleKey"};
  static constexpr Request<10104, int64_t, int64_t> CG_Select_RoleHero{"roleKey", "herokey"};
  static constexpr Request<10109, int64_t> CG_Challenge_Arena{"roleKey"};
  static constexpr Request<10112, int64_t> CG_Challenge_Arena_Sweep{"roleKey"};
  static constexpr Request<10113, int32_t> CG_Arena_Worship{"rank"};  // 0: all of the best
  static constexpr Request<10115> CG_Arena_Apply{};
  static constexpr Request<10117> CG_Arena_Enter_New{};
  static constexpr Request<10119> CG_Arena_Not_Apply{};
};
