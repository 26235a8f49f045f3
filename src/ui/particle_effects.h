#pragma once
#include "core/common_define.h"
#include "engine/ui/widgets.h"
#include "engine/world/particles.h"
#include "resources/asset_bundle_loader.h"

// Draws the particles below its object right over a widget, and follows that when it moves up or down.
class ParticleLayerControl : public Component {
 public:
  SETTING(int, renderQueue, 1);  // how far above the widget
  Handle<Widget> dependRenderObj;
  void SetRenderQueue();
  void LateStep() override { SetRenderQueue(); }
};

// Shows a particle effect in the UI or at a place of the world: the object that it is given, or what an asset holds.
//   {"name": "shine", "UIParticleEffect": {"uiEffectName": "Shine"}}      shine->Play();
class UIParticleEffect : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, uiEffect);   // this object is copied;
  SETTING(std::string, uiEffectName, "");  // without one, this asset is loaded
  OPTIONAL_CHILD(Widget, layerWidget);     // the effect is drawn right over this widget
  SETTING(int, renderQue, 1);              // how far above it
  SETTING(bool, loadOnStart, false);
  SETTING(bool, isDefaultPlay, false);  // plays from the start
  SETTING(int, audioID, 0);             // the sound that each play begins with
  SETTING(bool, destroyOnEnd, false);
  SETTING(bool, stopWhenDisable, false);
  SETTING(bool, ignoreAdapter, false);  // keeps its size on narrow screens
  SETTING(bool, rotateWithParent, false);

  void Load();
  void Play() { Play(0.f); }
  void Play(float delayTime);
  void Play(float time, CommonDefine::voidfunc endFunc, float delayTime = 0);  // ends after `time` seconds and calls endFunc
  void PlayLoop();                                                             // until it is stopped
  void Stop() { Stop(true); }
  void Stop(bool callFunc);
  void StopAnimation();
  void Clear();
  bool IsPlaying() const { return isPlay; }
  void SetLayerWidget(Widget* widget);
  void SetEffectVisable(bool visable);
  void SetParent(SceneObject* parent);
  SceneObject* EffectObject() const { return particleGO; }

  void OnCreate() override;
  void OnDisabled() override;
  void Step() override;

 private:
  void Place(SceneObject* effect);
  void Restart();
  void UpdateLayerWidget();
  void TakeAsset(Ptr<const Asset> asset);
  Handle<SceneObject> particleGO, effectParent;
  bool loaded = false, isPlay = false, isPlayDelay = false;
  float playTime = 0, playDelayTime = 0;
  CommonDefine::voidfunc playEndFunc;
};

// Shows one of several particle effects over a widget.
class UIParticleEffectList : public Component {
 public:
  CHILDREN(SceneObject, effects, 6);
  OPTIONAL_CHILD(Widget, layerWidget);
  void Init(int effectIndex);  // -1, or one that isn't there: none
  void Clear();
  void Play();
  void Stop();

 private:
  Handle<SceneObject> particleGo;
  int currentEffect = -1;
};

// Shrinks the particles below it on screens that are narrower than the design.
class ParticleAdaption : public Component {
 public:
  void OnStart() override;
};

// Computes the area in which a softly clipped panel shows particles. The panel itself clips them.
class ParticleClip : public Component {
 public:
  std::string Find();              // finds the panel on this object; returns why there is nothing to clip, or ""
  glm::vec4 CalcClipArea() const;  // left, bottom, right, top

 private:
  Handle<Panel> m_targetPanel_;
};

// Keeps the particles and animators of its object moving while the game is paused.
class ParticleAnimation : public Component {
 public:
  void Step() override;
};
