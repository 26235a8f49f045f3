#pragma once
#include "core/per_player.h"
#include "hero/lineup/lineup_messages.h"
#include "hero/lineup/strength.h"
#include "net/messages.h"
#include "scene/fight.h"
#include "staticdata/world/mining.h"

// The mining map, which all players share. It has pages of mines, each with a main seat and several side seats. The holder of a
// seat earns every hour. Other players can seize the main seat, or grab a part of what it has earned.

struct MineralBuffBean {
  int32_t ID = 0;
  int32_t count = 0;
  Countdown endTime;
  Extension extension;
};
// A player who applies for a side seat.
struct MineralApplyBean {
  int64_t roleId = 0;
  int64_t applyTime = 0;
  std::string word, name;
  int32_t image = 0, headFrameId = 0;
  Extension extension;
};
struct MineralBean {
  int32_t ID = 0;                          // 0: none
  Elapsed occupyTime, accessorOccupyTime;  // how long the main seat and the side seats have worked towards their next earnings
  Countdown getOutTime;                    // until the main seat is free again
  int32_t templateId = 0, mineralPosId = 0;
  int32_t status = 0;
  int32_t lootGold = 0;  // how much a robber could take now
  Countdown beLootTime;  // until something can be grabbed again
  MineralMaster mainMineralMaster;
  std::vector<MineralMaster> subMineralMasterList;
  std::vector<MineralBuffBean> buffList;
  std::vector<MineralApplyBean> applications;
  Extension extension;

  bool IsHeld() const { return mainMineralMaster.roleId != 0; }
  bool IsMine() const;                                  // the player has its main seat
  bool HasPlayer() const;                               // the player has the main seat or a side seat
  const MineralBuffBean* Buff(MineralBuff type) const;  // null: the mine doesn't have this buff now
};
struct MineralMapBean {
  int32_t ID = 0;
  std::vector<MineralBean> MineralList;
  Extension extension;
};
// An attack on the player's mine.
struct RoleFightBean {
  enum Outcome { Seized, SeizeFailed, Grabbed, GrabFailed };
  int64_t roleId = 0;
  int32_t image = 0, headFrameId = 0;
  std::string name;
  int32_t status = 0;  // an Outcome
  int64_t battlefieId = 0;
  int32_t lootResource = 0;
  int64_t createTime = 0;  // milliseconds since the attack
  Extension extension;
};

struct GC_MineralMap_Init_Msg {
  static constexpr int16_t wireId = 17002, answers[] = {17000};
  int32_t feedback = 0;
  ShortCountdown endFreezeTime;                          // until the event that stops all work on the map is over
  Elapsed worldRunTime;                                  // since the map's history began
  int32_t count = 0;                                     // pages
  ShortCountdown endlootFaiureTime, endOccupFaiureTime;  // until the player's defeats stop counting
  int32_t lootTimes = 0;
  ShortCountdown endOccupSucTime, endApplyTime;  // until the player may seize or apply again
  int32_t mapId = 0;                             // the page of the player's own mine
  int32_t clearSucCdTimes = 0;
  MineralBean MyMineralBean;
  MineralMapBean MineralMapBeanList;  // the page that is shown
  Extension extension;
};
struct GC_Requset_Mineral_Data_Msg {
  static constexpr int16_t wireId = 17007;
  int32_t feedback = 0;
  MineralBean MyMineralBean;  // the mine that was asked for
  Extension extension;
};
struct GC_Role_Fight_Data_Msg {
  static constexpr int16_t wireId = 17008, answers[] = {17000};
  int32_t feedback = 0;
  std::vector<RoleFightBean> roleFightBeanList;
  Extension extension;
};

class Component;

namespace MineralDataCenter {
enum RequestType : int32_t {
  RT_None,
  RT_Refresh,
  RT_Seize,
  RT_Grab,
  RT_Request,
  RT_Kick,
  RT_Accept,
  RT_Refuse,
  RT_ReportList,
  RT_ClearSeizeCoolDown
};
struct Mining {
  std::optional<GC_MineralMap_Init_Msg> told;  // the last message about the map
  int curPage = 0;
  bool newMineralGet = false;  // the player has another mine than before, and the effect for it hasn't been played yet
  int64_t revengeRoleId = 0;
};
extern PerPlayer<Mining> mining;
extern const FightKind mineDuel;

// How many milliseconds are left:
int64_t LeftTimeToOff();  // until the player's mine is free again
int64_t GetProtectLeftTime();
int64_t GetNextCoinTime(const MineralBean& mine, bool mainSeat);  // until the seat has earned more
const MineralBean& MyMineral();                                   // its ID is 0 if the player has none
bool IsMyPage(int page);                     // whether the player's mine is on this page; ids of mines can repeat on other pages
const MineralBean* FindBean(int mineralID);  // on the page that is shown
Row<MineralOccupyResfreshTemplateVO> NextClear();         // the price of seizing another mine at once; none: not today
Strength GetFightBasedType(int64_t opponentFight);        // compared with the player's line-up for mines
Color GetColorByFight(bool ismy, int64_t opponentFight);  // the colour of a player's name

Asked Refresh(int pageID);          // requests a page; 0: the page where the player was
void LookAgain(Component& screen);  // requests the present page again, and repeats it until the server answers
void Seize(int mineralID, bool hasMan);
void Grab(int mineralID);
void Request(int mineralID, const std::string& words);
void Kick(int mineralID, int64_t roleId);
void Accept(int64_t roleId);  // lets that applicant have a seat
void Refuse(int64_t roleId);
Asked RequestBattleReport();
Asked RequestByType(RequestType type);
void WatchBattleReport(int64_t battleReportId);
void Revenge(int64_t roleId);
void RemoveApply(int64_t roleId);  // removes the player from the applicants

// These functions store what the server tells and publish it on the data-event bus.
void UpdateMineralMap(const GC_MineralMap_Init_Msg& map);
void ReceivedPlayerBeanForRevenge(const MineralBean& mine);
void ReceivedBattleReport(const std::vector<RoleFightBean>& reports);
}  // namespace MineralDataCenter

class MineralCGMessage : CGMessage {
 public:
  static constexpr Request<17000, int32_t, int32_t, std::string, int32_t> CG_Mineral_Operate{"mineralMapId", "mineralId", "param",
                                                                                             "operateStatus"};
  static constexpr Request<17006, int64_t> CG_Requset_Mineral_Data{"roleKey"};
};
