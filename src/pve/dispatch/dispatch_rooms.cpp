/*
 * Keeps the record of which rooms hold heroes and answers questions about rooms for the panels and
 * the red dot. The Receive functions write server messages into rooms and publish an event; the
 * queries join the static table rows with that record anew at each call, so no derived state can
 * grow stale. A room without an entry in AllRoomDataByServer is unused. An entry stays, even after
 * its time is over, until a reward message or a fresh full list removes it.
 */
#include "pve/dispatch/dispatch_rooms.h"

#include <numeric>

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "pve/dispatch/ids.h"
#include "pve/elegy/lost_battle_hymn.h"
#include "pve/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

using LostBattleHymnDataCenter::hymn;
using NorvikLocalization::Get;
using namespace ZudadevOnHookDataCenter;

static Rewards Paired(const std::vector<EItemType>& kinds, const std::vector<int>& ids) {
  Rewards items;
  for (size_t i = 0; i < std::min(kinds.size(), ids.size()); ++i) items.push_back({kinds[i], ids[i]});
  return items;
}

// Strictly less: a room of outpost 5 is open once the current level is 6, not while it is still 5.
bool OneRoomData::CanOnHook() const { return roomTemplateData->outpostID < hymn->CurrentLevelID; }
bool OneRoomData::IsOnHooking() const { return TimeLeft() > 0; }
bool OneRoomData::CanSpeedUp() const { return roomDataByServer && roomDataByServer->useItemType < 1; }
// The null check matters, since TimeLeft also gives 0 for a room that nobody is in.
bool OneRoomData::CanReward() const { return roomDataByServer && TimeLeft() == 0; }
int64_t OneRoomData::TimeLeft() const { return roomDataByServer ? roomDataByServer->cdTime.Left() : 0; }
Rewards OneRoomData::GetMainOutputItem() const { return Paired(roomTemplateData->mainItemType, roomTemplateData->mainItemID); }
std::string OneRoomData::GetOnHookTotalTime() const { return MUtils::GetHourMinuteSecondString(roomTemplateData->totalTime); }

namespace ZudadevOnHookDataCenter {
PerPlayer<Rooms> rooms;

// The specific event goes out first, then the general one that the rooms panel and doneDot follow.
static void Publish(DataType news, const auto& told) {
  DynamicDataCenter::ReceiveData(news, told);
  DynamicDataCenter::ReceiveData(EmDataType::ZudadevOnHookRooms);
}
void LookAgain() { ElegyCGMessage::CG_Elegy_Auto_Init(); }
// Brings only the time of the first return and no list, so isTold stays as it is and doneDot
// relies on untilFirst until the full list is there.
void ReceiveRedPointData(const GC_Elegy_Auto_Red_Cd_Msg& told) {
  if (told.cdTime.IsOver())  // the first heroes are back already: the server lights the red dot by itself
    return DynamicDataCenter::MarkReceived(EmDataType::ZudadevOnHookRooms);
  rooms->untilFirst = told.cdTime;
  DynamicDataCenter::ReceiveData(EmDataType::ZudadevOnHookRooms);
}
void ReceiveInitData(const GC_Elegy_Auto_Init_Msg& told) {
  rooms->isTold = true;
  rooms->AllRoomDataByServer.clear();
  for (auto& sent : told.elegyAutoBeanList) rooms->AllRoomDataByServer.push_back(Make<ElegyAutoBean>(sent));
  Publish(EmDataType::ZudadevOnHookInitData, told);
}
void ReceiveOnHookOrUseItemData(const GC_Elegy_Auto_Start_Msg& told) {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::UIZudadevOnHookFormationPanel);
  if (auto row = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(told.elegyAutoBean.houseId, true))
    Tip("elegyAutoTipsClient9", Get(row->houseName));
  if (auto& sent = told.elegyAutoBean; sent.houseId >= 1) {
    // Overwriting the existing object keeps a single entry for the room, for instance when a
    // speed-up is added later.
    if (auto before = GetRoomServerData(sent.houseId))
      *before = sent;
    else
      rooms->AllRoomDataByServer.push_back(Make<ElegyAutoBean>(sent));
  }
  Publish(EmDataType::ZudadevOnHookOrUseItemData, told);
}
void ReceiveRewardData(const GC_Elegy_Auto_Receieve_Reward_Msg& told) {
  if (told.type == ElegyCGMessage::CallBack) Tip("elegyAutoTipsClient20");
  // For a room without an entry the lookup gives null, which matches nothing in the list, so
  // nothing is erased.
  std::erase(rooms->AllRoomDataByServer, GetRoomServerData(told.houseId));
  Publish(EmDataType::ZudadevOnHookAwardData, told);
}

bool WarsoonOnHookIsOpen() {
  auto first = GetRoomDataByID(1);
  return first && first->CanOnHook();
}
Ptr<ElegyAutoBean> GetRoomServerData(int room) {
  for (auto& sent : rooms->AllRoomDataByServer)
    if (sent->houseId == room) return sent;
  return nullptr;
}
// Goes by the highest level passed; only if there is none does the current level decide. Without a
// table row for that level the limit is 0.
int GetCanOnHookRoomTotalNum() {
  int farthest = 0;
  for (auto& won : hymn->AllLevelData) farthest = std::max(farthest, won.passId);
  auto outpost = elegyOutpostTemplateVODataCenter::GetTemplateVO(farthest ? farthest : hymn->CurrentLevelID);
  return outpost ? outpost->houseNum : 0;
}
// Rooms whose heroes are back but whose reward is not collected still count as used. The result is
// negative if there are more entries than the limit allows, so callers must not test for 0 alone.
int CanOnHookRoomNum() { return GetCanOnHookRoomTotalNum() - static_cast<int>(rooms->AllRoomDataByServer.size()); }

OneRoomData GetOneRoomData(const Row<elegyAutoHouseTemplateVO>& row) { return {row, GetRoomServerData(row->ID)}; }
std::optional<OneRoomData> GetRoomDataByID(int room) {
  auto row = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(room);
  return row ? std::optional(GetOneRoomData(row)) : std::nullopt;
}
std::vector<OneRoomData> GetAllRoomData() {
  std::vector<OneRoomData> all;
  for (auto* row : elegyAutoHouseTemplateVODataCenter::Rows()) all.push_back(GetOneRoomData(row));
  return all;
}
static int64_t StartOf(const OneRoomData& room) {
  return room.roomDataByServer ? room.roomDataByServer->startTime : std::numeric_limits<int64_t>::max();
}
std::vector<OneRoomData> SortAllRoom() {
  auto all = GetAllRoomData();
  std::ranges::stable_sort(all, {}, StartOf);
  return all;
}
std::vector<OneRoomData> GetRoomDataBySortCondition(int gemType) {
  auto all = GetAllRoomData();
  std::erase_if(all, [=](auto& room) { return std::ranges::count(room.roomTemplateData->mainTypeID, gemType) == 0; });
  // Compares from left to right, lower first: rooms in use by start time, then open before closed
  // rooms (false sorts before true), then more stars, then the higher id. Two idle open rooms with
  // 3 and 5 stars are keyed -3 and -5, so the one with 5 comes first.
  std::ranges::stable_sort(all, {}, [=](auto& room) {
    return std::tuple(StartOf(room), !room.CanOnHook(), -GetRoomItemStar(room, gemType), -room.roomTemplateData->ID);
  });
  return all;
}
int GetRoomItemStar(const OneRoomData& room, int gemType) {
  auto &types = room.roomTemplateData->mainTypeID, &stars = room.roomTemplateData->mainStar;
  auto at = static_cast<size_t>(std::ranges::find(types, gemType) - types.begin());
  return at < std::min(types.size(), stars.size()) ? stars[at] : -1;
}
int CurrentOpenRoomID() {
  int last = 0;
  for (auto& room : GetAllRoomData())
    if (room.CanOnHook() || room.roomDataByServer) last = room.roomTemplateData->ID;
  return last;
}
int GetNewOpenRoomID() {
  auto now = elegyOutpostTemplateVODataCenter::GetTemplateVO(hymn->CurrentLevelID);
  return now ? now->unlockNewRoom : 0;
}

int GetDayOfWeek() {
  int day = SystemDataCenter::GetRemoteServerDateTime().DayOfWeek();
  // Day 0 becomes 7, so that GetTodayOutput can recognise both weekend days with one comparison
  // against 6.
  return day == 0 ? 7 : day;
}
static Row<elegyAutoWeekTemplateVO> Today() { return elegyAutoWeekTemplateVODataCenter::GetTemplateVO(GetDayOfWeek(), true); }
std::string GetTodayOutput() {
  constexpr int saturday = 6;
  auto today = Today();
  if (!today) return "0";
  return Get(today->ID >= saturday ? "elegyAutoTips4" : "elegyAutoTips3", static_cast<float>(today->mainSpeedUp) / 100);
}
int GetTodaySpeedUp() {
  auto today = Today();
  return today ? today->mainSpeedUp : 0;
}
std::vector<int> GetTodaySecretStoneOutput() {
  auto today = Today();
  return today && !today->ShowType.empty() ? today->ShowIcon : std::vector<int>();
}
Rewards GetRoomMainOrAttachedOuputItem(int room, OutputType type) {
  Rewards output;
  for (auto& row : RowsBy<&elegyAutoPreviewTemplateVO::houseID>::All(room))
    if (row->main == type) output.push_back({row->itemType, row->itemID});
  return output;
}

// Finds for each wanted number of stars the weakest hero who has enough. The highest demands come first, so that as many as
// possible are met.
std::vector<int> WhoAnswers(const std::vector<int>& wanted, const std::vector<int>& stars) {
  // With wanted {3, 5, 5} and stars {5, 4} the order is 1, 2, 0: the first 5 takes hero 0, the
  // second finds nobody, and the 3 takes hero 1, which gives {1, 0, -1}. Among equal heroes the
  // earliest one wins.
  std::vector<int> answers(wanted.size(), -1), order(wanted.size());
  std::iota(order.begin(), order.end(), 0);
  std::ranges::stable_sort(order, std::greater<>(), [&](int i) { return wanted[i]; });
  for (int i : order)
    for (int hero = 0; hero < std::ssize(stars); ++hero)
      if (stars[hero] >= wanted[i] && std::ranges::count(answers, hero) == 0 &&
          (answers[i] < 0 || stars[hero] < stars[answers[i]]))
        answers[i] = hero;
  return answers;
}
bool WillDo(const elegyAutoHouseTemplateVO& room, const std::vector<int>& stars) {
  // Both tests are needed: heroes can meet each single demand and still fall short of the total,
  // to which heroes without a demand also add.
  return std::ranges::count(WhoAnswers(room.heroStarNum, stars), -1) == 0 &&
         std::accumulate(stars.begin(), stars.end(), 0) >= room.totalStarNum;
}

static const RedPointRule doneDot("ZudadevOnHook", {EmDataType::ZudadevOnHookRooms}, [] {
  constexpr int64_t nobodyIsAway = -1;
  // Once the full list is there, untilFirst is ignored. The marker -1 needs its own test below,
  // because it is smaller than any real time left and would otherwise win.
  int64_t first = !rooms->isTold && rooms->untilFirst ? rooms->untilFirst->Left() : nobodyIsAway;
  for (auto& sent : rooms->AllRoomDataByServer)
    if (int64_t left = sent->cdTime.Left(); first == nobodyIsAway || left < first) first = left;
  return first == nobodyIsAway ? RedPointAnswer(0) : RedPointAnswer::In(first);
});
}  // namespace ZudadevOnHookDataCenter
