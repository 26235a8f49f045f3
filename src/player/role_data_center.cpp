#include "player/role_data_center.h"

#include "net/data_bus.h"

namespace RoleDataCenter {
void SetRoleInfo(GC_Loading_Role_Msg message) {
  role->roleInfoData = std::move(message);
  Session::roleKey = Info().roleKey;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
}  // namespace RoleDataCenter
