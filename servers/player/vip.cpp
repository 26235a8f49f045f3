#include "player/role_records.h"
#include "player/vip_messages.h"
#include "servers/game.h"

ON(13678, RoleInfoBean& role, int32_t hidden) {
  role.vipSwitch = hidden != 0;
  Reply(13679, GC_VipSwitch_Msg{.vipSwitch = role.vipSwitch});
}
