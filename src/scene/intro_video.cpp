/*
 * Plays a row of pictures as a film and notes in the preferences that it was shown. PlayIntroVideo
 * asks CanPlay first, then lays the film over the screen and marks it as begun. It ends by itself
 * or by Skip, both of which run the callback through End, or by BreakOff when the player leaves,
 * which drops the callback. isPlaying spans all this and keeps a second film from starting.
 */
#include "scene/intro_video.h"

#include "core/per_player.h"
#include "engine/clock.h"
#include "engine/preferences.h"
#include "scene/loading_manager.h"
#include "ui/overlay.h"

// Stands in for a film: painted pictures that follow one another, each coming slowly nearer.
class IntroMovie : public Component {
 public:
  enum class Controls { Button, AnyTouch };
  CHILDREN(Widget, picture, 4);
  CHILD(SceneObject, btnSkip);
  CHILD(SceneObject, touchHint);

  void Play(Controls controls, VoidDelegate atEnd) {
    controls_ = controls;
    atEnd_ = std::move(atEnd);
    btnSkip->SetActive(controls == Controls::Button);
    touchHint->SetActive(controls == Controls::AnyTouch);
    // Show leaves its pictures active, so they are hidden before a new run.
    for (auto& one : picture) one->Owner().SetActive(false);
    Owner().SetActive(true);
    playing_ = Show();
  }
  void OnClick() {
    if (controls_ == Controls::AnyTouch) Skip();
  }
  void Skip() {
    // Without this the routine would run on behind the hidden film.
    playing_.Stop();
    End();
  }
  void BreakOff() {  // ends the film without calling atEnd_
    atEnd_ = nullptr;
    Skip();
  }

  static inline Handle<IntroMovie> instance;

 private:
  Routine Show() {
    constexpr float seconds = 3.5f, fade = 0.8f, nearer = 0.06f;
    for (auto& one : picture) {
      one->Owner().SetActive(true);
      // Unscaled time keeps the film going while the game is paused. A picture is opaque after 0.8
      // seconds but grows to the end: its scale is 1.03 at half time.
      for (float time = 0; time < seconds; time += Clock::UnscaledDeltaTime()) {
        one->SetAlpha(std::min(time / fade, 1.0f));
        one->Owner().scale = glm::vec3(1 + nearer * time / seconds);
        co_await NextFrame();
      }
    }
    End();
  }
  void End() {
    Owner().SetActive(false);
    // Taken out before the call, so that it runs once at most and may itself start another film.
    auto call = std::exchange(atEnd_, nullptr);
    if (call) call();
  }

  Controls controls_ = Controls::Button;
  VoidDelegate atEnd_;
  Routine playing_;
};
COMPONENT(IntroMovie, Component, OnClick, Skip);

namespace VideoPlayer {
namespace {
std::string ServerKey() { return Str("IntroVideo.server.", Session::serverID); }
std::string AccountKey() { return "IntroVideo.account." + accountID(); }
constexpr const char* PLAYER_TAG = "PLAYER_TAG";  // of the device
}  // namespace

int CanPlay() {
  // Older preferences have the bare ids as keys.
  auto isSeen = [](const std::string& key, const std::string& bare) {
    return Preferences::GetInt(key) != 0 || (!bare.empty() && Preferences::GetInt(bare) != 0);
  };
  // Both flags together give 2, which is seenHere; one gives 1. With neither, the device's own tag
  // decides, so a new account on a used device still gets 1.
  int seen = isSeen(ServerKey(), std::to_string(Session::serverID)) + isSeen(AccountKey(), accountID());
  return seen ? seen : Preferences::GetInt(PLAYER_TAG);
}
void SavePlay() {
  for (auto& key : {ServerKey(), AccountKey(), std::string(PLAYER_TAG)}) Preferences::SetInt(key, 1);
}

void PlayIntroVideo(VoidDelegate playEndCallback) {
  if (isPlaying) return Log::Error("a video is playing");
  constexpr int belowMessages = 340;
  // Must be read before SavePlay, which would turn it into 2 and give first viewers the touch
  // control.
  int seen = CanPlay();
  auto* movie = seen == seenHere ? nullptr : Overlay(IntroMovie::instance, "Global/IntroMovie", belowMessages);
  // A film that can't be built counts like one already seen: the caller goes on at once.
  if (!movie) return playEndCallback ? playEndCallback() : void();
  isPlaying = true;
  SavePlay();
  movie->Play(seen ? IntroMovie::Controls::AnyTouch : IntroMovie::Controls::Button, [playEndCallback] {
    Preferences::SetInt("isIntroVideoPlayed", 1);
    Preferences::Save();
    isPlaying = false;
    if (playEndCallback) playEndCallback();
  });
}

// A player who is sent back to the login during the film doesn't see the rest of it there.
static void BreakOff() {
  // Cleared here because the callback that otherwise clears it is dropped.
  if (std::exchange(isPlaying, false) && IntroMovie::instance) IntroMovie::instance->BreakOff();
}
AT_START { Session::AtLeave().push_back(BreakOff); }
}  // namespace VideoPlayer

// Begins a scene that only shows the film.
class PlayIntroVideo : public Component {
 public:
  void OnStart() override {
    VideoPlayer::PlayIntroVideo([] { LoadingManager::StartLoad("Game"); });
  }
};
COMPONENT(PlayIntroVideo, Component);
