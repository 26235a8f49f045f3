#pragma once
#include "engine/ui/widgets.h"

// A field that shows one of several choices. A tap opens the list of them: below the field, or above it where there is no room.
class PopupList : public Component {
 public:
  CHILD(Label, label);
  CHILD(Sprite, list);       // the background of the open list
  TEMPLATE(Button, choice);  // with a label
  SETTING(std::vector<std::string>, items, {});
  SETTING(int, value, 0);           // index of the chosen item
  SETTING(std::string, calls, "");  // an operation that gets the new index; it is found like a button's
  SETTING(int, mostLines, 6);       // number of visible lines; if there are more, the list scrolls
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
  Handle<SceneObject> open_;  // covers the screen and holds the open list
};
