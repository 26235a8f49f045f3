// Announces functions that have just opened. This happens in the city, one function after another.
#include "city/level_manager_city.h"
#include "city/main_city_panel.h"
#include "city/scene_ui_panel.h"
#include "engine/clock.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/functions/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "player/functions.h"
#include "player/level_up_panel.h"
#include "player/new_offers.h"
#include "scene/background_drag.h"
#include "scene/building.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "staticdata/static_data_center.h"
#include "ui/back_key.h"
#include "ui/buttons.h"
#include "ui/ids.h"
#include "ui/red_dots.h"

namespace BeginnersGuideLogic {
// Some functions aren't announced if the player has already had the lesson about them.
static bool IsTaught(int functionID) {
  auto& special = StaticDataCenter::GetConstVO()->guide.beginnersguide_special_functionID;
  auto lesson = std::ranges::find_if(special, [&](auto& entry) { return entry.size() > 1 && entry[0] == functionID; });
  return lesson != special.end() && IsFinishEventGuide((*lesson)[1]);
}
void OnNewFunctionOpened(int functionID) {
  if (IsTaught(functionID)) return;
  if (Main::IsInCity() || Main::IsInLevelMap())
    ProcessEvent(EmGuideEvent::NewFunctionOpened, functionID);
  else
    CacheGuideEvt(EmGuideEvent::NewFunctionOpened, functionID);
}
void TryOpenNewFunction(int functionID) {
  constexpr int firstWithoutRow = 500;
  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(functionID);
  if (!function && functionID < firstWithoutRow) Log::Error(Str("NewFunctionTemplateVO id = ", functionID, " is not found"));
  if (!function) return;
  if (function->isPrompt == 1) {
    guide->openedNewFunctionQueue.push_back(function);
    return ShowOpenNewFunctionTip();
  }
  if (auto& city = MainCityUIPanel::instance) city->EnableFunctionBtn(functionID, true, true);
  if (auto& scene = SceneUIPanel::instance) scene->UnlockBuilding(functionID);
}

// A function is only announced while the city is visible, as a spark shows where to find it there.
static bool IsCitySeen() {
  auto* screens = UIPanelManagerLocal::instance.Get();
  auto isOfCity = [](auto* panel) {
    return panel->_panelID == UIPanelDefine::MainCityPanel || panel->_panelID == UIPanelDefine::SceneUIPanelCity;
  };
  return Main::IsInCity() && screens && std::ranges::all_of(screens->OpenPanels(), isOfCity) &&
         !ReturnUtil::IsSceneCovered(DialogueLogic::IsBubble() ? UIPanelDefine::DialoguePanel : "");
}
static bool CanGoOn() {
  bool isBusy = !IsCitySeen() || UIPanelManagerGlobal::isFlower() || LoadingManager::IsLoading() || LevelUpNotePanel::isOpened ||
                (DialogueLogic::IsPlaying() && !DialogueLogic::IsBubble());
  return !isBusy || !GetCurNewFunctionTip();
}
static Routine ShowAll() {
  constexpr double moment = 0.15;  // seconds; a screen that the player has just touched may open only after the server's answer
  int taught = 0;
  while (HasNewFunctionTipToShow()) {
    for (double freeSince = Clock::RealTime(); Clock::RealTime() < freeSince + moment;) {
      co_await NextFrame();
      if (!CanGoOn()) freeSince = Clock::RealTime();
    }
    auto function = GetCurNewFunctionTip();
    if (!function) co_return;  // the player has logged out
    bool isCelebrated = NewFunctionOpenTemplateVODataCenter::CheckHasID(function->ID);
    if (!isCelebrated && taught != function->ID) {
      taught = function->ID;
      ProcessEvent(EmGuideEvent::NewFunctionOpenTips, taught);
      continue;  // a lesson about the function plays first, and may present it itself
    }
    auto* panel = isCelebrated ? UIPanelDefine::OpenFunctionShinePanel : UIPanelDefine::OpenNewFunctionPanel;
    OpenPanel(panel, function->ID);
    co_await Until([panel] { return !UIPanelManagerLocal::instance || !UIPanelManagerLocal::instance->IsPanelOpen(panel); });
    // A lesson may have closed the screen. If the player has left the city, the function is announced again on the return.
    bool isTold = Main::IsInCity() && !LoadingManager::IsLoading();
    if (isTold && GetCurNewFunctionTip() == function) OnNewFunctionTipFinished();
  }
}
void ShowOpenNewFunctionTip() {
  static Routine showing;
  if (HasNewFunctionTipToShow() && !showing.Running()) showing = ShowAll();
}
void OnNewFunctionTipFinished() {
  auto& waiting = guide->openedNewFunctionQueue;
  if (!waiting.empty()) waiting.pop_front();
  if (!waiting.empty()) return ShowOpenNewFunctionTip();
  RedPointManager::Publish("NewFunctionOpen", 0);
  ProcessEvent(EmGuideEvent::NewFunctionOpenTipFinished, 0);
  if (!LevelUpNotePanel::isOpened) showNewOffers();
}
bool HasNewFunctionTipToShow() { return !guide->openedNewFunctionQueue.empty(); }
void MoveCamera(glm::vec2 pos) {
  if (auto& city = UIScreenBackgroundDrag::instance) city->MoveTo(pos);
}
bool MoveCamera(int functionID) {
  if (functionID <= 0 || functionID == guide->hasMovedCameraForFuncId) return false;
  guide->hasMovedCameraForFuncId = functionID;
  auto* building = LevelInfo::instance ? LevelInfo::instance->GetBuildingByFunctionID(functionID) : nullptr;
  auto* area = building ? building->Owner().GetBelow<Widget>() : nullptr;
  auto& view = UIScreenBackgroundDrag::instance;
  constexpr float buttons = 160;  // width of the buttons that cover the city at both sides
  auto seen = area ? area->WorldRect() : Widget::Rect();
  seen.left -= buttons;
  seen.right += buttons;
  auto away = area && view ? view->IsInCameraView(seen) : std::nullopt;
  if (!building) Log::Info(Str("[BeginnersGuide]building id = ", functionID, " is not found"));
  if (!away) return false;
  Log::Info(Str("[BeginnersGuide]building = ", functionID, " is not in camera view, move in"));
  view->AutoMove({-*away, 0});
  return true;
}
Row<NewFunctionTemplateVO> GetCurNewFunctionTip() {
  auto& waiting = guide->openedNewFunctionQueue;
  return waiting.empty() ? nullptr : waiting.front();
}

ANSWERS(RoleDataCenter::functionOpened, OnNewFunctionOpened);
ANSWERS(RoleDataCenter::announceFunction, [] { RedPointManager::Publish("NewFunctionOpen", 1); });
ANSWERS(LevelManagerCity::hasNewFunctionTip, HasNewFunctionTipToShow);
ANSWERS(LevelManagerCity::isPlayerFree, IsPlayerFree);
}  // namespace BeginnersGuideLogic

// While a new function waits to be looked at, this dot replaces the hint on a button and disables the button.
class UIRedPointNewFunction : public UIRedPointBase {
 public:
  OPTIONAL_CHILD(SceneObject, taskGo);
  OPTIONAL_CHILD(UIButton3, button);
  void HandleRedPoint(const Args& paras) override {
    bool isWaiting = !paras.empty() && paras.Get<int64_t>(0) > 0;
    Show(isWaiting);
    if (taskGo) taskGo->SetActive(!isWaiting);
    if (button) button->SetState(!isWaiting);
  }
};
COMPONENT(UIRedPointNewFunction, UIRedPointBase);
