// What lies over the whole screen while a fight goes on.
#include "battle/ids.h"
#include "core/scene_helpers.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "engine/world/camera.h"
#include "show/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/panel.h"

namespace {
// Effects that are seen over everything, not in the battle. Opened with their length, as the tables count it.
class UIScreenEffectPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, view);        // a WorldView
  CHILD(SceneObject, transEarse);  // goes where a finger drags over the battlefield
  void _OnOpen(const Args& args) override {
    OnDragEnd();
    CancelCalls();
    CallLater(&UIScreenEffectPanel::CloseClick, StaticDataCenter::GetTime(args.Get<int>(0)));
  }
  // Over the place of the battlefield where it was to be.
  void SetEffect(SceneObject* effect) {
    auto* camera = Camera::Tagged("MainCamera");
    auto at = camera ? camera->WorldToScreen(effect->WorldPosition()) : glm::vec3(0);
    effect->SetParent(view);
    effect->SetWorldPosition({at.x, at.y, 0});
    effect->rotation = {1, 0, 0, 0};
    effect->scale = glm::vec3(1);
  }
  void _OnClose() override { OnDragEnd(); }
  void OnDragStart() {
    OnDrag();
    transEarse->SetActive(true);
  }
  void OnDrag() {
    auto at = Screen::ToUi(Input::Pointer());
    transEarse->SetWorldPosition({at.x, at.y, 0});
  }
  void OnDragEnd() {
    transEarse->position = {MUtils::ACTIVE_BASELINE, 0, 0};
    transEarse->SetActive(false);
  }
};
COMPONENT(UIScreenEffectPanel, UIPanelCtrlBase, SetEffect, OnDragStart, OnDrag, OnDragEnd);
PANEL(UIScreenEffectPanel, UIPanelDefine::UIScreenEffectPanel);

// The screen's edges turn red for a moment when hearts are lost.
class BloodPackage : public UIPanelCtrlBase {
 public:
  CHILD(Widget, flash);
  void _OnOpen(const Args&) override {
    constexpr float seconds = 0.6f;
    UIAnimCenter::StartAnim(this, &flash->Owner(), 0.5f, 0.f, CurveMethod::Alpha_EaseIn, seconds,
                            Bound(this, &BloodPackage::ClosePanel));
  }
};
COMPONENT(BloodPackage, UIPanelCtrlBase);
PANEL(BloodPackage, UIPanelDefine::BloodPackage);
}  // namespace
