#pragma once
#include "ui/images.h"

// Follows the link of a table, a panel's id with or without a number: "City/UIFbLevelPanel,3". A closed function says why instead.
bool GoToPanel(const std::string& link, int functionID = 0);

// What an empty list shows: why there is nothing, and the way to where something can be had.
class UIEmptyGoToCtrl : public Component {
 public:
  CHILD(Label, emptyTip);
  CHILD(UITextureCtrl, photoTexture);
  SETTING(int, goToID, 0);  // of EmptyGoToTemplateVO
  void SetData();
  void OnEnabled() override { SetData(); }
  void ClickGoToBtn();
};
