#pragma once
#include "engine/hook.h"
#include "engine/ui/widgets.h"

class FunctionBtnGroupCtrl;

// The entry to one function of the game. It is offered while the function is open and its feature has something to show.
class FunctionBtnCtrl : public Component {
 public:
  SETTING(int, functionID, 0);  // 0: always open
  SETTING(std::string, btnName, "");
  SETTING(bool, isAlwaysShow, false);
  SETTING(std::string, calls, "");  // an operation of the screen

  // Two looks: until the gift for the first purchase was taken, and afterwards.
  OPTIONAL_CHILD(SceneObject, firstRechargeDisplay);
  OPTIONAL_CHILD(SceneObject, normalDisplay);
  static inline Hook<bool()> isFirstChargeDone;  // the payment answers

  bool isFunctionEnabled = false;  // has a place in its group
  bool isShowed = false;           // and is seen there

  bool IsEnabled() const;
  void Refresh();  // whether it is offered now, and how it looks
  void FlyTo(glm::vec3 position, bool visibleAtEnd);
  void OnClick();
  void Step() override;

  // When a function's button is offered beyond the function being open; the feature says it:
  //   OFFERED(101, OperationActivityDataCenter::IsActivityOpen(ROULETTE_ACTIVITY));
  static bool EnterRule(int functionID, bool (*isOffered)());
  static bool HasSomethingToShow(int functionID);  // by the feature's rule alone

 private:
  glm::vec3 flyTarget_{0};
  double flyStartTime_ = 0;
  bool flying_ = false, visibleAtEnd_ = false;
};
#define OFFERED(functionID, ...)                            \
  [[maybe_unused]] static const bool offered_##functionID = \
      FunctionBtnCtrl::EnterRule(functionID, [] { return bool(__VA_ARGS__); })

// Places the buttons below it in rows, in their order: the first where it stands itself. It can fold them away into one point.
class FunctionBtnGroupCtrl : public Component {
 public:
  enum class Arrangement { LeftRightAndTopBottom, LeftRightAndBottomTop, RightLeftAndTopBottom, RightLeftAndBottomTop };
  SETTING(Arrangement, arrangeMethod, Arrangement::LeftRightAndTopBottom);
  SETTING(float, btnGap, 10);
  SETTING(float, lineGap, 10);
  SETTING(float, btnWidth, 110);
  SETTING(float, btnHeight, 120);
  SETTING(std::vector<int>, arrangementDesign, {});  // how many stand in each row; the last one holds for all that follow
  OPTIONAL_CHILD(SceneObject, flodTarget);

  void Reposition(bool unFloding);
  bool EnableBtn(int functionID, bool enable, bool show);
  bool ShowBtn(int functionID, bool bShow);  // its place stays empty; false: it isn't here
  void SetBtnStatusWithOpenedFunctionData();
  void SetBtnStatusWithOpenedFunctionDataByFunctionID(int functionID);
  FunctionBtnCtrl* GetFunctionBtn(int functionID) const;
  FunctionBtnCtrl* GetFunctionBtnByName(const std::string& name) const;
  void Flod(bool fold);
  bool isFloded = false;

 private:
  std::vector<FunctionBtnCtrl*> Buttons() const { return Owner().AllBelow<FunctionBtnCtrl>(); }
};
