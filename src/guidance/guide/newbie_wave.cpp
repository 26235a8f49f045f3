// The first fight of all. The client plays it without the server, so that nothing stands between a new player and the game.
#include "battle/level/level_manager_battle.h"
#include "battle/war_messages.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/progress_messages.h"
#include "net/data_bus.h"

namespace BeginnersGuideLogic {
// Right after the login the heroes who fight are still on their way.
static void Begin(const Args&) {
  DynamicDataCenter::RemoveCallBack(EmDataType::HERO_DATA_LIST, Begin);
  Main::StartBattleScene(Main::NORMAL_BATTLE, NEWBE_WAVE2_ID);
}
void EnterNewbeWave() { DynamicDataCenter::RequestData(EmDataType::HERO_DATA_LIST, Begin, true); }

void SendTerranoLogNewWarDialog(int dialogId) {
  constexpr int noStepYet = 10;
  if (Main::waveID != NEWBE_WAVE2_ID || Main::curState != Main::GS_BATTLE_PVE || !guide->guideData) return;
  GuideProgressCGMessage::CG_Sync_Newguide(guide->guideData->step >= 1 ? guide->guideData->step : noStepYet, dialogId, false);
}

// The server gives the diamonds when it hears of this progress.
static void CheckFinishNewWave() {
  constexpr int fought = 120;
  if (!guide->guideData || guide->guideData->step >= fought) return;
  PauseGuide();
  guide->curGroup = guide->interruptRecoveryGroup = nullptr;
  SetCurGuideStatusOnSvr(fought, 1);
}
static void EndNewbieWave() {
  constexpr int nextWave = 10101, allStars = 3;
  CheckFinishNewWave();
  DialogueLogic::SetOpenNewWaveDlg(nextWave);
  RewardData diamonds{.rewardKind = ItemKinds::Diamond, .rewardCount = 100};
  LevelManagerBattle::OnReceivePveBattleRecord(
      {.feedback = 1000, .win = 1, .waveId = NEWBE_WAVE2_ID, .star = allStars, .RewardsList = {{.rewardDataList = {diamonds}}}});
}
[[maybe_unused]] static const bool endsFirstFight = (LevelManagerBattle::endNewbieWave = EndNewbieWave, true);
}  // namespace BeginnersGuideLogic
