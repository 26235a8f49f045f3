#pragma once
#include "core/common_define.h"
#include "core/held.h"
#include "staticdata/shared/dialogues.h"

// Plays the dialogues of DialogueTemplateVO, one at a time and a line a tap. The guide hears of each line.
namespace DialogueLogic {
// False when there is no such dialogue, or another plays; that one is followed by the last that was asked for. `ended` is called
// at its end, and at once when there is none to play.
bool PlayDialog(int dialogID, bool pauseGame, VoidDelegate ended = nullptr);
void FinishDialogImmediatly(bool callback);
bool IsPlaying();
bool IsPlaying(int dialogID);  // just this one
Held Hold(int dialogID);       // it ends with whoever holds this, and nobody is called back
// Of words beside the game, which goes on: one of the guide's gives way to whoever has something to say.
bool IsBubble();
bool IsBubble(int dialogID);

Row<DialogueTemplateVO> CurrentLine();
void GoOn();              // to the next line, or the end
void Choose(int answer);  // 0 to 2, of those that the line offers

// What a wave has to say as it becomes the player's furthest: at the next start of the city or of a fight.
void SetOpenNewWaveDlg(int waveID);
void PlayWaveOpenDialogue();
}  // namespace DialogueLogic
