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

  bool CanOnHook() const;             // whether the room is open
  bool IsOnHooking() const;           // whether heroes are away in it
  bool CanSpeedUp() const;            // whether its heroes can still take a speed-up
  bool CanReward() const;             // whether its heroes have come back
  int64_t TimeLeft() const;           // milliseconds until its heroes come back
  Rewards GetMainOutputItem() const;  // the gems that are mostly found there
  const std::vector<int>& GetHeroStar() const { return roomTemplateData->heroStarNum; }  // the stars that the room asks for
  std::string GetOnHookTotalTime() const;
};

namespace ZudadevOnHookDataCenter {
struct Rooms {
  bool isTold = false;
  std::vector<Ptr<ElegyAutoBean>> AllRoomDataByServer;  // the heroes who are away
  // Time until the first heroes come back, as long as only that is known; none: nobody is away.
  std::optional<Countdown> untilFirst;
  std::set<int> NewOpenRoomList;  // rooms that are marked as new
};
extern PerPlayer<Rooms> rooms;

void LookAgain();  // after a refused request: asks for all rooms again, because they may have changed

void ReceiveRedPointData(const GC_Elegy_Auto_Red_Cd_Msg& told);
void ReceiveInitData(const GC_Elegy_Auto_Init_Msg& told);
void ReceiveOnHookOrUseItemData(const GC_Elegy_Auto_Start_Msg& told);
void ReceiveRewardData(const GC_Elegy_Auto_Receieve_Reward_Msg& told);

bool WarsoonOnHookIsOpen();                      // whether the first room is open
int GetCanOnHookRoomTotalNum();                  // how many rooms can be used at the same time
int CanOnHookRoomNum();                          // how many more rooms can be used now
Ptr<ElegyAutoBean> GetRoomServerData(int room);  // null: nobody is there

OneRoomData GetOneRoomData(const Row<elegyAutoHouseTemplateVO>& row);
std::optional<OneRoomData> GetRoomDataByID(int room);
std::vector<OneRoomData> GetAllRoomData();  // in the table's order
std::vector<OneRoomData> SortAllRoom();     // rooms in use come first, in the order in which heroes went there
std::vector<OneRoomData> GetRoomDataBySortCondition(int gemType);  // the rooms that yield this gem, the best ones first
int GetRoomItemStar(const OneRoomData& room, int gemType);  // how good the room's gems of this type are; -1: it yields none
int CurrentOpenRoomID();                                    // the last room that is open or in use; 0: none
int GetNewOpenRoomID();                                     // the room that the present outpost opens; 0: none

int GetDayOfWeek();                            // 1: Monday
std::string GetTodayOutput();                  // the text that says how much more than usual is found today
int GetTodaySpeedUp();                         // how much more is found today, in hundredths of a percent
std::vector<int> GetTodaySecretStoneOutput();  // the pictures of the soul stones of which more is found today
enum OutputType { Attached, Main };
Rewards GetRoomMainOrAttachedOuputItem(int room, OutputType type);  // all things of this kind that the room may yield

// For each number of stars that a room wants: the index of the hero who has them, or -1. Each hero counts only once.
std::vector<int> WhoAnswers(const std::vector<int>& wanted, const std::vector<int>& stars);
bool WillDo(const elegyAutoHouseTemplateVO& room, const std::vector<int>& stars);

inline Hook<bool()> hasRoomForGems{[] { return true; }};  // installed by the soul gems
}  // namespace ZudadevOnHookDataCenter
