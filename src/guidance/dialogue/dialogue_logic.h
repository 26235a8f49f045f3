#pragma once
#include "core/common_define.h"
#include "core/held.h"
#include "staticdata/shared/dialogues.h"

// Plays the dialogues of DialogueTemplateVO, one at a time. Each tap shows the next line. The beginners' guide is told of each
// line.
namespace DialogueLogic {
// Returns false if the dialogue doesn't exist or another one is playing. In the second case it plays afterwards; only the last
// request is kept. `ended` is called at the end of the dialogue, or at once if it doesn't exist.
bool PlayDialog(int dialogID, bool pauseGame, VoidDelegate ended = nullptr);
void FinishDialogImmediatly(bool callback);
bool IsPlaying();
bool IsPlaying(int dialogID);  // whether this dialogue is playing
Held Hold(int dialogID);       // ends the dialogue without calling `ended` when the Held is released
// A bubble is a dialogue beside the running game. A bubble of the guide gives way to any other dialogue.
bool IsBubble();
bool IsBubble(int dialogID);

Row<DialogueTemplateVO> CurrentLine();
void GoOn();              // shows the next line, or ends the dialogue after the last
void Choose(int answer);  // answer: 0 to 2

// Keeps the opening dialogue of a wave that the player has just unlocked. It plays when the city or a fight starts next.
void SetOpenNewWaveDlg(int waveID);
void PlayWaveOpenDialogue();
}  // namespace DialogueLogic
