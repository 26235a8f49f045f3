#pragma once
#include "engine/ui/widgets.h"

// A button in a row of buttons of different widths.
class AnchorChild : public Component {
 public:
  float Width() const;  // of its label, else of its picture
};

// Puts its buttons beside each other, from the place of the first on, or of the last to the left. Hidden ones leave no gap.
class AnchorWindow : public Component {
 public:
  SETTING(bool, isPaddingLeft, true);
  void Reposition();
  void OnCreate() override;

 private:
  std::vector<Handle<AnchorChild>> transformList;
  float start_ = 0;
};
