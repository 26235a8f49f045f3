#pragma once
#include "servers/game.h"

// Lines of the player who asks, to all.
void PostRedPacket(int64_t key);
void LeaveRedPacket(GameServer::Player& from, int64_t key);                                 // his, for those who log in later
void PostInvitation(GameServer::Player& player, int channel, int64_t team, int32_t level);  // his, into a team
void PostWords(const std::string& words);
void PostDonation(int32_t fragment);  // to the club: a request for a hero's fragments
