#pragma once

namespace Main {
// Returns to the login screen from anywhere in the game and clears the player's data. Does nothing while a scene loads.
// `sendToServer` tells the game server; `clearPreUser` forgets the account, so that it isn't logged in automatically.
void ReturnTOLogin(bool sendToServer, bool clearPreUser);
void ClearLastUserData();  // clears the player's data in every feature
}  // namespace Main
