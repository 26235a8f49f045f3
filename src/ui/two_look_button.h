#pragma once
#include "engine/ui/widgets.h"

// A button with a picture and a label for each of its two looks. Templates place it.
class FBButton : public Component {
 public:
  enum class FBState { Normal, Disabled };
  static inline Handle<FBButton> current;  // the button whose click is being handled; others don't count meanwhile

  OPTIONAL_CHILD(SceneObject, tweenTarget);  // what shows the picture, when it isn't the button itself
  OPTIONAL_CHILD(Label, normalLabel);
  OPTIONAL_CHILD(Label, disabledLabel);
  SETTING(std::string, disabledSprite, "");
  SETTING(bool, pixelSnap, false);  // takes each picture's own size
  SETTING(std::string, calls, "");  // the operation that a click calls, found as a Button's
  std::vector<Callback<>> onClick;

  FBState state() const { return mState; }
  void SetState(FBState state, bool immediate = false);
  bool isEnabled() const;
  void Enable(bool to);
  const std::string& normalSprite() {
    Init();
    return mNormalSprite;
  }
  void SetNormalSprite(const std::string& name);
  void SetText(const std::string& text);
  void SetLabelState(bool isEnable);
  void AddHandleFunction(SceneObject* object, const std::string& function);
  void HandleEventDelegate();

  void OnCreate() override;
  void OnStart() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnClick();

 private:
  void Init();
  void ShowSprite(const std::string& name);
  bool mInitDone = false;
  FBState mState = FBState::Normal;
  Handle<Sprite> mSprite;
  std::string mNormalSprite;
};
