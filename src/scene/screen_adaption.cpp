#include "scene/screen_adaption.h"

#include "engine/clock.h"

COMPONENT(ScreenAdaption, Component, PlayFocusAnimation);

void ScreenAdaption::OnCreate() {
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

void ScreenAdaption::Place(Camera& camera, float size) {
  constexpr float narrow = 4.f / 3, wide = 16.f / 9;
  auto screen = Screen::Size();
  auto& at = Owner().position = cameraBgCenterPos;
  camera.orthographicSize = size;
  if (interCameraPos && cameraPos16v9.size() == 3)
    at = glm::mix(at, glm::vec3(cameraPos16v9[0], cameraPos16v9[1], cameraPos16v9[2]),
                  std::clamp((screen.x / screen.y - narrow) / (wide - narrow), 0.f, 1.f));
  bool standsOnGround =
      sceneType == EmSceneType::MainCity || sceneType == EmSceneType::Login || sceneType == EmSceneType::NoBlack;
  if (standsOnGround && LevelInfo::instance) at.y -= LevelInfo::instance->Background().y / 2 - size;  // the lower edge is seen
}
void ScreenAdaption::Adapt() {
  auto size = OrthographicSize();
  if (!size) return;
  if (auto* camera = Owner().Get<Camera>()) return Place(*camera, *size);
  float nearer = Screen::Size().y / 2 / *size / Owner().scale.y;
  Owner().scale *= glm::vec3(nearer, nearer, 1);
  Owner().position *= glm::vec3(nearer, nearer, 1);  // it looks at the same place
}
void ScreenAdaption::Step() {
  constexpr float duration = 1, longestFrame = 0.04f;
  if (isPlayFocusAnima) {
    focusAnimaTimer = std::min(focusAnimaTimer + std::min(Clock::DeltaTime(), longestFrame), duration);
    curFocus = glm::mix(startCameraFocus, endCameraFocus, focusAnimaTimer / duration);
    isPlayFocusAnima = focusAnimaTimer < duration;
    Adapt();
  }
  if (std::exchange(last_, Screen::Size()) == Screen::Size()) return;
  Adapt();
  if (onScreenResolutionChanged) onScreenResolutionChanged();
}
