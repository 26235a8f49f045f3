/*
 * Demonstrates that the view of the battlefield can be dragged. An optional dialogue comes first,
 * then the view slides to both sides and back behind an input shield, and another optional
 * dialogue may follow. Finish then tells the guide. OnEnabled starts this under certain
 * conditions, while StartBgDragTip itself checks none of them.
 */
#include "guidance/guide/drag_hint.h"

#include "battle/level/level_manager_battle.h"
#include "engine/clock.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/beginners_guide.h"
#include "scene/background_drag.h"

COMPONENT(GuideBgDragTipAnimation, Component, StartBgDragTip);

void GuideBgDragTipAnimation::OnEnabled() {
  constexpr float narrow = 1.34f;
  inputShieldGo->SetActive(false);
  if (!LevelManagerBattle::IsFormation()) return;  // the player isn't placing heroes yet, and the view still moves by itself
  // A 4:3 screen has a ratio of 1.33 and doesn't count as wide; 16:9 has 1.78 and does.
  bool isWide = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()) > narrow;
  if (Main::waveID == waveID && isWide && battleRun.isFirstPlay) StartBgDragTip();
}
void GuideBgDragTipAnimation::StartBgDragTip() {
  isPlaying = true;
  if (tipStartDialogID < 1) return GoOn();
  DialogueLogic::PlayDialog(tipStartDialogID, false, Bound(this, [this] { GoOn(); }));
}
Routine GuideBgDragTipAnimation::Slide() {
  auto& field = UIScreenBackgroundDrag::instance;
  float free = field ? field->Reach().x : 0;
  inputShieldGo->SetActive(true);
  // The three ways add up to zero: with a reach of 3, a view at x = 10 goes to 13, 7 and back to
  // 10.
  for (auto [way, lasts] : {std::pair(free, upDragTime), {-2 * free, downDragTime}, {free, backDragTime}}) {
    co_await Seconds(dragDelayTime);
    auto from = field ? field->CameraPos() : glm::vec2(0);
    for (float time = 0; field && time < lasts;) {
      co_await NextFrame();
      time += Clock::DeltaTime();
      // The last frame may overshoot the time, but smoothstep stops at 1, so each slide ends
      // exactly.
      field->SetCameraPos({from.x + way * glm::smoothstep(0.f, 1.f, time / lasts), from.y});
    }
  }
  co_await Seconds(dragDelayTime);
  inputShieldGo->SetActive(false);
  if (tipEndDialogID < 1) {
    Finish();
    co_return;
  }
  DialogueLogic::PlayDialog(tipEndDialogID, false, Bound(this, [this] { Finish(); }));
}
void GuideBgDragTipAnimation::Finish() {
  // Cleared before the event, so that whoever handles it finds the animation finished.
  isPlaying = false;
  BeginnersGuideLogic::ProcessEvent(EmGuideEvent::BgDragTipAnimationFinished, 0);
}
