#pragma once

namespace Main {
// Back to the login screen from anywhere in the game. With `sendToServer` the game server hears of it; with `clearPreUser` the
// account isn't logged in again by itself.
void ReturnTOLogin(bool sendToServer, bool clearPreUser);
}  // namespace Main
