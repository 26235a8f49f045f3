// The first fight of a new player. The client runs it without the server, so that no network problem disturbs it.
#include "battle/level/level_manager_battle.h"
#include "battle/war_messages.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/progress_messages.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "pve/campaign/battle_field_data_center.h"
#include "scene/game_state.h"

namespace BeginnersGuideLogic {
constexpr int newbieWave = LevelManagerBattle::newbieWave;

// After the login the heroes may not have arrived yet. A new player may have none, so the fight also starts without them.
static const std::string waitsForHeroes = "NewbieWave";
static void Begin(const Args&) {
  DynamicDataCenter::RemoveCallBack(EmDataType::HERO_DATA_LIST, Begin);
  TimerSchedule::RemoveSchedule(waitsForHeroes);
  if (Session::roleKey != 0) Main::StartBattleScene(BattleFieldDataCenter::campaignFight, newbieWave);
}
void EnterNewbeWave() {
  constexpr int64_t patience = 2000;
  TimerSchedule::AddSchedule(
      waitsForHeroes, [] { Begin({}); }, patience);
  DynamicDataCenter::RequestData(EmDataType::HERO_DATA_LIST, Begin, true);
}

static void Report(int point) {
  constexpr int noStepYet = 10;
  int step = guide->guideData ? guide->guideData->step : 0;
  GuideProgressCGMessage::CG_Sync_Newguide(step >= 1 ? step : noStepYet, point, false);
}
void SendTerranoLogNewWarDialog(int dialogId) {
  if (Main::waveID == newbieWave && Main::curState == Main::GS_BATTLE_PVE && guide->guideData) Report(dialogId);
}
void SendTerranoLogNewWarCreatMonster(int spanId) {
  if (Main::waveID == newbieWave) Report(spanId);
}
void SendTerranoLogCreateMonster(int spanId) { Report(spanId); }
void SendTerranoLogLoading(int loadingStep, int isEnterBack) {
  if (guide->isAllFinished || !guide->guideData) return;
  auto& at = *guide->guideData;
  auto point = MUtils::Parse<int>(MUtils::Format("{0}{1:D2}{2:D3}{3}", at.step, at.detailedStep, loadingStep, isEnterBack));
  if (point) Report(*point);  // a number that is too large would reach the server as 0, which it reads as progress
}
ANSWERS(LevelManagerBattle::monstersCome, [](int wave) {
  constexpr int lastToldOf = 10205;
  int row = wave / 100;
  if (row <= lastToldOf)
    SendTerranoLogCreateMonster(wave);
  else
    SendTerranoLogNewWarCreatMonster(wave);
});

// The server gives the diamonds when it receives this progress.
void CheckFinishNewWave() {
  constexpr int fought = 120;
  if (!guide->guideData || guide->guideData->step >= fought) return;
  Leave();
  SetCurGuideStatusOnSvr(fought, 1);
}
GC_War_End_Msg GetNewbeWaveRewards() {
  constexpr int nextWave = 10101, allStars = 3;
  DialogueLogic::SetOpenNewWaveDlg(nextWave);
  RewardData diamonds{.rewardKind = ItemKinds::Diamond, .rewardCount = 100};
  return {.feedback = 1000, .win = 1, .waveId = newbieWave, .star = allStars, .RewardsList = {{.rewardDataList = {diamonds}}}};
}
ANSWERS(LevelManagerBattle::endNewbieWave, [] {
  CheckFinishNewWave();
  LevelManagerBattle::OnReceivePveBattleRecord(GetNewbeWaveRewards());
});
}  // namespace BeginnersGuideLogic
