#pragma once
#include "engine/ui/widgets.h"

// How much room the screen's cut-out takes. Widgets at an edge of the screen keep clear of it by themselves.
namespace SafeAreaCtrl {
bool isiPhonex();  // whether there is a cut-out
int safeValue();   // in UI units, at each side
int safeBottomValue();
}  // namespace SafeAreaCtrl

// Dark bars over the areas that the cut-out takes, to check what a screen loses there.
class UISafeAreaPanel : public Component {
 public:
  CHILD(Sprite, left);
  CHILD(Sprite, right);
  CHILD(Sprite, bottom);
  static void ShowSafeArea(bool isShow);

 private:
  static inline Handle<UISafeAreaPanel> instance;
};

// Sets a widget's place or width by the screen's shape. The template gives values for 4:3, 3:2 and 16:9; between them it
// blends.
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
  float curScreenRatio = 1.5f;  // the shape for which the template is laid out
};

// A button in a row of buttons of different widths.
class AnchorChild : public Component {
 public:
  float Width() const;  // of its label, else of its picture
  float Left() const;   // how far its left edge lies from its place
};

// Puts its buttons side by side: to the right from the first button's left edge, or to the left from the last one's right
// edge. Hidden buttons leave no gap.
class AnchorWindow : public Component {
 public:
  SETTING(bool, isPaddingLeft, true);
  void Reposition();
  void OnCreate() override;

 private:
  std::vector<Handle<AnchorChild>> transformList;
  float start_ = 0;
};
