/*
 * Gives a gift to players who return after at least seven days. The daily handler compares the
 * days and sets isWelcome, login announces the gift, and the request hands it out and clears the
 * mark.
 */
#include "commerce/gifts/comeback.h"
#include "commerce/activity/activity_requests.h"

#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"

COMES_UNASKED(GC_Comeback_Role_Msg);

// Welcomes players who were away for a week.

namespace {
constexpr int32_t ofAWeek = 1;  // the only kind of welcome
struct Visits {
  int64_t lastDay = 0;
  bool isWelcome = false;
};
const std::vector<RewardSlot> welcome{
    {ItemKinds::Diamond, 0, 200}, {ItemKinds::NormalItem, 50001, 10}, {ItemKinds::NormalItem, 50004, 100}};
}  // namespace

EVERY_DAY(Visits& visits) {
  constexpr int64_t away = 7;
  int64_t today = Realm::Running().Day();
  // A lastDay of 0 means no earlier visit, so new players get nothing. After day 100, day 107
  // counts as a return but 106 doesn't. The |= keeps a gift that is still waiting.
  visits.isWelcome |= visits.lastDay > 0 && today - visits.lastDay >= away;
  visits.lastDay = today;
}
AT_LOGIN(const Visits& visits) {
  if (!visits.isWelcome) return;
  Reply(GC_Comeback_Role_Msg{.status = 1, .bean = {.id = ofAWeek, .minDay = 7, .list = Shown(welcome)}});
}
ON(ActivityCGMessage::CG_Comeback_Role, Visits& visits, int32_t id) {
  if (!visits.isWelcome || id != ofAWeek) return Reply(GC_Comeback_Role_Msg{.feedback = Refused::AlreadyTaken});
  visits.isWelcome = false;
  GiveAndShow(welcome);
  Reply(GC_Comeback_Role_Msg{});
}
