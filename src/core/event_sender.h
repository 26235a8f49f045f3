#pragma once
#include <vector>

#include "engine/value.h"

// What everybody may hear who has been told of no other way.
enum class EventTypeDefine { ReciveTask = 4, OnTaskDataReceive = 48 };

// Hears all of it for as long as it is there.
class EventReceiver {
 public:
  EventReceiver();
  virtual ~EventReceiver();
  EventReceiver(const EventReceiver&) = delete;
  virtual void OnEvent(EventTypeDefine p_e, const Value& p_param) = 0;
};

namespace EventSender {
void SendEvent(EventTypeDefine p_event, const Value& p_param);  // to all receivers, in the order of their construction
}
