#pragma once
#include "core/per_player.h"
#include "hero/hero_records.h"
#include "net/messages.h"
#include "staticdata/battle/daily_instance.h"

class ActorAIBase;

// How often a kind of daily fight may still be fought today.
struct SubCustomsCountData {
  int32_t customsId = 0;  // the kind of fight
  int32_t surplusFightCount = 0;
  int32_t surplusBuyCount = 0;
  int32_t isFirst = 0;  // above 0: it was fought once, so it can be swept
  Extension extension;
};
struct WarDailyPvp {
  int32_t waveId = 0;
  int32_t isPvp = 0;
  Extension extension;
};
struct GC_Update_WarDailyPvp_Msg {
  static constexpr int16_t wireId = 13627;
  int32_t feedback = 0;
  WarDailyPvp WaveInfo;
  Extension extension;
};
struct WarDailyEnd {
  int32_t warDailyId = 0;     // a row of DailyInstanceTemplateVO
  int32_t warDailyValue = 0;  // the score, or the hit points that are left, in ten-thousandths
  Extension extension;
};
struct GC_WarDaily_ChallengeTimes_Msg {
  static constexpr int16_t wireId = 13701, answers[] = {13700, 13705};
  int32_t feedback = 0;
  std::vector<WarDailyPvp> WaveInfoList;
  SubCustomsCountData SubCustoms;
  Extension extension;
};
using GC_WarDaily_Challenge_Msg = BareReply<13703>;
using GC_WarDaily_Hero_In_Msg = BareReply<13707>;
struct GC_WarDaily_Show_Hero_Msg {
  static constexpr int16_t wireId = 13709;
  int32_t feedback = 0;
  std::vector<HeroXYInfo> HeroXYInfoList;
  Extension extension;
};
struct GC_WarDaily_Info_Msg {
  static constexpr int16_t wireId = 13711;
  int32_t feedback = 0;
  std::vector<int32_t> WarDailyTypes;  // the kinds that are open today
  std::vector<WarDailyEnd> warDailyEnd;
  Extension extension;
};

class WarDailyCGMessage : CGMessage {
 public:
  static constexpr Request<13700, int32_t> CG_WarDaily_ChallengeTimes{"instanceType"};
  static constexpr Request<13702, int32_t> CG_WarDaily_Challenge{"warDailyId"};
  static constexpr Request<13704, WarDailyEnd> CG_WarDaily_End{"end"};
  static constexpr Request<13705, int32_t, int32_t> CG_WarDaily_Buy{"challengeTimes", "instanceType"};
  static constexpr Request<13706, int32_t, std::vector<HeroXYInfo>> CG_WarDaily_Hero_In{"warDailyType", "heroes"};
  static constexpr Request<13708, int32_t> CG_WarDaily_Show_Hero{"warDailyType"};
  static constexpr Request<13710> CG_WarDaily_Info{};
  static constexpr Request<13712, int32_t, int32_t> CG_WarDaily_Sweeps{"warDailyId", "sweepsNum"};
};

// Tells the server what a fight was worth: the score of the monsters that fell, or the hit points
// that are left to the one who was escorted or attacked.
namespace WarDailyGCHandler {
void CG_WarDaily_End_Kill();
void CG_WarDaily_End_NPC(const ActorAIBase* npcAi);
void CG_WarDaily_End_Boss(const ActorAIBase* bossAi);
}  // namespace WarDailyGCHandler

// Fights for gold, experience and more, each kind on some days of the week.
namespace DailyInstanceDataCenter {
struct Daily {
  std::optional<std::vector<int32_t>> openTypes;  // none until the server has answered
  std::vector<WarDailyEnd> ends;                  // the results of the steps that were fought
  std::vector<WarDailyPvp> waves;
  std::map<int, SubCustomsCountData> counts;           // by kind of fight
  std::optional<std::map<int64_t, HeroXYInfo>> posts;  // the posts that the server has kept, by hero; none: it hasn't told yet
  Row<DailyInstanceTemplateVO> curInstance;            // the step that the player has chosen last
};
extern PerPlayer<Daily> daily;

// Take over what the server tells.
void ReceiveChallegeTimes(const GC_WarDaily_ChallengeTimes_Msg& msg);
void ReceiveWarDailyWaveInfoList(const GC_WarDaily_ChallengeTimes_Msg& msg);
void UpdateWarDailyWaveInfoList(const GC_Update_WarDailyPvp_Msg& msg);
void RecevieChallege(const GC_WarDaily_Challenge_Msg& msg);  // starts the fight that the server has allowed
void ReceiveHeroIn(const GC_WarDaily_Hero_In_Msg& msg);
void ReceiveShowHero(const GC_WarDaily_Show_Hero_Msg& msg);
void ReceiveOpenStatus(const GC_WarDaily_Info_Msg& msg);

inline void SetInstance(const Row<DailyInstanceTemplateVO>& instanceVO) { daily->curInstance = instanceVO; }
int GetCurrentInstanceType();  // the kind of fight that today offers; a day begins at five; 0: none
bool CheckDailyIsOpen(int type);
const WarDailyPvp* GetWarDailyWaveInfo(int waveid);           // null when nothing is known of it
const SubCustomsCountData* GetSubCustomsCountData(int type);  // null before the server has answered
int DailyInstanceAllTimes(int type);                          // today's fights, with those that were bought
std::string TimesLeft(int type);                              // fights left of all today's fights; red when none is left
void BuyFight(int type);                                      // opens the screen that sells a fight
// Sends the saved line-up to the server with the posts that it knows, or only makes it the present line-up.
void LoadXYHeroFromPlayerprefs(int type, bool isSendToServer);
}  // namespace DailyInstanceDataCenter
