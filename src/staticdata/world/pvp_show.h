#pragma once
#include "staticdata/table.h"

struct SmokeEffect {
  int frame = 0;  // 0: isn't shown
  int effectId = 0;
};
// How the replay of a duel shows an attack or a skill. Frames are counted at the constants' frameRate.
struct PvpShowTemplateVO {
  int showID = 0;
  int effectId = 0;
  int skillNum = 0;
  std::string keyFrame;  // frames of the hits; an attack has one
  int background = 0;
  int zhuangbilityFrame = 0;                                            // the frame at which a skill darkens the screen
  int blackFrame = 0;                                                   // for how many frames
  Slots<SmokeEffect, 2, "smokeFrame#", "smokeEffectId#"> smokeEffects;  // shown around the attacker
  int shockNum = 0, shockFrame = 0;
  int shockType = 0;      // 0: the camera doesn't shake
  int shockRange = 0;     // in parts of the constants' `chance`
  int shockDuration = 0;  // in units of the constants' `time`
  int shockDamping = 0;
  int hitSoundID = 0;
  int soundID = 0;

  std::vector<int> HitFrames() const;
};
using PvpShowTemplateVODataCenter = StaticTable<PvpShowTemplateVO>;
