#pragma once
#include "core/common_define.h"
#include "scene/building.h"
#include "staticdata/shared/functions.h"
#include "ui/images.h"
#include "ui/panel.h"

// Lets the building of a function gleam for a while.
class IrregularObjectBorderGlint : public Component {
 public:
  SETTING(float, duration, 1);
  SETTING(std::vector<float>, glintCurve, {0, 1, 0});  // its strength at even moments
  bool Play(int functionID);                           // false: there is no such building
  void Step() override;

 private:
  Handle<IrregularObject> irregularObject_;
  float timer_ = 0;
};

// Presents a function. A tap sends a spark to where it is found from now on.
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
  // Ends with `arrived` when the spark is there, and with `over` when it has gone out.
  Routine Fly(Handle<SceneObject> target, VoidDelegate arrived, VoidDelegate over);
  bool isFlying_ = false;
};

// For a feature that announces a part of itself. Opened with a function's id, the object that leads there, and who hears how far
// it has come, if anybody does.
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
