#pragma once
#include "core/common_define.h"
#include "core/per_player.h"
#include "net/add_att.h"
#include "net/messages.h"
#include "staticdata/battle/infinite_tower.h"

// The infinite tower: floors of three passes, each guarded by a boss, who can be challenged at three difficulties. Fights are
// duels; a lost one ends the climb until the player begins anew. Its stars buy bonuses for the rest of the climb.

struct PassStar {
  int32_t starcount = 0;
  Extension extension;
};
struct PassHero {
  int32_t heroLevel = 0;
  Extension extension;
};
struct Pass {
  int32_t pass = 0;      // from 1
  int32_t passRole = 0;  // the HeroTemplateVO of its boss
  std::vector<PassHero> passHeroList;
  Extension extension;
};
struct ClimbRole {
  int64_t rolekey = 0;
  int32_t headpic = 0, lv = 0, vip = 0;
  std::string nickname;
  int32_t star = 0, ranking = 0;
  int64_t battlevalue = 0;
  std::string clubFlag;
  Extension extension;
};
struct GC_Climb_StepsInfo_Msg {
  static constexpr int16_t wireId = 10701, answers[] = {10700, 10708, 10710};
  int32_t feedback = 0;
  int32_t steps = 1;  // the floor
  std::vector<Pass> passRoleList;
  Extension extension;
};
struct GC_Climb_ExpandInfo_Msg {
  static constexpr int16_t wireId = 10702, answers[] = {10700};
  enum Precious { None, OnSale, Bought };
  int32_t feedback = 0;
  int32_t hiddenpassstatus = 0, hiddenpass = 0;  // 1: a hidden floor is open; its MysticalTemplateVO
  int32_t preciousstatus = None, precious = 0;   // a treasure; its TreasureTemplateVO
  Extension extension;
};
struct GC_Climb_Info_Msg {
  static constexpr int16_t wireId = 10703, answers[] = {10700, 10708, 10710};
  int32_t feedback = 0;
  int32_t pass = 1;  // the floor's next pass
  // The most stars ever; the highest floor ever; the most stars today.
  int32_t historymaxstar = 0, historymaxpass = 0, todaymaxstar = 0;
  int32_t currentroundstar = 0, currentstar = 0;       // stars won in this climb; stars that can still be spent
  int32_t resetcount = 0;                              // new climbs that are left today
  int32_t lastresult = 1;                              // 1: the climb goes on; else it has ended
  int32_t status = 1;                                  // 0: a bonus waits to be chosen
  std::vector<int32_t> threeStepList;                  // floors that can be swept
  std::vector<int32_t> passrewardids;                  // rows of LayerRewardTemplateVO whose rewards were taken
  std::vector<PassStar> passStarList, upPassStarList;  // stars of this floor; stars of one that was just cleared
  // The bonuses that are offered, and those in effect. The id is a row of AttributeBonusTemplateVO, the type an EmHeroAttributes,
  // the value in ten-thousandths.
  std::vector<AddAtt> selectAttList, addAttList;
  Extension extension;

  bool GoesOn() const { return lastresult == 1; }
  int Stars() const;  // the stars won on this floor
};
struct GC_Get_ClimbRanking_Msg {
  static constexpr int16_t wireId = 10705;
  int32_t feedback = 0;
  std::vector<ClimbRole> roleAttList;
  Extension extension;
};
struct GC_Pass_Reward_Msg {
  static constexpr int16_t wireId = 10719;
  int32_t feedback = 0;
  int32_t rewardid = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Sweep_Steps_Msg = BareReply<10709>;
using GC_Dekaron_HiddenPass_Msg = BareReply<10715>;
using GC_Dekaron_Pass_Msg = BareReply<10717>;

// Replies that bring nothing but their result code.
using GC_Buy_Precious_Msg = BareReply<10707>;
using GC_Reset_Climb_Msg = BareReply<10711>;
using GC_Select_Att_Msg = BareReply<10713>;

class ClimbCGMessage : CGMessage {
 public:
  static constexpr Request<10700> CG_Get_ClimbInfo{};
  static constexpr Request<10704> CG_Get_ClimbRanking{};
  static constexpr Request<10706> CG_Buy_Precious{};
  static constexpr Request<10708> CG_Sweep_Steps{};
  static constexpr Request<10710> CG_Reset_Climb{};
  static constexpr Request<10712, int32_t> CG_Select_Att{"attid"};
  static constexpr Request<10714> CG_Dekaron_HiddenPass{};
  static constexpr Request<10716, int32_t> CG_Dekaron_Pass{"degree"};
  static constexpr Request<10718, int32_t> CG_Pass_Reward{"rewardid"};
};

namespace InfiniteTowerDataCenter {
inline constexpr int passes = 3;  // passes of a floor; there are as many difficulties, and as many stars to win at each pass
inline constexpr int hiddenFloor = 9999;

struct Tower {
  GC_Climb_Info_Msg climbInfo;
  GC_Climb_ExpandInfo_Msg expandInfo;
  GC_Climb_StepsInfo_Msg floorInfo;
  std::vector<PassStar> preFloorStarList;  // stars of a floor that was just cleared, until the player has been told
  int challengeFloor = 0;                  // the floor of the last fight; 0: none since the login
  int chalengingHistoryMaxFloor = 0;       // the player's highest floor before that fight
  Asked fight;  // the request for the last fight; until the fight is over, news of the tower aren't shown
  bool IsGoingToFight() const { return fight.IsOpen() || fight.WasTaken(); }
  bool isStartTold = false;  // whether the player was told with which bonus the climb begins
  struct Sweep {
    int floor = 0, pass = 1, stars = 0;  // the state before the sweep
    bool isDone = false;                 // the result has come, but wasn't shown yet
  } sweep;
  // What has newly appeared and has to be announced, and what was announced already.
  bool isMysteriousFloorNewOpen = false, isInfiniteTreasureNewOpen = false;
  bool isMysteriousFloorOpened = false, isInfiniteTreasureOpened = false;
};
extern PerPlayer<Tower> tower;

void RequirestSeverData();
int BossOf(int pass);  // the hero who defends that pass of the present floor; 0: none
std::string HeroName(int heroId);
void EditLineup();
Row<EndlessDekaronTemplateVO> RowOf(int floor, int pass, int difficulty);
void Challenge(int difficulty);
void ChallengeMysteriousFloor();
// The player has been this far before.
inline bool CouldSKipPVP() { return tower->chalengingHistoryMaxFloor >= tower->challengeFloor; }
void SweepOut();
void Reset();
int ResetsADay();
Row<RestartCostTemplateVO> NextReset();  // the price of the next new climb; none: no more today
void TellNoReset(bool isMost);           // isMost: no higher VIP level allows more new climbs
std::string GetPassConditionText(const EndlessDekaronTemplateVO& row);
std::string BonusText(const AddAtt& bonus);  // such as Attack +5%
}  // namespace InfiniteTowerDataCenter
