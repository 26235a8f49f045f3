#include "pve/tavern/tavern.h"

#include "core/text.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "pve/tavern/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ids.h"
#include "ui/red_points.h"

namespace TavernQuestDataCenter {
void UpdateQuest(const GC_Tavern_Info_Msg& msg) {
  tavern->refreshTimeLeft = msg.tavernEndTime;
  tavern->toldAt = Clock::MonotonicMs();
  if (!tavern->quests)
    tavern->quests = msg.TavernQuestBeanList;
  else
    for (auto& told : msg.TavernQuestBeanList) {
      auto& quests = *tavern->quests;
      auto known = std::ranges::find(quests, told.id, &TavernQuestBean::id);
      if (told.state == TQS_Delete) {
        if (known != quests.end()) quests.erase(known);
      } else if (known != quests.end())
        *known = told;
      else {
        quests.push_back(told);
        tavern->newAddQuestID = told.id;
      }
    }
  DynamicDataCenter::ReceiveData(EmDataType::TavernQuestData, 1);
}
std::vector<TavernQuestBean> GetTavernQuestData(int filter) {
  auto chosen = tavern->quests.value_or(std::vector<TavernQuestBean>());
  if (filter == TQFT_None) return chosen;
  std::erase_if(chosen, [filter](auto& quest) {
    if (filter == TQFT_Completed) return quest.state != TQS_Complete;
    if (filter == TQFT_Ready) return quest.state != TQS_Ready && quest.state != TQS_Start;
    auto row = TavernQuestTemplateVODataCenter::GetTemplateVO(quest.questID);
    return filter < TQFT_Star3 || !row || row->questStar != filter;
  });
  return chosen;
}
const TavernQuestBean* GetQuest(int64_t tavernid) {
  if (!tavern->quests) return nullptr;
  auto quest = std::ranges::find(*tavern->quests, tavernid, &TavernQuestBean::id);
  return quest == tavern->quests->end() ? nullptr : &*quest;
}
int CountIn(TavernQuestState state) {
  return static_cast<int>(std::ranges::count(GetTavernQuestData(TQFT_None), int32_t{state}, &TavernQuestBean::state));
}
int CanRefreshCount() {
  return static_cast<int>(std::ranges::count_if(GetTavernQuestData(TQFT_None),
                                                [](auto& quest) { return quest.state == TQS_Ready && quest.isLock == 0; }));
}
int64_t AdjustTime(int64_t told) { return told - (Clock::MonotonicMs() - tavern->toldAt) / 1000 * 1000; }

bool ConditionInfo::IsMetBy(const HeroData& hero) const {
  constexpr int kinds = 10;
  auto& row = *hero.heroTmpl;
  if (cType == CT_Camp) return row.campType == cValue;
  return cType == CT_Job ? row.heroType % kinds == cValue % kinds : row.star >= cValue;
}
std::vector<ConditionInfo> ConditionsOf(const TavernQuestTemplateVO& quest) {
  std::vector<ConditionInfo> conditions;
  for (auto& [type, values] :
       {std::pair(ConditionInfo::CT_Camp, &quest.heroCamp), std::pair(ConditionInfo::CT_Star, &quest.heroStar),
        std::pair(ConditionInfo::CT_Job, &quest.heroType)})
    for (int value : MUtils::SplitToIntList(*values, "=")) conditions.push_back({type, value});
  return conditions;
}
bool Answer(std::vector<ConditionInfo>& conditions, const Board& board) {
  for (auto& condition : conditions) condition.heroKey = 0;
  bool areAllMet = true;
  for (auto& condition : conditions) {
    for (auto key : board) {
      auto hero = key ? HeroDataCenter::GetHeroDataByHeroKey(key) : nullptr;
      bool isTaken = std::ranges::any_of(conditions, [&](auto& other) {
        return other.heroKey == key && other.cType == condition.cType && other.cValue == condition.cValue;
      });
      if (!hero || isTaken || !condition.IsMetBy(*hero)) continue;
      condition.heroKey = key;
      break;
    }
    areAllMet &= condition.heroKey != 0;
  }
  return areAllMet;
}
Board ChooseFor(const TavernQuestTemplateVO& quest) {
  auto heroes = HeroDataCenter::GetAllHero();
  std::erase_if(heroes, [](auto& hero) { return hero->heroServerData->tavernQuestId != 0; });
  std::ranges::stable_sort(heroes, {}, [](auto& hero) { return hero->heroServerData->fightPower; });
  Board board{};
  auto end = board.begin() + std::clamp<long>(quest.needHeroCount, 0, std::ssize(board));
  auto send = [&](const HeroData& hero) {
    auto slot = std::find(board.begin(), end, 0);
    if (slot != end && std::ranges::count(board, hero.heroServerData->key) == 0) *slot = hero.heroServerData->key;
  };
  auto conditions = ConditionsOf(quest);
  for (size_t i = 0; i < conditions.size(); ++i)
    for (auto& hero : heroes) {
      Answer(conditions, board);
      if (conditions[i].heroKey != 0) break;
      if (conditions[i].IsMetBy(*hero)) send(*hero);
    }
  if (Answer(conditions, board))
    for (auto& hero : heroes) send(*hero);
  return board;
}

class TavernCGMessage : CGMessage {
 public:
  static void CG_Tavern_Operate(int64_t id, int32_t state, const std::vector<int64_t>& heroList, bool needWait) {
    Send(16000, needWait, id, state, heroList);
  }
};
void Operate(TavernQuestState what, int64_t quest, const std::vector<int64_t>& heroKeys) {
  TavernCGMessage::CG_Tavern_Operate(quest, what, heroKeys, true);
}
}  // namespace TavernQuestDataCenter

using namespace TavernQuestDataCenter;
MESSAGES(TavernGCMessage);
void TavernGCMessage::CollectObservers() { On(16001, UpdateQuest); }

static const RedPointRule paidDot("TavernQuestHasCompleted", {EmDataType::TavernQuestData}, [] { return CountIn(TQS_Complete); });
static const RedPointRule offeredDot("TavernQuestCanTavern", {EmDataType::TavernQuestData}, [] { return CountIn(TQS_Ready); },
                                     {.seenIn = UIPanelDefine::TavernQuestPanel, .shownAt = "mainCityTavernCanTavern"});
WHEN_OPENED(Functions::TavernQuest, Operate(TQS_DayRefresh));
