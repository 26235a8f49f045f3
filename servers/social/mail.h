#pragma once
#include "servers/game.h"
#include "social/mail/mail_data_center.h"
#include "ui/rewards.h"

// Sends a mail to a player, dated now unless it has a time. Title and text are keys of texts. The player gets the rewards when he
// takes them:
//   SendMail(player, {.title = "Mail_Title", .content = "Mail", .rewardDataList = Rewards(row->rewards)});
void SendMail(Player& to, Email mail);
// Sends a reward that comes every day or every round. If the last mail hasn't been opened yet the new reward is added to it, so a
// player who was away for long finds only one mail.
void SendPay(Player& to, Email mail);
// The same for repeated prizes whose text tells what was won. Only mails with the same text are combined.
void SendWon(Player& to, Email mail);
// Sends rewards that a player hasn't taken before something has ended.
void SendLeft(Player& to, const std::string& title, const std::vector<RewardSlot>& left);
