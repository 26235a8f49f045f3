#pragma once
#include <functional>

#include "net/asked.h"

class Component;

// Asks the server for data that a screen or one of its pages needs. If the server refuses, it asks again after some seconds,
// then less and less often, for as long as the screen is open and shows that page:
//   AskUntilTold(*this, [] { return BossCGMessage::CG_Get_CrrBoss(); });
void AskUntilTold(Component& part, std::function<Asked()> ask);
// The same for data that a feature needs, for as long as the player is logged in. Returns the first request.
Asked AskUntilTold(std::function<Asked()> ask);
// Whether the answer that is being handled belongs to a repeated request. The player is told only of the first refusal.
bool IsAskedAgain();
