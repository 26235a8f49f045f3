/*
 * Draws the player's summary from RoleDataCenter, in a full and a short form. Both controls
 * subscribe to the data bus when they are created and redraw from the shared record, ignoring the
 * event's arguments. In the full form SetExp also redraws stamina and energy, while their own
 * event redraws just those two.
 */
#include "player/role_summary.h"

#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/ladder_news.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/role.h"
#include "ui/ids.h"

COMPONENT(UIRoleAttInfoCtrl, Component);
COMPONENT(UIRoleInfoCtrl, Component);

void UIRoleAttInfoCtrl::OnCreate() {
  // Players choose their names, so colour codes in them must appear as plain text.
  labelName->markup = false;
  DynamicDataCenter::RequestData(EmDataType::PLAYERINFO, Bound(this, &UIRoleAttInfoCtrl::SetExp), true);
  DynamicDataCenter::RequestData(EmDataType::PLAYER_STRENGTH_ENERY, Bound(this, &UIRoleAttInfoCtrl::SetStrengthEnergy), true);
  // These events carry no role data, but the ladder's frame and the visibility of the VIP label
  // can change with them, so everything is drawn again.
  for (auto type : {EmDataType::LadderMatchLastWeekInfo, EmDataType::NEW_FUNCTION_OPEN})
    DynamicDataCenter::RequestData(type, Bound(this, &UIRoleAttInfoCtrl::SetExp));
  if (RoleDataCenter::Info().roleKey != 0) SetExp({});  // before the login's data has come there is nothing to show
}

void UIRoleAttInfoCtrl::SetExp(const Args&) {
  auto& role = RoleDataCenter::Info();
  labelName->SetText(role.name);
  labelLevel->SetText(NorvikLocalization::Get("MainPlayerLv", role.lv));
  labelPower->SetText(role.fightpower);
  MUtils::SetHeadIcon(role.image, roleImg, true);
  MUtils::SetHeadIconFrame(role.headframeId, roleImgFrame);
  headFrameCtrl->SetHeadIconFrame(role.roleKey);
  labelVip->Owner().SetActive(!FunctionOpenMgr::hideInReview && RoleDataCenter::IsFunctionOpened(Functions::Vip));
  labelVip->SetText(Str("VIP ", role.vipLv));
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv);
  // Without a row for the level, or with 0 experience in it, the text and bar stay as they are;
  // this also prevents a division by zero.
  if (level && level->exp > 0) {
    labelExp->SetText(Str(role.curExp, "/", level->exp));
    // With 250 of 1000 points the bar stands at 0.25.
    sliderExp->value = static_cast<float>(role.curExp) / static_cast<float>(level->exp);
  }
  SetStrengthEnergy({});  // the maximum depends on the level
}

void UIRoleAttInfoCtrl::SetStrengthEnergy(const Args&) {
  auto show = [](const RoleDataCenter::Regained& now, const char* color, Label& text, ProgressBar& bar) {
    // A maximum of 0 or less can't be shown as a share, so the old display stays.
    if (now.cap <= 0) return;
    // Only a value above the maximum turns red: 130 of 120 does, 120 of 120 keeps its normal
    // colour. The "[-]" ends the colour before the maximum.
    text.SetText(Str(now.value > now.cap ? "[ff0000]" : color, now.value, "[-] / ", now.cap));
    // The bar stops at full: 130 of 120 would otherwise give about 1.08.
    bar.value = std::min(static_cast<float>(now.value) / static_cast<float>(now.cap), 1.0f);
  };
  show(RoleDataCenter::GetStrength(), "[44f601]", *labelStrength, *sliderStrenght);
  show(RoleDataCenter::GetEnergy(), "[23b2ff]", *labelEnergy, *sliderEnergy);
}

void UIRoleInfoCtrl::OnCreate() {
  labelName->markup = false;
  DynamicDataCenter::RequestData(EmDataType::PLAYERINFO, Bound(this, &UIRoleInfoCtrl::ShowRoleInfo), true);
}
void UIRoleInfoCtrl::ShowRoleInfo(const Args&) {
  auto& role = RoleDataCenter::Info();
  labelName->SetText(role.name);
  // The level, VIP and power parts are optional, so each is tested before it is used.
  if (labelLevel) labelLevel->SetText(NorvikLocalization::Get("MainPlayerLv", role.lv));
  if (labelVip) {
    labelVip->Owner().SetActive(role.vipLv > 0 && !FunctionOpenMgr::hideInReview);
    labelVip->SetText(Str('V', role.vipLv));
  }
  if (playerPower) playerPower->ShowNum(role.fightpower);
  if (playerPowerLabel) playerPowerLabel->SetText(role.fightpower);
  MUtils::SetHeadIcon(role.image, imgRole, true);
  MUtils::SetHeadIconFrame(role.headframeId, imgRoleFrame);
}
