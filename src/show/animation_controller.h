#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "engine/world/animation.h"

// What an actor can do. A member's name is that of the clip.
enum class AniType : int {
  None,
  PaoBu01,         // runs
  DaiJi01,         // stands
  ZhanDouDaiJi01,  // stands ready to fight
  BeiJi01,         // is hit
  GongJi01,        // attacks
  GongJi02,
  GongJi03,
  JiNeng01,  // uses a skill
  JiNeng02,
  JiNeng03,
  JiNeng04,
  ChuSheng01,  // enters
  SiWang01,    // dies
  SiWang02,
  TiaoYue01,  // jumps
  ShengLi01,  // has won
  ShiBai01,   // has lost
  GongJi01_PVP,
  GongJi02_PVP,
  GongJi03_PVP,
  JiNeng01_PVP,
  JiNeng02_PVP,
  JiNeng03_PVP,
  JiNeng01_Shen,
  JiNeng01_XuLi_PVP  // gathers strength
};
std::string ClipName(AniType aniID);

using AnimationPlayEndDelegate = VoidDelegate;
using CheckModelAnimTime = std::function<void(float seconds)>;  // gets the seconds that a shown model's first animation takes

// Stands on a model and plays its animations by their kind. The functions that play return how many seconds the animation
// takes:
//   float strike = actor->Get<AnimationController>()->PlayAniInTime(AniType::GongJi01, coolDown);
class AnimationController : public Component {
 public:
  float PlayAni(AniType aniID, float speed = 1);  // 0: the model can't do it; 1: it has no animation at all
  float CrossFadeAni(AniType aniID, float speed = 1);
  float PlayAniWithTime(AniType aniID, float playTime);  // in just this time
  float PlayAniInTime(AniType aniID, float playTime);    // in at most this time, but never slower than usual
  // A skill may come in parts: a begins it, b lasts as long as the skill does, c ends it.
  bool HasAniABC(AniType aniID);
  float PlayAniABC(AniType aniID, char addName);

  void PlayClip(Animation::State& clip, float speed);
  void CrossFadeClip(Animation::State& clip, float speed);
  void PauseAnimation();  // the model keeps its pose
  void ResumeAnimation();
  void Stop();
  bool IsLoop();
  bool HasAnimCore();
  bool HasAnim(const std::string& clipName);
  void Release() { ani = nullptr; }  // for a model that is used again

  Animation* myAnimation();  // null when the model has none

 private:
  Animation::State* Find(AniType aniID);  // logs it when the model has none
  Animation::State* CurClip();
  Handle<Animation> ani;
  std::string curClip;
};

// Plays the usual clip of its object after some seconds.
class AnimationDelayPlay : public Component {
 public:
  SETTING(float, delayTime, 0);
  void Step() override;
};

namespace AnimationExtensions {
// Plays a clip on real time, also while the game is paused, and then calls back. With useTimeScale it only starts the clip.
Routine Play(Handle<Animation> animation, std::string clipName, bool useTimeScale, VoidDelegate onComplete);
}  // namespace AnimationExtensions
