/*
 * Keeps listeners and last parameters in two separate maps, so an event can have either without
 * the other. Dispatching stores the parameters before it calls anyone, so a listener that asks
 * GetData gets the new ones.
 */
#include "core/event_dispatcher.h"

void EventDispatcher::RegisterEvent(const std::string& eventType, const DelegateFunc& callbackFunc) {
  if (eventType.empty() || !callbackFunc) return;
  // Registering the same callback again keeps one entry, but moves it to the end of the order.
  UnRegisterEvent(eventType, callbackFunc);
  listeners_[eventType].push_back(callbackFunc);
  Guard(eventType, [&] { callbackFunc(GetData(eventType)); });
}

void EventDispatcher::UnRegisterEvent(const std::string& eventType, const DelegateFunc& callbackFunc) {
  if (auto at = listeners_.find(eventType); at != listeners_.end()) std::erase(at->second, callbackFunc);
}

void EventDispatcher::DispatchEvent(const std::string& eventType, Args paras) {
  if (eventType.empty()) return;
  data_[eventType] = paras;
  auto at = listeners_.find(eventType);
  if (at == listeners_.end()) return;
  std::erase_if(at->second, [](auto& listener) { return !listener; });  // its component is gone
  // Listeners may register or unregister during the calls, so the loop needs a copy.
  for (auto& listener : std::vector(at->second)) Guard(eventType, [&] { listener(paras); });
}

Args EventDispatcher::GetData(const std::string& eventType) const {
  auto at = data_.find(eventType);
  return at == data_.end() ? Args() : at->second;
}

void EventDispatcher::Clean(bool cleanFunc) {
  data_.clear();
  if (cleanFunc) listeners_.clear();
}
