#pragma once
#include "net/wire.h"

// What the fight is counted in, as the report to the game server holds it. Times are tenths of a second.
struct WarReportInfo {
  int16_t warReoprtCode = 0;  // how many fights since the client started
  int64_t roleUid = 0;
  int32_t levelId = 0, waveId = 0;
  int16_t battleTime = 0, realBattleTime = 0;
  Extension extension;
};
// Skills that the player cast by dragging and by clicking, and how many of them came off.
struct WarReportUser {
  int16_t dt = 0, ds = 0, ct = 0, cs = 0;
  Extension extension;
};
struct WarReportSkillEffect {
  int32_t skillEffectId = 0;
  int16_t type = 0, effectCount = 0, hitCount = 0, hitCritCount = 0;
  int32_t totalValue = 0;  // hurt and healed
  Extension extension;
};
struct WarReportBuff {
  int32_t buffId = 0;
  int16_t type = 0, buffCount = 0, hitCount = 0;
  int32_t totalValue = 0;  // healed less hurt
  Extension extension;
};
struct WarReportSkill {
  int32_t skillId = 0;
  int16_t castCount = 0;
  std::vector<Ptr<WarReportSkillEffect>> reportSkillEffectList;
  std::vector<Ptr<WarReportBuff>> reportBuffList;
  Extension extension;
};
// Of one hero, or of all monsters of one kind: first the normal attacks on it, then skills on it, then its own normal attacks.
struct WarReportActor {
  int16_t dieCount = 0;
  int16_t beHitCount = 0, beCritCount = 0, dodgeCount = 0, parryCount = 0;
  int32_t beHitTotal = 0;
  int16_t beSkillCount = 0, beSkillCritCount = 0;
  int32_t beSkillTotal = 0;
  int16_t beCureCount = 0, beCureCritCount = 0;
  int32_t beCureTotal = 0;
  int16_t hitCount = 0, critCount = 0, beDodgeCount = 0, beParryCount = 0;
  int32_t hitTotal = 0;
  std::vector<Ptr<WarReportSkill>> reportSkillList;
  Extension extension;
};
struct WarReportHero {
  int64_t roleKey = 0;
  int32_t heroId = 0;
  int16_t towerIndex = 0;
  Ptr<WarReportActor> reportActor = Make<WarReportActor>();
  Extension extension;
};
struct WarReportMonster {
  int32_t monsterId = 0;
  int16_t monsterCount = 0;
  int16_t ta = 0, tl = 0, ts = 32767;  // how long they lived: on average, the longest, the shortest
  Ptr<WarReportActor> reportActor = Make<WarReportActor>();
  Extension extension;
  Local<int> lived;  // all together
  void Died(float seconds);
};

struct CG_War_Report_Msg {
  int64_t ep = 0;  // hearts, kills or hit points that were left, as the kind of battle counts
  std::string ss;
  int32_t heroDiedNum = 0, stationedNum = 0, upLvNum = 0, skillNum = 0, sellHeroNum = 0, goldNum = 0;
  WarReportInfo warReportInfo;
  WarReportUser warReportUser;
  std::vector<Ptr<WarReportHero>> warReportHero;
  std::vector<Ptr<WarReportMonster>> warReportHeroCall, warReportMonster;
  std::vector<Ptr<WarReportSkill>> warReportInteractSkill;
};

// The record of the present fight.
namespace WaveRecord {
void Init(int levelID, int waveID);
void BattleEnd(float time, float unscaledTime, int64_t heart, int goldNum);  // counts once
int16_t GetShortTime(float seconds);
void CastSkill(bool isDrag, bool isSuccess);

// Each is made when it is first asked for.
Ptr<WarReportHero> GetHero(int64_t roleKey, int heroId);
void RemoveHero(const Ptr<WarReportHero>& hero);
Ptr<WarReportMonster> GetMonster(int monsterId);
Ptr<WarReportMonster> GetSummon(int monsterId);
Ptr<WarReportSkill> GetInteractSkill(int skillId);
Ptr<WarReportSkill> GetSkill(const Ptr<WarReportActor>& report, int skillId);
Ptr<WarReportSkillEffect> GetSkillEffect(const Ptr<WarReportSkill>& skill, int skillEffectId);
Ptr<WarReportBuff> GetBuff(const Ptr<WarReportSkill>& skill, int buffId);
int GetScoreMonsterDead();
}  // namespace WaveRecord
