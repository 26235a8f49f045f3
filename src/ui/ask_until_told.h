#pragma once
#include <functional>

#include "net/asked.h"

class Component;

// What a screen can't do without. When the server refuses to tell it, it is asked again after some seconds, and then ever more
// seldom, for as long as the screen is open:
//   AskUntilTold(*this, [] { return BossCGMessage::CG_Get_CrrBoss(); });
void AskUntilTold(Component& screen, std::function<Asked()> ask);
// What a feature can't do without, for as long as the player is there. Returns how the first try goes.
Asked AskUntilTold(std::function<Asked()> ask);
// Whether the answer that is read is to one that was asked again. The player was told of the first refusal, and not of more.
bool IsAskedAgain();
