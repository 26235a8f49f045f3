#pragma once
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

namespace RoleDataCenter {
// What the player's VIP level lets him do.
inline Row<VipPrivilegeTemplateVO> GetVipPrivilegeTemplateVo() {
  return StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Info().vipLv);
}
}  // namespace RoleDataCenter
