#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/component.h"

// Events by name that remember their last parameters. A callback is called at once when it is registered: with the parameters of
// the event's last time, or with none when it hasn't happened yet.
class EventDispatcher {
 public:
  using DelegateFunc = Callback<const Args&>;  // Bound(this, &Panel::OnRedPoint)

  void RegisterEvent(const std::string& eventType, const DelegateFunc& callbackFunc);
  void UnRegisterEvent(const std::string& eventType, const DelegateFunc& callbackFunc);
  // Calls all callbacks that are registered now, in the order of their registration.
  void DispatchEvent(const std::string& eventType, Args paras);
  Args GetData(const std::string& eventType) const;
  void DeleteKey(const std::string& eventType) { data_.erase(eventType); }
  void Clean(bool cleanFunc = true);

 private:
  std::map<std::string, std::vector<DelegateFunc>> listeners_;
  std::map<std::string, Args> data_;
};
