#pragma once
#include "engine/ui/widgets.h"

struct HaremTemplateVO;

// A tab at the side of the palace's screens, which slides out and tells what a hero's favour adds.
class SingleTabPanel : public Component {
 public:
  CHILDREN(Label, attribute, 5);  // at the highest favour
  CHILDREN(Label, present, 5);    // at this one
  CHILD(SceneObject, outObj);     // the sign on its handle, seen while the tab is in
  CHILD(SceneObject, inObj);
  SETTING(float, outX, 0);  // its two places
  SETTING(float, inX, 0);
  SETTING(bool, IsDefaultIn, true);

  void OnCreate() override;
  void OutOrInHander();  // a tap on the handle
  void SetAttributesList(const HaremTemplateVO& hero, int favour);

 private:
  void Arrived() { moves_ = false; }
  void ShowHandle();
  bool isOut_ = false, moves_ = false;
};
