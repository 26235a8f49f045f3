#pragma once
#include "engine/scene_object.h"
#include "pvp/highest/war_highest.h"

// The lobby's stage: seven places in a ring, with the bosses of the week. A swipe turns it by one; the level in front is chosen.
class EnhanceShow : public Component {
 public:
  static constexpr int places = 7;
  static inline Handle<EnhanceShow> instance;
  CHILDREN(SceneObject, stages, places);
  SETTING(float, radius, 620);
  SETTING(float, rotateTime, 1);                     // seconds
  SETTING(float, stageRotateSpeed, 24);              // degrees a second, of the light on each place
  SETTING(std::string, selectedEffect, "Selected");  // the asset that is shown below the boss in front

  void OnCreate() override;
  void ShowBosses();               // shows the bosses of the week's levels; those of closed levels are grey
  void ReSetPosition(int center);  // turns the ring at once, without a movement
  void Show(bool isShown);         // hides the stage below screens that cover it
  void Step() override;

  void OnDragStart();
  void OnDrag(glm::vec2 delta) { drag_ += delta; }
  void OnDragEnd();
  void OnMouseClickEvent();
  void ClickOneLevel();  // opens the level in front

  // The place that is closest to a direction, in degrees around the ring: 270 is in front, 0 to the right. `signal` tells on
  // which side of the direction it is.
  struct RotatePoint {
    int index = 0, signal = 0;
    float length = 0;
  };
  RotatePoint GetNearestRotate(float rotate) const;

 private:
  void Select(int center);
  void SetPosition();
  void SpinPedestals();
  void LightCenter();
  bool TouchesBackHalf() const;
  Handle<SceneObject> light_;
  int placings_ = 0;  // how often the bosses were shown; one that is still loading from an earlier time doesn't appear
  int center_ = 0;
  float turned_ = 0, from_ = 0, timer_ = 0;  // how far the ring is turned and was turned before, in places; seconds since then
  glm::vec2 drag_{0};
  double dragStart_ = 0;
  bool isBehind_ = false;  // whether the drag has begun on one of the bosses at the back, which move the other way
  std::array<Handle<SceneObject>, places> bosses_, pedestals_;
};
