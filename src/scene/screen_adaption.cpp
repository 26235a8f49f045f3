/*
 * Works out how much of a scene is seen and applies it. Adapt asks OrthographicSize for half the
 * visible height; then Place sets up the camera on the same object, or, if there is none, the
 * object itself is scaled and moved. Step repeats this during the focus zoom and whenever the
 * screen's size changes. ScreenAdaptionOnly replaces just the two measures, OrthographicSize and
 * Ground, by ones that don't depend on the level.
 */
#include "scene/screen_adaption.h"

#include "engine/clock.h"

COMPONENT(ScreenAdaption, Component, PlayFocusAnimation);
COMPONENT(ScreenAdaptionOnly, ScreenAdaption);

void ScreenAdaption::OnCreate() {
  // Without an animation the scene stands at the end of the zoom from the start.
  curFocus = endCameraFocus;
  cameraBgCenterPos = Owner().position;
  Adapt();
}
void ScreenAdaption::PlayFocusAnimation() {
  curFocus = startCameraFocus;
  focusAnimaTimer = 0;
  isPlayFocusAnima = true;
}

std::optional<float> ScreenAdaption::OrthographicSize() const {
  constexpr float cityHeight = 1080, clubWidth = 1024;
  auto screen = Screen::Size();
  auto* level = LevelInfo::instance.Get();
  auto background = level ? level->Background() : screen;
  // The half height at which the full width just fits. A background of 1920 by 1080 on a screen of
  // 2400 by 1080 gives 432 by width and 540 by height; NoBlack takes the smaller, so nothing
  // beyond the background is seen.
  float byWidth = background.x / 2 * screen.y / screen.x, byHeight = background.y / 2;
  switch (sceneType) {
    case EmSceneType::MainCity:
      return curFocus * cityHeight / 2;
    case EmSceneType::PVEBattle:
    case EmSceneType::PVEBattleFixed:
      return byHeight * startCameraFocus;
    case EmSceneType::Club:
      return clubWidth / 2 * screen.y / screen.x;
    case EmSceneType::Login:
    case EmSceneType::PVPBattle:
      return byWidth;
    case EmSceneType::NoBlack:
      return std::min(byWidth, byHeight);
    case EmSceneType::PvpPlayer:
    case EmSceneType::UI:
      break;
  }
  return std::nullopt;
}

float ScreenAdaption::Ground() const {
  bool isSeen = sceneType == EmSceneType::MainCity || sceneType == EmSceneType::Login || sceneType == EmSceneType::NoBlack;
  return isSeen && LevelInfo::instance ? LevelInfo::instance->Background().y : 0;
}

std::optional<float> ScreenAdaptionOnly::OrthographicSize() const {
  auto screen = Screen::Size();
  float byWidth = perfectWidth / 2 * screen.y / screen.x, byHeight = perfectHeight / 2;
  switch (sceneType) {
    case EmSceneType::MainCity:
      return byHeight;
    case EmSceneType::PVEBattle:
    case EmSceneType::PVEBattleFixed:
    case EmSceneType::Login:
      return byWidth;
    case EmSceneType::UI:
      return std::min(byWidth, byHeight);
    default:
      return std::nullopt;
  }
}
float ScreenAdaptionOnly::Ground() const {
  return sceneType == EmSceneType::Login || sceneType == EmSceneType::UI ? perfectHeight : 0;
}

void ScreenAdaption::Place(Camera& camera, std::optional<float> size) {
  constexpr float narrow = 4.f / 3, wide = 16.f / 9;
  auto screen = Screen::Size();
  // Starts from the saved place each time, or the shifts below would add up with every fit. `at`
  // refers to the position itself, so changing it moves the object.
  auto& at = Owner().position = cameraBgCenterPos;
  if (size) camera.orthographicSize = *size;
  if (size && sceneType == EmSceneType::PVPBattle) KeepWidth(camera, *size);
  // At 4:3 or narrower the saved place holds, at 16:9 or wider the set one; 3:2 lies 0.375 of the
  // way between them.
  if (interCameraPos && cameraPos16v9.size() == 3)
    at = glm::mix(at, glm::vec3(cameraPos16v9[0], cameraPos16v9[1], cameraPos16v9[2]),
                  std::clamp((screen.x / screen.y - narrow) / (wide - narrow), 0.f, 1.f));
  // Lowers the view until its lower edge meets that of the background: with a height of 640 and a
  // half view of 270 it moves down 50, and 50 + 270 is the 320 from middle to edge.
  if (size && Ground() > 0) at.y -= Ground() / 2 - *size;
}
// A duel's heroes stand side by side: on a screen higher than the background the view opens until all are seen.
void ScreenAdaption::KeepWidth(Camera& camera, float size) {
  // Kept from the first fit; otherwise each later one would widen an already widened view.
  if (fieldOfView_ == 0) fieldOfView_ = camera.fieldOfView;
  float height = LevelInfo::instance ? LevelInfo::instance->Background().y : Screen::Size().y;
  // The visible height grows with the tangent of half the angle, so that is what gets enlarged,
  // never reduced. A size of 600 over a background of 1080 makes it 1200 / 1080, about 1.11 times.
  float half = std::tan(glm::radians(fieldOfView_ / 2)) * std::max(2 * size / height, 1.f);
  camera.fieldOfView = glm::degrees(2 * std::atan(half));
}
void ScreenAdaption::Adapt() {
  auto size = OrthographicSize();
  if (auto* camera = Owner().Get<Camera>()) return Place(*camera, size);
  if (!size) return;
  // Divided by the present scale, so a second fit to the same size gives 1 and changes nothing.
  float nearer = Screen::Size().y / 2 / *size / Owner().scale.y;
  Owner().scale *= glm::vec3(nearer, nearer, 1);
  Owner().position *= glm::vec3(nearer, nearer, 1);  // it looks at the same place
}
void ScreenAdaption::Step() {
  constexpr float duration = 1, longestFrame = 0.04f;
  if (isPlayFocusAnima) {
    // A slow frame counts as 0.04 seconds at most, so the zoom is seen for about 25 frames or more
    // instead of being skipped after a hitch.
    focusAnimaTimer = std::min(focusAnimaTimer + std::min(Clock::DeltaTime(), longestFrame), duration);
    curFocus = glm::mix(startCameraFocus, endCameraFocus, focusAnimaTimer / duration);
    isPlayFocusAnima = focusAnimaTimer < duration;
    Adapt();
  }
  // last_ starts at 0, so the first Step also fits the scene and calls the hook.
  if (last_ == Screen::Size()) return;
  last_ = Screen::Size();
  Adapt();
  if (onScreenResolutionChanged) onScreenResolutionChanged();
}
