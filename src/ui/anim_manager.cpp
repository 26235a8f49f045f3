/*
 * Plays the entrance animations of the objects below a manager in sequence. Play first puts every
 * object at its start with InitAnim, then PlayAll waits as each info demands and calls PlayAnim.
 * Movement, scaling and fading go through UIAnimCenter with the object as key, while curtains and
 * clips run as routines. All of them report their end through isPlayOver, on which the waiting
 * depends.
 */
#include "ui/anim_manager.h"

#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(UIAnimInfo, Component);
COMPONENT(UIAnimManager, Component, Play, Stop);
COMPONENT(UIAnimEffectSyn, Component);

using enum UIAnimType;

namespace {
// The place that a template gives as x and y, or `otherwise`.
glm::vec3 PlaceOr(const std::vector<float>& written, glm::vec3 otherwise) {
  // Fewer than two numbers count as no place; z comes from `otherwise`.
  return written.size() < 2 ? otherwise : glm::vec3(written[0], written[1], otherwise.z);
}
// Where the animation starts, relative to the object's own place.
glm::vec3 WayIn(const UIAnimInfo& info, glm::vec3 place) {
  constexpr float far = 200;
  switch (info.animType) {
    case LeftIn:
      return {-far, 0, 0};
    case RightIn:
      return {far, 0, 0};
    case TopIn:
      return {0, far, 0};
    case BottomIn:
      return {0, -far, 0};
    default:
      // InitAnim adds the place again, so the object lands on fromPos: for place (30, 40) and
      // fromPos (0, 0) this is (-30, -40).
      return PlaceOr(info.fromPos, place) - place;
  }
}
}  // namespace

// Must run before PlayAnim, which reads constToPos and alphaFade without checking them.
void UIAnimInfo::InitAnim() {
  auto& object = Owner();
  if (isPlayOver) {
    isPlayOver = false;
    constToPos.reset();  // the last animation is over, and the object's place may have changed since
  }
  switch (animType) {
    case LeftIn:
    case RightIn:
    case TopIn:
    case BottomIn:
    case PosToPosFlat:
    case PosToPosElastic:
      // When an animation is interrupted, the first place is kept. Otherwise an object caught 80
      // short of its place would come to rest there the next time.
      if (!constToPos) constToPos = PlaceOr(toPos, object.position);
      object.position = *constToPos + WayIn(*this, *constToPos);
      break;
    case PopUpWidth0_100:
      // A width of 0 hides the object until its turn comes.
      object.scale.x = 0;
      break;
    case PopUpHeight0_100:
      object.scale.y = 0;
      break;
    case PopUp0_100:
      object.scale = glm::vec3(0);
      break;
    case PopUp100_120_100:
    case PopUp100_300:
    case PopUpBounce:
      object.scale = glm::vec3(1);
      break;
    case PanelPopUp:
      // Starts at 1 because a clipWidth of 0 stands for the open panel.
      object.GetOrAdd<Panel>()->clipWidth = 1;
      object.Get<Panel>()->clipHeight = 1500;
      break;
    case BeatIn:
      object.SetActive(false);
      break;
    case FadeIn:
    case FadeOut:
    case FadeBreath: {
      auto* widget = object.GetOrAdd<Widget>();
      // Read only once, since later the alpha may be that of a half-finished fade.
      if (!alphaFade) alphaFade = animType == FadeBreath ? 1 : widget->color.a;
      if (animType == FadeIn) widget->SetAlpha(0);
      if (animType == FadeBreath) widget->SetAlpha(1);
      break;
    }
    case UIAnimType::Animation:
      break;
  }
}

// Switches the object on first, because BeatIn waits switched off and a finished FadeOut leaves it
// off. A loop doesn't reach CallBack by itself, so whatever waits for it keeps waiting.
void UIAnimInfo::PlayAnim() {
  auto* object = &Owner();
  if (!object->ActiveSelf()) object->SetActive(true);
  auto over = Bound(this, &UIAnimInfo::CallBack);
  auto scale = [&](glm::vec3 from, float to, CurveMethod method, float seconds) {
    UIAnimCenter::StartAnim(object, object, from, glm::vec3(to), method, seconds, over, isLoop);
  };
  auto fade = [&](float from, float to, CurveMethod method, float seconds) {
    UIAnimCenter::StartAnim(object, object, from, to, method, seconds, over, isLoop);
  };
  switch (animType) {
    case LeftIn:
    case RightIn:
    case TopIn:
    case BottomIn:
    case PosToPosFlat:
    case PosToPosElastic: {
      auto method = animType == PosToPosElastic ? CurveMethod::Pos_EaseOutElastic : CurveMethod::Pos_EaseOut;
      return UIAnimCenter::StartAnim(object, object, object->position, *constToPos, method, 1, over, isLoop);
    }
    case PopUpWidth0_100:
    case PopUpHeight0_100:
    case PopUp0_100:
      // All three grow on every axis, whichever one InitAnim set to 0.
      return scale(glm::vec3(0.005f), 1, CurveMethod::Scale_Appear, 0.3f);
    case PopUp100_120_100:
      return scale(object->scale, 1, CurveMethod::Scale_Jump, 0.5f);
    case PopUp100_300:
      return scale(object->scale, 3, CurveMethod::Scale_EastOut, 0.5f);
    case PopUpBounce:
      return scale(object->scale, 1, CurveMethod::Scale_Bounce, 0.5f);
    case BeatIn:
      return scale(glm::vec3(10), 1, CurveMethod::Scale_EastIn, 0.5f);
    case FadeIn:
      return fade(0, *alphaFade, CurveMethod::Alpha_EaseOut, 0.5f);
    case FadeOut:
      return fade(*alphaFade, 0, CurveMethod::Alpha_Linear, 0.5f);
    case FadeBreath:
      return fade(0, *alphaFade, CurveMethod::Alpha_Breath, 2);
    case PanelPopUp:
      // Kept in a member so that Clear can stop the routine.
      opening_ = OpenClip();
      return;
    case UIAnimType::Animation:
      opening_ = PlayClip();
      return;
  }
}
// Widens the clip with the cube of the time: after half of it a screen 1920 wide is open by 240.
// The panel must exist already; InitAnim adds it.
Routine UIAnimInfo::OpenClip() {
  constexpr float duration = 0.5f;
  auto width = Screen::Size().x;
  for (float seconds = 0; seconds < duration; seconds += Clock::UnscaledDeltaTime()) {
    float part = seconds / duration;
    Owner().Get<Panel>()->clipWidth = std::max(1, static_cast<int>(width * part * part * part));
    co_await NextFrame();
  }
  Owner().Get<Panel>()->clipWidth = 0;
  CallBack();
}
Routine UIAnimInfo::PlayClip() {
  using Clips = class ::Animation;  // the component, not UIAnimType::Animation
  if (auto* figure = Owner().GetBelow<Clips>()) {
    if (auto* clip = (*figure)[figure->clip]) clip->wrap = isLoop ? Clips::Wrap::Loop : Clips::Wrap::Once;
    figure->Play();
    // The handle ends the waiting if the figure is destroyed meanwhile.
    std::function<bool()> isOver = [playing = Handle<Clips>(figure)] { return !playing || !playing->IsPlaying(); };
    co_await Until(isOver);
  }
  // Reached at once when there is no figure, so the sequence doesn't hang.
  CallBack();
}
// Doesn't set isPlayOver, so the next InitAnim still knows the object's own place. The routine is
// stopped before the clip is opened, or it would narrow it again. The panel can be missing, for
// instance if InitAnim never ran.
void UIAnimInfo::Clear() {
  UIAnimCenter::StopAnim(&Owner());
  opening_.Stop();
  auto* panel = Owner().Get<Panel>();
  if (animType == PanelPopUp && panel) panel->clipWidth = 0;
  auto* figure = animType == UIAnimType::Animation ? Owner().GetBelow<class ::Animation>() : nullptr;
  if (figure) figure->Stop();
}

void UIAnimManager::Play() {
  auto infos = Owner().AllBelow<UIAnimInfo>();
  if (std::any_of(infos.begin(), infos.end(), [](auto* info) { return info->animType == PopUp0_100; })) return;
  // All are set up before the first one plays, so that later objects don't stand at their final
  // place while they wait.
  for (auto* info : infos) info->InitAnim();
  playing_ = PlayAll({infos.begin(), infos.end()});
}
void UIAnimManager::Stop() {
  // Stopped first, so that no further animation starts; playOverCallBack isn't called.
  playing_.Stop();
  for (auto* info : Owner().AllBelow<UIAnimInfo>()) info->Clear();
}
// Holds handles because objects may be destroyed during the waits. A missing `last`, as for the
// first info, counts as over. If one animation takes 0.5 seconds and the next has delayTime 0.3,
// the next starts after 0.3 seconds, or after 0.8 with isWaitForLast.
Routine UIAnimManager::PlayAll(std::vector<Handle<UIAnimInfo>> infos) {
  Handle<UIAnimInfo> last;
  auto lastIsOver = [&last] { return !last || last->isPlayOver; };
  for (auto& info : infos) {
    if (!info) continue;
    if (info->isWaitForLast) co_await Until(lastIsOver);
    if (info->delayTime > 0) co_await RealSeconds(info->delayTime);
    // Checked again, as the object may have gone during the waits above.
    if (info) info->PlayAnim();
    last = info;
  }
  // Waits only for the last animation; a longer one started earlier may still be running.
  co_await Until(lastIsOver);
  playOverCallBack();
}

void UIAnimEffectSyn::Step() {
  // The clip must not loop by itself, or this stays true and the particles don't restart.
  if (anim->IsPlaying()) return;
  anim->Play();
  particle->Play();
}
