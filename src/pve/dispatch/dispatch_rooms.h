#pragma once
#include "engine/hook.h"
#include "pve/elegy/elegy_messages.h"
#include "pve/ids.h"
#include "staticdata/battle/dispatch_rooms.h"
#include "ui/rewards.h"

// A room that the outposts of the lost battle hymn open. Heroes who are sent into one come back with soul gems after hours.
struct OneRoomData {
  Row<elegyAutoHouseTemplateVO> roomTemplateData;
  Ptr<ElegyAutoBean> roomDataByServer;  // null: nobody is there

  bool CanOnHook() const;                                                                // whether the room is open
  bool IsOnHooking() const;                                                              // heroes are away in it,
  bool CanSpeedUp() const;                                                               // with nothing that makes them find more
  bool CanReward() const;                                                                // whether they have come back
  int64_t TimeLeft() const;                                                              // milliseconds until they are
  Rewards GetMainOutputItem() const;                                                     // the gems that are mostly found there
  const std::vector<int>& GetHeroStar() const { return roomTemplateData->heroStarNum; }  // that the room asks for
  std::string GetOnHookTotalTime() const;
};

namespace ZudadevOnHookDataCenter {
struct Rooms {
  bool isTold = false;
  std::vector<Ptr<ElegyAutoBean>> AllRoomDataByServer;  // the heroes who are away
  std::optional<Countdown> untilFirst;                  // while only that is known; none: nobody is away
  std::set<int> NewOpenRoomList;                        // marked as new
};
extern PerPlayer<Rooms> rooms;

void LookAgain();  // after a refusal: heroes may have come and gone

void ReceiveRedPointData(const GC_Elegy_Auto_Red_Cd_Msg& told);
void ReceiveInitData(const GC_Elegy_Auto_Init_Msg& told);
void ReceiveOnHookOrUseItemData(const GC_Elegy_Auto_Start_Msg& told);
void ReceiveRewardData(const GC_Elegy_Auto_Receieve_Reward_Msg& told);

bool WarsoonOnHookIsOpen();                      // the first room is
int GetCanOnHookRoomTotalNum();                  // how many may be used at a time,
int CanOnHookRoomNum();                          // and how many more
Ptr<ElegyAutoBean> GetRoomServerData(int room);  // null: nobody is there

OneRoomData GetOneRoomData(const Row<elegyAutoHouseTemplateVO>& row);
std::optional<OneRoomData> GetRoomDataByID(int room);
std::vector<OneRoomData> GetAllRoomData();  // in the table's order
std::vector<OneRoomData> SortAllRoom();     // rooms in use come first, in the order in which heroes went there
std::vector<OneRoomData> GetRoomDataBySortCondition(int gemType);  // the rooms that yield this gem, the best ones first
int GetRoomItemStar(const OneRoomData& room, int gemType);         // how good they are; -1: none
int CurrentOpenRoomID();                                           // the last one that is open or in use; 0: none
int GetNewOpenRoomID();                                            // the room that the present outpost opens; 0: none

int GetDayOfWeek();                            // from Monday, 1
std::string GetTodayOutput();                  // says how much more than usual is found today,
int GetTodaySpeedUp();                         // in hundredths of a percent
std::vector<int> GetTodaySecretStoneOutput();  // and of what: images
enum OutputType { Attached, Main };
Rewards GetRoomMainOrAttachedOuputItem(int room, OutputType type);  // all things of this kind that the room may yield

// Which hero, of those with so many stars, answers for each star that a room wants: its place, or -1. Nobody answers twice.
std::vector<int> WhoAnswers(const std::vector<int>& wanted, const std::vector<int>& stars);
bool WillDo(const elegyAutoHouseTemplateVO& room, const std::vector<int>& stars);

inline Hook<bool()> hasRoomForGems{[] { return true; }};  // installed by the soul gems
}  // namespace ZudadevOnHookDataCenter
