#include "engine/world/camera.h"
#include "show/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"

namespace {
// Effects that are seen over everything, not in the battle. Opened with their length, as the tables count it.
class UIScreenEffectPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, view);  // a WorldView
  void _OnOpen(const Args& args) override {
    CancelCalls();
    CallLater("CloseClick", StaticDataCenter::GetTime(args.Get<int>(0)));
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
};
COMPONENT(UIScreenEffectPanel, UIPanelCtrlBase, SetEffect);
PANEL(UIScreenEffectPanel, UIPanelDefine::UIScreenEffectPanel);
}  // namespace
