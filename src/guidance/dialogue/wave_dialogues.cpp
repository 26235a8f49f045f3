// Dialogues that play during a fight.
#include "battle/level/level_manager_battle.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"

// Chooses and plays the dialogue for a moment of a fight. The level managers ask through the
// handlers at the end, and TryOpenDialog goes through the wave's rows. This function reads the
// column that belongs to the moment, with 0 for no dialogue.
static int DialogueOf(const WaveDialogueTemplateVO& row, EmDialogueType type, int monsterID) {
  switch (type) {
    case EmDialogueType::enterBattleDlg:
      return row.enterWar;
    case EmDialogueType::startBattleDlg:
      return row.warBegan;
    case EmDialogueType::battlingDlg:
      // The list holds a monster and its dialogue: {12, 340} gives 340 for monster 12 and 0 for
      // another.
      return row.waring.size() > 1 && row.waring[0] == monsterID ? row.waring[1] : 0;
    case EmDialogueType::battleWinDlg:
      return row.warEnd;
    case EmDialogueType::animEndDlg:
      return row.animEnd;
    default:
      return 0;
  }
}
static bool TryOpenDialog(int waveID, EmDialogueType dialogType, int monsterID) {
  if (dialogType == EmDialogueType::enterBattleDlg) DialogueLogic::PlayWaveOpenDialogue();
  // Whether the first row with a dialogue counts, and not the last one.
  bool firstCounts = dialogType == EmDialogueType::battlingDlg || Main::IsInPvpBattle();
  int dialogue = 0;
  // If the rows give 0, 5 and 7, then 5 plays when the first counts, otherwise 7.
  for (auto& row : StaticDataCenter::GetWaveDialogues(waveID))
    if (int own = DialogueOf(*row, dialogType, monsterID); own > 0 && (dialogue == 0 || !firstCounts)) dialogue = own;
  return DialogueLogic::PlayDialog(dialogue, true);
}
ANSWERS(LevelManagerBattle::tryOpenDialog, TryOpenDialog);
ANSWERS(LevelManagerPVP::playDialogue, [](int waveID, EmDialogueType type) { TryOpenDialog(waveID, type, 0); });
ANSWERS(LevelManagerBattle::playDialog, [](int dialogID) { DialogueLogic::PlayDialog(dialogID, true); });
