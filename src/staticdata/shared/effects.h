#pragma once
#include "staticdata/table.h"

enum class EffectPlayType : int { RELEASE = 1, FLIGHT = 2, PLACEMENT = 3, HITDAMAGE = 4, HITCURE = 5 };

// The points of a model to which effects are attached.
enum class EffectPoint : int { Jiao, Tou, Shou, Du, Ground, Weapon, JiaoG, Screen, Halo };
constexpr bool IsWrittenByName(EffectPoint) { return true; }

// The path of a normal attack's projectile. Skills define their own.
enum class EffectFlyType : int {
  None = 0,  // straight, like Line and Penetrate
  Line = 1,
  Parabola = 2,  // hits at once, unless the effect's asset moves the projectile
  Bounce = 3,
  Penetrate = 4,
  Laser = 5,  // stays connected with its target
};

// The visible effect of an attack, a skill or a buff: up to five assets, one for each moment at which they play.
struct EffectTemplateVO {
  int effectID = 0;
  int totalLen = 0;  // length, in units of StaticDataCenter::GetTime
  EffectPoint bindRelease{};
  std::string release;
  EffectPoint bindFlight{};
  std::string flight;
  std::string placement;
  EffectFlyType flyType{};
  int flySpeed = 0;
  std::string hitDamage, hitCure;
  int canResize = 0;      // 1: is scaled to the fighter's size
  int hitDamageStop = 0;  // 1: stays at the place of the hit
};
using EffectTemplateVODataCenter = StaticTable<EffectTemplateVO>;

// A sound or a piece of music.
struct SoundTemplateVO {
  int soundID = 0;
  std::string soundName;
  int priority = 0;  // if all channels are busy, a sound with a lower number replaces one with a higher number
  float soundVolume = 1;
  int solo = 0;  // sounds with the same number stop each other; 0: none
};
using SoundTemplateVODataCenter = StaticTable<SoundTemplateVO>;

struct AnimationTemplateVO {
  int clipID = 0;
  std::string clipName;
  int totalLen = 0;
  int keyFrame1 = 0, keyFrame2 = 0, keyFrame3 = 0;
};
using AnimationTemplateVODataCenter = StaticTable<AnimationTemplateVO>;
