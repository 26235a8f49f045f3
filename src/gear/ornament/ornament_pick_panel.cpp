/*
 * Lets the player look through chips of ornaments, choose somebody to snatch one from, and see
 * what several tries have won. The pick panel switches between a page of chips and a page of
 * players and refreshes whichever is active. Results arrive through ShowResult, registered at the
 * start for three statuses, which opens the result panel or hands the message to AutoSnatch.
 * Closing the results opens the pick panel again, with a flag that tells on which page to go on.
 * The wanted kind and chip come from the shared state of OrnamentDataCenter.
 */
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
#include "player/shops/shop_data_center.h"
#include "scene/game_state.h"
#include "staticdata/battle/flip_cards.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"

using NorvikLocalization::Get;

// Shows the chips of ornaments and, for one chip, the players from whom it could be snatched. Opened with true to go on with the
// chip that the player wanted last.
class UIOrnamentPickPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblZhanDouLi);
  CHILD(UIOrnamentPickSuiPianPanel, ornamentSuiPianPanel);
  CHILD(UIOrnamentPickChoosePlayerPanel, pickChoosePlayerPanel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The chips come first in any case; the players replace them below if there is a chip to go on
    // with.
    OpenOrnamentSuiPianPanel();
    for (auto type :
         {EmDataType::ORNAMENT_IN_SLOT, EmDataType::ORNAMENTCHIPS_INFO, EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})
      Follow(type, &UIOrnamentPickPanel::Refresh);
    auto chip = OrnamentDataCenter::ornaments->curQiangDuoSPItemVO;
    // The flag alone isn't enough, as the player may not have chosen a chip yet. Then the chips
    // stay.
    if (chip && args.Get<bool>(0)) OpenChoosePlayerPanel(chip->ornamentsID);
  }
  void CloseClick() override {
    // While the players are shown, the click goes to their page and the panel itself isn't closed.
    if (pickChoosePlayerPanel->Owner().ActiveSelf()) return pickChoosePlayerPanel->OnClose();
    UIPanelCtrlBase::CloseClick();
    // Closing the panel in the scene for ornaments also has to lead the player back to the city.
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
  void OnFormationBtnClicked() { OpenPanel(UIPanelDefine::FormationPanel); }

 private:
  void Refresh() {
    lblZhanDouLi->SetText(RoleDataCenter::Info().fightpower);
    if (ornamentSuiPianPanel->Owner().ActiveSelf()) ornamentSuiPianPanel->UpdateGridUI();
    if (pickChoosePlayerPanel->Owner().ActiveSelf()) pickChoosePlayerPanel->UpdateGridUI();
  }
};
COMPONENT(UIOrnamentPickPanel, UIPanelCtrlBase, OpenOrnamentSuiPianPanel, OpenChoosePlayerPanel, OnFormationBtnClicked);
PANEL(UIOrnamentPickPanel, UIPanelDefine::UIOrnamentPickPanel);
BELONGS_TO(UIPanelDefine::UIOrnamentPickPanel, Functions::OrnamentGrab);

// Shows what several tries to snatch chips have won. Closing it leads back to the chips, or to the players if the wanted chip is
// still missing.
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
    // For tries for all chips the status alone tells whether they succeeded. For others hasChip
    // starts as false and the rewards decide.
    bool isOfAll = message.status == allChips || message.status == notAllChips, hasChip = message.status == allChips;
    int64_t money = 0, exp = 0;
    Rewards all;
    for (auto& attempt : message.rewardsList) {
      // The chip can be among the rewards or on the card, and one lucky try is enough: later ones
      // without it don't reset the flag.
      hasChip |= !isOfAll && (Snatching::HasSPInRewardList(attempt.rewardDataList) || Snatching::HasSPInCard(attempt.cardId));
      // A try without a card has brought nothing but money and experience.
      if (auto card = attempt.cardId != 0 ? CardTemplateVODataCenter::GetTemplateVO(attempt.cardId, true) : nullptr)
        all.NewItem(card->item.kind, card->item.id, card->item.count);
      // The sums take in every try, the grid only those with a card. A try without one that brings
      // 100 silver and 20 experience raises both sums but adds nothing to the grid.
      for (auto& reward : attempt.rewardDataList) {
        if (attempt.cardId != 0) all.NewItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
        if (reward.rewardKind == ItemKinds::Silver || reward.rewardKind == ItemKinds::Diamond) money += reward.rewardCount;
        if (reward.rewardKind == ItemKinds::PlayerExp) exp += reward.rewardCount;
      }
    }
    labelPickTimes->SetText(Get("Ornament_PickResult_Times", message.rewardsList.size()));
    labelMoney->SetText(money);
    labelExp->SetText(exp);
    auto& state = *OrnamentDataCenter::ornaments;
    // Tries for all chips name the ornament whose chips the player looks at, others the single
    // chip. Either may be missing, and then the text stays empty.
    auto wanted =
        isOfAll ? OrnamentsTemplateVODataCenter::GetTemplateVO(state.curQiangDuoOrnamentInfo) : state.curQiangDuoSPItemVO;
    auto text = isOfAll   ? hasChip ? "Ornament_Get_AllSuipian" : "Ornament_Not_Get_AllSuipian"
                : hasChip ? "Ornament_Get_Suipian"
                          : "Ornament_Not_Get_Suipian";
    labelGetSuiPian->SetText(wanted ? Get(text, OrnamentDataCenter::NameOf(*wanted)) : "");
    gridAward->ShowAwards(all);
    // Read by CloseClick: true only after tries for a single chip that didn't bring it, which
    // leads back to the players.
    isWantedStill_ = !isOfAll && !hasChip;
  }
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    OpenPanel(UIPanelDefine::UIOrnamentPickPanel, isWantedStill_);
  }

  static constexpr int fiveTries = 11, allChips = 14, notAllChips = 15;  // the status of results that don't come from duels

 private:
  bool isWantedStill_ = false;
};
COMPONENT(OrnamentQiangDuoResultpanel, UIPanelCtrlBase);
PANEL(OrnamentQiangDuoResultpanel, UIPanelDefine::OrnamentQiangDuoResultpanel);

// Five tries made by the automatic snatching in its step for five go back to it, and no panel
// opens. Five tries made otherwise open the result panel directly, while the other statuses first
// close the common panel of rewards.
static void ShowResult(const GC_Grab_Result_Msg& message) {
  bool isOfFive = message.status == OrnamentQiangDuoResultpanel::fiveTries;
  if (isOfFive && AutoSnatch::state->autoStep == AutoSnatch::STEP_FIVE_TIMES) return AutoSnatch::SetAutoGrabResult(message);
  if (!isOfFive) UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::CommonRewardPanel);
  OpenPanel(UIPanelDefine::OrnamentQiangDuoResultpanel, message);
}
// Makes ShowResult the handler of these three statuses among the results of duels.
AT_START {
  using Panel = OrnamentQiangDuoResultpanel;
  for (int told : {Panel::fiveTries, Panel::allChips, Panel::notAllChips}) PvpDataCenter::toldResults.emplace(told, ShowResult);
}
