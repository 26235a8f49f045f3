#pragma once
#include "engine/ui/widgets.h"
#include "staticdata/shared/function_ids.h"

// A button that leads from a fight that is too hard to a screen of the city where heroes get stronger, once that function is
// open.
class FbEnhanceSuggestCtrl : public Component {
 public:
  SETTING(int, functionType, Functions::Hero);
  SETTING(std::string, goToPanel, "");  // the screen for functions that have no fixed one
  CHILD(Button, button);
  CHILD(Label, lblOpenDes);
  CHILD(Label, lblName);
  bool GetAndSetOpenState();
  void OnBtnGotoClicked();
  void OnEnabled() override { GetAndSetOpenState(); }
};
