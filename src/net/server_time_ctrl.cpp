#include "engine/ui/widgets.h"
#include "net/server_time.h"

// Shows the time in the servers' zone, by which things open and close.
class ServerTimeCtrl : public Component {
 public:
  CHILD(Label, lblServerTime);
  void Step() override { lblServerTime->SetText(SystemDataCenter::GetRemoteServerDateTime().Text("HH:mm:ss")); }
};
COMPONENT(ServerTimeCtrl, Component);
