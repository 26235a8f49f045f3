#include "staticdata/commerce/vip.h"
#include "player/role_records.h"
#include "player/vip_messages.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "staticdata/static_data_center.h"

// Points make the level.
CHANGED(RoleInfoBean& role) {
  for (auto* row : VipTemplateVODataCenter::Rows())
    if (role.vipIntegral >= row->vipIntegral) role.vipLv = std::max(role.vipLv, row->vipLv);
}

ON(13678, RoleInfoBean& role, int32_t hidden) {
  role.vipSwitch = hidden != 0;
  Reply(13679, GC_VipSwitch_Msg{.vipSwitch = role.vipSwitch});
}

namespace {
struct VipGift {
  bool isTaken = false;  // today
};
}  // namespace
EVERY_DAY(VipGift& gift) { gift = {}; }
ON(13642, const VipGift& gift) { Reply(13643, GC_VipDailyGift_Msg{.isDraw = gift.isTaken}); }
ON(13644, VipGift& gift, const RoleInfoBean& role) {
  auto row = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(role.vipLv);
  if (gift.isTaken || !row || row->vipDailyGift < 1) return Reply(13645, GC_VipDailyGift_Msg{.feedback = -7});
  gift.isTaken = true;
  GiveAndShow({{ItemKinds::GoodieBag, row->vipDailyGift, 1}});
  Reply(13645, GC_VipDailyGift_Msg{.isDraw = 1});
}
