/*
 * Tells residents from players with an account, which is any account number but 0, and estimates
 * how long someone has been away.
 */
#include "servers/social/residents.h"

#include "servers/accounts.h"
#include "servers/realm.h"

bool LivesHere(Player& player) { return player.Get<Admission>().account == 0; }
Player* AccountOf(int64_t key) {
  auto player = Players().find(key);
  return player == Players().end() || LivesHere(player->second) ? nullptr : &player->second;
}
int64_t SincePlaying(Player& player) {
  // Worked out from left to right: id 5 gives 5 % 3 = 2, 2 * 5 = 10, 10 % 7 = 3, so three hours.
  if (LivesHere(player)) return player.id % 3 * player.id % 7 * hour;  // an invented time: some residents are online, others not
  return Now() - std::max(player.Get<Admission>().login, Realm::Running().lastRequests[player.id]);
}
