#pragma once
#include "engine/world/visual.h"

// Sends out many small pictures that move, change and fade: fire, sparks, leaves. In lists such as `life` and `speed`, one number
// is a fixed value, and two are the limits of a random one. `sizes` and `colors` list the values that a particle takes on in the
// course of its life.
class ParticleSystem : public Visual {
 public:
  SETTING(std::string, picture, "glow");  // glow, spark, star, ring, smoke, flame, leaf, feather, shard, arrow, cross, bubble
  SETTING(bool, glows, true);             // true: adds light to what is behind it; false: covers it
  SETTING(bool, playOnAwake, true);
  SETTING(bool, loop, true);
  SETTING(float, duration, 1);  // seconds of one round
  SETTING(float, startDelay, 0);
  SETTING(float, rate, 10);  // particles a second
  SETTING(int, burst, 0);    // particles that come at once at the start of each round
  SETTING(int, maxParticles, 1000);

  SETTING(std::vector<float>, life, {1});
  SETTING(std::vector<float>, speed, {60});
  SETTING(std::vector<float>, startSize, {20});
  SETTING(std::vector<float>, turn, {0});  // degrees at the start
  SETTING(float, spin, 0);                 // degrees a second, either way
  SETTING(float, radius, 0);               // they start within this distance
  SETTING(float, spread, 25);              // degrees from straight up; 180 goes everywhere
  SETTING(bool, ahead, false);             // spread is from straight ahead of the object, not from straight up
  SETTING(bool, flat, false);              // they lie on the ground
  SETTING(bool, onGround, false);          // they start and spread on the ground only
  SETTING(float, gravity, 0);              // downward; below 0 they rise faster
  SETTING(float, drag, 0);                 // the share of its speed that a particle loses in a second
  SETTING(bool, inWorld, false);           // they stay behind when the object moves
  SETTING(float, stretch, 0);              // how much longer than wide a particle is, in the direction of its flight
  SETTING(std::vector<float>, sizes, {1});
  SETTING(std::vector<std::string>, colors, {"ffffff", "ffffff00"});

  float startSizeMultiplier = 1;
  bool emits = true;

  void Play(bool withChildren = true);
  void Stop(bool withChildren = true);  // no new particles come; those that are there go on
  void Clear(bool withChildren = true);
  static void Restart(SceneObject& root);  // restarts all particle systems on the object and below it
  void Simulate(float seconds);            // moves the particles on by this time, also in the systems below
  bool IsPlaying() const { return playing_; }
  bool IsAlive() const { return playing_ || !all_.empty(); }
  size_t Count() const { return all_.size(); }

  void OnEnabled() override;
  void OnDisabled() override;
  void Step() override;
  void Draw(Canvas& canvas, const View& view) override;

 private:
  struct Particle {
    glm::vec3 at, way;
    glm::vec2 size;
    float age, life, angle, spin;
  };
  void Advance(float seconds);
  void Emit();
  std::vector<Particle> all_;
  std::vector<std::string> colorNames_;
  std::vector<Color> colors_;
  bool playing_ = false;
  float time_ = 0, owed_ = 0;
};
