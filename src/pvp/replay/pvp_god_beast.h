#pragma once
#include "ui/images.h"
#include "ui/particle_effects.h"

// A side's god beast with its souls; grey if there is none. A tap tells what it gives.
class PvpPanelGodBeast : public Component {
 public:
  CHILD(UITextureCtrl, textureCtrl);
  OPTIONAL_CHILD(UIParticleEffectList, particleEffect);  // one for each beast
  CHILDREN(UIImageCtrl, imageCtrlFlags, 5);
  void InitInfo(int petId, std::optional<std::array<int32_t, 5>> souls);  // petId 0: no beast; souls none: they aren't known
  void OnClick();

 private:
  void SetTexture(int petId);
  void SetFlag(int index, int flagId);
  bool hasSoul_ = false;
  std::string strTips_;
};
