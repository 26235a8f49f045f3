/*
 * Shows the sign-in days, either as one week or as a month with a tab for each of its two tracks.
 * The panel follows the sign-in data, has SignInLogic turn a track into days and gives these to a
 * grid, whose cells draw them. A press only sends a request; the cells change when the answer has
 * updated the stored tracks. New data is also requested when the panel resumes and when the
 * server's day ends.
 */
#include "city/ids.h"
#include "commerce/sign_in/sign_in_logic.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/ids.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using SignInLogic::Day;

// One day's cell, used by both the week and the month grid. It draws from its Day alone and keeps
// no state between calls of Show.
class SignInDayCtrl : public UISuperGridCell<Day> {
 public:
  CHILD(Label, signInTitle);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(Button, signInBtn);
  CHILD(Label, signInLabel);
  CHILD(Label, stateLabel);  // shown instead if there is nothing to press
  CHILD(SceneObject, signedMark);

  void Show() override {
    using enum SignInState;
    signInTitle->SetText(Get("SignIn_XthDay", data.title));
    awardGrid->ShowAwards(data.rewards);
    bool tellsPurchase = data.track == SignInTrack::Luxury && (data.state == NeedsPurchase || data.state == Later);
    // A luxury day that can't be signed yet treats a press on its reward like a press on the cell,
    // which leads to the panel with its contents and the purchase.
    if (tellsPurchase) awardGrid->ShowAwards(data.rewards, [this](const RewardData&) { OnClick(); });
    bool isOpen = data.state != Signed && data.state != Expired;
    // The cells exist only after ShowAwards, so the lights come later. Days of a month have an
    // empty shine list and skip this loop.
    for (size_t i = 0; i < data.shine.size(); ++i)
      if (auto& light = awardGrid->Cells()[i]->ImportantEffect) light->SetActive(isOpen && data.shine[i]);
    bool canPress = data.state == CanSign || data.state == NeedsPurchase;
    signInBtn->Owner().SetActive(canPress);
    signInLabel->SetText(Get(data.state == NeedsPurchase ? "SignIn_Purchase" : "SignIn_Sign"));
    stateLabel->SetText(data.state == Expired ? Get("SignIn_Missed") : data.isNext ? Get("SignIn_Tomorrow") : "");
    signedMark->SetActive(data.state == Signed);
  }
  void OnSignInBtnClicked() {
    // In a month the press is passed on as a click on the cell and handled by
    // OnSignIn30DaysItemClicked; only a week signs directly from here.
    if (data.track != SignInTrack::SevenDays) return OnClick();
    SignInLogic::SignedIn(data.track);
    SivaroSDK::SendAnalyticsEvt(SivaroSDK::SevenDaysSignIn);
  }
};
COMPONENT(SignInDayCtrl, UISuperGridItemCtrl, OnSignInBtnClicked);

class SignInPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, sevenDaysPage);
  CHILD(UISuperGrid, sevenDays);
  TEMPLATE(SignInDayCtrl, weekDay);
  CHILD(UITextureCtrl, adTex);
  CHILD(SceneObject, thirthyDaysPage);
  CHILD(UITabCtrl, tabs);
  CHILD(Label, daysIn30);
  CHILD(Label, tipLabel);
  CHILD(UISuperGrid, thirtyDaysGrid);
  TEMPLATE(SignInDayCtrl, monthDay);
  CHILD(UIItemDetailTipsPanel, myItemTipPanel);  // contents of a luxury day's reward
  CHILD(UIButton3, rechargeBtn);                 // leads to a purchase, which opens the luxury day

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Both pages stay hidden until SetPanelData knows which of them fits the tracks.
    for (auto* later : {&myItemTipPanel->Owner(), sevenDaysPage.Get(), thirthyDaysPage.Get()}) later->SetActive(false);
    thirtyDaysGrid->SetCallBackFunction(this, &SignInPanel::OnSignIn30DaysItemClicked);
    tabs->SetTabs({{Get("SignIn_Month")}, {Get("SignIn_Luxury")}});
    tab_ = 0;
    SivaroSDK::SendAnalyticsEvt(SivaroSDK::SignInOpens);
    Follow(EmDataType::SignInData, &SignInPanel::SetPanelData, false);
    Follow(EmDataType::SYSTEM_TIME, &SignInPanel::OnTime, false);
    // The server time may have arrived before the panel opened, so the countdown is also set once
    // by hand.
    OnTime();
  }
  void _OnResume() override {  // the player may have bought something, which opens a luxury day
    UIPanelCtrlBase::_OnResume();
    AskUntilTold(*this, [] { return SignInCGMessage::CG_Show_SignIn(true); });
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    untilRefresh_.reset();
  }
  void Step() override {
    UIPanelCtrlBase::Step();
    if (!untilRefresh_ || !untilRefresh_->IsOver()) return;
    // Cleared before asking, so that the end of a day causes one request and not one in each step.
    // The next time message sets it again.
    untilRefresh_.reset();
    AskUntilTold(*this, [] { return SignInCGMessage::CG_Show_SignIn(); });
  }
  void OnTabSelected(int tab) {
    tab_ = tab;
    SetPanelData();
  }
  void OnSignIn30DaysItemClicked(SignInDayCtrl* day) {
    using enum SignInState;
    auto state = day->data.state;
    if (state == CanSign) return SignInLogic::SignedIn(day->data.track);
    // Past days, days without rewards and locked days outside the luxury track don't react.
    if (day->data.track != SignInTrack::Luxury || (state != NeedsPurchase && state != Later) || day->data.rewards.empty()) return;
    auto& reward = day->data.rewards[0];
    myItemTipPanel->OpenManually(Args::Of(static_cast<int>(reward.kind), reward.id, &day->Owner(), 0));
    // The button is enabled only for the day that waits for its purchase; a later day just shows
    // its contents.
    rechargeBtn->SetState(state == NeedsPurchase);
  }
  void OnRechargeBtnClicked() {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
    myItemTipPanel->CloseClick();
  }

 private:
  void OnTime() {
    int64_t left = SystemDataCenter::receiveSerTimeMsgSerTime + SystemDataCenter::refreshCountDown - SystemDataCenter::Now();
    // A moment that has already passed is ignored, as it would make Step ask at once.
    if (left > 0) untilRefresh_ = left;
  }
  void SetPanelData() {
    auto& tracks = *SignInLogic::signInDataList;
    // Without tracks there is nothing to draw, and tracks[0] below would be out of range.
    if (tracks.empty()) return CloseClick();
    bool isWeek = SignInLogic::IsSevenDaySignIn();
    sevenDaysPage->SetActive(isWeek);
    thirthyDaysPage->SetActive(!isWeek);
    if (isWeek) {
      adTex->SetTexture(SignInLogic::PictureOf(tracks[0]));
      return sevenDays->SetInfoList(SignInLogic::DaysOf(tracks[0]), weekDay);
    }
    // The tab is used as an index, so the tabs depend on the order of the server's list. At least
    // two tracks exist here, which covers tabs 0 and 1.
    auto& track = tracks[static_cast<size_t>(tab_)];
    daysIn30->SetText(Get("SignIn_SignedDays", SignInLogic::GetSignInDays(track)));
    tipLabel->SetText(Get(track.type == SignInTrack::Luxury ? "SignIn_30DayRechargeTip" : "SignIn_30DayNormalTip"));
    thirtyDaysGrid->SetInfoList(SignInLogic::DaysOf(track), monthDay, false, true);
    // Selects a cell a little past the signed days: 10 signed days give index 15, while 27 would
    // give 32 and are held at 29, the last of the 30 cells.
    thirtyDaysGrid->SelectItem(std::min(29, SignInLogic::GetSignInDays(track) + 5), false, true, false);
  }
  int tab_ = 0;
  std::optional<Countdown> untilRefresh_;  // until the next day begins on the server
};
COMPONENT(SignInPanel, UIPanelCtrlBase, OnTabSelected, OnRechargeBtnClicked);
PANEL(SignInPanel, UIPanelDefine::SignInPanel);
BELONGS_TO(UIPanelDefine::SignInPanel, Functions::SignIn);
