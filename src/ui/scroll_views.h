#pragma once
#include "ui/super_grid.h"

// A scroll view that brings the cells of the grid in it into view, at once or gliding there, and marks them.
class UIScrollViewEx : public ScrollView {
 public:
  void MoveToFirst(bool withAnim) { Reveal(0, {0, 0}, withAnim); }
  void MoveToEnd(bool withAnim) { Reveal(INT_MAX, {0, 0}, withAnim); }
  // Brings an item to the middle, as far as the ends allow, and then moves it by `shift`. An index outside the list means
  // the end on that side, without a glide.
  void SelectItem(int selectindex, glm::vec2 shift, bool withAnim);

 private:
  UISuperGrid* FindGrid() const;
  void Reveal(int index, glm::vec2 shift, bool withAnim);
};

// An endless strip: whenever only one end of it is seen, the widget at the other end moves there. A Grid on the same object
// says how far apart the widgets are.
class LoopScrollView : public Component {
 public:
  SETTING(std::string, perfix, "");  // of the widgets' names
  void SetItems(const std::vector<SceneObject*>& items);
  void LateStep() override;

 private:
  bool IsSeen(const SceneObject& item) const;
  std::vector<Handle<SceneObject>> itemList;
};
