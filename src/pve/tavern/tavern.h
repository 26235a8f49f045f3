#pragma once
#include "core/per_player.h"
#include "hero/hero_data_center.h"
#include "net/messages.h"
#include "staticdata/commerce/tavern.h"

// The tavern sends heroes away on errands that take hours and then pay. The server offers them, each with what it asks of the
// heroes.

struct TavernQuestBean {
  int64_t id = 0;
  int32_t starId = 0, questID = 0, rewardId = 0;  // rows of TavernStarTemplateVO, TavernQuestTemplateVO, TavernRewardsTemplateVO
  std::string nameOne, nameTwo;                   // text keys of the two halves of its name
  int32_t state = 0;                              // a TavernQuestState
  int32_t isLock = 0;                             // 1: a refresh doesn't replace it
  std::vector<int32_t> tavernQuestHeroIdList;     // the heroes on the errand, by their ids in the hero tables
  Countdown endTime;                              // time until the heroes are back
  Extension extension;
};
struct GC_Tavern_Info_Msg {
  static constexpr int16_t wireId = 16001;
  int32_t feedback = 0;
  Countdown tavernEndTime;  // time until there are new errands
  int32_t refrestTimes = 0;
  std::vector<TavernQuestBean> TavernQuestBeanList;  // only the errands that have changed
  Extension extension;
};

namespace TavernQuestDataCenter {
// How a quest stands, and what the server is asked to do with it.
enum TavernQuestState {
  TQS_Ready,
  TQS_Complete,
  TQS_Start,
  TQS_Reveieve,
  TQS_Delete,
  TQS_SpeedComplete,
  TQS_Update,
  TQS_Lock,
  TQS_Unlock,
  TQS_DayRefresh
};
enum TavernQuestFilterType {
  TQFT_None,
  TQFT_Star1,
  TQFT_Star2,
  TQFT_Star3,
  TQFT_Star4,
  TQFT_Star5,
  TQFT_Star6,
  TQFT_Star7,
  TQFT_Completed,
  TQFT_Ready
};
struct Tavern {
  std::optional<std::vector<TavernQuestBean>> quests;  // none until the server has answered
  Countdown refreshTimeLeft;
  int64_t newAddQuestID = 0;  // the newest errand, until the list has shown it
};
extern PerPlayer<Tavern> tavern;

void UpdateQuest(const GC_Tavern_Info_Msg& msg);
void SetQuest(const TavernQuestBean& bean);
void RemoveQuest(int64_t tavernid);
std::vector<TavernQuestBean> GetTavernQuestData(int filter);
const TavernQuestBean* GetQuest(int64_t tavernid);                 // null when it is gone
bool CheckTavernQuestRedpoint(TavernQuestState tavernQuestState);  // whether any errand is in this state
int CanRefreshCount();  // how many errands a refresh would replace: each costs something

// The pictures of a grade from 1 to 7.
std::string GetQuestLevelStar(int level);
std::string GetQuestLevelBg(int level);
// The pictures of conditions for heroes: a camp, a job, a number of stars as the hero tables count them.
std::string GetCampSp(int camp);
std::string GetJobSp(int job);
std::string GetStarSp(int star);

// Requests to the server.
Asked TimeOverQuest();  // asks for all errands that are offered by now
void RefreshQuest();    // asks for other errands, for diamonds
void SetLockQuest(int64_t tavernid, bool bLock);
void AcceptQuest(int64_t tavernid, const std::vector<int64_t>& herokeys);
void CancelQuest(int64_t tavernid);
Asked RequestFinishQuest(int64_t tavernid);  // tells the server that the errand's time is over
void SpeedUpQuest(int64_t tavernid);         // ends the errand at once, for diamonds
void ReveieveQuest(int64_t tavernid);        // collects the rewards of the errand

// A condition of a quest, and the chosen hero who meets it. Two equal conditions need two heroes.
struct ConditionInfo {
  enum EmTavernConditionType { CT_Camp, CT_Job, CT_Star };
  EmTavernConditionType cType = CT_Camp;
  int cValue = 0;
  int64_t heroKey = 0;  // 0: nobody yet
  bool IsMetBy(const HeroData& hero) const;
};
std::vector<ConditionInfo> ConditionsOf(const TavernQuestTemplateVO& quest);
using Board = std::array<int64_t, 4>;  // the keys of the heroes for an errand; 0: a free place
// Finds heroes of the board for the conditions; true when all are met.
bool Answer(std::vector<ConditionInfo>& conditions, const Board& board);
// The weakest heroes who meet the conditions. If not all conditions can be met, some places stay empty.
Board ChooseFor(const TavernQuestTemplateVO& quest);
}  // namespace TavernQuestDataCenter

class TavernCGMessage : CGMessage {
 public:
  static constexpr Request<16000, int64_t, int32_t, std::vector<int64_t>> CG_Tavern_Operate{"id", "state", "heroList"};
};
