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
  PopUp0_100,  // a UIAnimManager with one of these below it plays nothing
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

// How an object moves in when its panel is shown. A template sets it: "UIAnimInfo": {"animType": "LeftIn"}.
class UIAnimInfo : public Component {
 public:
  SETTING(UIAnimType, animType, UIAnimType::LeftIn);
  SETTING(float, delayTime, 0);  // seconds after the previous animation's start; with isWaitForLast, after its end
  SETTING(bool, isWaitForLast, false);
  SETTING(bool, isLoop, false);
  SETTING(std::vector<float>, fromPos, {0, 0});  // PosToPos types: the start,
  SETTING(std::vector<float>, toPos, {});        // and the end; empty: the object's own place

  void InitAnim();  // puts the object where the animation starts
  void PlayAnim();
  void CallBack() { isPlayOver = true; }
  void Clear();  // stops the animation and shows its end
  void OnDestroyed() override { Clear(); }
  bool isPlayOver = false;

 private:
  Routine OpenClip();
  Routine PlayClip();
  Routine opening_;
  // The object's own place and alpha, kept from before its first animation.
  std::optional<glm::vec3> constToPos;
  std::optional<float> alphaFade;
};

// Plays every UIAnimInfo below it, one after another, each time the panel is shown.
class UIAnimManager : public Component {
 public:
  SETTING(bool, isAutoPlay, false);  // plays whenever it is enabled, without a panel
  Callback<> playOverCallBack;
  void Play();
  void Stop();  // shows the end of each animation
  void OnEnabled() override {
    if (isAutoPlay) Play();
  }

 private:
  Routine PlayAll(std::vector<Handle<UIAnimInfo>> infos);
  Routine playing_;
};

// Repeats an animation and restarts a particle effect with each round.
class UIAnimEffectSyn : public Component {
 public:
  CHILD(Animation, anim);
  CHILD(ParticleSystem, particle);
  void Step() override;
};
