#pragma once
#include "engine/hook.h"
#include "ui/awards.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// What opens at a level to come.
struct ComingFunction {
  std::string functionName;
  int picture = 0;
  int openLv = 0;
  std::string text;  // says more than the name, if there is more
};
inline Hook<std::vector<ComingFunction>(int fromLevel)> comingSkills;  // of the palace's guests

class ComingFunctionItem : public UISuperGridCell<ComingFunction> {
 public:
  CHILD(UIImageCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  void Show() override;
};

// Tells of the role's new level, and of what comes next. Opened with the level and its rewards, or with less.
class LevelUpNotePanel : public UIPanelCtrlBase {
 public:
  static inline bool isOpened = false;  // the guide waits with its own tips

  CHILD(Label, labelLevelTo);
  CHILD(AwardCtrl, award);
  CHILD(UIParticleEffect, titleEffect);
  CHILD(UISuperGrid, comingFunctions);
  TEMPLATE(ComingFunctionItem, comingFunction);
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnDestroyed() override { isOpened = false; }
  void OnOkBtnClicked() { CloseClick(); }
  void OnDiamondBtnClick() { CloseClick(); }
};
