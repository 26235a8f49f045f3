/*
 * Turns pointer, finger, wheel and key events into operations told to scene objects. One shared
 * Touch record carries a gesture from PointerDown through PointerMove to PointerUp, where it ends
 * as a click, a drop or nothing. LookDown finds what lies under a point, and the other searches
 * build on it. StepTouch runs at the start of a frame, passes on the keys collected since the last
 * one and notices long presses. A second finger cancels the touch unless the dragged object
 * accepts it.
 */
#include "engine/input.h"

#include "engine/clock.h"
#include "engine/fingers.h"
#include "engine/frame.h"
#include "engine/hook.h"
#include "engine/operations.h"
#include "engine/ui/looks.h"
#include "engine/ui/widgets.h"

namespace {
constexpr float dragStarts = 12;  // UI units that a finger must move before a drag begins
constexpr double doubleClickSeconds = 0.3;
constexpr double secondTapSeconds = 0.5;  // an accidental second tap comes later than that of a double click

struct Touch {
  bool held = false, moved = false, longPressed = false;
  glm::vec2 at{0}, start{0};  // pixels
  double since = 0;
  std::vector<Handle<SceneObject>> pressed;  // the topmost object first
  Handle<SceneObject> dragged;
  Handle<SceneObject> hovered;
  Handle<SceneObject> lastClicked, lastTapped;  // lastTapped is the topmost object that was touched
  glm::vec2 lastTap{0};
  // Even at time 0 this lies a full second back, longer than both limits above, so the first tap
  // never counts as a repeated one.
  double lastClick = -1;
  // New keys collect in nextKeys and move to keys at the next StepTouch, so they can be asked for
  // during one whole frame.
  std::vector<Input::Key> keys, nextKeys;
  std::map<int64_t, glm::vec2> fingers;
  bool isHeldFast = false;  // the drag continues while other fingers touch the screen
};
Touch touch;

// Calls `visit` for the objects under the pointer, from the top down, each with its Touchable or null. Ends when `visit` returns
// true.
void LookDown(glm::vec2 pixel, const std::vector<PlacedWidget>& order,
              const std::function<bool(SceneObject&, Touchable*)>& visit) {
  auto at = Screen::ToUi(pixel);
  for (auto placed = order.rbegin(); placed != order.rend(); ++placed) {
    if (!placed->clip.Contains(at)) continue;
    auto matrix = placed->toUi;
    // A widget scaled to nothing has no inverse matrix and can't be touched.
    if (glm::abs(glm::determinant(glm::mat2(matrix))) < 1e-6f) continue;
    // Takes the position off first, then undoes scale and rotation: for a widget at (100, 50) with
    // scale 2, a touch at (120, 60) is at (10, 5) inside it.
    auto local = glm::inverse(glm::mat2(matrix)) * (at - glm::vec2(matrix[3]));
    if (!placed->widget->LocalRect().Contains(local)) continue;
    // If the parent has no widget, touching a widget directly below it counts as touching the parent.
    auto* object = &placed->widget->Owner();
    auto* touchable = object->Get<Touchable>();
    if (auto* above = object->Parent(); !touchable && above && !above->Get<Widget>()) {
      touchable = above->Get<Touchable>();
      if (touchable) object = above;
    }
    // A Touchable that isn't running is passed as null, so it neither gets the touch nor blocks
    // it.
    if (visit(*object, touchable && touchable->Running() ? touchable : nullptr)) return;
  }
}

// The objects that a touch here reaches: from the top down to the first one that blocks touches.
std::vector<Handle<SceneObject>> AllTouched(glm::vec2 pixel, const SceneObject* except = nullptr,
                                            const std::vector<PlacedWidget>& order = WidgetsInOrder()) {
  std::vector<Handle<SceneObject>> found;
  LookDown(pixel, order, [&](SceneObject& object, Touchable* touchable) {
    // Several widgets can stand for the same parent, which must be listed once or it would get its
    // click twice.
    if (!touchable || &object == except || std::find(found.begin(), found.end(), Handle(&object)) != found.end()) return false;
    found.emplace_back(&object);
    return touchable->blocks;
  });
  return found;
}

// The object that handles a drag or the wheel here: the nearest one, upwards from the touched object, that has the operation.
// Lists that scroll along the other axis are left out.
SceneObject* ListenerAt(glm::vec2 pixel, std::string_view operation, glm::vec2 way) {
  SceneObject* found = nullptr;
  LookDown(pixel, WidgetsInOrder(), [&](SceneObject& object, Touchable* touchable) {
    for (auto* at = &object; at && !found; at = at->Parent())
      for (auto& component : at->Components()) {
        // Going up ends at the first object with a running component that has the operation. If
        // there is none, the search goes on with the next object below, unless this one blocks
        // touches.
        if (!component->Running() || !component->Class().Find(operation)) continue;
        auto* list = dynamic_cast<ScrollView*>(component.get());
        if (!list || list->MovesAlong(way)) found = at;
      }
    return found || (touchable && touchable->blocks);
  });
  return found;
}

void TellPressed(std::string_view operation, const Value& argument = {}) {
  // Loops over a copy, because the told object may cause input calls that change touch.pressed.
  for (auto& object : std::vector(touch.pressed))
    if (object) object->Tell(operation, argument);
}

void StepTouch() {
  touch.keys = std::exchange(touch.nextKeys, {});
  if (!touch.held || touch.moved || touch.longPressed) return;
  for (auto& object : std::vector(touch.pressed)) {
    auto* touchable = object ? object->Get<Touchable>() : nullptr;
    // If no object answers, longPressed stays false and the release can still be a click.
    if (touchable && Clock::RealTime() - touch.since >= touchable->longPressSeconds)
      touch.longPressed |= object->Tell("OnLongPress");
  }
}
AT_START { Frame::AtBegin(StepTouch); }
}  // namespace

SceneObject* Input::Touched(glm::vec2 pixel) {
  auto all = AllTouched(pixel);
  return all.empty() ? nullptr : all.front().Get();
}

std::vector<SceneObject*> Looks::TouchedAt(glm::vec2 pixel, const std::vector<PlacedWidget>& order) {
  auto all = AllTouched(pixel, nullptr, order);
  return {all.begin(), all.end()};
}

bool Input::IsSecondTap(glm::vec2 pixel) {
  constexpr float samePlace = 40;
  bool isQuick = Clock::RealTime() - touch.lastClick < secondTapSeconds;
  // The distance is compared in UI units, so the limit is the same on screens of any resolution.
  if (!isQuick || glm::length(pixel - touch.lastTap) * Screen::UnitsPerPixel() > samePlace) return false;
  // If the same object is still on top, the tap counts as usual; otherwise double clicks would be
  // lost.
  return touch.lastTapped && Touched(pixel) != touch.lastTapped.Get();
}

void Input::PointerDown(glm::vec2 pixel) {
  // If the last release never arrived, that touch is ended first, so its objects still hear that
  // they are no longer pressed.
  if (touch.held) PointerUp(pixel);
  touch.held = true;
  touch.moved = touch.longPressed = touch.isHeldFast = false;
  touch.at = touch.start = pixel;
  touch.since = Clock::RealTime();
  touch.pressed.clear();
  // After a second tap the list stays empty, so neither a press nor a click follows.
  if (!IsSecondTap(pixel)) touch.pressed = AllTouched(pixel);
  touch.dragged = nullptr;
  auto* focused = TextInput::Current();
  if (focused && (touch.pressed.empty() || touch.pressed.front().Get() != &focused->Owner())) focused->Focus(false);
  TellPressed("OnPress", Store(true));
}

void Input::PointerMove(glm::vec2 pixel) {
  if (touch.fingers.size() > 1 && !touch.isHeldFast) return;
  // Pixels count downwards and UI units upwards, hence the -1: at 0.5 units per pixel, 30 pixels
  // down are -15 units.
  auto units = (pixel - touch.at) * glm::vec2(1, -1) * Screen::UnitsPerPixel();
  if (touch.held && !touch.moved) {
    auto way = (pixel - touch.start) * glm::vec2(1, -1) * Screen::UnitsPerPixel();
    if (glm::length(way) < dragStarts) return;
    touch.moved = true;
    // The first OnDrag gets the whole way from the start, so the distance below the limit isn't
    // lost: after moves of 5 and 8 units in one direction it reports 13.
    units = way;
    touch.at = pixel;
    // Looks where the finger went down, not where it is now, since it may have left the object by
    // this time.
    touch.dragged = ListenerAt(touch.start, "OnDrag", way);
    if (touch.dragged) touch.dragged->Tell("OnDragStart");
  }
  touch.at = pixel;
  if (!touch.held) {
    auto* under = Touched(pixel);
    // Stored before anyone is told, so a nested PointerMove at the same place finds nothing
    // changed.
    auto before = std::exchange(touch.hovered, under);
    if (before.Get() == under) return;
    if (before) before->Tell("OnHover", Store(false));
    if (under) under->Tell("OnHover", Store(true));
    return;
  }
  if (touch.dragged && units != glm::vec2(0)) touch.dragged->Tell("OnDrag", Store(units));
}

void Input::PointerUp(glm::vec2 pixel) {
  if (!touch.held) return;
  // The last stretch counts too, and may itself begin a drag, in which case there is no click.
  PointerMove(pixel);
  touch.held = false;
  auto dragged = touch.dragged;
  if (!dragged) TellPressed("OnPress", Store(false));  // before AllTouched, because a pressed button is smaller
  // The dragged object is left out, as it would otherwise hide what it is dropped on.
  auto under = AllTouched(pixel, dragged);
  if (dragged) {
    dragged->Tell("OnDragEnd");
    TellPressed("OnPress", Store(false));
  }
  // Scrolling a list is a drag but not a drop. Nothing is dropped either if the object went away
  // during OnDragEnd.
  if (dragged && !dragged->Get<ScrollView>() && !under.empty() && under.front()) under.front()->Tell("OnDrop", Store(dragged));
  if (!dragged && !touch.longPressed && !touch.pressed.empty()) {
    touch.lastTapped = touch.pressed.front();
    touch.lastTap = pixel;
    for (auto& object : std::vector(touch.pressed)) {
      // A click needs both press and release on the object, so sliding off a button before letting
      // go does nothing.
      if (!object || std::find(under.begin(), under.end(), object) == under.end()) continue;
      bool again = touch.lastClicked == object && Clock::RealTime() - touch.lastClick < doubleClickSeconds;
      // Cleared after a double click, so a third quick click starts anew: on a single object,
      // clicks at 0, 0.2 and 0.4 seconds give one double click, at 0.2.
      touch.lastClicked = again ? nullptr : object;
      touch.lastClick = Clock::RealTime();
      object->Tell("OnClick");
      if (again && object && IsOperation("OnDoubleClick")) object->Tell("OnDoubleClick");
    }
  }
  touch.pressed.clear();
  touch.dragged = nullptr;
}

// Cancels the touch: it becomes neither a tap nor a drop.
static void LetGo() {
  if (!touch.held) return;
  touch.held = false;
  if (touch.dragged) touch.dragged->Tell("OnDragEnd");
  TellPressed("OnPress", Store(false));
  touch.pressed.clear();
  touch.dragged = nullptr;
}
void Input::FingerAt(int64_t finger, glm::vec2 pixel) {
  touch.fingers[finger] = pixel;
  if (touch.fingers.size() < 2 || touch.isHeldFast) return;
  // Asked once per touch if the answer is yes, since isHeldFast then stays set until the next
  // PointerDown.
  touch.isHeldFast = touch.held && touch.dragged && touch.dragged->Tell("OnOtherFinger");
  if (!touch.isHeldFast) LetGo();
}
void Input::FingerUp(int64_t finger) { touch.fingers.erase(finger); }
std::vector<glm::vec2> Input::Fingers() {
  std::vector<glm::vec2> places;
  for (auto& [finger, place] : touch.fingers) places.push_back(place);
  return places;
}

void Input::Wheel(glm::vec2 pixel, float lines) {
  // The wheel counts as a vertical way, so lists that scroll only sideways are passed over.
  if (auto* target = ListenerAt(pixel, "OnScroll", {0, lines})) target->Tell("OnScroll", Store(lines));
}
void Input::Text(const std::string& typed) {
  if (auto* focused = TextInput::Current()) focused->Type(typed);
}
void Input::KeyDown(Key key) {
  // A focused text field takes the key, and TookKey doesn't report it.
  if (auto* focused = TextInput::Current()) return focused->Press(key);
  touch.nextKeys.push_back(key);
}

bool Input::PointerHeld() { return touch.held; }
glm::vec2 Input::Pointer() { return touch.at; }
bool Input::TookKey(Key key) { return std::find(touch.keys.begin(), touch.keys.end(), key) != touch.keys.end(); }
