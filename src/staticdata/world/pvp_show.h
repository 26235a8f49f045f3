#pragma once
#include "staticdata/table.h"

struct SmokeEffect {
  int frame = 0;  // 0: never
  int effectId = 0;
};
// How the replay of a duel shows an attack or a skill. Frames are of the constants' frameRate.
struct PvpShowTemplateVO {
  int showID = 0;
  int effectId = 0;
  int skillNum = 0;
  std::string keyFrame;  // the hits: one for an attack
  int background = 0;
  int zhuangbilityFrame = 0;                                            // when a skill takes over the screen,
  int blackFrame = 0;                                                   // and for how long
  Slots<SmokeEffect, 2, "smokeFrame#", "smokeEffectId#"> smokeEffects;  // around the attacker
  int shockNum = 0, shockFrame = 0;
  int shockType = 0;      // 0: the camera stays still
  int shockRange = 0;     // of the constants' chance
  int shockDuration = 0;  // of the constants' time
  int shockDamping = 0;
  int hitSoundID = 0;
  int soundID = 0;

  std::vector<int> HitFrames() const;
};
using PvpShowTemplateVODataCenter = StaticTable<PvpShowTemplateVO>;
