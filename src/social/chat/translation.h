#pragma once
#include <functional>
#include <string>

#include "player/world_chat.h"

// Brings other players' lines into the player's language, by a messaging service that the game server lets the player use: it
// hands out a token, with which the player logs in there.
namespace RtmTool {
using TextCallback = std::function<void(const std::string* text)>;  // null: it failed

void StartRtm();  // unless that has been done
void RequestRtmToken();
void ConnectRtm(int64_t uid, const std::string& token);
void SwichLanguage();  // what is translated from now on comes in the interface's language
void Translate(const std::string& srcMessage, TextCallback callback, const std::string& srcLanguage = "");
// The answer is a UseHornContentTranslated event: the text, the line's id and its channel; an empty text when it failed.
void TranslateHorn(const std::string& srcMessage, int32_t hornId, EmTalkMsgType talkType);
void StopRtm();
void CloseRtm();       // everything begins anew
void TestTranslate();  // for developers; the log says how it went
}  // namespace RtmTool
