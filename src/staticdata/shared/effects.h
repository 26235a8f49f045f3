#pragma once
#include "staticdata/table.h"

enum class EffectPlayType : int { RELEASE = 1, FLIGHT = 2, PLACEMENT = 3, HITDAMAGE = 4, HITCURE = 5 };

// The points of a model that effects hang on.
enum class EffectPoint : int { Jiao, Tou, Shou, Du, Ground, Weapon, JiaoG, Screen, Halo };
constexpr bool IsWrittenByName(EffectPoint) { return true; }

// How the projectile of a normal attack flies. A skill says so itself.
enum class EffectFlyType : int {
  None = 0,  // straight, like Line and Penetrate
  Line = 1,
  Parabola = 2,  // hits at once, unless its asset brings what moves it
  Bounce = 3,
  Penetrate = 4,
  Laser = 5,  // follows its target
};

// What is seen of an attack, a skill or a buff: up to five assets, one for each way to play it.
struct EffectTemplateVO {
  int effectID = 0;
  int totalLen = 0;  // for StaticDataCenter::GetTime
  EffectPoint bindRelease{};
  std::string release;
  EffectPoint bindFlight{};
  std::string flight;
  std::string placement;
  EffectFlyType flyType{};
  int flySpeed = 0;
  std::string hitDamage, hitCure;
  int canResize = 0;      // 1: fits the actor's size
  int hitDamageStop = 0;  // 1: stays where it hit
};
using EffectTemplateVODataCenter = StaticTable<EffectTemplateVO>;

// A sound or a piece of music.
struct SoundTemplateVO {
  int soundID = 0;
  std::string soundName;
  int priority = 0;  // where all sources are busy, a lower one takes the place of a higher
  float soundVolume = 1;
  int solo = 0;  // sounds of one number cut each other off; 0 for none
};
using SoundTemplateVODataCenter = StaticTable<SoundTemplateVO>;

struct AnimationTemplateVO {
  int clipID = 0;
  std::string clipName;
  int totalLen = 0;
  int keyFrame1 = 0, keyFrame2 = 0, keyFrame3 = 0;
};
using AnimationTemplateVODataCenter = StaticTable<AnimationTemplateVO>;
