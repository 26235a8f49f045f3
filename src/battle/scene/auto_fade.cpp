/*
 * Keeps one cover object, built at the first DoTrick and switched on again for later ones. DoTrick
 * starts Fade, which raises the alpha, runs `covered` under the full colour, lowers the alpha and
 * hides the object before `finished`.
 */
#include "battle/scene/auto_fade.h"

#include "engine/clock.h"
#include "engine/ui/widgets.h"

COMPONENT(AutoFade, Component);

void AutoFade::DoTrick(VoidDelegate covered, VoidDelegate finished, float coverTime, float clearTime, Color color) {
  constexpr int aboveAll = 1000;
  auto& fade = instance_;
  if (!fade) {
    auto* cover = SceneObject::Create("AutoFade");
    cover->survivesSceneChange = true;
    cover->Add<Panel>()->depth = aboveAll;
    cover->Add<Sprite>()->spriteName = "white";
    fade = cover->Add<AutoFade>();
  }
  // A call during a running fade is dropped, and neither of its callbacks runs.
  if (Fading()) return;
  fade->Owner().Get<Sprite>()->color = color;
  fade->Owner().SetActive(true);
  fade->fading_ = fade->Fade(std::move(covered), std::move(finished), coverTime, clearTime);
}
Routine AutoFade::Fade(VoidDelegate covered, VoidDelegate finished, float coverTime, float clearTime) {
  auto& cover = *Owner().Get<Sprite>();
  auto size = Screen::Size();
  cover.SetSize(static_cast<int>(size.x) + 2, static_cast<int>(size.y) + 2);
  for (float time = 0; time < coverTime; time += Clock::DeltaTime()) {
    cover.SetAlpha(time / coverTime);
    co_await NextFrame();
  }
  cover.SetAlpha(1);
  if (covered) covered();
  for (float time = 0; time < clearTime; time += Clock::DeltaTime()) {
    // Waits before lowering the alpha, so the cover is still full in the frame in which `covered`
    // ran.
    co_await NextFrame();
    cover.SetAlpha(std::max(1 - time / clearTime, 0.f));
  }
  Owner().SetActive(false);
  if (finished) finished();
}
