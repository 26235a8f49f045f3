/*
 * Shows the screens that present a new function and lead the player's eye to it. The card panels
 * fill in picture and texts, wait for a tap, and then send a spark to a button or let a building
 * glow. isFlying_ blocks further taps from then until the next Present. The two panels that serve
 * the queue of new functions report the end to BeginnersGuideLogic, which removes the front entry
 * and may go on to the next one.
 */
#include "guidance/functions/function_panels.h"

#include "city/main_city_panel.h"
#include "city/scene_ui_panel.h"
#include "core/curve.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "guidance/functions/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/red_point_messages.h"
#include "pve/tower/ids.h"
#include "scene/game_state.h"
#include "ui/particle_effects.h"

using NorvikLocalization::Get;

COMPONENT(IrregularObjectBorderGlint, Component);
COMPONENT(FunctionCardPanel, UIPanelCtrlBase, OnClick);
COMPONENT(UIOpenFunctionPanel, FunctionCardPanel);
PANEL(UIOpenFunctionPanel, UIPanelDefine::UIOpenFunctionPanel);

// Stores the building and restarts the timer; Step then does the drawing. Without a level or a
// building the handle stays empty and Step does nothing.
bool IrregularObjectBorderGlint::Play(int functionID) {
  irregularObject_ = LevelInfo::instance ? LevelInfo::instance->GetBuildingByFunctionID(functionID) : nullptr;
  timer_ = 0;
  return bool(irregularObject_);
}
void IrregularObjectBorderGlint::Step() {
  if (!irregularObject_) return;
  timer_ += Clock::DeltaTime();
  // The handle is emptied as the border is hidden, so this happens once per Play. A curve needs
  // two values to have an interval, so a shorter one ends the glow at once.
  if (timer_ > duration || glintCurve.size() < 2) return std::exchange(irregularObject_, nullptr)->HideBorder();
  irregularObject_->SetBorder(CurveAt(glintCurve, timer_ / duration));
}

void FunctionCardPanel::Present(const NewFunctionTemplateVO& function) {
  Present(function.picture, Get(function.functionNameLang), Get(function.desID));
}
// Resets all that Fly changes, so a panel that is opened again shows its card and accepts a tap.
void FunctionCardPanel::Present(int picture, const std::string& name, const std::string& description) {
  ctrlRoot->SetActive(true);
  movingPointEffect->SetActive(false);
  newFunctionBtnEffect->SetActive(false);
  isFlying_ = false;
  iconCtrl->SetImage(picture);
  funcName->SetText(name);
  funcDesc->SetText(description);
}
// Without a target, or if it vanishes on the way, the flight ends early, but both callbacks still
// come. `arrived` may be null, `over` must be callable.
Routine FunctionCardPanel::Fly(Handle<SceneObject> target, VoidDelegate arrived, VoidDelegate over) {
  isFlying_ = true;
  ctrlRoot->SetActive(false);
  movingPointEffect->SetActive(true);
  for (float time = 0; target && time < pointMoveTime; time += Clock::DeltaTime()) {
    // The spark starts at the world's origin and follows a target that moves. With a flight of 1
    // second and a target at (4, 2), it is at (1, 0.5) after 0.25 seconds.
    movingPointEffect->SetWorldPosition(target->WorldPosition() * (time / pointMoveTime));
    co_await NextFrame();
  }
  movingPointEffect->SetActive(false);
  newFunctionBtnEffect->SetActive(target != nullptr);
  if (target) newFunctionBtnEffect->SetWorldPosition(target->WorldPosition());
  if (arrived) arrived();
  co_await Seconds(btnEffectTime);
  newFunctionBtnEffect->SetActive(false);
  over();
}

void UIOpenFunctionPanel::_OnOpen(const Args& args) {
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(args.Get<int>(0));
  // An unknown id closes the panel before the new callback is stored, so that callback hears of no
  // state.
  if (!function) {
    Log::Error("newFunction is null");
    return ClosePanel();
  }
  target_ = args.Get<SceneObject*>(1);
  // Set to null if absent, so that a callback from an earlier opening isn't called again.
  callback_ = args.Has<PanelStateCallback>(2) ? args.Get<PanelStateCallback>(2) : nullptr;
  Present(*function);
  Be(PanelState::PanelOpen);
}
void UIOpenFunctionPanel::OnClick() {
  if (isFlying_) return;
  Be(PanelState::MovePoint);
  // The panel closes before Over is reported, so the callback can react to a closed panel.
  auto over = [this] {
    ClosePanel();
    Be(PanelState::Over);
  };
  Fly(
      target_, [this] { Be(PanelState::BtnEffect); }, over);
}

// Presents the first of the new functions that wait to be announced.
class OpenNewFunctionPanel : public FunctionCardPanel {
 public:
  CHILD(IrregularObjectBorderGlint, buildingGlintEffect);
  SETTING(float, buildingUnlockEffectTime, 1);
  OpenNewFunctionPanel() { pointMoveTime = 2; }
  void _OnOpen(const Args&) override {
    auto function = BeginnersGuideLogic::GetCurNewFunctionTip();
    if (!function) {
      Log::Error("has no new function tip to show");
      return ClosePanel();
    }
    functionID_ = function->ID;
    Present(*function);
    RedpointCGMessage::CG_Red_Point(true);  // asks the server for red dots, as the new function may have one already
    // TryOpenNewFunction leaves functions with an announcement locked, so their button and
    // building are unlocked here.
    if (auto& city = MainCityUIPanel::instance) city->EnableFunctionBtn(functionID_, true, true);
    if (auto& scene = SceneUIPanel::instance) scene->UnlockBuilding(functionID_);
  }
  // The spark flies to the function's button. If the function has a building instead, the building glows.
  void OnClick() override {
    if (isFlying_) return;
    if (auto* button = MainCityUIPanel::instance ? MainCityUIPanel::instance->GetFunctionBtn(functionID_) : nullptr) {
      Fly(&button->Owner(), nullptr, Bound(this, &OpenNewFunctionPanel::Finish));
      return;
    }
    // Fly sets this flag itself, but Gleam doesn't. A second tap would lead to a second Finish,
    // which could remove the next function from the queue unseen.
    isFlying_ = true;
    ctrlRoot->SetActive(false);
    BeginnersGuideLogic::MoveCamera(functionID_);
    Gleam();
  }

 private:
  Routine Gleam() {
    // A function without a building gets 0 seconds: the loop is skipped and Finish follows after
    // one frame.
    float lasts = buildingGlintEffect->Play(functionID_) ? buildingUnlockEffectTime : 0;
    // Play has returned true here, so both the level and the building exist.
    Handle<SceneObject> building = lasts > 0 ? &LevelInfo::instance->GetBuildingByFunctionID(functionID_)->Owner() : nullptr;
    newFunctionBtnEffect->SetActive(lasts > 0);
    co_await NextFrame();
    for (float time = 0; building && time < lasts; time += Clock::DeltaTime()) {
      newFunctionBtnEffect->SetWorldPosition(building->WorldPosition());  // each frame, as the view may still be moving
      co_await NextFrame();
    }
    Finish();
  }
  // Closes first, because the next announcement waits until only the city's own panels are open.
  void Finish() {
    ClosePanel();
    BeginnersGuideLogic::OnNewFunctionTipFinished();
  }
  int functionID_ = 0;
};
COMPONENT(OpenNewFunctionPanel, FunctionCardPanel);
PANEL(OpenNewFunctionPanel, UIPanelDefine::OpenNewFunctionPanel);

// Presents an important function with a large picture. Opened with the function's id.
class OpenFunctionShinePanel : public UIPanelCtrlBase {
 public:
  CHILD(UIImageCtrl, funcShowTexture);
  CHILD(UIImageCtrl, funcIconImg);
  CHILD(Label, funcNameLab);
  CHILD(Label, funcDesLab);
  CHILD(UIParticleEffect, textureEffect);

  void _OnOpen(const Args& args) override {
    int functionID = args.Get<int>(0);
    // Reported before the row is looked up, so the guide hears of it even if the panel closes at
    // once.
    BeginnersGuideLogic::ProcessEvent(EmGuideEvent::NewFunctionOpenTips, functionID);
    auto function = NewFunctionOpenTemplateVODataCenter::GetTemplateVO(functionID);
    // Finishes nothing itself. ShowAll sees the panel closed and removes the function if the
    // player is still in the city.
    if (!function) return ClosePanel();
    funcNameLab->SetText(Get(function->functionNameLang));
    funcDesLab->SetText(Get(function->function));
    funcIconImg->SetImage(function->icon);
    funcShowTexture->SetImage(function->pictureID);
    // An empty name keeps the effect that is already set.
    if (auto& effect = function->functionEffect; !effect.empty()) {
      textureEffect->Clear();
      textureEffect->uiEffectName = effect;
    }
    textureEffect->Play();
  }
  // Closing counts as confirming, so the queue moves on either way.
  void CloseClick() override { OnClickSure(); }
  void OnClickSure() {
    ClosePanel();
    // The player finds the new function in the city, so the city is shown.
    Main::IsInLevelMap() ? Main::StartCityScene() : UIPanelManagerLocal::instance->ClearPanelWithoutMainCity();
    BeginnersGuideLogic::OnNewFunctionTipFinished();
  }
};
COMPONENT(OpenFunctionShinePanel, UIPanelCtrlBase, OnClickSure);
PANEL(OpenFunctionShinePanel, UIPanelDefine::OpenFunctionShinePanel);
