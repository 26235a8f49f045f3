#pragma once
#include "commerce/activity/activity_records.h"
#include "core/per_player.h"
#include "staticdata/commerce/anniversary.h"
#include "world/boss/boss_fights.h"

struct GC_Show_Year_World_Boss_Data_Msg {
  static constexpr int16_t wireId = 20117;
  int32_t feedback = 0;
  int32_t bossId = 0;
  int32_t fightNum = 0;                // fights made today
  int32_t beginHour = 0, endHour = 0;  // when it can be fought each day
  int32_t buNum = 0;                   // fights bought today
  int32_t myRank = 0;                  // 0: none
  int64_t myHurt = 0;
  int64_t nowTime = 0;
  std::vector<BossRole> bossRankList;
  Extension extension;
};
struct GC_Fight_Year_World_Boss_Msg {
  static constexpr int16_t wireId = 10314;
  int32_t feedback = 0;
  int32_t bossId = 0;
  int32_t gold = 0, diamond = 0;
  int64_t hurt = 0;
  Extension extension;
};
struct GC_Buy_Fight_Boss_Msg {
  static constexpr int16_t wireId = 10316;
  int32_t feedback = 0;
  int32_t buNum = 0, fightNum = 0;
  Extension extension;
};

// The year boss can be fought in duels at certain hours of each day. Four bosses share its health, a quarter each. The health
// falls with time, no matter who fights.
namespace HitPlannnerDataCenter {
struct YearBoss {
  std::optional<GC_Show_Year_World_Boss_Data_Msg> curPlannnerInfo;
  std::optional<GC_Fight_Year_World_Boss_Msg> result;                    // the last fight, until the player leaves its screen
  std::map<int, std::vector<Row<anniversarySpeakTemplateVO>>> speakDic;  // lines that the boss hasn't said yet, by library
};
extern PerPlayer<YearBoss> yearBoss;

enum EmHitPlannnerPopType { TAKEDAMAGE, DODGE };
inline const std::optional<GC_Show_Year_World_Boss_Data_Msg>& GetPlannnerInfo() { return yearBoss->curPlannnerInfo; }
Row<anniversaryBossTemplateVO> GetCurPlannnerVO();
int GetCanFightCount();
// Ms from the server's last message until the fights begin or end; below 0: past.
int64_t GetCountDownMilliseconds(bool isStartTime);
float GetCurBossHp(int curStage);                  // share of the whole health
std::string GetPopTip(EmHitPlannnerPopType type);  // a random line; none repeats before all others were said
void Fight();
BossFightsCtrl::Offer Offer();
}  // namespace HitPlannnerDataCenter
