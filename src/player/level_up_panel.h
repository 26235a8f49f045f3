#pragma once
#include "engine/hook.h"
#include "ui/awards.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// A function or skill that opens at a certain level.
struct ComingFunction {
  std::string functionName;
  int picture = 0;
  int openLv = 0;
  std::string text;  // shown instead of the name, if not empty
};
inline Hook<std::vector<ComingFunction>(int fromLevel)> comingSkills;  // skills of the palace's guests

class ComingFunctionItem : public UISuperGridCell<ComingFunction> {
 public:
  CHILD(UIImageCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  void Show() override;
};

// Announces the role's new level and what opens next. The arguments, both optional, are the level and its rewards.
class LevelUpNotePanel : public UIPanelCtrlBase {
 public:
  static inline bool isOpened = false;  // while true the beginner's guide keeps its tips back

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
