#pragma once
#include <string>

namespace Main {
void EnterGame();  // after the game server has let the player in
// The game's day begins at 5 o'clock in the server's time zone. Then every player has to log in again.
void CheckLoginOutOnTimeFive();
void CheckLoginOutCallBack(double time, const std::string& key);  // `time`: milliseconds until then
}  // namespace Main
