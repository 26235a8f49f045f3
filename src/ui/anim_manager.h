#pragma once
#include "engine/routine.h"
#include "engine/ui/widgets.h"
#include "engine/world/animation.h"
#include "engine/world/particles.h"

enum class UIAnimType {
  Animation,
  LeftIn,
  RightIn,
  TopIn,
  BottomIn,
  PopUpWidth0_100,
  PopUpHeight0_100,
  PopUp0_100,  // a sequence with this one doesn't play
  PopUp100_120_100,
  PanelPopUp,  // opens like a curtain
  BeatIn,
  FadeIn,
  FadeOut,
  FadeBreath,
  PosToPosFlat,
  PopUp100_300,
  PopUpBounce,
  PosToPosElastic = 20
};

// How an object of a panel comes in when that is shown. A template puts it there: "UIAnimInfo": {"animType": "LeftIn"}.
class UIAnimInfo : public Component {
 public:
  SETTING(UIAnimType, animType, UIAnimType::LeftIn);
  SETTING(float, delayTime, 0);  // after the one before it began, or ended when it waits for that
  SETTING(bool, isWaitForLast, false);
  SETTING(bool, isLoop, false);
  SETTING(std::vector<float>, fromPos, {0, 0});  // of PosToPos: from there,
  SETTING(std::vector<float>, toPos, {});        // to there; none: to its own place

  void InitAnim();  // puts it where it starts
  void PlayAnim();
  void CallBack() { isPlayOver = true; }
  void Clear();  // stops it at its end
  void OnDestroyed() override { Clear(); }
  bool isPlayOver = false;

 private:
  Routine OpenClip();
  Routine PlayClip();
  Routine opening_;
  // Its own place and alpha, from before it first moved.
  std::optional<glm::vec3> constToPos;
  std::optional<float> alphaFade;
};

// Plays all of these below it, one after another, each time its panel is shown.
class UIAnimManager : public Component {
 public:
  SETTING(bool, isAutoPlay, false);  // also where no panel does it
  Callback<> playOverCallBack;
  void Play();
  void Stop();  // all of them, where they end
  void OnEnabled() override {
    if (isAutoPlay) Play();
  }

 private:
  Routine PlayAll(std::vector<Handle<UIAnimInfo>> infos);
  Routine playing_;
};

// Lets an effect begin anew with each round of a movement.
class UIAnimEffectSyn : public Component {
 public:
  CHILD(Animation, anim);
  CHILD(ParticleSystem, particle);
  void Step() override;
};
