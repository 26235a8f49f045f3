#pragma once
#include "engine/ui/widgets.h"

// How much room the screen's cut-out takes. Widgets at an edge of the screen keep clear of it by themselves.
namespace SafeAreaCtrl {
bool isiPhonex();  // there is one
int safeValue();   // in UI units, at each side
int safeBottomValue();
}  // namespace SafeAreaCtrl

// Dark bars over what the cut-out takes, to see what a screen loses there.
class UISafeAreaPanel : public Component {
 public:
  CHILD(Sprite, left);
  CHILD(Sprite, right);
  CHILD(Sprite, bottom);
  static void ShowSafeArea(bool isShow);

 private:
  static inline Handle<UISafeAreaPanel> instance;
};

// Gives a widget another place, or another width, on screens of another shape; between these shapes it blends.
class UIFullScreenAdaption : public Component {
 public:
  enum class AdaptionType { pos, size, both };
  SETTING(AdaptionType, adaptionType, AdaptionType::pos);
  SETTING(float, percentPos4_3, 0);  // of the screen's width, from its middle
  SETTING(float, percentPos3_2, 0);
  SETTING(float, percentPos16_9, 0);
  SETTING(int, width4_3, 100);
  SETTING(int, width3_2, 100);
  SETTING(int, width16_9, 100);
  void OnCreate() override { Step(); }
  void Step() override;

 private:
  float curScreenRatio = 1.5f;  // for which it is made
};

// A button in a row of buttons of different widths.
class AnchorChild : public Component {
 public:
  float Width() const;  // of its label, else of its picture
  float Left() const;   // how far its left edge lies from its place
};

// Puts its buttons beside each other, from where the first begins, or to the left from where the last ends. Hidden ones leave no
// gap.
class AnchorWindow : public Component {
 public:
  SETTING(bool, isPaddingLeft, true);
  void Reposition();
  void OnCreate() override;

 private:
  std::vector<Handle<AnchorChild>> transformList;
  float start_ = 0;
};
