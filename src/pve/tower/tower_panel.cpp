/*
 * Draws the infinite tower's main screen from the shared `tower` state and leads the player
 * through whatever is new in it. Data events call Refresh, which gives way to a waiting sweep
 * result, fills in the labels and buttons, and then hands over to TellNews. TellNews shows one
 * piece of news at a time and relies on a callback or a further call to go on to the next. The
 * marks for a sweep, a floor's box and a new offer are cleared before their page opens, so a
 * repeated Refresh doesn't show them twice.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/ids.h"
#include "player/player_face.h"
#include "player/role_data_center.h"
#include "player/vip_messages.h"
#include "pve/tower/ids.h"
#include "pve/tower/tower_pages.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/reward_panel.h"

using namespace InfiniteTowerDataCenter;
using NorvikLocalization::Get;

// The rewards in a floor's box. Every three stars add some.
static Rewards BoxOf(int floor, int stars) {
  Rewards box;
  // The row of the first pass counts even with no stars at all. Each later row needs three stars
  // per pass, so the second needs 6 and a third would need 9. With 7 stars the box holds the
  // rewards of rows 1 and 2.
  for (int pass = 1; pass <= passes; ++pass)
    if (auto row = RowOf(floor, pass, passes); row && (pass == 1 || stars >= pass * 3))
      for (auto& reward : row->box)
        if (reward) box.AddItem(reward.kind, reward.id, reward.count);
  return box;
}

// One pass of the floor, shown as won, open to a challenge or still locked. It doesn't store its
// pass number: OnClick works it out from the object's position among its siblings, so their order
// in the scene must match the panel's levelCtrlArray.
class InfiniteTowerLevelCtrl : public Component {
 public:
  CHILD(Label, bossName);
  CHILD(SceneObject, canChallengeStatus);
  CHILD(SceneObject, cannotChallengeStatus);
  CHILD(SceneObject, successMark);
  CHILDREN(StarCtrl, stars, passes);

  // Passes count from 1. If climb.pass is 2, pass 1 gets the success mark, pass 2 can be
  // challenged and pass 3 is locked.
  void SetData(int pass) {
    auto& climb = tower->climbInfo;
    auto& won = climb.passStarList;
    bool isWon = pass < climb.pass;
    // The list of stars may be shorter than the number of passes. A pass without an entry shows no
    // lit star.
    int has = pass <= std::ssize(won) ? won[static_cast<size_t>(pass) - 1].starcount : 0;
    bossName->SetText(Str(Get("Id_General_LevelNumber", pass), " ", HeroName(BossOf(pass))));
    canChallengeStatus->SetActive(pass == climb.pass);
    cannotChallengeStatus->SetActive(pass > climb.pass);
    successMark->SetActive(isWon);
    for (int i = 0; i < passes; ++i) stars[static_cast<size_t>(i)]->Switch(i < has);
  }
  // The position counts from 0 and passes from 1, hence the added one. The handler is looked up by
  // its name, which must stay the same as the method's in InfiniteTowerPanel.
  void OnClick() { CallAbove(*this, "OnLevelCtrlClicked", Store(Owner().IndexInParent() + 1)); }
};
COMPONENT(InfiniteTowerLevelCtrl, Component, OnClick);

class InfiniteTowerPanel : public UIPanelCtrlBase {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, playerPower);
  CHILD(Label, bestScoresInHistory);
  CHILD(Label, curScores);
  CHILD(Label, availableStars);
  CHILD(Label, attributeAddition);
  CHILD(Label, floorNumber);
  CHILD(Label, passCondition);
  CHILD(SceneObject, floorGroup);  // shown while the climb goes on
  CHILD(SceneObject, resetGroup);  // shown once the climb has ended
  CHILD(Toggle, skipPlayToggle);
  CHILD(UIButton3, resetBtn);
  CHILD(Label, resetCost);
  CHILD(Label, resetTimes);
  CHILD(Label, failedTipText);
  CHILD(SceneObject, mysteriousFloorBtn);
  CHILD(SceneObject, infiniteTreasureBtn);
  CHILDREN(InfiniteTowerLevelCtrl, levelCtrlArray, passes);
  CHILD(InfiniteTowerPanelChooseAttributePage, chooseAttributePage);
  CHILD(InfiniteTowerPanelInfiniteTreasurePage, infiniteTreasurePage);
  CHILD(InfiniteTowerPanelMysteriousFloorPage, mysteriousFloorPage);
  CHILD(InfiniteTowerPanelSweepResultPage, sweepResultPage);
  CHILD(InfiniteTowerPanelAdditionalAttributesPage, additionalAttributePage);
  CHILD(InfiniteTowerPanelExtraRewardAttributeTipPage, extraRewardAttributeTipPage);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    skipPlayToggle->Owner().SetActive(Main::myIcon == 1);
    // The toggle shows the flag in the shared duel state, and OnSkipPlay writes it back there, so
    // the choice outlasts this panel.
    skipPlayToggle->Set(PvpDataCenter::duel->isSkipped);
    Follow(EmDataType::PLAYERINFO, &InfiniteTowerPanel::SetPlayerInfo);
    Follow(EmDataType::INFINITE_TOWER_INFO, &InfiniteTowerPanel::Refresh, false);
    Follow(EmDataType::VipLevelData, &InfiniteTowerPanel::AskForResets, false);
    // A new day leads the player back to the foot of the tower. The state is also asked for now, in case the server refused it
    // when the scene was entered.
    Follow(EmDataType::SYSTEM_TIME, &InfiniteTowerPanel::AskForResets, false);
    // Fills the screen from what is already stored, without waiting for the next event.
    SetPlayerInfo();
    Refresh();
  }
  void CloseClick() override {
    // Outside the tower's scene the panel just closes. Inside it, closing means going back to the
    // city.
    if (!Main::IsInTower()) return UIPanelCtrlBase::CloseClick();
    AssetBundleLoader::CancelLoadAsset();  // so that the way home doesn't wait for models that are still loading
    Main::StartCityScene();
  }

  // Shows the stored state, then the news, one after another.
  void Refresh() {
    // The result of a sweep stays until the player closes it.
    if (tower->IsGoingToFight() || sweepResultPage->Owner().ActiveSelf()) return;
    // Cleared before the page opens, so that the next Refresh to get past the check above draws
    // the floor instead of the same sweep. Until then the labels below keep their old values.
    if (tower->sweep.isDone) {
      tower->sweep.isDone = false;
      return sweepResultPage->Show(tower->sweep);
    }
    auto& climb = tower->climbInfo;
    auto& extra = tower->expandInfo;
    int floor = tower->floorInfo.steps;
    bestScoresInHistory->SetText(climb.historymaxstar);
    curScores->SetText(climb.todaymaxstar);
    availableStars->SetText(climb.currentstar);
    // Only the first bonus fits here, and the dots hint at the rest. The additional attributes
    // page lists them.
    attributeAddition->SetText(climb.addAttList.empty() ? "" : BonusText(climb.addAttList[0]) + "...");

    floorGroup->SetActive(climb.GoesOn());
    resetGroup->SetActive(!climb.GoesOn());
    floorNumber->SetText(Get("Id_General_Floor2", floor));
    if (auto row = RowOf(floor, 1, 1)) passCondition->SetText(GetPassConditionText(*row));
    for (int pass = 1; pass <= passes; ++pass) {
      auto& shown = levelCtrlArray[static_cast<size_t>(pass) - 1];
      // A floor may have fewer opponents than there are rows, and the spare rows are hidden. With
      // two opponents, rows from the third on disappear.
      shown->Owner().SetActive(pass <= std::ssize(tower->floorInfo.passRoleList));
      shown->SetData(pass);
    }
    failedTipText->SetText(Get("Id_InfiniteTower_FailedTip", floor));
    resetBtn->SetState(climb.resetcount > 0);
    resetBtn->interactable = true;  // a tap on a grey button tells why it is grey
    resetTimes->SetText(Str(climb.resetcount, "/", ResetsADay()));
    // There may be no further reset to price, and then a dash stands in for the cost.
    auto next = NextReset();
    resetCost->SetText(next ? std::to_string(next->cost) : "-");
    mysteriousFloorBtn->SetActive(extra.hiddenpassstatus == 1);
    infiniteTreasureBtn->SetActive(extra.preciousstatus > 0);
    infiniteTreasurePage->SetBuyStatus();
    // Closes the pages of offers that a new day has ended.
    if (climb.status != 0) chooseAttributePage->Owner().SetActive(false);
    if (extra.hiddenpassstatus != 1) mysteriousFloorPage->Owner().SetActive(false);
    if (extra.preciousstatus == GC_Climb_ExpandInfo_Msg::None) infiniteTreasurePage->Owner().SetActive(false);
    // While the rewards of a box are open, TellNews mustn't start again from here. Its own
    // callback goes on once they are closed.
    if (!isTelling_) TellNews();
  }
  // Tells of at most one offer in each call, the treasure first. If both are new, the mysterious
  // floor keeps its mark and waits for a later call.
  void ShowMysteriousOrTreasure() {
    // The pages come one after another.
    if (extraRewardAttributeTipPage->Owner().ActiveSelf() || infiniteTreasurePage->Owner().ActiveSelf()) return;
    if (tower->isInfiniteTreasureNewOpen) {
      tower->isInfiniteTreasureNewOpen = false;
      tower->isInfiniteTreasureOpened = true;
      return infiniteTreasurePage->Show();
    }
    if (!tower->isMysteriousFloorNewOpen) return;
    tower->isMysteriousFloorNewOpen = false;
    tower->isMysteriousFloorOpened = true;
    int function = StaticDataCenter::GetConstVO()->campaign.mysticalLayer;
    OpenPanel(UIPanelDefine::UIOpenFunctionPanel, function, mysteriousFloorBtn);
  }

  void OnLevelCtrlClicked(int pass) {
    // Only the pass that is next in a running climb opens the choice of difficulty. Taps on won or
    // locked passes do nothing.
    if (pass == tower->climbInfo.pass && tower->climbInfo.GoesOn())
      OpenPanel(UIPanelDefine::InfiniteTowerChooseDifficultyPanel, tower->floorInfo.steps, pass);
  }
  void OnSkipPlay(bool skips) { PvpDataCenter::duel->isSkipped = skips; }
  void OnCloseBtnClicked() { CloseClick(); }
  void OnRankBtnClicked() { OpenPanel(UIPanelDefine::ClimbRankingPanel); }
  void OnCurFloorAwardBtnClicked() { OpenPanel(UIPanelDefine::InfiniteTowerAwardsPreviewPanel, tower->floorInfo.steps); }
  void OnMysteriousFloorBtnClicked() { mysteriousFloorPage->Show(); }
  void OnInfiniteTresureBtnClicked() { infiniteTreasurePage->Show(); }
  void OnSweepOutBtnClicked() { SweepOut(); }
  void OnClickForDetailsBtnClicked() { additionalAttributePage->Show(); }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("Id_InfiniteTower_Help")); }
  void OnResetBtnClicked() {
    // The tap itself resets nothing. Reset is handed to the notice as its action.
    if (tower->climbInfo.resetcount != 0) return MUtils::ShowNotice(Get("Id_InfiniteTower_ManualResetTip"), Reset, nullptr);
    // The flag is true if the VIP level named in the constants grants no other number of resets
    // than the player has now, as with 5 and 5. With 8 and 5, or without a row for that level, it
    // is false.
    auto highest = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(StaticDataCenter::GetConstVO()->role.vip);
    TellNoReset(highest && highest->endlessCount == ResetsADay());
  }

 private:
  void AskForResets() {
    AskUntilTold(*this, [] { return ClimbCGMessage::CG_Get_ClimbInfo(true); });
  }
  void SetPlayerInfo() {
    auto& role = RoleDataCenter::Info();
    player->Show({role.roleKey, role.name, role.image, role.headframeId, role.lv, role.vipLv});
    playerPower->SetText(role.fightpower);
  }
  // Shows the box of a cleared floor, then the choice of a bonus, then what has newly appeared.
  void TellNews() {
    // The box comes first, and the rest of the news waits until its rewards are closed.
    if (!tower->preFloorStarList.empty()) {
      // After a new login the floor of the fight isn't known. It is the one below the present floor, or the present one if the
      // climb has ended.
      bool isKnown = tower->challengeFloor > 0 && tower->challengeFloor != hiddenFloor;
      // GoesOn() counts as 1 or 0 in the subtraction. At floor 8 a running climb gives floor 7,
      // and an ended one gives floor 8.
      int stars = 0, floor = isKnown ? tower->challengeFloor : tower->floorInfo.steps - tower->climbInfo.GoesOn();
      // The list is emptied as its stars are added up. Without that, the call from goOn would show
      // the same box again without end.
      for (auto& pass : std::exchange(tower->preFloorStarList, {})) stars += pass.starcount;
      isTelling_ = true;
      auto goOn = Bound(this, [this] {
        isTelling_ = false;
        TellNews();
      });
      return ShowRewards(BoxOf(floor, stars), {.title = Get("InfiniteTower_rank_StarAwardTip", floor, stars), .closed = goOn});
    }
    extraRewardAttributeTipPage->Show();
    // The choice of a bonus holds back the treasure and the mysterious floor. They are told of
    // once the status has changed and this method or ShowMysteriousOrTreasure runs again.
    if (tower->climbInfo.status == 0) return chooseAttributePage->Show();
    ShowMysteriousOrTreasure();
  }
  // True from the opening of a box's rewards until their closing callback runs.
  bool isTelling_ = false;
};
COMPONENT(InfiniteTowerPanel, UIPanelCtrlBase, Refresh, ShowMysteriousOrTreasure, OnLevelCtrlClicked, OnSkipPlay,
          OnCloseBtnClicked, OnRankBtnClicked, OnCurFloorAwardBtnClicked, OnMysteriousFloorBtnClicked,
          OnInfiniteTresureBtnClicked, OnSweepOutBtnClicked, OnClickForDetailsBtnClicked, OnHelpBtnClick, OnResetBtnClicked);
PANEL(InfiniteTowerPanel, UIPanelDefine::InfiniteTowerPanel);
