/*
 * Finds a scene's marks and buildings, keeps the children of moving layers lined up with the
 * scene's edges, and owns the root for effects.
 */
#include "scene/level_info.h"

#include "scene/building.h"

COMPONENT(SceneUIPosMark, Component);
COMPONENT(SceneLayerData, Component);
COMPONENT(SceneLayerDepthOfField, Component);
COMPONENT(LevelInfo, Component);

namespace {
// Gives the first match, or null if there is none.
template <class T>
T* FirstOf(const std::vector<T*>& all, auto matches) {
  auto found = std::find_if(all.begin(), all.end(), matches);
  return found == all.end() ? nullptr : *found;
}
}  // namespace

void SceneLayerDepthOfField::Step() {
  auto* layer = Owner().Parent() ? Owner().Parent()->Get<SceneLayerData>() : nullptr;
  if (!layer || !LevelInfo::instance) return;
  float view = Screen::Size().x / LevelInfo::instance->Owner().scale.x;
  // This cancels the layer's own shift at the camera's last position: background 2000, view 1200
  // and factor 0.5 give 200. At the right end the layer has moved by 200, and a child at -200
  // makes up for it.
  float shift = (LevelInfo::instance->Background().x - view) / 2 * layer->moveFactor;
  Owner().position = {isAlignToSceneRight ? -shift : shift, 0, 0};
}

// The root is created without a parent, so it has to be destroyed by hand.
void LevelInfo::OnDestroyed() { Destroy(effectRoot_.Get()); }
void LevelInfo::SetSeen(bool seen) { Owner().GetOrAdd<Panel>()->SetEnabled(seen); }
SceneObject* LevelInfo::GetEffectRoot() {
  if (!effectRoot_) effectRoot_ = SceneObject::Create("EffectRoot");
  return effectRoot_;
}
SceneUIPosMark* LevelInfo::GetSceneUIPosMark(int markId) const {
  return FirstOf(SceneUIPosMarks(), [&](auto* mark) { return mark->id == markId; });
}
IrregularObject* LevelInfo::GetBuildingByFunctionID(int functionID) const {
  // 0 is the default, so asking for it gives the first building that is open from the start.
  return FirstOf(Owner().AllBelow<IrregularObject>(), [&](auto* building) { return building->functionID == functionID; });
}
IrregularObject* LevelInfo::GetBuildingByBuildingName(EmBuildingName name) const {
  return FirstOf(Owner().AllBelow<IrregularObject>(), [&](auto* building) { return building->buldingName == name; });
}
