/*
 * Keeps the player's list of quests in step with the server and chooses heroes for them. Requests
 * go out through Operate and change nothing here; the list changes when UpdateQuest handles a
 * message, which then tells the listeners. ChooseFor builds a board with Complete, a search that
 * uses Answer to test each attempt. The rules at the end derive their red points from the same
 * list.
 */
#include "pve/tavern/tavern.h"

#include "core/quality.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "pve/tavern/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ids.h"
#include "ui/red_points.h"

namespace TavernQuestDataCenter {
PerPlayer<Tavern> tavern;

void UpdateQuest(const GC_Tavern_Info_Msg& msg) {
  tavern->refreshTimeLeft = msg.tavernEndTime;
  // The first message becomes the whole list, and later ones are merged quest by quest. As the
  // first list bypasses SetQuest, none of its quests counts as new.
  if (tavern->quests) {
    for (auto& told : msg.TavernQuestBeanList) told.state == TQS_Delete ? RemoveQuest(told.id) : SetQuest(told);
  } else {
    tavern->quests = msg.TavernQuestBeanList;
    std::erase_if(*tavern->quests,
                  [](auto& quest) { return quest.state == TQS_Delete; });  // errands that have ended since the last login
  }
  // Sent after the list has changed, because listeners read the list again when they hear of it.
  DynamicDataCenter::ReceiveData(EmDataType::TavernQuestData, 1);
}
void SetQuest(const TavernQuestBean& bean) {
  auto& quests = tavern->quests ? *tavern->quests : tavern->quests.emplace();
  auto known = std::ranges::find(quests, bean.id, &TavernQuestBean::id);
  if (known != quests.end()) {
    *known = bean;
    return;
  }
  quests.push_back(bean);
  // Only a quest with an unknown id gets here, so a mere change of state doesn't mark it as new.
  tavern->newAddQuestID = bean.id;
}
void RemoveQuest(int64_t tavernid) {
  if (tavern->quests) std::erase_if(*tavern->quests, [=](auto& quest) { return quest.id == tavernid; });
}
std::vector<TavernQuestBean> GetTavernQuestData(int filter) {
  // A copy, so callers can sort and filter it without touching the stored list.
  auto chosen = tavern->quests.value_or(std::vector<TavernQuestBean>());
  if (filter == TQFT_None) return chosen;
  std::erase_if(chosen, [filter](auto& quest) {
    if (filter == TQFT_Completed) return quest.state != TQS_Complete;
    // True means that the quest is dropped. This filter keeps quests that are ready and also those
    // under way.
    if (filter == TQFT_Ready) return quest.state != TQS_Ready && quest.state != TQS_Start;
    auto row = TavernQuestTemplateVODataCenter::GetTemplateVO(quest.questID);
    // The star filters have the value of the grade itself, so TQFT_Star3 is 3 and compares
    // directly with questStar. Filters 1 and 2 match nothing, nor does a quest without a row.
    return filter < TQFT_Star3 || !row || row->questStar != filter;
  });
  return chosen;
}
const TavernQuestBean* GetQuest(int64_t tavernid) {
  if (!tavern->quests) return nullptr;
  auto quest = std::ranges::find(*tavern->quests, tavernid, &TavernQuestBean::id);
  // Points into the stored list, so it must not be kept across an UpdateQuest, which may move or
  // erase the quests.
  return quest == tavern->quests->end() ? nullptr : &*quest;
}
bool CheckTavernQuestRedpoint(TavernQuestState tavernQuestState) {
  return std::ranges::any_of(GetTavernQuestData(TQFT_None), [=](auto& quest) {
    // Quests that the tables don't know are ignored, so they can't light a red point.
    return quest.state == tavernQuestState && TavernQuestTemplateVODataCenter::CheckHasID(quest.questID);
  });
}
int CanRefreshCount() {
  return static_cast<int>(std::ranges::count_if(GetTavernQuestData(TQFT_None),
                                                [](auto& quest) { return quest.state == TQS_Ready && quest.isLock == 0; }));
}

static std::string OfGrade(const char* picture, int level) {
  return level >= 1 && level <= 7 ? MUtils::Format(picture, level) : "";
}
std::string GetQuestLevelStar(int level) { return OfGrade("star{0:00}_Tavern", level); }
std::string GetQuestLevelBg(int level) { return OfGrade("bg_level{0:00}", level); }

constexpr int jobs = 10, camps = 5, perStar = 10000;
std::string GetCampSp(int camp) { return camp >= 1 && camp <= camps ? Str("herokind0", camp) : ""; }
std::string GetJobSp(int job) { return MUtils::GetHeroTypeSpriteName(job % jobs); }
std::string GetStarSp(int star) {
  bool isWhole = star >= perStar && star <= 7 * perStar && star % perStar == 0;
  // The star pictures follow the five camps: 10000 gives 5 + 1, so herokind06, and 70000 gives
  // herokind12. A value between whole stars, such as 25000, has no picture.
  return isWhole ? MUtils::Format("herokind{0:00}", camps + star / perStar) : "";
}

bool ConditionInfo::IsMetBy(const HeroData& hero) const {
  auto& row = *hero.heroTmpl;
  if (cType == CT_Camp) return row.campType == cValue;
  // Camp and job have to match, but stars are a minimum: a hero with 60000 meets a condition of
  // 50000.
  return cType == CT_Job ? row.heroType % jobs == cValue % jobs : row.star >= cValue;
}
std::vector<ConditionInfo> ConditionsOf(const TavernQuestTemplateVO& quest) {
  std::vector<ConditionInfo> conditions;
  // A text such as "1=3" gives two conditions. The order of camp, star and job also matters to
  // ChooseFor, which gives way on later conditions first.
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
      // A hero may serve conditions that differ, but not two equal ones. So only equal conditions
      // compete for heroes, and taking the first who fits never spoils another condition.
      bool isTaken = std::ranges::any_of(conditions, [&](auto& other) {
        return other.heroKey == key && other.cType == condition.cType && other.cValue == condition.cValue;
      });
      if (!hero || isTaken || !condition.IsMetBy(*hero)) continue;
      condition.heroKey = key;
      break;
    }
    // The loop goes on after a failure so that the other conditions still get their heroes.
    // Without conditions the answer is true.
    areAllMet &= condition.heroKey != 0;
  }
  return areAllMet;
}
// Adds the first heroes who together meet the conditions that are still open. None if that takes more places than there are.
static std::optional<Board> Complete(Board board, std::vector<ConditionInfo> conditions, const HeroDataCenter::HeroList& heroes,
                                     int places) {
  if (Answer(conditions, board)) return board;
  auto slot = std::ranges::find(board, 0);
  if (slot - board.begin() >= places) return std::nullopt;
  // There is one, because Answer has just failed. It works on this call's own copy, where the met
  // conditions now carry a key.
  auto& open = *std::ranges::find(conditions, 0, &ConditionInfo::heroKey);
  std::set<std::vector<bool>> tried;  // of heroes who meet the same conditions only the first is tried
  for (auto& hero : heroes) {
    auto key = hero->heroServerData->key;
    if (!open.IsMetBy(*hero) || std::ranges::count(board, key) > 0) continue;
    std::vector<bool> meets;
    for (auto& condition : conditions) meets.push_back(condition.IsMetBy(*hero));
    // Heroes who meet the same conditions are interchangeable here, so if the first leads nowhere,
    // the next won't either. This keeps the search small for a player with many heroes.
    if (!tried.insert(meets).second) continue;
    *slot = key;
    // The call gets a copy of the board, so after a failure the next hero simply overwrites the
    // slot.
    if (auto complete = Complete(board, conditions, heroes, places)) return complete;
  }
  return std::nullopt;
}
Board ChooseFor(const TavernQuestTemplateVO& quest) {
  auto heroes = HeroDataCenter::GetAllHero();
  std::erase_if(heroes, [](auto& hero) { return hero->heroServerData->tavernQuestId != 0; });
  // Weakest first, which makes both the search and the filling below prefer weak heroes.
  std::ranges::stable_sort(heroes, {}, [](auto& hero) { return hero->heroServerData->fightPower; });
  Board board{};
  int places = std::clamp<int>(quest.needHeroCount, 0, std::ssize(board));
  auto conditions = ConditionsOf(quest);
  std::vector<ConditionInfo> met;
  for (auto& condition : conditions) {
    met.push_back(condition);
    // Each round starts again from an empty board, so a hero chosen for one condition can give way
    // to another who meets two. A condition that doesn't fit with those before it is dropped, and
    // the last board that worked is kept.
    if (auto complete = Complete({}, met, heroes, places))
      board = *complete;
    else
      met.pop_back();
  }
  // Filling the other places would spend heroes on a quest that can't begin anyway.
  if (met.size() < conditions.size()) return board;
  for (auto& hero : heroes) {
    auto slot = std::ranges::find(board, 0);
    if (slot - board.begin() >= places) break;
    if (std::ranges::count(board, hero->heroServerData->key) == 0) *slot = hero->heroServerData->key;
  }
  return board;
}

// All requests share one message in which the state names the action. Those about the whole tavern
// pass 0 as the id.
static Asked Operate(TavernQuestState what, int64_t tavernid, const std::vector<int64_t>& herokeys = {}) {
  return TavernCGMessage::CG_Tavern_Operate(tavernid, what, herokeys, true);
}
Asked TimeOverQuest() { return Operate(TQS_DayRefresh, 0); }
void RefreshQuest() { Operate(TQS_Update, 0); }
void SetLockQuest(int64_t tavernid, bool bLock) { Operate(bLock ? TQS_Lock : TQS_Unlock, tavernid); }
void AcceptQuest(int64_t tavernid, const std::vector<int64_t>& herokeys) { Operate(TQS_Start, tavernid, herokeys); }
void CancelQuest(int64_t tavernid) { Operate(TQS_Delete, tavernid); }
Asked RequestFinishQuest(int64_t tavernid) { return Operate(TQS_Complete, tavernid); }
void SpeedUpQuest(int64_t tavernid) { Operate(TQS_SpeedComplete, tavernid); }
void ReveieveQuest(int64_t tavernid) { Operate(TQS_Reveieve, tavernid); }
}  // namespace TavernQuestDataCenter

using namespace TavernQuestDataCenter;
MESSAGES(TavernGCMessage);
void TavernGCMessage::CollectObservers() { On(UpdateQuest); }

static const RedPointRule paidDot("TavernQuestHasCompleted", {EmDataType::TavernQuestData}, [] {
  if (CheckTavernQuestRedpoint(TQS_Complete)) return RedPointAnswer(1);
  std::optional<int64_t> first;  // ms until the first heroes come back
  for (auto& quest : GetTavernQuestData(TQFT_None))
    if (quest.state == TQS_Start) first = std::min(first.value_or(quest.endTime.Left()), quest.endTime.Left());
  return first ? RedPointAnswer::In(*first) : RedPointAnswer(0);
});
static const RedPointRule offeredDot("TavernQuestCanTavern", {EmDataType::TavernQuestData},
                                     [] { return CheckTavernQuestRedpoint(TQS_Ready); },
                                     {.seenIn = UIPanelDefine::TavernQuestPanel, .shownAt = "mainCityTavernCanTavern"});
WHEN_OPENED(Functions::TavernQuest, TimeOverQuest());
