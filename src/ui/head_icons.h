#pragma once
#include "engine/hook.h"
#include "ui/images.h"
#include "ui/particle_effects.h"

namespace MUtils {
// The picture of a player, the frame around it and the shine of an artifact, with the effects that their tables name.
void SetHeadIcon(int headIconId, UIImageCtrl* image, bool loadEffect = false);
void SetHeadIconFrame(int headFrameId, UIImageCtrl* image);  // 0: the default frame
void SetArtifaceEffect(int grade, UIImageCtrl* image);
}  // namespace MUtils

// The shining effect around a head, a frame or an artifact: an asset that the tables name. Rays of the same colour turn behind
// the picture.
class HeadIconEffectCtrl : public Component {
 public:
  void LoadEffect(const std::string& effectName);  // empty: removes the effect
  void ClearEffect() { LoadEffect(""); }
  void SetScale(float scale);
  void Step() override;
  void OnDisabled() override { SetSeen(false); }
  void OnEnabled() override { SetSeen(true); }
  void OnDestroyed() override { ClearEffect(); }

 private:
  void SetSeen(bool seen);
  Handle<UIParticleEffect> effect;
  Handle<Sprite> rays_;  // beside this component's object, so that they lie behind the picture
  std::string name_;
  float scale_ = 1;
};

// The frame that the three best of the ladder wear around their heads.
class HeadIconFrameCtrl : public Component {
 public:
  CHILD(UIImageCtrl, headIconFrame);
  void SetHeadIconFrame(int64_t roleKey);  // hides it for everyone else
  bool GetIsHaveHeadFrame() const { return Owner().ActiveSelf(); }

  // A role's place on the ladder, from 1; 0 for none. The ladder installs it.
  static inline Hook<int(int64_t roleKey)> ladderPlace;
};
