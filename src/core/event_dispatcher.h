#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/component.h"

// Events by name that remember their last parameters: who registers is called at once with them, or with none.
class EventDispatcher {
 public:
  using DelegateFunc = Callback<const Args&>;  // Bound(this, &Panel::OnRedPoint)

  void RegisterEvent(const std::string& eventType, const DelegateFunc& callbackFunc);
  void UnRegisterEvent(const std::string& eventType, const DelegateFunc& callbackFunc);
  // Calls those who are registered now, in the order of their registration.
  void DispatchEvent(const std::string& eventType, Args paras);
  Args GetData(const std::string& eventType) const;
  void DeleteKey(const std::string& eventType) { data_.erase(eventType); }
  void Clean(bool cleanFunc = true);

 private:
  std::map<std::string, std::vector<DelegateFunc>> listeners_;
  std::map<std::string, Args> data_;
};
