/*
 * Runs curve animations of place, scale and alpha from one shared list, which Step advances at the
 * beginning of each frame. StartAnim enters or replaces an animation and shows its start at once;
 * Step then shows the curve's value until the time is up. A finished animation leaves the list
 * before its end is shown and its callback runs, so a callback may start or stop animations
 * itself.
 */
#include "ui/anim_center.h"

#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/hook.h"
#include "engine/ui/widget.h"

namespace {
struct AnimValues {
  UIAnimCenter::Key key;
  Handle<SceneObject> trans;
  CurveMethod method{};
  float timer = 0, duration = 0;
  bool isLoop = false;
  Callback<> callback;
  glm::vec3 vFrom{0}, vTo{0};  // an alpha stands in x
};
std::vector<AnimValues> animList;

// Both tests rest on the order of CurveMethod, so a new curve must stand before the marker that
// closes its group.
bool IsPosition(CurveMethod method) { return method < CurveMethod::_Position_; }
bool IsAlpha(CurveMethod method) { return method >= CurveMethod::_Scale_; }

// How much the start value and the end value count at a moment of the curve.
struct Shares {
  float from, to;
};
// With `blend` the value moves from start to end, and k above 1 overshoots. With `ofEnd` the start
// value is ignored and the end value is multiplied, for curves that play around a size.
Shares At(CurveMethod method, float f) {
  constexpr float turn = 6.2831855f;
  auto blend = [](float k) { return Shares{1 - k, k}; };
  auto ofEnd = [](float k) { return Shares{0, k}; };
  auto out = [f](int power) { return 1 - std::pow(1 - f, static_cast<float>(power)); };
  using enum CurveMethod;
  switch (method) {
    case Pos_EaseIn:
    case Scale_EastIn:
      return blend(f * f);
    case Alpha_EaseIn:
      return blend(f * f * f);
    case Pos_EaseOut:
    case Alpha_EaseOut:
      return blend(out(3));
    case Scale_EastOut:
      return blend(out(2));
    case Pos_EaseInOut:
      return blend(f - std::sin(turn * f) / turn);
    case Pos_EaseOutElastic:
    case Scale_ElasticAppear: {
      // `left` is (1 - f) to the 8th power, so the three swings die away quickly. At f = 1/6 it is
      // about 0.23 and the value about 1.09, the first overshoot.
      float left = 1 - out(8);
      return blend(1 - left + (1 - std::cos(3 * turn * f)) * left * 0.7f);
    }
    case Scale_Appear:
      // Rises to 1.236 at f = 0.71 and falls back to 1 at the end, as sin(0.35 * turn) is about
      // 0.809.
      return blend(1.236f * std::sin(0.35f * turn * f));
    case Scale_ElasticDisappear:
      return blend(f * f * f * f * (1 + 0.5f * std::sin(6 * turn * f)));
    case Scale_Jump: {
      // Grows to about 1.44 times the size after a third of the time, then shrinks to 1.
      float high = f < 0.333f ? 2 * f : 1 - f;
      return ofEnd(1 + high * high);
    }
    case Scale_Breath:
      return ofEnd(1 + 0.1f * (0.5f - 0.5f * std::cos(turn * f)));
    case Scale_Bounce:
      return ofEnd(f < 0.3f ? 2.5f * f + 1 : f < 0.4f ? -2.5f * f + 1.75f : f < 0.7f ? 0.5f * f + 0.75f : -0.35f * f + 1.35f);
    case Alpha_Breath:
      return ofEnd(f < 0.5f ? 2 * f : 1 - f * f);
    default:
      return blend(f);
  }
}

void Show(AnimValues& anim, glm::vec3 value) {
  if (!anim.trans) return;
  if (IsPosition(anim.method))
    anim.trans->position = value;
  else if (!IsAlpha(anim.method))
    anim.trans->scale = value;
  else if (anim.method < CurveMethod::_Alpha_)
    anim.trans->GetOrAdd<Widget>()->SetAlpha(value.x);
}
void ShowStart(AnimValues& anim) {
  // An earlier fade to nothing may have switched the object off.
  if (IsAlpha(anim.method) && anim.trans) anim.trans->SetActive(true);
  Show(anim, anim.vFrom);
}
// Writes vTo itself, not the curve's last value. After a fade from 0.8 to 0 the object is off but
// has alpha 0.8, so switching it on later makes it visible.
void ShowEnd(AnimValues& anim) {
  bool faded = IsAlpha(anim.method) && anim.vTo.x == 0;
  Show(anim, faded ? anim.vFrom : anim.vTo);
  if (faded && anim.trans) anim.trans->SetActive(false);
}

// The pointer holds only until an animation is added or removed, since both can move the list's
// elements.
AnimValues* Running(const Object* key, const SceneObject* trans) {
  UIAnimCenter::Key by(const_cast<Object*>(key));
  auto at =
      std::find_if(animList.begin(), animList.end(), [&](auto& anim) { return anim.key == by && anim.trans.Get() == trans; });
  return at == animList.end() ? nullptr : &*at;
}
// A replaced animation loses its callback without a call. A negative duration becomes 0.1 seconds;
// with 0 the animation ends at the next Step, even as a loop. The caller must still set vFrom and
// vTo, which are zero here.
AnimValues& Begin(const Object* key, SceneObject* trans, CurveMethod method, float duration, Callback<> callback, bool isLoop) {
  auto* running = Running(key, trans);
  auto& anim = running ? *running : animList.emplace_back();
  UIAnimCenter::Key by(const_cast<Object*>(key));
  return anim = {by, trans, method, 0, duration < 0 ? 0.1f : duration, isLoop, std::move(callback)};
}
// The object's size at rest. While a scale animation runs, that is the animation's end, not the size of this moment.
glm::vec3 OwnScale(const Object* key, const SceneObject& trans) {
  auto* running = Running(key, &trans);
  // An animation that shrinks to zero says nothing about the size at rest, so then the present
  // scale counts. Otherwise restarting a breath at 1.1 times the size would make the object larger
  // each time.
  bool isScaled = running && !IsPosition(running->method) && !IsAlpha(running->method) && running->vTo != glm::vec3(0);
  return isScaled ? running->vTo : trans.scale;
}
AnimValues Take(size_t index) {
  auto anim = std::move(animList[index]);
  animList.erase(animList.begin() + static_cast<ptrdiff_t>(index));
  return anim;
}

// Goes from the last animation to the first, because callbacks may add and remove some meanwhile.
template <class F>
void ForEach(F&& run) {
  // The second check is needed when a callback has removed several animations and the index lies
  // beyond the end.
  for (size_t i = animList.size(); i-- > 0;)
    if (i < animList.size()) run(i);
}
template <class F>
void ForEachOf(const Object* key, F&& run) {
  UIAnimCenter::Key by(const_cast<Object*>(key));
  ForEach([&](size_t i) {
    if (animList[i].key == by) run(i);
  });
}

void Step() {
  constexpr float most = 0.1f;  // a slow frame doesn't skip an animation
  // Unscaled time keeps animations going when game time is slowed or stopped.
  float seconds = std::min(Clock::UnscaledDeltaTime(), most);
  ForEach([&](size_t i) {
    auto& anim = animList[i];
    // The object is gone, so the animation is dropped without a callback.
    if (!anim.trans) return static_cast<void>(Take(i));
    anim.timer += seconds;
    bool breathes = anim.method == CurveMethod::Scale_Breath;
    // A breath repeats even without isLoop and keeps the excess time: with duration 1, a timer of
    // 1.03 goes on at 0.03. Other loops restart at 0.
    if (anim.timer >= anim.duration && (breathes || anim.isLoop)) anim.timer = breathes ? anim.timer - anim.duration : 0;
    if (anim.timer < anim.duration)
      return Show(anim, UIAnimCtrl::UpdateVector3(anim.vFrom, anim.vTo, anim.timer / anim.duration, anim.method));
    // `anim` is invalid from here on. The end is shown before the callback, so that it can't
    // overwrite the start of an animation that the callback begins.
    auto over = Take(i);
    ShowEnd(over);
    over.callback();
  });
}
AT_START { Frame::AtBegin(Step); }
}  // namespace

glm::vec3 UIAnimCtrl::UpdateVector3(glm::vec3 from, glm::vec3 to, float factor, CurveMethod method) {
  auto shares = At(method, std::clamp(factor, 0.f, 1.f));
  return from * shares.from + to * shares.to;
}

void UIAnimCenter::StartAnim(const Object* key, SceneObject* trans, glm::vec3 from, glm::vec3 to, CurveMethod method,
                             float duration, Callback<> callback, bool isLoop) {
  if (!trans) return;
  auto& anim = Begin(key, trans, method, duration, std::move(callback), isLoop);
  anim.vFrom = from;
  anim.vTo = to;
  ShowStart(anim);
}
void UIAnimCenter::StartAnim(const Object* key, SceneObject* trans, glm::vec3 to, CurveMethod method, float duration,
                             Callback<> callback, bool isLoop) {
  // Takes the scale of this moment, not OwnScale, so a replacement goes on smoothly from where the
  // running animation is.
  if (trans)
    StartAnim(key, trans, IsPosition(method) ? trans->position : trans->scale, to, method, duration, std::move(callback), isLoop);
}
void UIAnimCenter::StartAnim(const Object* key, SceneObject* trans, CurveMethod method, float duration, Callback<> callback,
                             bool isLoop) {
  if (!trans) return;
  // Must be read before the animation is replaced, because OwnScale looks at the running one.
  auto now = IsPosition(method) ? trans->position : OwnScale(key, *trans);
  // Scale curves up to Scale_ElasticAppear grow from zero; the later ones get the same start and
  // end.
  bool appears = !IsPosition(method) && method <= CurveMethod::Scale_ElasticAppear;
  StartAnim(key, trans, appears ? glm::vec3(0) : now, now, method, duration, std::move(callback), isLoop);
}
void UIAnimCenter::StartAnim(const Object* key, SceneObject* trans, float alphaFrom, float alphaTo, CurveMethod method,
                             float duration, Callback<> callback, bool isLoop) {
  StartAnim(key, trans, glm::vec3(alphaFrom), glm::vec3(alphaTo), method, duration, std::move(callback), isLoop);
}

void UIAnimCenter::StopAnim(const Object* key) {
  ForEachOf(key, [](size_t i) {
    auto stopped = Take(i);
    ShowEnd(stopped);
  });
}
void UIAnimCenter::ResetAnim(const Object* key) {
  // A loop stays in the list and isn't called back. For the others the start is shown last, after
  // the callback, from the copy taken out of the list.
  ForEachOf(key, [](size_t i) {
    if (animList[i].isLoop) {
      animList[i].timer = 0;
      return ShowStart(animList[i]);
    }
    auto over = Take(i);
    ShowEnd(over);
    over.callback();
    ShowStart(over);
  });
}
// Leaves objects as they look at this moment and drops the callbacks.
void UIAnimCenter::Clear() { animList.clear(); }
