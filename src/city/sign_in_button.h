#pragma once
#include "city/ids.h"
#include "engine/hook.h"
#include "engine/ui/widgets.h"
#include "net/data_bus.h"

// The way to the sign-in looks like what it leads to: the list of a new player's first days, or that of the month.
class MainCityUIPanelSigninBtn : public Component {
 public:
  CHILD(SceneObject, thirtyDaysIcon);
  CHILD(SceneObject, sevenDayBefore2Icon);  // before the second day's gift, which is the great one,
  CHILD(SceneObject, sevenDayAfter2Icon);   // and after it

  CHILD(Label, countdownLabel);  // how many of the first days were signed

  // The sign-in installs it: whether the first days aren't over, and how many of them were signed.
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
