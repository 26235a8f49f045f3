#include "servers/social/residents.h"

#include "servers/accounts.h"

bool LivesHere(Player& player) { return player.Get<Admission>().account == 0; }
int64_t SinceLogin(Player& player) {
  constexpr int64_t hour = 3'600'000;
  if (LivesHere(player)) return player.id % 3 * player.id % 7 * hour;  // some are there, others come and go
  return Now() - player.Get<Admission>().login;
}
