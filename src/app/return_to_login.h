#pragma once

namespace Main {
// Back to the login screen from anywhere in the game, with nothing of the player left; not while a scene loads. With
// `sendToServer` the game server hears of it; with `clearPreUser` the account isn't logged in again by itself.
void ReturnTOLogin(bool sendToServer, bool clearPreUser);
void ClearLastUserData();  // whatever belongs to the player, in every feature
}  // namespace Main
