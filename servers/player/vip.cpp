/*
 * Derives the VIP level from the points, lets the player hide it, and gives one gift bag a day
 * according to the level. Mark sets the red point from the gift's state and the level, so it is
 * called again wherever one of the two changes here: at a new level, on a new day and after
 * drawing.
 */
#include "staticdata/commerce/vip.h"
#include "player/role_records.h"
#include "player/vip_messages.h"
#include "servers/game.h"
#include "servers/guidance/red_points.h"
#include "servers/player/bag.h"
#include "servers/refused.h"
#include "staticdata/static_data_center.h"

namespace {
struct VipGift {
  bool isTaken = false;  // today
};
// 0 means that the level has no daily gift.
int GiftOf(const RoleInfoBean& role) {
  auto row = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(role.vipLv);
  return row ? row->vipDailyGift : 0;
}
void Mark(const VipGift& gift, const RoleInfoBean& role) {
  constexpr int waits = 13;
  SetRedPoint(waits, !gift.isTaken && GiftOf(role) > 0);
}
}  // namespace

// The VIP level follows from the points.
CHANGED(RoleInfoBean& role, const VipGift& gift) {
  int before = role.vipLv;
  // The maximum makes the order of the rows unimportant and never lowers a level: a role at level
  // 5 whose points earn 3 stays at 5.
  for (auto* row : VipTemplateVODataCenter::Rows())
    if (role.vipIntegral >= row->vipIntegral) role.vipLv = std::max(role.vipLv, row->vipLv);
  if (role.vipLv > before) Mark(gift, role);
}

ON(VipCGMessage::CG_VipSwitch, RoleInfoBean& role, int32_t hidden) {
  role.vipSwitch = hidden != 0;
  Reply(GC_VipSwitch_Msg{.vipSwitch = role.vipSwitch});
}

EVERY_DAY(VipGift& gift, const RoleInfoBean& role) {
  gift = {};
  Mark(gift, role);
}
AT_LOGIN(const VipGift& gift, const RoleInfoBean& role) { Mark(gift, role); }
ON(VipCGMessage::CG_Show_VipDailyGift, const VipGift& gift) { Reply(GC_Show_VipDailyGift_Msg{.isDraw = gift.isTaken}); }
ON(VipCGMessage::CG_Draw_VipDailyGift, VipGift& gift, const RoleInfoBean& role) {
  int bag = GiftOf(role);
  if (gift.isTaken || bag < 1) return Reply(GC_Draw_VipDailyGift_Msg{.feedback = Refused::AlreadyTaken});
  gift.isTaken = true;
  GiveAndShow({{ItemKinds::GoodieBag, bag, 1}});
  Mark(gift, role);
  Reply(GC_Draw_VipDailyGift_Msg{.isDraw = 1});
}
