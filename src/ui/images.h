#pragma once
#include "engine/ui/widgets.h"

// A picture that is named by its id in the picture tables: icon->SetImage(row->piture).
class UIImageCtrl : public Sprite {
 public:
  SETTING(bool, fitMode, false);     // keeps the picture's proportions within the widget's first size
  SETTING(bool, spriteSize, false);  // takes the picture's own size
  SETTING(int, IconShaper, 0);       // heads: 1 round, 2 a diamond

  void SetImage(int imageID);  // an unknown id hides it
  void HideImage();
  void OnLocalize();

  int myImageId = -1;  // the picture that is shown; differs from originId where the language has its own
  int originId = -1;

 private:
  bool Choose(int imageID);  // sets the picture without showing the widget; false: unknown id
  void Fit();
  glm::vec2 box_{0};
};

// The same for large pictures, which have a table of their own.
class UITextureCtrl : public Picture {
 public:
  SETTING(int, fixImageID, -1);  // shown from the start
  SETTING(bool, spriteSize, false);

  bool SetTexture(int textureID);  // false, and nothing is shown, for an unknown id
  // Shows a picture in two steps: LoadTexture fetches it, SetPreLoadTextureInfo shows it.
  void LoadTexture(int textureID);
  void SetPreLoadTextureInfo();
  bool preLoadReady = false;
  void ReleaseTexture();
  void OnLocalize();
  void OnCreate() override;

  int myImageId = -1, originId = -1;

 private:
  bool Choose(int textureID);
  void Fit();
  int preLoadId_ = -1;
};

// A flip-book.
class UITextureAnimation : public Picture {
 public:
  SETTING(std::vector<std::string>, frames, {});
  SETTING(int, framerate, 10);  // frames a second; below 0 it runs backwards
  SETTING(bool, ignoreTimeScale, true);
  SETTING(bool, loop, true);  // else it hides at its end

  void Play();  // begins anew if the animation has ended
  void Pause() { SetEnabled(false); }
  void ResetToBeginning();
  void OnCreate() override { ResetToBeginning(); }
  void Step() override;

 private:
  bool MoveOn();
  int index_ = 0;
  double shownFor_ = 0;
};
