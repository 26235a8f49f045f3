#pragma once
#include "net/wire.h"

// The counts of a fight, in the form of the report for the game server. Times are in tenths of a second.
struct WarReportInfo {
  int16_t warReoprtCode = 0;  // number of fights since the client was started
  int64_t roleUid = 0;
  int32_t levelId = 0, waveId = 0;
  int16_t battleTime = 0, realBattleTime = 0;
  Extension extension;
};
// How many skills the player has cast by dragging and by clicking, and how many of these casts succeeded.
struct WarReportUser {
  int16_t dt = 0, ds = 0, ct = 0, cs = 0;
  Extension extension;
};
struct WarReportSkillEffect {
  int32_t skillEffectId = 0;
  int16_t type = 0, effectCount = 0, hitCount = 0, hitCritCount = 0;
  int32_t totalValue = 0;  // damage and healing together
  Extension extension;
};
struct WarReportBuff {
  int32_t buffId = 0;
  int16_t type = 0, buffCount = 0, hitCount = 0;
  int32_t totalValue = 0;  // healing minus damage
  Extension extension;
};
struct WarReportSkill {
  int32_t skillId = 0;
  int16_t castCount = 0;
  std::vector<Ptr<WarReportSkillEffect>> reportSkillEffectList;
  std::vector<Ptr<WarReportBuff>> reportBuffList;
  Extension extension;
};
// The counts of one hero, or of all monsters of one kind: normal attacks received, skills received, and normal attacks made.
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
  int16_t ta = 0, tl = 0, ts = 32767;  // average, longest and shortest lifetime
  Ptr<WarReportActor> reportActor = Make<WarReportActor>();
  Extension extension;
  Local<int> lived;  // the sum of all lifetimes
  void Died(float seconds);
};

struct CG_War_Report_Msg {
  int64_t ep = 0;  // remaining hearts, kills or hit points, depending on the kind of battle
  std::string ss;
  int32_t heroDiedNum = 0, stationedNum = 0, upLvNum = 0, skillNum = 0, sellHeroNum = 0, goldNum = 0;
  WarReportInfo warReportInfo;
  WarReportUser warReportUser;
  std::vector<Ptr<WarReportHero>> warReportHero;
  std::vector<Ptr<WarReportMonster>> warReportHeroCall, warReportMonster;
  std::vector<Ptr<WarReportSkill>> warReportInteractSkill;
};

// The counts of the present fight.
namespace WaveRecord {
void Init(int levelID, int waveID);
void BattleEnd(float time, float unscaledTime, int64_t heart, int goldNum);  // only the first call counts
int16_t GetShortTime(float seconds);
void CastSkill(bool isDrag, bool isSuccess);

// Each record is created when it is first needed.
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
