/*
 * Fills two widgets, one with a VIP level and one with what a higher level would add, and hides
 * them when there is nothing to show.
 */
#include "player/vip_widgets.h"

#include "core/localization.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"

COMPONENT(UIVIPCtrl, Component);
COMPONENT(VipPrivilegeTipCtrl, Component, OnClick);

void UIVIPCtrl::SetVIP(int v) {
  auto row = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(v);
  // The row is required even for the plain number, because its icon is read below.
  bool isShown = (v != 0 || !hideV0) && !FunctionOpenMgr::hideInReview && row;
  Owner().SetActive(isShown);
  if (!isShown) return;
  vipLabel->SetText(v);
  if (bgImage) bgImage->SetImage(row->vipIcon);
}

void VipPrivilegeTipCtrl::SetCtrl() {
  auto own = RoleDataCenter::GetVipPrivilegeTemplateVo();
  auto higher = own && !FunctionOpenMgr::hideInReview ? own->Raised(vipPrivilege) : nullptr;
  Owner().SetActive(bool(higher));
  if (!higher) return;
  // The number is the gain, not the new total: with 3 allowed now and 5 at the higher level, the
  // tip says 2.
  tipTextLabel->SetText(
      NorvikLocalization::Get(tipTextTemplateID, higher->vipLv, higher->Allowed(vipPrivilege) - own->Allowed(vipPrivilege)));
}
void VipPrivilegeTipCtrl::OnClick() {
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge) && UIPanelManagerLocal::instance)
    OpenPanel(UIPanelDefine::UIRechargePanel);
}
