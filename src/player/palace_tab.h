#pragma once
#include "engine/ui/widgets.h"

struct HaremTemplateVO;

// A tab at the side of the palace's screens. It slides out and shows what the favour of a guest adds.
class SingleTabPanel : public Component {
 public:
  CHILDREN(Label, attribute, 5);  // at the highest level of favour
  CHILDREN(Label, present, 5);    // at the present level of favour
  CHILD(SceneObject, outObj);     // a sign on the handle, visible while the tab is in
  CHILD(SceneObject, inObj);
  SETTING(float, outX, 0);  // the tab's position when it is out, and below when it is in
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
