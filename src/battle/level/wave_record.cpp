/*
 * Gathers the statistics of a fight in battleRun.report. Init starts a new report, the Get
 * functions find or create the entries that callers count into, and BattleEnd adds the totals and
 * averages. Times are stored in tenths of a second.
 */
#include "battle/level/wave_record.h"

#include "battle/level/battle_run.h"
#include "core/per_player.h"
#include "staticdata/battle/monsters.h"

// Adds a death to the entry: lived is the sum that BattleEnd divides, tl the longest and ts the
// shortest life.
void WarReportMonster::Died(float seconds) {
  auto time = WaveRecord::GetShortTime(seconds);
  ++reportActor->dieCount;
  lived.value += time;
  tl = std::max(tl, time);
  ts = std::min(ts, time);
}

void WaveRecord::Init(int levelID, int waveID) {
  static int16_t made = 0;
  battleRun.report = {
      .warReportInfo = {.warReoprtCode = ++made, .roleUid = Session::roleKey, .levelId = levelID, .waveId = waveID}};
}
void WaveRecord::BattleEnd(float time, float unscaledTime, int64_t heart, int goldNum) {
  // Only the first call counts; heroDiedNum is added to, so a second pass would double it.
  if (battleRun.isReported) return;
  battleRun.isReported = true;
  battleRun.report.warReportInfo.battleTime = GetShortTime(time);
  battleRun.report.warReportInfo.realBattleTime = GetShortTime(unscaledTime);
  battleRun.report.ep = std::max<int64_t>(heart, 0);
  battleRun.report.goldNum = goldNum;
  battleRun.report.skillNum = battleRun.report.warReportUser.dt + battleRun.report.warReportUser.ct;
  for (auto& hero : battleRun.report.warReportHero) battleRun.report.heroDiedNum += hero->reportActor->dieCount;
  for (auto* kind : {&battleRun.report.warReportHeroCall, &battleRun.report.warReportMonster})
    for (auto& monster : *kind) {
      // Four monsters that lived 300 tenths together get an average of 75. With a count of 0 there
      // is nothing to divide by, and the longest and shortest life are set to 0.
      if (monster->monsterCount != 0)
        monster->ta = static_cast<int16_t>(monster->lived / monster->monsterCount);
      else
        monster->tl = monster->ts = 0;
    }
}
// 12.34 seconds become 123. The cap of 3000 seconds keeps the value within int16_t, which ends at
// 32767.
int16_t WaveRecord::GetShortTime(float seconds) { return static_cast<int16_t>(std::min(seconds * 10, 30000.f)); }
void WaveRecord::CastSkill(bool isDrag, bool isSuccess) {
  auto& casts = battleRun.report.warReportUser;
  // Each attempt is counted here; a successful one is counted again in ds or cs.
  ++(isDrag ? casts.dt : casts.ct);
  if (isSuccess) ++(isDrag ? casts.ds : casts.cs);
}

// The entry with this key; it is created if there is none.
template <class T, class Key>
static Ptr<T> FindOrMake(std::vector<Ptr<T>>& list, Key T::*member, std::type_identity_t<Key> key) {
  for (auto& entry : list)
    if (*entry.*member == key) return entry;
  auto made = Make<T>();
  *made.*member = key;
  return list.emplace_back(made);
}
// FindOrMake compares one member, but a hero's entry is identified by roleKey and heroId together.
Ptr<WarReportHero> WaveRecord::GetHero(int64_t roleKey, int heroId) {
  for (auto& hero : battleRun.report.warReportHero)
    if (hero->roleKey == roleKey && hero->heroId == heroId) return hero;
  auto made = Make<WarReportHero>();
  made->roleKey = roleKey;
  made->heroId = heroId;
  return battleRun.report.warReportHero.emplace_back(made);
}
void WaveRecord::RemoveHero(const Ptr<WarReportHero>& hero) { std::erase(battleRun.report.warReportHero, hero); }
Ptr<WarReportMonster> WaveRecord::GetMonster(int monsterId) {
  return FindOrMake(battleRun.report.warReportMonster, &WarReportMonster::monsterId, monsterId);
}
// Summons have a list of their own, so GetScoreMonsterDead doesn't count them.
Ptr<WarReportMonster> WaveRecord::GetSummon(int monsterId) {
  return FindOrMake(battleRun.report.warReportHeroCall, &WarReportMonster::monsterId, monsterId);
}
Ptr<WarReportSkill> WaveRecord::GetInteractSkill(int skillId) {
  return FindOrMake(battleRun.report.warReportInteractSkill, &WarReportSkill::skillId, skillId);
}
// Without a report the entry goes into a list that is dropped on return, so the caller can count
// as usual and nothing is reported.
Ptr<WarReportSkill> WaveRecord::GetSkill(const Ptr<WarReportActor>& report, int skillId) {
  std::vector<Ptr<WarReportSkill>> nowhere;
  return FindOrMake(report ? report->reportSkillList : nowhere, &WarReportSkill::skillId, skillId);
}
Ptr<WarReportSkillEffect> WaveRecord::GetSkillEffect(const Ptr<WarReportSkill>& skill, int skillEffectId) {
  return FindOrMake(skill->reportSkillEffectList, &WarReportSkillEffect::skillEffectId, skillEffectId);
}
Ptr<WarReportBuff> WaveRecord::GetBuff(const Ptr<WarReportSkill>& skill, int buffId) {
  return FindOrMake(skill->reportBuffList, &WarReportBuff::buffId, buffId);
}

// Three dead at 20 and two at -5 give 60, since a negative score counts as 0. A monster without a
// row adds nothing.
int WaveRecord::GetScoreMonsterDead() {
  int score = 0;
  for (auto& monster : battleRun.report.warReportMonster)
    if (auto row = MonsterTemplateVODataCenter::GetTemplateVO(monster->monsterId))
      score += monster->reportActor->dieCount * std::max(row->score, 0);
  return score;
}
