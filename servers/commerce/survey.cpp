#include "servers/commerce/activities.h"
#include "servers/game.h"

ON(30012) {
  CountForActivities(ActivityTypes::SURVEY);
  Reply(30013, Done{});
}
