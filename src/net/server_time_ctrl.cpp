#include "engine/ui/widgets.h"
#include "net/server_time.h"

// Shows the server's time.
class ServerTimeCtrl : public Component {
 public:
  CHILD(Label, lblServerTime);
  void Step() override { lblServerTime->SetText(SystemDataCenter::GetServerDateTime().Text("HH:mm:ss")); }
};
COMPONENT(ServerTimeCtrl, Component);
