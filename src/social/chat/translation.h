#pragma once
#include "player/world_chat.h"

// Brings other players' lines into the player's language, by a service that the game server lets the player use.
namespace RtmTool {
void StartRtm();  // gets the player's token, unless it is there
// The answer is a UseHornContentTranslated event: the text, the line's id and its channel; an empty text when it failed.
void TranslateHorn(const std::string& text, int32_t hornId, EmTalkMsgType talkType);
}  // namespace RtmTool
