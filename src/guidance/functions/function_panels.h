#pragma once
#include "core/common_define.h"
#include "scene/building.h"
#include "staticdata/shared/functions.h"
#include "ui/images.h"
#include "ui/panel.h"

// Makes the building of a function glow for a while.
class IrregularObjectBorderGlint : public Component {
 public:
  SETTING(float, duration, 1);
  SETTING(std::vector<float>, glintCurve, {0, 1, 0});  // strength of the glow at equal intervals
  bool Play(int functionID);                           // returns false if the function has no building
  void Step() override;

 private:
  Handle<IrregularObject> irregularObject_;
  float timer_ = 0;
};

// Presents a new function. After a tap a spark flies to the button or building where the player finds it.
class FunctionCardPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, ctrlRoot);
  CHILD(UIImageCtrl, iconCtrl);
  CHILD(Label, funcName);
  CHILD(Label, funcDesc);
  CHILD(SceneObject, movingPointEffect);
  CHILD(SceneObject, newFunctionBtnEffect);
  SETTING(float, pointMoveTime, 1);
  SETTING(float, btnEffectTime, 1);
  void CloseClick() override { OnClick(); }
  virtual void OnClick() {}

 protected:
  void Present(const NewFunctionTemplateVO& function);
  void Present(int picture, const std::string& name, const std::string& description);
  // `arrived` is called when the spark reaches the target, `over` when its effect has ended.
  Routine Fly(Handle<SceneObject> target, VoidDelegate arrived, VoidDelegate over);
  bool isFlying_ = false;
};

// Presents a part of a feature. Opened with a function's id, the object that the spark flies to, and optionally a callback for
// each PanelState.
class UIOpenFunctionPanel : public FunctionCardPanel {
 public:
  enum class PanelState { None, PanelOpen, MovePoint, BtnEffect, Over };
  using PanelStateCallback = std::function<void(PanelState)>;
  void _OnOpen(const Args& args) override;
  void OnClick() override;

 private:
  void Be(PanelState state) {
    if (callback_) callback_(state);
  }
  Handle<SceneObject> target_;
  PanelStateCallback callback_;
};
