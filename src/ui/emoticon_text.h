#pragma once
#include "engine/ui/widgets.h"

// A text with emoticons: {0} to {49} are small faces between its words. Both flow on in lines, as in a speech bubble.
class ExpressionAndTextCtrl : public Component {
 public:
  TEMPLATE(Label, word);
  TEMPLATE(Sprite, emoticon);
  OPTIONAL_CHILD(Widget, back);  // around the text
  SETTING(int, MaxLineWidth, 400);
  SETTING(int, cellHeight, 44);  // height of a line
  SETTING(int, backMargin, 18);
  SETTING(bool, isHaveTypeWriter, false);  // emoticons appear one after another

  void SetText(const std::string& text);
  bool PlayToEnd();  // shows all emoticons at once; false if some were still hidden
  void ShowNext();

 private:
  void Place(Widget& piece);
  bool Lengthen(const std::string& words);  // adds words to the last label if its line has room
  void MirrorLines();
  std::vector<Handle<Widget>> pieces_;
  size_t shown_ = 0;
  glm::vec2 pen_{0};
  float widest_ = 0;
};
