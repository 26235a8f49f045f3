#pragma once
#include <cstdint>
#include <functional>

#include "engine/color.h"

using VoidDelegate = std::function<void()>;

// Constants that many features share: ids of pictures and effects, keys of texts, limits.
namespace CommonDefine {
using voidfunc = VoidDelegate;

inline constexpr int32_t FEEDBACK_SUCCESS = 1000;  // the server's code of a request that went well
inline constexpr float PRECISION = 1e-6f;          // for comparing fractions
inline constexpr int32_t CALCULATE_DENOMINATOR = 10000;
inline constexpr int64_t TICKS_1970_TIME = 621355968000000000;  // 100-nanosecond steps since the year 1
inline constexpr int64_t RefreshTimeOneDay = 18000000;          // the day of most features begins at 5:00
inline constexpr int64_t defaultLong = -10000000000;            // an empty place in a list of hero keys
inline constexpr float Equip_Refine_LevelUp_Param = 0.2f;
inline constexpr int32_t PLAYERCTRL_MASTER_TOUCH = 1, PLAYERCTRL_MASTER_JOYSTICK = 2;
inline constexpr int32_t RetrieveModelId = 50012;

// Pictures
inline constexpr int32_t GOLD_REWARD_ICONID = 9000502, DIAMOND_REWARD_ICONID = 9000501, EXP_REWARD_ICONID = 9000501,
                         PHYSICAL_ICONID = 9000506, ID_WARHIGHESTSCORE_ICON = 9009169;
inline constexpr int32_t IMAGE_ID_SECRET = 9020000, IMAGE_ID_NOBEAST = 8200100;
inline constexpr int32_t IMAGE_ID_JIESHAO = 9000046, IMAGE_ID_YUTUJING = 9000046, IMAGE_ID_TAIBAI = 9000046,
                         IMAGE_ID_SUNWUKONG = 9000046, IMAGE_ID_QIXIANNV = 9000046;
// By rank, from 1.
inline constexpr int32_t RankingNum[] = {0, 9003003, 9003004, 9003005};
inline constexpr int32_t RankingNumIcon[] = {0, 9003009, 9003010, 9003011};
inline constexpr int32_t AllStarRankingNum[] = {0, 9003003, 9003004, 9003005, 9003005};
inline constexpr int32_t AllStarRankingNumIcon[] = {0, 9010101, 9010102, 9010103, 9010103, 9010104};

// Texts
inline constexpr const char *GOLD_NAME = "coinName1", *DIAMOND_NAME = "coinName2", *EXP_NAME = "coinName4";
inline constexpr const char *GOLD_DES = "coinType1", *DIAMOND_DES = "coinType2", *EXP_DES = "coinType4";
inline constexpr const char *insufficientColorString = "[ff1800]", *sufficientColorString = "[5eff19]";
inline constexpr Color insufficientColor{1, 0.12f, 0}, sufficientColor{0.37f, 1, 0.1f};

// Battle effects
inline constexpr int32_t EFFECT_HIT = 1, EFFECT_HEAL = 2, EFFECT_HERO_BIRTH = 4, EFFECT_HERO_DEATH = 5, EFFECT_FUHUO = 6,
                         EFFECT_PATH_LEFT = 6, EFFECT_PATH_RIGHT = 7, EFFECT_TOWER_NO_HERO = 8, EFFECT_TOWER_NO_HERO_SELECT = 9,
                         EFFECT_MELEE_HERO_SELECT = 10, EFFECT_TOWER_FLAG = 11, EFFECT_WARNING = 12, EFFECT_BATTLE_START = 14,
                         EFFECT_BOSS_APPEAR = 15, EFFECT_GRAVEFIRE = 16, EFFECT_PVE_BAOQI = 17, EFFECT_PVP_BAOQI = 18,
                         EFFECT_BOSS_SMOKE = 19, EFFECT_PVP_DISAPEAR = 20, EFFECT_PVP_APEAR = 21,
                         EFFECT_PVP_SECONDTEAM_APEAR = 22, EFFECT_PVP_BOMB = 23, EFFECT_PORTAL_ALWAYS = 24,
                         EFFECT_PORTAL_AWHILE = 25, EFFECT_PORTAL_FLASH = 26, EFFECT_ZHONGDIAN_HURT = 27,
                         EFFECT_ZHONGDIAN_SIWANG = 28, EFFECT_ZHONGDIAN_LIGHTNING = 29, EFFECT_HERO_LEVELUP = 34;
inline constexpr int32_t BUFF_PVP_BOMBBUFFID = 52311342;
inline constexpr int32_t PVP_ACTIVITYSKILL = 10012, PVP_PASSIVESKILL = 10013, PVP_BEHIT = 10014, PVP_BORN = 10015,
                         PVP_CHANGEPOS_01 = 10016, PVP_CHANGEPOS_02 = 10017;

// What the publisher's statistics call the opening of an activity, by its ActivityType; 0 for one that they don't count.
int32_t GetTerranoLogSpot(int32_t atype);
// These have no activity type.
inline constexpr int32_t TerranoActivityLogSpot_SpecialRights_MonthCard = 58, TerranoActivityLogSpot_SpecialRights_WeekCard = 59,
                         TerranoActivityLogSpot_SpecialRights_GrowthFund = 60;
}  // namespace CommonDefine
