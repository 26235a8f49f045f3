#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/component.h"

// Named timers for the states of an animator. An event is called when its timer passes its time, and again with each second that
// follows.
class AnimatorEvent : public Component {
 public:
  void startAnimator(const std::string& animatorKey, bool isOverride = false);  // a running timer goes on, unless overridden
  void stopAnimator(const std::string& animatorKey);                            // from the next step on
  void addEvent(float time, const std::string& animatorKey,
                std::function<void(const std::string& key)> func);  // one for each key
  void removeEvent(const std::string& animatorKey) { eventObjList.erase(animatorKey); }
  void Step() override;

 private:
  static constexpr float fixedStep = 0.02f;
  struct AnimatorEventObj {
    float time;
    std::function<void(const std::string&)> func;
    int zhengshu = 0;  // how often it was called
  };
  void FixedStep();
  std::map<std::string, AnimatorEventObj> eventObjList;
  std::vector<std::pair<std::string, float>> animatorTimes;  // in the order in which they were started
  std::set<std::string> removeList;
  float sinceStep = 0;
};
