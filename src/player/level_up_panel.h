#pragma once
#include "ui/awards.h"
#include "ui/panel.h"

// Tells of the role's new level. Opened with the level and its rewards, or with less.
class LevelUpNotePanel : public UIPanelCtrlBase {
 public:
  static inline bool isOpened = false;  // the guide waits with its own tips

  CHILD(Label, labelLevelTo);
  CHILD(AwardCtrl, award);
  CHILD(UIParticleEffect, titleEffect);
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnDestroyed() override { isOpened = false; }
  void OnOkBtnClicked() { CloseClick(); }
  void OnDiamondBtnClick() { CloseClick(); }

  // If there is something to tell, and the player has come far enough to be told.
  static void TellLevelUp();
};
