/*
 * Keeps a list of the living receivers, maintained by their constructor and destructor, and passes
 * events to them.
 */
#include "core/event_sender.h"

#include <algorithm>

static std::vector<EventReceiver*>& Receivers() {
  static std::vector<EventReceiver*> all;
  return all;
}
EventReceiver::EventReceiver() { Receivers().push_back(this); }
EventReceiver::~EventReceiver() { std::erase(Receivers(), this); }

void EventSender::SendEvent(EventTypeDefine p_event, const Value& p_param) {
  // The copy stays valid when receivers come or go meanwhile; a new one misses this event.
  for (auto* receiver : std::vector(Receivers()))
    if (std::ranges::count(Receivers(), receiver) > 0) receiver->OnEvent(p_event, p_param);  // a receiver may destroy another
}
