/*
 * Defines the data of the campaign's fights as it travels between client and server. Small structs
 * such as WaveInfo and GiftInfo are the building blocks. The GC messages carry them to the client,
 * each beginning with its feedback and mostly marked with a wireId, and WarCGMessage lists the
 * requests that go the other way. Where a message has the array answers, it holds the numbers of
 * the requests that it can reply to. TellResult and battleJieSuanMsg serve the end of a fight: one
 * reports it, the other holds what the server made of it.
 */
#pragma once
#include "battle/level/wave_record.h"
#include "core/per_player.h"
#include "hero/hero_records.h"
#include "net/messages.h"
#include "net/reward_data.h"

// Messages about the campaign's fights. A wave's id is its level's id with two digits added; a level's id is its chapter's id
// with two digits added.
struct WaveInfo {
  // For example, chapter 3 can have level 305, whose waves are 30501, 30502 and so on. So waveId /
  // 100 gives the level and waveId / 10000 the chapter.
  int32_t waveId = 0;
  int32_t num = 0;  // number of fights used today
  int32_t resetTimes = 0;
  int32_t star = 0;   // the player's best result; 0: not won yet
  int32_t isPvp = 0;  // 1: the duel before the wave was won
  int64_t stationedHeroKey = 0;
  Extension extension;
};
struct WaveLevelInfo {
  int32_t levelId = 0;
  int32_t levelStar = 0;
  Extension extension;
};
// The order gives the numbers 0 to 3. CAN_NOT_GET must stay first, because GiftInfo starts with
// state{}, which is 0: a box that nobody has filled in can't be taken. A value put in between
// would change the meaning of those behind it.
enum class EmAwardState { CAN_NOT_GET, CAN_GET, ALREADY_GET, NONE };
struct GiftInfo {
  int32_t giftId = 0;  // number of the box, from 1 to 3
  EmAwardState state{};
  Extension extension;
};
struct EliteWaveGiftInfo {
  int32_t chapterId = 0;
  std::vector<GiftInfo> giftInfoList;
  Extension extension;
};
struct WarFirstKillInfo {
  int32_t waveId = 0;
  std::string roleName, clubFlag;
  Extension extension;
};
// Bundles the rewards of one fight, so that GC_War_End_Msg can keep several fights apart. Three
// sweeps give three of these, each with a list of its own.
struct RewardsInfo {
  std::vector<RewardData> rewardDataList;
  Extension extension;
};

struct GC_War_Start_Msg {
  // A message without answers often bears the number after its request, as 13608 does for 13607.
  // This one is two away from 13600, so the link is written down.
  static constexpr int16_t wireId = 13602, answers[] = {13600};
  int32_t feedback = 0;
  int64_t secrId = 0;
  int32_t waveId = 0;
  std::vector<HeroHelpInfo> heroHelpInfoList;  // heroes lent for this fight
  Extension extension;
};
struct GC_War_Xtreme_Info_Msg {
  static constexpr int16_t wireId = 13603;
  int32_t feedback = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  std::vector<WaveInfo> WaveInfoList;
  std::vector<EliteWaveGiftInfo> eliteWaveGiftList;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
struct GC_War_HardWave_Info_Msg {
  static constexpr int16_t wireId = 13618;
  int32_t feedback = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  std::vector<WaveInfo> WaveInfoList;
  // The hard waves use the same struct for their boxes as the elite waves. Only the name of the
  // list differs, so a change to EliteWaveGiftInfo affects both kinds.
  std::vector<EliteWaveGiftInfo> hardWaveGiftList;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
// Four messages have the same fields and differ only in their number. As the number is a template
// argument, each alias is a type of its own, and a handler for one doesn't receive another by
// mistake of type.
template <int16_t number>
struct WavesMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  std::vector<WaveInfo> WaveInfoList;
  Extension extension;
};
using GC_UpdateWar_Xtreme_Info_Msg = WavesMsg<13604>;
using GC_UpdateWar_HardWave_Info_Msg = WavesMsg<13619>;
using GC_QuickIncome_StationedInfo_Msg = WavesMsg<13650>;
using GC_QuickGarrison_StationedInfo_Msg = WavesMsg<13656>;
struct GC_War_End_Msg {
  // 13600 also stands in the answers of GC_War_Start_Msg. Whoever sends CG_War_Start must
  // therefore be ready for either message: the start of a fight, or at once its end.
  // CG_War_Sweeps, CG_War_End and CG_War_Report are answered here too.
  static constexpr int16_t wireId = 13606, answers[] = {13600, 13601, 13605, 13704, 13712, 13800, 14410};
  int32_t feedback = 0;
  int32_t win = 0;
  int32_t isFast = 0;  // 1: the wave was swept instead of fought
  int32_t waveId = 0;
  int32_t num = 0;  // number of fights used today
  // The result of this one fight, whereas WaveInfo::star holds the player's best.
  int32_t star = 0;
  std::vector<RewardsInfo> RewardsList;  // rewards of the fight, or of each sweep
  Extension extension;
};
struct GC_War_Info_Msg {
  static constexpr int16_t wireId = 13608;
  int32_t feedback = 0;
  int32_t LevelId = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  std::vector<HeroXYInfo> HeroXYInfoList, eliteHeroXYInfoList;
  std::vector<GiftInfo> GiftInfoList;
  std::vector<WaveInfo> WaveInfoList;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
struct GC_War_getReward_Msg {
  static constexpr int16_t wireId = 13612;
  int32_t feedback = 0;
  int32_t LevelId = 0, rewardId = 0;
  Extension extension;
};
// Like WavesMsg, but for a single wave. The member has the same name as its type, so the type is
// written with a leading :: to name the global struct.
template <int16_t number>
struct WaveMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  ::WaveInfo WaveInfo;
  Extension extension;
};
using GC_Reset_WaveInfo_Msg = WaveMsg<13614>;
using GC_Update_WavePvp_Msg = WaveMsg<13626>;
struct GC_UpdateEliteWar_Gift_Info_Msg {
  static constexpr int16_t wireId = 13617;
  int32_t feedback = 0;
  std::vector<EliteWaveGiftInfo> eliteWaveGiftList;
  Extension extension;
};
struct GC_UpdateHardWave_Gift_Info_Msg {
  static constexpr int16_t wireId = 13621;
  int32_t feedback = 0;
  std::vector<EliteWaveGiftInfo> hardWaveGiftList;
  Extension extension;
};
struct GC_UpdateFirstKill_Info_Msg {
  static constexpr int16_t wireId = 13623;
  int32_t feedback = 0;
  std::vector<WarFirstKillInfo> warFirstKillInfoList;
  Extension extension;
};
struct GC_UpdateMaxWaveCount_Info_Msg {
  static constexpr int16_t wireId = 13624;
  int32_t feedback = 0;
  int32_t maxWaveId = 0, fightNum = 0;
  Extension extension;
};
struct GC_War_Level_Msg {
  static constexpr int16_t wireId = 13640;
  int32_t feedback = 0;
  // Despite its name this list holds levels with their stars, not waves.
  std::vector<WaveLevelInfo> WaveInfoList;
  Extension extension;
};
struct GC_War_Update_Level_Msg {
  static constexpr int16_t wireId = 13641;
  int32_t feedback = 0;
  // A WaveLevelInfo again, unlike the member of the same name in WaveMsg. It updates one entry of
  // the kind that GC_War_Level_Msg lists.
  WaveLevelInfo WaveInfo;
  Extension extension;
};
// A hero who is stationed at a nightmare wave and earns rewards.
struct GC_Update_StationedInfo_Msg {
  // Asking for the state and collecting the income bring the same message, so after either request
  // the receiver can replace all it knows about this stationed hero.
  static constexpr int16_t wireId = 13648, answers[] = {13646, 13647};
  int32_t feedback = 0;
  int32_t waveId = 0;
  // Spelt with a small k, unlike stationedHeroKey in WaveInfo. A search for one spelling doesn't
  // find the other.
  int64_t stationedHerokey = 0;
  int64_t incomeCd = 0;
  int32_t stationedIncome = 0;  // bonus in percent
  int32_t timeId = 0;           // a row of BattleHardAddTemplateVO
  std::vector<RewardData> crrIncomeList;
  Extension extension;
};
struct GC_AddTime_StationedInfo_Msg {
  static constexpr int16_t wireId = 13653;
  int32_t feedback = 0;
  int32_t waveId = 0, timeId = 0;
  Extension extension;
};
// The idle rewards.
struct GC_On_Hook_Info_Msg {
  static constexpr int16_t wireId = 13660;
  int32_t feedback = 0;
  int64_t beginTime = 0, switchTime = 0;
  int32_t waveId = 0;
  // The two lists match the rewardType of CG_Get_On_Hook_Reward: 0 stands for res and 1 for items,
  // so each is collected by a request of its own.
  std::vector<RewardData> res, items;
  Extension extension;
};
struct GC_Get_On_Hook_Reward_Msg {
  static constexpr int16_t wireId = 13662;
  int32_t feedback = 0;
  std::vector<RewardData> rewardDataList;
  Extension extension;
};
struct GC_War_Hero_In_Msg {
  static constexpr int16_t wireId = 13610;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Get_War_Star_Reward_Msg {
  static constexpr int16_t wireId = 13668;
  int32_t feedback = 0;
  Extension extension;
};
struct GC_Show_War_Star_Reward_Msg {
  static constexpr int16_t wireId = 13670;
  int32_t feedback = 0;
  std::vector<int32_t> ids;
  Extension extension;
};
struct GC_War_Report_Msg {
  static constexpr int16_t wireId = 13801;
  int32_t feedback = 0;
  int16_t errorLevel = 0;
  int32_t waveId = 0;
  Extension extension;
};

// The numbers for heroes and monsters of a fight that is only reported in numbers.
struct HerosInfo {
  int64_t heroKey = 0;
  int32_t attack = 0, speed = 0, rang = 0, SkillId = 0, Skill = 0;
  Extension extension;
};
struct KillInfo {
  int32_t monsterId = 0, num = 0, skillId = 0, skillNum = 0;
  Extension extension;
};
// Confirmations of the steps of a fight. The client doesn't wait for them.
struct GC_GetInto_Fight_Scene_Msg {
  // The three aliases below name this very type, not copies of it. Overloads or templates can't
  // tell the four confirmations apart, and a field added here appears in all of them. There is no
  // wireId either, so code can't read one from the type.
  int32_t feedback = 0;
  Extension extension;
};
using GC_Leave_Fight_Scene_Msg = GC_GetInto_Fight_Scene_Msg;
using GC_Start_Fight_Msg = GC_GetInto_Fight_Scene_Msg;
using GC_Restart_Fight_Msg = GC_GetInto_Fight_Scene_Msg;

namespace BattleFieldDataCenter {
// The server's last judgement, kept until a result screen has shown it.
extern PerPlayer<std::optional<GC_War_End_Msg>> battleJieSuanMsg;
}  // namespace BattleFieldDataCenter

// Replies that bring nothing but their result code.
using GC_Change_On_Hook_WaveId_Msg = BareReply<13664>;

// Each constant describes one request: its number, then the types of its arguments, with their
// names in braces. Names and types must agree in count and order, since they are written
// separately. CG_War_Hero_In, for instance, has three types and three names, and CG_On_Hook_Info
// has neither.
class WarCGMessage : CGMessage {
 public:
  static constexpr Request<13600, int32_t, int32_t, int32_t> CG_War_Start{"isFast", "waveId", "num"};
  static constexpr Request<13601, int32_t, int32_t, int32_t> CG_War_Sweeps{"isFast", "waveId", "num"};
  // Sends the fight as numbers only, with a HerosInfo for each hero and a KillInfo for the
  // monsters. CG_War_Report instead takes one whole report.
  static constexpr Request<13605, int32_t, int32_t, std::vector<HerosInfo>, std::vector<KillInfo>> CG_War_End{"secrId", "waveId",
                                                                                                              "heroes", "kills"};
  static constexpr Request<13607, int32_t> CG_War_Info{"LevelId"};
  static constexpr Request<13609, int32_t, int32_t, std::vector<HeroXYInfo>> CG_War_Hero_In{"LevelId", "waveId",
                                                                                            "HeroXYInfoList"};
  static constexpr Request<13611, int32_t, int32_t> CG_War_getReward{"LevelId", "rewardId"};
  static constexpr Request<13613, int32_t> CG_Reset_WaveInfo{"waveId"};
  static constexpr Request<13615> CG_Buy_EliteWaveTimes{};
  static constexpr Request<13616, int32_t, int32_t> CG_EliteWar_getReward{"chapterId", "rewardId"};
  static constexpr Request<13620, int32_t, int32_t> CG_HardWave_getReward{"chapterId", "rewardId"};
  static constexpr Request<13622> CG_Buy_HardWaveTimes{};
  static constexpr Request<13625, int32_t> CG_Pvp_CheckInfo{"waveId"};
  static constexpr Request<13646, int32_t> CG_Show_StationedInfo{"waveId"};
  static constexpr Request<13647, int32_t> CG_Income_StationedInfo{"waveId"};
  // Names no wave, as does CG_QuickGarrison_StationedInfo. The messages 13650 and 13656 bring a
  // list of waves, where CG_Income_StationedInfo deals with one.
  static constexpr Request<13649> CG_QuickIncome_StationedInfo{};
  static constexpr Request<13651, int32_t, int64_t> CG_StationedInfo{"waveId", "heroKey"};
  static constexpr Request<13652, int32_t, int32_t> CG_AddTime_StationedInfo{"waveId", "timeId"};
  static constexpr Request<13654, int32_t> CG_Cancel_StationedInfo{"waveId"};
  static constexpr Request<13655> CG_QuickGarrison_StationedInfo{};
  static constexpr Request<13659> CG_On_Hook_Info{};
  static constexpr Request<13661, int32_t> CG_Get_On_Hook_Reward{"rewardType"};  // 0: resources, 1: items
  static constexpr Request<13663, int32_t, std::vector<int64_t>> CG_Change_On_Hook_WaveId{"waveId", "heroKeys"};
  static constexpr Request<13669> CG_Show_War_Star_Reward{};
  // Takes several ids in one request, although the argument's name is singular.
  static constexpr Request<13667, std::vector<int32_t>> CG_Get_War_Star_Reward{"id"};

  // For fights that the client plays.
  static constexpr Request<13657, int32_t> CG_GetInto_Fight_Scene{"waveId"};
  static constexpr Request<13673, int32_t, int32_t, std::vector<int32_t>> CG_Start_Fight{"waveId", "heroStationedNum",
                                                                                         "heroStationedPosList"};
  static constexpr Request<13675, int32_t> CG_Restart_Fight{"waveId"};
  static constexpr Request<13671, int32_t> CG_Leave_Fight_Scene{"waveId"};
  static constexpr Request<13800, CG_War_Report_Msg> CG_War_Report{"report"};
};

// Reports the end of a fight. If the server refuses it is sent once more, because otherwise the player would lose the result.
void TellResult(const std::function<Asked()>& tell);
