#pragma once
#include <string>

namespace Main {
void EnterGame();  // the game server has let the player in
// The game's day begins at 5 o'clock by the server's zone; then everyone logs in anew.
void CheckLoginOutOnTimeFive();
void CheckLoginOutCallBack(double time, const std::string& key);  // so many milliseconds before that
}  // namespace Main
