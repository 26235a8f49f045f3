#pragma once
#include "engine/ui/widgets.h"

// A field that shows one of several choices. A tap opens the list of them: below the field, or above it where there is no room.
class PopupList : public Component {
 public:
  CHILD(Label, label);
  CHILD(Sprite, list);       // the ground of the open list
  TEMPLATE(Button, choice);  // with a label
  SETTING(std::vector<std::string>, items, {});
  SETTING(int, value, 0);           // of the chosen one
  SETTING(std::string, calls, "");  // with its number, found as a button's
  SETTING(int, mostLines, 6);       // seen at once; more scroll
  Callback<int> changed;

  void SetItems(std::vector<std::string> texts, int chosen = 0);
  void Choose(int index);
  void OnClick() { IsOpen() ? Close() : Open(); }
  void Open();
  void Close();
  bool IsOpen() const { return open_; }
  void OnCreate() override;
  void OnDisabled() override { Close(); }

 private:
  void Show();
  Handle<SceneObject> open_;  // what a tap beside the list closes, with the list on it
};
