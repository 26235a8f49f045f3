#pragma once
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

namespace RoleDataCenter {
// The privileges of the player's VIP level.
inline Row<VipPrivilegeTemplateVO> GetVipPrivilegeTemplateVo() {
  return StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Info().vipLv);
}
}  // namespace RoleDataCenter
