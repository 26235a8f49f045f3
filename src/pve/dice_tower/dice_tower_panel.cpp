/*
 * Shows the dice tower as a ring of floors with rewards, bonus and daily box, and adds a page on
 * the current floor's defenders and a list of a floor's winners. The main panel draws the stored
 * state at once and again when the server answers. Taps on the ring travel up to ClimbTowerPanel,
 * which opens the details page with the floor's number. Both pages start fights and throws through
 * Fight() and ThrowDice(); the bonus comes back as an event that both follow.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "net/server_time.h"
#include "player/bag_data_center.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/new_offers.h"
#include "player/player_face.h"
#include "pve/dice_tower/dice_tower.h"
#include "pve/dice_tower/ids.h"
#include "pve/ids.h"
#include "pve/tower/next_rewards.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "staticdata/gear/drops.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/guide.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/circle_loop.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

using namespace ClimbTowerDataCenter;
using NorvikLocalization::Get;

// A floor on the ring.
class ClimbTowerOneLayerItem : public UICircleScrollLoopItemBase {
 public:
  CHILD(UIImageCtrl, headIconCtrl);
  CHILD(Label, floorLabel);
  CHILD(UICountDownTimer, countDownLabel);
  CHILD(SceneObject, lockGo);
  CHILD(SceneObject, victoryStateGo);
  CHILD(SceneObject, comingSoonGo);

  void SetInfo(const UICircleGridItemInfo& info) override {
    // Has to be stored before ShowRest() is called, which reads the state from it. OnClikItem()
    // uses it as well to decide what a tap does.
    towerData = Load<OneLayerTowerData>(info.mDataBase);
    auto& [state, row] = towerData;
    using enum OneLayerTowerData::State;
    headIconCtrl->SetImage(row ? row->modelShow : 0);
    headIconCtrl->grey = state == Locked;
    floorLabel->SetText(row ? std::to_string(row->ID) : "");
    lockGo->SetActive(state == Locked);
    victoryStateGo->SetActive(state == Won);
    comingSoonGo->SetActive(state == ComingSoon);
    ShowRest();
  }
  void ShowRest() {
    bool rests = towerData.state == OneLayerTowerData::Current && RestLeft() > 0;
    countDownLabel->Owner().SetActive(rests);
    // The callback only hides the label, as nothing else on the ring depends on the wait. The
    // panel calls ShowRest() again when new tower info leaves the floor unchanged, which picks up
    // a new waiting time.
    if (rests) countDownLabel->StartCountDown(RestLeft(), [label = countDownLabel] { label->Owner().SetActive(false); });
  }
  // The handler is found by its name, so the string must match ClimbTowerPanel::OnClikItem letter
  // for letter, and that method must stay in the panel's COMPONENT list.
  void OnClick() { CallAbove(*this, "OnClikItem", Store(this)); }
  OneLayerTowerData towerData;
};
COMPONENT(ClimbTowerOneLayerItem, UICircleScrollLoopItemBase, OnClick);

class ClimbTowerPanel : public UIPanelCtrlBase {
 public:
  static constexpr int scale = 7, below = 3;  // floors that the scale counts, and how many of them lie below the current one
  CHILD(UICircleScrollLoopCtrl, circleScrollLoopCtrl);
  TEMPLATE(ClimbTowerOneLayerItem, templateGo);
  CHILDREN(Label, scaleItemNumLabs, scale);
  CHILD(Label, levelLabel);
  CHILD(Label, recommondPowerLabel);
  CHILD(Label, powerLabel);
  CHILD(Label, recommondAwardLabel);
  CHILD(AwardGridCtrl, awardGridCtrl);
  CHILD(Label, buffLabel);
  CHILD(Label, battleLabel);  // shown instead of buffLabel when there is no bonus
  CHILD(UIButton3, battleButton);
  CHILD(UIButton3, winnerButton);
  CHILD(UIButton3, diceButton);
  CHILD(Label, looterNum);
  CHILD(UIParticleEffect, looterRollingEffect);
  CHILD(UIParticleEffect, looterResultEffect);
  CHILD(UIParticleEffect, towerSmokeEffect);
  CHILD(UICountDownTimer, countDownTime);  // time until there is another box
  CHILD(SceneObject, rewardBoxRedPointObj);
  CHILD(SceneObject, rankButtonGo);
  CHILD(NextRewardsCtrl, rewardObj);

  void _OnOpen(const Args& args) override {
    money = {{ItemKinds::Silver}, {ItemKinds::Diamond}, {ItemKinds::NormalItem, DiceItem()}};
    UIPanelCtrlBase::_OnOpen(args);
    rewardObj->Hide();
    // A stopped Roll() doesn't reach its own line that ends the rolling effect, so the effect is
    // stopped separately on the next line.
    rolling_.Stop();  // a throw that was still rolling when the panel was closed isn't shown any more
    looterRollingEffect->Stop();
    towerSmokeEffect->Play();
    rankButtonGo->SetActive(RoleDataCenter::IsFunctionOpened(Functions::Ranking));
    Follow(EmDataType::ClimbTowerInitData, &ClimbTowerPanel::RefreshPanel, false);
    Follow(EmDataType::ClimbTowerBoxStatus, &ClimbTowerPanel::RefreshBox, false);
    Follow(EmDataType::ClimbTowerBuffID, &ClimbTowerPanel::ShakeDiceCallback, false);
    Follow(EmDataType::ITEM_IN_SLOT, &ClimbTowerPanel::UpdateLooter);
    UpdateLooter();
    // Differs from any real floor, so TurnRing() builds the ring anew on this opening. If the
    // server's answer then names the same floor, the ring stays as it is and just the waiting time
    // is refreshed.
    shownFloor_ = -1;
    ShowFloor();  // shows the last known floor, so that a player who comes from a fight needn't wait for the server
    AskUntilTold(*this, [] { return TowerCGMessage::CG_Tower_Info(true); });
    showNewOffers();
  }
  void OnClikBattle() {
    if (diceTower->info) Fight(diceTower->info->towerId);
  }
  void OnDiceClick() {
    auto dice = ThrowDice();
    // Not open means that nothing was sent, because the tap came too soon or the item is missing.
    // Rolling would then wait for a result that nobody has asked for.
    if (!dice.IsOpen()) return;
    rolling_ = Roll(dice);
  }
  void OnClickBoxButton() {
    if (!diceTower->info) return;
    if (diceTower->info->rewardBoxStatus == 1) {
      TowerCGMessage::CG_Tower_RewardReceive(true);
      return;
    }
    auto floors = EndlessTowerTemplateVODataCenter::Rows();
    if (floors.empty()) return;
    int floor = std::min(diceTower->info->towerId, floors.back()->ID);  // when all floors are won, the last one's box stays
    auto row = TreasureBoxTemplateVODataCenter::GetTemplateVO(floor, true);
    if (row) OpenPanel(UIPanelDefine::UICommonAwardShow, Rewards(row->rewards), Get("Climb_DailyBox_title"));
  }
  // A tap on the current floor opens its details, one on a closed floor shows the next rewards.
  void OnClikItem(ClimbTowerOneLayerItem* item) {
    using enum OneLayerTowerData::State;
    if (item->towerData.state == Won) Tip("ClimbTowerOnLayerItem_bossKilled");
    if (item->towerData.state == Locked) OnClickLockTower();
    // From here on info is set: the ring is filled by ShowFloor(), which returns early without it.
    // That is why towerId is read below without a check.
    if (item->towerData.state != Current) return;
    // After a victory the ring may still show the floor before.
    if (item->CurrentPositionIndex == 1)
      OpenPanel(UIPanelDefine::UIClimbTowerLevelInfoPanel, diceTower->info->towerId);
    else
      circleScrollLoopCtrl->ScrollTo(item, {});
  }
  void OnClickLockTower() {
    bool isAtTop = diceTower->info && !EndlessTowerTemplateVODataCenter::CheckHasID(diceTower->info->towerId);
    isAtTop ? Tip("endlessTower_bossNotopen") : rewardObj->Toggle();
  }
  void OnClickCloseAwardTip() { rewardObj->Hide(); }
  void OnClickWinnerRecord() {
    if (!diceTower->info) return;
    OpenPanel(UIPanelDefine::UIClimbTowerWinnerRecordPanel, diceTower->info->towerId);
  }
  void OnClickRankButton() { OpenPanel(UIPanelDefine::UIRankingDetailPanel, Rankings::ClimbTowerRanking); }
  void OnClickHelpButton() { UIHelpPanel::Show(Get("ClimbTower_Help")); }

 private:
  void RefreshPanel(const Args&) {
    if (!diceTower->info) return;
    ShowFloor();
    // Sent for the server's data, not from ShowFloor(), so the drawing of the last known floor in
    // _OnOpen() doesn't trigger it.
    TellGuide(EmGuideEvent::EnterClimbTowerLevel, diceTower->info->towerId);
  }
  void ShowFloor() {
    if (!diceTower->info) return;
    int floor = diceTower->info->towerId;
    SetBuffData(diceTower->info->buffId);
    RefreshBox();
    SetItemData(EndlessTowerTemplateVODataCenter::GetTemplateVO(floor));
    TurnRing(floor);
    for (int i = 0; i < scale; ++i) {
      // The current floor sits at index 3. Floor 10 gives 7 to 13; floor 2 gives -1 to 5, where
      // numbers without a row are shown as 0.
      int number = floor + i - below;
      scaleItemNumLabs[static_cast<size_t>(i)]->SetText(
          EndlessTowerTemplateVODataCenter::GetTemplateVO(number) ? std::to_string(number) : "0");
    }
    std::vector<NextRewardsCtrl::Floor> next;
    // Starts with the current floor itself. Near the top, floors without a row are skipped, so the
    // list can be shorter than most, or empty once the last floor is won.
    for (size_t i = 0; i < NextRewardsCtrl::most; ++i)
      if (auto row = EndlessTowerTemplateVODataCenter::GetTemplateVO(floor + static_cast<int>(i)))
        next.push_back({Str("NO.", row->ID), row->rewards});
    rewardObj->SetFloors(next);
  }
  // Turns the ring only when the floor has changed.
  void TurnRing(int floor) {
    // Stores the new floor and compares the old one in one go. On the same floor the existing
    // items merely update their countdowns, so the ring doesn't jump back.
    if (std::exchange(shownFloor_, floor) == floor) {
      for (auto* item : circleScrollLoopCtrl->Owner().AllBelow<ClimbTowerOneLayerItem>()) item->ShowRest();
      return;
    }
    auto floors = GetTowerDataList();
    circleScrollLoopCtrl->SetInfoList(floors, templateGo);
    // A move still pending from an earlier turn would push the new list one floor too far.
    circleScrollLoopCtrl->CancelCalls(&UICircleScrollLoopCtrl::MoveUp);
    constexpr float lingers = 0.5f;  // seconds for which the floor that was won is still in front
    // At floor 10 the list begins with 9, which stays in front for half a second before the ring
    // moves up to 10. At floor 1 the list begins with the current floor, so there is nothing to
    // move past.
    if (floors[0].state == OneLayerTowerData::Won) circleScrollLoopCtrl->CallLater(&UICircleScrollLoopCtrl::MoveUp, lingers);
  }
  void SetItemData(const Row<EndlessTowerTemplateVO>& row) {
    // Without a row the player is above the last floor: the captions and rewards are emptied, the
    // title says that the boss isn't open, and the three buttons lose their active state.
    levelLabel->SetText(row ? Str(Get("ClimbTower_Level"), " ", row->ID) : Get("endlessTower_bossNotopenName"));
    for (auto* caption : {recommondPowerLabel.Get(), recommondAwardLabel.Get()}) caption->Owner().SetActive(bool(row));
    powerLabel->SetText(row ? std::to_string(row->advicePower) : "");
    awardGridCtrl->ShowAwards(row ? Rewards(row->rewards) : Rewards());
    for (auto* button : {battleButton.Get(), winnerButton.Get(), diceButton.Get()}) button->SetState(bool(row));
  }
  void SetBuffData(int buffId) {
    auto text = BuffText(buffId);
    buffLabel->Owner().SetActive(!text.empty());
    battleLabel->Owner().SetActive(text.empty());
    buffLabel->SetText(text);
  }
  // Shows the result of a throw after a second, or as soon after that as the server has told it.
  Routine Roll(Asked dice) {
    constexpr float rolls = 1;
    // Cleared so that Until() below waits for this throw and not for the bonus of an earlier one.
    // If the result is there after 0.3 seconds, it is shown after 1; if after 2.4, it is shown
    // about then. If the request fails, the rolling ends and the old bonus text stays.
    thrown_ = 0;
    looterRollingEffect->PlayLoop();
    co_await Seconds(rolls);
    bool fell = co_await dice;
    if (fell) co_await Until([this] { return thrown_ > 0; });  // ShakeDiceCallback gets the result a moment after the reply
    looterRollingEffect->Stop();
    if (fell) ShowThrown();
  }
  void ShowThrown() {
    looterResultEffect->Play();
    SetBuffData(thrown_);
  }
  void ShakeDiceCallback(const Args& args) {
    if (args.empty()) return;  // called when the panel opens, without a throw
    thrown_ = args.Get<int>(0);
    // While Roll() is running, it shows the result itself once its second is over, so here the
    // value is just stored.
    if (!rolling_.Running()) ShowThrown();  // the dice were thrown on the floor's own page, where nothing rolls
  }
  void UpdateLooter() { looterNum->SetText(MUtils::FormatNumber(BagDataCenter::GetItemNumByID(DiceItem()))); }
  void RefreshBox() {
    if (!diceTower->info) return;
    bool isReady = diceTower->info->rewardBoxStatus == 1;
    rewardBoxRedPointObj->SetActive(isReady);
    countDownTime->Owner().SetActive(!isReady);
    // Ends a countdown started while the box was still closed, whose callback would otherwise run
    // later.
    if (isReady) return countDownTime->StopCountDown();
    auto fill = Bound(this, [this] {
      // The box is marked as ready locally, without asking the server. The RefreshBox() that
      // follows then takes the ready branch, so it doesn't start another countdown.
      diceTower->info->rewardBoxStatus = 1;
      RefreshBox();
    });
    countDownTime->CountDownTo(SystemDataCenter::receiveSerTimeMsgSerTime + SystemDataCenter::refreshCountDown, fill);
  }
  int thrown_ = 0;
  int shownFloor_ = -1;  // the floor that the ring shows; -1: none since the panel was opened
  Routine rolling_;
};
COMPONENT(ClimbTowerPanel, UIPanelCtrlBase, OnClikBattle, OnDiceClick, OnClickBoxButton, OnClikItem, OnClickLockTower,
          OnClickCloseAwardTip, OnClickWinnerRecord, OnClickRankButton, OnClickHelpButton);
PANEL(ClimbTowerPanel, UIPanelDefine::UIClimbTowerPanel);

class TowerEnemyCtrl : public UISuperGridCell<int> {
 public:
  CHILD(UIIconCtrl, icon);
  // The number is a hero's id as GetEnemyFormation() returns it, not the id of a robot row.
  void Show() override { icon->SetInfo(data, ItemKinds::Hero); }
};
COMPONENT(TowerEnemyCtrl, UISuperGridItemCtrl);

// The details of the current floor: its rewards and its defenders. Opened with its number.
class ClimbTowerLevelInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, levelLabel);
  CHILD(Label, powerLabel);
  CHILD(UICountDownTimer, countDownLabel);
  CHILD(Label, battleLabel);
  CHILD(UISuperGrid, enemyListGrid);
  TEMPLATE(TowerEnemyCtrl, templateGo);
  CHILD(AwardGridCtrl, awardGrid);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // floor_ is set even if the row is missing. The page then stays unfilled and follows no
    // events, and a tap on the fight button ends in Fight(), which ignores a floor without a row.
    auto row = EndlessTowerTemplateVODataCenter::GetTemplateVO(floor_ = args.Get<int>(0), true);
    if (!row) return;
    levelLabel->SetText(Str(Get("ClimbTower_Level"), " ", row->ID));
    powerLabel->SetText(row->advicePower);
    awardGrid->ShowAwards(row->rewards);
    enemyListGrid->SetInfoList(GetEnemyFormation(row->robotID), templateGo);
    Follow(EmDataType::ClimbTowerBuffID, &ClimbTowerLevelInfoPanel::ShakeDiceCallback, false);
    ShowRest();
  }
  void OnBattleClick() {
    // The page closes before Fight() opens the lineup. While the wait still runs, it stays open.
    if (RestLeft() <= 0) CloseClick();
    Fight(floor_);  // before the next fight is allowed, this only tells the player so
  }
  void OnDiceClick() { ThrowDice(); }

 private:
  void ShakeDiceCallback(const Args& args) { UIPopTipsManager::PopText(BuffText(args.Get<int>(0))); }
  void ShowRest() {
    bool rests = RestLeft() > 0;
    countDownLabel->Owner().SetActive(rests);
    battleLabel->Owner().SetActive(!rests);
    // Calls this method again at the end, which swaps the countdown for battleLabel. Should a
    // little time still be left then, it simply starts another countdown for the rest.
    if (rests) countDownLabel->StartCountDown(RestLeft(), Bound(this, &ClimbTowerLevelInfoPanel::ShowRest));
  }
  int floor_ = 0;
};
COMPONENT(ClimbTowerLevelInfoPanel, UIPanelCtrlBase, OnBattleClick, OnDiceClick);
PANEL(ClimbTowerLevelInfoPanel, UIPanelDefine::UIClimbTowerLevelInfoPanel);

class ClimbTowerWinnerItem : public UISuperGridCell<TowerRankInfo> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, completeTimeLabel);
  void Show() override {
    auto& one = data.player;
    player->Show({one.roleKey, one.name, one.image, one.headFrameId, one.lv, one.vip});
    completeTimeLabel->SetText(
        Get("RankingNew_Detial_TaskTime", MUtils::GetTimeStringByJAVALong(data.towerTime, "yyyy-MM-dd HH:mm:ss")));
  }
  void OnPlaybackClick() {
    constexpr int diceTowerDuel = 58;
    // Passes the same floorDuel as a real fight does, so a change to that constant affects replays
    // too.
    PvpDataCenter::Watch(floorDuel, diceTowerDuel, data.videoId, data.player.roleKey);
  }
};
COMPONENT(ClimbTowerWinnerItem, UISuperGridItemCtrl, OnPlaybackClick);

// The players who have cleared a floor, the first one on top. Opened with the floor.
class ClimbTowerWinnerRecordPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, winnerGrid);
  TEMPLATE(ClimbTowerWinnerItem, templateGo);
  CHILD(SceneObject, nobody);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    winnerGrid->SetInfoList(std::vector<TowerRankInfo>(), templateGo);  // removes the players of the floor that was shown before
    // Stays hidden until an answer has come, so that waiting for the server doesn't look like a
    // floor without winners.
    nobody->SetActive(false);
    Follow(EmDataType::ClimbTowerWinnerList, &ClimbTowerWinnerRecordPanel::WinnerRankListCallback, false);
    // Copies the floor out of args, which is just a reference to the caller's arguments, so the
    // request can be made after this method has returned.
    AskUntilTold(*this, [floor = args.Get<int>(0)] { return TowerCGMessage::CG_Tower_History(floor, true); });
  }

 private:
  void WinnerRankListCallback(const Args& args) {
    if (args.empty()) return;
    auto winners = args.Get<std::vector<TowerRankInfo>>(0);
    // Sorts a copy, the earliest time first. Times 300, 100 and 200 come out as 100, 200, 300, and
    // players with equal times keep the order in which the server sent them.
    std::ranges::stable_sort(winners, {}, &TowerRankInfo::towerTime);
    nobody->SetActive(winners.empty());
    winnerGrid->SetInfoList(winners, templateGo, false, true);
  }
};
COMPONENT(ClimbTowerWinnerRecordPanel, UIPanelCtrlBase);
PANEL(ClimbTowerWinnerRecordPanel, UIPanelDefine::UIClimbTowerWinnerRecordPanel);
