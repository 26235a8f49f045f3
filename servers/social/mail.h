#pragma once
#include "servers/game.h"
#include "social/mail/mail_data_center.h"
#include "ui/rewards.h"

// Puts a mail into a player's box, as written now unless it says when; title and text are keys. What comes with it is granted
// when the player takes it:
//   SendMail(player, {.title = "Mail_Title", .content = "Mail", .rewardDataList = Rewards(row->rewards)});
void SendMail(Player& to, Email mail);
// Pay that comes each day, or with each round. As long as nobody has opened its mail, the next one is put into it: whoever was
// away for long finds one.
void SendPay(Player& to, Email mail);
// The same for what is won again and again, but the text says what that was: only equal ones are put together.
void SendWon(Player& to, Email mail);
// What a player has earned in something that is over, and never took, is sent after him.
void SendLeft(Player& to, const std::string& title, const std::vector<RewardSlot>& left);
