#pragma once
#include "ui/panel.h"

// A story in three pictures. A tap leads to the next one; after the last it closes the panel.
class PictureStoryPanel : public UIPanelCtrlBase {
 public:
  static constexpr int pictures = 3;
  CHILDREN(SceneObject, clips, pictures);
  CHILD(SceneObject, tapToContinue);
  CHILD(SceneObject, tapToSkip);
  SETTING(float, clipTime, 4);

  void _OnOpen(const Args& args) override;
  void OnNext();
  void ShowSkip() { tapToSkip->SetActive(true); }

 private:
  void ClipEnded();
  int index_ = 0;
};
