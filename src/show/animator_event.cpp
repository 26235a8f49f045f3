/*
 * Counts named timers in fixed steps of 0.02 seconds and calls the event that bears a timer's
 * name. Step turns uneven frame times into whole fixed steps and keeps the remainder. Stops are
 * gathered in removeList and take effect at the start of the next fixed step.
 */
#include "show/animator_event.h"

#include <algorithm>

#include "engine/clock.h"
#include "engine/log.h"

COMPONENT(AnimatorEvent, Component);

void AnimatorEvent::startAnimator(const std::string& animatorKey, bool isOverride) {
  auto timer = std::ranges::find(animatorTimes, animatorKey, &std::pair<std::string, float>::first);
  // Starting takes back a stop that is still waiting; the timer would otherwise vanish in the next
  // fixed step.
  bool isNew = timer == animatorTimes.end(), isStopping = removeList.erase(animatorKey) > 0;
  if (isNew)
    animatorTimes.emplace_back(animatorKey, 0);
  else if (isOverride || isStopping)
    timer->second = 0;
}
void AnimatorEvent::stopAnimator(const std::string& animatorKey) { removeList.insert(animatorKey); }
void AnimatorEvent::addEvent(float time, const std::string& animatorKey, std::function<void(const std::string&)> func) {
  if (!eventObjList.try_emplace(animatorKey, AnimatorEventObj{time, std::move(func)}).second)
    Log::Error("AnimatorEvent: there is an event already for " + animatorKey);
}

void AnimatorEvent::Step() {
  for (sinceStep += Clock::DeltaTime(); sinceStep >= fixedStep; sinceStep -= fixedStep) FixedStep();
}
void AnimatorEvent::FixedStep() {
  std::erase_if(animatorTimes, [&](auto& timer) { return removeList.contains(timer.first); });
  removeList.clear();
  // The callbacks may start timers and change events.
  for (size_t i = 0; i < animatorTimes.size(); ++i) {
    auto [key, time] = animatorTimes[i];
    animatorTimes[i].second = time += fixedStep;
    auto event = eventObjList.find(key);
    // A call raises the bar by one second: with a time of 0.5 they come once the timer is past
    // 0.5, 1.5 and 2.5.
    if (event == eventObjList.end() || time <= event->second.time + static_cast<float>(event->second.zhengshu)) continue;
    ++event->second.zhengshu;
    // func is copied because the callback may remove its own event.
    if (auto call = event->second.func) call(key);
  }
}
