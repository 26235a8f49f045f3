// Handles what the game server tells about the campaign.
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/lent_heroes.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/daily/ids.h"
#include "pve/ids.h"
#include "scene/game_state.h"
#include "ui/panel.h"

using namespace BattleFieldDataCenter;

namespace WarGCHandler {

// The reset must come before the scene starts: GC_War_End refuses a result whose wave ID equals
// that of a result still held, so a second fight on the same wave would otherwise lose its result.
static void GC_War_Start(const GC_War_Start_Msg& message) {
  battleJieSuanMsg->reset();  // drops a result that came too late for the last fight
  Main::StartBattleScene(campaignFight, message.waveId);
  HeroDataCenter::SetHeroHelpList(message.heroHelpInfoList);
}
constexpr int daily = 1000000;  // from this id on, waves don't belong to the campaign
// The map can be opened from a club's hall too: sweeps there belong to the campaign, fights to the club.
static bool IsOfCampaign(const GC_War_End_Msg& result) {
  bool isOfClub = Main::IsInClub() || Main::IsInClubBattle() || Main::IsInClubPveBattle() || Main::IsInClubPvpBattle();
  // Being in a club or in the highest PvE battle rules out fights only. With isFast 1, wave 10103
  // counts as the campaign's even in a club's hall; with isFast 0 it doesn't. Wave 0 and IDs from
  // 1000000 on are refused either way.
  bool isElsewhere = result.isFast != 1 && (isOfClub || Main::IsInWarHighestPveBattle());
  return result.waveId != 0 && result.waveId < daily && !isElsewhere;
}
// Takes the results of fights and sweeps alike. The wave's state is updated first, so the panel or
// battle that gets the result afterwards finds the new state.
static void GC_War_End(const GC_War_End_Msg& result) {
  bool isSweep = result.isFast == 1;
  if (IsOfCampaign(result)) UpdateWaveInfo(result);
  // The win may have moved the idle heroes to another wave.
  if (IsOfCampaign(result) && result.win && !isSweep) HangUpDataCenter::AskAnew();
  // A sweep has no battle to finish, so it ends here with its result panel and never touches
  // battleJieSuanMsg.
  if (isSweep) {
    // IDs from 1000000 up to 1999999 open the daily panel. Others, such as 10103 or 2000000, open
    // the campaign's.
    bool isTrial = result.waveId >= daily && result.waveId < 2 * daily;
    OpenPanel(isTrial ? UIPanelDefine::DailySaoDangResultPanel : UIPanelDefine::FbSaoDangResultpanel, result);
    return;
  }
  // A result for the wave whose result is still held is taken for a repeat and dropped.
  if (*battleJieSuanMsg && (*battleJieSuanMsg)->waveId == result.waveId) return Log::Error("GC_War_End has received!");
  if (Main::IsInPveBattle())
    LevelManagerBattle::OnReceivePveBattleRecord(result);
  else
    *battleJieSuanMsg = result;  // the result of a duel whose replay hasn't been shown yet
}

// Replaces the whole list, while GC_War_Update_Level passes on a single entry.
static void GC_War_Level(const GC_War_Level_Msg& message) {
  campaign->levelStars = message.WaveInfoList;
  Changed();
}
static void GC_War_Update_Level(const GC_War_Update_Level_Msg& message) { UpdateNormalBattleInfo(message.WaveInfo); }
static void GC_War_Info(const GC_War_Info_Msg& message) { SetBattleFieldLevelInfo(message); }
// The full state of the elite waves. The values fill SpecialWaves by position, so their order must
// follow its fields; whatever was known before is overwritten.
static void GC_War_Xtreme_Info(const GC_War_Xtreme_Info_Msg& message) {
  campaign->elite = {message.WaveInfoList, message.eliteWaveGiftList, message.warFirstKillInfoList, message.maxWaveId,
                     message.fightNum};
  Changed();
}
// Same layout as for the elite waves, but kept apart under nightmare.
static void GC_War_HardWave_Info(const GC_War_HardWave_Info_Msg& message) {
  campaign->nightmare = {message.WaveInfoList, message.hardWaveGiftList, message.warFirstKillInfoList, message.maxWaveId,
                         message.fightNum};
  Changed();
}
// Merges single waves into the known ones and leaves the others as they are. Changed() comes once
// after the loop, so listeners see the finished state; it is called for an empty list too.
static void UpdateWaves(SpecialWaves& known, const std::vector<WaveInfo>& waves) {
  for (auto& wave : waves) UpdateSpecialWave(known, wave);
  Changed();
}
static void GC_UpdateWar_Xtreme_Info(const GC_UpdateWar_Xtreme_Info_Msg& message) {
  UpdateWaves(campaign->elite, message.WaveInfoList);
}
static void GC_UpdateWar_HardWave_Info(const GC_UpdateWar_HardWave_Info_Msg& message) {
  UpdateWaves(campaign->nightmare, message.WaveInfoList);
}
// Keeps one entry per chapter: the old one is erased before the new one is added. With chapters 1
// and 2 known, news of chapter 1 leaves the order 2, 1, so nothing may rely on the order. If a
// message names a chapter twice, the later entry stays.
static void UpdateGifts(SpecialWaves& known, const std::vector<EliteWaveGiftInfo>& gifts) {
  for (auto& gift : gifts) {
    std::erase_if(known.gifts, [&](auto& old) { return old.chapterId == gift.chapterId; });
    known.gifts.push_back(gift);
  }
  Changed();
}
static void GC_UpdateEliteWar_Gift_Info(const GC_UpdateEliteWar_Gift_Info_Msg& message) {
  UpdateGifts(campaign->elite, message.eliteWaveGiftList);
}
static void GC_UpdateHardWave_Gift_Info(const GC_UpdateHardWave_Gift_Info_Msg& message) {
  UpdateGifts(campaign->nightmare, message.hardWaveGiftList);
}
static void GC_War_getReward(const GC_War_getReward_Msg& message) { UpdateLevelStarAlreadyGetStateInfo(message); }
// Shares OnWaveReseted with GC_Update_WavePvp; only the flag tells the two cases apart.
static void GC_Reset_WaveInfo(const GC_Reset_WaveInfo_Msg& message) { OnWaveReseted(message.WaveInfo, true); }
static void GC_Update_WavePvp(const GC_Update_WavePvp_Msg& message) { OnWaveReseted(message.WaveInfo, false); }
static void GC_UpdateFirstKill_Info(const GC_UpdateFirstKill_Info_Msg& message) {
  for (auto& kill : message.warFirstKillInfoList) UpdateFirstKill(kill);
  Changed();
}
// The wave's row decides which progress is meant: normal waves have their own two fields, the
// others store theirs in the group that Special picks. A wave that the tables don't know is
// ignored.
static void GC_UpdateMaxWaveCount_Info(const GC_UpdateMaxWaveCount_Info_Msg& message) {
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(message.maxWaveId, true);
  if (!row) return;
  if (EnumCollection::IsNormal(*row)) {
    campaign->maxFightNormalWaveId = message.maxWaveId;
    campaign->fightNormalNum = message.fightNum;
  } else {
    Special(*row).maxFightWaveId = message.maxWaveId;
    Special(*row).fightNum = message.fightNum;
  }
}
// Keeps nothing in campaign: the message goes straight to those who follow POST_HERO_IN.
static void GC_War_Hero_In(const GC_War_Hero_In_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::POST_HERO_IN, message);
}
static void GC_Get_War_Star_Reward(const GC_Get_War_Star_Reward_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::GET_STAR_REWARD, message);
}
// The full list of star rewards already taken. FbWaveDetailPanel::ShowImportentItem looks in it to
// decide whether a reward is still on offer.
static void GC_Show_War_Star_Reward(const GC_Show_War_Star_Reward_Msg& message) {
  campaign->starRewardGotIds = message.ids;
  Changed();
}

// Heroes who are stationed at nightmare waves.
static void GC_Update_StationedInfo(const GC_Update_StationedInfo_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::BATTLE_STATION_INFO, message);
}
// An empty list brings a tip but doesn't end the handler: followers of BATTLE_STATION_GETREWARD
// are told in either case.
static void GC_QuickIncome_StationedInfo(const GC_QuickIncome_StationedInfo_Msg& message) {
  if (message.WaveInfoList.empty()) Tip("NotEnoughIdleRes");
  UpdateWaves(campaign->nightmare, message.WaveInfoList);
  DynamicDataCenter::ReceiveData(EmDataType::BATTLE_STATION_GETREWARD);
}
static void GC_QuickGarrison_StationedInfo(const GC_QuickGarrison_StationedInfo_Msg& message) {
  if (message.WaveInfoList.empty()) Tip("FbNightmareWave_NobodySent");
  UpdateWaves(campaign->nightmare, message.WaveInfoList);
}

// The idle wave.
static void GC_On_Hook_Info(const GC_On_Hook_Info_Msg& message) { HangUpDataCenter::Refresh(message); }
// Takes no message because it only announces the change, so its registration below has to name the
// message type.
static void GC_Change_On_Hook_WaveId() { Changed(); }
static void GC_Get_On_Hook_Reward(const GC_Get_On_Hook_Reward_Msg& message) {
  if (message.rewardDataList.empty()) return Tip("NotEnoughIdleRes");  // by the server's clock nothing was earned yet
  OpenPanel(UIPanelDefine::FbIdleRewardPanel, message.rewardDataList);
}
}  // namespace WarGCHandler

MESSAGES(WarGCMessage);
// Connects the handlers with their messages. On takes the message type from the handler's
// parameter, and since the handlers are static, a new one is called only once it has a line here.
void WarGCMessage::CollectObservers() {
  using namespace WarGCHandler;
  On(GC_War_Start);
  On(GC_War_Xtreme_Info);
  On(GC_UpdateWar_Xtreme_Info);
  On(GC_War_End);
  On(GC_War_Info);
  On(GC_War_getReward);
  On(GC_Reset_WaveInfo);
  On(GC_UpdateEliteWar_Gift_Info);
  On(GC_War_HardWave_Info);
  On(GC_UpdateWar_HardWave_Info);
  On(GC_UpdateHardWave_Gift_Info);
  On(GC_UpdateFirstKill_Info);
  On(GC_UpdateMaxWaveCount_Info);
  On(GC_Update_WavePvp);
  On(GC_War_Level);
  On(GC_War_Update_Level);
  On(GC_War_Hero_In);
  On(GC_Update_StationedInfo);
  On(GC_QuickIncome_StationedInfo);
  // Named without a handler, as is GC_War_Report_Msg below: nothing in WarGCHandler acts on these
  // two.
  On<GC_AddTime_StationedInfo_Msg>();
  On(GC_QuickGarrison_StationedInfo);
  On(GC_On_Hook_Info);
  On(GC_Get_On_Hook_Reward);
  On<GC_Change_On_Hook_WaveId_Msg>(GC_Change_On_Hook_WaveId);
  On(GC_Get_War_Star_Reward);
  On(GC_Show_War_Star_Reward);
  On<GC_War_Report_Msg>();
}

// IsExistLevelInfo is called for its side effect, asking for the level if it isn't known; the
// answer isn't used. Daily battles are left out.
ENTERS(GS_BATTLE_PVE, if (Main::battleType != Main::DAILY_BATTLE) IsExistLevelInfo(Main::levelID));
