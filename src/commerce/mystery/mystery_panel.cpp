/*
 * Runs the screen of a dice game on the mystery land board. Opening asks the server for the state,
 * and the first news places the figure and resumes a waiting event or the remaining steps. A throw
 * goes round in a loop: the die plays, the board walks one point, the arrival is sent to the
 * server, and its answer opens an event or leads to the next step until no dice steps are left.
 * The state is read from the shared land data and not changed here. A refused request goes back to
 * the path of the first news.
 */
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/mystery/ids.h"
#include "commerce/mystery/mystery_panels.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using namespace MysteryLandDataCenter;
using NorvikLocalization::Get;

COMPONENT(MysteryLandMainPanel, UIPanelCtrlBase, OnStartBtnClicked, OnGoBtnClicked, OnResetBtnClicked, OnBuyStrengthBtnClicked,
          OnHelpBtnClick);
PANEL(MysteryLandMainPanel, UIPanelDefine::MysteryLandMainPanel);

void MysteryLandMainPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  clickMask->SetActive(false);
  diceGround->SetActive(false);
  mapCtrl->playOverCallBack = [this](int point) { OnHeroArrivedAtRoadPoint(point); };
  // Read on the first opening only. PlayCoudAnim moves the clouds, so a later reading could take a
  // shifted place for home.
  if (!cloudPlaces_) cloudPlaces_ = {clouds[0]->position, clouds[1]->position};
  for (auto& cloud : clouds) cloud->SetActive(false);
  for (auto& group : {centerImage, startGroup, goGroup, resetGroup}) group->SetActive(false);
  isFirstNews_ = true;
  // A throw cut short by closing could leave this set, and SetData would then stop before it
  // updates the buttons.
  isThrowing_ = false;
  DynamicDataCenter::RemoveDataMark(EmDataType::MysteryLandData);  // the known data may be outdated
  Follow(EmDataType::MysteryLandData, &MysteryLandMainPanel::OnMysteryLandDataUpdated, false);
  AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_Treasure_Data(); });
}
void MysteryLandMainPanel::_OnClose() {
  mapCtrl->Stop();
  diceAnima->Stop();
  instance = nullptr;
  UIPanelCtrlBase::_OnClose();
}

// Each piece of news refreshes the labels, but only the first one places the figure. Later news
// can arrive during a walk, and placing the figure then would break the walk off.
void MysteryLandMainPanel::OnMysteryLandDataUpdated() {
  SetData();
  if (isFirstNews_) {
    isFirstNews_ = false;
    DelayedOpenPanel();
  }
}
// Continues the game where the player has left it.
void MysteryLandMainPanel::DelayedOpenPanel() {
  // A stored point of 0 becomes 1, the point where a reset also puts the figure.
  mapCtrl->SetRolePos(std::max(land->data.point, 1));
  mapCtrl->InitCameraPos();
  if (land->data.heroKey == 0) PlayCoudAnim(false);
  if (IsEnd()) return;
  // A waiting event comes before the steps that are left. They are walked once its panel reports
  // that the event is finished.
  if (land->data.moldeId > 0)
    ShowEvent(land->data.moldeId);
  else
    GoOnWalking();
}
static std::string StrengthText() {
  auto& data = land->data;
  if (data.heroKey == 0) return "0/0";
  // With 40 left of 100 the label reads 40/100. Without a known maximum it reads just 40.
  int full = FullStrength();
  return full > 0 ? Str(data.treasure, '/', full) : std::to_string(data.treasure);
}
void MysteryLandMainPanel::SetData() {
  if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(land->data.heroKey)) mapCtrl->SetWalker(hero->heroTmpl->model);
  // While the die rolls, labels and buttons keep their old state, so the new data doesn't show the
  // result early. The end of the throw clears the flag and calls this method again.
  if (isThrowing_) return;
  auto& data = land->data;
  strengthLabel->SetText(StrengthText());
  ShowCountdown();
  bool isEnd = IsEnd(), walks = data.heroKey != 0;
  startGroup->SetActive(!walks);
  resetGroup->SetActive(isEnd);
  // With a hero and 3 steps left before the end, all three groups and centerImage stay hidden, as
  // the figure is walking. At 0 steps goGroup comes back.
  goGroup->SetActive(walks && !isEnd && data.dice == 0);
  centerImage->SetActive(!walks || isEnd || data.dice == 0);
  if (isEnd) resetCostLabel->SetText(ResetPrice());
}
void MysteryLandMainPanel::ShowCountdown() {
  int64_t left = UntilStrength();
  countdownLabel->Owner().SetActive(left > 0);
  // When the time is up, the label hides and the data is asked for again. The news runs SetData,
  // which starts the next countdown if there is still time to wait for.
  if (left > 0)
    countdownLabel->StartCountDown(left, Bound(this, [this] {
                                     countdownLabel->Owner().SetActive(false);
                                     AskForLand();
                                   }));
}
// Once the event has ended, the server may refuse to tell, and the player would get a notice each time his strength would grow.
void MysteryLandMainPanel::AskForLand() {
  AskUntilTold(*this, [] {
    bool runs = OperationActivityDataCenter::IsActivityOpen(ActivityTypes::MYSTERY_LAND);
    return runs ? ActivityCGMessage::CG_Show_Treasure_Data() : Asked();
  });
}
// After a refusal the game continues where the server has the hero. If another event has begun, nobody walks yet.
void MysteryLandMainPanel::BeginAnew() {
  // Makes the next news take the same way as an opening, so the figure is put back on the server's
  // point.
  isFirstNews_ = true;
  AskForLand();
}
void MysteryLandMainPanel::ShowEvent(int eventId) { OpenPanel(UIPanelDefine::MysteryLandEventPanel, eventId); }
void MysteryLandMainPanel::GoOnWalking() {
  // Starts one step at most. With no steps left, or at the end, SetData brings the matching
  // buttons back.
  if (!IsEnd() && land->data.dice > 0)
    mapCtrl->GoContinue();
  else
    SetData();
}

void MysteryLandMainPanel::OnDiceDataRecevied(int steps) {
  diceGround->SetActive(true);
  clickMask->SetActive(true);
  isThrowing_ = true;
  diceAnima->Play(steps, [this] {
    // Cleared before SetData, which would otherwise return before it touches the labels and
    // buttons.
    isThrowing_ = false;
    diceGround->SetActive(false);
    clickMask->SetActive(false);
    SetData();
    GoOnWalking();
  });
}
void MysteryLandMainPanel::OnSavePointResultReceived(const GC_Play_Blocking_Msg& told) {
  if (!told.list.empty()) ShowRewards(told.list);
  // At the end of the path an event is not opened. GoOnWalking then falls through to SetData,
  // which shows resetGroup.
  if (!IsEnd() && told.moldeId > 0)
    ShowEvent(told.moldeId);
  else
    GoOnWalking();
}
// Shows rewards only. Walking goes on from OnEventPanelClosed, so the figure doesn't move under an
// open event panel.
void MysteryLandMainPanel::OnSelectIncidentResultReceived(const GC_Select_Incident_Msg& told) {
  if (!told.list.empty()) ShowRewards(told.list);
}
void MysteryLandMainPanel::OnResetSuccessed() {
  PlayCoudAnim(false);
  mapCtrl->SetRolePos(1);
  mapCtrl->InitCameraPos();
}

void MysteryLandMainPanel::OnChooseHeroPanelClosed(int64_t heroKey) {
  if (heroKey) ActivityCGMessage::CG_Select_Hero(heroKey);
}
Routine MysteryLandMainPanel::OnHeroArrivedAtRoadPoint(int pointId) {
  // Only a refusal is handled here. After a success, OnSavePointResultReceived carries the game
  // on.
  if (bool isDone = co_await ActivityCGMessage::CG_Play_Blocking(pointId); !isDone) BeginAnew();
}
void MysteryLandMainPanel::OnEventPanelClosed(bool eventFinished) { eventFinished ? GoOnWalking() : CloseClick(); }

void MysteryLandMainPanel::OnStartBtnClicked() { OpenPanel(UIPanelDefine::MysteryLandChooseHeroPanel); }
void MysteryLandMainPanel::OnGoBtnClicked() {
  // Strength equal to the cost is still enough for a throw. Below it, the purchase panel opens and
  // nothing is sent.
  if (land->data.treasure < StaticDataCenter::GetConstVO()->campaign.mysteryLandCostLife)
    OpenPanel(UIPanelDefine::MysteryLandQuickBuyPanel);
  else
    ActivityCGMessage::CG_Play_Dice().IfRefused(Bound(this, &MysteryLandMainPanel::BeginAnew));
}
void MysteryLandMainPanel::OnResetBtnClicked() {
  if (!RoleDataCenter::Has({ItemKinds::Diamond, 0, ResetPrice()})) return Tip("Id_General_InsufficientDiamond");
  ActivityCGMessage::CG_Reset_Treasure().IfRefused(Bound(this, &MysteryLandMainPanel::BeginAnew));
}
void MysteryLandMainPanel::OnBuyStrengthBtnClicked() {
  if (land->data.heroKey == 0) return Tip("MysteryLand_PleaseChooseHero");
  if (IsEnd()) return Tip("MysteryLand_IsEnd");
  OpenPanel(UIPanelDefine::MysteryLandQuickBuyPanel);
}
void MysteryLandMainPanel::OnHelpBtnClick() { UIHelpPanel::Show(Get("MysteryLand_Help")); }

void MysteryLandMainPanel::PlayCoudAnim(bool isHide) {
  constexpr float duration = 0.8f;
  for (size_t i = 0; i < clouds.size(); ++i) {
    // The first cloud leaves to the left and the second to the right: with a distance of 300,
    // homes at x = -200 and 200 give -500 and 500.
    auto home = cloudPlaces_->at(i), away = home + glm::vec3(i == 0 ? -cloudMoveXDist : cloudMoveXDist, 0, 0);
    clouds[i]->SetActive(true);
    // Both clouds move for the same time, but only the second carries the callback when hiding, so
    // OnCouldHideAnimaPlayEnd runs once and not twice.
    UIAnimCenter::StartAnim(clouds[i].Get(), clouds[i], isHide ? home : away, isHide ? away : home,
                            isHide ? CurveMethod::Pos_EaseIn : CurveMethod::Pos_EaseOut, duration,
                            isHide && i == 1 ? Bound(this, &MysteryLandMainPanel::OnCouldHideAnimaPlayEnd) : Callback<>());
  }
}
void MysteryLandMainPanel::OnCouldHideAnimaPlayEnd() {
  for (auto& cloud : clouds) cloud->SetActive(false);
  SetData();
}
