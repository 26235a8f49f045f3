/*
 * Plays a dialogue line by line: PlayDialog loads the lines, ShowLine opens the panel on the
 * current one, and GoOn or Choose moves on until End clears the state. The panel reads its text
 * through CurrentLine, so the position must be set before it opens. A request made meanwhile waits
 * in `next`, and End starts it after the finished dialogue's callback.
 */
#include "guidance/dialogue/dialogue_logic.h"

#include "battle/war_messages.h"
#include "city/level_manager_city.h"
#include "core/per_player.h"
#include "guidance/guide/beginners_guide.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"

namespace DialogueLogic {
namespace {
// A dialogID of 0 means none. `pause` is taken only when the dialogue starts, so a waiting request
// doesn't stop the game.
struct Request {
  int dialogID = 0;
  bool pauseGame = false;
  VoidDelegate ended;
  Held pause;
};
struct State {
  Request playing, next;
  std::vector<Row<DialogueTemplateVO>> lines;
  size_t at = 0;
  int waveOpenDlg = 0;
};
PerPlayer<State> state;

// The lines of a dialogue are consecutive rows of the table.
std::vector<Row<DialogueTemplateVO>> LinesOf(int dialogID) {
  std::vector<Row<DialogueTemplateVO>> all, lines;
  for (auto* row : DialogueTemplateVODataCenter::Rows()) all.emplace_back(row);
  std::ranges::stable_sort(all, {}, [](auto& row) { return row->ID; });
  // Takes the first unbroken run: if rows 1 to 4 belong to dialogues 7, 7, 8 and 7, dialogue 7 has
  // two lines.
  for (auto& row : all)
    if (row->dialogueID == dialogID)
      lines.push_back(row);
    else if (!lines.empty())
      break;
  return lines;
}
void ShowLine() {
  OpenPanel(UIPanelDefine::DialoguePanel);
  BeginnersGuideLogic::SendTerranoLogNewWarDialog(state->lines[state->at]->ID * 10000);
  auto line = CurrentLine();
  if (!line || line->dialogueType == EmDialogueKind::Tip || line->dialogueType == EmDialogueKind::EliteCopy) return;
  BeginnersGuideLogic::ProcessEvent(EmGuideEvent::DialoguePlayStarted, state->playing.dialogID);
}
void End(bool callback) {
  // Emptied first, so that IsPlaying is false and the callback can start a dialogue of its own at
  // once.
  auto over = std::exchange(state->playing, {});
  state->lines.clear();
  // `instance` is null while the game is closing.
  if (auto& screens = UIPanelManagerGlobal::instance) screens->ClosePanel(UIPanelDefine::DialoguePanel);
  over.pause = nullptr;
  if (callback && over.ended) over.ended();
  // If a dialogue started by the callback is still playing, PlayDialog puts this request back into
  // `next`.
  auto next = std::exchange(state->next, {});
  if (next.dialogID > 0) PlayDialog(next.dialogID, next.pauseGame, next.ended);
}
void TellGuide(int value) { BeginnersGuideLogic::ProcessEvent(EmGuideEvent::DialogueFinishAWord, value); }
}  // namespace

bool PlayDialog(int dialogID, bool pauseGame, VoidDelegate ended) {
  if (dialogID <= 0) return false;
  if (IsBubble()) BeginnersGuideLogic::PauseGuide();
  if (IsPlaying()) {
    Log::Error(Str("failed to play [", dialogID, "], [", state->playing.dialogID, "] is playing"));
    state->next = {.dialogID = dialogID, .pauseGame = pauseGame, .ended = std::move(ended)};
    return false;
  }
  auto lines = LinesOf(dialogID);
  if (lines.empty()) {
    Log::Error(Str("dialogID = ", dialogID, " is not found"));
    // Called here too, so that a caller waiting for the end can go on.
    if (ended) ended();
    return false;
  }
  state->playing = {.dialogID = dialogID, .pauseGame = pauseGame, .ended = std::move(ended)};
  state->lines = std::move(lines);
  state->at = 0;
  if (pauseGame) state->playing.pause = Main::Pause();
  ShowLine();
  return true;
}
void FinishDialogImmediatly(bool callback) {
  if (IsPlaying()) End(callback);
}
bool IsPlaying() { return state->playing.dialogID > 0; }
bool IsPlaying(int dialogID) { return IsPlaying() && state->playing.dialogID == dialogID; }
Held Hold(int dialogID) {
  if (!IsPlaying(dialogID)) return nullptr;
  // The address only makes the Held non-null. Its release does nothing once this dialogue is over.
  return Held(&state, [dialogID](const void*) {
    if (IsPlaying(dialogID)) FinishDialogImmediatly(false);
  });
}
bool IsBubble() {
  auto line = CurrentLine();
  return line && line->dialogueType == EmDialogueKind::Tip;
}
bool IsBubble(int dialogID) {
  auto lines = LinesOf(dialogID);
  return !lines.empty() && lines[0]->dialogueType == EmDialogueKind::Tip;
}

Row<DialogueTemplateVO> CurrentLine() { return state->at < state->lines.size() ? state->lines[state->at] : nullptr; }
void GoOn() {
  if (!IsPlaying()) return;
  // Worked out before End clears the id. The first line of dialogue 12 gives 1201.
  int word = state->playing.dialogID * 100 + static_cast<int>(++state->at);
  if (CurrentLine())
    ShowLine();
  else
    End(true);
  TellGuide(word);
}
void Choose(int answer) {
  auto line = CurrentLine();
  if (!line) return;
  int choice = std::array{line->choiceA, line->choiceB, line->choiceC}.at(static_cast<size_t>(answer));
  constexpr int kind = 10000;
  // A choice of 20015 has kind 2 and target 15. The guide's number uses 10000 here, not 100 as in
  // GoOn: the first line of dialogue 12 gives 120001.
  int target = choice % kind, word = state->playing.dialogID * kind + static_cast<int>(state->at) + 1;
  switch (static_cast<EmDialogueChoiceType>(choice / kind)) {
    case EmDialogueChoiceType::otherDlg: {
      // Copied before End drops it and then handed on, so that it is called when the chosen
      // dialogue ends.
      auto ended = state->playing.ended;
      End(false);
      PlayDialog(target, Main::IsInBattle(), ended);
      break;
    }
    case EmDialogueChoiceType::enterWave:
      WarCGMessage::CG_War_Start(0, target, 1, true);
      End(true);
      break;
    case EmDialogueChoiceType::finishCurDlg:
      End(true);
      break;
    default:
      break;
  }
  TellGuide(word);
}

void SetOpenNewWaveDlg(int waveID) {
  auto& rows = StaticDataCenter::GetWaveDialogues(waveID);
  if (!rows.empty()) state->waveOpenDlg = rows[0]->waveStart;
}
// Reset to 0 as it is read, so it is played only once. With nothing kept, PlayDialog turns the 0
// down.
void PlayWaveOpenDialogue() { PlayDialog(std::exchange(state->waveOpenDlg, 0), false); }

ANSWERS(LevelManagerCity::playPendingDialogue, PlayWaveOpenDialogue);
ANSWERS(RoleDataCenter::reachedLevel, SetOpenNewWaveDlg);
}  // namespace DialogueLogic
