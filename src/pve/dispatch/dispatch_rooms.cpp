#include "pve/dispatch/dispatch_rooms.h"

#include <numeric>

#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "pve/dispatch/ids.h"
#include "pve/elegy/lost_battle_hymn.h"
#include "pve/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

namespace ZudadevOnHookDataCenter {
PerPlayer<Rooms> rooms;

using LostBattleHymnDataCenter::hymn;
using NorvikLocalization::Get;

// Times are kept as they were left at one moment.
static void Settle() {
  for (auto& sent : rooms->AllRoomDataByServer) sent.cdTime = LeftOf(sent);
  rooms->toldAt = Clock::MonotonicMs();
}
void ReceiveRedPointData(const GC_Elegy_Auto_Red_Cd_Msg& told) {
  rooms->firstDoneAt = told.cdTime > 0 ? MUtils::FromNow(told.cdTime) : 0;
  DynamicDataCenter::ReceiveData(EmDataType::ZudadevOnHookInitData);
}
void ReceiveInitData(const GC_Elegy_Auto_Init_Msg& told) {
  rooms->isTold = true;
  rooms->AllRoomDataByServer = told.elegyAutoBeanList;
  rooms->toldAt = Clock::MonotonicMs();
  DynamicDataCenter::ReceiveData(EmDataType::ZudadevOnHookInitData, told);
}
void ReceiveOnHookOrUseItemData(const GC_Elegy_Auto_Start_Msg& told) {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::UIZudadevOnHookFormationPanel);
  if (auto row = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(told.elegyAutoBean.houseId, true))
    UIPopTipsManager::PopText(MUtils::Format(Get("elegyAutoTipsClient9"), Get(row->houseName)));
  Settle();
  if (auto& sent = told.elegyAutoBean; sent.houseId >= 1) {
    auto& all = rooms->AllRoomDataByServer;
    auto before = std::ranges::find(all, sent.houseId, &ElegyAutoBean::houseId);
    if (before == all.end())
      all.push_back(sent);
    else
      *before = sent;
  }
  DynamicDataCenter::ReceiveData(EmDataType::ZudadevOnHookOrUseItemData, told);
}
void ReceiveRewardData(const GC_Elegy_Auto_Receieve_Reward_Msg& told) {
  if (told.type == ElegyCGMessage::CallBack) UIPopTipsManager::PopText(Get("elegyAutoTipsClient20"));
  std::erase_if(rooms->AllRoomDataByServer, [&](auto& sent) { return sent.houseId == told.houseId; });
  DynamicDataCenter::ReceiveData(EmDataType::ZudadevOnHookAwardData, told);
}

bool IsOpen(const elegyAutoHouseTemplateVO& room) { return room.outpostID < hymn->CurrentLevelID; }
bool WarsoonOnHookIsOpen() {
  auto first = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(1);
  return first && IsOpen(*first);
}
const ElegyAutoBean* GetRoomServerData(int room) {
  auto& all = rooms->AllRoomDataByServer;
  auto sent = std::ranges::find(all, room, &ElegyAutoBean::houseId);
  return sent == all.end() ? nullptr : &*sent;
}
int64_t LeftOf(const ElegyAutoBean& sent) { return std::max<int64_t>(sent.cdTime - (Clock::MonotonicMs() - rooms->toldAt), 0); }
int GetCanOnHookRoomTotalNum() {
  int farthest = 0;
  for (auto& won : hymn->AllLevelData) farthest = std::max(farthest, won.passId);
  auto outpost = elegyOutpostTemplateVODataCenter::GetTemplateVO(farthest ? farthest : hymn->CurrentLevelID);
  return outpost ? outpost->houseNum : 0;
}
int CanOnHookRoomNum() { return GetCanOnHookRoomTotalNum() - static_cast<int>(rooms->AllRoomDataByServer.size()); }

std::vector<Room> GetRoomDataBySortCondition(int gemType) {
  auto starFor = [gemType](auto& room) {
    auto at = std::ranges::find(room->mainTypeID, gemType) - room->mainTypeID.begin();
    return at < std::ssize(room->mainStar) ? room->mainStar[static_cast<size_t>(at)] : 0;
  };
  std::vector<Room> all;
  for (auto* room : elegyAutoHouseTemplateVODataCenter::Rows())
    if (gemType == 0 || std::ranges::count(room->mainTypeID, gemType) > 0) all.push_back(room);
  std::ranges::stable_sort(all, {}, [&](auto& room) {
    auto* sent = GetRoomServerData(room->ID);
    if (sent) return std::tuple(0, sent->startTime, 0, 0);
    return gemType ? std::tuple(IsOpen(*room) ? 1 : 2, int64_t{0}, -starFor(room), -room->ID) : std::tuple(1, int64_t{0}, 0, 0);
  });
  return all;
}
static Row<elegyAutoWeekTemplateVO> Today() {
  int day = SystemDataCenter::GetServerDateTime().DayOfWeek();
  return elegyAutoWeekTemplateVODataCenter::GetTemplateVO(day == 0 ? 7 : day, true);
}
std::string GetTodayOutput() {
  constexpr int saturday = 6;
  auto today = Today();
  if (!today) return "0";
  return MUtils::Format(Get(today->ID >= saturday ? "elegyAutoTips4" : "elegyAutoTips3"),
                        static_cast<float>(today->mainSpeedUp) / 100);
}
static Rewards Paired(const std::vector<EItemType>& kinds, const std::vector<int>& ids) {
  Rewards items;
  for (size_t i = 0; i < std::min(kinds.size(), ids.size()); ++i) items.push_back({kinds[i], ids[i]});
  return items;
}
Rewards GetTodaySecretStoneOutput() {
  auto today = Today();
  return today ? Paired(today->ShowType, today->ShowIcon) : Rewards();
}
Rewards GetMainOutputItem(const elegyAutoHouseTemplateVO& room) { return Paired(room.mainItemType, room.mainItemID); }
Rewards GetRoomMainOrAttachedOuputItem(int room, OutputType type) {
  Rewards output;
  for (auto& row : RowsBy<&elegyAutoPreviewTemplateVO::houseID>::All(room))
    if (row->main == type) output.push_back({row->itemType, row->itemID});
  return output;
}

// Whoever has just enough answers, and the highest demand is answered first: so everybody who can be of use is.
std::vector<int> WhoAnswers(const std::vector<int>& wanted, const std::vector<int>& stars) {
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
  return std::ranges::count(WhoAnswers(room.heroStarNum, stars), -1) == 0 &&
         std::accumulate(stars.begin(), stars.end(), 0) >= room.totalStarNum;
}

static const RedPointRule doneDot("ZudadevOnHook", {std::begin(roomNews), std::end(roomNews)}, [] {
  int64_t first = -1;
  for (auto& sent : rooms->AllRoomDataByServer) first = first < 0 ? LeftOf(sent) : std::min(first, LeftOf(sent));
  if (!rooms->isTold && rooms->firstDoneAt > 0) first = std::max<int64_t>(rooms->firstDoneAt - Clock::MonotonicMs(), 0);
  return first < 0 ? RedPointAnswer(0) : RedPointAnswer::In(first);
});
}  // namespace ZudadevOnHookDataCenter
