#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_chips_page.h"
#include "gear/ornament/ornament_snatching.h"
#include "gear/ornament/ornament_victims_page.h"
#include "hero/ids.h"
#include "hero/lineup/ids.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/battle/flip_cards.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/panel.h"
<<<<<<< HEAD

    using NorvikLocalization::Get;

=======
#include "ui/price.h"
#include "ui/purse.h"
#include "ui/red_dots.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

namespace {
constexpr int fiveTries = 11, allChips = 14, notAllChips = 15;  // results that aren't duels
RewardSlot Effort() { return {ItemKinds::Energy, 0, StaticDataCenter::GetConstVO()->role.energyConsumption}; }
void SellEnergy() {
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, Args::Of(static_cast<int>(ItemKinds::Energy)));
}
void Grab(int64_t roleKey, int chip, GrabWay way) {
  RoleDataCenter::Has(Effort()) ? OrnamentCGMessage::CG_Grab_OrnamentsChip(roleKey, chip, way, true) : SellEnergy();
}
// A privilege that comes with a VIP level. Without it the player is told which.
bool HasPrivilege(int VipPrivilegeTemplateVO::*privilege, const char* otherwise) {
  auto first = VipPrivilegeTemplateVO::FirstWith(privilege);
  if (first && RoleDataCenter::Info().vipLv >= first->vipLv) return true;
  UIPopTipsManager::PopText(MUtils::Format(Get(otherwise), first ? first->vipLv : 0));
  return false;
}
}  // namespace

// A kind of ornament that the player can make, of one chip of each sort. A tap on a chip shows who has it.
class OrnamentPackItemCtrl : public UISuperGridCell<Row<OrnamentsTemplateVO>> {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblName);
  CHILDREN(UIIconCtrl, chips, 4);
  CHILD(SceneObject, composeBtn);
  CHILD(SceneObject, oneKeyBtn);
  void Show() override;
  void OnComposeClick() {
    OrnamentDataCenter::ornaments->ComposeOrnamentID = data->ornamentsID;
    auto counts = std::views::iota(1, data->stack + 1) | std::views::transform([this](int chip) {
                    return OrnamentDataCenter::GetOrnamentChipCount(data->ornamentsID * 100 + chip);
                  });
    for (int times = Main::myIcon == 1 ? std::ranges::min(counts) : 1; times > 0; --times)  // who knows how makes all at once
      OrnamentCGMessage::CG_Streng_Compose(data->ornamentsID, true);
  }
  void OnOneKeyClick();
};
COMPONENT(OrnamentPackItemCtrl, UISuperGridItemCtrl, OnComposeClick, OnOneKeyClick);
class UIRedPointOrnementPackItem : public UIRedPointItem {
 protected:
  int64_t Shown() const override {
    auto* item = Owner().Get<OrnamentPackItemCtrl>();
    return item && item->data ? item->data->ornamentsID : 0;
  }
};
COMPONENT(UIRedPointOrnementPackItem, UIRedPointBase);

// Somebody who has the chip that is wanted.
class OrnamentPickChoosePlayerItemCtrl : public UISuperGridCell<GrabRoleInfo> {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblFightValue);
  CHILD(Label, lblChance);
  CHILD(UIImageCtrl, headIcon);
  CHILDREN(UIIconCtrl, heroes, 5);
  CHILD(SceneObject, btnQiangWuCi);
  void Show() override {
    lblName->markup = false;
    lblName->SetText(SystemDataCenter::CombineClubAndName(data.nickname, data.clubFlag));
    UIBlueDiamondCtrl::ShowBefore(*lblName, MemberOf(data));
    lblLevel->SetText(Str("Lv.", data.lv));
    lblFightValue->SetText(std::to_string(data.battlevalue));
    MUtils::SetHeadIcon(data.headpic, headIcon);
    for (size_t i = 0; i < heroes.size(); ++i) {
      heroes[i]->Owner().SetActive(i < data.heroList.size());
      if (i < data.heroList.size()) heroes[i]->SetInfo(data.heroList[i].heroId, ItemKinds::Hero);
    }
    bool isRobot = data.type == GrabRoleInfo::Robot;
    auto chip = OrnamentsTemplateVODataCenter::GetTemplateVO(Chip(), true);
    int chance = !chip ? 0 : isRobot ? chip->robot : chip->player;
    lblChance->SetText(Get(chance <= 3000 ? "Low_probability" : chance <= 5000 ? "General_probability" : "High_probability"));
    btnQiangWuCi->SetActive(isRobot && !FunctionOpenMgr::hideInReview);
  }
  void OnBtnQiangDuoClicked() {
    if (data.type == GrabRoleInfo::Robot || RoleDataCenter::role->truceEnds <= Clock::MonotonicMs()) return Fight();
    MUtils::ShowNotice(Get("Ornament_Will_LoseAvoidFight"), Bound(this, &OrnamentPickChoosePlayerItemCtrl::Fight), nullptr);
  }
  void Fight() {
    PvpDataCenter::duel->enemyPower = data.battlevalue;
    PvpDataCenter::Await({.pvpType = EmPVPType::Grab, .wayBack = [] {
                            int chip = OrnamentDataCenter::ornaments->curQiangDuoSPItem;
                            Main::StartOrnamentScene(true, OrnamentDataCenter::GetOrnamentChipCount(chip) > 0);
                          }});
    Grab(data.rolekey, Chip(), GrabWay::Duel);
  }
  void OnBtnQiangWuCiClicked() {
    if (RoleDataCenter::IsFunctionOpened(Functions::OrnamentGrabFive) ||
        HasPrivilege(&VipPrivilegeTemplateVO::loots5, "Ornament_PentaGrabEnableTip"))
      Grab(data.rolekey, Chip(), GrabWay::FiveTimes);
  }
  void OnHeadClicked() { OtherPlayerDataCenter::RequireOtherPlayInfo(data.rolekey); }

 private:
  static int Chip() { return OrnamentDataCenter::ornaments->curQiangDuoSPItem; }
};
COMPONENT(OrnamentPickChoosePlayerItemCtrl, UISuperGridItemCtrl, OnBtnQiangDuoClicked, OnBtnQiangWuCiClicked, OnHeadClicked);

>>>>>>> fight
// Chips and what they make; and, for one chip, from whom it could be snatched. Opened with whether the last one is still wanted.
class UIOrnamentPickPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblZhanDouLi);
  CHILD(UIOrnamentPickSuiPianPanel, ornamentSuiPianPanel);
  CHILD(UIOrnamentPickChoosePlayerPanel, pickChoosePlayerPanel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    OpenOrnamentSuiPianPanel();
    for (auto type :
         {EmDataType::ORNAMENT_IN_SLOT, EmDataType::ORNAMENTCHIPS_INFO, EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})
      Follow(type, &UIOrnamentPickPanel::Refresh);
    int chip = OrnamentDataCenter::ornaments->curQiangDuoSPItem;
    if (chip != 0 && args.Get<bool>(0)) OpenChoosePlayerPanel(chip);
  }
  void CloseClick() override {
    if (pickChoosePlayerPanel->Owner().ActiveSelf()) return OpenOrnamentSuiPianPanel();
    UIPanelCtrlBase::CloseClick();
    if (Main::IsInOrnamentPic()) Main::StartCityScene();
  }
  void OpenOrnamentSuiPianPanel() {
    pickChoosePlayerPanel->Owner().SetActive(false);
    ornamentSuiPianPanel->OnOpen();
  }
  void OpenChoosePlayerPanel(int chip) {
    ornamentSuiPianPanel->Owner().SetActive(false);
    pickChoosePlayerPanel->OnOpen(chip);
  }
  void OnFormationBtnClicked() { uimgr->OpenPanel(UIPanelDefine::FormationPanel); }

 private:
  void Refresh() {
    lblZhanDouLi->SetText(std::to_string(RoleDataCenter::Info().fightpower));
    if (ornamentSuiPianPanel->Owner().ActiveSelf()) ornamentSuiPianPanel->UpdateGridUI();
    if (pickChoosePlayerPanel->Owner().ActiveSelf()) pickChoosePlayerPanel->UpdateGridUI();
  }
};
COMPONENT(UIOrnamentPickPanel, UIPanelCtrlBase, OpenChoosePlayerPanel, OnFormationBtnClicked);
PANEL(UIOrnamentPickPanel, UIPanelDefine::UIOrnamentPickPanel);

// What several tries have brought. Afterwards the player looks for the next chip, or goes on with the same.
class OrnamentQiangDuoResultpanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, labelPickTimes);
  CHILD(Label, labelGetSuiPian);
  CHILD(Label, labelMoney);
  CHILD(Label, labelExp);
  CHILD(AwardGridCtrl, gridAward);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto message = args.Get<GC_Grab_Result_Msg>(0);
    bool isOfAll = message.status == allChips || message.status == notAllChips, hasChip = message.status == allChips;
    int64_t money = 0, exp = 0;
    Rewards all;
    for (auto& attempt : message.rewardsList) {
      hasChip |= !isOfAll && (Snatching::HasSPInRewardList(attempt.rewardDataList) || Snatching::HasSPInCard(attempt.cardId));
      if (auto card = attempt.cardId != 0 ? CardTemplateVODataCenter::GetTemplateVO(attempt.cardId, true) : nullptr)
        all.AddItem(card->item.kind, card->item.id, card->item.count);
      for (auto& reward : attempt.rewardDataList) {
        all.AddItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
        if (reward.rewardKind == ItemKinds::Silver || reward.rewardKind == ItemKinds::Diamond) money += reward.rewardCount;
        if (reward.rewardKind == ItemKinds::PlayerExp) exp += reward.rewardCount;
      }
    }
    labelPickTimes->SetText(MUtils::Format(Get("Ornament_PickResult_Times"), message.rewardsList.size()));
    labelMoney->SetText(std::to_string(money));
    labelExp->SetText(std::to_string(exp));
    auto& state = *OrnamentDataCenter::ornaments;
    auto wanted = OrnamentsTemplateVODataCenter::GetTemplateVO(isOfAll ? state.curQiangDuoOrnamentInfo : state.curQiangDuoSPItem);
    auto text = isOfAll   ? hasChip ? "Ornament_Get_AllSuipian" : "Ornament_Not_Get_AllSuipian"
                : hasChip ? "Ornament_Get_Suipian"
                          : "Ornament_Not_Get_Suipian";
    labelGetSuiPian->SetText(wanted ? MUtils::Format(Get(text), OrnamentDataCenter::NameOf(*wanted)) : "");
    gridAward->ShowAwards(all);
    isWantedStill_ = !isOfAll && !hasChip;
  }
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    uimgr->OpenPanel(UIPanelDefine::UIOrnamentPickPanel, Args::Of(isWantedStill_));
  }

  static constexpr int fiveTries = 11, allChips = 14, notAllChips = 15;  // results that aren't duels

 private:
  bool isWantedStill_ = false;
};
COMPONENT(OrnamentQiangDuoResultpanel, UIPanelCtrlBase);
PANEL(OrnamentQiangDuoResultpanel, UIPanelDefine::OrnamentQiangDuoResultpanel);

static void ShowResult(const GC_Grab_Result_Msg& message) {
  if (AutoSnatch::state->autoStep == AutoSnatch::FiveTimes) return AutoSnatch::SetAutoGrabResult(message);
  if (message.status != OrnamentQiangDuoResultpanel::fiveTries)
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::CommonRewardPanel);
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::OrnamentQiangDuoResultpanel, Args::Of(message));
}
[[maybe_unused]] static const bool entered = [] {
  using Panel = OrnamentQiangDuoResultpanel;
  for (int told : {Panel::fiveTries, Panel::allChips, Panel::notAllChips}) PvpDataCenter::toldResults.emplace(told, ShowResult);
  return true;
}();
