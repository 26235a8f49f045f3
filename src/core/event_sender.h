#pragma once
#include <vector>

#include "engine/value.h"

// Events of the tasks, which any receiver hears. All other news go over the data-event bus (net/data_bus.h).
enum class EventTypeDefine { ReciveTask = 4, OnTaskDataReceive = 48 };

// A class derived from this gets each event, for as long as the object exists.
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
