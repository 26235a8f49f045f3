/*
 * Keeps a map from ids to the mount points that are visible now, and gives the guide their target,
 * area and touches. Each mount point checks at every step whether its target is on the screen,
 * enters the map after a short wait and announces itself to the guide. It leaves when the target
 * vanishes or the component is disabled. The list and hero components only create mount points or
 * move them to another item.
 */
#include "guidance/guide/mount_point.h"

#include "battle/actor/hero.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "battle/path/pathfinding_center.h"
#include "core/scene_helpers.h"
#include "engine/world/camera.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/hero_data_center.h"
#include "ui/super_grid.h"

COMPONENT(GuideMountPointCtrl, Component, OnClick);
COMPONENT(GuideMountPointList, Component);
COMPONENT(GuideHeroPointCtrl, Component);
COMPONENT(GuideClickEventTriggerCtrl, Component, OnClick);

static std::map<int, Handle<GuideMountPointCtrl>> mountPoints;

GuideMountPointCtrl* BeginnersGuideLogic::GetMountPoint(int id) {
  auto at = mountPoints.find(id);
  return at == mountPoints.end() ? nullptr : at->second.Get();
}
// The first visible mount point keeps the id until it unregisters. Registering the same one again
// succeeds.
bool BeginnersGuideLogic::RegisterMountPoint(int id, GuideMountPointCtrl& point) {
  auto& known = mountPoints[id];
  if (known && known != Handle(&point)) return false;
  known = &point;
  return true;
}
void BeginnersGuideLogic::UnregisterMountPoint(int id) {
  if (mountPoints.erase(id) == 0) Log::Info(Str("MountPoint id = ", id, "is not registered"));
}

void BeginnersGuideLogic::BindUIObject(SceneObject& go, int id, int item, const std::string& part) {
  auto* point = go.Add<GuideMountPointCtrl>();
  point->id = id;
  point->item = item;
  point->part = part;
}

// A tower from SetSceneGuide comes before all settings. Null means that the item, or the named
// part in it, isn't found.
SceneObject* GuideMountPointCtrl::Target() const {
  if (tower_) return tower_.Get();
  if (item < 0) return bindOjbect ? bindOjbect.Get() : &Owner();
  auto* found = Item();
  return found && !part.empty() ? found->Descendant(part) : found;
}
// A grid is asked by data index. Otherwise only active children count: with item 1 and a hidden
// first child, the third child is returned if it and the second are active.
SceneObject* GuideMountPointCtrl::Item() const {
  if (auto* list = Owner().GetBelow<UISuperGrid>()) return list->GetItemObjectByDataIndex(item);
  int left = item;
  for (auto& child : Owner().Children()) {
    if (!child->ActiveSelf()) continue;
    if (left == 0) return child.get();
    --left;
  }
  return nullptr;
}
void GuideMountPointList::OnCreate() {
  for (int i = 0; i < count; ++i) BeginnersGuideLogic::BindUIObject(Owner(), firstID + i, i, part);
}
// For an item of a list the item must be visible. The part to touch may still be hidden, like the button of an unfinished task.
bool GuideMountPointCtrl::IsThere() const {
  auto* target = !Running() ? nullptr : item < 0 ? Target() : Item();
  if (!target || !target->Active()) return false;
  float x = 0;  // hidden panels stand far away
  // Positions are relative to the parent, so the sum also notices when a panel further up was
  // moved away.
  for (auto* at = target; at; at = at->Parent()) x += at->position.x;
  return x < MUtils::ACTIVE_BASELINE / 2;
}
void GuideHeroPointCtrl::Step() {
  auto* group = BeginnersGuideLogic::guide->curGroup;
  auto* heroes = Owner().GetBelow<UISuperGrid>();
  auto* point = Owner().Get<GuideMountPointCtrl>();
  int wanted = group && group->steps[0]->openEvent == EmGuideEvent::FirstBattleFiled ? group->steps[0]->openArgument : 0;
  // Counts down from the end and holds the index plus one, so that 0 can mean "not found". For a
  // hero at index 2 of 5 it stops at 3 and the item becomes 2. Without a match the mount point
  // stays on item 0.
  int at = wanted > 0 ? heroes->Count() : 0;
  while (at > 0 && heroes->GetBaseData<Ptr<HeroData>>(at - 1)->heroTmpl->heroID != wanted) --at;
  point->item = std::max(at - 1, 0);
  if (at > 0 && !heroes->GetItemObjectByDataIndex(at - 1)) heroes->SelectItem(at - 1);
}
// Registers after two visible frames, because a screen that opens needs these to reach its position.
void GuideMountPointCtrl::Step() {
  if (!IsThere()) return Unregister();
  ++seenFor_;
  // The counter runs on past 2, so the events fire at most once per appearance. Only Unregister
  // resets it.
  if (seenFor_ != 2 || !BeginnersGuideLogic::RegisterMountPoint(id, *this)) return;
  constexpr int firstHero = 10007;
  BeginnersGuideLogic::ProcessEvent(EmGuideEvent::MountPointAppear, id);
  if (id == firstHero) BeginnersGuideLogic::ProcessEvent(EmGuideEvent::MountPointAppearAndHaveHero, id);
}
void GuideMountPointCtrl::Unregister() {
  seenFor_ = 0;
  // Another mount point may hold the same id, and its entry must stay.
  if (BeginnersGuideLogic::GetMountPoint(id) == this) BeginnersGuideLogic::UnregisterMountPoint(id);
}

Widget::Rect GuideMountPointCtrl::Area() const {
  // Objects in the battle have no widget, so their area is a square of 140 around the point where
  // the main camera shows them.
  if (bound_ != EmGuideBindType::normal) {
    constexpr float reach = 70;
    auto* camera = Camera::Tagged("MainCamera");
    auto at = tower_ ? tower_->WorldPosition() : place_;
    auto on = camera ? camera->WorldToScreen(at) : glm::vec3(0);
    return {on.x - reach, on.y - reach, on.x + reach, on.y + reach};
  }
  auto* shown = posBindObj ? posBindObj.Get() : Target();
  if (auto* widget = shown->Get<Widget>()) return widget->WorldRect();
  auto at = shown->WorldPosition();
  constexpr float reach = 60;
  return {at.x - reach, at.y - reach, at.x + reach, at.y + reach};
}

// The number holds the kind of binding above the last four digits and its argument in them. For a
// path point, the digits 0312 mean path 3, point 12. If the object isn't found, the binding
// returns to normal, and Area uses the target again.
void GuideMountPointCtrl::SetSceneGuide(int finishArgument2) {
  constexpr int kind = 10000;
  bound_ = static_cast<EmGuideBindType>(finishArgument2 / kind);
  int argument = finishArgument2 % kind;
  // The tower of an earlier step would otherwise still be the target.
  tower_ = nullptr;
  if (bound_ == EmGuideBindType::pathPoint) {
    auto* path = PathfindingCenter::GetEnemyPathData(argument / 100);
    auto point = static_cast<size_t>(argument % 100);
    if (path && point < path->pathPointList.size())
      place_ = path->pathPointList[point];
    else {
      Log::Error("paramater error");
      bound_ = EmGuideBindType::normal;
    }
  } else if (bound_ == EmGuideBindType::towerMark) {
    if (auto* tower = LevelManagerBattle::GetTowerOfGuide(argument))
      tower_ = &tower->Owner();
    else {
      Log::Error(Str("tower mark is not found, bindArg = ", argument));
      bound_ = EmGuideBindType::normal;
    }
  } else
    bound_ = EmGuideBindType::normal;
}

void GuideMountPointCtrl::Touch(std::string_view operation, const Value& argument) {
  // The target may be this very object. The flag keeps OnClick from taking the click that is
  // handed on for one of the player's own.
  isHandedOn_ = true;
  if (tower_ && operation == "OnClick")
    InputManager::ClickTower(tower_.Get());
  else if (auto* target = bindUIBackground ? UIScreenBackgroundMessage::backgroundGo.Get() : Target(); target && target->Active())
    target->Tell(operation, argument);
  isHandedOn_ = false;
}
void GuideMountPointCtrl::OnClick() {
  auto step = isHandedOn_ ? nullptr : BeginnersGuideLogic::GetCurGuideTemplate();
  if (step && step->finishEvent == EmGuideEvent::MountPointClicked && step->finishArgument == id)
    BeginnersGuideLogic::ProcessEvent(EmGuideEvent::MountPointClicked, id);
}

void GuideClickEventTriggerCtrl::OnClick() {
  if (Enabled() && triggerEventParam > 0) BeginnersGuideLogic::ProcessEvent(EmGuideEvent::ClickTriggerEvent, triggerEventParam);
}
