/*
 * Shows one mine with its seats, times, output and applicants, and starts what the player can do
 * there: grab, seize, apply, kick or answer an applicant. The panel works on bean_, a copy of the
 * mine that UpdateData replaces when there is news; displayIndex_ says which tab is on show, and
 * Show redraws the panel from these two. Grabbing and seizing check the cool-downs first, then
 * either send a request at once or go through Fight, which has the player set his lineup before
 * the duel. When a countdown runs out, the panel asks for the mine again rather than working out
 * the change itself.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/input.h"
#include "hero/lineup/common_formation.h"
#include "player/ids.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/countdown.h"
#include "ui/head_icons.h"
#include "ui/tabs.h"
#include "world/mines/ids.h"
#include "world/mines/mining_map.h"

using namespace MineralDataCenter;
using NorvikLocalization::Get;

namespace {
// A player who applies for a side seat at the player's mine.
class MineralRequestItemCtrl : public UISuperGridCell<MineralApplyBean> {
 public:
  CHILD(UIImageCtrl, playerIcon);
  CHILD(UIImageCtrl, playerIconFrame);
  CHILD(Label, playerName);
  CHILD(Label, playerMessage);
  CHILD(SceneObject, detailPage);
  CHILD(Label, detailMessage);

  void Show() override {
    Owner().SetActive(true);  // the former applicant may have faded out
    isAnswered_ = false;
    MUtils::SetHeadIcon(data.image, playerIcon);
    MUtils::SetHeadIconFrame(data.headFrameId, playerIconFrame);
    // Names and messages come from players, so markup is off and tags in them appear as plain
    // text.
    playerName->markup = playerMessage->markup = detailMessage->markup = false;
    playerName->SetText(data.name);
    playerMessage->SetText(data.word);
    detailMessage->SetText(data.word);
    detailPage->SetActive(false);
  }
  void OnShowDetail() { detailPage->SetActive(true); }
  void OnHideDetail() { detailPage->SetActive(false); }
  void OnAccept() { Answer(Accept); }
  void OnRefuse() { Answer(Refuse); }
  void Gone() { LookAgain(*this); }

 private:
  void Answer(void (*answer)(int64_t roleId)) {
    if (isAnswered_) return;  // a second tap while the row fades out
    isAnswered_ = true;
    answer(data.roleId);
    // After the fade, Gone asks for the data again, so the list can be rebuilt from what the
    // server holds.
    UIAnimCenter::StartAnim(this, &Owner(), 1, 0, CurveMethod::Alpha_Linear, 0.5f, Bound(this, &MineralRequestItemCtrl::Gone));
  }
  bool isAnswered_ = false;
};
COMPONENT(MineralRequestItemCtrl, UISuperGridItemCtrl, OnShowDetail, OnHideDetail, OnAccept, OnRefuse);

// One mine. The first tab is its main seat, the next ones are the side seats, and the last one lists the applicants. Opened with
// the mine.
class MineralInfoPanel : public UIPanelCtrlBase {
 public:
  // Number of side seats, index of the applicants' tab, number of buffs.
  static constexpr int seats = 5, requests = seats + 1, buffs = 4;
  CHILD(Label, mineralLvLbl);
  CHILD(UIImageCtrl, mineralSprite);
  CHILD(UICountDownTimer, leaveTime);
  CHILD(UICountDownTimer, protectTime);
  CHILD(UICountDownTimer, hasCoinTime);  // until the seat has earned something
  CHILD(Label, mineralReward);
  CHILDREN(Sprite, buffList, buffs);
  CHILD(SceneObject, buffTips);  // a tap anywhere closes it
  CHILD(Sprite, buffTipsIcon);
  CHILD(Label, buffTipsName);
  CHILD(Label, buffTipsDesc);
  CHILD(SceneObject, playerGroup);
  CHILD(UIImageCtrl, playerIcon);
  CHILD(UIImageCtrl, playerIconFrame);
  CHILD(Label, playerNameLbl);
  CHILD(Label, playerPower);
  CHILD(SceneObject, coinRewardGroup);
  CHILD(Label, coinDesc);
  CHILD(Label, coinReward);
  CHILD(SceneObject, emptySeat);
  CHILD(SceneObject, grabBtn);
  CHILD(SceneObject, seizeBtn);
  CHILD(Button, seizeBtnHasMan);
  CHILD(SceneObject, requestBtn);
  CHILD(SceneObject, kickBtn);
  CHILD(Sprite, grabImage);
  CHILD(SceneObject, myPageBg);
  CHILD(SceneObject, seatPage);
  CHILD(SceneObject, requestPage);
  CHILD(UISuperGrid, reqeustGrid);
  TEMPLATE(MineralRequestItemCtrl, requestItem);
  CHILD(UITabCtrl, tabCtrl);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (!args.Has<MineralBean>(0)) return;
    bean_ = args.Get<MineralBean>(0);
    // The player's own mine can be opened while the map shows another page, so its page comes from
    // mapId. UpdateData uses page_ to tell whether the map's current page can still hold this
    // mine.
    page_ = bean_.HasPlayer() && bean_.ID == MyMineral().ID ? mining->told->mapId : mining->curPage;
    std::vector<UITabCtrl::Tab> tabs{{Get("Mineral_MainSeat")}};
    for (int seat = 1; seat <= seats; ++seat) tabs.push_back({Get("Mineral_SideSeat", seat)});
    tabs.push_back({Get("Mineral_Requests")});
    tabCtrl->SetTabs(tabs);
    tabCtrl->SetBtnVisable(requests, bean_.IsMine() && !MyMineral().applications.empty());
    buffTips->SetActive(false);
    tabCtrl->SelectTab(0);
    Follow(EmDataType::MineralInfo, &MineralInfoPanel::UpdateData, false);
  }
  void _OnClose() override {
    // Drops the request planned by ShowTimes, which would otherwise go out after closing.
    CancelCalls();
    UIPanelCtrlBase::_OnClose();
  }
  void OnTabSelected(int index) {
    displayIndex_ = index;
    HideBuffTips();
    Show(true);
    if (index >= requests) AskWhatHasChanged();
  }
  void OnGrab() {
    constexpr int nothing = -1;
    if (bean_.ID == nothing) return;
    if (IsSpecial()) return Tip("Mineral_SpecialFailed");
    if (bean_.lootGold < 1) return Tip("Mineral_NoGrabRes");
    // A running failure time alone doesn't block a grab; it does so once more than the limit is
    // left. With a limit of 1,000, 1,000 left still lets the player fight and 1,001 doesn't.
    // OnSeize treats its own failure time the same way.
    if (Left(&GC_MineralMap_Init_Msg::endlootFaiureTime) > StaticDataCenter::GetConstVO()->world.minerallootFaiureTime_UpperLimit)
      return Tip("Mineral_GrabFailed");
    Fight(Grab);
  }
  void OnSeize() {
    constexpr int nothing = -2;
    if (bean_.ID == nothing) return;
    if (bean_.IsHeld() && IsSpecial()) return Tip("Mineral_SpecialFailed");
    if (Left(&GC_MineralMap_Init_Msg::endOccupFaiureTime) >
        StaticDataCenter::GetConstVO()->world.mineralOccupFaiureTime_UpperLimit)
      return Tip("Mineral_SeizeFailed");
    if (Left(&GC_MineralMap_Init_Msg::endOccupSucTime) > 0) {
      // The cool-down after a success can't be cleared if NextClear gives nothing or the player
      // holds no mine. Otherwise the clearing panel gets OnSeize as its callback, so all the
      // checks run again afterwards.
      if (!NextClear() || !MyMineral().IsMine()) return Tip("Mineral_SeizeSuccess");
      std::function<void()> again = Bound(this, [this] { OnSeize(); });
      OpenPanel(UIPanelDefine::MineralClearCDPanel, RT_ClearSeizeCoolDown, again);
      return;
    }
    if (bean_.IsHeld()) return Fight([](int id) { Seize(id, true); });
    using namespace CommonFormation;
    // A free mine skips the duel and the lineup editor. If the mining lineup holds no key above 0,
    // the battle lineup is copied into it first, so one is saved before the request goes out.
    if (std::ranges::none_of(LoadFormation(PVPFormaionTag_Mineral), [](int64_t key) { return key > 0; }))
      SaveFormation(PVPFormaionTag_Mineral, LoadFormation(BattleFormationTag));
    Seize(bean_.ID, false);
    CloseClick();
  }
  void OnRequest() {
    if (Left(&GC_MineralMap_Init_Msg::endApplyTime) > 0) return Tip("Mineral_RequestCoolDown");
    OpenPanel(UIPanelDefine::MineralApplyConfirmPanel, bean_.ID);
  }
  void OnKick() {
    // The mine and the role are captured when the question appears, so a change of tab or new data
    // before the answer can't turn the kick on another player.
    MUtils::ShowNotice(
        Get("Mineral_Kickout"), [id = bean_.ID, who = Shown().roleId] { Kick(id, who); }, nullptr);
  }
  void OnHead() {
    if (displayIndex_ == 0 && bean_.IsMine())
      return CommonFormation::Edit(CommonFormation::PVPFormationTag_MineralDefense, nullptr);
    if (Shown().roleId != 0) OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, Shown().roleId, OtherPlayerInfoType::Mineral);
  }
  void OnBuff(int slot) {
    auto row = BuffRow(slot);
    if (!row) return;
    buffTipsIcon->spriteName = row->buffIcon;
    buffTipsName->SetText(Get(row->buffName));
    buffTipsDesc->SetText(Get(row->buffDes));
    // ShowTimes runs the countdowns; here just the one that belongs to the tapped buff is made
    // visible.
    leaveTime->Owner().SetActive(row->buffType == MineralBuff::Leaving && bean_.IsHeld());
    protectTime->Owner().SetActive(row->buffType == MineralBuff::Protection && bean_.Buff(MineralBuff::Protection));
    buffTips->SetActive(true);
    UIAnimCenter::StartAnim(this, buffTips, 0, 1, CurveMethod::Alpha_Linear, 0.2f);
  }
  void HideBuffTips() { buffTips->SetActive(false); }
  void Step() override {
    if (Input::PointerHeld()) HideBuffTips();
  }

 private:
  // Takes a member pointer, so one function reads any of the map's cool-downs. Before the server
  // has told the map it gives 0, and no cool-down holds the player back.
  static int64_t Left(ShortCountdown GC_MineralMap_Init_Msg::*time) { return mining->told ? (*mining->told.*time).Left() : 0; }
  void AskWhatHasChanged() { LookAgain(*this); }
  Row<MineralTemplateVO> Kind() const { return MineralTemplateVODataCenter::GetTemplateVO(bean_.templateId, true); }
  bool IsSpecial() const {
    constexpr int special = 3;
    return Kind() && Kind()->mineralType == special;
  }
  Row<MineralBuffTemplateVO> BuffRow(int slot) const {
    auto row = Kind();
    return row && slot < std::ssize(row->buffArray)
               ? MineralBuffTemplateVODataCenter::GetTemplateVO(row->buffArray[static_cast<size_t>(slot)])
               : nullptr;
  }
  // The holder of the selected tab's seat.
  const MineralMaster& Shown() const {
    // Static, because the function returns a reference: a side seat without an entry has to refer
    // to something that outlives the call. Tab 2 reads list entry 1.
    static const MineralMaster nobody;
    if (displayIndex_ == 0) return bean_.mainMineralMaster;
    auto seat = static_cast<size_t>(displayIndex_ - 1);
    return seat < bean_.subMineralMasterList.size() ? bean_.subMineralMasterList[seat] : nobody;
  }
  void Fight(std::function<void(int mineralID)> ask) {
    // The request is sent from the editor's callback. This panel may be gone by then, so the
    // callback holds the mine's id by value and a handle that is tested before closing.
    CommonFormation::Edit(CommonFormation::PVPFormaionTag_Mineral,
                          [ask, id = bean_.ID, panel = Handle(this)] {
                            // The wait is set up before the request, so a quick answer finds it in
                            // place.
                            PvpDataCenter::Await(mineDuel);
                            ask(id);
                            if (panel) panel->CloseClick();
                          },
                          {.opponent = Make<MineralMaster>(bean_.mainMineralMaster)});
  }
  void UpdateData() {
    // Another player's mine is refreshed only while its page is the map's current one. The
    // player's own mine comes from MyMineral whatever page the map shows. If neither has it, the
    // old copy stays.
    auto* now = page_ == mining->curPage ? FindBean(bean_.ID) : nullptr;
    if (IsMyPage(page_) && MyMineral().ID == bean_.ID)
      bean_ = MyMineral();
    else if (now)
      bean_ = *now;
    Show();
  }

  void Show(bool fromTop = false) {
    auto row = Kind();
    if (!row) return;
    // Guards against a side tab that the mine doesn't have: with 2 side seats, tab 4 goes back to
    // the main seat. The applicants' tab, 6, is exempt.
    if (displayIndex_ > row->accessoryMineralCount && displayIndex_ < requests) return tabCtrl->SelectTab(0);
    seatPage->SetActive(displayIndex_ < requests);
    requestPage->SetActive(displayIndex_ >= requests);
    ShowTabs();
    // The applicants' tab ends here, before ShowTimes, so a request already planned for the mine's
    // next change stays planned.
    if (displayIndex_ >= requests) return reqeustGrid->SetInfoList(MyMineral().applications, requestItem, false, fromTop);
    mineralLvLbl->SetText(Get("Mineral_Lv", Get(row->mineralName)));
    mineralSprite->SetImage(row->mineralIcon);
    ShowTimes();
    for (int i = 0; i < buffs; ++i) {
      auto buff = BuffRow(i);
      buffList[i]->Owner().SetActive(static_cast<bool>(buff));
      if (buff) buffList[i]->spriteName = buff->buffIcon;
    }
    ShowOutput(*row);
    ShowSeat();
  }
  // Shows when the holder must leave and when his protection ends. At the first of these times the panel requests the mine again,
  // even if the countdowns are hidden.
  void ShowTimes() {
    // Show runs again with new data and new tabs, so the earlier plan goes first; otherwise
    // planned requests would pile up.
    CancelCalls();
    int64_t next = 0;
    // next keeps the smallest time above 0. With 60,000 ms until leaving and 20,000 ms of
    // protection, it ends at 20,000 and the request goes out after 20.1 seconds.
    auto countDown = [&next](UICountDownTimer& timer, const Countdown& time) {
      int64_t left = time.Left();
      timer.StartCountDown(left);
      if (left > 0 && (next == 0 || left < next)) next = left;
    };
    if (bean_.IsHeld()) countDown(*leaveTime, bean_.getOutTime);
    if (auto* protection = bean_.Buff(MineralBuff::Protection)) countDown(*protectTime, protection->endTime);
    constexpr float grace = 0.1f;
    if (next > 0) CallLater(&MineralInfoPanel::AskWhatHasChanged, static_cast<float>(next) / 1000 + grace);
  }
  // A tab's colour tells whether its seat is free, the player's own or another player's.
  void ShowTabs() {
    auto row = Kind();
    for (int seat = 1; seat <= seats; ++seat) tabCtrl->SetBtnVisable(seat, row && seat <= row->accessoryMineralCount);
    for (int i = 0; i < requests && i < std::ssize(tabCtrl->cellList); ++i) {
      // For i = 0 this wraps to a huge value, but the main seat's branch is taken first and
      // doesn't use it.
      auto seat = static_cast<size_t>(i - 1);
      int64_t who = i == 0                                     ? bean_.mainMineralMaster.roleId
                    : seat < bean_.subMineralMasterList.size() ? bean_.subMineralMasterList[seat].roleId
                                                               : 0;
      auto& title = tabCtrl->cellList[i]->title;
      if (title) title->color = ParseColor(who == 0 ? "a9b8dc" : who == Session::roleKey ? "ffd870" : "ffffff");
    }
  }
  // Players on side seats can increase the income of the main seat.
  void ShowOutput(const MineralTemplateVO& row) {
    auto reward = MineralRewardItemTemplateVODataCenter::GetTemplateVO(displayIndex_ == 0 ? row.mineralRewardId
                                                                                          : row.accessoryMineralIRewardId);
    if (!reward) return mineralReward->SetText("");
    auto beside = static_cast<int>(std::ranges::count_if(bean_.subMineralMasterList, [](auto& one) { return one.roleId != 0; }));
    Row<MineralBuffTemplateVO> output;
    // If several slots hold an output buff, the last one counts.
    for (int i = 0; i < buffs; ++i)
      if (auto buff = BuffRow(i); buff && buff->buffType == MineralBuff::Output) output = buff;
    auto usual = MUtils::FormatNumber(reward->clientDisplay);
    if (displayIndex_ != 0 || beside == 0 || !output) return mineralReward->SetText(Get("Mineral_OutputBonus", usual));
    // No more than buffLimitTime side players count. With a limit of 2, 3 players, a clientDisplay
    // of 1,000, an effect of 500 and a chance of 10,000, more is 2 * 1,000 * 500 / 10,000 = 100.
    // The 64-bit first factor makes the products 64-bit too, where an int could overflow.
    int64_t more = int64_t{std::min(output->buffLimitTime, beside)} * reward->clientDisplay *
                   MUtils::PraseInt(output->buffValueEffect, 0) / StaticDataCenter::GetConstVO()->chance;
    mineralReward->SetText(Get("Mineral_OutputBonus_Up", usual, MUtils::FormatNumber(more)));
  }
  void ShowSeat() {
    auto& holder = Shown();
    bool isMain = displayIndex_ == 0, isHeld = holder.roleId != 0, isOwn = isHeld && holder.roleId == Session::roleKey;
    bool isOthers = !bean_.HasPlayer(), canFight = isMain && isHeld && isOthers;
    playerGroup->SetActive(isHeld);
    emptySeat->SetActive(!isHeld);
    myPageBg->SetActive(isOwn);
    seizeBtn->SetActive(isMain && !isHeld);
    grabBtn->SetActive(canFight && !IsSpecial());
    seizeBtnHasMan->Owner().SetActive(canFight && !IsSpecial());
    // Protection leaves the button visible but stops it from being pressed; grabBtn isn't
    // affected.
    seizeBtnHasMan->SetInteractable(!bean_.Buff(MineralBuff::Protection));
    requestBtn->SetActive(!isMain && isOthers && bean_.IsHeld());
    kickBtn->SetActive(!isMain && isHeld && bean_.IsMine());
    // Reads the state of the two buttons, so it has to come after they are set.
    coinRewardGroup->SetActive(isHeld && !requestBtn->ActiveSelf() && !kickBtn->ActiveSelf());
    // Stopped before the return for an empty seat; a countdown from the former tab would otherwise
    // run on and ask for the mine.
    hasCoinTime->StopCountDown();
    if (!isHeld) return;
    MUtils::SetHeadIcon(holder.image, playerIcon);
    MUtils::SetHeadIconFrame(holder.headFrameId, playerIconFrame);
    playerNameLbl->markup = false;
    playerNameLbl->SetText(holder.roleName);
    playerPower->SetText(holder.fight);

    bool isLoot = isMain && !isOwn;  // shows what can be grabbed, or else what the seat has earned
    int amount = isLoot ? bean_.lootGold : holder.receieveGold;
    // An amount of at least 1 needs no wait. Below that, a countdown to the next loot or the
    // seat's next coin takes the place of the number, and the panel asks again when it ends.
    int64_t wait = amount >= 1 ? 0 : isLoot ? bean_.beLootTime.Left() : GetNextCoinTime(bean_, isMain);
    coinDesc->SetText(Get(isLoot ? "MineralGrabCount" : "MineralCurrentReward"));
    coinReward->SetText(amount);
    // For loot this is the same condition under which OnGrab refuses, lootGold below 1.
    grabImage->grey = amount < 1;
    hasCoinTime->Owner().SetActive(wait > 0);
    coinReward->Owner().SetActive(wait <= 0);
    if (wait > 0)
      hasCoinTime->StartCountDown(wait, Bound(this, &MineralInfoPanel::AskWhatHasChanged), UICountDownTimer::EngineTime);
  }
  MineralBean bean_;
  int displayIndex_ = 0;
  int page_ = 0;  // the page of the map on which the mine lies
};
COMPONENT(MineralInfoPanel, UIPanelCtrlBase, OnTabSelected, OnGrab, OnSeize, OnRequest, OnKick, OnHead, OnBuff, HideBuffTips);
PANEL(MineralInfoPanel, UIPanelDefine::MineralInfoPanel);
}  // namespace
