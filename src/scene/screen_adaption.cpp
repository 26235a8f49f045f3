#include "scene/screen_adaption.h"

#include "engine/clock.h"
#include "engine/world/camera.h"

COMPONENT(ScreenAdaption, Component, PlayFocusAnimation);

void ScreenAdaption::OnCreate() {
  curFocus = endCameraFocus;
  Adapt();
}
void ScreenAdaption::PlayFocusAnimation() {
  curFocus = startCameraFocus, focusAnimaTimer = 0;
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

void ScreenAdaption::Adapt() {
  auto size = OrthographicSize();
  if (!size) return;
  if (auto* camera = Owner().Get<Camera>()) return static_cast<void>(camera->orthographicSize = *size);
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
