#pragma once
#include "engine/hook.h"
#include "engine/ui/widgets.h"
#include "player/city_buttons.h"

class FunctionBtnGroupCtrl;

// The entry to one function of the game. It is offered while the function is open and its feature has something to show.
class FunctionBtnCtrl : public Component {
 public:
  SETTING(int, functionID, 0);  // 0: always open
  SETTING(std::string, btnName, "");
  SETTING(bool, isAlwaysShow, false);
  SETTING(std::string, opens, "");  // the panel that a click opens, written as in links: "City/UIFbLevelPanel,3"
  SETTING(std::string, calls, "");  // or the operation of the screen that a click calls

  // Two looks of the first purchase's button: until its gift is taken, and afterwards.
  OPTIONAL_CHILD(SceneObject, firstRechargeDisplay);
  OPTIONAL_CHILD(SceneObject, normalDisplay);
  static inline Hook<bool()> isFirstChargeDone;  // answered by the payment feature

  bool isFunctionEnabled = false;  // has a place in its group
  bool isShowed = false;           // is visible at its place

  bool IsEnabled() const;
  void Refresh();  // updates whether the button is offered, and its look
  void FlyTo(glm::vec3 position, bool visibleAtEnd);
  void StandAt(glm::vec3 position);  // moves the button at once and ends its flight
  void OnClick();
  void OnCreate() override;
  void Step() override;
  bool wasOffered = false;  // when it was last refreshed

 private:
  glm::vec3 flyTarget_{0};
  double flyStartTime_ = 0;
  bool flying_ = false, visibleAtEnd_ = false;
};

// Arranges the buttons below it in rows. The first one stands at the group's own position. When the group folds, all buttons fly
// to one point and disappear.
class FunctionBtnGroupCtrl : public Component {
 public:
  enum class Arrangement { LeftRightAndTopBottom, LeftRightAndBottomTop, RightLeftAndTopBottom, RightLeftAndBottomTop };
  SETTING(Arrangement, arrangeMethod, Arrangement::LeftRightAndTopBottom);
  SETTING(float, btnGap, 10);
  SETTING(float, lineGap, 10);
  SETTING(float, btnWidth, 110);
  SETTING(float, btnHeight, 120);
  // Number of places in each row; the last number also holds for all further rows.
  SETTING(std::vector<int>, arrangementDesign, {});
  SETTING(std::vector<int>, rowBegins, {});  // number of free places at the beginning of each row
  OPTIONAL_CHILD(SceneObject, flodTarget);

  void Step() override;  // looks each second whether a feature has begun or ceased to offer something
  void Reposition(bool unFloding);
  bool EnableBtn(int functionID, bool enable, bool show);
  bool ShowBtn(int functionID, bool bShow);  // hides or shows the button, whose place stays empty; false: it isn't in this group
  void SetBtnStatusWithOpenedFunctionData();
  void SetBtnStatusWithOpenedFunctionDataByFunctionID(int functionID);
  FunctionBtnCtrl* GetFunctionBtn(int functionID) const;
  FunctionBtnCtrl* GetFunctionBtnByName(const std::string& name) const;
  void Flod(bool fold);
  bool isFloded = false;

 private:
  double nextLook_ = 0;
  std::vector<FunctionBtnCtrl*> Buttons() const { return Owner().AllBelow<FunctionBtnCtrl>(); }
  glm::vec3 FoldedPlace() const { return flodTarget ? flodTarget->position : glm::vec3(0); }
};
