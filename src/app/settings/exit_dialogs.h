#pragma once

// Asks whether to leave the game, and reminds the player of what would be lost meanwhile.
void OpenExitDialog();
