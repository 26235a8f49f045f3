#include "battle/duel/pvp_data_center.h"
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_data_center.h"
#include "hero/ids.h"
#include "hero/lineup/ids.h"
#include "hero/opponents/opponent.h"
#include "net/player_names.h"
#include "player/bag_data_center.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/membership_badge.h"
#include "player/role_data_center.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "staticdata/battle/flip_cards.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/awards.h"
#include "ui/head_icons.h"
#include "ui/ids.h"
#include "ui/panel.h"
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

static int64_t KindOf(const OrnamentPackItemCtrl& item) { return item.data ? item.data->ornamentsID : 0; }
class UIRedPointOrnementPackItem : public UIRedPointOf<OrnamentPackItemCtrl, KindOf> {};
COMPONENT(UIRedPointOrnementPackItem, UIRedPointOfItem);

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

// Chips and what they make; and, for one chip, from whom it could be snatched. Opened with whether the last one is still wanted.
class UIOrnamentPickPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, ornamentSuiPianPanel);
  CHILD(Label, lblMianZhanCD);
  CHILD(UIIconCtrl, iconMZ8);
  CHILD(UIIconCtrl, iconMZ1);
  CHILD(UISuperGrid, grid);
  TEMPLATE(OrnamentPackItemCtrl, packItem);
  CHILD(SceneObject, pickChoosePlayerPanel);
  CHILD(UIIconCtrl, chipIcon);
  CHILD(Label, chipName);
  CHILD(PriceCtrl, effort);
  CHILD(UISuperGrid, playerGrid);
  TEMPLATE(OrnamentPickChoosePlayerItemCtrl, playerItem);
  CHILD(Button, btnChange);
  CHILD(Label, lblChangeCD);
  CHILD(SceneObject, objOneKeyPickConfirmPanel);  // asks before all missing chips are fetched
  CHILD(Label, lblOneKeyPickOrnamentNotice);
  CHILD(Toggle, toggleConsumeJingLi);  // with what restores energy too

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto type : {EmDataType::ORNAMENT_IN_SLOT, EmDataType::ORNAMENTCHIPS_INFO, EmDataType::PLAYERINFO})
      Follow(type, &UIOrnamentPickPanel::Refresh);
    Follow(EmDataType::ITEM_IN_SLOT, &UIOrnamentPickPanel::ShowTruceItems);
    int chip = OrnamentDataCenter::ornaments->curQiangDuoSPItem;
    chip != 0 && args.Get<bool>(0) ? OpenChoosePlayerPanel(chip) : OpenOrnamentSuiPianPanel();
  }
  void CloseClick() override {
    if (pickChoosePlayerPanel->ActiveSelf()) return OpenOrnamentSuiPianPanel();
    UIPanelCtrlBase::CloseClick();
    if (Main::IsInOrnamentPic()) Main::StartCityScene();
  }
  void OpenOrnamentSuiPianPanel() { Choose(false); }
  void OpenChoosePlayerPanel(int chip) {
    OrnamentDataCenter::ornaments->curQiangDuoSPItem = chip;
    OrnamentDataCenter::ornaments->grabRoleInfoList.clear();
    OrnamentCGMessage::CG_Grab_RoleList(chip, false, true);
    Choose(true);
  }
  void OnClickFindPathItem() { ShowWhereToGet(ItemKinds::ornaments, StaticDataCenter::GetConstVO()->gear.ornamentobtain); }
  void OnFormationBtnClicked() { uimgr->OpenPanel(UIPanelDefine::FormationPanel); }
  void AskForAllChips(Row<OrnamentsTemplateVO> kind) {
    if (!HasPrivilege(&VipPrivilegeTemplateVO::automaticSnatch, "OrnamentPick_OneKeyPick_openVip")) return;
    bool hasTea = BagDataCenter::GetItemNumByID(StaticDataCenter::GetConstVO()->role.energyCode) > 0;
    if (!hasTea && !RoleDataCenter::Has(Effort())) return SellEnergy();
    wantedKind_ = kind->ornamentsID;
    lblOneKeyPickOrnamentNotice->SetText(
        MUtils::Format(Get("OrnamentPick_OneKeyPick_Notice"), OrnamentDataCenter::NameOf(*kind)));
    objOneKeyPickConfirmPanel->SetActive(true);
  }
  void OnBtnComfirmOneKeyPickClicked() {
    OnBtnCloseOneKeyPickPanel();
    if (toggleConsumeJingLi->value)
      OrnamentCGMessage::CG_Grab_OrnamentsChip(1, wantedKind_, GrabWay::AllChips, true);
    else
      Grab(0, wantedKind_, GrabWay::AllChips);
  }
  void OnBtnCloseOneKeyPickPanel() { objOneKeyPickConfirmPanel->SetActive(false); }
  void OnBtnHuanYiPiClicked() {
    constexpr int64_t rest = 10'000;
    changeEnds = Clock::MonotonicMs() + rest;
    OrnamentCGMessage::CG_Grab_RoleList(OrnamentDataCenter::ornaments->curQiangDuoSPItem, true, true);
  }
  void Step() override {
    ShowTruce();
    int64_t left = (std::max<int64_t>(changeEnds - Clock::MonotonicMs(), 0) + 999) / 1000;
    if (std::exchange(shownLeft_, left) == left) return;
    btnChange->SetInteractable(left == 0);
    lblChangeCD->SetText(left == 0 ? Get("OrnamentPick_ChangeNext") : std::to_string(left));
  }

 private:
  void ShowTruce() {
    int64_t left = (RoleDataCenter::role->truceEnds - Clock::MonotonicMs()) / 1000;
    if (std::exchange(truceLeft_, std::max<int64_t>(left, 0)) == std::max<int64_t>(left, 0)) return;
    lblMianZhanCD->SetText(truceLeft_ == 0 ? Get("avoidBattleDes")
                                           : Str(Get("Truce_Left"), ' ', MUtils::GetTimeString(truceLeft_)));
  }
  // A tap leads to where they are used or bought.
  void ShowTruceItems() {
    auto& rules = StaticDataCenter::GetConstVO()->gear;
    for (auto [icon, id] : {std::pair(iconMZ8.Get(), rules.mianzhan2), {iconMZ1.Get(), rules.mianzhan1}}) {
      icon->SetInfo(id, ItemKinds::NormalItem, BagDataCenter::GetItemNumByID(id));
      icon->SetOnClickFunc([this, id = id](auto&) { uimgr->OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, Args::Of(id)); });
    }
  }
  void Choose(bool isOfPlayers) {
    OnBtnCloseOneKeyPickPanel();
    ornamentSuiPianPanel->SetActive(!isOfPlayers);
    pickChoosePlayerPanel->SetActive(isOfPlayers);
    Refresh();
  }
  void Refresh() {
    auto& state = *OrnamentDataCenter::ornaments;
    auto kinds = OrnamentDataCenter::GetShiPingPickItems();
    auto place = [](auto& kind) { return std::tuple(-kind->grade, kind->equipType, -kind->ornamentsID); };
    std::stable_sort(kinds.begin(), kinds.end(), [&](auto& a, auto& b) { return place(a) < place(b); });
    grid->SetInfoList(kinds, packItem);
    auto chip = OrnamentsTemplateVODataCenter::GetTemplateVO(state.curQiangDuoSPItem);
    if (!pickChoosePlayerPanel->ActiveSelf() || !chip) return;
    chipIcon->SetInfo(chip->ornamentsID, ItemKinds::ornaments, OrnamentDataCenter::GetOrnamentChipCount(chip->ornamentsID));
    chipName->SetText(OrnamentDataCenter::NameOf(*chip));
    effort->SetPrice(Effort());
    playerGrid->SetInfoList(state.grabRoleInfoList, playerItem);
  }
  int wantedKind_ = 0;
  int64_t changeEnds = 0;
  int64_t shownLeft_ = -1, truceLeft_ = -1;
};
COMPONENT(UIOrnamentPickPanel, UIPanelCtrlBase, OnClickFindPathItem, OnFormationBtnClicked, OnBtnHuanYiPiClicked,
          OnBtnComfirmOneKeyPickClicked, OnBtnCloseOneKeyPickPanel);
PANEL(UIOrnamentPickPanel, UIPanelDefine::UIOrnamentPickPanel);

void OrnamentPackItemCtrl::OnOneKeyClick() { Owner().GetInParents<UIOrnamentPickPanel>()->AskForAllChips(data); }
void OrnamentPackItemCtrl::Show() {
  icon->SetInfo(data->ornamentsID, ItemKinds::ornaments);
  lblName->SetText(OrnamentDataCenter::NameOf(*data));
  for (int i = 0; i < std::ssize(chips); ++i) {
    auto& chip = *chips[static_cast<size_t>(i)];
    int id = data->ornamentsID * 100 + i + 1, count = OrnamentDataCenter::GetOrnamentChipCount(id);
    chip.Owner().SetActive(i < data->stack);
    if (i >= data->stack) continue;
    chip.SetInfo(id, ItemKinds::ornaments, count);
    chip.SetGrey(count == 0);
    chip.SetOnClickFunc([this, id](auto&) { Owner().GetInParents<UIOrnamentPickPanel>()->OpenChoosePlayerPanel(id); });
  }
  bool isEnough = OrnamentDataCenter::IsOrnmentChipsEnough(*data);
  composeBtn->SetActive(isEnough);
  oneKeyBtn->SetActive(!isEnough);
}

// What several tries have brought. Afterwards the player looks for the next chip, or goes on with the same.
class OrnamentQiangDuoResultpanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, labelPickTimes);
  CHILD(Label, labelGetSuiPian);
  CHILD(AwardGridCtrl, awardGrid);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto message = args.Get<GC_Grab_Result_Msg>(0);
    Rewards all;
    bool hasChip = false;
    auto add = [&](int kind, int id, int count) {
      all.AddItem(kind, id, count);
      hasChip |= kind == ItemKinds::ornaments;
    };
    for (auto& attempt : message.rewardsList) {
      auto card = attempt.cardId != 0 ? CardTemplateVODataCenter::GetTemplateVO(attempt.cardId, true) : nullptr;
      if (card) add(card->item.kind, card->item.id, card->item.count);
      for (auto& reward : attempt.rewardDataList) add(reward.rewardKind, reward.rewardId, reward.rewardCount);
    }
    labelPickTimes->SetText(MUtils::Format(Get("Ornament_PickResult_Times"), message.rewardsList.size()));
    bool isOfAll = message.status == allChips || message.status == notAllChips;
    labelGetSuiPian->SetText(Get(isOfAll ? message.status == allChips ? "Ornament_Get_AllSuipian" : "Ornament_Not_Get_AllSuipian"
                                 : hasChip ? "Ornament_Get_Suipian"
                                           : "Ornament_Not_Get_Suipian"));
    awardGrid->ShowAwards(all);
    isWantedStill_ = !isOfAll && !hasChip;
  }
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    uimgr->OpenPanel(UIPanelDefine::UIOrnamentPickPanel, Args::Of(isWantedStill_));
  }

 private:
  bool isWantedStill_ = false;
};
COMPONENT(OrnamentQiangDuoResultpanel, UIPanelCtrlBase);
PANEL(OrnamentQiangDuoResultpanel, UIPanelDefine::OrnamentQiangDuoResultpanel);

[[maybe_unused]] static const bool entered = [] {
  for (int told : {fiveTries, allChips, notAllChips})
    PvpDataCenter::toldResults.emplace(told, [](const GC_Grab_Result_Msg& message) {
      UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::OrnamentQiangDuoResultpanel, Args::Of(message));
    });
  return true;
}();
