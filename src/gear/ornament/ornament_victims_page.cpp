/*
 * Lists the players and robots from whom a wanted chip could be snatched, and starts single or
 * fivefold tries against them. OnOpen sets the shared curQiangDuoSPItemVO, clears the old list and
 * asks the server; UpdateGridUI then shows whatever grabRoleInfoList holds. Each row works out its
 * chance and its buttons from its own data and the shared chip, and its tries go through
 * Snatching::Grab. The chip must therefore be set before a try or a request for other opponents is
 * made.
 */
#include "gear/ornament/ornament_victims_page.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "gear/ornament/ornament_snatching.h"
#include "hero/opponents/opponent.h"
#include "net/player_names.h"
#include "player/functions.h"
#include "player/membership_badge.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "ui/ask_until_told.h"
#include "ui/head_icons.h"
#include "ui/purse.h"

using NorvikLocalization::Get;
using OrnamentDataCenter::ornaments;

COMPONENT(VictimsHeroCtrl, UISuperGridItemCtrl);
COMPONENT(UIOrnamentPlayerItemCtrl, UISuperGridItemCtrl, OnBtnQiangDuoClicked, OnBtnQiangWuCiClicked, OnHeadClicked,
          OnHeroPortraitCtrl, OnBeastIconClicked);
COMPONENT(UIOrnamentPickChoosePlayerPanel, Component, OnClose, OnBtnHuanYiPiClicked);

// Either condition is enough: the function is open for the player, or the VIP level reaches the
// first one with this privilege. If no VIP level has it, only the function counts.
static bool MayTryFiveTimes() {
  auto first = VipPrivilegeTemplateVO::FirstWith(&VipPrivilegeTemplateVO::loots5);
  return RoleDataCenter::IsFunctionOpened(Functions::OrnamentGrabFive) || (first && RoleDataCenter::Info().vipLv >= first->vipLv);
}

void VictimsHeroCtrl::Show() {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(data.heroId, true);
  if (row) portrait->SetPortrait(row, data.skinList, data.fightPower, data.traitLv, data.lv);
}

void UIOrnamentPlayerItemCtrl::Show() {
  // Names are chosen by players, so brackets in them are shown as they are instead of being read
  // as colour codes.
  lblName->markup = false;
  lblName->SetText(SystemDataCenter::CombineClubAndName(data.nickname, data.clubFlag));
  UIBlueDiamondCtrl::ShowBefore(*lblName, MemberOf(data));
  lblLevel->SetText(Str("Lv.", data.lv));
  lblFightValue->SetText(data.battlevalue);
  MUtils::SetHeadIcon(data.headpic, headIcon);
  listGrid->SetInfoList(data.heroList, heroIcon, false, true);
  beastIcon->SetIcon(data.pet);
  beastLockMark->SetActive(data.pet.petId < 1);

  bool isRobot = data.type == RoleInfo::Robot;
  auto& chip = ornaments->curQiangDuoSPItemVO;
  // Robots and players have separate chances for the same chip. Up to 3000 reads as low, 3001 to
  // 5000 as general and more as high; without a chip the chance is 0 and so low.
  int chance = !chip ? 0 : isRobot ? chip->robot : chip->player;
  lblProbely->SetText(Get(chance <= 3000 ? "Low_probability" : chance <= 5000 ? "General_probability" : "High_probability"));
  btnQiangWuCi->SetActive(isRobot && !FunctionOpenMgr::hideInReview && MayTryFiveTimes());
}
// Only a try against a player during a running truce needs the player's consent, since it costs
// the truce. In the other cases the try goes ahead at once.
void UIOrnamentPlayerItemCtrl::AskAboutTruce(Callback<> then) {
  if (data.type == RoleInfo::Robot || RoleDataCenter::Info().nowarTime.IsOver()) return then();
  MUtils::ShowNotice(Get("Ornament_Will_LoseAvoidFight"), then, nullptr);
}
void UIOrnamentPlayerItemCtrl::OnBtnQiangDuoClicked() { AskAboutTruce(Bound(this, &UIOrnamentPlayerItemCtrl::QiangDuo)); }
void UIOrnamentPlayerItemCtrl::QiangDuo() {
  // Checked here although Grab checks it too: otherwise PvpDataCenter would be told to await a
  // duel for which no request is sent.
  if (!RoleDataCenter::Has(Snatching::Effort())) return Snatching::SellEnergy();
  PvpDataCenter::duel->enemyPower = data.battlevalue;
  PvpDataCenter::Await({.pvpType = EmPVPType::Grab});
  Snatching::Grab(data.rolekey, ornaments->curQiangDuoSPItemVO->ornamentsID, GrabWay::Duel);
}
void UIOrnamentPlayerItemCtrl::OnBtnQiangWuCiClicked() {
  if (MayTryFiveTimes()) return AskAboutTruce(Bound(this, &UIOrnamentPlayerItemCtrl::QiangWuCi));
  // Tells the player both ways to unlock five tries, the VIP level and the player level. A missing
  // row shows as 0.
  auto first = VipPrivilegeTemplateVO::FirstWith(&VipPrivilegeTemplateVO::loots5);
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::OrnamentGrabFive);
  Tip("Ornament_PentaGrabEnableTip", first ? first->vipLv : 0, function ? function->openLv : 0);
}
// Unlike QiangDuo, this awaits no duel, so the energy check inside Grab is enough.
void UIOrnamentPlayerItemCtrl::QiangWuCi() {
  Snatching::Grab(data.rolekey, ornaments->curQiangDuoSPItemVO->ornamentsID, GrabWay::FiveTimes);
}
void UIOrnamentPlayerItemCtrl::OnHeadClicked() { OtherPlayerDataCenter::RequireOtherPlayInfo(data.rolekey); }
void UIOrnamentPlayerItemCtrl::OnBeastIconClicked() { data.pet.petId < 1 ? Tip("Arena_BeastLocked") : OnHeadClicked(); }

void UIOrnamentPickChoosePlayerPanel::OnOpen(int chip) {
  AutoSnatch::state->autoStep = AutoSnatch::STEP_STOP;  // the answer belongs to this page, not to AutoSnatch
  ornaments->curQiangDuoSPItemVO = OrnamentsTemplateVODataCenter::GetTemplateVO(chip, true);
  // The old opponents were found for another request and must not show up under the new chip while
  // the answer is on its way.
  ornaments->grabRoleInfoList.clear();
  Owner().SetActive(true);
  UpdateGridUI();
  AskUntilTold(*this, [chip] {
    auto& wanted = ornaments->curQiangDuoSPItemVO;
    // If another chip has become the wanted one in the meantime, an empty Asked is returned
    // instead of a request for the old chip.
    bool isWanted = wanted && wanted->ornamentsID == chip;
    return isWanted ? OrnamentCGMessage::CG_Grab_RoleList(chip, false, true) : Asked();
  });
}
void UIOrnamentPickChoosePlayerPanel::UpdateGridUI() {
  auto& chip = ornaments->curQiangDuoSPItemVO;
  if (!chip) return;
  chipIcon->SetInfo(chip->ornamentsID, ItemKinds::ornaments, OrnamentDataCenter::GetOrnamentChipCount(chip->ornamentsID));
  chipName->SetText(OrnamentDataCenter::NameOf(*chip));
  lblConsumeJingLi->SetPrice(Snatching::Effort());
  std::vector<int64_t> victims;
  for (auto& role : ornaments->grabRoleInfoList) victims.push_back(role.rolekey);
  // Stores the new keys and compares the old ones with them. The grid returns to its start only if
  // the opponents or their order differ; a refresh with the same keys 7 and 9 keeps its position.
  bool isAnotherList = std::exchange(victims_, victims) != victims;
  grid->SetInfoList(ornaments->grabRoleInfoList, playerItem, false, isAnotherList);
  auto* first = grid->GetItemObjectByDataIndex(0);
  // The mount point follows the button in the first row and is hidden when there is no such row.
  grabMountPoint->bindOjbect = first ? first->Descendant("btnQiangDuo") : nullptr;
  grabMountPoint->Owner().SetActive(first != nullptr);
}
void UIOrnamentPickChoosePlayerPanel::OnClose() { CallAbove(*this, "OpenOrnamentSuiPianPanel", {}); }
void UIOrnamentPickChoosePlayerPanel::OnBtnHuanYiPiClicked() {
  if (!changeRest_.IsOver()) return Tip("OrnamentPick_ChooseCD");
  // Ten seconds in milliseconds, begun before the request is sent, so that quick touches can't
  // send several.
  changeRest_ = 10'000;
  OrnamentCGMessage::CG_Grab_RoleList(ornaments->curQiangDuoSPItemVO->ornamentsID, true, true);
}
void UIOrnamentPickChoosePlayerPanel::Step() {
  constexpr int64_t none = -1;
  // Whole seconds, rounded down: 9,999 milliseconds show as 9. The value -1 sets the end of the
  // rest apart from its last second, which shows as 0.
  int64_t left = changeRest_.IsOver() ? none : changeRest_.Left() / 1000;
  // The label is written only when the shown second changes, not on every call.
  if (shownLeft_ != left) {
    shownLeft_ = left;
    lblChangeCD->SetText(left == none ? Get("OrnamentPick_ChangeNext") : MUtils::GetTimeString(static_cast<float>(left)));
  }
}
