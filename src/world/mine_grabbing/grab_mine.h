#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/gear/mine_output.h"
#include "staticdata/world/mine_grabbing.h"

class UIPanelCtrlBase;
class UIParticleEffect;

// Mines that players take from each other. There are two areas with several pages each. The owner of a mine earns ore every
// minute, but he gets weaker every hour. Up to three helpers get a share. A player can have one mine in each area, as its owner
// or as a helper.

struct MyMineInfo {
  enum Status { HelperStatus, OwnererStatus };
  int32_t mineId = 0;
  int32_t status = 0;
  Extension extension;
};
struct MineData {  // an occupied mine of a page
  int64_t uid = 0, fightPower = 0;
  std::string name, clubFlag;
  int32_t mineId = 0, level = 0, viplvl = 0;
  int32_t helped = 0;  // number of helpers
  int32_t time = 0;    // seconds since the mine was taken
  int32_t outPut = 0;
  Extension extension;
};
struct HelperData {
  int64_t uid = 0;
  std::string clubFlag, name;
  int32_t vipLvl = 0, outPut = 0;
  Extension extension;
};
struct MineLogData {
  enum Part { TYPE_HELPER, TYPE_OWNER };
  enum Event {
    STATUES_PICK_OTHERS,
    STATUES_PICK_EMPTY,
    STATUES_PICK_GIVEUP,
    STATUES_PICK_ABANDON_OTHERS,
    STATUES_PICK_BE_PICKED
  };
  int64_t videoId = 0;  // id of the recorded duel
  int64_t handelUid = 0;
  std::string handelName, eventName;  // the other player, and a third one if the event concerns him
  int32_t type = 0, status = 0;       // type is a Part, status an Event
  int32_t result = 0;                 // not 0: the attacker has won
  int32_t mineId = 0;
  int32_t income = 0, loot = 0;  // the ore that the player got, and how much of it the attacker took
  int32_t ownTime = 0;
  int32_t createTime = 0;  // seconds since 1970
  int32_t oneHour = 0;     // above 0: the mine was held too briefly for the full income
  Extension extension;
};

struct GC_Tab_Data_Msg {
  static constexpr int16_t wireId = 14601;
  int32_t feedback = 0;
  int32_t tab = 0, areaId = 0;
  int32_t addition = 0;  // bonus of an event, in ten-thousandths
  std::string clubName, clubFlag;
  int32_t clubMemberNum = 0;
  std::vector<MyMineInfo> infoList;
  std::vector<MineData> mineList;
  Extension extension;
};
struct GC_Mine_Data_Msg {
  static constexpr int16_t wireId = 14603;
  int32_t feedback = 0;
  int64_t uid = 0;  // the player who holds the mine; 0: nobody
  int64_t fightPower = 0;
  std::string clubFlag, name;
  int32_t level = 0, viplvl = 0;
  int32_t mineId = 0;
  int32_t time = 0;     // seconds since the mine was taken
  int32_t setTime = 0;  // hours after which the owner leaves automatically; 0: he hasn't chosen any
  int32_t speed = 0, timeAddition = 0;
  int32_t outPut = 0, caRob = 0;
  std::vector<HelperData> helperList;
  Extension extension;
};
template <int16_t number>
struct MineDoneMsg {  // confirms an action at a mine
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t mineId = 0;
  Extension extension;
};
using GC_Mine_Occupy_Msg = MineDoneMsg<14605>;
using GC_Mine_Help_Msg = MineDoneMsg<14607>;
using GC_Mine_GiveUp_Msg = MineDoneMsg<14613>;
using GC_Mine_Helper_GiveUp_Msg = MineDoneMsg<14621>;
struct GC_Mine_Kick_Msg {
  static constexpr int16_t wireId = 14609;
  int32_t feedback = 0;
  int64_t uid = 0;
  int32_t mineId = 0;
  Extension extension;
};
struct GC_Mine_SetTime_Msg {
  static constexpr int16_t wireId = 14611;
  int32_t feedback = 0;
  int32_t mineId = 0, time = 0;
  Extension extension;
};
struct GC_Mine_MyLog_Msg {
  static constexpr int16_t wireId = 14619;
  int32_t feedback = 0;
  int32_t type = 0;
  std::vector<MineLogData> logList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Mine_Loot_Msg = BareReply<14615>;
using GC_Mine_BeatBack_Msg = BareReply<14617>;

class MineCGMessage : CGMessage {
 public:
  enum Log { Mine = 1, Others };
  static constexpr Request<14600, int32_t, int32_t> CG_Tab_Data{"tab", "areaId"};
  static constexpr Request<14602, int32_t> CG_Mine_Data{"mineId"};
  static constexpr Request<14604, int32_t> CG_Mine_Occupy{"mineId"};
  static constexpr Request<14606, int32_t> CG_Mine_Help{"mineId"};
  static constexpr Request<14608, int64_t, int32_t> CG_Mine_Kick{"uid", "mineId"};
  static constexpr Request<14610, int32_t, int32_t> CG_Mine_SetTime{"mineId", "time"};
  static constexpr Request<14612, int32_t> CG_Mine_GiveUp{"mineId"};
  static constexpr Request<14614, int32_t> CG_Mine_Loot{"mineId"};
  static constexpr Request<14616, int32_t, int64_t> CG_Mine_BeatBack{"mineId", "uid"};
  static constexpr Request<14618, int32_t> CG_Mine_LogData{"type"};
  static constexpr Request<14620, int32_t> CG_Mine_Helper_GiveUp{"mineId"};
};

namespace GrabMineDataCenter {
struct Grabbing {
  std::optional<GC_Tab_Data_Msg> CurrentMineMsg;  // the last page that has arrived; it also lists the player's own mines
  bool IsGrabPvpSuccess = false;                  // the player has won a mine, and the effect for it hasn't been played yet
};
extern PerPlayer<Grabbing> grabbing;

constexpr int mostHelpers = 3;
Asked GetOnePageMineDataFromServer(int pageNum, MineAreaType areaType);
Asked GetSingleMineDataFromServer(int mineId);
void AskForOwnMines();  // requests the last page again, because another player may have taken one of the player's mines
std::string AreaName(MineAreaType area);
int CheckClubUpCondition(int members);     // the bonus for the number of club members, in ten-thousandths
int MineIn(MineAreaType area);             // the player's mine in this area; 0: none
bool CanTake(const mineTemplateVO& mine);  // whether the player can pay for the mine; else he is shown where to get the price
int64_t Weakened(int64_t power, const produceTemplateVO& hour);
// A mine's income per minute.
int OutputOf(const mineTemplateVO& mine, int base, int helpers, int addition, int clubBonus, int timeAddition = 0);
void ShowPurse(UIPanelCtrlBase& panel);      // shows the player's diamonds, stamina and ore
void AwaitDuel();                            // called before a duel for a mine
void CelebrateOn(UIParticleEffect& effect);  // plays the effect if the player has just won a mine

// These functions store what the server tells and publish it on the data-event bus.
void GetCurrentMinePageData(const GC_Tab_Data_Msg& page);
void GetSingleMineData(const GC_Mine_Data_Msg& mine);
void KickMinePlayerSuccess(const GC_Mine_Kick_Msg& done);
void OccupyMineSuccess(const GC_Mine_Occupy_Msg& done);
void HelpMineSuccess(const GC_Mine_Help_Msg& done);
void GiveupMineSuccess(const GC_Mine_GiveUp_Msg& done);
void HelperGiveupMineSuccess(const GC_Mine_Helper_GiveUp_Msg& done);
void SetGrabMineTimeSuccess(const GC_Mine_SetTime_Msg& done);
void ReceiveGrabMineMsg(const GC_Mine_MyLog_Msg& log);
}  // namespace GrabMineDataCenter
