#pragma once
#include <functional>
#include <string>

#include "player/world_chat.h"

// Translates other players' chat lines into the player's language. This is done by a messaging service. The game server provides
// the token for the login there.
namespace RtmTool {
using TextCallback = std::function<void(const std::string* text)>;  // null: it failed

void StartRtm();  // does nothing if it has started already
void RequestRtmToken();
void ConnectRtm(int64_t uid, const std::string& token);
void SwichLanguage();  // later translations use the new language of the interface
void Translate(const std::string& srcMessage, TextCallback callback, const std::string& srcLanguage = "");
// The result is a UseHornContentTranslated event with the text, the line's id and its channel. The text is empty if the
// translation failed.
void TranslateHorn(const std::string& srcMessage, int32_t hornId, EmTalkMsgType talkType);
void StopRtm();
void CloseRtm();       // forgets the login and all open translations
void TestTranslate();  // for developers: writes a test translation to the log
}  // namespace RtmTool
