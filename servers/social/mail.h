#pragma once
#include "servers/game.h"
#include "social/mail/mail_data_center.h"

// Puts a mail into a player's box; title and text are keys. What comes with it is granted when the player takes it.
void SendMail(Player& to, Email mail);
