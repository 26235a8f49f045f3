#pragma once
#include "staticdata/shared/functions.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// Shows on its button which function opens next, and when.
class MainCityUIPanelNextNewFunctionBtn : public Component {
 public:
  CHILD(UIImageCtrl, imageCtrl);
  CHILD(Label, functionName);
  CHILD(UIParticleEffect, effect);

  void OnStart() override;
  void OnLocalize() { SetIcon(); }
  void SetIcon();

 private:
  void OnPlayerInfoReceived(const Args&) { SetIcon(); }
};

// Details about the function that opens next.
class NextNewFunctionPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIImageCtrl, functionIcon);
  CHILD(Label, functionName);
  CHILD(Label, funcionDesc);

  void _OnOpen(const Args& args) override;
  void OnGoToBtnClicked();
  static Row<NewFunctionTemplateVO> GetNextNewFunciton();  // empty when nothing is announced
};
