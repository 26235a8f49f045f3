#pragma once
#include "pve/elegy/elegy_messages.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/lost_hymn.h"
#include "ui/rewards.h"

// A chain of outposts in chapters. Each is held by a robot and won in a duel; then its box can be opened, and the next one waits.
namespace LostBattleHymnDataCenter {
struct Hymn {
  bool isTold = false;
  int CurrentLevelID = 0;          // the outpost to win next
  MineralMaster CurrentRobotData;  // holds it
  std::vector<ElegyHistoryBean> AllLevelData;
  int CacheCurrentLevelID = 0;                      // of the last duel, until the player is back; 0: none
  bool IsLevelWin = false, OpenNewChapter = false;  // until the player was shown it
};
extern PerPlayer<Hymn> hymn;

void ReceiveLostBattleHymnData(const GC_Request_Elegy_Msg& told);
void ReceiveLostBattleHymnUpdateData(const GC_Update_Elegy_Msg& told);
void ReceiveLostBattleHymnReportData(const GC_Elegy_Report_Msg& told);

using Outpost = Row<elegyOutpostTemplateVO>;
enum class Standing { Won, Current, NotOpen };
Standing StandingOf(const elegyOutpostTemplateVO& outpost);
const ElegyHistoryBean* GetLevelRewardData(int outpost);  // null: it has no box yet
inline bool HasBox(int outpost) {
  auto* won = GetLevelRewardData(outpost);
  return won && won->state == ElegyHistoryBean::Waits;
}
void TellBox(const elegyOutpostTemplateVO& outpost);           // lights its red dot, wherever there is one
Rewards GetRewardData(const elegyOutpostTemplateVO& outpost);  // the rewards that the outpost's box holds, or may hold
Rewards GetRewardListFromTemplate(int rewardId);               // of elegyRewardTemplateVO
bool IsComplete();                                             // the last one is won

int GetChapterID(int outpost);  // 0 for an unknown one
const std::vector<Outpost>& OutpostsOf(int chapter);
bool ChapterDataHaveReward(int chapter);
bool IsLastChapter(int chapter);

struct Defender {
  Row<HeroTemplateVO> hero;
  int lv = 0;
};
Defender DefenderOf(const elegyOutpostTemplateVO& outpost);

void Fight(int outpost);  // once the player has chosen who does
void Watch(const ElegyVideoBean& video, int outpost);
}  // namespace LostBattleHymnDataCenter
