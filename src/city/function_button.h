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
  SETTING(std::string, opens, "");  // a panel, as links name it: "City/UIFbLevelPanel,3"
  SETTING(std::string, calls, "");  // or an operation of the screen

  // Two looks: until the gift for the first purchase was taken, and afterwards.
  OPTIONAL_CHILD(SceneObject, firstRechargeDisplay);
  OPTIONAL_CHILD(SceneObject, normalDisplay);
  static inline Hook<bool()> isFirstChargeDone;  // the payment answers

  bool isFunctionEnabled = false;  // has a place in its group
  bool isShowed = false;           // and is seen there

  bool IsEnabled() const;
  void Refresh();  // whether it is offered now, and how it looks
  void FlyTo(glm::vec3 position, bool visibleAtEnd);
  void StandAt(glm::vec3 position);  // at once, also in the middle of a flight
  void OnClick();
  void OnCreate() override;
  void Step() override;
  bool wasOffered = false;  // when it was last refreshed

 private:
  glm::vec3 flyTarget_{0};
  double flyStartTime_ = 0;
  bool flying_ = false, visibleAtEnd_ = false;
};

// Places the buttons below it in rows, in their order: the first where it stands itself. It can fold them away into one point.
class FunctionBtnGroupCtrl : public Component {
 public:
  enum class Arrangement { LeftRightAndTopBottom, LeftRightAndBottomTop, RightLeftAndTopBottom, RightLeftAndBottomTop };
  SETTING(Arrangement, arrangeMethod, Arrangement::LeftRightAndTopBottom);
  SETTING(float, btnGap, 10);
  SETTING(float, lineGap, 10);
  SETTING(float, btnWidth, 110);
  SETTING(float, btnHeight, 120);
  SETTING(std::vector<int>, arrangementDesign, {});  // how many places each row has; the last one holds for all that follow
  SETTING(std::vector<int>, rowBegins, {});          // and how many of them stay free at its beginning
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
