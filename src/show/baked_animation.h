#pragma once
#include <map>

#include "engine/component.h"
#include "engine/world/pose.h"

class Figure;

// Where a mount point of a baked model is at a moment of an animation.
struct mData {
  std::string animationName;
  float time = 0;
  glm::vec3 pos{0};
  glm::quat r{1, 0, 0, 0};
  glm::vec3 scale{1};
};

// What hangs on a baked model has no bones to follow. This moves its mount points ("mountPoint0" ...) along recorded tracks, 30
// frames a second: a text for each point, a line for each frame,
//   DaiJi01:0:(0,92,10):(0,0,0,1):(1,1,1)
class MountData : public Component {
 public:
  SETTING(std::vector<std::string>, mountTexts, {});  // names of texts in AnimationData/
  void OnCreate() override;
  void setNowAnimation(const std::string& name);
  void Step() override;

 private:
  std::map<std::string, std::vector<mData>> tracks_;  // by the point's number and the animation: 0DaiJi01
  std::vector<Handle<SceneObject>> mountPoints_;
  std::string nowAnimation_;
  float time_ = 0;
};

// Animates a model without bones. All its movements lie on one baked time line; Properties say which part of it plays, as a
// shader would read them. A table says where each movement lies:
//   name | start | end | loop        a line of AnimationData/NAMEAnimationData
class BaseAnimation : public Component {
 public:
  SETTING(std::string, animationFileName, "Warriorprefab");
  OPTIONAL_CHILD(MountData, mountdata);
  void OnCreate() override;
  void Step() override;

  void changeAnimation(const std::string& animationName, float off = 0, bool needBlend = false);
  void Frezz() { isFrezz_ = true; }
  void Resume() { isFrezz_ = false; }
  void changeSpeed(float speed);
  bool HasAnimationData(const std::string& clipName) const { return dic_.contains(clipName); }
  std::string HasAnimation(const std::string& clipName) const { return HasAnimationData(clipName) ? clipName : ""; }
  float AnimLength(const std::string& clipName) const;
  bool isLoop = false;  // whether the present animation loops

 private:
  struct animationData {
    float startNum = 0, endNum = 0;  // seconds
    bool isLoop = false;
  };
  struct Properties {
    float _AnimStart = 0, _AnimEnd = 0, _AnimOff = 0;
    float _OldAnimStart = 0, _OldAnimEnd = 0, _OldAnimOff = 0;
    float _Speed = 1, _Pause = 0, _Blend = 1;
  };
  Pose PoseAt(float start, float end, float off) const;
  std::map<std::string, animationData> dic_;
  Properties block_;
  float timer_ = 0, maxTime_ = 0;
  bool isFrezz_ = false, isBlend_ = false;
  Handle<Figure> render_;
};
