// Effects that cover the whole screen during a fight.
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
// Shows effects above everything else instead of on the battlefield. Opened with their duration, in units of the tables.
class UIScreenEffectPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, view);        // a WorldView
  CHILD(SceneObject, transEarse);  // follows a finger that drags over the battlefield
  void _OnOpen(const Args& args) override {
    OnDragEnd();
    CancelCalls();
    CallLater(&UIScreenEffectPanel::CloseClick, StaticDataCenter::GetTime(args.Get<int>(0)));
  }
  // Places the effect over the point of the battlefield where it belongs.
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

// Colours the edges of the screen red for a moment when hearts are lost.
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
