#pragma once
#include "core/common_define.h"
#include "staticdata/shared/functions.h"
#include "ui/images.h"
#include "ui/panel.h"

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

// For a feature that announces a part of itself. Opened with a function's id and the object that leads there.
class UIOpenFunctionPanel : public FunctionCardPanel {
 public:
  void _OnOpen(const Args& args) override;
  void OnClick() override;

 private:
  Handle<SceneObject> target_;
};
