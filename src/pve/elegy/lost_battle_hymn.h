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
  MineralMaster CurrentRobotData;  // the defender of that outpost
  std::vector<ElegyHistoryBean> AllLevelData;
  int CacheCurrentLevelID = 0;                      // the outpost of the last duel, until the player was led back to it; 0: none
  bool IsLevelWin = false, OpenNewChapter = false;  // what the last duel has brought, until the player was shown it
};
extern PerPlayer<Hymn> hymn;

void ReceiveLostBattleHymnData(const GC_Request_Elegy_Msg& told);
void ReceiveLostBattleHymnUpdateData(const GC_Update_Elegy_Msg& told);
void ReceiveLostBattleHymnReportData(const GC_Elegy_Report_Msg& told);

using Outpost = Row<elegyOutpostTemplateVO>;
enum class Standing { Won, Current, NotOpen };
Standing StandingOf(const elegyOutpostTemplateVO& outpost);
const ElegyHistoryBean* GetLevelRewardData(int outpost);  // null: the outpost isn't won yet
inline bool HasBox(int outpost) {
  auto* won = GetLevelRewardData(outpost);
  return won && won->state == ElegyHistoryBean::Waits;
}
void TellBox(const elegyOutpostTemplateVO& outpost);           // updates the red dots of the outpost's box
Rewards GetRewardData(const elegyOutpostTemplateVO& outpost);  // the rewards that the outpost's box holds, or may hold
Rewards GetRewardListFromTemplate(int rewardId);               // all rewards that a row of elegyRewardTemplateVO may give
bool IsComplete();                                             // whether the last outpost is won

int GetChapterID(int outpost);  // 0 for an unknown outpost
const std::vector<Outpost>& OutpostsOf(int chapter);
bool ChapterDataHaveReward(int chapter);
bool IsLastChapter(int chapter);

struct Defender {
  Row<HeroTemplateVO> hero;
  int lv = 0;
};
Defender DefenderOf(const elegyOutpostTemplateVO& outpost);

void Fight(int outpost);  // lets the player choose the heroes, then asks for the duel
void Watch(const ElegyVideoBean& video, int outpost);
}  // namespace LostBattleHymnDataCenter
