#pragma once
#include "servers/game.h"

// Messages of the present player to all.
void PostRedPacket(int64_t key);
void LeaveRedPacket(GameServer::Player& from, int64_t key);  // of another player, for those who log in later
// An invitation from this player to his team.
void PostInvitation(GameServer::Player& player, int channel, int64_t team, int32_t level);
void PostWords(const std::string& words);
void PostDonation(int32_t fragment);  // a request to the club for a hero's fragments
