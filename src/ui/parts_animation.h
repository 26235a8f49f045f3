#pragma once
#include "core/common_define.h"
#include "ui/particle_effects.h"

// The seconds by which a staged animation moves on in this frame.
float StagedTime();

// Calls its listeners when its object is clicked.
class PartsAnimationMountCtrl : public Component {
 public:
  std::vector<Callback<>> onClick;
  static PartsAnimationMountCtrl& Get(SceneObject& go) { return *go.GetOrAdd<PartsAnimationMountCtrl>(); }
  void OnClick();
};

// Lets a part of a screen slide to its place or grow to its size, at the start and again with each click on clickObject.
class PartsAnimationCtrl : public Component {
 public:
  enum class PartsAnimationMode { XAxisAnimation, YAxisAnimation, ScaleAnimation };
  SETTING(PartsAnimationMode, partsAnimationMode, PartsAnimationMode::XAxisAnimation);
  SETTING(float, partsAnimationDValue, 0);  // how far away it begins; for ScaleAnimation how large
  SETTING(float, partsAnimationTime, 0.3f);
  OPTIONAL_CHILD(SceneObject, clickObject);
  SETTING(std::vector<float>, partsAnimationCurve, {});  // its progress at equal intervals; empty: an even speed
  void OnStart() override;
  void Step() override;
  void ResetAnimation();

 private:
  void Show(float progress);
  glm::vec3 place_{0};
  float timer_ = 0;
  bool playOver_ = false, isStarted_ = false;
};

// A beast wakes: its picture fades, its souls light up one by one, then the lines between them, and it stands there anew.
class BeastActiveAnimation : public Component {
 public:
  enum class EmMyStatus {
    None,
    Prepaire,
    HideSouls,
    HideCurTexture,
    ShowSouls,
    ShowSoulLine,
    ShowBeastActiveEffect,
    ShowNewTexture,
    End
  };
  CHILDREN(SceneObject, soulArray, 5);
  CHILDREN(SceneObject, lineArray, 5);
  CHILD(Widget, curTexutre);
  CHILD(Widget, newTexutre);
  CHILDREN(UIParticleEffect, soulShowEffect, 5);
  CHILD(UIParticleEffect, beastShowEffect);
  // Seconds, each from the beginning of its state.
  SETTING(float, prepaireTime, 0.2f);
  SETTING(float, hideSoulTime, 0.2f);
  SETTING(float, curTextureHideTime, 0.4f);
  SETTING(float, eachSoulShowTime, 0.3f);
  SETTING(float, soulEffectAdvanceTime, 0.1f);
  SETTING(float, soulLineShowTime, 0.3f);
  SETTING(float, beastEffectShowTime, 0.3f);
  SETTING(float, newTextureShowTime, 0.5f);
  SETTING(float, endTime, 0.5f);
  void Play(VoidDelegate playEndCallback);
  void Play(VoidDelegate playEndCallback, Widget* curTex, Widget* newTex);
  bool isPlaying() const { return myStatus_ != EmMyStatus::None; }
  void Step() override;

 private:
  void ChangeStatus(EmMyStatus to);
  void RevealSouls();
  EmMyStatus myStatus_{};
  float timer_ = 0;
  size_t visiableSoulCount_ = 0;
  std::array<bool, 5> isSoulShowEffectPlayed_{};
  VoidDelegate onAnimatinPlayFinished_;
};
