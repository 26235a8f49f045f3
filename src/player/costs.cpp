/*
 * Compares the player's diamonds or gold with a cost and, if they fall short, opens the panel for
 * that kind of resource; nothing is deducted.
 */
#include "player/costs.h"

#include "player/role_data_center.h"
#include "staticdata/shared/reward.h"
#include "ui/panel.h"

static bool CanPay(int64_t held, int32_t cost, EItemType kind) {
  if (held >= cost) return true;
  // Without a panel manager the answer is still false, only without the panel.
  if (UIPanelManagerLocal::instance)
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::MaterialOriginPanel, Args::Of(0, kind));
  return false;
}

bool MUtils::CheckUserDiamondAndShowNotice(int32_t cost) {
  return CanPay(RoleDataCenter::Resources().diamond, cost, EItemType::Diamond);
}
bool MUtils::CheckUserCoinAndShowNotice(int32_t cost) {
  return CanPay(RoleDataCenter::Resources().gold, cost, EItemType::Silver);
}
