#pragma once
#include "city/ids.h"
#include "engine/hook.h"
#include "engine/ui/widgets.h"
#include "net/data_bus.h"

// The sign-in button. Its icon shows what it opens: the list of a new player's first days, or that of the month.
class MainCityUIPanelSigninBtn : public Component {
 public:
  CHILD(SceneObject, thirtyDaysIcon);
  CHILD(SceneObject, sevenDayBefore2Icon);  // until the second day's gift, the biggest one, is taken
  CHILD(SceneObject, sevenDayAfter2Icon);   // after that

  CHILD(Label, countdownLabel);  // how many of the first days are signed

  // Installed by the sign-in feature: whether the first days are still running, and how many of them are signed.
  struct Days {
    bool isSevenDays = false;
    int signedDays = 0;
  };
  static inline Hook<Days()> days;

  void OnStart() override {
    DynamicDataCenter::RequestData(EmDataType::SignInData, Bound(this, &MainCityUIPanelSigninBtn::OnSignInDataReceived), true);
    SetIcon();
  }
  void SetIcon();

 private:
  void OnSignInDataReceived(const Args&) { SetIcon(); }
};
