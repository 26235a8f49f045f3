#pragma once
#include "core/common_define.h"
#include "engine/ui/widgets.h"

// A number that rolls to each new value.
class NumberEffect : public Label {
 public:
  SETTING(std::string, lastStr, "");  // the text behind the number
  void SetNum(int64_t value);
  void SetNumEnd();  // jumps to the new value
  int64_t numValue() const { return target_; }
  int64_t curNum() const { return shown_; }
  bool isPlaying() const { return playing_; }
  void Step() override;

 private:
  void Show(int64_t value);
  int64_t shown_ = 0, target_ = 0;
  bool playing_ = false;
};

// Shows an amount in a field where the player may type another. A field that he has just emptied stays empty.
void ShowAmount(TextInput& field, int amount);

// A number of painted digits, as of a role's power. Their pictures are called by `textPreContent` and the digit, which counts
// from 1 unless zeroStart says otherwise: with "power_0" they are "power_01" to "power_10".
class ImageNumCtrl : public Component {
 public:
  enum class ImageNumAnchor { Left, Center, Right };  // where the number stands in its place
  SETTING(std::string, atlas, "");
  SETTING(std::string, textPreContent, "");
  SETTING(bool, zeroStart, false);
  SETTING(ImageNumAnchor, anchor, ImageNumAnchor::Center);
  SETTING(Pivot, spritePivot, Pivot::Center);
  SETTING(bool, SetSpriteScale, false);  // all digits have this size, else each its picture's
  SETTING(int, SpriteWidth, 0);
  SETTING(int, SpriteHeight, 0);
  SETTING(bool, SetSpriteDepth, false);
  SETTING(int, SpriteDepth, 0);
  SETTING(bool, SetInterval, false);  // digits stand IntervalWidth apart, else as far as they are wide
  SETTING(int, IntervalWidth, 0);
  void ShowNum(int64_t number);  // shows nothing for a number below 0

 private:
  std::string NameOf(int digit) const;
  std::vector<Handle<Sprite>> digits_;  // the last one of the number first
};

// A text that is written letter by letter, as people speak.
class TypewriterEffectEx : public Label {
 public:
  SETTING(int, charsPerSecond, 20);
  SETTING(float, delayOnPeriod, 0);  // seconds after a sentence, and after a line
  SETTING(float, delayOnNewLine, 0);
  SETTING(float, fadeInTime, 0);  // seconds for each letter
  SETTING(bool, loop, false);
  OPTIONAL_CHILD(ScrollView, scrollView);  // follows the writing

  void Type(std::string text, VoidDelegate finished = nullptr);
  void Finish();  // shows all of it
  bool isActive() const { return at_ < whole_.size() || !fading_.empty(); }
  void Step() override;

 private:
  struct Letter {
    size_t from, to;
    double since;
  };
  void Show();
  void Follow();
  void Fade();
  std::string whole_;
  size_t at_ = 0;
  std::vector<Letter> fading_;
  double next_ = 0;  // real time of the next letter
  VoidDelegate finished_;
};
// Writes its own text, anew each time it is enabled.
class TypewriterEffectLoop : public TypewriterEffectEx {
 public:
  void ResetToBeginning();
  void OnEnabled() override { ResetToBeginning(); }
};

// Keeps a picture on a letter of a text: a badge behind a name.
class SyncCharPos : public Component {
 public:
  CHILD(Label, label);
  CHILD(SceneObject, icon);
  SETTING(int, charIndex, 0);  // of the letters that are seen; beyond the end it means the last
  SETTING(bool, syncWhenUpdate, false);
  void SyncPos();
  void OnStart() override { SyncPos(); }
  void Step() override {
    if (syncWhenUpdate) SyncPos();
  }
};

// Fades a panel in each time it is enabled, and then disables itself.
class UIFadeInCtrl : public Component {
 public:
  Callback<> onFadeOver;
  void OnEnabled() override;
  void OnDisabled() override;
  void Step() override;

 private:
  float alpha_ = 0;
};

// Puts its children on an arc, as the letters of a curved title.
class MakeTopCircleTitle : public Component {
 public:
  SETTING(int, changeAngle, 50);  // degrees from one to the next
  SETTING(float, radius, 50);
  SETTING(bool, isTest, false);  // to try a template out: it places them anew
  void SetObjectsPos();
  void OnStart() override { SetObjectsPos(); }
  void Step() override {
    if (isTest) SetObjectsPos();
    isTest = false;
  }
};
