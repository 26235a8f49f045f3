#pragma once
#include "engine/ui/widgets.h"
#include "staticdata/shared/function_ids.h"

// A way from a fight that is too hard to a screen of the city where heroes grow, once that function is open.
class FbEnhanceSuggestCtrl : public Component {
 public:
  SETTING(int, functionType, Functions::Hero);
  SETTING(std::string, goToPanel, "");  // of a function that has no such screen
  CHILD(Button, button);
  CHILD(Label, lblOpenDes);
  CHILD(Label, lblName);
  bool GetAndSetOpenState();
  void OnBtnGotoClicked();
  void OnEnabled() override { GetAndSetOpenState(); }
};
