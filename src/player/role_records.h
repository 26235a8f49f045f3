#pragma once
#include "net/reward_data.h"

// The player's role in the server's messages.

// The player's membership in the club.
struct MyInfoBean {
  int16_t title = 0;
  int16_t rewardTitle = 0;
  int32_t totalContribute = 0;
  int32_t curContribute = 0;
  Extension extension;
};

struct RoleInfoBean {
  int64_t roleKey = 0;
  std::string name;
  int32_t image = 0;
  int32_t headframeId = 0;
  int32_t lv = 0;
  int64_t curExp = 0;  // since the last level
  int32_t vipLv = 0;
  int32_t vipIntegral = 0;
  int32_t guid = 0;
  int32_t pveNum = 0;
  int32_t rechargeNum = 0;
  Countdown nowarTime;  // protection from attacks
  int32_t clubId = 0;   // 0: none
  int32_t clubLv = 0;
  int32_t renamecount = 0;
  int64_t fightpower = 0;
  int64_t creatTime = 0;
  int32_t showBuleVipState = 0;
  int32_t showBuleVipLevel = 0;
  int32_t showYellowVipState = 0;
  int32_t showYellowVipLevel = 0;
  int64_t lastShieldTime = 0;
  int32_t heroBagDilatationCount = 0;  // places for heroes bought so far
  int32_t vipSwitch = 0;
  int32_t isLimitActivity = 0;
  MyInfoBean myInfo;
  Extension extension;
};

struct RoleResBean {
  int32_t diamond = 0;
  int64_t gold = 0;
  int32_t exploit = 0;  // honour
  int32_t honour_M = 0;
  int32_t honour_H = 0;
  int32_t herosoul = 0;
  int32_t expPool = 0;  // experience that can be given to heroes
  int32_t essence = 0;
  int32_t goldPetScore = 0;  // points of the dice game
  int32_t contestScore = 0;
  int32_t turntableEssence = 0;
  int32_t mineral = 0;
  int32_t lvPreferential = 0;
  int32_t wuExploit = 0;
  int32_t medalDay = 0;
  int32_t medalTotal = 0;
  int32_t ladderscore = 0;
  int32_t treasure = 0;
  int32_t pubscore = 0;  // recruit points
  int32_t friendship = 0;
  int32_t allstarScore = 0;
  Extension extension;
};

// The player's progress in the campaign.
struct RoleWarBean {
  int32_t curMapId = 0;
  int32_t curWaveId = 0;
  int32_t maxWaveEssence = 0;   // the furthest elite wave
  int32_t maxWave = 0;          // the furthest normal wave
  int32_t maxTongguanWave = 0;  // the furthest normal wave that was won
  int32_t maxHardWave = 0;
  int32_t hardWaveUseTimes = 0;
  int32_t hardWaveBuyTimes = 0;
  int32_t rankLv = 0;
  int32_t maxOnHookWaveId = 0;  // the wave where idle rewards are earned
  Extension extension;
  Local<int32_t> eleteWaveBuyTimes;
  Local<int32_t> eliteWaveUseTimes;
};

struct RoleHeroBean {
  int64_t heroKey = 0;
  Extension extension;
};
struct RolePet {
  int32_t petId = 0;
  int32_t dressId = 0;
  int64_t battleValue = 0;
  Extension extension;
};
// A portrait that expires.
struct HeadBean {
  int32_t headId = 0;
  int64_t endTime = 0;  // server time
  Extension extension;
};
// A portrait that an item lends for a limited time.
struct LastTimeImageBean {
  int32_t itemId = 0;
  int32_t imageState = 0;  // 1: selected
  int64_t refreshTime = 0;
  Extension extension;
};
// Stamina and energy, and the times until the next point; 0: none is due.
struct PhysicalInfo {
  int32_t physical = 0;
  Countdown physicalChangeTime;
  int32_t energy = 0;
  Countdown energyChangeTime;
  int32_t freeAddPhysicalStatus = 0;
  Extension extension;
};

struct GC_Loading_Role_Msg {
  static constexpr int16_t wireId = 13003;
  int32_t feedback = 0;
  RoleInfoBean roleInfoBean;
  RoleResBean roleResBean;
  RoleWarBean roleWarBean;
  Extension extension;
};
struct GC_Update_Role_Msg {
  static constexpr int16_t wireId = 13004, answers[] = {13028};
  int32_t feedback = 0;
  RoleInfoBean roleInfoBean;
  Extension extension;
};
struct GC_Update_RoleRes_Msg {
  static constexpr int16_t wireId = 13005;
  int32_t feedback = 0;
  RoleResBean roleResBean;
  Extension extension;
};
struct GC_Update_RoleWar_Msg {
  static constexpr int16_t wireId = 13006;
  int32_t feedback = 0;
  RoleWarBean roleWarBean;
  Extension extension;
};
struct GC_Enter_Game_Msg {
  static constexpr int16_t wireId = 13008;
  int32_t feedback = 0;
  int32_t newWaveStatus = 0;
  Extension extension;
};
struct GC_Role_Bind_Msg {
  static constexpr int16_t wireId = 13014;
  int32_t feedback = 0;
  int64_t bindPassportId = 0;
  Extension extension;
};
struct GC_FirstLogin_Msg {
  static constexpr int16_t wireId = 13019;
  int32_t feedback = 0;
  int16_t loginState = 0;
  Extension extension;
};
struct GC_Role_PveHero_Msg {
  static constexpr int16_t wireId = 13015;
  int32_t feedback = 0;
  std::vector<RoleHeroBean> roleHeroList;
  Extension extension;
};
struct GC_Role_PvpHero_Msg {
  static constexpr int16_t wireId = 13016;
  int32_t feedback = 0;
  std::vector<RoleHeroBean> roleHeroList;
  Extension extension;
};
struct GC_Role_LvUpRewardData_Msg {
  static constexpr int16_t wireId = 13029;
  int32_t feedback = 0;
  int32_t lv = 0;
  std::vector<RewardData> rewardDataList;
  Extension extension;
};
struct GC_Update_FightPower_Msg {
  static constexpr int16_t wireId = 13031;
  int32_t feedback = 0;
  int64_t fightPower = 0;
  Extension extension;
};
