#include "engine/ui/widgets.h"
#include "net/server_time.h"

// Shows what the clocks say where the servers stand: by them things open and close.
class ServerTimeCtrl : public Component {
 public:
  CHILD(Label, lblServerTime);
  void Step() override { lblServerTime->SetText(SystemDataCenter::GetRemoteServerDateTime().Text("HH:mm:ss")); }
};
COMPONENT(ServerTimeCtrl, Component);
