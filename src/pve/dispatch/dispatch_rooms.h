#pragma once
#include "engine/hook.h"
#include "pve/elegy/elegy_messages.h"
#include "pve/ids.h"
#include "staticdata/battle/dispatch_rooms.h"
#include "ui/rewards.h"

// The rooms that the outposts of the lost battle hymn open. Heroes who are sent into one come back with soul gems after hours.
namespace ZudadevOnHookDataCenter {
struct Rooms {
  bool isTold = false;
  std::vector<ElegyAutoBean> AllRoomDataByServer;  // the rooms with heroes in them
  int64_t toldAt = 0;                              // on the monotonic clock, as is the next one
  int64_t firstDoneAt = 0;                         // while only that is known; 0: nobody is away
  std::set<int> NewOpenRoomList;                   // marked as new
};
extern PerPlayer<Rooms> rooms;

void ReceiveRedPointData(const GC_Elegy_Auto_Red_Cd_Msg& told);
void ReceiveInitData(const GC_Elegy_Auto_Init_Msg& told);
void ReceiveOnHookOrUseItemData(const GC_Elegy_Auto_Start_Msg& told);
void ReceiveRewardData(const GC_Elegy_Auto_Receieve_Reward_Msg& told);

// All that changes what is known of the rooms.
inline const DataType roomNews[] = {EmDataType::ZudadevOnHookInitData, EmDataType::ZudadevOnHookOrUseItemData,
                                    EmDataType::ZudadevOnHookAwardData};

using Room = Row<elegyAutoHouseTemplateVO>;
bool IsOpen(const elegyAutoHouseTemplateVO& room);
bool WarsoonOnHookIsOpen();                        // the first one is
const ElegyAutoBean* GetRoomServerData(int room);  // null: nobody is there
int64_t LeftOf(const ElegyAutoBean& sent);         // milliseconds; 0: they are done
int GetCanOnHookRoomTotalNum();                    // how many may be used at a time,
int CanOnHookRoomNum();                            // and how many more
// Those in use first, in the order in which they were. With a kind of soul gems only the rooms that yield it, the best before
// others; 0: all.
std::vector<Room> GetRoomDataBySortCondition(int gemType);

std::string GetTodayOutput();                                     // says how much more than usual is found today,
Rewards GetTodaySecretStoneOutput();                              // and of what
Rewards GetMainOutputItem(const elegyAutoHouseTemplateVO& room);  // what it is known for
enum OutputType { Attached, Main };
Rewards GetRoomMainOrAttachedOuputItem(int room, OutputType type);  // all that it may yield

// Which hero, of those with so many stars, answers for each star that a room wants: its place, or -1. Nobody answers twice.
std::vector<int> WhoAnswers(const std::vector<int>& wanted, const std::vector<int>& stars);
bool WillDo(const elegyAutoHouseTemplateVO& room, const std::vector<int>& stars);

inline Hook<bool()> hasRoomForGems{[] { return true; }};  // installed by the soul gems
}  // namespace ZudadevOnHookDataCenter
