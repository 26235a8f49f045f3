#pragma once
#include "core/common_define.h"
#include "engine/ui/widgets.h"

// A ring of lamps: a light runs along it, or all blink together.
class NeonLampAnimation : public Component {
 public:
  static constexpr int lamps = 12;
  CHILDREN(Sprite, lightLampArray, lamps);         // in the order in which the light runs
  SETTING(float, lightPointMoveSlowSpeed, 0.4f);   // seconds from one lamp to the next while the light is slow
  SETTING(float, lightPointMoveFastSpeed, 0.08f);  // the same while it is fast
  SETTING(float, speedUpTime, 2);                  // seconds until the light has become fast
  SETTING(float, slowDownTime, 5);                 // seconds until it has become slow
  SETTING(float, twinkleLightTime, 1.5f);          // seconds in which all lamps are lit
  SETTING(float, twinkleDarkTime, 0.5f);           // seconds in which all are dark afterwards
  SETTING(float, lightenTime, 0.1f);               // seconds in which a lamp lights up
  SETTING(float, darkenTime, 0.1f);                // seconds in which it goes dark
  SETTING(float, darkAlpha, 0.25f);                // brightness of a dark lamp

  // For designers of templates: each starts an animation.
  SETTING(bool, testLightPointMove, false);
  SETTING(bool, testTwinkle, false);
  SETTING(bool, testSpeedUp, false);
  SETTING(bool, testSlowDown, false);

  void PlayLightPointMove(bool isSlow);
  void LightPointMoveSpeedUp() { ChangeSpeed(lightPointMoveFastSpeed, speedUpTime); }
  void LightPointMoveSlowDown() { ChangeSpeed(lightPointMoveSlowSpeed, slowDownTime); }
  void PlayTwinkle(VoidDelegate onFinished);
  void Reset();  // all dark
  void Step() override;

 private:
  enum class Status { Idle, MoveLightPoint, Twinkle };
  struct Lamp {
    bool isOn = false;
    float light = 0;  // from 0 to 1
  };
  void ChangeSpeed(float speed, float seconds);
  void MoveLightPoint(float passed);
  void Twinkle(float passed);
  void SetLightLamps(bool areOn, bool atOnce);
  Status status_ = Status::Idle;
  std::array<Lamp, lamps> lamps_;
  size_t lit_ = 0;                                                   // index of the lamp that the light has reached
  float sinceStep_ = 0, blinks_ = 0;                                 // seconds
  float speedFrom_ = 1, speedTo_ = 1, change_ = 0, changeTime_ = 0;  // change of the light's speed: from, to, and seconds
  VoidDelegate onTwinkleFinished_;
};
